import { useMemo, useState } from 'react'

import type { VariationValue } from '@/services/catalog/product'

import { createProductFromVariation, type Product } from './Product'

/** The product in the colour that the user chose on this card, or as it is. */
export function useColorChoice(product: Product | null) {
  const [chosen, setChosen] = useState<{ base: string; variation: VariationValue }>()
  // A choice is dropped with its product: users who come back to the first one find it as it was.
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
