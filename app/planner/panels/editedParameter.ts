import { action, observable } from 'mobx'

import type { ValueInfo } from '@/services/catalog/variations'
import { type FurnitureParameter, ParameterTypes, type ProductParameterValue } from '@/services/planner/vocabulary'

/** A parameter in the working copy of a panel. The page gets it when the panel closes. */
export interface EditedParameter extends FurnitureParameter {
  /** Of the product's family rather than of the thing: another value is another product. */
  isVariation?: true
  variationItems?: readonly ValueInfo[]
}
export type ParameterValue = EditedParameter['currentValue']

/** Whatever shows it redraws when a control has changed it. The objects inside are shared with the original. */
export const workingCopy = (parameter: EditedParameter): EditedParameter =>
  observable({ ...parameter }, undefined, { deep: false })

export const setValue = action((parameter: EditedParameter, value: ParameterValue) => {
  parameter.currentValue = value
})

export const isReference = (value: ParameterValue): value is ProductParameterValue =>
  typeof value === 'object' && value !== null

/** The switch of a lamp. */
export const isSwitchParameter = ({ type, id }: FurnitureParameter): boolean =>
  type === ParameterTypes.BOOLEAN && id.includes('-switch')

export const possibleSet = ({ possibleValues }: FurnitureParameter) => possibleValues.set ?? []

/** As the user reads them, in the order of the values. */
export const displayPossibleValues = (parameter: FurnitureParameter): string[] =>
  possibleSet(parameter).map(value => parameter.displayValues?.[String(value)] ?? String(value))

export const capitalizeFirstLetter = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1)
