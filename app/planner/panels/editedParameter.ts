import { action, observable } from 'mobx'

import { numberOf } from '@/components/fields/numberRules'
import type { ValueInfo } from '@/services/catalog/variations'
import { type FurnitureParameter, ParameterTypes, type ProductParameterValue } from '@/services/planner/vocabulary'

/** A parameter in the working copy of a panel. The page gets it when the panel closes. */
export interface EditedParameter extends FurnitureParameter {
  /** The parameter belongs to the product's family: another value means another product. */
  isVariation?: true
  variationItems?: readonly ValueInfo[]
}
export type ParameterValue = EditedParameter['currentValue']

/** A copy whose changes redraw the controls. Objects inside it are shared with the original. */
export const workingCopy = (parameter: EditedParameter): EditedParameter =>
  observable({ ...parameter }, undefined, { deep: false })

export const setValue = action((parameter: EditedParameter, value: ParameterValue) => {
  parameter.currentValue = value
})

/** Sets a length as it was typed. In centimetres, a picture in a frame is fitted to its new size. */
export const setLength = action(
  (
    parameter: EditedParameter,
    text: string,
    { parameters, isMetric }: { parameters: readonly EditedParameter[]; isMetric: boolean },
  ) => {
    const { id, currentValue } = parameter
    if (isMetric && numberOf(text) === numberOf(currentValue)) return
    parameter.currentValue = text
    const picture = parameters.find(other => other.id === 'image')
    if (isMetric && picture && (id === 'width' || id === 'height'))
      picture.context = { ...picture.context, [id]: numberOf(text) }
  },
)

export const isReference = (value: ParameterValue): value is ProductParameterValue =>
  typeof value === 'object' && value !== null

/** Whether a parameter is the switch of a lamp. */
export const isSwitchParameter = ({ type, id }: FurnitureParameter): boolean =>
  type === ParameterTypes.BOOLEAN && id.includes('-switch')

export const possibleSet = ({ possibleValues }: FurnitureParameter) => possibleValues.set ?? []

/** The texts for the possible values, in the same order. */
export const displayPossibleValues = (parameter: FurnitureParameter): string[] =>
  possibleSet(parameter).map(value => parameter.displayValues?.[String(value)] ?? String(value))

export const capitalizeFirstLetter = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1)
