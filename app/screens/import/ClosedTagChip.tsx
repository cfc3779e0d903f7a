/*
 * Draws one tag as a rounded button: filled with a plus when a press adds it, outlined with a
 * cross when a press removes it. It keeps no state of its own and hands the tag to onToggle, so
 * the owner decides what changes.
 */
import { StyleSheet } from 'react-native'

import { Icon, PPressable, type PPressableProps, TText } from '@/components'
import type { Tag } from '@/services/api/types'
import { MainColor, Style, useThemedColors, WhiteColor } from '@/theme'

interface Props extends Omit<PPressableProps, 'onPress' | 'children'> {
  closedTag: Tag
  /**
   * Without it the chip still shows its tag but is disabled.
   */
  onToggle?: (tag: Tag) => void
  /** What a press does: adds the tag, or removes it. */
  variant: 'add' | 'remove'
}

/**
 * The remaining props are spread after aria-pressed, which a caller can therefore override, but
 * before disabled and onPress, which the chip sets itself.
 */
export function ClosedTagChip({ closedTag, onToggle, variant, style, ...pressable }: Props) {
  const { primaryMain } = useThemedColors()
  const isAdd = variant === 'add'
  const color = isAdd ? WhiteColor : primaryMain
  return (
    <PPressable
      aria-pressed={!isAdd}
      {...pressable}
      disabled={!onToggle}
      onPress={() => onToggle?.(closedTag)}
      style={[styles.chip, isAdd ? styles.filled : { borderColor: primaryMain }, style]}
    >
      {isAdd && <Icon name="plus" size={16} color={color} />}
      <TText category="normal" color={color} numberOfLines={1} style={styles.text}>
        {closedTag.name}
      </TText>
      {!isAdd && <Icon name="close" size={16} color={color} />}
    </PPressable>
  )
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    maxWidth: '100%',
    minHeight: 36,
    gap: Style.spacing.small.x2,
    paddingHorizontal: Style.spacing.small.x6,
    borderWidth: Style.border.standard,
    borderRadius: 18,
  },
  filled: { backgroundColor: MainColor, borderColor: MainColor },
  text: { fontWeight: '500', flexShrink: 1 },
})
