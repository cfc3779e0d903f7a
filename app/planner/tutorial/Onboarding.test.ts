/*
 * Runs the tutorial against a real planner state and small recording services, and checks which
 * step is shown and what the page, the router and the banners are told. Each test opens its own
 * tutorial, plays messages from the page or calls the tutorial directly, and then reads the
 * records. What a device remembers about the offer outlives a single tutorial, so the order within
 * the last test matters.
 */
import { observable, runInAction } from 'mobx'
import { beforeAll, expect, test } from 'vitest'

import type { BannerMessage } from '@/components/banners/MessageHelper'
import { setI18nConfig } from '@/i18n/translate'
import type { OnboardingStep } from '@/plannerHost/OnboardingStep'
import type { PlannerServices } from '@/plannerHost/PlannerServices'
import { PlannerState } from '@/plannerHost/PlannerState'
import type { PlannerInputs } from '@/plannerHost/plannerInputs'
import { ViewingModes } from '@/services/planner/vocabulary'

import { Onboarding } from './Onboarding'
import { tutorials } from './tutorials'

// Banner titles are compared as English text, so the translations have to be set up first.
beforeAll(setI18nConfig)

/**
 * Not every step has a tracking key; the others go by the control they point at.
 */
const nameOf = ({ trackingKey, selectorKey }: OnboardingStep) => trackingKey ?? selectorKey
/**
 * Places are looked up by name, so the tests survive new steps elsewhere in the list. An unknown
 * name gives -1.
 */
const placeOf = (name: string) => tutorials.onboarding().findIndex(step => nameOf(step) === name)

function openTutorial(inputs: PlannerInputs = {}) {
  const user = observable({ isSignedIn: false })
  // Holds one listener for each name, so a second one for the same name would replace the first.
  const listeners = new Map<string, (data: unknown) => void>()
  const commands: unknown[][] = []
  const routes: string[] = []
  const banners: (string | undefined)[] = []
  /** Whether a new room leads to its doors and windows. */
  const room = { hasSteps: false }
  const listen = (name: string, listener: (data: unknown) => void) => {
    listeners.set(name, listener)
    return () => listeners.delete(name)
  }
  const plannerState = new PlannerState({ mode: 'edit' })
  // The cast hides services that are absent here, so a newly used one fails when the test runs and
  // not when it is compiled.
  const onboarding = new Onboarding({
    plannerState,
    plannerInputs: inputs,
    run: (...command: unknown[]) => void commands.push(command),
    addMessageListener: listen,
    addLifecycleListener: (listener: (data: unknown) => void) => listen('lifecycle', listener),
    // Read from an observable, so the tutorial can notice a sign-in that happens while a step is
    // open.
    isSignedIn: () => user.isSignedIn,
    banner: ({ title }: BannerMessage) => void banners.push(title),
    goTo: (route: string) => void routes.push(route),
    disarmRoomCreationFlow: () => (room.hasSteps = false),
    clearSkipRoomCreationForOnboarding: () => (room.hasSteps = true),
  } as unknown as PlannerServices)
  onboarding.follow()
  return {
    onboarding,
    plannerState,
    commands,
    routes,
    banners,
    room,
    shown: () => plannerState.onboarding && nameOf(plannerState.onboarding.step),
    signIn: () => runInAction(() => (user.isSignedIn = true)),
    // A message nobody listens to is dropped silently, so a missing listener shows only in the
    // expectations that follow.
    pageSays: (name: string, data: unknown) => listeners.get(name)?.(data),
  }
}

test('the page moves the tutorial on, and learns anew what it waits for when it had to start again', () => {
  const { onboarding, commands, shown, pageSays, banners, room } = openTutorial()
  // Before a tutorial is launched there is no step to go on from, and this must not open one.
  onboarding.recoverNextStep()
  expect(shown()).toBeNull()
  onboarding.launchOnboarding('onboarding')
  pageSays('PlannerOnboarding', { type: 'nextStep' })
  expect(shown()).toBe('move_wall')
  // The page has started again and lost what it was waiting for. It gets the keys of the current
  // step, 'DragWall', not those of the first.
  pageSays('lifecycle', 'ready')
  expect(commands).toEqual([
    ['launchPlannerOnboarding', { eventKeys: ['Wall selected'] }],
    ['updateStepData', { eventKeys: ['DragWall'] }],
    ['launchPlannerOnboarding', { eventKeys: ['DragWall'] }],
  ])
  // The wall that was to be moved is deleted, so another one has to be drawn first.
  pageSays('selection', { type: 'onSelectionCleared' })
  pageSays('selection', { type: 'onSelectionCleared' })
  expect([shown(), commands.at(-1)]).toEqual(['select_wall', ['updateStepData', { eventKeys: ['Wall selected'] }]])
  expect(room.hasSteps, 'steps of a new room during the tutorial').toBe(false)
  onboarding.stopOnboarding()
  expect(room.hasSteps, 'steps of a new room after it').toBe(true)
  // Stopping twice must not show a second banner.
  onboarding.stopOnboarding()
  expect(banners).toEqual(['Stopped tutorial'])
  expect(commands.at(-1)).toEqual(['stopPlannerOnboarding'])
})

