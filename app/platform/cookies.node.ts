import type { cookies as phone } from './cookies'

/** Cookies by host and name. */
const jar = new Map<string, Map<string, string>>()

export const cookies: typeof phone = {
  clearAll: async () => {
    jar.clear()
    return true
  },
  removeSessionCookies: async () => {},
  flush: async () => {},
}

/**
 * Sends a request as a device does: with its cookies, at each step of a redirection. Ends at the first address that
 * isn't a web page.
 */
export async function fetchWithCookies(address: string, options: RequestInit = {}): Promise<Response> {
  const { hostname: host } = new URL(address)
  const held = jar.get(host) ?? new Map<string, string>()
  jar.set(host, held)
  const headers = new Headers(options.headers)
  headers.set('cookie', [...held].map(([name, value]) => `${name}=${value}`).join('; '))
  const answer = await fetch(address, { ...options, headers, redirect: 'manual' })
  for (const cookie of answer.headers.getSetCookie()) {
    const [, name, value] = /^([^=]+)=([^;]*)/.exec(cookie) ?? []
    if (name) held.set(name, value)
  }
  const next = answer.headers.get('location')
  const target = next && new URL(next, address)
  return target && target.protocol.startsWith('http') ? fetchWithCookies(target.href) : answer
}
