import type { DrawingState, PlacingState } from '../../app/services/planner/records'
import { cancelTool, keepTool, redo, startTool, undo } from '../plan/session'
import type { Planner } from '../planner/Planner'
import type { Tool } from '../planner/Tool'
import type { Hit, Point } from '../view'

/**
 * A tool with steps of its own: kept as one step of the plan, or dropped as a whole. The app shows its state in a
 * layer.
 */
export abstract class Staged implements Tool {
  constructor(
    protected readonly planner: Planner,
    private readonly event: 'AddWallsEvent' | 'ApplyMaterialEvent' | 'ApplyBayEvent',
  ) {}

  /** The state that the app's layer shows beside the steps. */
  protected abstract state(): DrawingState | PlacingState
  abstract tapped(hit: Hit | undefined, at: Point): void

  start() {
    this.planner.take(this)
    this.planner.set(startTool(this.planner.session))
    this.report({ enable: true })
  }

  changed() {
    this.report()
  }

  report(more: { enable?: true } = {}) {
    const { tool } = this.planner.session
    this.planner.bridge.event(this.event, {
      ...more,
      ...this.state(),
      canUndo: Boolean(tool?.undo.length),
      canRedo: Boolean(tool?.redo.length),
    })
  }

  step(way: 'undo' | 'redo') {
    this.planner.set((way === 'undo' ? undo : redo)(this.planner.session))
  }

  end(keep: boolean) {
    this.planner.putDown()
    this.close(keep)
  }

  leave() {
    this.close(true)
  }

  private close(keep: boolean) {
    const { session } = this.planner
    // The selection of a tool is cleared: the app has no toolbar for it.
    this.planner.set({ ...(keep ? keepTool : cancelTool)(session), selection: [], guides: [] })
    this.planner.bridge.event(this.event, { enable: false })
  }
}
