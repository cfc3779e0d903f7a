/*
 * Warns about the deletion and leads on to the next step. Nothing is deleted here, so going back
 * has no consequences.
 */
import { StyleSheet } from 'react-native'

import { NimoButton, testProp } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { container } from '@/navigation/routes'
import { Style, useThemedColors } from '@/theme'

import { SettingsScreen } from '../settings/SettingsScreen'

/** The first step of deleting an account: explains what is lost with it. */
export function ConfirmAccountDeletion() {
  const colors = useThemedColors()
  // The screen takes its title as a translation key, while the button takes the translated text.
  // The button goes through the container, because completeAccountDeletion isn't one of the
  // profile stack's screens.
  return (
    <SettingsScreen name="confirmAccountDeletionScreen" title="myAccount.delete.category">
      <Text category="p1" style={styles.warning}>
        {translate('myAccount.delete.warning')}
      </Text>
      <NimoButton
        title={translate('myAccount.delete.category')}
        onPress={() => container.navigate('completeAccountDeletion')}
        colors={colors}
        {...testProp('deleteAccountBT', translate('myAccount.delete.category'))}
      />
    </SettingsScreen>
  )
}

const styles = StyleSheet.create({ warning: { lineHeight: 21, marginVertical: Style.spacing.medium.x12 } })
