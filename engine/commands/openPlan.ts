import { addRoom } from './plan'
import { readScan } from './scan'
import type { PlannerStart } from '../../app/services/planner/start'
import { cutOut, insertRoom, isOnRoom, placed, roomIn } from '../plan/cut'
import { newId } from '../plan/ids'
import { cleared, newLevel, withHeight } from '../plan/level'
import { begunFrom, keepsRooms, mergeRoom } from '../plan/merge/mergeRoom'
import { levelWith, roomIdsIn } from '../plan/rooms'
import { openSession, withLevel } from '../plan/session'
import { shapedRoom } from '../plan/shapes'
import type { Doc, FloorPlan, Level, Proposal, RoomCut } from '../plan/types'
import { readPlan } from '../plan/versions'
import type { Backup } from '../planner/Backups'
import type { Planner } from '../planner/Planner'
import { StatusError } from '../planner/Platform'
import { loadPart } from '../planner/loadPart'
import { levelName } from '../planner/texts'
import { beside } from '../tools/PlaceRoom'
import { ScalePlan } from '../tools/ScalePlan'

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

/** The room that a proposal starts from. */
export const begunIn = ({ doc, proposal, singleRoom }: Opened): RoomCut | undefined =>
  proposal?.modified ?? (singleRoom ? roomIn(doc, singleRoom) : undefined)

/** Loads what the parameters name, shows it, and tells the app step by step. */
export async function openPlan(planner: Planner, start: PlannerStart) {
  planner.changeLook({
    isDark: Boolean(start.isDark),
    imperial: Boolean(start.imperialUnit),
    language: start.language ?? 'en-GB',
    quality: start.assetQualitySetting ?? 1,
    editing: Boolean(start.editionMode),
  })
  const opened = await load(planner, start)
  const level = levelAt(opened.doc, start.levelIdx, opened.singleRoom)
  const cut = opened.cut && (await inStorey(planner, level, opened.cut))
  const isStored = opened.projectID !== undefined
  planner.wasSignedOut = !start.isAuthenticated
  planner.userId = start.userId
  planner.proposedFor = start.proposedFor
  planner.isNewPlan = !isStored && !start.intentUUID
  planner.set(
    openSession(opened.doc, {
      saved: isStored || opened.proposal ? opened.doc : undefined,
      projectID: opened.projectID,
      revision: opened.revision,
      begun: begunIn(opened),
      proposal: opened.proposal,
      singleRoom: opened.singleRoom,
      currentLevel: level.id,
    }),
    { byLevelCommand: true },
  )
  planner.openedRoom = opened.singleRoom
  const isAlone = cut && !level.walls.length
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
  await planner.drawn()
  planner.bridge.lifecycle('ready')
  if (start.floorPlanPath && !isRecovered) await showFloorPlan(planner, start.floorPlanPath)
  planner.bridge.lifecycle('loadingCompleted')
  // A proposal that was sent before may be sent again unchanged.
  if (opened.wasProposed && start.editionMode)
    planner.bridge.event('ShareAndCollab', { message: 'forceCanSave', value: true })

  if (isAlone && !start.imageId && !isRecovered) planner.bridge.event('RoomCreated')
  if (cut && !isAlone) addRoom(planner, cut)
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
    const cut = await platform.get<RoomCut>(`api/3/media/${encodeURIComponent(start.imageId)}/room`)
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
    return start.shouldMergeAtStart && projectID
      ? { ...base, cut: roomOf(intent) }
      : openProposal(planner, start.intentUUID, intent, base)
  }
  const [room] = start.roomUUIDs ?? []
  // A room that is gone opens its level instead.
  const exists = levelWith(room, doc) !== undefined
  if (room && !exists && start.isProposed) throw new Error('The room is gone')
  return { ...base, singleRoom: exists ? room : undefined }
}

/** Only of loaded products it is known whether they hang from the ceiling. */
export const loadProducts = ({ catalog }: Planner, storeys: Pick<Level, 'items'>[]) =>
  catalog.load([...new Set(storeys.flatMap(({ items }) => items.map(({ product }) => product.dbId)))])

