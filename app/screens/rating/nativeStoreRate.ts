import { isAvailableAsync, requestReview } from 'expo-store-review'

import { links } from '@/platform/links'
import { Logger } from '@/services/Logger'
import { settings } from '@/services/settings'

import { dontAskUntilVersion10 } from './ratingState'

/** Asks for a rating in the store's own dialog. If there is none or it fails, the app's page in the store opens. */
export async function nativeStoreRate(): Promise<void> {
  void dontAskUntilVersion10()
  const report = (error: unknown) => void Logger.captureException('Error during app Rating', error)
  try {
    if (await isAvailableAsync()) return await requestReview()
  } catch (error) {
    report(error)
  }
  await links.open(settings.storeURL).catch(report)
}
