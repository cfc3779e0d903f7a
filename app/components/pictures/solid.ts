import { StyleSheet } from 'react-native'

/**
 * Takes all touches. In a browser, the toolkit lets them through a disabled pressable: they would reach the list or the
 * plan behind it.
 */
export const solid = StyleSheet.create({ always: { pointerEvents: 'auto' } })
