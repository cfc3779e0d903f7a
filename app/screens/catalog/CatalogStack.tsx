import type { StackScreens } from '@/navigation/FeatureScreens'
import type { CatalogEntry, CatalogRoutes } from '@/navigation/catalogRoutes'
import { screensOf } from '@/navigation/screensOf'
import { createStack } from '@/platform/stack'

import { CatalogTabViewContainer } from './CatalogTabViewContainer'
import { PlannerCatalog } from './PlannerCatalog'
import { screensInTab, screensOverPlanner } from './catalogStackScreens'

const { Navigator, Screen } = createStack<CatalogRoutes>()

interface Props {
  /** Set by the planner, which says what the catalog is opened for. The tab sets none. */
  route: { params?: object }
  /** Screens that only the planner has. */
  more?: StackScreens<CatalogRoutes>
}

/** The catalog: the second tab, and a way to add things to the open plan. */
export function CatalogStack({ route, more }: Props) {
  const {
    plannerMode = false,
    productType,
    isReplace,
    closeTag,
    showAutoFurnish,
  } = (route.params ?? {}) as CatalogEntry
  const entry: CatalogEntry = { plannerMode, productType, isReplace, closeTag, showAutoFurnish }
  return (
    <Navigator id="CatalogStackNavigator" initialRouteName={plannerMode ? 'plannerCatalog' : 'catalogContainer'}>
      {plannerMode ? (
        <Screen name="plannerCatalog" component={PlannerCatalog} initialParams={entry} />
      ) : (
        <Screen name="catalogContainer" component={CatalogTabViewContainer} />
      )}
      {screensOf(Screen, { ...(plannerMode ? screensOverPlanner : screensInTab), ...more }, entry)}
    </Navigator>
  )
}
