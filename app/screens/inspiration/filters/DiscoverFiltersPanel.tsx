/*
 * Lays out the filter panel: chips for the filters that are set, one accordion for each shown
 * category, and a footer to clear or apply. The panel and Recap each read the choice from
 * useChosenFilters, and the accordions get no props from here either, so nothing is handed down.
 * Choices are applied by the footer's button, whereas the header only calls close.
 */
import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { NimoBottomSheetHeader, NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { GlobalStyles, useThemedColors } from '@/theme'

import { BrandCategory, ColorCategory, RoomCategory, StaffPickCategory, StyleCategory } from './FilterCategories'
import { RecapItem } from './RecapItem'
import { type Category, type TagCategory, useChosenFilters } from './useFilterChoice'

/**
 * The Record type makes the compiler demand an entry for each category. The order on screen comes
 * from shown, not from this map.
 */
const accordions: Record<Category, () => ReactNode> = {
  staffPicks: StaffPickCategory,
  room: RoomCategory,
  style: StyleCategory,
  color: ColorCategory,
  brand: BrandCategory,
}

/** All filters by their categories, below those that are set. */
export function DiscoverFiltersPanel() {
  const colors = useThemedColors()
  const { bottom } = useSafeAreaInsets()
  // The two flags answer different questions: canReset governs the recap and the clear button,
  // hasChanged only the apply button. So apply can be enabled while there is nothing to clear.
  const { shown, hasChanged, canReset, clear, applyFilters, close } = useChosenFilters()
  // The clear button passes on just the shown categories. The footer takes the larger of the
  // bottom inset and 12: an inset of 34 gives 34, and none gives 12.
  return (
    <View {...testProp('discoverFiltersBS')} style={[GlobalStyles.flex, { backgroundColor: colors.paper }]}>
      <NimoBottomSheetHeader
        variant="section"
        leftBT={{ key: 'filter', title: translate('search.filter'), label: translate('common.back'), onPress: close }}
        colors={colors}
      />
      {canReset && <Recap />}
      <ScrollView style={GlobalStyles.flex} contentContainerStyle={styles.categories}>
        {shown.map(category => {
          // The capital matters, as JSX takes a lower-case name for a built-in element.
          const Accordion = accordions[category]
          return <Accordion key={category} />
        })}
      </ScrollView>
      <View style={[styles.footer, { borderColor: colors.border, paddingBottom: Math.max(bottom, 12) }]}>
        <NimoButton
          {...testProp('resetFilterBT', translate('search.clearAll'))}
          title={translate('search.clearAll')}
          variant="outlined"
          color="standard"
          disabled={!canReset}
          onPress={() => clear(shown)}
          colors={colors}
        />
        <NimoButton
          {...testProp('applyFilterBT', translate('button.apply'))}
          title={translate('button.apply')}
          flex
          disabled={!hasChanged}
          onPress={applyFilters}
          colors={colors}
        />
      </View>
    </View>
  )
}

/**
 * There is no entry for staffPicks, which is an on/off choice without a tag; Recap gives its ID
 * directly.
 */
const recapIDs: Record<TagCategory, string> = {
  room: 'recapRoomFilterBT',
  style: 'recapStyleFilterBT',
  color: 'recapColorFilterBT',
  brand: 'recapBrandFilterBT',
}

/**
 * A press on a chip calls the same clear as the footer, with an array of just that one category,
 * so the other filters aren't named in the call.
 */
function Recap() {
  const { filters, shown, nameOf, clear } = useChosenFilters()
  return (
    <View style={styles.recap}>
      {shown.map(category => {
        const isStaff = category === 'staffPicks'
        // The text also decides whether there is a chip. For staff picks it is false while the
        // choice is off, and for the tags a missing name has the same effect.
        const text = isStaff ? filters.staffPicksOnly && translate('taxonomy.tag.staffPick.1') : nameOf(category)
        return (
          text && (
            <RecapItem
              key={category}
              {...testProp(isStaff ? 'recapStaffPicksFilterBT' : recapIDs[category], text)}
              text={text}
              onPress={() => clear([category])}
            />
          )
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  recap: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingVertical: 5, paddingHorizontal: 20 },
  categories: { paddingHorizontal: 16, paddingBottom: 12 },
  footer: { flexDirection: 'row', gap: 8, paddingTop: 12, paddingHorizontal: 20, borderTopWidth: 1 },
})
