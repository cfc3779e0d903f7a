/*
 * Checks that the floor and skirting of untouched rooms follow from the room's type alone, so a
 * bare `type` will do as a room.
 */
import { expect, it } from 'vitest'

import { floorFinish, hasSkirting } from './finishes'
import type { Room } from '../types'

it.each([
  ['living room', 15, 'paleBoards', true],
  ['bathroom', 3, 'largeTiles', false],
  ['garden', 30, 'grass', false],
  ['terrace', 31, 'deck', false],
])('a %s that nobody has covered yet looks like one', (_, type, floor, skirting) => {
  const room = { type } as Room
  expect([floorFinish(room), hasSkirting(room)]).toEqual([floor, skirting])
})
