import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { Input, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { growingField } from '@/platform/growingField'
import { Style } from '@/theme'

interface SemanticSearchInputProps {
  value: string
  onChangeText: (text: string) => void
  onClear: () => void
  onSubmit: () => void
  /** While it loads, nothing can be typed. */
  loading?: boolean
  textColor: string
  backgroundColor: string
  borderColor: string
}

/** Takes a few sentences: it grows with them, up to four lines. */
export function SemanticSearchInput({
  value,
  onChangeText,
  onClear,
  onSubmit,
  loading = false,
  textColor,
  backgroundColor,
  borderColor,
}: SemanticSearchInputProps) {
  const placeholder = translate('autoFurnish.selectMedias.searchPlaceholder')
  const [emptied, setEmptied] = useState(0)
  return (
    <Input
      // A field that has grown doesn't shrink when it is emptied: a new one takes its place.
      key={emptied}
      {...testProp('semanticSearchInput', placeholder)}
      headIcon="Search"
      placeholder={placeholder}
      placeholderTextColor="rgba(127, 127, 127, 1)"
      value={value}
      onChangeText={text => onChangeText(text.replace(/\s*[\r\n]+/g, ' '))}
      onClear={
        loading
          ? undefined
          : () => {
              onClear()
              setEmptied(emptied + 1)
            }
      }
      editable={!loading}
      multiline
      scrollEnabled
      autoCapitalize="sentences"
      returnKeyType="search"
      submitBehavior="blurAndSubmit"
      // An old name, but the one that browsers understand.
      blurOnSubmit
      onSubmitEditing={onSubmit}
      color={textColor}
      backgroundColor={backgroundColor}
      borderColor={borderColor}
      style={styles.row}
      inputStyle={[styles.text, growingField]}
    />
  )
}

const styles = StyleSheet.create({
  row: { borderWidth: Style.border.standard },
  text: { lineHeight: 20, maxHeight: 80 },
})