test('steps that do not apply are left out', () => {
  const { onboarding, plannerState, shown } = openTutorial()
  onboarding.launchOnboarding('onboarding')
  // The argument is the place of the step to go on from, so the first step that applies after it
  // is shown. The same place is used three times while the planner's state changes.
  const moved = placeOf('move_product')
  onboarding.recoverNextStep(moved)
  expect(shown()).toBe('3D_view')
  // The plan is already seen in 3D, so that step is skipped, and there are changes to save.
  plannerState.set({ viewMode: ViewingModes.View3D, hasChanges: true })
  onboarding.recoverNextStep(moved)
  expect(shown()).toBe('save')
  plannerState.set({ hasChanges: false })
  onboarding.recoverNextStep(moved)
  expect(shown()).toBe('final_step')
})

test('users without an account are asked to sign in, and then shown what it is good for', () => {
  const { onboarding, shown, routes, banners, signIn } = openTutorial()
  onboarding.launchOnboarding('onboarding')
  const last = placeOf('final_step')
  onboarding.recoverNextStep(last)
  // The route is pushed once, along with the step. The last check of this test makes sure that it
  // isn't pushed again.
  expect([shown(), routes]).toEqual(['sign_up', ['onboardingAskToLogin']])
  // Signing in is enough to move on; no call to the tutorial is needed.
  signIn()
  expect(shown()).toBe('level')
  onboarding.recoverNextStep(last)
  expect(shown()).toBe('level')
  // Without an argument it goes on from the step that is shown. The second call passes the end,
  // which closes the tutorial and shows the banner.
  onboarding.recoverNextStep()
  onboarding.recoverNextStep()
  expect([shown(), routes, banners]).toEqual([null, ['onboardingAskToLogin'], ['Finished tutorial']])
})

test('a tutorial that was asked for starts once; any other is offered once on a device', async () => {
  const asked = openTutorial({ showOnboarding: true })
  // `begin` is awaited first, so the step is read after the start. False means that there is
  // nothing left to offer.
  expect([await asked.onboarding.begin(), asked.shown()]).toEqual([false, 'select_wall'])
  asked.onboarding.stopOnboarding()
  // The inputs still ask for the tutorial, but having been started once it stays closed.
  await asked.onboarding.begin()
  expect(asked.shown()).toBeNull()

  const traced = openTutorial({ floorPlanPath: 'plan.png' })
  expect(await traced.onboarding.begin()).toBe(false)
  expect(traced.room.hasSteps, 'steps of the first room in a floor plan').toBe(true)
  // Only a floor plan that was read successfully starts its tutorial; after an error nothing
  // opens.
  traced.pageSays('UploadFloorPlan', { error: 'broken' })
  expect(traced.shown()).toBeNull()
  traced.pageSays('UploadFloorPlan', { success: true })
  expect(traced.commands).toEqual([['launchPlannerOnboarding', { eventKeys: [] }]])

  // The two tutorials above didn't use up the offer, so this one still gets it. Until it is
  // answered, a new room has no steps.
  const first = openTutorial()
  expect([await first.onboarding.begin(), first.room.hasSteps]).toEqual([true, false])
  first.onboarding.askForOnboarding()
  expect(first.routes).toEqual(['onboardingAskToStart'])
  expect(first.room.hasSteps, 'steps of a new room after “Maybe later”').toBe(true)
  // A fresh tutorial with fresh services still gets no offer, so the memory of it lies outside
  // both.
  expect(await openTutorial().onboarding.begin()).toBe(false)
})
