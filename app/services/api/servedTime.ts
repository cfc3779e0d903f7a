import type { ApiResponse } from 'apisauce'

/** How far the device's clock is ahead of the servers' (ms). */
let ahead = 0

export function learnServedTime({ ok, config, headers }: ApiResponse<unknown>): void {
  // An answer from a cache would tell of an earlier time.
  if (ok && config?.method === 'get') return
  const servedAt = Date.parse(headers?.date ?? '')
  if (servedAt) ahead = Date.now() - servedAt
}

/**
 * The time (ms) as the servers have it. By the device's own, which may be days off, new tokens would look expired, and the
 * feed would refuse the app.
 */
export const servedTime = (): number => Date.now() - ahead
