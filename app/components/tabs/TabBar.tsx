/*
 * Draws a full-width bar with a shadow and a top border around whatever it is given. SafeContainer
 * gets just the left and right edges; the bottom inset is added here as padding, on the bar
 * itself. The caller's style comes last, so a `paddingBottom` in it replaces that inset.
 */
import { memo, type ComponentProps } from 'react'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { SafeContainer } from '@/components/frames/SafeContainer'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

/**
 * Kept outside the component, so that the container gets the same array on each render.
 */
const EDGES = ['left', 'right'] as const

/** The bar for a screen's action buttons at its bottom edge. */
export const TabBar = memo(function TabBar({
  backgroundColor,
  style,
  ...container
}: Omit<ComponentProps<typeof SafeContainer>, 'edges'>) {
  const colors = useThemedColors()
  const { bottom } = useSafeAreaInsets()
  return (
    <SafeContainer
      {...container}
      edges={EDGES}
      backgroundColor={backgroundColor}
      style={[
        GlobalStyles.fullWidth,
        GlobalStyles.shadow,
        {
          borderTopWidth: Style.border.standard,
          borderTopColor: colors.border,
          borderBottomWidth: 0,
          borderBottomColor: backgroundColor,
          paddingBottom: bottom,
        },
        style,
      ]}
    />
  )
})
