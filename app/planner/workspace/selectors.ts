/** The planner's popovers, by the buttons that open them. */
export enum SelectorEnum {
  Level = 'level',
  AddPlan2D = 'addPlan2D',
}

/** The place of such a button on the screen. */
export interface PlannerSelectorAnchor {
  /** Where the button sits: its popover opens below it in the header, above it in the bottom bar. */
  mode: 'top' | 'bottom'
  anchorX: number
  anchorY: number
  width: number
  height: number
}
export type Anchors = Partial<Record<`${SelectorEnum}`, PlannerSelectorAnchor>>

/** What the buttons tell the planner's screen. */
export interface SelectorActions {
  setActiveSelector: (key: SelectorEnum) => void
  registerAnchorInList: (key: SelectorEnum, anchor: PlannerSelectorAnchor) => void
}
