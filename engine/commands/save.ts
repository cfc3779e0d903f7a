import { inStorey } from './joinVersions'
import { loadPlan, revisionOf } from './openPlan'
import { keepOwnVersion, openOtherVersion } from './otherVersion'
import { proposing } from './proposing'
import { cutOut, insertRoom } from '../plan/cut'
import { roomFaces } from '../plan/outline'
import { areaFloorOf, isOutdoor } from '../plan/rooms'
import { levelOf, withLevel } from '../plan/session'
import type { Doc, RoomCut, Session } from '../plan/types'
import { storedPlan } from '../plan/versions'
import { Refusal, type Handlers } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'
import { StatusError } from '../planner/Platform'
import { createProject } from '../planner/createProject'
import { Arrange } from '../tools/Arrange'
import { beside } from '../tools/PlaceRoom'

export function saveCommands(planner: Planner): Handlers {
  const { platform, plans } = planner
  const proposals = proposing(planner)
  let creation: Promise<number> | undefined
  /** The plan that the server has stored, while the app doesn't know it yet. */
  let safe: Doc | undefined

  const isClosed = () => planner.decided.levels.some(level => roomFaces(level).size > 0)

  const areaFloor = () => {
    const { level, room } = planner
    const rooms = room ? [room] : level.rooms.filter(r => !isOutdoor(r.type))
    return Math.round(rooms.reduce((sum, r) => sum + areaFloorOf(level, r.id), 0) * 100) / 100
  }

  /**
   * Without an answer nobody knows which version the server has, so whatever is open counts as unsaved. Else the user could
   * undo a change that is stored, and would be told that all is saved.
   */
  const doubt = (error: unknown): never => {
    if (!(error instanceof Refusal || (error instanceof StatusError && error.status < 500))) {
      planner.set({ ...planner.session, saved: undefined })
    }
    throw error
  }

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

  /** Stores a plan in the place of `replaced`. It may come from an earlier revision, which is `basedOn`. */
  const store = async (doc: Doc, projectID: number, replaced: number | undefined) => {
    const begun = planner.session
    const { basedOn = begun.revision } = begun
    const plan = storedPlan(doc)
    const next = await plans
      .send(JSON.stringify(doc), replaced, {
        put: async revision =>
          revisionOf(await platform.ofProject(projectID, 'PUT', 'plan', { revision, basedOn, doc: plan })),
        latest: async () => {
          const { doc: stored, revision } = await loadPlan(planner, projectID)
          return { version: JSON.stringify(stored), state: revision }
        },
      })
      .catch(doubt)
    // Undo may have taken back an accepted proposal meanwhile, or left another version: the next save has to tell, or ask.
    const { revision, base, basedOn: now, redo } = planner.session
    const isLeft = redo.some(({ state }) => state?.revision !== undefined && state.revision === begun.revision)
    await markStored(doc, { projectID, revision: next, basedOn: now === begun.basedOn ? undefined : now })
    if (isLeft) planner.set({ ...planner.session, revision, base })
    planner.happened('SaveProject')
  }

  async function create(projectName: string, projectBuildingTypeID: number, projectTypeID: number): Promise<number> {
    const doc = planner.decided
    const created = JSON.stringify(doc)
    plans.unanswered.add(created)
    const { projectID, wasMade } = await createProject(platform, {
      projectUUID: planner.newProject,
      projectName,
      projectBuildingTypeID,
      projectTypeID,
      plan: storedPlan(doc),
    })
    if (wasMade) {
      try {
        await store(doc, projectID, undefined)
        // The user may have chosen another name since.
        await platform.ofProject(projectID, 'PUT', '', { projectName, projectBuildingTypeID, projectTypeID })
        return projectID
      } catch (error) {
        if (!(error instanceof Refusal)) throw error
        // Somebody has gone on with that home on another device: this work becomes a home of its own.
        planner.newProject = crypto.randomUUID()
        return create(projectName, projectBuildingTypeID, projectTypeID)
      }
    }
    await markStored(doc, { projectID, revision: undefined })
    // The project exists even if loading it fails here: the session then has no revision, and the next save fetches it.
    const plan = await loadPlan(planner, projectID).catch(() => undefined)
    // Another device may have opened it and saved in the meantime: the next save then has to ask.
    if (plan && JSON.stringify(plan.doc) === created) planner.set({ ...planner.session, revision: plan.revision })
    planner.happened('SaveProject')
    return projectID
  }

  /** Puts a room that was drawn by itself beside the others of a home, and stores that. */
  async function addTo(projectID: number, levelUUID: string | undefined, room: RoomCut) {
    const plan = await loadPlan(planner, projectID)
    const target = plan.doc.levels.find(l => l.id === levelUUID) ?? levelOf({ currentLevel: '' }, plan.doc)
    const placing = { cut: await inStorey(planner, target, room), ...beside(target, room), angle: 0 }
    const merged = insertRoom(target, placing, planner.nameOf)
    const added = merged.rooms.find(r => !target.rooms.some(t => t.id === r.id)) ?? room.room
    const doc = withLevel(plan.doc, merged)
    planner.set({
      ...planner.session,
      doc,
      undo: [],
      redo: [],
      selection: [],
      currentLevel: merged.id,
      singleRoom: added.id,
      projectID,
      revision: plan.revision,
    })
    await store(doc, projectID, plan.revision)
    planner.reframe()
    return { levelUUID: merged.id, roomUUID: added.id, areaFloor: areaFloorOf(merged, added.id) }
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
      base,
      singleRoom,
      newProject: planner.newProject,
      unanswered: [...plans.unanswered],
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
      if (proposal) {
        const doc = planner.decided
        const stored = await proposals.store(proposal, replacesOthers).catch(doubt)
        await markStored(doc, { projectID, proposal: stored })
      } else if (projectID) {
        const latest = replacesOthers ? await keepOwnVersion(planner, projectID, plans.asked) : revision
        await store(planner.decided, projectID, latest)
      } else throw new Error('The plan belongs to no project yet')
      return { areaFloor: areaFloor(), projectID: planner.session.projectID }
    },

    async openSavedPlan() {
      const { projectID } = planner.session
      if (!projectID) throw new Error('The plan belongs to no project yet')
      await openOtherVersion(planner, projectID)
    },

    async saveAs(projectId, projectUUID, levelUUID, roomUUID, roomType, roomName, details, replacesOthers) {
      const projectID = Number(projectId)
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
      if (!details) return { projectID, projectUUID, ...(await addTo(projectID, levelUUID, named)) }
      const { decided } = planner
      const proposal = await proposals
        .propose(projectID, levelUUID ?? level.id, named, details, replacesOthers)
        .catch(doubt)
      await markStored(decided, { proposal })
      return {
        projectID,
        projectUUID,
        levelUUID: proposal.levelUUID,
        roomUUID: cut.room.id,
        areaFloor: areaFloorOf(level, cut.room.id),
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
}
