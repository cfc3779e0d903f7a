import { useEffect, useRef } from 'react'
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native'

import { PPressable } from '@/components/buttons/PPressable'
import { translate } from '@/i18n/translate'

/** The longest between the two presses of a double tap. */
const DOUBLE_TAP_MS = 300

/** Dims the screen behind a panel, and catches what is pressed there. */
export function Backdrop({ style, onPress }: { style: StyleProp<ViewStyle>; onPress?: () => void }) {
  const shownAt = useRef(Infinity)
  useEffect(() => {
    const frame = requestAnimationFrame(() => {
      shownAt.current = performance.now()
    })
    return () => cancelAnimationFrame(frame)
  }, [])
  // Whoever opens a panel with a double tap has their second press land here: it must not close the panel again.
  const press = () => {
    if (performance.now() - shownAt.current > DOUBLE_TAP_MS) onPress?.()
  }
  return (
    <PPressable
      onPress={press}
      accessibilityLabel={translate('common.close')}
      aria-hidden={!onPress}
      tabIndex={-1}
      scaleTo={1}
      activeOpacity={1}
      style={[styles.layer, style]}
    />
  )
}

const styles = StyleSheet.create({ layer: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 } })
