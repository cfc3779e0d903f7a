import type { ShapeValues } from '../../../engine/furniture/types'
import type { Furnishing, PutThing, Side } from '../Furnishing'

/** What living rooms share beside `layout.ts`: how things are hung, laid out and lit. */

/** Pictures in their places: metres from the middle of the group and from its lower edge, width and height in cm. */
export type Hang = [along: number, up: number, width: number, height: number][]

export function gallery(f: Furnishing, side: Side, at: number, z: number, frames: Hang) {
  frames.forEach(([along, up, width, height], i) =>
    f.against(side, i % 2 ? 'picture2' : 'picture', at + along, {
      z: z + up,
      gap: 0.002,
      values: { width: width * 10, height: height * 10 },
    }),
  )
}

/** A tree that suits the interior and fills a corner. */
export function tree(f: Furnishing, x: number, y: number, height = 1.7, seed = 4) {
  const found = f.interior.plants.find(p => p === 'olive' || p === 'rubberPlant' || p === 'palm')
  const spread = Math.round(height * (found === 'palm' ? 720 : 500))
  return f.put(found === 'rubberPlant' || !found ? 'ficus' : found, x, y, {
    values: { height: height * 1000, width: spread, depth: spread, seed },
  })
}

/** In the interior's own weave. */
export const roundRug = (f: Furnishing, x: number, y: number, across: number, cloth = f.interior.rug) =>
  f.put('roundRug', x, y, { values: { width: across * 1000, depth: across * 1000, cloth } })

/** Puts things around a middle with their fronts towards it. Angles are in degrees clockwise; 0 is at the back wall. */
export const around = (
  f: Furnishing,
  x: number,
  y: number,
  radius: number,
  places: [degrees: number, article: string, values?: ShapeValues][],
) =>
  places.map(([degrees, article, values]) => {
    const a = (degrees * Math.PI) / 180
    return f.put(article, x + Math.sin(a) * radius, y - Math.cos(a) * radius, { turn: degrees, values })
  })

/** One large picture. */
export const canvas = (
  f: Furnishing,
  side: Side,
  at: number,
  z: number,
  width: number,
  height: number,
  values: ShapeValues = {},
) =>
  f.against(side, 'picture', at, { z, gap: 0.002, values: { width: width * 1000, height: height * 1000, ...values } })

interface Sill {
  width: number
  height: number
  low?: number
  panes?: number
  bars?: number
}

/** Windows in a row; `drapes` hangs a curtain from near the ceiling before all of them, or before each. */
export function windows(
  f: Furnishing,
  side: Side,
  places: number[],
  { width, height, low = 0.5, panes = 1, bars = 0 }: Sill,
  drapes: 'all' | 'each' | 'none' = 'none',
) {
  for (const at of places)
    f.opening(side, 'doubleWindow', at, { width, height, altitude: low, values: { panes, bars } })
  const rod = Math.round(Math.min(f.size.height - 0.08, low + height + 0.28) * 1000)
  const hangBefore = (at: number, wide: number) =>
    f.against(side, 'curtain', at, { gap: 0.03, values: { width: Math.round((wide + 0.9) * 1000), height: rod } })
  if (drapes === 'each') for (const at of places) hangBefore(at, width)
  if (drapes === 'all')
    hangBefore((places[0] + places[places.length - 1]) / 2, places[places.length - 1] - places[0] + width)
}

/** Doors to the terrace, with glazing bars or without. */
export function terraceDoors(
  f: Furnishing,
  side: Side,
  at: number,
  width: number,
  { height = 2.3, panes = 2, bars = 0, drapes = true } = {},
) {
  f.opening(side, 'patioDoor', at, { width, height, altitude: 0.02, values: { panes, bars } })
  if (drapes)
    f.against(side, 'curtain', at, {
      gap: 0.03,
      values: {
        width: Math.round((width + 1.1) * 1000),
        height: Math.round(Math.min(f.size.height - 0.08, height + 0.28) * 1000),
      },
    })
}

/** Puts a sofa with cushions; `n` gives each sofa of a kind different ones. */
export const couch = (
  f: Furnishing,
  x: number,
  y: number,
  turn: number,
  width: number,
  n: number,
  values: ShapeValues = {},
) => f.put('sofa', x, y, { turn, values: { width: width * 1000, seed: 1 + (n % 20), ...values } })

/** Small things as a stylist lays them, in one of four ways. */
export function styled(f: Furnishing, table: PutThing, n: number) {
  const [across, deep] = [table.width / 2, table.depth / 2],
    seed = 1 + (n % 9)
  const lay = (article: string, x: number, y: number, turn = 0, values: ShapeValues = {}) =>
    f.on(table, article, x * across, y * deep, { turn, values })
  const vase = (x: number, y: number, height = 300) =>
    lay('smallVase', x, y, 0, { width: 170, depth: 170, height, seed })
  const books = (x: number, y: number) => lay('books', x, y, 18, { width: 240, height: 70, seed })
  if (n % 4 === 0) {
    books(-0.5, 0.1)
    vase(0.45, -0.25)
    lay('bowl', 0.25, 0.45, 0, { width: 180, depth: 180, height: 60 })
  } else if (n % 4 === 1) {
    lay('tray', -0.28, -0.05)
    lay('cup', 0.55, 0.3, 40)
    vase(0.48, -0.42)
  } else if (n % 4 === 2) {
    lay('openBook', -0.25, 0.2, 14)
    lay('cup', 0.52, 0.32, -30)
    vase(0.35, -0.48, 380)
  } else {
    books(0.4, 0.1)
    lay('candles', -0.35, -0.3)
    lay('cup', -0.3, 0.4, 60)
  }
}

/** A small table with a lamp and a book. */
export function lampTable(f: Furnishing, x: number, y: number, n: number, lamp: ShapeValues = {}) {
  const table = f.put('sideTable', x, y)
  f.on(table, 'tableLamp', -0.06, -0.06, { values: { width: 300, depth: 300, height: 460, ...lamp } })
  if (n % 2) f.on(table, 'cup', 0.1, 0.1, { turn: 30 })
  else f.on(table, 'books', 0.09, 0.09, { turn: 30, values: { width: 150, depth: 150, height: 35, seed: 1 + (n % 9) } })
  return table
}

/** Shelves full of books from wall to wall, or as many as fit between two points of the wall. */
export function library(
  f: Furnishing,
  side: Side,
  from: number,
  to: number,
  {
    height = 2200,
    each = 1,
    seed = 1,
    ...values
  }: ShapeValues & { height?: number; each?: number; seed?: number } = {},
) {
  const count = Math.max(1, Math.round((to - from) / each)),
    width = (to - from) / count
  for (let i = 0; i < count; i++)
    f.against(side, 'bookcase', from + width * (i + 0.5), {
      gap: 0.005,
      values: { width: Math.floor(width * 1000), height, seed: 1 + ((seed + i * 4) % 9), ...values },
    })
}
