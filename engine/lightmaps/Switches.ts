import { kinds } from '../furniture/kinds'
import { isShut, unseenFrom } from '../plan/built/sight'
import { add, distance, distanceToAxis, normal, placeOf, type P } from '../plan/geometry'
import { across, outlineOf } from '../plan/outline'
import { roomAt } from '../plan/rooms'
import type { Level, Opening } from '../plan/types'
import type { ShapeOf } from '../rays/Setting'

/** How many lamps that shine into the same rooms have their light baked apart. */
const most = 16

const around = [0.16, 0.3].flatMap(far => [
  [far, 0],
  [-far, 0],
  [0, far],
  [0, -far],
])

/**
 * Which lamps can be switched without working out new light. Those behind closed doors never light the same place: they
 * share a number, and each place knows whose it is there.
 */
export class Switches {
  /** The lamps by the ids of their items: the number of each, and the rooms that it lights. */
  readonly lamps: ReadonlyMap<string, { number: number; zone: number }>
  /** How many numbers there are. */
  readonly count: number
  /** Rooms that light passes between have the same zone. Outdoors it is 0. */
  private readonly zones = new Map<string, number>()
  private readonly known = new Map<number, number>()
  /** Those whose second leaf turns the other way. */
  private readonly doubleDoors: readonly Opening[]

  constructor(
    private readonly level: Level,
    shapeOf: ShapeOf,
  ) {
    const isClosed = ({ product, values }: Opening) => {
      const shape = shapeOf(product)
      return !!shape && isShut(shape.kind, { ...shape.values, ...values })
    }
    this.doubleDoors = level.openings.filter(({ product, values }) => {
      const shape = shapeOf(product)
      return shape?.kind === 'door' && { ...shape.values, ...values }.panes === 2
    })
    for (const room of level.rooms) {
      const unseen = this.zones.has(room.id) ? undefined : unseenFrom(level, room.inside, isClosed)
      if (!unseen) continue
      const zone = this.zones.size + 1
      for (const { id } of level.rooms) if (!unseen.rooms.has(id) && !this.zones.has(id)) this.zones.set(id, zone)
    }
    const lit = new Map<number, number>()
    const lamps = new Map<string, { number: number; zone: number }>()
    for (const { id, product, pos } of level.items) {
      if (!kinds[shapeOf(product)?.kind ?? '']?.parameters.some(parameter => parameter.id === 'light-switch')) continue
      const zone = this.zoneBefore(pos.x / 1000, pos.y / 1000, 0, 0)
      const number = lit.get(zone) ?? 0
      if (number === most) continue
      lamps.set(id, { number, zone })
      lit.set(zone, number + 1)
    }
    this.lamps = lamps
    this.count = Math.max(0, ...lit.values())
  }

  /**
   * The zone that a surface faces from a place in metres. It is looked for a little before the surface, as frames stand
   * within their walls.
   */
  zoneBefore(x: number, z: number, nx: number, nz: number): number {
    const before = (far: number) => this.zoneAt(x + nx * far, z + nz * far)
    const zone = before(0.06) || this.zoneBeside([x * 1000, z * 1000], [nx, nz]) || before(0.16) || before(0.3)
    if (zone) return zone
    for (const [dx, dz] of around) {
      const zone = this.zoneAt(x + dx, z + dz)
      if (zone) return zone
    }
    return 0
  }

  /** The zone on the nearer side of the wall around a place: a door's frame and threshold lie half in each room. */
  private zoneBeside(p: P, towards: P): number {
    for (const [id, { axis, sides }] of outlineOf(this.level).walls) {
      const half = sides[0].wall.thickness / 2
      if (distanceToAxis(p, axis) > half) continue
      const at = placeOf(axis, p) * axis.length
      // The edges of a leaf stand in the middle of its wall: they belong to the room that they face once the door is open.
      const isSecond = this.doubleDoors.some(door => {
        const beyond = (at - door.at) * door.wallSide
        return door.wall === id && beyond > 0 && beyond < door.width / 2
      })
      const near = add(p, normal(towards), isSecond ? -10 : 10)
      const both = across(axis, at, half + 50)
      both.sort((a, b) => distance(a, near) - distance(b, near))
      // Beside a window, only one of them lies in a room.
      return both.map(([x, z]) => this.zoneAt(x / 1000, z / 1000)).find(Boolean) ?? 0
    }
    return 0
  }

  /** The zone at a place, remembered for each cell, because every luxel asks for it. */
  private zoneAt(x: number, z: number): number {
    const cell = Math.round(x * 50) * 65536 + Math.round(z * 50)
    let zone = this.known.get(cell)
    if (zone === undefined) {
      const room = roomAt(this.level, [x * 1000, z * 1000])
      zone = (room && this.zones.get(room.id)) ?? 0
      this.known.set(cell, zone)
    }
    return zone
  }
}
