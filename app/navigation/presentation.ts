import { fullScreenModal, modal, type ScreenOptions, upright } from '@/platform/stack'
import { ViewingModes } from '@/services/planner/vocabulary'

import type { ProjectPageRoutes } from './projectRoutes'
import type { RootRoutes } from './routes'

/** A card or sheet over whatever shows just now. */
const popin: ScreenOptions = { presentation: 'transparentModal', animation: 'fade' }
/** Stays mounted below the screens that open over it, as a plan is being worked on. */
const planner: ScreenOptions = { ...fullScreenModal, gestureEnabled: false, freezeOnBlur: false }
/** Without the gesture for going back, as a swipe moves what the screen shows. */
const still: ScreenOptions = { gestureEnabled: false }
/**
 * Each link opens a screen of its own, even if one of the same route shows: after a plan is left, all links that have
 * waited open at once.
 */
const oneFor = (name: string) => ({
  getId: ({ params }: { params?: object }) => (params as Record<string, string | undefined> | undefined)?.[name],
})
const straightToPlanner = { directPlannerOpening: true, viewMode: ViewingModes.View3D } as const

/** What lies above the tabs. */
export type UpperRoute = Exclude<keyof RootRoutes, 'onBoardingContainer' | 'mainTabsStack'>

/** How each screen above the tabs appears, with its default parameters. */
export const presentation: {
  [Name in UpperRoute]: {
    options?: ScreenOptions
    initialParams?: Partial<RootRoutes[Name]>
    getId?: (route: { params?: object }) => string | undefined
  }
} = {
  projectDetails: {},
  // The planner opens over the project's page, which shows once the planner is left.
  projectDetailsFor3D: { initialParams: straightToPlanner, options: { animation: 'none' } },
  projectDetailsFor3DFromDeeplink: { initialParams: straightToPlanner },
  projectSharedDetails: {},
  projectDetailsFromDeeplink: {},
  projectSharedDetailsFromDeeplink: {},
  duplicateProject: { options: fullScreenModal },
  projectNotifRenderMedia: { ...oneFor('mediaID'), options: { animationTypeForReplace: 'pop' } },
  plannerContext: { options: planner },
  plannerContextForVisit: { options: planner, initialParams: { mode: 'studioPhoto' } },
  generateThumbnail: { options: fullScreenModal },
  completeProfileAfterSignupContainer: { options: { ...fullScreenModal, gestureEnabled: false } },
  completeAccountDeletion: { options: modal },
  mediaPreviewFromDeeplinkOLD: {},
  mediaPreviewFromDeeplink: {},
  productInfo: { ...oneFor('productID'), options: popin },
  userProductInfo: { ...oneFor('productID'), options: popin, initialParams: { isUserProduct: true } },
  addToFavorite: { options: popin },
  discoverFilters: { options: popin },
  furnitureDetection: {},
  furnitureDetectionImagePicker: { options: popin },
  furnituredetectionRating: { options: popin },
  // The picture moves out of the feed by its own animation.
  mediaDetails: { ...oneFor('mediaWebParams'), options: { animation: 'fade' } },
  threeSixtyScreen: { options: still },
  mediaProductsOverview: {},
  createProjectFrom: { options: { ...popin, ...upright } },
  createRoom: { options: upright },
  uploadFloorPlan: { options: upright },
  uploadFloorPlanOptions: { options: popin },
  appRating: { options: popin },
  privacy: { options: popin },
  appUpdateAvailable: { options: popin },
  linkNotFound: { options: fullScreenModal },
  appUpdateNeeded: { options: { gestureEnabled: false } },
  whatsNew: { options: popin },
  privacyDetails: {},
  tavioDM: { ...oneFor('dm_uri'), options: { gestureEnabled: true, fullScreenGestureEnabled: true } },
  openFile: { options: fullScreenModal },
  scanObject: { options: fullScreenModal },
  catalogSelector: { options: popin },
}

/** How the screens around a project's page appear, where they don't just slide over it. */
export const projectPresentation: { [Name in keyof ProjectPageRoutes]?: ScreenOptions } = {
  projectCollabInvitation: popin,
  projectShareOptions: popin,
  projectOptions: popin,
  threeSixtyScreen: still,
  tavioCreatePost: modal,
}
