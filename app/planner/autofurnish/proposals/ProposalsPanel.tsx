/*
 * Sets up a small stack of its own inside a container of fixed height: first the choice of a
 * proposal, then the options for the chosen one. The navigation is independent, so moving between
 * these two screens leaves the navigation around the panel as it is. Swipe gestures are off, so
 * going back has to be triggered by the screens themselves or by the system.
 */
import { StyleSheet, View } from 'react-native'

import { SafeContainer } from '@/components'
import { TrackedNavigationController } from '@/navigation/TrackedNavigationController'
import { createStack } from '@/platform/stack'
import { Style, useShadow, useThemedColors } from '@/theme'

import { AutoFurnishOptionsScreen } from './AutoFurnishOptionsScreen'
import { AutoFurnishProposalsScreen } from './AutoFurnishProposalsScreen'
import type { PanelRoutes } from './panelRoutes'

/**
 * Created once at module level: a stack made during render would be a new component type each time
 * and would remount its screens.
 */
const { Navigator, Screen } = createStack<PanelRoutes>()

/** The panel with the proposals and their parts. It stands at the lower edge, so that the room stays in sight. */
export function ProposalsPanel() {
  const { backgroundSelector } = useThemedColors()
  // The panel's own styles come after the shadow and win where both set the same property.
  const shadow = useShadow('up')
  return (
    <SafeContainer
      edges={['bottom', 'left', 'right']}
      backgroundColor={backgroundSelector}
      style={[shadow, styles.panel]}
    >
      <View style={styles.screens}>
        <TrackedNavigationController independent>
          <Navigator id="AutofurnishPanelNavigator" screenOptions={{ gestureEnabled: false }}>
            <Screen name="proposalSelection" component={AutoFurnishProposalsScreen} />
            <Screen name="optionsForProposal" component={AutoFurnishOptionsScreen} />
          </Navigator>
        </TrackedNavigationController>
      </View>
    </SafeContainer>
  )
}

/**
 * The height covers the screens only; the bottom padding is added to it.
 */
const styles = StyleSheet.create({
  panel: { paddingBottom: Style.spacing.medium.x8 },
  screens: { height: 220 },
})
