import type { StackScreens } from '@/navigation/FeatureScreens'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { communityScreens } from '@/screens/community/communityScreens'
import { mediaScreens } from '@/screens/media/mediaScreens'

import { ProjectDetailsScreen } from './ProjectDetailsScreen'
import { ProjectRoomsScreen } from './ProjectRoomsScreen'
import { ProjectSortedMediasScreen } from './ProjectSortedMediasScreen'
import { ProductsRoomProductsScreen } from './products/ProductsRoomProductsScreen'
import { ProjectProductsScreen } from './products/ProjectProductsScreen'
import { ProjectRoomDetailsScreen } from './room/ProjectRoomDetailsScreen'

/**
 * A project's page and the screens that are opened from it, by their routes. How each one comes stands in
 * `navigation/presentation.ts`; controls that lead to a screen show as soon as it is named here.
 */
export const pageScreens: StackScreens<ProjectPageRoutes> = {
  projectDetailsInner: { component: ProjectDetailsScreen },
  projectRooms: { component: ProjectRoomsScreen },
  projectRoomDetails: { component: ProjectRoomDetailsScreen },
  projectSortedMedias: { component: ProjectSortedMediasScreen },
  projectProducts: { component: ProjectProductsScreen },
  projectRoomProducts: { component: ProductsRoomProductsScreen },
  ...mediaScreens.project,
  ...communityScreens.project,
}
