import { Logger } from '@/services/Logger'
import type { Arguments, Commands, Result } from '@/services/planner/protocol'

import { NOT_EDITABLE, PLANNER_FAILED } from './ToolOutput'
import type { ToolContext } from './defineTool'

/** Commands of the page that answer whether they could do it. */
type EditName = {
  [Name in keyof Commands]: Result<Name> extends { ok: boolean } ? Name : never
}[keyof Commands]

/** The way of all tools to change the plan: whatever goes wrong is an answer for the model. */
export async function runPlannerEdit<Name extends EditName>(
  context: Pick<ToolContext, 'isEditable' | 'runAndWait'>,
  command: Name,
  ...args: Arguments<Name>
): Promise<Result<Name> | typeof NOT_EDITABLE | typeof PLANNER_FAILED> {
  if (!context.isEditable()) return NOT_EDITABLE
  try {
    // A page of an older build may not know the command, and then answers nothing.
    return (await context.runAndWait(command, ...args)) ?? PLANNER_FAILED
  } catch (error) {
    Logger.captureException(`assistant.tool.${command}`, error)
    return PLANNER_FAILED
  }
}
