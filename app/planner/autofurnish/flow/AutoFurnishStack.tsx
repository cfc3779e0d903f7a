/*
 * Hosts the furnishing flow as a stack of its own over the plan. The first screen follows from the
 * room type, the chosen pictures and whether the onboarding was seen; until that is known a loader
 * shows. On leaving, the run is given up unless it has a proposal or is still to start.
 */
import { useEffect, useState } from 'react'
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'

import { FullScreenLoaderActivity } from '@/components'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { createStack } from '@/platform/stack'

import { useOnLeave } from '../../panels/useOnLeave'
import { furnishingOf } from '../FurnishingRun'
import { AutofurnishNoResult } from './AutofurnishNoResult'
import { AutofurnishUnavailable } from './AutofurnishUnavailable'
import { ComputeAutofurnishResults } from './ComputeAutofurnishResults'
import { OnBoardingAutoFurnish } from './OnBoardingAutoFurnish'
import { firstScreen, firstScreenOnDevice } from './firstScreen'
import type { FlowRoutes } from './flowRoutes'
import { MediasSelector } from '../pictures/MediasSelector'

const { Navigator, Screen } = createStack<FlowRoutes>()

/** The screens over the plan on which the user chooses pictures and waits for the first proposal. */
export function AutoFurnishStack({ route: { params } }: { route: { params?: { roomType?: number } } }) {
  const planner = usePlannerServices()
  const [first, setFirst] = useState(() => firstScreen(planner, params?.roomType))
  // Runs when firstScreen gave no answer. The Navigator must wait for it, since initialRouteName
  // counts only when the navigator is first built.
  useEffect(() => {
    if (!first) void firstScreenOnDevice().then(setFirst)
  }, [first])
  // Closing the screens by Back must cancel too, or the plan would be left without controls.
  useOnLeave(() => {
    const run = furnishingOf(planner)
    // Two ways out must not cancel: the first proposal closes the flow by itself, and with
    // launchAtStart the flow makes way for the plan before the run has begun. A failed run has no
    // proposals, so leaving then goes back to editing.
    if (!run.proposals.length && !planner.plannerTemp.autoFurnish.launchAtStart) run.giveUp()
  })

  if (!first) return <FullScreenLoaderActivity />
  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <Navigator id="AutoFurnishStackNavigator" initialRouteName={first}>
        <Screen name="unavailableYet" component={AutofurnishUnavailable} />
        <Screen name="onBoardingAutoFurnish" component={OnBoardingAutoFurnish} />
        <Screen name="mediasSelector" component={MediasSelector} />
        <Screen name="computeResults" component={ComputeAutofurnishResults} />
        <Screen name="autofurnishNoResult" component={AutofurnishNoResult} />
      </Navigator>
    </SafeAreaProvider>
  )
}
