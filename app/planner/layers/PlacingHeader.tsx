/*
 * Draws a row with the product's picture beside a title and a description. The picture and the
 * label over its lower edge form one button that calls change, while the texts don't react to a
 * press.
 */
import { StyleSheet, View } from 'react-native'

import { NetworkImage, PPressable, testProp, TText } from '@/components'
import { Text } from '@/components/legacy'
import { translate } from '@/i18n/translate'
import { BlackColor, Style, transformAlpha, useThemedColors, WhiteColor } from '@/theme'

interface PlacingHeaderProps {
  /** Picture of the product. */
  uri: string
  /**
   * Kept to one line and cut at its end with an ellipsis, while the description may wrap.
   */
  title: string
  description: string
  /** Opens the catalog to choose another product. */
  change: () => void
}

/** What is being placed, and how. */
export function PlacingHeader({ uri, title, description, change }: PlacingHeaderProps) {
  const colors = useThemedColors()
  // The label lies inside the pressable, so a press on it counts as one on the picture. Because
  // the picture is fitted whole into its square, a product that isn't square leaves bare strips,
  // which the white background fills.
  return (
    <View style={styles.row}>
      <PPressable {...testProp('changeProductBT', translate('common.change'))} onPress={change}>
        <NetworkImage uri={uri} resizeMode="contain" backgroundColor={WhiteColor} style={styles.picture} />
        <View style={styles.label}>
          <TText category="detail" numberOfLines={1} color={WhiteColor} textAlign="center" style={styles.change}>
            {translate('common.change')}
          </TText>
        </View>
      </PPressable>
      <View style={styles.texts}>
        <Text category="h4" numberOfLines={1} ellipsizeMode="tail">
          {title}
        </Text>
        <TText category="desc" color={colors.text}>
          {description}
        </TText>
      </View>
    </View>
  )
}

/**
 * Has to stand before the styles, which read it as soon as the module is loaded.
 */
const SIDE = 50
/**
 * The label repeats the picture's corner radius at the bottom, as its dark background would
 * otherwise stick out of the rounded corners. The flex of the texts limits them to the width left
 * beside the picture, without which a long title could outgrow the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Style.spacing.small.x6 },
  picture: { width: SIDE, height: SIDE, borderRadius: Style.borderRadius.x1 },
  label: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    backgroundColor: transformAlpha(BlackColor, 0.6),
    borderBottomLeftRadius: Style.borderRadius.x1,
    borderBottomRightRadius: Style.borderRadius.x1,
  },
  change: { fontSize: 10, lineHeight: 14 },
  texts: { flex: 1, gap: Style.spacing.small.x2 },
})
