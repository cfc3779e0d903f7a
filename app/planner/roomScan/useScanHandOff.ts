/*
 * Turns a finished capture into a room of the plan. The returned `handOff` guards against repeated
 * presses and reports failures, while the inner one chooses the way: add the room to the open
 * plan, open the planner with the scan in its inputs, or just store it while offline. Whichever
 * way goes ahead first awaits `keep`, so the converted file exists before its path is used.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { use, useRef, useState } from 'react'

import { translate } from '@/i18n/translate'
import { usePendingScans } from '@/models/projects/usePendingScans'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { roomNameOf } from '@/plannerHost/plannerInputs'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { alert } from '@/platform/alert'
import { Logger } from '@/services/Logger'
import { checkInternetConnection } from '@/services/reachability'
import { uuid } from '@/services/uuid'

import type { RoomCapture } from './RoomCapture'
import { RoomScanContext } from './RoomScanContext'
import { placeOf } from './placeOf'
import { saveForPlanner } from './scanFiles'
import { trackScan } from './trackScan'

/**
 * Puts the scanned room into the plan. Until it stands there, the scan is kept and shown among the user's projects:
 * there may be no connection, or the app may end before.
 */
export function useScanHandOff(capture: RoomCapture, close: () => void) {
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  const planner = usePlannerServices()
  const pendingScans = usePendingScans()
  const { roomType: found } = use(RoomScanContext)
  // A ref changes at once, whereas `isSaving` changes only with the next render, too late to stop
  // a quick second press.
  const isBusy = useRef(false)
  const [isSaving, setSaving] = useState(false)

  async function handOff() {
    const { plannerInputs: inputs, isInit, getServerURL, backToPlanner, bringScan, run } = planner
    const { room, canFurnish, willFurnish: insertFurniture } = capture
    if (!room) return
    // A negative type, such as -1, becomes 0.
    const roomType = Math.max(found, 0)
    const keep = async (): Promise<string> => {
      const path = await saveForPlanner(room.scanOutput)
      // A room for somebody else's project can't wait, as it couldn't be added there later.
      if (inputs.SCMode) return path
      // Added only after the file is written, so a failed conversion leaves no entry that points
      // to nothing.
      pendingScans.addPendingScan({
        id: uuid(),
        scanFilePath: path,
        roomType,
        roomSurface: room.roomSurface || null,
        hasFurniture: canFurnish,
        insertFurniture,
        createdAt: Date.now(),
        projectContext: await placeOf(planner),
        hasError: false,
        errorMessage: '',
      })
      return path
    }
    if (isInit()) {
      // `bringScan` takes the path itself, `addNewRoom` the server URL made from that path.
      const path = await keep()
      const roomIMProjURL = getServerURL(path)
      bringScan(path)
      backToPlanner()
      run('addNewRoom', {
        roomIMProjURL,
        insertScanFurniture: insertFurniture,
        roomType,
        roomName: roomNameOf(roomType),
      })
    } else if ((await checkInternetConnection()) === true) {
      // `keep` is awaited while the object is being built, so if it fails, the inputs stay
      // unchanged and the planner doesn't open. The inputs must be filled before navigating.
      Object.assign(inputs, { roomType, roomIMProjPath: await keep(), insertFurniture })
      navigation.navigate('planner')
    } else if (inputs.SCMode) {
      // Returns before `discard` and without writing anything, so the capture is still there for
      // another try.
      return alert(
        translate('scanRoom.offline.title'),
        translate('scanRoom.offline.descShareAndCollab'),
        [{ text: translate('scanRoom.offline.retryLater') }],
        { cancelable: true },
      )
    } else {
      await keep()
      trackScan('saved_offline')
      alert(translate('scanRoom.offline.title'), translate('scanRoom.offline.desc'), [
        { text: translate('common.ok'), onPress: close },
      ])
    }
    // Not reached when a step above throws, so the user can press again with the same capture.
    capture.discard()
  }

  return {
    isSaving,
    async handOff(): Promise<void> {
      // A second press would add the room twice.
      if (isBusy.current) return
      isBusy.current = true
      setSaving(true)
      try {
        await handOff()
      } catch (error) {
        Logger.captureException(`roomscan.goToPlannerWithScan: ${error instanceof Error ? error.message : ''}`, error)
        alert(translate('fallbackErrorJS.subtitle'), translate('scanRoom.offline.saveError'))
      }
      trackScan('validate')
      // Failures come here too, since the catch doesn't rethrow; otherwise the busy flag would
      // block all later presses.
      isBusy.current = false
      setSaving(false)
    },
  }
}
