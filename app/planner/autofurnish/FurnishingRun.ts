import { makeAutoObservable, observable } from 'mobx'

import { roomTypes } from '@/models/catalog/roomTypes'
import type { PlannerServices } from '@/plannerHost/PlannerServices'
import type { AutoFurnish } from '@/plannerHost/PlannerTemp'
import { keptWithPlanner } from '@/plannerHost/keptWithPlanner'
import type { PlannerMode } from '@/plannerHost/plannerInputs'
import { Logger } from '@/services/Logger'
import { sentenceFor } from '@/services/api/handleError'
import type { AutoFurnishMessage } from '@/services/planner/records'

type Planner = Pick<
  PlannerServices,
  'plannerTemp' | 'plannerInputs' | 'plannerState' | 'run' | 'setMode' | 'backToPlanner' | 'goTo'
>

/** Whether a room is being furnished: the planner's own controls are hidden then. */
export const isFurnishing = (mode: PlannerMode | undefined): boolean =>
  mode === 'autofurnish' || mode === 'prepareAutofurnish'

export type ChosenPicture = AutoFurnish['images'][number]

/**
 * Sends the chosen pictures to the planner's page and collects its proposals, which come one by one, whatever screen is
 * open.
 */
export class FurnishingRun {
  /** "noResult": nothing more comes. What came before can still be used. */
  status: 'none' | 'loading' | 'completed' | 'noResult' = 'none'
  /** The pictures whose proposals are there, in the order in which they came. */
  proposals: readonly ChosenPicture[] = []
  /** The picture whose proposal stands in the room. */
  selected: ChosenPicture | undefined = undefined
  /** Why there is no proposal, where it isn't that nothing fits. */
  failure: string | undefined = undefined

  constructor(private readonly planner: Planner) {
    makeAutoObservable<this, 'planner'>(
      this,
      { planner: false, proposals: observable.ref, selected: observable.ref },
      { autoBind: true },
    )
  }

  /** The run ended without any proposal. */
  get hasFailed(): boolean {
    return this.status === 'noResult' && !this.proposals.length
  }

  launch(): void {
    this.end(false)
    const { plannerTemp, plannerInputs, run, setMode } = this.planner
    const { images, roomType, roomUUID = plannerInputs.roomUUID } = plannerTemp.autoFurnish
    plannerTemp.autoFurnish.launchAtStart = false
    // Their numbers belong to the proposals of an earlier run.
    for (const image of images) delete image.index
    this.status = 'loading'
    this.failure = undefined
    const ids = images.map(({ id }) => id)
    const room = roomTypes.find(known => known.roomType === roomType)?.autofurnishRoomType
    run('launchAutoFurnishFromHQIDs', ids, room, roomUUID)
    setMode('autofurnish')
    Logger.devLog(`Start auto-furnish with type '${room}' and medias IDs:`, ids)
  }

  hear(message: AutoFurnishMessage): void {
    const { autoFurnish } = this.planner.plannerTemp
    if (message.originalFurnituresCount) autoFurnish.originalFurnituresCount = message.originalFurnituresCount
    // The user gave up before the page had finished.
    if (this.status === 'none') return
    if (message.type === 'onNewSolution') this.add(message.imageID, message.solutionsCount)
    if (message.type === 'onEndTemplate' && this.status === 'loading')
      this.status = this.proposals.length ? 'completed' : 'noResult'
    if (message.type === 'onNoSolution') this.status = 'noResult'
    if (message.type === 'error') {
      Logger.captureException('[Error] AutoFurnishMessage', new Error(message.errMessage))
      this.failure = sentenceFor(message.errMessage)
      this.status = 'noResult'
    }
  }

  choose(image: ChosenPicture): void {
    if (image.index === undefined) return
    this.planner.run('changeAutoFurnishSolution', image.index)
    this.selected = image
  }

  /** Ends the run: the proposal in the room stays, or the room gets its own furniture back. */
  end(keep: boolean): void {
    if (this.status === 'none') return
    this.status = 'none'
    this.proposals = []
    this.selected = undefined
    this.planner.run('stopAutoFurnish', keep)
  }

  /** Gives up and goes back to the plan, or waits for the connection if that was lost. */
  giveUp(): void {
    this.end(false)
    const { plannerState, setMode } = this.planner
    if (isFurnishing(plannerState.mode)) setMode('edit')
  }

  /** Shows the pictures again, with the choice as it was, and the room without the proposal. */
  chooseAgain(): void {
    this.end(false)
    this.planner.setMode('prepareAutofurnish')
    this.planner.goTo('autoFurnishFlow')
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
    // The first proposal is there: the loader over the plan goes.
    backToPlanner()
  }
}

export const furnishingOf = keptWithPlanner(planner => new FurnishingRun(planner))
