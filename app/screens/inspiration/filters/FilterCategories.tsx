/*
 * Draws the categories of the filter panel as accordions with the values to pick. Staff picks have
 * two fixed rows, while room, color, style and brand hand their values to a shared component that
 * marks the chosen tag and toggles it on a press. They read the choice from the context, so they
 * work only inside of its provider. Style and brand show a short list and lead to a page with
 * more.
 */
import type { NavigationProp } from '@react-navigation/native'
import { useNavigation } from '@react-navigation/native'
import type { ReactNode } from 'react'
import { StyleSheet } from 'react-native'

import { type AccordionItem, NimoAccordion, NimoButton, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { useThemedColors } from '@/theme'

import type { FilterRoutes } from './filterRoutes'
import { type FilterItem, getListColorItems, getListRoomItems, getShortListStyleItems } from './filterTags'
import { useFilterBrands } from './useFilterBrands'
import { filterOf, type TagCategory, useChosenFilters } from './useFilterChoice'

export function StaffPickCategory() {
  const { filters, setStaffPicksOnly } = useChosenFilters()
  // Two rows stand for one boolean. With staffPicksOnly false, the row '0' is selected, as '0' ===
  // '1' is false as well. Pressing the selected row sets the same value again, unlike a tag, which
  // a second press removes.
  const items = (['0', '1'] as const).map(tag => ({
    key: tag,
    name: translate(`taxonomy.tag.staffPick.${tag}`),
    isSelected: filters.staffPicksOnly === (tag === '1'),
    onPress: () => setStaffPicksOnly(tag === '1'),
    testID: `staffPick${tag}BT`,
  }))
  return <CategoryAccordion category="staffPicks" items={items} />
}

export function RoomCategory() {
  // False when the panel was opened for 'application_auto_furnish'; the room '61' is then left out
  // of the list.
  const { hasKitchen } = useChosenFilters()
  return <TagAccordion category="room" tags={getListRoomItems(hasKitchen)} />
}
export const ColorCategory = () => <TagAccordion category="color" tags={getListColorItems()} />
export const StyleCategory = () => (
  <TagAccordion category="style" tags={getShortListStyleItems()} all="filterShowAllStyles" />
)
/**
 * The hook runs as part of this component while the props are built. It also asks the store for
 * brands when there are none, so the list can be empty at first.
 */
export const BrandCategory = () => (
  <TagAccordion category="brand" tags={useFilterBrands().short} all="filterShowAllBrands" />
)

interface TagAccordionProps {
  category: TagCategory
  tags: readonly FilterItem[]
  /** The page with all values, when the list shows only the first ones. */
  all?: keyof FilterRoutes
}

function TagAccordion({ category, tags, all }: TagAccordionProps) {
  const colors = useThemedColors()
  const navigation = useNavigation<NavigationProp<FilterRoutes>>()
  const { filters, toggleTag } = useChosenFilters()
  // A value chosen on the page with all values may be missing from a short list; then no row is
  // marked, though the filter is set.
  const items = tags.map(({ tag, name }, index) => ({
    key: tag,
    name,
    isSelected: filters[filterOf[category]] === tag,
    // With '61' chosen as the room, pressing '61' stores null and pressing '16' stores '16', so a
    // category has at most one tag.
    onPress: () => toggleTag(category, tag),
    testID: `${category}${index}BT`,
  }))
  // The button for all values waits for the first items, and is left out for room and color, which
  // pass no page.
  return (
    <CategoryAccordion category={category} items={items}>
      {all && items.length > 0 && (
        <NimoButton
          {...testProp(`${category}ShowAllBT`, translate('catalog.showAll'))}
          variant="text"
          title={translate('catalog.showAll')}
          onPress={() => navigation.navigate(all)}
          colors={colors}
          style={styles.showAll}
        />
      )}
    </CategoryAccordion>
  )
}

/**
 * Holds the keys of the titles; they are translated when an accordion is drawn. The type of a
 * category is taken from this object, so a new one needs an entry here first.
 */
const looks = {
  staffPicks: { title: 'search.filters.category', testID: 'staffPickFilterBT' },
  room: { title: 'search.filters.rooms', testID: 'roomFilterBT' },
  style: { title: 'search.filters.styles', testID: 'styleFilterBT' },
  color: { title: 'search.filters.colors', testID: 'colorFilterBT' },
  brand: { title: 'search.filters.brands', testID: 'brandFilterBT' },
} as const

function CategoryAccordion({
  category,
  items,
  children,
}: {
  category: keyof typeof looks
  items: readonly AccordionItem[]
  children?: ReactNode
}) {
  const colors = useThemedColors()
  // The choice keeps a single open category: opening 'color' while 'room' is open closes 'room',
  // and a second press on 'color' leaves all of them closed.
  const { expanded, toggleExpanded } = useChosenFilters()
  const { title, testID } = looks[category]
  return (
    <NimoAccordion
      testID={testID}
      title={translate(title)}
      isExpanded={expanded === category}
      onToggleExpanded={() => toggleExpanded(category)}
      items={items}
      colors={colors}
    >
      {children}
    </NimoAccordion>
  )
}

const styles = StyleSheet.create({ showAll: { alignSelf: 'flex-end' } })
