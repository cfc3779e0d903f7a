/*
 * Shows the progress of an upload and lets the user cancel it. The upload itself is run by a hook,
 * which gets the navigation and a handle of the bar, and returns what the button and the line of
 * text depend on.
 */
import type { NavigationProp } from '@react-navigation/core'
import { useRef } from 'react'
import { StyleSheet } from 'react-native'

import { NimoButton, ProgressBar, type ProgressBarHandle, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { useThemedColors } from '@/theme'

import { ResultPage } from './ResultPage'
import type { ImportRoutes } from './importRoutes'
import { useProductUpload } from './useProductUpload'

export function GeometryEditorUploadProgress({ navigation }: { navigation: NavigationProp<ImportRoutes> }) {
  const colors = useThemedColors()
  // With a ref the hook can move the bar without rendering this screen for each bit of progress.
  const bar = useRef<ProgressBarHandle>(null)
  // Until isProcessed is true the text is a single space: the line keeps its height, and the
  // button below doesn't jump.
  const { cancel, isCancelled, isProcessed } = useProductUpload(navigation, bar)
  return (
    <ResultPage name="geometryEditorUploadScreen">
      <TText category="h2" textAlign="center" color={colors.text}>
        {translate('geometryEditor.importing')}
      </TText>
      <ProgressBar ref={bar} style={styles.bar} />
      <TText category="normal" aria-live="polite" color={colors.text}>
        {isProcessed ? `${translate('catalog.communityContent.processing')}…` : ' '}
      </TText>
      <NimoButton
        {...testProp('cancelBT')}
        title={translate('common.cancel')}
        isLoading={isCancelled}
        colors={colors}
        onPress={cancel}
        style={styles.cancel}
      />
    </ResultPage>
  )
}

const styles = StyleSheet.create({
  bar: { width: '90%', marginTop: 10 },
  cancel: { width: '80%', maxWidth: 300 },
})
