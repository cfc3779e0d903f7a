import { expect } from 'vitest'

import { openId, setPerson } from '@/platform/openId.node'
import { OpenIdConfig } from '@/services/account/OpenIdConfig'
import { settings } from '@/services/settings'

import type { RootStore } from './RootStore'
import type { LogEntry } from '../../sandbox/services/log'

/** For tests: goes through the sign-in page as one of the local services' users. */
export async function signIn(root: RootStore, email: string) {
  setPerson({ email, password: 'welcome-home' })
  return root.userStore.openIdLogin(await openId.authorize(OpenIdConfig))
}

/** For tests: changes the world of the local services, or makes their next requests fail. */
export async function control(order: 'reset' | 'state' | 'faults', body: object = {}): Promise<void> {
  const answer = await fetch(`${settings.platformURL}/_test/${order}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  })
  if (!answer.ok) throw new Error(await answer.text())
}

/** For tests: what the local services were asked since then, answered or not. */
export async function requests(since = 0): Promise<LogEntry[]> {
  return (await fetch(`${settings.platformURL}/_test/log?since=${since}`)).json() as Promise<LogEntry[]>
}

/** For tests: waits until the local services have got so many requests whose path begins like this. */
export const arrived = (path: string, since: number, count = 1) =>
  expect.poll(async () => (await requests(since)).filter(asked => asked.path.startsWith(path)).length).toBe(count)
