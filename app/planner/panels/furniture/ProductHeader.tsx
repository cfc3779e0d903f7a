/*
 * Shows picture, brand and name of a product on a card that can be pressed. Its only state is
 * whether it is being pressed, which colours the border; opening the sheet is left to the navigate
 * function from the caller. Picture, logo, brand name and product name are each left out when
 * missing, so a sparse selection still gives a usable card.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { NetworkImage, PPressable, testProp, TText } from '@/components'
import { settings } from '@/services/settings'
import { Style, type ThemeColors, TransparentColor, WhiteColor } from '@/theme'

export interface ProductHeaderProps {
  /**
   * Just the fields that the card needs, so that a selected piece as well as a product from its
   * family can be passed in.
   */
  selection: {
    id: string
    name?: string
    image?: string
    /**
     * The logo's address is built from the id, while the name stands on its own: a brand with a
     * name but no id shows text alone. An id of 0 counts as none.
     */
    brand?: { id?: number; name?: string }
    isUserProduct: boolean
  }
  colors: ThemeColors
  /**
   * The sheet expects the id as productID, so the card's id is renamed on the way.
   */
  navigate: (sheet: 'productInfo', product: { productID: string; isUserProduct: boolean }) => void
}

/** The edited product. A press opens its sheet. */
export function ProductHeader({
  selection: { id, name, image, brand, isUserProduct },
  colors,
  navigate,
}: ProductHeaderProps) {
  // Scale and opacity stay at 1 during a press, which leaves the coloured border as the sign of
  // it.
  const [isPressed, setPressed] = useState(false)
  return (
    <PPressable
      {...testProp('productHeaderBT')}
      onPress={() => navigate('productInfo', { productID: id, isUserProduct })}
      scaleTo={1}
      activeOpacity={1}
      onPressIn={() => setPressed(true)}
      onPressOut={() => setPressed(false)}
      style={[styles.card, isPressed && { borderColor: colors.primaryMain }]}
    >
      {image && (
        <NetworkImage
          uri={image}
          resizeMode="contain"
          backgroundColor={WhiteColor}
          style={[styles.picture, { borderColor: colors.border }]}
        />
      )}
      <View style={styles.texts}>
        <View style={styles.brand}>
          {brand?.id ? (
            <NetworkImage
              uri={`${settings.storageURL}/data/brands/logos/${brand.id}/default.png`}
              resizeMode="contain"
              backgroundColor={TransparentColor}
              style={styles.logo}
            />
          ) : null}
          {brand?.name ? (
            <TText category="detail" color={colors.text} numberOfLines={1} style={styles.shrink}>
              {brand.name}
            </TText>
          ) : null}
        </View>
        {name ? (
          <TText category="h3" color={colors.text} numberOfLines={2} ellipsizeMode="tail">
            {name}
          </TText>
        ) : null}
      </View>
    </PPressable>
  )
}

const { small } = Style.spacing
/**
 * The card has a transparent border from the start; a press changes just its colour, so the
 * content doesn't shift.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: small.x6,
    padding: small.x2,
    borderWidth: Style.border.standard,
    borderColor: TransparentColor,
    borderRadius: Style.borderRadius.x3,
  },
  picture: { width: 80, height: 80, borderWidth: Style.border.standard, borderRadius: Style.borderRadius.x2 },
  texts: { flex: 1, gap: small.x2 },
  brand: { flexDirection: 'row', alignItems: 'center', gap: small.x4 },
  logo: { width: 32, height: 32 },
  shrink: { flexShrink: 1 },
})
