/*
 * Maps the kind that controlOf finds for a parameter to one of the controls. Each control gets the
 * parameter itself and edits it in place; the sibling parameters are used just where one value
 * depends on another.
 */
import { observer } from 'mobx-react-lite'

import { controlOf } from './sections'
import { EditColorParameter } from '../controls/EditColorParameter'
import { EditProductParameters } from '../controls/EditProductParameters'
import { MultipleValuesParameters } from '../controls/MultipleValuesParameters'
import { NumericParameter } from '../controls/NumericParameter'
import { SegmentedParameterInput } from '../controls/SegmentedParameterInput'
import { type EditedParameter, isSwitchParameter } from '../editedParameter'

interface ParameterControlProps {
  parameter: EditedParameter
  /** All parameters of the thing. */
  parameters: readonly EditedParameter[]
  isMetric: boolean
}

/** The control that suits a parameter. */
export const ParameterControl = observer(function ParameterControl({
  parameter,
  parameters,
  isMetric,
}: ParameterControlProps) {
  // A kind without a case here draws nothing, so a new one in controlOf needs its own branch.
  switch (controlOf(parameter)) {
    case 'segments':
      return <SegmentedParameterInput parameter={parameter} />
    case 'choices':
      return <MultipleValuesParameters parameter={parameter} />
    case 'number':
      return <NumericParameter parameter={parameter} parameters={parameters} isMetric={isMetric} />
    case 'color':
      // The lamp counts as on only if the first switch among the parameters is exactly true; a
      // thing without a switch counts as off.
      return (
        <EditColorParameter
          parameter={parameter}
          lampIsOn={parameters.find(isSwitchParameter)?.currentValue === true}
        />
      )
    case 'product':
      return <EditProductParameters parameter={parameter} />
    default:
      return null
  }
})
