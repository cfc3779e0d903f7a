import { expect, it } from 'vitest'

import { arrange } from './arrange'
import { openings } from './openings'
import { openHome } from './record'
import { rooms } from './rooms'
import { record } from './trials'
import { walls } from './walls'

/** What fingers and tools do to a plan. The table of what is tried stands beside each record. */

it('does to a plan what is written down', async () => {
  await openHome()
  for (const [name, trials] of Object.entries({ arrange, openings, rooms, walls }))
    await expect(await record(trials)).toMatchFileSnapshot(`${name}.txt`)
})
