import { useEffect, useState, type ReactElement, type Ref } from 'react'
import { FlatList, type FlatListProps, type StyleProp, type ViewStyle } from 'react-native'

import { FullScreenLoaderActivity } from '@/components/frames/FullScreenLoaderActivity'
import { Spinner } from '@/components/pictures/Spinner'
import { device } from '@/platform/device'
import '@/platform/sideScroll'

const STEP = device.isTablet ? 24 : 12

export interface ProgressiveStaticFlatListProps<Item> extends Omit<
  FlatListProps<Item>,
  'data' | 'onEndReached' | 'ListHeaderComponent' | 'ListFooterComponent'
> {
  ref?: Ref<FlatList<Item>>
  data: readonly Item[]
  nbItemToShowAtStart?: number
  /** How many items each step adds. */
  slice?: number
  /** Called only once everything is shown: time to fetch the next page. */
  onEndReached?: FlatListProps<Item>['onEndReached']
  ListHeaderComponent?: ReactElement | null
  /** Show the header above the loader too. */
  forceHeaderComponent?: boolean
  ListFooterComponent?: ReactElement | null
  loaderStyle?: StyleProp<ViewStyle>
}

/** Shows data that is already here a slice at a time, so that a long list opens at once. */
export function ProgressiveStaticFlatList<Item>({
  data,
  nbItemToShowAtStart = STEP,
  slice = STEP,
  onEndReached,
  ListHeaderComponent,
  forceHeaderComponent = false,
  ListFooterComponent,
  loaderStyle,
  ...list
}: ProgressiveStaticFlatListProps<Item>) {
  const [shown, setShown] = useState(Math.min(nbItemToShowAtStart, data.length))
  const isComplete = shown >= data.length
  const grow = () => setShown(Math.min(shown + slice, data.length))

  // The list may be mounted before its data comes.
  useEffect(() => {
    if (shown === 0 && data.length > 0) setShown(Math.min(slice, data.length))
  }, [shown, data.length, slice])

  if (shown === 0 || data.length === 0) {
    return (
      <>
        {forceHeaderComponent && ListHeaderComponent}
        <FullScreenLoaderActivity />
      </>
    )
  }
  return (
    <FlatList
      // Three screens of rows, counting the first one and those that are cut at the ends.
      windowSize={2.5}
      {...list}
      // A list keeps its first rows for good. Once it has been scrolled, one of them is enough.
      initialNumToRender={shown > nbItemToShowAtStart ? 1 : list.initialNumToRender}
      data={isComplete ? data : data.slice(0, shown)}
      onEndReached={isComplete ? onEndReached : grow}
      ListHeaderComponent={ListHeaderComponent}
      ListFooterComponent={
        isComplete ? (
          ListFooterComponent
        ) : (
          <Spinner size="large" style={[{ flex: 1, alignItems: 'center', padding: 50 }, loaderStyle]} />
        )
      }
    />
  )
}
