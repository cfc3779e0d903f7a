import { createContext, use } from 'react'

import type { ToolLabels } from '../tools/defineTool'
import type { TOOL_VIEWS } from '../tools/tools'

export interface ToolRegistry {
  views: typeof TOOL_VIEWS
  labels: Record<string, ToolLabels>
  /** Tells from the text of its output whether a call succeeded. */
  readOk?: (output: string) => boolean
}

const ToolRegistryContext = createContext<ToolRegistry>({ views: {}, labels: {} })
/** What the cards of a conversation need to know of its tools. */
export const ToolRegistryProvider = ToolRegistryContext.Provider
export const useToolRegistry = (): ToolRegistry => use(ToolRegistryContext)
