/*
 * Draws a small outlined BETA mark whose text and border share one theme colour. The props go to
 * the View around it, so a caller can place the mark but not restyle its text.
 */
import { StyleSheet, Text, View, type ViewProps } from 'react-native'

import { useThemedColors } from '@/theme'

export function BetaLabel(view: ViewProps) {
  const { primaryMain } = useThemedColors()
  return (
    <View {...view}>
      <Text style={[styles.text, { color: primaryMain, borderColor: primaryMain }]}>BETA</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  text: {
    fontFamily: 'Inter-Regular',
    fontWeight: '700',
    fontSize: 10,
    lineHeight: 16,
    paddingHorizontal: 3,
    textAlign: 'center',
    borderWidth: 1,
    borderRadius: 3,
  },
})
