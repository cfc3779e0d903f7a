import { reaction } from 'mobx'

import type { PlannerCore } from './PlannerCore'

/** What the page tells of the open room reaches the planner's records, and its mode the page. Answers with its end. */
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
