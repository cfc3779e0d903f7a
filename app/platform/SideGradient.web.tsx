import { StyleSheet, View, type ViewStyle } from 'react-native'

import type { SideGradientProps } from './SideGradient'

/** The library's own gradient measures itself for its angle, which takes most of the time when a list scrolls fast. */
export const SideGradient = ({ colors }: SideGradientProps) => (
  <View
    style={[StyleSheet.absoluteFill, { backgroundImage: `linear-gradient(90deg, ${colors.join(', ')})` } as ViewStyle]}
  />
)
