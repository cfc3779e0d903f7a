/*
 * Paints whole rugs, each from a design that gives a colour, and perhaps a height, for a point on
 * the rug. Makers parse their colours and draw random layouts once, then hand the design to one of
 * two weaves, tufted or flat. The weave turns texture coordinates into rug coordinates, nudges the
 * point so that outlines look woven, calls the design, and adds the light and relief of the wool.
 * The table at the end builds them all when the module loads.
 */
import { blend, rgb, type Paint, type Rgb } from './bake'
import { clamp, mix, smoothstep } from '../shapes/mesh'
import { randomly, waves } from '../shapes/noise'

/**
 * Rugs are designed as a whole here, with borders and a middle: their texture covers them once. x runs to `long`, y to
 * 1.
 */
const long = 1.45
/**
 * `height` is added to the pile by the tufted weave and counts as 0 when left out; the flat weave
 * ignores it.
 */
type Design = (x: number, y: number) => readonly [color: Rgb, height?: number]

/**
 * `shift` reads another part of the noise, so that layers of equal scale don't move together.
 */
const n = (x: number, y: number, k: number, shift = 0) => waves(x * k + shift, y * k + shift * 1.3)

/** Cut wool: tufts that lean this way and that, and wear in soft clouds. */
const tufted =
  (design: Design, { fine = 340, depth = 1.5 } = {}): Paint =>
  (u, v) => {
    // Scaling u by `long` gives both axes the same unit, so a circle in a design stays round on
    // the rug.
    const x = u * long,
      y = v,
      pile = n(x, y, fine) * 0.55 + n(x, y, fine * 0.47, 5) * 0.45
    // The point moves by about 0.0016 before the design sees it, so a design may get coordinates
    // slightly outside the rug.
    const [c, high = 0] = design(x + n(x, y, 210, 8) * 0.0016, y + n(x, y, 210, 3) * 0.0016),
      light = 1 + pile * 0.12 + n(x, y, 5, 2) * 0.035
    return [c[0] * light, c[1] * light, c[2] * light, pile * depth + high]
  }
/** Flat weave: weft over warp, the colour changing a little from row to row as wool from another dye bath does. */
const flat =
  (design: Design): Paint =>
  (u, v) => {
    const x = u * long,
      y = v,
      row = Math.floor(x * 300),
      thread = Math.sin((x * 300 - row) * Math.PI) * (0.75 + 0.25 * Math.sin(y * 1500 + (row % 2) * Math.PI))
    // The design is asked at the middle of the row, so one thread keeps one colour across its
    // width: x 0.5 falls in row 150 and is read at 150.5 / 300.
    const [c] = design((row + 0.5) / 300, y + n(x, y, 260, 4) * 0.001),
      light = 0.84 + thread * 0.2 + waves(row * 0.37, y * 3) * 0.045 + waves(row * 3.1, y * 40) * 0.04
    return [c[0] * light, c[1] * light, c[2] * light, thread * 1.3]
  }

/** Thin dark lines on undyed wool, tied by hand and never quite parallel. */
const berber = (ground: string, line: string, pace = 3.3): Paint => {
  const [a, b] = [ground, line].map(rgb)
  return tufted(
    (x, y) => {
      const s = x * pace * 1.15 + n(x, y, 2.3, 1) * 0.1 + n(x, y, 9, 4) * 0.022,
        t = y * pace * 0.82 + n(x, y, 2.1, 6) * 0.09 + n(x, y, 8, 2) * 0.022
      // Sum and difference give two slanting sets of lines that cross in diamonds. `s - t` can be
      // negative and `%` keeps the sign, so 40 is added; being whole, it moves nothing. For s 0.5
      // and t 2, 38.5 % 1 is 0.5, right on a line.
      const one = Math.abs(((s + t + 40) % 1) - 0.5),
        two = Math.abs(((s - t + 40) % 1) - 0.5),
        thick = 0.006 * pace + n(x, y, 6, 9) * 0.003 * pace
      const on = Math.max(smoothstep(thick + 0.01, thick - 0.004, one), smoothstep(thick + 0.01, thick - 0.004, two))
      return [blend(a, b, on * (0.9 + n(x, y, 40, 1) * 0.2)), on * 0.4]
    },
    { depth: 2.4, fine: 250 },
  )
}

/**
 * An old carpet: borders, a medallion, flowers in between, worn by many feet. `p`: field, border, motif, second motif,
 * light.
 */
