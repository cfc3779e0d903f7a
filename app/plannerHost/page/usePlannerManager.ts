/*
 * Ties the life of one bridge and one held build to a screen. The build arrives from
 * usePlannerServer; until then `plannerProps` is null and getServerURL throws. A failed start
 * leads either to the network error route or to an alert whose button leaves the screen.
 */
import { type RefObject, useEffect, useMemo, useRef, useState } from 'react'

import { translate } from '@/i18n/translate'
import type { WebPageHandle } from '@/platform/WebPage'
import { alert } from '@/platform/alert'
import { SERVED_FOLDER } from '@/platform/deviceServer'
import { files } from '@/platform/files'
import { Logger } from '@/services/Logger'
import { isStorageFull } from '@/services/storage'
import { useLiveRef } from '@/services/useLiveRef'

import { MessageBridge } from './MessageBridge'
import type { PlannerPageProps } from './PlannerPage'
import type { LoaderHandle } from './loading'
import { usePlannerServer } from './usePlannerServer'

/** Connects a screen with one page of the planner's build: `plannerProps` go to its `PlannerPage`. */
export function usePlannerManager(
  leave?: () => void,
  goTo?: (route: 'networkError') => void,
  loader?: RefObject<LoaderHandle | null>,
  mayStart = true,
) {
  const webViewRef = useRef<WebPageHandle>(null)
  const noLoader = useRef<LoaderHandle>(null)
  // The initializer runs once per mount, so listeners and awaited commands stay with one bridge
  // across renders. It gets the page through a function, as the ref is still empty at this point.
  const [bridge] = useState(
    () =>
      new MessageBridge(
        () => webViewRef.current,
        () => translate('planner.timeout'),
      ),
  )
  useEffect(() => () => bridge.close(), [bridge])

  const build = usePlannerServer(
    error => {
      const reason = error instanceof Error ? error.message : String(error)
      if (/Network|Unable to resolve host/.test(reason)) return goTo?.('networkError')
      Logger.captureException('Fail to initPlanner', error)
      const [title, text] = isStorageFull(error)
        ? (['errors.storageFull.title', 'planner.noSpaceToOpen'] as const)
        : (['fallbackErrorJS.title', 'fallbackErrorJS.subtitle'] as const)
      alert(translate(title), translate(text), [{ text: translate('common.ok'), onPress: leave }])
    },
    loader ?? noLoader,
    mayStart,
  )

  const plannerProps = useMemo(
    (): PlannerPageProps | null => (build ? { webViewRef, build, bridge } : null),
    [build, bridge],
  )
  // Through the ref, getServerURL looks up the build at the time of the call, not at the time it
  // was made.
  const served = useLiveRef(build)
  return useMemo(
    () => ({
      bridge,
      webViewRef,
      plannerProps,
      getServerURL(path: string): string {
        if (!served.current) throw new Error('SERVER_NOT_READY')
        return `${served.current.serverURL}${withinServed(path)}`
      },
    }),
    [bridge, plannerProps, served],
  )
}

/** The part of a file's path that pages can ask for. The path is the app's own, or an address from the device. */
function withinServed(path: string): string {
  const root = [files.uri(SERVED_FOLDER), files.uri(SERVED_FOLDER).replace('file://', ''), SERVED_FOLDER].find(start =>
    path.startsWith(`${start.replace(/\/$/, '')}/`),
  )
  if (root === undefined || path.split('/').includes('..')) throw new Error('INVALID_URL')
  // The slash after the root stays, so "served/www/a.png" gives "/www/a.png", ready to follow the
  // server's address.
  return path.slice(root.replace(/\/$/, '').length)
}
