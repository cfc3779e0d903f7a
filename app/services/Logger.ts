import { crashReporter, type Breadcrumb, type Severity } from '@/platform/crashReporter'
import { device } from '@/platform/device'

import { settings } from './settings'

/** Reports all failures and breadcrumbs of the app. Never throws. */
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
   * Reports a failure with its context, and answers with the event's id. The context is written into the error object
   * itself, in front of its message: code that passes the error on uses `reportCopy` instead.
   */
  captureException(context: string, error?: unknown): string {
    if (error === undefined || error === null) return crashReporter.captureException(context)
    if (typeof error === 'string') return crashReporter.captureException(`${context}::${error}`)
    if (!hasMessage(error)) return crashReporter.captureException(error)
    const message = `${context}::${error.message}`
    try {
      error.message = message
    } catch {
      // The message of some errors, such as DOMException, can't be changed.
    }
    return crashReporter.captureException(error.message === message ? error : new Error(message, { cause: error }))
  },

  /** Reports a copy of an error that is passed on to the caller, as the caller may compare its message. */
  reportCopy(context: string, error: unknown): string {
    if (!(error instanceof Error)) return Logger.captureException(context, error)
    const copy = new Error(error.message)
    copy.name = error.name
    copy.stack = error.stack
    return Logger.captureException(context, copy)
  },

  captureMessage: (message: string, level?: Severity): string => crashReporter.captureMessage(message, level),

  /** For expected failures and progress. Does nothing in any build. */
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

/**
 * Shortens a breadcrumb, or drops it. Successful requests to quiet hosts would push the app's own requests out of the
 * trail.
 */
export function keptBreadcrumb(breadcrumb: Breadcrumb): Breadcrumb | null {
  const { category, data } = breadcrumb
  if (typeof data?.url !== 'string') return breadcrumb
  const { url, method, status_code: status } = data
  const wentWell = (category === 'xhr' || category === 'fetch') && typeof status === 'number' && status < 300
  if (wentWell && method === 'HEAD' && url.startsWith(`${settings.platformURL}/ping/`)) return null
  if (wentWell && settings.quietHosts.some((host: string) => url.includes(host))) return null
  // Queries are removed, as they hold tickets, signatures and users' texts. So are subject ids, which are worth as much
  // as a token.
  return { ...breadcrumb, data: { ...data, url: url.replace(/[?#].*$/, '').replace(/(\/subject-id\/)[^/]+/, '$1…') } }
}

/** Removes tokens and users' texts from route parameters, also from those of nested navigators. */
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
