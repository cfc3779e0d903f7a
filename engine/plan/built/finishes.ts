import type { Finish } from '../../furniture/types'
import { isOutdoor } from '../rooms'
import type { Room } from '../types'

/** The materials of a house where the user has chosen none. The 3D view and ordered pictures use the same ones. */

/** A wall that was cut off, seen from above. */
export const cutFinish: Finish = '#6b645d'
export const ceilingFinish: Finish = 'roller #fdfcfa'
export const wallFinish = (room?: Room): Finish => (room ? 'roller #f3eee6' : 'roller #ebe5da')
export const floorFinish = ({ type }: Room): Finish =>
  type === 30 ? 'grass' : isOutdoor(type) ? 'deck' : wetRooms.has(type) ? 'largeTiles' : 'paleBoards'

export const hasSkirting = (room?: Room) => !!room && !isOutdoor(room.type) && !wetRooms.has(room.type)

const wetRooms = new Set([3])

/** Floors and ceilings have ids of their own, as the room's id stands for the whole room. */
export const floorOf = ({ id }: Pick<Room, 'id'>) => `${id} floor`
export const ceilingOf = ({ id }: Pick<Room, 'id'>) => `${id} ceiling`
