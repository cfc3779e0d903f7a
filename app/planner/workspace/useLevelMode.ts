/*
 * Keeps one boolean that starts from the inputs and is decided anew when the page reports a room
 * count or the caller says that the level was opened. Two listeners on the page's messages also
 * switch the editing context and report errors.
 */
import { useCallback, useEffect, useState } from 'react'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { Logger } from '@/services/Logger'
import { useLiveRef } from '@/services/useLiveRef'

/**
 * Whether the whole level is edited, or a single room. Follows what the page says; a change of the inputs alone doesn't
 * count.
 */
export function useLevelMode() {
  const { plannerInputs: inputs, addMessageListener, setCtxEditMode, plannerInitializerRef } = usePlannerServices()
  const notif = useNotif()
  const levelModeOf = (rooms = 0) => rooms > 1 || inputs.floorPlanPath !== undefined || inputs.roomUUID === undefined
  // React calls the initializer without an argument, so rooms is 0 and the inputs alone decide.
  const [isLevelMode, setLevelMode] = useState(levelModeOf)
  const decide = useLiveRef((rooms?: number) => setLevelMode(levelModeOf(rooms)))

  useEffect(
    () =>
      addMessageListener('UpdateLevelEditor', ({ manipHasBeenStarted, error, actualRoomCount }) => {
        plannerInitializerRef.current?.setLoadingState('loading', 0.9)
        if (manipHasBeenStarted) setCtxEditMode('mergeRoom')
        if (error) Logger.captureException(`UpdateLevelEditor Error: ${error}`)
        // A count of 2 means level mode whatever the inputs hold, while 0 or 1 leaves the decision
        // to them.
        if (actualRoomCount !== undefined) decide.current(actualRoomCount)
      }),
    [addMessageListener, setCtxEditMode, plannerInitializerRef, decide],
  )

  useEffect(
    () =>
      addMessageListener('UploadFloorPlan', upload => {
        // The presence of the key decides, not its value.
        if ('success' in upload) return setCtxEditMode('floorPlanScale')
        notif(MessageHelper.floorPlanUploadError(upload.isUnreadable))
        Logger.captureException('UploadFloorPlan error', upload.error)
      }),
    [addMessageListener, setCtxEditMode, notif],
  )

  return { isLevelMode, levelSwitched: useCallback(() => decide.current(), [decide]) }
}
