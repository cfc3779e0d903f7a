import { isAvailableAsync, requestReview } from 'expo-store-review'

import { links } from '@/platform/links'
import { Logger } from '@/services/Logger'
import { settings } from '@/services/settings'

import { dontAskUntilVersion10 } from './ratingState'

/** Asks for stars on the store's own sheet; where there is none, on the app's page in the store. */
export async function nativeStoreRate(): Promise<void> {
  void dontAskUntilVersion10()
  try {
    if (await isAvailableAsync()) await requestReview()
    else await links.open(settings.storeURL)
  } catch (error) {
    Logger.captureException('Error during app Rating', error)
  }
}
