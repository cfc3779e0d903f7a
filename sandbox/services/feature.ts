import type { Hono } from 'hono'
import type { Provider } from 'oidc-provider'

import type { World } from './World'
import type { Ground, User } from './records'
import type { Environment } from './service'

type Endpoints = (world: World, provider: Provider) => Hono<Environment>

/**
 * What one feature adds to the services: its endpoints, by the service that answers them, with their whole paths. The
 * list in features.ts names it.
 */
export interface Feature {
  platform?: Endpoints
  webService?: Endpoints
  ai?: Endpoints
  tavio?: Endpoints
  /** Removes the feature's records of a user whose account is deleted. */
  forget?: (world: World, user: User) => void
}

/** A feature with records of its own: `world.data.NAME` holds them, and begins with what the function here returns. */
export interface FeatureWithRecords<Records> extends Feature {
  records: { [Name in keyof Records]: (ground: Ground) => Records[Name] }
}
