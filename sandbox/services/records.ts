import type { AdapterPayload, JWK } from 'oidc-provider'

import type { FeatureRecords } from './features'
import type {
  CollaboratorStatus,
  FrustumCell,
  Intent,
  IntentContent,
  Iso,
  Media,
  Plan,
  Project,
  WebUser,
} from '../../app/services/api/types'
import type { RoomCut } from '../../engine/plan/types'

/** All records of the services, as plain JSON: the common ones, and those that each feature adds. */
export type Data = Ground & FeatureRecords

export interface Ground {
  accounts: Account[]
  users: User[]
  projects: StoredProject[]
  medias: StoredMedia[]
  intents: StoredIntent[]
  conversations: Conversation[]
  devices: Device[]
  /** The push tokens of the devices that follow each topic. */
  topics?: Record<string, string[]>
  mails: Mail[]
  /** Sessions, grants and tokens of the account server, by their keys. */
  openid: Record<string, { payload: AdapterPayload; expires?: number }>
  signingKeys: JWK[]
  lastId: number
}

/** Somebody who can sign in. */
export interface Account {
  subjectId: string
  email: string
  password: string
  emailVerified: boolean
  firstName: string
  lastName: string
  country: string
}

/** The user who belongs to an account, as the web service knows them. */
export interface User extends Pick<WebUser, 'measureUnit' | 'sponsorCode' | 'profileType'> {
  id: number
  subjectId: string
  displayName: string
  username: string
  /** As written in web addresses: lower-case hexadecimal. */
  slug: string
  /** Path on the static storage. */
  avatar: string | null
  createdAt: Iso
  /** Whether the profile is complete. */
  cgs: boolean
  /** The status that the look-up by subject id answers with. */
  lookup: 200 | 204 | 404
  subscription: 'unlimited' | 'premium' | 'free'
  /** Login name at the identity service; conversations need one. */
  keyfoldLogin: string | null
  /** The steps of activation that the user has done at the identity service. */
  activations?: string[]
}

export interface StoredProject extends Pick<
  Project,
  'projectID' | 'projectUUID' | 'projectName' | 'dateCreation' | 'dateUpdate' | 'private' | 'nbLike' | 'nbViews'
> {
  ownerId: number
  description: string | null
  image: string | null
  nameCanonical: string
  projectTypeID: 0 | 1 | 2 | 3 | 4
  projectBuildingTypeID: 0 | 1 | 2 | 3
  conversationID: number | null
  collaborators: { userId: number; status: CollaboratorStatus }[]
  /** The links that its owner made to invite others. */
  invitations?: Invitation[]
  /** When somebody was last removed from the project: links that were made before let nobody in. */
  linksEndedAt?: Iso
  metadata: Plan | null
  /** The name of a seeded plan; a saved plan lies in a file of its own. */
  seedPlan: string | null
  revision: number
  /** Products of other users that the plan has held: undoing brings them back, even if they are hidden by then. */
  held?: string[]
  /**
   * Products of others that everybody who may open the home sees while they stand in it. Noted when the proposal that they
   * came with is deleted, or when the owner copies the home.
   */
  given?: string[]
}

export interface Invitation {
  /** The last part of the link. It is kept nowhere else. */
  key: string
  date: Iso
  /** The users who have answered it. */
  userIds: number[]
}

export interface StoredMedia extends Omit<Media, 'url' | 'status'> {
  projectID: number
  /** The file's path below the project's folder. */
  path: string
  status: Media['status']
  /** When a media that is "processing" will be finished. */
  readyAt?: number
  /** The file with the order, below the project's folder, until the darkroom has carried it out. */
  order?: string
  /** The user who gets a message when the order is finished, and the languages that their browser named. */
  orderedBy?: { userId: number; languages?: string }
  /** The id that the app has given the order. */
  orderUUID?: string
  /** The collaborator who made it, if it wasn't the project's owner. */
  guestId?: number
  views: number
  /** Whether the feed shows it. */
  isPublished?: boolean
  staffPick: boolean
  /** A file of the seed's data; without one the picture is an upload, or drawn. */
  picture?: string
  /** The seeded plan that it shows. Never the present one: everybody who has once seen a picture knows its address. */
  drawnFrom?: string
  /** What it shows, while the stored plan lacks the level that it was taken on. */
  ofDeletedLevel?: { id: string; cells?: FrustumCell[] }
  /** The room in which it was taken. */
  roomId?: string
}

export interface StoredIntent extends Omit<Intent, 'metaContent'> {
  /**
   * `plan` is the room's geometry, and `begun` the one from which its author began. `isDivided` tells that a part of it
   * has become another room, `isBegunElsewhere` that the room had other walls than `begun` when it was sent, and
   * `acceptedIn` is the revision with which an accepted one came into the plan.
   */
  metaContent: IntentContent & {
    plan?: unknown
    begun?: RoomCut
    isDivided?: boolean
    isBegunElsewhere?: boolean
    acceptedIn?: number
  }
}

export interface Conversation {
  id: number
  projectID: number
  title: string
  members: number[]
  messages: Message[]
}
export interface Message {
  userId: number
  text: string
  date: Iso
  media: string[]
}
export interface Device {
  uuid: string
  userId: number
  model: string
  token: string
}
export interface Mail {
  to: string
  subject: string
  link: string
  date: Iso
}
