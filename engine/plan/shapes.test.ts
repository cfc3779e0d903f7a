/*
 * Builds rooms from different mixes of shape, area and side lengths, puts each into an empty plan,
 * and checks that the floor between the walls gets the size that was asked for.
 */
import { expect, it } from 'vitest'

import { insertRoom } from './cut'
import { areas, nameOf, plan } from './fixtures'
import { shapedRoom } from './shapes'

it.each([
  [{ shape: 'Square', surface: 20 }, [4472, 4472], 20],
  [{ shape: 'L270', surface: 32 }, [6532, 6532], 32],
  [{ shape: 'DownRightChamferedSquare', surface: 9 }, [3096, 3096], 9],
  [{ shape: 'u_shape', surface: 40 }, [6921, 6921], 40],
  [{ shape: 'rectangle', surface: 14 }, [4427, 3162], 14],
  [{ width: 5, length: 7 }, [5000, 7000], 35],
  [{ width: 3 }, [3000, 4000], 12],
  [{ length: 3 }, [4000, 3000], 12],
  [{ width: 3, surface: 18 }, [3000, 6000], 18],
])('%j: %j mm, %d m²', (size, sides, surface) => {
  const cut = shapedRoom({ name: 'Kitchen', type: 12, ...size })
  const level = insertRoom(plan({}, []), { cut, x: 0, y: 0, angle: 0 }, nameOf)
  expect(areas(level)).toEqual([surface])
  const [{ thickness }] = cut.walls
  const across = (['x', 'y'] as const).map(axis => {
    const places = cut.corners.map(corner => corner[axis])
    // The corners lie on the middle lines of the walls, so they reach half a thickness beyond the
    // floor at either end: together one whole thickness.
    return Math.round(Math.max(...places) - Math.min(...places) - thickness)
  })
  expect(across, 'its width and length between the walls').toEqual(sides)
  expect(level.rooms).toMatchObject([{ id: cut.room.id, name: 'Kitchen', type: 12 }])
})
