/*
 * Starts the gallery as an app of its own: it loads translations and theme, then mounts navigation
 * with a single screen. `App` waits for the setup, and `Themed` builds the tree below the theme.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'

import { PortalHost } from '@/components/frames/Portal'
import { Alerts } from '@/components/panels/Alerts'
import { setI18nConfig } from '@/i18n/translate'
import { createStack } from '@/platform/stack'
import { navigationTheme, type ThemeMode, ThemeProvider, themeReady, useIsDark } from '@/theme'

import { Gallery } from './Gallery'

/**
 * Created once, outside the components: a new navigator on each render would remount its screen.
 */
const { Navigator, Screen } = createStack<{ gallery: undefined }>()
const container = createNavigationContainerRef()

/**
 * The developers' page: every control of the kit in all its states. Takes the place of the app with
 * ROVELLE_PAGE=gallery.
 */
export default function App() {
  const [themeMode, setMode] = useState<ThemeMode>()
  // Translations come before the theme, and the mode that `themeReady` yields releases the first
  // render. `void` keeps the promise from being returned as the effect's cleanup.
  useEffect(() => void setI18nConfig().then(themeReady).then(setMode), [])
  return (
    themeMode && (
      <ThemeProvider initialMode={themeMode}>
        <Themed />
      </ThemeProvider>
    )
  )
}

/**
 * A component of its own, because `useIsDark` has to be called below the `ThemeProvider` that
 * `App` renders.
 */
const Themed = () => (
  <SafeAreaProvider>
    <NavigationContainer ref={container} theme={navigationTheme(useIsDark())} documentTitle={{ enabled: false }}>
      <PortalHost>
        <Navigator>
          <Screen name="gallery" component={Gallery} />
        </Navigator>
      </PortalHost>
    </NavigationContainer>
    <Alerts />
  </SafeAreaProvider>
)
