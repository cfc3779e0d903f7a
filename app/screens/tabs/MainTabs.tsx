/*
 * Puts the tab screens into a pager with swiping off and an empty tab bar, so pages change through
 * navigation and not by gesture. The second page is registered only while useTavio returns a
 * truthy value.
 */
import type { RouteProp } from '@react-navigation/native'

import { laterScreen } from '@/later'
import { createTabPager } from '@/navigation/createTabPager'
import type { MainRoutes, RootRoutes } from '@/navigation/routes'
import { useTavio } from '@/services/release/remoteConfig'

import { MainTabScreens } from './MainTabScreens'

/**
 * Made once at module level: created inside MainTabs, it would be a new component type at each
 * render and lose its state.
 */
const Community = laterScreen('tavio_community')

const { Navigator, Screen } = createTabPager<MainRoutes>()

/** The page of tabs, and the community's page beside it while that is switched on. */
export function MainTabs({ route }: { route: RouteProp<RootRoutes, 'mainTabsStack'> }) {
  const hasCommunity = useTavio()
  return (
    <Navigator
      id="MainAppNavigator"
      initialRouteName="main"
      tabBar={() => <></>}
      swipeEnabled={false}
      renderLazyPlaceholder={() => null}
    >
      <Screen name="main" component={MainTabScreens} initialParams={route.params as object} />
      {hasCommunity && <Screen name="tavio_community" component={Community} />}
    </Navigator>
  )
}
