import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'

import { VisibilityTypeEnum } from '@/plannerHost/OnboardingStep'
import { usePlannerServices, usePlannerState } from '@/plannerHost/plannerContext'
import type { PlannerMode } from '@/plannerHost/plannerInputs'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { Analytics } from '@/services/analytics/Analytics'

import { BottomOnboardingHelper } from './BottomOnboardingHelper'
import { ContextualOnboardingHelper } from './ContextualOnboardingHelper'
import { screenName } from './Onboarding'
import { useOnboarding } from './useOnboarding'
import { useTutorialOffer } from './useTutorialOffer'
import { useWorkspace } from '../workspace/WorkspaceContext'

/** Modes in which something else uses the plan. */
const modesWithoutTutorial: (PlannerMode | undefined)[] = ['studioPhoto', 'prepareStudioPhoto', 'autofurnish']

/** The present step of the tutorial, unless a tool or a menu is open. */
export function OnboardingLayer() {
  useTutorialOffer()
  const {
    isReady,
    mode,
    ctxEditMode,
    plannerLayout,
    currentStep: step,
    currentOnboardingStepIndex: index,
  } = usePlannerState()
  const { plannerInputs: inputs } = usePlannerServices()
  const { anchors, activeSelector } = useWorkspace()
  const navigation = useNavigation<NavigationProp<PlannerRoutes>>()
  const { recoverNextStep, stopOnboarding } = useOnboarding()

  const anchor = step?.selectorKey && anchors[step.selectorKey]
  // A single room has no levels, and some plans have no such button. A step that can't point at its control is skipped,
  // as it couldn't be left either.
  const hasNothingToPointAt = step?.selectorKey !== undefined && (inputs.roomUUID !== undefined || !anchor)
  useEffect(() => {
    if (hasNothingToPointAt) stopOnboarding(false)
  }, [hasNothingToPointAt, stopOnboarding])

  if (!step || !isReady || ctxEditMode || activeSelector || modesWithoutTutorial.includes(mode)) return null
  const onNext = () => recoverNextStep()
  const onClose = () => {
    Analytics()?.track('close_button', { screen_name: screenName(index, step) })
    navigation.navigate('onboardingCloseConfirmation')
  }
  if (step.type === VisibilityTypeEnum.Bottom)
    return <BottomOnboardingHelper step={step} onNext={onNext} onClose={onClose} />
  if (step.type === VisibilityTypeEnum.Contextual && anchor)
    return (
      <ContextualOnboardingHelper
        key={index}
        step={step}
        anchor={anchor}
        plannerLayout={plannerLayout}
        onNext={onNext}
        onClose={onClose}
      />
    )
  return null
}
