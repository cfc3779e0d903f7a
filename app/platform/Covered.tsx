import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/native'
import { type ReactNode, useCallback, useEffect, useState, useSyncExternalStore } from 'react'
import { Freeze } from 'react-freeze'

import { ScreenFocus } from './ScreenFocus'

/** Longer than any transition, as a screen can be seen while the one above it slides in. */
const AFTER_TRANSITION_MS = 600

/** Keys of the open screens through which the one below can be seen. */
const seeThrough = new Set<string>()

type Props = {
  navigation: NavigationProp<ParamListBase>
  route: RouteProp<ParamListBase>
  options: object
  children: ReactNode
}

const stateOf = (navigation: Props['navigation']) => navigation.getState() ?? { routes: [], index: 0, type: 'stack' }

/** The screens above this one in its stack. */
function routesAbove(navigation: Props['navigation'], key: string) {
  const { routes, type } = stateOf(navigation)
  const place = routes.findIndex(route => route.key === key)
  return type === 'tab' || place < 0 ? [] : routes.slice(place + 1)
}

/** Stops a screen from being drawn while opaque screens cover it, and wakes it before it is seen again. */
export function Covered({ navigation, route, options, children }: Props) {
  const isSeeThrough = 'presentation' in options && options.presentation === 'transparentModal'
  const staysAwake = 'freezeOnBlur' in options && options.freezeOnBlur === false
  const [covered, setCovered] = useState(false)
  const listen = useCallback(
    (look: () => void) => {
      const unsubscribe = (['state', 'blur', 'focus'] as const).map(event => navigation.addListener(event, look))
      return () => unsubscribe.forEach(end => end())
    },
    [navigation],
  )
  // Read in the moment in which the screen learns that it is in front again, as it may then give the focus to a field.
  const isBehind = useSyncExternalStore(listen, () => routesAbove(navigation, route.key).length > 0)
  const isClosed = useCallback(
    () => !stateOf(navigation).routes.some(({ key }) => key === route.key),
    [navigation, route.key],
  )
  useEffect(() => {
    if (!isSeeThrough) return
    seeThrough.add(route.key)
    return () => {
      seeThrough.delete(route.key)
    }
  }, [isSeeThrough, route.key])
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>
    const look = () => {
      clearTimeout(timer)
      const { routes, index, type } = stateOf(navigation)
      const hidden =
        type === 'tab'
          ? routes[index]?.key !== route.key
          : routesAbove(navigation, route.key).some(({ key }) => !seeThrough.has(key))
      if (hidden) timer = setTimeout(() => setCovered(true), AFTER_TRANSITION_MS)
      else setCovered(false)
    }
    const end = listen(look)
    return () => {
      clearTimeout(timer)
      end()
    }
  }, [navigation, route.key, listen])
  return (
    <ScreenFocus navigation={navigation} isBehind={isBehind} isClosed={isClosed}>
      <Freeze freeze={covered && !staysAwake}>{children}</Freeze>
    </ScreenFocus>
  )
}
