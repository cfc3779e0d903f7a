import { readdirSync } from 'node:fs'
import { setImmediate } from 'node:timers/promises'
import { fileURLToPath } from 'node:url'
import { expect, it } from 'vitest'

import { fileAnswer } from './files'

it('a film that is left while it is being opened is closed again', async () => {
  const film = () => fileAnswer(fileURLToPath(import.meta.url), 'video/mp4')
  const openFiles = () => readdirSync('/dev/fd').length
  const before = openFiles()
  const leave = async () => {
    const reader = film().body?.getReader()
    void reader?.read()
    await setImmediate()
    await reader?.cancel()
  }
  await Promise.all(Array.from({ length: 100 }, leave))
  // Files are opened in turn: when this one has been read, the others were opened.
  await film().text()
  expect(openFiles()).toBeLessThan(before + 50)
})
