/*
 * Tells the user why an upload failed and leads back to the viewer for another try. The button and
 * the device's Back share one handler, so both leave the import in the same state.
 */
import { type NavigationProp, type RouteProp, StackActions, useFocusEffect } from '@react-navigation/core'
import { useCallback } from 'react'

import { NimoButton, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { onBack } from '@/platform/back'
import { ErrorColor, useThemedColors } from '@/theme'

import { useGeometryEditorModel } from './GeometryEditorScreensWrapper'
import { ResultPage, RingedPicture } from './ResultPage'
import type { ImportRoutes } from './importRoutes'
import { trackImport } from './trackImport'

interface Props {
  /**
   * A missing message and an empty one both give way to the general text.
   */
  route: RouteProp<ImportRoutes, 'geometryEditorUploadError'>
  navigation: NavigationProp<ImportRoutes>
}

export function GeometryEditorUploadError({ route, navigation }: Props) {
  const colors = useThemedColors()
  const model = useGeometryEditorModel()
  const retry = useCallback(() => {
    trackImport('import_failure')
    // The viewer is the first screen by now, so this closes all steps above it.
    navigation.dispatch(StackActions.popToTop())
    // The viewer offers Import only while loading or viewing, but the import began in
    // 'screenshotting'.
    model.setState('viewing')
    return true
  }, [model, navigation])
  // Tied to the focus, so that Back is caught only while this screen is in front.
  useFocusEffect(useCallback(() => onBack(retry), [retry]))
  return (
    <ResultPage name="geometryEditorErrorScreen">
      <RingedPicture asset="Close" color={ErrorColor} />
      <TText category="h2" textAlign="center" color={colors.text}>
        {route.params.errorMessage || translate('fallbackErrorJS.subtitle')}
      </TText>
      <NimoButton {...testProp('retryBT')} title={translate('discoverScreen.retry')} colors={colors} onPress={retry} />
    </ResultPage>
  )
}
