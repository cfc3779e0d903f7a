/*
 * Shows a round button over a list while a shared value is true. A reaction copies that value into
 * React state, and while the state is false the button isn't mounted at all, so it can't be
 * pressed or read out.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'
import { type SharedValue, useAnimatedReaction } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { ArrowIosDownFill, PPressable, testProp } from '@/components'
import { translate } from '@/i18n/translate'

/** Scrolls a long list back to its top. */
export function ScrollToTopButton({
  isShown,
  onPress,
  bottom = 20,
}: {
  isShown: SharedValue<boolean>
  onPress: () => void
  bottom?: number
}) {
  const [isThere, setThere] = useState(false)
  // The reaction runs on the UI thread, where React state can't be set directly, so scheduleOnRN
  // hands the value over.
  useAnimatedReaction(
    () => isShown.get(),
    now => scheduleOnRN(setThere, now),
  )
  if (!isThere) return null
  return (
    <PPressable
      {...testProp('scrollToTopBT', translate('spoken.toTop'))}
      hitSlop={10}
      onPress={onPress}
      style={[styles.circle, { bottom }]}
    >
      {ArrowIosDownFill(styles.arrow)}
    </PPressable>
  )
}

const SIDE = 35
const styles = StyleSheet.create({
  circle: {
    position: 'absolute',
    right: 20,
    width: SIDE,
    height: SIDE,
    borderRadius: SIDE / 2,
    backgroundColor: 'rgba(255, 255, 255, 0.6)',
  },
  arrow: { width: SIDE, height: SIDE, tintColor: 'black', transform: [{ rotate: '180deg' }] },
})