const oriental = (p: string[], worn = 0.4): Paint => {
  // All five colours are needed, in this order.
  const [field, border, motif, second, light] = p.map(rgb),
    dark = blend(border, [20, 18, 18], 0.45)
  const knot = 1 / 210,
    step = (t: number) => (Math.floor(t / knot) + 0.5) * knot
  // Gives 2 for the heart, 1 for a petal and 0 for nothing, which callers test as false. `r`
  // reaches to the petal tips; between 0.3 and 0.42 of it a gap parts heart and petals.
  const flower = (x: number, y: number, r: number, petals: number) => {
    const d = Math.hypot(x, y) / r,
      a = Math.atan2(y, x)
    return d < 0.3 ? 2 : d < 0.42 ? 0 : d < 0.72 + 0.28 * Math.cos(a * petals) ? 1 : 0
  }
  return tufted(
    (px, py) => {
      // everything is mirrored about both middles
      const x = step(Math.abs(px - long / 2)),
        y = step(Math.abs(py - 0.5)),
        edge = Math.min(long / 2 - x, 0.5 - y),
        alongEdge = long / 2 - x < 0.5 - y ? y : x
      let c = field
      // Each test relies on the ones before having failed, so the limits must rise from the rim
      // inwards.
      if (edge < 0.022) c = border
      else if (edge < 0.03) c = light
      else if (edge < 0.058) c = (alongEdge * 36) % 1 < 0.5 === Math.floor((edge - 0.03) * 72) % 2 > 0 ? motif : light
      else if (edge < 0.066) c = dark
      else if (edge < 0.15) {
        // Measured from 0.108, the middle of the band between 0.066 and 0.15. The vine crosses
        // that middle at every flower, large or small, and so links them.
        const across = edge - 0.108,
          at = ((alongEdge * 8.4) % 1) - 0.5,
          f = flower(at / 8.4, across, at > 0 ? 0.034 : 0.034, 6),
          vine = Math.abs(across - Math.sin(alongEdge * 8.4 * Math.PI * 2) * 0.022) < 0.0045
        // Half a repeat further on, so the small flowers sit between the large ones.
        const small = flower((((alongEdge * 8.4 + 0.5) % 1) - 0.5) / 8.4, across, 0.021, 4)
        c = f === 2 ? light : f ? motif : small === 2 ? field : small ? second : vine ? light : border
      } else if (edge < 0.158) c = dark
      else if (edge < 0.176) c = (alongEdge * 48) % 1 < 0.4 ? second : light
      else if (edge < 0.182) c = dark
      else {
        // a pointed medallion in rings, quarter ones in the corners
        const lobe = (dx: number, dy: number, size: number) => {
          // Below 1 inside the outline, above 1 outside. Along x the shape reaches 1.19 times
          // `size`, 0.39 for the medallion, but only about 0.24 along y.
          const a = Math.atan2(dy * 1.35, dx),
            r = Math.hypot(dx, dy * 1.35) / size
          return r / (1 + 0.09 * Math.cos(a * 8) + 0.1 * Math.cos(a * 2))
        }
        // The borders end at 0.182, which leaves 0.318 of the half width; the corner pieces are
        // centred there, so these numbers must change together. The smaller value wins, and one
        // set of rings serves both shapes.
        const m = lobe(x, y, 0.33),
          corner = lobe(long / 2 - 0.182 - x, 0.318 - y, 0.27),
          r = Math.min(m, corner)
        // The added 0.5 centres a flower on each mirror line, so it folds into a whole one.
        // Dividing by 9 later returns to rug units.
        const gx = ((x * 9 + 0.5) % 1) - 0.5,
          gy = ((y * 9 + 0.5) % 1) - 0.5,
          odd = (Math.floor(x * 9 + 0.5) + Math.floor(y * 9 + 0.5)) % 2,
          f = flower(gx / 9, gy / 9, odd ? 0.04 : 0.026, odd ? 6 : 4)
        const vine =
          Math.abs(Math.sin(x * 57 + Math.sin(y * 28) * 1.6) - Math.cos(y * 57 + Math.sin(x * 28) * 1.6)) < 0.16
        // Flowers lie over the vine, and the vine over the background.
        const bloom = (back: Rgb, one: Rgb, two: Rgb) =>
          f === 2 ? light : f ? (odd ? one : two) : vine ? blend(back, light, 0.5) : back
        // Read from outside in: 0.97 is the light outline, 0.92 the dark one, 0.7 the ring in the
        // border colour.
        c =
          r > 1
            ? bloom(field, motif, second)
            : r > 0.95
              ? light
              : r > 0.9
                ? dark
                : r > 0.62
                  ? bloom(border, motif, light)
                  : r > 0.58
                    ? light
                    : r > 0.32
                      ? bloom(second, border, motif)
                      : r > 0.28
                        ? dark
                        : bloom(motif, light, border)
      }
      // Uses the unfolded point, or the worn patches would be mirrored like the pattern.
      const wear =
        clamp(
          0.32 +
            n(px, py, 3, 2) * 0.5 +
            n(px, py, 11, 5) * 0.28 +
            n(px, py, 40, 7) * 0.18 +
            waves(px * 3, py * 170) * 0.2,
        ) *
        worn *
        1.7
      // Fading stops at 0.8 so that some pattern survives; with `worn` 0.6, wear alone could reach
      // 1.02.
      return [blend(c, light, Math.min(0.8, wear)), -wear]
    },
    { depth: 0.8, fine: 420 },
  )
}

