/*
 * Reports nothing; both captures answer an empty string instead of an event id.
 */
import type { crashReporter as phone } from './crashReporter'

export const crashReporter: typeof phone = {
  init: () => {},
  setTag: () => {},
  captureException: () => '',
  captureMessage: () => '',
  addBreadcrumb: () => {},
  followNavigation: () => {},
}
