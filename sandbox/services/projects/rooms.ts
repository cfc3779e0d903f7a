import type { Proposal, Review, ReviewStep } from '../../../app/services/api/types'
import type { Standing } from '../../../engine/furniture/types'
import { cutOut, roomIn, seenIn } from '../../../engine/plan/cut'
import { withHeight } from '../../../engine/plan/level'
import { alone, byId, faceOf } from '../../../engine/plan/merge/contents'
import { keepsRooms, knownIn, mergeRoom } from '../../../engine/plan/merge/mergeRoom'
import { along, wayBetween } from '../../../engine/plan/merge/way'
import { isInFace, roomFaces, type Face } from '../../../engine/plan/outline'
import { footprint } from '../../../engine/plan/place'
import { roomAt } from '../../../engine/plan/rooms'
import { bearerOf } from '../../../engine/plan/standing'
import type { Doc, Item, Level, Ref, Room, RoomCut } from '../../../engine/plan/types'
import type { World } from '../World'
import { refuse } from '../answers'
import type { StoredIntent, StoredProject, User } from '../records'
import { mostWallsOfRoom } from './planCheck'
import { once } from './planSummary'

const noPlace = { error: { id: 'no_place' } }
const otherWalls = { error: { id: 'other_walls' } }

interface ProposedRoom {
  cut: RoomCut
  /** The room from which its author began. */
  begun?: RoomCut
  levelUUID: string
  isDivided?: boolean
  isBegunElsewhere?: boolean
}

/** Merges an accepted proposal into the plan. */
export function withProposal(
  plan: Doc,
  { levelUUID, isDivided, isBegunElsewhere, ...room }: ProposedRoom,
  placeOf: (product: Ref) => Standing,
): Doc {
  const { cut, begun } = room.begun ? room : whereItWasPut(room.cut, roomIn(plan, room.cut.room.id))
  const named = plan.levels.find(({ id }) => id === levelUUID)
  const holders = plan.levels.filter(level => roomFaces(level).has(cut.room.id))
  const place = holders.find(level => level === named) ?? holders.at(0)
  if (!place) return refuse(400, noPlace)
  if (!begun) return refuse(400, otherWalls)
  // Nobody changes the height of a home by proposing a room: its lamps hang from the ceiling that is there.
  const isOwn = ownThings(place, cut.room.id, isBegunElsewhere ? undefined : begun)
  const isInSight = isDivided ? seenBeside(cut, begun) : () => true
  const [from, proposed] = [{ ...begun, items: begun.items.filter(isInSight) }, cut].map(room =>
    withHeight({ ...room, items: room.items.filter(isOwn) }, place.height, placeOf),
  )
  const merged =
    mergeRoom(place, from, proposed, () => 'Room', { isDivided, isBegunElsewhere }) ?? refuse(400, otherWalls)
  // The owner has seen the proposed room only: it may push a wall, but not take up others.
  if (!keepsRooms(place, merged, cut.room.id, isDivided, alone(place, proposed))) refuse(400, noPlace)
  return { levels: plan.levels.map(level => (level === place ? merged : level)) }
}

/**
 * Tells which things of a room are on this side of its new walls, or were in their way: only those can have been removed from
 * it, as its owner isn't shown the rest.
 */
function seenBeside(cut: RoomCut, { items }: RoomCut) {
  const face = faceOf(cut)
  const left = byId(cut.items)
  const isIn = (piece: Item) => !face || footprint(piece).some(p => isInFace(p, face))
  return (item: Item) => left.has(item.id) || isIn(bearerOf(items, item) ?? item)
}

/**
 * Tells which things of a proposed room don't stand next door: its author could say that those were in it, and remove them
 * unseen. What its owner has carried there since also stays, but what they have only parted from the room that it was
 * `begun` from is still the author's to change.
 */
function ownThings(home: Level, room: string, begun?: RoomCut) {
  const states = [home, begun ? { ...alone(home, begun), items: home.items } : home]
  const own = new Set(states.flatMap(state => cutOut(state, room)?.items ?? []).map(({ id }) => id))
  const all = new Set(home.items.map(({ id }) => id))
  return ({ id }: Item) => own.has(id) || !all.has(id)
}

/**
 * A room that was sent as new has no place of its own: if the plan has it by now, only its furniture can still change
 * there.
 */
function whereItWasPut(cut: RoomCut, present: RoomCut | undefined): Pick<ProposedRoom, 'cut' | 'begun'> {
  const way = present && wayBetween(cut, present)
  if (!way) return { cut }
  const begun = knownIn(cut, present)
  return { begun, cut: { ...begun, items: along(way, cut).items } }
}

/** What a proposal's history says of a change that the owner has made to the room. */
const noteOf = (userID: number, status: Proposal['reviewStatus'], change: string): ReviewStep => ({
  userID,
  statuses: [status, status],
  date: new Date().toISOString(),
  message: null,
  changes: { description: [change] },
})

/**
 * Brings the proposals of a project up to date after its plan has changed. The new plan was made from the revision
 * `basedOn`.
 */
