import type { ProfileToComplete } from '@/navigation/routes'
import type { Screenshot } from '@/services/planner/records'
import type {
  FurnitureDefinition,
  OpeningDefinition,
  ViewMode,
  ViewingModes,
  WallDefinition,
} from '@/services/planner/vocabulary'

/**
 * Every screen that can stand over the plan, with what it must be told. All of them share the one open planner. The
 * feature that has the screen is a folder of app/planner: see app/planner/PlannerFeature.ts.
 */
export type PlannerRoutes = {
  planner: undefined
  networkError: undefined
  projectRoomSelector: undefined
  saveProject: { closeAfterSave: boolean }
  commentChangesSC: Screenshot
  commentReviewChangesSC: undefined
  /** `sharedProjectId` only for a collaborator. */
  plannerTavioDm: { dm_uri: number; sharedProjectId: number | string | null }
  completeProfileAfterSignupContainerInPlanner: ProfileToComplete

  // ---- panels/ ----
  editFurniture: { selection: FurnitureDefinition }
  editWall: { selection: WallDefinition }
  editBay: { selection: OpeningDefinition }
  editSettings: { isLevelMode: boolean; readonly: boolean; viewMode: ViewMode | undefined }
  helpSettings: undefined
  joysticksSettings: undefined
  userProductLodSelector: { uuid: string }
  onboardingAskToStart: undefined
  onboardingAskToLogin: undefined
  onboardingCloseConfirmation: undefined

  // ---- Catalogs ----
  catalogForAddition: FurnitureCatalog
  collectionsForAddition: OverPlan | undefined
  buildCatalog: Partial<ItemCatalog> | undefined
  materialCatalog: Partial<ItemCatalog> | undefined
  replaceItem: ItemCatalog
  replaceItemForAddition: ItemCatalog

  // ---- rooms/ ----
  createRoomFromPlanner: OverPlan | undefined
  roomScanFlow: undefined

  // ---- autofurnish/ ----
  autoFurnishFlow: { roomType?: number } | undefined
  autoFurnishRoomSelector: undefined
  autofurnishRating: undefined

  // ---- studio/ ----
  produceMedia: MediaOrder
}

/** Screens that also exist outside the planner are told that they are in it. */
type OverPlan = { plannerMode?: true }
interface FurnitureCatalog extends OverPlan {
  productType: 'furniture'
  /** The chosen product replaces the selected one. */
  isReplace: boolean
  /** Opens with the results for this type. */
  closeTag?: number | string
  showAutoFurnish: boolean
}
interface ItemCatalog extends OverPlan {
  productType: 'build' | 'decoration' | 'material'
  isReplace?: boolean
  /** ["all"]: the whole catalog of this kind. */
  closedTags: (number | string)[]
  title: string
}
type MediaOrder =
  | { renderMode: '360'; viewMode: ViewMode }
  /** Frames are 16:9, 1:1 and 9:16. */
  | { renderMode: 'renderHQ' | 'aerian' | 'plan2D'; viewMode: ViewMode; aspectRatioIndex: 0 | 1 | 2 }
  | {
      renderMode: 'video'
      viewMode: ViewingModes.ViewFP
      aspectRatioIndex: 0 | 1 | 2
      /** Milliseconds. */
      videoDuration: number
    }
