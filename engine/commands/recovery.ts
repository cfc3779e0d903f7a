import { loadProducts, withRoomBeside, withRoomOf, type Work } from './openRoom'
import { roomIn } from '../plan/cut'
import type { Backup } from '../planner/Backups'
import type { Planner } from '../planner/Planner'
import { StatusError } from '../planner/Platform'

/** Work that was never stored: the user decides, the latest first. */
export async function offerBackup(planner: Planner): Promise<boolean> {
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
  const isOver = await platform.get<{ metaContent: { SCdata?: { reviewStatus?: string } } }>(path).then(
    ({ metaContent }) => metaContent.SCdata?.reviewStatus?.startsWith('accepted'),
    (error: unknown) => error instanceof StatusError && error.status === 404,
  )
  return isOver ? ((await merged()) ?? besideHome()) : undefined
}
