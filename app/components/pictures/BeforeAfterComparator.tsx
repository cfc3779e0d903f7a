import { useLayoutEffect, useState, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'

import { clamp } from '@/components/fields/sliderRules'
import { translate } from '@/i18n/translate'
import { notPressedByKeys, onKeys } from '@/platform/keys'
import { MainColor, WhiteColor } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

import { IImage, type IImageProps } from './IImage'
import { useIsSeen } from './useEndless'

const HINT_MS = 1300
/** Where the split stands at first, in per cent. */
const START = 80

export interface BeforeAfterComparatorProps {
  /** The picture at the right of the split. It fills the frame. */
  leftImage: IImageProps['source']
  leftChildren?: ReactNode
  /** The picture at the left of the split. */
  rightImage: IImageProps['source']
  rightChildren?: ReactNode
  /** Width of the surroundings; the frame takes two fifths of it. */
  maxWidth?: number
}

/** Two pictures over each other with a split to drag; it sweeps by itself until it is first touched. */
export function BeforeAfterComparator({
  leftImage,
  leftChildren,
  rightImage,
  rightChildren,
  maxWidth = 1100,
}: BeforeAfterComparatorProps) {
  const width = 0.4 * maxWidth
  const size = { width, height: (width * 9) / 16 }
  const progression = useSharedValue(START)
  const isTouched = useSharedValue(false)
  const [announced, setAnnounced] = useState(START)

  const [frame, isSeen] = useIsSeen()
  // A layout effect, as only these end when a screen is frozen.
  useLayoutEffect(() => {
    if (!isSeen) return
    if (!isTouched.get()) progression.set(withRepeat(withTiming(20, { duration: HINT_MS }), -1, true))
    return () => cancelAnimation(progression)
  }, [isSeen, maxWidth, progression, isTouched])

  const follow = ({ x }: { x: number }) => {
    'worklet'
    isTouched.set(true)
    progression.set(clamp((x / width) * 100, 0, 100))
  }
  // A finger that goes up or down scrolls the page.
  const pan = Gesture.Pan().activeOffsetX([-8, 8]).failOffsetY([-8, 8]).onBegin(follow).onUpdate(follow)

  const moveBy = (percent: number) => {
    isTouched.set(true)
    const now = clamp(Math.round(progression.get() + percent), 10, 90)
    progression.set(now)
    setAnnounced(now)
    return true
  }
  const keys = onKeys(key => (key === 'ArrowLeft' ? moveBy(-5) : key === 'ArrowRight' && moveBy(5)))

  const shown = useAnimatedStyle(() => ({ width: (clamp(progression.get(), 10, 90) / 100) * width }))
  const handle = useAnimatedStyle(() => ({
    transform: [{ translateX: (clamp(progression.get(), 10, 90) / 100) * width }],
  }))

  return (
    <GestureDetector gesture={pan} touchAction="pan-y">
      <View
        ref={frame}
        {...notPressedByKeys}
        {...keys}
        accessible
        tabIndex={0}
        accessibilityRole="adjustable"
        accessibilityLabel={translate('spoken.beforeAfter')}
        aria-valuemin={10}
        aria-valuemax={90}
        aria-valuenow={announced}
        accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
        onAccessibilityAction={({ nativeEvent }) => {
          moveBy(nativeEvent.actionName === 'increment' ? 5 : -5)
        }}
        testID="beforeAfterComparator"
        style={[styles.frame, size]}
      >
        <IImage source={leftImage} resizeMode="cover" style={StyleSheet.absoluteFill} />
        {leftChildren}
        <Animated.View style={[styles.shown, shown]}>
          <View style={size}>
            <IImage source={rightImage} resizeMode="cover" style={StyleSheet.absoluteFill} />
            {rightChildren}
          </View>
        </Animated.View>
        <Animated.View style={[styles.handle, handle]}>
          <IImage source={pictures['translate-x']} size={21} tintColor={WhiteColor} />
        </Animated.View>
      </View>
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  frame: { borderRadius: 5, overflow: 'hidden' },
  shown: { position: 'absolute', top: 0, bottom: 0, left: 0, overflow: 'hidden' },
  handle: {
    position: 'absolute',
    top: '50%',
    left: -15,
    width: 30,
    height: 30,
    marginTop: -15,
    borderRadius: 15,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: MainColor,
    pointerEvents: 'none',
  },
})
