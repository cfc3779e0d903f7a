/*
 * Composes landscapes, still lifes and mock photographs, each as a Print whose drawing runs when a
 * size is asked for. Painted scenes hand inOil a callback that lays down flat shapes, which it
 * then covers with brush touches; the photographs reduce a point to one brightness that is toned
 * and grained. In the callbacks x runs from 0 to the format and y from 0 at the top to 1 at the
 * bottom, so both share one unit. Shapes go from back to front, since later ones cover earlier
 * ones. Calls to random form one seeded sequence, so an added or reordered call changes what
 * follows, in oil even the brushwork.
 */
import { box, inOil, onPaper, round, scaled, type Print } from './easel'
import { clamp, mix, smoothstep } from '../../shapes/mesh'
import { fbm, waves } from '../../shapes/noise'
import { closed, type Sheet, type Spot } from '../Sheet'
import { blend, rgb, type Rgb } from '../bake'

/**
 * Fills everything from a wavy skyline down past the lower edge, so ridges have to be drawn from
 * the farthest to the nearest. `wave` scales the height of the hills and `pace` how closely they
 * follow each other.
 */
const ridge = (
  s: Sheet,
  y: number,
  wave: number,
  pace: number,
  seed: number,
  ink: (x: number, y: number) => readonly [number, number, number, number?],
) => {
  // 121 points give 120 equal steps, with the first and last exactly on the two edges. The second
  // noise argument stays fixed along the line, so the skyline is one slice through the noise and
  // the seed picks which.
  const points = Array.from({ length: 121 }, (_, i): Spot => [
    (i / 120) * s.width,
    y + fbm((i / 120) * s.width * pace + seed * 5.3, seed + 0.4) * wave,
  ])
  // The two lower corners lie at 1.01, just outside the picture, so that no strip of background
  // shows along the bottom.
  s.polygon([...points, [s.width, 1.01], [0, 1.01]], ink)
}

/** Open sea under a large sky. Colours: sky above and at the horizon, light, far water, near water, foam. */
export const seascape = (format: number, seed: number, p: string[], { level = 0.56, sun = 0.62 } = {}): Print =>
  inOil(
    format,
    seed,
    s => {
      // The order of the palette is fixed here, and all six entries are needed. `sun` is a share
      // of the width and is turned into the unit of x: 0.62 at format 1.4 puts the light at 0.868.
      const [high, low, shine, far, near, foam] = p.map(rgb),
        at = sun * format
      s.fill((x, y) => {
        if (y < level) {
          // t runs from 0 at the top to 1 at the horizon. The noise moves faster in y than in x,
          // which draws the clouds out sideways.
          const t = y / level,
            cloud = clamp(fbm(x * 2.3 + seed, y * 6.5) * 2 + 0.12) * (0.35 + t * 0.5),
            glow = Math.exp(-(((x - at) / 0.34) ** 2) - ((y - level + 0.07) / 0.2) ** 2)
          // The glow is blended last so that it shines over the clouds too. The power keeps the
          // upper colour longer: halfway down, only 0.38 of the horizon's colour is mixed in.
          return blend(blend(blend(high, low, t ** 1.4), shine, cloud), shine, glow * 0.85)
        }
        // Here y is at least level, so the power of 0.6 below gets no negative base, which would
        // give NaN. Dividing x by 0.25 + t widens the waves towards the viewer: the factor falls
        // from 20 at the horizon to 4 at the bottom.
        const t = (y - level) / (1 - level),
          wave =
            waves((x * 5) / (0.25 + t), (y - level) ** 0.6 * 42 + seed) +
            waves((x * 11) / (0.3 + t), (y - level) ** 0.6 * 80) * 0.5
        const water = blend(far, near, clamp(t * 1.2 + wave * 0.22)),
          path = Math.exp(-(((x - at) / (0.07 + t * 0.26)) ** 2))
        // Foam goes on top of the sun's path. As t adds to the wave, a lower crest is enough in
        // front: foam begins at a wave of 0.62 by the horizon but at 0.27 by the lower edge.
        return blend(
          blend(water, shine, clamp(path * (0.5 + wave * 0.9))),
          foam,
          smoothstep(0.62, 0.95, wave + t * 0.35) * 0.75,
        )
      })
    },
    {
      from: 0.026,
      to: 0.0065,
      long: 3.2,
      vary: 0.06,
      // Split at the same level as the colours, so touches in the sky may tilt more than those on
      // the water. It counts only away from strong edges, where the brush follows the edge
      // instead.
      flow: (x, y) => (y < level ? fbm(x * 2 + seed, y * 3) * 0.9 : fbm(x * 5, y * 9) * 0.3),
    },
  )

