import { weights } from './weights'

/** What people do in a room. Kitchens are for cooking alone. */
export type Purpose = 'living' | 'cooking'

/** What a kind of furniture is to a photographer. */
export interface Role {
  /** People sleep, sit, eat, work, wash or cook at it: it shows what a room is for. */
  shows?: Purpose
  /** It is worth little from behind, and hides the room. */
  hasBack?: true
  /** It stands there as a block: nobody misses its feet. */
  isBlock?: true
  /** It stands in a row, which leads out of the picture like a wall. */
  isInRow?: true
  /** How much one wants to see it, however large it is. */
  worth?: number
}

const living: Role = { shows: 'living' }
const livingWithBack: Role = { shows: 'living', hasBack: true }
const seat: Role = { hasBack: true }
const cupboard: Role = { isBlock: true, isInRow: true }
const worktop: Role = { shows: 'cooking', isBlock: true, isInRow: true }

/** Kinds that aren't named here are nothing special. */
export const roles: Partial<Record<string, Role>> = {
  sofa: livingWithBack,
  cornerSofa: livingWithBack,
  gardenSofa: livingWithBack,
  bed: livingWithBack,
  childBed: livingWithBack,
  bunkBed: livingWithBack,
  daybed: livingWithBack,
  crib: living,
  diningTable: living,
  desk: living,
  bathtub: living,
  washbasin: living,
  washer: living,
  vanity: { shows: 'living', isBlock: true },
  armchair: seat,
  chair: seat,
  officeChair: seat,
  gardenChair: seat,
  kitchenIsland: { shows: 'cooking', hasBack: true, isBlock: true },
  kitchenSet: { shows: 'cooking' },
  baseCabinet: worktop,
  sinkCabinet: worktop,
  wallCabinet: cupboard,
  tallCabinet: cupboard,
  ovenCabinet: cupboard,
  barCabinet: cupboard,
  mirror: { worth: weights.mirror },
  plant: { worth: weights.ornament },
}
