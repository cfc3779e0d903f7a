/*
 * Loads the reporting library on demand and passes calls on to it. Each call waits on the
 * `library` promise, so what is reported during loading is sent after the library's own `init`, in
 * the order of the calls. Without an address the promise is never made, and calls have no effect.
 */
import type { Breadcrumb, crashReporter as phone, CrashReporterSettings } from './crashReporter'

/** The library is larger than the first screen, so it is only loaded by builds that have an address to report to. */
let library: Promise<typeof import('@sentry/react-native')> | undefined
let onBreadcrumb: CrashReporterSettings['onBreadcrumb'] = breadcrumb => breadcrumb

/**
 * Sentry's event ids are 32 hex digits, so the dashes of the UUID have to go.
 */
const newId = () => crypto.randomUUID().replaceAll('-', '')
/**
 * Answers with the id at once, before anything is sent; the captures hand the same id to the
 * library, so both sides name the same event. The id comes back even when nothing is sent.
 */
const report = (send: (reporter: typeof import('@sentry/react-native'), id: string) => void): string => {
  const id = newId()
  library?.then(reporter => send(reporter, id)).catch(() => {})
  return id
}

/** Reports errors until the library is loaded, which then listens itself. */
const reportEarly = (event: ErrorEvent | PromiseRejectionEvent) =>
  void crashReporter.captureException('reason' in event ? event.reason : event.error)

export const crashReporter: typeof phone = {
  init(settings) {
    onBreadcrumb = settings.onBreadcrumb
    if (!settings.address) return
    addEventListener('error', reportEarly)
    addEventListener('unhandledrejection', reportEarly)
    library = import('@sentry/react-native').then(reporter => {
      reporter.init({
        dsn: settings.address,
        release: settings.release,
        tracesSampleRate: 1,
        integrations: [reporter.reactNativeTracingIntegration({ traceFetch: false, traceXHR: false })],
        attachStacktrace: true,
        beforeBreadcrumb: breadcrumb => onBreadcrumb(breadcrumb),
      })
      // Removed in the same step as `init`, so no error can fall between the two, and none is
      // reported by both.
      removeEventListener('error', reportEarly)
      removeEventListener('unhandledrejection', reportEarly)
      return reporter
    })
  },
  setTag: (name, value) => void report(reporter => reporter.setTag(name, value)),
  captureException: error => report((reporter, event_id) => reporter.captureException(error, { event_id })),
  captureMessage: (message, level) =>
    report((reporter, event_id) => reporter.getClient()?.captureMessage(message, level, { event_id })),
  addBreadcrumb: (breadcrumb: Breadcrumb) => void report(reporter => reporter.addBreadcrumb(breadcrumb)),
  followNavigation: () => {},
}