/** One range behind the other, mist between them; printed from blocks or painted with water. */
export const mist = (format: number, seed: number, p: string[], layers = 6): Print =>
  onPaper(
    format,
    seed,
    p[0],
    s => {
      const [sky, glow, far, near] = p.map(rgb)
      s.fill((x, y) =>
        blend(
          sky,
          glow,
          clamp(1 - Math.hypot(x - format * 0.62, (y - 0.34) * 1.2) * 2 + fbm(x * 3, y * 3) * 0.2) * 0.9,
        ),
      )
      for (let i = 0; i < layers; i++) {
        // Needs at least two layers, since a single one would divide 0 by 0. t goes from 0 for the
        // farthest range to 1 for the nearest, whose base line comes down from 0.38 to 0.8.
        const t = i / (layers - 1),
          y = 0.38 + t ** 1.15 * 0.42,
          c = blend(far, near, t ** 1.3)
        // Shared by the outline and the mist below it, so that the mist is measured from the very
        // crest that is drawn.
        const top = (x: number) =>
          y + fbm(x * (2 + t * 1.5) * 1.3 + i * 5.3 + seed, i + seed + 0.4) * 0.19 * (1.15 - t * 0.45)
        const points = Array.from({ length: 161 }, (_, k): Spot => {
          const x = (k / 160) * format
          // Treetops only on near ranges: with six layers t is 0.6 for the fourth, which just
          // misses, so the last two get them. Subtracting lifts the line, and the max leaves bare
          // stretches between the trees.
          return [x, top(x) + (t > 0.6 ? -Math.max(0, waves(x * 95, i)) * 0.014 * t : 0)]
        })
        // Each range fades into the glow with the distance below its crest, which sets off the
        // next, darker one. The cap sinks from 0.88 at the back to 0.38 in front, so near hills
        // keep their own colour.
        s.polygon([...points, [format, 1.01], [0, 1.01]], (x, py) => [
          ...blend(c, glow, clamp((py - top(x)) * (3.4 - t * 1.8) + fbm(x * 4, py * 9 + i) * 0.14) * (0.88 - t * 0.5)),
          0.97,
        ])
      }
    },
    1.3,
  )

