/*
 * Picks the one furnished room that sampleRoom returns, and tells through isOfKind which kind of
 * furniture an item is. Kinds are looked up by product in a map made from the catalogue once, when
 * the module loads.
 */
import type { Item } from '../../engine/plan/types'
import { loadProducts } from '../../sandbox/data/catalog'
import { roomShots, type RoomShot } from '../../sandbox/data/rooms'

const LIVING_ROOM = 15
const interiors = ['contemporary', 'scandinavian', 'minimalist', 'coastal', 'modern']
const kinds = new Map(loadProducts().map(({ productID, shape }) => [productID, shape?.kind]))
export const isOfKind = ({ product }: Item, kind: string) => kinds.get(product.dbId) === kind

/**
 * The living room in the pictures with which the app explains light and pictures: calm, with something of everything.
 */
export function sampleRoom(): RoomShot {
  const has = ({ doc }: RoomShot, kind: string) => doc.levels[0].items.some(item => isOfKind(item, kind))
  const fitting = roomShots().filter(
    shot =>
      shot.type === LIVING_ROOM &&
      shot.camera.shape === 'wide' &&
      ['sofa', 'armchair', 'floorLamp'].every(kind => has(shot, kind)),
  )
  // The order of interiors goes before the order of the rooms: a fitting minimalist room is taken
  // just when no contemporary or scandinavian one fits.
  const room = interiors.flatMap(id => fitting.filter(({ interior }) => interior.id === id)).at(0)
  if (!room) throw new Error('No calm living room has a sofa, an armchair and a floor lamp')
  return room
}
