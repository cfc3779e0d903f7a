import { makeAutoObservable, observable } from 'mobx'

import { roomTypes } from '@/models/catalog/roomTypes'
import type { PlannerServices } from '@/plannerHost/PlannerServices'
import type { AutoFurnish } from '@/plannerHost/PlannerTemp'
import { keptWithPlanner } from '@/plannerHost/keptWithPlanner'
import type { PlannerMode } from '@/plannerHost/plannerInputs'
import { Logger } from '@/services/Logger'
import type { AutoFurnishMessage } from '@/services/planner/records'

type Planner = Pick<
  PlannerServices,
  'plannerTemp' | 'plannerInputs' | 'plannerState' | 'run' | 'setMode' | 'backToPlanner'
>

/** The planner's own controls are away. */
export const isFurnishing = (mode: PlannerMode | undefined): boolean =>
  mode === 'autofurnish' || mode === 'prepareAutofurnish'

export type ChosenPicture = AutoFurnish['images'][number]

/**
 * The chosen pictures go to the page, and proposals for the room come back one by one. All of them are heard, whichever
 * screen is open by then.
 */
export class FurnishingRun {
  /** "noResult": nothing more comes. What came before can still be used. */
  status: 'none' | 'loading' | 'completed' | 'noResult' = 'none'
  /** The pictures whose proposals are there, in the order in which they came. */
  proposals: readonly ChosenPicture[] = []
  /** The picture whose proposal stands in the room. */
  selected: ChosenPicture | undefined = undefined

  constructor(private readonly planner: Planner) {
    makeAutoObservable<this, 'planner'>(
      this,
      { planner: false, proposals: observable.ref, selected: observable.ref },
      { autoBind: true },
    )
  }

  /** Nothing came of it. */
  get hasFailed(): boolean {
    return this.status === 'noResult' && !this.proposals.length
  }

  launch(): void {
    this.end(false)
    const { plannerTemp, plannerInputs, run, setMode } = this.planner
    const { images, roomType, roomUUID = plannerInputs.roomUUID } = plannerTemp.autoFurnish
    plannerTemp.autoFurnish.launchAtStart = false
    // Numbers of an earlier run's proposals mean others now.
    for (const image of images) delete image.index
    this.status = 'loading'
    const ids = images.map(({ id }) => id)
    const room = roomTypes.find(known => known.roomType === roomType)?.autofurnishRoomType
    run('launchAutoFurnishFromHQIDs', ids, room, roomUUID)
    setMode('autofurnish')
    Logger.devLog(`Start auto-furnish with type '${room}' and medias IDs:`, ids)
  }

  hear(message: AutoFurnishMessage): void {
    const { autoFurnish } = this.planner.plannerTemp
    if (message.originalFurnituresCount) autoFurnish.originalFurnituresCount = message.originalFurnituresCount
    // The page was still at work when the user gave up.
    if (this.status === 'none') return
    if (message.type === 'onNewSolution') this.add(message.imageID, message.solutionsCount)
    if (message.type === 'onEndTemplate' && this.status === 'loading')
      this.status = this.proposals.length ? 'completed' : 'noResult'
    if (message.type === 'onNoSolution') this.status = 'noResult'
    if (message.type === 'error') {
      Logger.captureException('[Error] AutoFurnishMessage', new Error(message.errMessage))
      this.status = 'noResult'
    }
  }

  choose(image: ChosenPicture): void {
    if (image.index === undefined) return
    this.planner.run('changeAutoFurnishSolution', image.index)
    this.selected = image
  }

  /** The proposal in the room stays, or the room gets its own furniture back. */
  end(keep: boolean): void {
    if (this.status === 'none') return
    this.status = 'none'
    this.proposals = []
    this.selected = undefined
    this.planner.run('stopAutoFurnish', keep)
  }

  /** The user has the plan again as it was, unless the connection was lost: then it waits for that. */
  giveUp(): void {
    this.end(false)
    const { plannerState, setMode } = this.planner
    if (isFurnishing(plannerState.mode)) setMode('edit')
  }

  private add(imageID: string | undefined, count: number): void {
    const { plannerTemp, backToPlanner } = this.planner
    const image = plannerTemp.autoFurnish.images.find(({ id }) => String(id) === imageID)
    if (!image) return
    image.index = count - 1
    if (count > 1) {
      this.proposals = [...this.proposals, image]
      return
    }
    this.proposals = [image]
    this.selected = image
    // The user has waited over the plan, and sees it now.
    backToPlanner()
  }
}

export const furnishingOf = keptWithPlanner(planner => new FurnishingRun(planner))