/** A quiet row of vessels and fruit on a table. */
export const stillLife = (
  format: number,
  seed: number,
  p: { wall: string; table: string; things: string[]; fruit: string[] },
): Print =>
  inOil(
    format,
    seed,
    (s, random) => {
      const [wall, table] = [p.wall, p.table].map(rgb),
        floor = 0.66
      s.fill((x, y) =>
        y < floor + fbm(x * 2, 3) * 0.006
          ? scaled(wall, 1.05 - y * 0.14 - x * 0.07 + fbm(x * 3, y * 3 + seed) * 0.09)
          : scaled(table, 1.06 - (y - floor) * 0.3 + fbm(x * 4, y * 8) * 0.07),
      )
      // Returns the ink for a vessel centred on x with half-width w, where t is about -1 at the
      // left and 1 at the right. Shade falls from 1.16 to 0.66 across it, and up to 0.1 comes back
      // at the right rim. The highlight sits at t = -0.45 and fades out by a height of 0.62.
      const lit = (c: Rgb, x: number, w: number) => (px: number, py: number) => {
        // light comes from the left, and the table throws some back
        const t = (px - x) / w,
          shade =
            1.16 - 0.5 * smoothstep(-0.5, 1.05, t) + 0.1 * smoothstep(0.75, 1.1, t) - 0.1 * smoothstep(-0.75, -1, t)
        return blend(
          scaled(c, shade + fbm(px * 7, py * 7) * 0.07),
          [255, 250, 238],
          0.5 * Math.exp(-(((t + 0.45) / 0.12) ** 2)) * clamp((0.62 - py) * 3),
        )
      }
      // Half outlines as pairs of half-width and height, in parts of w and h. They have to run
      // from the foot at 0 to the rim at 1, because the last pair also sets the size of the
      // opening.
      const profiles: [number, number][][] = [
        [
          [0.42, 0],
          [0.5, 0.06],
          [0.5, 0.5],
          [0.44, 0.62],
          [0.17, 0.74],
          [0.15, 0.94],
          [0.2, 0.97],
          [0.2, 1],
        ],
        [
          [0.3, 0],
          [0.62, 0.16],
          [0.78, 0.42],
          [0.6, 0.68],
          [0.28, 0.8],
          [0.26, 0.93],
          [0.36, 1],
        ],
        [
          [0.36, 0],
          [0.4, 0.1],
          [0.36, 0.55],
          [0.42, 0.9],
          [0.45, 1],
        ],
        [
          [0.3, 0],
          [0.34, 0.03],
          [0.1, 0.2],
          [0.1, 0.3],
          [0.5, 0.48],
          [0.62, 0.8],
          [0.66, 1],
        ],
        [
          [0.5, 0],
          [0.56, 0.3],
          [0.5, 0.86],
          [0.4, 0.95],
          [0.42, 1],
        ],
      ]
      const count = p.things.length,
        thing = (i: number, x: number, foot: number, h: number) => {
          // Steps of two through five profiles meet each one before any repeats: seed 4 gives 4,
          // 1, 3, 0, 2. With another even number of profiles some would be left out.
          const c = rgb(p.things[i % count]),
            w = h * 0.42,
            profile = profiles[(i * 2 + seed) % profiles.length],
            side = (q: number) => profile.map(([r, t]): Spot => [x + q * r * w, foot - t * h])
          // The shadow stretches to the right, away from the light, and is laid down before the
          // body so that the vessel covers its near end.
          s.polygon(
            closed(
              [
                [x, foot - 0.012],
                [x + h * 0.28, foot - 0.016],
                [x + h * 0.72, foot + 0.016],
                [x + h * 0.3, foot + 0.028],
                [x - w * 0.3, foot + 0.014],
              ],
              6,
            ),
            scaled(table, 0.66),
            0.62,
          )
          // Up the left side and back down the right one; without the reverse the outline would
          // cross itself.
          s.polygon([...side(-1), ...side(1).reverse()], lit(c, x, w * 0.55))
          const [rim] = profile[profile.length - 1]
          s.polygon(round(x, foot - h, rim * w, rim * w * 0.2), scaled(c, 0.5))
        }
      const span = format * 0.62
      // The max keeps a single vessel from dividing 0 by 0. Five vessels stand 0.155 of the width
      // apart, give or take the jitter, and every second one is shorter and a little nearer.
      for (const i of p.things.keys())
        thing(
          i,
          format * 0.19 + (i / Math.max(1, count - 1)) * span + (random() - 0.5) * 0.03,
          0.75 + (i % 2) * 0.035,
          (i % 2 ? 0.33 : 0.47) + random() * 0.07,
        )
      for (const [i, color] of p.fruit.entries()) {
        // The remainder keeps fruit between 0.24 and 0.9 of the width. The third starts at 0.62,
        // and a jitter above 0.04 wraps it round to the left end. An empty list simply draws none.
        const x = format * 0.24 + ((i * 0.31 + random() * 0.06) % 0.66) * format,
          y = 0.83 + (i % 2) * 0.035,
          r = 0.036 + random() * 0.008,
          c = rgb(color)
        s.polygon(round(x + r * 0.8, y + r * 0.72, r * 1.5, r * 0.34), scaled(table, 0.6), 0.6)
        s.polygon(round(x, y, r * 1.08, r), (px, py) => {
          // Grows from the upper left to the lower right, so the side turned away from the light
          // gets darker.
          const d = ((px - x) * 0.7 + (py - y) * 0.75) / r
          return blend(
            scaled(c, 1.02 - d * 0.42 + fbm(px * 20, py * 20) * 0.08),
            [255, 248, 228],
            0.75 * clamp(1 - Math.hypot(px - x + r * 0.4, py - y + r * 0.42) / (r * 0.34)),
          )
        })
        s.stroke(
          [
            [x + r * 0.05, y - r * 0.85],
            [x + r * 0.2, y - r * 1.25],
          ],
          0.003,
          rgb('#5a4632'),
        )
      }
    },
    { from: 0.02, to: 0.006, long: 2.1, vary: 0.055, flow: (x, y) => fbm(x * 3 + seed, y * 3) * 2.2 },
  )

