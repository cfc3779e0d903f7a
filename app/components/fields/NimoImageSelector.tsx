/*
 * Draws a tile with a picture, a scrim and a bottom row for title and check mark, stacked in that
 * order because later siblings cover earlier ones. The owner keeps the choice: a press goes out
 * through the passed `onPress`, and `isSelected` brings the result back.
 */
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { images } from '@/assets/images'
import { PPressable, type PPressableProps } from '@/components/buttons/PPressable'
import { IImage, type IImageProps } from '@/components/pictures/IImage'
import { Icon } from '@/components/pictures/Icon'
import { TText } from '@/components/texts/TText'
import { MainColor, Style, WhiteColor, type ThemeColors } from '@/theme'

/**
 * The remaining props are spread after the role and the checked state, so a caller can replace
 * both, for instance with a radio role where just one picture may be chosen.
 */
export interface NimoImageSelectorProps extends Omit<PPressableProps, 'children'> {
  source: IImageProps['source']
  title?: string
  isSelected: boolean
  colors: ThemeColors
}

/** A picture that can be chosen. */
export const NimoImageSelector = memo(function NimoImageSelector({
  source,
  title,
  isSelected,
  colors,
  style,
  ...pressable
}: NimoImageSelectorProps) {
  return (
    <PPressable
      accessibilityRole="checkbox"
      aria-checked={isSelected}
      {...pressable}
      style={[styles.tile, { borderColor: colors.grey100 }, isSelected && styles.selected, style]}
    >
      <IImage source={source} resizeMode="cover" style={StyleSheet.absoluteFill} />
      {/* Keeps white marks readable on a bright picture. */}
      <IImage source={images.tileBottomScrim.src} resizeMode="stretch" style={StyleSheet.absoluteFill} />
      <View style={styles.bottom}>
        {title && (
          <TText category="desc" color={WhiteColor} numberOfLines={2} style={styles.title}>
            {title}
          </TText>
        )}
        {isSelected && (
          <View style={styles.mark}>
            <Icon name="check" size={18} color={WhiteColor} />
          </View>
        )}
      </View>
    </PPressable>
  )
})

/**
 * The ratio gives a tile 150 wide a height of 100, and `overflow` cuts the pictures to the round
 * corners. The title takes the free width and so pushes the mark to the right end; without a title
 * the mark stands at the left.
 */
const styles = StyleSheet.create({
  tile: {
    aspectRatio: 1.5,
    justifyContent: 'flex-end',
    borderRadius: Style.borderRadius.x2,
    borderWidth: Style.border.standard,
    overflow: 'hidden',
  },
  selected: { borderWidth: 2, borderColor: MainColor },
  bottom: { flexDirection: 'row', alignItems: 'center', minHeight: 44, paddingHorizontal: 15, gap: 2 },
  title: { flex: 1, fontWeight: '700', lineHeight: Style.typography.lineHeight.x3 },
  mark: {
    width: 26,
    height: 26,
    borderRadius: 30,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(2, 5, 18, 0.5)',
  },
})