/** Large calm shapes in wool of different colours, their outlines shorn. */
const shapes = (seed: number, p: string[]): Paint => {
  const c = p.map(rgb),
    random = randomly(seed)
  // One shape for each colour after the ground. The remainders keep centres between 0.12 and 0.92
  // of the length and 0.14 and 0.88 of the width. Random values are drawn in field order, so
  // reordering the fields changes the rug.
  const blobs = c.slice(1).map((color, i) => ({
    color,
    x: long * (0.12 + ((i * 0.41 + random() * 0.2) % 0.8)),
    y: 0.14 + ((i * 0.57 + random() * 0.15) % 0.74),
    r: 0.2 + random() * 0.16,
    turn: random() * 6,
  }))
  return tufted(
    (x, y) => {
      let out = c[0],
        rim = 1
      for (const { color, x: bx, y: by, r, turn } of blobs) {
        const a = Math.atan2(y - by, x - bx) + turn,
          d = Math.hypot((x - bx) * 0.82, y - by) - r * (1 + 0.2 * Math.sin(a * 2) + 0.11 * Math.sin(a * 3 + turn))
        if (d < 0) out = color
        // Well inside a shape the rim is reset to 1, which wipes out the outlines of shapes buried
        // under it. Elsewhere the nearest outline wins.
        rim = d < -0.012 ? 1 : Math.min(rim, smoothstep(0.001, 0.007, Math.abs(d)))
      }
      return [blend(blend(out, [60, 48, 40], 0.22), out, rim), rim * 5]
    },
    { depth: 1.8 },
  )
}

/** One colour; the pattern is only shorn into the pile. */
const carved = (color: string, kind: 'waves' | 'arches'): Paint => {
  const c = rgb(color)
  return tufted(
    (x, y) => {
      const t =
        kind === 'waves'
          ? (y * 11 + n(x, y, 1.6, 3) * 2.6 + n(x, y, 3.4, 7) * 0.5 + 20) % 1
          : (Math.hypot(((x * 4 + (Math.floor(y * 5.6) % 2) * 0.5) % 1) - 0.5, 1 - ((y * 5.6) % 1)) * 4.6) % 1
      // 1 on standing pile and 0 in the cut, which lies where `t` wraps round; the cut is darker
      // and 7 lower.
      const groove = smoothstep(0.02, 0.11, Math.min(t, 1 - t))
      return [blend([c[0] * 0.78, c[1] * 0.76, c[2] * 0.73], c, groove), groove * 7]
    },
    { depth: 1.8 },
  )
}

/** A calm field within one or two lines. */
const bordered = (field: string, line: string, second?: string): Paint => {
  const [a, b, c] = [field, line, second ?? field].map(rgb)
  return tufted(
    (x, y) => {
      // Distance to the nearest edge: 0.02 and 0.07 fall on the lines, 0.05 between them in the
      // second colour, or in the field's if none is given.
      const d = Math.min(x, long - x, y, 1 - y)
      return [d < 0.028 ? b : d > 0.064 && d < 0.074 ? b : d > 0.028 && d < 0.064 ? c : a]
    },
    { depth: 1.9 },
  )
}

/** Bands of many widths, woven across. */
const banded = (seed: number, p: string[]): Paint => {
  const c = p.map(rgb),
    random = randomly(seed),
    bands: { to: number; color: Rgb }[] = []
  // `to` rises from the middle of the rug to its end. The loop stops only once a band reaches 1,
  // so the whole half is covered. Odd bands are narrow and never take the ground on purpose; this
  // needs at least two colours.
  for (let x = 0, i = 0; x < 1; i++) {
    x += i % 2 ? 0.008 + random() * 0.012 : 0.025 + random() * 0.075
    bands.push({
      to: x,
      color:
        i % 2
          ? c[1 + Math.floor(random() * (c.length - 1))]
          : random() > 0.78
            ? c[1 + Math.floor(random() * (c.length - 1))]
            : c[0],
    })
  }
  // Folded about the middle: x 0.3625 and 1.0875 both give 0.5 and so the same band. The first
  // match is right because `to` rises.
  return flat(x => [bands.find(b => Math.abs((x / long) * 2 - 1) <= b.to)?.color ?? c[0]])
}

