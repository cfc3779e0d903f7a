import { reaction } from 'mobx'

import type { PlannerCore } from './PlannerCore'

/**
 * Copies the page's reports about the open room into the planner's records, and the planner's mode to the page. Returns
 * what ends it.
 */
export function keepInStep({ bridge, inputs, state }: PlannerCore): () => void {
  const ends = [
    bridge.addMessageListener('InputParamsUpdate', ({ roomType, areaFloor, roomUUID }) =>
      Object.assign(inputs, { roomType, areaFloor, roomUUID }),
    ),
    bridge.addMessageListener('ShareAndCollab', ({ message, value }) => {
      if (message === 'forceCanSave' && typeof value === 'boolean') state.set({ hasChanges: value })
    }),
    reaction(
      () => state.isSafeEditing,
      editionMode => {
        if (bridge.isInit()) bridge.run('changeAppSettings', { editionMode })
      },
    ),
    reaction(
      () => state.mode,
      mode => {
        if (mode === 'edit') inputs.readonly = false
      },
      { fireImmediately: true },
    ),
  ]
  return () => ends.forEach(end => end())
}
