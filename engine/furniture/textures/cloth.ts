import { blend, grey, rgb, type Paint } from './bake'
import { clamp, smoothstep } from '../shapes/mesh'
import { randomly, waves } from '../shapes/noise'

const wave = (u: number, v: number, a: number, b = a, shift = 0) => waves(u * a + shift, v * b + shift, a, b)

/** Threads of uneven thickness both ways, with the slubs that one sees from across the room. */
export const linen: Paint = (u, v) => {
  const x = wave(u, v, 6, 230, 1),
    y = wave(u, v, 230, 6, 4),
    c = wave(u, v, 7, 7, 9)
  const slub = Math.max(0, wave(u, v, 13, 120, 6) - 0.12) + Math.max(0, wave(u, v, 120, 13, 2) - 0.12)
  return grey(0.9 + (x + y) * 0.045 + slub * 0.13 + c * 0.014, (x + y) * 0.16 + slub * 0.7)
}

/** Loops of thick yarn. */
export const boucle: Paint = cells(50, (distance, size) => {
  const h = Math.sqrt(clamp(1 - distance * distance * 0.95))
  return grey(0.7 + h * 0.26 + (size - 0.75) * 0.12, h * 4.2)
})

/** Its pile lies differently wherever a hand went over it. */
export const velvet: Paint = (u, v) => {
  const brushed = wave(u, v, 3, 5, 2) * 0.7 + wave(u, v, 9, 6, 5) * 0.4,
    pile = wave(u, v, 180, 90, 1)
  return grey(0.9 + brushed * 0.05 + pile * 0.03, pile * 0.1 + brushed * 0.5)
}

export const corduroy: Paint = (u, v) => {
  const x = (u * 48) % 1,
    h = Math.sin(x * Math.PI) ** 0.6,
    pile = wave(u, v, 200, 120, 3)
  return grey(0.6 + h * 0.34 + pile * 0.03 + wave(u, v, 4, 3, 1) * 0.05, h * 2.6 + pile * 0.15)
}

/** Wool of several shades in one yarn. */
export const tweed: Paint = (u, v) => {
  const i = Math.floor(u * 110),
    j = Math.floor(v * 110),
    over = (i + j) % 4 < 2,
    x = (u * 110) % 1,
    y = (v * 110) % 1
  const h = Math.sin((over ? y : x) * Math.PI) ** 0.5,
    fleck = wave(u, v, 55, 110, 4) > 0.5 ? 0.22 : wave(u, v, 110, 60, 8) > 0.52 ? -0.24 : 0
  return grey(0.78 + h * 0.12 + fleck * 0.6 + wave(u, v, 60, 60, 2) * 0.08, h * 0.9)
}

/** Twill that turns back on itself every few centimetres, light on dark. */
export const chevron: Paint = (u, v) => {
  const x = (u * 12) % 1,
    t = (v * 34 + Math.abs(x - 0.5) * 4.4) % 1,
    on = smoothstep(0.16, 0.3, Math.abs(t - 0.5)),
    thread = wave(u, v, 220, 220, 1)
  return grey(0.68 + on * 0.26 + thread * 0.06, on * 0.7 + thread * 0.2)
}

/** Woven or printed on linen: where the pattern is, the cloth shows its colour in full; elsewhere it stays pale. */
const printed = (color: string, on: (u: number, v: number) => number, ground = '#f1ebdf'): Paint => {
  const [a, b] = [ground, color].map(rgb)
  return (u, v) => {
    const [light, , , height] = linen(u, v),
      rub = wave(u, v, 60, 60, 7) * 0.3
    const c = blend(a, b, clamp(on(u, v)) * clamp(0.9 + rub)),
      f = light / 240
    return [c[0] * f, c[1] * f, c[2] * f, height]
  }
}
/** Three thin lines beside a broad one. */
export const ticking = (color: string) =>
  printed(color, u => {
    const x = (u * 8) % 1,
      line = (at: number, half: number) => smoothstep(half + 0.012, half, Math.abs(x - at))
    return line(0.5, 0.075) + line(0.34, 0.016) + line(0.66, 0.016)
  })
