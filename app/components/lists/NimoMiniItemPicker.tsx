/*
 * Draws a small round swatch that reports its index when pressed. The kind of content decides what
 * fills the circle: a background colour, a network picture, or a number followed by a plus sign.
 * Selection adds a ring around the circle and a stronger border, and is announced to screen
 * readers except on the number.
 */
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { PPressable, type PPressableProps } from '@/components/buttons/PPressable'
import { NetworkImage } from '@/components/pictures/NetworkImage'
import { TText } from '@/components/texts/TText'
import type { ThemeColors } from '@/theme'

/** Width of the ring around the chosen one. */
export const MiniItemSelectionRingWidth = 3
export const MINI_ITEM_SIDE = 40

/**
 * `kind` tells which other field exists, so checking it is enough for TypeScript to allow `color`,
 * `url` or `value`. A value of 5 is shown as `5+`.
 */
export type MiniItemContent =
  { kind: 'color'; color: string } | { kind: 'url'; url: string } | { kind: 'number'; value: number }

export interface NimoMiniItemPickerProps extends Omit<PPressableProps, 'onPress' | 'children'> {
  /**
   * Handed back to `onPress` unchanged. One stable handler can thus serve a whole row, and `memo`
   * skips swatches whose props stayed the same; a fresh inline handler or content object would
   * undo that.
   */
  index: number
  /** What screen readers say of a colour or picture; a number is read as it is. */
  accessibilityLabel: string | undefined
  content: MiniItemContent
  isSelected?: boolean
  onPress: (index: number) => void
  colors: ThemeColors
}

/** A round swatch: a colour, a picture, or the number of further ones. */
export const NimoMiniItemPicker = memo(function NimoMiniItemPicker({
  index,
  content,
  isSelected = false,
  onPress,
  colors,
  style,
  ...pressable
}: NimoMiniItemPickerProps) {
  return (
    <PPressable
      // The number opens the others; it isn't one of them.
      aria-pressed={content.kind === 'number' ? undefined : isSelected}
      {...pressable}
      onPress={() => onPress(index)}
      style={[styles.side, style]}
    >
      {isSelected && <View style={[styles.ring, { borderColor: colors.primaryDark }]} />}
      <View
        style={[
          styles.side,
          styles.swatch,
          { borderColor: colors.grey100, backgroundColor: colors.backgroundPaperPanel },
          content.kind === 'color' && { backgroundColor: content.color },
          isSelected && { borderColor: colors.primaryMain, borderWidth: 2 },
        ]}
      >
        {content.kind === 'url' && (
          <NetworkImage uri={content.url} backgroundColor={colors.backgroundPaperPanel} style={styles.fill} />
        )}
        {content.kind === 'number' && (
          <TText category="detail" color={colors.text} style={styles.number}>{`${content.value}+`}</TText>
        )}
      </View>
    </PPressable>
  )
})

/**
 * Outer radius of the ring: 40 / 2 + 3 = 23. The ring reaches 3 beyond the swatch on each side, so
 * its box is 46 wide and half of that makes a full circle.
 */
const ROUND = MINI_ITEM_SIDE / 2 + MiniItemSelectionRingWidth
/**
 * The ring lies outside the flow, so choosing a swatch does not shift its neighbours. Clipping
 * belongs to `swatch` and not to `side`, which also sizes the pressable: there it would cut the
 * ring off.
 */
const styles = StyleSheet.create({
  side: { width: MINI_ITEM_SIDE, height: MINI_ITEM_SIDE },
  swatch: {
    borderRadius: MINI_ITEM_SIDE / 2,
    borderWidth: 1,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  ring: {
    position: 'absolute',
    inset: -MiniItemSelectionRingWidth,
    borderRadius: ROUND,
    borderWidth: MiniItemSelectionRingWidth,
  },
  fill: { width: '100%', height: '100%' },
  number: { fontSize: 10 },
})
