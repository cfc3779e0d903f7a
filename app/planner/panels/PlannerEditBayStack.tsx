/*
 * Puts the screens for editing a door or a window into one sheet. The first screen gets the
 * selection from the route; the choosers for a product and a material open over it within the same
 * sheet.
 */
import type { RouteProp } from '@react-navigation/core'

import { translate } from '@/i18n/translate'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { createStack } from '@/platform/stack'

import { EditSheet } from './EditSheet'
import { EditBay } from './bay/EditBay'
import { EditProductAccessory } from './controls/EditProductAccessory'
import type { EditRoutes } from './editRoutes'
import { EditProductMaterial } from './materials/EditProductMaterial'

/**
 * Created once, outside the component: a navigator made during a render would be a new component
 * type each time and lose its screens' state.
 */
const { Navigator, Screen } = createStack<EditRoutes>()

/** All that can be set of a door or a window. */
export function PlannerEditBayStack({ route }: { route: RouteProp<PlannerRoutes, 'editBay'> }) {
  const { selection } = route.params
  return (
    <EditSheet title={translate('planner.editFuniture')}>
      <Navigator id="PlannerEditBayStackNavigator" initialRouteName="innerEditBay">
        <Screen name="innerEditBay" component={EditBay} initialParams={{ selection, plannerMode: true }} />
        <Screen name="editFunitureProductChooser" component={EditProductAccessory} />
        <Screen name="editFunitureMaterialChooser" component={EditProductMaterial} />
      </Navigator>
    </EditSheet>
  )
}
