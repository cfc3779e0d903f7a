/*
 * Dims the planner around one control and points at that control with a bubble of text. Four dark
 * panes leave an opening over the control, and the arrow and the bubble go below or above it. All
 * places are worked out from the anchor on each render, so the anchor and the layout must be
 * measured from the same corner as the cover.
 */
import { StyleSheet, View } from 'react-native'
import Animated, { FadeIn, FadeInDown, FadeInUp, FadeOut } from 'react-native-reanimated'

import { TText } from '@/components'
import { KeptClear } from '@/components/banners/KeptClear'
import type { OnboardingStep } from '@/plannerHost/OnboardingStep'
import type { Layout } from '@/plannerHost/PlannerState'
import { usePanelFocus } from '@/platform/panelFocus'
import { MainColor, Style, TABLET_MAX_WIDTH, WhiteColor } from '@/theme'

import { CLOSE_SIZE, CloseButton, NextButton } from './buttons'
import type { PlannerSelectorAnchor } from '../workspace/selectors'

/**
 * Size of the arrow and also the gap between control and bubble. The arrow is a turned square
 * whose centre lies on the bubble's edge: below a control it starts 6 points under it and the
 * bubble 12, so half of it sticks out.
 */
const ARROW = 12

interface ContextualOnboardingHelperProps {
  step: OnboardingStep
  /** The place of the control that the step is about. */
  anchor: PlannerSelectorAnchor
  /**
   * Only the height is used. The upper bubble is placed from the bottom edge, so that it grows
   * upwards with its text: in a planner 800 high, a control at y = 700 gives a bottom of 112.
   */
  plannerLayout: Layout
  onNext: () => void
  onClose: () => void
}

/** A bubble that points at a control. Nothing else can be used until the step is left. */
export function ContextualOnboardingHelper({
  step: { description, buttonText, bottomLeftText, hideCloseBT, selectorKey },
  anchor: { mode, anchorX: x, anchorY: y, width, height },
  plannerLayout,
  onNext,
  onClose,
}: ContextualOnboardingHelperProps) {
  // The badge with the level reaches beyond its button.
  const margin = selectorKey === 'level' ? 10 : 0
  // The panes share these edges, so they meet without overlapping, which would show as darker
  // strips. The margin counts at the top and on the right only: for the level at x = 100, y = 200
  // and 40 wide, the opening starts at 190 and ends at 150 on the right.
  const [top, bottom, right] = [y - margin, y + width, x + width + margin]
  // A control at the top has its bubble underneath; with other modes the bubble goes above.
  const isBelow = mode === 'top'
  const coming = isBelow ? FadeInUp : FadeInDown
  // A step without a close button can't be dismissed, so leaving the panel counts as going on to
  // the next step.
  const focus = usePanelFocus(hideCloseBT ? onNext : onClose)
  // The bubble starts 125 points left of the control's centre and would reach to 20 points from
  // the right edge, unless its greatest width stops it earlier.
  return (
    <Animated.View {...focus} entering={FadeIn} exiting={FadeOut} style={styles.cover}>
      <View style={[styles.pane, { top: 0, left: 0, right: 0, height: top }]} />
      <View style={[styles.pane, { top, left: 0, width: x, height: bottom - top }]} />
      <View style={[styles.pane, { top, left: right, right: 0, height: bottom - top }]} />
      <View style={[styles.pane, { top: bottom, left: 0, right: 0, bottom: 0 }]} />
      <View style={[styles.cutOut, { top, left: x, width: right - x, height: bottom - top }]} />
      <Animated.View
        entering={coming}
        style={[
          styles.arrow,
          { left: x + (width - ARROW) / 2, top: isBelow ? y + height + ARROW / 2 : y - ARROW - margin - ARROW / 2 },
        ]}
      />
      <Animated.View
        accessibilityRole="alert"
        entering={coming}
        style={[
          styles.bubble,
          { left: x + width / 2 - 125 },
          isBelow ? { top: y + height + ARROW } : { bottom: plannerLayout.height - y + margin + ARROW },
        ]}
      >
        <KeptClear />
        <View style={styles.row}>
          <TText category="desc" color={WhiteColor} style={styles.description}>
            {description}
          </TText>
          {hideCloseBT ? <View style={styles.noClose} /> : <CloseButton onPress={onClose} />}
        </View>
        <View style={[styles.row, styles.foot]}>
          <TText category="desc" color={WhiteColor} style={styles.strong}>
            {bottomLeftText}
          </TText>
          {buttonText !== undefined && <NextButton title={buttonText} onPress={onNext} />}
        </View>
      </Animated.View>
    </Animated.View>
  )
}

const { small } = Style.spacing
/**
 * `noClose` is as large as the close button, so the description wraps the same way with or without
 * it.
 */
const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, outlineStyle: 'solid', outlineWidth: 0 },
  pane: { position: 'absolute', backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  cutOut: { position: 'absolute' },
  arrow: {
    position: 'absolute',
    width: ARROW,
    height: ARROW,
    backgroundColor: MainColor,
    transform: [{ rotate: '45deg' }],
  },
  bubble: {
    position: 'absolute',
    right: 20,
    maxWidth: TABLET_MAX_WIDTH,
    gap: small.x4,
    padding: small.x6,
    borderRadius: 12,
    backgroundColor: MainColor,
  },
  row: { flexDirection: 'row', gap: small.x4 },
  foot: { justifyContent: 'space-between' },
  description: { flex: 1, fontWeight: '400', lineHeight: 18 },
  strong: { fontWeight: '700' },
  noClose: { width: CLOSE_SIZE, height: CLOSE_SIZE },
})
