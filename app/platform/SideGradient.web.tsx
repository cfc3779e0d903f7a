import { StyleSheet, View, type ViewStyle } from 'react-native'

import type { SideGradientProps } from './SideGradient'

/** The library's own measures each gradient for its angle: in a list that is flung, longer than all else takes. */
export const SideGradient = ({ colors }: SideGradientProps) => (
  <View
    style={[StyleSheet.absoluteFill, { backgroundImage: `linear-gradient(90deg, ${colors.join(', ')})` } as ViewStyle]}
  />
)
