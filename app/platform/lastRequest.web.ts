import type * as phone from './lastRequest'

/** A browser cuts off all others when a page is closed or loaded again. */
export const lastRequest: typeof phone.lastRequest = {
  adapter: 'fetch',
  fetchOptions: { keepalive: true },
  // The browser's own stays, as the services may allow no other.
  headers: { 'User-Agent': false },
}
