import type {
  AutoFurnishMessage,
  BackupFound,
  Backplate,
  BorderKind,
  CameraRecord,
  DrawingState,
  EditOutcome,
  FurnishedRoom,
  Joystick,
  LevelDefinition,
  Lighting,
  MaterialPlace,
  Mood,
  NewRoom,
  OpeningSizes,
  PlacingState,
  Plan2dChange,
  Plan2dSettings,
  PlanItem,
  ProductAction,
  ProductUpload,
  Progress,
  ProposalDetails,
  RenderQuality,
  RoomCameras,
  Screenshot,
  SelectionMessage,
  SolutionCoverings,
  SolutionOptions,
  StoredRoom,
  StoredThumbnail,
  TutorialKey,
  UserMaterial,
} from './records'
import type { AppStart } from './start'
import type {
  AssetQuality,
  DockMode,
  FurnitureDefinition,
  Length,
  OpeningDefinition,
  PlannerLevelEntry,
  Point3D,
  ViewMode,
  WallDefinition,
} from './vocabulary'

/**
 * Everything that the app and the planner page say to each other. Both sides take their types from here.
 *
 * - A command: a line in `Commands`. The page answers it in a file of engine/commands, the app sends it with
 *   `run('name', …)`, or with `await runAndWait('name', …)` when it needs the result.
 * - An event: a line in `Events`. The page sends it with `bridge.event('name', …)`, the app hears it with
 *   `addMessageListener('name', …)`. One that has a result is a question: the page asks with `bridge.request('name', …)`,
 *   and the listener calls `answer(true, …)`.
 * - A record that they carry: in `records.ts`. What the planner opens: in `start.ts`.
 * - A whole feature of the planner: its screens and layers as `PlannerFeature` says, its page side in a file that
 *   engine/commands/features.ts lists.
 */
export interface Commands {
  // ---- Start, view, tutorial ----

  authenticate(user: { distributionID: string; token: string }, platformURL: string, languageTag: string): void
  /** Each field by itself. */
  changeAppSettings(settings: { editionMode?: boolean; isDark?: boolean; assetQualitySetting?: AssetQuality }): void
  switchView(viewMode: ViewMode): void
  /** Fits the plan into the view. */
  plannerReframe(isAnimated: true): void
  changeUnitSystem(isMetric: boolean): void
  /** Users' own products as plain boxes, to spare memory. */
  forceGrayBoxes(): void
  /** The page tells "PlannerOnboarding" when one of these has happened. */
  launchPlannerOnboarding(step: { eventKeys: TutorialKey[] }): void
  updateStepData(step: { eventKeys: TutorialKey[] }): void
  stopPlannerOnboarding(): void

  // ---- Selection: each acts on what is selected ----

  undo(): void
  redo(): void
  duplicateSelection(): void
  removeSelection(): void
  splitSelectedWall(): void
  makeToolbarDockable(mode: DockMode): void
  showFurnitureMeasures(): void
  hideFurnitureMeasures(): void
  /** A user's own product: as a box, or in full. */
  toggleLodSelector(uuid: string): void
  /** Selection records go back whole, with the user's changes. */
  changeFurnitureParameterValues(furniture: FurnitureDefinition): void
  changeWallParameters(wall: WallDefinition): void
  changeBayParameters(opening: OpeningDefinition): void
  applyFurnitureParametersToSimilar(): void
  undoFurnituresAutomaticMove(): void
  /** `path`: the picture's address on the local server. */
  createUserProductMaterial(picture: {
    path: string
  }): { status: 'ok'; userProductPreview: UserMaterial } | { status: 'error' }
  /** `possibleUVs`: by rising orientation. */
  startMaterialOrientationFromSelection(): { originalUV: MaterialPlace; possibleUVs: MaterialPlace[] }
  /** Null keeps what is. */
  changeMaterialTransformation(orientation: number | null, x: number | null, y: number | null): void
  resetMaterial(): void
  stopMaterialOrientation(): void

  // ---- Products ----

