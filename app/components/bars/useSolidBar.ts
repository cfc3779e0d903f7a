import { useState } from 'react'
import { interpolateColor, type SharedValue, useAnimatedReaction, useAnimatedStyle } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { GlobalStyles, Sizes, type ThemeColors, transformAlpha } from '@/theme'

/** For a bar over a page that begins with a picture: clear at first, and solid from `end` on, as the picture goes. */
export function useSolidBar(scrollY: SharedValue<number>, end: number, colors: ThemeColors) {
  const [clear, solid] = [transformAlpha(colors.header, 0), colors.backgroundSelector]
  const animatedStyle = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(scrollY.get(), [end - Sizes.minTouch, end], [clear, solid], 'RGB'),
  }))
  const [isSolid, setSolid] = useState(false)
  useAnimatedReaction(
    () => scrollY.get() > end,
    (isPast, wasPast) => {
      if (isPast !== wasPast) scheduleOnRN(setSolid, isPast)
    },
  )
  return {
    animatedStyle,
    pointerEvents: isSolid ? ('auto' as const) : ('box-none' as const),
    style: isSolid && GlobalStyles.shadow,
  }
}
