import type * as Wire from '@/services/api/types'

import { readDate, readEach } from '../readEach'
import { personOf, type ProjectUser } from './people'
import { readRoom, type Room } from './plan'

/** A room that somebody drew apart from the plan; with `SCdata`, a collaborator's proposal. */
export interface RoomIntent extends Room {
  /** The room of the plan that it changes. */
  roomUUID: string
  designIntentUUID: string
  userID: number
  projectID: number
  levelUUID: string
  dateCreation: Date
  dateUpdate: Date
  status: 'addRoom' | 'updateRoom'
  SCdata: SCData | null
}
export interface SCData extends Omit<Wire.Proposal, 'reviewHistory' | 'userID'> {
  userID: number | null
  reviewHistory: ReviewItem[] | null
  /** The collaborator who made the proposal. */
  userInfo: ProjectUser | null
}
export interface ReviewItem extends Omit<Wire.ReviewStep, 'date'> {
  date: Date
  userInfo: ProjectUser | null
}

/** The people of a project, to name the authors of reviews. */
export interface People {
  userID: string
  owner: Wire.Person
  collaborators?: readonly (Wire.Person & { userId: string })[] | null
}

/** Reads the intents that can be shown. Others are drafts that nobody finished. */
export const readIntents = (intents: readonly Wire.Intent[], people: People): RoomIntent[] =>
  readEach('ProjectV2.intents', intents, intent => (isComplete(intent) ? [readIntent(intent, people)] : [])).flat()

const isComplete = ({ metaContent }: Wire.Intent): boolean =>
  metaContent?.areaFloor > 0 &&
  Boolean(metaContent.levelUUID) &&
  (metaContent.status === 'addRoom' || metaContent.status === 'updateRoom')

function readIntent(
  { id, userID, projectID, dateCreation, dateUpdate, metaContent }: Wire.Intent,
  people: People,
): RoomIntent {
  const { name, areaFloor, levelUUID, status, currentUUID, designIntentUUID, SCdata } = metaContent
  const furnitures = metaContent.furnitures ?? []
  return {
    ...readRoom({
      id,
      name,
      areaFloor,
      furnitures,
      typeID: String(metaContent.typeID ?? 0),
      nbFurnitures: furnitures.length,
    }),
    roomUUID: currentUUID ?? id,
    designIntentUUID: designIntentUUID ?? id,
    userID,
    projectID,
    levelUUID,
    status,
    dateCreation: readDate(dateCreation),
    dateUpdate: readDate(dateUpdate),
    SCdata:
      SCdata && typeof SCdata === 'object' && !Array.isArray(SCdata) ? readProposal(SCdata, userID, people) : null,
  }
}

function readProposal(proposal: Wire.Proposal, userID: number, people: People): SCData {
  const proposer = people.collaborators?.find(({ userId }) => userId === String(userID))
  return {
    ...proposal,
    title: proposal.title ?? null,
    userID: proposal.userID ?? null,
    userInfo: proposer ? personOf(proposer) : null,
    reviewHistory: readHistory(proposal.reviewHistory, userID, people),
  }
}

/** Reads the history of a review. `proposerID` is the author of the proposal; all others are reviewers. */
export function readHistory(
  history: readonly Wire.ReviewStep[] | null | undefined,
  proposerID: number,
  { userID, owner, collaborators }: People,
): ReviewItem[] {
  const find = (id: string) => collaborators?.find(({ userId }) => userId === id)
  return (history ?? []).map(step => {
    const id = String(step.userID)
    const author = (id === String(proposerID) ? find(id) : undefined) ?? (id === userID ? owner : find(id))
    return {
      ...step,
      statuses: step.statuses ?? [],
      date: readDate(step.date),
      userInfo: author ? personOf(author) : null,
    }
  })
}
