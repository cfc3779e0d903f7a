/** The phases of the planner's start. Each fills a quarter of the bar. */
const loadingPhases = ['prepare', 'update', 'init', 'loading'] as const
export type LoadingPhase = (typeof loadingPhases)[number]

/** Moves the bar of the planner's start. */
export interface LoaderHandle {
  setLoadingState(phase: LoadingPhase, fraction?: number): void
}

export const progressOf = (phase: LoadingPhase, fraction = 1): number =>
  (loadingPhases.indexOf(phase) + fraction) / loadingPhases.length
