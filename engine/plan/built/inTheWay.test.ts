/*
 * Checks which walls of a row of living room, bedroom and garden give way to a camera beyond
 * either end.
 */
import { Vector3 } from 'three'
import { expect, it } from 'vitest'

import { isInTheWay, screenOf } from './inTheWay'
import { plan } from '../fixtures'
import { outlineOf, roomFaces } from '../outline'
import { bare } from '../rooms'
import type { Room } from '../types'

it('the wall between the house and its garden gives way to whoever looks in over the garden, and stands behind the rooms', () => {
  const room = (id: string, type: number, x: number): Room => ({
    ...{ id, name: '', type, floor: bare, ceiling: bare },
    inside: [x, 2000],
  })
  const level = plan(
    {
      ...{ a: [0, 0], b: [4000, 0], c: [8000, 0], d: [11_000, 0] },
      ...{ e: [0, 4000], f: [4000, 4000], g: [8000, 4000], h: [11_000, 4000] },
    },
    [
      ...['a-b', 'b-c', 'e-f', 'f-g', 'a-e', 'b-f', 'c-g'],
      ...['c-d', 'd-h', 'h-g'].map((id): [string, { kind: 'exterior' }] => [id, { kind: 'exterior' }]),
    ],
    { rooms: [room('living room', 15, 2000), room('bedroom', 4, 6000), room('garden', 30, 9500)] },
  )
  // `screenOf` asks by face, while `roomFaces` leads from a room's id to its face, so the map is
  // turned round.
  const rooms = new Map(level.rooms.map(own => [roomFaces(level).get(own.id), own]))
  // Here `x` is in metres, unlike the plan's millimetres.
  const givesWay = (id: string, x: number) => {
    const wall = outlineOf(level).walls.get(id)
    return (
      wall &&
      isInTheWay(
        screenOf(level, wall, face => rooms.get(face)),
        new Vector3(x, 8, 2),
        true,
      )
    )
  }
  const across = ['a-e', 'b-f', 'c-g']
  // From the garden's end, `c-g` hides the bedroom. From the other end only the garden lies behind
  // it, which doesn't count next to a room of the house, so the wall stays.
  expect(across.filter(id => givesWay(id, 20))).toEqual(['b-f', 'c-g'])
  expect(across.filter(id => givesWay(id, -12))).toEqual(['a-e', 'b-f'])
})
