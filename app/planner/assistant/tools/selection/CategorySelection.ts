import { makeObservable, observable, runInAction } from 'mobx'

import type { PlanItem, SelectionMessage } from '@/services/planner/records'

import { NO_SELECTION } from '../ToolOutput'
import type { ToolContext } from '../defineTool'
import { runPlannerEdit } from '../runPlannerEdit'

type Refusal = { ok: false; reason: string }

/**
 * Furniture of one kind on the card of a tool. The user adds and removes single pieces before all that are left are
 * changed. The planner changes what is selected on the plan, where the user can tap too, so both selections are kept in
 * step.
 */
export class CategorySelection {
  /** Ids of the pieces that are selected on the card. */
  selectedUuids: readonly string[]
  /** The ids that the planner has selected; absent once the user has tapped something on the plan. */
  private inPlan: readonly string[] | undefined
  private lastEdit: Promise<unknown> = Promise.resolve()
  private isAsking = false

  constructor(
    private readonly context: Pick<ToolContext, 'isEditable' | 'runAndWait'>,
    private readonly typeTagIDs: number[],
    readonly category: string,
    /** All pieces of that kind on the plan; the one that the user most likely means comes first. */
    readonly roster: readonly PlanItem[],
  ) {
    this.selectedUuids = this.inPlan = uuidsOf(roster)
    makeObservable(this, { selectedUuids: observable.ref })
  }

  readonly hear = ({ type }: SelectionMessage): void => {
    if (type !== 'onSelectionToolbarUpdate' && !this.isAsking) this.inPlan = undefined
  }

  /** Keeps only the piece that the user most likely means. */
  keepFirst(): Promise<Refusal | undefined> {
    this.show(this.selectedUuids.slice(0, 1))
    return this.apply(this.selectedUuids)
  }

  /** Takes a piece in or out. The card shows it at once, and takes it back if the page refuses. */
  readonly toggle = async (uuid: string): Promise<void> => {
    this.flip(uuid)
    const refusal = await this.apply(this.selectedUuids)
    if (refusal) this.flip(uuid)
  }
  private flip(uuid: string) {
    const isIn = this.selectedUuids.includes(uuid)
    this.show(uuidsOf(this.roster).filter(own => (own === uuid ? !isIn : this.selectedUuids.includes(own))))
  }
  private show(uuids: readonly string[]) {
    runInAction(() => (this.selectedUuids = uuids))
  }

  /** Selects exactly these pieces on the plan, or answers why that isn't possible. */
  apply(uuids: readonly string[]): Promise<Refusal | undefined> {
    const edit = this.lastEdit.then(async () => {
      this.isAsking = true
      const refusal = await this.bringTo(uuids)
      this.isAsking = false
      return refusal
    })
    this.lastEdit = edit
    return edit
  }

  private async bringTo(uuids: readonly string[]): Promise<Refusal | undefined> {
    let selected = this.inPlan
    this.inPlan = undefined
    // A tap on the plan between two commands changes what they answer: then it begins anew, once.
    for (let attempt = 0; attempt < 2; attempt++) {
      if (!selected) {
        const all = await runPlannerEdit(this.context, 'selectProducts', this.typeTagIDs)
        if (!all.ok) return all
        selected = uuidsOf(all.roster)
      }
      const before = new Set(selected)
      const toggled = [...selected, ...uuids.filter(uuid => !before.has(uuid))].filter(
        uuid => before.has(uuid) !== uuids.includes(uuid),
      )
      for (const uuid of toggled) {
        const answer = await runPlannerEdit(this.context, 'toggleSelectionItem', uuid)
        if (!answer.ok) return answer
        selected = uuidsOf(answer.selection)
      }
      if (selected.length === uuids.length && selected.every(uuid => uuids.includes(uuid))) {
        this.inPlan = selected
        return undefined
      }
      selected = undefined
    }
    return NO_SELECTION
  }
}

const uuidsOf = (items: readonly PlanItem[]): string[] => items.map(({ uuid }) => uuid)