  /** Without a source: a material, put on what is selected. */
  addProducts(ids: string[], isUserProduct?: boolean, source?: 'product_sheet' | 'catalog' | 'favorites'): void
  /** A door or a window, set into the selected wall. */
  addProduct(ids: string[]): void
  replaceItem(id: string): void
  getBayParameters(id: string): OpeningSizes
  /** Places doors or windows until it is called with false. */
  enableBayManip(
    enable: boolean,
    id?: string,
    width?: Length,
    height?: Length,
    heightFromFloor?: Length,
    isForNewRoom?: true,
  ): void
  undoBayManip(enable: false): void
  redoBayManip(enable: false): void
  cancelBayManip(enable: false): void
  /** Paints floors and walls until it is called with false. */
  enableMaterialManip(enable: boolean, id?: string): void
  undoMaterialManip(enable: false): void
  redoMaterialManip(enable: false): void
  cancelMaterialManip(enable: false): void

  // ---- Rooms ----

  /** Answers before the user has placed it; "RoomCreated" tells when it stands. */
  addNewRoom(room: NewRoom): EditOutcome<object>
  validateCurrentMerge(): void
  cancelCurrentMerge(): void
  startMoveSelectedCells(): void
  validateMoveRoom(): void
  cancelMoveRoom(): void
  removeSelectedRoom(): void

  // ---- Walls ----

  /** Draws until it is called with false. */
  enableAddWallsManip(enable: boolean, kind?: BorderKind): void
  undoAddWallsManip(): void
  redoAddWallsManip(): void
  cancelAddWallsManip(): void
  removeSelectedBorder(): void
  /** Wall by wall, or free-hand. */
  switchBorderManipMode(): void
  /** 1 concentric, 2 tangent. */
  cornerizeSelection(way: 1 | 2): void
  changeWallThinkness(thickness: Length): void

  // ---- Levels, and the picture of a floor plan under them ----

  getFloors(): PlannerLevelEntry[]
  addFloor(): PlannerLevelEntry[]
  addBasement(): PlannerLevelEntry[]
  /** By its place in the page's list. */
  loadFloor(position: number): PlannerLevelEntry[]
  removeFloor(position: number): PlannerLevelEntry[]
  /** From a single room to its whole level. */
  switchToLevel(): boolean
  getLevelDefinition(): LevelDefinition
  changeLevelParameters(level: LevelDefinition): void
  /** −1: no picture. 0 hides it. */
  getFloorPlanData(): { opacity: number }
  setFloorPlanOpacity(opacity: number): void
  /** Millimetres between the two handles. */
  getFloorPlanScale(): { scale: number }
  setFloorPlanScale(scale: number): void
  validateFloorPlanInsertion(): boolean
  cancelFloorPlanInsertion(): void

  // ---- Saving ----

  /** False: no room is closed. */
  canSave(): boolean
  /** Answers the new project's id. Null keeps the token that the page has. */
  createAndSaveProject(
    name: string,
    homeType: number,
    projectType: number,
    token: string | null,
    userId: string | null,
  ): number
  /**
   * Fails with "unclosed_room", and with "changed_elsewhere" when somebody else has saved the plan since it was opened,
   * unless it `replacesOthers`.
   */
  save(replacesOthers?: true): { areaFloor: number; projectID: number | undefined }
  /** Opens what was saved elsewhere, as a step that can be taken back. */
  openSavedPlan(): void
  /**
   * Into that project's level. With details: a proposal to its owner. Fails with "SC_edit_already_accepted", and as `save`
   * does with "changed_elsewhere".
   */
  saveAs(
    projectId: number | string,
    projectUUID?: string,
    levelUUID?: string,
    roomUUID?: string,
    roomType?: number,
    roomName?: string,
    details?: ProposalDetails | null,
    replacesOthers?: true,
  ): StoredRoom
  /** False: nothing is unsaved. Fails with "storage_full". */
  backup(): boolean
  cleanBackupProject(): boolean

  // ---- Proposals ----

  getScreenshotFromCurrentViewpoint(size: Size): Screenshot
  /** True for a room that is added: the user places it afterwards. */
  acceptRoomIntent(isAddedRoom?: boolean): boolean
  refuseRoomIntent(message: string): void
  switchToOriginalRoom(): boolean
  switchToModifiedRoom(): void

