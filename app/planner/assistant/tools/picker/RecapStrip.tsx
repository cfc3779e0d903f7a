/*
 * Draws the result of a plan change as one horizontal row: the changed pieces, an arrow, and the
 * product that came in. The props alone decide what appears: pieces without a product get no
 * arrow, and a product without pieces stands by itself. The cards are passed as disabled, since
 * the row only shows what has happened.
 */
import { ScrollView, StyleSheet, View } from 'react-native'

import { Icon } from '@/components'
import type { PlanItem } from '@/services/planner/records'
import { Style, useThemedColors } from '@/theme'

import { ProductSquareCard } from './ProductSquareCard'
import type { ProductSummary } from './productSummary'

const RECAP_CARD_SIZE = 100

interface RecapStripProps {
  /** Pieces of the plan that were changed. */
  items?: readonly PlanItem[]
  /** The product that was added, or that replaced them. */
  into?: ProductSummary
  /** The pieces were removed. */
  removed?: boolean
}

/** The result of a tool in pictures. */
export function RecapStrip({ items = [], into, removed = false }: RecapStripProps) {
  const { description } = useThemedColors()
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.strip}>
      {items.length > 0 && (
        <View style={[styles.items, removed && styles.removed]}>
          {items.map(({ uuid, name, thumbnailURLMedium }) => (
            <ProductSquareCard
              key={uuid}
              disabled
              size={RECAP_CARD_SIZE}
              product={{ productId: uuid, name, thumbnail: thumbnailURLMedium }}
            />
          ))}
        </View>
      )}
      {into && items.length > 0 && <Icon name="arrowRight" size={20} color={description} />}
      {into && <ProductSquareCard disabled size={RECAP_CARD_SIZE} product={into} />}
    </ScrollView>
  )
}

/**
 * Used twice because the pieces sit in a View of their own, which lets them be dimmed together;
 * the strip's gap doesn't reach inside it.
 */
const gap = Style.spacing.small.x4
const styles = StyleSheet.create({
  strip: { alignItems: 'center', padding: Style.spacing.small.x2, gap },
  items: { flexDirection: 'row', gap },
  removed: { opacity: 0.4 },
})
