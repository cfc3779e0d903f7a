import { translate } from '@/i18n/translate'
import type { RoomSize } from '@/models/catalog/roomTypes'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import type { ViewMode } from '@/services/planner/vocabulary'

/** Modes that a caller asks for, and those that the planner enters by itself. */
export type PlannerMode =
  | NonNullable<PlannerEntry['mode']>
  | 'mergeAsStart'
  | 'prepareStudioPhoto'
  | 'prepareAutofurnish'
  | 'SCsave'
  | 'waitingForNetwork'

/** Fields that are taken over from the entry unchanged. */
type Said = Pick<
  PlannerEntry,
  | 'projectID'
  | 'projectConvId'
  | 'levelUUID'
  | 'levelIndex'
  | 'roomName'
  | 'designIntentUUID'
  | 'SCMode'
  | 'shouldMergeAtStart'
  | 'ownerInfo'
  | 'productIds'
  | 'isUserProduct'
  | 'roomShape'
  | 'ceilingHeight'
  | 'startRoomCreationFlow'
  | 'roomIMProjPath'
  | 'insertFurniture'
  | 'floorPlanPath'
  | 'autoFurnishMediaID'
  | 'autoFurnishMediaThumbnail'
>

/** What is open in the planner. One record for as long as it is open, whose fields change in place. */
export interface PlannerInputs extends Said {
  projectUUID?: string
  /** Absent: the whole level is edited. */
  roomUUID?: string
  roomType?: number
  areaFloor?: number
  mediaID?: number
  mediaProjectID?: number
  mediaLevelIndex?: number
  mediaRoomUUID?: string
  mode?: PlannerMode
  viewMode?: ViewMode
  readonly?: boolean
  shouldSaveAtStart?: boolean
  showOnboarding?: boolean
  roomSurface?: number | RoomSize
}

const readonlyModes: PlannerEntry['mode'][] = [
  'SCAddRoomReviewChanges',
  'SCUpdateRoomReviewChanges',
  'SCViewer-readonly',
  'viewer-readonly',
]

/** The inputs for what the caller asked to open. */
export function inputsFrom(
  entry: PlannerEntry,
  isAuthenticated: boolean,
): { inputs: PlannerInputs; initialRouteName: NonNullable<PlannerEntry['initialRouteName']> } {
  const { currentProject, currentLevel, room, roomWithImage, mode } = entry
  const type = entry.roomType ?? roomWithImage?.roomType ?? room?.type
  const isOwnOrShared = (currentProject?.isMine ?? entry.isMine) || (currentProject?.isShared ?? entry.isShared)
  const inputs: PlannerInputs = {
    projectID: currentProject?.id ?? entry.projectID,
    projectUUID: currentProject?.uuid,
    projectConvId: currentProject?.convId ?? entry.projectConvId,
    levelUUID: currentLevel?.id ?? entry.levelUUID,
    levelIndex: entry.levelIndex,
    roomUUID: room?.id ?? entry.roomID,
    roomName: entry.roomName,
    roomType: type === undefined ? undefined : parseInt(String(type), 10),
    areaFloor: room?.areaFloor,
    designIntentUUID: room?.intentId ?? entry.designIntentUUID,
    mediaID: roomWithImage?.mediaID,
    mediaProjectID: roomWithImage?.projectID,
    mediaLevelIndex: roomWithImage?.levelIndex,
    mediaRoomUUID: roomWithImage?.roomID,
    mode: mode === 'roomImage' && roomWithImage?.isPrivate ? 'viewer-readonly' : mode,
    viewMode: entry.viewMode,
    readonly: !isOwnOrShared || readonlyModes.includes(mode),
    SCMode: entry.SCMode ?? (currentProject ? !currentProject.isMine : false),
    shouldSaveAtStart: mode === 'saveAsStart',
    showOnboarding: entry.launchOnboarding ?? false,
    ownerInfo: entry.ownerInfo,
    productIds: entry.productIds,
    isUserProduct: entry.isUserProduct,
    roomShape: entry.roomShape,
    roomSurface: entry.roomSurface,
    ceilingHeight: entry.ceilingHeight,
    startRoomCreationFlow: entry.startRoomCreationFlow,
    roomIMProjPath: entry.roomIMProjPath,
    insertFurniture: entry.insertFurniture,
    floorPlanPath: entry.floorPlanPath,
    autoFurnishMediaID: entry.autoFurnishMediaID,
    autoFurnishMediaThumbnail: entry.autoFurnishMediaThumbnail,
  }
  // A user who isn't signed in has no projects to choose from, so the planner opens with a new room.
  const hasNothingToChoose = entry.initialRouteName === 'projectRoomSelector' && !isAuthenticated
  if (hasNothingToChoose) Object.assign(inputs, defaultRoom(inputs.roomType))
  if (entry.shouldMergeAtStart || (isAuthenticated && inputs.shouldSaveAtStart))
    Object.assign(inputs, { shouldSaveAtStart: undefined, shouldMergeAtStart: true, mode: 'mergeAsStart' })
  return { inputs, initialRouteName: hasNothingToChoose ? 'planner' : (entry.initialRouteName ?? 'planner') }
}

/** Whether the plan belongs to no project yet, so that saving it has to make one. */
export function needsProject(
  { projectID, roomShape, roomIMProjPath, floorPlanPath, mediaID }: PlannerInputs,
  isAuthenticated: boolean,
): boolean {
  const isNew = projectID === undefined && Boolean(roomShape || roomIMProjPath || floorPlanPath)
  return isNew || (!isAuthenticated && mediaID !== undefined)
}

export const defaultRoom = (roomType = 0) => ({
  roomType,
  ceilingHeight: 2300,
  roomShape: 'Square' as const,
  roomSurface: 40,
  roomName: roomNameOf(roomType),
})

export const roomNameOf = (roomType = 0): string => translate(`taxonomy.room.${roomType}` as 'taxonomy.room.0')
