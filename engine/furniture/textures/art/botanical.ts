/*
 * Paints plants and pen drawings, each a Print whose callback works on a Sheet that is 1 high and
 * as wide as the format. The painted plants share one way of growing: curve smooths a twig, along
 * finds a spot and a direction on it, and leaf sets a leaf there. Angles are 0 upwards and grow
 * clockwise in all of them. The pen drawings lay down blots of colour first and then lines over
 * them. Later paint covers earlier paint, so stems come before their leaves.
 */
import { onPaper, scaled, type Print } from './easel'
import { clamp, mix } from '../../shapes/mesh'
import { fbm, waves } from '../../shapes/noise'
import { closed, curve, type Sheet, type Spot } from '../Sheet'
import { blend, rgb, type Rgb } from '../bake'

/** A leaf from its foot: watercolour, darker where it dried, with its veins left light. */
export function leaf(
  s: Sheet,
  [x, y]: Spot,
  angle: number,
  length: number,
  half: number,
  light: Rgb,
  dark: Rgb,
  { veins = 7, cover = 0.92, bend = 0.12, seed = 0 } = {},
) {
  const [c, k] = [Math.cos(angle), Math.sin(angle)]
  // From a place on the leaf to one on the sheet: t runs from foot to tip, side from -1 to 1
  // across. The power 0.78 moves the widest part to t = 0.41, nearer the foot, and the bend shifts
  // the middle sideways while both ends stay put.
  const at = (t: number, side: number): Spot => {
    const b = Math.sin(t * Math.PI) * bend * length,
      across = side * half * Math.sin(Math.PI * t ** 0.78) ** 0.9 + b
    return [x + k * t * length + c * across, y - c * t * length + k * across]
  }
  // Up one side and back down the other. The way back starts at 11/12, so the tip isn't there
  // twice.
  const outline = [
    ...Array.from({ length: 13 }, (_, i) => at(i / 12, 1)),
    ...Array.from({ length: 12 }, (_, i) => at((11 - i) / 12, -1)),
  ]
  s.polygon(outline, (px, py) => {
    // This undoes what at does: t is the way along the axis, w the way across, with -1 and 1 at
    // the edges. Both must follow the same formulas, or wash and veins slip off the outline. The
    // small addend prevents a division by zero at foot and tip.
    const dx = px - x,
      dy = py - y,
      t = clamp((dx * k - dy * c) / length),
      own = Math.sin(t * Math.PI) * bend * length,
      w = (dx * c + dy * k - own) / (half * Math.sin(Math.PI * t ** 0.78) ** 0.9 + 1e-5)
    // One half is darker than the other, and colour gathers beyond 0.75 towards the edge. Without
    // noise, w = 0.9 gives 0.76 and w = -0.5 gives 0.36.
    const wash = clamp(
      0.42 + fbm(px * 16 + seed, py * 16) * 1.1 + (w > 0 ? 0.16 : -0.06) + Math.max(0, Math.abs(w) - 0.75) * 1.2,
    )
    // Multiplying by half makes the middle vein about equally wide on small and large leaves. The
    // side veins slant because t is shifted by w, and they fade towards the edge.
    const vein =
      Math.max(0, 1 - Math.abs(w) * half * 330) * 0.5 +
      (veins
        ? Math.max(0, 1 - Math.abs((((t - Math.abs(w) * 0.13) * veins) % 1) - 0.5) * 14) * 0.22 * (1 - Math.abs(w))
        : 0)
    return [...blend(blend(light, dark, wash), [250, 248, 236], clamp(vein)), cover] as const
  })
}
/**
 * The spot at a share t of the path, counted in points rather than in length, and the direction
 * there as leaf expects it. t has to lie between 0 and 1 and the path needs two points. Of 25
 * points, t = 1 would give segment 24, which doesn't exist; the limit makes it the end of segment
 * 23.
 */
