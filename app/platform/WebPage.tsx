import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react'
import { WebView } from 'react-native-webview'

import { cookies } from './cookies'
import { device } from './device'
import { links } from './links'
import { isWriting } from './writing'

export type WebPageHandle = {
  /** Runs a script in the page. */
  run(script: string): void
  reload(): void
  goBack(): void
  /** Sends the keys that the user presses to the page, unless somebody is writing in the app. */
  focus(): void
  /** Ends a load under way. */
  stop(): void
  /** Drops what the page's files left in memory; those on the disk stay. */
  clearMemory(): void
}
export type PageState = { url: string; loading: boolean; canGoBack: boolean }
export type PageFailure = { url: string; description?: string; code?: number; statusCode?: number }
export type WebPageProps = {
  address: string
  /** The page's HTML, when the app has written it: it then counts as lying at the address. */
  content?: string
  /** A script that runs before the page's own. */
  before?: string
  /** What the page posts through `ReactNativeWebView.postMessage`, with the sender's address. */
  onMessage?: (text: string, from: string) => void
  onState?: (state: PageState) => void
  /** A load has ended, well or with a failure. */
  onLoadEnd?: (failure?: PageFailure) => void
  /** The page could not be loaded. */
  onError?: (failure: PageFailure) => void
  /** The server answered with a failure. */
  onHttpError?: (failure: PageFailure) => void
  /** The system has ended the page's process, mostly for lack of memory. */
  onContentProcessDidTerminate?: (url: string) => void
  onRenderProcessGone?: (didCrash: boolean) => void
  /**
   * Asked before the page goes to another address; false keeps it where it is. `isInside`: only a frame of the page wants
   * to go there.
   */
  mayOpen?: (url: string, isInside?: boolean) => boolean
  userAgentSuffix?: string
  scrollEnabled?: boolean
  /** The page shares the cookies, and so the session, of the app's own requests. */
  sharesCookies?: boolean
  /** The page starts without cookies, and leaves none. */
  isPrivate?: boolean
  /** A swipe from the edge goes back in the page, where the platform knows that gesture. */
  canSwipeBack?: boolean
  ref?: Ref<WebPageHandle>
}

/** Shows a page of the app or of a service. */
export function WebPage({
  address,
  content,
  before,
  onMessage,
  onState,
  onLoadEnd,
  onError,
  onHttpError,
  onContentProcessDidTerminate,
  onRenderProcessGone,
  mayOpen,
  userAgentSuffix,
  scrollEnabled,
  sharesCookies = false,
  isPrivate = false,
  canSwipeBack = false,
  ref,
}: WebPageProps) {
  const view = useRef<WebView<object>>(null)
  /** On Android the view of an ended process can't be used again: it is removed, and a reload makes a new one. */
  const [isDead, setDead] = useState(false)
  // Android has one store of cookies for all pages and requests, which the library would empty when the page opens.
  useEffect(
    () => (isPrivate && device.platform === 'android' ? () => void cookies.clearAll(true) : undefined),
    [isPrivate],
  )
  useImperativeHandle(ref, () => ({
    run: script => view.current?.injectJavaScript(`${script};true`),
    reload: () => (view.current ? view.current.reload() : setDead(false)),
    goBack: () => view.current?.goBack(),
    focus: () => {
      // Taking the focus would close the keyboard under somebody who types.
      if (!isWriting()) view.current?.requestFocus()
    },
    stop: () => view.current?.stopLoading(),
    clearMemory: () => view.current?.clearCache?.(false),
  }))
  if (isDead) return null
  return (
    <WebView<object>
      ref={view}
      source={content === undefined ? { uri: address } : { html: content, baseUrl: address }}
      applicationNameForUserAgent={userAgentSuffix}
      injectedJavaScriptBeforeContentLoaded={before}
      onMessage={({ nativeEvent }) => onMessage?.(nativeEvent.data, nativeEvent.url)}
      onNavigationStateChange={({ url, loading, canGoBack }) => onState?.({ url, loading, canGoBack })}
      onLoadEnd={({ nativeEvent }) => onLoadEnd?.('description' in nativeEvent ? nativeEvent : undefined)}
      onError={({ nativeEvent }) => onError?.(nativeEvent)}
      onHttpError={({ nativeEvent }) => onHttpError?.(nativeEvent)}
      onContentProcessDidTerminate={({ nativeEvent }) => onContentProcessDidTerminate?.(nativeEvent.url)}
      onRenderProcessGone={({ nativeEvent }) => {
        setDead(true)
        onRenderProcessGone?.(nativeEvent.didCrash)
      }}
      // Android only asks for the page itself, and leaves out which frame it is.
      onShouldStartLoadWithRequest={({ url, isTopFrame }) => mayOpen?.(url, isTopFrame === false) ?? true}
      onOpenWindow={({ nativeEvent: { targetUrl } }) => {
        if (mayOpen?.(targetUrl) ?? true) void links.open(targetUrl)
      }}
      // Addresses outside this list would leave the app without asking `mayOpen`.
      originWhitelist={['*']}
      webviewDebuggingEnabled={false}
      scrollEnabled={scrollEnabled}
      sharedCookiesEnabled={sharesCookies}
      incognito={isPrivate}
      allowsBackForwardNavigationGestures={canSwipeBack}
      // Texts in pages ignore the system's font size, as those of the app do.
      textZoom={100}
      // The screen around the page shows its own loader and its own failure.
      renderLoading={nothing}
      renderError={nothing}
    />
  )
}

const nothing = () => <></>
