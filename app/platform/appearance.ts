import { setBackgroundColorAsync } from 'expo-system-ui'
import { Appearance, useColorScheme } from 'react-native'

export const useSystemIsDark = (): boolean => useColorScheme() === 'dark'

/**
 * Gives alerts, keyboard and the system's bars the app's appearance. `ground` is the colour where nothing is drawn:
 * between two screens, behind the keyboard, while the device turns.
 */
export function showAppearance(mode: 'light' | 'dark' | 'system', _isDark: boolean, ground: string): void {
  Appearance.setColorScheme(mode === 'system' ? 'unspecified' : mode)
  void setBackgroundColorAsync(ground)
}
