import { expect, it } from 'vitest'

import { arrange } from './arrange'
import { merged } from './merging'
import { openings } from './openings'
import { openHome } from './record'
import { rooms } from './rooms'
import { record } from './trials'
import { walls } from './walls'

/** What fingers and tools do to a plan. The table of what is tried stands beside each record. */

it('does to a plan what is written down', async () => {
  await openHome()
  // A fault in one hides none in another.
  for (const [name, trials] of Object.entries({ arrange, openings, rooms, walls }))
    await expect.soft(await record(trials)).toMatchFileSnapshot(`${name}.txt`)
})

it('joins what two have done to the same home as is written down', async () => {
  await expect(merged()).toMatchFileSnapshot('merging.txt')
})
