/*
 * Confirms the upload and leaves the import through a link to the community content. The OK button
 * and the device's Back run the same function, so neither returns to the finished upload.
 */
import { useFocusEffect } from '@react-navigation/core'
import { useCallback } from 'react'
import { StyleSheet } from 'react-native'

import { NimoButton, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { onBack } from '@/platform/back'
import { links } from '@/platform/links'
import { MainColor, useThemedColors } from '@/theme'

import { ResultPage, RingedPicture } from './ResultPage'
import { trackImport } from './trackImport'

/**
 * Defined outside the component, so it stays the same function and the empty dependency list below
 * is right.
 */
const finish = () => {
  trackImport('import_success')
  // Not awaited, as a Back handler has to answer at once. By React Native's convention, true says
  // that the press is dealt with.
  void links.open('rvl://en/communitycontent')
  return true
}

export function GeometryEditorUploadSuccess() {
  const colors = useThemedColors()
  useFocusEffect(useCallback(() => onBack(finish), []))
  return (
    <ResultPage name="geometryEditorSuccessScreen">
      <RingedPicture asset="Check" color={MainColor} />
      <TText category="h2" textAlign="center" color={colors.text}>
        {translate('geometryEditor.uploaded')}
      </TText>
      <TText category="detail" textAlign="center" color={colors.text}>
        {translate('geometryEditor.available')}
      </TText>
      <NimoButton
        {...testProp('okBT')}
        title={translate('common.ok')}
        colors={colors}
        onPress={finish}
        style={styles.ok}
      />
    </ResultPage>
  )
}

const styles = StyleSheet.create({ ok: { width: 300, marginTop: 10 } })
