import { z } from 'zod'

import type { DeviceTool } from '@/platform/languageModel'

import type { ToolOutput } from '../tools/ToolOutput'
import type { ModelTool } from '../tools/defineTool'

/**
 * Wraps a tool in the form that the device's model takes. `run` gets arguments that were checked against the tool's
 * parameters.
 */
export const deviceTool = (
  { name, description, parameters }: ModelTool,
  run: (callId: string, args: unknown) => Promise<ToolOutput>,
): DeviceTool => ({
  name,
  description,
  parameters: z.toJSONSchema(parameters),
  handler: async (callId, args) => JSON.stringify(await run(callId, parameters.parse(args))),
})
