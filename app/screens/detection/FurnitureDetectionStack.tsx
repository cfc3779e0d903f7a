/*
 * Puts the explanation and the results of a picture search into a stack of their own, and lets
 * autoPick in the route decide which of them comes first.
 */
import type { RouteProp } from '@react-navigation/core'

import type { DetectionRoutes } from '@/navigation/catalogRoutes'
import type { RootRoutes } from '@/navigation/routes'
import { createStack } from '@/platform/stack'

import { FurnitureDetectionExplainerScreen } from './FurnitureDetectionExplainerScreen'
import { FurnitureDetectionResultsScreen } from './FurnitureDetectionResultsScreen'

const { Navigator, Screen } = createStack<DetectionRoutes>()

/** A search by picture. Whoever has no picture yet is shown what it is good for. */
export function FurnitureDetectionStack({ route }: { route: RouteProp<RootRoutes, 'furnitureDetection'> }) {
  // The initial route counts only when the navigator mounts, so a later change of autoPick doesn't
  // switch screens. The explanation replaces itself with the results without passing parameters,
  // and isReplace still reaches them through initialParams.
  return (
    <Navigator
      id="FurnitureDetectionStackNavigator"
      initialRouteName={route.params?.autoPick ? 'furnitureDetectionResults' : 'furnitureDetectionExplainer'}
    >
      <Screen name="furnitureDetectionExplainer" component={FurnitureDetectionExplainerScreen} />
      <Screen
        name="furnitureDetectionResults"
        component={FurnitureDetectionResultsScreen}
        initialParams={{ isReplace: route.params?.isReplace }}
      />
    </Navigator>
  )
}