/** Fields under trees, in touches of light. */
export const meadow = (format: number, seed: number, p: string[]): Print =>
  inOil(
    format,
    seed,
    (s, random) => {
      const [high, low, far, field, flower, dark, bright] = p.map(rgb)
      s.fill((x, y) =>
        blend(blend(high, low, clamp(y / 0.5)), [255, 250, 240], clamp(fbm(x * 2.4 + seed, y * 7) * 1.8 + 0.05) * 0.7),
      )
      ridge(s, 0.44, 0.05, 2, seed, (x, y) => scaled(far, 1 + fbm(x * 8, y * 20) * 0.14))
      // Covers the foot of the far ridge. At its upper edge about half of the far colour is mixed
      // in, and by y = 0.7 it is gone apart from the noise.
      ridge(s, 0.53, 0.03, 2.4, seed + 2, (x, y) =>
        blend(field, far, clamp(0.5 - (y - 0.53) * 3 + fbm(x * 6, y * 30) * 0.5)),
      )
      for (let i = 0; i < 11; i++) {
        // Wrapping at 1.05 rather than 1 lets a crown hang over the right edge. The height follows
        // from the radius, so that small and large trees alike reach down to the horizon.
        const x = format * ((i * 0.137 + random() * 0.05) % 1.05),
          r = 0.045 + random() * 0.07,
          y = 0.54 - r * 0.6
        for (let k = 0; k < 46; k++) {
          // The square root spreads the dots evenly over the disc; a plain random radius would
          // crowd them in the middle.
          const a = random() * 6.3,
            q = Math.sqrt(random()) * r
          s.dot(
            x + Math.cos(a) * q * 1.1,
            y + Math.sin(a) * q,
            r * 0.24,
            blend(
              dark,
              bright,
              clamp(0.45 - ((Math.sin(a) * q) / r) * 0.5 - Math.cos(a) * 0.2 + (random() - 0.5) * 0.5),
            ),
            0.9,
          )
        }
      }
      for (let i = 0; i < 1500; i++) {
        // The power gathers flowers in the distance: a draw of 0.5 becomes 0.35 and lands at y =
        // 0.73 instead of 0.79. The same t enlarges the dots towards the viewer.
        const t = random() ** 1.5,
          y = 0.58 + t * 0.42,
          x = random() * format
        // Noise leaves bare patches, so fewer than 1500 may be drawn. Every fifth index takes a
        // pale tone instead of the flower colour.
        if (fbm(x * 4 + seed, y * 6) > -0.06)
          s.dot(x, y, 0.0025 + t * 0.0085, scaled(i % 5 ? flower : [250, 244, 228], 0.85 + random() * 0.3))
      }
    },
    {
      from: 0.02,
      to: 0.006,
      long: 2.2,
      vary: 0.1,
      flow: (x, y) => (y > 0.56 ? 1.35 + fbm(x * 4, y * 4) * 0.8 : fbm(x * 3, y * 3) * 1.2),
    },
  )

