/*
 * Wraps `FlashList` so that the caller only says whether either end can grow and how to load
 * there. A spinner takes the place of the header or footer while that end can still grow.
 */
import { FlashList, type FlashListProps } from '@shopify/flash-list'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Spinner } from '@/components'
import { useThemedColors } from '@/theme'

interface Props<Item> extends Omit<FlashListProps<Item>, 'onStartReached' | 'onEndReached'> {
  data: readonly Item[]
  canLoadPrevious?: boolean
  loadPrevious?: () => void
  canLoadMore?: boolean
  loadMore?: () => void
  loaderStyle?: StyleProp<ViewStyle>
}

/** A long list that grows at both ends, without moving what is in view. */
export function BidirectionalInfiniteScroll<Item>({
  data,
  canLoadPrevious = false,
  loadPrevious,
  canLoadMore = false,
  loadMore,
  loaderStyle,
  ListHeaderComponent,
  ListFooterComponent,
  ...list
}: Props<Item>) {
  // An empty list shows a lone spinner, never the caller's header or footer. A caller that may end
  // up with no items has to handle that itself.
  if (!data.length) return <Loader style={[styles.alone, loaderStyle]} />
  // The caller's props are spread after the thresholds, which they may override, but before the
  // handlers, which they may not. A horizontal list gets no spinner at its end, though it still
  // loads more there.
  return (
    <FlashList
      onStartReachedThreshold={0.5}
      onEndReachedThreshold={0.5}
      {...list}
      data={data}
      onStartReached={() => canLoadPrevious && loadPrevious?.()}
      onEndReached={() => canLoadMore && loadMore?.()}
      ListHeaderComponent={canLoadPrevious ? <Loader style={loaderStyle} /> : ListHeaderComponent}
      ListFooterComponent={canLoadMore && !list.horizontal ? <Loader style={loaderStyle} /> : ListFooterComponent}
    />
  )
}

const Loader = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.loader, style]}>
    <Spinner size="large" color={useThemedColors().text} />
  </View>
)

const styles = StyleSheet.create({
  loader: { alignItems: 'center', justifyContent: 'center', padding: 16 },
  alone: { flex: 1, margin: 50 },
})
