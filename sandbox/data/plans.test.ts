/*
 * Checks the seed's homes and stored pictures against the present code and catalog. The first test
 * builds each home with `seedPlan`, hands its rooms to `complaints` as if their furniture were a
 * proposal, and allows only the faults that `isMeant` knows. The second compares the plan marks
 * stored beside the photographs with fresh ones, then looks for missing room models and
 * thumbnails.
 */
import { readFileSync } from 'node:fs'
import { expect, it } from 'vitest'

import { loadProducts } from './catalog'
import { isThere } from './homes'
import { roomPictures } from './models'
import type { PhotoMap } from './photos'
import { seedPlan } from './plans'
import { projectSeed } from './projects'
import { markOf } from './rooms'
import { photographs } from './shots'
import { complaints } from '../../engine/furnish/visit'
import { cutOut } from '../../engine/plan/cut'
import type { Item } from '../../engine/plan/types'

const read = (file: string) => readFileSync(new URL(file, import.meta.url), 'utf8')

const kinds = new Map(loadProducts().map(({ productID, shape }) => [productID, shape?.kind]))
const kindOf = ({ product }: Item) => kinds.get(product.dbId) ?? ''

/** Faults that are intended: chairs stand under their tables, and shoes under a bench. */
const isMeant = (fault: string) => /^(chair|barStool|diningTable|kitchenIsland|bench) in another piece$/.test(fault)

/** Photographed plans are left out: each is one room, furnished by hand for its picture. */
const homes = new Set(
  projectSeed().projects.flatMap(({ seedPlan: plan }) => (plan && !plan.startsWith('photo ') ? [plan] : [])),
)

it('the first homes are furnished without things in each other, in walls or in the way', () => {
  const rooms = [...homes].flatMap(name =>
    seedPlan(name).levels.flatMap(level =>
      level.rooms.map(room => {
        // A room that can't be cut out is listed with a fault instead of being skipped, so it
        // fails the test.
        const source = cutOut(level, room.id)
        if (!source) return [name, room.name, 'has no walls']
        const isCurtain = (item: Item) => kindOf(item) === 'curtain'
        const proposal = {
          zones: [source.items.filter(item => !isCurtain(item))],
          curtains: source.items.filter(isCurtain),
          walls: [],
          floor: room.floor,
          origins: new Map(),
        }
        const faults = complaints({ level, room: room.id, proposal, source, kindOf })
        return [name, room.name, ...faults.filter(fault => !isMeant(fault))]
      }),
    ),
  )
  // Guards the next check, which an empty list would pass.
  expect(rooms.length).toBeGreaterThan(20)
  // A row is home, room and then faults, so a row of two entries has none.
  expect(rooms.filter(([, , ...faults]) => faults.length)).toEqual([])
})

it('pictures of a room show its present plan, and each product has one', () => {
  const marks = photographs().map(({ shot, file }) => [file, markOf(shot)])
  // Keeps the order of `marks`, so the pairs compare one by one. A missing record makes `read`
  // throw, which fails the test too.
  const kept = marks.map(([file]) => [file, (JSON.parse(read(file.replace('.webp', '.json'))) as PhotoMap).plan])
  expect(kept, 'taken anew by tools/pictures/rooms.ts').toEqual(marks)
  // `roomPictures` holds only what `pictureOf` was asked for earlier in this process; other rooms
  // aren't checked.
  const unpictured = roomPictures().flatMap(({ name }) => (isThere(`models/${name}.webp`) ? [] : name))
  expect(unpictured, 'drawn by tools/pictures/models.ts').toEqual([])
  const bare = loadProducts().flatMap(({ productID, nk3UUID }) =>
    isThere(`thumbnails/${nk3UUID}.webp`) ? [] : productID,
  )
  expect(bare, 'drawn by tools/pictures/products.ts').toEqual([])
})
