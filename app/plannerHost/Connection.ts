import { Logger } from '@/services/Logger'

import type { Backups } from './Backups'
import type { PlannerCore } from './PlannerCore'

/** Without a connection nothing can be saved: the plan waits in a copy, and gets its mode back. */
export class Connection {
  constructor(
    private readonly planner: PlannerCore,
    private readonly backups: Backups,
  ) {}

  /** `null`: not known yet. */
  changed = (isConnected: boolean | null): void => {
    const { inputs, params, state, navigation } = this.planner
    const { isReady, mode, modeBeforeLoss, ctxEditMode } = state
    if (isReady && (mode === 'studioPhoto' || mode === 'prepareStudioPhoto')) return
    const isWaiting = mode === 'waitingForNetwork'
    if (isConnected === false && !isWaiting) {
      Logger.devLog('[Network]', 'Connection lost')
      if (!isReady) return navigation.goTo('networkError')
      navigation.backToPlannerOffline()
      // A plan with a room in mid-air would be kept as it never was.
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