/** Stepped diamonds in rows. */
const kilim = (p: string[]): Paint => {
  const c = p.map(rgb)
  return flat((x, y) => {
    const rows = 5,
      columns = 7,
      j = Math.floor(y * rows),
      edge = Math.min(x, long - x)
    // Only the two short ends get this border; the diamonds run out to the long sides.
    if (edge < 0.05) return [c[edge < 0.016 || edge > 0.036 ? 1 : 0]]
    const step = (t: number) => Math.floor(t * 11) / 11,
      i = (x / long) * columns + (j % 2) * 0.5
    // `d` climbs in elevenths from the centre of a diamond: 0.4 across and 0 along gives 4 / 11,
    // about 0.36, the inner colour. `k` goes through the colours after the ground, and the inner
    // ring takes the next one, wrapping round.
    const d = step(Math.abs((i % 1) - 0.5) * 2) + step(Math.abs(((y * rows) % 1) - 0.5) * 2),
      k = (Math.floor(i) * 2 + j * 3) % (c.length - 1)
    return [
      d < 0.2
        ? c[0]
        : d < 0.45
          ? c[1 + ((k + 1) % (c.length - 1))]
          : d < 0.55
            ? c[0]
            : d < 0.86
              ? c[1 + k]
              : d < 0.98
                ? c[0]
                : c[1],
    ]
  })
}

/** Squares that are not all alike. */
const checked = (a: string, b: string, columns = 10): Paint => {
  // Rounded to a whole number of rows with nearly square fields: 10 columns give 7 rows, 9 give 6.
  const [one, two] = [a, b].map(rgb),
    rows = Math.round(columns / long)
  return tufted(
    (x, y) => {
      const i = (x / long) * columns + n(x, y, 4, 2) * 0.04,
        j = y * rows + n(x, y, 4, 6) * 0.04,
        odd = (Math.floor(i) + Math.floor(j) + 2) % 2,
        tone = 1 + waves(Math.floor(i) * 3.7 + 0.3, Math.floor(j) * 2.3 + 0.4) * 0.07
      const rim = smoothstep(0.01, 0.04, Math.min(i % 1, 1 - (i % 1), j % 1, 1 - (j % 1)))
      return [(odd ? two : one).map(v => v * tone * mix(0.9, 1, rim)) as Rgb, rim * 3]
    },
    { depth: 2 },
  )
}

/**
 * Colours go by position: field, border, motif, second motif and light for the `oriental` ones,
 * ground first for the others. A changed seed gives another layout.
 */
export const rugs: Record<string, Paint> = {
  woolBerber: berber('#ebe2d2', '#4a3f36'),
  woolBerberRust: berber('#e9dcc6', '#a05a3c', 2.6),
  woolKeshan: oriental(['#9d5a48', '#3f4f5c', '#c9a27c', '#7f8a86', '#e3d5c0']),
  woolHeriz: oriental(['#b9a68c', '#7c4a3c', '#5f6f78', '#c98f6c', '#e6dac6'], 0.55),
  woolTabriz: oriental(['#a9b0aa', '#5f7078', '#c2a98a', '#8a7a70', '#e6e0d4'], 0.6),
  woolShapes: shapes(4, ['#e9dfcf', '#c9a184', '#a3a58c', '#d9c4a3', '#ab8a74']),
  woolShapesBlue: shapes(9, ['#e6e2d8', '#8fa5ab', '#c9b899', '#5f7785', '#d5d6cc']),
  woolRipples: carved('#e9e0d0', 'waves'),
  woolFans: carved('#b7b99f', 'arches'),
  woolFramed: bordered('#e6dccb', '#6f5a48'),
  woolFramedGreen: bordered('#dcd6c3', '#54665a', '#c3c0a6'),
  woolFramedInk: bordered('#cfc8bc', '#34404a', '#e6dfd2'),
  woolBands: banded(5, ['#e6dac4', '#b07a5e', '#cdb083', '#8a8f7a', '#6a5a4c']),
  woolBandsBlue: banded(11, ['#ebe6da', '#5f7f92', '#a9bcc0', '#c9b48f']),
  woolKilim: kilim(['#e9dcc4', '#94594a', '#c7a06f', '#66797a', '#574a42']),
  woolSquares: checked('#ebe2d1', '#c3a98a'),
  woolSquaresSage: checked('#e6e3d3', '#9ca68c', 9),
}
