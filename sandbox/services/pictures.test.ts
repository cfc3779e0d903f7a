import { mkdirSync, mkdtempSync, readdirSync, rmSync, truncateSync, writeFileSync } from 'node:fs'
import type * as Files from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import sharp from 'sharp'
import { afterAll, expect, it, vi } from 'vitest'

import type { World } from './World'
import { brandCover, pictureAnswer } from './pictures'
import { brands } from '../data/brands'

const disk = vi.hoisted(() => ({ free: 0 }))
vi.mock('node:fs', async original => ({
  ...(await original<typeof Files>()),
  statfsSync: () => ({ bavail: disk.free, bsize: 1 }),
}))

const folder = mkdtempSync(join(tmpdir(), 'rovelle-'))
afterAll(() => rmSync(folder, { recursive: true }))

it('smaller copies of pictures leave the last room on the disk to what users save', async () => {
  const kept = join(folder, 'resized')
  const world = { path: (name: string) => join(folder, name) } as World
  const look = async (name: string) => {
    const draw = () => '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>'
    expect((await pictureAnswer(world, { name, draw }, { format: 'png' })).status).toBe(200)
  }
  mkdirSync(kept)
  for (const name of ['older', 'newer']) {
    writeFileSync(join(kept, name), '')
    truncateSync(join(kept, name), 400 * 2 ** 20)
  }
  disk.free = 2 ** 34
  await look('first')
  expect(readdirSync(kept)).toHaveLength(3)
  disk.free = 10 * 2 ** 20
  await look('second')
  expect(readdirSync(kept)).toHaveLength(2)
})

it('a picture as thin as a thread doesn’t become endlessly long when it is asked for in a usual width', async () => {
  const compose = () =>
    sharp({ create: { width: 1, height: 30, channels: 3, background: '#304ee4' } })
      .png()
      .toBuffer()
  const world = { path: (name: string) => join(folder, name) } as World
  const answer = await pictureAnswer(world, { name: 'thin', compose }, { width: 1920, format: 'png' })
  expect(await sharp(await answer.arrayBuffer()).metadata()).toMatchObject({ width: 273, height: 8192 })
})

it('the cover of every brand is dark enough for its white name', async () => {
  for (const { id } of brands.filter(({ hasPicture }) => hasPicture)) {
    const name = sharp(await brandCover(id, [])).extract({ left: 0, top: 30, width: 600, height: 90 })
    const { channels } = await sharp(await name.toBuffer()).stats()
    // Large text needs three times the light of its ground.
    const [red, green, blue] = channels.map(({ max }) => (max / 255) ** 2.2)
    expect(1.05 / (0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05)).toBeGreaterThan(3)
  }
})
