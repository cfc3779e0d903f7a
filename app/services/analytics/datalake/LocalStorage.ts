/*
 * Wraps the device's store for the user id so that a missing or failing store shows up as a
 * result, not as an exception, when `isSupported` is asked first.
 */
import { analyticsHost } from '@/platform/analyticsHost'

import { LocalStorageKeys } from './Config'

const PROBE = 'nk-analytics-ls'
let supported: boolean | undefined

/** Keeps the collector's user id where the device has a store for it. */
export const LocalStorage = {
  // Probes once per process; `??=` keeps a `false` as well.
  isSupported: (): boolean => (supported ??= probe()),
  readUserId: (): string | null => analyticsHost.storage?.getItem(LocalStorageKeys.USER_ID) ?? null,
  // Returns the failure instead of throwing it, so a caller may ignore it.
  writeUserId(id: string): Error | undefined {
    try {
      analyticsHost.storage?.setItem(LocalStorageKeys.USER_ID, id)
    } catch (cause) {
      return new Error('[LocalStorage] Failed to write userId to LocalStorage', { cause })
    }
  },
}

function probe(): boolean {
  try {
    const { storage } = analyticsHost
    if (!storage) return false
    storage.setItem(PROBE, PROBE)
    const value = storage.getItem(PROBE)
    storage.removeItem(PROBE)
    return value === PROBE
  } catch {
    return false
  }
}
