import type { FeatureScreens, StackScreens } from '@/navigation/FeatureScreens'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import { presentation } from '@/navigation/presentation'
import { collectionsScreens } from '@/screens/collections/collectionsScreens'
import { detectionScreens } from '@/screens/detection/detectionScreens'
import { mediaScreens } from '@/screens/media/mediaScreens'
import { productScreens } from '@/screens/product/productScreens'
import { searchScreens } from '@/screens/search/searchScreens'

import { BrandContainer } from './BrandContainer'
import { CatalogSelectorModal } from './CatalogSelectorModal'
import { CategoryChooser } from './CategoryChooser'
import { FamilyContainer } from './FamilyContainer'
import { UserProductsListScreen } from './UserProductsListScreen'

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

/** Screens of the catalog in its tab. Those that it opens above the tabs are not part of its stack. */
export const screensInTab: StackScreens<CatalogRoutes> = Object.fromEntries(
  Object.entries(allScreens).filter(([name]) => !isAlsoInApp(name)),
)
/** Screens of the catalog over the planner. It can't reach the app's own screens from there, so it has all of them. */
export const screensOverPlanner: StackScreens<CatalogRoutes> = Object.fromEntries(
  Object.entries(allScreens).map(([name, screen]) => [
    name,
    { ...(isAlsoInApp(name) && presentation[name]), ...screen },
  ]),
)
