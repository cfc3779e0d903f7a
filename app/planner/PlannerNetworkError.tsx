/*
 * Takes over the planner's stack once it is shown, and gives its button the `exit` of the
 * planner's services.
 */
import { useNavigation, type NavigationProp } from '@react-navigation/core'
import { useEffect } from 'react'

import { NetworkError } from '@/components'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { useLiveRef } from '@/services/useLiveRef'

/** Shown when the planner can't start without a connection. Its only button leads out. */
export function PlannerNetworkError() {
  const navigation = useLiveRef(useNavigation<NavigationProp<PlannerRoutes>>())
  const { exit } = usePlannerServices()
  useEffect(() => {
    const state = navigation.current.getState()
    // Going back must not lead to a planner screen that couldn't start, so only the `networkError`
    // route is kept. A stack with a single route needs no reset.
    if (state.routes.length > 1)
      navigation.current.reset({
        ...state,
        index: 0,
        routes: state.routes.filter(({ name }) => name === 'networkError'),
      })
  }, [navigation])
  return <NetworkError close={() => exit()} />
}
