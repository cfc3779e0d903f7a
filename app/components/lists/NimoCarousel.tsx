/*
 * Shows items one page at a time and moves on to the next every five seconds. The wanted index
 * lives in state here and goes down to the pager; swipes, arrows and the timer all set that same
 * state. A drag stops the timer and coming to rest starts it anew, while it is off altogether when
 * the screen is not in front, when motion is reduced, when a pointer or the focus is inside, or
 * when there are fewer than two items. An effect reports the item in view.
 */
import { useIsFocused } from '@react-navigation/native'
import { useCallback, useEffect, useRef, useState, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useReducedMotion } from 'react-native-reanimated'

import { PPressable } from '@/components/buttons/PPressable'
import { Icon } from '@/components/pictures/Icon'
import { translate } from '@/i18n/translate'
import { Pages } from '@/platform/Pages'
import { useLiveRef } from '@/services/useLiveRef'
import { Style, type ThemeColors } from '@/theme'

const ADVANCE_MS = 5000

export interface NimoCarouselProps<Item> {
  items: readonly Item[]
  colors: ThemeColors
  testID?: string
  onPressItem?: (item: Item) => void
  /** Called for the item in view, and again each time the screen is returned to. */
  onItemVisible?: (item: Item) => void
  renderItem: (item: Item, width: number) => ReactNode
}

/** One item at a time; it moves on by itself while its screen is in front and nobody holds or reads it. */
export function NimoCarousel<Item>({
  items,
  colors,
  testID = 'carousel',
  onPressItem,
  onItemVisible,
  renderItem,
}: NimoCarouselProps<Item>) {
  const count = items.length
  const isFocused = useIsFocused()
  // Stays 0 until the first layout, then holds the width inside both borders: a frame of 300 with
  // borders of 2 gives 296.
  const [width, setWidth] = useState(0)
  const [wanted, setIndex] = useState(0)
  // Clamped at every render, so a list that shrinks shows its last item and not a hole: wanted 4
  // with 3 items gives 2. An empty list gives 0, not -1.
  const index = Math.min(wanted, Math.max(count - 1, 0))
  const [isPointedAt, setPointedAt] = useState(false)
  const [hasFocus, setHasFocus] = useState(false)
  // The hook has to stand first: behind a `||` it would be skipped in some renders, which React
  // forbids.
  const isStill = useReducedMotion() || isPointedAt || hasFocus
  // The remainder leads from the last page to the first: with 3 items, index 2 gives 3 % 3 = 0.
  const timer = useAdvance(isFocused && count > 1 && !isStill, () => setIndex((index + 1) % count))

  const latest = useLiveRef({ items, onItemVisible })
  // Items and handler are read through the ref and not listed as dependencies, so a new array or
  // inline function from the parent does not report the same item twice.
  useEffect(() => {
    if (isFocused && count > 0) latest.current.onItemVisible?.(latest.current.items[index])
  }, [isFocused, index, count, latest])

  return (
    <View
      testID={testID}
      onPointerEnter={() => setPointedAt(true)}
      onPointerLeave={() => setPointedAt(false)}
      onFocus={() => setHasFocus(true)}
      onBlur={() => setHasFocus(false)}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width - 2 * Style.border.larger)}
      style={[styles.frame, { borderColor: colors.grey100 }]}
    >
      <Pages
        count={count}
        index={index}
        width={width}
        onIndexChange={setIndex}
        onDragStart={timer.stop}
        onRest={timer.restart}
        renderPage={page => {
          const item = items[page]
          return (
            item !== undefined && (
              <PPressable onPress={() => onPressItem?.(item)} style={{ width }}>
                {renderItem(item, width)}
              </PPressable>
            )
          )
        }}
      />
      {index > 0 && <Arrow side="left" onPress={() => setIndex(index - 1)} setHasFocus={setHasFocus} />}
      {index < count - 1 && <Arrow side="right" onPress={() => setIndex(index + 1)} setHasFocus={setHasFocus} />}
    </View>
  )
}

interface ArrowProps {
  /**
   * Serves three times: as the end of the translation key, as the style property set to 0, and to
   * choose the icon.
   */
  side: 'left' | 'right'
  onPress: () => void
  setHasFocus: (hasFocus: boolean) => void
}

function Arrow({ side, onPress, setHasFocus }: ArrowProps) {
  // At the last item an arrow goes with the focus in it, and no event tells.
  useEffect(() => () => setHasFocus(false), [setHasFocus])
  return (
    <PPressable
      onPress={onPress}
      accessibilityLabel={translate(`common.${side}`)}
      style={[styles.arrow, { [side]: 0 }]}
    >
      <View style={styles.arrowBox}>
        <Icon name={side === 'left' ? 'chevronLeft' : 'chevronRight'} size={18} color="white" />
      </View>
    </PPressable>
  )
}

/** A timer that runs at most once at a time: `restart` begins it anew. */
function useAdvance(isOn: boolean, advance: () => void) {
  const timer = useRef<ReturnType<typeof setInterval>>(undefined)
  const latest = useRef({ isOn, advance })
  // Must stay above the effect that calls `restart`: effects run in order, and `restart` would
  // otherwise read the `isOn` of the former render.
  useEffect(() => {
    latest.current = { isOn, advance }
  })

  const stop = useCallback(() => clearInterval(timer.current), [])
  const restart = useCallback(() => {
    clearInterval(timer.current)
    // Each tick calls the latest `advance`, so it counts on from the page then in view though the
    // interval is not renewed.
    if (latest.current.isOn) timer.current = setInterval(() => latest.current.advance(), ADVANCE_MS)
  }, [])
  useEffect(() => {
    restart()
    return stop
  }, [isOn, restart, stop])
  return { stop, restart }
}

const styles = StyleSheet.create({
  frame: { borderRadius: Style.borderRadius.x1, borderWidth: Style.border.larger, overflow: 'hidden' },
  arrow: { position: 'absolute', top: 0, bottom: 0, justifyContent: 'center', margin: 8 },
  arrowBox: {
    width: 26,
    height: 26,
    borderRadius: 7,
    backgroundColor: 'rgba(2, 5, 18, 0.5)',
    alignItems: 'center',
    justifyContent: 'center',
  },
})
