import { StyleSheet, View, type ViewProps } from 'react-native'

import { LongWait } from '@/components/texts/LongWait'
import { GlobalStyles, useThemedColors } from '@/theme'

import { Placeholder } from './Placeholder'

/** Shimmers in place of a whole page that is still loading. When that takes long, it says so. */
export function PagePlaceholder({ style = GlobalStyles.flex, ...view }: ViewProps) {
  const { placeholder1, placeholder2 } = useThemedColors()
  return (
    <View {...view} style={[styles.page, style]}>
      <Placeholder colors={[placeholder1, placeholder2, placeholder1]} reverse style={StyleSheet.absoluteFill} />
      <LongWait />
    </View>
  )
}

const styles = StyleSheet.create({ page: { alignItems: 'center', justifyContent: 'center' } })
