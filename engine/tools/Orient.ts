/*
 * Holds a working copy of one thing's covering, previews each change to it, and hands the outcome
 * to changeLevel once, in leave. Each result is worked out afresh from the planner's level and the
 * working copy.
 */
import { surfaceOf, withSurface } from '../plan/coverings'
import type { Level, Surface, Thing } from '../plan/types'
import type { Planner } from '../planner/Planner'
import type { Tool } from '../planner/Tool'
import type { Hit } from '../view'

/** Turns and shifts the covering of what is selected. All finger moves together are one step. */
export class Orient implements Tool {
  private readonly start: Surface
  surface: Surface

  constructor(
    private readonly planner: Planner,
    private readonly thing: Thing,
  ) {
    this.start = this.surface = surfaceOf(planner.level, thing) ?? { orientation: 0, offset: [0, 0] }
  }

  turn(orientation: number | null, x: number | null, y: number | null) {
    const { surface } = this
    // Null keeps the present value, while 0 counts as a value: turn(null, 50, null) on offset [10,
    // 20] gives [50, 20].
    this.surface = {
      ...surface,
      orientation: orientation ?? surface.orientation,
      offset: [x ?? surface.offset[0], y ?? surface.offset[1]],
    }
    this.planner.preview(this.result())
  }

  private result(): Level {
    return withSurface(this.planner.level, this.thing, this.surface)
  }

  /** A tap elsewhere ends it: the app's layer closes. */
  tapped(hit: Hit | undefined) {
    const { thing } = hit ?? {}
    if (thing && thing.type === this.thing.type && thing.id === this.thing.id) return
    this.end()
    this.planner.bridge.event('material_orientation', 'exit')
    this.planner.tapped(hit, { x: 0, y: 0, floor: { x: 0, y: 0 }, pointer: 'touch', reach: 0 })
  }

  leave() {
    // Compared by content, because turn makes a new object each time: a covering turned there and
    // back only clears the preview.
    if (JSON.stringify(this.start) === JSON.stringify(this.surface)) this.planner.preview(undefined)
    else this.planner.changeLevel(this.result())
  }

  end() {
    this.leave()
    this.planner.putDown()
  }
}
