import type { AnalyticsEventName } from './analyticsEvents'

/** Events of the data lake, as screens send them. */
export type DatalakeSender = {
  track(name: AnalyticsEventName, data?: object): Promise<void>
  refreshUserID(id: string | null): Promise<void>
}

let installed: DatalakeSender | undefined

/** Absent until the user's tracking choice is known: `AnalyticsV2()?.track(…)`. */
export const AnalyticsV2 = (): DatalakeSender | undefined => installed
export const installAnalyticsV2 = (sender: DatalakeSender): void => {
  installed = sender
}
