/*
 * Turns a plan in millimetres into the figures that the app lists, in square metres rounded to
 * hundredths. For each level, the outlines of its rooms decide which items stand in which room and
 * which sides of walls belong to it; the areas of the level are then added up from its rooms.
 * Items that stand in no indoor room are gathered across all levels in one shared list. Work that
 * rooms with the same outline have in common is done once. Apart from this, idsIn collects product
 * ids straight from JSON text, without reading the plan.
 */
import type { Count, Exterior, Level, Plan, Room, Surfaces } from '../../../app/services/api/types'
import { heightAt, slopesOver } from '../../../engine/plan/built/slopes'
import { add, sub, type P } from '../../../engine/plan/geometry'
import type { Face } from '../../../engine/plan/outline'
import { isInFace, isSolid, roomFaces } from '../../../engine/plan/outline'
import { isOutdoor } from '../../../engine/plan/rooms'
import type * as Model from '../../../engine/plan/types'

/**
 * What the lists and pages of the app show of a plan: levels, rooms, products with their counts, coverings and areas.
 */
export function summaryOf(doc: Model.Doc): Plan {
  // levelOf adds to this list as it runs, so all levels have to be done before it is counted.
  const outside: Model.Item[] = []
  const levels = doc.levels.map(level => levelOf(level, outside))
  return {
    totalNbFloors: levels.length,
    totalNbRooms: sum(levels, level => level.rooms.length),
    totalNbRealRooms: sum(levels, level => level.nbRealRooms),
    totalNbFurnitures: sum(levels, level => level.nbFurnitures),
    totalAreaFloor: sum(levels, level => level.areaFloor),
    totalAreaWall: sum(levels, level => level.areaWall),
    totalAreaCeiling: sum(levels, level => level.areaCeiling),
    totalAreaWallOutside: sum(levels, level => level.areaWallOutside ?? 0),
    outsideFurnitures: counts(outside),
    levels,
  }
}

function levelOf(level: Model.Level, outside: Model.Item[]): Level {
  const faces = roomFaces(level)
  const rooms: Room[] = []
  const exteriors: Record<string, Exterior> = {}
  const indoors = new Set<Model.Item>()
  const areaOfSide = sideAreas(level)
  // The key is the face object itself, so rooms share the search through the items only if
  // roomFaces gives them the same object.
  const itemsIn = once((face: Face) => level.items.filter(({ pos }) => isInFace([pos.x, pos.y] as P, face)))
  const wallsOf = once((face: Face) => coveringsOf(solidSides(face), areaOfSide))
  for (const room of level.rooms) {
    // A room without an outline stays in the summary, with areas of 0 and no items.
    const face = faces.get(room.id)
    const items = face ? itemsIn(face) : []
    const walls = face ? wallsOf(face) : { area: 0, materials: [] }
    const areaFloor = squareMetres(face?.area ?? 0)
    const materials = { ...flatSurfacesOf(room, face), wall: walls.materials }
    // An outdoor room goes among the exteriors and skips the rest: its floor is in no total of the
    // level, and its items count as outside.
    if (isOutdoor(room.type)) {
      exteriors[room.id] = {
        name: room.name,
        areaFloor,
        nbFurnitures: items.length,
        materials,
        isRealExterior: Boolean(face),
      }
      continue
    }
    items.forEach(item => indoors.add(item))
    const isOwn = ({ product }: Model.Item) => product.type === 'userProductFurniture'
    rooms.push({
      id: room.id,
      name: room.name,
      typeID: String(room.type),
      areaFloor,
      areaCeiling: areaFloor,
      areaWall: walls.area,
      nbFurnitures: items.length,
      furnitures: counts(items.filter(item => !isOwn(item))),
      userFurnitures: counts(items.filter(isOwn)),
      materials,
    })
  }
  outside.push(...level.items.filter(item => !indoors.has(item)))
  // What remains are walls with a room on one side only. A wall between two rooms drops out, also
  // if one of them is outdoors. As a set, it counts an outline once even if several rooms name it.
  const enclosed = new Set([...faces.values()])
  const outer = [...enclosed]
    .flatMap(face => face.sides)
    .filter(side => isSolid(side.wall) && !enclosed.has(side.other.face as Face))
  // nbFurnitures counts all items of the level, outdoor ones too, while the areas come from indoor
  // rooms alone. A room of 4000 mm² rounds to 0 m² and so isn't a real one.
  return {
    id: level.id,
    name: level.name,
    signedIndex: level.levelNumber,
    areaFloor: sum(rooms, room => room.areaFloor),
    areaCeiling: sum(rooms, room => room.areaCeiling ?? 0),
    areaWall: sum(rooms, room => room.areaWall ?? 0),
    areaWallOutside: round(outer.reduce((total, { other }) => total + areaOfSide(other), 0)),
    nbRealRooms: rooms.filter(room => room.areaFloor > 0).length,
    nbFurnitures: level.items.length,
    rooms,
    exteriors,
  }
}

