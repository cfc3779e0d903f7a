/*
 * Gathers separately written kinds of furniture into one table and turns a product's description
 * into a built piece. The imported kinds are listed once and indexed by their `id` while the
 * module loads. A later call looks its kind up there and hands over the values and the level of
 * detail, so what gets built, and how the values are read, is up to the kind that is found. The
 * table is made a single time and shared by all calls.
 */
import { armchair } from './kinds/armchair'
import { bathtub, shower, toilet, towelRail, towels, vanity, washbasin } from './kinds/bathroom'
import { bed, bunkBed, dresser, headboard, nightstand, wardrobe } from './kinds/bedroom'
import { archway, beam, column, door, fireplace, fixedWindow, frontDoor, garageDoor, lightSwitch, patioDoor, quarterTurnStairs, radiator, slidingDoor, slidingWindow, socket, spiralStairs, stairs, towelDryer, window_ } from './kinds/building'
import { barStool, bench, chair, officeChair } from './kinds/chairs'
import { cornerSofa } from './kinds/cornerSofa'
import { aquarium, basket, blind, books, bowl, candles, clock, curtain, mirror, petBed, picture, plant, pouf, rug, tree, vase } from './kinds/decor'
import { bicycle, workbench } from './kinds/garage'
import { coats, firewood, ladderShelf, shoes } from './kinds/hall'
import { baseCabinet, cookerHood, cooktop, crockery, kitchenIsland, kitchenSet, kitchenShelf, ovenCabinet, refrigerator, sinkCabinet, tallCabinet, wallCabinet, washer, wineRack } from './kinds/kitchen'
import { ceilingLamp, floorLamp, pendantLamp, tableLamp, wallLamp } from './kinds/lamps'
import { changingTable, childBed, crib, exerciseBike, gameTable, piano, playTent, toy, treadmill, weights } from './kinds/leisure'
import { childTable, ladderBookcase, mobile, rockingHorse } from './kinds/nursery'
import { barbecue, gardenChair, gardenSofa, gardenTable, hedge, parasol, planter, sunLounger } from './kinds/outdoors'
import { barCabinet, consoleTable, dressingTable, dryingRack, gallery, garland, ironingBoard, nestingTables } from './kinds/parlour'
import { daybed, ottoman, windowSeat } from './kinds/seats'
import { sofa } from './kinds/sofa'
import { bookcase, coatRack, shelf, sideboard, television, tvUnit } from './kinds/storage'
import { computer, guitar, recordPlayer, yogaMat } from './kinds/study'
import { coffeeTable, desk, diningTable, sideTable } from './kinds/tables'
import { bathSet, branches, breadBoard, cup, foldedThrow, herbs, jars, lantern, looseCushion, openBook, tray } from './kinds/tabletop'
import { boiler, railing, slope, wallPanel } from './kinds/walls'
import type { Built, Detail, Kind, ShapeValues } from './types'

/**
 * A kind has to be both imported and listed here to be found: the import alone doesn't put it in
 * the table. The key is the kind's own `id`, not the name of the variable, so `window_` is found
 * under whatever `id` it carries. Ids must differ, as `Object.fromEntries` keeps only the last of
 * two equal keys and the earlier kind would vanish without an error.
 */
const all = [
  sofa,
  cornerSofa,
  armchair,
  coffeeTable, sideTable, diningTable, desk,
  bookcase, tvUnit, sideboard, television, coatRack, shelf,
  bed, headboard, nightstand, wardrobe, dresser,
  chair, barStool, bench, officeChair,
  floorLamp, tableLamp, pendantLamp, ceilingLamp, wallLamp,
  rug, picture, mirror, curtain, blind, vase, bowl, books, candles, clock, basket, pouf, plant, tree, aquarium, petBed,
  baseCabinet, kitchenIsland, sinkCabinet, cooktop, cookerHood, wallCabinet, kitchenShelf, tallCabinet, ovenCabinet, refrigerator, washer, wineRack, crockery, kitchenSet,
  bathtub, shower, vanity, washbasin, toilet, towels, towelRail,
  crib, childBed, changingTable, toy, playTent, treadmill, exerciseBike, weights, gameTable, piano,
  sunLounger, gardenSofa, gardenTable, gardenChair, parasol, barbecue, planter, hedge,
  window_, fixedWindow, slidingWindow, door, frontDoor, patioDoor, slidingDoor, garageDoor, archway, stairs, quarterTurnStairs, spiralStairs,
    radiator, towelDryer, socket, lightSwitch, beam, column, fireplace,
  slope, wallPanel, railing, boiler, bicycle, workbench, ottoman, daybed, windowSeat,
  cup, tray, openBook, foldedThrow, looseCushion, herbs, breadBoard, bathSet, jars, lantern, branches,
  coats, shoes, firewood, ladderShelf, computer, recordPlayer, guitar, yogaMat, bunkBed,
  consoleTable, nestingTables, barCabinet, dressingTable, gallery, garland, dryingRack, ironingBoard,
  mobile, rockingHorse, childTable, ladderBookcase,
]

/** Every kind by its id. */
export const kinds: Readonly<Record<string, Kind>> = Object.fromEntries(all.map(k => [k.id, k]))

/** Builds what a product's `shape` describes. */
export function build({ kind, values }: { kind: string; values: ShapeValues }, detail: Detail): Built {
  // The id arrives as a plain string, and although the record's type promises a `Kind` for it, an
  // id that isn't listed can give undefined at run time.
  const known = kinds[kind]
  if (!known) throw new Error(`No furniture of kind "${kind}"`)
  // Values and detail are passed on as they came: no default or limit is applied at this point.
  return known.build(values, detail)
}
