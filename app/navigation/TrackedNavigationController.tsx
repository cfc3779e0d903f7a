/*
 * Wraps the navigation container so that each newly shown screen is reported to analytics and to
 * the log. The root and the nested variant differ only in their ref and in links; both end in
 * `Container`, which reports once when the container is ready and then after each change of state.
 */
import type { NavigationContainerRefWithCurrent } from '@react-navigation/core'
import { NavigationContainer, NavigationIndependentTree, useNavigationContainerRef } from '@react-navigation/native'
import { type ComponentPropsWithoutRef, useEffect, useRef } from 'react'

import { followBack } from '@/platform/back'
import { crashReporter } from '@/platform/crashReporter'
import { useLinking } from '@/platform/useLinking'
import { Logger } from '@/services/Logger'
import { Analytics } from '@/services/analytics/Analytics'
import { navigationTheme, useIsDark } from '@/theme'

import { MainNavLinking } from './linking'
import { container, type RootRoutes } from './routes'

type ContainerProps = ComponentPropsWithoutRef<typeof NavigationContainer>

/**
 * A navigation container that tells which screen shows. `independent` opens a tree of screens of its own inside
 * a screen. A caller's own handlers take the place of the reports.
 */
export const TrackedNavigationController = ({
  independent = false,
  ...props
}: ContainerProps & { independent?: boolean }) =>
  independent ? <NestedContainer {...props} /> : <RootContainer {...props} />

/** The container of the app itself, into which links lead. */
function RootContainer(props: ContainerProps) {
  const linking = useLinking(container, MainNavLinking)
  // The caller's props come after `linking` and can replace it.
  return <Container tracked={container} {...({ linking } as object)} {...props} />
}

function NestedContainer(props: ContainerProps) {
  // A ref of its own, since `container` belongs to the app's navigation.
  const tracked = useNavigationContainerRef<RootRoutes>()
  return (
    <NavigationIndependentTree>
      <Container tracked={tracked} {...props} />
    </NavigationIndependentTree>
  )
}

function Container({ tracked, ...props }: ContainerProps & { tracked: NavigationContainerRefWithCurrent<RootRoutes> }) {
  // What `followBack` returns is the effect's cleanup.
  useEffect(() => followBack(tracked), [tracked])
  const reported = useRef('')
  const report = () => {
    const route = tracked.getCurrentRoute()
    const name = route?.name ?? ''
    // A change of parameters on the same screen isn't reported again, but coming back is: A, B, A
    // gives three reports.
    if (name && name !== reported.current) {
      Analytics()?.screen(name)
      Logger.addNavigation(name, route?.params)
    }
    reported.current = name
  }
  return (
    <NavigationContainer<RootRoutes>
      ref={tracked}
      theme={navigationTheme(useIsDark())}
      documentTitle={{ enabled: false }}
      onReady={() => {
        crashReporter.followNavigation(tracked)
        // The first screen is reported here, because `onStateChange` isn't called for the initial
        // state.
        report()
      }}
      onStateChange={report}
      {...props}
    />
  )
}
