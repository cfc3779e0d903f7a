import { useNavigation, type NavigationProp } from '@react-navigation/core'
import { useEffect } from 'react'

import { NetworkError } from '@/components'
import { useLiveRef } from '@/services/useLiveRef'

import { usePlannerServices } from './plannerContext'
import type { PlannerRoutes } from './plannerRoutes'

/** The planner can't start without a connection. Nothing is left below: the only way is out. */
export function PlannerNetworkError() {
  const navigation = useLiveRef(useNavigation<NavigationProp<PlannerRoutes>>())
  const { exit } = usePlannerServices()
  useEffect(() => {
    const { routes } = navigation.current.getState()
    if (routes.length > 1) navigation.current.reset({ index: 0, routes: [{ name: 'networkError' }] })
  }, [navigation])
  return <NetworkError close={() => exit()} />
}
