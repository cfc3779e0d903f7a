import { crashReporter, type Breadcrumb, type Severity } from '@/platform/crashReporter'
import { device } from '@/platform/device'

import { settings } from './settings'

/** The app's one channel for failures and breadcrumbs. Reporting never throws. */
export const Logger = {
  /** Called once, by `startLogger`. */
  init(): void {
    crashReporter.init({
      address: settings.crashReporterURL,
      release: `com.zentor.rovelle@${device.appVersion}+${device.build}`,
      onBreadcrumb: keptBreadcrumb,
    })
    crashReporter.setTag('appVersion', device.appVersion)
    crashReporter.setTag('buildVersion', device.build)
  },

  /**
   * Reports a failure with its context and gives the event's id. The context goes in front of the error's own message,
   * in the error object itself: who passes the error on afterwards uses `reportCopy`.
   */
  captureException(context: string, error?: unknown): string {
    if (error === undefined || error === null) return crashReporter.captureException(context)
    if (typeof error === 'string') return crashReporter.captureException(`${context}::${error}`)
    if (!hasMessage(error)) return crashReporter.captureException(error)
    const message = `${context}::${error.message}`
    try {
      error.message = message
    } catch {
      // Errors of the device's own (DOMException among them) keep their message.
    }
    return crashReporter.captureException(error.message === message ? error : new Error(message, { cause: error }))
  },

  /** Reports a failure that goes on to the caller, whose message somebody may compare. */
  reportCopy(context: string, error: unknown): string {
    if (!(error instanceof Error)) return Logger.captureException(context, error)
    const copy = new Error(error.message)
    copy.name = error.name
    copy.stack = error.stack
    return Logger.captureException(context, copy)
  },

  captureMessage: (message: string, level?: Severity): string => crashReporter.captureMessage(message, level),

  /** Expected misses and progress. Silent in every build. */
  devLog(..._values: unknown[]): void {},

  addBreadcrumb: (breadcrumb: Breadcrumb): void =>
    crashReporter.addBreadcrumb({ ...breadcrumb, level: breadcrumb.level ?? 'info' }),

  addNavigation(screenName: string, params?: object): void {
    crashReporter.addBreadcrumb({
      type: 'navigation',
      category: 'navigation',
      level: 'info',
      message: `Active screen : ${screenName}`,
      data: withoutSecrets(params),
    })
  },
}

const hasMessage = (error: unknown): error is { message: string } =>
  typeof error === 'object' &&
  error !== null &&
  'message' in error &&
  typeof error.message === 'string' &&
  error.message !== ''

/** What is kept of a breadcrumb. Routine traffic that went well would push the app's own requests out of the trail. */
export function keptBreadcrumb(breadcrumb: Breadcrumb): Breadcrumb | null {
  const { category, data } = breadcrumb
  if (typeof data?.url !== 'string') return breadcrumb
  const { url, method, status_code: status } = data
  const wentWell = (category === 'xhr' || category === 'fetch') && typeof status === 'number' && status < 300
  if (wentWell && method === 'HEAD' && url.startsWith(`${settings.platformURL}/ping/`)) return null
  if (wentWell && settings.quietHosts.some((host: string) => url.includes(host))) return null
  // Queries carry tickets, signatures and what a user wrote; a subject id is worth a token.
  return { ...breadcrumb, data: { ...data, url: url.replace(/[?#].*$/, '').replace(/(\/subject-id\/)[^/]+/, '$1…') } }
}

/** Route parameters can hold tokens, those of nested navigators too, and what somebody wrote to us. */
function withoutSecrets(params: object | undefined): Record<string, unknown> | undefined {
  return (
    params &&
    Object.fromEntries(
      Object.entries(params)
        .filter(([name]) => !['openidResult', 'comment'].includes(name) && !/token/i.test(name))
        .map(([name, value]) => [name, isRecord(value) ? withoutSecrets(value) : value]),
    )
  )
}
const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype
