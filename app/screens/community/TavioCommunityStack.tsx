/*
 * Registers one component under two route names, so the tab's page and a push message's page
 * differ only in their route and its parameters. The wrapper stands outside the navigator because
 * its screens share one set of refs, and useTavioServices throws without it.
 */
import type { CommunityRoutes } from '@/navigation/routes'
import { createStack } from '@/platform/stack'

import { TavioCommunityScreen } from './TavioCommunityScreen'
import { TavioScreensWrapper } from './TavioScreensWrapper'
import { TavioMediasPicker } from './picker/TavioMediasPicker'
import { type PickerRoute, pickerPresentation } from './picker/pickerRoutes'

const { Navigator, Screen } = createStack<CommunityRoutes & PickerRoute>()

/** The community's own page, and what a push message opens over it. */
export const TavioCommunityStack = () => (
  <TavioScreensWrapper>
    <Navigator id="TavioCommunityStackNavigator" initialRouteName="tavioCommunity">
      <Screen name="tavioCommunity" component={TavioCommunityScreen} />
      <Screen name="tavioCommunityNotif" component={TavioCommunityScreen} />
      <Screen name="tavioMediaPicker" component={TavioMediasPicker} options={pickerPresentation} />
    </Navigator>
  </TavioScreensWrapper>
)
