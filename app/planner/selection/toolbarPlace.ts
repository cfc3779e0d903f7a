import { clamp } from '@/components/fields/sliderRules'
import type { Corner } from '@/plannerHost/PlannerState'
import type { DockMode, SelectionToolbarData } from '@/services/planner/vocabulary'

/** Where the bar of a selection stands and where it goes when it is dragged. All in points of the planner's area. */

/** The space between the bar and the edges. */
const PADDING = 3
export const ITEM_SIZE = 65
const HALF_ITEM_SIZE = ITEM_SIZE / 2
export const HANDLE_SIZE = 28
export const ARROW_SIZE = 12
const POINTED_AT = 88
/** A bar that is let go this near its anchor returns to it. */
const DOCKABLE_PIN_RADIUS = 120

export type Side = NonNullable<SelectionToolbarData['direction']>
export interface Anchor {
  x: number
  y: number
  flexDirection: Side
}
export interface Area {
  width: number
  height: number
  /** What the bar keeps clear of at each side. */
  insets: { top: number; right: number; bottom: number; left: number }
  /** The planner's buttons at the upper right, which the bar leaves free where it finds room beside them. */
  corner?: Corner
}
interface Place {
  left: number
  top: number
}
interface Offset {
  x: number
  y: number
}

export const contentWidthOf = (buttons: number): number => Math.max(130, buttons * (ITEM_SIZE + 1) + HANDLE_SIZE)

/** Where the bar and its arrow stand before anybody has moved them. */
export function restingPlace(
  { x, y, flexDirection }: Anchor,
  contentWidth: number,
  { width, height, insets, corner }: Area,
) {
  const half = ARROW_SIZE / 2
  const arrows: Record<Side, Place> = {
    row: { left: x, top: y - half },
    'row-reverse': { left: x - ARROW_SIZE, top: y - half },
    column: { left: x - half, top: Math.max(y, insets.top + PADDING) },
    'column-reverse': {
      left: x - half,
      top: Math.min(y - ARROW_SIZE, height - ITEM_SIZE - insets.bottom - PADDING),
    },
  }
  const arrow = arrows[flexDirection]
  const bars: Record<Side, Place> = {
    row: { left: x + half, top: y - HALF_ITEM_SIZE },
    'row-reverse': { left: x - half - contentWidth, top: y - HALF_ITEM_SIZE },
    column: { left: x - contentWidth / 2, top: arrow.top + half },
    'column-reverse': { left: x - contentWidth / 2, top: arrow.top + half - ITEM_SIZE },
  }
  const bar = bars[flexDirection]
  const top = clamp(bar.top, insets.top + PADDING, height - ITEM_SIZE - insets.bottom - PADDING)
  const least = insets.left + PADDING
  const mostBeside = corner && top < corner.bottom ? width - corner.width - contentWidth - PADDING : -Infinity
  const most = mostBeside >= least ? mostBeside : width - contentWidth - insets.right - PADDING
  const barLeft = clamp(bar.left, least, most)
  const isBeside = flexDirection === 'row' || flexDirection === 'row-reverse'
  // Above or below the bar, the arrow stays within its length.
  const arrowLeft = clamp(arrow.left, least + ARROW_SIZE, barLeft + contentWidth - 2 * ARROW_SIZE)
  return { arrow: isBeside ? arrow : { ...arrow, left: arrowLeft }, bar: { left: barLeft, top } }
}

/** The point at which the bar points: beyond the anchor, on the side away from the bar. */
export function pointedAt({ x, y, flexDirection }: Anchor) {
  const half = POINTED_AT / 2
  const places: Record<Side, Place> = {
    row: { left: x - POINTED_AT, top: y - half },
    'row-reverse': { left: x, top: y - half },
    column: { left: x - half, top: y - POINTED_AT },
    'column-reverse': { left: x - half, top: y },
  }
  return { ...places[flexDirection], width: POINTED_AT, height: POINTED_AT }
}

/** The offset from the bar's resting place to its place at an edge, where it stands upright. */
export function dockedOffset(mode: DockMode, { left, top }: Place, contentWidth: number, { width, height }: Area) {
  'worklet'
  if (mode === 'pin') return { x: 0, y: 0 }
  const fromEdge = HALF_ITEM_SIZE + PADDING
  return {
    x: (mode === 'dockLeft' ? fromEdge : width - fromEdge) - left - contentWidth / 2,
    y: height / 2 - top - HALF_ITEM_SIZE,
  }
}

/** The box around the bar as it is drawn: moved by `offset`, turned by `rotation` degrees about its middle. */
export function boxOf({ left, top }: Place, contentWidth: number, offset: Offset, rotation: number) {
  'worklet'
  const turn = (rotation * Math.PI) / 180
  const halfWidth = (contentWidth * Math.cos(turn) + ITEM_SIZE * Math.sin(turn)) / 2
  const midX = left + offset.x + contentWidth / 2
  const midY = top + offset.y + HALF_ITEM_SIZE
  return { left: midX - halfWidth, right: midX + halfWidth, midX, midY }
}
type Box = ReturnType<typeof boxOf>

/** Where the bar would dock if it were let go now. A docked bar must be pulled well away from its edge. */
export function modeAt({ left, right }: Box, isHorizontal: boolean, contentWidth: number, area: Area): DockMode {
  'worklet'
  const out = isHorizontal ? 1 : -1
  const quarter = contentWidth / 4
  if (left < -out * (quarter - area.insets.left)) return 'dockLeft'
  if (right > area.width + out * (quarter - area.insets.right)) return 'dockRight'
  return 'pin'
}

/** Where a bar that doesn't dock goes when it is let go. An absent offset doesn't change. */
export function releasedTo(
  box: Box,
  anchor: Anchor,
  offset: Offset,
  contentWidth: number,
  { width }: Area,
): Partial<Offset> {
  'worklet'
  const isNear = (a: number, b: number) => Math.abs(a - b) < DOCKABLE_PIN_RADIUS
  if (isNear(box.midX, anchor.x) && isNear(box.midY, anchor.y)) return { x: 0, y: 0 }
  if (box.left < PADDING) return { x: offset.x + PADDING - box.left }
  if (box.right > width) return { x: offset.x + width - contentWidth - PADDING - box.left }
  return {}
}
