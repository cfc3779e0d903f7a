import { CommonActions } from '@react-navigation/core'
import { createContext, useCallback, useContext, useEffect, useState } from 'react'

import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { FiltersToChoose } from '@/navigation/mediaRoutes'
import { container } from '@/navigation/routes'
import { trackAction } from '@/services/analytics/Analytics'

import { findTag, itemOfTag } from './filterTags'

type Filters = FiltersToChoose['filterState']
export type Category = NonNullable<FiltersToChoose['initialCategory']>
export type TagCategory = Exclude<Category, 'staffPicks'>

/** The field of the filters that each category sets. */
export const filterOf = {
  staffPicks: 'staffPicksOnly',
  room: 'roomTagFilter',
  style: 'styleTagFilter',
  color: 'colorTagFilter',
  brand: 'brandTagFilter',
} as const satisfies Record<Category, keyof Filters>
const categories = Object.keys(filterOf) as Category[]

/** The filters while the user changes them. The feed gets them when they are applied. */
export function useFilterChoice({ filterState, hideFilters, initialCategory, originForAnalytics }: FiltersToChoose) {
  const [filters, setFilters] = useState(filterState)
  const [expanded, expand] = useState<Category | undefined>(initialCategory ?? 'staffPicks')
  const brandName = useBrandName(filters.brandTagFilter)
  const { getBrandByID } = useCatalogStore()

  const shown = categories.filter(category => !hideFilters.includes(filterOf[category]))
  const set = useCallback((change: Partial<Filters>) => setFilters(before => ({ ...before, ...change })), [])
  const nameOf = (category: TagCategory): string | undefined =>
    category === 'brand' ? brandName : itemOfTag(category, filters[filterOf[category]])?.name

  function applyFilters(): void {
    const name = (category: Exclude<TagCategory, 'brand'>) =>
      findTag(category, filters[filterOf[category]])?.defaultName
    const brand = filters.brandTagFilter && getBrandByID(filters.brandTagFilter)?.name
    const label = [
      name('room') && `filter_room_${name('room')}`,
      name('color') && `|filter_color_${name('color')}`,
      brand && `|filter_brand_${brand}`,
      name('style') && `|filter_style_${name('style')}`,
      filters.staffPicksOnly ? '|filter_category_staff' : '|filter_category_all',
    ]
    trackAction(originForAnalytics, label.filter(Boolean).join(''))
    // Opens the tab with the feed, and closes the screens above it.
    container.dispatch(CommonActions.navigateDeprecated('Inspiration', { appliedFilters: filters }))
  }

  return {
    filters,
    shown,
    expanded,
    toggleExpanded: (category: Category) => expand(expanded === category ? undefined : category),
    hasChanged: categories.some(category => filters[filterOf[category]] !== filterState[filterOf[category]]),
    canReset: shown.some(category => filters[filterOf[category]]),
    hasKitchen: originForAnalytics !== 'application_auto_furnish',
    nameOf,
    setStaffPicksOnly: (staffPicksOnly: boolean) => set({ staffPicksOnly }),
    /** Sets the filter to this tag, or removes it if it is set already. */
    toggleTag: useCallback((category: TagCategory, tag: string) => {
      const filter = filterOf[category]
      setFilters(before => ({ ...before, [filter]: before[filter] === tag ? null : tag }))
    }, []),
    clear: (cleared: readonly Category[]) =>
      set(Object.fromEntries(cleared.map(category => [filterOf[category], category === 'staffPicks' ? false : null]))),
    applyFilters,
  }
}
export type FilterChoice = ReturnType<typeof useFilterChoice> & {
  /** Closes the panel without changing the feed's filters. */
  close: () => void
}

/** The name of the chosen brand; undefined until it is known, as the list of brands may not be loaded. */
function useBrandName(tag: string | null): string | undefined {
  const { fetchBrandByID } = useCatalogStore()
  const [named, setNamed] = useState<{ tag: string; name: string }>()
  useEffect(() => {
    if (!tag) return
    let isWanted = true
    void fetchBrandByID(tag).then(brand => {
      if (isWanted && brand) setNamed({ tag, name: brand.name })
    })
    return () => {
      isWanted = false
    }
  }, [tag, fetchBrandByID])
  return named?.tag === tag ? named?.name : undefined
}

const FilterChoiceContext = createContext<FilterChoice | null>(null)
export const FilterChoiceProvider = FilterChoiceContext.Provider
/** The same for the pages of the panel. */
export function useChosenFilters(): FilterChoice {
  const choice = useContext(FilterChoiceContext)
  if (!choice) throw new Error('The filters are chosen inside of their screen only')
  return choice
}
