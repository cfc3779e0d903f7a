import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs'
import type { RouteProp } from '@react-navigation/native'

import type { MainRoutes, RootRoutes } from '@/navigation/routes'

import { MainTabScreens } from './MainTabScreens'

const { Navigator, Screen } = createMaterialTopTabNavigator<MainRoutes, 'MainAppNavigator'>()

/** The page of tabs, and the community's page beside it while that is switched on. */
export function MainTabs({ route }: { route: RouteProp<RootRoutes, 'mainTabsStack'> }) {
  return (
    <Navigator
      id="MainAppNavigator"
      initialRouteName="main"
      tabBar={() => null}
      screenOptions={{ swipeEnabled: false }}
    >
      <Screen name="main" component={MainTabScreens} initialParams={route.params as object} />
    </Navigator>
  )
}
