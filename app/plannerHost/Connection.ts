import { Logger } from '@/services/Logger'

import type { Backups } from './Backups'
import type { PlannerCore } from './PlannerCore'

/**
 * Reacts to a lost connection: the unsaved plan is kept in a backup, and when the connection is back the planner
 * returns to its former mode.
 */
export class Connection {
  constructor(
    private readonly planner: PlannerCore,
    private readonly backups: Backups,
  ) {}

  /** `null` means that it isn't known yet. */
  changed = (isConnected: boolean | null): void => {
    const { inputs, params, state, navigation } = this.planner
    const { isReady, mode, modeBeforeLoss, ctxEditMode } = state
    if (isReady && (mode === 'studioPhoto' || mode === 'prepareStudioPhoto')) return
    const isWaiting = mode === 'waitingForNetwork'
    if (isConnected === false && !isWaiting) {
      Logger.devLog('[Network]', 'Connection lost')
      if (!isReady) return navigation.goTo('networkError')
      navigation.backToPlannerOffline()
      // While a room is being moved there is no backup, as the plan would be kept in a state that it never had.
      if (!inputs.readonly && !['moveRoom', 'moveExterior', 'mergeRoom'].includes(ctxEditMode ?? ''))
        void this.backups.forceBackup()
      inputs.readonly = true
      state.set({ modeBeforeLoss: mode, mode: 'waitingForNetwork' })
    } else if (isConnected && isWaiting) {
      Logger.devLog('[Network]', 'Back online with mode', modeBeforeLoss)
      inputs.readonly = params.readonly
      state.set({ mode: modeBeforeLoss, modeBeforeLoss: undefined })
    }
  }
}