export const gingham = (color: string) =>
  printed(color, (u, v) => ((u * 11) % 1 < 0.5 ? 0.48 : 0) + ((v * 11) % 1 < 0.5 ? 0.48 : 0))
/** Small flowers from a wooden block, each second row between the others. */
export const blockPrint = (color: string) =>
  printed(color, (u, v) => {
    const n = 8,
      row = Math.floor(v * n),
      x = ((u * n + (row % 2) * 0.5) % 1) - 0.5,
      y = ((v * n) % 1) - 0.5,
      d = Math.hypot(x, y),
      a = Math.atan2(y, x)
    const petals =
      smoothstep(0.02, -0.02, d - 0.25 - 0.08 * Math.cos(a * 6)) *
      smoothstep(0.05, 0.075, d) *
      smoothstep(0.012, 0.03, Math.abs(Math.sin(a * 3)) * d)
    const leaf = smoothstep(0.03, 0, Math.abs(Math.abs(x) - 0.43) * 1.6 + Math.abs(y) * 0.5 - 0.08)
    return Math.max(petals, leaf * 0.75, smoothstep(0.035, 0.02, d))
  })
/** Dyed before it was woven: the edges of each diamond have run along the threads. */
export const ikat = (color: string) =>
  printed(color, (u, v) => {
    const run = wave(u, v, 130, 4, 3) * 0.05,
      x = Math.abs(((u * 4) % 1) - 0.5),
      y = Math.abs(((v * 3 + run + 1) % 1) - 0.5),
      d = x * 1.05 + y
    return (
      smoothstep(0.025, -0.025, Math.abs(d - 0.42) - 0.05) +
      smoothstep(0.03, -0.02, Math.abs(d - 0.2) - 0.055) +
      smoothstep(0.05, 0.02, d)
    )
  })

/** Coarse knit in rows of small V. */
export const knit: Paint = (u, v) => {
  const n = 40,
    column = u * n,
    side = Math.abs((column % 1) - 0.5) * 2
  const row = (v * n * 1.0 + side * 0.5) % 1
  const h = Math.sin(row * Math.PI) * Math.sin(clamp(side * 0.9 + 0.1) * Math.PI * 0.9)
  return grey(0.76 + h * 0.18 + wave(u, v, 6) * 0.02, h * 2.4)
}

export const leather: Paint = (u, v) => {
  const a = Math.abs(wave(u, v, 44, 44, 1)),
    b = Math.abs(wave(u, v, 96, 96, 3)),
    c = wave(u, v, 4, 4, 6)
  return grey(0.86 + c * 0.1 + Math.min(a, 0.3) * 0.2, Math.min(a, 0.25) * 0.9 + Math.min(b, 0.25) * 0.5)
}

/** Woven cane: flat strips over and under. */
export const wicker: Paint = (u, v) => {
  const n = 30,
    x = u * n,
    y = v * n,
    over = (Math.floor(x) + Math.floor(y)) % 2 === 0
  const a = Math.sin((x % 1) * Math.PI),
    b = Math.sin((y % 1) * Math.PI)
  const h = over ? a ** 0.4 * (0.55 + 0.45 * b) : b ** 0.4 * (0.55 + 0.45 * a)
  return grey(0.5 + h * 0.42 + wave(u, v, over ? 8 : 90, over ? 90 : 8) * 0.08, h * 2.6)
}

/** Wool pile of a rug or carpet between two colours; `pattern` says where the second one shows. */
export const pile = (a: string, b: string, pattern: (u: number, v: number) => number = () => 0): Paint => {
  const from = rgb(a),
    to = rgb(b)
  return (u, v) => {
    const n = wave(u, v, 250) * 0.5 + wave(u, v, 120, 120, 5) * 0.5,
      soft = wave(u, v, 5, 5, 3)
    // tufts don't end on a straight line
    const t = clamp(pattern(u + n * 0.003, v + wave(u, v, 200, 200, 8) * 0.003) + n * 0.1)
    const light = 1 + n * 0.09 + soft * 0.03,
      c = blend(from, to, t)
    return [c[0] * light, c[1] * light, c[2] * light, n * 2.2]
  }
}

