/*
 * Shows the catalog as a row of tabs. The route's parameters decide which tabs exist and which one
 * opens first. The selected tab is kept as a position, which is turned back into a tab key to set
 * up the bar, while `titles` and `contents` supply the label and the screen for a key. The tab
 * screens receive the same parameters and navigation object from here, so they need no routes of
 * their own.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { type ReactNode, useMemo, useState } from 'react'

import { ContainerSafeHorizontal, NimoTabView, ScreenContainer } from '@/components'
import { translate } from '@/i18n/translate'
import type { CatalogEntry, CatalogRoutes } from '@/navigation/catalogRoutes'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import { MyCollections } from '@/screens/collections/MyCollections'
import { SearchInputScreen } from '@/screens/search/SearchInputScreen'
import { GlobalStyles, TransparentColor, useThemedColors } from '@/theme'

import { CatalogBar } from './CatalogBar'
import { CategoryChooser } from './CategoryChooser'
import { PlannerCatalogTabProducts } from './PlannerCatalogTabProducts'
import { TabBrands } from './TabBrands'
import { TabContent } from './TabContent'
import { useCatalogVisit } from './useCatalogVisit'
import { useHasCollections } from './useHasCollections'

type Navigation = NavigationProp<CatalogRoutes>
type Props = { route: RouteProp<CatalogRoutes, 'plannerCatalog'>; navigation: Navigation }
type Tab = 'search' | 'content' | 'products' | 'decorations' | 'brands' | 'collections'

/** The catalog over the planner: a product that is pressed here is added to the plan. */
export function PlannerCatalog({ route: { params = {} }, navigation }: Props) {
  // The parameters may be missing altogether, hence the empty object above. `tabViewIndex` is a
  // position in `routes` and not a key, so its meaning depends on the order built below.
  const { isReplace = false, tabViewIndex = 0 } = params
  const colors = useThemedColors()
  const { backToPlanner } = usePlannerServices()
  const hasCollections = useHasCollections()
  useCatalogVisit()

  // The collections come last, as they may be counted late: a new tab then moves no other.
  const routes = useMemo(() => {
    // Positions matter, as the selection is an index. Normally `products` is at 2 and
    // `collections` at 5; in a replacement `content` drops out, and `products` moves to 1.
    const keys: Tab[] = ['search', ...(isReplace ? [] : (['content'] as const)), 'products', 'decorations', 'brands']
    if (hasCollections) keys.push('collections')
    return keys.map(key => ({ key, title: translate(titles[key]) }))
  }, [isReplace, hasCollections])
  // Read only at the first drawing: later changes of the parameters don't move the selection. A
  // replacement ignores `tabViewIndex`.
  const [index, setIndex] = useState(isReplace ? PRODUCTS_OF_REPLACEMENT : tabViewIndex)
  // The index can lie outside the list, for example 5 before the collections are known. The key is
  // then undefined, and the bar is not worldwide.
  const selected = routes[index]?.key

  return (
    <ScreenContainer
      name="plannerCatalog"
      navBar={<CatalogBar isWorldwide={selected === 'content' || selected === 'collections'} close={backToPlanner} />}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      <NimoTabView
        routes={routes}
        selectedIndex={index}
        onIndexChange={setIndex}
        renderScene={({ route: { key } }) => (
          <ContainerSafeHorizontal style={GlobalStyles.flex}>
            {contents[key](params, navigation)}
          </ContainerSafeHorizontal>
        )}
        lazy
        isScrollable
        inactiveBGColor={TransparentColor}
        fullWidthIndicator={false}
      />
    </ScreenContainer>
  )
}

/**
 * Has to match the place of `products` in the list without `content`: `search` is 0, `products` is
 * 1. Change it together with the order in `routes`.
 */
const PRODUCTS_OF_REPLACEMENT = 1
/**
 * `satisfies` demands a title for each tab, while `as const` keeps the exact keys for `translate`.
 */
const titles = {
  search: 'catalog.search',
  content: 'catalog.communityContent.publicContent',
  products: 'catalog.products',
  decorations: 'catalog.decorations',
  brands: 'catalog.brands',
  collections: 'catalog.collections',
} as const satisfies Record<Tab, string>

/**
 * The functions are called while a scene is drawn, so this table may stand below the component
 * that uses it.
 */
const contents: Record<Tab, (entry: CatalogEntry, navigation: Navigation) => ReactNode> = {
  search: ({ isReplace }, navigation) => (
    <SearchInputScreen
      route={{
        key: 'searchInput',
        name: 'searchInput',
        params: { plannerMode: true, searchType: 'all', fullScreenMode: false, isReplace },
      }}
      navigation={navigation}
    />
  ),
  content: () => <TabContent route={{ params: { plannerMode: true } }} />,
  // A replacement swaps one product, so the card for furnishing is withheld there even when the
  // parameters ask for it.
  products: ({ isReplace, showAutoFurnish = false }) => (
    <PlannerCatalogTabProducts showAutoFurnish={showAutoFurnish && !isReplace} />
  ),
  decorations: () => (
    <CategoryChooser
      route={{
        params: { plannerMode: true, inTab: true, isReplace: false, closedTags: ['all'], productType: 'decoration' },
      }}
    />
  ),
  brands: () => <TabBrands />,
  collections: () => <MyCollections route={{ params: { plannerMode: true, inTab: true } }} />,
}
