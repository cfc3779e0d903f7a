import { translate } from '@/i18n/translate'
import type { SearchItemModel } from '@/models/search/SearchItemModel'
import type { SearchInput, SearchResults } from '@/navigation/catalogRoutes'
import { ALLDistributionId, EUDistributionId } from '@/services/catalog/searchBodies'

/** Those of the history that a field for this kind of products offers. */
export const offeredIn = <Search extends Pick<SearchItemModel, 'searchType'>>(
  history: readonly Search[],
  searchType: SearchInput['searchType'],
): readonly Search[] => history.filter(search => !search.searchType || search.searchType === searchType)

/** The parameters with which a search is made again. */
export const parametersOf = ({
  searchType,
  searchFamily,
  searchInput,
  type,
}: Pick<SearchItemModel, 'searchType' | 'searchFamily' | 'searchInput' | 'type'>): SearchResults => ({
  searchType: searchType || 'all',
  familyName: searchFamily,
  value: searchInput,
  type: type === 'category' || type === 'brand' ? type : undefined,
})

/** The part of the catalog in which it was made; undefined for all of it. */
export function placeOf({
  isCommunityContentSearch,
  distributionID,
}: Pick<SearchItemModel, 'isCommunityContentSearch' | 'distributionID'>): string | undefined {
  if (isCommunityContentSearch) return `(${translate('catalog.communityContent.publicContent')})`
  if (distributionID === ALLDistributionId) return undefined
  return translate(distributionID === EUDistributionId ? 'catalog.EUTitle' : 'catalog.USTitle')
}
