import type { PlannerFeature } from './PlannerFeature'
import { assistant } from './assistant/assistant'
import { autofurnish } from './autofurnish/autofurnish'
import { catalogs } from './catalogs/catalogs'
import { conversation } from './conversation/conversation'
import { firstSave } from './firstSave/firstSave'
import { layers } from './layers/layers'
import { orientation } from './orientation/orientation'
import { panels } from './panels/panels'
import { review } from './review/review'
import { roomScan } from './roomScan/roomScan'
import { rooms } from './rooms/rooms'
import { selection } from './selection/selection'
import { settings } from './settings/settings'
import { studio } from './studio/studio'
import { tutorial } from './tutorial/tutorial'

/** Everything that the planner can do beside its workspace, from the lowest layer to the highest. */
export const features: readonly PlannerFeature[] = [
  selection,
  studio,
  layers,
  orientation,
  autofurnish,
  catalogs,
  panels,
  settings,
  review,
  rooms,
  roomScan,
  firstSave,
  conversation,
  assistant,
  tutorial,
]
