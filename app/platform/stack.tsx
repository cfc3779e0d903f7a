import { type ParamListBase, useFocusEffect } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import type { ComponentType, ReactElement, ReactNode } from 'react'

import { backOnce } from './backOnce'
import { device } from './device'
import { keepUpright } from './orientation'

/** Options that both the phone's stack and the browser's know. */
export type ScreenOptions = {
  presentation?: 'card' | 'modal' | 'transparentModal' | 'fullScreenModal'
  animation?: 'default' | 'none' | 'fade' | 'slide_from_right' | 'slide_from_bottom'
  animationTypeForReplace?: 'push' | 'pop'
  gestureEnabled?: boolean
  /** The gesture for going back may start anywhere on the screen, not just at its edge. */
  fullScreenGestureEnabled?: boolean
  /** Set by `upright`, in the form that each system needs. */
  orientation?: 'portrait'
  keepsUpright?: boolean
  /** False: the screen goes on drawing while others cover it. */
  freezeOnBlur?: boolean
}
export type Stack<Routes extends ParamListBase> = {
  Navigator: ComponentType<{
    id?: string
    initialRouteName?: keyof Routes & string
    screenOptions?: ScreenOptions
    /** `state`: a screen was opened or closed, the first one included. */
    screenListeners?: { state: () => void }
    children: ReactNode
  }>
  Screen: <Name extends keyof Routes & string>(
    props: { name: Name; options?: ScreenOptions; initialParams?: Partial<Routes[Name]>; navigationKey?: string } & (
      { component: ComponentType<never> } | { getComponent: () => ComponentType<never> }
    ),
  ) => null
}

/** Slides in from below and covers everything. */
export const fullScreenModal: ScreenOptions = { presentation: 'fullScreenModal' }

/** Slides in from below. Where the system does that, the edge of the screen below stays in sight. */
export const modal: ScreenOptions = { presentation: 'modal' }

/**
 * For screens that stay upright on phones. On Android each of them asks for that by itself, as the stack would let the
 * screen turn freely after the first one, whatever the app has asked for since.
 */
export const upright: ScreenOptions = device.isTablet
  ? {}
  : device.platform === 'ios'
    ? { orientation: 'portrait' }
    : { keepsUpright: true }

/** A stack of screens without headers. Covered screens stop drawing until they are seen again. */
export function createStack<Routes extends ParamListBase>(): Stack<Routes> {
  const { Navigator, Screen } = createNativeStackNavigator()
  const Bare = ({ screenOptions, ...props }: { screenOptions?: ScreenOptions; children: ReactNode }) => (
    <Navigator
      {...props}
      UNSTABLE_router={backOnce}
      screenLayout={turned}
      screenOptions={{ headerShown: false, freezeOnBlur: true, ...screenOptions }}
    />
  )
  return { Navigator: Bare, Screen } as unknown as Stack<Routes>
}

/** Defined outside, as a new function at each drawing would redraw all screens. */
const turned = ({ options, children }: { options: object; children: ReactElement }) =>
  'keepsUpright' in options ? <Upright>{children}</Upright> : children

function Upright({ children }: { children: ReactNode }) {
  useFocusEffect(keepUpright)
  return children
}
