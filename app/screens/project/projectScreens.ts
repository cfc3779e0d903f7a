import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { ProjectPageStack } from './ProjectPageStack'

export const projectScreens = {
  app: {
    projectDetails: ProjectPageStack,
    projectSharedDetails: ProjectPageStack,
    projectDetailsFromDeeplink: ProjectPageStack,
    projectSharedDetailsFromDeeplink: ProjectPageStack,
    projectDetailsFor3D: ProjectPageStack,
    projectDetailsFor3DFromDeeplink: ProjectPageStack,
  },
} satisfies FeatureScreens
