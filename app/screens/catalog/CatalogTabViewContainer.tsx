/*
 * Hosts the catalog's pages in a swipeable tab pager with a header of its own. The pager hands the
 * header the selected index and a press handler, and the header looks the index up in the tabs
 * array to label the tabs and to tell CatalogBar whether the region matters. The tabs are thus
 * described twice, by the screens in the Navigator and by that array, and the two have to agree.
 * Decorations and materials share one chooser component and differ in their initial params.
 */
import { StyleSheet, View } from 'react-native'

import { NimoTabs, Placeholder, ScreenContainer, testProp, TText } from '@/components'
import { KeptClear } from '@/components/banners/KeptClear'
import { translate } from '@/i18n/translate'
import type { CatalogTabRoutes } from '@/navigation/catalogRoutes'
import { createTabPager } from '@/navigation/createTabPager'
import { SearchInputScreen } from '@/screens/search/SearchInputScreen'
import { useIsConnected } from '@/services/reachability'
import { GlobalStyles, TransparentColor, useThemedColors } from '@/theme'

import { CatalogBar } from './CatalogBar'
import { CategoryChooser } from './CategoryChooser'
import { TabBrands } from './TabBrands'
import { TabContent } from './TabContent'
import { TabProducts } from './TabProducts'
import { useCatalogVisit } from './useCatalogVisit'

/**
 * Created once at module level. Inside the component it would be a new component type on each
 * render, and the pager with its pages would be mounted again each time.
 */
const { Navigator, Screen } = createTabPager<CatalogTabRoutes>()

/** The ways into the catalog: by words, by what users made, by rooms, by kinds, by brands. */
export function CatalogTabViewContainer() {
  const colors = useThemedColors()
  useCatalogVisit()
  return (
    <ScreenContainer name="catalogContainer" style={{ backgroundColor: colors.backgroundPaperPanel }}>
      <Navigator
        id="catalog-tab-navigator"
        initialRouteName="searchInput"
        tabBar={props => <CatalogHeader {...props} />}
        swipeEnabled
        renderLazyPlaceholder={() => (
          <Placeholder
            colors={[colors.placeholder1, colors.placeholder2, colors.placeholder1]}
            reverse
            style={GlobalStyles.flex}
          />
        )}
      >
        <Screen
          name="searchInput"
          component={SearchInputScreen}
          initialParams={{ searchType: 'all', fullScreenMode: false }}
        />
        <Screen name="catalogCommunityContent" component={TabContent} />
        <Screen name="catalogProducts" component={TabProducts} />
        <Screen
          name="catalogDecorations"
          component={CategoryChooser}
          initialParams={{
            inTab: true,
            isReplace: false,
            closedTags: ['all'],
            title: translate('catalog.decorate'),
            productType: 'decoration',
          }}
        />
        <Screen
          name="catalogMaterials"
          component={CategoryChooser}
          initialParams={{
            inTab: true,
            isReplace: false,
            closedTags: ['all'],
            title: translate('catalog.materials'),
            productType: 'material',
          }}
        />
        <Screen name="catalogBrands" component={TabBrands} />
      </Navigator>
    </ScreenContainer>
  )
}

/**
 * Must stand in the same order as the Screen elements above, because the header finds its entry by
 * position: index 4 is catalogMaterials in both. The type check makes sure that each key is a
 * known route, but it checks neither the order nor that all routes are there, so a tab is added,
 * moved or removed in both places.
 */
const tabs = [
  { key: 'searchInput', title: 'catalog.search' },
  { key: 'catalogCommunityContent', title: 'catalog.communityContent.publicContent', isWorldwide: true },
  { key: 'catalogProducts', title: 'catalog.products' },
  { key: 'catalogDecorations', title: 'catalog.decorations' },
  { key: 'catalogMaterials', title: 'catalog.materials', isWorldwide: true },
  { key: 'catalogBrands', title: 'catalog.brands' },
] as const satisfies { key: keyof CatalogTabRoutes; title: string; isWorldwide?: true }[]

/**
 * Drawn by the pager as its tab bar. It keeps no selection of its own: a press goes back to the
 * pager through onPress, and the new index arrives as a prop.
 */
function CatalogHeader({ selectedIndex, onPress }: { selectedIndex: number; onPress: (index: number) => void }) {
  const colors = useThemedColors()
  // The `in` test below needs an object, so the index has to point at an entry, 0 to 5.
  const selected = tabs[selectedIndex]
  // Entries that depend on the region leave isWorldwide out, so the test is for the key and not
  // for its value. The offline text needs a definite false; while useIsConnected gives anything
  // else, nothing is shown. That hook stands first in its expression and therefore runs on every
  // render, as hooks must.
  return (
    <View>
      <CatalogBar isWorldwide={'isWorldwide' in selected} />
      {useIsConnected() === false && (
        <TText {...testProp('offlineText')} category="detail" textAlign="center" style={styles.offline}>
          {translate('errors.offline.title')}
        </TText>
      )}
      <NimoTabs
        items={tabs.map(({ key, title }) => ({ key, title: translate(title), testID: `${key}Tab` }))}
        selectedIndex={selectedIndex}
        onPress={onPress}
        activeBGColor={TransparentColor}
        inactiveBGColor={TransparentColor}
        fullWidthIndicator={false}
        listenToIndexChange
        colors={colors}
      />
      <KeptClear />
    </View>
  )
}

const styles = StyleSheet.create({ offline: { color: 'rgba(210, 74, 83, 1)', fontSize: 12, marginTop: 4 } })
