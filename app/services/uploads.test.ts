/*
 * Sends a real picture through the platform's transfer to the upload address, once to the end and
 * once with an abort on the way. The first transfer must report its progress in order up to the
 * whole. Afterwards the detection service is asked for the aborted one and must answer 404.
 */
import { randomBytes } from 'node:crypto'
import sharp from 'sharp'
import { expect, test } from 'vitest'

import { files } from '@/platform/files'
import { transfer } from '@/platform/transfer'

import { settings } from './settings'
import { runServices } from '../../sandbox/services/runServices'

runServices()

test('a file arrives whole, tells how far it is, and stays away when it is cancelled', async () => {
  const address = (name: string) => `${settings.aiURL}/uploads/${name}/whole`
  // Noise: no picture of this size is larger.
  const raw = { width: 800, height: 800, channels: 3 } as const
  const picture = await sharp(randomBytes(800 * 800 * 3), { raw })
    .jpeg({ quality: 100 })
    .toBuffer()
  const steps: number[] = []
  await files.write('temporary/picture.jpg', picture)
  const file = [{ 'Content-Type': 'image/jpeg' }, files.uri('temporary/picture.jpg')] as const
  const put = await transfer.putFile(address('kept'), ...file, {
    progress: (done, total) => steps.push(done / total),
  })
  expect(put.status).toBe(200)
  // Compared with a sorted copy: progress may repeat a value but not fall back.
  expect(steps).toEqual([...steps].sort((a, b) => a - b))
  expect(steps.length).toBeGreaterThan(5)
  expect(steps.at(-1)).toBe(1)

  const leaving = new AbortController()
  const cancelled = transfer.putFile(address('left'), ...file, {
    signal: leaving.signal,
    // Aborting from within the progress callback makes sure that the transfer is already under
    // way.
    progress: done => done > 300_000 && leaving.abort(),
  })
  await expect(cancelled).rejects.toHaveProperty('name', 'AbortError')
  const detect = (uuid: string) =>
    fetch(`${settings.aiURL}/furnituredetection/detection`, { method: 'POST', body: JSON.stringify({ uuid }) })
  expect((await detect('left')).status).toBe(404)
})
