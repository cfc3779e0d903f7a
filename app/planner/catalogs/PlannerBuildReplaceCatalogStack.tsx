/*
 * Builds the stack of catalog screens shared by building parts, materials and decoration. The
 * screens come from one table, and the params of the planner route are handed on to them, which is
 * how one component serves several routes. The stack starts at the category chooser unless the
 * navigation around it supplies a state. It brings its own portal host for what the screens draw
 * on top.
 */
import type { RouteProp } from '@react-navigation/core'

import { PortalHost } from '@/components/frames/Portal'
import type { StackScreens } from '@/navigation/FeatureScreens'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import { screensOf } from '@/navigation/screensOf'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { createStack } from '@/platform/stack'
import { screensOverPlanner } from '@/screens/catalog/catalogStackScreens'
import { SearchInputScreen } from '@/screens/search/SearchInputScreen'

import { bayPreparation } from './bayPreparation'

const { Navigator, Screen } = createStack<CatalogRoutes>()

/**
 * Later entries replace earlier ones of the same name, so the order of the spreads matters.
 */
const screens: StackScreens<CatalogRoutes> = {
  ...screensOverPlanner,
  ...bayPreparation,
  searchInputForBuildOrDecorate: { component: SearchInputScreen },
}

/**
 * The routes whose params this stack accepts; replaceItemForAddition arrives through a wrapper
 * that first works out the opening state.
 */
type ItemCatalogRoute = 'buildCatalog' | 'materialCatalog' | 'replaceItem' | 'replaceItemForAddition'
export type ItemCatalogProps = { route: RouteProp<PlannerRoutes, ItemCatalogRoute> }

/** Building parts, decoration or materials, for the plan or in place of what is selected there. */
export const PlannerBuildReplaceCatalogStack = ({ route: { params } }: ItemCatalogProps) => (
  <PortalHost>
    <Navigator id="PlannerBuildReplaceCatalogStackNavigator" initialRouteName="innerItemCategoryChooser">
      {screensOf(Screen, screens, params)}
    </Navigator>
  </PortalHost>
)
