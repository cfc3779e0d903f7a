import '@/platform/lateStyles'

import { Image } from 'expo-image'
import { useEffect, useLayoutEffect, useState } from 'react'
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'

import { ForegroundNotifBridge } from '@/components/banners/ForegroundNotifBridge'
import { NotificationProvider } from '@/components/banners/NotificationProvider'
import { ErrorBoundary } from '@/components/frames/ErrorBoundary'
import { PlatformNetworkProvider } from '@/components/frames/PlatformNetworkProvider'
import { PortalHost } from '@/components/frames/Portal'
import { Alerts } from '@/components/panels/Alerts'
import { FlyingPicture } from '@/components/pictures/FlyingPicture'
import { setI18nConfig } from '@/i18n/translate'
import { doMigrationIfNeeded } from '@/models/migration'
import { setupRootStore } from '@/models/setupRootStore'
import { MODEL_VERSION_KEY, ROOT_FIRST_TIME_LAUNCH_KEY } from '@/models/storageKeys'
import { RootStoreProvider } from '@/models/stores'
import { USERSTORE_STORAGE_KEY } from '@/models/user/UserStore'
import { TrackedNavigationController } from '@/navigation/TrackedNavigationController'
import { MainNavLinking } from '@/navigation/linking'
import { lockToPortrait } from '@/navigation/orientation'
import { turnOffFontScaling } from '@/platform/fontScaling'
import { onMemoryWarning } from '@/platform/memory'
import { firstState } from '@/platform/useLinking'
import { Logger } from '@/services/Logger'
import {
  getMarketingSubscriptionState,
  getNotificationPermissions,
  requestNotificationPermissionIfNeeded,
} from '@/services/push/push'
import { APP_UPDATE_STATE_KEY } from '@/services/release/appUpdateState'
import { ConfigProvider } from '@/services/release/remoteConfig'
import { createDirectoryIfNeeded, defaultStoragePath, loadString, readAhead } from '@/services/storage'
import { THEME_MODE_KEY, ThemeProvider, themeReady } from '@/theme'

import { RootNavigator } from './RootNavigator'

/** Starts once, then draws the providers that every screen lives in: all at once, with everything known. */
export default function App() {
  const [start, setStart] = useState<Start>()
  // Other effects wait until the first, still empty screen was painted.
  useLayoutEffect(() => {
    // Both need the window. While the script loads there may be none: a push message also wakes an app that is closed.
    lockToPortrait()
    void requestNotificationPermissionIfNeeded()
    void started.then(setStart)
  }, [])
  // Pictures can be read from the disk again: their memory goes first when the system runs short.
  useEffect(() => onMemoryWarning(() => void Image.clearMemoryCache()), [])
  if (!start) return null

  const { rootStore, themeMode, isFirstLaunch, initialState } = start
  const registerDevice = async () => {
    const [allowed, marketing] = await Promise.all([getNotificationPermissions(), getMarketingSubscriptionState()])
    if (allowed || marketing) await rootStore.userStore.addUserDevice()
  }
  return (
    <ThemeProvider initialMode={themeMode}>
      <PlatformNetworkProvider>
        <ConfigProvider>
          <SafeAreaProvider initialMetrics={initialWindowMetrics}>
            <NotificationProvider>
              <ForegroundNotifBridge refreshUserNotifToken={() => void registerDevice()} />
              <RootStoreProvider value={rootStore}>
                <TrackedNavigationController initialState={initialState}>
                  <ErrorBoundary>
                    <PortalHost>
                      <RootNavigator isFirstLaunch={isFirstLaunch} />
                      <FlyingPicture />
                    </PortalHost>
                  </ErrorBoundary>
                </TrackedNavigationController>
              </RootStoreProvider>
              <Alerts />
            </NotificationProvider>
          </SafeAreaProvider>
        </ConfigProvider>
      </PlatformNetworkProvider>
    </ThemeProvider>
  )
}

type Start = Awaited<ReturnType<typeof startUp>>
/** What is stored can be read while the first, still empty screen is drawn. */
const started = startUp()

async function startUp() {
  const texts = setI18nConfig()
  readAhead(MODEL_VERSION_KEY, USERSTORE_STORAGE_KEY, THEME_MODE_KEY, APP_UPDATE_STATE_KEY, ROOT_FIRST_TIME_LAUNCH_KEY)
  turnOffFontScaling()
  // A folder that can't be made shows again with the first value that is saved: no reason to stay on the splash screen.
  const migrated = createDirectoryIfNeeded(defaultStoragePath)
    .catch(error => Logger.captureException('App.createStorageFolder', error))
    .then(doMigrationIfNeeded)
  await texts
  const [rootStore, themeMode, isFirstLaunch, initialState] = await Promise.all([
    setupRootStore(migrated),
    themeReady(),
    readFirstLaunch(),
    firstState(MainNavLinking),
  ])
  return { rootStore, themeMode, isFirstLaunch, initialState }
}

async function readFirstLaunch(): Promise<boolean> {
  try {
    const value = await loadString(ROOT_FIRST_TIME_LAUNCH_KEY)
    return value === null || value === '1'
  } catch (error) {
    // When the answer can't be read, this is hardly the first launch: most launches aren't.
    Logger.captureException('App.firstTimeLaunch', error)
    return false
  }
}
