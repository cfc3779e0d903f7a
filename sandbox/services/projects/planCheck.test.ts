/*
 * Tests that checkPlan and checkRoom let the seeded plans and rooms through and refuse unusable
 * ids and oversized plans, and that checkPlan and followPlan stay quick on very large levels.
 * Plans for checkPlan pass through sentPlan first, as those from a request do. Speed is judged by
 * processor time, which waiting doesn't add to.
 */
import { expect, it } from 'vitest'

import { checkPlan, checkRoom, sentPlan } from './planCheck'
import { followPlan } from './rooms'
import type { ReviewStep } from '../../../app/services/api/types'
import { cutOut } from '../../../engine/plan/cut'
import type { Level, RoomCut } from '../../../engine/plan/types'
import { storedPlan } from '../../../engine/plan/versions'
import { homeShots } from '../../data/homes'
import { seedPlan } from '../../data/plans'
import { projectSeed } from '../../data/projects'
import type { World } from '../World'
import type { StoredProject, User } from '../records'

it('all first plans and their rooms pass the check, also in the form of earlier versions', () => {
  const names = new Set(projectSeed().projects.flatMap(({ seedPlan: name }) => name ?? []))
  const plans = [...[...names].map(seedPlan), ...homeShots().map(({ doc }) => doc)]
  // Without this, an empty list would let the loop below pass with nothing checked.
  expect(plans.length).toBeGreaterThan(100)
  for (const plan of plans) {
    const sent = JSON.parse(JSON.stringify(storedPlan(plan))) as ReturnType<typeof storedPlan>
    const bare = sent.levels.map(({ light: _light, plan2d: _settings, ...level }) => level)
    // The schema of a level demands light and plan2d, so this passes only if sentPlan fills them
    // in, and neither may change the summary.
    expect(checkPlan(sentPlan({ levels: bare }))).toEqual(checkPlan(sentPlan(sent)))
    for (const level of sent.levels) for (const { id } of level.rooms) checkRoom(cutOut(level, id))
  }
})

it('products whose ids no address can hold are refused', () => {
  const [level] = seedPlan(projectSeed().projects.flatMap(({ seedPlan: name }) => name ?? [])[0]).levels
  const { room, ...contents } = cutOut(level, level.rooms[0].id) as RoomCut
  const withCeiling = (dbId: string) => () =>
    checkRoom({ ...contents, room: { ...room, ceiling: { ...room.ceiling, material: { dbId, type: '' } } } })
  expect(withCeiling('1234567')).not.toThrow()
  // Both ids get past the schema's limit of 200 characters and fail in fitsOthers, which takes at
  // most 40 plain ones.
  for (const id of ['\ud800', 'a'.repeat(200)]) expect(withCeiling(id)).toThrow()
})

const many = <T>(length: number, make: (i: number) => T) => Array.from({ length }, (_, i) => make(i))

/** A round hall under a roof, which hundreds of rooms name. */
function hallOf(walls: number): Level {
  // A seeded level lends the members that don't matter here. With 4 walls the corners lie at 0,
  // 90, 180 and 270 degrees, and wall 3 leads from corner 3 back to corner 0, which closes the
  // ring.
  const [level] = seedPlan(projectSeed().projects.flatMap(({ seedPlan: name }) => name ?? [])[0]).levels
  return {
    ...level,
    corners: many(walls, i => {
      const angle = (i / walls) * 2 * Math.PI
      return { id: `${i}`, x: 5e5 * Math.cos(angle), y: 5e5 * Math.sin(angle) }
    }),
    walls: many(walls, i => ({
      ...level.walls[0],
      id: `${i}`,
      from: `${i}`,
      to: `${(i + 1) % walls}`,
      bulge: 0,
      slope: { height: 1000, depth: 1000 },
    })),
    openings: many(5000, i => ({ ...level.openings[0], id: `${i}`, wall: `${i % walls}` })),
    rooms: many(500, i => ({ ...level.rooms[0], id: `${i}`, inside: [i, 0] as const })),
    items: [],
  }
}

it('a round hall with thousands of walls, doors and rooms is summed up at once, or refused', () => {
  const hall = hallOf(4900)
  const before = process.cpuUsage()
  expect(checkPlan(sentPlan({ levels: [hall] })).totalNbRealRooms).toBe(500)
  // In microseconds, so ten seconds.
  expect(process.cpuUsage(before).user).toBeLessThan(10_000_000)
  const [item] = seedPlan('flat').levels[0].items
  const items = many(20_000, i => ({ ...item, id: `${i}` }))
  // 20,000 items are allowed by themselves, but 4900 × (500 + 20,000) makes over 100 million
  // comparisons, and the limit is 5 million.
  expect(() => checkPlan(sentPlan({ levels: [{ ...hall, items }] }))).toThrow()
  const unknown = many(20_000, i => ({ dbId: `${i}` }))
  // Products are counted in the JSON text, so those in a list that the schema doesn't know count,
  // too.
  expect(() => checkPlan(sentPlan({ levels: [{ ...hallOf(4), unknown }] }))).toThrow()
})

it('many proposals for such halls learn at once what their owner changes', () => {
  const intents = many(50, i => ({
    projectID: 1,
    metaContent: { currentUUID: `${i}`, SCdata: { reviewStatus: 'pending', reviewHistory: [] as ReviewStep[] } },
  }))
  const world = { data: { intents } } as unknown as World
  const [small, large] = [hallOf(100), hallOf(4900)]
  const renamed = { ...large, rooms: large.rooms.with(0, { ...large.rooms[0], name: 'Ballroom' }) }
  const before = process.cpuUsage()
  // The first pair is equal in content but not the same object. In this loop `before` is a level;
  // the processor time is in the outer one.
  for (const [before, after] of [
    [small, structuredClone(small)],
    [small, large],
    [large, structuredClone(renamed)],
  ])
    followPlan(world, { projectID: 1 } as StoredProject, { id: 1 } as User, { levels: [before] }, { levels: [after] })
  expect(process.cpuUsage(before).user).toBeLessThan(10_000_000)
  const notes = intents.map(({ metaContent }) =>
    metaContent.SCdata.reviewHistory.flatMap(({ changes }) => changes?.description ?? []),
  )
  // Over the three saves each proposal gets one note about contents. Only number 0, which names
  // the renamed room, gets the other as well.
  expect(notes).toEqual(many(50, i => ['contentUpdatedByOwner', ...(i ? [] : ['nameOrTypeUpdatedByOwner'])]))
})
