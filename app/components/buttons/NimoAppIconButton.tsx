/*
 * Draws an icon in a square box, centred in a larger touch area, with an optional badge over the
 * upper right corner. The box takes its side from `size`, or a fixed one when `contained`, and its
 * colours from the theme and the disabled state. A spinner replaces the icon while loading, but
 * presses still come through unless `disabled` is set too.
 */
import { memo } from 'react'
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'

import { Icon, type IconName } from '@/components/pictures/Icon'
import { Spinner } from '@/components/pictures/Spinner'
import { TText } from '@/components/texts/TText'
import { MainColor, Style, WhiteColor, type ThemeColors } from '@/theme'

import { PPressable, type PPressableProps } from './PPressable'

/**
 * Sides of the visible box. The touch area stays at 44, so a small button has (44 - 32) / 2 = 6 of
 * touchable margin on each side.
 */
const SIDES = { small: 32, medium: 36, large: 44, planner: 44 }

export interface NimoAppIconButtonProps extends Omit<PPressableProps, 'children'> {
  icon: IconName
  /** What screen readers say, as the button shows no text. */
  accessibilityLabel: string
  isLoading?: boolean
  colors: ThemeColors
  /**
   * Makes the box 42 whatever `size` says and hides its border. When disabled, the icon changes
   * colour and not the ground.
   */
  contained?: boolean
  size?: keyof typeof SIDES
  /** A number or text in a badge, 0 included. */
  pastilleCount?: number | string
  /** Style of the visible box; `style` is that of the touch area around it. */
  contentStyle?: StyleProp<ViewStyle>
}

export const NimoAppIconButton = memo(function NimoAppIconButton({
  icon,
  isLoading = false,
  colors,
  contained = false,
  size = 'medium',
  pastilleCount,
  style,
  contentStyle,
  ...pressable
}: NimoAppIconButtonProps) {
  // Picks colours only; `disabled` also stays in `pressable`, where PPressable needs it to block
  // the press.
  const isDisabled = Boolean(pressable.disabled)
  // The fallback serves a size that isn't in the table, which the types can't rule out at run
  // time.
  const side = contained ? 42 : (SIDES[size] ?? SIDES.medium)
  const box = {
    width: side,
    height: side,
    borderColor: contained ? 'transparent' : colors.border,
    backgroundColor: isDisabled && !contained ? colors.grey100 : colors.backgroundSelector,
  }
  // The badge is a sibling of the pressable, so it neither shrinks nor dims with a press.
  // `disabledOpacity` is 1 because colours already show the disabled state.
  return (
    <View>
      <PPressable aria-busy={isLoading} {...pressable} disabledOpacity={1} style={[styles.touchArea, style]}>
        <View style={[styles.box, box, contentStyle]}>
          {isLoading ? (
            <Spinner size="small" />
          ) : (
            <Icon name={icon} size={24} color={contained && isDisabled ? colors.textDisabled : colors.text} />
          )}
        </View>
      </PPressable>
      {pastilleCount !== undefined && (
        <View style={styles.badge}>
          <TText category="detail" color={WhiteColor} style={styles.count}>
            {pastilleCount}
          </TText>
        </View>
      )}
    </View>
  )
})

const styles = StyleSheet.create({
  touchArea: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    padding: 8,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x2,
  },
  badge: {
    position: 'absolute',
    top: -2,
    right: -2,
    minWidth: 16,
    alignItems: 'center',
    borderRadius: 8,
    backgroundColor: MainColor,
    pointerEvents: 'none',
    paddingHorizontal: Style.spacing.small.x2,
    paddingVertical: Style.spacing.small.root,
  },
  count: { fontSize: 10, lineHeight: 12 },
})
