import { setBackgroundColorAsync } from 'expo-system-ui'

/** What shows where nothing is drawn: between two screens, behind the keyboard, while the device turns. */
export function showAppearance(_isDark: boolean, ground: string): void {
  void setBackgroundColorAsync(ground)
}
