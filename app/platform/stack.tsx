import type { ParamListBase } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import type { ComponentType, ReactNode } from 'react'

import { backOnce } from './backOnce'

/**
 * What the phone's stack and the browser's both understand; a browser follows its window whatever the orientation says.
 */
export type ScreenOptions = {
  presentation?: 'card' | 'modal' | 'transparentModal' | 'fullScreenModal'
  animation?: 'default' | 'none' | 'fade' | 'slide_from_right' | 'slide_from_bottom'
  animationTypeForReplace?: 'push' | 'pop'
  gestureEnabled?: boolean
  /** The back gesture starts anywhere on the screen, not just at its edge. */
  fullScreenGestureEnabled?: boolean
  orientation?: 'default' | 'portrait'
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

/** Covers everything, comes from below. */
export const fullScreenModal: ScreenOptions = { presentation: 'fullScreenModal' }

/** Comes from below and, where the system has it so, leaves the edge of the screen under it in sight. */
export const modal: ScreenOptions = { presentation: 'modal' }

/** A stack of screens without headers. Covered screens stop drawing until they are seen again. */
export function createStack<Routes extends ParamListBase>(): Stack<Routes> {
  const { Navigator, Screen } = createNativeStackNavigator()
  const Bare = ({ screenOptions, ...props }: { screenOptions?: ScreenOptions; children: ReactNode }) => (
    <Navigator
      {...props}
      UNSTABLE_router={backOnce}
      screenOptions={{ headerShown: false, freezeOnBlur: true, ...screenOptions }}
    />
  )
  return { Navigator: Bare, Screen } as unknown as Stack<Routes>
}