const along = (path: Spot[], t: number): [spot: Spot, angle: number] => {
  const i = Math.min(path.length - 2, Math.floor(t * (path.length - 1))),
    f = t * (path.length - 1) - i,
    [a, b] = [path[i], path[i + 1]]
  return [[mix(a[0], b[0], f), mix(a[1], b[1], f)], Math.atan2(b[0] - a[0], a[1] - b[1])]
}

/** Two lines of small writing below a plate, too far away to read. */
function caption(s: Sheet, format: number, y: number, ink: Rgb) {
  for (const [row, w, r] of [
    [0, 0.15, 0.0017],
    [0.021, 0.09, 0.0011],
  ]) {
    let x = format / 2 - w / 2
    // Word lengths between 0.008 and 0.02 come from n alone, so writing takes no random numbers.
    // The last word may run a little past the line's width.
    for (let n = 0; x < format / 2 + w / 2; n++) {
      const l = 0.008 + ((n * 0.37) % 1) * 0.012
      s.stroke(
        Array.from({ length: 9 }, (_, i): Spot => [
          x + (l * i) / 8,
          y + row + (i % 2 ? -0.0032 : 0.0024) * (0.7 + ((n * i * 0.31) % 0.6)),
        ]),
        r * 0.6,
        ink,
        0.8,
      )
      x += l + 0.006
    }
  }
}

interface Plant {
  format?: number
  light: string
  dark: string
  stem: string
  ground: string
  /**
   * Olive and fern are written on unless this is false.
   */
  written?: boolean
}

/** Twigs with long narrow leaves and a few fruits. */
export const olive = (seed: number, { format = 0.72, light, dark, stem, ground, written = true }: Plant): Print =>
  onPaper(format, seed, ground, (s, random) => {
    const [a, b, c] = [light, dark, stem].map(rgb),
      m = format / 2
    const twigs: Spot[][] = [
      [
        [m - 0.05, 0.85],
        [m - 0.01, 0.62],
        [m + 0.05, 0.38],
        [m + 0.02, 0.14],
      ],
      [
        [m, 0.6],
        [m - 0.1, 0.46],
        [m - 0.19, 0.27],
      ],
      [
        [m + 0.03, 0.5],
        [m + 0.12, 0.4],
        [m + 0.22, 0.25],
      ],
    ]
    for (const twig of twigs) {
      // The number of leaves follows the number of points, so longer twigs carry more: 24 points
      // make 13 leaves.
      const path = curve(twig, 8),
        n = Math.round((path.length / 24) * 13)
      s.stroke(
        path,
        t => 0.0042 - t * 0.0028,
        (t, w) => scaled(c, 1 - w * 0.22 + waves(t * 40, w) * 0.2),
      )
      for (let i = 0; i < n; i++) {
        const t = 0.16 + (i / n) * 0.82,
          [spot, angle] = along(path, t),
          side = i % 2 ? 1 : -1
        leaf(
          s,
          spot,
          angle + side * (0.5 + random() * 0.4),
          0.105 * (1.1 - t * 0.45),
          0.0115,
          i % 3 ? a : blend(a, [240, 240, 225], 0.4),
          b,
          { veins: 0, seed: i, bend: side * 0.06 },
        )
        // Roughly every fourth leaf gets a fruit, hanging below the twig on the leaf's side.
        if (random() > 0.72) {
          const [ox, oy] = [spot[0] + side * 0.022, spot[1] + 0.024]
          // The stalk ends 0.01 above the centre of the fruit. With a radius of 0.0135 the fruit
          // covers that end, so it has to be painted second.
          s.stroke([spot, [ox, oy - 0.01]], 0.0012, c).dot(
            ox,
            oy,
            0.0135,
            (px, py) =>
              blend(
                blend(rgb('#6f7443'), rgb('#3f3b3a'), random() * 0.1 + clamp((px - ox) * 40 + 0.5)),
                [238, 238, 216],
                clamp(1 - Math.hypot(px - ox + 0.004, py - oy + 0.005) * 190),
              ),
            0.95,
            0.12,
          )
        }
      }
    }
    if (written) caption(s, format, 0.91, [92, 84, 74])
  })

