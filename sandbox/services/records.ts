import type { AdapterPayload, JWK } from 'oidc-provider'

import type { FeatureRecords } from './features'
import type {
  CollaboratorStatus,
  Intent,
  IntentContent,
  Iso,
  Media,
  Plan,
  Project,
  WebUser,
} from '../../app/services/api/types'

/** All that the services keep, as plain JSON: what they stand on, and the records that each feature brings. */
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

/** The same person as the web service knows them. */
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
  /** The profile is complete. */
  cgs: boolean
  /** What the look-up by subject id answers. */
  lookup: 200 | 204 | 404
  subscription: 'unlimited' | 'premium' | 'free'
  /** Login name at the identity service; conversations need one. */
  keyfoldLogin: string | null
  /** Steps that the identity service has taken them through. */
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
  collaborators: { userId: number; status: CollaboratorStatus; removedAt?: Iso }[]
  /** The links that its owner made to invite others. */
  invitations?: Invitation[]
  metadata: Plan | null
  /** Name of a plan in the seed; a saved plan lies in a file of its own. */
  seedPlan: string | null
  revision: number
}

export interface Invitation {
  /** Ends the link, and stands nowhere else. */
  key: string
  date: Iso
  /** Who has answered it. */
  userIds: number[]
}

export interface StoredMedia extends Omit<Media, 'url' | 'status'> {
  projectID: number
  /** Below the project's folder. */
  path: string
  status: Media['status']
  /** While it is "processing": when it will be done. */
  readyAt?: number
  /** While the darkroom has to take it: the file with what was ordered, below the project's folder. */
  order?: string
  /** Who hears when it has been taken, and the languages that their browser named. */
  orderedBy?: { userId: number; languages?: string }
  views: number
  /** Shown in the feed. */
  isPublished?: boolean
  staffPick: boolean
  /** A file of the seed's data; without one the picture is an upload, or drawn from the plan. */
  picture?: string
  /** The room it was taken in. */
  roomId?: string
}

export interface StoredIntent extends Omit<Intent, 'metaContent'> {
  /** `plan` is the room's geometry. */
  metaContent: IntentContent & { plan?: unknown }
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
