import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'

import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { useOpenedProject } from '@/screens/project/useOpenedProject'
import { Shimmer } from '@/screens/projects/Shimmer'

import { ProposalPage } from './ProposalPage'
import { tellDeleted } from './useProposalActions'

/** A room that a collaborator has drawn or changed for the owner of the project. */
export const ProjectCollabDetailsScreen = observer(function ProjectCollabDetailsScreen({
  route: { params },
  navigation,
}: {
  route: RouteProp<ProjectPageRoutes, 'projectCollabDetails'>
  navigation: NavigationProp<ProjectPageRoutes>
}) {
  const { project, role } = useOpenedProject(params.projectID)
  const proposal = project?.getRoomIntentFromUUID(params.intentUUID)
  const isGone = Boolean(project && !proposal)
  useEffect(() => {
    // Only while this screen is in front: after a deletion from here it is closing already.
    if (isGone && navigation.isFocused()) tellDeleted(navigation.goBack)
  }, [isGone, navigation])

  if (!project || !proposal) return <Shimmer />
  return <ProposalPage project={project} proposal={proposal} isOwner={role === 'owner'} goBack={navigation.goBack} />
})
