/*
 * Runs `Delivery` against a small in-memory server that answers 409 to any state but its own, to
 * pin down when a conflict is settled silently and when it becomes a `Refusal`.
 */
import { expect, it } from 'vitest'

import { Refusal } from './Bridge'
import { Delivery } from './Delivery'
import { StatusError } from './Platform'

/** A server that has one version, and numbers each. */
function serverWith(version: string) {
  const server = { version, state: 1 }
  const send = async (
    delivery: Delivery<number>,
    next: string,
    from: number | undefined,
    loses?: 'request' | 'answer',
  ) =>
    delivery.send(next, from, {
      // The wait lets two sends overlap. A lost request leaves the server as it was; a lost answer
      // comes after it has stored the version.
      async put(state) {
        await new Promise(resolve => setTimeout(resolve))
        if (loses === 'request') throw new Error('NetworkError')
        if (state !== server.state) throw new StatusError(409, '')
        server.version = next
        server.state++
        if (loses === 'answer') throw new Error('NetworkError')
        return server.state
      },
      latest: async () => ({ ...server }),
    })
  return { server, send }
}

it('replaces without a question only what this page has stored itself', async () => {
  const { server, send } = serverWith('old')
  const delivery = new Delivery<number>()
  await expect(send(delivery, 'mine', 1, 'answer')).rejects.toThrow('NetworkError')
  expect(await send(delivery, 'mine, later', 1)).toBe(3)

  // State 3 now meets 4, and 'theirs' was never sent from here, so `asked` becomes 4 and sending
  // from that gives 5.
  Object.assign(server, { version: 'theirs', state: 4 })
  await expect(send(delivery, 'mine, last', 3)).rejects.toEqual(new Refusal('changed_elsewhere'))
  expect(server.version).toBe('theirs')
  expect(await send(delivery, 'mine, last', delivery.asked)).toBe(5)
})

// Both start from state 1. The second gets a 409, finds 'mine' among the unanswered versions and
// puts again from 2, which gives 3.
it('knows its own version when it is sent again before the first answer', async () => {
  const { send } = serverWith('old')
  const delivery = new Delivery<number>()
  expect(await Promise.all([send(delivery, 'mine', 1), send(delivery, 'mine, later', 1)])).toEqual([2, 3])
})
