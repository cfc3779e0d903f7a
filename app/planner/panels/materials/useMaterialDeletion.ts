/*
 * Runs the deletion of a material from the question to the result. The marked material is state
 * for the grid to highlight, and both answers clear it.
 */
import { useState } from 'react'

import { translate } from '@/i18n/translate'
import { type ParameterValue, useParameterStore } from '@/models/catalog/ParameterStore'
import { alert } from '@/platform/alert'
import { sendHapticFeedback } from '@/platform/sendHapticFeedback'
import { handleError } from '@/services/api/handleError'

import { trackOwnMaterial } from './trackOwnMaterial'

/** Deletes a material of the user's own after asking; it is marked meanwhile. Others can't be deleted. */
export function useMaterialDeletion(onDeleted: (material: ParameterValue) => void) {
  const store = useParameterStore()
  const [marked, mark] = useState<ParameterValue>()

  async function remove(material: ParameterValue) {
    sendHapticFeedback()
    mark(undefined)
    trackOwnMaterial('remove_yes')
    // The caller hears of it only after the store has reported success, so a failed deletion
    // leaves the choice and the recent materials as they were.
    if (await store.deleteProduct(material)) onDeleted(material)
    else handleError()
  }
  return {
    marked,
    offerDeletion(material: ParameterValue) {
      // Any material can be pressed long, so the type is checked here, before anything is marked
      // or asked.
      if (material.type !== 'userProductMaterial') return
      mark(material)
      alert(translate('upload.remove'), '', [
        { text: translate('common.yes'), style: 'destructive', onPress: () => void remove(material) },
        {
          text: translate('common.no'),
          style: 'cancel',
          onPress: () => {
            mark(undefined)
            trackOwnMaterial('remove_no')
          },
        },
      ])
    },
  }
}
