import type { StackScreens } from '@/navigation/FeatureScreens'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import { communityScreens } from '@/screens/community/communityScreens'
import { mediaScreens } from '@/screens/media/mediaScreens'

import { ProjectDetailsScreen } from './ProjectDetailsScreen'
import { ProjectRoomsScreen } from './ProjectRoomsScreen'
import { ProjectSortedMediasScreen } from './ProjectSortedMediasScreen'
import { GenerateThumbnailScreen } from './cover/GenerateThumbnailScreen'
import { ProjectParametersCoverSelectionScreen } from './cover/ProjectParametersCoverSelectionScreen'
import { CreateDuplicateProjectScreen } from './duplication/CreateDuplicateProjectScreen'
import { ProjectOption } from './options/ProjectOption'
import { ShareProjectBottomSheet } from './options/ShareProjectBottomSheet'
import { ProductsRoomProductsScreen } from './products/ProductsRoomProductsScreen'
import { ProjectProductsScreen } from './products/ProjectProductsScreen'
import { proposalScreens } from './proposals/proposalScreens'
import { ProjectRoomDetailsScreen } from './room/ProjectRoomDetailsScreen'
import { ProjectParametersScreen } from './settings/ProjectParametersScreen'
import { ProjectCollabInvitationScreen } from './share/ProjectCollabInvitationScreen'

/**
 * A project's page and the screens that are opened from it, by their routes. How each one comes stands in
 * `navigation/presentation.ts`.
 */
export const pageScreens: StackScreens<ProjectPageRoutes> = {
  projectDetailsInner: { component: ProjectDetailsScreen },
  projectOptions: { component: ProjectOption },
  projectShareOptions: { component: ShareProjectBottomSheet },
  projectParameters: { component: ProjectParametersScreen },
  projectParametersCoverSelection: { component: ProjectParametersCoverSelectionScreen },
  projectGenerateThumbnail: { component: GenerateThumbnailScreen },
  projectCollabInvitation: { component: ProjectCollabInvitationScreen },
  createDuplicateProject: { component: CreateDuplicateProjectScreen },
  projectRooms: { component: ProjectRoomsScreen },
  projectRoomDetails: { component: ProjectRoomDetailsScreen },
  projectSortedMedias: { component: ProjectSortedMediasScreen },
  projectProducts: { component: ProjectProductsScreen },
  projectRoomProducts: { component: ProductsRoomProductsScreen },
  ...proposalScreens.project,
  ...mediaScreens.project,
  ...communityScreens.project,
}
