import { createContext, use } from 'react'

import type { Anchors, SelectorEnum } from './selectors'
import type { usePlannerActions } from './usePlannerActions'

/** State and actions of the planner's own controls. */
export interface Workspace extends ReturnType<typeof usePlannerActions> {
  /** The places of the buttons that open a popover. */
  anchors: Anchors
  activeSelector: SelectorEnum | undefined
  setActiveSelector: (selector: SelectorEnum | undefined) => void
}
export const WorkspaceContext = createContext<Workspace | undefined>(undefined)

/** State and actions of the planner's controls, for what features draw over the plan. */
export function useWorkspace(): Workspace {
  const workspace = use(WorkspaceContext)
  if (!workspace) throw new Error('Only layers over the plan have a workspace')
  return workspace
}
