/*
 * Slides up a sheet that offers the tutorial, and closes it by one of three paths. Accepting
 * starts the tutorial through launchFrom2D; the second answer and back both go through skip;
 * pulling the handle down closes it with a tracking event of its own. Each path goes back exactly
 * once, and only accepting touches the tutorial's state.
 */
import type { NavigationProp } from '@react-navigation/core'
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated, { SlideInDown, SlideOutDown } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { Icon, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { onBack } from '@/platform/back'
import { usePanelFocus } from '@/platform/panelFocus'
import { Analytics } from '@/services/analytics/Analytics'
import { useLiveRef } from '@/services/useLiveRef'
import { MainColor, Style, TABLET_MAX_WIDTH, useIsDark, useThemedColors } from '@/theme'

import { Prompt } from './Prompt'
import { useOnboarding } from './useOnboarding'
import { usePullDown } from './usePullDown'

/**
 * Nothing is sent when Analytics() gives no instance. The default screen name serves both answers
 * and back; the pull-down passes another one.
 */
const track = (event: string, screenName = 'ftu_tuto') => Analytics()?.track(event, { screen_name: screenName })

/** Offers the tutorial to a new user. */
export function OnboardingAskToStart({ navigation }: { navigation: NavigationProp<PlannerRoutes> }) {
  const colors = useThemedColors()
  const isDark = useIsDark()
  const { bottom } = useSafeAreaInsets()
  const { launchFrom2D } = useOnboarding()

  // The sheet goes first, then launchFrom2D switches to the 2D view if needed and shows step 0.
  const show = () => {
    track('tutorial_opening')
    navigation.goBack()
    launchFrom2D()
  }
  // No tutorial is stopped here, so unlike declining to sign in this shows no reminder banner.
  const skip = () => {
    track('later_button')
    navigation.goBack()
  }
  // Runs only after the spring has carried the sheet down by its full measured height. The sheet
  // closes when the pull plus 0.2 s of its speed passes half that height: on a sheet 400 high, a
  // pull of 120 at 500 per second gives 220 and closes, while 300 per second gives 180 and springs
  // back.
  const { drag, measured, moved } = usePullDown(() => {
    track('close_button', 'ftu_tuto_first_step')
    navigation.goBack()
  })
  const back = useLiveRef(() => {
    if (!navigation.isFocused()) return false
    skip()
    return true
  })
  useEffect(() => onBack(() => back.current()), [back])

  // The outer animated view owns the entering and exiting slides and the inner one the drag's
  // transform, so the two don't compete for one view. onLayout has to stay on the inner view, as
  // its height sets both the closing threshold and the distance to slide. Only the handle takes
  // the drag.
  return (
    <View style={[styles.backdrop, { backgroundColor: isDark ? 'rgba(100, 100, 100, 0.5)' : 'rgba(0, 0, 0, 0.5)' }]}>
      <Animated.View entering={SlideInDown} exiting={SlideOutDown} style={styles.sheetPlace}>
        <Animated.View
          {...usePanelFocus(skip)}
          {...testProp('askToStartOnboarding')}
          onLayout={measured}
          style={[
            styles.sheet,
            { backgroundColor: colors.backgroundPaperPanel, paddingBottom: bottom + Style.spacing.medium.x12 },
            moved,
          ]}
        >
          <GestureDetector gesture={drag}>
            <View style={[styles.handle, { backgroundColor: colors.border }]} />
          </GestureDetector>
          <Prompt
            picture={<Icon name="tutorial" size={50} color={MainColor} />}
            title={translate('planner.onboarding.askToStartModal.title')}
            description={translate('planner.onboarding.askToStartModal.description')}
            yes={{
              testID: 'showTutorialBT',
              title: translate('planner.onboarding.askToStartModal.show'),
              onPress: show,
            }}
            no={{
              testID: 'skipTutorialBT',
              title: translate('planner.onboarding.askToStartModal.skip'),
              onPress: skip,
            }}
          />
        </Animated.View>
      </Animated.View>
    </View>
  )
}

/**
 * The sheet fills the width up to TABLET_MAX_WIDTH; beyond that, the backdrop centres it.
 */
const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'flex-end', alignItems: 'center' },
  sheetPlace: { width: '100%', maxWidth: TABLET_MAX_WIDTH },
  sheet: {
    width: '100%',
    alignItems: 'center',
    paddingHorizontal: Style.spacing.medium.x10,
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  handle: { width: '40%', height: 8, marginTop: 20, marginBottom: 10, borderRadius: 4 },
})
