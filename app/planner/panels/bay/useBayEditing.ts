import { useState } from 'react'

import { usePlannerServices } from '@/plannerHost/plannerContext'
import { type OpeningDefinition, ParameterTypes } from '@/services/planner/vocabulary'

import { workingCopy } from '../editedParameter'
import { useOnLeave } from '../useOnLeave'

/** A copy of the settings of a door or window, which is sent to the plan when the panel closes. */
export function useBayEditing(selection: OpeningDefinition) {
  const { run } = usePlannerServices()
  const [parameters] = useState(() => (selection.parameters ?? []).map(workingCopy))
  const [altitude, setAltitude] = useState(String(selection.altitude.currentValue ?? ''))
  const [wallSide, setWallSide] = useState(selection.wallSide.currentValue)
  const [openingSide, setOpeningSide] = useState(selection.openingSide.currentValue)

  useOnLeave(() => {
    selection.parameters = parameters.map(parameter => ({ ...parameter }))
    selection.altitude.currentValue = altitude
    selection.wallSide.currentValue = wallSide
    selection.openingSide.currentValue = openingSide
    run('changeBayParameters', selection)
  })

  const find = (id: string) => parameters.find(parameter => parameter.id === id)
  return {
    parameters,
    /** Width and height, as far as they can be changed. */
    sizes: [find('width') ?? find('battantWidth'), find('height')].flatMap(size => size ?? []),
    position: find('installation_position'),
    products: parameters.filter(({ type }) => type === ParameterTypes.PRODUCT),
    altitude,
    setAltitude,
    wallSide,
    setWallSide,
    openingSide,
    setOpeningSide,
  }
}
