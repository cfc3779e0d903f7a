/*
 * Draws a product as a square picture with its name and brand at the lower edge, and a skeleton
 * with the same outline for a product that isn't there yet. Both share one square style and one
 * shimmer, which the picture also uses as its placeholder and fallback.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { StyleSheet, View } from 'react-native'

import { NetworkImage, Placeholder, PPressable, TText } from '@/components'
import { Style, useThemedColors, WhiteColor } from '@/theme'

import type { ProductSummary } from './productSummary'

interface ProductSquareCardProps {
  product: ProductSummary
  size: number
  disabled?: boolean
  /**
   * Without it the card can't be pressed, but keeps its full opacity, so it can also serve as a
   * plain picture.
   */
  onPress?: (productId: string) => void
}

export function ProductSquareCard({ product, size, disabled, onPress }: ProductSquareCardProps) {
  const { card, grey50 } = useThemedColors()
  const { productId, name, brand, thumbnail } = product
  return (
    <PPressable
      disabled={disabled || !onPress}
      disabledOpacity={1}
      onPress={() => onPress?.(productId)}
      style={[styles.square, { width: size, height: size, borderColor: grey50 }]}
    >
      <NetworkImage
        uri={thumbnail}
        backgroundColor={card}
        placeholder={<Shimmer />}
        fallback={<Shimmer />}
        style={StyleSheet.absoluteFill}
      />
      <LinearGradient colors={['transparent', 'rgba(0,0,0,0.65)']} style={styles.caption}>
        <TText category="detail" color={WhiteColor} numberOfLines={2} style={[styles.text, styles.name]}>
          {name}
        </TText>
        {brand && (
          <TText category="detail" color="rgba(255,255,255,0.75)" numberOfLines={1} style={styles.text}>
            {brand}
          </TText>
        )}
      </LinearGradient>
    </PPressable>
  )
}

/**
 * Takes the same size and border as the real card, so swapping one for the other doesn't move its
 * neighbours.
 */
export function ProductSquareCardSkeleton({ size }: { size: number }) {
  const { grey50 } = useThemedColors()
  return (
    <View style={[styles.square, { width: size, height: size, borderColor: grey50 }]}>
      <Shimmer />
    </View>
  )
}

/**
 * Has no size of its own: it fills its parent, which must have one.
 */
function Shimmer() {
  const { background, placeholder1 } = useThemedColors()
  return <Placeholder reverse colors={[background, placeholder1, background]} style={StyleSheet.absoluteFill} />
}

/**
 * The picture is positioned absolutely and takes no part in the layout, so `flex-end` pushes the
 * caption alone to the bottom. `overflow` clips the picture to the rounded corners. The caption
 * ignores touches, so that a tap on the text reaches the card, and its large top padding gives the
 * gradient room to fade in above the name.
 */
const styles = StyleSheet.create({
  square: {
    justifyContent: 'flex-end',
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x2,
    overflow: 'hidden',
  },
  caption: { padding: Style.spacing.small.x2, paddingTop: Style.spacing.medium.x10, pointerEvents: 'none' },
  // Pictures of products are white at the edge, so the text needs a shadow where the gradient is still thin.
  text: { textShadowColor: 'rgba(0, 0, 0, 0.7)', textShadowOffset: { width: 0, height: 0 }, textShadowRadius: 4 },
  name: { fontWeight: '700' },
})
