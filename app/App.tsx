import { Image } from 'expo-image'
import { useEffect, useState } from 'react'
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context'

import { ForegroundNotifBridge } from '@/components/banners/ForegroundNotifBridge'
import { NotificationProvider } from '@/components/banners/NotificationProvider'
import { ErrorBoundary } from '@/components/frames/ErrorBoundary'
import { PlatformNetworkProvider } from '@/components/frames/PlatformNetworkProvider'
import { PortalHost } from '@/components/frames/Portal'
import { Alerts } from '@/components/panels/Alerts'
import { FlyingPicture } from '@/components/pictures/FlyingPicture'
import { setI18nConfig } from '@/i18n/translate'
import type { RootStore } from '@/models/RootStore'
import { doMigrationIfNeeded } from '@/models/migration'
import { setupRootStore } from '@/models/setupRootStore'
import { MODEL_VERSION_KEY, ROOT_FIRST_TIME_LAUNCH_KEY } from '@/models/storageKeys'
import { RootStoreProvider } from '@/models/stores'
import { TrackedNavigationController } from '@/navigation/TrackedNavigationController'
import { lockToPortrait } from '@/navigation/orientation'
import { turnOffFontScaling } from '@/platform/fontScaling'
import { onMemoryWarning } from '@/platform/memory'
import { Logger } from '@/services/Logger'
import {
  getMarketingSubscriptionState,
  getNotificationPermissions,
  requestNotificationPermissionIfNeeded,
} from '@/services/push/push'
import { APP_UPDATE_STATE_KEY } from '@/services/release/appUpdateState'
import { ConfigProvider } from '@/services/release/remoteConfig'
import { createDirectoryIfNeeded, defaultStoragePath, readAhead } from '@/services/storage'
import { THEME_MODE_KEY, ThemeProvider } from '@/theme'

import { RootNavigator } from './RootNavigator'

/** Starts once, then draws the providers that every screen lives in. Nothing is drawn before the stores are there. */
export default function App() {
  const [rootStore, setRootStore] = useState<RootStore>()
  useEffect(() => void startOnce().then(setRootStore), [])
  // Pictures can be read from the disk again: their memory goes first when the system runs short.
  useEffect(() => onMemoryWarning(() => void Image.clearMemoryCache()), [])
  if (!rootStore) return null

  const registerDevice = async () => {
    const [allowed, marketing] = await Promise.all([getNotificationPermissions(), getMarketingSubscriptionState()])
    if (allowed || marketing) await rootStore.userStore.addUserDevice()
  }
  return (
    <ThemeProvider>
      <PlatformNetworkProvider>
        <ConfigProvider>
          <SafeAreaProvider initialMetrics={initialWindowMetrics}>
            <NotificationProvider>
              <ForegroundNotifBridge refreshUserNotifToken={() => void registerDevice()} />
              <RootStoreProvider value={rootStore}>
                <TrackedNavigationController>
                  <ErrorBoundary>
                    <PortalHost>
                      <RootNavigator />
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

let started: Promise<RootStore> | undefined
const startOnce = () => (started ??= startUp())

async function startUp(): Promise<RootStore> {
  const texts = setI18nConfig()
  readAhead(MODEL_VERSION_KEY, THEME_MODE_KEY, APP_UPDATE_STATE_KEY, ROOT_FIRST_TIME_LAUNCH_KEY)
  void requestNotificationPermissionIfNeeded()
  turnOffFontScaling()
  lockToPortrait()
  // A folder that can't be made shows again with the first value that is saved: no reason to stay on the splash screen.
  await createDirectoryIfNeeded(defaultStoragePath).catch(error =>
    Logger.captureException('App.createStorageFolder', error),
  )
  await doMigrationIfNeeded()
  await texts
  return setupRootStore()
}
