/*
 * Runs sessions through changes, tools, undo and redo and compares the documents, the floor shown
 * and the count of unsaved steps; the last two tests read stored plans and pick neighbouring
 * storeys. Many checks use `toBe`, so a step has to give back the very document it kept, not an
 * equal copy. Sessions are values here: one is often used again after `undo` or `change` was
 * called on it.
 */
import { expect, it } from 'vitest'

import { plan } from './fixtures'
import { emptyLevel, neighbourOf } from './level'
import { change, cancelTool, keepTool, openSession, openVersion, redo, startTool, undo, unsavedSteps } from './session'
import type { Item, Session } from './types'
import { readPlan, storedPlan } from './versions'

it('steps back and forth, in tools by themselves, and knows what is unsaved', () => {
  const level = emptyLevel('level', '', 0)
  const doc = (name: string) => ({ levels: [{ ...level, name }] })
  const [a, b, c, d] = ['a', 'b', 'c', 'd'].map(doc)
  let session = openSession(a, { saved: a })
  // The second change brings the document that is there already, so it adds no step.
  session = change(change(session, b), b)
  expect([session.undo.length, unsavedSteps(session)]).toEqual([1, 1])
  session = change(change(startTool(session), c), d)
  expect(undo(session).doc).toBe(c)
  // The tool has two steps, and the third undo does nothing: it stops at the document the tool
  // started with and does not reach `a`.
  expect(undo(undo(undo(session))).doc).toBe(b)
  // Work after an undo takes the place of what was undone.
  expect(change(undo(session), a).tool?.redo).toEqual([])
  expect(cancelTool(session)).toMatchObject({ doc: b, undo: [{ doc: a }] })
  session = keepTool(session)
  // Keeping the tool makes its two steps one: `c` is gone from the history, and one undo leads
  // from `d` to `b`.
  expect(session.undo.map(step => step.doc)).toEqual([a, b])
  session = undo({ ...session, saved: d })
  // Being one step before the saved document counts as unsaved just as being one step after it
  // does.
  expect([session.doc, unsavedSteps(session), unsavedSteps(redo(session))]).toEqual([b, 1, 0])
  expect(change(session, c).redo).toEqual([])
  const only = { ...change(openSession(a), b), saved: b }
  expect([unsavedSteps(only), unsavedSteps(undo(only))], 'the only step, saved and taken back').toEqual([0, 1])
})

it('shows the floor that a step was about, whatever floor is shown by then', () => {
  const level = (id: string, levelNumber: number) => emptyLevel(id, id, levelNumber)
  const house = { levels: [level('basement', -1), level('ground', 0)] }
  const added = { levels: [...house.levels, level('first', 1)] }
  const up = change(openSession(house), added, 'first')
  const shown = (session: Session) => session.currentLevel
  expect([up, undo(up), redo(undo(up))].map(shown)).toEqual(['first', 'ground', 'first'])
  // Undo leaves the basement for the ground floor, since the floor that the step added is gone;
  // redo leaves it for the added floor itself.
  const elsewhere = { ...up, currentLevel: 'basement' }
  expect([undo(elsewhere), redo({ ...undo(elsewhere), currentLevel: 'basement' })].map(shown)).toEqual([
    'ground',
    'first',
  ])
  // The version that was saved elsewhere has no such floor.
  expect(shown(change(up, { levels: [...house.levels] }))).toBe('ground')
})

it('opens a home where one enters it', () => {
  const opened = (...numbers: number[]) =>
    openSession({ levels: numbers.map(number => emptyLevel(`${number}`, '', number)) }).currentLevel
  // The ground floor if there is one, else the lowest floor above it, else the highest one below.
  expect([opened(-1, 0, 1), opened(-1, 1, 2), opened(-2, -1)]).toEqual(['0', '1', '-1'])
})

