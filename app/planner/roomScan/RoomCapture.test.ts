/*
 * Drives RoomCapture by hand with a fake scanner, then checks the place that a room belongs to and
 * the way a waiting scan is resumed. The first test collects what the capture calls in one shared
 * list, told, so that order and arguments can be compared step by step. The third replaces the
 * app's navigation with a spy and looks at the parameters it gets.
 */
import { expect, test, vi } from 'vitest'

import { container } from '@/navigation/routes'
import { useContinueScan } from '@/navigation/useContinueScan'
import { openPlanner } from '@/plannerHost/testing'

import { RoomCapture } from './RoomCapture'
import { placeOf } from './placeOf'

/**
 * Code 0 with an empty description counts as no error, so this room leaves capture.error
 * undefined.
 */
const kitchen = {
  wallsCount: 4,
  scanOutput: 'scan.json',
  hasFurniture: true,
  withError: { code: 0, localizedDescription: '' },
  roomLabel: 'kitchen',
  roomSurface: 12,
}
/**
 * No walls gives 'uncompleted', and 'cave' isn't among the known labels, so the room type becomes
 * -1.
 */
const nothing = {
  ...kitchen,
  wallsCount: 0,
  roomLabel: 'cave',
  withError: { code: 3, localizedDescription: 'Too dark' },
}

test('a scan can be ended once there is enough to see, and a new one begins without the former result', () => {
  const told: unknown[] = []
  const scanner = { startSession: () => told.push('starts'), stopSession: () => told.push('stops') }
  const capture = new RoomCapture(
    () => scanner,
    'session',
    type => told.push(type),
  )
  // Each row holds a call, the state after it and everything told during it. A row without a third
  // part asserts that nothing was told.
  const course: [does: () => void, state: RoomCapture['state'], ...told: unknown[]][] = [
    [() => capture.onReady(), 'scanning', 'starts'],
    [() => capture.validate(), 'scanning'],
    [() => capture.onCaptureUpdate(true), 'ready'],
    [() => capture.onCaptureUpdate(false), 'scanning', 'starts'],
    [() => capture.onCaptureUpdate(true), 'ready'],
    [() => capture.validate(), 'computing', 'stops'],
    [() => capture.onCaptureUpdate(false), 'computing'],
    [() => capture.onRoomComputed(kitchen), 'completed', 12],
  ]
  const follow = () => {
    // splice(0) empties course while handing over its rows, so rows pushed later run alone in the
    // next follow().
    for (const [does, state, ...all] of course.splice(0)) {
      told.length = 0
      does()
      expect([capture.state, ...told], String(does)).toEqual([state, ...all])
    }
  }
  follow()
  expect([capture.willFurnish, capture.error]).toEqual([true, undefined])
  capture.toggleFurnish()
  expect(capture.willFurnish, 'whether furniture comes that was switched off').toBe(false)

  course.push(
    [() => capture.restart(), 'scanning', 'starts'],
    [() => capture.onRoomComputed(nothing), 'uncompleted', -1],
  )
  follow()
  expect(capture.error).toEqual(nothing.withError)
  capture.restart()
  expect([capture.room, capture.error]).toEqual([undefined, undefined])
})

test('a room that waits belongs to the level on which the user was', async () => {
  const home = { projectID: 12, projectConvId: 5, levelIndex: 0, levelUUID: 'ground' }
  const { services, lifecycle } = openPlanner(
    { ...home, roomUUID: 'bed' },
    { getLevelDefinition: () => ({ id: 'attic' }) },
  )
  const own = { mode: 'edit', isMine: true }
  expect(await placeOf(services)).toMatchObject({ ...home, ...own, roomID: 'bed' })
  // Until here the level is 'ground', from the opening data. Once the planner is ready it is
  // 'attic', from getLevelDefinition, and the room is no longer part of the place.
  lifecycle('init', 'ready')
  expect(await placeOf(services)).toEqual({ ...home, ...own, levelUUID: 'attic' })
})

test('a scan that waited goes on in its project, with the furniture that was wanted', async () => {
  const navigate = vi.spyOn(container, 'navigate').mockReturnValue()
  const projectContext = { projectID: 12, levelUUID: 'attic' }
  const [scanFilePath, roomType] = ['scans/a', 12]
  const scan = { id: 'a', roomSurface: 12, hasFurniture: true, createdAt: 1, scanFilePath, roomType, projectContext }
  const continueScan = useContinueScan()
  // Both values are tried, so a choice of false has to arrive as false and not get lost.
  for (const insertFurniture of [true, false]) {
    await continueScan({ ...scan, insertFurniture })
    const wanted = { ...projectContext, roomIMProjPath: scanFilePath, roomType, insertFurniture }
    expect(navigate).toHaveBeenLastCalledWith('plannerContext', wanted)
  }
})
