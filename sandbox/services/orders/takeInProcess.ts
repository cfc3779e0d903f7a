import { fork, type ChildProcess } from 'node:child_process'
import { once } from 'node:events'
import { fileURLToPath } from 'node:url'

import type { SeenItem } from '../../../engine/darkroom/pins'
import type { Job, Report } from '../../../engine/darkroom/take'

/** After more minutes than these without a report, a process is ended. */
const patience = 5

/** The picture isn't to blame: the machine had no room in its memory. */
export class ShortOfMemory extends Error {}

/**
 * Takes an ordered picture or film in a process of its own, which gives all memory back and can't harm the services when
 * it fails.
 */
export async function takeInProcess(job: Job, givenUp: AbortSignal): Promise<SeenItem[]> {
  const taker = await begin(givenUp)
  let things: SeenItem[] | undefined
  let silence = 0
  taker.on('message', (report: Report) => {
    silence = 0
    if (report !== 'busy') things = report.things
  })
  // Counts minutes, as those in which the whole machine sleeps don't matter.
  const watch = setInterval(() => {
    if (++silence > patience) taker.kill()
  }, 60_000)
  // Sending fails if the process has ended already, which is noticed below.
  taker.on('error', () => {})
  taker.send(job)
  // Unlike "exit", this comes after the last message.
  await new Promise(resolve => taker.once('close', resolve))
  clearInterval(watch)
  if (things) return things
  throw taker.signalCode === 'SIGKILL' ? new ShortOfMemory('The system has ended it') : new Error('It has failed')
}

async function begin(signal: AbortSignal): Promise<ChildProcess> {
  try {
    const taker = fork(fileURLToPath(new URL('../../../engine/darkroom/take.ts', import.meta.url)), {
      cwd: fileURLToPath(new URL('../../..', import.meta.url)),
      execArgv: ['--import', 'tsx'],
      signal,
    })
    await once(taker, 'spawn')
    return taker
  } catch (error) {
    throw new ShortOfMemory('No process can begin', { cause: error })
  }
}
