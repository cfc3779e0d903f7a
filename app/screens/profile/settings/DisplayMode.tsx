/*
 * Lets the user choose between the light and dark themes and the system's own. The screen keeps no
 * state: a press goes to the theme's setter, and the mark moves when useTheme reports the new
 * mode.
 */
import { SettingCheckItem, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { useTheme } from '@/theme'

import { SettingsScreen } from './SettingsScreen'

export function DisplayMode() {
  // The setter may be missing, and then a press does nothing.
  const { themeMode, setThemeMode } = useTheme()
  return (
    <SettingsScreen name="settingsDisplayModeScreen" title="myAccount.appSettings.theme">
      {(['light', 'dark', 'system'] as const).map(mode => {
        const text = translate(`myAccount.appSettings.${mode}`)
        return (
          <SettingCheckItem
            key={mode}
            text={text}
            secondaryText={mode === 'system' ? translate('myAccount.appSettings.systemDesc') : undefined}
            selected={themeMode === mode}
            onPress={() => setThemeMode?.(mode)}
            {...testProp(`${mode}BT`)}
          />
        )
      })}
    </SettingsScreen>
  )
}
