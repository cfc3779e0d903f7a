import type { ViewStyle } from 'react-native'

/** Where the bar of the main tabs stands among what keys and screen readers go through. It is seen at the bottom. */
export const tabBarPosition: 'top' | 'bottom' = 'bottom'
export const tabBarPlace = (_bottomInset: number): ViewStyle => ({})
