import { View } from 'react-native'

import { Icon, type IconName, VStack } from '@/components'
import { Style } from '@/theme'

/** The glyph of a tab, with a line below it while the tab is in front. */
export const tabBarIconFC = (name: IconName) =>
  function TabBarIcon({ focused, color, size }: { focused: boolean; color: string; size: number }) {
    return (
      <VStack gap={Style.spacing.small.x4}>
        <Icon name={name} size={size} color={color} />
        <View
          style={{ width: size * 2, height: 2, borderRadius: 1, backgroundColor: focused ? color : 'transparent' }}
        />
      </VStack>
    )
  }
