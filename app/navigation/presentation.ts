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
type Params = { params?: object; [name: string]: unknown }

/**
 * Each link opens a screen of its own, even if one of the same route shows: after a plan is left, all links that have
 * waited open at once.
 */
const oneFor = (...names: string[]) => ({
  getId: ({ params = {} }: { params?: Params }) => {
    // A link to a project names the page inside its stack.
    const given = { ...params, ...params.params }
    const id = names.map(name => given[name] ?? '').join('/')
    return id.replaceAll('/', '') ? id : undefined
  },
})
const oneForProject = oneFor('projectIDorUUID', 'userAlias', 'projectAlias')
const straightToPlanner = { directPlannerOpening: true, viewMode: ViewingModes.View3D } as const

/** What lies above the tabs. */
export type UpperRoute = Exclude<keyof RootRoutes, 'onBoardingContainer' | 'mainTabsStack'>

/** How each screen above the tabs appears, with its default parameters. */
export const presentation: {
  [Name in UpperRoute]: {
    options?: ScreenOptions
    initialParams?: Partial<RootRoutes[Name]>
    getId?: (route: { params?: Params }) => string | undefined
  }
} = {
  projectDetails: oneForProject,
  // The planner opens over the project's page, which shows once the planner is left.
  projectDetailsFor3D: { initialParams: straightToPlanner, options: { animation: 'none' } },
  projectDetailsFor3DFromDeeplink: { initialParams: straightToPlanner },
  projectSharedDetails: oneForProject,
  projectDetailsFromDeeplink: oneForProject,
  projectSharedDetailsFromDeeplink: oneForProject,
  duplicateProject: { options: fullScreenModal },
  projectNotifRenderMedia: { ...oneFor('mediaID'), options: { animationTypeForReplace: 'pop' } },
  plannerContext: { options: planner },
  plannerContextForVisit: { options: planner, initialParams: { mode: 'studioPhoto' } },
  generateThumbnail: { options: fullScreenModal },
  completeProfileAfterSignupContainer: { options: { ...fullScreenModal, gestureEnabled: false } },
  completeAccountDeletion: { options: modal },
  mediaPreviewFromDeeplinkOLD: oneFor('projectID', 'mediaID'),
  mediaPreviewFromDeeplink: oneFor('mediaID'),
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
