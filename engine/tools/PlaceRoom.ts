import { insertRoom, isOnRoom, placed } from '../plan/cut'
import { add, boxOf, pointAt, rotate, type P } from '../plan/geometry'
import { withArrivals } from '../plan/merge/arrivals'
import { outlineOf } from '../plan/outline'
import { quarterTurned, snapAngle, snapRoom } from '../plan/snap'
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
  private readonly before: Level
  private drag: ((at: Point) => Placing) | undefined
  private grasped: Placing | undefined

  /** `base`: the level without the room. */
  constructor(
    private readonly planner: Planner,
    readonly base: Level,
    cut: RoomCut,
    where?: { x: number; y: number },
  ) {
    this.before = planner.level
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
    const { cut, x, y, angle } = (this.grasped = { ...this.placing })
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
      snapRoom(
        this.base,
        { cut, angle: this.placing.angle, x: x + now.floor.x - start[0], y: y + now.floor.y - start[1] },
        Math.max(THICKEST, now.reach),
      )
    return true
  }

  dragged(at: Point) {
    if (this.drag) this.show(this.drag(at))
  }

  dropped(cancelled: boolean) {
    if (cancelled && this.grasped) this.show(this.grasped)
    this.drag = undefined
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
    if (level)
      planner.insertRoom(withArrivals(level, this.before, planner.level, planner.nameOf), this.placing.cut.room)
    planner.reframe()
  }

  leave() {
    this.planner.preview(undefined, { placing: undefined, guides: [] })
  }
}

/**
 * A place for the room beside the level's walls: wall against wall, or with a gap (mm). It is to their right, unless the
 * room would stand before more windows and doors there than elsewhere.
 */
export function beside(level: Level, cut: RoomCut, gap = 0): { x: number; y: number } {
  const there = boxOf(level.corners.map((c): P => [c.x, c.y]))
  const own = boxOf(cut.corners.map((c): P => [c.x, c.y]))
  if (!there || !own) return { x: 0, y: 0 }
  const [left, top] = [there.left - own.left, there.top - own.top]
  const places = [
    { x: there.right + gap - own.left, y: top },
    { x: left, y: there.bottom + gap - own.top },
    { x: there.left - gap - own.right, y: top },
    { x: left, y: there.top - gap - own.bottom },
  ]
  const { walls } = outlineOf(level)
  const openings = level.openings.flatMap(({ wall, at }): P[] => {
    const axis = walls.get(wall)?.axis
    return axis ? [pointAt(axis, at / axis.length)] : []
  })
  const near = gap + 1
  const covered = ({ x, y }: { x: number; y: number }) =>
    openings.filter(
      p =>
        p[0] > own.left + x - near &&
        p[0] < own.right + x + near &&
        p[1] > own.top + y - near &&
        p[1] < own.bottom + y + near,
    ).length
  return places.reduce((best, place) => (covered(place) < covered(best) ? place : best))
}
