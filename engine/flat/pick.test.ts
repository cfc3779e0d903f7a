/*
 * Checks what a finger means where things overlap. `pickAt` ranks the things under the point,
 * while `surfaceAt` passes over furniture and finds only walls and floors. Both get screen points
 * made from plan points by the same camera.
 */
import { expect, it } from 'vitest'

import { Camera } from './Camera'
import { pickAt, surfaceAt } from './pick'
import { plan } from '../plan/fixtures'
import type { P } from '../plan/geometry'
import { bare } from '../plan/rooms'
import { openSession } from '../plan/session'

it('finds the wall that is drawn over the crown of a tree, and the tree beside it; or the surface behind a thing', () => {
  const product = { dbId: 'p', type: 'productFurniture' as const }
  const thing = (id: string, x: number, y: number, side: number, height: number) => ({
    id,
    product,
    pos: { x, y, z: 0 },
    size: { x: side, y: side, z: height },
    angle: 0,
    values: {},
  })
  const level = plan({ a: [0, 0], b: [8000, 0], c: [8000, 6000], d: [0, 6000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
    rooms: [{ id: 'room', name: '', type: 15, inside: [4000, 3000], floor: bare, ceiling: bare }],
    items: [
      thing('tree', 4000, -500, 3000, 5000),
      thing('lamp', 4700, 0, 200, 400),
      thing('rug', 8000, 3000, 2000, 10),
    ],
  })
  // A reach of 22 px is about 489 mm here, and a wall is meant within 0.45 of that, about 220 mm
  // from its face.
  const camera = Object.assign(new Camera(), { x: 4000, y: 3000, scale: 0.045, width: 390, height: 844 })
  const host = { look: { editing: true }, catalog: { find: () => undefined } }
  const found = (p: P) =>
    pickAt(level, openSession({ levels: [level] }), host, camera, camera.toScreen(p), 22)?.thing.id
  // At the first point tree and wall are both hit at distance 0, and rank decides: 4 for the wall,
  // 5.009 for the tree. The lamp is small and ranks near 0, the flat rug 6.
  expect([found([3500, 0]), found([4000, -1000]), found([4700, 0]), found([8000, 3000])]).toEqual([
    'a-b',
    'tree',
    'lamp',
    'b-c',
  ])
  const surface = (p: P) => surfaceAt(level, openSession({ levels: [level] }), camera, camera.toScreen(p), 22)
  expect([surface([4700, 0]), surface([7000, 3000])]).toMatchObject([
    { type: 'wallSide', id: 'a-b' },
    { type: 'floor', id: 'room' },
  ])
})
