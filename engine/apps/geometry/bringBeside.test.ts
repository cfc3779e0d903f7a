/*
 * Checks, with a worker that never answers and a fake clock, that the reading fails with its
 * sentence and that the worker is ended too.
 */
import { expect, onTestFinished, test, vi } from 'vitest'

import { bringBeside } from './bringBeside'
import { sentencesIn } from './sentences'

test('a 3D file that takes for ever is given up before the app gives up the page, and nobody reads on', async () => {
  const terminate = vi.fn()
  vi.stubGlobal('document', { baseURI: 'http://localhost/' })
  const endless = class {
    postMessage() {}
    terminate = terminate
  }
  vi.stubGlobal('Worker', endless)
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers().unstubAllGlobals())
  const { unusable } = sentencesIn('en')
  const given = expect(bringBeside('endless.glb', unusable)).rejects.toThrow(unusable.tooSlow)
  // 59 seconds lie past the limit of 45 and short of the app's minute.
  await vi.advanceTimersByTimeAsync(59_000)
  await given
  expect(terminate).toHaveBeenCalled()
})
