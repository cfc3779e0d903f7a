/*
 * Passes calls to the product analytics and then, if one is set, to a second client. The public
 * calls run inside `reported`, which logs a failure and lets the promise resolve, so callers may
 * leave it unawaited. The second client is optional and can be exchanged at any time.
 */
import { productAnalytics } from '@/platform/productAnalytics'
import { Logger } from '@/services/Logger'

import { buildUserProperties, datalakeUser, type UserProperties } from './userProperties'

/** A second service that gets the same events. */
export type DatalakeAnalytics = {
  addEvent: (name: string, data?: object) => unknown
  setHeaders: (fields: { nimo_user_id?: number }) => void
}

/**
 * Sends users and events of the stores to the product analytics. It works before the tracking choice is known, and
 * never throws.
 */
export class FirebaseAnalyticsService {
  /**
   * While this is null, events and user ids go to the product analytics only.
   */
  private datalakeAnalytics: DatalakeAnalytics | null = null

  track = (event: string, params?: Record<string, unknown>) =>
    reported('track', async () => {
      // Awaited first: if it fails, the second service doesn't get the event either.
      await productAnalytics.logEvent(event, params)
      this.datalakeAnalytics?.addEvent(event, params)
    })
  screen = (screenName: string) =>
    reported('screen', () =>
      productAnalytics.logEvent('screen_view', { screen_name: screenName, screen_class: screenName }),
    )
  setUserId = (userId: string | null) =>
    reported('setUserId', async () => {
      await productAnalytics.setUserId(userId)
      this.datalakeAnalytics?.setHeaders(datalakeUser(userId))
    })
  setUserProperties = (properties: UserProperties) =>
    reported('setUserProperties', () => productAnalytics.setUserProperties(properties))
  /**
   * Renews the id only in the second client's headers, unlike `setUserId`, which tells both
   * services.
   */
  refreshUserID = (userId: string | null) =>
    reported('refreshUserID', async () => this.datalakeAnalytics?.setHeaders(datalakeUser(userId)))

  readonly buildUserProperties = buildUserProperties

  setDatalakeAnalytics(client: DatalakeAnalytics | null): void {
    this.datalakeAnalytics = client
  }
}

/**
 * `call` runs inside the `try`, so an exception thrown before its first `await` is caught as well.
 */
async function reported(operation: string, call: () => Promise<void>): Promise<void> {
  try {
    await call()
  } catch (error) {
    Logger.captureException(`FirebaseAnalyticsService.${operation}`, error)
  }
}
