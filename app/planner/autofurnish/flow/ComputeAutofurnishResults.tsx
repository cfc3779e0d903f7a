import { CommonActions, type NavigationProp, useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'

import { useObserved } from '@/models/useObserved'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'

import { AutofurnishLoader } from '../../workspace/AutofurnishLoader'
import { furnishingOf } from '../FurnishingRun'
import { trackFurnishing } from '../trackFurnishing'
import type { FlowRoutes } from './flowRoutes'

/** Waits for the first proposal, which closes the flow, or for the news that there is none. */
export function ComputeAutofurnishResults() {
  const navigation = useNavigation<NavigationProp<FlowRoutes & PlannerRoutes>>()
  const planner = usePlannerServices()
  const run = furnishingOf(planner)
  const hasFailed = useObserved(() => run.hasFailed)

  useEffect(() => {
    if (planner.isInit()) return run.launch()
    // The planner's page isn't ready: the run starts as soon as it is.
    planner.plannerTemp.autoFurnish.launchAtStart = true
    navigation.navigate('planner')
  }, [planner, run, navigation])

  useEffect(() => {
    if (!hasFailed) return
    // Back leads to the choice of pictures as it was, and not to this screen, where nothing would come any more.
    navigation.dispatch(({ routes, ...state }) => {
      const choice = routes.find(({ name }) => name === 'mediasSelector') ?? { name: 'mediasSelector' }
      const result = { name: 'autofurnishNoResult', params: { failure: run.failure } }
      return CommonActions.reset({ ...state, index: 1, routes: [choice, result] })
    })
    run.end(false)
    planner.setMode('prepareAutofurnish')
    trackFurnishing('navigation', 'no_result')
  }, [hasFailed, navigation, run, planner])

  return <AutofurnishLoader />
}
