/*
 * Pins the geometry of grids, feed and card rows to worked numbers. `feed` supplies a phone grid
 * that each case overrides in part, and `columns` stacks the tiles of `feedTile` row by row as a
 * list would. The feed tests can so judge gaps and end heights down a whole column, where a single
 * style says little.
 */
import { describe, expect, it } from 'vitest'

import { columnsOf, feedTile, feedTileWidth, gridCardWidth, rowCardWidth, type FeedGrid } from './gridLayout'

/**
 * A count of 99 is capped by `feedTile` to the endless layout, so the layouts for short lists
 * appear only where a case sets `count`.
 */
const feed = (grid: Partial<FeedGrid>): FeedGrid => ({
  width: 375,
  numColumns: 2,
  itemMarginHorizontal: 8,
  spaceBetween: 8,
  marginTop: 0,
  count: 99,
  isTablet: false,
  ...grid,
})

/** Where each column's tiles begin and end when rows are as high as their highest tile. */
function columns(grid: FeedGrid, items: number) {
  const ends = Array.from({ length: grid.numColumns }, () => [] as [number, number][])
  let top = 0
  for (let first = 0; first < items; first += grid.numColumns) {
    let bottom = top
    for (let index = first; index < Math.min(first + grid.numColumns, items); index++) {
      const { marginTop, height } = feedTile(grid, index)
      // The margin can be negative: with a gap of 8 and a stagger of 66 it is -58, and the tile
      // starts above its own row.
      const start = top + Number(marginTop)
      ends[index % grid.numColumns]?.push([start, start + Number(height)])
      bottom = Math.max(bottom, start + Number(height))
    }
    // The next row starts below the lowest tile of this one. On the phone the first row ends at
    // 241.5, so the left column goes on at 241.5 - 58 = 183.5, which is 8 below its square of
    // 175.5.
    top = bottom
  }
  return ends
}

describe('inspiration feed', () => {
  it.each([
    ['phone', feed({}), 175.5],
    ['upright tablet', feed({ width: 768, numColumns: 3, isTablet: true }), 245.33],
    ['turned tablet', feed({ width: 1024, numColumns: 4, isTablet: true }), 246],
  ])('on a %s, each column is an unbroken run of tiles', (_, grid, width) => {
    expect(feedTileWidth(grid)).toBeCloseTo(width, 2)
    for (const column of columns(grid, grid.numColumns * 4)) {
      column.forEach(([start], row) => {
        if (row > 0) expect(start - (column[row - 1]?.[1] ?? 0)).toBeCloseTo(8)
      })
    }
  })

  // Left: 175.5, a gap of 8, then 241.5. Right: 241.5, a gap of 8, then 175.5, because the fourth
  // tile is cut to a square. Both make 425.
  it('ends both columns level when a phone shows four pictures', () => {
    const [left, right] = columns(feed({ count: 4 }), 4)
    expect([left?.at(-1)?.[1], right?.at(-1)?.[1]]).toEqual([425, 425])
  })

  it.each([
    ['one picture', { count: 1 }, 0, { flex: 1, aspectRatio: 16 / 9, marginTop: 0 }],
    ['the third of three', { count: 3 }, 2, { flex: 1, aspectRatio: 16 / 9, marginTop: 8 }],
    [
      'two on a tablet',
      { count: 2, width: 1024, numColumns: 4, isTablet: true },
      1,
      { flex: 1, aspectRatio: 16 / 9, marginTop: 0, maxWidth: 373 },
    ],
    ['an empty feed', { count: 0 }, 0, { width: 175.5, height: 175.5, marginTop: 0 }],
  ])('%s', (_, grid, index, style) => expect(feedTile(feed(grid), index)).toEqual(style))
})

// A turned tablet gains a column, 4 + 1, while 512 has room for only three cards of at least 140.
// The phone keeps its base number although it is wider than high.
it.each([
  ['an upright tablet', 4, [4, 1000, 1024, true]],
  ['a turned tablet', 5, [4, 1024, 768, true]],
  ['a tablet that is zoomed in', 3, [4, 512, 384, true]],
  ['a turned phone', 2, [2, 844, 390, false]],
] as const)('%s shows %i columns', (_, columns, [base, width, height, isTablet]) =>
  expect(columnsOf(base, width, height, isTablet)).toBe(columns),
)

it('sizes cards for grids and rows', () => {
  // Two columns with gaps of 16 lose three gaps: (375 - 48) / 2 = 163.5.
  expect([gridCardWidth(375, 2, 16), gridCardWidth(1024, 5, 8), gridCardWidth(375, 1, 16)]).toEqual([163.5, 195.2, 343])
  expect([rowCardWidth(375, 2, 16, 50), rowCardWidth(375, 1, 16, 50)]).toEqual([146.5, 309])
})
