/*
 * Shows the panel's title with a button that closes the panel and, once the chat can be reset, one
 * that starts a new conversation. Both buttons call the assistant, not the chat, so that the
 * action is also tracked.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { NimoAppIconButton, TText, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, useThemedColors } from '@/theme'

import type { PlannerAssistant } from './PlannerAssistant'

export const PanelHeader = observer(function PanelHeader({ assistant }: { assistant: PlannerAssistant }) {
  const colors = useThemedColors()
  // The two flags work differently: canReset decides whether the button is there at all, while
  // isStreaming only disables it until the answer has ended.
  const { canReset, isStreaming } = assistant.chat
  return (
    <View style={styles.header}>
      <TText category="h3" color={colors.text} style={styles.title}>
        {translate('plannerAssistant.panel.title')}
      </TText>
      {canReset && (
        <NimoAppIconButton
          {...testProp('assistantNewConversationBT', translate('spoken.newConversation'))}
          icon="newChat"
          size="planner"
          colors={colors}
          disabled={isStreaming}
          onPress={assistant.newConversation}
        />
      )}
      <NimoAppIconButton
        {...testProp('assistantCloseBT', translate('common.close'))}
        icon="close"
        size="planner"
        colors={colors}
        onPress={assistant.close}
      />
    </View>
  )
})

/**
 * The title takes up the free width, which keeps the close button at the right edge with or
 * without the other one.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Style.spacing.small.x2,
    paddingHorizontal: Style.spacing.medium.x8,
    paddingTop: Style.spacing.medium.x8,
    paddingBottom: Style.spacing.small.x6,
  },
  title: { flex: 1 },
})
