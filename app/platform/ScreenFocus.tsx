import type { NavigationProp, ParamListBase } from '@react-navigation/native'
import type { ReactNode } from 'react'

/** Moves the focus of keys and screen readers when a screen comes to the front. Phones do that by themselves. */
export const ScreenFocus = ({
  children,
}: {
  navigation: Pick<NavigationProp<ParamListBase>, 'addListener'>
  /** Another screen lies over this one, which may still be seen. */
  isBehind: boolean
  /** Whether the screen was left, and is only fading out. */
  isClosed: () => boolean
  children: ReactNode
}): ReactNode => children
