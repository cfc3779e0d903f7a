/*
 * Puts a navigation bar above the content of a panel and gives both the panel's paper colour. The
 * caller's bar props come last, so its buttons pass straight through to the bar.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'

import { NavigationBar, type NavigationBarProps, TText } from '@/components'
import { GlobalStyles, useThemedColors } from '@/theme'

/**
 * Only these four props are open to callers, so the type keeps the transparent look and the
 * title's layout out of their reach.
 */
type PanelScreenProps = Pick<NavigationBarProps, 'goBack' | 'close' | 'accessoryIcon' | 'accessoryFunc'> & {
  title?: string
  children: ReactNode
}

/** The content of a panel with its title. */
export function PanelScreen({ title, children, ...bar }: PanelScreenProps) {
  const { backgroundPaperPanel, text } = useThemedColors()
  return (
    <View style={[GlobalStyles.flex, { backgroundColor: backgroundPaperPanel }]}>
      <NavigationBar
        transparent
        removeAccessoryMinSpaces
        // Panels are narrow, so long titles take two lines.
        titleComponent={
          <TText category="h3" accessibilityRole="header" color={text} numberOfLines={2} showMoreMode={false}>
            {title}
          </TText>
        }
        {...bar}
      />
      {children}
    </View>
  )
}
