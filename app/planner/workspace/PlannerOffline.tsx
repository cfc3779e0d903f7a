/*
 * An overlay that fills its parent but draws only a bar along the bottom edge, with a translated
 * title and description and a small slot for the caller's control. Touches above the bar reach
 * what lies beneath.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'

import { SafeContainer, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { BlackColor, ErrorColor, Style, transformAlpha, WhiteColor } from '@/theme'

/** Says that the connection is gone, and shows what can still be done. */
export const PlannerOffline = ({ children }: { children?: ReactNode }) => (
  <View style={styles.over}>
    <SafeContainer
      edges={['left', 'bottom', 'right']}
      backgroundColor={transformAlpha(ErrorColor, 0.9)}
      style={styles.bar}
    >
      <View accessibilityRole="alert" style={styles.texts}>
        <TText category="h2" color={BlackColor} textAlign="center">
          {translate('errors.connectionLost.title')}
        </TText>
        <TText category="normal" color={WhiteColor} textAlign="center">
          {translate('errors.connectionLost.desc')}
        </TText>
        {/* The bar's own parent keeps clear of the device's edges. */}
        <SafeAreaInsetsContext value={NO_INSETS}>
          <View style={styles.button}>{children}</View>
        </SafeAreaInsetsContext>
      </View>
    </SafeContainer>
  </View>
)

/**
 * Kept outside the component, so it stays the same object between renders and readers of the
 * insets context don't render again for nothing. With all four at 0, a control in the slot adds no
 * inset of its own.
 */
const NO_INSETS = { top: 0, right: 0, bottom: 0, left: 0 }
const { x8, x12 } = Style.spacing.medium
const styles = StyleSheet.create({
  over: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  bar: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  texts: { alignItems: 'center', gap: x8, padding: x12 },
  button: { width: 52, height: 52 },
})
