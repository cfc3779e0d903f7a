import { type EditedParameter, isReference } from '../editedParameter'

const materials = ['productMaterial', 'userProductMaterial', 'publicationMaterial']

/**
 * The screen on which another value is chosen: from all materials, or from a list that the thing brings along.
 * Undefined for a part without such a list, which can't be changed.
 */
export function chooserOf({ isVariation, possibleValues, currentValue }: EditedParameter) {
  if (isVariation) return 'editFunitureMaterialChooser'
  if (possibleValues.set?.length) return 'editFunitureProductChooser'
  return isReference(currentValue) && materials.includes(currentValue.type) ? 'editFunitureMaterialChooser' : undefined
}
