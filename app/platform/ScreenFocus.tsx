import type { NavigationProp, ParamListBase } from '@react-navigation/native'
import type { ReactNode } from 'react'

/** Where keys and screen readers go on when a screen comes to the front. Phones see to that themselves. */
export const ScreenFocus = ({
  children,
}: {
  navigation: Pick<NavigationProp<ParamListBase>, 'addListener'>
  /** Another screen lies over this one, which may still be seen. */
  isBehind: boolean
  /** It has been left, and is on its way out. */
  isClosed: () => boolean
  children: ReactNode
}): ReactNode => children
