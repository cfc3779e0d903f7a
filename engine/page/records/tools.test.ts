import { expect, it } from 'vitest'

import { finishes, idOf, thingOf } from './home'
import { begin, changes, openHome, otherwise, readable, select, state, steppedBack } from './record'
import type { Arguments, CommandName } from '../../../app/services/planner/protocol'
import type { P } from '../../plan/geometry'
import { ask, click, find, page } from '../testing'

/** What each tool does to a plan when a finger uses it, in tools.txt. */

const { clay } = finishes

type Call = { [Name in CommandName]: [Name, ...Arguments<Name>] }[CommandName]
/** A finger taps a thing, or drags it from one place to another: on a handle, or on nothing, where the name says so. */
type Finger = { on: string; from: P; to?: P[] }
type Work = Call | Finger

interface Tool {
  on?: string
  begin?: Call
  work: Work[]
  keep?: Call
  cancel?: Call
  undo?: Call
  redo?: Call
}
const drag = (on: string, from: P, ...to: P[]): Finger => ({ on, from, to })
const tap = (on: string, from: P): Finger => ({ on, from })

const ofWalls = {
  begin: ['enableAddWallsManip', true, 'wall'],
  keep: ['enableAddWallsManip', false],
  cancel: ['cancelAddWallsManip'],
  undo: ['undoAddWallsManip'],
  redo: ['redoAddWallsManip'],
} satisfies Partial<Tool>
const ofRooms = { on: 'study', begin: ['startMoveSelectedCells'], cancel: ['cancelMoveRoom'] } satisfies Partial<Tool>

const tools: Record<string, Tool> = {
  'drag a sofa': { on: 'sofa', work: [drag('sofa', [1700, 3000], [1900, 2600], [2210, 2350])] },
  'drag a sideboard': { on: 'sideboard', work: [drag('sideboard', [1200, 4765], [1900, 4700])] },
  'drag a mirror': { on: 'mirror', work: [drag('mirror', [4375, 700], [4500, 1240])] },
  'drag a door': { on: 'door', work: [drag('door', [4300, 1900], [4400, 2130])] },
  'drag a wall': { on: 'b-e', work: [drag('b-e', [4300, 3500], [4730, 3600])] },
  'turn a sofa': { on: 'sofa', work: [drag('turn', [1700, 2000], [2900, 2400])] },
  'turn a sofa on': { on: 'sofa', work: [tap('turn', [1700, 2000])] },
  'turn a sideboard on': { on: 'sideboard', work: [tap('turn', [1200, 4000])] },
  'draw a wall': { ...ofWalls, work: [drag('', [180, 1730], [2000, 1700], [4260, 1760])] },
  'draw by hand': {
    ...ofWalls,
    work: [['switchBorderManipMode'], drag('', [900, 6400], [3700, 6450], [3750, 8100], [950, 8050], [930, 6500])],
  },
  'remove a wall': { ...ofWalls, work: [tap('c-d', [7000, 3000]), ['removeSelectedBorder']] },
  'round a corner': { ...ofWalls, work: [tap('b-c', [6000, 0]), tap('c-d', [7000, 3000]), ['cornerizeSelection', 2]] },
  'make walls thicker': {
    ...ofWalls,
    work: [tap('b-e', [4300, 4000]), tap('a-b', [900, 0]), ['changeWallThinkness', '14"']],
  },
  'set doors': {
    begin: ['enableBayManip', true, 'door', '28"', '78"', '1"'],
    work: [drag('door', [4300, 1900], [4350, 2480]), tap('b-c', [6100, 30])],
    keep: ['enableBayManip', false],
    cancel: ['cancelBayManip', false],
    undo: ['undoBayManip', false],
    redo: ['redoBayManip', false],
  },
  paint: {
    begin: ['enableMaterialManip', true, idOf(clay)],
    work: [tap('screen', [0, 0])],
    keep: ['enableMaterialManip', false],
    cancel: ['cancelMaterialManip', false],
    undo: ['undoMaterialManip', false],
    redo: ['redoMaterialManip', false],
  },
  'turn a covering': {
    on: 'study',
    begin: ['startMaterialOrientationFromSelection'],
    work: [
      ['changeMaterialTransformation', 0.4, null, -0.3],
      ['changeMaterialTransformation', null, 0.2, null],
    ],
    keep: ['stopMaterialOrientation'],
  },
  'add a room': {
    begin: ['addNewRoom', { roomName: 'pantry', roomType: 12, roomShape: 'L270', roomSurface: 7, ceilingHeight: 2300 }],
    work: [drag('', [9000, 1300], [9700, 2100])],
    keep: ['validateCurrentMerge'],
    cancel: ['cancelCurrentMerge'],
  },
  'move a room': { ...ofRooms, work: [drag('', [5500, 2500], [8700, 3100])], keep: ['validateMoveRoom'] },
  'turn a room': { ...ofRooms, work: [tap('turn', [0, 0])], keep: ['validateMoveRoom'] },
  'take a room away': { ...ofRooms, work: [], keep: ['removeSelectedRoom'], cancel: undefined },
}

