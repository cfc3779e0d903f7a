import { type ReactNode } from 'react'
import { View } from 'react-native'

import { NavigationBar } from '@/components'

/** As wide as the way back: the title stays in the middle, and long ones fit. */
const SIDE = 44

export const TitleBar = ({
  title,
  goBack,
  rightComponent,
}: {
  title: string
  goBack: () => void
  rightComponent?: ReactNode
}) => (
  <NavigationBar
    title={title}
    goBack={goBack}
    removeAccessoryMinSpaces
    rightComponent={
      <View style={{ width: SIDE, alignItems: 'center', justifyContent: 'center' }}>{rightComponent}</View>
    }
  />
)
