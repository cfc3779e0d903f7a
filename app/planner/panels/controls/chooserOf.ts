import { type EditedParameter, isReference } from '../editedParameter'

const materials = ['productMaterial', 'userProductMaterial', 'publicationMaterial']

/**
 * The screen on which another value is chosen: from all materials, or from a list that the thing brings along. A part
 * without such a list stays as it is.
 */
export function chooserOf({ isVariation, possibleValues, currentValue }: EditedParameter) {
  if (isVariation) return 'editFunitureMaterialChooser'
  if (possibleValues.set?.length) return 'editFunitureProductChooser'
  return isReference(currentValue) && materials.includes(currentValue.type) ? 'editFunitureMaterialChooser' : undefined
}
