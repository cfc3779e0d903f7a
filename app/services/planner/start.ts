import type { AssetQuality, RoomShape, ViewMode } from './vocabulary'

/**
 * What the page is told when it asks "AuthenticationAndAppParamsRequired": which program of the build shall run, and on
 * what. Without a name it is the planner.
 */
export type AppStart = PlannerStart | ProductViewerStart | ThumbnailStart | PushProjectsStart | GeometryEditorStart

export type PlannerStart = Opening & Partial<PictureSeed & ShapeSeed & ScanSeed & RoomSeed>

/** `| undefined` in place of `?`: whoever builds the record can't forget a field. */
interface Opening {
  appName?: undefined
  /** `editionMode` wins over it. */
  readonly: boolean | undefined
  /** Null for somebody who isn't signed in. */
  userId: number | string | null
  isAuthenticated: boolean
  /** Absent: 2D. */
  viewMode: ViewMode | undefined
  editionMode: boolean
  imperialUnit: boolean
  /** "en-GB", "fr-FR", "es-ES", "de-DE" or "pt-PT". */
  language: string
  analyticsConsents: ('Tracking' | 'Functional' | 'Mandatory')[]
  /** A proposal. It may come without a project, which then is the proposal's own. */
  intentUUID: string | undefined
  /** Text when it comes from a link. Absent: the plan belongs to no project yet. */
  projectID: number | string | undefined
  /** Position among the project's levels. Absent or −1: the ground level. */
  levelIdx: number | string | undefined
  isDark: boolean
  assetQualitySetting: AssetQuality
  shouldSaveAtStart: boolean | undefined
  shouldMergeAtStart: boolean | undefined
  projectConvId: number | undefined
  autoFurnishMediaID: number | undefined
  autoFurnishMediaThumbnail: string | undefined
  useAutoInsert: boolean
  /** A picture or a PDF, to be traced on an empty level. */
  floorPlanPath: string | undefined
}

// ---- What the planner begins with: at most one of these ----

interface NamedRoom {
  roomName?: string
  roomType: number | undefined
}
/** The room in a picture, as a copy. */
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
/** Only this room of the project. */
export interface RoomSeed extends NamedRoom {
  roomUUIDs: string[]
}

// ---- The other programs of the build ----

/** One product that turns under the finger. */
export interface ProductViewerStart {
  appName: 'ProductViewerApp'
  isDarkMode: boolean
  token: string
  productDBID: string
  isUserProduct: boolean
  isMaterial: boolean
  isProd: true
}

/** Pictures a level, and makes it the project's cover. */
export interface ThumbnailStart {
  appName: 'GenerateThumbnailApp'
  projectId: number
  levelIndex: number
  /** Both may have fractions. */
  width: number
  height: number
  projectThumbnailPath: string
}

/** Creates the projects that somebody made before having an account. */
export interface PushProjectsStart {
  appName: 'PushProjectIntentApp'
  userID: number
  localProjects: LocalProject[]
}
export interface LocalProject {
  name: string
  description: string | null
  localRooms: LocalRoom[]
}
export interface LocalRoom {
  /** The room's layout file, if it had one. */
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
