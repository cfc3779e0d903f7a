/*
 * Builds the profile's entries with their translated names, icons and actions. They are made anew
 * at each render, so the descriptions of the unit and theme rows show the current values. Screens
 * in the profile's own stack open through the navigation that is passed in, others through the
 * app's container. Some entries leave the app's screens altogether, such as the one for the
 * system's settings.
 */
import type { NavigationProp } from '@react-navigation/native'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { type TextKey, translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import { container, type ProfileRoutes } from '@/navigation/routes'
import { links } from '@/platform/links'
import { trackAction } from '@/services/analytics/Analytics'
import { openRvlFAQ, openRvlSupport } from '@/services/helpCentre'
import { checkInternetConnection } from '@/services/reachability'
import { ErrorColor, useTheme } from '@/theme'

import type { Entry } from './List'

/** The entries of the profile's three lists. */
export function useProfileLists(
  navigation: NavigationProp<ProfileRoutes>,
): Record<'settings' | 'help' | 'account', Entry[]> {
  const userStore = useUserStore()
  // Picks the description of the unit row, where false stands for imperial.
  const isMetric = useObserved(() => userStore.isMetric)
  const { themeMode } = useTheme()
  // Hooks must run during render, so the function is made here and only called when the entry is
  // pressed.
  const openPlannerTutorial = usePlannerTutorial()
  // Fills in what the entries share and translates the name. The optional fields are spread last,
  // so a value in them would win over the ones before; the entries below use them for a
  // description or an icon colour.
  const entry = (
    name: TextKey,
    icon: Entry['icon'],
    testID: string,
    onPress: () => void,
    more: Partial<Entry> = {},
  ): Entry => ({ name: translate(name), icon, testID, onPress, ...more })

  return {
    settings: [
      entry('myAccount.appSettings.unit', 'measure', 'unitSettingItem', () => navigation.navigate('unitSettings'), {
        description: translate(isMetric ? 'myAccount.appSettings.metric' : 'myAccount.appSettings.imperial'),
      }),
      entry(
        'myAccount.appSettings.theme',
        'darkMode',
        'appearanceSettingItem',
        () => navigation.navigate('displayModeSettings'),
        { description: translate(`myAccount.appSettings.${themeMode}`) },
      ),
      entry('myAccount.appSettings.notifs', 'notification', 'notifSettingItem', () =>
        navigation.navigate('notifsSettings'),
      ),
      entry('myAccount.appSettings.settings', 'parameter', 'moreSettingItem', () => void links.openSettings()),
      entry('myAccount.latestNews.title', 'new', 'latestNewsItem', () => {
        // Recorded at the press, before the screen opens.
        trackAction('application_profile_page', 'latest_news')
        navigation.navigate('latestNews')
      }),
      entry('myAccount.appSettings.licenses', 'openSource', 'openSourceLicensesItem', () =>
        navigation.navigate('licenses'),
      ),
    ],
    help: [
      entry('myAccount.help.faq', 'help', 'faqItem', openRvlFAQ),
      entry('myAccount.help.plannerTutorial', 'tutorial', 'plannerTutoItem', () => void openPlannerTutorial()),
      entry('myAccount.help.contact', 'helpCenter', 'rvlSupportItem', openRvlSupport),
    ],
    account: [
      entry('myAccount.privacy.manageCookies', 'cookies', 'privacyItem', () => container.navigate('privacyDetails')),
      entry('myAccount.delete.category', 'delete', 'deleteAccountItem', () => navigation.navigate('deleteAccount'), {
        iconColor: ErrorColor,
      }),
    ],
  }
}

/**
 * Returns the function that opens the tutorial, split in two because useNotif has to be called
 * during render while the connection is checked at the press.
 */
function usePlannerTutorial() {
  const notif = useNotif()
  return async () => {
    // Anything but true counts as offline. The user then sees a message and the planner stays
    // closed.
    if ((await checkInternetConnection()) !== true) return notif(MessageHelper.noNetworkError())
    // Goes through the container, as the planner is not one of the profile's routes. It starts at
    // the choice of a room, in edit mode and with the onboarding on.
    container.navigate('plannerContext', {
      initialRouteName: 'projectRoomSelector',
      mode: 'edit',
      launchOnboarding: true,
    })
  }
}
