import { type NavigationProp, useNavigation } from '@react-navigation/core'
import { type ReactNode, useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Gesture, GestureDetector } from 'react-native-gesture-handler'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { FullScreenLoaderActivity, NetworkError, PagePlaceholder, testProp, UnavailabilityScreen } from '@/components'
import { CornerButton } from '@/components/buttons/CornerButton'
import { RVLWebView } from '@/components/frames/RVLWebView'
import { translate } from '@/i18n/translate'
import type { MainRoutes } from '@/navigation/routes'
import { AboveKeyboard } from '@/platform/AboveKeyboard'
import { useIsConnected } from '@/services/reachability'
import { GlobalStyles, useThemedColors } from '@/theme'

import { CommunitySignIn } from './CommunitySignIn'
import { type PageMessage, readPageMessage } from './page/PageMessage'
import { loadStartScript, scrollToTopScript } from './page/pageScripts'
import { useCommunityMessages } from './page/useCommunityMessages'
import { useCommunityPage } from './page/useCommunityPage'
import { useCommunitySession } from './page/useCommunitySession'

interface Props {
  /** null while there is no page yet. */
  uri: string | null
  /** Covers the page while it loads. A failure shows above it. */
  cover?: ReactNode
  /** Called by the close button; leads to the tabs if absent. */
  goBack?: () => void
  canLoad?: boolean
  /** The page keeps clear of the status bar. */
  useInsets?: boolean
  onTavioReady?: () => void
  /** Called with every message before it is handled. */
  onTavioMessage?: (message: PageMessage) => void
  /** Called each time the community's session opens. */
  onKeyfoldLogin?: (login: string) => void
}

/** Shows a page of the community to signed-in users. */
export function TavioScreen({
  uri,
  cover,
  goBack,
  canLoad = true,
  useInsets = true,
  onTavioReady,
  onTavioMessage,
  onKeyfoldLogin,
}: Props) {
  const navigation = useNavigation<NavigationProp<MainRoutes>>()
  const colors = useThemedColors()
  const insets = useSafeAreaInsets()
  const isOffline = useIsConnected() === false
  const script = useStartScript()
  const leave = goBack ?? (() => navigation.navigate('main'))
  const session = useCommunitySession(leave, onKeyfoldLogin)
  const address = session.login && canLoad ? uri : null
  const { view, state, run, reload, setReady, page } = useCommunityPage(address)
  const { isPreparing, hear, mayOpen } = useCommunityMessages({
    login: session.login,
    run,
    setReady() {
      setReady()
      session.accept()
      onTavioReady?.()
    },
    goBack: leave,
    signInAgain: session.renew,
  })
  const [top, bottom] = useInsets ? [insets.top, insets.bottom] : [0, 0]

  // A page that could not be loaded without a connection is loaded again when the connection is back. One that was
  // loaded stays.
  useEffect(() => {
    if (!isOffline && state === 'failed') reload()
    // eslint-disable-next-line react-hooks/exhaustive-deps -- a failure with a connection waits for the user
  }, [isOffline])

  // The community's own pages have a way back; this button is for when none shows.
  const close = <CornerButton {...testProp('closeBT', translate('common.close'))} icon="close" onPress={leave} />
  if (session.isSignedOut) return <CommunitySignIn>{close}</CommunitySignIn>
  return (
    <View {...testProp('tavioScreen')} style={[GlobalStyles.flex, { backgroundColor: colors.backgroundPaperPanel }]}>
      {address && script && !session.isClosed && (
        <AboveKeyboard style={{ marginTop: top, marginBottom: bottom }}>
          <RVLWebView
            key={address}
            webViewRef={view}
            address={address}
            before={script}
            sharesCookies
            canSwipeBack
            onMessage={(text, from) => {
              const message = readPageMessage(text, from)
              if (!message) return
              onTavioMessage?.(message)
              hear(message)
            }}
            mayOpen={mayOpen}
            {...page}
          />
        </AboveKeyboard>
      )}
      {top > 0 && <StatusStrip height={top} onDoubleTap={() => run(scrollToTopScript)} />}
      {state !== 'ready' && <PagePlaceholder style={StyleSheet.absoluteFill} />}
      {isPreparing && (
        <FullScreenLoaderActivity text={translate('tavio.preparingMedia')} style={StyleSheet.absoluteFill} />
      )}
      {cover}
      {session.isClosed && <UnavailabilityScreen action={session.retry} />}
      {!session.isClosed && state === 'failed' && <UnavailabilityScreen action={reload} />}
      {(state !== 'ready' || cover) && close}
      {(isOffline || session.isOutOfReach) && <NetworkError close={leave} />}
    </View>
  )
}

/** A double tap on this strip scrolls to the top, as a tap on the status bar does in the phone's own lists. */
function StatusStrip({ height, onDoubleTap }: { height: number; onDoubleTap: () => void }) {
  const tap = Gesture.Tap().numberOfTaps(2).runOnJS(true).onEnd(onDoubleTap)
  return (
    <GestureDetector gesture={tap}>
      <View style={[styles.strip, { height }]} />
    </GestureDetector>
  )
}

function useStartScript(): string | undefined {
  const [script, setScript] = useState<string>()
  useEffect(() => void loadStartScript().then(setScript), [])
  return script
}

const styles = StyleSheet.create({ strip: { position: 'absolute', top: 0, left: 0, right: 0 } })
