/*
 * Maps the project routes of the app's navigator to their components. Seven of them open the same
 * `ProjectPageStack`, while the thumbnail and picture products screens stand alone. `satisfies`
 * checks the map but keeps its exact keys and types.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { ProjectPageStack } from './ProjectPageStack'
import { GenerateThumbnailScreen } from './cover/GenerateThumbnailScreen'
import { ProductsOverviewContainer } from './products/ProductsOverviewContainer'

export const projectScreens = {
  app: {
    projectDetails: ProjectPageStack,
    projectSharedDetails: ProjectPageStack,
    projectDetailsFromDeeplink: ProjectPageStack,
    projectSharedDetailsFromDeeplink: ProjectPageStack,
    projectDetailsFor3D: ProjectPageStack,
    projectDetailsFor3DFromDeeplink: ProjectPageStack,
    duplicateProject: ProjectPageStack,
    generateThumbnail: GenerateThumbnailScreen,
    mediaProductsOverview: ProductsOverviewContainer,
  },
} satisfies FeatureScreens
