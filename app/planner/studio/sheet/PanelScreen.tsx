import type { ReactNode } from 'react'
import { View } from 'react-native'

import { NavigationBar, type NavigationBarProps } from '@/components'
import { GlobalStyles, useThemedColors } from '@/theme'

type PanelScreenProps = Pick<NavigationBarProps, 'title' | 'goBack' | 'close' | 'accessoryIcon' | 'accessoryFunc'> & {
  children: ReactNode
}

/** What a panel shows, under its title. */
export function PanelScreen({ children, ...bar }: PanelScreenProps) {
  const { backgroundPaperPanel } = useThemedColors()
  return (
    <View style={[GlobalStyles.flex, { backgroundColor: backgroundPaperPanel }]}>
      <NavigationBar titleAlignLeft transparent removeAccessoryMinSpaces {...bar} />
      {children}
    </View>
  )
}
