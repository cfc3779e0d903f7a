import { Style } from '@/theme'

import { AnimatedDot } from '../AnimatedDot'

/** Shows that the model is working on an answer, before its first word. */
export const ThinkingDot = ({ color }: { color: string }) => (
  <AnimatedDot color={color} style={{ marginVertical: Style.spacing.small.x2 }} />
)
