import { useMemo, useState } from 'react'

import type { VariationValue } from '@/services/catalog/product'

import { createProductFromVariation, type Product } from './Product'

/** A product, or its sibling in the colour that was chosen for it. Another product is itself. */
export function useColorChoice(product: Product | null) {
  const [chosen, setChosen] = useState<{ base: string; variation: VariationValue }>()
  // Whoever comes back to the first product finds it as it is.
  if (chosen && product && chosen.base !== product.productID) setChosen(undefined)
  const variation = chosen && chosen.base === product?.productID ? chosen.variation : undefined
  const shown = useMemo(
    () =>
      product && variation && variation.productID !== product.productID
        ? createProductFromVariation(product, variation)
        : product,
    [product, variation],
  )
  const choose = (next: VariationValue) => product && setChosen({ base: product.productID, variation: next })
  return [shown, choose] as const
}
