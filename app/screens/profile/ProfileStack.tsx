import type { ProfileRoutes } from '@/navigation/routes'
import { createStack } from '@/platform/stack'

import { ProfileScreen } from './ProfileScreen'
import { DisplayMode } from './settings/DisplayMode'
import { UnitSettings } from './settings/UnitSettings'

const { Navigator, Screen } = createStack<ProfileRoutes>()

/** The fifth tab: the user's own page, and what it leads to. */
export function ProfileStack() {
  return (
    <Navigator id="ProfileStackNavigator" initialRouteName="myAccount">
      <Screen name="myAccount" component={ProfileScreen} options={{ animation: 'none' }} />
      <Screen name="unitSettings" component={UnitSettings} />
      <Screen name="displayModeSettings" component={DisplayMode} />
    </Navigator>
  )
}
