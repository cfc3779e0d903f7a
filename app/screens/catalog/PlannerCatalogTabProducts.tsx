/*
 * Lists the furniture families of the catalog store, each as a title above its category rows, and
 * opens the search results for a pressed category. As long as the store has no families, a view
 * for loading or failure takes the place of the whole tab. The first load and the pull to refresh
 * go through the same function, and the component observes the store, so new families are drawn
 * without any state here.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { FlatList, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { FloatingActionButton, testProp, useRefresher } from '@/components'
import { FLOATING_BUTTON_SPACE } from '@/components/buttons/FloatingActionButton'
import { translate } from '@/i18n/translate'
import { type CatalogStore, useCatalogStore } from '@/models/catalog/CatalogStore'
import type { CategoryModel } from '@/models/catalog/CategoryModel'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import { GlobalStyles, Style, TABLET_MAX_WIDTH } from '@/theme'

import { AutoProposalCardForUnknownRoom } from './AutoProposalCardForUnknownRoom'
import { FamilyTitle } from './FamilyTitle'
import { PlannerFamilyCategories } from './PlannerFamilyCategories'
import { StillToCome } from './StillToCome'
import { nameOfCategory } from './familyNames'
import { useNeededOfCatalog } from './useNeededOfCatalog'

/** The furniture by rooms, in the planner's catalog. */
export const PlannerCatalogTabProducts = observer(function PlannerCatalogTabProducts({
  showAutoFurnish,
}: {
  /**
   * The card is the header of the list, so it scrolls with the families and is absent until there
   * are some.
   */
  showAutoFurnish: boolean
}) {
  const navigation = useNavigation<NavigationProp<CatalogRoutes>>()
  const catalog = useCatalogStore()
  const { bottom } = useSafeAreaInsets()
  // The first function tells from the store whether a load is needed, the second does it. The
  // result carries `hasFailed` and `retry`, which are handed on to `StillToCome`.
  const needed = useNeededOfCatalog(({ needProductCount }) => needProductCount, fetchCounted)
  const { refreshControl } = useRefresher(() => void fetchCounted(catalog))

  // The tags are copied, so the route's parameters don't share an array with the store, and
  // missing tags become an empty list. A category with the id `12-3` gives the family id `12`; one
  // without an id gives undefined.
  const open = (category: CategoryModel) =>
    navigation.navigate('searchResults', {
      searchType: 'furniture',
      value: '',
      categoryName: nameOfCategory(category),
      categoryTags: [...(category.tags ?? [])],
      // The id of a category consists of its family's id and its place there.
      familyID: category.id?.split('-')[0],
      browseCatalog: true,
    })
  // Has to stay below the hooks: returning before them would change their number from one drawing
  // to the next, which React forbids.
  if (!catalog.productFamilies.length) return <StillToCome {...needed} />
  return (
    <View style={GlobalStyles.flex}>
      <FlatList
        data={catalog.productFamilies}
        keyExtractor={({ id, name }) => id ?? name}
        ListHeaderComponent={showAutoFurnish ? <AutoProposalCardForUnknownRoom style={styles.furnish} /> : null}
        renderItem={({ item: family, index }) => (
          <View style={styles.family}>
            <FamilyTitle family={family} index={index} />
            <PlannerFamilyCategories categories={family.categories} onCategory={open} />
          </View>
        )}
        refreshControl={refreshControl}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.list, { paddingBottom: bottom + FLOATING_BUTTON_SPACE }]}
      />
      <FloatingActionButton
        {...testProp('openSearchBT', translate('catalog.search'))}
        icon="search"
        onPress={() =>
          navigation.navigate('fullScreenSearchInput', {
            searchType: 'furniture',
            plannerMode: true,
            fullScreenMode: true,
          })
        }
        style={{ marginBottom: bottom }}
      />
    </View>
  )
})

/**
 * Shared by the first load and the refresh, so that both ask for the same data.
 */
const fetchCounted = (catalog: CatalogStore) => catalog.fetchFamilies('furniture', true, true)
/**
 * The padding of `list` applies to all sides, but the `paddingBottom` set at the list wins at the
 * bottom. It keeps the last family clear of the floating button and the safe area.
 */
const styles = StyleSheet.create({
  list: { width: '100%', maxWidth: TABLET_MAX_WIDTH, alignSelf: 'center', padding: Style.spacing.medium.x8 },
  furnish: { marginBottom: 16 },
  family: { marginBottom: 30 },
})
