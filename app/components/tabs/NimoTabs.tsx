import { memo, useCallback, useEffect, useRef } from 'react'
import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'

import { PPressable, type PPressableProps } from '@/components/buttons/PPressable'
import { TText } from '@/components/texts/TText'
import { onKeys } from '@/platform/keys'
import '@/platform/sideScroll'
import { GlobalStyles, PrimaryLightColor, Style, type ThemeColors } from '@/theme'

export interface TabItem {
  key: string
  title?: string | null
  /** Text of the badge, usually a count. */
  pastille?: string
  disabled?: boolean
  testID?: string
}

export interface NimoTabsProps extends TabLook {
  items: readonly TabItem[]
  selectedIndex: number
  onPress: (index: number) => void
  /** The tabs have their natural width and can be scrolled; otherwise they share the width equally. */
  isScrollable?: boolean
  horizontalMargin?: number
  backgroundColor?: string
  showIndicator?: boolean
  fullWidthIndicator?: boolean
  /** The underline and the strip follow changes of `selectedIndex` that come from elsewhere. */
  listenToIndexChange?: boolean
  style?: StyleProp<ViewStyle>
}

interface TabLook {
  colors: ThemeColors
  activeBGColor?: string
  inactiveBGColor?: string
  activeColor?: string
  segmentedButtonStyle?: StyleProp<ViewStyle>
  selectedSegmentedButtonStyle?: StyleProp<ViewStyle>
}

/** A row of tabs with a line under the selected one that slides from tab to tab. */
export const NimoTabs = memo(function NimoTabs({
  items,
  selectedIndex,
  onPress,
  isScrollable = true,
  horizontalMargin = 0,
  backgroundColor,
  showIndicator = true,
  fullWidthIndicator = true,
  listenToIndexChange = false,
  style,
  ...look
}: NimoTabsProps) {
  const { colors } = look
  const strip = useRef<ScrollView>(null)
  const buttons = useRef(new Map<number, View>())
  const indicatorX = useSharedValue(0)
  const indicatorWidth = useSharedValue(0)
  const componentWidth = useSharedValue(0)
  const count = items.length
  /** The number of tabs when the line was last placed; 0 before the first one is laid out. */
  const placedAmong = useRef(0)
  /** The tab that the strip was last moved to. */
  const movedTo = useRef(0)

  /**
   * Moves the line below the selected tab. Tabs that come, go or grow push the others along, which a browser doesn't
   * report: so it measures each time.
   */
  const underline = useCallback(
    (index: number, isAnimated: boolean, then?: (x: number) => void) =>
      buttons.current.get(index)?.measure((x, _y, width) => {
        indicatorX.set(isAnimated ? withTiming(x) : x)
        indicatorWidth.set(isAnimated ? withTiming(width) : width)
        then?.(x)
      }),
    [indicatorX, indicatorWidth],
  )

  const place = () => {
    placedAmong.current = count
    underline(selectedIndex, false)
  }

  const press = (index: number) => {
    underline(index, true)
    onPress(index)
  }

  useEffect(() => {
    if (placedAmong.current === 0) return
    if (placedAmong.current !== count) underline(selectedIndex, false)
    placedAmong.current = count
    if (!listenToIndexChange || count === 1) return
    underline(selectedIndex, true, x => {
      // A tab that comes late must not pull the others from under a finger.
      if (!isScrollable || movedTo.current === selectedIndex) return
      movedTo.current = selectedIndex
      strip.current?.scrollTo({ x: selectedIndex === 0 ? 0 : x, animated: true })
    })
  }, [selectedIndex, count, isScrollable, listenToIndexChange, underline])

  useEffect(() => {
    if (selectedIndex < count || count === 0) return
    underline(count - 1, true)
    onPress(count - 1)
  }, [selectedIndex, count, onPress, underline])

  const keys = onKeys(key => {
    const step = { ArrowRight: 1, ArrowLeft: -1 }[key]
    if (!step) return false
    let next = selectedIndex + step
    while (items[next]?.disabled) next += step
    if (items[next]) {
      press(next)
      buttons.current.get(next)?.focus()
    }
    return true
  })

  const base = useAnimatedStyle(() => ({ width: componentWidth.get() }))
  const indicator = useAnimatedStyle(() => ({
    width: indicatorWidth.get(),
    transform: [{ translateX: indicatorX.get() }],
  }))
  const setLine = (width: number) => componentWidth.set(width - horizontalMargin * 2)

  const shown = items.map(({ key, ...item }, index) => (
    <NimoTabButton
      // The button stays the same when other tabs come or go: somebody may be pressing it.
      key={key}
      {...item}
      {...look}
      flex={!isScrollable}
      index={index}
      selectedIndex={selectedIndex}
      ref={view => {
        if (view) buttons.current.set(index, view)
      }}
      onPress={press}
      onItemLayout={place}
    />
  ))
  const lines = showIndicator && (
    <>
      <Animated.View
        style={[
          styles.line,
          { backgroundColor: colors.grey100, left: horizontalMargin },
          !fullWidthIndicator && { right: horizontalMargin },
          base,
        ]}
      />
      <Animated.View style={[styles.line, styles.indicator, { backgroundColor: colors.primaryMain }, indicator]} />
    </>
  )

  if (!isScrollable) {
    return (
      <View
        {...keys}
        accessibilityRole="tablist"
        onLayout={({ nativeEvent }) => setLine(nativeEvent.layout.width)}
        style={[{ backgroundColor: colors.backgroundPaperPanel, paddingHorizontal: horizontalMargin }, style]}
      >
        {shown}
        {lines}
      </View>
    )
  }
  return (
    <ScrollView
      ref={strip}
      {...keys}
      accessibilityRole="tablist"
      horizontal
      bounces={false}
      showsHorizontalScrollIndicator={false}
      onContentSizeChange={setLine}
      contentContainerStyle={styles.tabs}
      style={[styles.strip, { backgroundColor: backgroundColor ?? colors.backgroundPaperPanel }, style]}
    >
      <View style={{ width: horizontalMargin }} />
      {shown}
      {lines}
      <View style={{ width: horizontalMargin }} />
    </ScrollView>
  )
})

