import type { Layout } from './layout'
import type { ShapeValues } from '../../furniture/types'
import type { Furnishing, Put, RoomSize, Side } from '../furnishing'

/** What bedrooms, studies and halls share. */
export const room = (type: number, name: string) =>
  (size: RoomSize, interiors: string, furnish: Layout['furnish'], more: Partial<Layout> = {}): Layout => ({ type, name, size, interiors, furnish, ...more })

interface Sashes { width?: number; height?: number; low?: number; bars?: number; curtain?: boolean }

/** Upright windows with glazing bars, each between its own curtains. */
export function sashes(f: Furnishing, side: Side, places: number[], { width = 0.95, height = 1.95, low = 0.45, bars = 3, curtain = true }: Sashes = {}) {
  for (const at of places) {
    f.opening(side, 'doubleWindow', at, { width, height, altitude: low, values: { panes: width > 1.15 ? 2 : 1, bars } })
    if (curtain) f.against(side, 'curtain', at, { gap: 0.03, values: { width: width * 1000 + 620, height: (low + height) * 1000 + 130 } })
  }
}

/** A bed with its head to a wall and a stand on either side; answers the stands. */
export function bedWithStands(f: Furnishing, side: Side, at: number, { gap = 0.02, bed = {}, stand = {} }: { gap?: number; bed?: ShapeValues; stand?: ShapeValues } = {}): [Put, Put] {
  const { width } = f.against(side, 'bed', at, { gap, values: bed })
  const beside = (s: number) => f.against(side, 'nightstand', at + s * (width / 2 + 0.31), { gap: gap + 0.01, values: stand })
  return [beside(-1), beside(1)]
}

export const bedLamp = (f: Furnishing, stand: Put, along = 0, values: ShapeValues = {}) =>
  f.on(stand, 'tableLamp', along, -0.05, { values: { width: 290, depth: 290, height: 430, ...values } })

export const sprig = (f: Furnishing, base: Put, along = 0, forward = 0, values: ShapeValues = {}) =>
  f.on(base, 'smallVase', along, forward, { values: { width: 130, depth: 130, height: 240, ...values } })

export const fewBooks = (f: Furnishing, base: Put, along = 0, forward = 0, values: ShapeValues = {}) =>
  f.on(base, 'books', along, forward, { turn: 14, values: { width: 200, height: 60, ...values } })

/** A lamp on its cord; `low` is its lower edge. */
export const hanging = (f: Furnishing, x: number, y: number, low: number, values: ShapeValues = {}) =>
  f.put('pendantLamp', x, y, { z: low, values: { ...values, height: Math.round((f.size.height - low) * 1000) } })

/** Painted panelling along a whole wall; what stands before it needs a gap of 4 cm. */
export function panelling(f: Furnishing, side: Side, height: number, paint: string) {
  const length = side === 'back' || side === 'front' ? f.size.width : f.size.depth
  f.against(side, 'mouldedPanel', length / 2, { gap: 0, values: { width: length * 1000, height, wood: paint } })
}

/** Part of the building: a pier, a low wall, a bulkhead over an alcove. Metres. */
export const masonry = (f: Furnishing, x: number, y: number, [width, depth, height]: [number, number, number], finish: string, z = 0) =>
  f.put('squareColumn', x, y, { z, values: { width: width * 1000, depth: depth * 1000, height: Math.round(height * 1000), finish } })

export const beams = (f: Furnishing, places: number[], finish = 'weathered') => {
  for (const y of places) f.put('beam', f.size.width / 2, y, { z: f.size.height - 0.2, values: { width: f.size.width * 1000, height: 200, depth: 160, finish } })
}
