import { Box3 } from 'three'
import { expect, it } from 'vitest'

import { shapeOf } from './House'
import { plan } from '../plan/fixtures'
import { bare } from '../plan/rooms'

it('reaches to the outer faces of its walls, also where a room is shown alone', () => {
  const home = plan({ a: [0, 0], b: [5000, 0], c: [5000, 4000], d: [0, 4000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
    rooms: [{ id: 'room', name: '', type: 15, inside: [500, 500], floor: bare, ceiling: bare }],
  })
  for (const room of [undefined, 'room']) {
    const { min, max } = new Box3().setFromPoints(shapeOf(home, room))
    expect([min.x, min.z, max.x, max.z]).toEqual([-0.1, -0.1, 5.1, 4.1])
    expect([min.y, max.y]).toEqual([0, home.height / 1000])
  }
})
