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

/** A page of the planner's build. It holds the user's token: nothing from elsewhere gets in, or is listened to. */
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
