import { useFocusEffect, useNavigation } from '@react-navigation/native'
import { useCallback, useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { dropSignIn, heldSignIn } from '@/account/openSignIn'
import { useLoginCore } from '@/account/useLoginCore'
import { NetworkError, PagePlaceholder, SafeContainer, testProp, UnavailabilityScreen } from '@/components'
import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { RVLWebView } from '@/components/frames/RVLWebView'
import type { ProfileToComplete } from '@/navigation/routes'
import type { PageFailure, PageState, WebPageHandle } from '@/platform/WebPage'
import { onBack } from '@/platform/back'
import { Logger } from '@/services/Logger'
import { useIsConnected } from '@/services/reachability'
import { useAwaited } from '@/services/useAwaited'
import { GlobalStyles, useThemedColors } from '@/theme'

import { completionAddress, isCompleted } from './completionPage'

/**
 * The web site's page on which new users complete their profile. When they leave it, the sign-in continues with the
 * tokens that they came with.
 */
export function CompleteProfileContainer({ route }: { route: { params: ProfileToComplete } }) {
  const colors = useThemedColors()
  const isConnected = useIsConnected()
  const { signIn, ...account } = route.params
  const address = useRef(completionAddress({ ...account, accessToken: heldSignIn(signIn)?.accessToken })).current
  const { view, page, isLoading, hasFailed, reload } = useCompletionPage(isConnected)
  useResumedSignIn(route.params)

  if (isConnected === false)
    return (
      <View style={GlobalStyles.flex}>
        <NetworkError />
      </View>
    )
  return (
    <SafeContainer
      {...testProp('completeProfileScreen')}
      edges={['top', 'bottom']}
      style={[GlobalStyles.flex, { backgroundColor: colors.backgroundPaperPanel }]}
    >
      <RVLWebView webViewRef={view} address={address} isPrivate canSwipeBack {...page} />
      {isLoading && !hasFailed && <PagePlaceholder style={StyleSheet.absoluteFill} />}
      {hasFailed && <UnavailabilityScreen action={reload} />}
    </SafeContainer>
  )
}

/** Follows the page: its address, whether it can go back, and when the profile is complete. */
function useCompletionPage(isConnected: boolean | null) {
  const { goBack } = useNavigation()
  const notif = useNotif()
  const view = useRef<WebPageHandle>(null)
  const [isLoading, setLoading] = useState(true)
  const [hasFailed, setFailed] = useState(false)
  const { isOverdue, heard, retry } = useAwaited(isLoading && !hasFailed)
  const canGoBack = useRef(false)
  const isOver = useRef(false)

  const reload = useCallback(() => {
    setFailed(false)
    setLoading(true)
    retry()
    view.current?.reload()
  }, [retry])
  // Without a connection the page is removed; afterwards a new one is loaded.
  useEffect(() => {
    if (isConnected !== false) return
    setFailed(false)
    setLoading(true)
    canGoBack.current = false
  }, [isConnected])
  useFocusEffect(
    useCallback(
      () =>
        onBack(() => {
          if (hasFailed) reload()
          else if (canGoBack.current && view.current) view.current.goBack()
          else notif(MessageHelper.pleaseCompleteProfile())
          return true
        }),
      [hasFailed, reload, notif],
    ),
  )

  const page = {
    onState({ url, loading, canGoBack: pageCanGoBack }: PageState) {
      heard()
      canGoBack.current = pageCanGoBack
      if (!isCompleted(url)) return setLoading(loading)
      // The home page reports itself more than once, but the screen may only be left once.
      if (isOver.current) return
      isOver.current = true
      view.current?.stop()
      goBack()
    },
    onContentProcessDidTerminate: () => setFailed(true),
    onRenderProcessGone: () => setFailed(true),
    onMainError({ url, code, description }: PageFailure) {
      // If the page can't be loaded, there is no way on except to try again.
      setFailed(true)
      if (description)
        Logger.captureException(
          `CompleteProfileScreen::Error on ${url.replace(/[?#].*$/, '')}`,
          new Error(`[${code}] ${description}`),
        )
    },
  }
  return { view, page, isLoading, hasFailed: hasFailed || isOverdue, reload }
}

/** Continues the sign-in when the screen is left, in whatever way. */
function useResumedSignIn({ signIn, inPlanner }: ProfileToComplete) {
  const { onOpenIdSignIn } = useLoginCore()
  const resume = useRef(onOpenIdSignIn)
  useEffect(() => {
    resume.current = onOpenIdSignIn
  })
  useEffect(
    () => () => {
      const authorizeResult = heldSignIn(signIn)
      dropSignIn(signIn)
      if (authorizeResult) void resume.current({ authorizeResult, inPlanner })
    },
    [signIn, inPlanner],
  )
}
