/*
 * Lists earlier searches as rows that can be pressed to run them again. The caller supplies the
 * searches and decides in `open` where a press leads; `parametersOf` turns the stored search into
 * what the results screen takes.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { ClockIcon, Icon, PPressable, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { SearchItemModel } from '@/models/search/SearchItemModel'
import type { SearchResults } from '@/navigation/catalogRoutes'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

import { Heading } from './SelectComponent'
import { parametersOf, placeOf } from './earlierSearches'

interface Props {
  searches: readonly SearchItemModel[]
  isConnected: boolean
  open: (search: SearchResults) => void
}
/**
 * The rest is cut off, not scrolled to: of 12 searches the first 8 are drawn, in the order in
 * which the caller passes them.
 */
const MOST_SHOWN = 8

/** The latest searches, each with its filters and its part of the catalog. */
export const RecentSearches = observer(function RecentSearches({ searches, isConnected, open }: Props) {
  const colors = useThemedColors()
  // The key joins text, type, search type and family, so the same words searched in two parts of
  // the catalog remain two rows. Two entries that agree in all four would clash. Below the title
  // come up to two details, the filters and the place; a missing one takes no line. These are
  // keyed by position, since their texts could be equal.
  return (
    <View>
      <Heading id="recentSearchesTitle" title={translate('search.recent')} />
      {searches.slice(0, MOST_SHOWN).map((search, index) => (
        <PPressable
          key={`${search.searchInput} ${search.type} ${search.searchType} ${search.searchFamily}`}
          {...testProp(`recentSearch${index}BT`, search.title)}
          scaleTo={1}
          disabled={!isConnected}
          onPress={() => open(parametersOf(search))}
          style={styles.row}
        >
          {ClockIcon([styles.clock, { tintColor: colors.grey500 }])}
          <View style={GlobalStyles.flex}>
            <TText category="normal" color={colors.text} numberOfLines={1}>
              {search.title}
            </TText>
            {[search.resultFiltersDesc, placeOf(search)].map(
              (detail, place) =>
                detail && (
                  <TText key={place} category="detail" color={colors.description} numberOfLines={1}>
                    {detail}
                  </TText>
                ),
            )}
          </View>
          <Icon name="chevronRight" size={18} color={colors.grey500} />
        </PPressable>
      ))}
    </View>
  )
})

const { small } = Style.spacing
/**
 * The minimum height of 44 applies to a row with a title alone; details can make it taller.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: small.x4, minHeight: 44, paddingVertical: small.x2 },
  clock: { width: 18, height: 18 },
})
