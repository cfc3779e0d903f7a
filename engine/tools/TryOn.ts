import { Arrange } from './Arrange'
import { asOn, withSolution, type Solution } from '../furnish/Solution'
import { cancelTool, keepTool, levelOf, startTool, withLevel } from '../plan/session'
import type { Planner } from '../planner/Planner'
import type { Hit, Point } from '../view'

/**
 * A room tries on furniture like that of others. What the user keeps is one step of the plan; however else it ends, the
 * plan is as it was. Until then the user may move what is tried on, and nothing else.
 */
export class TryOn extends Arrange {
  readonly isTrial = true
  readonly movedUp = 150
  private readonly solutions: Solution[] = []
  private shown = 0

  /** `gone`: the room's own furniture, which makes way. */
  constructor(
    planner: Planner,
    readonly room: string,
    private readonly gone: ReadonlySet<string>,
    private readonly ended: () => void,
  ) {
    super(planner)
  }

  start() {
    this.planner.take(this)
    this.planner.set(startTool(this.planner.session))
    this.planner.reframe()
  }

  /** Adds a proposal and answers how many there are now. The first one is shown at once. */
  add(solution: Solution): number {
    this.solutions.push(solution)
    if (this.solutions.length === 1) this.show(0)
    return this.solutions.length
  }

  /** The proposal of this number, or the one that is in the room if there is none. */
  solution(index: number): Solution {
    return this.solutions[index] ?? this.solutions[this.shown]
  }

  show(wanted: number, change: Partial<Solution> = {}) {
    const { planner, solutions } = this
    const { session } = planner
    const index = solutions[wanted] ? wanted : this.shown
    if (!session.tool) return
    // What the user moved in it stays so.
    if (solutions[this.shown]) solutions[this.shown] = asOn(planner.level, solutions[this.shown])
    solutions[index] = { ...solutions[index], ...change }
    this.shown = index
    const { before } = session.tool
    const level = withSolution(levelOf(session, before), this.room, this.gone, this.solutions[index])
    const tool = { ...session.tool, undo: [], redo: [] }
    planner.set({ ...session, tool, doc: withLevel(before, level), selection: [] })
  }

  /** The tool was left without a decision: the plan is as it was. */
  leave() {
    this.end(false)
  }

  end(keep: boolean) {
    const { session } = this.planner
    this.ended()
    this.planner.putDown()
    this.planner.set({ ...(keep ? keepTool : cancelTool)(session), selection: [] })
    this.planner.reframe()
  }

  override tapped(hit: Hit | undefined, at: Point) {
    const zone = this.zoneOf(hit)
    super.tapped(zone < 0 ? undefined : hit, at)
    if (zone >= 0) this.planner.bridge.event('AutoFurnishMessage', { type: 'onZoneChange', zoneIndex: zone })
  }

  override grabbed(hit: Hit | undefined, at: Point): boolean {
    return (hit?.thing.type === 'handle' || this.zoneOf(hit) >= 0) && super.grabbed(hit, at)
  }

  private zoneOf(hit: Hit | undefined): number {
    if (!this.planner.look.editing) return -1
    const { zones } = this.solution(this.shown)
    return zones.findIndex(({ items }) => items.some(({ id }) => id === hit?.thing.id))
  }
}
