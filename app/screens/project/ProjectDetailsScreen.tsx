import { type NavigationProp, type RouteProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'

import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { Shimmer } from '@/screens/projects/Shimmer'

import { ProjectPage } from './ProjectPage'
import { useOpenedProject } from './useOpenedProject'

/** The page of a project: the user's own, one that they work on, or somebody else's. */
export const ProjectDetailsScreen = observer(function ProjectDetailsScreen({
  route: { params },
}: {
  route: RouteProp<ProjectPageRoutes, 'projectDetailsInner'>
}) {
  const navigation = useNavigation<NavigationProp<ProjectPageRoutes>>()
  const { project, role, giveUp } = useOpenedProject(params.projectIDorUUID, params.userAlias, params.projectAlias)

  // A link may have put another page of this stack below this one, which is removed.
  useEffect(() => {
    const state = navigation.getState()
    const routes = state.routes.filter(({ name }) => name === 'projectDetailsInner')
    if (state.routes.length > 1) navigation.reset({ ...state, index: 0, routes })
  }, [navigation])

  if (!project) return <Shimmer />
  return <ProjectPage key={project.id} project={project} role={role} entry={params} giveUp={giveUp} />
})
