/*
 * Places a bed between two stands, and small things on a support that is already placed; positions
 * and gaps are in metres, while the sizes in values are in millimetres.
 */
import type { ShapeValues } from '../../../engine/furniture/types'
import type { Furnishing, PutThing, Side } from '../Furnishing'

/** Puts a bed with its head to a wall and a stand on either side. Returns the stands. */
export function bedWithStands(
  f: Furnishing,
  side: Side,
  at: number,
  { gap = 0.02, bed = {}, stand = {} }: { gap?: number; bed?: ShapeValues; stand?: ShapeValues } = {},
): [PutThing, PutThing] {
  const { width } = f.against(side, 'bed', at, { gap, values: bed })
  // Offsets start at the bed's centre and need the width of the placed bed, so the bed goes first.
  // A bed 1.6 wide puts the stands 0.8 + 0.31 = 1.11 to each side.
  const beside = (s: number) =>
    f.against(side, 'nightstand', at + s * (width / 2 + 0.31), { gap: gap + 0.01, values: stand })
  return [beside(-1), beside(1)]
}

export const bedLamp = (f: Furnishing, stand: PutThing, along = 0, values: ShapeValues = {}) =>
  f.on(stand, 'tableLamp', along, -0.05, { values: { width: 290, depth: 290, height: 430, ...values } })

export const sprig = (f: Furnishing, base: PutThing, along = 0, forward = 0, values: ShapeValues = {}) =>
  f.on(base, 'smallVase', along, forward, { values: { width: 130, depth: 130, height: 240, ...values } })

export const fewBooks = (f: Furnishing, base: PutThing, along = 0, forward = 0, values: ShapeValues = {}) =>
  f.on(base, 'books', along, forward, { turn: 14, values: { width: 200, height: 60, ...values } })
