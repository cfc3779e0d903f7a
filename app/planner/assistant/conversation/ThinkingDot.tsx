import { Style } from '@/theme'

import { AnimatedDot } from '../AnimatedDot'

/** The model has begun, and has yet to say a word. */
export const ThinkingDot = ({ color }: { color: string }) => (
  <AnimatedDot color={color} style={{ marginVertical: Style.spacing.small.x2 }} />
)
