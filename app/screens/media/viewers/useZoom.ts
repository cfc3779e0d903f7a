import { useCallback, useEffect, useState } from 'react'
import type { LayoutChangeEvent } from 'react-native'
import { Gesture } from 'react-native-gesture-handler'
import { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

interface Options {
  isEnabled: boolean
  /** The largest scale of a pinch or a double tap. */
  maxScale: number
  onTap?: () => void
}

const SMALLEST = 0.6
const DOUBLE_TAP_SCALE = 5
/** A pinch that ends inwards faster than this brings the picture back to its normal size. */
const FLUNG_BACK = -3
/** A finger that moves less is tapping. One that moves on drags the picture, before the page under it would turn. */
const STILL = 8
/** Both taps of a double tap lie this near: phones measure from the first one. */
const DOUBLE_TAP_REACH = 60

/** Enlarges the content of a frame with two fingers or a double tap, and moves it with one finger. */
export function useZoom({ isEnabled, maxScale, onTap }: Options) {
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 })
  const [isMovable, setMovable] = useState(false)
  const scale = useSharedValue(1)
  const focalX = useSharedValue(0)
  const focalY = useSharedValue(0)
  const x = useSharedValue(0)
  const y = useSharedValue(0)
  /** The size of the content before it is enlarged. */
  const own = useSharedValue({ width: 0, height: 0 })
  const originX = width / 2
  const originY = height / 2

  const onLayout = useCallback(
    ({ nativeEvent: { layout } }: LayoutChangeEvent) => setSize({ width: layout.width, height: layout.height }),
    [],
  )
  const onContentLayout = useCallback(
    ({ nativeEvent: { layout } }: LayoutChangeEvent) => own.set({ width: layout.width, height: layout.height }),
    [own],
  )
  const reset = useCallback(() => {
    scale.set(1)
    for (const value of [focalX, focalY, x, y]) value.set(0)
    setMovable(false)
  }, [scale, focalX, focalY, x, y])
  useEffect(reset, [reset, width, height])

  const goBack = (velocity = 0) => {
    'worklet'
    const to = (value: number, onEnd?: () => void) => {
      'worklet'
      return velocity
        ? withSpring(value, { velocity, stiffness: 60, overshootClamping: false }, onEnd)
        : withTiming(value, undefined, onEnd)
    }
    x.set(to(0))
    y.set(to(0))
    scale.set(
      to(1, () => {
        'worklet'
        scheduleOnRN(reset)
      }),
    )
  }
  /** Brings the content to rest without gaps at its sides. If it is smaller than the frame, it is centred. */
  const settle = () => {
    'worklet'
    const gap = (size: number, room: number, focal: number, moved: number) => {
      'worklet'
      const enlarged = size * scale.get()
      const start = (room - enlarged) / 2 + (room / 2 - focal) * (scale.get() - 1) + moved
      if (enlarged < room) return start - (room - enlarged) / 2
      return Math.max(start, 0) + Math.min(start + enlarged - room, 0)
    }
    x.set(withTiming(x.get() - gap(own.get().width, width, focalX.get(), x.get())))
    y.set(withTiming(y.get() - gap(own.get().height, height, focalY.get(), y.get())))
  }

  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .maxDistance(DOUBLE_TAP_REACH)
    .enabled(isEnabled)
    .onEnd((touch, isDone) => {
      if (!isDone) return
      if (scale.get() > 1) return goBack()
      const isWide = width > height
      // In an upright frame, a picture as wide as the frame is enlarged until it fills the height.
      const wanted = isWide ? DOUBLE_TAP_SCALE : height / (own.get().height * scale.get())
      focalX.set(touch.x)
      focalY.set(isWide ? touch.y : originY)
      scale.set(
        withTiming(Math.min(wanted, maxScale), undefined, () => {
          'worklet'
          scheduleOnRN(setMovable, true)
        }),
      )
    })
  const tap = Gesture.Tap()
    .maxDistance(STILL)
    .enabled(isEnabled && onTap !== undefined)
    .onEnd((_, isDone) => {
      if (isDone && onTap) scheduleOnRN(onTap)
    })
  const pan = Gesture.Pan()
    .minDistance(STILL)
    .maxPointers(2)
    .enabled(isMovable)
    .onChange(({ changeX, changeY }) => {
      if (scale.get() <= 1) return
      x.set(x.get() + changeX)
      y.set(y.get() + changeY)
    })
    .onEnd(settle)
  const pinch = Gesture.Pinch()
    .onStart(touch => {
      focalX.set(focalX.get() - (focalX.get() - touch.focalX) / scale.get())
      focalY.set(focalY.get() - (focalY.get() - touch.focalY) / scale.get())
    })
    .onChange(({ scaleChange }) => scale.set(Math.min(Math.max(scale.get() * scaleChange, SMALLEST), maxScale)))
    .onEnd(({ velocity }) => {
      if (scale.get() > 1 && velocity < FLUNG_BACK) return goBack(velocity)
      if (scale.get() < 1) return goBack()
      scheduleOnRN(setMovable, scale.get() > 1)
      settle()
    })

  const style = useAnimatedStyle(() => ({
    transform: [
      { translateX: focalX.get() - originX },
      { translateY: focalY.get() - originY },
      { scale: scale.get() },
      { translateX: originX - focalX.get() },
      { translateY: originY - focalY.get() },
      { translateX: x.get() / scale.get() },
      { translateY: y.get() / scale.get() },
    ],
  }))
  const gesture = Gesture.Race(Gesture.Exclusive(doubleTap, tap), Gesture.Simultaneous(pan, pinch))
  return { onLayout, onContentLayout, gesture, style }
}
