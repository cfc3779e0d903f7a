import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef } from 'react'
import { type NativeScrollEvent, ScrollView, StyleSheet } from 'react-native'

import { translate } from '@/i18n/translate'
import { PlannerAssistantMessageSourceValues } from '@/services/analytics/analyticsEvents'
import { GlobalStyles, Style } from '@/theme'

import { AssistantMessage } from './AssistantMessage'
import { UserBubble } from './Bubble'
import { ConversationInput } from './ConversationInput'
import { GreetingMessage } from './GreetingMessage'
import { ReasoningView } from './ReasoningView'
import { ToolView } from '../cards/ToolView'
import { FeedbackCard } from '../feedback/FeedbackCard'
import type { PlannerAssistant } from '../panel/PlannerAssistant'
import type { ConversationRow } from '../session/ConversationRow'

interface ConversationProps {
  assistant: PlannerAssistant
  /** The plan is loaded and can be changed. */
  isReady: boolean
}

/** What user and assistant say to each other, and what is done in between. */
export const AssistantConversationView = observer(function AssistantConversationView({
  assistant,
  isReady,
}: ConversationProps) {
  const { chat } = assistant
  return (
    <>
      <ScrollView
        {...useFollowedEnd(chat.messages.filter(({ kind }) => kind === 'user').length)}
        keyboardShouldPersistTaps="handled"
        style={GlobalStyles.flex}
        contentContainerStyle={styles.rows}
      >
        {chat.messages.map(row => (
          <Row key={row.id} row={row} assistant={assistant} isReady={isReady} />
        ))}
      </ScrollView>
      <ConversationInput
        draft={chat.draft}
        onChangeDraft={chat.setDraft}
        onSend={() => assistant.send(chat.draft)}
        onStop={assistant.stop}
        stopIntent={chat.stopIntent}
        isStreaming={chat.isStreaming}
        isReady={isReady}
      />
    </>
  )
})

const Row = observer(function Row({ row, assistant, isReady }: ConversationProps & { row: ConversationRow }) {
  const { chat } = assistant
  switch (row.kind) {
    case 'user':
      return <UserBubble text={row.text} />
    case 'reasoning':
      return <ReasoningView text={row.text} streaming={row.streaming} />
    case 'assistant':
      if (!row.greeting) return <AssistantMessage {...row} />
      return (
        <GreetingMessage
          text={row.text}
          error={row.error}
          revealed={chat.greetingRevealed}
          onRevealed={chat.markGreetingRevealed}
          chips={chat.starterChipsDismissed ? [] : translate('plannerAssistant.starters')}
          isReady={isReady}
          onChipPress={(text, starterChipIndex) =>
            assistant.send(text, { messageSource: PlannerAssistantMessageSourceValues.StarterChip, starterChipIndex })
          }
        />
      )
    case 'tool': {
      const { toolName, args, output, status, interaction, gate } = row
      return (
        <ToolView
          toolCall={{ toolName, args }}
          toolOutput={output === undefined ? undefined : { text: output }}
          status={status}
          interaction={interaction}
          gate={gate}
          onResolveInteraction={result => interaction && chat.resolveInteraction(interaction.id, result)}
        />
      )
    }
    case 'feedback':
      return (
        <FeedbackCard
          feedback={row.feedback}
          onChangeDraft={chat.feedback.change}
          onSubmit={chat.feedback.submit}
          onDismiss={chat.feedback.dismiss}
        />
      )
  }
})

const NEAR_END = 40

/** Scrolls along with new text while the user looks at the end, but not while they read further up. */
function useFollowedEnd(asked: number) {
  const view = useRef<ScrollView>(null)
  const isFollowing = useRef(true)
  const offset = useRef(0)
  const seenHeight = useRef(0)
  const contentHeight = useRef(0)
  // A user who sends a message is taken to its answer, wherever they were.
  useLayoutEffect(() => {
    isFollowing.current = true
  }, [asked])
  return {
    ref: view,
    scrollEventThrottle: 16,
    onScroll({ nativeEvent }: { nativeEvent: NativeScrollEvent }) {
      const { contentOffset, layoutMeasurement, contentSize } = nativeEvent
      const isAtEnd = contentOffset.y + layoutMeasurement.height >= contentSize.height - NEAR_END
      // When a card folds up and grows again, the view moves back before its new height is known. That isn't the user
      // scrolling.
      const isResizing = Math.abs(contentSize.height - contentHeight.current) > 1
      // While the view scrolls down by itself, the end may move further away: that isn't the user scrolling up either.
      if (isAtEnd || (contentOffset.y < offset.current && !isResizing)) isFollowing.current = isAtEnd
      offset.current = contentOffset.y
      seenHeight.current = layoutMeasurement.height
    },
    onContentSizeChange(_: number, height: number) {
      contentHeight.current = height
      // The same, when the new height is reported first.
      offset.current = Math.min(offset.current, Math.floor(height - seenHeight.current))
      if (isFollowing.current) view.current?.scrollToEnd({ animated: true })
    },
  }
}

const styles = StyleSheet.create({ rows: { padding: Style.spacing.medium.x8, gap: Style.spacing.small.x6 } })
