import { Logger } from '@/services/Logger'
import { saveString } from '@/services/storage'

/**
 * Facts about a search by picture, kept on the device under these keys until its results are left: then they go to the
 * service.
 */
export const FURNITURE_DETECTION_UUID = '@FURNITURE_DETECTION_UUID'
export const FURNITURE_DETECTION_QUIT_REASON = '@FURNITURE_DETECTION_QUIT_REASON'
export const FURNITURE_DETECTION_LAST_PIN = '@FURNITURE_DETECTION_LAST_PIN'
export const FURNITURE_DETECTION_LAST_PRODUCT = '@FURNITURE_DETECTION_LAST_PRODUCT'

/** Returns at once: storage handles requests in order, so a later read finds the value. */
export function keepFact(key: string, value: string): void {
  saveString(key, value).catch((error: unknown) => Logger.captureException('Furniture detection, keepFact', error))
}

/** Forgets the last search when a new one begins; its first piece of furniture is the active one. */
export function forgetLastSearch(): void {
  keepFact(FURNITURE_DETECTION_QUIT_REASON, 'None')
  keepFact(FURNITURE_DETECTION_LAST_PIN, '0')
  keepFact(FURNITURE_DETECTION_LAST_PRODUCT, '')
}
