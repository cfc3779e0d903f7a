/*
 * Puts the screens for editing furniture into one sheet. It starts at the list of parameters,
 * which gets the selection from the route, and has further screens for choosing a value, a product
 * or a material. They stack within the sheet, so going back from one returns to the list.
 */
import type { RouteProp } from '@react-navigation/core'

import { translate } from '@/i18n/translate'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { createStack } from '@/platform/stack'

import { EditSheet } from './EditSheet'
import { EditChoicesParameter } from './controls/EditChoicesParameter'
import { EditProductAccessory } from './controls/EditProductAccessory'
import type { EditRoutes } from './editRoutes'
import { EditFurnitureParameters } from './furniture/EditFurnitureParameters'
import { EditProductMaterial } from './materials/EditProductMaterial'

/**
 * Has to stay outside the component. A new navigator per render would mount its screens afresh and
 * drop what they hold.
 */
const { Navigator, Screen } = createStack<EditRoutes>()

/** All that can be set of a piece of furniture. */
export function PlannerEditFurnitureStack({ route }: { route: RouteProp<PlannerRoutes, 'editFurniture'> }) {
  // Handed to the first screen alone; the other screens get no initial parameters here.
  const { selection } = route.params
  return (
    <EditSheet title={translate('planner.editFuniture')}>
      <Navigator id="PlannerEditFurnitureStackNavigator" initialRouteName="editFurnitureParameters">
        <Screen
          name="editFurnitureParameters"
          component={EditFurnitureParameters}
          initialParams={{ selection, plannerMode: true }}
        />
        <Screen name="editChoicesParameter" component={EditChoicesParameter} />
        <Screen name="editFunitureProductChooser" component={EditProductAccessory} />
        <Screen name="editFunitureMaterialChooser" component={EditProductMaterial} />
      </Navigator>
    </EditSheet>
  )
}
