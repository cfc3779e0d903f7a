import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'

import { createStack } from '@/platform/stack'

import { CreateRoomStep1 } from './CreateRoomStep1'
import { CreateRoomStep2 } from './CreateRoomStep2'
import { CreateRoomStep3 } from './CreateRoomStep3'
import type { WizardEntry, WizardRoutes } from './wizardRoutes'

const { Navigator, Screen } = createStack<WizardRoutes>()

/** A new room in three choices: its type, its size, its shape. Over an open plan it is added there. */
export const CreateRoomV2Stack = ({ route: { params } }: { route: { params?: WizardEntry } }) => (
  <SafeAreaProvider initialMetrics={initialWindowMetrics}>
    <Navigator id="CreateRoomV2StackNavigator">
      <Screen name="inner_createRoom" component={CreateRoomStep1} initialParams={params} />
      <Screen name="inner_completeRoomSurface" component={CreateRoomStep2} initialParams={params} />
      <Screen name="inner_completeRoomShape" component={CreateRoomStep3} />
    </Navigator>
  </SafeAreaProvider>
)
