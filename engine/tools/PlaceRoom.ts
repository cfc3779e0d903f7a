import { insertRoom, isOnRoom, placed } from '../plan/cut'
import { add, boxOf, directionAt, dot, normal, pointAt, rotate, sub, unit, type P } from '../plan/geometry'
import { outlineOf } from '../plan/outline'
import { quarterTurned, snapAngle } from '../plan/snap'
import type { Level, Placing, RoomCut } from '../plan/types'
import type { Planner } from '../planner/Planner'
import type { Tool } from '../planner/Tool'
import type { Hit, Point } from '../view'

/** Within this, walls would stand in each other (mm). */
const THICKEST = 250

/** The user drags and turns a room until it lies where it belongs. Its walls catch on parallel ones near by. */
export class PlaceRoom implements Tool {
  readonly movedUp = 150
  private readonly placing: Placing
  private drag: ((at: Point) => Placing) | undefined

  /** `base`: the level without the room. */
  constructor(
    private readonly planner: Planner,
    readonly base: Level,
    cut: RoomCut,
    where?: { x: number; y: number },
  ) {
    this.placing = { cut, ...(where ?? beside(base, cut)), angle: 0 }
  }

  start() {
    const { planner } = this
    if (planner.session.camera.mode !== 0) planner.switchView(0)
    planner.take(this)
    planner.select([])
    this.show(this.placing)
    planner.reframe()
  }

  private show(placing: Placing) {
    Object.assign(this.placing, placing)
    const { x, y, angle } = this.placing
    const [cx, cy] = this.placing.cut.room.inside
    const box = boxOf(this.placing.cut.corners.map((c): P => [c.x, c.y]))
    const handle = add(rotate([0, (box?.bottom ?? cy) - cy + 700], angle), [cx + x, cy + y])
    this.planner.preview(this.base, {
      placing: { ...this.placing },
      guides: [{ type: 'handle', id: 'turn', at: [handle[0], handle[1]], icon: 'turn' }],
    })
  }

  /** A tap beside the room does nothing; on the handle it makes a quarter turn. */
  tapped(hit: Hit | undefined) {
    if (hit?.thing.type !== 'handle') return
    this.show({ ...this.placing, angle: quarterTurned(this.placing.angle) })
    this.planner.reframe()
  }

  grabbed(hit: Hit | undefined, at: Point): boolean {
    const start: P = [at.floor.x, at.floor.y]
    const { cut, x, y, angle } = this.placing
    const middle: P = [cut.room.inside[0] + x, cut.room.inside[1] + y]
    if (hit?.thing.type === 'handle') {
      const from = Math.atan2(start[1] - middle[1], start[0] - middle[0])
      this.drag = now => ({
        ...this.placing,
        angle: snapAngle(angle + Math.atan2(now.floor.y - middle[1], now.floor.x - middle[0]) - from, 0.12),
      })
      return true
    }
    if (!isOnRoom(placed(this.placing), start)) return false
    this.drag = now =>
      this.caught(
        { cut, angle: this.placing.angle, x: x + now.floor.x - start[0], y: y + now.floor.y - start[1] },
        Math.max(THICKEST, now.reach),
      )
    return true
  }

  dragged(at: Point) {
    if (this.drag) this.show(this.drag(at))
  }

  dropped() {
    this.drag = undefined
  }

  /**
   * Moves the room so that walls which nearly lie on each other do. A wall that both rooms would share comes before one
   * that is only in line: else it would stand half in the other room, and neither had its size.
   */
  private caught(placing: Placing, reach: number): Placing {
    const straight = (level: Parameters<typeof outlineOf>[0]) =>
      [...outlineOf(level).walls.values()].map(({ axis }) => axis).filter(({ arc }) => !arc)
    const own = straight(placed(placing))
    const there = straight(this.base)
    let { x, y } = placing
    const done: P[] = []
    for (const { a, b } of own) {
      const along = unit(sub(b, a))
      const across = normal(along)
      if (done.length > 1 || done.some(d => Math.abs(dot(d, across)) > 0.1)) continue
      const isParallel = (axis: (typeof own)[number]) => Math.abs(dot(directionAt(axis, 0), across)) < 0.02
      const catches = own.filter(isParallel).flatMap(axis =>
        there.filter(isParallel).flatMap(other => {
          const gap = dot(sub(other.a, axis.a), across)
          const apart = Math.abs(dot(sub(pointAt(other, 0.5), pointAt(axis, 0.5)), along))
          const shared = (other.length + axis.length) / 2 - apart
          return Math.abs(gap) < reach && shared > -reach ? [{ gap, isShared: shared > reach }] : []
        }),
      )
      const [nearest] = catches.toSorted(
        (one, two) => Number(two.isShared) - Number(one.isShared) || Math.abs(one.gap) - Math.abs(two.gap),
      )
      if (!nearest) continue
      x += across[0] * nearest.gap
      y += across[1] * nearest.gap
      done.push(across)
    }
    return { ...placing, x, y }
  }

  /** Whether the room was dragged or turned since it was cut out. */
  get isMoved(): boolean {
    const { x, y, angle } = this.placing
    return Math.hypot(x, y) > 1 || angle !== 0
  }

  /** The level with the room in its place. */
  result(): Level {
    return insertRoom(this.base, this.placing, this.planner.nameOf)
  }

  end(level?: Level) {
    const { planner } = this
    planner.putDown()
    planner.preview(undefined, { placing: undefined, guides: [] })
    if (level) planner.changeLevel(level)
    planner.reframe()
  }

  leave() {
    this.planner.preview(undefined, { placing: undefined, guides: [] })
  }
}

/** A place for the room to the right of the level's walls, wall against wall. */
export function beside(level: Level, cut: RoomCut): { x: number; y: number } {
  const there = boxOf(level.corners.map((c): P => [c.x, c.y]))
  const own = boxOf(cut.corners.map((c): P => [c.x, c.y]))
  if (!there || !own) return { x: 0, y: 0 }
  return { x: there.right - own.left, y: there.top - own.top }
}
