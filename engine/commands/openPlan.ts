import { readFloorPlan } from './floorPlanPicture'
import { inStorey } from './joinVersions'
import { addRoom } from './plan'
import { offerBackup } from './recovery'
import { readScan } from './scan'
import type { PlannerStart } from '../../app/services/planner/start'
import { insertRoom, roomIn } from '../plan/cut'
import { cleared, newLevel } from '../plan/level'
import { levelWith } from '../plan/rooms'
import { groundOf, openSession } from '../plan/session'
import { shapedRoom } from '../plan/shapes'
import type { Doc, Level, Proposal, RoomCut } from '../plan/types'
import { readPlan } from '../plan/versions'
import type { Planner } from '../planner/Planner'
import { sayClosed } from '../planner/Platform'
import { levelName } from '../planner/texts'

export interface Opened {
  doc: Doc
  projectID?: number
  revision?: number
  proposal?: Proposal
  /** The proposal was sent to the owner before; a room that somebody only keeps beside their plan was not. */
  wasProposed?: boolean
  singleRoom?: string
  /** A room that comes with the start, to be put into the plan. */
  cut?: RoomCut
}

/** Loads what the parameters name, shows it, and tells the app step by step. */
export async function openPlan(planner: Planner, start: PlannerStart) {
  planner.changeLook({
    isDark: Boolean(start.isDark),
    imperial: Boolean(start.imperialUnit),
    language: start.language ?? 'en-GB',
    quality: start.assetQualitySetting ?? 1,
    editing: Boolean(start.editionMode),
  })
  const { opened, level, cut } = await begunWith(planner, start)
  const isStored = opened.projectID !== undefined
  planner.wasSignedOut = !start.isAuthenticated
  planner.userId = start.userId
  planner.proposedFor = start.proposedFor
  planner.set(
    openSession(opened.doc, {
      saved: isStored || opened.proposal ? opened.doc : undefined,
      projectID: opened.projectID,
      revision: opened.revision,
      base: opened.doc,
      proposal: opened.proposal,
      singleRoom: opened.singleRoom,
      currentLevel: level.id,
    }),
    { byLevelCommand: true },
  )
  planner.openedRoom = opened.singleRoom
  // A new home begins with its room. In a stored one the room is a change that is still to be saved.
  const isAlone = cut && !isStored && !level.walls.length
  if (isAlone) {
    const next = insertRoom(level, { cut, x: 0, y: 0, angle: 0 }, planner.nameOf)
    planner.replaceDoc({ levels: planner.doc.levels.map(l => (l === level ? next : l)) })
  }
  // The plan is fitted even when 3D shows first: users who switch to it later then see all of it.
  planner.flat.reframe()
  planner.switchView(start.viewMode ?? 0)
  planner.view.reframe()
  planner.view.cover?.()
  if (start.imageId !== undefined && start.viewMode === 2) await seeAsInPicture(planner, cut)
  planner.announce()
  const isRecovered = await offerBackup(planner)
  if (isRecovered) planner.announce()
  // Until "ready", the app shows that it is loading.
  const showFloorPlan =
    start.floorPlanPath && !isRecovered ? await readFloorPlan(planner, start.floorPlanPath) : undefined
  await planner.drawn()
  planner.bridge.lifecycle('ready')
  showFloorPlan?.()
  planner.bridge.lifecycle('loadingCompleted')
  // A proposal that was sent before may be sent again unchanged.
  if (opened.wasProposed && start.editionMode)
    planner.bridge.event('ShareAndCollab', { message: 'forceCanSave', value: true })

  if (isAlone && !start.imageId && !isRecovered) planner.bridge.event('RoomCreated')
  // A measured room isn't lost for earlier work that the user takes back instead of a new home.
  const isMissing = isRecovered && start.roomIMProjURL !== undefined && !levelWith(cut?.room.id, planner.doc)
  if (cut && (!isAlone || isMissing)) addRoom(planner, cut)
}

/** The plan, the level that shows first, and the room that comes into that. */
export async function begunWith(planner: Planner, start: PlannerStart) {
  const opened = await load(planner, start)
  const level = levelWith(opened.singleRoom, opened.doc) ?? levelAt(opened.doc, start)
  return { opened, level, cut: opened.cut && (await inStorey(planner, level, opened.cut)) }
}

async function seeAsInPicture(planner: Planner, cut: RoomCut | undefined) {
  const [camera] = cut?.room.cameras ?? []
  if (camera) await planner.solid().goTo(camera, 0)
}

