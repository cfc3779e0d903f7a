import { translate } from '@/i18n/translate'
import { alert } from '@/platform/alert'
import type { PlannerEntry } from '@/services/planner/plannerEntry'
import { ViewingModes } from '@/services/planner/vocabulary'

import { roomNameOf } from './plannerInputs'

type Picture = Pick<PlannerEntry, 'autoFurnishMediaID' | 'autoFurnishMediaThumbnail'>

/** Opens the planner to furnish a room like a picture. It asks the user for the room first. */
export const entryToFurnishLike = (picture: Picture, roomType = 0): PlannerEntry => ({
  ...picture,
  initialRouteName: 'projectRoomSelector',
  mode: 'autofurnish',
  isMine: true,
  roomType,
  roomName: roomNameOf(roomType),
  viewMode: ViewingModes.View3D,
})

/**
 * Whether somebody with an open plan has to say which room a picture furnishes. Only stored rooms can be chosen: if
 * there is just one, they may mean another that they have drawn since.
 */
export const asksForRoom = (stored: number, drawn = 0): boolean => stored > 1 || !(stored || drawn)

export const sayNoKitchens = (): void =>
  alert(
    translate('autoFurnish.notAvailable.title'),
    translate('autoFurnish.notAvailable.description'),
    [{ text: translate('common.ok') }],
    { cancelable: true },
  )
