/*
 * Checks which level and room a start leads to, before anything is shown. Each row pairs a start
 * with the values expected of it, and begunWith works them out from one shared planner that
 * answers from the fixture. Rows without a projectID never load the stored home and begin with a
 * new one.
 */
import { expect, it } from 'vitest'

import { begunWith } from './openPlan'
import type { PlannerStart } from '../../app/services/planner/start'
import { flat } from '../fixtures/flat'
import { cutOut } from '../plan/cut'
import { newLevel } from '../plan/level'
import { storedPlan } from '../plan/versions'
import type { Planner } from '../planner/Planner'

const [ground] = flat.levels
/**
 * levelIdx counts places in this array, not storeys: '0' is the Cellar at -1 and 2 the Attic,
 * whose 2150 a room put there has to take over.
 */
const home = { levels: [newLevel('Cellar', -1), ground, newLevel('Attic', 1, 2150)] }
const planner = {
  look: { language: 'en-GB' },
  nameOf: () => 'Room',
  placeOf: () => 'floor',
  catalog: { load: () => Promise.resolve([]) },
  platform: {
    // Answers the same room for whatever path is asked, so the imageId itself doesn't matter.
    get: () => Promise.resolve(cutOut(ground, 'study')),
    // Without a numeric revision, loading the plan would throw.
    ofProject: () => Promise.resolve({ revision: 1, doc: storedPlan(home) }),
  },
} as unknown as Planner

it.each<[string, Partial<PlannerStart>, object]>([
  ['a home', { projectID: 1 }, { level: ground.name }],
  ['its lowest floor', { projectID: '1', levelIdx: '0' }, { level: 'Cellar' }],
  ['a floor, wherever it is now', { projectID: 1, levelIdx: 0, levelUUID: home.levels[2].id }, { level: 'Attic' }],
  ['one of its rooms', { projectID: 1, roomUUIDs: ['bath'] }, { level: ground.name, alone: 'bath' }],
  ['the floor of a room that is gone', { projectID: 1, roomUUIDs: ['bar'] }, { level: ground.name }],
  [
    'a new room as high as was asked for',
    { roomShape: 'Square', roomSurface: 9, roomName: 'Den', roomType: 18, ceilingHeight: 2750 },
    { level: 'Level 0', height: 2750, room: ['Den', 18] },
  ],
  ['the room of a picture', { imageId: 1 }, { level: 'Level 0', room: ['Children’s room', 4] }],
  [
    'such a room under a lower ceiling',
    { projectID: 1, imageId: 1, levelIdx: 2 },
    { level: 'Attic', room: ['Children’s room', 4], under: 2150 },
  ],
  [
    'such a room under another name',
    { imageId: 1, roomName: 'Den', roomType: 18 },
    { level: 'Level 0', room: ['Den', 18] },
  ],
])('opens %s', async (_, start, expected) => {
  const { opened, level, cut } = await begunWith(planner, start as PlannerStart)
  const room = cut && [cut.room.name, cut.room.type]
  // Only the keys that a row names are compared.
  expect({ level: level.name, height: level.height, alone: opened.singleRoom, room, under: cut?.height }).toMatchObject(
    expected,
  )
})
