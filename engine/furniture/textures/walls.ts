/*
 * Two sorts of wall covering come from here. A `Paint` works out red, green, blue and a height for
 * one point (u, v) by formula. A `Drawing` first lays shapes on a `Sheet` through `papered` and
 * then answers from that sheet, adding a little paper noise and no height. In both, v runs
 * downwards, so `panelling` turns it round to measure from the floor. Random values are drawn
 * before painting starts, or from a generator with a fixed seed, so the same point gives the same
 * answer each time.
 */
import { curve, Sheet, type Spot } from './Sheet'
import { leaf } from './art/botanical'
import { scaled } from './art/easel'
import { blend, grey, rgb, type Drawing, type Paint, type Rgb } from './bake'
import { grain } from './wood'
import { clamp, mix, smoothstep } from '../shapes/mesh'
import { randomly, waves } from '../shapes/noise'

/**
 * What is built or pasted onto walls. Heights count from the floor: textures that know where they hang are `tall`
 * metres high, more than a storey, so that they don't begin again below the ceiling.
 */
export const tall = 3.6

/**
 * A frame of moulding around a panel, by the distance to its outer edge in mm: a hollow, a round, and the panel behind.
 */
const moulding = (d: number) =>
  d < 0
    ? 0
    : d < 6
      ? smoothstep(0, 5, d) * 5
      : d < 24
        ? 5 + 5 * Math.sin(((d - 6) / 18) * Math.PI) - (d - 6) * 0.42
        : d < 30
          ? mix(-2.5, -4, (d - 24) / 6)
          : -4
/**
 * Darkens the two creases of the moulding: by 15% around d = 1, where it leaves the wall, and by
 * 20% around d = 27, where it meets the panel. Far from both it is 1.
 */
const shadowAt = (d: number) => 1 - 0.15 * Math.exp(-(((d - 1) / 2.2) ** 2)) - 0.2 * Math.exp(-(((d - 27) / 3) ** 2))
/**
 * Distance to the nearest side of the rectangle, negative outside it. With sides at 55 and 665, x
 * = 60 gives 5, provided that no other side is nearer.
 */
const inside = (x: number, y: number, x0: number, x1: number, y0: number, y1: number) =>
  Math.min(x - x0, x1 - x, y - y0, y1 - y)
/**
 * The power of 0.45 makes steep flanks and a flat back. The lower 55% is only 0.66 as high, so the
 * profile jumps from about 10.5 to 15.9 at t = 0.55.
 */
const rail = (y: number, at: number, high: number) => {
  const t = (y - at) / high
  return t < 0 || t > 1 ? 0 : 16 * Math.sin(t * Math.PI) ** 0.45 * (t > 0.55 ? 1 : 0.66)
}

/** Panels between the skirting and a rail, and tall ones above; or a plain wall of another colour. */
export const panelling = (upper?: string): Paint => {
  // With a colour for the upper wall there are no tall panels: `above` switches both the distance
  // and the colour below.
  const above = upper ? rgb(upper) : undefined,
    white: Rgb = [246, 243, 236]
  // From here on x and y are in mm, y from the floor. Five panels share 3600 mm, so each is 720
  // wide and a whole number of them fits the texture.
  return (u, v) => {
    const x = u * tall * 1000,
      y = (1 - v) * tall * 1000,
      n = 5,
      wide = (tall * 1000) / n,
      px = x % wide
    // Frames keep 55 mm from each side of their 720, which leaves 110 between neighbours. The -99
    // is far enough outside that `moulding` gives 0 and `shadowAt` gives 1: plain wall.
    const d =
      y < 920
        ? inside(px, y, 55, wide - 55, 165, 815)
        : above || y > 2500
          ? -99
          : inside(px, y, 55, wide - 55, 1080, 2440)
    // The rail reaches from 890 to 952 mm. `line` is the shadow just under it, darkest at 886.
    const bar = rail(y, 890, 62),
      line = Math.exp(-(((y - 886) / 4) ** 2)) * 0.2,
      paint = waves(u * 420, v * 420, 420, 420) * 0.1
    const light = shadowAt(d) - line - (bar && y > 948 ? 0.05 : 0) + waves(u * 4, v * 4, 4, 4) * 0.008
    // The upper colour starts at 952, where the rail ends, so the rail stays white. It begins 12%
    // darker there, a shadow that fades within a few centimetres.
    const c =
      above && y > 952
        ? scaled(
            above,
            1 +
              waves(u * 7, v * 7, 7, 7) * 0.03 +
              waves(u * 15 + 3, v * 15, 15, 15) * 0.015 -
              Math.exp(-(y - 952) / 7) * 0.12,
          )
        : scaled(white, light)
    return [...c, moulding(d) + bar + paint]
  }
}