it('takes back no light, no lamp and no setting of the drawing, unless another version of the plan was opened', () => {
  const lamp: Item = {
    id: 'lamp',
    product: { dbId: 'lamp', type: 'productFurniture' },
    pos: { x: 0, y: 0, z: 0 },
    angle: 0,
    size: { x: 1, y: 1, z: 1 },
    values: {},
    lightOn: false,
  }
  const level = { ...emptyLevel('a', 'a', 0), items: [lamp] }
  const moved = { levels: [{ ...level, items: [{ ...lamp, angle: 1 }] }] }
  const step = change(openSession({ levels: [level] }, { saved: { levels: [level] } }), moved)
  const light = { azimuth: 1, polarAngle: Math.PI }
  const plan2d = { ...level.plan2d, showMaterials: false }
  // Differs from `step` in settings and the lamp's light only, so the turn of the lamp stays the
  // one step to undo.
  const lit = change(step, {
    levels: [{ ...moved.levels[0], light, plan2d, items: [{ ...lamp, angle: 1, lightOn: true }] }],
  })
  expect(lit.undo).toHaveLength(1)
  for (const setting of [{ light }, { plan2d }]) {
    const set = change(step, { levels: [{ ...moved.levels[0], ...setting }] })
    expect(undo(set).doc.levels[0], 'a setting that was changed after the step, once that is undone').toMatchObject(
      setting,
    )
  }
  expect(undo(lit).doc.levels[0]).toMatchObject({ light, plan2d, items: [{ angle: 0, lightOn: true }] })
  // The turn is taken back, but the light and the settings still differ from what was saved.
  expect(unsavedSteps(undo(lit))).toBeGreaterThan(0)
  expect(cancelTool({ ...startTool(step), doc: lit.doc }).doc, 'a tool is cancelled').toEqual(lit.doc)
  // Opening a version is a step as a whole: undo brings back the lit document itself, settings
  // included.
  const other = openVersion(lit, { levels: [level] }, undefined)
  expect(undo(other).doc).toBe(lit.doc)
  expect(redo(undo(other)).doc).toBe(other.doc)
  // The chair has the lamp's id but no light. Undo must bring the lamp back lit, and redo must not
  // give the chair a `lightOn`.
  const { lightOn: _, ...chair } = { ...lamp, product: { ...lamp.product, dbId: 'chair' } }
  const replaced = change(lit, { levels: [{ ...level, items: [chair] }] })
  expect(undo(replaced).doc.levels[0].items[0].lightOn).toBe(true)
  expect(redo(undo(replaced)).doc.levels[0].items).toEqual([chair])

  const floorPlan = { url: 'plan', opacity: 0.5, mmPerPixel: 2, x: 0, y: 0, width: 9, height: 9 }
  const traced = { ...level, floorPlan }
  const scaled = change(openSession({ levels: [traced] }), {
    levels: [{ ...traced, floorPlan: { ...floorPlan, mmPerPixel: 4 } }],
  })
  // Opacity is a setting, the scale is not: fading adds no step, and undo takes the scale back to
  // 2 but leaves the opacity at 0.4.
  const faded = change(scaled, { levels: [{ ...traced, floorPlan: { ...floorPlan, mmPerPixel: 4, opacity: 0.4 } }] })
  expect(faded.undo).toHaveLength(1)
  expect(undo(faded).doc.levels[0].floorPlan).toMatchObject({ mmPerPixel: 2, opacity: 0.4 })
})

it('opens plans of every version, and none that is newer', () => {
  // An early plan has no version, items or light; reading it fills in what an empty level has.
  const { items: _items, light: _light, ...early } = emptyLevel('a', 'a', 0)
  const plan = readPlan({ levels: [{ ...early, height: 2700 }] })
  expect(plan).toEqual({ levels: [emptyLevel('a', 'a', 0, 2700)] })
  expect(readPlan(JSON.parse(JSON.stringify(storedPlan(plan))))).toEqual(plan)
  for (const unreadable of [{ ...storedPlan(plan), version: 99 }, '<html>', null])
    expect(() => readPlan(unreadable)).toThrow()
})

it('draws a storey over the walls of the one next to it, towards the ground', () => {
  const levels = [-2, -1, 0, 1].map(levelNumber => ({ ...plan({ a: [0, 0], b: [9, 0] }, ['a-b']), levelNumber }))
  // The ground floor has no storey nearer the ground, so it takes the basement.
  expect(levels.map(level => neighbourOf({ levels }, level)?.levelNumber)).toEqual([-1, 0, -1, 0])
})
