/*
 * Shows one assistant message in a bubble: a thinking dot until the first text arrives, then the
 * text.
 */
import { TText } from '@/components'
import { useThemedColors } from '@/theme'

import { AssistantBubble } from './Bubble'
import { ErrorLine } from './ErrorLine'
import { ThinkingDot } from './ThinkingDot'
import type { ConversationRow } from '../session/ConversationRow'

type Message = Extract<ConversationRow, { kind: 'assistant' }>

export function AssistantMessage({ text, streaming, error }: Pick<Message, 'text' | 'streaming' | 'error'>) {
  const { text: color } = useThemedColors()
  // An error doesn't replace the text, so a partial answer stays readable above it. Once streaming
  // has ended, a message without text no longer shows the dot.
  return (
    <AssistantBubble>
      {!text && streaming ? (
        <ThinkingDot color={color} />
      ) : (
        <TText category="normal" color={color}>
          {text}
        </TText>
      )}
      {error && <ErrorLine code={error} />}
    </AssistantBubble>
  )
}
