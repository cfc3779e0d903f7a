/*
 * Checks at which height a carried thing is put down, and on which room's wall a new picture is
 * hung. The planner is a bare object with just the members that these paths read. The first test
 * moves things along x over a row of furniture and compares their height; the second hangs a
 * picture in a sample plan and looks up the room at the place where it ended.
 */
import { expect, it } from 'vitest'

import type { Planner } from './Planner'
import { newItem, putDown } from './insert'
import { seedPlan } from '../../sandbox/data/plans'
import { emptyLevel } from '../plan/level'
import type { ProductInfo } from '../plan/products'
import { roomAt } from '../plan/rooms'
import type { Item } from '../plan/types'

const places: Record<string, string> = { vase: 'top', cooktop: 'top' }
/**
 * The dbId serves as the kind too, so names such as sinkCabinet decide whether a piece passes for
 * a table.
 */
const planner = {
  catalog: { find: ({ dbId }: Item['product']) => ({ shape: { kind: dbId, values: {} } }) },
  placeOf: ({ dbId }: Item['product']) => places[dbId] ?? 'floor',
  isHung: () => false,
} as unknown as Planner

const item = (kind: string, x: number, z: number, width: number, height: number): Item => ({
  id: `${kind} ${x}`,
  product: { dbId: kind, type: 'productFurniture' },
  pos: { x, y: 0, z },
  angle: 0,
  size: { x: width, y: 600, z: height },
  values: {},
})

it('puts what is carried at the height of the table or the floor under it, and never into other furniture', () => {
  const desk = item('desk', 0, 0, 1600, 740)
  const sideboard = item('sideboard', 3000, 0, 1800, 850)
  // At 1150 it is lower than the 1200 allowed for a table, and it is wide enough for the vase:
  // only its kind rules it out.
  const sink = item('sinkCabinet', 1300, 0, 800, 1150)
  const ways: [string, Item, to: number, height: number][] = [
    ['from a table to the floor', item('vase', 0, 740, 300, 400), 5000, 0],
    ['from a table to a higher one', item('vase', 0, 740, 300, 400), 3000, 850],
    ['along the table', item('vase', 0, 740, 300, 400), 200, 740],
    ['over a sink', item('vase', 0, 740, 300, 400), 1300, 740],
    ['a little, on the floor', item('vase', 5000, 0, 300, 400), 5050, 0],
    ['from the floor to a table', item('vase', 5000, 0, 300, 400), 3000, 850],
    ['a chair, to the desk', item('chair', 5000, 0, 500, 900), 0, 0],
    ['from over a sink to the floor', item('vase', 1300, 740, 300, 400), 5000, 0],
    ['within a shelf', item('vase', 3000, 400, 300, 300), 3200, 400],
    ['a chair that was hung up', item('chair', 5000, 500, 500, 900), 6000, 500],
  ]
  for (const [way, was, x, height] of ways) {
    // The level holds the thing as it was before the move: putDown finds there what bore it, and
    // leaves it out by identity when it looks for what is under it now.
    const level = { ...emptyLevel('level', '', 0), items: [desk, sideboard, sink, was] }
    expect(putDown(planner, level, was, { ...was, pos: { ...was.pos, x } }).pos.z, way).toBe(height)
  }
})

it('hangs a picture where its wall stays in sight, but in no other room than the user has chosen', () => {
  const [level] = seedPlan('family').levels
  // All walls of the hallway have rooms behind them.
  const hallway = roomAt(level, [10_000, 5000])
  const info = { shape: { kind: 'picture', values: {} }, size: { x: 700, y: 30, z: 950 } } as unknown as ProductInfo
  const roomFor = (mode: number, isChosen: boolean) => {
    const view = {
      centre: () => ({ x: 10_000, y: 5000 }),
      viewpoint: () => ({ eye: { x: 10_000, y: 30_000, z: 20_000 } }),
    }
    // With no room set on the planner, a wall with any room behind it is only the last resort in
    // mode 1.
    const seen = { ...planner, view, session: { camera: { mode } } } as unknown as Planner
    const { pos } = newItem(seen, level, info, { room: hallway, isChosen })
    return roomAt(level, [pos.x, pos.y])?.name
  }
  expect([roomFor(1, false), roomFor(1, true), roomFor(0, false)]).toEqual(['Dining room', 'Hallway', 'Hallway'])
})
