import { surfaceOf, withSurface } from '../plan/coverings'
import { edit } from '../plan/edit'
import { underCeiling } from '../plan/openings'
import type { ProductInfo } from '../plan/products'
import type { Level, Thing } from '../plan/types'
import { lengthText, readLength } from '../plan/units'
import { type Handlers, ProductMissing } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'
import { newItem, newOpening, setIntoWall, withProduct } from '../planner/insert'
import { Paint } from '../tools/Paint'
import { PlaceOpening } from '../tools/PlaceOpening'
import { Staged } from '../tools/Staged'

export const productCommands = (planner: Planner): Handlers => ({
  addProducts: ids => insertOrPlace(planner, ids),
  addProduct: ids => insertOrPlace(planner, ids),

  async replaceItem(id) {
    // What is meant is what was selected then, not what is touched while the product comes.
    const [thing] = planner.session.selection
    const info = await productOf(planner, id)
    const { level } = planner
    if (thing?.type === 'item') planner.changeLevel(withProduct(planner, level, thing.id, info))
    else if (thing?.type === 'opening') {
      const pattern = newOpening(info)
      const openings = level.openings.map(o => {
        if (o.id !== thing.id) return o
        const { id, wall, at, wallSide, openingSide } = o
        // A window takes over the height from the floor, a door stands on it.
        const altitude = pattern.altitude && (o.altitude || pattern.altitude)
        return underCeiling({ ...pattern, id, wall, at, altitude, wallSide, openingSide }, level.height)
      })
      planner.changeLevel(edit(level, l => ({ ...l, openings }), planner.nameOf))
    } else if (thing && info.category === 'material') planner.changeLevel(covered(level, thing, info))
    // Among coverings the app also offers furniture of brands that pay for it: that is inserted.
    else await insertOrPlace(planner, [id])
  },

  async getBayParameters(id) {
    const info = await productOf(planner, id)
    const { width, height, altitude } = newOpening(info)
    const text = (mm: number) => lengthText(mm, planner.look.imperial)
    return {
      name: info.name,
      imgURL: info.image,
      width: text(width),
      height: text(height),
      heightFromFloor: text(altitude),
    }
  },

  async enableBayManip(enable, id, width, height, heightFromFloor) {
    if (!enable || !id) return end(planner, PlaceOpening, true)
    const info = await productOf(planner, id)
    const read = (text: unknown) => readLength(text, planner.look.imperial)
    const { level } = planner
    const pattern = newOpening(
      info,
      dropAbsent({ width: read(width), height: read(height), altitude: read(heightFromFloor) }),
    )
    new PlaceOpening(planner, info, underCeiling(pattern, level.height)).start()
  },
  undoBayManip: () => step(planner, PlaceOpening, 'undo'),
  redoBayManip: () => step(planner, PlaceOpening, 'redo'),
  cancelBayManip: () => end(planner, PlaceOpening, false),

  async enableMaterialManip(enable, id) {
    if (!enable || !id) return end(planner, Paint, true)
    new Paint(planner, await productOf(planner, id)).start()
  },
  undoMaterialManip: () => step(planner, Paint, 'undo'),
  redoMaterialManip: () => step(planner, Paint, 'redo'),
  cancelMaterialManip: () => end(planner, Paint, false),
})

type Kind = abstract new (...args: never[]) => Staged

function end(planner: Planner, kind: Kind, keep: boolean) {
  if (planner.tool instanceof kind) planner.tool.end(keep)
}

function step(planner: Planner, kind: Kind, way: 'undo' | 'redo') {
  if (planner.tool instanceof kind) planner.tool.step(way)
}

export async function productOf(planner: Planner, id: string): Promise<ProductInfo> {
  const [info] = await planner.catalog.load([String(id)])
  if (!info) throw new ProductMissing([id])
  return info
}

/**
 * Inserts products. Where no wall like the chosen one has room for a door, the user finds a place for it or takes a
 * narrower one.
 */
async function insertOrPlace(planner: Planner, ids: string[]) {
  try {
    await insert(planner, ids)
  } catch (error) {
    if (!(error instanceof NoRoom)) throw error
    new PlaceOpening(planner, error.info, newOpening(error.info)).start()
  }
}

class NoRoom extends Error {
  constructor(readonly info: ProductInfo) {
    super('The wall has no room for it')
  }
}

/**
 * Adds products in one step and selects the last one. Openings need a wall, coverings a surface: where none is chosen,
 * they take the most likely one.
 */
export async function insert(planner: Planner, ids: string[]) {
  // What is touched while the products come doesn't change where they go.
  const room = planner.currentRoom()
  const [selected] = planner.session.selection
  // Furniture may only be selected because it was just added.
  const isChosen = selected?.type !== 'item' && planner.selectedRoom() !== undefined
  const infos = await planner.catalog.load(ids)
  if (!infos.length) throw new ProductMissing(ids)
  let { level } = planner
  let thing: Thing | undefined
  for (const info of infos) {
    if (info.category === 'material') {
      const target =
        selected && surfaceOf(level, selected) ? selected : room && ({ type: 'floor', id: room.id } as const)
      if (target) level = covered(level, target, info)
      thing = target
    } else if (info.category === 'opening') {
      const opening = setIntoWall(planner, level, underCeiling(newOpening(info), level.height), selected)
      if (!opening) throw new NoRoom(info)
      level = { ...level, openings: [...level.openings, opening] }
      thing = { type: 'opening', id: opening.id }
      planner.bridge.notify('createNotification', { type: 'bayAdded' })
    } else {
      const item = newItem(planner, level, info, { room, isChosen })
      level = { ...level, items: [...level.items, item] }
      thing = { type: 'item', id: item.id }
    }
  }
  planner.addTo(level, thing)
  for (const { category } of infos) {
    if (category === 'material') planner.happened('InsertMaterial')
    else if (category !== 'opening') planner.happened('InsertFurniture')
    else for (const key of ['InsertDoor', 'InsertWindow'] as const) planner.happened(key)
  }
}

const covered = (level: Level, thing: Thing, info: ProductInfo) =>
  withSurface(level, thing, { material: info.ref, orientation: 0, offset: [0, 0] })

const dropAbsent = <T extends object>(record: { [K in keyof T]: T[K] | undefined }) =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined)) as Partial<T>
