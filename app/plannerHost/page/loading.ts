/** The planner's start, in its order: each phase fills a quarter of the bar. */
const loadingPhases = ['prepare', 'update', 'init', 'loading'] as const
export type LoadingPhase = (typeof loadingPhases)[number]

/** What moves the display of the planner's start. */
export interface LoaderHandle {
  setLoadingState(phase: LoadingPhase, fraction?: number): void
}

export const progressOf = (phase: LoadingPhase, fraction = 1): number =>
  (loadingPhases.indexOf(phase) + fraction) / loadingPhases.length
