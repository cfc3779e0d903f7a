import type { StyleProp, ViewStyle } from 'react-native'

import { PagePlaceholder, Placeholder } from '@/components'
import { useThemedColors } from '@/theme'

/** A shimmering place for something that is loading: a whole page, unless a style gives it another size. */
export function Shimmer({ style }: { style?: StyleProp<ViewStyle> }) {
  const { placeholder1, placeholder2 } = useThemedColors()
  if (!style) return <PagePlaceholder />
  return <Placeholder colors={[placeholder1, placeholder2, placeholder1]} reverse style={style} />
}
