import { useFocusEffect } from '@react-navigation/core'
import { useCallback, useEffect, useMemo, useState } from 'react'

import { currentLanguageID } from '@/i18n/language'
import { useUserStore } from '@/models/stores'
import { laterCalls } from '@/services/api/laterCalls'
import {
  type ChosenValues,
  type FamilyVariations,
  getParamOptions,
  getProductValues,
  resolveProduct,
} from '@/services/catalog/variations'
import { type FurnitureDefinition, ParameterTypes } from '@/services/planner/vocabulary'
import { useLiveRef } from '@/services/useLiveRef'

import { type EditedParameter, isReference, workingCopy } from '../editedParameter'

/** The products that the selected one can be changed into, parameter by parameter. */
export function useFamily({ id, hasProductVariation }: FurnitureDefinition) {
  const { api } = useUserStore().environment
  const [family, setFamily] = useState<FamilyVariations | null>(null)
  const [currentId, setCurrentId] = useState(id)

  useEffect(() => {
    if (!hasProductVariation) return
    let isGone = false
    void laterCalls(api)
      .getFamilyVariations(id, currentLanguageID())
      .then(answer => {
        if (!isGone) setFamily(answer)
      })
    return () => {
      isGone = true
    }
  }, [api, id, hasProductVariation])

  const { values, parameters } = useMemo(() => variationsOf(family, currentId), [family, currentId])
  /** Finds the product that has the chosen values. */
  const target = useLiveRef(() => (family && values && chosenProduct(family, values, parameters)) ?? currentId)
  // Values are chosen on a screen over the panel, so the product is looked up when the panel shows again.
  useFocusEffect(useCallback(() => setCurrentId(target.current()), [target]))

  return {
    parameters,
    product: currentId === id ? undefined : family?.products.find(({ productID }) => productID === currentId),
    target,
  }
}

function variationsOf(family: FamilyVariations | null, productID: string) {
  const values = family ? getProductValues(family, productID) : undefined
  if (!family || !values) return { values, parameters: [] }
  const parameters = family.paramIDs.flatMap((id): EditedParameter[] => {
    const variationItems = getParamOptions(family, id, values)
    if (!variationItems.length) return []
    return [
      workingCopy({
        id,
        type: ParameterTypes.PRODUCT,
        displayName: id,
        currentValue: { dbId: values[id] ?? '', type: 'productMaterial' },
        possibleValues: { set: [], range: {} },
        displayValues: {},
        isVariation: true,
        variationItems,
      }),
    ]
  })
  return { values, parameters }
}

function chosenProduct(family: FamilyVariations, values: ChosenValues, parameters: EditedParameter[]) {
  for (const { id, currentValue } of parameters) {
    const chosen = isReference(currentValue) ? currentValue.dbId : ''
    if (chosen && chosen !== values[id]) return resolveProduct(family, values, id, chosen)?.productID
  }
  return undefined
}
