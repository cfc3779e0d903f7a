import { currentLanguage } from '@/i18n/language'
import { device } from '@/platform/device'
import { locale } from '@/platform/locale'
import { productAnalytics } from '@/platform/productAnalytics'
import { Logger } from '@/services/Logger'
import { installAnalytics, type ProductAnalytics } from '@/services/analytics/Analytics'
import { type DatalakeSender, installAnalyticsV2 } from '@/services/analytics/AnalyticsV2'
import {
  ConsentValues,
  FunctionalAnalyticsEvents,
  MandatoryAnalyticsEvents,
  TrackingAnalyticsEvents,
} from '@/services/analytics/analyticsEvents'
import { Analytics as Datalake } from '@/services/analytics/datalake/Analytics'
import { loadTrackingChoice } from '@/services/analytics/trackingChoice'
import { appVariant } from '@/services/release/appVariant'
import { settings } from '@/services/settings'
import { uuid } from '@/services/uuid'

type UserProperties = Record<string, string | null>

let latest = 0

/** Starts both kinds of analytics as the user chose, or changes them to a new choice or a new user. */
export async function InitAnalytics(
  accepted: boolean,
  userId: string | null,
  userProperties?: UserProperties,
): Promise<void> {
  // A start that an answer has overtaken meanwhile must not bring the old choice back.
  const turn = ++latest
  const isOvertaken = () => turn !== latest

  if (!accepted || appVariant.isClip) InitEmptyAnalytics()
  else {
    if (userProperties) await liveAnalytics.setUserProperties(userProperties as Record<string, string>)
    if (isOvertaken()) return
    installAnalytics(liveAnalytics)
  }

  const isAccepted = (await loadTrackingChoice()) === 'accepted'
  try {
    await startDatalake(isAccepted)
  } catch (error) {
    // The collector is out of reach: the next choice or user tries again.
    return Logger.devLog('InitAnalytics', error)
  }
  if (isOvertaken()) return
  Datalake.setConsents(
    isAccepted
      ? [ConsentValues.Mandatory, ConsentValues.Functional, ConsentValues.Tracking]
      : [ConsentValues.Mandatory, ConsentValues.Tracking],
  )
  Datalake.setHeaders({ nimo_user_id: numberOf(userId) })
  installAnalyticsV2(datalakeSender)
}

/** For users who refused: the same calls, and nothing happens. */
export function InitEmptyAnalytics(): void {
  const nothing = async () => {}
  installAnalytics({ track: nothing, screen: nothing, setUserId: nothing, setUserProperties: nothing })
}

/** Who uses the app, for the product analytics. */
export function buildTrackingUserProperties(
  userId: string | null,
  profileType: string | null,
  createdAt: string | null,
): UserProperties {
  const general = { page_language: pageLanguage(), page_plateforme: 'mobile_app' }
  return userId
    ? {
        rvl_connected_user: 'true',
        rvl_profile_type: profileType,
        rvl_userId: userId,
        ...general,
        date_first_sign_up: createdAt,
      }
    : { rvl_connected_user: 'false', ...general }
}
let language: string | undefined
const pageLanguage = () => (language ??= currentLanguage().languageTag.slice(0, 2))

const reported = (context: string, call: () => unknown) => async (): Promise<void> => {
  try {
    await call()
  } catch (error) {
    Logger.captureException(context, error)
  }
}

const liveAnalytics: ProductAnalytics = {
  track: (event, params) => reported('analytics.trackError', () => productAnalytics.logEvent(event, params))(),
  screen: name =>
    reported('analytics.screenError', () =>
      productAnalytics.logEvent('screen_view', { screen_name: name, screen_class: name }),
    )(),
  setUserId: id => reported('analytics.setUserIdError', () => productAnalytics.setUserId(id))(),
  setUserProperties: properties =>
    reported('analytics.setUserProperties', () => productAnalytics.setUserProperties(properties))(),
}

const datalakeSender: DatalakeSender = {
  track: (name, data) =>
    reported('analyticsV2.track', async () => {
      // The collector's client knows its events for the whole run; a consent can be withdrawn during it.
      const isAllowed = !FunctionalAnalyticsEvents.includes(name) || (await loadTrackingChoice()) === 'accepted'
      if (isAllowed) Datalake.addEvent(name, data)
    })(),
  refreshUserID: id =>
    reported('analyticsV2.refreshUserID', () => Datalake.setHeaders({ nimo_user_id: numberOf(id) }))(),
}

const numberOf = (id: string | null) => (id ? parseInt(id, 10) : undefined)

let starting: Promise<void> | undefined

/** One client for the whole run: who comes while it starts waits for it. */
async function startDatalake(isAccepted: boolean): Promise<void> {
  if (Datalake.isActive()) return
  starting ??= Datalake.init({
    endpoint: settings.collectorURL,
    sourceId: `rvl-mobile-${settings.analyticsSourceId}`,
    applicationId: 1,
    legalEntityId: 40,
    distributionId: settings.analyticsDistribution,
    applicationVersion: device.appVersion,
    device: 'mobile',
    locale: locale.languages()[0]?.languageTag ?? 'en-EN',
    userId: uuid(),
    userConsentMapping: {
      Functional: isAccepted ? FunctionalAnalyticsEvents : [],
      Mandatory: MandatoryAnalyticsEvents,
      Tracking: TrackingAnalyticsEvents,
    },
  }).finally(() => {
    starting = undefined
  })
  await starting
}
