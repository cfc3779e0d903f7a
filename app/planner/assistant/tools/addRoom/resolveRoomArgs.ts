import { z } from 'zod'

import type { DescribedRoom } from '@/services/planner/records'

import { fold } from './fold'
import { roomShapeFromWord, roomShapeWords, roomTypeFromWord, roomTypeWords } from './roomWords'

/** Square metres. */
export const ROOM_SURFACE_MIN = 2
export const ROOM_SURFACE_MAX = 60
export const ROOM_SURFACE_DEFAULT = 12
/** Metres. */
const ROOM_DIMENSION_MIN = 1
const ROOM_DIMENSION_MAX = 20

/** What is known of a room. It has a width and a length, or a surface, or no size yet. */
export type RoomArgs = Omit<DescribedRoom, 'roomName'>
export const isByDimensions = ({ width, length }: RoomArgs): boolean => width !== undefined && length !== undefined

/** The model's arguments. */
export interface ToldRoom {
  roomType?: string
  roomShape?: string
  footprint?: { width?: number; length?: number; surface?: number }
}
/** A size that no room can have counts as none, so that the card asks for it. */
export const roomFootprintSchema = ({ area, sizes }: { area: string; sizes: string }) =>
  z
    .union([
      z.object({ width: z.number(), length: z.number() }).describe(sizes),
      z.object({ surface: z.number().min(ROOM_SURFACE_MIN).max(ROOM_SURFACE_MAX) }).describe(area),
    ])
    .optional()
    .catch(undefined)

/**
 * Models also fill in what nobody has said. Only what the user's own words confirm is kept, and the card asks for the
 * rest. Without a prompt, everything possible is kept.
 */
export function resolveRoomArgs({ roomType, roomShape, footprint = {} }: ToldRoom, prompt?: string): RoomArgs {
  const said = <Key extends string>(key: Key | undefined, wordsOf: (key: Key) => string[]) =>
    key && (!prompt || [key, ...wordsOf(key)].some(word => hasWord(prompt, word))) ? key : undefined
  const numbers = prompt && numbersIn(prompt)
  const sized = (value: number | undefined, min: number, max: number) =>
    value !== undefined && value >= min && value <= max && (!numbers || numbers.includes(value)) ? value : undefined

  const room = {
    roomType: said(roomTypeFromWord(roomType), roomTypeWords),
    roomShape: said(roomShapeFromWord(roomShape), roomShapeWords),
  }
  const width = sized(footprint.width, ROOM_DIMENSION_MIN, ROOM_DIMENSION_MAX)
  const length = sized(footprint.length, ROOM_DIMENSION_MIN, ROOM_DIMENSION_MAX)
  if (width !== undefined && length !== undefined) return { ...room, width, length }
  const surface = sized(footprint.surface, ROOM_SURFACE_MIN, ROOM_SURFACE_MAX)
  return surface === undefined ? room : { ...room, surface }
}

/** Whether the prompt contains the whole word: "bedrooms" doesn't contain "bedroom". */
function hasWord(prompt: string, word: string): boolean {
  const letters = fold(word).replace(/[\\^$.*+?()[\]{}|/]/g, '\\$&')
  return new RegExp(`(?<![\\p{L}\\p{N}])${letters}(?![\\p{L}\\p{N}])`, 'u').test(fold(prompt))
}

const numbersIn = (prompt: string): number[] =>
  (prompt.match(/[0-9]+(?:[.,][0-9]+)?/g) ?? []).map(text => Number(text.replace(',', '.')))
