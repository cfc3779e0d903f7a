/*
 * Lets the user choose filters for a search and see the effect before applying it. The choices are
 * kept on the `search` model that came with the route: rows and recap items change it, and as
 * observers the screen and its sections redraw. `useSearchFilters` supplies the counts, the
 * failure state and the `apply` action. The body shows a loader or an error until there are values
 * to offer, then either a note that there are none or one section for each useful facet.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import {
  FullScreenLoaderActivity,
  ListError,
  NavigationBar,
  NimoAccordion,
  NimoButton,
  ScreenContainer,
  testProp,
  TText,
} from '@/components'
import { type TextKey, translate } from '@/i18n/translate'
import { nameOfFilter } from '@/models/search/FilteredPages'
import type { SearchItemModel } from '@/models/search/SearchItemModel'
import { choiceOf, FACETS, type Facet, facetNames, type FilterCounts } from '@/models/search/filterCounts'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import { RecapItem } from '@/screens/inspiration/filters/RecapItem'
import { GlobalStyles, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

import { useSearchFilters } from './useSearchFilters'

interface Props {
  route: RouteProp<CatalogRoutes, 'searchFilters' | 'searchFiltersForBuildOrDecorate'>
  navigation: NavigationProp<CatalogRoutes>
}

/** The filters of a search. Each says how many results it would leave. */
export const SearchFiltersScreen = observer(function SearchFiltersScreen({ route, navigation }: Props) {
  // The model itself is passed as a route parameter, not a copy made here, so changes on this
  // screen are changes to that object.
  const { search, plannerMode = false } = route.params
  const colors = useThemedColors()
  const { bottom } = useSafeAreaInsets()
  const { counts, hasFailed, retry, apply } = useSearchFilters(search, navigation)
  // `offered` decides which values are listed, while `counts` only describes the current choice.
  // The list can therefore be drawn before the counts are there.
  const { offered, filters } = search
  // Until new counts arrive, the number already known for the search is shown; if that is missing
  // too, the title says 0.
  const count = counts?.nbHits ?? search.searchNbHits
  // In the planner the buttons must clear the window's lower edge: an inset of 34 gives 34, an
  // inset of 0 gives 12. Elsewhere it is 12, whatever the inset.
  const room = plannerMode ? Math.max(bottom, 12) : 12

  // The recap stands outside the body's cases, so chosen filters stay visible while loading or
  // after a failure. A facet with fewer than two values is left out, as there is nothing to choose
  // between. Applying needs a change and is barred at exactly 0 results; while the count is
  // unknown, the button stays enabled.
  return (
    <ScreenContainer
      name="catalogSearchFiltersScreen"
      navBar={
        <NavigationBar
          title={`${translate('search.filter')} (${count ?? 0} ${translate('search.results')})`}
          goBack={() => navigation.goBack()}
        />
      }
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      {filters.length > 0 && (
        <View style={styles.recap}>
          {filters.map((filter, index) => (
            <RecapItem
              key={filter.term + filter.value}
              {...testProp(`recapFilter${index}BT`, nameOfFilter(filter))}
              text={nameOfFilter(filter)}
              onPress={() => search.applyFilters(filter.term, filter.value)}
            />
          ))}
        </View>
      )}
      {!offered ? (
        hasFailed ? (
          <ListError retry={retry} />
        ) : (
          <FullScreenLoaderActivity />
        )
      ) : search.hasNoFilters ? (
        <View style={styles.nothing}>
          <TText category="normal" textAlign="center" color={colors.text}>
            {translate('search.noFilter')}
          </TText>
        </View>
      ) : (
        <ScrollView style={GlobalStyles.flex} contentContainerStyle={styles.sections}>
          {facetNames.map(
            facet =>
              offered[facet].length > 1 && (
                <Section key={facet} facet={facet} search={search} offered={offered} counts={counts} />
              ),
          )}
        </ScrollView>
      )}
      <View style={[styles.footer, { borderColor: colors.border }]}>
        <View style={[styles.buttons, { paddingBottom: room }]}>
          <NimoButton
            {...testProp('resetFilterBT', translate('search.clearAll'))}
            title={translate('search.clearAll')}
            variant="outlined"
            color="standard"
            disabled={!filters.length}
            onPress={() => search.resetAllFilters()}
            colors={colors}
          />
          <NimoButton
            {...testProp('applyFilterBT', translate('button.apply'))}
            title={translate('button.apply')}
            flex
            disabled={!search.hasChanged || search.currentCounts?.nbHits === 0}
            onPress={apply}
            colors={colors}
          />
        </View>
      </View>
    </ScreenContainer>
  )
})

/**
 * The `Record` type makes the compiler demand an entry for each facet. The order on screen comes
 * from `facetNames`, not from here. `id` begins the test ids: the third brand is `brandFilter2BT`.
 */
const sections: Record<Facet, { id: string; title: TextKey }> = {
  closed_tags_type: { id: 'type', title: 'search.filters.types' },
  brands: { id: 'brand', title: 'search.filters.brands' },
  closed_tags_style: { id: 'style', title: 'search.filters.styles' },
  closed_tags_color: { id: 'color', title: 'search.filters.colors' },
  closed_tags_material: { id: 'material', title: 'search.filters.materials' },
  configurators: { id: 'configurator', title: 'search.filters.configurators' },
}

interface SectionProps {
  facet: Facet
  search: SearchItemModel
  offered: FilterCounts
  /** Undefined until the results are counted. */
  counts: FilterCounts | undefined
}

/**
 * An observer of its own, because it reads `search.filters` itself and has to redraw when a choice
 * changes.
 */
const Section = observer(function Section({ facet, search, offered, counts }: SectionProps) {
  // Each section starts open and keeps its own state, which is lost when the section is unmounted.
  const [isExpanded, setExpanded] = useState(true)
  const { id, title } = sections[facet]
  // The filter term that belongs to the facet. Filters are stored by term, whereas `offered` is
  // looked up by facet.
  const term = FACETS[facet]
  return (
    <NimoAccordion
      {...testProp(`${id}CategoryTitle`)}
      title={translate(title)}
      isExpanded={isExpanded}
      onToggleExpanded={() => setExpanded(!isExpanded)}
      colors={useThemedColors()}
      items={offered[facet].map(({ key }, index) => ({
        key,
        name: nameOfFilter({ term, value: key }),
        ...choiceOf(facet, key, search.filters, counts),
        // Comes after the spread, so nothing returned by `choiceOf` can replace it. A recap item
        // makes the same call with the same term and value.
        onPress: () => search.applyFilters(term, key),
        testID: `${id}Filter${index}BT`,
      }))}
    />
  )
})

/**
 * Shared by the recap, the sections and the buttons, so that their edges line up. `as const` keeps
 * 'center' a literal type, which the style types require.
 */
const column = { width: '100%', maxWidth: TABLET_MAX_WIDTH, alignSelf: 'center', paddingHorizontal: 16 } as const
const styles = StyleSheet.create({
  recap: { ...column, flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingVertical: 8 },
  nothing: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  sections: { ...column, paddingBottom: 12 },
  footer: { borderTopWidth: 1 },
  buttons: { ...column, flexDirection: 'row', gap: 8, paddingTop: 12 },
})
