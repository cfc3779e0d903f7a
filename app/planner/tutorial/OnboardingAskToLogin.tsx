/*
 * Shows a sign-in card over the planner and closes it in one of two ways: the login succeeds, or
 * the user declines. Login progress comes from useLoginCore, and isWaiting chooses between the
 * question and a spinner. After a success this screen only goes back; the tutorial moves on by
 * itself, because Onboarding watches isSignedIn while a NotLoggedIn step is present. Declining
 * ends the tutorial.
 */
import type { NavigationProp } from '@react-navigation/core'
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'

import { useLoginCore } from '@/account/useLoginCore'
import { PopinContainer, Spinner, testProp, TText } from '@/components'
import { MessageHelper } from '@/components/banners/MessageHelper'
import { translate } from '@/i18n/translate'
import { LoginStates } from '@/models/user/UserAuth'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { onBack } from '@/platform/back'
import { Analytics } from '@/services/analytics/Analytics'
import { useLiveRef } from '@/services/useLiveRef'
import { Style, useThemedColors } from '@/theme'

import { Prompt } from './Prompt'
import { useOnboarding } from './useOnboarding'

const SUCCESS_SHOWN_AFTER_MS = 2000

/** Asks the user to sign in, as the next steps are for users with an account. */
export function OnboardingAskToLogin({ navigation }: { navigation: NavigationProp<PlannerRoutes> }) {
  const colors = useThemedColors()
  const { banner } = usePlannerServices()
  const { stopOnboarding } = useOnboarding()
  const { justLogin, loginState, onOpenIdSignIn } = useLoginCore()
  // While this is true, the card has no onClose, the spinner replaces both answers, and back
  // closes nothing, so a login under way can't be skipped from here.
  const isWaiting = loginState === LoginStates.PROCESSING || loginState === LoginStates.NEED_TO_COMPLETE

  const leave = useLiveRef(() => navigation.goBack())
  // The timer has no cleanup on purpose of the flow: the screen goes back first, and the banner
  // must still appear two seconds later, when this component may be gone.
  useEffect(() => {
    if (!justLogin) return
    leave.current()
    setTimeout(() => banner(MessageHelper.showSigninSuccess()), SUCCESS_SHOWN_AFTER_MS)
  }, [justLogin, leave, banner])

  // The promise is dropped because the outcome arrives through justLogin and loginState, which
  // render this component again.
  const signIn = () => {
    Analytics()?.track('pre_sign_up', { origin: 'planner_onboarding' })
    void onOpenIdSignIn({ screen: 'login', inPlanner: true })
  }
  // Passing false marks this as not leaving early, and that value goes on to the reminder banner
  // which stopOnboarding shows.
  const skip = () => {
    leave.current()
    stopOnboarding(false)
  }
  // Back also ends the tutorial, which would otherwise go on without showing anything.
  const back = useLiveRef(() => {
    // False leaves the press unhandled when another screen is in front of this one. During a login
    // the answer is still true, so the press is used up although nothing closes.
    if (!navigation.isFocused()) return false
    if (!isWaiting) skip()
    return true
  })
  useEffect(() => onBack(() => back.current()), [back])

  return (
    <PopinContainer {...testProp('askToLogin')} onClose={isWaiting ? undefined : skip} style={styles.card}>
      {isWaiting ? (
        <View accessibilityRole="alert" style={styles.waiting}>
          <Spinner />
          <TText category="normal" textAlign="center" color={colors.text}>
            {translate('planner.askToLogin.inProgress')}
          </TText>
        </View>
      ) : (
        <Prompt
          title={translate('planner.askToLogin.title')}
          description={translate('planner.askToLogin.description')}
          yes={{ testID: 'logInOrSignUpBT', title: translate('button.logInOrSignUp'), onPress: signIn }}
          no={{ testID: 'skipLoginBT', title: translate('planner.askToLogin.skip'), onPress: skip }}
        />
      )}
    </PopinContainer>
  )
}

const styles = StyleSheet.create({
  card: { paddingTop: 48, paddingBottom: Style.spacing.medium.x12 },
  waiting: { alignItems: 'center', gap: Style.spacing.medium.x8 },
})
