import { setBackgroundColorAsync } from 'expo-system-ui'
import { Appearance } from 'react-native'

/**
 * Alerts, keyboard and the system's bars look like the app. `ground` shows where nothing is drawn: between two screens,
 * behind the keyboard, while the device turns.
 */
export function showAppearance(mode: 'light' | 'dark' | 'system', _isDark: boolean, ground: string): void {
  Appearance.setColorScheme(mode === 'system' ? 'unspecified' : mode)
  void setBackgroundColorAsync(ground)
}
