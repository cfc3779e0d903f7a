import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/core'
import { type RefObject, useEffect } from 'react'

import { type PageFailure, WebPage, type WebPageHandle, type WebPageProps } from '@/platform/WebPage'
import { device } from '@/platform/device'
import { onMemoryWarning } from '@/platform/memory'
import { Logger } from '@/services/Logger'

/** The words are the same on every device: services look for them. */
const USER_AGENT_SUFFIX = `AppName/Rovelle DeviceType/Android OSVersion/${device.systemVersion}`

interface RVLWebViewProps extends Omit<WebPageProps, 'ref'> {
  webViewRef: RefObject<WebPageHandle | null>
  /** Called for every failure of the page, whatever its kind. */
  onMainError?: (failure: PageFailure) => void
}

/**
 * The one way in which the app shows a hosted page: its failures are reported, and it gives memory back when the device
 * runs short.
 */
export function RVLWebView({
  webViewRef,
  onMainError,
  onLoadEnd,
  onError,
  onHttpError,
  onContentProcessDidTerminate,
  onRenderProcessGone,
  ...page
}: RVLWebViewProps) {
  const navigation = useNavigation<NavigationProp<ParamListBase>>()
  useEffect(
    () =>
      onMemoryWarning(() => {
        webViewRef.current?.clearMemory()
        webViewRef.current?.run('window.clearCache?.()')
      }),
    [webViewRef],
  )
  useEffect(
    () =>
      navigation.addListener('beforeRemove', event =>
        // The user may be asked first, and stay.
        queueMicrotask(() => {
          if (!event.defaultPrevented) webViewRef.current?.stop()
        }),
      ),
    [navigation, webViewRef],
  )

  const failed = (failure: PageFailure | undefined) => {
    if (!failure?.description) return
    Logger.captureException(
      `WebView::Error on ${bare(failure.url)}`,
      new Error(`[${failure.code}] ${failure.description}`),
    )
    onMainError?.(failure)
  }
  return (
    <WebPage
      userAgentSuffix={USER_AGENT_SUFFIX}
      {...page}
      ref={webViewRef}
      onLoadEnd={failure => {
        failed(failure)
        onLoadEnd?.(failure)
      }}
      onError={failure => {
        failed(failure)
        onError?.(failure)
      }}
      onHttpError={failure => {
        Logger.captureException(
          `WebView::HttpError on ${bare(failure.url)}`,
          new Error(`[${failure.statusCode}] ${failure.description}`),
        )
        onMainError?.(failure)
        onHttpError?.(failure)
      }}
      onContentProcessDidTerminate={url => {
        Logger.addBreadcrumb({ message: `WebView::ProcessDidTerminate on ${bare(url)}` })
        onContentProcessDidTerminate?.(url)
      }}
      onRenderProcessGone={didCrash => {
        if (didCrash) Logger.captureMessage(`WebView::onRenderProcessGone didCrash : ${didCrash}`)
        else Logger.addBreadcrumb({ message: 'WebView::onRenderProcessGone without crash' })
        onRenderProcessGone?.(didCrash)
      }}
    />
  )
}

/** Addresses are reported without their queries, which carry the user's tickets. */
const bare = (url: string) => url.replace(/[?#].*$/, '')
