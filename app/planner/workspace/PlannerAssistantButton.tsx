/*
 * Shows the assistant's button with two marks on top: a highlight until the feature has been
 * dismissed, and a dot for an unseen reply.
 */
import { useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import { ASSISTANT_PLANNER_ENTRY_SEEN, FeatureHighlighter, testProp, useFeatureHighlight } from '@/components'
import { translate } from '@/i18n/translate'
import { MainColor } from '@/theme'

import { PlannerButton } from './buttons'
import { AnimatedDot } from '../assistant/AnimatedDot'

export interface PlannerAssistantButtonProps {
  /** An answer came while the panel was closed. */
  hasUnseenReply: boolean
  /** Called with the button's place in the window, out of which the panel grows. */
  onPress: (from: { x: number; y: number; width: number; height: number }) => void
}

export function PlannerAssistantButton({ hasUnseenReply, onPress }: PlannerAssistantButtonProps) {
  const box = useRef<View>(null)
  const { shouldHighlight, dismiss } = useFeatureHighlight(ASSISTANT_PLANNER_ENTRY_SEEN)
  // Each press dismisses the highlight. The place arrives in a callback, so onPress runs a little
  // after the press and not at all if the view is gone.
  const open = () => {
    dismiss()
    box.current?.measureInWindow((x, y, width, height) => onPress({ x, y, width, height }))
  }
  // The outer view must stay a real native view to be measured, hence collapsable={false}.
  return (
    <View ref={box} collapsable={false}>
      <PlannerButton
        icon="chatbotAI"
        title={translate('plannerAssistant.panel.title')}
        testID="assistantBT"
        onPress={open}
      />
      {shouldHighlight && <FeatureHighlighter inset={2} />}
      {hasUnseenReply && <AnimatedDot {...testProp('assistantUnseenReply')} color={MainColor} style={styles.dot} />}
    </View>
  )
}

/**
 * The dot juts out 4 beyond the button's corner and lets touches through, so a press on it still
 * reaches the button.
 */
const styles = StyleSheet.create({
  dot: {
    position: 'absolute',
    top: -4,
    right: -4,
    width: 14,
    height: 14,
    borderRadius: 7,
    pointerEvents: 'none',
  },
})
