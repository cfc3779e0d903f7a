import { type ComponentType, lazy, useCallback, useEffect, useState } from 'react'

import { ROOT_FIRST_TIME_LAUNCH_KEY } from '@/models/storageKeys'
import { useSessionExpiry } from '@/models/useSessionExpiry'
import type { RootRoutes, TabName } from '@/navigation/routes'
import { splash } from '@/platform/splash'
import { createStack } from '@/platform/stack'
import { OnBoardingContainer } from '@/screens/onboarding/OnBoardingContainer'
import { MainTabs } from '@/screens/tabs/MainTabs'
import { Logger } from '@/services/Logger'
import { loadString } from '@/services/storage'

const { Navigator, Screen } = createStack<RootRoutes>()

/** Everything behind the first tab comes in one piece: apart, what the screens share would load at the start. */
const later = () => import('./laterScreens')
const screen = (name: keyof Awaited<ReturnType<typeof later>>) => lazy(async () => ({ default: (await later())[name] as ComponentType<object> }))
const NotFoundScreen = screen('NotFoundScreen')

/** The frame of every screen: the onboarding on the very first launch, then the tabs, with all other screens above them. */
export function RootNavigator() {
  useSessionExpiry()
  const isFirstLaunch = useFirstLaunch()
  const [initialTab, setInitialTab] = useState<TabName>()
  const goToTabName = useCallback((tab: TabName) => setInitialTab(tab), [])
  if (isFirstLaunch === undefined) return null
  return (
    <Navigator id="MainFullscreenNavigator">
      {isFirstLaunch && !initialTab && <Screen name="onBoardingContainer" component={OnBoardingContainer} initialParams={{ goToTabName }} />}
      <Screen name="mainTabsStack" component={MainTabs} options={{ animationTypeForReplace: 'push' }} initialParams={initialTab && { initialTab }} />
      <Screen name="linkNotFound" component={NotFoundScreen} options={{ presentation: 'fullScreenModal' }} />
    </Navigator>
  )
}

function useFirstLaunch(): boolean | undefined {
  const [isFirst, setFirst] = useState<boolean>()
  useEffect(() => {
    loadString(ROOT_FIRST_TIME_LAUNCH_KEY)
      .then(value => value === null || value === '1')
      // Who can't be asked has seen it before, more likely than not.
      .catch(error => {
        Logger.captureException('RootNavigator.firstTimeLaunch', error)
        return false
      })
      .then(setFirst)
  }, [])
  useEffect(() => {
    if (isFirst !== undefined) splash.hide()
  }, [isFirst])
  return isFirst
}
