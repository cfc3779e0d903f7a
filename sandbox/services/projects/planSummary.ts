import type { Count, Exterior, Level, Plan, Room, Surfaces } from '../../../app/services/api/types'
import type { P } from '../../../engine/plan/geometry'
import type { Face } from '../../../engine/plan/outline'
import { isInFace, isSolid, roomFaces } from '../../../engine/plan/outline'
import { isOutdoor } from '../../../engine/plan/rooms'
import type * as Model from '../../../engine/plan/types'

/**
 * What the lists and pages of the app show of a plan: levels, rooms, products with their counts, coverings and areas.
 */
export function summaryOf(doc: Model.Doc): Plan {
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
  for (const room of level.rooms) {
    const face = faces.get(room.id)
    const items = face ? level.items.filter(({ pos }) => isInFace([pos.x, pos.y] as P, face)) : []
    const areaFloor = squareMetres(face?.area ?? 0)
    const materials = surfacesOf(level, room, face)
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
      areaWall: areaWallOf(level, face),
      nbFurnitures: items.length,
      furnitures: counts(items.filter(item => !isOwn(item))),
      userFurnitures: counts(items.filter(isOwn)),
      materials,
    })
  }
  outside.push(...level.items.filter(item => !indoors.has(item)))
  const enclosed = new Set([...faces.values()])
  const outer = [...enclosed]
    .flatMap(face => face.sides)
    .filter(side => isSolid(side.wall) && !enclosed.has(side.other.face as Face))
  return {
    id: level.id,
    name: level.name,
    signedIndex: level.levelNumber,
    areaFloor: sum(rooms, room => room.areaFloor),
    areaCeiling: sum(rooms, room => room.areaCeiling ?? 0),
    areaWall: sum(rooms, room => room.areaWall ?? 0),
    areaWallOutside: round(outer.reduce((total, { other }) => total + areaOfSide(level, other), 0)),
    nbRealRooms: rooms.filter(room => room.areaFloor > 0).length,
    nbFurnitures: level.items.length,
    rooms,
    exteriors,
  }
}

type Side = Face['sides'][number]

const areaWallOf = (level: Model.Level, face?: Face) =>
  round(solidSides(face).reduce((total, side) => total + areaOfSide(level, side), 0))

const solidSides = (face?: Face) => face?.sides.filter(side => isSolid(side.wall)) ?? []

/** The area of one side of a wall in m², without doors and windows. */
function areaOfSide(level: Model.Level, { wall, line }: Side) {
  let length = 0
  for (let i = 1; i < line.length; i++) length += Math.hypot(line[i][0] - line[i - 1][0], line[i][1] - line[i - 1][1])
  const height = wall.height === 'ceiling' ? level.height : wall.height
  const holes = level.openings
    .filter(opening => opening.wall === wall.id)
    .reduce((area, opening) => area + opening.width * opening.height, 0)
  return Math.max(0, length * height - holes) / 1e6
}

function surfacesOf(level: Model.Level, room: Model.Room, face?: Face): Surfaces {
  const area = squareMetres(face?.area ?? 0)
  const covered = (surface: Model.Surface, size: number) =>
    surface.material ? [{ id: surface.material.dbId, area: round(size) }] : []
  const wall = new Map<string, number>()
  for (const side of solidSides(face)) {
    const id = side.wall.sides[side.index].material?.dbId
    if (id) wall.set(id, (wall.get(id) ?? 0) + areaOfSide(level, side))
  }
  return {
    floor: covered(room.floor, area),
    ceiling: covered(room.ceiling, area),
    wall: [...wall].map(([id, size]) => ({ id, area: round(size) })),
  }
}

function counts(items: Model.Item[]): Count[] {
  const found = new Map<string, number>()
  for (const { product } of items) found.set(product.dbId, (found.get(product.dbId) ?? 0) + 1)
  return [...found].map(([id, count]) => ({ id, count }))
}

const squareMetres = (area: number) => round(area / 1e6)
const round = (value: number) => Math.round(value * 100) / 100
const sum = <T>(list: T[], value: (entry: T) => number) => round(list.reduce((total, entry) => total + value(entry), 0))

/**
 * The ids of all products and coverings in a plan or room, given as JSON. The character before tells the name of a member
 * from the end of a longer one, such as `x"dbId`.
 */
export const idsIn = (text = '') => new Set([...text.matchAll(/(?<=[{,])"dbId":"([^"]+)"/g)].map(([, id]) => id))
