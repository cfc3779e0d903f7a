import type { ComponentType } from 'react'
import { AppRegistry } from 'react-native'
import { GestureHandlerRootView } from 'react-native-gesture-handler'

import { appVariant } from '@/services/release/appVariant'

/** Registers the root component with the system: the app itself, or its light "clip" variant. */
export function start(Component: ComponentType, isClip = false): void {
  appVariant.isClip = isClip
  if (!__DEV__) silenceConsole()
  const name = isClip ? 'rovelle-clip' : 'rovelle'
  const Root = () => (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <Component />
    </GestureHandlerRootView>
  )
  AppRegistry.registerComponent(name, () => Root)
  // Phones start the component by its name; in a browser it has to be told where to draw.
  if (typeof document !== 'undefined') AppRegistry.runApplication(name, { rootTag: document.getElementById('root') })
}

/** Switches off console output of libraries, which slows down a phone. */
function silenceConsole() {
  for (const output of ['log', 'info', 'warn', 'error', 'debug'] as const) console[output] = () => {}
}
