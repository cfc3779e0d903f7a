import type { MediaModel } from '@/models/feed/MediaModel'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import { ViewingModes } from '@/services/planner/vocabulary'

type Pictured = Pick<MediaModel, 'mediaID' | 'projectID' | 'levelIndex' | 'id' | 'coverLandscape' | 'ownerInfo'>

/** Opens the planner in the room of a picture, to look around there. */
export const entryToPicturedRoom = (
  { mediaID, projectID, levelIndex, id: roomID, coverLandscape, ownerInfo }: Pictured,
  roomType: number | undefined,
  isPrivate: boolean,
): PlannerEntry => ({
  roomWithImage: { mediaID, projectID: Number(projectID), levelIndex, roomID, isPrivate },
  roomType,
  ownerInfo: { avatarURL: ownerInfo.avatarURL ?? undefined, displayName: ownerInfo.username ?? undefined },
  mode: 'roomImage',
  // The room opens at eye height, as in its picture.
  viewMode: ViewingModes.ViewFP,
  autoFurnishMediaID: mediaID,
  autoFurnishMediaThumbnail: coverLandscape ?? undefined,
})
