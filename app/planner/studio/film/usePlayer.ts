import { useEffect, useState } from 'react'
import { useAnimatedReaction, useFrameCallback, useSharedValue, withTiming } from 'react-native-reanimated'
import { scheduleOnRN } from 'react-native-worklets'

import { usePlannerServices } from '@/plannerHost/plannerContext'

/** Plays the camera's path in the planner: at every time (ms) the camera stands where it stood then. */
export function usePlayer(totalTime: number | undefined) {
  const { run } = usePlannerServices()
  const replayTime = useSharedValue(0)
  const isReplaying = useSharedValue(false)
  const [isPlaying, setPlaying] = useState(false)

  // A new path is rewound to its beginning, which the user sees.
  useEffect(() => {
    if (!totalTime) return
    replayTime.set(totalTime)
    replayTime.set(withTiming(0))
  }, [totalTime, replayTime])

  const show = (ms: number) => run('updatePlayer', ms, true)
  useAnimatedReaction(
    () => replayTime.get(),
    (time, before) => {
      // Without a path there is nothing to show.
      if (!totalTime || time === before) return
      scheduleOnRN(show, Math.round(time))
      if (time === totalTime) isReplaying.set(false)
    },
  )

  const clock = useFrameCallback(({ timeSincePreviousFrame }) => {
    // Whoever stops the film may already be moving it elsewhere when the clock hears of it.
    if (!isReplaying.get()) return
    replayTime.set(Math.min(replayTime.get() + (timeSincePreviousFrame ?? 0), totalTime ?? 0))
  }, false)
  const follow = (isNow: boolean) => {
    setPlaying(isNow)
    clock.setActive(isNow)
  }
  useAnimatedReaction(
    () => isReplaying.get(),
    (isNow, was) => {
      if (isNow !== (was ?? false)) scheduleOnRN(follow, isNow)
    },
  )

  return {
    replayTime,
    /** Set to false by whoever moves the time. */
    isReplaying,
    isPlaying,
    toggleReplaying() {
      if (!totalTime) return
      if (!isPlaying && replayTime.get() >= totalTime) replayTime.set(0)
      isReplaying.set(!isPlaying)
    },
  }
}
export type Player = ReturnType<typeof usePlayer>
