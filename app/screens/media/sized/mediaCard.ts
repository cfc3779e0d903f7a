import type { ViewStyle } from 'react-native'

/** The shape that cards of pictures and films share. */
export const mediaCard: ViewStyle = { aspectRatio: 16 / 9, borderRadius: 12, overflow: 'hidden' }
