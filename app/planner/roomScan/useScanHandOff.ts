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
import { readScansOf, saveForPlanner } from './scanFiles'
import { trackScan } from './trackScan'

/** Puts the scanned room into the plan. Without a connection it is kept, and shown among the user's projects. */
export function useScanHandOff(capture: RoomCapture, close: () => void) {
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  const planner = usePlannerServices()
  const pendingScans = usePendingScans()
  const { roomType: found } = use(RoomScanContext)
  const isBusy = useRef(false)
  const [isSaving, setSaving] = useState(false)

  async function handOff() {
    const { plannerInputs: inputs, isInit, getServerURL, backToPlanner, run } = planner
    const { room, canFurnish, shallFurnish } = capture
    if (!room) return
    const roomType = Math.max(found, 0)
    const insertFurniture = canFurnish && shallFurnish
    if (isInit()) {
      const path = await saveForPlanner(room.scanOutput)
      const roomIMProjURL = getServerURL(path)
      readScansOf(planner).add(path)
      backToPlanner()
      run('addNewRoom', {
        roomIMProjURL,
        insertScanFurniture: insertFurniture,
        roomType,
        roomName: roomNameOf(roomType),
      })
    } else if ((await checkInternetConnection()) === true) {
      Object.assign(inputs, { roomType, roomIMProjPath: await saveForPlanner(room.scanOutput), insertFurniture })
      navigation.navigate('planner')
    } else if (inputs.SCMode) {
      // A room for somebody else's project can't be kept, as it couldn't be added there later.
      return alert(
        translate('scanRoom.offline.title'),
        translate('scanRoom.offline.descShareAndCollab'),
        [{ text: translate('scanRoom.offline.retryLater') }],
        { cancelable: true },
      )
    } else {
      pendingScans.addPendingScan({
        id: uuid(),
        scanFilePath: await saveForPlanner(room.scanOutput),
        roomType,
        roomSurface: room.roomSurface || null,
        hasFurniture: canFurnish,
        insertFurniture,
        createdAt: Date.now(),
        // The size comes from the scan.
        projectContext: { ...inputs, roomID: inputs.roomUUID, roomSurface: undefined, mode: 'edit', isMine: true },
        hasError: false,
        errorMessage: '',
      })
      trackScan('saved_offline')
      alert(translate('scanRoom.offline.title'), translate('scanRoom.offline.desc'), [
        { text: translate('common.ok'), onPress: close },
      ])
    }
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
      isBusy.current = false
      setSaving(false)
    },
  }
}
