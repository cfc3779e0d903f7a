import { useFocusEffect } from '@react-navigation/core'
import { useCallback, useEffect, useState } from 'react'

import { currentLanguageID } from '@/i18n/language'
import { useUserStore } from '@/models/stores'
import { laterCalls } from '@/services/api/laterCalls'
import type { FurnitureDefinition } from '@/services/planner/vocabulary'

import { FamilyEditing } from './FamilyEditing'

/** The family of the selected product; undefined until the catalog has told it, and for a product that has none. */
export function useFamily({ id, hasProductVariation }: FurnitureDefinition): FamilyEditing | undefined {
  const { api } = useUserStore().environment
  const [family, setFamily] = useState<FamilyEditing>()
  useEffect(() => {
    if (!hasProductVariation) return
    let isGone = false
    void laterCalls(api)
      .getFamilyVariations(id, currentLanguageID())
      .then(answer => {
        if (!isGone && answer) setFamily(new FamilyEditing(answer, id))
      })
    return () => {
      isGone = true
    }
  }, [api, id, hasProductVariation])
  // Values are chosen on a screen over the panel, so the product is looked up when the panel shows again.
  useFocusEffect(useCallback(() => family?.takeChosen(), [family]))
  return family
}
