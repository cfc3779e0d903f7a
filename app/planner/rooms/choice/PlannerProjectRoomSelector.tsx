import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'

import { createStack } from '@/platform/stack'

import { PlannerProjectSelector } from './PlannerProjectSelector'
import { PlannerRoomSelector } from './PlannerRoomSelector'

export type ChoiceRoutes = { projectSelection: undefined; roomSelection: { projectId: number } }

const { Navigator, Screen } = createStack<ChoiceRoutes>()

/** Where the planner shall work: it opens once the user has said so. */
export const PlannerProjectRoomSelector = () => (
  <SafeAreaProvider initialMetrics={initialWindowMetrics}>
    <Navigator id="PlannerProjectRoomSelectorStackNavigator">
      <Screen name="projectSelection" component={PlannerProjectSelector} />
      <Screen name="roomSelection" component={PlannerRoomSelector} />
    </Navigator>
  </SafeAreaProvider>
)
