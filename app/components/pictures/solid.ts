import { StyleSheet } from 'react-native'

/**
 * In a browser the toolkit lets touches through a disabled pressable: they would reach the list or the plan behind it.
 */
export const solid = StyleSheet.create({ always: { pointerEvents: 'auto' } })
