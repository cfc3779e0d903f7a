/*
 * Computes the sheet's resting rectangle and the animated styles that lead to it. A single
 * progress value drives the sheet, its content and the backdrop, so they can't drift apart. It
 * also tells the caller how long the sheet must stay mounted, which is longer than it is visible.
 */
import { useEffect, useState } from 'react'
import { useWindowDimensions } from 'react-native'
import {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { device } from '@/platform/device'

import type { Rectangle } from '../AssistantVisit'

const OPENING_MS = 280
const CLOSING_MS = 240
const PHONE_SHARE = 0.85
const TABLET_SHARE = 0.4

export type SheetMotion = ReturnType<typeof useSheetMotion>

/** The sheet's place, and its way there from the rectangle that it grows out of. */
export function useSheetMotion(isVisible: boolean, origin: Rectangle | null) {
  const { width, height } = useWindowDimensions()
  // On a phone of 400 by 800 the sheet starts at top 120 and is 680 high; on a tablet 1000 wide it
  // starts at left 600 and is 400 wide.
  const target = device.isTablet
    ? { left: width * (1 - TABLET_SHARE), top: 0, width: width * TABLET_SHARE, height }
    : { left: 0, top: height * (1 - PHONE_SHARE), width, height: height * PHONE_SHARE }
  const { progress, isThere } = useProgress(isVisible)

  const sheet = useAnimatedStyle(() => {
    const shown = progress.get()
    // Without a rectangle to grow from, the sheet only fades in its place.
    if (!origin) return { opacity: shown, transform: [] }
    // Both the middle and the size change between those of the button and those of the sheet.
    const between = (from: number, to: number) => from + (to - from) * shown
    // Scaling works around the middle, so the offsets are measured between middles. A button with
    // its middle at x 325 and a sheet with its middle at 200 start 125 apart; at half progress
    // 62.5 are left.
    return {
      opacity: interpolate(shown, [0, 0.15], [0, 1], Extrapolation.CLAMP),
      transform: [
        { translateX: between(origin.x + origin.width / 2 - target.left - target.width / 2, 0) },
        { translateY: between(origin.y + origin.height / 2 - target.top - target.height / 2, 0) },
        { scaleX: between(origin.width / target.width, 1) },
        { scaleY: between(origin.height / target.height, 1) },
      ],
    }
  })
  // Stays invisible up to progress 0.6, while the scaling distorts it most; at 0.8 it is half
  // opaque.
  const content = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0.6, 1], [0, 1], Extrapolation.CLAMP),
  }))
  const backdrop = useAnimatedStyle(() => ({ opacity: progress.get() }))
  return { target, isThere, sheet, content, backdrop }
}

/** The progress from 0, hidden, to 1. A hidden sheet isn't drawn at all. */
function useProgress(isVisible: boolean): { progress: SharedValue<number>; isThere: boolean } {
  const progress = useSharedValue(0)
  const [isThere, setThere] = useState(isVisible)
  // Set during rendering, so the sheet is mounted without waiting for the effect below.
  if (isVisible && !isThere) setThere(true)
  useEffect(() => {
    progress.set(
      isVisible
        ? withTiming(1, { duration: OPENING_MS })
        : withTiming(0, { duration: CLOSING_MS }, isOver => {
            // Reopening during the closing animation interrupts it; isOver is then false and the
            // sheet stays mounted. The callback runs on the UI thread, so the state change has to
            // be scheduled on the JavaScript thread.
            if (isOver) scheduleOnRN(setThere, false)
          }),
    )
  }, [isVisible, progress])
  return { progress, isThere }
}
