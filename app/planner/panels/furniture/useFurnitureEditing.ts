import { useState } from 'react'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { FurnitureDefinition } from '@/services/planner/vocabulary'

import { workingCopy } from '../editedParameter'
import { useOnLeave } from '../useOnLeave'
import { useFamily } from './useFamily'

/**
 * A copy of the settings of a thing, which is sent to the plan when the panel closes. If another product of its family
 * was chosen, that one comes with its own settings.
 */
export function useFurnitureEditing(selection: FurnitureDefinition) {
  const { run } = usePlannerServices()
  const [parameters] = useState(() => (selection.parameters ?? []).map(workingCopy))
  const family = useFamily(selection)

  useOnLeave(() => {
    const productID = family?.target ?? selection.id
    if (productID !== selection.id) return run('replaceItem', productID)
    // The plan may take less than what was typed: what is selected stays as it has told.
    run('changeFurnitureParameterValues', { ...selection, parameters: parameters.map(parameter => ({ ...parameter })) })
  })
  return { parameters, family }
}
