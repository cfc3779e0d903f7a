/*
 * Lays out a picture's page as one list: the header holds the picture, its details and its
 * products, and the rows hold similar pictures. Nothing of the list is drawn until the page has
 * been measured, as the sizes of picture and columns follow from it. `useFullScreen` yields the
 * scroll offset and the full screen progress, which the top bar, the picture and the bottom bar
 * share. Over the planner the feed stays empty and full screen is off.
 */
import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useState } from 'react'
import { type FlatList, type ListRenderItem, StyleSheet, View } from 'react-native'
import Animated, { useAnimatedRef, useDerivedValue } from 'react-native-reanimated'

import { ListError, TText, useFeedGrid } from '@/components'
import { isHidden } from '@/components/frames/useComputedLayout'
import { translate } from '@/i18n/translate'
import { type FeedImageItemModel, feedImageItemKeyExtractor } from '@/models/feed/FeedImageItemModel'
import type { MediaModel } from '@/models/feed/MediaModel'
import { useNeeded } from '@/models/useNeeded'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import { isPhoneOnItsSide, isTablet } from '@/navigation/orientation'
import type { RootRoutes } from '@/navigation/routes'
import { focusAbove } from '@/platform/sideScroll'
import { DiscoverItem } from '@/screens/inspiration/DiscoverItem'
import { ScrollToTopButton } from '@/screens/inspiration/ScrollToTopButton'
import { GlobalStyles, useThemedColors } from '@/theme'

import { HorizontalImage } from './HorizontalImage'
import { MediaPageBottomBar } from './MediaPageBottomBar'
import { ProductsList } from './ProductsList'
import { ProjectDetails } from './ProjectDetails'
import { TopBar } from './TopBar'
import { useFlightBack } from './pictureFlight'
import { BOTTOM_BAR_HEIGHT, pictureSizes, type Size } from './pictureSizes'
import { useFullScreen } from './useFullScreen'
import { useMediaActions } from './useMediaActions'
import { usePulse } from './usePulse'
import { useRoomActions } from './useRoomActions'
import { useSimilarFeed } from './useSimilarFeed'

interface Props {
  media: MediaModel
  plannerMode: boolean
  isReplace?: boolean
}

