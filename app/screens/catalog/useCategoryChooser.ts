/*
 * Drives one page of the chooser: picks the families for the product type, filters them by tags
 * and turns presses into navigation. The first page works on families from the store, while deeper
 * pages get their categories through the route. A category with tags leads to search results, one
 * without opens a deeper page of the same kind. When the tags leave no family on the first page,
 * search results take its place.
 */
import { type NavigationProp, StackActions, useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'

import { type CatalogStore, useCatalogStore } from '@/models/catalog/CatalogStore'
import type { FamilyModel } from '@/models/catalog/FamilyModel'
import type { CategoryRecord } from '@/models/catalog/catalogRecords'
import { useObserved } from '@/models/useObserved'
import type { CatalogRoutes, Categories, SearchResults } from '@/navigation/catalogRoutes'

import { nameOfCategory } from './familyNames'
import { useNeededOfCatalog } from './useNeededOfCatalog'
import { withTags } from './withTags'

type ProductType = NonNullable<Categories['productType']>
const scopes = { build: 'build', decoration: 'furniture', material: 'material' } as const

/** Loads the families of building parts, decoration or materials, and leads on from them. */
export function useCategoryChooser({
  productType = 'build',
  closedTags = [],
  categories,
  title = '',
  isReplace,
  plannerMode,
}: Categories) {
  const navigation = useNavigation<NavigationProp<CatalogRoutes>>()
  const catalog = useCatalogStore()
  const isBuilding = productType === 'build'
  // Materials wait for this fetch as well, since `needed` is the building one for building parts
  // alone.
  const decoration = useNeededOfCatalog(
    ({ needDecorationFetch }) => !isBuilding && needDecorationFetch,
    store => store.fetchFamilies('decoration'),
  )
  // Building parts are loaded by each of these tabs, so that their own tab opens without waiting.
  const building = useNeededOfCatalog(
    ({ needBuildCount }) => needBuildCount,
    store => store.fetchFamilies('building'),
  )

  const searchType = scopes[productType]
  const tags = closedTags.map(String)
  // True only once families are loaded, so that an empty store isn't taken for a lack of matches.
  // `tags` is a new array at each render, but its joined text, such as "5,6", changes only with
  // the content.
  const hasNone = useObserved(() => {
    const all = familiesOf(catalog, productType)
    return !categories && all.length > 0 && !withTags(all, tags).length
  }, tags.join())
  useEffect(() => {
    if (!hasNone) return
    const results: SearchResults = { searchType, value: title, categoryTags: tags, isReplace, browseCatalog: true }
    // Replacing instead of pushing keeps the way back from leading to an empty chooser.
    navigation.dispatch(StackActions.replace('searchResultsForBuildOrDecorate', results))
    // eslint-disable-next-line react-hooks/exhaustive-deps -- the chooser is gone after the first time
  }, [hasNone])

  return {
    families: withTags(familiesOf(catalog, productType), tags),
    needed: isBuilding ? building : decoration,
    openCategory(category: CategoryRecord) {
      const name = nameOfCategory(category)
      if (category.tags)
        return navigation.navigate('searchResultsForBuildOrDecorate', {
          searchType,
          value: '',
          categoryName: name,
          categoryTags: [...category.tags],
          browseCatalog: true,
        })
      const below: Categories = {
        productType,
        categories: category.categories,
        title: name,
        isReplace,
        embedded: true,
      }
      // `navigate` could stay on the page that is already open, as the route's name is the same;
      // `push` adds one.
      navigation.dispatch(StackActions.push('innerItemCategoryChooser', below))
    },
    openSearch() {
      const search = { searchType, isReplace, plannerMode, fullScreenMode: true }
      if (productType === 'decoration' || (productType === 'material' && !plannerMode))
        navigation.navigate('fullScreenSearchInput', search)
      else navigation.navigate('searchInputForBuildOrDecorate', search)
    },
  }
}

const familiesOf = (catalog: CatalogStore, productType: ProductType): readonly FamilyModel[] =>
  ({
    build: catalog.buildFamilies,
    decoration: catalog.decorationFamilies,
    material: catalog.materialFamilies,
  })[productType]
