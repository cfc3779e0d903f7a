import { type ComponentType, useCallback, useEffect, useState } from 'react'

import { useSessionExpiry } from '@/account/useSessionExpiry'
import { ROOT_FIRST_TIME_LAUNCH_KEY } from '@/models/storageKeys'
import { presentation, type UpperRoute } from '@/navigation/presentation'
import type { RootRoutes, TabName } from '@/navigation/routes'
import { splash } from '@/platform/splash'
import { createStack } from '@/platform/stack'
import { OnBoardingContainer } from '@/screens/onboarding/OnBoardingContainer'
import { MainTabs } from '@/screens/tabs/MainTabs'
import { Logger } from '@/services/Logger'
import { loadString } from '@/services/storage'

import { laterScreen } from './later'

const { Navigator, Screen } = createStack<RootRoutes>()

const upperScreen = <Name extends UpperRoute>(name: Name, component: ComponentType<never>) => (
  <Screen key={name} name={name} component={component} {...presentation[name]} />
)
const upperScreens = (Object.keys(presentation) as UpperRoute[]).map(name => upperScreen(name, laterScreen(name)))

/**
 * The frame of every screen: the onboarding on the very first launch, then the tabs, with all other screens above them.
 */
export function RootNavigator() {
  useSessionExpiry()
  const isFirstLaunch = useFirstLaunch()
  const [initialTab, setInitialTab] = useState<TabName>()
  const goToTabName = useCallback((tab: TabName) => setInitialTab(tab), [])
  if (isFirstLaunch === undefined) return null
  return (
    <Navigator id="MainFullscreenNavigator">
      {isFirstLaunch && !initialTab && (
        <Screen name="onBoardingContainer" component={OnBoardingContainer} initialParams={{ goToTabName }} />
      )}
      <Screen
        name="mainTabsStack"
        component={MainTabs}
        options={{ animationTypeForReplace: 'push' }}
        initialParams={initialTab && { initialTab }}
      />
      {upperScreens}
    </Navigator>
  )
}

function useFirstLaunch(): boolean | undefined {
  const [isFirst, setFirst] = useState<boolean>()
  useEffect(() => {
    loadString(ROOT_FIRST_TIME_LAUNCH_KEY)
      .then(value => value === null || value === '1')
      // When the answer can't be read, this is hardly the first launch: most launches aren't.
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
