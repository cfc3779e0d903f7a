import type { StudioLight } from './lamps'
import type { Vector } from './vectors'
import { fitted, type PortraitView } from './view'
import type { Part, Standing } from '../types'

/** How a single thing is presented: in its portrait, and at first when it can be turned. */
export interface Sitting {
  low: Vector
  high: Vector
  view: PortraitView
  studio: StudioLight
  /** The surface that the thing's shadow falls on: the floor below standing things, the wall behind hanging ones. */
  ground?: { at: (x: number, y: number) => Vector; normal: Vector }
}

export function sittingOf(parts: readonly Part[], place: Standing, side: number): Sitting {
  const points = parts.flatMap(({ positions }) =>
    Array.from({ length: positions.length / 3 }, (_, i): Vector => [
      positions[i * 3],
      positions[i * 3 + 1],
      positions[i * 3 + 2],
    ]),
  )
  const [low, high] = [Math.min, Math.max].map(end =>
    [0, 1, 2].map(axis => points.reduce((found, point) => end(found, point[axis]), points[0][axis])),
  ) as [Vector, Vector]
  const isFlat = high[1] - low[1] < 0.05
  const isOnWall = place === 'wall'
  return {
    low,
    high,
    view: fitted(points, isFlat ? [0.3, 1.1, 0.9] : towards[place], {
      width: side,
      height: side,
      fill: isOnWall ? 0.74 : 0.84,
    }),
    studio: {
      key: isOnWall ? [-0.8, 1, 1] : [-0.65, 1.2, 0.8],
      ground: isOnWall ? [0, 0, 1] : undefined,
      backdrop: 0xffffff,
    },
    ground: isOnWall
      ? { at: (x, y) => [x, y, low[2] - 0.002], normal: [0, 0, 1] }
      : place === 'floor' || place === 'top'
        ? { at: (x, z) => [x, low[1] - 0.001, z], normal: [0, 1, 0] }
        : undefined,
  }
}

const towards: Record<Standing, Vector> = {
  floor: [0.55, 0.42, 1],
  top: [0.45, 0.45, 1],
  wall: [0.4, 0.12, 1],
  ceiling: [0.4, -0.05, 1],
  opening: [0.42, 0.12, 1],
}
