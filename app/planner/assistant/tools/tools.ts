/*
 * Keeps the assistant's tools in one list and derives the rest from it: the tools bound to a
 * context, the set of names, the labels and the views. A tool that joins the list is thereby in
 * all four.
 */
import { addRoom } from './addRoom/addRoom'
import type { ModelTool, ToolContext, ToolDefinition, ToolLabels } from './defineTool'
import { insertProducts } from './insertProducts/insertProducts'
import { removeProducts } from './removeProducts/removeProducts'
import { replaceProducts } from './replaceProducts/replaceProducts'

/** Everything that the assistant can do in a plan. */
const tools: readonly ToolDefinition[] = [insertProducts, replaceProducts, removeProducts, addRoom]

export const buildTools = (context: ToolContext): ModelTool[] => tools.map(({ create }) => create(context))
/** Names of the tools that change the plan. */
export const SCENE_EDIT_TOOL_NAMES: ReadonlySet<string> = new Set(tools.map(({ name }) => name))
/**
 * labels() runs at each call, not once when the module loads like the names and views.
 */
export const buildToolLabels = (): Record<string, ToolLabels> =>
  Object.fromEntries(tools.map(({ name, labels }) => [name, labels()]))
export const TOOL_VIEWS: Record<string, ToolDefinition['View']> = Object.fromEntries(
  tools.map(({ name, View }) => [name, View]),
)
