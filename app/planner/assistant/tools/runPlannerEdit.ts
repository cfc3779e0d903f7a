import { Logger } from '@/services/Logger'
import type { Arguments, Commands, Result } from '@/services/planner/protocol'

import { NOT_EDITABLE, PLANNER_FAILED } from './ToolOutput'
import type { ToolContext } from './defineTool'

/** Names of the page's commands that answer whether they succeeded. */
type EditName = {
  [Name in keyof Commands]: Result<Name> extends { ok: boolean } ? Name : never
}[keyof Commands]

/** Runs a command that changes the plan. All tools use this, as it turns every failure into an answer for the model. */
export async function runPlannerEdit<Name extends EditName>(
  context: Pick<ToolContext, 'isEditable' | 'runAndWait'>,
  command: Name,
  ...args: Arguments<Name>
): Promise<Result<Name> | typeof NOT_EDITABLE | typeof PLANNER_FAILED> {
  if (!context.isEditable()) return NOT_EDITABLE
  try {
    // The page of an older build may not know the command: then it answers nothing.
    return (await context.runAndWait(command, ...args)) ?? PLANNER_FAILED
  } catch (error) {
    Logger.captureException(`assistant.tool.${command}`, error)
    return PLANNER_FAILED
  }
}
