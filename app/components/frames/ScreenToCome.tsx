import type { NavigationProp, ParamListBase } from '@react-navigation/core'

import { useIsConnected } from '@/services/reachability'
import { useAwaited } from '@/services/useAwaited'
import { useHasPassed } from '@/services/useHasPassed'

import { FullScreenLoaderActivity } from './FullScreenLoaderActivity'
import { NetworkError } from './NetworkError'

/** Most screens arrive before this time (ms). A sign that lights up only for a moment would be restless. */
const SIGN_AFTER_MS = 300

/** Stands in for a screen that a browser has yet to fetch. After a long wait it offers a way back, but may still come. */
export function ScreenToCome({ navigation }: { navigation: NavigationProp<ParamListBase> }) {
  const isLate = useHasPassed(SIGN_AFTER_MS)
  const { isOverdue } = useAwaited(true)
  if (useIsConnected() !== false && !isOverdue) return isLate && <FullScreenLoaderActivity />
  // A tab needs no back button: users leave it by the tab bar.
  const isTab = navigation.getState()?.type === 'tab'
  return <NetworkError close={isTab ? undefined : () => navigation.goBack()} />
}