/**
 * Turns brightness into a slightly warm grey from 22, 21, 20 to 246, 243, 235. The clamp lets
 * callers overshoot 0 to 1 freely.
 */
const print = (light: number): Rgb => {
  const t = clamp(light)
  return [22 + t * 224, 21 + t * 222, 20 + t * 215]
}
/** A photograph in black and white, with the grain of its film. */
const photograph = (format: number, seed: number, light: (x: number, y: number) => number, margin = 0): Print =>
  onPaper(
    format,
    seed,
    '#f4f1ea',
    s => {
      // The margin is in parts of the height and equally wide on all four sides. Grain is added
      // before toning, so it gets lost in full black or white, as the clamp cuts it off.
      s.fill((x, y) =>
        x < margin || y < margin || x > format - margin || y > 1 - margin
          ? [244, 241, 234]
          : print(light(x, y) + waves(x * 330, y * 330) * 0.035 + waves(x * 140, y * 140 + 9) * 0.02),
      )
    },
    0.5,
  )

/** Sand with the sun from the side: each crest parts light from shade. */
export const dunes = (format: number, seed: number): Print =>
  photograph(format, seed, (x, y) => {
    let out = 0.8 - y * 0.55 + fbm(x * 1.5, y * 3) * 0.07
    // Goes from the farthest crest to the nearest, and each one that lies above the point
    // overwrites out, so the nearest wins. As every crest waves on its own, a miss must not end
    // the loop.
    for (let i = 0; i < 4; i++) {
      const crest =
        0.36 + i * 0.155 + waves(x * 1.5 + i * 3.1 + seed, i + 0.6) * 0.17 + waves(x * 3.4 + i, seed + i) * 0.03
      if (y < crest) continue
      // a second line runs down from the crest: left of it lies the shade
      const depth = y - crest,
        line =
          format * (0.24 + ((i * 0.37 + seed * 0.13) % 0.55)) +
          depth * (i % 2 ? 1.5 : -1.1) +
          waves(depth * 6, i + seed) * 0.05
      // 0 in shade and 1 in sun. The border is 0.016 wide at the crest and 0.036 at a depth of
      // 0.2, so it softens downhill; ripples show on the sunny side only.
      const side = smoothstep(-0.006, 0.01 + depth * 0.1, x - line),
        ripple = Math.sin((depth * 150 + waves(x * 5, y * 5) * 7 + x * 16) * 1.05) * 0.028 * clamp(depth * 9) * side
      // Shade brightens and sun dims with depth: the first dune starts at 0.1 against 0.82 and has
      // nearly evened out at a depth of 0.5.
      out =
        mix(0.1 + depth * 0.5 + i * 0.01, 0.82 - depth * 0.85 - i * 0.05, side) + ripple + fbm(x * 3, y * 3 + i) * 0.05
    }
    return out
  })

/** Stairs that wind upwards, seen from below. */
export const stairs = (seed: number): Print =>
  photograph(0.72, seed, (x, y) => {
    const dx = x - 0.35,
      dy = (y - 0.45) * 0.92,
      d = Math.hypot(dx, dy),
      a = Math.atan2(dy, dx) / (2 * Math.PI) + 0.5
    // a spiral: each turn lies further away
    const turn = Math.log(d / 0.045) / Math.log(1.95) - a,
      within = turn - Math.floor(turn),
      far = Math.floor(turn)
    // Must come before within is used: at the very centre the logarithm is minus infinity and
    // within becomes NaN. Further out, turn rises by one whenever the distance grows 1.95 times.
    if (d < 0.04) return 0.97
    const steps = (a * 15 + far * 0.2) % 1,
      light = 0.55 + 0.36 * Math.cos((a - 0.18) * 2 * Math.PI)
    // The tests go outwards through one turn of the spiral: a dark band up to 0.1, a smooth one up
    // to 0.46, then the steps, which dim towards the next turn.
    if (within < 0.1) return 0.16 + light * 0.14
    if (within < 0.46) return 0.3 + light * 0.62 - within * 0.35 + fbm(x * 6, y * 6) * 0.03
    return mix(0.12, 0.62, steps ** 0.7) * (0.45 + light * 0.7) * (1.1 - (within - 0.46) * 0.8)
  })

