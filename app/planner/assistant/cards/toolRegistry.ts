import { createContext, use } from 'react'

import type { ToolLabels } from '../tools/defineTool'
import type { TOOL_VIEWS } from '../tools/tools'

export interface ToolRegistry {
  views: typeof TOOL_VIEWS
  labels: Record<string, ToolLabels>
  /** Whether a call went well, by the text of its output. */
  readOk?: (output: string) => boolean
}

const ToolRegistryContext = createContext<ToolRegistry>({ views: {}, labels: {} })
/** What the cards of a conversation know of its tools. */
export const ToolRegistryProvider = ToolRegistryContext.Provider
export const useToolRegistry = (): ToolRegistry => use(ToolRegistryContext)
