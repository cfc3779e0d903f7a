/*
 * Adds openings made from one pattern and lets those within reach of the user's rights be dragged
 * along walls. A tap goes straight into the level, whereas a drag only previews until dropped
 * commits the last position that fitted. The ids present at construction tell older openings from
 * those added since, both for the count reported and for whether a tap selects or places.
 */
import { Staged } from './Staged'
import type { EventData } from '../../app/services/planner/protocol'
import { newId } from '../plan/ids'
import { placeNarrowed, placeOpening } from '../plan/place'
import { kindOf, type ProductInfo } from '../plan/products'
import type { Level, Opening, Thing } from '../plan/types'
import type { Planner } from '../planner/Planner'
import type { Hit, Point } from '../view'

/** Sets doors or windows: a tap on a wall places one, a drag moves it. */
export class PlaceOpening extends Staged {
  private drag: { start: Level; opening: Opening } | undefined
  private moved: Level | undefined
  private readonly former: ReadonlySet<string>

  constructor(
    planner: Planner,
    private readonly info: ProductInfo,
    private readonly pattern: Opening,
  ) {
    super(planner, 'ApplyBayEvent')
    this.former = new Set(planner.level.openings.map(o => o.id))
  }

  protected state(): EventData<'ApplyBayEvent'> {
    return {
      uri: this.info.image,
      name: this.info.name,
      placedCount: this.planner.level.openings.filter(o => !this.former.has(o.id)).length,
    }
  }

  tapped(hit: Hit | undefined, at: Point) {
    const { planner } = this
    const { level } = planner
    if (hit?.thing.type === 'opening' && !this.former.has(hit.thing.id))
      return planner.select([{ type: 'opening', id: hit.thing.id }])
    // In the solid views the floor behind a wall lies far from where it was touched.
    const target = hit ? ([hit.at.x, hit.at.y] as const) : ([at.floor.x, at.floor.y] as const)
    // The pattern serves for every tap, so each opening needs an id of its own.
    const pattern = { ...this.pattern, id: newId() }
    const placedIn = (mayTouch: (wall: Thing) => boolean) =>
      placeOpening(level, pattern, target, at.reach, mayTouch) ??
      placeNarrowed(level, pattern, target, at.reach, mayTouch, this.leastWidth)
    // Where the touched wall is too short, the opening becomes narrower, even if the next wall could take it as it is.
    const placed = placedIn(wall => wall.id === hit?.thing.id && planner.mayTouch(wall)) ?? placedIn(planner.mayTouch)
    if (!placed) return
    planner.addTo({ ...level, openings: [...level.openings, placed] }, { type: 'opening', id: placed.id })
    const isNarrowed = placed.width < pattern.width
    planner.bridge.notify('createNotification', { type: isNarrowed ? 'outOfBoundsValue' : 'bayAdded' })
    planner.productAction('add', this.info)
    // An altitude of exactly 100 still counts as a door.
    const key = placed.altitude > 100 ? 'InsertWindow' : 'InsertDoor'
    planner.happened(key)
    planner.happened(`${key}s`)
  }

  /**
   * Narrowing stops at the product's minimum, but never asks for more than the pattern has: width
   * 900 with minimum 600 gives 600, width 500 gives 500. Without a length parameter, Infinity
   * leaves the pattern's own width.
   */
  private get leastWidth(): number {
    const width = kindOf(this.info)?.parameters.find(({ id }) => id === 'width')
    return Math.min(this.pattern.width, width?.type === 'length' ? width.min : Infinity)
  }

  grabbed(hit: Hit | undefined): boolean {
    const { level } = this.planner
    const touched = hit?.thing.type === 'opening' && this.planner.mayTouch(hit.thing) ? hit.thing : undefined
    const opening = level.openings.find(o => o.id === touched?.id)
    this.drag = opening && { start: level, opening }
    return Boolean(opening)
  }

  dragged(at: Point) {
    if (!this.drag) return
    const { start, opening } = this.drag
    // Worked out from the level at the start of the drag, not from the last preview, so moves
    // don't add up.
    const placed = placeOpening(start, opening, [at.floor.x, at.floor.y], 1500, this.planner.mayTouch)
    // Where nothing fits, the last good position stays in the preview, and dropping here commits
    // that one.
    if (!placed) return
    // Comparing by reference works because the opening was found in this same level.
    this.moved = { ...start, openings: start.openings.map(o => (o === opening ? placed : o)) }
    this.planner.preview(this.moved)
  }

  dropped(cancelled: boolean) {
    const { moved } = this
    // Both are cleared on every drop, so that a later drag that finds no place can't commit this
    // one's level.
    this.drag = this.moved = undefined
    if (moved && !cancelled) this.planner.changeLevel(moved)
    else this.planner.preview(undefined)
  }
}