/** A white wall, an arch and the shadow of a palm in the afternoon. */
export const archway = (seed: number): Print =>
  onPaper(
    0.72,
    seed,
    '#f4f1ea',
    (s, random) => {
      s.fill((x, y) => print(0.86 - y * 0.1 + fbm(x * 5, y * 5) * 0.05 + waves(x * 60, y * 60) * 0.015))
      // From the left foot over a half circle of radius w to the right foot. Angles from pi to 2
      // pi have a negative sine, which points up here.
      const arch = (x: number, w: number, top: number): Spot[] => [
        [x - w, 0.86],
        ...round(x, top + w, w, w, Math.PI, 2 * Math.PI),
        [x + w, 0.86],
      ]
      // Three arches from dark to light, each set further right. The second leaves the first
      // visible only as a band at the left and over the top, which reads as the thickness of the
      // wall.
      s.polygon(arch(0.43, 0.14, 0.26), (x, y) => print(0.2 + (y - 0.3) * 0.16 + (x - 0.3) * 0.3))
      s.polygon(arch(0.465, 0.125, 0.275), (x, y) => print(0.58 - (y - 0.3) * 0.15 + (x - 0.4) * 0.2))
      s.polygon(arch(0.49, 0.065, 0.45), (x, y) => print(0.95 - y * 0.08 + x * 0.02))
      s.polygon(
        [
          [0, 0.86],
          [0.72, 0.86],
          [0.72, 1],
          [0, 1],
        ],
        (x, y) => print(0.66 - (y - 0.86) * 1.1 + fbm(x * 9, y * 30) * 0.06),
      )
      s.polygon(
        [
          [0.3, 0.86],
          [0.56, 0.86],
          [0.44, 1],
          [0.06, 1],
        ],
        print(0.24),
        0.6,
      )
      for (let i = 0; i < 15; i++) {
        const a = -0.5 + i * 0.21,
          l = 0.3 + random() * 0.12,
          x = -0.02,
          y = 0.3,
          [c, k] = [Math.cos(a), Math.sin(a)]
        // A leaf of four corners, widest halfway, where -k and c give the direction across it. The
        // tip hangs by 0.14 of its length.
        s.polygon(
          [
            [x, y],
            [x + c * l * 0.5 - k * 0.013, y + k * l * 0.5 + c * 0.013],
            [x + c * l, y + k * l + l * 0.14],
            [x + c * l * 0.5 + k * 0.013, y + k * l * 0.5 - c * 0.013],
          ],
          print(0.46),
          0.6,
        )
      }
      s.polygon(box(0, 0.853, 0.72, 0.008), print(0.4), 0.5)
      // Comes last so that the grain lies over every shape. `at` takes x from 0 to 1, hence the
      // division by the width.
      s.fill((x, y) => {
        const c = s.at(x / 0.72, y),
          g = waves(x * 330, y * 330) * 7
        return [c[0] + g, c[1] + g, c[2] + g]
      })
    },
    0.5,
  )

