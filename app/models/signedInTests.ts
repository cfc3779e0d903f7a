import { expect } from 'vitest'

import { openId, setPerson } from '@/platform/openId.node'
import { OpenIdConfig } from '@/services/account/OpenIdConfig'
import { settings } from '@/services/settings'

import type { RootStore } from './RootStore'

/** For tests: goes through the sign-in page as one of the local services' users. */
export async function signIn(root: RootStore, email: string) {
  setPerson({ email, password: 'welcome-home' })
  return root.userStore.openIdLogin(await openId.authorize(OpenIdConfig))
}

/** For tests: changes the world of the local services, or makes their next requests fail. */
export async function control(order: 'reset' | 'state' | 'faults', body: object = {}): Promise<void> {
  await ask('POST', order, body)
}

/** For tests: holds the next requests to a path back until they may be answered. */
export async function hold(fault: { service: string; method?: string; path: string; times?: number; body?: unknown }) {
  const since = Date.now()
  const { times = 1, path } = fault
  const { id } = (await (await ask('POST', 'faults', { ...fault, times, held: true })).json()) as { id: number }
  const count = async () => (await requests(since)).filter(asked => asked.path.startsWith(path)).length
  return { arrived: () => expect.poll(count).toBe(times), answer: () => ask('DELETE', `faults/${id}`) }
}

interface Asked {
  service: string
  method: string
  path: string
  headers: Record<string, string>
  body: unknown
  status: number
}

/** For tests: what the local services were asked since then, answered or not. */
export async function requests(since = 0): Promise<Asked[]> {
  return (await fetch(`${settings.platformURL}/_test/log?since=${since}`)).json() as Promise<Asked[]>
}

async function ask(method: string, path: string, body?: object): Promise<Response> {
  const answer = await fetch(`${settings.platformURL}/_test/${path}`, {
    method,
    headers: { 'content-type': 'application/json' },
    body: JSON.stringify(body),
  })
  if (!answer.ok) throw new Error(await answer.text())
  return answer
}
