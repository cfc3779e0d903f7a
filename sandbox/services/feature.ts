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
  /** Removes what belonged to somebody who deletes their account. */
  forget?: (world: World, user: User) => void
}

/** A feature that keeps something: `world.data.NAME` holds it, and begins with what is said here. */
export interface FeatureWithRecords<Records> extends Feature {
  records: { [Name in keyof Records]: (ground: Ground) => Records[Name] }
}
