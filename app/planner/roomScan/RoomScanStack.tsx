/*
 * Ties the scan's screens together in one navigator and holds the room type that they share.
 * Because this state sits above the navigator, it survives moves between screens: RoomScanRoomType
 * sets it and ScanResultFooter shows it.
 */
import { useMemo, useState } from 'react'
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'

import { createStack, modal } from '@/platform/stack'
import { RoomPlanConfigurationService } from '@/services/RoomPlanConfigurationService'

import { RoomScan } from './RoomScan'
import { RoomScanAuthorization } from './RoomScanAuthorization'
import { RoomScanContext } from './RoomScanContext'
import { RoomScanError } from './RoomScanError'
import { alreadyShowScanRoomOnboardingForThisSession, RoomScanOnBoarding } from './RoomScanOnBoarding'
import { RoomScanRoomType } from './RoomScanRoomType'
import type { ScanRoutes } from './scanRoutes'

const { Navigator, Screen } = createStack<ScanRoutes>()

/**
 * The permission comes first: without it captureAuth opens, even if the instructions were already
 * shown.
 */
function firstScreen(): keyof ScanRoutes {
  if (!RoomPlanConfigurationService.isCaptureAuthorized()) return 'captureAuth'
  return alreadyShowScanRoomOnboardingForThisSession ? 'roomScan' : 'onBoardingRoomScan'
}

/** The screens on which a real room is measured with the camera and put into the plan. */
export function RoomScanStack() {
  // firstScreen is passed, not called, so React runs it only to set the initial state. The choice
  // then holds while the flow is open, although the instructions change their flag meanwhile.
  const [first] = useState(firstScreen)
  // Starts at -1, so the footer asks for a choice until a type is set.
  const [roomType, setRoomType] = useState(-1)
  return (
    <RoomScanContext value={useMemo(() => ({ roomType, setRoomType }), [roomType])}>
      <SafeAreaProvider initialMetrics={initialWindowMetrics}>
        <Navigator id="RoomScanStackNavigator" initialRouteName={first}>
          <Screen name="captureAuth" component={RoomScanAuthorization} />
          <Screen name="onBoardingRoomScan" component={RoomScanOnBoarding} />
          <Screen name="roomScan" component={RoomScan} options={{ gestureEnabled: false }} />
          <Screen name="roomScanSelectRoomType" component={RoomScanRoomType} options={modal} />
          <Screen name="scanError" component={RoomScanError} />
        </Navigator>
      </SafeAreaProvider>
    </RoomScanContext>
  )
}
