/*
 * Gives the list of a project's people its actions. Inviting goes straight to its page, while
 * removing somebody and leaving both pass through the same question first. Without a project they
 * still record the press, but change nothing.
 */
import { type NavigationProp, StackActions, useNavigation } from '@react-navigation/core'

import { translate, translateWithVars } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { ProjectCollaborator } from '@/models/projects/people'
import { useUserStore } from '@/models/stores'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { alert } from '@/platform/alert'
import { Analytics } from '@/services/analytics/Analytics'

const screen_name = 'invited_user_page'

/**
 * Invites people to a project, removes them, or lets the user leave. A failure is silent: the list goes on showing who
 * takes part.
 */
export function useUsersActions(project: ProjectV2 | null) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const { id: userId } = useUserStore()
  return {
    invite() {
      Analytics()?.track('share_and_collab', { screen_name })
      if (project) navigation.navigate('projectCollabInvitation', { projectID: project.id })
    },
    remove(collaborator: ProjectCollaborator) {
      // Recorded when the button is pressed, so a question that is then cancelled counts as well.
      Analytics()?.track('delete_user', { screen_name })
      askToDelete(
        translateWithVars('project.collaboration.invited.removeUser', { user: collaborator.name ?? '' }),
        () => void project?.removeCollaborator(collaborator).catch(() => {}),
      )
    },
    // Only success closes the pages, back to the first of the stack, so that none of the project
    // the user has left stays open. A failure is swallowed and the user remains where they are.
    leave() {
      Analytics()?.track('leave_project', { screen_name })
      askToDelete(translate('project.collaboration.invited.remove'), () => {
        if (project && userId)
          void project.removeMeToSharedProject(userId).then(
            () => navigation.dispatch(StackActions.popToTop()),
            () => {},
          )
      })
    },
  }
}

/**
 * Runs act only from the delete button; cancelling has no handler.
 */
const askToDelete = (message: string, act: () => void) =>
  alert(
    translate('button.delete'),
    message,
    [
      { text: translate('common.cancel'), style: 'cancel' },
      { text: translate('button.delete'), style: 'destructive', onPress: act },
    ],
    { cancelable: true },
  )
