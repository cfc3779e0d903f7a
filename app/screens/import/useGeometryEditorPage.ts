/*
 * Connects the editor page behind the bridge to the app for one file: it answers the page's
 * request for authentication and start parameters, renews its token, and turns its lifecycle
 * events into a model state or an alert. The page sets the pace, since nothing is authenticated or
 * copied until it asks. All of this lives in one effect, so a new file URL ends the listeners and
 * drops the copy that was served for the former one.
 */
import { useNavigation } from '@react-navigation/core'
import { useEffect } from 'react'

import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import { authenticatePage, reasonOf, renewToken, showPageError } from '@/plannerHost/launchApp'
import type { Answer } from '@/plannerHost/page/MessageBridge'
import { dropServedCopy, servedCopy } from '@/services/picking/servedCopy'
import type { AppStart } from '@/services/planner/start'
import { useLiveRef } from '@/services/useLiveRef'
import { useIsDark } from '@/theme'

import { useGeometryEditorModel, useGeometryEditorServices } from './GeometryEditorScreensWrapper'
import { trackImport } from './trackImport'

/** Gives the page its file, and follows its state. */
export function useGeometryEditorPage(fileURL: string): void {
  const { api } = useUserStore().environment
  const { bridge, getServerURL } = useGeometryEditorServices()
  const model = useGeometryEditorModel()
  const navigation = useNavigation()
  // Read through a ref, so that a change of theme or a new callback doesn't run the effect again,
  // which would drop the copy the page is using.
  const latest = useLiveRef({ isDarkMode: useIsDark(), leave: () => navigation.goBack() })

  useEffect(() => {
    const platformToken = (wasRefused?: true) => (wasRefused ? api.renewPlatformToken() : api.getValidPlatformToken())
    let copying: Promise<string> | undefined
    let isOver = false
    // An alert stays when another file replaces this one: it must not close what shows then.
    const leave = () => {
      if (!isOver) latest.current.leave()
    }
    // If this returns without an answer, the bridge tells the page so.
    async function start(answer?: Answer<AppStart | undefined>) {
      const token = await platformToken()
      if (!token) return
      try {
        await authenticatePage({ bridge, platformToken: async () => token })
        // The promise is kept, not just its result, so that the cleanup can also drop a copy that
        // is still being made when the screen closes.
        copying = servedCopy(fileURL, 'model')
        const copy = await copying
        const { isDarkMode } = latest.current
        answer?.(true, { appName: 'GeometryEditorApp', fileURL: getServerURL(copy), isDarkMode, token })
      } catch (failure) {
        showPageError(reasonOf(failure), leave)
        // Refused, the page would tell the user once more.
        answer?.(true, undefined)
      }
    }
    const ends = [
      bridge.addMessageListener('AuthenticationAndAppParamsRequired', (_, answer) => start(answer)),
      bridge.addMessageListener('TokenExpired', (_, answer) => renewToken(platformToken, answer)),
      bridge.addLifecycleListener((event, detail) => {
        if (event === 'loadingCompleted') {
          trackImport('file_loaded')
          model.setState('viewing')
        } else if (event === 'error') showPageError(detail?.description, leave)
        else if (event === 'killed') showPageError(translate('planner.processDidTerminate.msg'), leave)
      }),
    ]
    return () => {
      isOver = true
      ends.forEach(end => end())
      // A failed copy was already reported by start, so its rejection is ignored here.
      void copying?.then(dropServedCopy, () => {})
    }
  }, [api, bridge, fileURL, getServerURL, latest, model])
}
