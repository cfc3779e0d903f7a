/*
 * Lists the found pictures in columns, with the title and the search field as a header that
 * scrolls along. The rows come from found.results, and nearing the end asks found for more.
 * Whether a tile is marked comes from isChosen, and a press goes back through toggle, so the
 * choice stays in useRoomPictures. As an observer, the grid draws again when the results or the
 * loading flag that it reads change.
 */
import { observer } from 'mobx-react-lite'
import { FlatList, StyleSheet, View } from 'react-native'

import { Spinner, testProp, TText, useColumnsLayout } from '@/components'
import { translate } from '@/i18n/translate'
import { device } from '@/platform/device'
import { MainColor, Style, useThemedColors } from '@/theme'

import { MediaSelectorItem } from './MediaSelectorItem'
import { PictureSearch } from './PictureSearch'
import type { RoomPictures } from './useRoomPictures'

/** The pictures that were found, page by page. */
export const PictureGrid = observer(function PictureGrid(pictures: RoomPictures) {
  const colors = useThemedColors()
  // Three columns on tablets, one elsewhere. FlatList can't change its number of columns while
  // mounted, so the key from the layout must go to the list: a different key builds a new one.
  const { key, cardStyle, flatlistProps } = useColumnsLayout({
    key: 'autofurnishGrid',
    spaceBetween: 10,
    numColumns: device.isTablet ? 3 : 1,
  })
  const { found, chosen, isChosen, toggle } = pictures
  // Choosing a picture leaves the data as it is. The chosen array is replaced on each toggle, not
  // changed in place, so as extraData it tells the list to draw its rows again. A threshold of 1
  // asks for more when the end is one visible length away.
  return (
    <FlatList
      key={key}
      {...flatlistProps}
      data={found.results}
      keyExtractor={({ hqr }) => `mss_${hqr}`}
      renderItem={({ item: { hqr: id, renderedImageUrl: thumbnail }, index }) => (
        <MediaSelectorItem
          item={{ id, thumbnail, index }}
          selected={isChosen(id)}
          onToggleSelect={toggle}
          colors={colors}
          style={cardStyle}
        />
      )}
      extraData={chosen}
      onEndReached={() => void found.loadMore()}
      onEndReachedThreshold={1}
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      ListHeaderComponent={
        <View style={styles.header}>
          <TText category="h2" color={colors.text}>
            {translate('autoFurnish.selectMedias.title')}
          </TText>
          <TText category="desc" color={colors.text}>
            {translate('autoFurnish.selectMedias.description')}
          </TText>
          <PictureSearch {...pictures} />
        </View>
      }
      ListFooterComponent={
        found.loading ? (
          <View {...testProp('semanticSearchPaginationLoader')} style={styles.more}>
            <Spinner size="small" color={MainColor} />
          </View>
        ) : null
      }
    />
  )
})

const { small, medium } = Style.spacing
const styles = StyleSheet.create({
  header: { gap: small.x4, padding: small.x4, paddingBottom: medium.x8 },
  more: { padding: medium.x8 },
})
