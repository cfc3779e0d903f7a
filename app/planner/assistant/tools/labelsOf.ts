import { translate } from '@/i18n/translate'

import type { ToolLabels } from './defineTool'

/** The title on a tool's card in each state of its call. */
export const labelsOf = (
  tool: 'insert_products' | 'replace_products' | 'remove_products' | 'add_room',
): ToolLabels => ({
  running: translate(`plannerAssistant.tools.${tool}.labels.running`),
  done: translate(`plannerAssistant.tools.${tool}.labels.done`),
  failed: translate(`plannerAssistant.tools.${tool}.labels.failed`),
  cancelled: translate(`plannerAssistant.tools.${tool}.labels.cancelled`),
})
