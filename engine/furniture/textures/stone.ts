import { blend, grey, rgb, type Paint } from './bake'
import { cells } from './cloth'
import { clamp, mix, smoothstep } from '../shapes/mesh'
import { randomly, waves } from '../shapes/noise'

const wave = (u: number, v: number, a: number, b = a, shift = 0) => waves(u * a + shift, v * b + shift, a, b)
const cloud = (u: number, v: number, n: number, shift = 0) =>
  wave(u, v, n, n, shift) * 0.55 +
  wave(u, v, n * 2, n * 2, shift + 1) * 0.28 +
  wave(u, v, n * 4, n * 4, shift + 2) * 0.17

/** Rubbed lime plaster: clouds and trowel marks. */
export const plaster: Paint = (u, v) => {
  const a = cloud(u, v, 4, 2),
    b = wave(u, v, 16, 10, 5),
    c = wave(u, v, 70, 70, 3)
  return grey(0.965 + a * 0.024 + b * 0.01 + c * 0.005, a * 0.45 + b * 0.4 + c * 0.15)
}
/** Wall paint from a roller. */
export const roller: Paint = (u, v) => {
  const n = wave(u, v, 200, 200, 1) * 0.6 + wave(u, v, 110, 110, 7) * 0.4
  return grey(0.985 + wave(u, v, 3, 3, 2) * 0.012 + n * 0.004, n * 0.12)
}
/** Smoothed by hand: soft clouds, and a few small pores nearly in the same tone. */
export const concrete: Paint = (u, v) => {
  const a = cloud(u, v, 3, 4),
    b = cloud(u, v, 9, 7),
    pore = smoothstep(0.66, 0.78, wave(u, v, 84, 84, 6)) * smoothstep(0.05, 0.3, wave(u, v, 7, 7, 3))
  return grey(0.87 + a * 0.12 + b * 0.05 + wave(u, v, 220) * 0.016 - pore * 0.06, a * 0.4 + b * 0.3 - pore * 0.5)
}

/** Veins run aslant, part and fade; finer ones cross them here and there. */
export const marble = (ground: string, vein: string, strength = 0.8): Paint => {
  const a = rgb(ground),
    b = rgb(vein)
  return (u, v) => {
    const bend = cloud(u, v, 2, 3) * 0.34 + wave(u, v, 11, 11, 6) * 0.022,
      other = cloud(u, v, 3, 8) * 0.3 + wave(u, v, 16, 16, 2) * 0.016
    // how far it is to the nearest line of one direction
    const line = (t: number) => Math.abs(((t + 40) % 1) - 0.5) * 2
    const main = line(u * 2 + v + bend),
      side = line(u - v * 3 + other),
      hair = line(u * 4 + v * 3 + other * 1.6 + bend)
    const here = clamp(0.62 + cloud(u, v, 2, 12) * 1.5),
      there = clamp(cloud(u, v, 3, 15) * 2.4 + 0.1),
      away = clamp(cloud(u, v, 4, 19) * 2.6)
    const t =
      smoothstep(0.03, 0.002, main) * here +
      smoothstep(0.26, 0, main) ** 2 * here * 0.34 +
      smoothstep(0.03, 0.004, side) * there * 0.62 +
      smoothstep(0.2, 0, side) ** 2 * there * 0.18 +
      smoothstep(0.034, 0.01, hair) * away * 0.4
    return [...blend(a, b, clamp(t * strength + cloud(u, v, 3, 1) * 0.13 + 0.04)), 0]
  }
}
/** Layers with long pores. */
export const travertine = (light: string, dark: string): Paint => {
  const a = rgb(light),
    b = rgb(dark)
  return (u, v) => {
    const layer = wave(u, v + wave(u, v, 2, 2) * 0.02, 2, 26, 3) * 0.5 + wave(u, v, 3, 70, 1) * 0.3
    const pore = wave(u, v, 22, 90, 5) > 0.58 ? 1 : 0
    return [...blend(a, b, clamp(0.35 + layer * 0.7 + pore * 0.35)), -pore * 0.8]
  }
}
/** Broken chips of marble in cement, large and small, ground flat. */
export const terrazzo = (ground: string, chips: string[]): Paint => {
  const base = rgb(ground),
    colors = chips.map(rgb)
  const layer = (n: number, fill: number) =>
    cells(n, (distance, size, id, dx, dy) => {
      // four broken edges, each at its own distance
      let out = distance * 0.55
      for (let k = 0; k < 4; k++) {
        const turn = id * 2.4 + k * 1.57 + ((id * (k + 3) * 0.37) % 0.9)
        out = Math.max(out, (dx * Math.cos(turn) + dy * Math.sin(turn)) * (0.8 + ((id * 0.61 + k * 0.29) % 0.65)))
      }
      return [smoothstep(0.36 * size, 0.33 * size, out) * ((id * 0.754) % 1 < fill ? 1 : 0), id, 0, 0]
    })
  const [large, small] = [layer(17, 0.62), layer(44, 0.6)]
  return (u, v) => {
    const [t, id] = large(u, v),
      [s, other] = small(u, v),
      stain = 1 + cloud(u, v, 12, 3) * 0.12
    const c = blend(
      blend(base, colors[other % colors.length], s * 0.85),
      colors[id % colors.length].map(x => x * stain) as [number, number, number],
      t,
    )
    return [...c, 0]
  }
}

