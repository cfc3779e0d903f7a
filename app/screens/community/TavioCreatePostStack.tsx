/*
 * Passes the outer route's parameters on to the inner createPost screen, which has a route of its
 * own and wouldn't see them otherwise. The navigator names no initial route, so it opens on its
 * first screen: createPost has to stay above the picker. The wrapper's refs belong to this stack
 * alone.
 */
import type { RouteProp } from '@react-navigation/core'

import type { PostToWrite } from '@/navigation/projectRoutes'
import { createStack } from '@/platform/stack'

import { TavioCreatePostScreen } from './TavioCreatePostScreen'
import { TavioScreensWrapper } from './TavioScreensWrapper'
import { TavioMediasPicker } from './picker/TavioMediasPicker'
import { type PickerRoute, pickerPresentation } from './picker/pickerRoutes'

const { Navigator, Screen } = createStack<{ createPost: PostToWrite } & PickerRoute>()

/** The community's editor of posts, above a project's page. */
export const TavioCreatePostStack = ({ route: { params } }: { route: RouteProp<Record<string, PostToWrite>> }) => (
  <TavioScreensWrapper>
    <Navigator id="TavioCreatePostStackNavigator">
      <Screen name="createPost" component={TavioCreatePostScreen} initialParams={params} />
      <Screen name="tavioMediaPicker" component={TavioMediasPicker} options={pickerPresentation} />
    </Navigator>
  </TavioScreensWrapper>
)
