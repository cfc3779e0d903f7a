import { type Ref, useEffect, useState } from 'react'
import { StyleSheet, TextInput } from 'react-native'

import { testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { replacedText } from '@/platform/replacedText'
import { useThemedColors } from '@/theme'

interface Props {
  ref: Ref<TextInput>
  name: string
  editable: boolean
  /** Renames the collection and answers whether that succeeded. */
  rename: (name: string) => Promise<boolean>
}

/** The name of a collection, which its owner can edit in place. If a new name is refused, the old one returns. */
export function CollectionTitle({ ref, name, editable, rename }: Props) {
  const { text: color } = useThemedColors()
  const [text, setText] = useState(name)
  useEffect(() => setText(name), [name])

  async function finish() {
    if (text === name) return
    if (!(await rename(text))) setText(name)
  }
  return (
    <TextInput
      {...testProp('collectionNameInput', translate('common.name'))}
      ref={ref}
      value={text}
      onChangeText={setText}
      onBlur={() => void finish()}
      editable={editable}
      {...replacedText}
      autoCapitalize="sentences"
      returnKeyType="done"
      style={[styles.title, { color }]}
    />
  )
}

const styles = StyleSheet.create({
  title: {
    flex: 1,
    minWidth: 0,
    padding: 0,
    fontFamily: 'Inter',
    fontSize: 17,
    fontWeight: '800',
    textAlign: 'center',
    textOverflow: 'ellipsis',
  } as object,
})
