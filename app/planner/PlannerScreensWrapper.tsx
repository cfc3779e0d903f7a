/*
 * Creates the planner's services on the first render and hands them, with the planner's props, to
 * the screens inside through PlannerContext. Since the services stay the same across renders,
 * values that change are put in the around ref and read when a service callback runs. Effects then
 * open the services, let the features join in, and pass on changes of theme and connection. If the
 * first screen isn't the planner itself, starting waits until a screen inside calls
 * authorizePlannerInit.
 */
import { useRoute } from '@react-navigation/core'
import { type ReactNode, useCallback, useEffect, useMemo, useRef, useState } from 'react'
import { useSharedValue } from 'react-native-reanimated'

import { useNotif } from '@/components/banners/NotificationProvider'
import { useProjectsStoreV2 } from '@/models/projects/ProjectsStoreV2'
import { useStores } from '@/models/stores'
import { useSendEvent } from '@/models/useSendEvent'
import { createPlannerServices } from '@/plannerHost/PlannerServices'
import { overPlanner } from '@/plannerHost/overPlanner'
import type { LoaderHandle } from '@/plannerHost/page/loading'
import { usePlannerManager } from '@/plannerHost/page/usePlannerManager'
import { PlannerContext } from '@/plannerHost/plannerContext'
import type { PlannerInputs } from '@/plannerHost/plannerInputs'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { useIsConnected } from '@/services/reachability'
import { useFeatureFlag } from '@/services/release/remoteConfig'
import { useLiveRef } from '@/services/useLiveRef'
import { useIsDark } from '@/theme'

import { features } from './features'

/** Holds the one planner that all screens inside share, for as long as any of them is open. */
export function PlannerScreensWrapper({
  params,
  initialRouteName,
  children,
}: {
  params: PlannerInputs
  initialRouteName: keyof PlannerRoutes
  children: ReactNode
}) {
  const { userStore } = useStores()
  const projects = useProjectsStoreV2()
  // Goes from false to true only. Opened on 'planner' it is true from the first render; another
  // first screen, such as 'networkError', leaves it false until authorizePlannerInit is called.
  const [mayStart, setMayStart] = useState(initialRouteName === 'planner')
  const authorizePlannerInit = useCallback(() => setMayStart(true), [])
  const loader = useRef<LoaderHandle>(null)
  const { key } = useRoute()
  const [navigation] = useState(() => overPlanner(key))
  const { bridge, plannerProps, getServerURL } = usePlannerManager(
    () => navigation.exit(),
    navigation.goTo,
    loader,
    mayStart,
  )

  const translateY = useSharedValue(0)
  const isDark = useIsDark()
  const around = useLiveRef({
    banner: useNotif(),
    sendEvent: useSendEvent(true),
    isDark,
    useAutoInsert: useFeatureFlag('enable_auto_insert') === true,
    getServerURL,
  })
  // params is read here on the first render alone; inputs that change later don't reach these
  // services.
  const [services] = useState(() =>
    createPlannerServices(params, {
      bridge,
      loader,
      translateY,
      navigation: {
        ...navigation,
        // Navigation goes first and doesn't wait for the refresh, whose failure is ignored. If
        // projectPage finds nothing for the id, the whole chain is skipped.
        exit: projectId => {
          navigation.exit(projectId)
          if (projectId === undefined) return
          // The page still has the project as it was when it was created.
          projects
            .projectPage(projectId)
            ?.silentRefresh()
            .catch(() => {})
        },
      },
      banner: message => around.current.banner(message),
      sendEvent: (name, data) => around.current.sendEvent(name, data),
      getServerURL: path => around.current.getServerURL(path),
      scanDone: path => {
        const { pendingScans } = projects
        const scan = [...pendingScans.scans.values()].find(({ scanFilePath }) => scanFilePath === path)
        if (scan) pendingScans.removePendingScan(scan.id)
      },
      platformToken: wasRefused => {
        const { api } = userStore.environment
        return wasRefused ? api.renewPlatformToken() : api.getValidPlatformToken()
      },
      // Read at the call, not at creation, so a login in between counts. Without a login userId is
      // null, whatever id the store holds.
      start: () => {
        const { isAuthenticated, id, isImperial } = userStore
        return {
          isAuthenticated,
          userId: isAuthenticated ? id : null,
          isImperial,
          isDark: around.current.isDark,
          useAutoInsert: around.current.useAutoInsert,
        }
      },
    }),
  )
  // open() comes before the features' whileOpen, and the ends run in that same order. React runs
  // the effects of children first, so a screen mounted in the same commit can't rely on open() in
  // its own mount effect.
  useEffect(() => {
    const ends = [services.open(), ...features.map(({ whileOpen }) => whileOpen?.(services))]
    return () => ends.forEach(end => end?.())
  }, [services])
  useEffect(() => services.themeChanged(isDark), [services, isDark])

  const isConnected = useIsConnected()
  // mayStart is a dependency so that the current connection is reported as soon as starting is
  // allowed, even if it hasn't changed since.
  useEffect(() => {
    if (mayStart) services.connectionChanged(isConnected)
  }, [services, isConnected, mayStart])

  return (
    <PlannerContext
      value={useMemo(
        () => ({ services, plannerProps, authorizePlannerInit }),
        [services, plannerProps, authorizePlannerInit],
      )}
    >
      {children}
    </PlannerContext>
  )
}
