/*
 * Takes a short draft film of a kitchen in one go, then takes it again in another folder, where
 * the first attempt is expected to fail and a second attempt uses the same folder. The two
 * finished films are compared byte for byte up to their table. Every attempt shares the same order
 * and level, so that nothing but the interruption can make a difference.
 */
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, statSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it } from 'vitest'

import { takeFilm } from './film'
import { meansFor } from './work'
import { loadProducts } from '../../sandbox/data/catalog'
import { homeShots } from '../../sandbox/data/homes'
import { storedPlan } from '../plan/versions'

const [{ doc, camera }] = homeShots().filter(({ id }) => id === 'family-1 Kitchen')
const mm = ([x, y, z]: readonly number[]) => ({ x: x * 1000, y: y * 1000, z: z * 1000 })
const view = { eye: mm(camera.eye), sight: mm(camera.at) }
/**
 * The eye's x grows by t / 50, thus by 500 mm between t = 0 and t = 25,000, while the sight stays
 * in place.
 */
const order = {
  quality: 'video720p' as const,
  aspectRatio: 0 as const,
  plan: storedPlan(doc),
  levelId: doc.levels[0].id,
  backplate: 'garden' as const,
  shapes: Object.fromEntries(loadProducts().map(({ productID, shape }) => [productID, shape])),
  path: [0, 25_000].map(t => ({ t, fov: 60, view: { ...view, eye: { ...view.eye, x: view.eye.x + t / 50 } } })),
}

it('a film that was interrupted goes on after its last part, and is the same in the end', async () => {
  const root = mkdtempSync(join(tmpdir(), 'film-'))
  const take = async (name: string, rest = (_isSaved: boolean) => {}) => {
    const folder = join(root, name)
    mkdirSync(folder, { recursive: true })
    const means = meansFor(order, true)
    await takeFilm({ order, level: doc.levels[0], means, folder, busy: () => {}, rest })
    // Searched from the end, as the frames' bytes might hold the same four letters by chance.
    const film = readFileSync(join(folder, 'video.mp4'))
    expect(readdirSync(folder).sort()).toEqual(['preview.jpg', 'video.mp4'])
    // The table that follows the frames holds the time at which they were taken.
    return film.subarray(0, film.lastIndexOf('moov'))
  }
  const end = (isSaved: boolean) => {
    if (isSaved) throw new Error('The services were ended')
  }
  try {
    const whole = await take('whole')
    await expect(take('interrupted', end)).rejects.toThrow('ended')
    const { mtimeMs } = statSync(join(root, 'interrupted/parts/0.mp4'))
    // A part that was written again would carry a later time.
    const goOn = () => expect(statSync(join(root, 'interrupted/parts/0.mp4')).mtimeMs).toBe(mtimeMs)
    expect((await take('interrupted', goOn)).equals(whole)).toBe(true)
  } finally {
    rmSync(root, { recursive: true })
  }
}, 120_000)
