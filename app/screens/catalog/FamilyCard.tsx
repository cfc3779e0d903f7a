/*
 * Draws a pressable card with a picture, a name and a product count, and reports a press by the
 * card's index. It is wrapped in memo, so a parent's render reaches it only when one of its props
 * has changed.
 */
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { images } from '@/assets/images'
import { IImage, PPressable, type PPressableProps, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { Style, type ThemeColors } from '@/theme'

/**
 * Accepts the remaining pressable props too. They are spread after the default test id, which they
 * can therefore replace, and before disabled and onPress, which the card sets itself.
 */
interface Props extends Omit<PPressableProps, 'children' | 'onPress' | 'disabled'> {
  name: string
  /** Number of products. */
  count: number
  /**
   * Names the test ids and is handed back on a press: the card with index 2 calls onDetails(2).
   */
  index: number
  /**
   * Without a source the emptyFavorite picture is shown.
   */
  source?: number
  /**
   * One function can serve all cards, as it receives the index. It should keep its identity
   * between renders, or memo saves nothing.
   */
  onDetails: (index: number) => void
  disabled: boolean
  colors: ThemeColors
}

/** A room or a kind of material, as the catalog's first page shows it. */
export const FamilyCard = memo(function FamilyCard({
  name,
  count,
  index,
  source = images.emptyFavorite.src,
  onDetails,
  disabled,
  colors,
  style,
  ...pressable
}: Props) {
  // The parent's style comes last in the array and so wins over the card's own.
  return (
    <PPressable
      {...testProp(`collectionItem${index}BT`)}
      {...pressable}
      disabled={disabled}
      disabledOpacity={0.5}
      onPress={() => onDetails(index)}
      style={[styles.card, { backgroundColor: colors.backgroundSelector, borderColor: colors.border }, style]}
    >
      <View style={styles.picture}>
        <IImage source={source} resizeMode="cover" style={styles.fill} />
      </View>
      <TText category="desc" color={colors.text} textAlign="center" numberOfLines={1} style={styles.name}>
        {name}
      </TText>
      <View style={[styles.pill, { backgroundColor: colors.grey50 }]}>
        <TText {...testProp(`category${index}Details`)} category="detail" color={colors.text}>
          {`${count} ${translate('catalog.productsKey')}`}
        </TText>
      </View>
    </PPressable>
  )
})

const { small } = Style.spacing
/**
 * In `card`, paddingVertical takes precedence over padding at the top and bottom. The picture is
 * square: in a card with 100 points of inner width it measures 70 by 70.
 */
const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: small.x4,
    padding: small.x4,
    paddingVertical: small.x6,
    borderRadius: Style.borderRadius.x2,
    borderWidth: Style.border.standard,
  },
  picture: { width: '70%', aspectRatio: 1, borderRadius: Style.borderRadius.x1, overflow: 'hidden' },
  fill: { width: '100%', height: '100%' },
  name: { fontWeight: '700' },
  pill: { paddingHorizontal: small.x4, paddingVertical: small.x2, borderRadius: 10 },
})
