import { EventEmitter } from 'node:events'
import { expect, it, vi } from 'vitest'

import { takeInProcess } from './takeInProcess'

/** Stands for the process that takes a film. */
const taker = Object.assign(new EventEmitter(), { send: vi.fn(), kill: vi.fn() })
vi.mock('node:child_process', () => ({
  fork() {
    process.nextTick(() => taker.emit('spawn'))
    return taker
  },
}))

it('a film may take hours as long as its process reports, and is ended when that falls silent', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  const job = { folder: '', uploads: '', isDraft: false }
  const taken = takeInProcess(job, new AbortController().signal)
  await vi.waitFor(() => expect(taker.send).toHaveBeenCalledWith(job))
  const minutes = (count: number) => vi.advanceTimersByTime(count * 60_000)
  for (let reports = 0; reports < 30; reports++) {
    minutes(4)
    taker.emit('message', 'busy')
  }
  expect(taker.kill, 'ended after two hours with reports').not.toHaveBeenCalled()
  minutes(10)
  expect(taker.kill, 'ended after ten minutes without any').toHaveBeenCalled()
  taker.emit('close')
  await expect(taken).rejects.toThrow('It has failed')
  vi.useRealTimers()
})
