import { assistantCommands } from './assistant'
import { autofurnishCommands } from './autofurnish'
import { materialCommands } from './materials'
import { pathCommands } from './paths'
import { pictureCommands } from './pictures'
import { planCommands } from './plan'
import { productCommands } from './products'
import { reviewCommands } from './review'
import { saveCommands } from './save'
import { selectionCommands } from './selection'
import { studioCommands } from './studio'
import { viewCommands } from './view'
import type { Handlers } from '../planner/Bridge'
import type { Planner } from '../planner/Planner'

/**
 * Everything that the app can ask of the open planner. A new feature is a file here and its name in this list; what it
 * remembers, it keeps in its own function. Arguments and results come from app/services/planner/protocol.ts.
 */
export const features: readonly ((planner: Planner) => Handlers)[] = [
  viewCommands,
  selectionCommands,
  productCommands,
  planCommands,
  materialCommands,
  saveCommands,
  reviewCommands,
  studioCommands,
  pathCommands,
  pictureCommands,
  autofurnishCommands,
  assistantCommands,
]
