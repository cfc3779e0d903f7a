/*
 * Shows a centred heading in the theme's text colour and marks it as a header, so that screen
 * readers announce it as one.
 */
import { StyleSheet } from 'react-native'

import { TText } from '@/components'
import { useThemedColors } from '@/theme'

export const PanelTitle = ({ children }: { children: string }) => (
  <TText category="h3" accessibilityRole="header" color={useThemedColors().text} style={styles.title}>
    {children}
  </TText>
)

const styles = StyleSheet.create({ title: { fontSize: 14, lineHeight: 20, textAlign: 'center', marginTop: 12 } })
