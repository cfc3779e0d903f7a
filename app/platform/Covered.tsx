import type { NavigationProp, ParamListBase, RouteProp } from '@react-navigation/native'
import { type ReactNode, useEffect, useState } from 'react'
import { Freeze } from 'react-freeze'

import { ScreenFocus } from './ScreenFocus'

/** Longer than any transition: a screen may still be seen while the one above it slides in. */
const AFTER_TRANSITION_MS = 600

/** Keys of the open screens through which the one below can be seen. */
const seeThrough = new Set<string>()

type Props = {
  navigation: NavigationProp<ParamListBase>
  route: RouteProp<ParamListBase>
  options: object
  children: ReactNode
}

/** Stops a screen from drawing while opaque ones lie over it; wakes it before it is seen again. */
export function Covered({ navigation, route, options, children }: Props) {
  const isSeeThrough = 'presentation' in options && options.presentation === 'transparentModal'
  const staysAwake = 'freezeOnBlur' in options && options.freezeOnBlur === false
  const [covered, setCovered] = useState(false)
  const [isBehind, setBehind] = useState(false)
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
      const { routes, index, type } = navigation.getState() ?? { routes: [], index: 0, type: 'stack' }
      const place = routes.findIndex(({ key }) => key === route.key)
      const above = type === 'tab' || place < 0 ? [] : routes.slice(place + 1)
      const hidden = type === 'tab' ? routes[index]?.key !== route.key : above.some(({ key }) => !seeThrough.has(key))
      setBehind(above.length > 0)
      if (hidden) timer = setTimeout(() => setCovered(true), AFTER_TRANSITION_MS)
      else setCovered(false)
    }
    const unsubscribe = [
      navigation.addListener('state', look),
      navigation.addListener('blur', look),
      navigation.addListener('focus', look),
    ]
    return () => {
      clearTimeout(timer)
      unsubscribe.forEach(end => end())
    }
  }, [navigation, route.key])
  return (
    <ScreenFocus navigation={navigation} isBehind={isBehind}>
      <Freeze freeze={covered && !staysAwake}>{children}</Freeze>
    </ScreenFocus>
  )
}
