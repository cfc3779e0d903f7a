import type { InitialState } from '@react-navigation/core'

/**
 * The page on which the planner's catalog was left, by the kind of product that it was opened for. Forgotten when the
 * planner closes.
 */
export const gPlannerCatalogRestoreState: Record<string, InitialState | undefined> = {}
/** The first item in view of each of its lists. */
export const gPlannerCatalogRestoreScrollIndex: Record<string, number | undefined> = {}

export const updatePlannerCatalogRestoreState = (key: string, state: InitialState | undefined): void => {
  gPlannerCatalogRestoreState[key] = state
}
export const updateInitialSearchScrollIndex = (key: string, index: number): void => {
  gPlannerCatalogRestoreScrollIndex[key] = index
}

export function clearPlannerCatalogRestoreData(): void {
  for (const map of [gPlannerCatalogRestoreState, gPlannerCatalogRestoreScrollIndex])
    for (const key of Object.keys(map)) delete map[key]
}
