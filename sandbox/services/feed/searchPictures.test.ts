/*
 * Tests the search for pictures and the feed's filter by room over HTTP, against services that are
 * started once and shared by both tests. The search bodies come from the app's own searchMedias,
 * so what the app sends and what the services understand are tested together.
 */
import { afterAll, expect, it } from 'vitest'

import { appUseHeader } from '../../../app/services/api/appUse'
import type { FeedImage, Media } from '../../../app/services/api/types'
import { searchMedias } from '../../../app/services/catalog/searchMedias'
import { startForTest } from '../testing'

const services = await startForTest()
afterAll(() => services.close())

/**
 * Filters are off unless wanted turns them on. The ids are the whole result only while the total
 * is no more than size, which the comparisons with all.ids rely on.
 */
async function search(wanted: Partial<Parameters<typeof searchMedias>[2]>, from = 0, size = 100) {
  const none = { roomTagFilter: null, colorTagFilter: null, styleTagFilter: null, brandTagFilter: null }
  const answer = await fetch(`${services.origins.platform}/3/search/medias`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(searchMedias(from, size, { ...none, staffPicksOnly: false, ...wanted })),
  })
  expect(answer.status).toBe(200)
  const { total, medias } = (await answer.json()) as { total: number; medias: { id: number }[] }
  return { total, ids: medias.map(({ id }) => id) }
}

it('finds the pictures that a feed is narrowed to, page by page', async () => {
  const all = await search({ maxFloorArea: 1000 })
  // At least four pictures are needed for the second page of two below to be full.
  expect(all.total).toBeGreaterThan(3)
  // Holds only if the order is the same from one request to the next.
  expect((await search({ maxFloorArea: 1000 }, 2, 2)).ids).toEqual(all.ids.slice(2, 4))
  expect((await search({ maxFloorArea: 1 })).total).toBe(0)
  expect((await search({ maxFloorArea: 1000, mediaIdToExclude: all.ids[0] })).ids).not.toContain(all.ids[0])
  // Each filter has to find something, but not everything: one that is ignored would reach the
  // full total.
  for (const filter of [{ roomTagFilter: '16' }, { styleTagFilter: '579' }, { staffPicksOnly: true }]) {
    const { total, ids } = await search({ maxFloorArea: 1000, ...filter })
    expect(total).toBeGreaterThan(0)
    expect(total).toBeLessThan(all.total)
    expect(all.ids).toEqual(expect.arrayContaining(ids))
  }
})

it('the feed’s filter by room goes by the room that a picture shows, whatever else its furniture suits', async () => {
  const { platform, webService } = services.origins
  // Each pair holds the tag that the feed is asked for and the roomVector that its pictures must
  // have, which is text.
  const [diningRoom, office] = [
    [26, '7'],
    [75, '18'],
  ]
  for (const [tag, type] of [diningRoom, office]) {
    const found = await fetch(`${webService}/ajax/inspiration?room=${tag}`, { headers: appUseHeader() })
    const { images } = (await found.json()) as { images: FeedImage[] }
    // The feed doesn't tell the roomVector, so it is fetched for each picture from the platform.
    const shown = images.map(async ({ id, project }) => {
      const media = (await (await fetch(`${platform}/api/3/projects/${project.id}/media/${id}`)).json()) as Media
      return media.metadata?.frustumData?.frustumCells[0].roomVector
    })
    // Sets merge the repeated types, and a feed without pictures fails too, as its set is empty.
    expect(new Set(await Promise.all(shown))).toEqual(new Set([type]))
  }
})
