import type { PlannerFeature } from '../PlannerFeature'
import { onboardingOf } from './Onboarding'
import { OnboardingAskToLogin } from './OnboardingAskToLogin'
import { OnboardingAskToStart } from './OnboardingAskToStart'
import { OnboardingCloseConfirmation } from './OnboardingCloseConfirmation'
import { OnboardingLayer } from './OnboardingLayer'
import { PlannerHelpSettings } from './PlannerHelpSettings'

/** Help with the planner: a tutorial that new users are led through once, and where to ask. */
export const tutorial: PlannerFeature = {
  screens: {
    helpSettings: PlannerHelpSettings,
    onboardingAskToStart: OnboardingAskToStart,
    onboardingAskToLogin: OnboardingAskToLogin,
    onboardingCloseConfirmation: OnboardingCloseConfirmation,
  },
  // A bubble dims the planner's own controls too.
  UpperLayer: OnboardingLayer,
  whileOpen: planner => onboardingOf(planner).follow(),
}
