import type { ReactNode } from 'react'
import { Pressable, ScrollView, StyleSheet, View } from 'react-native'
import Animated, { FadeIn, FadeInDown, FadeInUp, FadeOut } from 'react-native-reanimated'

import { KeptClear } from '@/components/banners/KeptClear'
import type { Layout } from '@/plannerHost/PlannerState'
import { usePanelFocus } from '@/platform/panelFocus'
import { Style } from '@/theme'

import type { PlannerSelectorAnchor } from './selectors'
import { useBack } from '../useBack'

export const ItemHeight = 42
export const ARROW_SIZE = 12
const DIM = 'rgba(0, 0, 0, 0.4)'
/** How far the popover reaches over its button, and its arrow into the list. */
const OVERLAP = 5
const ARROW_SUNK = 6
/** The least distance to the edges of the screen. */
const MARGIN = 8

interface PlannerSelectorProps {
  plannerSelectorAnchor: PlannerSelectorAnchor
  plannerLayout: Layout
  backgroundColor: string
  selectorWidth?: number
  close: () => void
  children: ReactNode
}

/** A popover that points at its button and dims the rest. The first touch beside it closes it. */
export function PlannerSelector({
  plannerSelectorAnchor,
  plannerLayout,
  backgroundColor,
  selectorWidth = 190,
  close,
  children,
}: PlannerSelectorProps) {
  const { mode, anchorX, anchorY, width, height } = plannerSelectorAnchor
  const isBelow = mode === 'top'
  const end = isBelow ? anchorY + height - OVERLAP : plannerLayout.height - anchorY - OVERLAP
  // A longer list scrolls: a house may have more floors than a phone held sideways has room for.
  const place = { [isBelow ? 'top' : 'bottom']: end, maxHeight: plannerLayout.height - end - MARGIN }
  // Near an edge the list stays on the screen, and only its arrow stays at the button.
  const middle = anchorX + width / 2
  const left = Math.max(MARGIN, Math.min(middle - selectorWidth / 2, plannerLayout.width - selectorWidth - MARGIN))
  const arrow = (
    <View
      style={[
        styles.arrow,
        { backgroundColor, left: middle - left - ARROW_SIZE / 2 },
        isBelow ? { marginBottom: -ARROW_SUNK } : { marginTop: -ARROW_SUNK },
      ]}
    />
  )
  const focus = usePanelFocus(close)
  useBack(() => {
    close()
    return true
  })
  return (
    <View style={styles.cover}>
      <Animated.View entering={FadeIn} exiting={FadeOut} style={[styles.cover, styles.dim]}>
        <Pressable accessible={false} tabIndex={-1} onPress={close} style={styles.cover} />
      </Animated.View>
      <Animated.View
        entering={(isBelow ? FadeInUp : FadeInDown).duration(200)}
        exiting={FadeOut}
        style={[styles.popover, place, { width: selectorWidth, left }]}
      >
        {isBelow && arrow}
        <View {...focus} style={[styles.list, { backgroundColor }]}>
          <ScrollView bounces={false}>{children}</ScrollView>
          <KeptClear />
        </View>
        {!isBelow && arrow}
      </Animated.View>
    </View>
  )
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill },
  dim: { backgroundColor: DIM },
  popover: { position: 'absolute' },
  arrow: {
    width: ARROW_SIZE,
    height: ARROW_SIZE,
    borderRadius: Style.spacing.small.root,
    transform: [{ rotate: '45deg' }],
    // It lies over the nearest row.
    pointerEvents: 'none',
  },
  list: { width: '100%', flexShrink: 1, borderRadius: 8, overflow: 'hidden', outlineStyle: 'solid', outlineWidth: 0 },
})
