import { type NavigationProp, type RouteProp, useNavigation, useRoute } from '@react-navigation/core'

import type { FurnitureDefinition, OpeningDefinition, WallDefinition } from '@/services/planner/vocabulary'

import type { EditedParameter } from './editedParameter'

/** The screens inside the sheets that edit what is selected. */
export type EditRoutes = {
  editFurnitureParameters: { selection: FurnitureDefinition; plannerMode: true }
  wallParameters: { selection: WallDefinition }
  innerEditBay: { selection: OpeningDefinition; plannerMode: true }
  editChoicesParameter: ToEdit
  editFunitureProductChooser: ToEdit
  editFunitureMaterialChooser: ToEdit
}
/** The parameter itself, not a copy: the screen changes it. */
type ToEdit = { parameter: EditedParameter }
type ParameterScreen = 'editChoicesParameter' | 'editFunitureProductChooser' | 'editFunitureMaterialChooser'

export const useEditNavigation = () => useNavigation<NavigationProp<EditRoutes>>()
export const useParameterToEdit = (): EditedParameter =>
  useRoute<RouteProp<EditRoutes, ParameterScreen>>().params.parameter
