import { currentLanguage } from '@/i18n/language'
import { typicalRoomSurface } from '@/models/catalog/roomTypes'
import { readAssetQuality } from '@/plannerHost/page/assetQuality'
import { loadTrackingChoice } from '@/services/analytics/trackingChoice'
import type { PictureSeed, PlannerStart, RoomSeed, ScanSeed, ShapeSeed } from '@/services/planner/start'
import type { ViewMode } from '@/services/planner/vocabulary'

import { type PlannerInputs, type PlannerMode, roomNameOf } from './plannerInputs'

/** What the page can't learn from the planner's inputs. */
export interface StartSurroundings {
  userId: string | number | null
  isAuthenticated: boolean
  isImperial: boolean
  isDark: boolean
  useAutoInsert: boolean
  mode?: PlannerMode
  viewMode?: ViewMode
  getServerURL: (path: string) => string
}

/** What the page is told to open, and how. */
export async function startParametersOf(
  inputs: PlannerInputs,
  { userId, isAuthenticated, isImperial, isDark, useAutoInsert, mode, viewMode, getServerURL }: StartSurroundings,
): Promise<PlannerStart> {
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
    // A new room that is proposed stands by itself: its owner gives it its place in the plan.
    projectID: inputs.SCMode && beginsWithRoom(inputs) ? undefined : inputs.projectID,
    levelIdx: inputs.levelIndex,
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

const beginsWithRoom = ({ mediaID, roomShape, roomIMProjPath }: PlannerInputs) =>
  Boolean(mediaID ?? roomShape ?? roomIMProjPath)

/** What the page makes or opens first: the first of these that the inputs name. */
function seedOf(
  inputs: PlannerInputs,
  getServerURL: (path: string) => string,
): PictureSeed | ShapeSeed | ScanSeed | RoomSeed | undefined {
  const { roomType, projectID } = inputs
  const roomName = roomNameOf(roomType)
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
  if (inputs.roomUUID && projectID) return { roomUUIDs: [inputs.roomUUID], roomName, roomType }
  return undefined
}
