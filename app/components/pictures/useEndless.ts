import { type RefObject, useLayoutEffect, useRef, useState } from 'react'
import type { View } from 'react-native'
import {
  cancelAnimation,
  type EasingFunction,
  type SharedValue,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'

import { followSight } from '@/platform/sight'

interface Cycle {
  from?: number
  to: number
  /** Length of a cycle in ms. */
  duration: number
  easing?: EasingFunction
  /** Whether it runs back and forth. */
  reverse?: boolean
  delay?: number
}

/** A value that runs through the same cycle for as long as the view with the ref is seen: at rest, a screen costs nothing. */
export function useEndless({
  from = 0,
  to,
  duration,
  easing,
  reverse = false,
  delay = 0,
}: Cycle): [SharedValue<number>, RefObject<View | null>] {
  const progress = useSharedValue(from)
  const [view, isSeen] = useIsSeen()
  // A layout effect, as only these end when a screen is frozen, for example below the planner.
  useLayoutEffect(() => {
    if (!isSeen) return
    progress.set(from)
    progress.set(withDelay(delay, withRepeat(withTiming(to, { duration, ...(easing && { easing }) }), -1, reverse)))
    return () => cancelAnimation(progress)
  }, [isSeen, progress, from, to, duration, easing, reverse, delay])
  return [progress, view]
}

/** Whether the view with this ref is in sight. */
export function useIsSeen(): [RefObject<View | null>, boolean] {
  const view = useRef<View>(null)
  const [isSeen, setSeen] = useState(false)
  useLayoutEffect(() => followSight(view.current, setSeen), [])
  return [view, isSeen]
}
