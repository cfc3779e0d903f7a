/*
 * Runs FeedModel against an Api whose getHQRInspirationNext is replaced, so no feed request leaves
 * the test. The fake logs each request as text in `asked`, takes its picture count from the
 * `answers` queue, and reports `total` as the size of the whole feed. Tests steer the model
 * through these three shared variables, which are reset before each test, then compare the log and
 * the shown picture ids. None sets maxFloorArea, which would send the request down another path of
 * the model.
 */
import { beforeEach, expect, test } from 'vitest'

import { Api } from '@/services/api/Api'
import type { FeedPage } from '@/services/api/feed'

import { DefaultFilterState } from './FeedFiltersModel'
import { FeedModel, type FeedOptions } from './FeedModel'

/** What was asked, as the service reads it, and how many pictures come: a list, or a failure. */
let asked: string[]
let answers: (number | 'fails' | Promise<number>)[]
let total: number
const api = Object.assign(new Api(), {
  async getHQRInspirationNext(filters: object, offset: number, excluded?: number): Promise<FeedPage> {
    // Empty filters are left out of the log: offset 0 with staffPicksOnly false, room 16 and color
    // 5 becomes '0, room 16, color 5'.
    const set = Object.entries(filters).flatMap(([name, value]) =>
      value ? `${name.replace('TagFilter', '')} ${value}` : [],
    )
    asked.push([offset, ...set].join(', '))
    // Only an empty queue falls back to a regular page, 12 pictures or what is left: at offset 24
    // of 30 that is 6. A queued 0 stays 0, as `??` passes over undefined alone.
    const count = await (answers.shift() ?? Math.min(12, total - offset))
    // A failure is an answer of another kind here, not an exception, so the model ends as 'done'
    // but remembers the page in failedPage.
    if (count === 'fails') return { kind: 'server' }
    // Ids follow from the offset: the page at 12 holds 13 to 24. A gap or a repeated page
    // therefore shows up in the ids.
    const pictures = Array.from({ length: count }, (_, i) => ({
      index: i,
      projectID: '1',
      media: {
        id: offset + i + 1,
        creationDate: '2026-01-01T00:00:00Z',
        url: `http://storage/rovelleProjects/a/${offset + i}.jpg`,
        name: 'Loft',
        typeMediaID: 2 as const,
        status: 'success' as const,
        metadata: null,
      },
    }))
    // The excluded picture is taken out after counting, so its page comes one short: 11 instead of
    // 12.
    return { kind: 'ok', totalOfRoom: total, roomWithImagesHQR: pictures.filter(({ media }) => media.id !== excluded) }
  },
})
beforeEach(() => {
  asked = []
  answers = []
  total = 30
})
const newFeed = (options?: FeedOptions) => new FeedModel(api, options)
/**
 * A place still without its picture gives undefined.
 */
const pictures = ({ shownFeed }: FeedModel) => shownFeed.map(({ imageHQR }) => imageHQR?.media.id)
const all = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, i) => from + i)

test('pages follow each other to the end, and their places are there before them', async () => {
  const feed = newFeed()
  expect(feed).toMatchObject({ isFirstFetchNeeded: true, noResultFound: false, canLoadMore: false, nbFilters: 1 })
  await feed.fetchHQR()
  const next = feed.fetchHQR({ replace: false })
  // The places are added before fetchHQR first awaits, so they can be counted while the request is
  // still open.
  expect(feed.shownFeed).toHaveLength(24)
  // A second request for the same page is dropped.
  await Promise.all([next, feed.fetchHQR({ replace: false })])
  await feed.fetchHQR({ replace: false })
  // Asks nothing: after the third page projectsRead and projectsTotal are both 30, so canLoadMore
  // is false.
  await feed.fetchHQR({ replace: false })
  expect(asked).toEqual(['0, staffPicksOnly true', '12, staffPicksOnly true', '24, staffPicksOnly true'])
  expect([pictures(feed), feed.canLoadMore]).toEqual([all(1, 30), false])
  expect(new Set(feed.feed.map(({ key }) => key)).size).toBe(30)
})

test('a page that fails is asked again, and no picture is missing', async () => {
  const feed = newFeed()
  await feed.fetchHQR()
  answers = ['fails']
  await feed.fetchHQR({ replace: false })
  // The places of the page that failed stay free for it.
  expect([pictures(feed).slice(0, 13), feed.shownFeed.length]).toEqual([[...all(1, 12), undefined], 24])
  await feed.fetchHQR({ replace: false })
  await feed.fetchHQR({ replace: false })
  expect([pictures(feed), feed.failedPage]).toEqual([all(1, 30), null])
})