export interface NimoTabButtonProps
  extends TabLook, Omit<TabItem, 'key'>, Omit<PPressableProps, 'onPress' | 'children' | 'disabled' | 'testID'> {
  index: number
  selectedIndex: number
  flex?: boolean
  onPress: (index: number) => void
  onItemLayout: (index: number, x: number, width: number) => void
}

export function NimoTabButton({
  title,
  pastille,
  disabled = false,
  testID,
  index,
  selectedIndex,
  flex,
  onPress,
  onItemLayout,
  colors,
  activeBGColor = PrimaryLightColor,
  inactiveBGColor,
  activeColor = colors.primaryMain,
  segmentedButtonStyle,
  selectedSegmentedButtonStyle,
  ...pressable
}: NimoTabButtonProps) {
  const isSelected = index === selectedIndex
  return (
    <PPressable
      testID={testID}
      {...pressable}
      accessibilityRole="tab"
      aria-selected={isSelected}
      // One stop of the Tab key for all tabs; the arrow keys go on from there.
      tabIndex={isSelected ? 0 : -1}
      scaleTo={1}
      activeOpacity={1}
      disabledOpacity={1}
      disabled={disabled}
      onPress={() => onPress(index)}
      onLayout={({ nativeEvent: { layout } }) => onItemLayout(index, layout.x, layout.width)}
      style={[
        styles.button,
        flex && GlobalStyles.flex,
        segmentedButtonStyle,
        isSelected && selectedSegmentedButtonStyle,
      ]}
    >
      <View
        style={[
          styles.label,
          { backgroundColor: isSelected ? activeBGColor : inactiveBGColor },
          flex && styles.share,
          disabled && styles.disabled,
        ]}
      >
        <TText
          category="desc"
          textAlign="center"
          numberOfLines={1}
          color={isSelected ? activeColor : colors.text}
          style={styles.title}
        >
          {title}
        </TText>
        {Boolean(pastille) && (
          <View style={[styles.badge, { backgroundColor: colors.primaryLight }]}>
            <TText category="detail" color={colors.text} style={styles.count}>
              {pastille}
            </TText>
          </View>
        )}
      </View>
    </PPressable>
  )
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  // The line reaches the strip's end, however few tabs there are.
  tabs: { flexGrow: 1 },
  // The ring of a browser's focus lies inside, as the strip would cut it off.
  button: { outlineOffset: -2 },
  line: { position: 'absolute', bottom: 0, height: 1, pointerEvents: 'none' },
  indicator: { left: 0 },
  label: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: Style.spacing.small.x4,
    paddingVertical: Style.spacing.small.x6,
    marginHorizontal: Style.spacing.small.root,
    marginBottom: Style.spacing.small.root,
    borderRadius: Style.borderRadius.x1,
  },
  // Equal shares need no space at their sides: it would only cut a long title.
  share: { paddingHorizontal: 0 },
  disabled: { opacity: 0.4 },
  title: { height: 17, lineHeight: 16.8, fontWeight: '500' },
  badge: {
    height: 20,
    minWidth: 20,
    marginLeft: Style.spacing.small.x2,
    borderRadius: 10,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  count: { fontWeight: '400', marginHorizontal: 5 },
})
