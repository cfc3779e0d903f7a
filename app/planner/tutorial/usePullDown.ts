import type { LayoutChangeEvent } from 'react-native'
import { Gesture } from 'react-native-gesture-handler'
import { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

/** When a finger lets go, its speed counts for this many further seconds. */
const PROJECTED_S = 0.2

/** A sheet that is pulled down to close it. Pulled up, it stretches a little. `onClose` runs when it has slid out. */
export function usePullDown(onClose: () => void) {
  /** The finger's place when it took hold. */
  const anchor = useSharedValue(0)
  const height = useSharedValue(0)
  const drag = Gesture.Pan()
    .minDistance(0.1)
    .hitSlop({ vertical: 20, horizontal: 150 })
    .onUpdate(({ translationY }) => anchor.set(-translationY))
    .onEnd(({ translationY, velocityY }) => {
      const projected = translationY + velocityY * PROJECTED_S
      const isClosing = projected > height.get() / 2
      const spring = { velocity: Math.min(0, -velocityY), overshootClamping: true }
      anchor.set(
        withSpring(isClosing ? -height.get() : 0, spring, isFinished => {
          if (isFinished && isClosing) scheduleOnRN(onClose)
        }),
      )
    })
  return {
    drag,
    measured: ({ nativeEvent }: LayoutChangeEvent) => height.set(nativeEvent.layout.height),
    moved: useAnimatedStyle(() => ({
      transform: [
        { translateY: Math.max(0, -anchor.get()) },
        { scale: anchor.get() < 0 ? 1 : Math.min(1 + anchor.get() / 500, 1.07) },
      ],
    })),
  }
}
