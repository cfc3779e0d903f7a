/*
 * Keeps two end points over the floor plan and draws them as handles with a measured line between.
 * Dragging a handle changes only the measured distance, not the level. setLength then compares the
 * wanted length with that distance and scales the picture and both ends alike, so the handles stay
 * on the same details of the picture.
 */
import { distance, type P } from '../plan/geometry'
import type { FloorPlan, Guide } from '../plan/types'
import { lengthText } from '../plan/units'
import type { Planner } from '../planner/Planner'
import type { Tool } from '../planner/Tool'
import type { Hit, Point } from '../view'

/** Two handles on a floor-plan picture: the user says how far apart they really are. */
export class ScalePlan implements Tool {
  readonly isPrecise = true
  readonly movedUp = 100
  private ends: [P, P]
  private held: { end: 0 | 1; from: [P, P] } | undefined

  constructor(
    private readonly planner: Planner,
    plan: FloorPlan,
  ) {
    const { x, y, width, height, mmPerPixel } = plan
    const middle = y + (height * mmPerPixel) / 2
    // At a quarter and three quarters of the width: a picture 1000 pixels wide at 10 mm per pixel
    // gets ends 2500 and 7500 mm from its left edge, 5000 apart.
    this.ends = [
      [x + width * mmPerPixel * 0.25, middle],
      [x + width * mmPerPixel * 0.75, middle],
    ]
  }

  start() {
    this.planner.take(this)
    this.planner.select([])
    this.show()
    this.planner.reframe()
  }

  private show() {
    const [a, b] = this.ends.map(([x, y]): [number, number] => [x, y])
    const guides: Guide[] = [
      { type: 'line', from: a, to: b },
      { type: 'measure', from: a, to: b },
      { type: 'handle', id: '0', at: a, icon: 'move' },
      { type: 'handle', id: '1', at: b, icon: 'move' },
    ]
    this.planner.preview(undefined, { guides })
  }

  get length() {
    return distance(...this.ends)
  }

  /** Resizes the picture, about its upper left corner, until the handles are this far apart. */
  setLength(mm: number) {
    const { level } = this.planner
    const { floorPlan } = level
    // Written as !(mm > 0) so that NaN is refused too. Ends less than 1 mm apart would give a huge
    // or infinite factor.
    if (!floorPlan || !(mm > 0) || this.length < 1) return
    // With ends 5000 apart and 6000 wanted, the factor is 1.2: 10 mm per pixel becomes 12, and an
    // end 2500 from the left edge goes to 3000.
    const by = mm / this.length
    // A change below one part in ten thousand makes no step.
    if (Math.abs(by - 1) < 1e-4) return
    this.ends = this.ends.map(([x, y]): P => [
      floorPlan.x + (x - floorPlan.x) * by,
      floorPlan.y + (y - floorPlan.y) * by,
    ]) as [P, P]
    this.planner.changeLevel({ ...level, floorPlan: { ...floorPlan, mmPerPixel: floorPlan.mmPerPixel * by } })
    this.show()
    this.planner.reframe()
  }

  tapped() {}

  grabbed(hit: Hit | undefined): boolean {
    if (hit?.thing.type !== 'handle') return false
    // The ends are replaced, never altered in place, so this reference still holds the old
    // positions if the drag is cancelled.
    this.held = { end: hit.thing.id === '0' ? 0 : 1, from: this.ends }
    this.planner.bridge.event('ScaleManipDrag', { type: 'OnDragStart' })
    return true
  }

  dragged(at: Point) {
    if (this.held) this.move(this.held.from.with(this.held.end, [at.floor.x, at.floor.y]) as [P, P])
  }

  private move(ends: [P, P]) {
    this.ends = ends
    this.show()
    const { imperial } = this.planner.look
    this.planner.bridge.event('ScaleManip', {
      type: 'onSizeModified',
      value: imperial ? lengthText(this.length, true) : `${lengthText(this.length, false)} cm`,
    })
  }

  dropped(cancelled: boolean) {
    if (cancelled && this.held) this.move(this.held.from)
    this.held = undefined
    this.planner.bridge.event('ScaleManipDrag', { type: 'OnDragEnd' })
  }

  leave() {
    this.planner.preview(undefined, { guides: [] })
  }

  end() {
    this.leave()
    this.planner.putDown()
    this.planner.reframe()
  }
}
