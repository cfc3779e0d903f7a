/*
 * Follows a picture through the search: upload, detection of the pieces, retrieval of matches for
 * the active one, then product details. The `ai` service is given prepared answers, and the facts
 * kept in storage show which search and which pin counted last. Each test starts with a new
 * session, and `pick` has to come before `ended`, which waits for the model of that moment.
 */
import { when } from 'mobx'
import sharp from 'sharp'
import { beforeEach, expect, test } from 'vitest'

import { setI18nConfig } from '@/i18n/translate'
import { files } from '@/platform/files'
import { loadString } from '@/services/storage'
import { emptyStorage } from '@/services/storageInTests'

import { runServices } from '../../../sandbox/services/runServices'
import '../laterStores'
import { setupRootStore } from '../setupRootStore'
import { control, hold, requests } from '../signedInTests'
import type { DetectionSessionStore } from './DetectionSessionStore'
import { cropOf } from './cropOf'
import { FURNITURE_DETECTION_LAST_PIN, FURNITURE_DETECTION_UUID } from './searchFacts'

runServices()
let session: DetectionSessionStore
beforeEach(async () => {
  await control('reset')
  await emptyStorage()
  await setI18nConfig()
  session = (await setupRootStore()).detectionSessionStore
})

const answer = (path: string, fault: object) =>
  control('faults', { service: 'ai', path: `/furnituredetection/${path}`, ...fault })
/**
 * The default is read at the time of the call. A failed search also gets the status "done", so
 * this resolves after errors too; without a detection it would wait forever.
 */
const ended = (detection = session.detection) => when(() => detection?.status === 'done')
async function pick(name = 'room') {
  const picture = await sharp({ create: { width: 100, height: 80, channels: 3, background: '#987' } })
    .jpeg()
    .toBuffer()
  await files.write(`temporary/${name}.jpg`, picture)
  // The size has to match the picture made above, since crops are computed from it.
  session.setImage({ imagePath: files.uri(`temporary/${name}.jpg`), imageWidth: 100, imageHeight: 80 })
}

test('a crop stays inside the picture', () => {
  const crop = (center_x: number, center_y: number, width: number, height: number) => {
    const { offset, size } = cropOf({ center_x, center_y, width, height }, 1000, 800)
    return [offset.x, offset.y, size.width, size.height]
  }
  // The box starts at 950 - 100 = 850 and would end at 1050, past the edge, so its width becomes
  // 1000 - 1 - 850 = 149.
  expect(crop(950, 400, 200, 100)).toEqual([850, 350, 149, 100])
  // The box starts at -20, which is raised to 0, while the width stays 100.
  expect(crop(30, 400, 100, 100)).toEqual([0, 350, 100, 100])
  // Larger than the picture on both sides: the width comes to 1099 at first and is capped at 1000.
  expect(crop(500, 400, 1200, 900)).toEqual([0, 0, 1000, 800])
})

test('each piece has products of its own, the best first, and is asked for once', async () => {
  await answer('detection', {
    status: 200,
    body: {
      boxes: [
        [0, 0, 9, 9],
        [10, 10, 50, 50],
        [40, 20, 100, 80],
      ],
      labels: ['clock', 'chair', 'sofa'],
      scores: [0.3, 0.9, 0.8],
    },
  })
  await pick()
  const { detection } = session
  await ended()
  // The clock is left out, yet the others keep their indexes from the answer.
  expect(detection?.boundingBoxes.map(({ id }) => id)).toEqual([1, 2])
  expect(await loadString(FURNITURE_DETECTION_UUID)).toBe(detection?.uuid)

  // Index 1 in the list is the piece with id 2, hence the pin "2" and, below, "region_2".
  detection?.setActiveBoxIndex(1, '2')
  expect(await loadString(FURNITURE_DETECTION_LAST_PIN)).toBe('2')
  await detection?.retrieveActiveMatches()
  await detection?.fetchProductDetailsForActiveBBox()
  const found = detection?.activeCorrespondingProducts ?? []
  expect(found.length).toBeGreaterThan(4)
  expect(found.every(product => [204, 328, 407, 412, 413, 414].includes(product?.definition.typeID ?? 0))).toBe(true)
  const scores = detection?.activeBoundingBox?.matchingProducts.map(({ score }) => score) ?? []
  expect(scores).toEqual([...scores].sort((a, b) => b - a))

  // Matches are known by now, so this sends no second retrieval.
  await detection?.retrieveActiveMatches()
  const asked = (await requests()).filter(({ path }) => path.endsWith('/retrieval'))
  expect(asked.map(({ body }) => body)).toMatchObject([{ region: 'region_2', cls: 'sofa' }])
})

test('matches are asked for again after a failure, and those no longer in the catalog not waited for', async () => {
  await answer('detection', { status: 200, body: { boxes: [[10, 10, 50, 50]], labels: ['chair'], scores: [0.9] } })
  // The failure is used up by the first retrieval, and the second gets the match.
  await answer('retrieval', { status: 500, times: 1 })
  await answer('retrieval', { status: 200, body: { objects: ['1'], scores: [0.5], count: 1 } })
  await pick()
  await ended()
  await session.detection?.retrieveActiveMatches()
  expect(session.detection?.hasNoMatches, 'after a search that failed').toBe(true)
  await session.detection?.retrieveActiveMatches()
  // Product "1" is neither loaded nor known to be gone, so it may still turn up. Once the details
  // come without it, it counts as gone.
  expect(session.detection?.hasNoMatches).toBe(false)
  await session.detection?.fetchProductDetailsForActiveBBox()
  expect(session.detection?.hasNoMatches).toBe(true)
})

test('a search that fails ends without furniture, and one that was replaced leaves the next one alone', async () => {
  await answer('presigned', { status: 500, times: 1 })
  await pick()
  await ended()
  expect(session.detection?.isPopulated).toBe(false)
  expect(await loadString(FURNITURE_DETECTION_UUID)).toBe(null)

  const body = { boxes: [], labels: [], scores: [] }
  const held = await hold({ service: 'ai', path: '/furnituredetection/detection', body })
  await pick('first')
  const { detection: first } = session
  await held.arrived()
  // The first search is still held at its detection, so this answer serves the second, which
  // finishes first.
  await answer('detection', { status: 200, body })
  await pick('second')
  await ended()
  await held.answer()
  // The first model is passed explicitly, because the session already holds the second. Its late
  // end must not overwrite the uuid kept for the picture on view.
  await ended(first)
  expect(await loadString(FURNITURE_DETECTION_UUID)).toBe(session.detection?.uuid)
})
