import { type RefObject, useEffect } from 'react'

import { RVLWebView } from '@/components/frames/RVLWebView'
import type { WebPageHandle } from '@/platform/WebPage'

import type { MessageBridge } from './MessageBridge'
import type { ServedBuild } from './servedBuild'

export interface PlannerPageProps {
  webViewRef: RefObject<WebPageHandle | null>
  build: ServedBuild
  bridge: MessageBridge
}

/**
 * Shows a page of the planner's build. As the page holds the user's token, it loads nothing from elsewhere, and
 * messages of others are ignored.
 */
export function PlannerPage({ webViewRef, build, bridge }: PlannerPageProps) {
  const { origin } = new URL(build.serverURL)
  const isOwn = (url: string) => url === origin || url.startsWith(`${origin}/`)
  useEffect(() => bridge.expectPage(), [bridge])
  const killed = () => bridge.tellLifecycle('killed')
  return (
    <RVLWebView
      webViewRef={webViewRef}
      address={build.pageURL}
      before={build.script}
      scrollEnabled={false}
      mayOpen={isOwn}
      onMessage={(text, from) => {
        if (isOwn(from)) bridge.onMessage(text)
      }}
      onMainError={failure => bridge.tellLifecycle('error', failure)}
      onContentProcessDidTerminate={killed}
      onRenderProcessGone={killed}
    />
  )
}
