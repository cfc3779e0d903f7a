/*
 * Shows a button below the selected piece and turns the piece when it is dragged sideways or
 * pressed. Grasping remembers the level and the item as they are then; each move works out a new
 * level from that start and only previews it. Letting go stores the result in one change, and a
 * cancelled drag drops the preview. Placing the button is separate from this and has to be done
 * anew whenever the camera or the selection changes.
 */
import type { Planner } from './Planner'
import { turnName } from './texts'
import { withArrivals } from '../plan/merge/arrivals'
import { canTurn } from '../plan/products'
import { snapAngle } from '../plan/snap'
import { turnedOn, turnedTo } from '../plan/turned'
import type { Item, Level } from '../plan/types'

/** Chosen so that a finger's way across a phone makes a full turn. */
const radiansPerPixel = 0.016

/**
 * Turns the selected piece in the solid views, where it can't be grasped by a handle on the floor: a knob below it,
 * dragged sideways.
 */
export class TurnKnob {
  private readonly element = document.createElement('button')
  private drag: { x: number; level: Level; item: Item } | undefined
  /**
   * The level last previewed; undefined until the finger moves, by which release tells a press
   * from a drag.
   */
  private turned: Level | undefined

  constructor(private readonly planner: Planner) {
    this.element.className = 'knob'
    this.element.hidden = true
    this.element.innerHTML =
      '<svg viewBox="0 0 24 24" width="20" height="20" fill="none" stroke="currentColor" stroke-width="2" stroke-linecap="round" stroke-linejoin="round"><path d="M4 12a8 8 0 1 0 2.6-5.9"/><path d="M7 2v4.4h4.4"/></svg>'
    this.element.addEventListener('pointerdown', event => this.grasp(event))
    this.element.addEventListener('pointermove', event => this.turn(event))
    this.element.addEventListener('pointerup', () => this.release(false))
    this.element.addEventListener('pointercancel', () => this.release(true))
    // Only a key presses it without a pointer: a click of the hand comes after its turn.
    this.element.addEventListener('click', ({ detail }) => {
      const { item } = this
      if (detail || !item) return
      // Made as if just grasped, so that release finds no move and takes the way of a press.
      this.drag = { x: 0, level: this.planner.level, item }
      this.release(false)
    })
  }

  /** Follows the piece wherever the camera goes. */
  place(parent: HTMLElement, isSolid: boolean) {
    const { item } = this
    const { catalog, look, session, view } = this.planner
    const isOffered = isSolid && look.editing && !session.tool && session.selection.length === 1
    const anchor =
      isOffered && item && canTurn(catalog.find(item.product)) ? view.anchor({ type: 'item', id: item.id }) : undefined
    this.element.hidden = !anchor
    if (!anchor) return
    this.element.ariaLabel = turnName(look.language)
    if (this.element.parentElement !== parent) parent.append(this.element)
    // In a parent 700 px high the knob goes no lower than 570, even where the piece ends at 600.
    const lowest = parent.clientHeight - 130
    this.element.style.transform = `translate(${anchor.x - 20}px, ${Math.min(lowest, anchor.bottom + 16)}px)`
  }

  private get item() {
    const [thing] = this.planner.session.selection
    return this.planner.level.items.find(i => i.id === thing?.id)
  }

  private grasp(event: PointerEvent) {
    const { item } = this
    if (!item) return
    this.element.setPointerCapture(event.pointerId)
    this.drag = { x: event.clientX, level: this.planner.level, item }
  }

  private turn(event: PointerEvent) {
    const { drag } = this
    if (!drag) return
    // Counted from the angle at the start and not from the last move, or snapping could swallow
    // small steps. 100 px to the right take off 1.6 radians before snapping.
    const angle = snapAngle(drag.item.angle - (event.clientX - drag.x) * radiansPerPixel)
    const next = turnedTo(drag.level, drag.item, angle)
    // Where no turn comes out, the last level that did stays, or the one from the start; either
    // way this no longer counts as a press.
    this.turned = next ? this.planner.withItem(drag.level, next) : (this.turned ?? drag.level)
    this.planner.preview(this.turned)
  }

  private release(cancelled: boolean) {
    const { drag, planner } = this
    const turned = this.turned ?? (drag && planner.withItem(drag.level, turnedOn(drag.level, drag.item)))
    this.drag = this.turned = undefined
    // The plan may have changed during the drag, so the level from its start goes along with the
    // present one for merging.
    if (drag && turned && !cancelled)
      planner.changeLevel(withArrivals(turned, drag.level, planner.level, planner.nameOf))
    else planner.preview(undefined)
  }
}
