/*
 * Shows a heading, a button with the number of people, and a button for the project's
 * conversation. Which conversation button appears depends on whether a conversation exists and on
 * who is looking. Creating one goes through `useConversationCreation`, while opening one goes to
 * the chat route of the root navigator's container.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { NimoForwardButton, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { container } from '@/navigation/routes'
import { Analytics } from '@/services/analytics/Analytics'
import { Style, useThemedColors } from '@/theme'

import { useConversationCreation } from './useConversationCreation'

/**
 * Sent with the analytics events here and also given to the conversation hook, so that all of them
 * name the same page.
 */
const screen_name = 'collaborate_project_page'

interface Props {
  project: ProjectV2
  isMine: boolean
  openUsers: () => void
}

/** The people who work on a project, and the button for their conversation. */
export const CollaborationPeople = observer(function CollaborationPeople({ project, isMine, openUsers }: Props) {
  const colors = useThemedColors()
  const { isCreating, create } = useConversationCreation(project, screen_name)
  // The ID is compared with null further down. With null, the owner gets a button to create the
  // conversation and others get none. With any number, 0 included, everyone gets the button to
  // open it.
  const { activeCollaborators, conversationID } = project
  // One is added for the owner, who isn't among the collaborators: 3 active collaborators give
  // "(4)".
  const users = `${translate('project.collaboration.invitedUsers.title')} (${activeCollaborators.length + 1})`

  function openConversation(dm_uri: number) {
    Analytics()?.track('messages', { screen_name })
    // The project's ID goes along only for people who don't own it; the owner's chat gets null.
    container.navigate('tavioDM', { dm_uri, sharedProjectId: isMine ? null : project.id })
  }
  // While a conversation is being created, its button is disabled and shows that it is loading,
  // which keeps a second press from starting another.
  return (
    <View style={styles.people}>
      <TText category="h2" accessibilityRole="header" color={colors.text}>
        {translate('project.collaboration.pendingProposals.title')}
      </TText>
      <NimoForwardButton
        {...testProp('collaboratorsBT', users)}
        icon="collaborate"
        title={users}
        colors={colors}
        onPress={() => {
          Analytics()?.track('invited_users', { screen_name })
          openUsers()
        }}
      />
      {conversationID === null ? (
        isMine && (
          <NimoForwardButton
            {...testProp('createConversationBT', translate('project.collaboration.addConversation'))}
            icon="chat"
            title={translate('project.collaboration.addConversation')}
            disabled={isCreating}
            isLoading={isCreating}
            colors={colors}
            onPress={() => void create()}
          />
        )
      ) : (
        <NimoForwardButton
          {...testProp('conversationBT', translate('project.collaboration.messages'))}
          icon="chat"
          title={translate('project.collaboration.messages')}
          colors={colors}
          onPress={() => openConversation(conversationID)}
        />
      )}
    </View>
  )
})

const styles = StyleSheet.create({ people: { gap: Style.spacing.small.x6 } })