/** Round-edged battens with dark felt between them; the grain runs upwards. */
export const slats = (light: string, dark: string, metres: number, pitch = 0.04): Paint => {
  // Dark comes first because `grain` answers 0 for dark and 1 for light. The tones are drawn once,
  // out here, so that a batten keeps its seed and shade from pixel to pixel.
  const [a, b] = [dark, light].map(rgb),
    n = Math.round(metres / pitch),
    random = randomly(6),
    tone = Array.from({ length: n }, () => [random() * 90, random() - 0.5])
  return (u, v) => {
    // With the default pitch x runs from 0 to 40 mm, and the batten lies between 6 and 34: 28 mm
    // of wood, then 12 of felt shared with the next. u has to stay below 1, since `tone` ends at n
    // - 1.
    const i = Math.floor(u * n),
      x = (u * n - i) * pitch * 1000,
      edge = Math.min(x - 6, pitch * 1000 - 6 - x),
      [seed, own] = tone[i]
    if (edge < 0) return [46, 40, 35, -9]
    // `grain` runs along its first argument, so v goes first to make it stand upright.
    const t = clamp(grain(v, u, metres, seed) + own * 0.2),
      round = smoothstep(0, 3, edge),
      c = blend(a, b, t)
    // The edge has 55% of the light and reaches the full tone 3 mm further in, which makes it look
    // round together with the height.
    return [...scaled(c, 0.55 + round * 0.45), round * 2.4 + t * 0.08]
  }
}

/** Tongue and groove, painted. */
export const boarding: Paint = (u, v) => {
  // `d` is the distance to the nearest joint in hundredths of a board: 0 at the joint, 50 in the
  // middle. Groove, bead at 7 and fine line at 11 are thereby mirrored on both sides of a joint.
  const n = 12,
    x = (u * n) % 1,
    d = Math.min(x, 1 - x) * 100,
    groove = Math.exp(-((d / 2.2) ** 2)),
    bead = Math.exp(-(((d - 7) / 2.4) ** 2)),
    wood = waves(u * 260, v * 7, 260, 7)
  // The `waves` over the whole number of the board gives each board one even tint, as its argument
  // doesn't change within the board.
  return grey(
    0.95 -
      groove * 0.42 -
      Math.exp(-(((d - 11) / 1.6) ** 2)) * 0.07 +
      wood * 0.008 +
      waves(Math.floor(u * n) * 3.7, 0.4) * 0.012,
    bead * 1.6 - groove * 4.5 + wood * 0.12,
  )
}

/** Knotted fibres on paper, hung in lengths that don't quite match. */
export const grasscloth: Paint = (u, v) => {
  // The shift by `sheet` makes the row pattern break off between the two halves. Of the knots only
  // noise above 0.5 remains, doubled: 0.7 becomes 0.4, and 0.3 becomes 0.
  const sheet = Math.floor(u * 2),
    row = waves(u * 5 + sheet * 7, v * 260 + sheet * 3, 256, 260),
    fine = waves(u * 16, v * 520 + 4, 16, 520),
    knot = Math.max(0, waves(u * 46, v * 210 + 9, 46, 210) - 0.5) * 2
  const cord = waves(u * 190, v * 3, 190, 3),
    seam = Math.exp(-(((((u * 2) % 1) - 0.5) / 0.0016) ** 2))
  // Knots are darker than the paper although they stand out from it, so their sign differs between
  // tone and height.
  return grey(
    0.88 + row * 0.13 + fine * 0.08 + cord * 0.025 - knot * 0.2 + (sheet ? 0.012 : -0.012) - seam * 0.1,
    row * 0.5 + fine * 0.3 + knot * 0.6,
  )
}