/** Pairs of round leaves that the light falls through where they overlap. */
export const eucalyptus = (seed: number, { format = 0.72, light, dark, stem, ground }: Plant): Print =>
  onPaper(format, seed, ground, (s, random) => {
    const [a, b, c] = [light, dark, stem].map(rgb),
      m = format / 2
    for (const [k, from] of (
      [
        [
          [m + 0.06, 0.92],
          [m, 0.62],
          [m + 0.05, 0.34],
          [m - 0.03, 0.1],
        ],
        [
          [m + 0.02, 0.72],
          [m - 0.13, 0.54],
          [m - 0.2, 0.34],
        ],
        [
          [m + 0.03, 0.56],
          [m + 0.15, 0.42],
          [m + 0.2, 0.24],
        ],
      ] as Spot[][]
    ).entries()) {
      // The first branch is the main one, with more and larger pairs than the two beside it.
      const path = curve(from, 8),
        n = k ? 7 : 11
      s.stroke(path, t => 0.0036 - t * 0.002, c, 0.9)
      for (let i = 0; i < n; i++)
        for (const side of [-1, 1]) {
          // Leaves get smaller towards the tip and also close up, from about 1.05 radians off the
          // branch to 0.69, before chance widens that. The cover of 0.72 below lets overlapping
          // leaves show through each other.
          const t = 0.2 + (i / n) * 0.8,
            [spot, angle] = along(path, t),
            size = (k ? 0.072 : 0.088) * (1.12 - t * 0.55) * (0.85 + random() * 0.3)
          leaf(
            s,
            spot,
            angle + side * (1.15 - t * 0.5 + random() * 0.25),
            size,
            size * 0.43,
            blend(a, rgb('#d9c9ae'), random() * 0.35),
            b,
            { veins: 0, cover: 0.72, seed: i * 3 + side, bend: 0 },
          )
        }
    }
  })

/** Fronds whose leaflets grow smaller towards the tip. `light` on dark ground makes a sun print. */
export const fern = (
  seed: number,
  { format = 0.72, light, dark, stem, ground, written = true }: Plant,
  fronds = 3,
): Print =>
  onPaper(format, seed, ground, (s, random) => {
    const [a, b, c] = [light, dark, stem].map(rgb),
      m = format / 2
    for (let k = 0; k < fronds; k++) {
      // Three fronds lean by -0.26, 0 and 0.26. They start close together, as the foot takes only
      // 0.08 of the lean.
      const lean = fronds === 1 ? 0.05 : (k - (fronds - 1) / 2) * 0.26,
        path = curve(
          [
            [m + lean * 0.08, 0.86],
            [m + lean * 0.3, 0.62],
            [m + lean * 0.72, 0.36],
            [m + lean * (1 + random() * 0.2), 0.12 + Math.abs(lean) * 0.3],
          ],
          10,
        )
      s.stroke(path, t => 0.003 - t * 0.002, c)
      const pairs = fronds === 1 ? 22 : 34
      for (let i = 0; i < pairs; i++)
        for (const side of [-1, 1]) {
          // The sine's argument stays between 0 and 1 times pi, so its power is defined. Leaflets
          // are longest a little below the middle and shrink towards both ends.
          const t = 0.12 + (i / pairs) * 0.87,
            [spot, angle] = along(path, t),
            l = (fronds === 1 ? 0.2 : 0.115) * Math.sin(Math.PI * (t * 0.86 + 0.11)) ** 0.8 * (1.05 - t * 0.35)
          const aim = angle + side * (1.24 - t * 0.35)
          // Several fronds get one simple leaf per leaflet, 204 for three fronds. A single frond
          // is seen closer: each leaflet becomes a stalk with eleven pairs of tiny leaves, 968 in
          // all.
          if (fronds > 1) leaf(s, spot, aim, l, 0.0055 + l * 0.05, a, b, { veins: 0, seed: i + k, bend: side * 0.05 })
          else {
            s.stroke([spot, [spot[0] + Math.sin(aim) * l, spot[1] - Math.cos(aim) * l]], 0.0011, c)
            for (let q = 1; q < 12; q++)
              for (const other of [-1, 1])
                leaf(
                  s,
                  [spot[0] + Math.sin(aim) * l * q * 0.084, spot[1] - Math.cos(aim) * l * q * 0.084],
                  aim + other * 0.8,
                  l * 0.19 * (1.12 - q * 0.08),
                  l * 0.045,
                  a,
                  b,
                  { veins: 0, seed: q, bend: 0 },
                )
          }
        }
    }
    // Mixed from ground and stem rather than fixed, so the writing stands out on dark paper too.
    if (written) caption(s, format, 0.925, blend(rgb(ground), c, 0.8))
  })

