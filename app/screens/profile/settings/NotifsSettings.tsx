/*
 * Shows the three notification modes and passes a press to useNotificationMode, which does all the
 * work. The mark follows the mode that the hook reads back, not the row that was pressed.
 */
import { SettingCheckItem, Spinner, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { useThemedColors } from '@/theme'

import { SettingsScreen } from './SettingsScreen'
import { useNotificationMode } from './useNotificationMode'

export function NotifsSettings() {
  const colors = useThemedColors()
  // The mode is undefined until the first read is done, so no row is marked at first. While
  // isDisabled is true, the rows are locked and the title bar shows a spinner.
  const { mode, isDisabled, choose } = useNotificationMode()
  return (
    <SettingsScreen
      name="settingsNotifsSettingsScreen"
      title="myAccount.appSettings.notifs"
      rightComponent={isDisabled && <Spinner size="small" color={colors.text} />}
    >
      {(['all', 'user', 'none'] as const).map(choice => {
        const text = translate(`myAccount.appSettings.notif_${choice}`)
        return (
          <SettingCheckItem
            key={choice}
            text={text}
            secondaryText={translate(`myAccount.appSettings.notif_${choice}_desc`)}
            selected={choice === mode}
            disabled={isDisabled}
            onPress={() => void choose(choice)}
            {...testProp(`${choice}BT`)}
          />
        )
      })}
    </SettingsScreen>
  )
}
