import { usePlannerState } from '@/plannerHost/plannerContext'

/** Whether the running tutorial points at a control. */
export function useIsPointedAt(): (key: string) => boolean {
  const { isOnboardingPlanner, currentStep } = usePlannerState()
  return key => isOnboardingPlanner && Boolean(currentStep?.itemsToFocus?.overlay?.includes(key))
}
