import { expect, test } from 'vitest'

import { files } from '@/platform/files'
import { transfer } from '@/platform/transfer'

import { settings } from './settings'
import { runServices } from '../../sandbox/services/runServices'

runServices()

test('a file arrives whole, tells how far it is, and stays away when it is cancelled', async () => {
  const address = (name: string) => `${settings.aiURL}/uploads/${name}/whole`
  const picture = new Uint8Array(1_000_000).map((_, i) => i)
  const steps: number[] = []
  await files.write('temporary/picture.jpg', picture)
  const file = [{ 'Content-Type': 'image/jpeg' }, files.uri('temporary/picture.jpg')] as const
  const put = await transfer.putFile(address('kept'), ...file, {
    progress: (done, total) => steps.push(done / total),
  })
  expect(put.status).toBe(200)
  expect(steps).toEqual([...steps].sort((a, b) => a - b))
  expect(steps.length).toBeGreaterThan(5)
  expect(steps.at(-1)).toBe(1)

  const leaving = new AbortController()
  const cancelled = transfer.putFile(address('left'), ...file, {
    signal: leaving.signal,
    progress: done => done > 300_000 && leaving.abort(),
  })
  await expect(cancelled).rejects.toHaveProperty('name', 'AbortError')
  const detect = (uuid: string) =>
    fetch(`${settings.aiURL}/furnituredetection/detection`, { method: 'POST', body: JSON.stringify({ uuid }) })
  expect((await detect('left')).status).toBe(404)
})
