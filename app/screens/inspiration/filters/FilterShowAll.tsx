/*
 * Shows the longer list of styles or brands on a page of its own. Both pages share one component,
 * and what they pass decides its form: a function for images makes a grid of two columns, without
 * it there are rows, and a placeholder adds a search field. The query belongs to the page, whereas
 * the chosen tag is read from and written to the shared choice, so the panel has it as soon as the
 * page closes.
 */
import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { styleImg } from '@/assets/images'
import {
  NimoAccordionItemRow,
  NimoBottomSheetHeader,
  NimoImageSelector,
  NimoSearchBar,
  ProgressiveStaticFlatList,
  testProp,
} from '@/components'
import { Text } from '@/components/legacy/Text'
import { translate } from '@/i18n/translate'
import { GlobalStyles, useThemedColors } from '@/theme'

import { type FilterItem, findTag, getListStyleItems, itemsNamed } from './filterTags'
import { useFilterBrands } from './useFilterBrands'
import { filterOf, type TagCategory, useChosenFilters } from './useFilterChoice'

/**
 * Pictures are looked up by the default name in lower case, such as 'artdeco' for the tag '592',
 * and not by the displayed name, which depends on the language.
 */
export const ShowAllStyles = () => (
  <FilterShowAll
    category="style"
    title={translate('search.filters.styles')}
    values={getListStyleItems()}
    getItemImage={({ tag }) => styleImg(findTag('style', tag)?.defaultName.toLowerCase() ?? '')}
  />
)
/**
 * Calls the hook itself instead of relying on the panel, so the brands are also asked for from
 * here if the store has none.
 */
export const ShowAllBrands = () => (
  <FilterShowAll
    category="brand"
    title={translate('search.filters.brands')}
    searchPlaceholder={translate('search.searchBrand')}
    values={useFilterBrands().all}
  />
)

interface Props {
  category: TagCategory
  title: string
  values: readonly FilterItem[]
  /** If given, the page has a search field. */
  searchPlaceholder?: string
  /** If given, the page is a grid of pictures. */
  getItemImage?: (item: FilterItem) => number
}

/** All values of a category. */
function FilterShowAll({ category, title, values, searchPlaceholder, getItemImage }: Props) {
  const colors = useThemedColors()
  const { goBack } = useNavigation()
  const [query, setQuery] = useState('')
  // Filters the full list on each render, not the former result, so deleting a letter brings
  // values back.
  const items = itemsNamed(values, query)
  const { filters, toggleTag } = useChosenFilters()
  const list: ListProps = {
    items,
    selected: filters[filterOf[category]],
    // Going back leaves only this page, as useNavigation gives the navigator the page is in. The
    // tag can still be toggled after that, because the state belongs to the screen around the
    // pages. Pressing the selected value removes it and closes the page too.
    choose: tag => {
      goBack()
      toggleTag(category, tag)
    },
  }
  // The text for no match needs a query. If there are no values and nothing was typed, as before
  // the brands have come, the list is drawn empty instead.
  return (
    <View {...testProp('filterDetail', title)} style={[GlobalStyles.flex, { backgroundColor: colors.paper }]}>
      <NimoBottomSheetHeader
        variant="section"
        leftBT={{ key: 'back', title, label: translate('common.back'), onPress: goBack }}
        colors={colors}
      />
      {searchPlaceholder && (
        <View style={styles.search}>
          <NimoSearchBar
            placeholder={searchPlaceholder}
            value={query}
            onChangeText={setQuery}
            clear={() => setQuery('')}
            colors={colors}
          />
        </View>
      )}
      {!items.length && query ? (
        <Text category="h4" style={styles.nothing}>
          {translate('search.nomatch')}
        </Text>
      ) : getItemImage ? (
        <PictureGrid {...list} getItemImage={getItemImage} />
      ) : (
        <Rows {...list} />
      )}
    </View>
  )
}

interface ListProps {
  items: readonly FilterItem[]
  /**
   * Null when the category has no filter; it equals no tag, so nothing is marked.
   */
  selected: string | null
  choose: (tag: string) => void
}

function PictureGrid({ items, selected, choose, getItemImage }: ListProps & Required<Pick<Props, 'getItemImage'>>) {
  const colors = useThemedColors()
  const { bottom } = useSafeAreaInsets()
  // Zero until the layout is known. The list is held back so long, as its tiles need a width.
  const [width, setWidth] = useState(0)
  // The measured width includes the padding, so both sides and the gap are taken off before
  // halving: 375 gives (375 - 24 - 8) / 2 = 171.5 for a tile. A new layout, as after turning the
  // device, sets it again.
  return (
    <View
      onLayout={({ nativeEvent: { layout } }: LayoutChangeEvent) => setWidth((layout.width - 2 * SIDE - GAP) / 2)}
      style={styles.grid}
    >
      {width > 0 && (
        <ProgressiveStaticFlatList
          {...listProps}
          data={items}
          numColumns={2}
          columnWrapperStyle={styles.gap}
          contentContainerStyle={[styles.gap, { paddingBottom: bottom }]}
          keyExtractor={({ tag }) => tag}
          renderItem={({ item, index }) => (
            <NimoImageSelector
              testID={`filterTile${index}BT`}
              source={getItemImage(item)}
              title={item.name}
              isSelected={item.tag === selected}
              onPress={() => choose(item.tag)}
              colors={colors}
              style={{ width }}
            />
          )}
        />
      )}
    </View>
  )
}

function Rows({ items, selected, choose }: ListProps) {
  const colors = useThemedColors()
  // The inset is added to the content and not around the list, so rows scroll through the bottom
  // edge of the screen while the last one can still be moved clear of it.
  const { bottom } = useSafeAreaInsets()
  return (
    <ProgressiveStaticFlatList
      {...listProps}
      data={items}
      contentContainerStyle={[styles.rows, { paddingBottom: bottom }]}
      keyExtractor={({ tag }) => tag}
      renderItem={({ item: { tag, name } }) => (
        <NimoAccordionItemRow
          item={{ key: tag, name, isSelected: tag === selected, onPress: () => choose(tag) }}
          colors={colors}
        />
      )}
    />
  )
}

const listProps = {
  onEndReachedThreshold: 0.2,
  showsVerticalScrollIndicator: false,
  // The first press beside the keyboard only closes it.
  keyboardShouldPersistTaps: 'never',
} as const
/**
 * SIDE and GAP serve both the styles of the grid and the width of its tiles. They must stay the
 * same in both places for a pair to fill its row: 12 + 171.5 + 8 + 171.5 + 12 = 375.
 */
const SIDE = 12
const GAP = 8
const styles = StyleSheet.create({
  search: { paddingHorizontal: 20 },
  nothing: { marginTop: 20, textAlign: 'center' },
  grid: { flex: 1, paddingHorizontal: SIDE },
  gap: { gap: GAP },
  rows: { paddingHorizontal: 16, paddingTop: 8 },
})
