import { ApiClient } from './ApiClient'
import { accountCalls } from './account'
import { deviceCalls } from './devices'
import { feedCalls } from './feed'

/**
 * The families of calls that the first screen needs, on one object. A new family is a file beside this one and a line in
 * laterCalls.ts: one here would make the first load heavier.
 */
const families = (client: ApiClient) => ({
  ...accountCalls(client),
  ...deviceCalls(client),
  ...feedCalls(client),
})

/** The client for all servers of the app. */
export class Api extends ApiClient {
  constructor(...configs: ConstructorParameters<typeof ApiClient>) {
    super(...configs)
    Object.assign(this, families(this))
  }
}

export interface Api extends ReturnType<typeof families> {}
