import type {
  ExteriorDefinition,
  FaceDefinition,
  FurnitureDefinition,
  Length,
  OpenedVertexDefinition,
  OpeningDefinition,
  RoomShape,
  RoomWord,
  SelectionToolbarData,
  Viewpoint,
  WallDefinition,
} from './vocabulary'

/**
 * Records that commands and events of the planner carry. A field that the page may leave out of an answer is
 * `| undefined`, not `?`: so the page can't forget it, and a new name on one side fails the type check.
 */

/** Events for which the tutorial can wait. */
export type TutorialKey =
  | 'Wall selected'
  | 'DragWall'
  | 'InsertDoors'
  | 'InsertDoor'
  | 'InsertWindows'
  | 'InsertWindow'
  | 'onSelectedFace'
  | 'InsertMaterial'
  | 'InsertMaterials'
  | 'InsertFurniture'
  | 'DragMoveFurniture'
  | 'ChangeViewController'
  | 'SaveProject'
  | 'LevelBorderInsertManip'

// ---- Selection ----

/** The page's record of the selected furniture. The app adds fields for its own controls. */
export type SelectedFurniture = Omit<FurnitureDefinition, 'isEditable' | 'isDuplicable'>
export type SelectedWall = Omit<WallDefinition, 'isArrayOfWalls'>

export type SelectionMessage =
  | { type: 'onSelectedWall' | 'onSelectedWalls'; selection: SelectedWall }
  | {
      type: 'onSelectedFurniture'
      selection: SelectedFurniture
      /** A user product that stands as a box: the user may choose how it is shown. */
      showUserProductWarning?: { uuid: string }
    }
  | { type: 'onSelectedBay'; selection: OpeningDefinition }
  | { type: 'onSelectedFace'; selection: FaceDefinition }
  | { type: 'onSelectedExterior'; selection: ExteriorDefinition }
  | { type: 'onSelectedOpenedVertex'; selection: OpenedVertexDefinition }
  | { type: 'onSelectionCleared' }
  /** The single selected product was tapped again. */
  | { type: 'onTappedAgain' }
  /** The selection stays the same, but its toolbar moves or hides. */
  | { type: 'onSelectionToolbarUpdate'; selection: { uuid: string; selectionToolbarData?: SelectionToolbarData } }

/** How a covering lies on its surface: angle in radians, and offset as a part of the pattern's size, from −1 to 1. */
export interface MaterialPlace {
  orientation: number
  offset: { x: number; y: number }
}

export interface UserMaterial {
  dbId: string
  smallThumbnail: string
  mediumThumbnail: string
  categoryTagID: number
}

// ---- Products ----

/** The size of a door or window before it is placed. */
export interface OpeningSizes {
  name: string
  imgURL: string
  width: Length
  height: Length
  heightFromFloor: Length
}

export interface ProductAction {
  action: string
  dbId: string | number
  isUserProduct?: boolean
  /** The type of the room, as text. */
  cellType?: string
  sourceType?: string
}

/**
 * The state of a tool that places products: complete when it starts, then only what has changed. `enable` false means
 * that it has ended.
 */
export interface PlacingState {
  enable?: boolean
  error?: string
  /** Picture and name of the product that is being placed. */
  uri?: string
  name?: string
  canUndo?: boolean
  canRedo?: boolean
}

// ---- Rooms, walls and levels ----

/** A room that can be added to a level: from a shape, from a scan, or described to the assistant. */
export type NewRoom = ShapedRoom | ScannedRoom | DescribedRoom
export interface ShapedRoom {
  roomName: string
  roomType: number
  roomShape: RoomShape
  /** Square metres. */
  roomSurface: number
  /** In millimetres. The page uses the height of the level instead. */
  ceilingHeight: number
}
export interface ScannedRoom {
  roomName: string
  roomType: number
  /** Address on the local server. */
  roomIMProjURL: string
  insertScanFurniture: boolean
}
export interface DescribedRoom {
  roomName?: string
  roomType?: RoomWord
  roomShape?: 'square' | 'rectangle' | 'l_shape' | 't_shape' | 'u_shape'
  /** Square metres. */
  surface?: number
  /** Metres. */
  width?: number
  length?: number
}

export type BorderKind = 'wall' | 'separator' | 'exterior'
/**
 * The state of the tool that draws walls: complete when it starts, then only what has changed. `enable` false means
 * that it has ended.
 */
export interface DrawingState {
  enable?: boolean
  error?: string
  mode?: BorderKind
  /** Any other way of drawing than "free-hand" goes wall by wall. */
  manip?: string
  wallThickness?: Length
  bordersSelectedCount?: number
  isMetric?: boolean
  canUndo?: boolean
  canRedo?: boolean
}