/** A round vase full of garden flowers. `p`: wall, table, vase, leaves, then the flowers. */
export const bouquet = (format: number, seed: number, p: string[]): Print =>
  inOil(
    format,
    seed,
    (s, random) => {
      // Needs at least five colours: whatever follows the first four are flowers, and their count
      // is a divisor below.
      const [wall, table, vase, green, ...flowers] = p.map(rgb),
        m = format / 2
      s.fill((x, y) =>
        y < 0.78
          ? scaled(wall, 1.08 - Math.hypot(x - m * 0.6, y - 0.3) * 0.3 + fbm(x * 3 + seed, y * 3) * 0.1)
          : scaled(table, 1.04 - (y - 0.78) * 0.6 + fbm(x * 5, y * 9) * 0.08),
      )
      s.polygon(round(m + 0.09, 0.905, 0.2, 0.024), scaled(table, 0.62), 0.65)
      s.polygon(
        closed(
          [
            [m - 0.055, 0.58],
            [m - 0.125, 0.68],
            [m - 0.135, 0.8],
            [m - 0.07, 0.9],
            [m + 0.07, 0.9],
            [m + 0.135, 0.8],
            [m + 0.125, 0.68],
            [m + 0.055, 0.58],
          ],
          6,
        ),
        (x, y) => {
          const t = (x - m) / 0.135
          return blend(
            scaled(vase, 1.12 - 0.42 * smoothstep(-0.4, 1, t) + fbm(x * 8, y * 8) * 0.08),
            [255, 252, 244],
            0.6 * Math.exp(-(((t + 0.48) / 0.13) ** 2) - ((y - 0.73) / 0.06) ** 2),
          )
        },
      )
      // Turning by 2.4 radians, close to the golden angle, with a square root for the distance
      // spreads points evenly without visible rows. Index 25 lies almost at the full spread.
      const spot = (i: number, spread: number): Spot => {
        const a = i * 2.4,
          d = Math.sqrt((i + 0.5) / 26) * spread
        return [m + Math.cos(a) * d * 0.98, 0.39 + Math.sin(a) * d * 0.86]
      }
      for (let i = 0; i < 70; i++) {
        // Fractional indices up to 28.98 carry the leaves out to about 0.35, beyond the flowers at
        // 0.27, so that green shows all round them.
        const [x, y] = spot(i * 0.42, 0.33),
          a = Math.atan2(y - 0.56, x - m),
          l = 0.05 + random() * 0.05,
          c = scaled(green, 0.6 + random() * 0.7)
        s.stroke(
          [
            [m + (x - m) * 0.4, 0.56 + (y - 0.56) * 0.4],
            [x, y],
          ],
          0.0022,
          scaled(green, 0.7),
        )
        s.polygon(
          closed(
            [
              [x, y],
              [x + Math.cos(a + 0.4) * l * 0.6, y + Math.sin(a + 0.4) * l * 0.6],
              [x + Math.cos(a) * l, y + Math.sin(a) * l],
              [x + Math.cos(a - 0.4) * l * 0.6, y + Math.sin(a - 0.4) * l * 0.6],
            ],
            4,
          ),
          c,
        )
      }
      // Counts down so that the flowers in the middle are painted last and lie over the outer
      // ones.
      for (let i = 25; i >= 0; i--) {
        const [x, y] = spot(i, 0.27),
          r = 0.032 + random() * 0.03,
          c = flowers[i % flowers.length]
        for (let ring = 0; ring < 3; ring++)
          for (let k = 0; k < 9; k++) {
            // Rings go inwards at 0.72, 0.45 and 0.18 of r, each with smaller and lighter petals
            // over the one before, and turned a little against it.
            const a = (k / 9) * 6.28 + ring * 0.4 + i,
              d = r * (0.72 - ring * 0.27)
            s.dot(
              x + Math.cos(a) * d,
              y + Math.sin(a) * d * 0.85,
              r * (0.46 - ring * 0.07),
              scaled(c, 0.78 + ring * 0.13 - Math.sin(a) * 0.12 - Math.cos(a) * 0.06 + random() * 0.08),
              0.95,
              0.35,
            )
          }
        s.dot(x, y, r * 0.2, i % 3 ? scaled(c, 0.62) : [214, 168, 78], 0.9)
      }
    },
    { from: 0.016, to: 0.0055, long: 2, vary: 0.07, flow: (x, y) => fbm(x * 3 + seed, y * 3) * 2.4 },
  )

