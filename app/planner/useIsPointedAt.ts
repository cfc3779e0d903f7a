import { usePlannerState } from '@/plannerHost/plannerContext'

/** Whether the running tutorial points at a control: one of the planner's own, or of the bar beside a selection. */
export function useIsPointedAt(): (key: string, place?: 'overlay' | 'toolbar') => boolean {
  const { isOnboardingPlanner, currentStep } = usePlannerState()
  return (key, place = 'overlay') => isOnboardingPlanner && Boolean(currentStep?.itemsToFocus?.[place]?.includes(key))
}