/** A great leaf with fingers, larger than its paper. */
export const palm = (seed: number, { format = 0.72, light, dark, stem, ground }: Plant): Print =>
  onPaper(format, seed, ground, (s, random) => {
    const [a, b, c] = [light, dark, stem].map(rgb)
    const fan = (x: number, y: number, turn: number, size: number, tone: number) => {
      s.stroke(
        curve(
          [
            [x, y],
            [x - Math.sin(turn) * size * 0.5, y + Math.cos(turn) * size * 0.5],
            [x - Math.sin(turn * 0.6) * size, y + size],
          ],
          8,
        ),
        0.0055,
        c,
      )
      for (let i = 0; i < 17; i++) {
        // The 17 fingers spread over 3.7 radians, more than half a circle. The outermost are about
        // 0.6 of size long, the middle one 0.98, and the sign of t bends the two sides in opposite
        // ways.
        const t = i / 16 - 0.5
        leaf(
          s,
          [x, y],
          turn + t * 3.7,
          size * (0.98 - Math.abs(t) * 0.75) * (0.93 + random() * 0.1),
          size * 0.052,
          blend(a, rgb(ground), tone),
          blend(b, rgb(ground), tone),
          { veins: 0, seed: i, bend: t * 0.16 },
        )
      }
    }
    // The paler fan comes first, so that it lies behind the other. It reaches past the right edge:
    // 0.504 plus 0.36 is more than 0.72.
    fan(format * 0.7, 0.3, 0.35, 0.36, 0.35)
    fan(format * 0.4, 0.5, -0.2, 0.44, 0)
  })

