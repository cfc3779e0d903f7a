/*
 * Builds one choice of filters from the route's parameters and shares it, together with a way to
 * close the sheet, through a context with the three pages of a nested navigator. The pages read
 * and change this common state, so what was picked on a page with all values is there when the
 * panel shows again. The state lives as long as this screen: leaving it without applying drops the
 * changes.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/native'
import { View } from 'react-native'

import { NimoBottomSheet } from '@/components'
import { TrackedNavigationController } from '@/navigation/TrackedNavigationController'
import type { RootRoutes } from '@/navigation/routes'
import { device } from '@/platform/device'
import { createStack } from '@/platform/stack'
import { GlobalStyles, useThemedColors } from '@/theme'

import { DiscoverFiltersPanel } from './DiscoverFiltersPanel'
import { ShowAllBrands, ShowAllStyles } from './FilterShowAll'
import type { FilterRoutes } from './filterRoutes'
import { FilterChoiceProvider, useFilterChoice } from './useFilterChoice'

/**
 * Made once, outside of the component: a navigator created during a render would be a new
 * component type each time, and its pages would lose their state.
 */
const { Navigator, Screen } = createStack<FilterRoutes>()

type Props = { navigation: NavigationProp<RootRoutes>; route: RouteProp<RootRoutes, 'discoverFilters'> }

/** The filters of the feed, in a sheet over it. */
export function DiscoverFiltersScreen({ navigation, route }: Props) {
  const colors = useThemedColors()
  // Goes back in the navigator that holds this screen, so the whole sheet closes, whichever of the
  // inner pages is open.
  const close = () => navigation.goBack()
  return (
    <NimoBottomSheet close={close} colors={colors} hasHorizontalPadding={false}>
      <View
        style={[
          GlobalStyles.full,
          !device.isTablet && { borderLeftWidth: 1, borderRightWidth: 1, borderColor: colors.grey100 },
        ]}
      >
        <FilterChoiceProvider value={{ ...useFilterChoice(route.params), close }}>
          <TrackedNavigationController independent>
            <Navigator id="FilterPanelNavigator">
              <Screen name="filters" component={DiscoverFiltersPanel} />
              <Screen name="filterShowAllStyles" component={ShowAllStyles} />
              <Screen name="filterShowAllBrands" component={ShowAllBrands} />
            </Navigator>
          </TrackedNavigationController>
        </FilterChoiceProvider>
      </View>
    </NimoBottomSheet>
  )
}
