/*
 * Checks the bodies of media searches as JSON text, without a server. Most checks count how often
 * a clause occurs compared with a plain staff-picks search, so they depend on the exact spelling
 * and order of keys.
 */
import { expect, test } from 'vitest'

import { type MediaSearch, searchMedias } from './searchMedias'

const bodyOf = (search: MediaSearch) => JSON.stringify(searchMedias(0, 12, search))
/** The clauses that a search has in addition to the simplest one. */
const asks = (search: MediaSearch, ...texts: string[]) => {
  // Splitting gives one part more than there are matches, so the difference is the number of added
  // clauses. It is negative if one disappears.
  const [plain, body] = [bodyOf({ staffPicksOnly: true }), bodyOf({ staffPicksOnly: true, ...search })]
  return texts.map(text => body.split(text).length - plain.split(text).length)
}
const cell = 'frustumData.cells'

test('each filter narrows the results, and small rooms must be usable for furnishing', () => {
  expect(searchMedias(24, 12, { staffPicksOnly: true })).toMatchObject({
    from: 24,
    size: 12,
    sort: [{ creationDate: { order: 'desc' } }],
  })
  expect(searchMedias(0, 12, { staffPicksOnly: false }).sort).toHaveLength(2)
  // Cellars have no typical furniture; kitchens do, with sinks first.
  const room = `"${cell}.furnitureInfos.room.key":`
  expect(asks({ roomTagFilter: '21' }, room, '[47,37,42')).toEqual([2, 0])
  expect(asks({ roomTagFilter: '61' }, room, '[47,37,42')).toEqual([2, 1])
  // Two for each path, as a tag is both matched and filtered.
  expect(asks({ colorTagFilter: '5' }, 'furnitureInfos.color.key', 'decorationInfos.color.key')).toEqual([2, 2])
  expect(asks({ brandTagFilter: '7' }, 'products.brandID')).toEqual([2])
  expect(asks({ mediaIdToExclude: 9 }, '{"term":{"id":9}}')).toEqual([1])
  // The floor area replaces the bay condition, hence -1.
  expect(
    asks({ maxFloorArea: 20 }, `"${cell}.floorArea":{"lte":20}`, `"${cell}.count.bay"`, '"gte":1.11', '1.9]'),
  ).toEqual([1, -1, 1, 1])
})
