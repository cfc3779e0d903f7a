import { currentLanguage } from '@/i18n/language'
import { productAnalytics } from '@/platform/productAnalytics'
import { Logger } from '@/services/Logger'

/** What can be attached to hear of the same events. */
export type DatalakeAnalytics = {
  addEvent: (name: string, data?: object) => unknown
  setHeaders: (fields: { nimo_user_id?: number }) => void
}

/**
 * Who uses the app, for the product analytics. The stores' channel: it doesn't ask for the tracking choice, and never
 * fails its caller.
 */
export class FirebaseAnalyticsService {
  private datalakeAnalytics: DatalakeAnalytics | null = null

  track = (event: string, params?: Record<string, unknown>) =>
    reported('track', async () => {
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
      this.datalakeAnalytics?.setHeaders({ nimo_user_id: numberOf(userId) })
    })
  setUserProperties = (properties: Record<string, string>) =>
    reported('setUserProperties', () => productAnalytics.setUserProperties(properties))
  refreshUserID = (userId: string | null) =>
    reported('refreshUserID', async () => this.datalakeAnalytics?.setHeaders({ nimo_user_id: numberOf(userId) }))

  buildUserProperties(
    userId?: string | null,
    profileType?: string | null,
    createdAt?: string | null,
  ): Record<string, string> {
    const general = { page_language: currentLanguage().languageTag.slice(0, 2), page_plateforme: 'mobile_app' }
    if (!userId) return { rvl_connected_user: 'false', ...general }
    return {
      rvl_connected_user: 'true',
      rvl_profile_type: profileType ?? 'individual',
      rvl_userId: userId,
      ...general,
      ...(createdAt && { date_first_sign_up: createdAt }),
    }
  }

  setDatalakeAnalytics(client: DatalakeAnalytics | null): void {
    this.datalakeAnalytics = client
  }
}

const numberOf = (userId: string | null) => (userId ? parseInt(userId, 10) : undefined)

async function reported(operation: string, call: () => Promise<void>): Promise<void> {
  try {
    await call()
  } catch (error) {
    Logger.captureException(`FirebaseAnalyticsService.${operation}`, error)
  }
}
