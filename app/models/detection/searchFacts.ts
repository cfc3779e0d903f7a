import { Logger } from '@/services/Logger'
import { saveString } from '@/services/storage'

/** What the service is told of a search by picture once its results are left, each fact under a key on the device. */
export const FURNITURE_DETECTION_UUID = '@FURNITURE_DETECTION_UUID'
export const FURNITURE_DETECTION_QUIT_REASON = '@FURNITURE_DETECTION_QUIT_REASON'
export const FURNITURE_DETECTION_LAST_PIN = '@FURNITURE_DETECTION_LAST_PIN'
export const FURNITURE_DETECTION_LAST_PRODUCT = '@FURNITURE_DETECTION_LAST_PRODUCT'

/** Nobody waits for it: storage answers in the order in which it is asked. */
export function keepFact(key: string, value: string): void {
  saveString(key, value).catch((error: unknown) => Logger.captureException('Furniture detection, keepFact', error))
}

/** A new search begins: its first piece of furniture is the one looked at. */
export function forgetLastSearch(): void {
  keepFact(FURNITURE_DETECTION_QUIT_REASON, 'None')
  keepFact(FURNITURE_DETECTION_LAST_PIN, '0')
  keepFact(FURNITURE_DETECTION_LAST_PRODUCT, '')
}
