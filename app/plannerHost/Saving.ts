import { type BannerMessage, MessageHelper } from '@/components/banners/MessageHelper'
import { translate } from '@/i18n/translate'
import type { MessageBridge } from '@/plannerHost/page/MessageBridge'
import { alert } from '@/platform/alert'
import { Logger } from '@/services/Logger'
import { isSessionEnd } from '@/services/api/handleError'
import { refusalOf } from '@/services/api/refusals'
import type { ProposalDetails } from '@/services/planner/records'

import type { Backups } from './Backups'
import type { PlannerState } from './PlannerState'
import { reasonOf } from './launchApp'
import { type PlannerInputs, roomNameOf } from './plannerInputs'

/** For saves, new projects, orders and own photos: if the app gave up sooner, they would often be stored all the same. */
export const SAVE_TIMEOUT_MS = 30_000

interface Open {
  inputs: PlannerInputs
  state: PlannerState
  bridge: MessageBridge
  backups: Backups
  banner: (message: BannerMessage) => void
  /** Called once the plan is stored, with what it began with. */
  planStored: () => void
}

/**
 * `tooLate`: the project's owner has already accepted the proposal in its former state. `replaced`: the user chose the
 * version that was sent from elsewhere, which is open now.
 */
export type SaveAsOutcome = 'saved' | 'tooLate' | 'replaced' | 'failed'

/** Stores the open plan. Both methods answer whether it is stored, and tell the user when it isn't. */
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
    const usualTimeout = bridge.raiseTimeout(SAVE_TIMEOUT_MS)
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
      state.set({ hasChanges: false })
      this.open.planStored()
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
    } finally {
      usualTimeout()
    }
    state.set({ mode: 'edit', savePending: false })
    if (outcome === 'saved' && showSuccess) banner(MessageHelper.showAddRoomSuccess())
    return outcome
  }

  private async tellFailure(context: string, failure: unknown) {
    // If the page ended during the save, the user has been told already and there is a backup.
    if (this.open.state.isReady) {
      const isSafe = await this.open.backups.forceBackup()
      const advice = translate(isSafe ? 'planner.saveError.msg' : 'planner.saveError.withoutBackup')
      const reason = reasonOf(failure)
      // A banner says already that the user was signed out.
      if (!isSessionEnd(reason)) {
        const message = refusalOf(reason, 'save') ?? advice
        alert(translate('fallbackErrorJS.title'), message, [{ text: translate('common.ok') }], { cancelable: true })
      }
    }
    Logger.captureException(context, failure)
  }

  private async storePlan(): Promise<boolean> {
    const { inputs, state } = this.open
    if (inputs.SCMode) {
      // A collaborator first takes a picture of the change and describes it.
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
      // The user may go on working during the save: if the page has reported since, its report counts.
      if (state.changeReports === changeReports) state.set({ hasChanges: false })
      this.open.planStored()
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

  /** The plan was also changed elsewhere, and the user chooses a version. Answers whether theirs is stored now. */
  private async settle(): Promise<boolean> {
    if ((await this.chooseVersion()) !== 'mine') return false
    const outcome = await this.send(true)
    return outcome === 'changedElsewhere' ? this.settle() : outcome === 'saved'
  }

  /** When this answers "other", that version is open already. */
  private async chooseVersion(): Promise<'mine' | 'other' | undefined> {
    await this.open.backups.forceBackup()
    const choice = await askForVersion(!this.open.inputs.SCMode)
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

/** Undefined: the user goes on working and decides later. */
const askForVersion = (isOwnHome: boolean): Promise<'mine' | 'other' | undefined> =>
  new Promise(resolve =>
    alert(
      translate('planner.changedElsewhere.title'),
      translate(isOwnHome ? 'planner.changedElsewhere.msgHome' : 'planner.changedElsewhere.msgProposal'),
      [
        { text: translate('planner.changedElsewhere.keepMine'), onPress: () => resolve('mine') },
        { text: translate('planner.changedElsewhere.openOther'), onPress: () => resolve('other') },
        { text: translate('common.cancel'), style: 'cancel', onPress: () => resolve(undefined) },
      ],
      { cancelable: true, onDismiss: () => resolve(undefined) },
    ),
  )

/** Only closed rooms and exteriors can be stored, so the user is led to the tool that closes them. */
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
