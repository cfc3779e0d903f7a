/*
 * Draws a cover behind a scroll view whose content starts with an empty spacer of the same height,
 * so the cover shows through until the content moves over it. One shared value holds the scroll
 * offset: the scroll handler writes it, while the cover's animated style and the solid bar hook
 * read it. The top bar comes last in the tree and so lies above both.
 */
import type { ReactNode } from 'react'
import { type ScrollViewProps, StyleSheet, type StyleProp, View, type ViewStyle } from 'react-native'
import Animated, { useAnimatedScrollHandler, useAnimatedStyle, useSharedValue } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { type Edge, NetworkImage, SafeContainer, useRefresher } from '@/components'
import { useSolidBar } from '@/components/bars/useSolidBar'
import { Shimmer } from '@/screens/projects/Shimmer'
import { getPadding, GlobalStyles, type Sides, type ThemeColors } from '@/theme'

/**
 * The two omitted props are set by the component itself, because its own scroll handler drives the
 * cover and the bar.
 */
interface ScrollCoverProps extends Omit<ScrollViewProps, 'refreshControl' | 'onScroll'> {
  coverHeight: number
  /** Address of a picture, or what to show instead. */
  cover: string | ReactNode
  colors: ThemeColors
  TopBarComponent?: ReactNode
  TopBarComponentStyle?: StyleProp<ViewStyle>
  /** Edges of the safe area that the content keeps clear of. */
  scrollEdges?: readonly Edge[]
  scrollPadding?: Sides
  onRefresh?: () => Promise<unknown>
  flex?: boolean
}

const BAR_EDGES = ['left', 'top', 'right'] as const

/**
 * A page below a cover that stretches when the page is pulled down. The top bar turns solid as the cover scrolls away.
 */
export function ScrollCover({
  coverHeight,
  cover,
  colors,
  TopBarComponent,
  TopBarComponentStyle,
  contentContainerStyle,
  scrollEdges = [],
  scrollPadding,
  onRefresh,
  flex = false,
  style,
  children,
  ...scrollView
}: ScrollCoverProps) {
  const { top } = useSafeAreaInsets()
  // The hook runs even without onRefresh, as hooks must run on each render; the control then
  // simply isn't passed to the scroll view.
  const { refreshControl } = useRefresher(() => onRefresh?.(), coverHeight * 0.5)
  const scrollY = useSharedValue(0)
  const onScroll = useAnimatedScrollHandler(({ contentOffset: { y } }) => scrollY.set(y))

  // With a coverHeight of 300, pulling down to y = -50 gives a height of 350 and no shift, while
  // scrolling to y = 120 keeps 300 and shifts the cover up by 120.
  const stretched = useAnimatedStyle(() => ({
    height: Math.max(coverHeight, coverHeight - scrollY.get()),
    transform: [{ translateY: -Math.max(scrollY.get(), 0) }],
  }))
  // With a cover of 300 and a top inset of 40 this is 260, the offset at which the cover's lower
  // edge reaches the end of the inset.
  const bar = useSolidBar(scrollY, coverHeight - top, colors)

  // The caller's scroll props are spread after the two defaults, which they may override, and
  // before the props that the layout depends on, which they may not.
  return (
    <View style={[flex && GlobalStyles.flex, style]}>
      <Animated.View style={[styles.cover, stretched]}>
        {typeof cover === 'string' ? (
          <NetworkImage
            uri={cover}
            backgroundColor={colors.card}
            placeholder={<Shimmer style={StyleSheet.absoluteFill} />}
            style={GlobalStyles.full}
          />
        ) : (
          cover
        )}
      </Animated.View>
      <Animated.ScrollView
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        {...scrollView}
        onScroll={onScroll}
        refreshControl={onRefresh && refreshControl}
        style={GlobalStyles.flex}
        contentContainerStyle={styles.filling}
      >
        <SafeContainer edges={scrollEdges} style={[styles.filling, getPadding(scrollPadding), contentContainerStyle]}>
          <View style={{ height: coverHeight, pointerEvents: 'none' }} />
          {children}
        </SafeContainer>
      </Animated.ScrollView>
      {TopBarComponent && (
        <SafeContainer {...bar} edges={BAR_EDGES} style={[styles.bar, bar.style]}>
          <View style={TopBarComponentStyle}>{TopBarComponent}</View>
        </SafeContainer>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  filling: { flexGrow: 1 },
  cover: { position: 'absolute', top: 0, left: 0, right: 0, overflow: 'hidden' },
  bar: { position: 'absolute', top: 0, left: 0, right: 0 },
})