/** Loose stones, each lying in the shade of the next. */
export const pebbled = (colors: string[]): Paint => {
  const c = colors.map(rgb)
  return cells(46, (distance, size, id, dx, dy) => {
    const h = Math.sqrt(clamp(1 - (distance / (0.5 + size * 0.22)) ** 2)),
      light = 0.42 + h * 0.55 + (dx + dy) * 0.12 * h
    return [...(c[id % c.length].map(part => part * light) as [number, number, number]), h * 6]
  })
}

interface Tiling {
  columns: number
  rows: number
  /** part of a tile by which each second row is moved */
  shift?: number
  /** share of the tile that is joint */
  joint?: number
  /** how much the tiles differ */
  vary?: number
  wavy?: number
}

/** Glazed or plain tiles, light grey joints; the finish's colour tints them. */
export const tiles = ({ columns, rows, shift = 0, joint = 0.025, vary = 0.04, wavy = 0 }: Tiling): Paint => {
  const random = randomly(5),
    tone = Array.from({ length: columns * rows }, () => [random() - 0.5, random() - 0.5, random() - 0.5])
  return (u, v) => {
    const row = Math.floor(v * rows),
      x = u * columns + (row % 2) * shift,
      column = Math.floor(x) % columns
    const a = x % 1,
      b = (v * rows) % 1,
      t = tone[row * columns + column]
    // joints are as wide across as along, whatever the shape of the tile
    const edge = Math.min(Math.min(a, 1 - a) * (rows / columns), Math.min(b, 1 - b))
    const tile = smoothstep(joint * 0.4, joint, edge)
    const glaze = wave(u, v, 18, 18, 3) * wavy
    const light = 0.93 + t[0] * vary * 2 + glaze * 0.05
    return grey(
      mix(0.72, light, tile),
      tile * 1.4 + (a - 0.5) * t[1] * wavy * 2.2 + (b - 0.5) * t[2] * wavy * 2.2 + glaze * 0.5,
    )
  }
}
/** Two kinds of tiles in turns. */
export const checks = (n: number, light: string, dark: string): Paint => {
  const a = rgb(light),
    b = rgb(dark)
  return (u, v) => {
    const x = (u * n) % 1,
      y = (v * n) % 1,
      odd = (Math.floor(u * n) + Math.floor(v * n)) % 2
    const tile = smoothstep(0.003, 0.009, Math.min(x, 1 - x, y, 1 - y))
    const c = odd ? a : b,
      stone = cloud(u + odd * 0.37, v, 5, odd * 9)
    const light2 = (1 + stone * 0.12) * mix(0.6, 1, tile)
    return [c[0] * light2, c[1] * light2, c[2] * light2, tile * 0.8]
  }
}
/** Each fired a little differently, with chipped edges and mortar that was smeared. */
export const bricks = (light: string, dark: string, joint: string): Paint => {
  const a = rgb(light),
    b = rgb(dark),
    c = rgb(joint),
    rows = 16,
    columns = 5,
    random = randomly(8)
  const kilns = Array.from({ length: rows * columns }, () => [random(), random(), random() - 0.5, random() - 0.5])
  return (u, v) => {
    const row = Math.floor(v * rows),
      x = u * columns + (row % 2) * 0.5,
      [tone, burnt, lean, out] = kilns[row * columns + (Math.floor(x) % columns)]
    const s = x % 1,
      t = (v * rows) % 1,
      rough = wave(u, v, 60, 60, 2),
      grit = wave(u, v, 170, 170, 5),
      chip = Math.max(0, wave(u, v, 34, 34, 9) - 0.34) * 0.35
    const edge = Math.min(Math.min(s, 1 - s) * 3.2, Math.min(t, 1 - t)) + rough * 0.022 - chip
    const brick = smoothstep(0.055, 0.1, edge),
      smear = clamp(cloud(u, v, 9, 4) * 1.5 - 0.12) * 0.4
    let own = blend(a, b, clamp(tone * 0.9 + cloud(u, v, 12) * 0.55))
    if (burnt > 0.86) own = own.map(part => part * (own[2] > 150 ? 0.92 : 0.64)) as [number, number, number]
    const f = 1 + grit * 0.13 + rough * 0.08 - smoothstep(0.16, 0.08, edge) * 0.1
    const mortar = 1 + grit * 0.1 - smoothstep(0.02, 0.06, edge) * 0.14
    return [
      ...blend(
        [c[0] * mortar, c[1] * mortar, c[2] * mortar],
        blend([own[0] * f, own[1] * f, own[2] * f], c, smear),
        brick,
      ),
      brick * (4.5 + out * 1.6 + (s - 0.5) * lean * 1.6) + rough * 1.1 + grit * 0.5,
    ]
  }
}
