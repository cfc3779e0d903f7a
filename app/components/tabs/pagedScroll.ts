import type { ScrollViewProps } from 'react-native'

import '@/platform/sideScroll'

/** Makes a scroll view turn pages of this width, one at a time. */
export const pagedScroll = (width: number) =>
  ({
    horizontal: true,
    pagingEnabled: true,
    snapToInterval: width,
    decelerationRate: 'fast',
    disableIntervalMomentum: true,
    bounces: false,
    overScrollMode: 'never',
    showsHorizontalScrollIndicator: false,
    scrollEventThrottle: 16,
  }) satisfies ScrollViewProps
