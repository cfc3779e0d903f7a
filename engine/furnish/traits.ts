import type { FurnishedRoom } from '../../app/services/planner/records'

/** How a kind of furniture is used and what it belongs with. Kinds are named as in the catalog's shapes. */
interface Trait {
  /** How much a room loses without it. */
  worth: number
  /** Kinds that it belongs with, and how far from them it may stand, mm. */
  joins?: [kinds: string, within: number]
  /** Free floor that its use needs before it and behind it, mm. */
  front?: number
  behind?: number
  /** The row in which it stands side by side with others of its sort. */
  row?: string
  /** Whether it makes sense without the other pieces of its group. */
  alone?: boolean
  /** Whether it has neither front nor back. */
  round?: boolean
}

const seats = 'sofa cornerSofa daybed'
const behindSofa: Trait['joins'] = ['sofa cornerSofa', 100]
const aboveWorktop: Trait['joins'] = ['baseCabinet sinkCabinet', 500]
const traits: Record<string, Trait> = {
  bed: { worth: 14, front: 300 },
  bunkBed: { worth: 14 },
  childBed: { worth: 13 },
  crib: { worth: 10 },
  nightstand: { worth: 2.5, joins: ['bed bunkBed childBed', 700] },
  headboard: { worth: 2, joins: ['bed', 400] },
  sofa: { worth: 14, front: 300, joins: ['sofa cornerSofa', 2600], alone: true },
  cornerSofa: { worth: 15, front: 200 },
  daybed: { worth: 8, front: 300, joins: ['sofa cornerSofa', 1800], alone: true },
  gardenSofa: { worth: 14, front: 300 },
  armchair: { worth: 4.5, front: 250, joins: [`${seats} armchair fireplace`, 1900], alone: true },
  coffeeTable: { worth: 4, joins: [`${seats} armchair`, 1200] },
  nestingTables: { worth: 3, joins: [`${seats} armchair`, 1200] },
  sideTable: { worth: 2, joins: [`${seats} armchair bed bathtub`, 700] },
  pouf: { worth: 1.5, joins: [`${seats} armchair coffeeTable consoleTable dressingTable bed`, 1300] },
  ottoman: { worth: 1.5, joins: [`armchair ${seats}`, 900] },
  floorLamp: { worth: 1.5, joins: [`${seats} armchair bed desk piano sideboard`, 800], alone: true, round: true },
  diningTable: { worth: 12 },
  gameTable: { worth: 11, front: 700, behind: 700 },
  kitchenIsland: { worth: 9, behind: 850 },
  desk: { worth: 11, front: 700, joins: behindSofa, alone: true },
  childTable: { worth: 4 },
  chair: {
    worth: 1.5,
    behind: 250,
    joins: ['diningTable desk gameTable consoleTable dressingTable piano gardenTable', 800],
  },
  officeChair: { worth: 4, behind: 150, joins: ['desk', 900] },
  barStool: { worth: 1.2, behind: 250, joins: ['kitchenIsland diningTable baseCabinet barCabinet column', 800] },
  bench: { worth: 1.5, joins: ['bed diningTable piano', 900], alone: true },
  tvUnit: { worth: 6, front: 400 },
  fireplace: { worth: 7, front: 600 },
  sideboard: { worth: 4, front: 450, joins: behindSofa, alone: true },
  barCabinet: { worth: 4, front: 450 },
  consoleTable: { worth: 4, front: 400, joins: behindSofa, alone: true },
  dressingTable: { worth: 5, front: 600 },
  bookcase: { worth: 4, front: 450, row: 'shelves' },
  ladderBookcase: { worth: 3, front: 400 },
  wardrobe: { worth: 7, front: 650, row: 'wardrobes' },
  dresser: { worth: 4, front: 550 },
  piano: { worth: 7, front: 650 },
  aquarium: { worth: 3, front: 400 },
  wineRack: { worth: 4, front: 500, row: 'shelves' },
  windowSeat: { worth: 4, front: 300 },
  sinkCabinet: { worth: 9, front: 800, row: 'kitchen' },
  baseCabinet: { worth: 4, front: 800, row: 'kitchen' },
  refrigerator: { worth: 7, front: 800, row: 'kitchen' },
  ovenCabinet: { worth: 6, front: 800, row: 'kitchen' },
  tallCabinet: { worth: 3, front: 700, row: 'kitchen' },
  washer: { worth: 7, front: 700, row: 'kitchen' },
  toilet: { worth: 13, front: 500 },
  vanity: { worth: 11, front: 550 },
  washbasin: { worth: 11, front: 550 },
  bathtub: { worth: 10, front: 450 },
  shower: { worth: 10, front: 450 },
  changingTable: { worth: 6, front: 600 },
  playTent: { worth: 4, front: 300 },
  workbench: { worth: 9, front: 800 },
  ladderShelf: { worth: 1.5, alone: true },
  dryingRack: { worth: 2 },
  ironingBoard: { worth: 2 },
  plant: { worth: 2, round: true, alone: true },
  tree: { worth: 4, round: true },
  branches: { worth: 2, round: true },
  planter: { worth: 2 },
  hedge: { worth: 2, row: 'hedge' },
  gardenTable: { worth: 5, joins: ['gardenSofa', 1400] },
  gardenChair: { worth: 3, joins: ['gardenSofa gardenTable', 1600] },
  sunLounger: { worth: 6 },
  parasol: { worth: 3, joins: ['gardenTable sunLounger gardenSofa', 1200], round: true },
  rug: { worth: 3, joins: [`${seats} bed diningTable desk`, 0] },
  firewood: { worth: 1, joins: ['fireplace', 900], round: true },
  basket: {
    worth: 1,
    joins: [`${seats} armchair fireplace bed tvUnit bookcase sideboard`, 700],
    round: true,
    alone: true,
  },
  television: { worth: 5 },
  picture: { worth: 1 },
  mirror: { worth: 1.5 },
  pendantLamp: { worth: 1.5 },
  ceilingLamp: { worth: 1.5 },
  wallCabinet: { worth: 1.5, joins: aboveWorktop },
  cookerHood: { worth: 2, joins: aboveWorktop },
  cooktop: { worth: 5 },
}
const other: Trait = { worth: 1 }
export const traitOf = (kind: string): Trait => traits[kind] ?? other

