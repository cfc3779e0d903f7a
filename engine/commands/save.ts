import { loadPlan, loadProposal, type Opened, revisionOf } from './openPlan'
import { inStorey, loadProducts, roomsPartedFrom, withRoomBeside, withRoomOf } from './openRoom'
import type { ProposalDetails } from '../../app/services/planner/records'
import { cutOut, insertRoom, isSameRoom, roomIn } from '../plan/cut'
import { begunFrom, knownIn } from '../plan/merge/mergeRoom'
import { roomFaces } from '../plan/outline'
import { areaFloorOf, isOutdoor, roomIdsIn } from '../plan/rooms'
import { change, levelOf, withLevel } from '../plan/session'
import type { Doc, Proposal, RoomCut, Step, Session } from '../plan/types'
import { storedPlan } from '../plan/versions'
import { Refusal, type Handlers } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'
import { StatusError } from '../planner/Platform'
import { Arrange } from '../tools/Arrange'
import { beside } from '../tools/PlaceRoom'

export function saveCommands(planner: Planner): Handlers {
  const { platform } = planner
  let creation: Promise<number> | undefined

  const isClosed = () => planner.decided.levels.some(level => roomFaces(level).size > 0)

  /** Stores a plan in the place of `revision`. It may come from an earlier one, which is `basedOn`. */
  const put = async (doc: Doc, projectID: number, revision?: number, basedOn?: number): Promise<number> =>
    revisionOf(await platform.ofProject(projectID, 'PUT', 'plan', { revision, basedOn, doc: storedPlan(doc) }))

  /** The id of the next proposal. It is kept when no answer comes, so that sending again makes no second one. */
  const newProposal = crypto.randomUUID()

  /** Plans that were sent without an answer: the server may have stored them all the same. */
  const unanswered = new Set<string>()
  let sent = 0
  /** The state of the plan or proposal that the user was asked about: keeping their version replaces no later one. */
  const asked: { revision?: number; dateUpdate?: string } = {}

  /**
   * Without an answer nobody knows which version the server has, so whatever is open counts as unsaved. Else the user could
   * undo a change that is stored, and would be told that all is saved.
   */
  const doubt = (error: unknown): never => {
    if (!(error instanceof Refusal || (error instanceof StatusError && error.status < 500))) {
      planner.isNewPlan = true
      planner.set({ ...planner.session, saved: undefined })
    }
    throw error
  }

  const send = async (doc: Doc, projectID: number, revision: number | undefined): Promise<number> => {
    const turn = ++sent
    const { basedOn = planner.session.revision } = planner.session
    unanswered.add(JSON.stringify(doc))
    const next = await put(doc, projectID, revision, basedOn).catch(async (error: unknown) => {
      if (!(error instanceof StatusError && error.status === 409 && turn === sent)) throw error
      const plan = await loadPlan(planner, projectID)
      // Only what this page itself has stored may be replaced without asking the user: anything else is somebody's
      // work.
      if (!unanswered.has(JSON.stringify(plan.doc))) {
        unanswered.delete(JSON.stringify(doc))
        asked.revision = plan.revision
        throw new Refusal('changed_elsewhere')
      }
      return put(doc, projectID, plan.revision, basedOn)
    })
    unanswered.clear()
    return next
  }

  /** A room as it was when the user began. */
  const begunFor = (room: string | undefined): RoomCut | undefined => {
    const { base } = planner.session
    return base && room ? roomIn(base, room) : undefined
  }

  /** The things that stand behind a new wall since the room was sent: it lacks them, but nobody has removed them. */
  const thingsPartedFrom = ({ plan }: SentRoom): string[] => {
    const former = begunFor(plan?.room.id)
    if (!plan || !former) return []
    const left = new Set(begunFrom(former, plan, planner.level).items)
    return former.items.flatMap(item => (left.has(item) ? [] : [item.id]))
  }

  /** Replaces a room that was drawn apart, in the same way. `dateUpdate` is the state that it was changed from. */
  const replaceRoom = async (
    id: string,
    metaContent: SentRoom,
    dateUpdate: string | undefined,
    replacesOthers?: true,
  ): Promise<string> => {
    const turn = ++sent
    const path = `api/3/intents/${encodeURIComponent(id)}`
    const current = () => platform.get<{ dateUpdate: string; metaContent: SentRoom }>(path)
    const elsewhere = thingsPartedFrom(metaContent)
    const put = (state: string | undefined) =>
      sendIntent(planner, 'PUT', id, { metaContent, dateUpdate: state, elsewhere })
    const sentRoom = markOf(metaContent)
    unanswered.add(sentRoom)
    const state = replacesOthers ? (asked.dateUpdate ?? (await current()).dateUpdate) : dateUpdate
    const next = await put(state).catch(async (error: unknown) => {
      if (!(error instanceof StatusError && error.status === 409 && turn === sent)) throw error
      if (error.body.includes('SC_edit_already_accepted')) throw new Refusal('SC_edit_already_accepted')
      const now = await current()
      if (!unanswered.has(markOf(now.metaContent))) {
        unanswered.delete(sentRoom)
        asked.dateUpdate = now.dateUpdate
        throw new Refusal('changed_elsewhere')
      }
      return put(now.dateUpdate)
    })
    unanswered.clear()
    return next.dateUpdate
  }

  /** The plan that the server has stored, while the app doesn't know it yet. */
  let safe: Doc | undefined

  const markStored = async (doc: Doc, more: Partial<Session>) => {
    // Changes made while the request ran are still unsaved, so their backup stays.
    if (planner.decided === doc) {
      safe = doc
      // The backup goes before the app hears that all is saved: it may close the page at once, and the backup would
      // pass for unsaved work.
      await planner.backups.clear().catch(() => undefined)
    }
    planner.set({ ...planner.session, ...more, saved: doc, base: doc })
    safe = undefined
  }

  const stored = async (doc: Doc, projectID: number, revision: number | undefined) => {
    const next = await send(doc, projectID, revision).catch(doubt)
    planner.isNewPlan = false
    await markStored(doc, { projectID, revision: next, basedOn: undefined })
    planner.happened('SaveProject')
  }

  /**
   * Steps of this page, made from another version of the home, as far as that can be. Where it can't, saving asks again
   * before it replaces the other version.
   */
  const brought = (steps: Step[], home: Doc, { keepsRoom }: { keepsRoom: boolean }): Step[] => {
    const next: Step[] = []
    const { singleRoom } = planner.session
    let { revision, base } = planner.session
    for (const step of steps.toReversed()) {
      const { revision: itsRevision = revision, base: itsBase = base, ...state } = step.state ?? {}
      revision = itsRevision
      base = itsBase
      const own = withRoomOf(home, singleRoom, { doc: step.doc, base }, planner, keepsRoom)
      next.unshift(own ? { ...step, doc: own.doc, state } : { ...step, state: { ...state, revision, base } })
    }
    return next
  }

  /** Both versions of the open room stay: the user goes on with theirs beside the home, and so do the steps. */
  const besideHome = (home: Doc, room: string): Partial<Session> => {
    const { session } = planner
    const { base, undo, redo } = session
    const place = (doc: Doc, id?: string) =>
      withRoomBeside(home, levelOf(session, home), room, { doc, base }, planner, id)
    const now = place(session.doc)
    if (!now) throw new Refusal('unclosed_room')
    const [before, after] = [undo, redo].map(steps =>
      steps.flatMap(({ doc, from, to }) => {
        const placed = place(doc, now.singleRoom)
        return placed ? [{ doc: placed.doc, from, to }] : []
      }),
    )
    return { ...now, undo: before, redo: after }
  }

  /**
   * Prepares to replace a version that was saved elsewhere, and answers with its revision. If only a room is open, the
   * other rooms come in from there.
   */
  const takeOver = async (projectID: number): Promise<number> => {
    const plan = await loadPlan(planner, projectID)
    if (planner.session.singleRoom) {
      await loadProducts(planner, plan.doc.levels)
      planner.take(new Arrange(planner))
    }
    const { session } = planner
    const { singleRoom, undo, redo, revision: former } = session
    const revision = asked.revision ?? plan.revision
    if (!singleRoom) return revision
    // If the answer to the save gets lost, the next one has to know what came in here already.
    const now = { ...session, revision, base: plan.doc }
    const merged = withRoomOf(plan.doc, singleRoom, session, planner, true)?.doc
    if (merged) {
      const [before, after] = [undo, redo].map(steps => brought(steps, plan.doc, { keepsRoom: true }))
      const [was, is] = [begunFor(singleRoom), roomIn(plan.doc, singleRoom)]
      // What was accepted elsewhere since is still there, but what was accepted in this room is taken back.
      const basedOn = was && is && isSameRoom(was, is) ? session.basedOn : (session.basedOn ?? former)
      planner.set({ ...now, doc: merged, undo: before, redo: after, basedOn })
    } else {
      planner.set({ ...now, ...besideHome(plan.doc, singleRoom) })
      planner.reframe()
    }
    return revision
  }

  const areaFloor = () => {
    const { level, room } = planner
    const rooms = room ? [room] : level.rooms.filter(r => !isOutdoor(r.type))
    return Math.round(rooms.reduce((sum, r) => sum + areaFloorOf(level, r.id), 0) * 100) / 100
  }

  async function backup(userId?: string | number | null) {
    if (userId) planner.userId = userId
    const { session } = planner
    const doc = planner.decided
    // A backup of a stored plan would one day pass for unsaved work.
    if (doc === session.saved || doc === safe) return false
    const { currentLevel, revision, basedOn, base, singleRoom, proposal } = session
    const copy = {
      date: new Date().toISOString(),
      doc,
      currentLevel,
      revision,
      basedOn,
      proposal: proposal ? { intentUUID: proposal.intentUUID, dateUpdate: proposal.dateUpdate } : null,
      base: singleRoom ? base : undefined,
      singleRoom,
      unanswered: [...unanswered],
    }
    await planner.backups.keep(planner.backupKey, copy).catch((error: unknown) => {
      throw error instanceof DOMException && error.name === 'QuotaExceededError' ? new Refusal('storage_full') : error
    })
    return true
  }

  return {
    canSave: isClosed,

    async createAndSaveProject(name, projectBuildingTypeID, projectTypeID, token, userId) {
      // If the project can't be made, the work since the last backup is theirs, too.
      if (userId) await backup(userId).catch(() => undefined)
      if (!isClosed()) throw new Refusal('unclosed_room')
      if (token) platform.useToken(token)
      // The user signed in again meanwhile: the token that the page started with is no longer valid.
      else if (planner.wasSignedOut) await platform.renewToken()
      if (planner.session.projectID) return planner.session.projectID
      // After a time-out the app asks again: it gets the same project, not a second one.
      creation ??= create(name, projectBuildingTypeID, projectTypeID).finally(() => (creation = undefined))
      return creation
    },

    async save(replacesOthers) {
      if (!isClosed()) throw new Refusal('unclosed_room')
      const { projectID, revision, proposal } = planner.session
      if (proposal) await storeProposal(replacesOthers)
      else if (projectID) {
        const latest = replacesOthers ? await takeOver(projectID) : revision
        await stored(planner.decided, projectID, latest)
      } else throw new Error('The plan belongs to no project yet')
      return { areaFloor: areaFloor(), projectID: planner.session.projectID }
    },

    async openSavedPlan() {
      const { projectID, proposal } = planner.session
      if (!projectID) throw new Error('The plan belongs to no project yet')
      const opened: Opened = proposal
        ? await loadProposal(planner, proposal.intentUUID)
        : await loadPlan(planner, projectID)
      const { doc, revision, proposal: now, singleRoom = planner.session.singleRoom } = opened
      await loadProducts(planner, doc.levels)
      await planner.backups.setAside()
      planner.take(new Arrange(planner))
      planner.isNewPlan = false
      // The stored plan comes in as a step, so that undoing it brings back the work of this page.
      const { session } = planner
      const next = change({ ...session, singleRoom }, doc)
      // The open room may be gone there.
      const { basedOn, singleRoom: own } = session
      const state = { basedOn, singleRoom: own, ...(now && { base: session.base }) }
      const steps = next.undo.map((step, i) => (i === session.undo.length ? { ...step, state } : step))
      const undo = now ? steps : brought(steps, doc, { keepsRoom: false })
      planner.set({ ...next, undo, saved: doc, base: doc, revision, basedOn: undefined, proposal: now })
      planner.reframe()
    },

    async saveAs(projectId, projectUUID, levelUUID, roomUUID, roomType, roomName, details, replacesOthers) {
      const id = Number(projectId)
      if (planner.tool.isTrial) planner.take(new Arrange(planner))
      const { level, session } = planner
      const own = level.rooms.find(r => r.id === (session.singleRoom ?? roomUUID))
      // Only what was drawn by itself may be another room than the one that is named: in a home it would be a wrong one.
      const room = own ?? (session.projectID === undefined ? level.rooms.at(0) : undefined)
      const cut = room && cutOut(level, room.id)
      if (!cut) throw new Refusal('unclosed_room')
      const named: RoomCut = {
        ...cut,
        room: {
          ...cut.room,
          ...(roomType !== undefined && roomType !== null && { type: Number(roomType) }),
          ...(roomName && !session.singleRoom && { name: roomName }),
        },
      }
      if (details) {
        const area = areaFloorOf(level, cut.room.id)
        const { decided } = planner
        const proposal = await propose(id, levelUUID ?? level.id, named, area, details, replacesOthers).catch(doubt)
        await markStored(decided, { proposal })
        return { projectID: id, projectUUID, levelUUID: levelUUID ?? level.id, roomUUID: cut.room.id, areaFloor: area }
      }
      const plan = await loadPlan(planner, id)
      const target = plan.doc.levels.find(l => l.id === levelUUID) ?? levelOf({ currentLevel: '' }, plan.doc)
      const placing = { cut: await inStorey(planner, target, named), ...beside(target, named), angle: 0 }
      const merged = insertRoom(target, placing, planner.nameOf)
      const added = merged.rooms.find(r => !target.rooms.some(t => t.id === r.id)) ?? named.room
      const doc = withLevel(plan.doc, merged)
      planner.set({
        ...planner.session,
        doc,
        undo: [],
        redo: [],
        selection: [],
        currentLevel: merged.id,
        singleRoom: added.id,
        projectID: id,
        revision: plan.revision,
      })
      await stored(doc, id, plan.revision)
      planner.reframe()
      return {
        projectID: id,
        projectUUID,
        levelUUID: merged.id,
        roomUUID: added.id,
        areaFloor: areaFloorOf(merged, added.id),
      }
    },

    backup,
    async cleanBackupProject() {
      await planner.backups.drop()
      return true
    },

    async getScreenshotFromCurrentViewpoint(size) {
      return { thumbnail: await planner.view.picture(size), viewpoint: planner.view.viewpoint() }
    },
  }

  async function create(projectName: string, projectBuildingTypeID: number, projectTypeID: number): Promise<number> {
    const doc = planner.decided
    const project = await platform.send<{ projectID?: unknown } | undefined>('POST', 'api/3/projects', {
      projectName,
      projectBuildingTypeID,
      projectTypeID,
      plan: storedPlan(doc),
    })
    const projectID = project?.projectID
    if (typeof projectID !== 'number') throw new Error('The server did not confirm the project')
    planner.isNewPlan = false
    await markStored(doc, { projectID, revision: undefined })
    // The project exists even if loading it fails here: the session then has no revision, and the next save fetches it.
    const created = JSON.stringify(doc)
    unanswered.add(created)
    const plan = await loadPlan(planner, projectID).catch(() => undefined)
    // Another device may have opened it and saved in the meantime: the next save then has to ask.
    if (plan && JSON.stringify(plan.doc) === created) planner.set({ ...planner.session, revision: plan.revision })
    planner.happened('SaveProject')
    return projectID
  }

  /** Sends a room for the owner of its project to judge. One that was opened is replaced, unless it was accepted. */
  async function propose(
    projectID: number,
    levelUUID: string,
    cut: RoomCut,
    area: number,
    details: ProposalDetails,
    replacesOthers?: true,
  ): Promise<Proposal> {
    const { proposal, singleRoom } = planner.session
    const { doc, revision } = await loadPlan(planner, projectID)
    const original = roomIn(doc, cut.room.id)
    const begun = begunFor(singleRoom)
    // The owner has changed the room since.
    const isChanged = original && begun && !isSameRoom(original, begun)
    if (!proposal && isChanged && !replacesOthers) throw new Refusal('changed_elsewhere')
    // Whoever keeps their version overrules what the owner has changed, but not what was added: they haven't seen it.
    const from = isChanged ? knownIn(begun, original) : begun
    const status = roomIdsIn(doc).has(cut.room.id) ? 'updateRoom' : 'addRoom'
    const metaContent = {
      ...contentOf(cut, area, status, levelUUID),
      isDivided: isDivided(cut),
      SCdata: {
        title: null,
        ...details,
        userID: Number(planner.userId) || 0,
        reviewStatus: 'pending',
        reviewHistory: [],
      },
    }
    const intentUUID = proposal?.intentUUID ?? newProposal
    const dateUpdate = proposal
      ? await replaceRoom(intentUUID, metaContent, proposal.dateUpdate, replacesOthers)
      : await firstProposal(intentUUID, {
          projectID,
          metaContent: { ...metaContent, ...(from && { begun: begunFrom(from, cut, planner.level) }) },
          revision,
          replacesOthers: isChanged,
        })
    return { intentUUID, dateUpdate, status, levelUUID, original, modified: cut }
  }

  /** Whether a part of the room has become one of its own: the proposal then lacks it, but nobody has given it up. */
  function isDivided({ room }: RoomCut): boolean {
    const { base } = planner.session
    const former = begunFor(room.id)
    return Boolean(base && former && roomsPartedFrom(former, planner.level, base).length)
  }

  async function firstProposal(
    id: string,
    order: { projectID: number; metaContent: SentRoom; revision: number; replacesOthers?: boolean },
  ): Promise<string> {
    const { metaContent } = order
    const turn = ++sent
    unanswered.add(markOf(metaContent))
    try {
      return (await sendIntent(planner, 'POST', id, order)).dateUpdate
    } catch (error) {
      // The proposal had arrived at the first try, whose answer never came.
      if (error instanceof StatusError && error.status === 409 && turn === sent)
        return replaceRoom(id, metaContent, undefined)
      throw error
    }
  }

  async function storeProposal(replacesOthers?: true) {
    const { proposal, projectID } = planner.session
    const doc = planner.decided
    const level = levelOf(planner.session, doc)
    const room = planner.room ?? level.rooms.at(0)
    const cut = room && cutOut(level, room.id)
    if (!proposal || !cut) throw new Refusal('unclosed_room')
    const content = {
      ...contentOf(cut, areaFloorOf(level, cut.room.id), proposal.status, proposal.levelUUID),
      isDivided: isDivided(cut),
    }
    const dateUpdate = await replaceRoom(proposal.intentUUID, content, proposal.dateUpdate, replacesOthers).catch(doubt)
    await markStored(doc, { projectID, proposal: { ...proposal, dateUpdate, modified: cut } })
  }
}