/** What a view tells of a finger. A second one that comes down breaks it off. */
async function touch({ on, from, to }: Finger, isBrokenOff: boolean) {
  if (on === 'screen') return click(await find(({ type, name }) => type === 'floor' && name === 'living'))
  const thing = on === 'turn' ? { type: 'handle' as const, id: on } : on ? thingOf(on) : undefined
  await page.evaluate(
    ({ thing, from, to, isBrokenOff }) => {
      const host = window.openedPlanner
      const at = ([x, y]: readonly [number, number]) =>
        ({ x: 0, y: 0, floor: { x, y }, pointer: 'touch', reach: 170 }) as const
      const hit = thing && { thing, at: { x: from[0], y: from[1], z: 0 } }
      if (!to) return host.tapped(hit, at(from))
      host.grabbed(hit, at(from))
      for (const next of to) host.dragged(at(next))
      host.dropped(isBrokenOff)
    },
    { thing, from, to, isBrokenOff },
  )
}
const call = ([name, ...args]: Call) => ask(name, ...(args as unknown[]))
async function work(tool: Tool, isBrokenOff = false) {
  for (const part of tool.work)
    if (!Array.isArray(part) && (part.to || !isBrokenOff)) await touch(part, isBrokenOff)
    else if (Array.isArray(part) && !isBrokenOff) await call(part)
}

// ---- The record ----

it('does to a plan what is written down', async () => {
  await openHome()
  const record: string[] = []
  for (const [name, tool] of Object.entries(tools)) {
    const lines: string[] = []
    const take = () => tool.begin && call(tool.begin)
    const same = async (was: Awaited<ReturnType<typeof state>>, when: string) =>
      lines.push(...otherwise(when, was, await state()))
    await begin(tool.on)
    const before = await state()
    if (tool.cancel) {
      await take()
      await work(tool)
      await call(tool.cancel)
      await same(before, 'cancelled')
      await begin(tool.on)
    }
    // A new room is there as soon as it is kept.
    if (tool.keep && tool.work.length && name !== 'add a room') {
      await take()
      await call(tool.keep)
      await same(before, 'kept before anything was done')
      await begin(tool.on)
    }
    await take()
    const taken = await state()
    await work(tool, true)
    await same(taken, 'broken off by a second finger')
    await work(tool)
    const done = await state()
    for (const part of tool.work) if ('to' in part) await touch({ ...part, to: [] }, false)
    await same(done, 'touched again without a move')
    if (tool.undo && tool.redo) {
      await call(tool.undo)
      await call(tool.redo)
      await same(done, 'undone and redone in the tool')
    }
    if (tool.keep) await call(tool.keep)
    const after = await state()
    lines.push(...changes(before, after), ...(await steppedBack(before, after)))
    if (tool.begin && tool.cancel) {
      await select(tool.on ?? '')
      await take()
      await call(tool.cancel)
      await same(after, 'taken a second time and cancelled')
    }
    record.push(readable([name, ...lines].join('\n  ')))
  }
  await expect(`${record.join('\n')}\n`).toMatchFileSnapshot('tools.txt')
})
