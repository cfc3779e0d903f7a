/*
 * Holds the lighting state for two screens, the list of moods and the custom settings, and gives
 * them a way to close the panel.
 */
import { TrackedNavigationController } from '@/navigation/TrackedNavigationController'
import { createStack } from '@/platform/stack'

import { StudioCustomMood } from './StudioCustomMood'
import { StudioMoodsList } from './StudioMoodsList'
import { LightingContext, useLighting } from './useLighting'
import { StudioPanel } from '../sheet/StudioPanel'

/**
 * Neither screen takes parameters; what they share goes through the context.
 */
export type MoodRoutes = { moods: undefined; settings: undefined }
const { Navigator, Screen } = createStack<MoodRoutes>()

/** The light of the picture: a mood, or sun and lamps as the user sets them. */
export function StudioMoodsPanel({ close }: { close: () => void }) {
  // The hook runs above the navigator, so its state outlives a change of screen and the page is
  // asked once per opening.
  return (
    <StudioPanel>
      <LightingContext value={{ ...useLighting(), close }}>
        <TrackedNavigationController independent>
          <Navigator id="MoodPanelNavigator">
            <Screen name="moods" component={StudioMoodsList} />
            <Screen name="settings" component={StudioCustomMood} />
          </Navigator>
        </TrackedNavigationController>
      </LightingContext>
    </StudioPanel>
  )
}
