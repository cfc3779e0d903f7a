import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, vi } from 'vitest'

import { appUseHeader } from '../../app/services/api/appUse'
import type { CollaboratorStatus } from '../../app/services/api/types'
import { settings } from '../../app/services/settings'
import { createProvider } from '../services/accounts/accountServer'
import { csrfToken } from '../services/accounts/keyfold'
import { defaultOrigins } from '../services/addresses'
import type { ServiceName } from '../services/addresses'
import { found } from '../services/answers'
import { issueUserToken } from '../services/tokens'
import { createServices, openWorld } from '../start'

// The services, and the people who ask them for something. They run inside this process, without addresses, and write
// nothing: thousands of requests take seconds.

vi.setSystemTime('2027-01-15T12:00:00Z')
const folder = mkdtempSync(join(tmpdir(), 'rovelle-'))
export const world = await openWorld(defaultOrigins, folder)
export const services = createServices(world)
const provider = createProvider(world)
afterAll(() => {
  vi.useRealTimers()
  rmSync(folder, { recursive: true, force: true })
})

/** The last part of a link with which Emma invites people. */
export const key = `${'a'.repeat(12)}-${Date.now()}`

/** Who asks for something of Emma's, the most entitled first. */
export const people = {
  owner: await signedIn(101),
  guest: await signedIn(102),
  invited: await signedIn(103),
  'with link': await signedIn(104, { 'x-rovelle-invitation': key }),
  'former guest': await signedIn(107),
  declined: await signedIn(108),
  stranger: await signedIn(104),
  nobody: { id: 0, accountToken: '', headers: {} },
}
export type Person = keyof typeof people
export const everybody = Object.keys(people) as Person[]

/** In each state that somebody can be in who was invited, one asks. */
export const invitees: Record<CollaboratorStatus, Person> = {
  Approved: 'guest',
  Pending: 'invited',
  Refused: 'declined',
  Removed: 'former guest',
}

async function signedIn(id: number, more: Record<string, string> = {}) {
  const user = found(world.data.users.find(other => other.id === id))
  const client = found(await provider.Client.find(settings.openIdClientId))
  const accountToken = await new provider.AccessToken({
    accountId: user.subjectId,
    client,
    scope: 'openid',
    grantId: '',
    gty: 'authorization_code',
  }).save()
  const session = await services.keyfold.fetch(
    new Request(`${world.origins.keyfold}/cas/authenticate/oauth2/account`, {
      headers: { authorization: `Bearer ${accountToken}` },
    }),
  )
  return {
    id,
    accountToken,
    headers: {
      token: await issueUserToken(world, user),
      cookie: session.headers.getSetCookie()[0].split(';')[0],
      'x-zt-tavio-csrftoken': csrfToken(world, user),
      'x-requested-with': 'XMLHttpRequest',
      ...more,
    },
  }
}

/** Sends a request as this person's app does. Records are sent as JSON, forms and files as they are. */
export async function ask(
  person: Person,
  service: ServiceName,
  method: string,
  path: string,
  body?: object,
  headers: Record<string, string> = {},
) {
  const isFile = body instanceof FormData || body instanceof Blob
  const request = new Request(world.origins[service] + path, {
    method,
    headers: {
      ...people[person].headers,
      ...appUseHeader(),
      ...(body && !isFile && { 'content-type': 'application/json' }),
      ...headers,
    },
    body: isFile ? body : body && JSON.stringify(body),
  })
  const answer = await services[service].fetch(request, { incoming: {} })
  return { status: answer.status, text: await answer.text() }
}
export type Answer = Awaited<ReturnType<typeof ask>>
