import type { FeatureScreens, StackScreens } from '@/navigation/FeatureScreens'
import type { CatalogEntry, CatalogRoutes } from '@/navigation/catalogRoutes'
import { presentation } from '@/navigation/presentation'
import { screensOf } from '@/navigation/screensOf'
import { createStack } from '@/platform/stack'
import { collectionsScreens } from '@/screens/collections/collectionsScreens'
import { detectionScreens } from '@/screens/detection/detectionScreens'
import { mediaScreens } from '@/screens/media/mediaScreens'
import { productScreens } from '@/screens/product/productScreens'
import { searchScreens } from '@/screens/search/searchScreens'

import { BrandContainer } from './BrandContainer'
import { CatalogSelectorModal } from './CatalogSelectorModal'
import { CatalogTabViewContainer } from './CatalogTabViewContainer'
import { CategoryChooser } from './CategoryChooser'
import { FamilyContainer } from './FamilyContainer'
import { PlannerCatalog } from './PlannerCatalog'
import { UserProductsListScreen } from './UserProductsListScreen'

const { Navigator, Screen } = createStack<CatalogRoutes>()

const ownScreens: StackScreens<CatalogRoutes> = {
  catalogSelector: { component: CatalogSelectorModal },
  innerItemCategoryChooser: { component: CategoryChooser },
  familyContainer: { component: FamilyContainer },
  brandContainer: { component: BrandContainer },
  userProductsList: { component: UserProductsListScreen },
}
const others: FeatureScreens[] = [searchScreens, productScreens, collectionsScreens, mediaScreens, detectionScreens]
const allScreens = others.reduce((screens, { catalog }) => ({ ...screens, ...catalog }), ownScreens)
const isAlsoInApp = (name: string): name is keyof typeof presentation => name in presentation

/** Over the planner the catalog is a tree of its own: it can't reach what its tab opens above the tabs. */
const screensInTab: StackScreens<CatalogRoutes> = Object.fromEntries(
  Object.entries(allScreens).filter(([name]) => !isAlsoInApp(name)),
)
const screensOverPlanner: StackScreens<CatalogRoutes> = Object.fromEntries(
  Object.entries(allScreens).map(([name, screen]) => [
    name,
    { ...(isAlsoInApp(name) && presentation[name]), ...screen },
  ]),
)

interface Props {
  /** The planner says what the catalog is opened for; its tab says nothing. */
  route: { params?: object }
  /** Screens that only the planner has. */
  more?: StackScreens<CatalogRoutes>
}

/** The catalog: the second tab, and a way to bring things into the open plan. */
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
