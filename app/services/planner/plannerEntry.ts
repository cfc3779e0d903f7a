import type { RoomShape, ViewMode } from './vocabulary'

/** What a screen tells the planner when it opens it. All fields are optional; 0 and false count as given. */
export type PlannerEntry = {
  /** A number, or text when it comes from a link. */
  projectID?: number | string
  /** The conversation of those who work on the project; null if there is none. */
  projectConvId?: number | null
  levelIndex?: number | string
  levelUUID?: string
  roomID?: string
  roomName?: string
  roomType?: number | string
  designIntentUUID?: string
  mode?:
    | 'edit'
    | 'viewer-readonly'
    | 'SCViewer-readonly'
    | 'SCAddRoomReviewChanges'
    | 'SCUpdateRoomReviewChanges'
    | 'studioPhoto'
    | 'autofurnish'
    | 'roomImage'
    | 'saveAsStart'
  viewMode?: ViewMode
  isMine?: boolean
  isShared?: boolean
  /** The user edits somebody else's project, so that saving makes a proposal. */
  SCMode?: boolean
  shouldMergeAtStart?: boolean
  ownerInfo?: { avatarURL?: string; displayName?: string }
  productIds?: string[]
  isUserProduct?: boolean
  roomShape?: RoomShape
  /** Square metres. */
  roomSurface?: number
  /** Millimetres. */
  ceilingHeight?: number
  startRoomCreationFlow?: boolean
  /** The file of a room scan to start with. */
  roomIMProjPath?: string
  insertFurniture?: boolean
  floorPlanPath?: string
  autoFurnishMediaID?: number
  autoFurnishMediaThumbnail?: string
  launchOnboarding?: boolean
  initialRouteName?: 'planner' | 'projectRoomSelector' | 'roomScanFlow'
  currentProject?: { id?: number; uuid?: string; convId?: number; isMine?: boolean; isShared?: boolean }
  currentLevel?: { id?: string }
  room?: { id?: string; intentId?: string; type?: number; areaFloor?: number }
  roomWithImage?: {
    mediaID?: number
    projectID?: number
    levelIndex?: number
    roomID?: string
    roomType?: number
    isPrivate?: boolean
  }
}