  // ---- Studio: camera and light ----

  setStudioViewMode(viewMode: ViewMode, isStudio: true, fov?: number): void
  studioStartSession(): void
  studioStopSession(): void
  /** Degrees. */
  onChangeFOV(fov: number): void
  /** Once per frame while a stick is held. */
  onJoysticksDragMove(eye: Joystick | null, sight: Joystick | null): void
  /** At full force: mm/s, and rad/s. */
  getJoysticksSensibility(): { joystickEyeSensibility: number; joystickSightSensibility: number }
  setJoysticksSensibility(eye: number, sight: number): void
  /** Without a room: those of all. */
  getCameras(roomUUID: string | undefined, thumbnail: Size): RoomCameras[] | undefined
  goToViewpoint(eye: Point3D, sight: Point3D, ms: number): void
  getSunAndLightsInfos(): Lighting
  /** Answers the sun's new polar angle. */
  changeCameraMood(mood: Mood): number
  /** Null keeps what is. */
  changeSunPosition(azimuth: number | null, polarAngle: number | null): void
  setNightMode(isNight: boolean, polarAngle: number): void
  getLightsState(): { on: number; off: number }
  switchLights(isOn: boolean): void
  getPlan2dSettings(): Plan2dSettings
  enablePlan2dFeature(...change: Plan2dChange): Plan2dSettings

  // ---- Studio: paths of the camera ----

  startRecord(): void
  stopRecord(): void
  /** Puts the camera where the path has it at that time (ms). */
  updatePlayer(time: number, isPlaying?: true): void
  /** The path goes through the present view at that time (ms). */
  registerFrame(time: number): void
  saveRecord(): { record: CameraRecord; levelUUID: string }
  getCurrentLevelUUID(): string
  loadRecord(timeline: CameraRecord['timeline'], uuid: string): void

  // ---- Studio: pictures ----

  /** A picture of exactly this size. Also for the editor of 3D files. */
  getCurrentSnapshot(size: Size): string
  getAvailableBackplates(): Backplate[]
  /** Orders a picture, a 360° view or a film. Fails with "NO_LIGHT". */
  generateMediaRequest(
    hasNoLogo: true,
    quality: RenderQuality,
    unused: undefined,
    backplateId: string,
    /** 16:9, 1:1, 9:16. */
    aspectRatio: 0 | 1 | 2 | undefined,
    is360: boolean,
  ): void
  /** Fails with "NO_LIGHT". */
  generate2DPlan(): void

  // ---- Autofurnish: proposals are counted from 0 ----

  /** "AutoFurnishMessage" tells of one proposal for each picture. */
  launchAutoFurnishFromHQIDs(imageIDs: (number | string)[], room?: FurnishedRoom, roomUUID?: string): void
  changeAutoFurnishSolution(solution: number): void
  getOptionsForSolution(solution: number): SolutionOptions
  adjustZoneForSolution(solution: number, zone: number, isVisible: boolean): void
  adjustMaterialForSolution(solution: number, onWall: boolean, onFloor: boolean): SolutionCoverings
  /** `keep` false gives the room its own furniture back. */
  stopAutoFurnish(keep: boolean): void

  // ---- Assistant ----

  insertProducts(id: string, quantity: number): EditOutcome<{ count: number }>
  /** Everything of these types. */
  selectProducts(typeTagIDs: number[]): EditOutcome<{ roster: PlanItem[] }>
  toggleSelectionItem(uuid: string): EditOutcome<{ selection: PlanItem[] }>
  replaceItems(id: string): EditOutcome<{ count: number }>
  removeProducts(): EditOutcome<{ count: number }>

  // ---- Other programs of the build: product viewer, editor of 3D files ----

  updateTheme(isDark: boolean): void
  /** A data address. */
  getPredictionSnapshot(): string
  /** Fails with "CANCELLED". */
  uploadCurrentGeometry(product: ProductUpload, isVolumo: boolean): { id: string }
  /** 0 to 1. */
  uploadProgression(): number
  requestUploadCancel(): void
}

