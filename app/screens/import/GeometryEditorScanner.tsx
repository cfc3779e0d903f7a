/*
 * Lets the user film an object and passes the finished model file on to the viewer. As long as the
 * camera may not be used, a placeholder takes the place of the capture view, and a hook asks for
 * permission. A captured file goes into state first, and an effect on that state opens the next
 * screen.
 */
import type { NavigationProp } from '@react-navigation/core'
import { useEffect, useState } from 'react'
import { StyleSheet } from 'react-native'

import { Placeholder } from '@/components'
import { translate } from '@/i18n/translate'
import { alert } from '@/platform/alert'
import { onAttention } from '@/platform/attention'
import { links } from '@/platform/links'
import { isCaptureAuthorized, ObjectCaptureView, requestCaptureAuthorization } from '@/platform/objectCapture'
import { GlobalStyles, useThemedColors } from '@/theme'

import type { ImportRoutes } from './importRoutes'

/** Films an object, and continues with its 3D model. */
export function GeometryEditorScanner({ navigation }: { navigation: NavigationProp<ImportRoutes> }) {
  const { placeholder1, placeholder2 } = useThemedColors()
  const isAuthorized = useCamera(navigation)
  // Setting the same string again changes nothing, so a second delivery doesn't run the effect
  // below a second time.
  const [captured, setCaptured] = useState<string>()
  // The scanner may deliver the same file twice.
  useEffect(() => {
    if (captured) navigation.navigate('geometryEditorViewer', { fileURL: captured })
  }, [captured, navigation])

  if (!isAuthorized)
    return <Placeholder colors={[placeholder1, placeholder2, placeholder1]} reverse style={StyleSheet.absoluteFill} />
  return (
    <ObjectCaptureView
      hideObjectReticle={false}
      onUSDZ={setCaptured}
      onCancel={() => navigation.goBack()}
      style={GlobalStyles.full}
    />
  )
}

/**
 * Whether the app may use the camera. Asked whenever the user comes to this screen, also from the device's settings.
 */
function useCamera(navigation: NavigationProp<ImportRoutes>): boolean {
  // The function itself is passed, so React calls it on the first render only.
  const [isAuthorized, setAuthorized] = useState(isCaptureAuthorized)
  useEffect(() => {
    // Once permission is granted the effect runs again: its cleanup ends the listeners, and no new
    // ones are added.
    if (isAuthorized) return
    const ask = () =>
      requestCaptureAuthorization().then(
        isGranted => (isGranted ? setAuthorized(true) : explain(() => navigation.goBack())),
        // Devices that can't film objects don't show this screen.
        () => {},
      )
    // Coming back from another screen is noticed by the focus, coming back from the settings by
    // the app becoming active.
    const ends = [
      navigation.addListener('focus', () => void ask()),
      onAttention(attention => attention === 'active' && void ask()),
    ]
    // A screen that has the focus already can't count on another focus event, so it asks right
    // away.
    if (navigation.isFocused()) void ask()
    return () => ends.forEach(end => end())
  }, [isAuthorized, navigation])
  return isAuthorized
}

/**
 * Cancel leaves the scanner. The settings button keeps it open, so that the listener for attention
 * can ask again on return.
 */
const explain = (leave: () => void) =>
  alert(
    translate('geometryEditor.permissions.title'),
    translate('geometryEditor.permissions.desc'),
    [
      { text: translate('common.cancel'), style: 'cancel', onPress: leave },
      { text: translate('myAccount.appSettings.notif_settings_button'), onPress: () => void links.openSettings() },
    ],
    { cancelable: true },
  )
