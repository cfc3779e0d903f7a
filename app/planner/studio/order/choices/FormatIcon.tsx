/*
 * Draws a small outlined box whose proportions show a picture format.
 */
import { View } from 'react-native'

import { MainColor } from '@/theme'

import type { AspectRatioIndex } from '../../session/renderModes'

/**
 * Indexed by the format: 0 is wide, 1 square, 2 upright.
 */
const sizes = [
  { width: 16, height: 9 },
  { width: 12, height: 12 },
  { width: 9, height: 16 },
] as const

/** A frame in the shape of the format. */
export const FormatIcon = ({ format }: { format: AspectRatioIndex }) => (
  <View style={{ ...sizes[format], borderWidth: 1.5, borderRadius: 2, borderColor: MainColor }} />
)