/** Still water, a jetty and the far shore in mist. */
export const lake = (format: number, seed: number): Print =>
  photograph(format, seed, (x, y) => {
    // Below the shore the height is folded back at 0.8, so the reflection is stretched: y = 0.56
    // mirrors 0.38. The trees then need no second drawing.
    const shore = 0.46,
      mirrored = y > shore ? shore - (y - shore) * 0.8 : y,
      trees = shore - 0.045 - Math.max(0, waves(x * 4 + seed, 2)) * 0.07 - Math.abs(waves(x * 42, 5)) * 0.022
    // The second factor relies on smoothstep with its edges reversed: the wood is full down to
    // 0.38 and gone from 0.45, so its foot dissolves in mist.
    const far = 0.88 - Math.abs(y - shore) * 0.5,
      wood =
        smoothstep(trees - 0.004, trees + 0.012, mirrored) * smoothstep(shore + 0.02, shore - 0.05, mirrored + 0.03)
    let light =
      far -
      wood * (0.36 - Math.abs(y - shore) * 1.5) * (y > shore ? 0.6 : 1) +
      (y > shore ? waves(x * 3, y * 120) * 0.014 : 0)
    // boards run from below into the distance
    const depth = (y - 0.57) / 0.43,
      half = 0.012 + depth * 0.115 * format,
      off = x - format * (0.5 - depth * 0.03)
    // The jetty replaces the water's light instead of adding to it. The logarithm makes boards
    // deeper towards the viewer, and the floor gives each its own shade.
    if (depth > 0 && Math.abs(off) < half)
      light =
        0.3 +
        depth * 0.16 +
        waves((off / half) * 8, Math.floor(Math.log(depth + 0.06) * -26) * 3.3) * 0.07 -
        ((Math.log(depth + 0.06) * -26) % 1 < 0.16 ? 0.16 : 0)
    for (const post of [0.04, 0.2, 0.62])
      for (const side of [-1, 1]) {
        // Repeats the formula for the jetty's half-width with post as depth, so the posts stand on
        // its edges; change both together. At format 1.4 the second pair is 0.044 off the middle.
        const at = (0.012 + post * 0.115 * format) * side,
          foot = 0.57 + post * 0.43,
          r = 0.0022 + post * 0.012
        if (Math.abs(x - format * (0.5 - post * 0.03) - at) < r && y < foot + r * 3 && y > foot - 0.025 - post * 0.11)
          light = 0.14 + (side > 0 ? 0.05 : 0)
      }
    return light
  })

/** Balconies in the sun, one above the other. */
export const facade = (seed: number): Print =>
  photograph(0.72, seed, (x, y) => {
    // Two slanted axes make a grid of cells; i and j number the cell, u and v are the place within
    // it. The wall's tone takes i and j, so it shifts from cell to cell.
    const s = x * 0.96 + y * 0.22,
      t = y - x * 0.26,
      i = Math.floor(s * 5.2),
      j = Math.floor((t + 0.3) * 7),
      u = s * 5.2 - i,
      v = (t + 0.3) * 7 - j,
      wall = 0.84 + fbm(x * 5, y * 5) * 0.05 + waves(i * 3.1, j * 1.7 + 0.3) * 0.04
    // The order of the tests decides what lies in front: the upright strip, the parapet with its
    // dark lower edge, then the recess. At u = 0.5 the shadow reaches v = 0.75, and below it the
    // opening shows at about 0.32.
    if (u < 0.07) return wall * 0.62
    if (v < 0.42) return v > 0.38 ? wall * 0.5 : wall - v * 0.1
    // behind the parapet: the shadow of the floor above falls at a slant
    return v - 0.42 < 0.2 + u * 0.26
      ? 0.13 + (v - 0.42) * 0.12
      : u > 0.34 && u < 0.82
        ? 0.27 + (u - 0.34) * 0.3
        : 0.56 - v * 0.12
  })