/** A room as it is in a storey of this height. */
export async function inStorey(planner: Planner, { height }: Level, cut: RoomCut): Promise<RoomCut> {
  if ((cut.height ?? height) === height) return cut
  await loadProducts(planner, [cut])
  return withHeight(cut, height, planner.hangs)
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

function levelAt(doc: Doc, position: number | string | undefined, room?: string): Level {
  const own = levelWith(room, doc)
  const at = Number(position ?? -1)
  return own || (at >= 0 ? doc.levels.at(at) : undefined) || doc.levels.find(l => l.levelNumber === 0) || doc.levels[0]
}

/** Work that was never stored: the user decides, the latest first. */
async function offerBackup(planner: Planner): Promise<boolean> {
  if (!planner.look.editing) return false
  const { backups, session } = planner
  const stored = JSON.stringify(session.saved ?? session.doc)
  for (const copy of await backups.abandoned(planner.backupKey).catch(() => [])) {
    // The page may have stored the plan without ever receiving the answer: then its later work was made from the stored
    // plan, and isn't outdated.
    const isOutdated = copy.proposal
      ? copy.proposal.dateUpdate !== session.proposal?.dateUpdate
      : copy.revision !== session.revision && !copy.unanswered?.includes(stored)
    const work = await workIn(planner, copy, isOutdated)
    if (!work) continue
    if (JSON.stringify(work.doc) === stored) {
      await backups.remove(copy.name)
      continue
    }
    const question = { cacheDate: copy.date, isLevelMode: !session.singleRoom, isOutdated }
    const answer = await planner.bridge.request('ShouldOpenBackup', question, 0).catch(() => undefined)
    if (!answer) return false
    if (answer.shouldOpenBackup) {
      backups.adopt(copy.name)
      // An outdated copy keeps its old state: saving it then asks the user before it replaces anything.
      const proposal = session.proposal && { ...session.proposal, ...copy.proposal }
      const revision = isOutdated ? copy.revision : session.revision
      planner.openBackup({ ...copy, ...work }, { proposal, revision, basedOn: copy.basedOn })
      return true
    }
    await backups.remove(copy.name)
  }
  return false
}

/** A version of a home in which only one room was open, and that room as it was stored when the work on it began. */
type Work = Pick<Backup, 'doc' | 'begun'>

/**
 * A plan with such work: the rest of the home stays as it is, and so does what wasn't changed in the room, unless the
 * user keeps all of it. Undefined if the room was divided, joined with a neighbour or has no place there any more.
 */
export function withRoomOf(
  plan: Doc,
  room: string | undefined,
  work: Work,
  { nameOf, hangs }: Merging,
  keepsRoom = false,
): Work | undefined {
  const [drawn, stored] = [work.doc, plan].map(version => levelWith(room, version))
  if (!room || !drawn || !stored) return undefined
  const height = heightOf(stored, drawn, work.begun)
  const [own, level] = [drawn, stored].map(storey => withHeight(storey, height, hangs))
  const begun = work.begun && withHeight(work.begun, height, hangs)
  const [cut, present] = [own, level].map(storey => cutOut(storey, room))
  if (!cut || !present) return undefined
  const left = roomIdsIn({ levels: [level] })
  const isJoined =
    level.rooms.some(({ id, inside }) => id !== room && isOnRoom(cut, inside)) ||
    // The neighbour would lose its walls if the room became as small again as it was.
    (keepsRoom && own.rooms.some(({ id, inside }) => !left.has(id) && isOnRoom(present, inside)))
  if (isJoined || partedFrom(begun ?? present, own, plan).length) return undefined
  const from = keepsRoom ? present : (begun ?? present)
  const merged = mergeRoom(level, begunFrom(from, cut, own), cut, nameOf)
  if (!merged || !keepsRooms(level, merged, cut.room.id)) return undefined
  // The other version may have pushed a wall to where a thing stands. What it has carried into another room stays there.
  const carried = level.items.filter(item => !present.items.includes(item))
  const placed = new Set([...(cutOut(merged, room)?.items ?? []), ...carried].map(({ id }) => id))
  if (keepsRoom && !cut.items.every(({ id }) => placed.has(id))) return undefined
  return { doc: withLevel(plan, merged), begun: cutOut(stored, room) }
}

type Merging = Pick<Planner, 'nameOf' | 'hangs'>

/** The height that a level has with the work on one of its rooms: the user may have changed it there. */
const heightOf = (level: Level, own: Level | undefined, begun: RoomCut | undefined): number =>
  own && begun?.height !== undefined && begun.height !== own.height ? own.height : level.height

/** The rooms that new walls have parted from a room, which no other version of the home knows. */
const partedFrom = (begun: RoomCut, own: Level, home: Doc): RoomCut[] => {
  const known = roomIdsIn(home)
  const parts = own.rooms.filter(({ id, inside }) => id !== begun.room.id && !known.has(id) && isOnRoom(begun, inside))
  return parts.flatMap(({ id }) => cutOut(own, id) ?? [])
}

/** What a copy holds of the plan or proposal that is open; undefined if it belongs to another one. */
async function workIn(planner: Planner, copy: Backup, isOutdated: boolean): Promise<Work | undefined> {
  const { session, platform, level } = planner
  const { proposal, doc, begun } = copy
  const room = session.singleRoom ?? copy.singleRoom
  const merged = async () => {
    await loadProducts(planner, [...session.doc.levels, ...doc.levels])
    return withRoomOf(session.doc, room, copy, planner)
  }
  // Somebody has built there, too.
  const besideHome = () => (room ? withRoomBeside(session.doc, level, room, copy, planner) : undefined)
  if (proposal === undefined || proposal?.intentUUID === session.proposal?.intentUUID) {
    if (!isOutdated || session.proposal) return { doc, begun: isOutdated ? begun : session.begun }
    // With only the room open, saving asks which version of it counts.
    return (await merged()) ?? (session.singleRoom ? undefined : besideHome()) ?? { doc, begun }
  }
  if (!proposal || session.proposal || !session.singleRoom || !roomIn(doc, session.singleRoom)) return undefined
  // Its author went on with a proposal that was accepted or deleted meanwhile: the rest can only be proposed anew.
  const path = `api/3/intents/${encodeURIComponent(proposal.intentUUID)}`
  const isOver = await platform.get<StoredIntent>(path).then(
    ({ metaContent }) => metaContent.SCdata?.reviewStatus?.startsWith('accepted'),
    (error: unknown) => error instanceof StatusError && error.status === 404,
  )
  return isOver ? ((await merged()) ?? besideHome()) : undefined
}

/**
 * A plan in which both versions of a room stay, the one of this work beside the home as `singleRoom`. Where new walls have
 * divided it, all its parts come. Undefined if its walls are open.
 */
export function withRoomBeside(
  plan: Doc,
  level: Level,
  room: string,
  { doc, begun }: Work,
  { nameOf, hangs }: Merging,
  singleRoom = levelWith(room, plan) ? newId() : room,
): (Work & { singleRoom: string }) | undefined {
  const own = levelWith(room, doc)
  const cut = own && cutOut(own, room)
  if (!cut) return undefined
  const height = heightOf(level, own, begun)
  const named = (version: RoomCut) => ({ ...version, room: { ...version.room, id: singleRoom } })
  const parts = [named(cut), ...(begun ? partedFrom(begun, own, plan) : [])]
  const place = beside(level, { ...cut, corners: parts.flatMap(({ corners }) => corners) })
  const added = parts.reduce(
    (home, part) => insertRoom(home, { cut: withHeight(part, height, hangs), ...place, angle: 0 }, nameOf),
    withHeight(level, height, hangs),
  )
  const moved = begun && placed({ cut: named(begun), ...place, angle: 0 })
  return { doc: withLevel(plan, added), begun: moved, singleRoom }
}

/** The picture is kept inside the plan, so that it is there on other devices too. */
async function showFloorPlan(planner: Planner, path: string) {
  try {
    const floorPlan = await pictureOf(path)
    planner.replaceDoc({ levels: planner.doc.levels.map(l => (l.id === planner.level.id ? { ...l, floorPlan } : l)) })
    new ScalePlan(planner, floorPlan).start()
    planner.bridge.event('UploadFloorPlan', { success: true })
  } catch (error) {
    planner.bridge.event('UploadFloorPlan', { error: error instanceof Error ? error.message : String(error) })
  }
}

const longestSide = 2000
/** A plan of a home is about this wide, until the user says better (mm). */
const likelyWidth = 12_000

async function pictureOf(path: string): Promise<FloorPlan> {
  const response = await fetch(path)
  if (!response.ok) throw new Error(`The floor plan could not be read: ${response.status}`)
  const bitmap = await bitmapOf(await response.blob())
  const shrunk = Math.min(1, longestSide / Math.max(bitmap.width, bitmap.height))
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(bitmap.width * shrunk)
  canvas.height = Math.round(bitmap.height * shrunk)
  const context = canvas.getContext('2d')
  if (!context) throw new Error('The floor plan could not be drawn')
  // Transparent pictures would turn black.
  context.fillStyle = '#ffffff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(bitmap, 0, 0, canvas.width, canvas.height)
  const mmPerPixel = likelyWidth / canvas.width
  return {
    url: canvas.toDataURL('image/jpeg', 0.85),
    opacity: 0.5,
    mmPerPixel,
    x: -likelyWidth / 2,
    y: (-canvas.height * mmPerPixel) / 2,
    width: canvas.width,
    height: canvas.height,
  }
}

/** A larger picture would take more memory than a phone gives to a page. */
const mostPixels = 100_000_000

async function bitmapOf(file: Blob): Promise<ImageBitmap | HTMLImageElement> {
  const isPDF = (await file.slice(0, 5).text()) === '%PDF-'
  if (!isPDF) return pictureIn(file)
  const { firstPage } = await loadPart<typeof import('./pdf')>('Pdf')
  return firstPage(await file.arrayBuffer(), longestSide)
}

/** Loads the picture without decoding it: its size is known before it takes up much memory. */
async function pictureIn(file: Blob): Promise<HTMLImageElement> {
  const image = new Image()
  image.src = URL.createObjectURL(file)
  try {
    await new Promise((resolve, reject) => {
      image.onload = resolve
      image.onerror = () => reject(new Error('The floor plan is no picture'))
    })
    if (image.width * image.height > mostPixels)
      throw new Error(`The floor plan is too large: ${image.width} × ${image.height}`)
    await image.decode()
    return image
  } finally {
    URL.revokeObjectURL(image.src)
  }
}
