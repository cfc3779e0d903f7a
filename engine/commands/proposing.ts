import { roomsPartedFrom } from './joinVersions'
import { loadPlan } from './openPlan'
import type { ProposalDetails } from '../../app/services/planner/records'
import { cutOut, roomIn } from '../plan/cut'
import { begunFrom } from '../plan/merge/mergeRoom'
import { areaFloorOf, roomIdsIn } from '../plan/rooms'
import { levelOf } from '../plan/session'
import type { Level, Proposal, RoomCut, Session } from '../plan/types'
import { Refusal } from '../planner/Bridge'
import { Delivery } from '../planner/Delivery'
import type { Planner } from '../planner/Planner'

interface SentRoom {
  plan?: RoomCut
  SCdata?: { description: string | null; reviewStatus?: string }
}
interface StoredRoom {
  id: string
  dateUpdate: string
  metaContent: SentRoom
}

/** Sends rooms to the owner of their home, who judges them. */
export function proposing(planner: Planner) {
  const { platform } = planner
  const delivery = new Delivery<string>()
  /** The id of the next proposal. It is kept when no answer comes, so that sending again makes no second one. */
  const newProposal = crypto.randomUUID()

  /** The things that stand behind a new wall since the room was sent: it lacks them, but nobody has removed them. */
  const thingsParted = (level: Level, cut: RoomCut): string[] => {
    const former = roomBegun(planner.session, cut.room.id)
    if (!former) return []
    const left = new Set(begunFrom(former, cut, level).items)
    return former.items.flatMap(item => (left.has(item) ? [] : [item.id]))
  }

  const contentOf = (level: Level, cut: RoomCut, status: Proposal['status'], levelUUID: string) => {
    const { room, items } = cut
    const counts = new Map<string, number>()
    for (const { product } of items) counts.set(product.dbId, (counts.get(product.dbId) ?? 0) + 1)
    const { base } = planner.session
    const former = roomBegun(planner.session, room.id)
    return {
      currentUUID: room.id,
      designIntentUUID: room.id,
      name: room.name,
      typeID: room.type,
      areaFloor: areaFloorOf(level, room.id),
      furnitures: [...counts].map(([id, count]) => ({ id, count })),
      levelUUID,
      status,
      plan: cut,
      /** Whether a part of the room has become one of its own: it is missing, but nobody has given it up. */
      isDivided: Boolean(base && former && roomsPartedFrom(former, level, base).length),
    }
  }

  /** Stores a room as the proposal that is open, else as a new one for this project. */
  const send = (
    level: Level,
    metaContent: SentRoom & { plan: RoomCut },
    proposal: Proposal | undefined,
    replacesOthers?: true,
    projectID?: number,
  ): Promise<string> => {
    const id = proposal?.intentUUID ?? newProposal
    const seen = proposal?.dateUpdate
    const path = `api/3/intents/${encodeURIComponent(id)}`
    const elsewhere = thingsParted(level, metaContent.plan)
    return delivery.send(markOf(metaContent), replacesOthers ? (delivery.asked ?? seen) : seen, {
      async put(dateUpdate) {
        // The first try of a new one may have arrived, though its answer never came.
        const stored = await (dateUpdate === undefined
          ? platform.send<StoredRoom | undefined>('POST', path, { projectID, metaContent })
          : platform.send<StoredRoom | undefined>('PUT', path, { metaContent, dateUpdate, elsewhere }))
        // Only an answer with its record counts as stored.
        if (stored?.id !== id) throw new Error('The server did not confirm the room')
        return stored.dateUpdate
      },
      async latest() {
        const { dateUpdate, metaContent: stored } = await platform.get<StoredRoom>(path)
        if (stored.SCdata?.reviewStatus?.startsWith('accepted')) throw new Refusal('SC_edit_already_accepted')
        return { version: markOf(stored), state: dateUpdate }
      },
    })
  }

  return {
    /**
     * Proposes a room with a description and a picture. One that was opened is replaced, unless it was accepted. What the
     * owner has changed meanwhile isn't asked about: accepting brings only what differs from the room as it was begun.
     */
    async propose(
      projectID: number,
      levelUUID: string,
      cut: RoomCut,
      details: ProposalDetails,
      replacesOthers?: true,
    ): Promise<Proposal> {
      const { level, session, userId } = planner
      const { proposal } = session
      const { doc } = await loadPlan(planner, projectID)
      const original = roomIn(doc, cut.room.id)
      const begun = roomBegun(session, session.singleRoom)
      const status = roomIdsIn(doc).has(cut.room.id) ? 'updateRoom' : 'addRoom'
      const SCdata = {
        title: null,
        ...details,
        userID: Number(userId) || 0,
        reviewStatus: 'pending',
        reviewHistory: [],
      }
      const metaContent = {
        ...contentOf(level, cut, status, levelUUID),
        SCdata,
        ...(!proposal && begun && { begun: begunFrom(begun, cut, level) }),
      }
      const dateUpdate = await send(level, metaContent, proposal, replacesOthers, projectID)
      return { intentUUID: proposal?.intentUUID ?? newProposal, dateUpdate, status, levelUUID, original, modified: cut }
    },

    /** Stores what was changed in the proposal that is open. */
    async store(proposal: Proposal, replacesOthers?: true): Promise<Proposal> {
      const level = levelOf(planner.session, planner.decided)
      const room = planner.room ?? level.rooms.at(0)
      const cut = room && cutOut(level, room.id)
      if (!cut) throw new Refusal('unclosed_room')
      const content = contentOf(level, cut, proposal.status, proposal.levelUUID)
      return { ...proposal, dateUpdate: await send(level, content, proposal, replacesOthers), modified: cut }
    },
  }
}

/** A room as it was when the user began. */
const roomBegun = ({ base }: Session, room: string | undefined): RoomCut | undefined =>
  base && room ? roomIn(base, room) : undefined

/** What tells whether two versions of a proposal are the same: the room, and what its author says of it. */
const markOf = ({ plan, SCdata }: SentRoom) => JSON.stringify([plan, SCdata?.description])
