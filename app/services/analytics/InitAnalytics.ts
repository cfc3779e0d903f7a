import { device } from '@/platform/device'
import { locale } from '@/platform/locale'
import { productAnalytics } from '@/platform/productAnalytics'
import { Logger } from '@/services/Logger'
import { appVariant } from '@/services/release/appVariant'
import { settings } from '@/services/settings'
import { uuid } from '@/services/uuid'

import { installAnalytics, type ProductAnalytics } from './Analytics'
import { type DatalakeSender, installAnalyticsV2 } from './AnalyticsV2'
import {
  ConsentValues,
  FunctionalAnalyticsEvents,
  MandatoryAnalyticsEvents,
  TrackingAnalyticsEvents,
} from './analyticsEvents'
import { Analytics as Datalake } from './datalake/Analytics'
import { loadTrackingChoice } from './trackingChoice'
import { datalakeUser, type UserProperties } from './userProperties'

let latest = 0

/** Starts both kinds of analytics as the user chose, or changes them to a new choice or a new user. */
export async function InitAnalytics(
  accepted: boolean,
  userId: string | null,
  userProperties?: UserProperties,
): Promise<void> {
  // If there is a newer choice by the time that this start ends, the old one must not return.
  const turn = ++latest
  const isOvertaken = () => turn !== latest

  const isAllowed = accepted && !appVariant.isClip
  void reported('analytics.allow', () => productAnalytics.allow(isAllowed))()
  if (!isAllowed) InitEmptyAnalytics()
  else {
    if (userProperties) await liveAnalytics.setUserProperties(userProperties)
    if (isOvertaken()) return
    installAnalytics(liveAnalytics)
  }

  const isAccepted = (await loadTrackingChoice()) === 'accepted'
  try {
    await startDatalake(isAccepted)
  } catch (error) {
    // The collector can't be reached: the next choice or user tries again.
    return Logger.devLog('InitAnalytics', error)
  }
  if (isOvertaken()) return
  Datalake.setConsents(
    isAccepted
      ? [ConsentValues.Mandatory, ConsentValues.Functional, ConsentValues.Tracking]
      : [ConsentValues.Mandatory, ConsentValues.Tracking],
  )
  Datalake.setHeaders(datalakeUser(userId))
  installAnalyticsV2(datalakeSender)
}

/** Installs functions that do nothing, for users who refused. */
export function InitEmptyAnalytics(): void {
  const nothing = async () => {}
  installAnalytics({ track: nothing, screen: nothing, setUserId: nothing, setUserProperties: nothing })
}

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
      // The collector's client keeps its list of events for the whole run, but the user can withdraw their consent, so
      // it is checked here.
      const isAllowed = !FunctionalAnalyticsEvents.includes(name) || (await loadTrackingChoice()) === 'accepted'
      if (isAllowed) Datalake.addEvent(name, data)
    })(),
  refreshUserID: id => reported('analyticsV2.refreshUserID', () => Datalake.setHeaders(datalakeUser(id)))(),
}

let starting: Promise<void> | undefined

/** Starts the client, once in a run. Calls that come meanwhile wait for it. */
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