/** Lines as fine as a thread. */
export const pinstripes = (ground: string, line: string, n = 30): Paint => {
  const [a, b] = [ground, line].map(rgb)
  return (u, v) => {
    // Both are distances to the middle of a line, in parts of one period. The main line lies at
    // 0.5, its companion at 0.34, because 0.16 is added first.
    const d = Math.abs(((u * n) % 1) - 0.5),
      pair = Math.abs(((u * n + 0.16) % 1) - 0.5),
      paper = waves(u * 240, v * 240, 240, 240) * 4
    // The edges of `smoothstep` are given from far to near, so a line is full within the smaller
    // distance and gone at the larger. The companion is thinner and has half the strength.
    const c = blend(a, b, smoothstep(0.05, 0.025, d) * 0.9 + smoothstep(0.022, 0.01, pair) * 0.5)
    return [c[0] + paper, c[1] + paper, c[2] + paper, 0]
  }
}

/** Arcs that meet in pointed leaves: drawn with a double line. */
export const trellis = (ground: string, line: string, n = 6): Paint => {
  const [a, b] = [ground, line].map(rgb),
    r = Math.SQRT1_2
  return (u, v) => {
    const x = ((u * n) % 1) - 0.5,
      y = ((v * n) % 1) - 0.5
    // Four circles around the middles of the cell's sides, with a radius of about 0.5. Each passes
    // through the cell's centre and two of its corners, so neighbouring arcs enclose a leaf
    // between centre and corner, and the lines go on in the next cell.
    const d = Math.min(
      ...[
        [0.5, 0],
        [-0.5, 0],
        [0, 0.5],
        [0, -0.5],
      ].map(([cx, cy]) => Math.abs(Math.hypot(x - cx, y - cy) - r * 0.7072 - 0.0001)),
    )
    // Distance to the nearest corner of the cell: four cells draw a quarter each of the same dot.
    const dot = smoothstep(0.05, 0.035, Math.hypot(Math.abs(x) - 0.5, Math.abs(y) - 0.5)),
      paper = waves(u * 240, v * 240, 240, 240) * 4
    // As `d` has no sign, the fainter line at 0.034 appears on both sides of the arc. Where lines
    // and dots overlap their sum passes 1, hence the clamp.
    const c = blend(
      a,
      b,
      clamp(smoothstep(0.016, 0.009, d) + smoothstep(0.006, 0.003, Math.abs(d - 0.034)) * 0.6 + dot),
    )
    return [c[0] + paper, c[1] + paper, c[2] + paper, 0]
  }
}

/** Paper printed with shapes that run on over its edges: each is laid on wherever a piece of it shows. */
const papered = (
  ground: (x: number, y: number) => Rgb,
  draw: (
    print: (
      shape: (s: Sheet, x: number, y: number, random: () => number) => void,
      x: number,
      y: number,
      up?: boolean,
    ) => void,
    random: () => number,
  ) => void,
  seed: number,
): Drawing => ({
  drawn(size) {
    // `random` serves `draw` alone and decides where things go; what a shape needs while it is
    // being drawn comes from its own generator.
    const s = new Sheet(size, size, 1),
      random = randomly(seed)
    s.fill(ground)
    draw((shape, x, y, up = true) => {
      // One seed per print, from which each copy starts afresh. Copies on opposite edges are
      // therefore identical and join. A shape that took numbers from the outer `random` would
      // differ from copy to copy.
      const own = random() * 1e6
      // Copies whose origin lies 0.6 or more outside the sheet are left out: for x = 0.3 the one
      // at 1.3 is drawn, the one at -0.7 is not. A shape may thus reach no further than 0.6 from
      // its origin. Without `up` there are no copies above and below.
      for (const dy of up ? [-1, 0, 1] : [0])
        for (const dx of [-1, 0, 1])
          if (Math.abs(x + dx - 0.5) < 1.1 && Math.abs(y + dy - 0.5) < 1.1) shape(s, x + dx, y + dy, randomly(own))
    }, random)
    return (u, v) => {
      const [r, g, b] = s.at(u, v),
        n = waves(u * 300, v * 300, 300, 300) * 4
      return [r + n, g + n, b + n, 0]
    }
  },
})

