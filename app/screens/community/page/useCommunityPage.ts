import { useFocusEffect } from '@react-navigation/core'
import { useCallback, useEffect, useRef, useState } from 'react'
import { AppState } from 'react-native'

import type { PageFailure, PageState, WebPageHandle } from '@/platform/WebPage'
import { onBack } from '@/platform/back'
import { useAwaited } from '@/services/useAwaited'

import { useTavioServices } from '../TavioScreensWrapper'
import { onCommunity } from './pageScripts'

type State = 'loading' | 'ready' | 'ended' | 'failed'

/**
 * The state of a screen's page. If the system has ended the page's process, it is loaded again when the user next looks
 * at it. `address` is null while there is no page.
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
      // While another app is in front, the device would end a new page as well.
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
      // A page that is closed to the user says so itself.
      onMainError: ({ statusCode }: PageFailure) =>
        setState(now => (now === 'ready' || statusCode === 403 ? now : 'failed')),
      onContentProcessDidTerminate: () => setState('ended'),
      onRenderProcessGone: () => setState('ended'),
    },
  }
}

/** Pages can lie on top of each other: other screens of the navigator use the one in front. */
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
