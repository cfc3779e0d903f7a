import { createContext, use } from 'react'

import type { Anchors, SelectorEnum } from './selectors'
import type { usePlannerActions } from './usePlannerActions'

/** What the planner's own controls know and do. */
export interface Workspace extends ReturnType<typeof usePlannerActions> {
  /** Where the buttons stand that open something beside them. */
  anchors: Anchors
  activeSelector: SelectorEnum | undefined
  setActiveSelector: (selector: SelectorEnum | undefined) => void
}
export const WorkspaceContext = createContext<Workspace | undefined>(undefined)

/** For whatever a feature lays over the plan. */
export function useWorkspace(): Workspace {
  const workspace = use(WorkspaceContext)
  if (!workspace) throw new Error('Only layers over the plan have a workspace')
  return workspace
}
