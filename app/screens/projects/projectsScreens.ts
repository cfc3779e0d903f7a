/*
 * Registers the projects list as the screen of the app's `Projects` route.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { ProjectsListScreen } from './ProjectsListScreen'

export const projectsScreens = { app: { Projects: ProjectsListScreen } } satisfies FeatureScreens
