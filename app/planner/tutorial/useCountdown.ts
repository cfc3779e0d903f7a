import { useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'
import { cancelAnimation, Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'

import type { OnboardingStep } from '@/plannerHost/OnboardingStep'
import { useLiveRef } from '@/services/useLiveRef'

/**
 * Goes to the next step after a time, if the step doesn't wait for the user. The time stops while another screen is
 * open. Answers with the style of the bar that shows it.
 */
export function useCountdown(step: OnboardingStep, onNext: () => void) {
  const navigation = useNavigation()
  const next = useLiveRef(onNext)
  const left = useSharedValue(100)
  useEffect(() => {
    const ms = step.autoSkipDelay
    if (!ms) return
    left.set(withTiming(0, { duration: ms, easing: Easing.linear }))
    const timer = setTimeout(() => next.current(), ms)
    const stop = () => {
      clearTimeout(timer)
      cancelAnimation(left)
      left.set(100)
    }
    const forget = navigation.addListener('blur', stop)
    return () => {
      forget()
      stop()
    }
  }, [step, next, left, navigation])
  return useAnimatedStyle(() => ({ width: `${left.get()}%` }))
}
