import {
  createNavigationContainerRef,
  type NavigationProp,
  type NavigatorScreenParams,
  type RouteProp,
} from '@react-navigation/core'
import type { ReactNode } from 'react'

import type { PlannerEntry } from '@/services/planner/plannerEntry'
import type { ReleaseNotes } from '@/services/release/appUpdate'

import type { CatalogRoutes, CollectionsRoutes, FavoriteToAdd, ProductSheet } from './catalogRoutes'
import type { FeedEntry, FiltersToChoose, MediaPage, ProductsTab } from './mediaRoutes'
import type { ProjectMedias, ProjectPage, ProjectPageRoutes, Thumbnail } from './projectRoutes'

export type ProjectsRoutes = {
  userProjectsList: { create?: string } | undefined
  userSharedProjects: { projectIDorUUID?: string; editionMode?: string } | undefined
}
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
/** `signIn` is the number of the sign-in that waits for the profile: its tokens must not be route parameters. */
export type ProfileToComplete = { signIn: number; hasSetConsent: boolean; country?: string; inPlanner?: boolean }
export type DeletionRoutes = { tellUsWhy: undefined; confirmDeletion: { reasonKey: DeletionReason; comment?: string } }
export type DeletionReason = 'duplicate_account' | 'many_emails' | 'any_value' | 'privacy_concern' | 'other'
type Versions = { version: string; minVersion: string; latestVersion: string; releaseNotes?: ReleaseNotes }
export type CommunityRoutes = {
  tavioCommunity: { uri?: string; content?: string } | undefined
  tavioCommunityNotif: { url: string }
}

/** A project's conversation. `sharedProjectId` lets a collaborator in first. */
export type Conversation = { dm_uri: string | number; sharedProjectId?: number | string | null }
/** The level that the room is for; without it the room starts a project. */
export type RoomToCreate = { projectID: number; levelIndex: number; levelUUID: string; isMine: boolean }

export type TabRoutes = {
  Inspiration: FeedEntry | undefined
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
  projectDetailsFor3D: ProjectPage
  projectDetailsFor3DFromDeeplink: ProjectPage
  projectSharedDetails: ProjectPage
  projectDetailsFromDeeplink: ProjectPage
  projectSharedDetailsFromDeeplink: ProjectPage
  duplicateProject: ProjectPageRoutes['createDuplicateProject']
  projectNotifRenderMedia: ProjectMedias
  plannerContext: PlannerEntry
  plannerContextForVisit: PlannerEntry
  generateThumbnail: Thumbnail
  completeProfileAfterSignupContainer: ProfileToComplete
  completeAccountDeletion: undefined
  mediaPreviewFromDeeplinkOLD: MediaPage
  mediaPreviewFromDeeplink: MediaPage
  productInfo: ProductSheet
  userProductInfo: ProductSheet
  addToFavorite: FavoriteToAdd
  discoverFilters: FiltersToChoose
  furnitureDetection: CatalogRoutes['furnitureDetection']
  furnitureDetectionImagePicker: CatalogRoutes['furnitureDetectionImagePicker']
  furnituredetectionRating: undefined
  mediaDetails: MediaPage
  threeSixtyScreen: ProjectPageRoutes['threeSixtyScreen']
  mediaProductsOverview: { routes: ProductsTab[] }
  createProjectFrom: undefined
  createRoom: RoomToCreate | undefined
  uploadFloorPlan: undefined
  uploadFloorPlanOptions: undefined
  appRating: undefined
  privacy: undefined
  appUpdateAvailable: Versions
  linkNotFound: undefined
  appUpdateNeeded: Versions
  whatsNew: Versions
  privacyDetails: undefined
  tavioDM: Conversation
  openFile: { fileURL: string }
  scanObject: undefined
  catalogSelector: undefined
}

/** All names that a link or a control can lead to. */
type AppRoutes = RootRoutes & MainRoutes & TabRoutes
export type RouteName = keyof AppRoutes

type Screen<Name extends RouteName> = (props: {
  route: RouteProp<AppRoutes, Name>
  navigation: NavigationProp<RootRoutes>
}) => ReactNode
/** What the first tab needs comes with the start of the app. */
type FirstRoute = 'onBoardingContainer' | 'mainTabsStack' | 'main' | 'Inspiration'
/** All screens that come after the first tab has shown. */
export type LaterScreens = { [Name in Exclude<RouteName, FirstRoute>]: Screen<Name> }

/** The app's one navigation container, for code that isn't a screen. */
export const container = createNavigationContainerRef<RootRoutes>()

declare global {
  namespace ReactNavigation {
    interface RootParamList extends RootRoutes {}
  }
}
