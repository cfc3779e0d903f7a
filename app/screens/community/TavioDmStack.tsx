/*
 * Hands the outer route's conversation to the inner page as initial parameters, since a nested
 * route doesn't inherit them. The picker gets only dm_uri, as a string; React Navigation merges
 * initial parameters with those given when the picker is opened. The page is listed first, so the
 * stack opens on it.
 */
import type { RouteProp } from '@react-navigation/core'

import type { Conversation } from '@/navigation/routes'
import { createStack } from '@/platform/stack'

import { TavioDmScreen } from './TavioDmScreen'
import { TavioScreensWrapper } from './TavioScreensWrapper'
import { TavioMediasPicker } from './picker/TavioMediasPicker'
import { type PickerRoute, pickerPresentation } from './picker/pickerRoutes'

const { Navigator, Screen } = createStack<{ tavioDMInner: Conversation } & PickerRoute>()

/** A conversation, above the tabs or above the plan. */
export const TavioDmStack = ({ route: { params } }: { route: RouteProp<Record<string, Conversation>> }) => (
  <TavioScreensWrapper>
    <Navigator id="TavioDmStackNavigator">
      <Screen name="tavioDMInner" component={TavioDmScreen} initialParams={params} />
      <Screen
        name="tavioMediaPicker"
        component={TavioMediasPicker}
        initialParams={{ dm_uri: String(params.dm_uri) }}
        options={pickerPresentation}
      />
    </Navigator>
  </TavioScreensWrapper>
)