/** Blades that lean every way, drier in some places. */
export const lawn: Paint = (u, v) => {
  const blades = Math.max(wave(u, v, 250, 90, 1), wave(u, v, 90, 250, 5), wave(u + v, v, 200, 110, 9)),
    dry = clamp(0.42 + wave(u, v, 3, 3, 2) * 0.5 + wave(u, v, 11, 11, 6) * 0.4 + wave(u, v, 40, 40, 3) * 0.3)
  const c = blend([98, 117, 72], [156, 156, 108], dry),
    light = 0.72 + blades * 0.62
  return [c[0] * light, c[1] * light, c[2] * light, blades * 9]
}

/** Braided plant fibre. */
export const jute = (a: string, b: string): Paint => {
  const from = rgb(a),
    to = rgb(b),
    n = 44
  return (u, v) => {
    const row = Math.floor(v * n),
      h = Math.sin((v * n - row) * Math.PI) * (0.72 + 0.28 * Math.sin(2 * Math.PI * (u * 56 + (row % 2) * 0.5)))
    const t = clamp(0.25 + h * 0.6 + wave(u, v, 20, 200) * 0.25)
    return [...blend(to, from, t), h * 2.6]
  }
}

export const stripes =
  (n: number, share: number, soft = 0.02) =>
  (_u: number, v: number) => {
    const d = Math.abs(((v * n) % 1) - 0.5)
    return 0.85 * smoothstep(share / 2 + soft, share / 2 - soft, d)
  }
export const lattice = (n: number, share: number) => (u: number, v: number) => {
  const a = Math.abs(((u * n) % 1) - 0.5) + Math.abs(((v * n) % 1) - 0.5)
  return 0.8 * smoothstep(share + 0.012, share - 0.012, Math.abs(a - 0.5))
}
export const squares = (n: number) => (u: number, v: number) =>
  (Math.floor(u * n) + Math.floor(v * n)) % 2 ? 0.75 : 0.04
export const arcs = (n: number) => (u: number, v: number) => {
  const row = Math.floor(v * n),
    x = ((u * n + (row % 2) * 0.5) % 1) - 0.5,
    y = 1 - ((v * n) % 1)
  return 0.75 * smoothstep(-0.2, 0.2, Math.sin(Math.hypot(x, y) * 22))
}
/** Worn diamonds within diamonds, as on an old carpet. */
export const ornament = (u: number, v: number) => {
  const n = 3,
    x = Math.abs(((u * n) % 1) - 0.5) * 2,
    y = Math.abs(((v * n) % 1) - 0.5) * 2
  // distance from the nearer of two centres, in steps like those of a loom
  const step = (t: number) => Math.round(t * 14) / 14,
    d = Math.min(step(x) + step(y), 2 - step(x) - step(y))
  const line = smoothstep(0.35, 0.75, Math.abs(Math.cos(d * 12.5))) * smoothstep(0.02, 0.1, d)
  return clamp(line * 0.72 + wave(u, v, 6, 6, 2) * 0.4 + 0.05)
}

/** A point in each cell of a grid; paints by the distance to the nearest, in cells. */
function cells(
  n: number,
  paint: (distance: number, size: number, id: number, dx: number, dy: number) => ReturnType<Paint>,
): Paint {
  const random = randomly(9)
  const points = Array.from({ length: n * n }, () => [
    0.15 + random() * 0.7,
    0.15 + random() * 0.7,
    0.5 + random() * 0.5,
  ])
  return (u, v) => {
    const i = Math.floor(u * n),
      j = Math.floor(v * n)
    let nearest = 9,
      size = 1,
      id = 0,
      x = 0,
      y = 0
    for (let dj = -1; dj < 2; dj++) {
      for (let di = -1; di < 2; di++) {
        const at = ((j + dj + n) % n) * n + ((i + di + n) % n),
          p = points[at]
        const dx = i + di + p[0] - u * n,
          dy = j + dj + p[1] - v * n,
          d = Math.hypot(dx, dy)
        if (d < nearest) [nearest, size, id, x, y] = [d, p[2], at, dx, dy]
      }
    }
    return paint(nearest, size, id, x, y)
  }
}
export { cells }
