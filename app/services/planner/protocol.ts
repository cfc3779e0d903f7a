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
  /** The fields are independent: one that is missing doesn't change. */
  changeAppSettings(settings: { editionMode?: boolean; isDark?: boolean; assetQualitySetting?: AssetQuality }): void
  switchView(viewMode: ViewMode): void
  /** Fits the plan into the view. */
  plannerReframe(isAnimated: true): void
  changeUnitSystem(isMetric: boolean): void
  /** Shows users' own products as plain boxes, to save memory. */
  forceGrayBoxes(): void
  /** The page sends "PlannerOnboarding" when one of these has happened. */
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
  /** Switches a user's own product between a box and its model. */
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
  /** null doesn't change the value. */
  changeMaterialTransformation(orientation: number | null, x: number | null, y: number | null): void
  resetMaterial(): void
  stopMaterialOrientation(): void

  // ---- Products ----

  /** Without `source`, a material that covers the selected thing. */
  addProducts(ids: string[], isUserProduct?: boolean, source?: 'product_sheet' | 'catalog' | 'favorites'): void
  /** Adds a door or a window to the selected wall. */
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
  /** Covers the floors and walls that are tapped, until it is called with false. */
  enableMaterialManip(enable: boolean, id?: string): void
  undoMaterialManip(enable: false): void
  redoMaterialManip(enable: false): void
  cancelMaterialManip(enable: false): void

  // ---- Rooms ----

  /** Answers before the user has placed the room; "RoomCreated" is sent when it is in its place. */
  addNewRoom(room: NewRoom): EditOutcome<object>
  validateCurrentMerge(): void
  cancelCurrentMerge(): void
  startMoveSelectedCells(): void
  validateMoveRoom(): void
  cancelMoveRoom(): void
  removeSelectedRoom(): void

  // ---- Walls ----

  /** Draws walls until it is called with false. */
  enableAddWallsManip(enable: boolean, kind?: BorderKind): void
  undoAddWallsManip(): void
  redoAddWallsManip(): void
  cancelAddWallsManip(): void
  removeSelectedBorder(): void
  /** Switches between drawing wall by wall and free-hand. */
  switchBorderManipMode(): void
  /** 1 concentric, 2 tangent. */
  cornerizeSelection(way: 1 | 2): void
  changeWallThinkness(thickness: Length): void

  // ---- Levels, and the picture of a floor plan under them ----

  getFloors(): PlannerLevelEntry[]
  addFloor(): PlannerLevelEntry[]
  addBasement(): PlannerLevelEntry[]
  /** The level's place in the page's list. */
  loadFloor(position: number): PlannerLevelEntry[]
  removeFloor(position: number): PlannerLevelEntry[]
  /** Goes from a single room to its whole level. */
  switchToLevel(): boolean
  getLevelDefinition(): LevelDefinition
  changeLevelParameters(level: LevelDefinition): void
  /** −1: there is no picture. 0: it is hidden. */
  getFloorPlanData(): { opacity: number }
  setFloorPlanOpacity(opacity: number): void
  /** Millimetres between the two handles. */
  getFloorPlanScale(): { scale: number }
  setFloorPlanScale(scale: number): void
  validateFloorPlanInsertion(): boolean
  cancelFloorPlanInsertion(): void

  // ---- Saving ----

  /** False if no room is closed. */
  canSave(): boolean
  /** Answers with the new project's id. null keeps the page's present token and user. */
  createAndSaveProject(
    name: string,
    homeType: number,
    projectType: number,
    token: string | null,
    userId: string | null,
  ): number
  /**
   * Fails with "unclosed_room". Fails with "changed_elsewhere" if the plan was saved elsewhere since it was opened,
   * unless `replacesOthers` is given.
   */
  save(replacesOthers?: true): { areaFloor: number; projectID: number | undefined }
  /** Opens the version that was saved elsewhere, as a step that can be undone. */
  openSavedPlan(): void
  /**
   * Saves the room into a level of that project. With details, it becomes a proposal to the project's owner. Fails with
   * "SC_edit_already_accepted", or like `save` with "changed_elsewhere".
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
  /**
   * False if nothing is unsaved. Fails with "storage_full". The copy is for the user who is signed in now: they may have
   * been a guest when the page started.
   */
  backup(userId?: string | number | null): boolean
  cleanBackupProject(): boolean

  // ---- Proposals ----

  getScreenshotFromCurrentViewpoint(size: Size): Screenshot
  /**
   * `isAddedRoom`: it was proposed as a new room, and the app waits for "loadingCompleted". The user puts the room in its
   * place if the plan lacks it. Fails with "unclosed_room" while its walls are open there.
   */
  acceptRoomIntent(isAddedRoom?: boolean): boolean
  refuseRoomIntent(message: string): void
  switchToOriginalRoom(): boolean
  switchToModifiedRoom(): void

  // ---- Studio: camera and light ----

  setStudioViewMode(viewMode: ViewMode, isStudio: true, fov?: number): void
  studioStartSession(): void
  studioStopSession(): void
  /** The frame of a picture lies over the view, width over height; absent when none does. */
  setStudioFrame(shape?: number): void
  /** Degrees. */
  onChangeFOV(fov: number): void
  /** Sent once per frame while a joystick is held. */
  onJoysticksDragMove(eye: Joystick | null, sight: Joystick | null): void
  /** At full force: mm/s, and rad/s. */
  getJoysticksSensibility(): { joystickEyeSensibility: number; joystickSightSensibility: number }
  setJoysticksSensibility(eye: number, sight: number): void
  /** Without a room, the cameras of all rooms. */
  getCameras(roomUUID: string | undefined, thumbnail: Size): RoomCameras[] | undefined
  goToViewpoint(eye: Point3D, sight: Point3D, ms: number): void
  getSunAndLightsInfos(): Lighting
  /** Answers with the sun's new polar angle. */
  changeCameraMood(mood: Mood): number
  /** null doesn't change the value. */
  changeSunPosition(azimuth: number | null, polarAngle: number | null): void
  setNightMode(isNight: boolean, polarAngle: number): void
  getLightsState(): { on: number; off: number }
  switchLights(isOn: boolean): void
  getPlan2dSettings(): Plan2dSettings
  enablePlan2dFeature(...change: Plan2dChange): Plan2dSettings

  // ---- Studio: paths of the camera ----

  startRecord(): void
  stopRecord(): void
  /** Moves the camera to its place on the path at that time (ms). */
  updatePlayer(time: number, isPlaying?: true): void
  /** Corrects the path at that time (ms), so that it leads through the present view. */
  registerFrame(time: number): void
  saveRecord(): { record: CameraRecord; levelUUID: string }
  getCurrentLevelUUID(): string
  loadRecord(timeline: CameraRecord['timeline'], uuid: string): void

  // ---- Studio: pictures ----

  /** A picture of exactly this size. The editor for 3D files has this command too. */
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

  /** Starts the search for proposals. "AutoFurnishMessage" is sent for each picture's proposal. */
  launchAutoFurnishFromHQIDs(imageIDs: (number | string)[], room?: FurnishedRoom, roomUUID?: string): void
  changeAutoFurnishSolution(solution: number): void
  getOptionsForSolution(solution: number): SolutionOptions
  adjustZoneForSolution(solution: number, zone: number, isVisible: boolean): void
  adjustMaterialForSolution(solution: number, onWall: boolean, onFloor: boolean): SolutionCoverings
  /** If `keep` is false, the room gets its own furniture back. */
  stopAutoFurnish(keep: boolean): void

  // ---- Assistant ----

  insertProducts(id: string, quantity: number): EditOutcome<{ count: number }>
  /** Selects all products of these types. */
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

  /** Without an answer nothing opens, and the user has been told why. */
  AuthenticationAndAppParamsRequired(): AppStart | undefined
  /** Answered with a new token. */
  TokenExpired(): string
  ShouldOpenBackup(backup: BackupFound): { shouldOpenBackup: boolean }
  ShouldRevertBackup(backup: BackupFound): { shouldRevertBackup: boolean }

  // ---- Planner ----

  AppError(error: { event: string; errorMessage?: string }): void
  ShowForceGrayBoxesWarning(): void
  /** The edited room has changed. */
  InputParamsUpdate(room: { roomType: number; areaFloor: number; roomUUID: string }): void
  /** With two or more rooms, the whole level is edited. */
  UpdateLevelEditor(level: { actualRoomCount?: number; manipHasBeenStarted?: true; error?: string }): void
  /** A new room is in its place. */
  RoomCreated(): void
  /** The levels have changed without a command. */
  ChangeLevelTransaction(levels: PlannerLevelEntry[]): void
  PlannerReframer(view: { shouldDisplayReframer: boolean }): void
  ShareAndCollab(proposal: { message: 'forceCanSave'; value: boolean }): void
  PlannerOnboarding(tutorial: { type: 'nextStep' }): void
  /** All notifications of the page. */
  default(notification: Notification): void

  // ---- Selection and tools ----

  selection(selection: SelectionMessage): void
  AddWallsEvent(tool: DrawingState): void
  ApplyMaterialEvent(tool: PlacingState): void
  ApplyBayEvent(tool: PlacingState & { placedCount?: number }): void
  material_orientation(message: 'exit'): void
  /** `isUnreadable`: the file is to blame, so it would fail again. */
  UploadFloorPlan(upload: { success: true } | { error: string; isUnreadable?: true }): void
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

/** The page's notifications. The app gets all of them as "default". */
export interface Notifications {
  changeViewMode: { viewMode: ViewMode }
  undoRedoStateChanged: {
    undoStackLength: number
    redoStackLength: number
    /** Number of steps since the plan was stored. */
    filterUndoLength: number
    /** The plan can be saved even without a single step. */
    forceCanSave: boolean
  }
  createNotification: {
    type:
      | 'bayAdded'
      | 'furnituresApplySimilarParameters'
      | 'furnituresAutoMove'
      | 'outOfBoundsValue'
      /** A command that nobody waits for failed, as its product is gone or can't be reached. */
      | 'productMissing'
  }
  sendProductActionEvent: { productEventData: ProductAction }
}
export type Notification = {
  [Name in keyof Notifications]: { eventName: Name } & Notifications[Name]
}[keyof Notifications]

/** The state of the page, as it reports it. */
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
/** Names of the events that are answered. */
export type QuestionName = { [Name in EventName]: ReturnType<Events[Name]> extends void ? never : Name }[EventName]
export type EventAnswer<Name extends EventName> = ReturnType<Events[Name]>
