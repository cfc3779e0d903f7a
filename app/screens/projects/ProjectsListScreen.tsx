/*
 * Frames the projects tab and picks the one face it shows. `Face` goes through its cases in order:
 * a project left on this device comes before the sign-in state, then the prompt for a user who
 * isn't signed in, then the tabs. Only while there are no counts do the connection and a failed
 * request decide between an error and the shimmer.
 */
import { observer } from 'mobx-react-lite'

import { ListError, NavigationBar, NetworkError, ScreenContainer } from '@/components'
import { translate } from '@/i18n/translate'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { useIsConnected } from '@/services/reachability'
import { useThemedColors } from '@/theme'

import { NotAuthenticatedProjects } from './NotAuthenticatedProjects'
import { ProjectTabs } from './ProjectTabs'
import { Shimmer } from './Shimmer'
import { BackgroundPushIntentWebview } from './legacy/BackgroundPushIntentWebview'
import { LegacyOfflineProjectScreen } from './legacy/LegacyOfflineProjectScreen'
import { useProjectCounts } from './useProjectCounts'

/** The third tab: the user's projects and those that others share with them. */
export function ProjectsListScreen() {
  const { backgroundPaperPanel } = useThemedColors()
  return (
    <ScreenContainer
      name="projectsListScreen"
      navBar={<NavigationBar title={translate('projectScreen.title')} />}
      style={{ backgroundColor: backgroundPaperPanel }}
    >
      <Face />
    </ScreenContainer>
  )
}

const Face = observer(function Face() {
  const { user, legacyOfflineProject } = useProjectsStoreV2()
  const isConnected = useIsConnected()
  const { isCounted, hasFailed, retry } = useProjectCounts()
  // The wrapper is needed: the screen inside takes its upload function from that context, and
  // outside it the call is rejected.
  if (legacyOfflineProject)
    return (
      <BackgroundPushIntentWebview>
        <LegacyOfflineProjectScreen legacyOfflineProject={legacyOfflineProject} />
      </BackgroundPushIntentWebview>
    )
  if (!user.isAuthenticated) return <NotAuthenticatedProjects />
  if (isCounted) return <ProjectTabs />
  // Compared with false, so that any other value, such as undefined, leads on to the shimmer or
  // the list error.
  if (isConnected === false) return <NetworkError />
  return hasFailed ? <ListError retry={retry} /> : <Shimmer />
})
