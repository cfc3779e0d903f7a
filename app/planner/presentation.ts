/*
 * Decides how each planner route appears and with which parameters it starts. A few shared option
 * sets build on one another, and presentationIn hands them out route by route. The initial route
 * matters only to the two auto-furnish screens that use next: they lose their animation unless the
 * stack starts with the plan.
 */
import { translate } from '@/i18n/translate'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { fullScreenModal, type ScreenOptions, upright } from '@/platform/stack'

/**
 * Mapping over the route names makes the compiler demand an entry for each route, if only an empty
 * one, and checks initialParams against that route's own parameters.
 */
type Presentation = {
  [Name in keyof PlannerRoutes]: { options?: ScreenOptions; initialParams?: Partial<PlannerRoutes[Name]> }
}

/** For screens over the plan, which stays in sight and in use. */
const overPlan: ScreenOptions = { presentation: 'transparentModal' }
const fading: ScreenOptions = { ...overPlan, animation: 'fade' }
/**
 * A whole entry rather than bare options, so it can stand alone or be spread beside initialParams.
 * Several routes share the object, so it must not be changed in place.
 */
const sheet = { options: { ...overPlan, ...upright } }
const fadingSheet = { options: { ...fading, ...upright } }
const plannerMode = true

/** How each screen over the plan appears, with its default parameters. */
export const presentationIn = (initialRouteName: keyof PlannerRoutes): Presentation => {
  // The first screen has nothing below it that it could move over.
  const next = initialRouteName === 'planner' ? overPlan : { ...overPlan, animation: 'none' as const }
  // The titles are translated when this function runs, so the language has to be set before. The
  // plan is not frozen on blur, as it has to go on rendering beneath the transparent screens.
  return {
    planner: { options: { gestureEnabled: false, freezeOnBlur: false } },
    networkError: {},
    projectRoomSelector: {},
    saveProject: { options: overPlan },
    commentChangesSC: { options: { ...overPlan, gestureEnabled: false } },
    commentReviewChangesSC: { options: { ...overPlan, gestureEnabled: false } },
    plannerTavioDm: sheet,
    completeProfileAfterSignupContainerInPlanner: { options: fullScreenModal },

    editFurniture: fadingSheet,
    editWall: fadingSheet,
    editBay: fadingSheet,
    editSettings: fadingSheet,
    helpSettings: sheet,
    joysticksSettings: { options: fading },
    userProductLodSelector: { options: fading },
    onboardingAskToStart: fadingSheet,
    onboardingAskToLogin: fadingSheet,
    onboardingCloseConfirmation: fadingSheet,

    catalogForAddition: { ...sheet, initialParams: { plannerMode } },
    collectionsForAddition: { ...sheet, initialParams: { plannerMode } },
    buildCatalog: {
      ...sheet,
      initialParams: {
        plannerMode,
        productType: 'build',
        isReplace: false,
        closedTags: ['all'],
        title: translate('catalog.build'),
      },
    },
    materialCatalog: {
      ...sheet,
      initialParams: {
        plannerMode,
        productType: 'material',
        isReplace: false,
        closedTags: ['all'],
        title: translate('planner.editMaterial'),
      },
    },
    replaceItem: { ...sheet, initialParams: { plannerMode, isReplace: true } },
    replaceItemForAddition: { ...sheet, initialParams: { plannerMode, isReplace: true } },

    createRoomFromPlanner: { ...sheet, initialParams: { plannerMode } },
    roomScanFlow: { options: fullScreenModal },
    autoFurnishFlow: { options: next },
    autoFurnishRoomSelector: { options: next },
    autofurnishRating: { options: fading },
    produceMedia: { options: fading },
  }
}
