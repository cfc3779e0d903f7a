/*
 * Checks where the bar for a wall points, in a room of 8 by 6 m. One test asks that the anchor
 * spans the text of the wall's length, the other that a wall off the screen gets no anchor at all.
 */
import { expect, it } from 'vitest'

import { Camera } from './Camera'
import { anchorOf } from './anchor'
import { plan } from '../plan/fixtures'
import { openSession } from '../plan/session'

const level = plan({ a: [0, 0], b: [8000, 0], c: [8000, 6000], d: [0, 6000] }, ['a-b', 'b-c', 'c-d', 'd-a'])
/**
 * At this scale 3000 mm are 300 px, so walls `a-b` and `c-d` lie at 384 - 300 = 84 and 384 + 300 =
 * 684 on the screen.
 */
const camera = Object.assign(new Camera(), { x: 4000, y: 3000, scale: 0.1, width: 1024, height: 768 })

// Inside the room, a length stands 14 pixels beside the wall, and along it.
it.each([
  ['a-b', 84 + 10 + 14, 6],
  ['c-d', 684 - 10 - 14, 6],
  ['b-c', 384, 18],
  ['d-a', 384, 18],
])('the bar of wall %s leaves its length free, above it as well as below', (id, middle, half) => {
  const session = openSession({ levels: [level] })
  const anchor = anchorOf(level, session, { catalog: { find: () => undefined } }, camera, { type: 'wall', id })
  expect(anchor?.y).toBeLessThanOrEqual(middle - half)
  expect(anchor?.bottom).toBeGreaterThanOrEqual(middle + half)
})

it('has no bar for a wall that lies beyond any edge of the screen', () => {
  // The view spans 10,240 by 7680 mm. Centred on x 12,000 it starts at x 6880, which leaves out
  // wall `d-a` at x 0.
  const anchored = (x: number, y: number) =>
    ['a-b', 'b-c', 'c-d', 'd-a'].filter(id =>
      anchorOf(
        level,
        openSession({ levels: [level] }),
        { catalog: { find: () => undefined } },
        Object.assign(new Camera(), { x, y, scale: 0.1, width: 1024, height: 768 }),
        { type: 'wall', id },
      ),
    )
  expect([anchored(12_000, 3000), anchored(-4000, 3000), anchored(4000, 9000), anchored(4000, -3000)]).toEqual([
    ['a-b', 'b-c', 'c-d'],
    ['a-b', 'c-d', 'd-a'],
    ['b-c', 'c-d', 'd-a'],
    ['a-b', 'b-c', 'd-a'],
  ])
})
