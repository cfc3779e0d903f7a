/*
 * Registers the screens that can be reached from the profile and starts with the profile itself.
 * Entries open them by the names given here, so a renamed screen must be renamed wherever it is
 * navigated to.
 */
import type { ProfileRoutes } from '@/navigation/routes'
import { createStack } from '@/platform/stack'

import { ProfileScreen } from './ProfileScreen'
import { LatestNews } from '../versions/LatestNews'
import { ConfirmAccountDeletion } from './deletion/ConfirmAccountDeletion'
import { LicenseDetailScreen } from './licenses/LicenseDetailScreen'
import { LicensesScreen } from './licenses/LicensesScreen'
import { DisplayMode } from './settings/DisplayMode'
import { NotifsSettings } from './settings/NotifsSettings'
import { UnitSettings } from './settings/UnitSettings'

/**
 * ProfileRoutes also types the navigation that ProfileScreen receives, so a new screen needs its
 * entry there too.
 */
const { Navigator, Screen } = createStack<ProfileRoutes>()

/** The fifth tab: the user's profile with its screens. */
export function ProfileStack() {
  // The deletion only begins in this stack: its first screen goes on to completeAccountDeletion
  // through the container.
  return (
    <Navigator id="ProfileStackNavigator" initialRouteName="myAccount">
      <Screen name="myAccount" component={ProfileScreen} options={{ animation: 'none' }} />
      <Screen name="unitSettings" component={UnitSettings} />
      <Screen name="displayModeSettings" component={DisplayMode} />
      <Screen name="notifsSettings" component={NotifsSettings} />
      <Screen name="latestNews" component={LatestNews} />
      <Screen name="deleteAccount" component={ConfirmAccountDeletion} />
      <Screen name="licenses" component={LicensesScreen} />
      <Screen name="licenseDetail" component={LicenseDetailScreen} />
    </Navigator>
  )
}
