/*
 * Lists the projects that others share with the user, and passes a link to one of them on to its
 * details page. Both effects wait for the focus, so a tab in the background doesn't navigate. One
 * leaves for the user's own list when nothing is shared, the other uses up the route's params.
 */
import { type NavigationProp, type RouteProp, useIsFocused } from '@react-navigation/native'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'

import { testProp } from '@/components'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { container, type ProjectsRoutes } from '@/navigation/routes'

import { EmptyProjectList } from './EmptyProjectList'
import { ProjectListPage } from './ProjectListPage'
import { openProject } from './openProject'

type Props = { navigation: NavigationProp<ProjectsRoutes>; route: RouteProp<ProjectsRoutes, 'userSharedProjects'> }

/** Projects that others have shared with the user. A project is left on its own page, not here. */
export const UserSharedProjectsListScreen = observer(function UserSharedProjectsListScreen({
  navigation,
  route,
}: Props) {
  const { userSharedProjects, userSharedProjectsCount, fetchUserSharedProjects } = useProjectsStoreV2()
  const isFocused = useIsFocused()

  // Only an exact 0 sends the user away. Another value, such as undefined, keeps this screen open.
  useEffect(() => {
    if (isFocused && userSharedProjectsCount === 0) navigation.navigate('userProjectsList')
  }, [isFocused, userSharedProjectsCount, navigation])
  const { projectIDorUUID, editionMode } = route.params ?? {}
  useEffect(() => {
    // Taken up only with an id and one of the two modes; otherwise the params stay as they are.
    if (!isFocused || !projectIDorUUID || (editionMode !== 'edit' && editionMode !== 'view')) return
    // Cleared before leaving: with the params still there, coming back would give the focus again
    // and reopen the project.
    navigation.setParams({ projectIDorUUID: undefined, editionMode: undefined })
    container.navigate('projectDetails', { projectIDorUUID, shareMode: editionMode })
  }, [isFocused, projectIDorUUID, editionMode, navigation])
  return (
    <ProjectListPage
      {...testProp('userProjectsListScreen')}
      projects={userSharedProjects}
      projectsCount={userSharedProjectsCount}
      fetchProjectsList={fetchUserSharedProjects}
      onProjectItemPress={openProject}
      emptyFace={<EmptyProjectList onCreateProject={() => navigation.navigate('userProjectsList')} />}
    />
  )
})
