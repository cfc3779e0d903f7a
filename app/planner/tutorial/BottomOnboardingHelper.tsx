/*
 * Places the card of the current step near the bottom of the planner and connects it to the
 * countdown, which gets the same `onNext` as the card's button.
 */
import { StyleSheet } from 'react-native'
import Animated, { SlideInDown, SlideOutDown } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import type { OnboardingStep } from '@/plannerHost/OnboardingStep'

import { BottomOnboardingContent } from './BottomOnboardingContent'
import { useCountdown } from './useCountdown'

interface BottomOnboardingHelperProps {
  step: OnboardingStep
  onNext: () => void
  onClose: () => void
}

/** Shows a step above the planner's lower buttons. It leaves to the side, and the next one comes from below. */
export function BottomOnboardingHelper({ step, onNext, onClose }: BottomOnboardingHelperProps) {
  // The card sits 60 points above the safe area, so it also clears the system's bar at the bottom.
  const { bottom } = useSafeAreaInsets()
  const indicatorAnimatedStyle = useCountdown(step, onNext)
  // The card is keyed by the step's `trackingKey`. A new key replaces the card, which plays both
  // animations; two steps in a row with the same key would only swap the texts.
  return (
    <Animated.View
      entering={SlideInDown}
      exiting={SlideOutDown}
      pointerEvents="box-none"
      style={[styles.place, { bottom: bottom + 60 }]}
    >
      <BottomOnboardingContent
        key={step.trackingKey}
        {...step}
        indicatorAnimatedStyle={indicatorAnimatedStyle}
        onNext={onNext}
        onClose={onClose}
      />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  place: { position: 'absolute', left: 10, right: 10, alignItems: 'center' },
})
