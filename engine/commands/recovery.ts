import { loadProducts, withHomeOf, withRoomBeside, withRoomOf, type Work } from './joinVersions'
import { roomIn } from '../plan/cut'
import { isOutdoor } from '../plan/rooms'
import { levelOf } from '../plan/session'
import type { Session } from '../plan/types'
import type { Backup } from '../planner/Backups'
import type { Planner } from '../planner/Planner'
import { StatusError } from '../planner/Platform'

/** Work that was never stored: the user decides, the latest first. */
export async function offerBackup(planner: Planner): Promise<boolean> {
  if (!planner.look.editing) return false
  const { backups, session } = planner
  const stored = JSON.stringify(session.saved ?? session.doc)
  for (const copy of await backups.abandoned(planner.backupKey, comesWithHome(session)).catch(() => [])) {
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
      // The page may have ended before it heard that one of these had become a project.
      const sent = session.projectID ? [] : [JSON.stringify(copy.doc), ...(copy.unanswered ?? [])]
      for (const version of sent) planner.plans.unanswered.add(version)
      // An outdated copy keeps its old state: saving it then asks the user before it replaces anything.
      const proposal = session.proposal && { ...session.proposal, ...copy.proposal }
      const revision = isOutdated ? copy.revision : session.revision
      planner.openBackup({ ...copy, revision, ...work }, proposal)
      return true
    }
    await backups.remove(copy.name)
  }
  return false
}

/**
 * Work on one room is offered when that is opened. If it can't be opened by itself any more, because another device has
 * removed it, opened its walls or left it alone on its level, the work comes with the whole home.
 */
function comesWithHome({ singleRoom, doc }: Session): (room: string) => boolean {
  const indoors = doc.levels.map(({ rooms }) => rooms.filter(({ id, type }) => !isOutdoor(type) && roomIn(doc, id)))
  const opened = new Set(indoors.flatMap(rooms => (rooms.length > 1 ? rooms.map(({ id }) => id) : [])))
  return room => !singleRoom && !opened.has(room)
}

/** What a copy holds of the plan or proposal that is open; undefined if it belongs to another one. */
async function workIn(
  planner: Planner,
  copy: Backup,
  isOutdated: boolean,
): Promise<(Work & Partial<Backup>) | undefined> {
  const { session, platform } = planner
  const { proposal, doc, base } = copy
  const { singleRoom } = session
  const room = singleRoom ?? copy.singleRoom
  const merged = async () => {
    await loadProducts(planner, [...session.doc.levels, ...doc.levels])
    const work = room ? withRoomOf(session.doc, room, copy, planner) : withHomeOf(session.doc, copy, planner)
    return work && { ...work, ...(room ? { singleRoom } : { revision: session.revision }) }
  }
  // Somebody has built there, too. Nothing in the home as it is now gives way to the work.
  const besideHome = () => {
    const work = room ? withRoomBeside(session.doc, levelOf(copy, session.doc), room, copy, planner) : undefined
    const { revision } = session
    return work && { ...work, singleRoom: singleRoom && work.singleRoom, revision, basedOn: undefined }
  }
  if (proposal === undefined || proposal?.intentUUID === session.proposal?.intentUUID) {
    if (!isOutdated || session.proposal) return { doc, base: isOutdated ? base : session.base, singleRoom }
    // In the whole home, what the server has taken unheard and the user has taken back since would come again.
    const joined = room || !copy.unanswered?.length ? await merged() : undefined
    // With only the room open, saving asks which version of it counts.
    return joined ?? (singleRoom ? undefined : besideHome()) ?? { doc, base, singleRoom: room }
  }
  if (!proposal || session.proposal || !singleRoom || !roomIn(doc, singleRoom)) return undefined
  // Its author went on with a proposal that was accepted or deleted meanwhile: the rest can only be proposed anew.
  const path = `api/3/intents/${encodeURIComponent(proposal.intentUUID)}`
  const isOver = await platform.get<{ metaContent: { SCdata?: { reviewStatus?: string } } }>(path).then(
    ({ metaContent }) => metaContent.SCdata?.reviewStatus?.startsWith('accepted'),
    (error: unknown) => error instanceof StatusError && error.status === 404,
  )
  return isOver ? ((await merged()) ?? besideHome()) : undefined
}
