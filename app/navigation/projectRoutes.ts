import type { NavigatorScreenParams } from '@react-navigation/core'

import type { ViewMode } from '@/services/planner/vocabulary'

/** A project, by its id or UUID in the app, or by the two aliases in a web link. */
export type ProjectAddress = {
  projectIDorUUID?: string | number
  userAlias?: string
  projectAlias?: string
  /** The page was opened by an invitation. */
  shareMode?: 'edit' | 'view'
}
export type ProjectDetails = ProjectAddress & {
  /** The planner opens as soon as the project has loaded. */
  directPlannerOpening?: boolean
  viewMode?: ViewMode
  levelIndex?: string | number
}
/** The project's page starts with what its stack was given; a link names that page inside. */
export type ProjectPage = ProjectDetails & Partial<NavigatorScreenParams<ProjectPageRoutes>>

type OfProject = { projectID: number }
type Room = OfProject & { levelIndex: number }
export type ProductKind = 'furnitures' | 'materials'
/** Photos and videos, or the drawings of the levels. */
type MediaMode = 'media' | 'plan2D'
/** `userToken` is a valid token of the platform, fetched for this picture. */
export type Thumbnail = { projectId: number; userToken: string; levelIndex?: number; width?: number; height?: number }
export type PostToWrite = {
  linkURL: string
  /** null for a project without a cover. */
  mediaURL: string | null
  title: string
  description: string
  type: 'media'
}
/** Ids are texts when they come from a link. */
export type ProjectMedias = { projectID: string | number; mediaID: string | number; mode?: MediaMode }

export type ProjectPageRoutes = {
  createDuplicateProject: { projectId: number }
  projectDetailsInner: ProjectDetails
  projectParameters: OfProject
  projectCollabInvitation: OfProject & { showManageCollabBT?: boolean }
  projectCollabDetails: OfProject & { intentUUID: string }
  projectParametersCoverSelection: OfProject
  projectGenerateThumbnail: Thumbnail
  projectParametersCollab: OfProject
  projectParametersCollabUsers: OfProject
  projectRooms: OfProject & { isRoomIntent?: boolean }
  projectSortedMedias: OfProject & { mode: MediaMode }
  projectMedias: ProjectMedias & { levelIndex?: number }
  threeSixtyScreen: { mediaURL: string }
  projectProducts: OfProject & { type: ProductKind }
  projectRoomProducts: Room & { roomID: string; type: ProductKind }
  projectRoomDetails: Room &
    ({ roomID: string; designIntentUUID?: undefined } | { designIntentUUID: string; roomID?: undefined })
  projectShareOptions: Room
  projectOptions: OfProject & { levelIndex?: number }
  tavioCreatePost: PostToWrite
}
