/*
 * Builds the bottom tabs from one table and mounts the checkers beside them after a delay. When it
 * is first mounted, it also clears away other routes of the parent navigator if one of them is in
 * front.
 */
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs'
import type { NavigationProp, RouteProp } from '@react-navigation/native'
import { useEffect } from 'react'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import type { IconName } from '@/components'
import { type TextKey, translate } from '@/i18n/translate'
import { Checkers } from '@/later'
import type { MainRoutes, TabName, TabRoutes } from '@/navigation/routes'
import { Covered } from '@/platform/Covered'
import { tabBarPlace, tabBarPosition } from '@/platform/tabBar'
import { useHasPassed } from '@/services/useHasPassed'
import { MainColor, Style, useThemedColors } from '@/theme'

import { tabBarIconFC } from './tabBarIcon'
import { tabScreens } from './tabScreens'

/**
 * Created once for the module. A navigator created while drawing would be a new component type
 * each time, and its tabs would lose their state.
 */
const { Navigator, Screen } = createBottomTabNavigator<TabRoutes, 'MainTabScreensNavigator'>()

/**
 * The order here is the order in the bar. Each name also selects the component in tabScreens, and
 * titles are only keys, translated when the tabs are drawn.
 */
const tabs: { name: TabName; title: TextKey; icon: IconName; id: string }[] = [
  { name: 'Inspiration', title: 'inspirationHome.header', icon: 'inspiration', id: 'tabInspi' },
  { name: 'Products', title: 'catalog.title', icon: 'catalog', id: 'tabCatalog' },
  { name: 'Projects', title: 'projectScreen.title', icon: 'iconLogo', id: 'tabProject' },
  { name: 'Collections', title: 'catalog.collections', icon: 'favorite', id: 'tabCollection' },
  { name: 'Profile', title: 'myAccount.title', icon: 'avatar', id: 'tabProfile' },
]

/** The checkers start after this time (ms), so that the first tab comes before them and their screens. */
const CHECKERS_AFTER_MS = 2000

/** Height of the bar: a glyph, the line below it and the space above. */
const BAR_HEIGHT = 62

type Props = { navigation: NavigationProp<MainRoutes>; route: RouteProp<MainRoutes, 'main'> }

export function MainTabScreens({ navigation, route }: Props) {
  const colors = useThemedColors()
  const { bottom } = useSafeAreaInsets()
  // The route may have no parameters, hence the empty object. The navigator reads its initial
  // route only when it mounts, so a later change of initialTab does not switch tabs.
  const { initialTab = 'Inspiration' } = (route.params ?? {}) as { initialTab?: TabName }

  // If the community's page is in front at the start, the tabs are brought to the front, as they are the way into the
  // app.
  useEffect(() => {
    // With the tabs at index 0 and another page in front at index 1, the reset leaves the tabs
    // alone at index 0. The route object is reused with its key, so this screen is not mounted
    // anew.
    const state = navigation.getState()
    const routes = state.routes.filter(({ name }) => name === route.name)
    if (state.index > 0) navigation.reset({ ...state, index: 0, routes })
    // eslint-disable-next-line react-hooks/exhaustive-deps -- later the user has opened that page
  }, [])

  // Until this turns true, Checkers is not mounted, so its effects do not run either.
  const isSettled = useHasPassed(CHECKERS_AFTER_MS)

  // The bar's height includes the bottom inset: 62 and an inset of 34 make 96. An explicit height
  // replaces the navigator's own, which would have counted the inset. tabBarPlace is spread last,
  // so its values win over those above it.
  return (
    <>
      <Navigator
        id="MainTabScreensNavigator"
        initialRouteName={initialTab}
        backBehavior="none"
        screenLayout={props => <Covered {...props} />}
        screenOptions={{
          headerShown: false,
          animation: 'none',
          tabBarPosition,
          tabBarShowLabel: false,
          tabBarActiveTintColor: MainColor,
          tabBarInactiveTintColor: colors.text,
          tabBarStyle: {
            height: BAR_HEIGHT + bottom,
            paddingTop: Style.spacing.small.x6,
            paddingHorizontal: Style.spacing.medium.x12,
            backgroundColor: colors.paper,
            borderTopWidth: 1,
            borderTopColor: colors.border,
            ...tabBarPlace(bottom),
          },
        }}
      >
        {tabs.map(({ name, title, icon, id }) => (
          <Screen
            key={name}
            name={name}
            component={tabScreens[name]}
            options={{
              tabBarIcon: tabBarIconFC(icon),
              tabBarButtonTestID: id,
              tabBarAccessibilityLabel: translate(title),
            }}
          />
        ))}
      </Navigator>
      {isSettled && <Checkers />}
    </>
  )
}
