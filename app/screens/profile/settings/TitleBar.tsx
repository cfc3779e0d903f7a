import { type ReactNode } from 'react'
import { View } from 'react-native'

import { NavigationBar } from '@/components'

/** Width of the back button, kept free on the other side too, so that the title is centred. */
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