type Side = Face['sides'][number]

const solidSides = (face: Face) => face.sides.filter(side => isSolid(side.wall))

/** The answer for each subject, worked out once: hundreds of rooms may name the same four walls. */
export function once<K, V>(work: (subject: K) => V): (subject: K) => V {
  const known = new Map<K, V>()
  return subject => {
    // A result of undefined or null would be worked out again at each call.
    const value = known.get(subject) ?? work(subject)
    known.set(subject, value)
    return value
  }
}

/** Below a sloped roof the height of a wall changes along its way. It is measured at this many places. */
const measured = 20

/** Tells the area of one side of a wall in m², without doors and windows. */
function sideAreas(level: Model.Level): (side: Side) => number {
  const holes = new Map<string, number>()
  // Only the size of an opening counts, not its altitude, and the full size is taken off either
  // side of the wall.
  for (const { wall, width, height } of level.openings) holes.set(wall, (holes.get(wall) ?? 0) + width * height)
  const slopes = once((wall: Model.Wall) => slopesOver(level, wall))
  return ({ wall, line }) => {
    // A wall never counts as higher than its level: one of 2700 in a level of 2500 is measured as
    // 2500.
    const top = wall.height === 'ceiling' ? level.height : Math.min(wall.height, level.height)
    const over = slopes(wall)
    const places = over.length ? measured : 1
    let area = 0
    for (let i = 1; i < line.length; i++) {
      const [from, way] = [line[i - 1], sub(line[i], line[i - 1])]
      // Takes the height in the middle of equal parts: at 0.5 / 20, 1.5 / 20 and so on up to 19.5
      // / 20 of the way. Without a slope there is one part, measured halfway. A piece 4000 long
      // and 2500 high gives 10,000,000 mm²; a door of 900 × 2100 leaves 8.11 m².
      for (let place = 0.5; place < places; place++) {
        const p = add(from, way, place / places)
        area += (Math.hypot(...way) / places) * Math.min(top, ...over.map(slope => heightAt(slope, p)))
      }
    }
    // Below a low roof the openings can be larger than what is left of the wall, and the area must
    // not turn negative.
    return Math.max(0, area - (holes.get(wall.id) ?? 0)) / 1e6
  }
}

function coveringsOf(sides: Side[], areaOfSide: (side: Side) => number) {
  const covered = new Map<string, number>()
  let area = 0
  for (const side of sides) {
    const size = areaOfSide(side)
    area += size
    // A side without a covering adds to the area of the walls but not to the materials, so these
    // can come to less than the whole.
    const id = side.wall.sides[side.index].material?.dbId
    if (id) covered.set(id, (covered.get(id) ?? 0) + size)
  }
  return { area: round(area), materials: [...covered].map(([id, size]) => ({ id, area: round(size) })) }
}

function flatSurfacesOf(room: Model.Room, face?: Face): Pick<Surfaces, 'floor' | 'ceiling'> {
  // Floor and ceiling both get the area of the outline; a slope above doesn't enlarge the ceiling.
  const area = squareMetres(face?.area ?? 0)
  const covered = ({ material }: Model.Surface) => (material ? [{ id: material.dbId, area }] : [])
  return { floor: covered(room.floor), ceiling: covered(room.ceiling) }
}

function counts(items: Model.Item[]): Count[] {
  const found = new Map<string, number>()
  for (const { product } of items) found.set(product.dbId, (found.get(product.dbId) ?? 0) + 1)
  return [...found].map(([id, count]) => ({ id, count }))
}

const squareMetres = (area: number) => round(area / 1e6)
const round = (value: number) => Math.round(value * 100) / 100
/**
 * Rounded again, because adding hundredths leaves traces: 0.1 + 0.2 gives 0.30000000000000004.
 */
const sum = <T>(list: T[], value: (entry: T) => number) => round(list.reduce((total, entry) => total + value(entry), 0))

/**
 * The ids of all products and coverings in a plan or room, given as JSON. The character before tells the name of a member
 * from the end of a longer one, such as `x"dbId`.
 */
export const idsIn = (text = '') => new Set(Array.from(text.matchAll(/[{,]"dbId":"([^"]+)"/g), ([, id]) => id))
