/*
 * Renders the feed screen and wires its hooks together: one supplies the feed and its connection
 * state, one the reactions to presses, and one the columns and tile sizes. The list's ref is
 * shared by the jump to the top of a renewed feed and by useDistance, whose isFar value both shows
 * the scroll button and hides the community tab. The body is an error, an empty message or the
 * list, and the notice of a lost connection comes on top of whichever it is.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/native'
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect } from 'react'
import { type FlatList, type ListRenderItem, StyleSheet, View } from 'react-native'
import Animated, { useAnimatedRef } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import {
  ContentTopBar,
  ListError,
  NetworkError,
  NimoAppIconButton,
  SafeContainer,
  testProp,
  useFeedGrid,
  useRefresher,
} from '@/components'
import { translate } from '@/i18n/translate'
import { type FeedImageItemModel, feedImageItemKeyExtractor } from '@/models/feed/FeedImageItemModel'
import type { TabRoutes } from '@/navigation/routes'
import { useTavio } from '@/services/release/remoteConfig'
import { GlobalStyles, useThemedColors } from '@/theme'

import { DiscoverItem } from './DiscoverItem'
import { FewResultsHeader } from './FewResultsHeader'
import { ScrollToTopButton } from './ScrollToTopButton'
import { TavioCommunityDockedInput } from './TavioCommunityDockedInput'
import { DiscoverNoRoomFoundComponent, DiscoverTitleComponent, HEADER_TITLE_HEIGHT } from './discoverTexts'
import { useDiscoverActions } from './useDiscoverActions'
import { useDiscoverFeed } from './useDiscoverFeed'
import { useDistance } from './useDistance'

type Props = {
  navigation: NavigationProp<TabRoutes, 'Inspiration'>
  route: RouteProp<TabRoutes, 'Inspiration'>
}

/** The first tab: an endless feed of other people's rooms. */
export const DiscoverContainer = observer(function DiscoverContainer({ navigation, route }: Props) {
  const colors = useThemedColors()
  const { top } = useSafeAreaInsets()
  const hasCommunity = useTavio()
  const { feed, isConnected, onEndReached, hasFailed, retry, refresh, clearFilters } = useDiscoverFeed(
    navigation,
    route,
  )
  const { openPicture, openFilters, openCommunity, keep } = useDiscoverActions(feed)

  const list = useAnimatedRef<FlatList<FeedImageItemModel>>()
  // Both flags are needed: a fetch that doesn't replace the feed must leave the scroll position
  // alone, or endless scrolling would throw users back to the top.
  const isRenewed = feed.isFetching && feed.isReplacing
  // As the effect depends on the flag, the list jumps once when it turns true and not on later
  // renders during the same fetch. The ref is empty while an error or the empty message stands in
  // place of the list, hence the optional call.
  useEffect(() => {
    if (isRenewed) list.current?.scrollToOffset({ offset: 0, animated: false })
  }, [isRenewed, list])

  // The title scrolls inside the list, so its height and the top inset are added up here: an inset
  // of 47 gives 80 + 47 = 127.
  const { refreshControl } = useRefresher(refresh, HEADER_TITLE_HEIGHT + top)
  const { shownFeed, fewResultActive, fewResultsFeed, nbFilters } = feed
  // A FlatList can't change its number of columns while it is mounted, so the key returned here
  // must reach the list: a different key makes React mount a new one.
  const { key, flatlistProps, getItemStyle } = useFeedGrid({
    key: 'feedInspi',
    marginTop: 0,
    count: shownFeed.length,
  })
  const { numColumns, getItemLayout } = flatlistProps
  // The list asks for layouts by row, so the length divided by the columns is the share of one
  // picture: a length of 300 in 3 columns gives 100. It is undefined if the grid has no
  // getItemLayout.
  const { isFar, onScroll, goToTop } = useDistance(list, getItemLayout && getItemLayout(null, 0).length / numColumns)
  // The handlers are passed on as they are, because DiscoverItem is memoized and a new closure for
  // each render would defeat that.
  const renderItem: ListRenderItem<FeedImageItemModel> = useCallback(
    ({ item, index }) => (
      <DiscoverItem
        item={item}
        onPress={openPicture}
        onFavoritePress={keep}
        colors={colors}
        scaleTo={0.98}
        testID={item.imageHQR ? `discoverItem${index}BT` : undefined}
        style={getItemStyle(index)}
        imgStyle={styles.picture}
      />
    ),
    [openPicture, keep, colors, getItemStyle],
  )

  // Both feeds count: with 0 pictures in shownFeed and 3 in fewResultsFeed this is false, so the
  // list is mounted and its header can show those 3.
  const isEmpty = !shownFeed.length && !fewResultsFeed.length
  // A failure takes the whole body only if the first item has no picture yet, which covers an
  // empty feed as well as one that starts with a placeholder. Once pictures are there, the error
  // moves to the footer and they stay usable. The connection is compared with false, so that a
  // state that isn't known yet doesn't count as offline.
  return (
    <View {...testProp('discoverScreen')} style={[GlobalStyles.flex, { backgroundColor: colors.backgroundPaperPanel }]}>
      {isConnected !== false && (
        <ContentTopBar
          stickyDesign
          rightComponent={
            <NimoAppIconButton
              {...testProp('discoverFiltersBT', translate('search.filter'))}
              icon="filter"
              colors={colors}
              pastilleCount={nbFilters || undefined}
              onPress={openFilters}
            />
          }
        />
      )}
      <SafeContainer edges={SIDES} style={GlobalStyles.flex}>
        {hasFailed && !shownFeed[0]?.imageHQR ? (
          <ListError retry={retry} />
        ) : isEmpty ? (
          <DiscoverNoRoomFoundComponent hasFilter={nbFilters > 0} retry={refresh} clearFilters={clearFilters} />
        ) : (
          <>
            <Animated.FlatList
              {...flatlistProps}
              key={key}
              ref={list}
              data={shownFeed}
              keyExtractor={feedImageItemKeyExtractor}
              renderItem={renderItem}
              onScroll={onScroll}
              scrollEventThrottle={16}
              onEndReached={onEndReached}
              onEndReachedThreshold={2}
              refreshControl={refreshControl}
              style={styles.list}
              showsVerticalScrollIndicator={false}
              ListHeaderComponent={
                <>
                  <ContentTopBar edges={TOP} titleComponent={<DiscoverTitleComponent />} style={styles.title} />
                  {fewResultActive && (
                    <FewResultsHeader
                      fewResultsFeed={fewResultsFeed}
                      onPressDetailProject={openPicture}
                      triggerAddMediaToFav={keep}
                    />
                  )}
                </>
              }
              ListFooterComponent={hasFailed ? <ListError retry={retry} /> : null}
            />
            <ScrollToTopButton isShown={isFar} onPress={goToTop} />
            {hasCommunity && <TavioCommunityDockedInput animatedHidden={isFar} onPress={openCommunity} />}
          </>
        )}
      </SafeContainer>
      {/* Drawn over the feed, so that users continue where they were when the connection is back. */}
      {isConnected === false && <NetworkError />}
    </View>
  )
})

/**
 * The top edge is left out, as the title inside the list takes that inset and scrolls away with
 * it.
 */
const SIDES = ['left', 'right'] as const
const TOP = ['top'] as const
const styles = StyleSheet.create({
  // Otherwise a mouse that drags the list would select its pictures.
  list: { userSelect: 'none' },
  title: { paddingTop: 16, paddingBottom: 8, left: -8 },
  picture: { borderRadius: 5 },
})