/** Great leaves that overlap, as in a hothouse. */
export const foliage = (seed: number, p: string[]): Drawing => {
  // The first colour is the ground, the others are the leaves in turn; at least one leaf colour is
  // needed.
  const [ground, ...c] = p.map(rgb)
  return papered(
    () => ground,
    (print, random) => {
      // Later leaves cover earlier ones, so the order is from far to near. The steps of 0.7549 and
      // 0.5698 spread them evenly without rows: before the random shift, the second lies at (0.75,
      // 0.57) and the third at (0.51, 0.14).
      for (let i = 0; i < 34; i++) {
        const near = i / 33,
          tone = c[i % c.length],
          turn = random() * 6.3
        print(
          (s, x, y, own) => {
            // Far leaves sink into the ground: the first has 30% of its own tone, the last all of
            // it.
            const l = 0.24 + own() * 0.1,
              light = blend(ground, tone, 0.3 + near * 0.7),
              dark = blend(scaled(ground, 0.8), scaled(tone, 0.6), 0.35 + near * 0.6)
            // Every third plant is a frond of many small leaves along a bent stem.
            if (i % 3 === 1) {
              const path = curve(
                [
                  [x, y],
                  [x + Math.sin(turn) * l * 0.6, y - Math.cos(turn) * l * 0.6],
                  [x + Math.sin(turn + 0.4) * l * 1.15, y - Math.cos(turn + 0.4) * l * 1.15],
                ],
                8,
              )
              s.stroke(path, 0.0022, dark)
              // The lowest two points of the stem stay bare. The sine lets the leaflets grow until
              // just before the middle and shrink to the tip, while they lean more and more
              // forward.
              for (let k = 2; k < path.length; k++)
                for (const side of [-1, 1])
                  leaf(
                    s,
                    path[k],
                    turn + (k / path.length) * 0.4 + side * (1.05 - (k / path.length) * 0.5),
                    0.085 * Math.sin((k / path.length) * 2.6 + 0.4),
                    0.0095,
                    light,
                    dark,
                    { veins: 0, seed: k, bend: side * 0.05 },
                  )
            } else
              leaf(s, [x, y], turn, l, l * (i % 3 ? 0.21 : 0.29), light, dark, {
                veins: 11,
                seed: i,
                bend: (own() - 0.5) * 0.3,
                cover: 1,
              })
          },
          (i * 0.7549 + random() * 0.05) % 1,
          (i * 0.5698 + random() * 0.05) % 1,
        )
      }
    },
    seed,
  )
}

/** Small twigs strewn over the paper, each second row between the others. `p`: ground, leaves, stems. */
export const sprigs = (p: string[]): Drawing => {
  const [ground, green, stem] = p.map(rgb),
    n = 4
  return papered(
    () => ground,
    (print, random) => {
      // Eight rows of four. Odd rows move by half a step and point almost downwards: i = 5 is in
      // row 1 at x = (1 + 0.5 + 0.25) / 4 = 0.4375. The number of rows is even, so the change goes
      // on across the edge.
      for (let i = 0; i < n * n * 2; i++) {
        const row = Math.floor(i / n),
          turn = (row % 2 ? 2.75 : -0.4) + (random() - 0.5) * 0.45,
          size = 0.072 + random() * 0.014
        print(
          (s, x, y, own) => {
            // `at` goes from the foot at 0 to the tip at 1, with x, y at 0.5. Stem, leaves and
            // berries all ask it, which keeps them together when the twig bends.
            const bend = (own() - 0.5) * 0.9,
              at = (t: number): Spot => [
                x + Math.sin(turn + bend * t) * size * (t * 2 - 1),
                y - Math.cos(turn + bend * t) * size * (t * 2 - 1),
              ]
            s.stroke([0, 0.25, 0.5, 0.75, 1].map(at), t => 0.0013 - t * 0.0006, stem)
            for (let k = 0; k < 13; k++) {
              // The thirteenth leaf arrives at t = 1 and has side 0: it closes the tip, pointing
              // straight ahead, and gets no berry.
              const t = 0.16 + k * 0.07,
                side = k === 12 ? 0 : k % 2 ? 1 : -1
              leaf(
                s,
                at(t),
                turn + bend * t + side * (0.85 - t * 0.25),
                size * 0.47 * (1.1 - t * 0.42),
                size * 0.085 * (1.1 - t * 0.3),
                blend(green, ground, 0.22),
                blend(green, stem, 0.55),
                { veins: 0, seed: k, bend: side * 0.06, cover: 0.94 },
              )
              if (own() > 0.8 && side)
                s.dot(at(t)[0] + side * size * 0.12, at(t)[1] + size * 0.1, size * 0.042, stem, 0.9, 0.2)
            }
          },
          ((i % n) + (row % 2) * 0.5 + 0.25) / n,
          (row + 0.5) / (n * 2),
        )
      }
    },
    12,
  )
}

