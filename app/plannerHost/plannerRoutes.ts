import type { CtxEditMode } from './PlannerState'
import type { PlannerInputs } from './plannerInputs'

type Catalog = {
  productType?: 'furniture' | 'build' | 'material'
  isReplace?: boolean
  closedTags?: string[]
  title?: string
  showAutoFurnish?: boolean
}

/** Every screen that can stand in the planner's own navigator. All of them share the one open planner. */
export type PlannerRoutes = {
  planner: undefined
  projectRoomSelector: undefined
  saveProject: { closeAfterSave: boolean }
  autoFurnishFlow: undefined
  autoFurnishRoomSelector: undefined
  autofurnishRating: undefined
  roomScanFlow: PlannerInputs | undefined
  catalogForAddition: Catalog
  collectionsForAddition: undefined
  roomHeightEditor: undefined
  replaceItem: Catalog
  replaceItemForAddition: Catalog
  buildCatalog: Catalog | undefined
  materialCatalog: Catalog | undefined
  editBay: undefined
  editWall: undefined
  editFurniture: undefined
  editSettings: { isLevelMode: boolean; readonly: boolean; viewMode?: number }
  helpSettings: undefined
  createRoomFromPlanner: undefined
  onboardingAskToStart: undefined
  onboardingAskToLogin: undefined
  onboardingCloseConfirmation: undefined
  plannerTavioDm: { dm_uri: number; sharedProjectId: number | string | null }
  networkError: undefined
  produceMedia: undefined
  joysticksSettings: undefined
  commentChangesSC: undefined
  commentReviewChangesSC: undefined
  userProductLodSelector: undefined
  completeProfileAfterSignupContainerInPlanner: object
}

/** The screens that are built. Controls that lead to others are written all the same, and hidden. */
const built = new Set<keyof PlannerRoutes>(['planner', 'networkError'])
export const canOpenOverPlanner = (route: keyof PlannerRoutes): boolean => built.has(route)

/** The same for tools that take the screen for themselves: without its layer nobody gets out of one. */
const builtTools = new Set<CtxEditMode>()
export const canUseTool = (tool: CtxEditMode): boolean => builtTools.has(tool)
