import type { AssetQuality, RoomShape, ViewMode } from './vocabulary'

/**
 * The answer to "AuthenticationAndAppParamsRequired": which program of the build to run, and with what. Without a name
 * it is the planner.
 */
export type AppStart = PlannerStart | ProductViewerStart | ThumbnailStart | PushProjectsStart | GeometryEditorStart

export type PlannerStart = Opening & Partial<PictureSeed & ShapeSeed & ScanSeed & RoomSeed>

/** Fields have `| undefined` instead of `?`, so that none can be forgotten when the record is built. */
interface Opening {
  appName?: undefined
  /** `editionMode` has priority over it. */
  readonly: boolean | undefined
  /** Null for somebody who isn't signed in. */
  userId: number | string | null
  isAuthenticated: boolean
  /** Undefined means 2D. */
  viewMode: ViewMode | undefined
  editionMode: boolean
  imperialUnit: boolean
  /** "en-GB", "fr-FR", "es-ES", "de-DE" or "pt-PT". */
  language: string
  analyticsConsents: ('Tracking' | 'Functional' | 'Mandatory')[]
  /** The id of a proposal. Without a project, it is the proposal's own. */
  intentUUID: string | undefined
  /** A text if it comes from a link. Undefined if the plan belongs to no project yet. */
  projectID: number | string | undefined
  /** The project for which a new room is drawn by itself, to be proposed. */
  proposedFor: number | string | undefined
  /** Place among the project's levels. Undefined or −1 means the ground level. */
  levelIdx: number | string | undefined
  /** Goes before its place, which changes when another device adds a floor. */
  levelUUID: string | undefined
  isDark: boolean
  assetQualitySetting: AssetQuality
  shouldSaveAtStart: boolean | undefined
  shouldMergeAtStart: boolean | undefined
  projectConvId: number | undefined
  autoFurnishMediaID: number | undefined
  autoFurnishMediaThumbnail: string | undefined
  useAutoInsert: boolean
  /** A picture or PDF to trace on an empty level. */
  floorPlanPath: string | undefined
}

// ---- What the planner begins with: at most one of these ----

interface NamedRoom {
  roomName?: string
  roomType: number | undefined
}
/** A copy of the room in a picture. */
export interface PictureSeed extends NamedRoom {
  imageProjectId: number | undefined
  imageLevelIndex: number | undefined
  imageId: number
  imageRoomUUIDs: (string | undefined)[]
}
/** A new room. */
export interface ShapeSeed extends NamedRoom {
  /** Square metres. */
  roomSurface: number | undefined
  roomShape: RoomShape
  /** Millimetres. */
  ceilingHeight: number | undefined
}
/** A scanned room. */
export interface ScanSeed extends NamedRoom {
  roomIMProjURL: string
  insertScanFurniture: boolean | undefined
}
/** A single room of the project. */
export interface RoomSeed extends NamedRoom {
  roomUUIDs: string[]
  /** A change of the room is to be proposed: if the room is gone, nothing opens. */
  isProposed: boolean | undefined
}

// ---- The other programs of the build ----

/** Shows one product, which the user can turn. */
export interface ProductViewerStart {
  appName: 'ProductViewerApp'
  isDarkMode: boolean
  token: string
  productDBID: string
  isUserProduct: boolean
  isMaterial: boolean
  isProd: true
}

/** Makes a picture of a level, as the project's cover. */
export interface ThumbnailStart {
  appName: 'GenerateThumbnailApp'
  projectId: number
  levelIndex: number
  /** Width and height may have fractions. */
  width: number
  height: number
  projectThumbnailPath: string
}

/** Creates projects from before the user had an account. */
export interface PushProjectsStart {
  appName: 'PushProjectIntentApp'
  userID: number
  localProjects: LocalProject[]
}
export interface LocalProject {
  projectUUID: string
  name: string
  description: string | null
  localRooms: LocalRoom[]
}
export interface LocalRoom {
  /** The layout file of the room, or null if it had none. */
  content: string | null
  metaContent: { name?: string; areaFloor?: number; typeID?: number | string; levelUUID?: string }
}

/** Shows a 3D file, and uploads it as a product of the user's own. */
export interface GeometryEditorStart {
  appName: 'GeometryEditorApp'
  fileURL: string
  isDarkMode: boolean
  token: string
}