/** Kinds that make a second place to sit. */
export const isForSitting = (kind: string) => /^(sofa|armchair|coffeeTable)$/.test(kind)
/** Other kinds of which two alike look like a pair. */
export const comesInPairs = (kind: string) => /^(sideTable|tableLamp|floorLamp|bookcase)$/.test(kind)
/**
 * Kinds from other rooms that may be in the picture of an open room. They are left out, by the type of the room that is
 * furnished.
 */
const foreign: Record<FurnishedRoom, RegExp> = {
  all: /^$/,
  bathroom: /bed$|sofa|^(diningTable|desk|sinkCabinet|refrigerator|kitchenIsland)$/i,
  bedroom: /^(toilet|washbasin|vanity|bathtub|shower|diningTable|sinkCabinet|refrigerator|kitchenIsland)$/,
  livingroom: /^(bed|bunkBed|childBed|crib|toilet|washbasin|vanity|bathtub|shower)$/,
}
export const isForeign = (kind: string, room: FurnishedRoom) => foreign[room].test(kind)
/** Kinds that belong to the building and stay where they were. */
export const isBuilt = (kind: string) =>
  /^(beam|column|slope|wallPanel|railing|radiator|socket|lightSwitch|boiler|stairs|quarterTurnStairs|spiralStairs)$/.test(
    kind,
  )
export const isDrapery = (kind: string) => kind === 'curtain' || kind === 'blind'
/** Whether a screen should be visible from it. */
export const isSofa = (kind: string) => /^(sofa|cornerSofa|daybed)$/.test(kind)
export const isSeat = (kind: string) => /sofa|chair|stool|bench|daybed|bed$/i.test(kind)
/** Whether it must stand at a wall, wherever it stood in the other room. */
export const needsWall = (kind: string) =>
  /^(fireplace|tvUnit|sideboard|barCabinet|consoleTable|dressingTable|\w*[bB]ookcase|wardrobe|dresser|piano|wineRack|\w+Cabinet|refrigerator|washer|toilet|vanity|washbasin|shower|changingTable|workbench|ladderShelf)$/.test(
    kind,
  )
/** Kinds that are used from the front: standing at their side is of no use. */
export const needsFront = (kind: string) =>
  /^(wardrobe|dresser|vanity|washbasin|toilet|bathtub|shower|refrigerator|sinkCabinet|washer|piano)$/.test(kind)
/** The high part of a bed is only its head. */
export const headOf = (kind: string, high: number) =>
  kind === 'bed' && high < 1600 ? { depth: 120, body: 600 } : undefined
/** Kinds that hang at the height of people's eyes, with some wall above them. */
export const isLookedAt = (kind: string) => /^(picture|mirror|clock)$/.test(kind)
/** Kinds that hang on a cord, which is as long as the room needs. */
export const hasCord = (kind: string) => kind === 'pendantLamp' || kind === 'mobile'
