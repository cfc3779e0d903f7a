import { useEffect, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'

import { ASSISTANT_PLANNER_ENTRY_SEEN, FeatureHighlighter, useFeatureHighlight } from '@/components'
import { translate } from '@/i18n/translate'
import { MainColor } from '@/theme'

import { PlannerButton } from './buttons'

export interface PlannerAssistantButtonProps {
  /** An answer came while the panel was closed. */
  hasUnseenReply: boolean
  /** The panel grows out of this rectangle of the window. */
  onPress: (from: { x: number; y: number; width: number; height: number }) => void
}

export function PlannerAssistantButton({ hasUnseenReply, onPress }: PlannerAssistantButtonProps) {
  const box = useRef<View>(null)
  const { shouldHighlight, dismiss } = useFeatureHighlight(ASSISTANT_PLANNER_ENTRY_SEEN)
  const open = () => {
    dismiss()
    box.current?.measureInWindow((x, y, width, height) => onPress({ x, y, width, height }))
  }
  return (
    <View ref={box} collapsable={false}>
      <PlannerButton
        icon="chatbotAI"
        title={translate('plannerAssistant.panel.title')}
        testID="assistantBT"
        onPress={open}
      />
      {shouldHighlight && <FeatureHighlighter inset={2} />}
      {hasUnseenReply && <PulsingDot />}
    </View>
  )
}

function PulsingDot() {
  const scale = useSharedValue(0.8)
  useEffect(() => {
    scale.set(withRepeat(withTiming(1, { duration: 700 }), -1, true))
    return () => cancelAnimation(scale)
  }, [scale])
  const pulse = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }))
  return <Animated.View style={[styles.dot, pulse]} />
}

const styles = StyleSheet.create({
  dot: {
    position: 'absolute',
    top: -4,
    right: -4,
    width: 14,
    height: 14,
    borderRadius: 7,
    backgroundColor: MainColor,
    pointerEvents: 'none',
  },
})
