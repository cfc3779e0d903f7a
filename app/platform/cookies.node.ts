import type { cookies as phone } from './cookies'

export const cookies: typeof phone = { clearAll: async () => true, removeSessionCookies: async () => {}, flush: async () => {} }