export function followPlan(
  world: World,
  project: StoredProject,
  by: User,
  before: Doc | undefined,
  plan: Doc,
  basedOn = project.revision,
) {
  const { projectID, revision } = project
  const now = new Date().toISOString()
  const changeOf = changesIn(before, plan)
  for (const intent of world.data.intents.filter(intent => intent.projectID === projectID)) {
    const proposal = intent.metaContent.SCdata
    if (!proposal) {
      // A room that was drawn apart counts as accepted until it is taken out of the plan, or changed by itself once more: then
      // the plan has it as it was before.
      const isIts = ({ proposal }: Room) => proposal === intent.id
      const [former, present] = [before, plan].map(state => state?.levels.find(({ rooms }) => rooms.some(isIts)))
      const wasThere = ({ id }: Room) => former?.rooms.some(room => room.id === id && isIts(room))
      if (present?.rooms.some(room => isIts(room) && !wasThere(room))) intent.metaContent.acceptedIn ??= revision
      else if (former && !present && !isJoined(former.rooms.find(isIts), former, plan))
        intent.metaContent.acceptedIn = undefined
      continue
    }
    const { reviewStatus, reviewHistory } = proposal
    const change = changeOf(roomIdOf(intent))
    const { note } = change
    const next = statusAfter(intent, proposal, change, basedOn)
    if (next !== reviewStatus) {
      proposal.reviewStatus = next
      if (next === 'accepted') intent.metaContent.acceptedIn = revision
      reviewHistory.push({ userID: by.id, statuses: [reviewStatus, next], date: now, message: null, changes: null })
      continue
    }
    // A proposal whose room was changed in the plan gets a note about it, for its author and for the owner. One that
    // was refused may be sent again.
    if (['pending', 'refused'].includes(reviewStatus) && note) {
      // One of each kind is enough, in whatever order the owner changes the room.
      const changeAt = (place: number) => reviewHistory[place]?.changes?.description.join()
      const other = note === onlyNamed ? otherContents : onlyNamed
      const former = reviewHistory.length - (changeAt(reviewHistory.length - 1) === other ? 2 : 1)
      if (changeAt(former) === note) reviewHistory.splice(former, 1)
      reviewHistory.push(noteOf(by.id, reviewStatus, note))
    }
  }
}

/** Whether somebody has made one room of this one and a neighbour, which is known as the neighbour. */
function isJoined(room: Room | undefined, { id, rooms }: Level, { levels }: Doc): boolean {
  const level = levels.find(other => other.id === id)
  const present = room && level && roomAt(level, room.inside)
  return rooms.some(former => former.id === present?.id)
}

/** What a proposal's review has come to with a new plan. */
function statusAfter(
  { id, dateUpdate, metaContent: { acceptedIn = 0, begun } }: StoredIntent,
  { reviewStatus, reviewHistory }: Proposal,
  { was, room, contents, note }: RoomChange,
  basedOn: number,
): Review {
  const [wasPlaced, isPlaced] = [was, room].map(state => state?.proposal === id)
  // A new room that the owner accepted "to merge later" is accepted for good once a saved plan holds it. If the room that
  // they had deleted comes back instead, they decide again.
  if (reviewStatus === 'acceptedToMergeLater' && room) return isPlaced ? 'accepted' : 'pending'
  // An accepted room that was taken back, or that another window of the owner didn't have yet, is for them to decide
  // again: nobody could go on with it otherwise. A new one came in with their own save, so it's taken back in the next.
  // Steps that were joined with another version since don't tell from which plan they come, but the room does.
  const isTakenBack =
    acceptedIn > basedOn ||
    (acceptedIn === basedOn && wasPlaced && !room) ||
    (reviewStatus === 'accepted' && note && begun && contents === contentsOf(begun) && isSame(room, begun.room))
  if (reviewStatus === 'accepted' && note && isTakenBack && !isPlaced) return 'pending'
  // It may come back as it was accepted.
  const last = reviewHistory.findLast(({ statuses: [from, to] }) => from === 'accepted' && to === 'pending')
  if (reviewStatus === 'pending' && isPlaced && !wasPlaced && last && last.date > dateUpdate) return 'accepted'
  return reviewStatus
}

const roomIdOf = ({ metaContent }: StoredIntent) =>
  (metaContent.plan as Partial<RoomCut> | undefined)?.room?.id ?? metaContent.currentUUID ?? ''

const [onlyNamed, otherContents] = ['nameOrTypeUpdatedByOwner', 'contentUpdatedByOwner'] as const
type Note = typeof onlyNamed | typeof otherContents

interface RoomChange {
  was?: Room
  room?: Room
  /** All that one sees in the room now. */
  contents?: string
  note?: Note
}

/**
 * Finds a room in the new plan, and tells how its proposals note what has changed. Each room is compared once: thousands
 * of proposals may be there for it.
 */
function changesIn(before: Doc | undefined, plan: Doc) {
  const [former, present] = [before, plan].map(roomsOf)
  return once((id: string): RoomChange => {
    const [was, is] = [former(id), present(id)]
    if (!was) return { ...is }
    const { name, type } = was.room
    const isOther = was.contents !== is?.contents || !isSame({ ...is.room, name, type }, was.room)
    const note = isOther ? otherContents : isSame(is.room, was.room) ? undefined : onlyNamed
    return { was: was.room, ...is, note }
  })
}

const isSame = (one: Room | undefined, other: Room) => JSON.stringify(one) === JSON.stringify(other)

/** Finds the rooms of a plan, with a text of all that one sees in them. Those between the same walls share it. */
function roomsOf(plan: Doc | undefined) {
  const known = new Map<Face, string>()
  return (id: string) => {
    const level = plan?.levels.find(other => roomFaces(other).has(id))
    const face = level && roomFaces(level).get(id)
    const room = level?.rooms.find(other => other.id === id)
    if (!face || !room) return undefined
    const contents = known.get(face) ?? contentsOf(cutOut(level, id))
    known.set(face, contents)
    return { room, contents }
  }
}

/** Empty for a room with more walls than a proposal may have: it differs from all that were proposed. */
function contentsOf(cut: RoomCut | undefined): string {
  if (!cut || cut.walls.length > mostWallsOfRoom) return ''
  const { room: _room, ...contents } = seenIn(cut)
  return JSON.stringify(contents)
}
