import type { StyleProp, ViewStyle } from 'react-native'

import { Placeholder } from '@/components'
import { GlobalStyles, useThemedColors } from '@/theme'

/** A shimmering place for something that is loading. */
export function Shimmer({ style = GlobalStyles.flex }: { style?: StyleProp<ViewStyle> }) {
  const { placeholder1, placeholder2 } = useThemedColors()
  return <Placeholder colors={[placeholder1, placeholder2, placeholder1]} reverse style={style} />
}
