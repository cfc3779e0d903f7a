import { type Ref, useImperativeHandle, useRef } from 'react'
import { WebView } from 'react-native-webview'

export type WebPageHandle = {
  /** Runs a script in the page. */
  run(script: string): void
  reload(): void
  goBack(): void
}
export type PageState = { url: string; loading: boolean; canGoBack: boolean }
export type WebPageProps = {
  address: string
  /** A script that runs before the page's own. */
  before?: string
  /** What the page posts through `ReactNativeWebView.postMessage`. */
  onMessage?: (text: string) => void
  onState?: (state: PageState) => void
  /** The page could not be loaded. */
  onError?: (message: string) => void
  /** The system ended the page's process, for want of memory mostly. */
  onKilled?: () => void
  /** Asked before the page goes to another address; false keeps it where it is. */
  mayOpen?: (url: string) => boolean
  userAgentSuffix?: string
  ref?: Ref<WebPageHandle>
}

/** A page of ours or of a service, shown inside the app. */
export function WebPage({ address, before, onMessage, onState, onError, onKilled, mayOpen, userAgentSuffix, ref }: WebPageProps) {
  const view = useRef<WebView<object>>(null)
  useImperativeHandle(ref, () => ({
    run: script => view.current?.injectJavaScript(`${script};true`),
    reload: () => view.current?.reload(),
    goBack: () => view.current?.goBack(),
  }))
  return (
    <WebView<object>
      ref={view}
      source={{ uri: address }}
      applicationNameForUserAgent={userAgentSuffix}
      injectedJavaScriptBeforeContentLoaded={before}
      onMessage={({ nativeEvent }) => onMessage?.(nativeEvent.data)}
      onNavigationStateChange={({ url, loading, canGoBack }) => onState?.({ url, loading, canGoBack })}
      onError={({ nativeEvent }) => onError?.(nativeEvent.description)}
      onContentProcessDidTerminate={onKilled}
      onRenderProcessGone={onKilled}
      onShouldStartLoadWithRequest={({ url }) => mayOpen?.(url) ?? true}
      originWhitelist={['*']}
    />
  )
}
