import { reaction } from 'mobx'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { PLANNER_ONBOARDING_KEY } from '@/models/storageKeys'
import { type OnboardingStep, StepConditionEnum } from '@/plannerHost/OnboardingStep'
import type { PlannerServices } from '@/plannerHost/PlannerServices'
import { keptWithPlanner } from '@/plannerHost/keptWithPlanner'
import { Logger } from '@/services/Logger'
import { Analytics } from '@/services/analytics/Analytics'
import { ViewingModes } from '@/services/planner/vocabulary'
import { loadString, saveString } from '@/services/storage'

import { type TutorialName, tutorials } from './tutorials'

/** Runs a tutorial: the page reports what the user has done, and the steps say what comes next. */
export class Onboarding {
  private steps: OnboardingStep[] = []
  private hasBegun = false
  private isFloorPlanNew = true

  constructor(private readonly planner: PlannerServices) {}

  /** Starts to listen, and returns what ends it. */
  follow(): () => void {
    const { plannerState: state, addMessageListener, addLifecycleListener, run, isSignedIn } = this.planner
    const ends = [
      addMessageListener('PlannerOnboarding', ({ type }) => {
        if (type === 'nextStep') this.recoverNextStep()
      }),
      addMessageListener('selection', ({ type }) => {
        if (type === 'onSelectionCleared' && state.onboarding?.step.needsSelection)
          this.moveTo(state.onboarding.index - 1)
      }),
      // If the floor plan couldn't be read, there is nothing to explain.
      addMessageListener('UploadFloorPlan', upload => {
        if (!('success' in upload) || !this.isFloorPlanNew) return
        this.isFloorPlanNew = false
        this.launchOnboarding('uploadFloorplan')
      }),
      reaction(
        () => isSignedIn() && state.onboarding?.step.condition === StepConditionEnum.NotLoggedIn,
        hasJustSignedIn => hasJustSignedIn && this.recoverNextStep(),
      ),
      // A page that has started again must be told anew what the tutorial waits for.
      addLifecycleListener(event => {
        const eventKeys = state.onboarding?.step.eventKeys
        if (event === 'ready' && eventKeys) run('launchPlannerOnboarding', { eventKeys })
      }),
    ]
    return () => ends.forEach(end => end())
  }

  /**
   * Starts the tutorial for which the planner was opened, once, as this is called whenever editing begins. Answers
   * whether to offer the usual tutorial instead.
   */
  async begin(): Promise<boolean> {
    if (this.hasBegun) return false
    this.hasBegun = true
    const { plannerInputs: inputs, clearSkipRoomCreationForOnboarding } = this.planner
    // The floor plan has a tutorial of its own, which starts once the plan is loaded.
    if (inputs.floorPlanPath) clearSkipRoomCreationForOnboarding()
    else if (inputs.showOnboarding) this.launchOnboarding('onboarding')
    else return this.shouldAskForOnboarding()
    return false
  }

  /** Answers true once on each device. */
  async shouldAskForOnboarding(): Promise<boolean> {
    const offered = await loadString(PLANNER_ONBOARDING_KEY).catch(() => 'OK')
    if (offered !== null) return false
    saveString(PLANNER_ONBOARDING_KEY, 'OK').catch(error => Logger.captureException('shouldAskForOnboarding', error))
    return true
  }

  /** However the user closes the offer, the next room leads to its doors and windows again, unless a tutorial runs. */
  readonly askForOnboarding = (): void => {
    this.planner.clearSkipRoomCreationForOnboarding()
    this.planner.goTo('onboardingAskToStart')
  }

  /** Starts the tutorial in the 2D view, where its first steps take place. */
  readonly launchFrom2D = (): void => {
    const { plannerState, run } = this.planner
    if (plannerState.viewMode !== ViewingModes.View2D) run('switchView', ViewingModes.View2D)
    this.launchOnboarding('onboarding')
  }

  readonly launchOnboarding = (name: TutorialName): void => {
    const { run, disarmRoomCreationFlow } = this.planner
    disarmRoomCreationFlow()
    this.steps = tutorials[name]()
    run('launchPlannerOnboarding', { eventKeys: this.steps[0]?.eventKeys ?? [] })
    this.show(0)
  }

  /** Goes to the next step that applies. */
  readonly recoverNextStep = (fromIndex = this.planner.plannerState.onboarding?.index): void => {
    // An introduction that ends asks for the next step even when no tutorial runs.
    if (fromIndex === undefined) return
    const next = fromIndex + 1
    const step = this.steps[next]
    if (!step) return this.stopOnboarding(false)
    const { plannerState: state, isSignedIn } = this.planner
    switch (step.condition) {
      case StepConditionEnum.LoggedIn:
        this.moveTo(next)
        if (!isSignedIn()) this.askToSignIn()
        break
      case StepConditionEnum.NotLoggedIn:
        if (isSignedIn())
          return this.moveTo(
            this.steps.findIndex(({ condition }, i) => i > next && condition === StepConditionEnum.LoggedIn),
          )
        this.moveTo(next)
        this.askToSignIn()
        break
      case StepConditionEnum.NotIn3D:
        if (state.viewMode === ViewingModes.View3D) this.recoverNextStep(next)
        else this.moveTo(next)
        break
      case StepConditionEnum.CanSave:
        if (state.record.canSave) this.moveTo(next)
        else this.recoverNextStep(next)
        break
      default:
        this.moveTo(next)
    }
  }

  /** Ends the tutorial. `stopped`: the user has left it early. */
  readonly stopOnboarding = (stopped = true): void => {
    const { plannerState: state, run, clearSkipRoomCreationForOnboarding, banner } = this.planner
    clearSkipRoomCreationForOnboarding()
    if (!state.onboarding) return
    state.set({ onboarding: null })
    run('stopPlannerOnboarding')
    banner(MessageHelper.showTutorialReminder(stopped))
  }

  private moveTo(index: number) {
    const eventKeys = this.steps[index]?.eventKeys
    if (eventKeys) this.planner.run('updateStepData', { eventKeys })
    this.show(index)
  }

  private show(index: number) {
    const step = this.steps[index]
    if (!step) return
    if (step.trackingKey) Analytics()?.track('show', { screen_name: screenName(index, step) })
    this.planner.plannerState.set({ onboarding: { index, step } })
  }

  private askToSignIn() {
    this.planner.goTo('onboardingAskToLogin')
  }
}

/** Name of a step in the statistics. */
export const screenName = (index: number, { trackingKey }: OnboardingStep): string =>
  `ftu_onboarding_${index}${trackingKey ? `_${trackingKey}` : ''}`

export const onboardingOf = keptWithPlanner(planner => new Onboarding(planner))
