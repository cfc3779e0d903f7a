import { useNavigation } from '@react-navigation/core'
import { useEffect, useRef } from 'react'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import { useObserved } from '@/models/useObserved'
import { LoginStates } from '@/models/user/UserAuth'
import { container, type ProfileToComplete } from '@/navigation/routes'
import { useRootReseter } from '@/navigation/useRootReseter'
import { alert } from '@/platform/alert'
import { openId } from '@/platform/openId'
import { AUTH_USER_CANCELLED_FLOW, PAGE_BLOCKED, type OpenIdTokens } from '@/platform/openIdTypes'
import { NETWORK_REQUEST_FAILED } from '@/platform/xhr'
import { Logger } from '@/services/Logger'
import { OpenIdConfig } from '@/services/account/OpenIdConfig'
import { Analytics } from '@/services/analytics/Analytics'
import { getMarketingSubscriptionState, getNotificationPermissions } from '@/services/push/push'
import { checkInternetConnection } from '@/services/reachability'

import { holdSignIn } from './openSignIn'
import { useKeyfoldService } from './useKeyfoldService'
import { useLogout } from './useLogout'

type Page = 'login' | 'register'
/** Opens the account server's page, or goes on with the tokens that it gave earlier. */
export type SignInRequest = ({ screen: Page } | { screen?: undefined; authorizeResult: OpenIdTokens }) & {
  inPlanner?: boolean
}

/** Signing in and out, and deleting the account. Every screen that uses it sees the same state. */
export function useLoginCore() {
  const userStore = useUserStore()
  const keyfold = useKeyfoldService()
  const notif = useNotif()
  const resetRoot = useRootReseter()
  const screen = useScreen()
  const logout = useLogout()

  const userID = useObserved(() => userStore.id)
  const isAuthenticated = useObserved(() => userStore.isAuthenticated)
  const loginState = useObserved(() => userStore.loginCoreState)
  const error = useObserved(() => userStore.loginCoreError)
  const justLogin = useJustLogin(loginState)

  useEffect(() => {
    // Several parts of a screen may hear of the same failure: the first one has settled it.
    const failure = userStore.loginCoreError
    if (!failure || !screen.isFocused()) return
    userStore.dispatchLoginState(LoginStates.NOT_STARTED)
    const code = 'code' in failure ? failure.code : undefined
    if (code !== 'authentication_failed') {
      alert(
        translate('loginscreen.signinfailed'),
        translate(
          code === PAGE_BLOCKED
            ? 'loginscreen.pageBlocked'
            : isUnanswered(failure)
              ? 'errors.timeout.desc'
              : 'loginscreen.signinfailedmsg',
        ),
        [{ text: translate('common.ok') }],
        { cancelable: false },
      )
    }
  }, [error, screen, userStore])

  async function onOpenIdSignIn(request: SignInRequest): Promise<void> {
    if (!request.screen) return signIn(request)
    const end = openId.begin(translate('loginscreen.inProgress'))
    if (end) await signIn(request).finally(end)
  }

  async function signIn(request: SignInRequest): Promise<void> {
    if ((await checkInternetConnection()) !== true) {
      // The profile was completed, but its owner can't be looked up: the way back in is a new sign-in.
      if (!request.screen) {
        userStore.setStatus('done')
        userStore.dispatchLoginState(LoginStates.NOT_STARTED)
      }
      return notif(MessageHelper.noNetworkError())
    }
    try {
      const result = await userStore.openIdLogin(
        request.screen ? await askAccountServer(request.screen) : request.authorizeResult,
      )
      if (result === true) {
        if (request.screen === 'register') Analytics()?.track('sign_up_app')
        const [allowed, marketing] = await Promise.all([getNotificationPermissions(), getMarketingSubscriptionState()])
        if (allowed || marketing) void userStore.addUserDevice()
        userStore.dispatchLoginState(LoginStates.SUCCESS)
      } else if (result.openidResult) {
        const { openidResult, country } = result
        userStore.dispatchLoginState(LoginStates.NEED_TO_COMPLETE)
        if (await (request.screen ? screen.untilFocused() : untilCompletionIsLeft()))
          completeProfile({ openidResult, country }, request.inPlanner)
        else userStore.dispatchLoginState(LoginStates.NOT_STARTED)
      } else {
        throw new Error('Unknown error')
      }
    } catch (failure) {
      const reason = failure instanceof Error ? failure : new Error(String(failure))
      if (reason.message === AUTH_USER_CANCELLED_FLOW) userStore.dispatchLoginState(LoginStates.NOT_STARTED)
      else userStore.dispatchLoginState(LoginStates.FAILURE, reason)
    }
  }

  async function askAccountServer(page: Page): Promise<OpenIdTokens> {
    userStore.dispatchLoginState(LoginStates.PROCESSING)
    await keyfold.cleanAllCookies()
    return openId.authorize({
      ...OpenIdConfig,
      additionalParameters: { screen_tmpl: page, ...(page === 'login' && { prompt: 'login' }) },
      privateSession: page === 'register',
    })
  }

  function completeProfile(account: { openidResult: OpenIdTokens; country?: string }, inPlanner = false): void {
    const { openidResult, country } = account
    const parameters: ProfileToComplete = {
      signIn: holdSignIn(openidResult),
      country,
      hasSetConsent: userStore.hasSetConsent,
    }
    // The planner shows the profile page in a navigator of its own.
    if (inPlanner) screen.navigate('completeProfileAfterSignupContainerInPlanner', { ...parameters, inPlanner })
    else container.navigate('completeProfileAfterSignupContainer', parameters)
  }

  async function deleteUserAccount(reason: string, comment: string): Promise<void> {
    const result = await userStore.deleteAccount(reason, comment).catch(failure => {
      Logger.captureException('login.core :: deleteUserAccount', failure)
      return 'error' as const
    })
    if (result === 'ok') return void logout('user_delete')
    notif(MessageHelper.unknownError())
    resetRoot({ removeModals: true, tabsToReset: ['Profile'] })
  }

  return { userID, loginState, error, isAuthenticated, justLogin, onOpenIdSignIn, logout, deleteUserAccount }
}