/** A picture with its products, and more like it below. */
export const PicturePage = observer(function PicturePage({ media, plannerMode, isReplace }: Props) {
  const colors = useThemedColors()
  const navigation = useNavigation<NavigationProp<RootRoutes & CatalogRoutes>>()
  // Undefined until the first layout. The top bar and the list wait for it, while hooks that take
  // it must cope with its absence.
  const [page, setPage] = useState<Size>()
  // These two differ: a tablet held sideways is in landscape but still has room for the bars.
  // Before the page is measured, it counts as upright and as having room.
  const isLandscape = page !== undefined && page.width > page.height
  const hasRoom = !page || !isPhoneOnItsSide(page)

  // An incomplete media stops counting as loading once its status is 'done', so the placeholders
  // don't pulse forever for details that never come.
  const isLoading = media.isIncomplete && media.status !== 'done'
  const placeholderStyle = usePulse(isLoading)
  // Products have a request of their own. If it fails, `products.hasFailed` ends the waiting in
  // the products list below.
  const products = useNeeded(
    () => media.lacksProducts,
    () => media.fetchProducts(),
  )
  const { feed, onEndReached, hasFailed, retry } = useSimilarFeed(media, !plannerMode)
  // An empty feed leaves just the header and the footer of the list, and also hides the heading
  // for similar pictures.
  const shown = plannerMode ? [] : feed.shownFeed
  const actions = useMediaActions(media, plannerMode, isReplace)
  const room = useRoomActions(media, plannerMode)

  const list = useAnimatedRef<FlatList<FeedImageItemModel>>()
  // The list's ref must exist before this call. `progress` and `scrollY` are changed without a
  // render, so read them in animated styles or derived values and not in the component's body.
  const { progress, scrollY, onScroll, toggle } = useFullScreen(list, !plannerMode && !isLandscape, !isLandscape)
  useFlightBack(media, page, scrollY, progress)
  // The button to the top shows only while the picture is fully at rest: at an offset of 1600 and
  // a progress of 0.1 it is still hidden.
  const isFar = useDerivedValue(() => scrollY.get() >= FAR && progress.get() === 0)

  // The grid gets the width between the margins, so a page of 390 leaves 390 - 16 = 374 for the
  // columns. The margins themselves come from the padding of `styles.row`, hence the horizontal
  // margin of 0 here.
  const { key, flatlistProps, getItemStyle } = useFeedGrid({
    key: 'feedInspi',
    marginTop: 0,
    marginHorizontal: 0,
    itemMarginHorizontal: MARGIN,
    initWidth: page && page.width - 2 * MARGIN,
    count: shown.length,
  })
  // Goes back to the top when the page is turned or the columns change. A leftover offset of 200
  // would keep the pins hidden on the new list, as they vanish past 150. On the first run there is
  // no list yet, which `?.` allows for.
  useEffect(() => {
    list.current?.scrollToOffset({ offset: 0, animated: false })
    // With another number of columns the list is replaced by a new one, which starts at its top without reporting that.
    scrollY.set(0)
  }, [list, isLandscape, key, scrollY])
  // Taken out of `actions` so that `renderItem` depends on these two functions and not on the
  // object around them. A new `renderItem` makes the list render its rows again.
  const { openSimilar, keepMedia } = actions
  const renderItem: ListRenderItem<FeedImageItemModel> = useCallback(
    ({ item, index }) => (
      <DiscoverItem
        item={item}
        onPress={openSimilar}
        onFavoritePress={keepMedia}
        colors={colors}
        scaleTo={0.98}
        testID={item.imageHQR ? `discoverItem${index}BT` : undefined}
        style={getItemStyle(index)}
        imgStyle={styles.tile}
      />
    ),
    [openSimilar, keepMedia, colors, getItemStyle],
  )

  // The picture moves down by half of the scroll, so it slips behind the details. This background
  // covers it there; without it the picture would show between the texts.
  const panel = { backgroundColor: colors.backgroundPaperPanel }
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => {
        // Widths that `isHidden` picks out are skipped, so the last usable size stays and the list
        // isn't laid out anew for them.
        if (!isHidden(layout.width)) setPage({ width: layout.width, height: layout.height })
      }}
      style={GlobalStyles.flex}
    >
      {page && (
        <TopBar
          projectID={media.projectID}
          mediaID={media.mediaID}
          mediaType={media.media.typeMediaID}
          goBack={navigation.goBack}
          onBookmark={actions.keep}
          onToggleFullScreen={plannerMode ? undefined : toggle}
          scrollProgression={scrollY}
          fullScreenProgressiveValue={progress}
          pictureHeight={pictureSizes(page, media.resolution, isTablet).seen}
          isLandscape={isLandscape}
          hasRoom={hasRoom}
          plannerMode={plannerMode}
        />
      )}
      {page && (
        <Animated.FlatList
          {...flatlistProps}
          // Rows can't be placed in advance, as the header's height is only known once it is drawn.
          getItemLayout={undefined}
          key={key}
          ref={list}
          data={shown}
          keyExtractor={feedImageItemKeyExtractor}
          renderItem={renderItem}
          onScroll={onScroll}
          scrollEventThrottle={16}
          scrollEnabled={hasRoom}
          bounces={!isLandscape}
          // Upright, the picture may fill the page, and there is no bar below it then.
          style={isLandscape && hasRoom && aboveBar}
          onEndReached={plannerMode ? undefined : onEndReached}
          onEndReachedThreshold={1}
          showsVerticalScrollIndicator={false}
          columnWrapperStyle={[flatlistProps.columnWrapperStyle, styles.row]}
          ListHeaderComponent={
            <>
              <HorizontalImage
                roomWithImage={media}
                page={page}
                scrollY={scrollY}
                fullScreenProgressiveValue={progress}
                isFetching={isLoading}
                brandTagFilter={media.targetBrandID}
                onToggleFullScreen={plannerMode || isLandscape ? undefined : toggle}
                onPinProductDetails={actions.openProductById}
                onProductFavorite={actions.keepProduct}
              />
              <View style={panel}>
                <ProjectDetails
                  roomWithImage={media}
                  onNewFilters={actions.showTag}
                  placeholderStyle={placeholderStyle}
                  isLoading={isLoading}
                  brandFilter={media.targetBrandID}
                />
                <ProductsList
                  roomWithImage={media}
                  isLoading={media.status !== 'done' || (media.lacksProducts && !products.hasFailed)}
                  onProductDetails={actions.openProduct}
                  onProductFavorite={actions.keepProduct}
                  onShowAll={actions.showAllProducts}
                  onAddProduct={actions.addProduct}
                />
                {shown.length > 0 && (
                  <TText category="h2" accessibilityRole="header" color={colors.text} style={styles.similar}>
                    {translate('mediaDetail.inspirationFeedTitle')}
                  </TText>
                )}
              </View>
            </>
          }
          ListFooterComponent={
            <>
              {hasFailed && !plannerMode && <ListError retry={retry} />}
              <View style={styles.footer} />
            </>
          }
        />
      )}
      {hasRoom && (
        <>
          <ScrollToTopButton
            isShown={isFar}
            onPress={() => list.current?.scrollToOffset({ offset: 0, animated: true })}
            bottom={BOTTOM_BAR_HEIGHT + 20}
          />
          {media.media.frustumCells.length > 0 && (
            <MediaPageBottomBar
              fullScreenProgressiveValue={progress}
              onView3D={plannerMode ? undefined : room.view3D}
              isOpening={room.isOpening}
              onStartFromThisRoom={room.startFromRoom}
            />
          )}
        </>
      )}
    </View>
  )
})

/**
 * Scroll offset from which the button to the top is offered. Constants may stand below the
 * component because it reads them only when it renders, after the whole module has run.
 */
const FAR = 1500
/**
 * Used both for the width given to the grid and for the padding of its rows. The two must agree,
 * or the columns won't fit their row.
 */
const MARGIN = 8
const aboveBar = focusAbove(BOTTOM_BAR_HEIGHT)
/**
 * `footer` is as high as the bottom bar, so the last row can be scrolled clear of it.
 */
const styles = StyleSheet.create({
  tile: { borderRadius: 5 },
  row: { paddingHorizontal: MARGIN },
  similar: { marginLeft: 16, marginVertical: 16 },
  footer: { height: BOTTOM_BAR_HEIGHT },
})
