import { blend, rgb, type Paint } from './bake'
import { clamp, mix, smoothstep } from '../shapes/mesh'
import { randomly, waves } from '../shapes/noise'

const round = Math.round

/**
 * 0 dark to 1 light; u runs along the grain. `m` is the size of the texture, so that rings and pores have real sizes.
 */
export function grain(u: number, v: number, m: number, seed = 0): number {
  const n = (perMetre: number) => Math.max(1, round(perMetre * m))
  const wave = (a: number, b: number, shift: number) => waves(u * n(a) + shift, v * n(b) + shift, n(a), n(b))
  const bend = wave(0.8, 4, seed) * 0.55 + wave(2.2, 13, seed + 3) * 0.12
  const ring = 0.5 + 0.5 * Math.sin(2 * Math.PI * (v * n(15) + bend * 3.2 + seed))
  const fibre = wave(8, 700, seed) * 0.1 + wave(3, 210, seed + 1) * 0.14
  const pore = wave(26, 900, seed + 2) > 0.5 ? 0.13 : 0
  return clamp(0.62 + (ring - 0.5) * 0.3 + fibre - pore + bend * 0.12)
}

/** Veneer and solid wood of furniture. */
export const timber = (light: string, dark: string, metres: number): Paint => {
  const a = rgb(dark),
    b = rgb(light)
  return (u, v) => {
    const t = grain(u, v, metres)
    return [...blend(a, b, t), t * 0.08]
  }
}

interface Floor {
  rows: number
  vary?: number
  gap?: number
}

/** Floor boards, two to a row, each from another tree. */
export const boards = (light: string, dark: string, metres: number, { rows, vary = 0.2, gap = 1.3 }: Floor): Paint => {
  const a = rgb(dark),
    b = rgb(light),
    random = randomly(3)
  const lines = Array.from({ length: rows }, () => ({
    shift: random(),
    cut: 0.4 + random() * 0.25,
    boards: [0, 1].map(() => ({ seed: random() * 200, tone: (random() - 0.5) * vary, warm: random() - 0.5 })),
  }))
  return (u, v) => {
    const row = Math.min(rows - 1, Math.floor(v * rows)),
      line = lines[row]
    const x = (u + line.shift) % 1,
      second = x > line.cut
    const board = line.boards[second ? 1 : 0]
    const end = Math.min(second ? x - line.cut : x, second ? 1 - x : line.cut - x) * metres * 1000
    const across = (v * rows - row) * (metres / rows) * 1000
    const edge = smoothstep(0, gap, Math.min(end, across, (metres / rows) * 1000 - across))
    const t = clamp(grain(x, v, metres, board.seed) + board.tone),
      shade = mix(0.5, 1, edge)
    const c = blend(a, b, t)
    return [
      c[0] * shade * (1 + board.warm * 0.03),
      c[1] * shade,
      c[2] * shade * (1 - board.warm * 0.06),
      edge * 0.9 + t * 0.08,
    ]
  }
}

/** Short boards laid at right angles to each other, in steps. */
export const herringbone = (light: string, dark: string, metres: number): Paint => {
  const a = rgb(dark),
    b = rgb(light),
    n = 16,
    long = 4 // board: 1 × 4 of the n cells along the texture
  return (u, v) => {
    const x = u * n,
      y = v * n,
      i = Math.floor(x),
      j = Math.floor(y)
    // along a row four cells lie flat, then four stand upright; each row starts one cell further on
    const k = (((i - j) % (2 * long)) + 2 * long) % (2 * long),
      flat = k < long,
      up = 2 * long - 1 - k
    const s = flat ? k + x - i : up + y - j,
      across = flat ? y - j : x - i
    const id = flat ? ((i - k + n) % n) * 31 + j : 1000 + i * 31 + ((j - up + n) % n)
    const random = randomly(id),
      cell = (metres / n) * 1000
    const edge = smoothstep(0, 1.2, Math.min(s * cell, (long - s) * cell, across * cell, (1 - across) * cell))
    const t = clamp(grain(s / n, across / n + random() * 0.9, metres, random() * 200) + (random() - 0.5) * 0.28),
      shade = mix(0.5, 1, edge)
    const c = blend(a, b, t)
    return [c[0] * shade, c[1] * shade, c[2] * shade, edge * 0.8]
  }
}
