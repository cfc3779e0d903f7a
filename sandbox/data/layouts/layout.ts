import type { ShapeValues } from '../../../engine/furniture/types'
import type { Furnishing, PutThing, RoomSize, Side } from '../Furnishing'
import type { Interior } from '../interiors'

/** How a room is furnished: in metres from the left end of the back wall, and where the camera stands. */
export interface Layout {
  type: number
  name: string
  size: RoomSize
  /** The ids of the interiors in which it is photographed. */
  interiors: string
  /** The time of day that suits it best; left out, each picture has its own. */
  hour?: Hour
  shape?: Shape
  /** What is seen through the windows; left out, the interior decides. */
  outside?: Interior['outside']
  /** Sides of a terrace without a wall. */
  open?: Side[]
  /** `n` is a number that stays the same for the same room: the layout chooses its variations by it. */
  furnish(f: Furnishing, n: number): CameraSetup
}
export type Layouts = Record<string, Layout>
export type Hour = 'morning' | 'noon' | 'evening'
export type Shape = 'wide' | 'tall' | 'square'
/** Where the camera and the sun stand. `sun` is in degrees on the plan: 180 is left, 90 behind the camera. */
export interface CameraSetup {
  eye: [number, number, number]
  at: [number, number, number]
  lens: number
  sun: number
}

/** Makes layouts of one type of room. */
export const room =
  (type: number, name: string) =>
  (size: RoomSize, interiors: string, furnish: Layout['furnish'], more: Partial<Layout> = {}): Layout => ({
    type,
    name,
    size,
    interiors,
    furnish,
    ...more,
  })

export const living = room(15, 'Living room')

/** Gives a wall glass doors or a window with a sill, with curtains. */
export function daylight(
  f: Furnishing,
  side: Side,
  at: number,
  width: number,
  { low = 0.04, height = 2.3, curtain = true, n = 1 } = {},
) {
  f.opening(side, low < 0.3 ? 'slidingPatioDoor' : 'doubleWindow', at, {
    width,
    height,
    altitude: low,
    values: { panes: Math.max(2, Math.round(width / 1.1)), bars: low < 0.3 ? 0 : n % 3 === 0 ? 1 : 0 },
  })
  if (curtain)
    f.against(side, 'curtain', at, {
      gap: 0.03,
      values: { width: (width + 1.25) * 1000, height: Math.min(f.size.height - 0.1, 2.6) * 1000, seed: 1 + (n % 9) },
    })
}
interface Sashes {
  width?: number
  height?: number
  low?: number
  bars?: number
  curtain?: boolean
}

/** Upright windows with glazing bars, each between its own curtains. */
export function sashes(
  f: Furnishing,
  side: Side,
  places: number[],
  { width = 0.95, height = 1.95, low = 0.45, bars = 3, curtain = true }: Sashes = {},
) {
  for (const at of places) {
    f.opening(side, 'doubleWindow', at, { width, height, altitude: low, values: { panes: width > 1.15 ? 2 : 1, bars } })
    if (curtain)
      f.against(side, 'curtain', at, {
        gap: 0.03,
        values: { width: width * 1000 + 620, height: (low + height) * 1000 + 130 },
      })
  }
}

/** Puts a window behind the camera, through which half of the room's light comes. */
export const garden = (f: Furnishing) =>
  daylight(f, 'front', f.size.width * 0.32, Math.min(2.4, f.size.width * 0.5), { curtain: false })

export function pictures(
  f: Furnishing,
  side: Side,
  at: number,
  z: number,
  n: number,
  { width = 700, height = 950 } = {},
) {
  const apart = width / 1000 + 0.12
  if (n % 3 === 2) {
    f.against(side, n % 2 ? 'picture' : 'picture2', at, { z, gap: 0.002, values: { width: width * 1.5, height } })
    return
  }
  f.against(side, 'picture', at - apart / 2, { z, gap: 0.002, values: { width, height } })
  f.against(side, 'picture2', at + apart / 2, { z, gap: 0.002, values: { width, height } })
}

export const green = (f: Furnishing, n: number) =>
  ({ olive: 'olive', rubberPlant: 'ficus', palm: 'palm', fern: 'fern', snakePlant: 'snakePlant', cactus: 'cactus' })[
    f.interior.plants[n % f.interior.plants.length]
  ] ?? 'olive'

export function dressed(f: Furnishing, board: PutThing, n: number) {
  f.on(board, 'vase', -board.width * 0.34, 0, { values: { seed: 1 + (n % 9) } })
  f.on(board, 'books', board.width * 0.02, 0.02, { values: { seed: 1 + ((n + 4) % 9), height: 90 } })
  f.on(board, 'tableLamp', board.width * 0.34, 0)
}
export function laid(f: Furnishing, table: PutThing, places: [along: number, forward: number, turn: number][]) {
  for (const [along, forward, turn] of places) f.on(table, 'crockery', along, forward, { turn })
}

/** A lamp on its cord; `low` is its lower edge. */
export const hanging = (f: Furnishing, x: number, y: number, low: number, values: ShapeValues = {}, turn = 0) =>
  f.put('pendantLamp', x, y, { z: low, turn, values: { ...values, height: Math.round((f.size.height - low) * 1000) } })

/** Painted panelling along a whole wall; what stands before it needs a gap of 4 cm. */
export function panelling(f: Furnishing, side: Side, height: number, paint: string) {
  const length = side === 'back' || side === 'front' ? f.size.width : f.size.depth
  f.against(side, 'mouldedPanel', length / 2, { gap: 0, values: { width: length * 1000, height, wood: paint } })
}

/** Part of the building: a pier, a low wall, a bulkhead over an alcove. Metres. */
export const masonry = (
  f: Furnishing,
  x: number,
  y: number,
  [width, depth, height]: [number, number, number],
  finish: string,
  z = 0,
) =>
  f.put('squareColumn', x, y, {
    z,
    values: { width: width * 1000, depth: depth * 1000, height: Math.round(height * 1000), finish },
  })

export const beams = (f: Furnishing, places: number[], finish = 'weathered') => {
  for (const y of places)
    f.put('beam', f.size.width / 2, y, {
      z: f.size.height - 0.2,
      values: { width: f.size.width * 1000, height: 200, depth: 160, finish },
    })
}
