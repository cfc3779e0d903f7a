/*
 * Checks in what order a single free place is handed round, and that the limit counts each
 * person's waiting pieces alone.
 */
import { expect, it } from 'vitest'

import { Turns } from './Turns'

it('somebody with much work lets others go first, can’t pile it up, and a failure stops nobody', async () => {
  const turns = new Turns(1)
  const done: string[] = []
  const work = (name: string) => async () => {
    done.push(name)
    if (name === 'a1') throw new Error('failed')
  }
  await Promise.allSettled(['a1', 'a2', 'a3', 'b1', 'c1', 'b2'].map(name => turns.take(name[0], work(name))))
  // When a2 begins, what is left of a moves behind b and c, so a3 comes after c1.
  expect(done).toEqual(['a1', 'a2', 'b1', 'c1', 'a3', 'b2'])

  const few = new Turns(1, 1)
  const ends = await Promise.allSettled(['a', 'a', 'a', 'b'].map(who => few.take(who, async () => {})))
  expect(ends.map(({ status }) => status)).toEqual(['fulfilled', 'fulfilled', 'rejected', 'fulfilled'])
})
