/*
 * Turns the planner's inputs and the state of the app around them into the one object with which
 * the page starts. `seedOf` picks at most one thing to create or open, and `startParametersOf`
 * lays the common fields over it. Whether the room is only proposed decides under which field the
 * project's ID travels. The result comes as a promise, because the tracking choice and the asset
 * quality have to be read first.
 */
import { currentLanguage } from '@/i18n/language'
import { typicalRoomSurface } from '@/models/catalog/roomTypes'
import { readAssetQuality } from '@/plannerHost/page/assetQuality'
import { loadTrackingChoice } from '@/services/analytics/trackingChoice'
import type { PictureSeed, PlannerStart, RoomSeed, ScanSeed, ShapeSeed } from '@/services/planner/start'
import type { ViewMode } from '@/services/planner/vocabulary'

import { type PlannerInputs, type PlannerMode, roomNameOf } from './plannerInputs'

/** Values that aren't part of the planner's inputs. */
export interface StartSurroundings {
  userId: string | number | null
  isAuthenticated: boolean
  isImperial: boolean
  isDark: boolean
  useAutoInsert: boolean
  /**
   * Decides `editionMode`. It is separate from `inputs.mode`, which isn't read here.
   */
  mode?: PlannerMode
  viewMode?: ViewMode
  getServerURL: (path: string) => string
}

/** The parameters with which the page starts. */
export async function startParametersOf(
  inputs: PlannerInputs,
  { userId, isAuthenticated, isImperial, isDark, useAutoInsert, mode, viewMode, getServerURL }: StartSurroundings,
): Promise<PlannerStart> {
  // A proposed room must not open the project itself. With `SCMode`, a `roomShape` and project 12,
  // `projectID` stays undefined and `proposedFor` is 12. Otherwise it is the other way round.
  const isProposed = proposesNewRoom(inputs)
  // Any answer but "accepted" leaves only the mandatory consent.
  const hasConsent = (await loadTrackingChoice()) === 'accepted'
  return {
    ...seedOf(inputs, getServerURL),
    readonly: inputs.readonly,
    userId,
    isAuthenticated,
    viewMode,
    editionMode: mode === 'edit',
    imperialUnit: isImperial,
    language: currentLanguage().languageTag,
    analyticsConsents: hasConsent ? ['Tracking', 'Functional', 'Mandatory'] : ['Mandatory'],
    intentUUID: inputs.designIntentUUID,
    projectID: isProposed ? undefined : inputs.projectID,
    proposedFor: isProposed ? inputs.projectID : undefined,
    levelIdx: inputs.levelIndex,
    levelUUID: inputs.levelUUID,
    isDark,
    assetQualitySetting: await readAssetQuality(),
    shouldSaveAtStart: inputs.shouldSaveAtStart,
    shouldMergeAtStart: inputs.shouldMergeAtStart,
    projectConvId: inputs.projectConvId ?? undefined,
    autoFurnishMediaID: inputs.autoFurnishMediaID,
    autoFurnishMediaThumbnail: inputs.autoFurnishMediaThumbnail,
    useAutoInsert,
    floorPlanPath: inputs.floorPlanPath && getServerURL(inputs.floorPlanPath),
  }
}

/** A proposed new room is drawn by itself: the project's owner puts it in its place later. */
export const proposesNewRoom = (inputs: PlannerInputs) => inputs.SCMode && beginsWithRoom(inputs)

/**
 * A `roomUUID` doesn't count, as that room already exists in the project and needs its `projectID`
 * to be opened.
 */
const beginsWithRoom = ({ mediaID, roomShape, roomIMProjPath }: PlannerInputs) =>
  Boolean(mediaID ?? roomShape ?? roomIMProjPath)

/** What the page creates or opens first: the first of these that the inputs name. */
function seedOf(
  inputs: PlannerInputs,
  getServerURL: (path: string) => string,
): PictureSeed | ShapeSeed | ScanSeed | RoomSeed | undefined {
  const { roomType, projectID } = inputs
  const roomName = roomNameOf(roomType)
  // Type 0 and a missing type both send no name here, whereas the other seeds then carry the name
  // of type 0.
  if (inputs.mediaID) {
    return {
      ...(roomType && { roomName }),
      roomType,
      imageProjectId: inputs.mediaProjectID,
      imageLevelIndex: inputs.mediaLevelIndex,
      imageId: inputs.mediaID,
      imageRoomUUIDs: [inputs.mediaRoomUUID],
    }
  }
  // A size in words becomes square metres even for users of imperial units: size "l" of type 3 is
  // 10. A number passes unchanged.
  if (inputs.roomShape) {
    const { roomSurface, roomShape, ceilingHeight } = inputs
    return {
      roomName,
      roomType,
      roomSurface:
        typeof roomSurface === 'string' ? typicalRoomSurface(roomType ?? 0, roomSurface, 'metric') : roomSurface,
      roomShape,
      ceilingHeight,
    }
  }
  if (inputs.roomIMProjPath)
    return {
      roomName,
      roomType,
      roomIMProjURL: getServerURL(inputs.roomIMProjPath),
      insertScanFurniture: inputs.insertFurniture,
    }
  // A room can be found only within its project, so both IDs are needed.
  if (inputs.roomUUID && projectID)
    return { roomUUIDs: [inputs.roomUUID], isProposed: inputs.SCMode, roomName, roomType }
  // Without a seed, the project and level fields alone say what to open. A floor plan also comes
  // this way, through `floorPlanPath`.
  return undefined
}
