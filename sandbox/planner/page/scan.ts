import type { Planner } from './Planner'
import { bare } from '../model/rooms'
import type { RoomCut } from '../model/types'

/**
 * A scanned room, from the file that the scanner left on the device: the same record as a room cut out of a plan.
 * Scanned pieces name the catalog product that comes nearest to them.
 */
export async function readScan(
  planner: Planner,
  url: string,
  room: { name: string; type: number; withFurniture: boolean },
): Promise<RoomCut> {
  const address = new URL(url, location.href)
  if (address.origin !== location.origin) throw new Error('Scans are read from this device only')
  const response = await fetch(address)
  if (!response.ok) throw new Error(`The scan could not be read: ${response.status}`)
  const scan = (await response.json()) as Partial<RoomCut>
  const { corners = [], walls = [], openings = [], items = [] } = scan
  const known = new Set(corners.map(c => c.id))
  if (!scan.room?.inside || !walls.length || walls.some(w => !known.has(w.from) || !known.has(w.to)))
    throw new Error('The scan holds no room')
  const found = await planner.catalog.load(items.map(i => i.product.dbId))
  const exists = new Set(found.map(info => info.ref.dbId))
  return {
    room: {
      ...scan.room,
      name: room.name,
      type: room.type,
      floor: scan.room.floor ?? bare,
      ceiling: scan.room.ceiling ?? bare,
    },
    corners,
    walls,
    openings,
    items: room.withFurniture ? items.filter(i => exists.has(i.product.dbId)) : [],
  }
}
