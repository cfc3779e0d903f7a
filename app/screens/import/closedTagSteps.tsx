/*
 * Connects the steps for colours and materials to the model. Both pass a selection and its toggle
 * function to the same component, and differ in their texts, their kind of tag and the screen that
 * follows: colours lead to materials, materials to the review. The selection lives in the model,
 * so it outlasts the single step.
 */
import type { NavigationProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'

import { ClosedTagsProperty } from './ClosedTagsProperty'
import { useGeometryEditorModel } from './GeometryEditorScreensWrapper'
import type { ImportRoutes } from './importRoutes'

interface Props {
  navigation: NavigationProp<ImportRoutes>
}

export const GeometryEditorColorsProperty = observer(function GeometryEditorColorsProperty({ navigation }: Props) {
  // The function is taken off the model and called without it, so the model has to keep it bound.
  const { selectedColors, toggleColor } = useGeometryEditorModel()
  return (
    <ClosedTagsProperty
      name="geometryEditorColorsScreen"
      step={3}
      title="geometryEditor.colors"
      heading="geometryEditor.activeColors"
      kind="colors"
      selected={selectedColors}
      toggle={toggleColor}
      onBack={() => navigation.goBack()}
      onContinue={() => navigation.navigate('geometryEditorMaterialsProperty')}
    />
  )
})

export const GeometryEditorMaterialsProperty = observer(function GeometryEditorMaterialsProperty({
  navigation,
}: Props) {
  // toggleMaterial has to be bound for the same reason.
  const { selectedMaterials, toggleMaterial } = useGeometryEditorModel()
  return (
    <ClosedTagsProperty
      name="geometryEditorMaterialsScreen"
      step={4}
      title="geometryEditor.materials"
      heading="geometryEditor.activeMaterials"
      kind="materials"
      selected={selectedMaterials}
      toggle={toggleMaterial}
      onBack={() => navigation.goBack()}
      onContinue={() => navigation.navigate('geometryEditorPropertiesReview')}
    />
  )
})
