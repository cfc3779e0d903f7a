/*
 * Checks the pure functions behind the pins with hand-made products and boxes, without rendering
 * anything. The cases sit on the limits of the comparisons, so turning a strict one into an
 * inclusive one, or back, fails here.
 */
import { expect, test } from 'vitest'

import type { FrustumCell } from '@/models/projects/pictureAnalysis'

import { detectionPins, pinCandidates, thinnedOut } from './pins'
import { getTileSide, getTileX, getTileY, TileSide } from './tilePlace'

const seen = (dbId: string, x: number, y: number, weight = 1, brandID = 3) => ({
  dbId,
  uuid: dbId,
  brandID,
  type: [],
  area: { x, y, width: 0, height: 0, weight },
})
const cell = (...products: ReturnType<typeof seen>[]): FrustumCell => ({
  uuid: '',
  furnitureInfos: { products },
  roomVector: null,
  autoFurnishCapability: null,
})
const ids = (products: { dbId: string }[]) => products.map(({ dbId }) => dbId)

test('pins are for products with a brand in the middle of the picture, or for the brand that was asked for', () => {
  const cells = [
    cell(seen('lamp', 0.5, 0.15), seen('sofa', 0.5, 0.5), seen('box', 0.5, 0.5, 1, 15)),
    cell(seen('sofa', 0.1, 0.4), seen('rug', 0.2, 0.85), seen('chair', 0.3, 0.6, 1, 4)),
  ]
  const pins = pinCandidates(cells).map(({ dbId, area }) => [dbId, area.x])
  // The lamp at 0.15 and the rug at 0.85 lie exactly on the limits, which are excluded. The second
  // sofa is dropped because the first occurrence wins; sizes are never compared.
  expect(pins, 'each product once, where it is seen largest: that comes first').toEqual([
    ['sofa', 0.5],
    ['chair', 0.3],
  ])
  // Brands are compared as strings, so numbers and strings may be mixed.
  expect(ids(pinCandidates(cells, null, ['4', 99]))).toEqual(['chair'])
  // A brand filter skips the edge check, so lamp and rug return.
  expect(ids(pinCandidates(cells, '3'))).toEqual(['lamp', 'sofa', 'rug'])
  expect(ids(pinCandidates(cells, '15'))).toEqual(['box'])
})

test('a heavy pin drives away its light neighbours, but those make room for others', () => {
  // On a picture of 400 by 400 points, 0.2 keeps two pins apart.
  const row = [seen('light', 0.5, 0.5, 1), seen('middle', 0.35, 0.5, 2), seen('heavy', 0.2, 0.5, 3)]
  // The middle one, 0.15 from the heavy one, goes; the light one is 0.3 away and stays.
  expect(ids(thinnedOut(row, 400, 400))).toEqual(['heavy', 'light'])
  // A width of 0 makes the distance infinite, so only the heaviest is kept.
  expect(ids(thinnedOut(row, 0, 400))).toEqual(['heavy'])
})

test('things that were hardly recognised, or lie on the edge of the photo, get no pin', () => {
  const box = (id: number, score: number, x: number) => ({ id, class: 'chair', score, center: [x, 50] as const })
  expect(ids(detectionPins([box(0, 0.5, 50), box(1, 0.9, 0), box(2, 0.9, 50), box(3, 0.9, 100)], 100, 100))).toEqual([
    '2',
  ])
})

test('a tile lies where the window has room for it', () => {
  const sides = [0, 30, 31, 50, 69, 70, 100].map(x => TileSide[getTileSide(x, 100, { y: 0.6 })])
  expect(sides).toEqual(['Right', 'Right', 'Top', 'Top', 'Top', 'Left', 'Left'])
  expect(getTileSide(50, 100, { y: 0.5 })).toBe(TileSide.Bottom)
  const places = [TileSide.Top, TileSide.Right, TileSide.Bottom, TileSide.Left].map(side => [
    getTileX(side, 100),
    getTileY(side, 50),
  ])
  // The box measures 40, its middle is 20: centring gives 20 - 50 = -30 across and 20 - 25 = -5
  // down.
  expect(places).toEqual([
    [-30, -50],
    [40, -5],
    [-30, 40],
    [-100, -5],
  ])
})
