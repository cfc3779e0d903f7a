/*
 * Starts the one client of the process and passes calls on to it. `init` settles the ids, asks the
 * collector whether it is ready, and only then creates the client, so a failed start leaves
 * nothing behind but a stored user id and can be repeated. Until then, calls that need the client
 * write a development log and do nothing, while subscriptions and consents already work because
 * they live in modules of their own. Scoped handles share the same client, header and consents.
 */
import { analyticsHost } from '@/platform/analyticsHost'
import { Logger } from '@/services/Logger'
import { uuid } from '@/services/uuid'

import type { ConsentValue } from '../analyticsEvents'
import { AnalyticsClient } from './AnalyticsClient'
import { Config } from './Config'
import { LocalStorage } from './LocalStorage'
import { type Listener, SubscriptionManager, type Topic } from './SubscriptionManager'
import { type ConsentMapping, UserConsentServices } from './UserConsentServices'

export interface StartOptions {
  endpoint: string
  sourceId: string
  applicationId: number
  legalEntityId: number
  distributionId: string
  applicationVersion: string
  device: string
  locale: string
  userId?: string
  sessionId?: string
  /**
   * Without a mapping the client accepts each event name and sends its events without consent
   * fields.
   */
  userConsentMapping?: ConsentMapping
}

let client: AnalyticsClient | undefined
const started = (): AnalyticsClient | undefined => {
  if (!client) Logger.devLog('Analytics must be initialized; call Analytics.init() with appropriate options')
  return client
}

/**
 * The client of the event collector. The product analytics have an object of the same name; this one is only used by
 * the analytics code.
 */
export const Analytics = {
  async init(options: StartOptions): Promise<void> {
    if (!options) throw new Error('Analytics.init : Missing iOptions')
    if (client) throw new Error('Analytics.init : Already been called')
    // A given id wins over the stored one and replaces it; see `resolveUserId`.
    const userId = resolveUserId(options.userId)
    const sessionId = options.sessionId ?? uuid().toLowerCase()
    const response = await fetch(`${options.endpoint}/api/healthcheck/readiness`, {
      signal: CreateTimeoutSignal(Config.REQUEST_TIMEOUT),
    })
    if (!response.ok) throw new Error('Analytics.init : Service unavailable', { cause: response })
    // Set after the readiness check has passed: `client` is also the mark that `init` uses to
    // refuse a second start.
    client = new AnalyticsClient({
      endpoint: `${options.endpoint}/api/1/events/sources/${options.sourceId}`,
      header: headerOf(options, userId, sessionId),
      userId,
      sessionId,
    })
    // Comes after the check, since a mapping set by a failed start would make the repeated one log
    // each name as declared twice.
    if (options.userConsentMapping) UserConsentServices.SetMapping(options.userConsentMapping)
  },
  isActive: (): boolean => client !== undefined,

  /** Adds an event and answers with its id; undefined if it isn't sent. Throws when the event is too large. */
  addEvent: (name: string, data?: object, options?: { sampling?: number }): string =>
    started()?.addEvent(name, data, options) ?? '',
  /** A handle whose events carry a scope of their own. */
  scoped: (scopeId: string) => ({
    ...Analytics,
    scopeId,
    // Must follow the spread, which would otherwise put the plain `addEvent` back. Calling
    // `scoped` on a scoped handle replaces the scope: 'a' and then 'b' gives events with scope
    // 'b', not a nested one.
    addEvent: (name: string, data?: object, options?: { sampling?: number }): string =>
      started()?.addEvent(name, data, options, scopeId) ?? '',
  }),

  // Changes the client's own header object, which batches refer to until they are serialised.
  // Events that still wait are therefore sent with the new fields too.
  setHeaders(fields: Record<string, unknown>): void {
    const running = started()
    if (running) Object.assign(running.header, fields)
  },
  unsetHeaders(names: string[]): void {
    const running = started()
    if (running)
      names.forEach(name => {
        delete running.header[name]
      })
  },
  getSessionId: (): string | null => started()?.sessionId ?? null,
  getUserId: (): string | null => started()?.userId ?? null,

  subscribe: (type: Topic | '*', callback: Listener): void => SubscriptionManager.Subscribe(type, callback),
  unsubscribe: (type: Topic | '*', callback: Listener): void => SubscriptionManager.Unsubscribe(type, callback),
  setConsents: (list: ConsentValue[]): void => UserConsentServices.SetConsents(list),
  addConsent: (consent: ConsentValue): void => UserConsentServices.AddConsent(consent),
  removeConsent: (consent: ConsentValue): void => UserConsentServices.RemoveConsent(consent),
}
export type ScopedAnalytics = ReturnType<typeof Analytics.scoped>

/**
 * Picks the given id, else the stored one, else a new UUID. Storage is read only when no id is
 * given, and an id that didn't come from storage is written there for the next start.
 */
function resolveUserId(given?: string): string {
  const hasStorage = LocalStorage.isSupported()
  const held = given === undefined && hasStorage ? LocalStorage.readUserId() : null
  if (held) return held
  const id = given ?? uuid().toLowerCase()
  // If it can't be stored, the new id is used for this run.
  if (hasStorage) LocalStorage.writeUserId(id)
  return id
}

/**
 * Read once at the start: a later change of locale or time zone reaches the collector only through
 * `setHeaders`.
 */
const headerOf = (options: StartOptions, userId: string, sessionId: string) => ({
  session_id: sessionId,
  user_id: userId,
  application_id: options.applicationId,
  legal_entity_id: options.legalEntityId,
  distribution_id: options.distributionId,
  application_version: options.applicationVersion,
  locale: options.locale,
  device: options.device,
  origin_stack: analyticsHost.originStack,
  user_agent: analyticsHost.userAgent,
  timezone: Intl.DateTimeFormat().resolvedOptions().timeZone,
})

/** Undefined where the platform has no such signal: the request then has no time limit. */
const CreateTimeoutSignal = (ms: number): AbortSignal | undefined =>
  typeof AbortSignal.timeout === 'function' ? AbortSignal.timeout(ms) : undefined
