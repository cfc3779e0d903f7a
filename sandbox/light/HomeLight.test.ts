/*
 * Checks, in a small room with a window and two lamps, that light worked out once can be put
 * together for different switches, and what makes it outdated. lightIn runs the tasks in the
 * test's own thread; onTop then reads one spot of the table from the picture made for a home.
 */
import { DataUtils } from 'three'
import { expect, it } from 'vitest'

import { HomeLight } from './HomeLight'
import { lightWorker } from './tasks'
import { cameraAt } from '../darkroom/view'
import { catalog, opening, put } from '../planner/fixtures/products'
import { plan } from '../planner/model/fixtures'
import { bare } from '../planner/model/rooms'
import type { Level } from '../planner/model/types'

const lamp = put('floorLamp', 3200, 700, 0)
const other = put('floorLamp', 700, 2500, 0)
const table = put('coffeeTable', 2000, 1500, 0)
const night = { azimuth: 0, polarAngle: Math.PI }
const room = { id: 'room', name: '', type: 4, inside: [2000, 1500] as [number, number], floor: bare, ceiling: bare }
const level = plan({ a: [0, 0], b: [4000, 0], c: [4000, 3000], d: [0, 3000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
  rooms: [room],
  openings: [opening('window', 'a-b', 2000, 1400, 1300, 900)],
  items: [lamp, other, table],
})
const shapeOf = (product: Parameters<typeof catalog.find>[0]) => catalog.find(product)?.shape

async function lightIn(home: Level): Promise<HomeLight> {
  const light = new HomeLight(home, true, shapeOf)
  const work = lightWorker()
  await light.workOut({ all: async task => work(task), share: async tasks => tasks.forEach(work) }, () => undefined)
  return light
}

const lit = (home: Level, ...ids: string[]): Level => ({
  ...home,
  items: home.items.map(item => ({ ...item, lightOn: ids.includes(item.id) })),
})

it('keeps the light of each lamp apart, and is outdated by what moves, not by what is switched', async () => {
  const light = await lightIn(level)
  /** The mean light of a thing from above. */
  const onTop = (home: Level) => {
    const { things, width } = light.layout
    const picture = light.pictureFor(home)
    const spot = (things.get(table.id)?.mean ?? 0) + 3
    expect(picture.length).toBe(width * light.layout.height * 4)
    return DataUtils.fromHalfFloat(picture[spot * 4 + 1])
  }
  const dark = { ...level, light: night }
  const [none, one, two, both] = [[], [lamp.id], [other.id], [lamp.id, other.id]].map(ids => onTop(lit(dark, ...ids)))
  expect(none).toBeLessThan(0.01)
  expect(one).toBeGreaterThan(none * 5)
  // Each picture also holds the little light there is without lamps, so that is taken off once per
  // lamp: with none 0.001, one 0.2 and two 0.1, both should be 0.299. The precision of 2 allows a
  // difference below 0.005.
  expect(both - none).toBeCloseTo(one + two - 2 * none, 2)
  expect(onTop(level)).toBeGreaterThan(none * 5)

  expect(light.isOf(lit(level, lamp.id), shapeOf)).toBe(true)
  // Setting the light to night doesn't outdate it, while another direction of the sun, tried
  // below, does.
  expect(light.isOf(dark, shapeOf)).toBe(true)
  const moved = { ...table, pos: { ...table.pos, x: 1500 } }
  expect(light.isOf({ ...level, items: [lamp, other, moved] }, shapeOf)).toBe(false)
  expect(light.isOf({ ...level, light: { azimuth: 1, polarAngle: 1 } }, shapeOf)).toBe(false)

  // The camera opens up where it is dark.
  const view = cameraAt([0.5, 1.5, 2.5], [2, 0.5, 1.5], 60, 1.5)
  // Called for its side effect: pictureFor sets the state that exposureFrom goes by, so the order
  // of these four lines matters.
  onTop(lit(dark, lamp.id))
  const byLamp = light.exposureFrom(view)
  onTop(dark)
  expect(light.exposureFrom(view)).toBeGreaterThan(byLamp)
}, 60_000)
