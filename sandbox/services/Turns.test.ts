import { expect, it } from 'vitest'

import { Turns } from './Turns'

it('somebody with much work lets others go first, and a failure stops nobody', async () => {
  const turns = new Turns(1)
  const done: string[] = []
  const work = (name: string) => async () => {
    done.push(name)
    if (name === 'a1') throw new Error('failed')
  }
  await Promise.allSettled(['a1', 'a2', 'a3', 'b1', 'c1', 'b2'].map(name => turns.take(name[0], work(name))))
  expect(done).toEqual(['a1', 'a2', 'b1', 'c1', 'a3', 'b2'])
})
