/*
 * Offers three buttons that end the onboarding, each opening a tab of the app. Their handlers
 * share leaveFor, which starts storing the first-launch flag, opens the tab through the callback
 * it was given and then tracks the visit. The sign-in state decides only where the last button
 * leads.
 */
import { observer } from 'mobx-react-lite'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'

import { Column, NimoForwardButton, SafeContainer, Spacer, testProp } from '@/components'
import { Text } from '@/components/legacy/Text'
import { translate } from '@/i18n/translate'
import { ROOT_FIRST_TIME_LAUNCH_KEY } from '@/models/storageKeys'
import { useUserStore } from '@/models/stores'
import type { TabName } from '@/navigation/routes'
import { Analytics } from '@/services/analytics/Analytics'
import { saveString } from '@/services/storage'
import { Style, TABLET_MAX_WIDTH, useThemedColors } from '@/theme'

/**
 * The style is applied after the slide's own, so the pager's width and flex values win where both
 * set the same one.
 */
type Props = { goToTabName: (tab: TabName) => void; style?: StyleProp<ViewStyle> }

/** The three ways into the app. Each marks the first launch as done. */
export const OnBoardingFinalSlide = observer(function OnBoardingFinalSlide({ goToTabName, style }: Props) {
  const colors = useThemedColors()
  // Read while rendering, so that the observer can draw the slide again, with a fresh login
  // handler, when the sign-in state changes.
  const { isAuthenticated } = useUserStore()

  // Every button leaves through here, so the flag is written whichever one is pressed. The tab is
  // where the user goes; the page is only the name that is tracked.
  const leaveFor = (tab: TabName, page: string) => {
    // Not awaited: if it fails, the onboarding shows once more.
    void saveString(ROOT_FIRST_TIME_LAUNCH_KEY, '0').catch(() => {})
    goToTabName(tab)
    // Comes after the navigation and is skipped when Analytics() gives nothing, so reaching the
    // tab doesn't depend on it.
    Analytics()?.track('navigate_to_tab', { page_path: page })
  }
  const onPressStartInspiration = () => leaveFor('Inspiration', 'inspiration')
  const onPressStartProject = () => leaveFor('Projects', 'create_project')
  // A signed-in user lands on Projects, anyone else on Profile; the tracked page is 'my_projects'
  // in both cases.
  const onPressStartLogin = () => leaveFor(isAuthenticated ? 'Projects' : 'Profile', 'my_projects')

  return (
    <SafeContainer {...testProp('onBoarding-finalSlide')} edges={['left', 'right']} style={[styles.page, style]}>
      <Spacer />
      <Column style={styles.block}>
        <Text category="fs24" style={[styles.title, { color: colors.text }]}>
          {translate('onBoardingScreen.slide4.title')}
        </Text>
        <Text category="p3"> </Text>
        <Column gap={Style.spacing.small.x6}>
          <NimoForwardButton
            {...testProp('goToInspiBT')}
            icon="inspiration"
            title={translate('onBoardingScreen.slide4.routes.inspiration')}
            colors={colors}
            onPress={onPressStartInspiration}
          />
          <NimoForwardButton
            {...testProp('goToProjectBT')}
            icon="iconLogo"
            title={translate('onBoardingScreen.slide4.routes.project')}
            colors={colors}
            onPress={onPressStartProject}
          />
          <NimoForwardButton
            {...testProp('goToLoginBT')}
            icon="avatar"
            title={translate('onBoardingScreen.slide4.routes.login')}
            colors={colors}
            onPress={onPressStartLogin}
          />
        </Column>
      </Column>
      <Spacer />
    </SafeContainer>
  )
})

const styles = StyleSheet.create({
  page: { alignItems: 'center' },
  block: { maxWidth: TABLET_MAX_WIDTH, paddingHorizontal: Style.spacing.medium.x8 },
  title: { fontWeight: 'bold', lineHeight: 32, textAlign: 'center' },
})
