import * as SplashScreen from 'expo-splash-screen'

// The splash screen stays until the app has something to show.
void SplashScreen.preventAutoHideAsync().catch(() => {})
SplashScreen.setOptions({ fade: true })

export const splash = { hide: (): void => SplashScreen.hide() }
