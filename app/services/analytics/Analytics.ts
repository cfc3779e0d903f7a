/** Events of the product analytics, as screens send them. */
export type ProductAnalytics = {
  track(event: string, params?: Record<string, unknown>): unknown
  screen(name: string): unknown
  setUserId(userId: string | null): unknown
  setUserProperties(properties: Record<string, string>): unknown
}

let installed: ProductAnalytics | undefined

/** Absent until the user's tracking choice is known: `Analytics()?.track(…)`. */
export const Analytics = (): ProductAnalytics | undefined => installed

/** Called by the start of analytics, with calls that do nothing when the user refused. */
export const installAnalytics = (analytics: ProductAnalytics): void => {
  installed = analytics
}
