import { refused } from './refused'
import type { Handlers } from '../page/Bridge'

/** What the assistant does in the plan. */
export const assistantCommands = (): Handlers => ({
  ...refused('insertProducts', 'selectProducts', 'toggleSelectionItem', 'replaceItems', 'removeProducts'),
})
