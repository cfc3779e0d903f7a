/*
 * Builds the panel for the selected furniture from what useFurnitureEditing returns for it. The
 * family's variations come first, each as a button with a picture; the remaining parameters follow
 * in the sections that sectionsOf makes of them. The controls change the parameters directly, so
 * nothing is collected or saved here.
 */
import { type NavigationProp, type RouteProp, useNavigation, useRoute } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'

import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import type { RootRoutes } from '@/navigation/routes'
import { useThemedColors } from '@/theme'

import { EditPanel } from '../EditPanel'
import { EditSection } from '../EditSection'
import { EditProductParameters } from '../controls/EditProductParameters'
import type { EditRoutes } from '../editRoutes'
import { ParameterControl } from './ParameterControl'
import { ProductHeader } from './ProductHeader'
import { sectionsOf } from './sections'
import { useFurnitureEditing } from './useFurnitureEditing'

/** Everything that can be set of the selected piece of furniture. */
export const EditFurnitureParameters = observer(function EditFurnitureParameters() {
  const { selection } = useRoute<RouteProp<EditRoutes, 'editFurnitureParameters'>>().params
  const { parameters, family } = useFurnitureEditing(selection)
  // Without a family there are no variations, and the section for them is left out.
  const { parameters: variations = [], product } = family ?? {}
  const colors = useThemedColors()
  const { isMetric } = useUserStore()
  // Typed with the root routes, because the header opens the product sheet, which isn't among the
  // edit routes.
  const navigation = useNavigation<NavigationProp<RootRoutes>>()
  // Once a variation leads to another product, the header shows that one under its own id;
  // isUserProduct still comes from the selection.
  const shown = product ? { ...product, id: product.productID, isUserProduct: selection.isUserProduct } : selection
  return (
    <EditPanel>
      <ProductHeader selection={shown} colors={colors} navigate={(sheet, of) => navigation.navigate(sheet, of)} />
      {variations.length > 0 && (
        <EditSection title={translate('catalog.productSheet.variations')}>
          {variations.map(parameter => (
            <EditProductParameters key={parameter.id} parameter={parameter} />
          ))}
        </EditSection>
      )}
      {sectionsOf(parameters).map(({ title, data }) => (
        <EditSection key={title} title={translate(title)}>
          {data.map(parameter => (
            <ParameterControl key={parameter.id} parameter={parameter} parameters={parameters} isMetric={isMetric} />
          ))}
        </EditSection>
      ))}
    </EditPanel>
  )
})