export interface Events {
  // ---- Questions: the page waits for the answer ----

  /** No answer: the app has told the user why nothing opens. */
  AuthenticationAndAppParamsRequired(): AppStart | undefined
  /** Answers a new token. */
  TokenExpired(): string
  ShouldOpenBackup(backup: BackupFound): { shouldOpenBackup: boolean }
  ShouldRevertBackup(backup: BackupFound): { shouldRevertBackup: boolean }

  // ---- Planner ----

  AppError(error: { event: string; errorMessage?: string }): void
  ShowForceGrayBoxesWarning(): void
  /** The room that is edited changed. */
  InputParamsUpdate(room: { roomType: number; areaFloor: number; roomUUID: string }): void
  /** Two rooms or more: the whole level is edited. */
  UpdateLevelEditor(level: { actualRoomCount?: number; manipHasBeenStarted?: true; error?: string }): void
  /** A new room stands in its place. */
  RoomCreated(): void
  /** Levels changed without a command for it. */
  ChangeLevelTransaction(levels: PlannerLevelEntry[]): void
  PlannerReframer(view: { shouldDisplayReframer: boolean }): void
  ShareAndCollab(proposal: { message: 'forceCanSave'; value: boolean }): void
  PlannerOnboarding(tutorial: { type: 'nextStep' }): void
  /** The page's notifications, all of them. */
  default(notification: Notification): void

  // ---- Selection and tools ----

  selection(selection: SelectionMessage): void
  AddWallsEvent(tool: DrawingState): void
  ApplyMaterialEvent(tool: PlacingState): void
  ApplyBayEvent(tool: PlacingState & { placedCount?: number }): void
  material_orientation(message: 'exit'): void
  UploadFloorPlan(upload: { success: true } | { error: string }): void
  ScaleManipDrag(drag: { type: 'OnDragStart' | 'OnDragEnd' }): void
  /** "123.5 cm", or imperial text. */
  ScaleManip(scale: { type: 'onSizeModified'; value: string }): void

  // ---- Autofurnish and studio ----

  AutoFurnishMessage(message: AutoFurnishMessage): void
  /** Milliseconds since the recording began. */
  OnNewTime(time: number): void
  /** Milliseconds; 0 or nothing: there is no path. */
  OnNewRecord(duration?: number): void

  // ---- Other programs of the build ----

  GenerateThumbnailProgression(progress: Progress<{ responseData: StoredThumbnail }>): void
  PushIntentProgression(progress: Progress): void
}

/** What the page says by the way. The app hears them all as "default". */
export interface Notifications {
  changeViewMode: { viewMode: ViewMode }
  undoRedoStateChanged: {
    undoStackLength: number
    redoStackLength: number
    /** Steps since the plan was stored. */
    filterUndoLength: number
    /** Worth saving without a single step. */
    forceCanSave: boolean
  }
  createNotification: {
    type: 'bayAdded' | 'furnituresApplySimilarParameters' | 'furnituresAutoMove' | 'outOfBoundsValue'
  }
  sendProductActionEvent: { productEventData: ProductAction }
}
export type Notification = {
  [Name in keyof Notifications]: { eventName: Name } & Notifications[Name]
}[keyof Notifications]

/** How far the page has come by itself. */
export type PageLifecycle = 'init' | 'ready' | 'loadingCompleted' | { errorMessage: string }

interface Size {
  width: number
  height: number
}

// ---- For the two ends of the bridge ----

export type CommandName = keyof Commands
export type Arguments<Name extends CommandName> = Parameters<Commands[Name]>
export type Result<Name extends CommandName> = ReturnType<Commands[Name]>

export type EventName = keyof Events
export type EventData<Name extends EventName> = Parameters<Events[Name]>[0]
/** Events that wait for an answer. */
export type QuestionName = { [Name in EventName]: ReturnType<Events[Name]> extends void ? never : Name }[EventName]
export type EventAnswer<Name extends EventName> = ReturnType<Events[Name]>
