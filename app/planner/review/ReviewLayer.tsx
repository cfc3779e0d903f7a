/*
 * Picks by mode what lies over the planner: the picture step, the comparison switch once the
 * planner is ready, or nothing.
 */
import { usePlannerState } from '@/plannerHost/plannerContext'

import { BeforeAfterSwitchSC } from './BeforeAfterSwitchSC'
import { SCsaveLayer } from './SCsaveLayer'

export function ReviewLayer() {
  const { isReady, mode, viewMode } = usePlannerState()
  if (mode === 'SCsave') return <SCsaveLayer viewMode={viewMode} />
  const canCompare = mode === 'SCUpdateRoomReviewChanges' || mode === 'SCViewer-readonly'
  return canCompare && isReady ? <BeforeAfterSwitchSC /> : null
}
