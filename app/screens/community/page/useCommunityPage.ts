import { useFocusEffect } from '@react-navigation/core'
import { useCallback, useEffect, useRef, useState } from 'react'
import { AppState } from 'react-native'

import type { PageState, WebPageHandle } from '@/platform/WebPage'
import { onBack } from '@/platform/back'
import { useAwaited } from '@/services/useAwaited'

import { useTavioServices } from '../TavioScreensWrapper'
import { onCommunity } from './pageScripts'

type State = 'loading' | 'ready' | 'ended' | 'failed'

/**
 * The page of one screen and how it fares. One whose process has ended is loaded again once somebody looks at it;
 * `address` is that of the page, null while there is none.
 */
export function useCommunityPage(address: string | null) {
  const view = useRef<WebPageHandle>(null)
  const canGoBack = useRef(false)
  const [state, setState] = useState<State>('loading')
  useEffect(() => setState('loading'), [address])
  const { isOverdue, heard, retry } = useAwaited(address !== null && state === 'loading')

  const reload = useCallback(() => {
    setState('loading')
    retry()
    view.current?.reload()
  }, [retry])
  const run = useCallback((script: string) => view.current?.run(onCommunity(script)), [])
  usePageHandle(run)

  useFocusEffect(
    useCallback(() => {
      if (state !== 'ended') return
      // A device that has just ended the page wouldn't keep a new one while another app is in front.
      if (AppState.currentState === 'active') return reload()
      const { remove } = AppState.addEventListener('change', now => now === 'active' && reload())
      return remove
    }, [state, reload]),
  )
  useFocusEffect(
    useCallback(
      () =>
        onBack(() => {
          if (!canGoBack.current || !view.current) return false
          view.current.goBack()
          return true
        }),
      [],
    ),
  )
  return {
    view,
    state: isOverdue ? 'failed' : state,
    run,
    reload,
    setReady: () => setState('ready'),
    page: {
      onState: (page: PageState) => {
        heard()
        canGoBack.current = page.canGoBack
      },
      onMainError: () => setState(now => (now === 'ready' ? now : 'failed')),
      onContentProcessDidTerminate: () => setState('ended'),
      onRenderProcessGone: () => setState('ended'),
    },
  }
}

/** Two pages can lie upon each other: the navigator's other screens reach the one in front. */
function usePageHandle(run: (script: string) => void) {
  const { tavioComponentRef } = useTavioServices()
  const [handle] = useState({ run })
  useFocusEffect(
    useCallback(() => {
      tavioComponentRef.current = handle
    }, [tavioComponentRef, handle]),
  )
  useEffect(
    () => () => {
      if (tavioComponentRef.current === handle) tavioComponentRef.current = null
    },
    [tavioComponentRef, handle],
  )
}
