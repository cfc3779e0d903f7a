/*
 * Lays the scan's controls over the camera view and forwards the scanner's events to the capture
 * from useRoomCapture. The capture's state then decides what is drawn: the top bar, except while
 * computing, and after the result either the failure panel or the banner, with the footer added
 * for a completed room. Errors raised by the scanner's view itself take another path, to the
 * scanError screen.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { translate } from '@/i18n/translate'
import { ScanRoomView } from '@/platform/roomScanner'
import { Logger } from '@/services/Logger'
import { GlobalStyles, useTheme } from '@/theme'

import { RoomPlanProductsMap } from './RoomPlanProductsMap'
import { RoomScanTopBar } from './RoomScanTopBar'
import { ScanFailurePanel } from './ScanFailurePanel'
import { ScanResultBanner } from './ScanResultBanner'
import { ScanResultFooter } from './ScanResultFooter'
import type { ScanRoutes } from './scanRoutes'
import { useRoomCapture } from './useRoomCapture'

/** The camera's picture, with the state of the scan over it. */
export const RoomScan = observer(function RoomScan() {
  const navigation = useNavigation<NavigationProp<ScanRoutes>>()
  const { themeMode } = useTheme()
  const { capture, scanner, cancel, handOff, isSaving } = useRoomCapture()
  // restart can be taken off the capture because its methods are bound. Reading state and error
  // here, inside observer, makes the screen render again when they change.
  const { state, error, restart } = capture
  const canValidate = state === 'idle' || state === 'ready'
  return (
    <View style={GlobalStyles.flex}>
      <ScanRoomView
        ref={scanner}
        style={StyleSheet.absoluteFill}
        appearance={themeMode === 'system' ? null : themeMode}
        productsMap={RoomPlanProductsMap}
        onReady={capture.onReady}
        onCaptureUpdate={capture.onCaptureUpdate}
        onRoomComputed={capture.onRoomComputed}
        onError={({ code, localizedDescription }) => {
          // An error from here leaves this screen for scanError. A withError that comes with a
          // computed room stays here instead, as a ScanFailurePanel that offers a restart.
          Logger.captureException(`RoomPlanView:onError withCode ${code} `, localizedDescription)
          navigation.navigate('scanError', { type: 'scan', localizedDescription })
        }}
      />
      {state !== 'computing' && (
        <RoomScanTopBar
          leftTitle={translate('common.cancel')}
          leftAction={error ? undefined : cancel}
          rightTitle={translate('button.validate')}
          rightAction={canValidate ? capture.validate : undefined}
        />
      )}
      {error ? (
        <ScanFailurePanel error={error} restart={restart} cancel={cancel} />
      ) : (
        (state === 'completed' || state === 'uncompleted') && (
          <>
            <ScanResultBanner isComplete={state === 'completed'} />
            {state === 'completed' && <ScanResultFooter {...{ capture, isSaving, handOff }} />}
          </>
        )
      )}
    </View>
  )
})
