/*
 * Collects the owner's message and passes it to the planner's page with 'refuseRoomIntent'. The
 * planner closes once that call has succeeded. If it fails, the kind of failure decides between
 * closing and telling the owner why.
 */
import type { NavigationProp } from '@react-navigation/core'

import { testProp, TextInput } from '@/components'
import { translate } from '@/i18n/translate'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { Logger } from '@/services/Logger'

import { CommentScreen } from './CommentScreen'
import { isGone, tellUndecided } from './tellUndecided'
import { useComment } from './useComment'
import { useSending } from './useSending'

/**
 * Used twice: as the field's own maxLength, and in change, which also has to cope with a text that
 * is already longer.
 */
const LONGEST_MESSAGE = 200

/** Asks the owner of a project why they refuse a proposal. */
export function CommentReviewChangesSC({ navigation }: { navigation: NavigationProp<PlannerRoutes> }) {
  const { runAndWait, exit } = usePlannerServices()
  const [message, setMessage] = useComment()
  const [isSending, send] = useSending(async () => {
    try {
      // The wait matters: exit must not run before the refusal has gone through, and a rejected
      // call has to land in the catch below.
      await runAndWait('refuseRoomIntent', message)
      exit()
    } catch (failure) {
      Logger.devLog('Failed to refuseRoomIntent', failure)
      // A deleted proposal can no longer be refused, so the planner closes. After any other
      // failure the screen stays open with its message, ready for another try.
      if (isGone(failure)) exit()
      else tellUndecided(failure)
    }
  })
  // A comment that is already too long can only be shortened.
  const change = (text: string) => {
    // With 200 characters, a change to 201 is dropped. With 230, a change to 229 is taken although
    // it is still over the limit, and one to 230 or 231 is dropped. Without the second condition,
    // such a text could not be cut down step by step.
    if (text.length <= LONGEST_MESSAGE || text.length < message.length) setMessage(text)
  }
  return (
    <CommentScreen
      name="commentReviewChangesScreen"
      title={translate('planner.shareAndCollab.reviewChanges.title')}
      goBack={navigation.goBack}
      send={{
        title: translate('planner.shareAndCollab.reviewChanges.send'),
        isSending,
        disabled: !message.trim(),
        onPress: send,
      }}
    >
      <TextInput
        {...testProp('messageInput', translate('planner.shareAndCollab.reviewChanges.titleInputLabel'))}
        title={translate('planner.shareAndCollab.reviewChanges.titleInputLabel')}
        value={message}
        onChangeText={change}
        maxLength={LONGEST_MESSAGE}
        multiline
        autoCapitalize="sentences"
        autoFocus
        editable={!isSending}
      />
    </CommentScreen>
  )
}