/** Drawn with a pen in a few lines, with one touch of colour behind. */
export const penned = (seed: number, ground: string, ink: string, wash: string, motif: 'poppies' | 'jug'): Print =>
  onPaper(0.72, seed, ground, (s, random) => {
    // The width swings between 0.35 and 1.15 of r, as under a moving hand. The first point's x
    // shifts the swing, so lines differ without random numbers.
    const [line, tone] = [ink, wash].map(rgb),
      pen = (points: Spot[], r = 0.0022) =>
        s.stroke(curve(points, 10), t => r * (0.75 + 0.4 * Math.sin(t * 7 + points[0][0] * 30)), line)
    const blot = (x: number, y: number, r: number) =>
      s.polygon(
        closed(
          Array.from({ length: 10 }, (_, i): Spot => {
            const a = (i / 10) * 2 * Math.PI,
              q = r * (0.82 + random() * 0.32)
            return [x + Math.cos(a) * q, y + Math.sin(a) * q * 0.9]
          }),
          6,
        ),
        (px, py) => [...tone, 0.6 + fbm(px * 9, py * 9) * 0.45],
      )
    const flower = (x: number, y: number, r: number, turn: number) => {
      // Places around the flower's centre, with the height squeezed to 0.78 so that the flower
      // seems tilted.
      const at = (a: number, q: number): Spot => [x + Math.cos(a + turn) * q * r, y + Math.sin(a + turn) * q * r * 0.78]
      for (let i = 0; i < 5; i++) {
        // Petals are 1.26 radians apart and their points span 1.15, which leaves neighbours just
        // beside each other.
        const a = (i / 5) * 2 * Math.PI
        pen([
          at(a - 0.2, 0.22),
          at(a - 0.55, 0.72),
          at(a - 0.35, 1.05),
          at(a, 0.93),
          at(a + 0.4, 1.08),
          at(a + 0.6, 0.7),
          at(a + 0.2, 0.22),
        ])
        pen([at(a, 0.35), at(a + 0.05, 0.7)], 0.0013)
      }
      for (let i = 0; i < 14; i++) s.dot(...at(i * 1.3, 0.12 + (i % 3) * 0.06), 0.003, line)
    }
    if (motif === 'poppies') {
      blot(0.27, 0.27, 0.125)
      blot(0.5, 0.43, 0.085)
      const heads: [number, number, number][] = [
        [0.27, 0.26, 0.11],
        [0.5, 0.42, 0.08],
      ]
      // The index turns the second flower by one radian, so it doesn't repeat the first, and bends
      // each stem inwards to where both meet at 0.37, 0.72.
      for (const [i, [x, y, r]] of heads.entries()) {
        flower(x, y, r, i)
        pen(
          [
            [x + 0.004, y + r * 0.8],
            [x + 0.03 - i * 0.06, y + 0.25],
            [0.37, 0.72],
            [0.355 + i * 0.012, 0.92],
          ],
          0.0024,
        )
      }
      pen([
        [0.37, 0.78],
        [0.26, 0.7],
        [0.17, 0.71],
        [0.11, 0.64],
        [0.19, 0.66],
        [0.28, 0.66],
        [0.37, 0.74],
      ])
      pen([
        [0.38, 0.7],
        [0.5, 0.62],
        [0.6, 0.64],
        [0.53, 0.67],
        [0.38, 0.74],
      ])
      pen(
        [
          [0.365, 0.6],
          [0.4, 0.38],
          [0.37, 0.2],
          [0.385, 0.13],
        ],
        0.002,
      )
      pen([
        [0.385, 0.13],
        [0.362, 0.115],
        [0.37, 0.08],
        [0.395, 0.078],
        [0.405, 0.11],
        [0.385, 0.13],
      ])
      // Everything below belongs to the jug.
      return
    }
    blot(0.37, 0.68, 0.17)
    // One unbroken line: down from the left lip, around the belly to the right lip, then back
    // along the front of the mouth and over its rear edge.
    pen(
      [
        [0.3, 0.47],
        [0.31, 0.54],
        [0.23, 0.62],
        [0.215, 0.74],
        [0.27, 0.86],
        [0.37, 0.875],
        [0.48, 0.86],
        [0.53, 0.74],
        [0.51, 0.62],
        [0.43, 0.54],
        [0.44, 0.47],
        [0.37, 0.482],
        [0.3, 0.47],
        [0.37, 0.458],
        [0.44, 0.47],
      ],
      0.0027,
    )
    pen(
      [
        [0.44, 0.5],
        [0.53, 0.49],
        [0.575, 0.56],
        [0.52, 0.66],
      ],
      0.0027,
    )
    for (const [x, y, l] of [
      [0.2, 0.16, -1],
      [0.36, 0.09, 0.2],
      [0.53, 0.2, 1],
    ]) {
      // The middle point has gone 0.45 of the way up but only 0.35 sideways, so a sprig rises from
      // the mouth before it leans out.
      const path = curve(
        [
          [0.37, 0.47],
          [mix(0.37, x, 0.35), mix(0.47, y, 0.45)],
          [x, y],
        ],
        8,
      )
      s.stroke(path, 0.0018, line)
      for (let i = 0; i < 8; i++)
        for (const side of [-1, 1]) {
          const [[px, py], angle] = along(path, 0.3 + i * 0.09),
            a = angle + side * 0.8,
            q = 0.062 - i * 0.003
          const spot = (t: number, w: number): Spot => [
            px + Math.sin(a) * t * q + Math.cos(a) * w * q,
            py - Math.cos(a) * t * q + Math.sin(a) * w * q,
          ]
          pen([spot(0, 0), spot(0.45, 0.19 + l * 0.02), spot(1, 0), spot(0.5, -0.17), spot(0, 0)], 0.0015)
        }
    }
  })
