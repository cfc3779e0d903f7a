/*
 * Keeps the state of an editing session as plain values: functions here return a session, the same
 * one when nothing changed, and compare documents by identity instead of content. A new document
 * enters through change, which puts the old one on an undo list; undo and redo move documents
 * between the two lists. Between startTool and keepTool or cancelTool these steps go to the tool's
 * own lists, and the plan's lists wait untouched. Changed documents pass through settle, which
 * drops references to what no longer exists.
 */
import { outlineOf } from './outline'
import type { Doc, Level, Session, Thing } from './types'

/**
 * The document needs at least one level: it opens on level number 0, or on the first where there
 * is none. What is in `more` comes last and so replaces these defaults.
 */
export const openSession = (doc: Doc, more: Partial<Session> = {}): Session => ({
  doc,
  undo: [],
  redo: [],
  currentLevel: (doc.levels.find(l => l.levelNumber === 0) ?? doc.levels[0]).id,
  selection: [],
  guides: [],
  camera: {
    mode: 0,
    view: { eye: { x: 0, y: 0, z: 1600 }, sight: { x: 0, y: -1000, z: 1600 } },
    fov: 70,
    eyeSpeed: 1000,
    sightSpeed: 0.25 * Math.PI,
  },
  ...more,
})

export function levelOf(session: Pick<Session, 'currentLevel'>, doc: Doc): Level {
  return doc.levels.find(l => l.id === session.currentLevel) ?? doc.levels[0]
}

/**
 * Gives back the same document when the level is unknown or unchanged, so that change sees no
 * difference and records no step.
 */
export const withLevel = (doc: Doc, level: Level): Doc => {
  const at = doc.levels.findIndex(l => l.id === level.id)
  return at < 0 || doc.levels[at] === level ? doc : { levels: doc.levels.with(at, level) }
}

/** One step. While a tool runs, it is the tool's. */
export function change(session: Session, doc: Doc): Session {
  // Without this check an edit that did nothing would add an empty undo step and clear the redo
  // list.
  if (doc === session.doc) return session
  const { tool } = session
  if (tool) return settle({ ...session, doc, tool: { ...tool, undo: [...tool.undo, session.doc], redo: [] } })
  return settle({ ...session, doc, undo: [...session.undo, session.doc], redo: [] })
}

export function undo(session: Session): Session {
  // A running tool hides the plan's own steps: when its list is empty nothing happens, even if the
  // plan has steps to undo.
  const steps = session.tool ?? session
  const doc = steps.undo.at(-1)
  if (!doc) return session
  const moved = { undo: steps.undo.slice(0, -1), redo: [...steps.redo, session.doc] }
  return settle({ ...session, doc, ...(session.tool ? { tool: { ...session.tool, ...moved } } : moved) })
}

export function redo(session: Session): Session {
  const steps = session.tool ?? session
  const doc = steps.redo.at(-1)
  if (!doc) return session
  const moved = { undo: [...steps.undo, session.doc], redo: steps.redo.slice(0, -1) }
  return settle({ ...session, doc, ...(session.tool ? { tool: { ...session.tool, ...moved } } : moved) })
}

export const startTool = (session: Session): Session => ({
  ...session,
  selection: [],
  tool: { before: session.doc, undo: [], redo: [] },
})

/** All that the tool did becomes one step of the plan. */
export function keepTool(session: Session): Session {
  if (!session.tool) return session
  const { before } = session.tool
  // Goes back to the document from before the tool and then changes to the present one, so three
  // tool steps add one entry to the plan's undo list. The tool must be cleared first, or change
  // would write to its lists. If the tool left the document as it was, no step is added.
  return change({ ...session, doc: before, tool: undefined }, session.doc)
}

export const cancelTool = (session: Session): Session =>
  session.tool ? settle({ ...session, doc: session.tool.before, tool: undefined }) : session

/** Steps between the plan and what is stored of it. */
export function unsavedSteps({ doc, saved, undo: before, redo: after }: Session): number {
  if (doc === saved) return 0
  const back = saved ? before.lastIndexOf(saved) : -1
  // Counts from the end, where the newest step is: with undo [A, B, C] and B stored, back is 1 and
  // 3 - 1 = 2 steps lie between.
  if (back >= 0) return before.length - back
  const ahead = saved ? after.indexOf(saved) : -1
  if (ahead >= 0) return after.length - ahead
  // The stored document is in neither list, for instance after undoing past it and then editing.
  // The true distance is unknown, but it is at least 1.
  return saved ? Math.max(1, before.length) : before.length
}

/** After a step back or forth, what is gone is neither selected nor shown. */
function settle(session: Session): Session {
  const { doc } = session
  // Falls back to the first level when the current one is gone, as after undoing the step that
  // added it.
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

export function stands(level: Level, thing: Thing): boolean {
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
