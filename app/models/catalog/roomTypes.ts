/*
 * Describes the kinds of room in a compact table and answers how large a room of a given type and
 * size usually is. The rows are expanded once into records with defaults filled in; the lookup
 * searches these by number and falls back to a common set of surfaces. Labels for the user are
 * built on the same lookup.
 */
import { PLANNER_ROOM_TYPE_IDS } from '@/services/planner/vocabulary'

export type RoomSize = 'xs' | 's' | 'm' | 'l' | 'xl'
type System = 'metric' | 'imperial'
type Surfaces = Record<RoomSize, number>

/** Kitchens are built to measure, so some actions aren't offered for them. */
export const KITCHEN = PLANNER_ROOM_TYPE_IDS.kitchen

export interface RoomType {
  roomType: number
  defaultName: string
  /** Types with a higher weight are offered first. */
  priorityWeight: number
  /** The room's tag in the catalog; -1 for none. */
  closedTag: number
  autofurnishRoomType: 'all' | 'bathroom' | 'bedroom' | 'livingroom'
  /** What rooms of this type usually measure, in m² and ft². */
  typicalSurface?: Record<System, Surfaces>
}

/**
 * Both lists run from xs to xl. The imperial figures are rounded values of their own, not
 * converted from the metric ones, so a change to one list needs a matching change in the other.
 */
const surfaces = (metric: number[], imperial: number[]): Record<System, Surfaces> => ({
  metric: sized(metric),
  imperial: sized(imperial),
})
/**
 * Sizes missing from a list become 0. This must stand above the constants below, which call it
 * while the module loads.
 */
const sized = ([xs = 0, s = 0, m = 0, l = 0, xl = 0]: number[]): Surfaces => ({ xs, s, m, l, xl })

/**
 * For types without surfaces of their own: an office (18) of size m gets 22 m² or 236 ft².
 */
const usual = surfaces([15, 18, 22, 25, 35], [160, 190, 236, 270, 380])
const small = surfaces([2, 4, 6, 10, 15], [22, 33, 55, 108, 215])
const sleeping = surfaces([7, 9, 12, 15, 20], [76, 97, 130, 160, 215])
const eating = surfaces([5, 7, 10, 15, 20], [54, 75, 107, 160, 215])

/**
 * The columns go by position, so a row with surfaces has to spell out the type before them, even
 * where it is the default 'all'.
 */
type Row = [
  roomType: number,
  defaultName: string,
  priorityWeight: number,
  closedTag: number,
  autofurnishRoomType?: RoomType['autofurnishRoomType'],
  typicalSurface?: RoomType['typicalSurface'],
]
/**
 * The numbers jump from 20 to 30, so a row's position is not its type. Tags are shared, as 16 is
 * by Bedroom and GuestRoom, and can't be traced back to one type.
 */
const rows: Row[] = [
  [0, 'Other', 0, -1],
  [1, 'Attic', 7, 1],
  [2, 'Basement', 9, 6],
  [3, 'Bathroom', 17, 11, 'bathroom', small],
  [4, 'Bedroom', 18, 16, 'bedroom', sleeping],
  [5, 'BoilerRoom', 5, 66],
  [6, 'BreakfastRoom', 11, 26, 'livingroom', eating],
  [7, 'DiningRoom', 15, 26, 'livingroom'],
  [8, 'EntertainmentRoom', 10, 31, 'all', small],
  [9, 'Garage', 6, 41],
  [10, 'GuestRoom', 13, 16, 'bedroom', sleeping],
  [11, 'Hallway', 14, 51, 'all', small],
  [12, 'Kitchen', 19, 61, 'all', eating],
  [13, 'LaundryRoom', 2, 66],
  [14, 'Library', 1, 71, 'livingroom'],
  [15, 'LivingRoom', 20, 71, 'livingroom'],
  [16, 'MudRoom', 3, 36],
  [17, 'KidsRoom', 12, 56, 'bedroom'],
  [18, 'Office', 16, 75],
  [19, 'Pantry', 8, 21],
  [20, 'WineCellar', 4, 21],
  [30, 'Garden', 15, 777, 'all', surfaces([15, 30, 50, 100, 150], [160, 320, 540, 1050, 1610])],
  [31, 'Patio', 15, 888, 'all', surfaces([7, 10, 15, 30, 50], [76, 110, 160, 320, 540])],
  [32, 'Driveway', 15, 999, 'all', surfaces([10, 15, 30, 50, 100], [110, 160, 320, 540, 1050])],
]

/** Every kind of room and, from 30 on, of outdoor area. Planner, projects and catalog share the numbers. */
export const roomTypes: readonly RoomType[] = rows.map(
  ([roomType, defaultName, priorityWeight, closedTag, autofurnishRoomType = 'all', typicalSurface]) => ({
    roomType,
    defaultName,
    priorityWeight,
    closedTag,
    autofurnishRoomType,
    ...(typicalSurface && { typicalSurface }),
  }),
)

/**
 * A type that isn't in the table gets the common surfaces as well, instead of an error.
 */
export const typicalRoomSurface = (roomType: number, size: RoomSize, system: System): number =>
  (roomTypes.find(row => row.roomType === roomType)?.typicalSurface ?? usual)[system][size]

/**
 * Type 3 in size s gives "≈ 4 m²", or "≈ 33 ft²" if not metric.
 */
export const typicalRoomSurfaceLabel = (isMetric: boolean, roomType: number, size: RoomSize): string =>
  `≈ ${typicalRoomSurface(roomType, size, isMetric ? 'metric' : 'imperial')} ${isMetric ? 'm²' : 'ft²'}`
