/*
 * Sets up a two-step stack, first the project and then the room, within its own safe area.
 */
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'

import { createStack } from '@/platform/stack'

import { PlannerProjectSelector } from './PlannerProjectSelector'
import { PlannerRoomSelector } from './PlannerRoomSelector'

/**
 * The room step can't open without a project id.
 */
export type ChoiceRoutes = { projectSelection: undefined; roomSelection: { projectId: number } }

/**
 * Created outside the component, since a new navigator on each render would remount its screens.
 */
const { Navigator, Screen } = createStack<ChoiceRoutes>()

/** Asks for the project and the room in which the planner then opens. */
export const PlannerProjectRoomSelector = () => (
  <SafeAreaProvider initialMetrics={initialWindowMetrics}>
    <Navigator id="PlannerProjectRoomSelectorStackNavigator">
      <Screen name="projectSelection" component={PlannerProjectSelector} />
      <Screen name="roomSelection" component={PlannerRoomSelector} />
    </Navigator>
  </SafeAreaProvider>
)
