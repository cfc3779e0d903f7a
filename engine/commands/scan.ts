/*
 * Turns the stored record of a scan into a room cut: the record is fetched and checked for walls
 * that hang together, then its pieces are matched with the catalog.
 */
import type { RoomRecord } from '../../app/services/planner/roomRecord'
import { bare } from '../plan/rooms'
import type { RoomCut } from '../plan/types'
import type { Planner } from '../planner/Planner'

/**
 * A scanned room, from the file that the app has made of the scan. Scanned pieces name the catalog product that comes
 * nearest to them.
 */
export async function readScan(
  planner: Planner,
  url: string,
  room: { name: string; type: number; withFurniture: boolean },
): Promise<RoomCut> {
  // A relative address is resolved against the page. The origin is compared before anything is
  // fetched.
  const address = new URL(url, location.href)
  if (address.origin !== location.origin) throw new Error('Scans are read from this device only')
  const response = await fetch(address)
  if (!response.ok) throw new Error(`The scan could not be read: ${response.status}`)
  const {
    room: found,
    corners = [],
    walls = [],
    openings = [],
    items = [],
  } = (await response.json()) as Partial<RoomRecord>
  // Walls name their corners by id, so one wall with an unknown end makes the whole record
  // unusable.
  const known = new Set(corners.map(c => c.id))
  if (!found?.inside || !walls.length || walls.some(w => !known.has(w.from) || !known.has(w.to)))
    throw new Error('The scan holds no room')
  const products = await planner.catalog.load(items.map(i => i.product.dbId))
  const exists = new Set(products.map(info => info.ref.dbId))
  // The caller's name and type replace those of the record, because they are spread later.
  return {
    room: { ...found, name: room.name, type: room.type, floor: bare, ceiling: bare },
    corners,
    walls,
    openings,
    items: room.withFurniture ? items.filter(i => exists.has(i.product.dbId)) : [],
  }
}