/** Flowering branches that climb up a painted wall, with a bird or two. */
export const blossom = (seed: number, p: string[]): Drawing => {
  const [ground, bark, green, petal, bird] = p.map(rgb)
  return papered(
    (x, y) => scaled(ground, 1 + waves(x * 4, y * 4, 4, 4) * 0.05 + waves(x * 60, y * 3, 60, 3) * 0.012),
    (print, random) => {
      // The three stems start at 1.02, just below the lower edge, and aren't repeated upwards, as
      // the paper has a top and a bottom.
      for (let i = 0; i < 3; i++)
        print(
          (s, x, y, own) => {
            // Calls itself for side branches, each less than half as long as its parent, so it
            // ends: 0.66, 0.33, 0.165, 0.08, 0.04 at the longest. The calls of `own` depend on
            // their order; one more in between changes the whole plant.
            const grow = (from: Spot, angle: number, length: number, r: number) => {
              // At t = 0 this is exactly `from`, so a side branch begins on the line of its parent
              // however much both wind.
              const at = (t: number): Spot => [
                from[0] + Math.sin(angle + Math.sin(t * 5 + r * 900) * 0.25) * length * t,
                from[1] - Math.cos(angle + Math.sin(t * 4) * 0.2) * length * t,
              ]
              const path = curve([0, 0.2, 0.4, 0.6, 0.8, 1].map(at), 5)
              s.stroke(
                path,
                t => r * (1 - t * 0.65),
                (t, w, px, py) => scaled(bark, 1.05 - w * 0.3 + waves(px * 90, py * 90) * 0.2),
              )
              if (length > 0.075)
                for (let k = 0; k < 4; k++)
                  grow(
                    at(0.28 + k * 0.22),
                    angle + (k % 2 ? 1 : -1) * (0.55 + own() * 0.5),
                    length * (0.36 + own() * 0.14),
                    r * 0.5,
                  )
              // Short twigs carry more than long branches, and only on their outer 70%. The
              // blossoms are five dots, 1.257 apart in angle, a fifth of a turn.
              for (let k = 0; k < (length < 0.2 ? 7 : 4); k++) {
                const spot = at(0.3 + own() * 0.7),
                  turn = own() * 6.3
                if (own() > 0.42)
                  leaf(s, spot, turn, 0.016 + own() * 0.012, 0.0042, blend(green, ground, 0.2), scaled(green, 0.72), {
                    veins: 0,
                    bend: 0,
                  })
                else
                  for (let q = 0; q < 5; q++)
                    s.dot(
                      spot[0] + Math.cos(turn + q * 1.257) * 0.0052,
                      spot[1] + Math.sin(turn + q * 1.257) * 0.0052,
                      0.0058,
                      scaled(petal, 0.9 + own() * 0.14),
                      0.95,
                      0.35,
                    )
                if (own() > 0.8) s.dot(spot[0], spot[1], 0.0022, rgb('#c98a4f'))
              }
            }
            grow([x, y], (own() - 0.5) * 0.3, 0.56 + own() * 0.1, 0.0062)
          },
          0.17 + i * 0.333 + (random() - 0.5) * 0.08,
          1.02,
          false,
        )
      // `entries` gives the index with each height. The birds come after the branches and so sit
      // in front of them; the second is mirrored by `q`.
      for (const [i, y] of [0.42, 0.55].entries())
        print(
          (s, x, h) => {
            const q = i ? -1 : 1,
              spot = (dx: number, dy: number): Spot => [x + dx * q * 0.021, h + dy * 0.021]
            s.polygon(
              curve(
                [
                  spot(-1.3, 0.2),
                  spot(-0.4, -0.55),
                  spot(0.5, -0.6),
                  spot(0.9, -0.95),
                  spot(1.3, -0.85),
                  spot(1.75, -0.62),
                  spot(1.25, -0.45),
                  spot(0.9, 0.25),
                  spot(0.1, 0.6),
                  spot(-0.6, 0.5),
                  spot(-2.5, 1.15),
                  spot(-1.3, 0.2),
                ],
                5,
              ),
              (px, py) => scaled(bird, 1.25 - (py - h) * 22),
            )
            s.polygon(
              curve([spot(0.4, -0.2), spot(-0.4, -0.15), spot(-1.6, 0.55), spot(-0.2, 0.4), spot(0.4, -0.2)], 5),
              scaled(bird, 0.62),
            ).dot(...spot(1.2, -0.7), 0.0017, [30, 28, 28])
          },
          i ? 0.72 : 0.31,
          y,
          false,
        )
    },
    seed,
  )
}

