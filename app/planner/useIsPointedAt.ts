import type { TextKey } from '@/i18n/translate'
import type { FocusKey } from '@/plannerHost/OnboardingStep'
import { usePlannerState } from '@/plannerHost/plannerContext'

/** Whether the running tutorial points at a control: one of the planner's own, or of the bar beside a selection. */
export function useIsPointedAt(): (key: FocusKey | TextKey) => boolean {
  const { toolbar = [], overlay = [] } = usePlannerState().currentStep?.itemsToFocus ?? {}
  return key => [...toolbar, ...overlay].includes(key)
}
