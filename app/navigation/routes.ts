import { createNavigationContainerRef, type NavigatorScreenParams } from '@react-navigation/core'

import type { PlannerEntry } from '@/services/planner/plannerEntry'
import type { ReleaseNotes } from '@/services/release/appUpdate'

/** How a project is named by whoever opens it: by id or UUID in the app, by two aliases in a web link. */
export type ProjectAddress = {
  projectIDorUUID?: string | number
  userAlias?: string
  projectAlias?: string
  shareMode?: 'edit' | 'view'
}
type ProjectPage = NavigatorScreenParams<{ projectDetailsInner: ProjectAddress }> & ProjectAddress
type ProjectPage3D = ProjectPage & { directPlannerOpening?: boolean; viewMode?: number; levelIndex?: string | number }
type ProductSheet = { productID: string; isUserProduct?: boolean; imageURL?: string }
type MediaPage = {
  mediaWebParams?: string
  imageURL?: string
  projectID?: string
  mediaID?: string | number
  plannerMode?: boolean
  userAlias?: string
  projectAlias?: string
}

export type CatalogRoutes = {
  catalogContainer: NavigatorScreenParams<{ searchInput: undefined; catalogCommunityContent: undefined }> | undefined
  brandContainer: { brandId: string }
}
export type ProjectsRoutes = { userProjectsList: { create?: string } | undefined; userSharedProjects: undefined }
export type CollectionsRoutes = { myCollections: undefined; collectionDetails: { id: string } }
export type ProfileRoutes = {
  myAccount: undefined
  unitSettings: undefined
  displayModeSettings: undefined
  notifsSettings: undefined
  latestNews: { releaseNotes?: ReleaseNotes } | undefined
  deleteAccount: undefined
  licenses: undefined
  licenseDetail: { libraryName: string }
}
/** `signIn` is the number of a sign-in that waits: its tokens are no route parameters. */
export type ProfileToComplete = { signIn: number; hasSetConsent: boolean; country?: string; inPlanner?: boolean }
export type DeletionRoutes = { tellUsWhy: undefined; confirmDeletion: { reasonKey: DeletionReason; comment?: string } }
export type DeletionReason = 'duplicate_account' | 'many_emails' | 'any_value' | 'privacy_concern' | 'other'
type Versions = { version: string; minVersion: string; latestVersion: string; releaseNotes?: ReleaseNotes }
export type CommunityRoutes = { tavioCommunity: { uri?: string } | undefined; tavioCommunityNotif: { url: string } }

export type TabRoutes = {
  Inspiration: undefined
  Products: NavigatorScreenParams<CatalogRoutes> | undefined
  Projects: NavigatorScreenParams<ProjectsRoutes> | undefined
  Collections: NavigatorScreenParams<CollectionsRoutes> | undefined
  Profile: NavigatorScreenParams<ProfileRoutes> | undefined
}
export type TabName = keyof TabRoutes

/** The page of tabs, and the community beside it while it is switched on. */
export type MainRoutes = {
  main: (NavigatorScreenParams<TabRoutes> & { initialTab?: TabName }) | { initialTab?: TabName } | undefined
  tavio_community: NavigatorScreenParams<CommunityRoutes> | undefined
}

/** Every screen that isn't a tab is opened by one of these names, from anywhere in the app. */
export type RootRoutes = {
  onBoardingContainer: { goToTabName: (tab: TabName) => void }
  mainTabsStack: (NavigatorScreenParams<MainRoutes> & { initialTab?: TabName }) | { initialTab?: TabName } | undefined
  projectDetails: ProjectPage
  projectDetailsFor3D: ProjectPage3D
  projectDetailsFor3DFromDeeplink: ProjectPage3D
  projectSharedDetails: ProjectPage
  projectDetailsFromDeeplink: ProjectPage
  projectSharedDetailsFromDeeplink: ProjectPage
  duplicateProject: ProjectPage
  projectNotifRenderMedia: { projectID: string; mediaID: string }
  plannerContext: PlannerEntry
  plannerContextForVisit: PlannerEntry
  generateThumbnail: { userToken: string; projectId: number; levelIndex?: number; width?: number; height?: number }
  completeProfileAfterSignupContainer: ProfileToComplete
  completeAccountDeletion: undefined
  mediaPreviewFromDeeplinkOLD: MediaPage
  mediaPreviewFromDeeplink: MediaPage
  productInfo: ProductSheet
  userProductInfo: ProductSheet
  addToFavorite: { productID?: string; mediaID?: string; origin?: string }
  discoverFilters: { id?: string } | undefined
  furnitureDetection: object | undefined
  furnitureDetectionImagePicker: object | undefined
  furnituredetectionRating: object | undefined
  mediaDetails: MediaPage
  threeSixtyScreen: { mediaURL: string }
  mediaProductsOverview: object | undefined
  createProjectFrom: object | undefined
  createRoom: object | undefined
  uploadFloorPlan: object | undefined
  uploadFloorPlanOptions: object | undefined
  appRating: undefined
  privacy: undefined
  appUpdateAvailable: Versions
  linkNotFound: undefined
  appUpdateNeeded: Versions
  whatsNew: Versions
  privacyDetails: undefined
  tavioDM: { dm_uri: string }
  openFile: { fileURL: string }
  scanObject: undefined
  catalogSelector: undefined
}
export type RouteName = keyof RootRoutes

/** Screens that aren't built yet. Controls that lead to them are written all the same, and hidden. */
const comingLater = new Set<RouteName>([
  'projectDetails',
  'projectDetailsFor3DFromDeeplink',
  'projectSharedDetails',
  'projectDetailsFromDeeplink',
  'projectSharedDetailsFromDeeplink',
  'duplicateProject',
  'projectNotifRenderMedia',
  'generateThumbnail',
  'mediaPreviewFromDeeplinkOLD',
  'mediaPreviewFromDeeplink',
  'productInfo',
  'userProductInfo',
  'addToFavorite',
  'discoverFilters',
  'furnitureDetection',
  'furnitureDetectionImagePicker',
  'furnituredetectionRating',
  'mediaDetails',
  'threeSixtyScreen',
  'mediaProductsOverview',
  'createProjectFrom',
  'createRoom',
  'uploadFloorPlan',
  'uploadFloorPlanOptions',
  'tavioDM',
  'openFile',
  'scanObject',
  'catalogSelector',
])
export const canOpen = (route: RouteName): boolean => !comingLater.has(route)

/** The app's one navigation container, for code that isn't a screen. */
export const container = createNavigationContainerRef<RootRoutes>()

declare global {
  namespace ReactNavigation {
    interface RootParamList extends RootRoutes {}
  }
}
