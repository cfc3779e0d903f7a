/*
 * Paints walls, floors and stone as functions of a point (u, v) that give three colour values and
 * a fourth, which falls in pores and joints like a height. Plaster, roller and concrete are such
 * functions themselves; the others are factories that work out colours and random tables once,
 * then return the function that reads them at each point. Patterns are sums of waves of different
 * frequencies, turned into veins, layers and edges by thresholds and smoothstep.
 */
import { blend, grey, rgb, type Paint } from './bake'
import { cells } from './cloth'
import { clamp, mix, smoothstep } from '../shapes/mesh'
import { randomly, waves } from '../shapes/noise'


const wave = (u: number, v: number, a: number, b = a, shift = 0) => waves(u * a + shift, v * b + shift, a, b)
/**
 * The weights add up to 1 (0.55 + 0.28 + 0.17), so a cloud swings no further than a single wave.
 */
const cloud = (u: number, v: number, n: number, shift = 0) => wave(u, v, n, n, shift) * 0.55 + wave(u, v, n * 2, n * 2, shift + 1) * 0.28 + wave(u, v, n * 4, n * 4, shift + 2) * 0.17

/** Rubbed lime plaster: clouds and trowel marks. */
export const plaster: Paint = (u, v) => {
  const a = cloud(u, v, 4, 2), b = wave(u, v, 16, 10, 5), c = wave(u, v, 70, 70, 3)
  return grey(0.95 + a * 0.055 + b * 0.012 + c * 0.005, a * 1.4 + b * 0.6 + c * 0.15)
}
/** Wall paint from a roller. */
export const roller: Paint = (u, v) => {
  const n = wave(u, v, 200, 200, 1) * 0.6 + wave(u, v, 110, 110, 7) * 0.4
  return grey(0.985 + wave(u, v, 3, 3, 2) * 0.012 + n * 0.004, n * 0.12)
}
export const concrete: Paint = (u, v) => {
  const a = cloud(u, v, 3, 4), hole = wave(u, v, 60, 60, 6) > 0.62 ? 1 : 0
  return grey(0.86 + a * 0.13 + wave(u, v, 220) * 0.02 - hole * 0.14, a * 0.4 - hole * 0.8)
}

/** Veins are where a bent wave crosses zero. */
export const marble = (ground: string, vein: string, strength = 0.8): Paint => {
  const a = rgb(ground), b = rgb(vein)
  return (u, v) => {
    const x = u + cloud(u, v, 2, 3) * 0.18, y = v + cloud(u, v, 2, 8) * 0.18
    const wide = 1 - Math.min(1, Math.abs(wave(x, y, 2, 3, 5)) * 9), fine = 1 - Math.min(1, Math.abs(wave(x, y, 5, 4, 1)) * 16)
    const t = clamp(Math.max(0, wide) ** 2 * strength + Math.max(0, fine) ** 2 * strength * 0.4 + cloud(u, v, 3, 1) * 0.14 + 0.04)
    return [...blend(a, b, t), 0]
  }
}
/** Layers with long pores. */
export const travertine = (light: string, dark: string): Paint => {
  const a = rgb(light), b = rgb(dark)
  return (u, v) => {
    const layer = wave(u, v + wave(u, v, 2, 2) * 0.02, 2, 26, 3) * 0.5 + wave(u, v, 3, 70, 1) * 0.3
    const pore = wave(u, v, 22, 90, 5) > 0.58 ? 1 : 0
    return [...blend(a, b, clamp(0.35 + layer * 0.7 + pore * 0.35)), -pore * 0.8]
  }
}
/** Chips of marble in cement. */
export const terrazzo = (ground: string, chips: string[]): Paint => {
  const base = rgb(ground), colors = chips.map(rgb)
  return cells(26, (distance, size, id) => {
    // The larger bound comes first, so this falls with distance: 1 in the middle of a chip, 0 from
    // 0.42 of its size outward.
    const t = smoothstep(0.42 * size, 0.36 * size, distance)
    return [...blend(base, colors[id % colors.length], t), 0]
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
  const random = randomly(5), tone = Array.from({ length: columns * rows }, () => [random() - 0.5, random() - 0.5, random() - 0.5])
  return (u, v) => {
    // A shifted row reaches past the last column, and the remainder lets it go on as the first
    // tile: with 4 columns and a shift of 0.5, u = 0.95 in an odd row gives x = 4.3, so column 0.
    // v has to stay below 1, or the row has no tones.
    const row = Math.floor(v * rows), x = u * columns + (row % 2) * shift, column = Math.floor(x) % columns
    const a = x % 1, b = (v * rows) % 1, t = tone[row * columns + column]
    // joints are as wide across as along, whatever the shape of the tile
    const edge = Math.min(Math.min(a, 1 - a) * (rows / columns), Math.min(b, 1 - b))
    const tile = smoothstep(joint * 0.4, joint, edge)
    const glaze = wave(u, v, 18, 18, 3) * wavy
    const light = 0.93 + t[0] * vary * 2 + glaze * 0.05
    return grey(mix(0.72, light, tile), tile * 1.4 + (a - 0.5) * t[1] * wavy * 2.2 + (b - 0.5) * t[2] * wavy * 2.2 + glaze * 0.5)
  }
}
/** Two kinds of tiles in turns. */
export const checks = (n: number, light: string, dark: string): Paint => {
  const a = rgb(light), b = rgb(dark)
  return (u, v) => {
    const x = (u * n) % 1, y = (v * n) % 1, odd = (Math.floor(u * n) + Math.floor(v * n)) % 2
    const tile = smoothstep(0.003, 0.009, Math.min(x, 1 - x, y, 1 - y))
    // Light and dark tiles read the cloud at different places, so its pattern breaks off at the
    // joint as between separate stones.
    const c = odd ? a : b, stone = cloud(u + odd * 0.37, v, 5, odd * 9)
    const light2 = (1 + stone * 0.12) * mix(0.6, 1, tile)
    return [c[0] * light2, c[1] * light2, c[2] * light2, tile * 0.8]
  }
}
export const bricks = (light: string, dark: string, joint: string): Paint => {
  const a = rgb(light), b = rgb(dark), c = rgb(joint), rows = 16, columns = 5, random = randomly(8)
  const tone = Array.from({ length: rows * columns }, () => random())
  return (u, v) => {
    const row = Math.floor(v * rows), x = u * columns + (row % 2) * 0.5
    const s = x % 1, t = (v * rows) % 1, rough = wave(u, v, 60, 60, 2)
    // 3.2 is rows / columns (16 / 5) and must change with them: it makes joints as wide across as
    // along. The rough wave frays the edges.
    const edge = Math.min(Math.min(s, 1 - s) * 3.2, Math.min(t, 1 - t)) + rough * 0.02
    const brick = smoothstep(0.06, 0.1, edge)
    const own = blend(a, b, clamp(tone[row * columns + (Math.floor(x) % columns)] + cloud(u, v, 12) * 0.4))
    return [...blend(c, own, brick), brick * 4 + rough * 0.9]
  }
}