async function load(planner: Planner, start: PlannerStart): Promise<Opened> {
  const { platform } = planner
  // A room that is stored in a project as soon as it is open stands by itself until then.
  const projectID = start.shouldSaveAtStart ? undefined : Number(start.projectID) || undefined
  const stored = projectID ? await loadPlan(planner, projectID) : undefined
  const newHome = (height?: number) => ({ levels: [newLevel(levelName(planner.look.language, 0), 0, height)] })
  const doc = stored?.doc ?? newHome()
  const base = { doc, projectID, revision: stored?.revision }
  // A home that exists has its height; a new one is as high as its first room.
  const withRoom = (cut: RoomCut): Opened => ({ ...base, doc: stored?.doc ?? newHome(cut.height), cut })
  const type = start.roomType ?? 0
  const name = start.roomName ?? planner.nameOf(type)

  if (start.imageId !== undefined) {
    const cut = await platform.get<RoomCut>(`api/3/media/${encodeURIComponent(start.imageId)}/room`).catch(sayClosed)
    return withRoom({
      ...cut,
      room: { ...cut.room, name: start.roomName ?? cut.room.name, type: type || cut.room.type },
    })
  }
  if (start.roomShape) {
    const cut = shapedRoom({ name, type, shape: start.roomShape, surface: start.roomSurface })
    return withRoom({ ...cut, height: start.ceilingHeight || undefined })
  }
  if (start.roomIMProjURL)
    return {
      ...base,
      cut: await readScan(planner, start.roomIMProjURL, {
        name,
        type,
        withFurniture: Boolean(start.insertScanFurniture),
      }),
    }
  if (start.intentUUID) {
    const intent = await planner.platform.get<StoredIntent>(`api/3/intents/${encodeURIComponent(start.intentUUID)}`)
    if (!start.shouldMergeAtStart || !projectID) return openProposal(planner, start.intentUUID, intent, base)
    const { room, ...cut } = roomOf(intent)
    return { ...base, cut: { ...cut, room: { ...room, proposal: start.intentUUID } } }
  }
  const [room] = start.roomUUIDs ?? []
  // A room that is gone opens its level instead.
  const exists = levelWith(room, doc) !== undefined
  if (room && !exists && start.isProposed) throw new Error('The room is gone')
  return { ...base, singleRoom: exists ? room : undefined }
}

export async function loadPlan(planner: Planner, projectID: number): Promise<{ doc: Doc; revision: number }> {
  const stored = await planner.platform.ofProject<{ doc?: unknown }>(projectID, 'GET', 'plan')
  const doc = stored.doc ? readPlan(stored.doc) : undefined
  return {
    doc: doc?.levels.length ? doc : { levels: [newLevel(levelName(planner.look.language, 0), 0)] },
    revision: revisionOf(stored),
  }
}

/** Only an answer with a revision says that the server has the plan. */
export function revisionOf(answer: unknown): number {
  const revision = typeof answer === 'object' && answer && 'revision' in answer ? answer.revision : undefined
  if (typeof revision !== 'number') throw new Error('The server did not confirm the plan')
  return revision
}

interface StoredIntent {
  projectID: number
  dateUpdate: string
  metaContent: {
    currentUUID?: string
    levelUUID: string
    status: Proposal['status']
    name: string
    typeID?: number
    areaFloor: number
    plan?: RoomCut
    SCdata?: { reviewStatus?: string }
  }
}

/** An old intent may hold no more than what its room is and how large. */
const roomOf = ({ metaContent: { plan, name, typeID = 0, areaFloor } }: StoredIntent): RoomCut =>
  plan ?? shapedRoom({ name, type: typeID, surface: areaFloor })

/** A collaborator's room: shown as they propose it, alone on the level that it is for. */
async function openProposal(planner: Planner, intentUUID: string, intent: StoredIntent, base: Opened): Promise<Opened> {
  const { projectID, dateUpdate, metaContent } = intent
  const { levelUUID, status, currentUUID } = metaContent
  const sent = roomOf(intent)
  const stored = base.projectID
    ? base
    : projectID
      ? { ...(await loadPlan(planner, projectID).catch(() => ({ doc: base.doc, revision: undefined }))), projectID }
      : base
  const original = currentUUID ? roomIn(stored.doc, currentUUID) : undefined
  const level = stored.doc.levels.find(({ id }) => id === levelUUID) ?? {
    ...newLevel('', 0, sent.height),
    id: levelUUID || 'proposal',
  }
  const modified = await inStorey(planner, level, sent)
  const alone = insertRoom(cleared(level), { cut: modified, x: 0, y: 0, angle: 0 }, planner.nameOf)
  return {
    ...stored,
    doc: { levels: [alone] },
    proposal: { intentUUID, dateUpdate, status, levelUUID, original, modified },
    wasProposed: Boolean(metaContent.SCdata),
    singleRoom: alone.rooms.at(0)?.id,
  }
}

/** The proposal that is open, as the services have it now. */
export async function loadProposal(planner: Planner, intentUUID: string): Promise<Opened> {
  const intent = await planner.platform.get<StoredIntent>(`api/3/intents/${encodeURIComponent(intentUUID)}`)
  return openProposal(planner, intentUUID, intent, { doc: { levels: [newLevel('', 0)] } })
}

function levelAt(doc: Doc, { levelUUID, levelIdx }: PlannerStart): Level {
  const at = Number(levelIdx ?? -1)
  return doc.levels.find(l => l.id === levelUUID) ?? (at >= 0 ? doc.levels.at(at) : undefined) ?? groundOf(doc)
}