/** A wide valley in the tones of an old print, as high as the wall. */
export const mural = (p: string[], seed = 1): Drawing => {
  const [sky, haze, ink] = p.map(rgb)
  // The third argument is the period, and x is multiplied by the same whole number, so a ridge
  // ends at x = 1 as high as it began at 0. `n` has to be whole for this.
  const wave = (x: number, n: number, k: number) =>
    waves(x * n + k * 5.1, k + seed + 0.4, n) * 0.62 +
    waves(x * n * 3 + k, k * 3.3 + 0.7, n * 3) * 0.22 +
    waves(x * n * 7, k + 0.2, n * 7) * 0.1
  // the ceiling hangs at about a quarter of the paper
  return papered(
    (x, y) => blend(sky, haze, clamp((y - 0.2) * 2 + waves(x * 3, y * 8, 3, 8) * 0.3)),
    (print, random) => {
      // From far to near: each range lies 0.083 lower, is darker, and covers the feet of the trees
      // planted on the one before.
      for (let k = 0; k < 6; k++) {
        const y = 0.44 + k * 0.083,
          near = 0.16 + k * 0.135,
          line = (x: number) => y + wave(x, 2 + (k % 3), k) * 0.085
        print(
          (s, left) => {
            // The shape is as wide as the paper, and its copies to the left and right continue it.
            // Both the outline and the shading ask `line`, where x counts from the left end.
            const points = Array.from({ length: 161 }, (_, i): Spot => [left - 0.5 + i / 160, line(i / 160)])
            // the next range covers what lies below
            const foot = k < 5 ? y + 0.25 : 1.01
            // Darkest at the ridge and fading to haze below, as if mist lay in the valleys.
            s.polygon([...points, [left + 0.5, foot], [left - 0.5, foot]], (px, py) =>
              blend(
                haze,
                ink,
                clamp(
                  near -
                    (py - line(px - left + 0.5)) * 2.6 * (1 - near * 0.5) +
                    waves(px * 50, py * 50, 50, 50) * 0.035 +
                    waves(px * 9, py * 20, 9, 20) * 0.07,
                ),
              ),
            )
          },
          0.5,
          0.5,
          false,
        )
        // None on the farthest range, then 17, 15, 13, 11 and 9: fewer as they get bigger.
        const trees = k < 1 ? 0 : 19 - k * 2
        for (let i = 0; i < trees; i++) {
          // Even steps with a random shift, so trees neither line up nor bunch much. The foot is
          // slightly below the ridge, so that no tree floats above it.
          const at = (i / trees + random() * 0.07 + k * 0.13) % 1,
            size = (0.022 + k * 0.019) * (0.75 + random() * 0.5),
            foot = line(at) + 0.004 + random() * 0.03
          const tone = (px: number, py: number): Rgb =>
            blend(haze, ink, clamp(near + 0.2 + waves(px * 120, py * 120) * 0.16))
          print(
            (s, x, h, own) => {
              s.stroke(
                [
                  [x, h],
                  [x + size * 0.03, h - size * 1.5],
                ],
                size * 0.022,
                (_a, _b, px, py) => tone(px, py),
              )
              // Eleven tiers from the top down, each wider and overlapping the one above. Their
              // uneven corners and random widths keep the tree from being symmetrical.
              for (let q = 0; q < 11; q++) {
                const top = h - size * (1.62 - q * 0.125),
                  w = size * (0.04 + q * 0.03) * (0.8 + own() * 0.4)
                s.polygon(
                  [
                    [x, top - size * 0.07],
                    [x + w, top + size * 0.07],
                    [x + w * 0.3, top + size * 0.05],
                    [x - w * 0.4, top + size * 0.075],
                    [x - w, top + size * 0.06],
                  ],
                  tone,
                )
              }
            },
            at,
            foot,
            false,
          )
        }
      }
    },
    seed,
  )
}
