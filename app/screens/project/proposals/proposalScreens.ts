/*
 * Ties three routes of a project to their screens; the keys must be the names that other screens
 * navigate to, such as projectCollabDetails.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { ProjectCollabDetailsScreen } from './ProjectCollabDetailsScreen'
import { ProjectCollaborateUsersScreen } from './ProjectCollaborateUsersScreen'
import { ProjectParametersCollabScreen } from './ProjectParametersCollabScreen'

export const proposalScreens = {
  project: {
    projectParametersCollab: { component: ProjectParametersCollabScreen },
    projectParametersCollabUsers: { component: ProjectCollaborateUsersScreen },
    projectCollabDetails: { component: ProjectCollabDetailsScreen },
  },
} satisfies FeatureScreens
