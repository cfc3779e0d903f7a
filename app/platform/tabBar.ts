import type { ViewStyle } from 'react-native'

/** The place of the main tabs in the order of keys and screen readers. On the screen they are always at the bottom. */
export const tabBarPosition: 'top' | 'bottom' = 'bottom'
export const tabBarPlace = (_bottomInset: number): ViewStyle => ({})
