import { Hono } from 'hono'
import type { Provider } from 'oidc-provider'

import type { World } from './World'
import { people } from './accounts/people'
import { detection } from './ai/detection'
import { roomSearch } from './ai/roomSearch'
import { tagging } from './ai/tagging'
import { catalog } from './catalog/catalog'
import { collections } from './collections'
import { community } from './community'
import type { Feature, FeatureWithRecords } from './feature'
import { feed } from './feed/feed'
import { orders } from './orders/orders'
import { conversations } from './projects/conversations'
import { medias } from './projects/medias'
import { plans } from './projects/plans'
import { projects } from './projects/projects'
import { proposals } from './projects/proposals'
import { sharing } from './projects/sharing'
import type { Data, Ground } from './records'
import type { Environment } from './service'
import { userProducts } from './userProducts/userProducts'

/** Everything that the services can do for the app. A new feature is a file of its own and its name here. */
export const features = [
  people,
  projects,
  plans,
  medias,
  orders,
  sharing,
  conversations,
  proposals,
  catalog,
  feed,
  collections,
  userProducts,
  community,
  detection,
  roomSearch,
  tagging,
] as const

type All<Union> = (Union extends FeatureWithRecords<infer Records> ? (all: Records) => void : never) extends (
  all: infer Records,
) => void
  ? Records
  : never
export type FeatureRecords = All<(typeof features)[number]>

/** Adds the first records of features that are newer than the stored data. */
export function withFeatures(stored: Ground & Partial<FeatureRecords>): Data {
  const firsts = features.flatMap(feature =>
    'records' in feature ? Object.entries<(ground: Ground) => unknown>(feature.records) : [],
  )
  const added = firsts.filter(([name]) => !(name in stored)).map(([name, first]) => [name, first(stored)])
  // Copied, because users change these records and the next reset needs the first data unchanged.
  return structuredClone({ ...stored, ...Object.fromEntries(added) })
}

/** What the features answer at the address of a service. */
export function endpointsOf(service: Exclude<keyof Feature, 'forget'>, world: World, provider: Provider) {
  const all = new Hono<Environment>()
  for (const feature of features) {
    const endpoints = feature[service]?.(world, provider)
    if (endpoints) all.route('/', endpoints)
  }
  return all
}
