import { outlineOf } from './outline'
import type { Doc, FloorPlan, Item, Level, Session, Step, Thing } from './types'

export const openSession = (doc: Doc, more: Partial<Session> = {}): Session => ({
  doc,
  undo: [],
  redo: [],
  currentLevel: groundOf(doc).id,
  selection: [],
  guides: [],
  camera: { mode: 0, eyeSpeed: 1000, sightSpeed: 0.25 * Math.PI },
  ...more,
})

/** The level that is shown. If it is gone, as in a version that was saved elsewhere, the one that a home opens with. */
export function levelOf(session: Pick<Session, 'currentLevel'>, doc: Doc): Level {
  return doc.levels.find(l => l.id === session.currentLevel) ?? groundOf(doc)
}

/** The storey in which one enters a home: without a ground floor the one next above, else the uppermost basement. */
export function groundOf({ levels }: Doc): Level {
  const isBelow = ({ levelNumber }: Level) => Number(levelNumber < 0)
  const [ground] = levels.toSorted(
    (a, b) => isBelow(a) - isBelow(b) || Math.abs(a.levelNumber) - Math.abs(b.levelNumber),
  )
  return ground
}

export const withLevel = (doc: Doc, level: Level): Doc => {
  const at = doc.levels.findIndex(l => l.id === level.id)
  return at < 0 || doc.levels[at] === level ? doc : { levels: doc.levels.with(at, level) }
}

/**
 * Adds one step to the plan, or to the tool that is in hand. `to` is the level that it ends on, and `state` what comes
 * back with the plan when it is undone.
 */
export function change(session: Session, doc: Doc, to = session.currentLevel, state?: Step['state']): Session {
  if (doc === session.doc) return session
  const next = { ...session, doc, currentLevel: to }
  if (isSetting(session.doc, doc)) return settle(next)
  const steps = session.tool ?? session
  return withSteps(next, [...steps.undo, { doc: session.doc, from: session.currentLevel, to, state }], [])
}

export function undo(session: Session): Session {
  const { undo: before, redo: after } = session.tool ?? session
  const step = before.at(-1)
  if (!step) return session
  const next = { ...session, ...step.state, doc: docOf(step, session), currentLevel: step.from }
  return withSteps(next, before.slice(0, -1), [...after, reversed(step, session)])
}

export function redo(session: Session): Session {
  const { undo: before, redo: after } = session.tool ?? session
  const step = after.at(-1)
  if (!step) return session
  const next = { ...session, ...step.state, doc: docOf(step, session), currentLevel: step.to }
  return withSteps(next, [...before, reversed(step, session)], after.slice(0, -1))
}

const docOf = ({ doc, isVersion }: Step, session: Session): Doc => (isVersion ? doc : withSettings(doc, session.doc))

/** Opens another version of the plan, as one step. */
export function openVersion(session: Session, doc: Doc, state: Step['state']): Session {
  const { currentLevel: from, undo } = session
  return settle({
    ...session,
    doc,
    undo: [...undo, { doc: session.doc, from, to: from, state, isVersion: true }],
    redo: [],
  })
}

function reversed({ state = {}, ...step }: Step, session: Session): Step {
  const fields = Object.keys(state) as (keyof typeof state)[]
  return { ...step, doc: session.doc, state: Object.fromEntries(fields.map(field => [field, session[field]])) }
}

const withSteps = (session: Session, before: Step[], after: Step[]): Session => {
  const steps = { undo: before, redo: after }
  return settle({ ...session, ...(session.tool ? { tool: { ...session.tool, ...steps } } : steps) })
}

export const startTool = (session: Session): Session => ({
  ...session,
  selection: [],
  tool: { before: session.doc, from: session.currentLevel, undo: [], redo: [] },
})

/** Turns all steps of the tool into one step of the plan. */
export function keepTool(session: Session): Session {
  if (!session.tool) return session
  const { before, from } = session.tool
  return change({ ...session, doc: before, currentLevel: from, tool: undefined }, session.doc, session.currentLevel)
}

export const cancelTool = (session: Session): Session =>
  session.tool ? settle({ ...session, doc: withSettings(session.tool.before, session.doc), tool: undefined }) : session

