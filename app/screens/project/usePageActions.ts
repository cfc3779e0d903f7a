/*
 * Collects what the buttons of a project's page do, mostly tracking an event and then navigating.
 * The role decides where going back leads and goes into the entry to the plan. Opening the plan is
 * the one action with conditions: a connection, then at least one level.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { container } from '@/navigation/routes'
import { leaveFor } from '@/plannerHost/overPlanner'
import { useProjectActions } from '@/screens/projects/useProjectActions'
import { Analytics } from '@/services/analytics/Analytics'
import type { ViewMode } from '@/services/planner/vocabulary'
import { checkInternetConnection } from '@/services/reachability'

import { planEntry, type ProjectRole } from './planEntry'

const screen_name = 'project_page'
/**
 * There is no list for the role "other", so it has to be ruled out before a lookup by role.
 */
const lists = { owner: 'rvl://en/projects', collaborator: 'rvl://en/shared-projects' }

/** The actions of a project's page. */
export function usePageActions(project: ProjectV2, role: ProjectRole, levelIndex: number, viewMode?: ViewMode) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const notif = useNotif()
  const { duplicate, tellIsEmpty } = useProjectActions(screen_name)
  const { id: projectID } = project

  return {
    goBack() {
      Analytics()?.track('back_button', { screen_name })
      // Others return to the screen they came from; owners and collaborators leave for their own
      // list.
      if (role === 'other') navigation.goBack()
      else leaveFor(lists[role])
    },
    share() {
      Analytics()?.track('share_project', { screen_name })
      navigation.navigate('projectShareOptions', { projectID, levelIndex })
    },
    invite() {
      Analytics()?.track('share_and_collab', { screen_name: 'collaborate_project_page' })
      navigation.navigate('projectCollabInvitation', { projectID, showManageCollabBT: true })
    },
    // The inner name is the function from `useProjectActions`, not this property.
    duplicate: () => void duplicate(project),
    openCollaboration() {
      Analytics()?.track('share_and_collab', { screen_name })
      navigation.navigate('projectParametersCollab', { projectID })
    },
    openOptions: () => navigation.navigate('projectOptions', { projectID, levelIndex }),
    async openPlan() {
      if ((await checkInternetConnection()) !== true) return notif(MessageHelper.noNetworkError())
      // Tracked before the levels are checked, so attempts on an empty project count, but those
      // made offline don't.
      Analytics()?.track('project_openning', { screen_name, origin: role })
      if (!project.levels.length) return tellIsEmpty(project, () => leaveFor(lists.owner))
      const entry = planEntry(project, levelIndex, role)
      // The caller's view mode wins over that of the entry. It comes after the spread, as the
      // later property replaces the earlier.
      container.navigate('plannerContext', { ...entry, viewMode: viewMode ?? entry.viewMode })
    },
  }
}
