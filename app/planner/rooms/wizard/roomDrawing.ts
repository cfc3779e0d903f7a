import type { ShapeSeed } from '@/services/planner/start'

/** Limits of the area in m². Areas up to `minVisual` are drawn alike. */
export const ROOM_SURFACE_BOUNDARIES = { min: 1, minVisual: 9, default: 20, max: 100 }
/** Limits of the height in cm. */
export const WALLS_HEIGHT_BOUNDARIES = { min: 180, default: 250, max: 500 }

export type RoomShape = NonNullable<ShapeSeed['roomShape']>
type Point = readonly [x: number, y: number]

/** The space around the drawing, and the thickness of its floor and walls. */
const INSET = 5
const BORDER = 5

/** The corners of the largest room on a square canvas. */
export function basePoints(size: number) {
  'worklet'
  const centre = size / 2
  return {
    top: [centre, INSET],
    topLeft: [INSET, size / 4],
    topRight: [size - INSET, size / 4],
    middle: [centre, INSET + size / 2],
    middleLeft: [INSET, (3 * size) / 4],
    middleRight: [size - INSET, (3 * size) / 4],
    bottom: [centre, size - INSET],
  } satisfies Record<string, Point>
}

/**
 * The scale of the drawing, from 0.4 at `low` to 1 at `high`. It grows by proportion, as small rooms differ more to the
 * eye than large ones.
 */
function normalized(value: number, low: number, high: number): number {
  'worklet'
  const clamped = Math.min(Math.max(value, low), high)
  return 0.4 + (0.6 * Math.log(clamped / low)) / Math.log(high / low)
}

/** How far down the front corner of the floor reaches: it tells the shapes apart. */
export function frontCornerOf(shape: RoomShape | undefined, size: number): number {
  const { middleLeft, bottom } = basePoints(size)
  if (shape === 'DownRightChamferedSquare') return (middleLeft[1] + bottom[1]) / 2
  return shape?.startsWith('L') ? middleLeft[1] : bottom[1]
}

interface DrawnRoom {
  size: number
  /** m² */
  surface: number
  /** cm */
  height: number
  /** Where the front corner of the floor is, while it moves from shape to shape. */
  front: number
  hasShape: boolean
}

/**
 * The room seen from its front corner: the floor, two walls behind it, and the edges that give both their thickness.
 * All of them stand on the front corner of the largest room.
 */
export function roomPolygons({ size, surface, height, front, hasShape }: DrawnRoom) {
  'worklet'
  const { middle, middleLeft, middleRight, bottom } = basePoints(size)
  const wide = normalized(surface, ROOM_SURFACE_BOUNDARIES.minVisual, ROOM_SURFACE_BOUNDARIES.max)
  const high = (normalized(height, WALLS_HEIGHT_BOUNDARIES.min, WALLS_HEIGHT_BOUNDARIES.max) * size) / 2
  const [centre, ground] = bottom
  const left = centre + wide * (middleLeft[0] - centre)
  const right = centre + wide * (middleRight[0] - centre)
  const sides = ground + wide * (middleLeft[1] - ground)
  const back = ground + wide * (middle[1] - ground)
  const sidesTop = sides - high
  const backTop = back - high
  // Without a shape, the walls reach under the floor, which hides their lower ends.
  const foot: Point = hasShape ? middle : bottom
  const frontLeft: Point = [(middleLeft[0] + centre) / 2, (middleLeft[1] + ground) / 2]
  const frontRight: Point = [(middleRight[0] + centre) / 2, (middleRight[1] + ground) / 2]
  const lowered = ([x, y]: Point): Point => [x, y + BORDER]
  return {
    wallsBorder: [
      [left, sides + BORDER],
      [left - BORDER, sides + 0.5 * BORDER],
      [left - 0.9 * BORDER, sidesTop - 0.9 * BORDER],
      [centre, backTop - BORDER],
      [right + 0.9 * BORDER, sidesTop - 0.9 * BORDER],
      [right + BORDER, sides + 0.5 * BORDER],
      [right, sides + BORDER],
      [centre, front],
    ],
    leftWall: [[left, sidesTop], [centre, backTop], foot, [left, sides]],
    rightWall: [[centre, backTop], [right, sidesTop], [right, sides], foot],
    floorBorder: [
      lowered(frontLeft),
      [left, sides + BORDER],
      [left, sides],
      [right, sides],
      [right, sides + BORDER],
      lowered(frontRight),
      [centre, front + BORDER],
    ],
    floor: [frontLeft, [left, sides], [centre, back], [right, sides], frontRight, [centre, front]],
  } satisfies Record<string, Point[]>
}
export type RoomPolygons = ReturnType<typeof roomPolygons>

export function toPath(points: readonly Point[]): string {
  'worklet'
  return `M${points.map(([x, y]) => `${x} ${y}`).join(' L')} Z`
}