// ---- Settings ----
// Light, lamps, what the drawing shows, how much of a floor plan shows through: saved with the plan, but no steps of it.

/** A plan from before or after a step, with the settings as they are now. The same plan when none differs. */
function withSettings(doc: Doc, now: Doc): Doc {
  const levels = doc.levels.map(level => {
    const shown = now.levels.find(l => l.id === level.id)
    if (!shown || shown === level) return level
    const { light, plan2d } = shown
    const floorPlan = withOpacityOf(shown.floorPlan, level.floorPlan)
    const lamps = new Map(shown.items.map(item => [item.id, item]))
    const items = level.items.map(item => {
      const lamp = lamps.get(item.id)
      // What another product has replaced comes back with its own light.
      const isSwitched = lamp?.product.dbId === item.product.dbId && lamp.lightOn !== item.lightOn
      return isSwitched ? { ...item, lightOn: lamp.lightOn } : item
    })
    const isLit = items.every((item, i) => item === level.items[i])
    if (isLit && light === level.light && plan2d === level.plan2d && floorPlan === level.floorPlan) return level
    return { ...level, light, plan2d, floorPlan, items: isLit ? level.items : items }
  })
  return levels.every((level, i) => level === doc.levels[i]) ? doc : { levels }
}

/** The same picture of a floor plan with the opacity that is shown now. */
const withOpacityOf = (shown: FloorPlan | undefined, plan: FloorPlan | undefined) =>
  !shown || !plan || shown.opacity === plan.opacity ? plan : { ...plan, opacity: shown.opacity }

function isSetting(before: Doc, after: Doc): boolean {
  const isSameItem = (item: Item, other: Item) =>
    item === other || JSON.stringify({ ...item, lightOn: 0 }) === JSON.stringify({ ...other, lightOn: 0 })
  const areSameItems = (items: Item[], others: Item[]) =>
    items.length === others.length && items.every((item, i) => isSameItem(item, others[i]))
  const isSamePicture = (plan: FloorPlan | undefined, other: FloorPlan | undefined) =>
    Boolean(plan && other && plan.url === other.url && plan.mmPerPixel === other.mmPerPixel)
  const isSameLevel = (level: Level, other: Level) =>
    (Object.keys({ ...level, ...other }) as (keyof Level)[]).every(
      key =>
        key === 'light' ||
        key === 'plan2d' ||
        level[key] === other[key] ||
        (key === 'items' && areSameItems(level.items, other.items)) ||
        (key === 'floorPlan' && isSamePicture(level.floorPlan, other.floorPlan)),
    )
  return (
    before.levels.length === after.levels.length &&
    before.levels.every((level, i) => level === after.levels[i] || isSameLevel(level, after.levels[i]))
  )
}

/** Steps between the plan and what is stored of it. */
export function unsavedSteps({ doc, saved, undo: before, redo: after }: Session): number {
  if (doc === saved) return 0
  if (!saved) return before.length
  const back = before.findLastIndex(step => step.doc === saved)
  if (back >= 0) return before.length - back
  const ahead = after.findIndex(step => step.doc === saved)
  return ahead >= 0 ? after.length - ahead : Math.max(1, before.length)
}

/** Removes things that no longer exist from the selection and the view. */
function settle(session: Session): Session {
  const { doc } = session
  const currentLevel = levelOf(session, doc).id
  const level = levelOf({ currentLevel }, doc)
  const selection = session.selection.filter(thing => stands(level, thing))
  const singleRoom = level.rooms.some(r => r.id === session.singleRoom) ? session.singleRoom : undefined
  return {
    ...session,
    currentLevel,
    singleRoom,
    selection: selection.length === session.selection.length ? session.selection : selection,
  }
}

function stands(level: Level, thing: Thing): boolean {
  switch (thing.type) {
    case 'item':
      return level.items.some(i => i.id === thing.id)
    case 'opening':
      return level.openings.some(o => o.id === thing.id)
    case 'wall':
    case 'wallSide':
      return outlineOf(level).walls.has(thing.id)
    case 'corner':
      return outlineOf(level).at.has(thing.id)
    case 'floor':
    case 'ceiling':
      return level.rooms.some(r => r.id === thing.id)
  }
}
