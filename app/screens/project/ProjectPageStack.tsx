import { type NavigationProp, useIsFocused } from '@react-navigation/core'
import { useEffect, useRef } from 'react'

import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { projectPresentation } from '@/navigation/presentation'
import type { ProjectPageRoutes } from '@/navigation/projectRoutes'
import type { RootRoutes } from '@/navigation/routes'
import { screensOf } from '@/navigation/screensOf'
import { createStack } from '@/platform/stack'
import { useIsConnected } from '@/services/reachability'
import { useLiveRef } from '@/services/useLiveRef'

import { pageScreens } from './pageScreens'

const { Navigator, Screen } = createStack<ProjectPageRoutes>()

interface Props {
  /** A project has several addresses, each a route of its own. */
  route: { name: string; params?: object }
  navigation: NavigationProp<RootRoutes>
}

/** The page of a project with all screens that it opens. They close together. */
export function ProjectPageStack({ route: { name, params }, navigation }: Props) {
  const closeIfOffline = useCloseOffline(navigation)
  const first = name === 'duplicateProject' ? 'createDuplicateProject' : 'projectDetailsInner'
  const screens = Object.fromEntries(
    Object.entries(pageScreens).map(([inner, screen]) => [
      inner,
      {
        options: projectPresentation[inner as keyof ProjectPageRoutes],
        ...screen,
        ...(inner === first && { initialParams: params }),
      },
    ]),
  )
  return (
    <Navigator
      id="ProjectPageStackNavigator"
      initialRouteName={first}
      screenListeners={{ state: () => closeIfOffline.current() }}
    >
      {screensOf<ProjectPageRoutes>(Screen, screens)}
    </Navigator>
  )
}

/**
 * Closes the project's screens when the connection is lost, as nothing works there without it. Screens above them, the
 * planner above all, stay open.
 */
function useCloseOffline(navigation: NavigationProp<RootRoutes>) {
  const notif = useNotif()
  const isConnected = useIsConnected()
  const isInFront = useIsFocused()
  const isClosed = useRef(false)
  const closeIfOffline = useLiveRef(() => {
    if (isConnected !== false || !isInFront || isClosed.current) return
    isClosed.current = true
    navigation.goBack()
    notif(MessageHelper.noNetworkError())
  })
  useEffect(() => closeIfOffline.current(), [closeIfOffline, isConnected])
  return closeIfOffline
}
