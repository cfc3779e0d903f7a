/*
 * Draws the one stack that holds the onboarding, the tabs and the screens above them. `App` draws
 * it only once the start-up is done, so its first effect is the moment to take the splash screen
 * away. On a first launch the onboarding comes first and receives `goToTabName`; calling that sets
 * `initialTab`, which removes the onboarding and hands the chosen tab to the tabs.
 */
import { type ComponentType, useCallback, useEffect, useState } from 'react'

import { useSessionExpiry } from '@/account/useSessionExpiry'
import { presentation, type UpperRoute } from '@/navigation/presentation'
import type { RootRoutes, TabName } from '@/navigation/routes'
import { splash } from '@/platform/splash'
import { createStack } from '@/platform/stack'
import { OnBoardingContainer } from '@/screens/onboarding/OnBoardingContainer'
import { MainTabs } from '@/screens/tabs/MainTabs'

import { laterScreen } from './later'

/**
 * Made once for the module: a stack created while drawing would be a new component type each time,
 * and React would mount all screens anew.
 */
const { Navigator, Screen } = createStack<RootRoutes>()

const upperScreen = <Name extends UpperRoute>(name: Name, component: ComponentType<never>) => (
  <Screen key={name} name={name} component={component} {...presentation[name]} />
)
/**
 * The keys of `presentation` decide which screens exist here, so a new entry there registers its
 * screen too. The elements are made once, on import, and shared by every drawing.
 */
const upperScreens = (Object.keys(presentation) as UpperRoute[]).map(name => upperScreen(name, laterScreen(name)))

/**
 * The frame of every screen: the onboarding on the very first launch, then the tabs, with all other screens above them.
 */
export function RootNavigator({ isFirstLaunch }: { isFirstLaunch: boolean }) {
  useSessionExpiry()
  useEffect(() => splash.hide(), [])
  // Stays undefined until the onboarding chooses a tab. On later launches nothing here sets it,
  // and the tabs get no initial parameters.
  const [initialTab, setInitialTab] = useState<TabName>()
  const goToTabName = useCallback((tab: TabName) => setInitialTab(tab), [])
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
