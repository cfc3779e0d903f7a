/*
 * Checks when the user is asked which room a picture furnishes: `stored: 1, drawn: 2` asks nothing
 * although two rooms are drawn, as only stored ones count as several.
 */
import { expect, test } from 'vitest'

import { asksForRoom } from './furnishLike'

test('a picture furnishes the room in sight, unless there are several or none', () => {
  const cases = [
    { stored: 2, drawn: 2, isAsked: true },
    { stored: 1, drawn: 1, isAsked: false },
    { stored: 1, drawn: 2, isAsked: false },
    { stored: 0, drawn: 1, isAsked: false },
    { stored: 0, drawn: 0, isAsked: true },
  ]
  for (const { stored, drawn, isAsked } of cases)
    expect(asksForRoom(stored, drawn), `${stored} rooms are stored, ${drawn} drawn`).toBe(isAsked)
})
