import { Keyboard, StyleSheet } from 'react-native'

import { Column, PPressable, TextInput, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { Style } from '@/theme'

interface Props {
  name: string
  onChange: (name: string) => void
  /** Called when Enter is pressed and there is a name. */
  submit: () => void
}

/** Asks for the name of a new collection. A tap below the field puts the keyboard away. */
export const CollectionNameField = ({ name, onChange, submit }: Props) => (
  <Column flex hAlignment="left" style={styles.body}>
    <TextInput
      {...testProp('newCollectionNameInput', translate('common.name'))}
      title={translate('common.name')}
      placeholder={translate('addFavorite.defaultFavoriteListName')}
      textContentType="name"
      autoCapitalize="sentences"
      autoFocus
      value={name}
      onChangeText={onChange}
      returnKeyType="done"
      onSubmitEditing={name.trim() ? submit : undefined}
    />
    <PPressable
      testID="dismissKeyboardBT"
      aria-hidden
      tabIndex={-1}
      onPress={() => Keyboard.dismiss()}
      style={styles.rest}
    />
  </Column>
)

const styles = StyleSheet.create({
  body: { width: '100%', gap: Style.spacing.small.x4 },
  rest: { flex: 1, width: '100%' },
})