/** The app sends it back with another height. */
export interface LevelDefinition {
  id: string
  /** Also rooms that aren't saved yet. */
  roomCount: number
  levelHeight: { currentValue: Length }
}

// ---- Saving and proposals ----

/** Unsaved work that the page has found on the device. */
export interface BackupFound {
  /** ISO text. */
  cacheDate: string
  isLevelMode: boolean
  /** The plan was saved elsewhere after this backup was made. */
  isOutdated?: boolean
}

/** Where the open plan is stored. */
export interface StoredRoom {
  projectID: number
  projectUUID: string | undefined
  levelUUID: string
  roomUUID: string
  /** Square metres. */
  areaFloor: number
}
/** A collaborator's description of a proposal. */
export interface ProposalDetails extends Screenshot {
  description: string
}
export interface Screenshot {
  thumbnail: string
  viewpoint: Viewpoint
}

// ---- Studio ----

/**
 * The position of a joystick. The angle is in radians, 0 is up and it grows counter-clockwise; the force is from 0 to
 * 1.
 */
export interface Joystick {
  angle: number
  force: number
}
export interface RoomCameras {
  roomUUID: string
  roomName: string
  /** null: the cameras must be requested for this room. */
  cameras: Screenshot[] | null
}

export type Mood = 'default' | 'golden_hour' | 'night' | 'nordic'
export interface Lighting {
  azimuth: number
  /** The angle from the zenith. Exactly π means night. */
  polarAngle: number
  selectedMoodId: Mood | undefined
  hasLights: boolean
  lightsOn: boolean
}

export interface Plan2dSettings {
  showFurnitures: boolean
  showMaterials: boolean
  showRoomName: boolean
  showRoomSurface: boolean
  showAnnotations: boolean
  showBayMeasures: boolean
  /** One entry for each room. */
  showMeasures: { uuid: string; name: string; value: boolean }[]
  measureSize: 0 | 1 | 2 | 3 | 4
  wallColor: 'black' | 'grey'
}
export type Plan2dChange = {
  [Name in keyof Plan2dSettings]: [name: Name, value: Plan2dSettings[Name]]
}[keyof Plan2dSettings]

/** A saved path of the camera. The app keeps it whole and gives it back. */
export interface CameraRecord {
  uuid: string
  /** An address that is still valid when the page has closed. */
  image: string
  /** By rising time, in ms. `isCorrected`: the user has corrected the camera at this moment. */
  timeline: { t: number; view: Viewpoint; fov: number; isCorrected?: true }[]
}

export type RenderQuality =
  | 'sdRenders'
  | 'fhdRenders'
  | 'uhdRenders'
  | 'video720p'
  | 'video1080p'
  | 'video4K'
  | 'cutViewsRender'
  | 'panoramicImages'
export interface Backplate {
  /** "black", "white", "transparent", "gradient_white_grey" and "grey" are plain grounds; others show a place. */
  id: string
  name: string
  previewURL: string
}

// ---- Autofurnish ----

export type FurnishedRoom = 'all' | 'bathroom' | 'bedroom' | 'livingroom'
export interface SolutionCoverings {
  onWall: boolean
  onFloor: boolean
}
export interface SolutionOptions extends SolutionCoverings {
  /** Groups of furniture, each with one or several pictures. */
  zones: ({ id: string } & ({ thumbnail: string } | { thumbnails: string[] }))[]
  activeZones: boolean[]
  walls: { thumbnail: string }[]
  floor: { thumbnail: string } | undefined
}
export type AutoFurnishMessage = { originalFurnituresCount?: number } & (
  | { type: 'onNewSolution'; solutionsCount: number; imageID: string }
  | { type: 'onEndTemplate' | 'onNoSolution' }
  | { type: 'error'; errMessage: string }
  | { type: 'onZoneChange'; zoneIndex: number }
)

// ---- Assistant ----

/** The result of a command of the assistant. A refusal is a result too, which the model explains. */
export type EditOutcome<Success> = ({ ok: true } & Success) | { ok: false; reason: string }
export interface PlanItem {
  uuid: string
  name: string
  thumbnailURLMedium: string
}

// ---- Other programs of the build ----

export interface ProductUpload {
  name: string
  description: string | null
  isPrivate: boolean
  defaultLanguage: string
  categoryTagID: string
  colorTagIDs: string[]
  materialTagIDs: string[]
}
export interface StoredThumbnail {
  id: number
  metadata: { updateDate: string; levelIndex: number; resolution: [width: number, height: number] }
}
/** Each message has one of these forms. */
export type Progress<Success = object> =
  { progression: number } | { errorMessage: string } | ({ success: true } & Success)
