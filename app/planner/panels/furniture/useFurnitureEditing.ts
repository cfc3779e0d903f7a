import { useEffect, useState } from 'react'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { FurnitureDefinition } from '@/services/planner/vocabulary'

import { workingCopy } from '../editedParameter'
import { useFamily } from './useFamily'

/** A copy of what can be set. The plan gets it when the panel is gone, whichever way it went. */
export function useFurnitureEditing(selection: FurnitureDefinition) {
  const { run } = usePlannerServices()
  const [parameters] = useState(() => (selection.parameters ?? []).map(workingCopy))
  const family = useFamily(selection)
  const { target } = family

  useEffect(
    () => () => {
      const productID = target.current()
      if (productID !== selection.id) return run('replaceItem', productID)
      selection.parameters = parameters.map(parameter => ({ ...parameter }))
      run('changeFurnitureParameterValues', selection)
    },
    [run, selection, parameters, target],
  )
  return { parameters, variations: family.parameters, product: family.product }
}
