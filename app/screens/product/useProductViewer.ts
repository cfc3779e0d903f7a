/*
 * Answers what the 3D page asks of the app. The page first requests authentication and start
 * parameters, which start answers; later it may report an expired token, and its lifecycle events
 * set isLoaded or end in onFail. Theme changes go the other way, from the app to the page.
 */
import { useEffect, useState } from 'react'

import { useStores } from '@/models/stores'
import { authenticatePage, reasonOf, renewToken, showPageError } from '@/plannerHost/launchApp'
import type { Answer } from '@/plannerHost/page/MessageBridge'
import { usePlannerManager } from '@/plannerHost/page/usePlannerManager'
import type { AppStart, ProductViewerStart } from '@/services/planner/start'
import { useLiveRef } from '@/services/useLiveRef'
import { useIsDark } from '@/theme'

export type ViewedProduct = Pick<ProductViewerStart, 'productDBID' | 'isUserProduct' | 'isMaterial'>

/** Runs the page that shows a product in 3D, and tells when the product is visible. */
export function useProductViewer(product: ViewedProduct, onFail: () => void) {
  const { api } = useStores().catalogStore
  const { bridge, plannerProps } = usePlannerManager(onFail, onFail)
  const isDarkMode = useIsDark()
  const [isLoaded, setLoaded] = useState(false)
  // Read by the listeners when they run, so a new product, theme or onFail doesn't make the effect
  // below remove and add them again.
  const latest = useLiveRef({ product, isDarkMode, onFail })

  useEffect(() => {
    // With wasRefused set, a new token is requested instead of the one that is still held as
    // valid.
    const platformToken = (wasRefused?: true) => (wasRefused ? api.renewPlatformToken() : api.getValidPlatformToken())
    const fail = (reason?: string) => {
      // The callback is empty because onFail is called right afterwards.
      showPageError(reason, () => {})
      latest.current.onFail()
    }
    // If this returns without an answer, the bridge tells the page so.
    async function start(answer?: Answer<AppStart | undefined>) {
      const token = await platformToken()
      if (!token) return latest.current.onFail()
      try {
        await authenticatePage({ bridge, platformToken: async () => token })
      } catch (failure) {
        return fail(reasonOf(failure))
      }
      // Read after the waiting above, so the page starts with the product and theme of this
      // moment.
      const { product: viewed, isDarkMode: isDark } = latest.current
      answer?.(true, { appName: 'ProductViewerApp', isDarkMode: isDark, token, isProd: true, ...viewed })
    }
    const ends = [
      bridge.addMessageListener('AuthenticationAndAppParamsRequired', (_, answer) => start(answer)),
      bridge.addMessageListener('TokenExpired', (_, answer) => renewToken(platformToken, answer)),
      bridge.addLifecycleListener((event, detail) => {
        if (event === 'loadingCompleted') setLoaded(true)
        else if (event === 'error') fail(detail?.description)
        else if (event === 'killed') latest.current.onFail()
      }),
    ]
    return () => ends.forEach(end => end())
  }, [api, bridge, latest])

  useEffect(() => {
    // Before the bridge is initialised nothing is sent; the start answer carries the theme itself.
    if (bridge.isInit()) bridge.run('updateTheme', isDarkMode)
  }, [bridge, isDarkMode])

  return { plannerProps, isLoaded }
}
