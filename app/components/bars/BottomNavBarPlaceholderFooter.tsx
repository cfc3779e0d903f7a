import { View } from 'react-native'

import { calcScale, globalStyle } from '@/theme'

/** The end of a list: keeps its last rows clear of the bar at the bottom. */
export const BottomNavBarPlaceholderFooter = () => (
  <View style={[globalStyle.viewListFooter, { height: calcScale(20) }]} />
)
