/*
 * Fills the sheet until its product is there: it has the card fetch itself and shows a spinner, an
 * error with a retry, or a text if the product is gone. It hands no result back, as the card
 * itself holds the outcome.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet } from 'react-native'

import { FullScreenLoaderActivity, ListError, TText, VStack } from '@/components'
import { translate } from '@/i18n/translate'
import type { ProductCardModel } from '@/models/catalog/ProductCardModel'
import { useNeeded } from '@/models/useNeeded'
import { TransparentColor, useThemedColors } from '@/theme'

/** Shown in the sheet while the product is loading, which this starts. */
export const ProductLoader = observer(function ProductLoader({ card }: { card: ProductCardModel }) {
  const { text } = useThemedColors()
  // The first function tells whether a fetch is still needed: not once the card has its product or
  // is known to be gone.
  const { hasFailed, retry } = useNeeded(
    () => !card.product && !card.isGone,
    () => card.fetch(),
  )
  // Comes after the hook, as hooks must run in the same order on each render, and before the
  // error, as a retry is no use here.
  if (card.isGone)
    return (
      <VStack flex>
        <TText category="h3" color={text} textAlign="center">
          {translate('product.gone')}
        </TText>
      </VStack>
    )
  return hasFailed ? (
    <ListError retry={retry} style={styles.clear} />
  ) : (
    <FullScreenLoaderActivity style={styles.clear} />
  )
})

const styles = StyleSheet.create({ clear: { backgroundColor: TransparentColor } })
