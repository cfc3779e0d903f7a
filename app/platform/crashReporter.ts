import * as Sentry from '@sentry/react-native'

export type Breadcrumb = {
  type?: string
  category?: string
  level?: 'fatal' | 'error' | 'warning' | 'log' | 'info' | 'debug'
  message?: string
  data?: Record<string, unknown>
}
export type Severity = NonNullable<Breadcrumb['level']>
export type CrashReporterSettings = {
  /** Address of the service with the public key. If empty, nothing leaves the device. */
  address: string
  release: string
  /** Returns the breadcrumb as it is to be kept, or null to drop it. */
  onBreadcrumb: (breadcrumb: Breadcrumb) => Breadcrumb | null
}

const navigation = Sentry.reactNavigationIntegration({ enableTimeToInitialDisplay: false })

export const crashReporter = {
  init({ address, release, onBreadcrumb }: CrashReporterSettings): void {
    Sentry.init({
      dsn: address,
      enabled: address !== '',
      release,
      // Addresses of requests can hold tickets and signatures. So breadcrumbs are shortened, and traces leave requests
      // out.
      integrations: [navigation, Sentry.reactNativeTracingIntegration({ traceFetch: false, traceXHR: false })],
      tracesSampleRate: 1,
      enableAppStartTracking: true,
      enableNativeFramesTracking: true,
      enableStallTracking: true,
      enableUserInteractionTracing: true,
      attachStacktrace: true,
      enableAppHangTracking: true,
      appHangTimeoutInterval: 5,
      beforeSend: event => event,
      beforeBreadcrumb: breadcrumb => onBreadcrumb(breadcrumb),
    })
  },
  setTag: (name: string, value: string): void => Sentry.setTag(name, value),
  captureException: (error: unknown): string => Sentry.captureException(error),
  captureMessage: (message: string, level?: Severity): string => Sentry.captureMessage(message, level),
  addBreadcrumb: (breadcrumb: Breadcrumb): void => Sentry.addBreadcrumb(breadcrumb),
  /** Turns screen changes into traces; takes the navigation container's ref. */
  followNavigation: (container: unknown): void => navigation.registerNavigationContainer(container),
}
