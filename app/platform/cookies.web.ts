import type { cookies as phone } from './cookies'

export const cookies: typeof phone = {
  // A page can only delete the cookies of its own origin. Those of other services end with their log-out address.
  async clearAll() {
    const names = document.cookie
      .split('; ')
      .map(cookie => cookie.split('=')[0])
      .filter(Boolean)
    for (const name of names) document.cookie = `${name}=; Max-Age=0; path=/`
    return true
  },
  removeSessionCookies: async () => {},
  flush: async () => {},
}
