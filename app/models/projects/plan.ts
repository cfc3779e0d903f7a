import { Measurement } from '@/i18n/Measurement'
import { numberText } from '@/i18n/numbers'
import type * as Wire from '@/services/api/types'

/*
 * What a project's plan holds, as the service sums it up. A plan can name thousands of products: it is read in one go
 * into plain records that never change, and replaced as a whole.
 */

export interface Furniture {
  id: string
  count: number
}
export interface Surface {
  id: string
  area: number
}
export type RoomMaterialSurfaces = Readonly<Record<'floor' | 'wall' | 'ceiling', readonly Surface[]>>

/** Areas are in square metres. */
export type Metadata = ReturnType<typeof readPlan>
export type Level = ReturnType<typeof readLevel>
export type Room = ReturnType<typeof readRoom>
export type Exterior = ReturnType<typeof readExterior>

/** Older plans lack fields that newer ones have. */
type Loose<Record> = { [Field in keyof Record]?: Record[Field] | null }
type WireLevel = Loose<Omit<Wire.Level, 'exteriors' | 'rooms'>> & { exteriors?: unknown; rooms?: WireRoom[] | null }
type WireRoom = Loose<Wire.Room>
type WireExterior = Loose<Wire.Exterior & { id: string }>

export function readPlan(plan: Loose<Omit<Wire.Plan, 'levels'>> & { levels?: WireLevel[] | null }) {
  return {
    name: plan.name ?? null,
    totalNbFloors: plan.totalNbFloors ?? 0,
    totalNbRooms: plan.totalNbRooms ?? 0,
    totalNbRealRooms: plan.totalNbRealRooms ?? 0,
    totalNbFurnitures: plan.totalNbFurnitures ?? 0,
    totalAreaFloor: plan.totalAreaFloor ?? 0,
    totalAreaWall: plan.totalAreaWall ?? 0,
    totalAreaCeiling: plan.totalAreaCeiling ?? 0,
    totalAreaWallOutside: plan.totalAreaWallOutside ?? 0,
    outsideFurnitures: named(plan.outsideFurnitures),
    levels: (plan.levels ?? []).map(readLevel),
  }
}

function readLevel(level: WireLevel) {
  return {
    id: needed(level.id, 'level id'),
    name: level.name ?? null,
    /** 0 is the ground floor. */
    signedIndex: level.signedIndex ?? 0,
    areaFloor: level.areaFloor ?? 0,
    areaWall: level.areaWall ?? 0,
    areaCeiling: level.areaCeiling ?? 0,
    areaWallOutside: level.areaWallOutside ?? null,
    nbRealRooms: level.nbRealRooms ?? 0,
    nbFurnitures: level.nbFurnitures ?? 0,
    rooms: (level.rooms ?? []).map(readRoom),
    exteriors: exteriorsOf(level.exteriors).map(readExterior),
  }
}

export function readRoom(room: WireRoom) {
  const { areaFloor, areaWall } = room
  return {
    id: needed(room.id, 'room id'),
    name: needed(room.name, 'room name'),
    /** Number of the room type as text, see `roomTypes`. */
    typeID: needed(room.typeID, 'room type'),
    areaFloor: areaFloor ?? 0,
    areaWall: areaWall ?? null,
    areaCeiling: room.areaCeiling ?? null,
    nbFurnitures: room.nbFurnitures ?? 0,
    furnitures: named(room.furnitures),
    /** Products that the user made. */
    userFurnitures: named(room.userFurnitures),
    materials: surfacesOf(room.materials),
    displayAreaFloor: (isMetric: boolean) => displayArea(areaFloor, isMetric),
    displayAreaWall: (isMetric: boolean) => displayArea(areaWall, isMetric),
  }
}

function readExterior({ id, name, areaFloor, nbFurnitures, materials, isRealExterior }: WireExterior) {
  return {
    id: needed(id, 'exterior id'),
    name: needed(name, 'exterior name'),
    areaFloor: areaFloor ?? 0,
    nbFurnitures: nbFurnitures ?? 0,
    materials: surfacesOf(materials),
    isRealExterior: isRealExterior === true,
    displayAreaFloor: (isMetric: boolean) => displayArea(areaFloor, isMetric),
  }
}

export const displayArea = (area: number | null | undefined, isMetric: boolean, decimals = 0): string =>
  isMetric
    ? `${numberText(area ?? 0, decimals)} m²`
    : `${numberText((area ?? 0) * Measurement.FEETPERMETER ** 2, decimals)} ft²`

/** The service writes exteriors as a record by their ids. */
const exteriorsOf = (exteriors: unknown): WireExterior[] =>
  Array.isArray(exteriors)
    ? exteriors
    : exteriors && typeof exteriors === 'object'
      ? Object.entries(exteriors).map(([id, exterior]) => ({ ...exterior, id }))
      : []

const surfacesOf = (materials: Loose<Wire.Surfaces> | null | undefined): RoomMaterialSurfaces => {
  const { floor, wall, ceiling } = materials && 'floor' in materials ? materials : {}
  return { floor: named(floor), wall: named(wall), ceiling: named(ceiling) }
}

/** Leaves out things without an id, which can't be looked up. */
const named = <Thing extends { id: string }>(things: readonly Thing[] | null | undefined): readonly Thing[] =>
  things?.filter(({ id }) => id) ?? []

function needed(value: string | null | undefined, what: string): string {
  if (typeof value !== 'string') throw new Error(`The plan has no ${what}`)
  return value
}
