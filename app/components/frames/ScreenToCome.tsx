import type { NavigationProp, ParamListBase } from '@react-navigation/core'

import { useIsConnected } from '@/services/reachability'

import { NetworkError } from './NetworkError'

/** Stands in for a screen that a browser has yet to fetch. */
export function ScreenToCome({ navigation }: { navigation: NavigationProp<ParamListBase> }) {
  if (useIsConnected() !== false) return null
  // A tab needs no back button: users leave it by the tab bar.
  const isTab = navigation.getState()?.type === 'tab'
  return <NetworkError close={isTab ? undefined : () => navigation.goBack()} />
}
