import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet } from 'react-native'

export interface SideGradientProps {
  colors: readonly [string, string, ...string[]]
}

/** Fills its parent with a gradient from left to right. */
export const SideGradient = ({ colors }: SideGradientProps) => (
  <LinearGradient colors={colors} start={LEFT} end={RIGHT} style={StyleSheet.absoluteFill} />
)

const LEFT = { x: 0, y: 0.5 }
const RIGHT = { x: 1, y: 0.5 }
