/*
 * Puts the furnishing layer over the plan while the planner is ready and in a furnishing mode. The
 * feedback hook stands before that condition, so it runs in other modes too.
 */
import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'

import { AutofurnishLayer } from './AutofurnishLayer'
import { isFurnishing } from './FurnishingRun'
import { useShouldRunAutoFurnishFeedbacks } from './rating/useShouldRunAutoFurnishFeedbacks'

export function AutofurnishOverPlan() {
  const { isReady, mode } = usePlannerState()
  useShouldRunAutoFurnishFeedbacks(mode, usePlannerServices().plannerTranslateY)
  return isReady && isFurnishing(mode) && <AutofurnishLayer isPreparingAutofurnish={mode === 'prepareAutofurnish'} />
}