interface SentRoom {
  plan?: RoomCut
  SCdata?: { description: string | null }
}
/** What tells whether two versions of a proposal are the same: the room, and what its author says of it. */
const markOf = ({ plan, SCdata }: SentRoom) => JSON.stringify([plan, SCdata?.description])

function contentOf(cut: RoomCut, areaFloor: number, status: 'addRoom' | 'updateRoom', levelUUID: string) {
  const counts = new Map<string, number>()
  for (const { product } of cut.items) counts.set(product.dbId, (counts.get(product.dbId) ?? 0) + 1)
  return {
    currentUUID: cut.room.id,
    designIntentUUID: cut.room.id,
    name: cut.room.name,
    typeID: cut.room.type,
    areaFloor,
    furnitures: [...counts].map(([id, count]) => ({ id, count })),
    levelUUID,
    status,
    plan: cut,
  }
}

/** Sends a room. Only an answer with its record counts as stored. */
async function sendIntent({ platform }: Planner, method: 'POST' | 'PUT', id: string, intent: object) {
  const stored = await platform.send<{ id: string; dateUpdate: string } | undefined>(
    method,
    `api/3/intents/${encodeURIComponent(id)}`,
    intent,
  )
  if (stored?.id !== id) throw new Error('The server did not confirm the room')
  return stored
}