test('a page without the picture around it leaves no hole to look at, and the list goes on', async () => {
  const feed = newFeed({ enableFewResultMode: false, mediaIdToExclude: 3 })
  await feed.fetchHQR()
  await feed.fetchHQR({ replace: false })
  await feed.fetchHQR({ replace: false })
  // The first page brings 11 pictures for 12 places. The empty twelfth place stays in `feed`, so
  // the next offset is still 12, but shownFeed hides it once nothing is pending.
  expect(pictures(feed)).toEqual(all(1, 30).filter(id => id !== 3))

  const similar = newFeed({ mediaIdToExclude: 3 })
  answers = [2]
  await similar.fetchHQR()
  await similar.fetchHQR({ fewResultActive: true })
  expect(pictures(similar), 'pictures similar to the third').not.toContain(3)
})

test('few pictures stand apart, and similar ones are asked for by less and less', async () => {
  const similarOf = async (filters: object) => {
    const feed = newFeed()
    answers = [3]
    await feed.fetchHQR({ ...DefaultFilterState, ...filters })
    expect(feed).toMatchObject({ fewResultActive: true, projectsTotal: 0 })
    expect(feed.fewResultsFeed).toHaveLength(3)
    await feed.fetchHQR({ fewResultActive: true })
    // In few-result mode keyHolder is -1, so the row at index 1 gets the key 'fdit' + '-1' + '1'.
    expect([feed.feed[1].key, feed.fewResultsFeed.length, feed.canLoadMore]).toEqual(['fdit-11', 3, true])
    // The user's own choice stays.
    expect(feed.filters).toMatchObject(filters)
    await feed.fetchHQR()
    expect(feed).toMatchObject({ fewResultActive: false, fewResultsFeed: [] })
    // Hands back the second request, the one for similar pictures, and empties the log for the
    // next call.
    return asked.splice(0)[1]
  }
  expect(await similarOf({ roomTagFilter: '16', colorTagFilter: '5' })).toBe('0, room 16, color 5')
  const everybody = { staffPicksOnly: false }
  expect(await similarOf({ ...everybody, roomTagFilter: '16', colorTagFilter: '5' })).toBe(
    '0, staffPicksOnly true, room 16',
  )
  expect(await similarOf({ ...everybody, brandTagFilter: '7', styleTagFilter: '9' })).toBe(
    '0, staffPicksOnly true, brand 7',
  )
  expect(await similarOf({ ...everybody, styleTagFilter: '19' })).toBe('0, staffPicksOnly true')

  // Without any similar picture that isn't shown yet, the feed goes on with others.
  for (const few of [0, 2]) {
    asked = []
    const feed = newFeed()
    // Both the first answer and the first similar one are this small. With 2, both bring ids 1 and
    // 2, which already stand above, so the model moves on to weaker filters just as with 0. The
    // page at 12 then keeps the filters that worked.
    answers = [few, few]
    await feed.fetchHQR({ roomTagFilter: '16', styleTagFilter: '9' })
    await feed.fetchHQR({ fewResultActive: true })
    await feed.fetchHQR({ replace: false, fewResultActive: true })
    expect(asked.slice(1)).toEqual([
      '0, room 16, style 9',
      '0, staffPicksOnly true, room 16',
      '12, staffPicksOnly true, room 16',
    ])
  }
})

test('a feed without any picture is asked for again only after it was purged', async () => {
  total = 0
  const feed = newFeed()
  await feed.fetchHQR()
  await feed.fetchHQR({ fewResultActive: true })
  expect([feed.shownFeed, feed.isFirstFetchNeeded]).toEqual([[], false])
  total = 30
  await feed.fetchHQR()
  // Purging empties the feed but leaves projectsTotal at 30, so canLoadMore holds and
  // noResultFound doesn't block a new first fetch.
  feed.purge()
  expect(feed.isFirstFetchNeeded).toBe(true)
})

test('an answer that was asked for before a purge is dropped', async () => {
  const feed = newFeed()
  let come = (_count: number) => {}
  // The promise's callback runs at once, so `come` can already settle this answer. The first fetch
  // takes it from the queue before the purge, and the second gets a regular page of 12.
  answers = [new Promise<number>(resolve => (come = resolve))]
  const late = feed.fetchHQR()
  feed.purge()
  await feed.fetchHQR({ roomTagFilter: '71' })
  come(5)
  await late
  expect([pictures(feed), feed.filters.roomTagFilter]).toEqual([all(1, 12), '71'])
})
