/*
 * Creates the capture behind the scan screen and returns it with the scanner's ref, a guarded
 * cancel and the hand-off into the plan. `close` is shared by cancelling and by the hand-off's
 * offline case.
 */
import { useNavigation } from '@react-navigation/core'
import { use, useRef, useState } from 'react'

import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { alert } from '@/platform/alert'
import type { ScanRoomHandle } from '@/platform/roomScanner'
import { uuid } from '@/services/uuid'

import { RoomCapture } from './RoomCapture'
import { RoomScanContext } from './RoomScanContext'
import { trackScan } from './trackScan'
import { useScanHandOff } from './useScanHandOff'
import { useOnLeave } from '../panels/useOnLeave'

/** The scan of this screen, and the ways out of it. */
export function useRoomCapture() {
  const navigation = useNavigation()
  const { plannerInputs } = usePlannerServices()
  const { setRoomType } = use(RoomScanContext)
  const scanner = useRef<ScanRoomHandle>(null)
  // The initialiser runs once per mount, so later renders keep the same capture and room id. The
  // scanner is passed as a getter because the ref is still null here.
  const [capture] = useState(
    () => new RoomCapture(() => scanner.current, plannerInputs.roomUUID ?? uuid(), setRoomType),
  )

  useOnLeave(capture.discard)
  function close() {
    trackScan('cancel_scan')
    // Closes all screens of the scan.
    navigation.getParent()?.goBack()
  }
  function cancel() {
    // In any other state it closes without asking.
    if (!['scanning', 'ready', 'completed'].includes(capture.state)) return close()
    alert(translate('scanRoom.exit.title'), translate('scanRoom.exit.msg'), [
      { text: translate('common.yes'), onPress: close },
      { text: translate('common.no') },
    ])
  }
  return { capture, scanner, cancel, ...useScanHandOff(capture, close) }
}
