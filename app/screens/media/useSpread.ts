import { Gesture } from 'react-native-gesture-handler'
import { cancelAnimation, type SharedValue, useSharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

interface Options {
  progress: SharedValue<number>
  /** Height of the picture in full screen, divided by its normal height. */
  growth: number
  /** Absent if the picture can't fill the page. */
  onToggle?: () => void
}

/** Two fingers bring a picture to full screen and back; a double tap does the same. */
export function useSpread({ progress, growth, onToggle }: Options) {
  const before = useSharedValue(0)
  const isEnabled = onToggle !== undefined && growth > 1
  const pinch = Gesture.Pinch()
    .enabled(isEnabled)
    .onStart(() => {
      cancelAnimation(progress)
      before.set(progress.get())
    })
    .onUpdate(({ scale }) => {
      const size = (1 + before.get() * (growth - 1)) * scale
      progress.set(Math.min(Math.max((size - 1) / (growth - 1), 0), 1))
    })
    .onEnd(({ velocity }) => {
      const isSpread = velocity === 0 ? progress.get() > 0.5 : velocity > 0
      progress.set(withTiming(isSpread ? 1 : 0))
    })
  const doubleTap = Gesture.Tap()
    .enabled(isEnabled)
    .numberOfTaps(2)
    .onEnd((_, isDone) => {
      if (isDone && onToggle) scheduleOnRN(onToggle)
    })
  return Gesture.Simultaneous(Gesture.Native(), pinch, doubleTap)
}
