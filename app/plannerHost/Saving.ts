import { type BannerMessage, MessageHelper } from '@/components/banners/MessageHelper'
import { translate } from '@/i18n/translate'
import type { MessageBridge } from '@/plannerHost/page/MessageBridge'
import { alert } from '@/platform/alert'
import { Logger } from '@/services/Logger'
import type { ProposalDetails } from '@/services/planner/records'

import type { Backups } from './Backups'
import type { PlannerState } from './PlannerState'
import { type PlannerInputs, roomNameOf } from './plannerInputs'

const SAVE_TIMEOUT_MS = 30_000

interface Open {
  inputs: PlannerInputs
  state: PlannerState
  bridge: MessageBridge
  backups: Backups
  banner: (message: BannerMessage) => void
  /** What the plan began with is stored now. */
  forgetSeeds: () => void
}

/**
 * `tooLate`: the owner of the project has accepted the proposal as it was sent before. `replaced`: the user chose the
 * version that was sent from elsewhere, and has it before them.
 */
export type SaveAsOutcome = 'saved' | 'tooLate' | 'replaced' | 'failed'

/** Stores the open plan. Both ways answer whether it is stored, and have told the user when it isn't. */
export class Saving {
  private underWay: Promise<boolean> | undefined

  constructor(private readonly open: Open) {}

  save = (): Promise<boolean> =>
    (this.underWay ??= this.storePlan().finally(() => {
      this.underWay = undefined
    }))

  /** Puts the room into a project, or sends it to the project's owner as a proposal when there are details. */
  saveAs = async (
    projectId: number | string,
    projectUUID?: string,
    levelUUID?: string,
    roomType?: number,
    showSuccess = true,
    details?: ProposalDetails,
    replacesOthers?: true,
  ): Promise<SaveAsOutcome> => {
    const { inputs, state, bridge, banner } = this.open
    await this.underWay
    state.set({ savePending: true })
    let outcome: SaveAsOutcome = 'failed'
    try {
      const saved = await bridge.runAndWait(
        'saveAs',
        projectId,
        projectUUID,
        levelUUID,
        inputs.roomUUID,
        roomType,
        roomNameOf(roomType),
        details,
        replacesOthers,
      )
      const { mode, viewMode, roomType: formerType } = inputs
      for (const field of Object.keys(inputs) as (keyof PlannerInputs)[]) delete inputs[field]
      Object.assign(inputs, {
        mode,
        viewMode,
        projectID: saved.projectID,
        projectUUID: saved.projectUUID,
        levelUUID: saved.levelUUID,
        roomUUID: saved.roomUUID,
        areaFloor: saved.areaFloor,
        roomType: roomType ?? formerType,
      })
      this.open.forgetSeeds()
      state.set({ hasChanges: false })
      Logger.addBreadcrumb({ level: 'info', message: '[SaveAs] Success', data: { projectId } })
      outcome = 'saved'
    } catch (failure) {
      if (failure === 'changed_elsewhere' && details) {
        const choice = await this.chooseVersion()
        if (choice === 'mine')
          return this.saveAs(projectId, projectUUID, levelUUID, roomType, showSuccess, details, true)
        if (choice === 'other') outcome = 'replaced'
      } else if (failure === 'SC_edit_already_accepted') {
        outcome = 'tooLate'
        alert(
          translate('projectScreen.error.title'),
          translate('projectScreen.shareAndCollab.collabUpdateDetails.error.alreadyAcceptedMessage'),
          [{ text: translate('common.ok') }],
          { cancelable: true },
        )
      } else {
        await this.tellFailure('saveAsProject failure : ', failure)
      }
    }
    state.set({ mode: 'edit', savePending: false })
    if (outcome === 'saved' && showSuccess) banner(MessageHelper.showAddRoomSuccess())
    return outcome
  }

  private async tellFailure(context: string, failure: unknown) {
    // A page that ended in the middle of it has been told of already, and left a copy.
    if (this.open.state.isReady) {
      const isSafe = await this.open.backups.forceBackup()
      alert(
        translate('fallbackErrorJS.title'),
        translate(isSafe ? 'planner.saveError.msg' : 'planner.saveError.withoutBackup'),
        [{ text: translate('common.ok') }],
        { cancelable: true },
      )
    }
    Logger.captureException(context, failure)
  }

  private async storePlan(): Promise<boolean> {
    const { inputs, state } = this.open
    if (inputs.SCMode) {
      // The collaborator takes a picture and describes the change first.
      state.set({ mode: 'SCsave' })
      return false
    }
    const outcome = await this.send()
    return outcome === 'changedElsewhere' ? this.settle() : outcome === 'saved'
  }

  private async send(replacesOthers?: true): Promise<'saved' | 'failed' | 'changedElsewhere'> {
    const { inputs, state, bridge } = this.open
    state.set({ savePending: true })
    const usualTimeout = bridge.raiseTimeout(SAVE_TIMEOUT_MS)
    const { changeReports } = state
    try {
      const { areaFloor, projectID } = await bridge.runAndWait('save', replacesOthers)
      inputs.areaFloor = areaFloor
      this.open.forgetSeeds()
      // The user may go on working during the save: a page that has reported since knows best.
      if (state.changeReports === changeReports) state.set({ hasChanges: false })
      Logger.addBreadcrumb({ level: 'info', message: '[Save] Success', data: { projectId: projectID } })
      return 'saved'
    } catch (failure) {
      if (failure === 'changed_elsewhere') return 'changedElsewhere'
      if (failure === 'unclosed_room') showUnclosedRoom(bridge)
      else await this.tellFailure('saveProject failure ', failure)
      return 'failed'
    } finally {
      usualTimeout()
      state.set({ savePending: false })
    }
  }

  /** Two versions of the plan, and only the user knows which one counts. Answers whether theirs is stored now. */
  private async settle(): Promise<boolean> {
    if ((await this.chooseVersion()) !== 'mine') return false
    const outcome = await this.send(true)
    return outcome === 'changedElsewhere' ? this.settle() : outcome === 'saved'
  }

  /** The other version is open by the time of the answer. */
  private async chooseVersion(): Promise<'mine' | 'other' | undefined> {
    await this.open.backups.forceBackup()
    const choice = await askForVersion()
    if (choice !== 'other') return choice
    try {
      await this.open.bridge.runAndWait('openSavedPlan')
      return 'other'
    } catch (failure) {
      await this.tellFailure('openSavedPlan failure ', failure)
      return undefined
    }
  }
}

/** Nothing: the user goes on working and decides later. */
const askForVersion = (): Promise<'mine' | 'other' | undefined> =>
  new Promise(resolve =>
    alert(
      translate('planner.changedElsewhere.title'),
      translate('planner.changedElsewhere.msg'),
      [
        { text: translate('planner.changedElsewhere.keepMine'), onPress: () => resolve('mine') },
        { text: translate('planner.changedElsewhere.openOther'), onPress: () => resolve('other') },
        { text: translate('common.cancel'), style: 'cancel', onPress: () => resolve(undefined) },
      ],
      { cancelable: true, onDismiss: () => resolve(undefined) },
    ),
  )

/** Only closed rooms and exteriors can be stored: the user is led to the tool that closes them. */
export function showUnclosedRoom(bridge: Pick<MessageBridge, 'run'>): void {
  alert(
    translate('planner.unclosedError.title'),
    translate('planner.unclosedError.msg'),
    [
      {
        text: translate('planner.unclosedError.startCmd'),
        onPress: () => bridge.run('enableAddWallsManip', true, 'wall'),
      },
      { text: translate('common.ok') },
    ],
    { cancelable: true },
  )
}