/**
 * Each browser has its own words for a request that broke off, but all throw a `TypeError`. "Network error" is what Android
 * says.
 */
const isUnanswered = (failure: Error) =>
  failure instanceof TypeError ||
  ['Nobody has answered', NETWORK_REQUEST_FAILED, 'Network error'].includes(failure.message)

/** True on the one drawing in which a sign-in has just succeeded. */
export function useJustLogin(loginState: LoginStates): boolean {
  const previous = useRef(loginState)
  const justLogin = loginState === LoginStates.SUCCESS && previous.current !== LoginStates.SUCCESS
  useEffect(() => {
    previous.current = loginState
  }, [loginState])
  return justLogin
}

const FOCUS_TEST_MS = 300
const pause = () => new Promise(resolve => setTimeout(resolve, FOCUS_TEST_MS))

/** The screen that holds the hook. */
function useScreen() {
  const navigation = useNavigation()
  const screen = useRef({ isMounted: false }).current
  useEffect(() => {
    screen.isMounted = true
    return () => {
      screen.isMounted = false
    }
  }, [screen])
  return useRef({
    isFocused: () => navigation.isFocused(),
    navigate: (route: string, parameters: object) =>
      (navigation.navigate as (route: string, parameters: object) => void)(route, parameters),
    /** Waits for the focus to come back after the account server's page. False when the screen was left instead. */
    async untilFocused(): Promise<boolean> {
      do await pause()
      while (screen.isMounted && !navigation.isFocused())
      return screen.isMounted
    },
  }).current
}

/**
 * The completion page starts the look-up again while it is being left: the next one opens over the screen that shows
 * then.
 */
async function untilCompletionIsLeft(): Promise<boolean> {
  do await pause()
  while (container.getCurrentRoute()?.name.startsWith('completeProfileAfterSignup'))
  return true
}
