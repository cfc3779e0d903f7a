import type { NavigationProp, ParamListBase } from '@react-navigation/core'

import { useIsConnected } from '@/services/reachability'

import { NetworkError } from './NetworkError'

/** Stands in for a screen that a browser has yet to fetch. */
export function ScreenToCome({ navigation }: { navigation: NavigationProp<ParamListBase> }) {
  if (useIsConnected() !== false) return null
  // The tabs are left by their bar.
  const isTab = navigation.getState()?.type === 'tab'
  return <NetworkError close={isTab ? undefined : () => navigation.goBack()} />
}
