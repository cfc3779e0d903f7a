/*
 * Shows the settings of a wall in a sheet, as a stack with a single screen that gets the selection
 * from the route.
 */
import type { RouteProp } from '@react-navigation/core'

import { translate } from '@/i18n/translate'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { createStack } from '@/platform/stack'

import { EditSheet } from './EditSheet'
import type { EditRoutes } from './editRoutes'
import { EditWall } from './wall/EditWall'

/**
 * Made at module level so that the navigator keeps its identity, and its screen its state, between
 * renders.
 */
const { Navigator, Screen } = createStack<EditRoutes>()

export function PlannerEditWallStack({ route }: { route: RouteProp<PlannerRoutes, 'editWall'> }) {
  const { selection } = route.params
  return (
    <EditSheet title={translate('planner.wall')}>
      <Navigator id="PlannerEditWallStackNavigator" initialRouteName="wallParameters">
        <Screen name="wallParameters" component={EditWall} initialParams={{ selection }} />
      </Navigator>
    </EditSheet>
  )
}
