import { usePlannerServices } from '@/plannerHost/plannerContext'

import { onboardingOf } from './Onboarding'

/** The open planner's tutorial, for any screen over it. */
export const useOnboarding = () => onboardingOf(usePlannerServices())
