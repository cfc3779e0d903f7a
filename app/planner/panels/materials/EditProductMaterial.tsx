import { useParameterToEdit } from '../editRoutes'
import { MaterialChooserPage } from './MaterialChooserPage'
import { VariationChooser } from './VariationChooser'

/** Chooses what a part of the thing is made of, or another product of its family. */
export function EditProductMaterial() {
  const parameter = useParameterToEdit()
  const Chooser = parameter.isVariation ? VariationChooser : MaterialChooserPage
  return <Chooser parameter={parameter} />
}
