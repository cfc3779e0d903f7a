/*
 * Gives BrowseProductsHorizontal what it needs to show a category of user-made products: a title,
 * a key and a way to the full list. Whether the category is the user's own is settled by its name.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'

import { translate } from '@/i18n/translate'
import type { CommunityContentCategoryModel } from '@/models/catalog/CommunityContentCategoryModel'
import { type UserContentCategoryModel, USER_PRODUCTS_CATEGORY_NAME } from '@/models/catalog/UserContentCategoryModel'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'

import { BrowseProductsHorizontal } from './BrowseProductsHorizontal'

interface Props {
  category: UserContentCategoryModel | CommunityContentCategoryModel
  plannerMode: boolean
}

/** A row of products that users made: the user's own, or those that are there for everybody. */
export function CommunityContentProductsList({ category, plannerMode }: Props) {
  const navigation = useNavigation<NavigationProp<CatalogRoutes>>()
  // This one test picks both the title and the target of "see all", so the two cannot disagree.
  const isOwn = category.name === USER_PRODUCTS_CATEGORY_NAME
  const title = translate(`catalog.communityContent.${isOwn ? 'myContent' : 'publicContent'}`)
  // The user's own products have a list screen. The public ones open the search results with an
  // empty text, narrowed by searchType instead.
  const showAll = () =>
    isOwn
      ? navigation.navigate('userProductsList', { plannerMode })
      : navigation.navigate('searchResults', {
          searchType: 'community_content',
          value: '',
          categoryName: title,
          categoryTags: [],
          familyID: '1',
          browseCatalog: true,
        })
  // The id in gridKey keeps the rows apart when several stand on one screen.
  return (
    <BrowseProductsHorizontal
      gridKey={`F${category.id}`}
      title={title}
      list={category}
      plannerMode={plannerMode}
      showAll={showAll}
    />
  )
}
