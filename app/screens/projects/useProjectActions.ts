/*
 * Gathers what users can do with projects from the list or a project's page: open, create,
 * duplicate and delete. Creating and duplicating first pass `isReady`, which explains a missing
 * connection or sign-in itself, so callers just stop when it answers false. Deleting passes
 * through a dialog, and its progress is kept on the project as `isDeleting`. `screen_name` only
 * tells the analytics where duplicating or deleting was asked for.
 */
import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { translate } from '@/i18n/translate'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { useSendEvent } from '@/models/useSendEvent'
import { container } from '@/navigation/routes'
import { useRootReseter } from '@/navigation/useRootReseter'
import { alert, type Choice } from '@/platform/alert'
import { Analytics } from '@/services/analytics/Analytics'
import { AnalyticsEventNames, ProjectCreateEntryPointValues } from '@/services/analytics/analyticsEvents'
import { handleError } from '@/services/api/handleError'
import { checkInternetConnection } from '@/services/reachability'

import { openProject } from './openProject'

/** The user's actions for projects. */
export function useProjectActions(screen_name: 'my_project_list' | 'project_page' = 'my_project_list') {
  const store = useProjectsStoreV2()
  const notif = useNotif()
  const resetRoot = useRootReseter()
  const sendEvent = useSendEvent()

  /** Whether the user is online and signed in. If not, they are told what is missing. */
  async function isReady(): Promise<boolean> {
    // The connection comes first, so users who are both offline and signed out are told only about
    // the network.
    if ((await checkInternetConnection()) !== true) {
      notif(MessageHelper.noNetworkError())
      return false
    }
    if (store.user.isAuthenticated) return true
    alert(
      translate('errors.notConnected.title'),
      translate('errors.notConnected.desc'),
      [
        {
          text: translate('errors.notConnected.button'),
          onPress: () => resetRoot({ removeModals: true, tabsToReset: ['Projects'], selectedTab: 'Profile' }),
        },
        { text: translate('common.close'), style: 'cancel' },
      ],
      { cancelable: false },
    )
    return false
  }

  async function create(entry_point: string = ProjectCreateEntryPointValues.MyProjectsFab): Promise<void> {
    // Tracked before the checks, so attempts made offline or signed out count too. The event below
    // is sent only once they have passed.
    Analytics()?.track('project_creation', { origin: 'projects_list' })
    if (!(await isReady())) return
    sendEvent(AnalyticsEventNames.ProjectCreateClicked1, { entry_point })
    container.navigate('createProjectFrom')
  }

  async function duplicate(project: ProjectV2): Promise<void> {
    Analytics()?.track('duplicate_project', { screen_name })
    // Someone else's private project is refused at once, before the connection or the sign-in is
    // checked.
    if (project.private && !project.isOwner(store.user.id))
      return handleError({
        title: translate('projectScreen.private.title'),
        message: translate('projectScreen.private.msg'),
      })
    if (await canDuplicate(project)) container.navigate('duplicateProject', { projectId: project.id })
  }
  /** Whether the project can be copied. If not, the user is told why. */
  async function canDuplicate({ hasPlaces }: ProjectV2): Promise<boolean> {
    if (!(await isReady())) return false
    // Checked after `isReady`, so the message about an empty project is shown only to users who
    // could otherwise copy it.
    if (hasPlaces) return true
    alert(
      translate('common.warning'),
      translate('duplicateProject.emptyProjectMessage'),
      [{ text: translate('common.ok') }],
      { cancelable: true },
    )
    return false
  }

  async function remove(project: ProjectV2): Promise<void> {
    // The flag is set on the project rather than in this hook, so it is there for whatever shows
    // that project.
    const setDeleting = (isDeleting: boolean) => project.change(() => (project.isDeleting = isDeleting))
    setDeleting(true)
    try {
      // On success the flag stays set, as the project is gone for this user. A falsy answer and a
      // thrown error are both reported, then reach the last line, which clears the flag so that
      // the project can be used again.
      if (await store.deleteUserProject(project.id)) return
      handleError()
    } catch (message) {
      handleError({ message })
    }
    setDeleting(false)
  }
  function askToRemove(project: ProjectV2): void {
    Analytics()?.track('delete_project', { screen_name })
    confirmRemoval(project)
  }
  /** Asks before a project is deleted or left. `leave` closes the screen that shows it. */
  function confirmRemoval(project: ProjectV2, leave?: () => void): void {
    // Owners and other users read different texts, but both confirm the same `remove`.
    alert(
      translate('projectScreen.deleteTitle'),
      translate(project.isOwner(store.user.id) ? 'projectScreen.deleteMsg' : 'projectScreen.deleteMsgForSharedProject'),
      [
        {
          text: translate('common.ok'),
          onPress: () => {
            // The screen is closed before the deletion starts, so it doesn't go on showing a
            // project that is being removed.
            leave?.()
            void remove(project)
          },
        },
        { text: translate('common.cancel'), style: 'cancel' },
      ],
      { cancelable: true },
    )
  }

  /** Tells that the project has no plan to open, and lets the owner delete it. */
  function tellIsEmpty(project: ProjectV2, leave?: () => void): void {
    const removal: Choice = {
      text: translate('project.parametersDrawer.removeProject'),
      style: 'destructive',
      onPress: () => {
        leave?.()
        void remove(project)
      },
    }
    // For users who don't own the project the spread adds nothing, which leaves them with the
    // cancel button alone.
    alert(
      translate('project.empty.title'),
      translate('project.empty.message'),
      [...(project.isOwner(store.user.id) ? [removal] : []), { text: translate('common.cancel'), style: 'cancel' }],
      { cancelable: true },
    )
  }
  return {
    // One level is enough to open a project. With none, the message appears instead, without
    // `leave`, as no screen of the project was opened.
    open: (project: ProjectV2) => (project.levels.length ? openProject(project) : tellIsEmpty(project)),
    tellIsEmpty,
    askToRemove,
    confirmRemoval,
    canDuplicate,
    duplicate,
    create,
  }
}
