/*
 * Shows the furniture families of the catalog store as a grid of cards, and opens the family whose
 * card is pressed. The cards report their position, which is looked up in the same array that the
 * grid was drawn from. While there are no families, a view for loading or failure takes the place
 * of the grid. First load and refresh share one function, and the observed store brings the result
 * to the screen.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'

import { FloatingActionButton, ProgressiveStaticFlatList, testProp, useColumnsLayout, useRefresher } from '@/components'
import { FLOATING_BUTTON_SPACE } from '@/components/buttons/FloatingActionButton'
import { translate } from '@/i18n/translate'
import { type CatalogStore, useCatalogStore } from '@/models/catalog/CatalogStore'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import { trackAction } from '@/services/analytics/Analytics'
import { useIsConnected } from '@/services/reachability'
import { GlobalStyles, useThemedColors } from '@/theme'

import { FamilyCard } from './FamilyCard'
import { StillToCome } from './StillToCome'
import { nameOfFamily } from './familyNames'
import { pictureOfFamily } from './familyPictures'
import { useNeededOfCatalog } from './useNeededOfCatalog'

/** The furniture by rooms. */
export const TabProducts = observer(function TabProducts() {
  const navigation = useNavigation<NavigationProp<CatalogRoutes>>()
  const colors = useThemedColors()
  const catalog = useCatalogStore()
  // Only a definite false disables the cards; an unknown connection leaves them usable.
  const isOffline = useIsConnected() === false
  const needed = useNeededOfCatalog(({ needProductCount }) => needProductCount, fetchCounted)
  const { refreshControl } = useRefresher(() => void fetchCounted(catalog))
  // The key is taken out because React wants it apart from spread props. A new key makes React
  // build the list anew, which a `FlatList` needs when its number of columns changes.
  const { key, cardStyle, flatlistProps } = useColumnsLayout(grid)
  const families = catalog.productFamilies

  const open = (index: number) => {
    // The id is optional in the model. The grid then uses the name as its key, and the route gets
    // an empty id.
    const { id = '', name, type } = families[index]
    // A family without a name is not tracked, but it still opens. The tracked name is the raw one
    // from the store in lower case, not the one shown on the card.
    if (name) {
      const event = 'application_catalog_tab_product'
      trackAction(event, name.toLowerCase(), { category: 'navigation' })
    }
    navigation.navigate('familyContainer', { familyId: id, productType: type })
  }
  // The search button stands outside the condition, so the user can search while families are
  // loading or after a failure. In the grid, `contentContainerStyle` comes after the spread props
  // and would replace theirs, so it includes them again.
  return (
    <View style={[GlobalStyles.flex, { backgroundColor: colors.backgroundPaperPanel }]}>
      {families.length ? (
        <ProgressiveStaticFlatList
          {...flatlistProps}
          key={key}
          data={families}
          keyExtractor={({ id, name }) => id ?? name}
          renderItem={({ item, index }) => (
            <FamilyCard
              name={nameOfFamily(item)}
              count={item.nbHits}
              index={index}
              source={pictureOfFamily(item.picto)}
              onDetails={open}
              disabled={isOffline}
              colors={colors}
              style={cardStyle}
            />
          )}
          showsVerticalScrollIndicator={false}
          initialNumToRender={8}
          maxToRenderPerBatch={8}
          refreshControl={refreshControl}
          contentContainerStyle={[flatlistProps.contentContainerStyle, { paddingBottom: FLOATING_BUTTON_SPACE }]}
        />
      ) : (
        <StillToCome {...needed} />
      )}
      <FloatingActionButton
        {...testProp('openSearchBT', translate('catalog.search'))}
        icon="search"
        onPress={() =>
          navigation.navigate('fullScreenSearchInput', {
            searchType: 'furniture',
            plannerMode: false,
            fullScreenMode: true,
          })
        }
        style={{ marginRight: 4 }}
      />
    </View>
  )
})

/**
 * Declared below the component, but read only when that is drawn, by which time the module is
 * complete.
 */
const fetchCounted = (catalog: CatalogStore) => catalog.fetchFamilies('furniture', true, true)
/**
 * Kept outside the component, so the layout hook gets the same object at each drawing.
 */
const grid = { key: 'catalogGrid', spaceBetween: 8 }
