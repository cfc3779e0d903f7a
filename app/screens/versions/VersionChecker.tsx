import { container } from '@/navigation/routes'
import { device } from '@/platform/device'
import { Logger } from '@/services/Logger'
import { checkInternetConnection } from '@/services/reachability'
import { fetchAppUpdateInfos, getAppUpdateRoute } from '@/services/release/appUpdate'
import { useAppChecker } from '@/services/release/useAppChecker'

/** Compares this version with the published ones, and opens the screen for an update or for news. */
export function VersionChecker() {
  useAppChecker(check)
  return null
}

async function check(): Promise<void> {
  try {
    if ((await checkInternetConnection()) !== true) return
    const published = await fetchAppUpdateInfos()
    if (!published) return
    const version = device.appVersion
    const { route, releaseNotes } = await getAppUpdateRoute(version, published.minVersion, published.latestVersion)
    // If the screen is open already, it isn't opened again when the app returns to the front.
    if (route && container.getCurrentRoute()?.name !== route)
      container.navigate(route, { version, ...published, releaseNotes })
  } catch (error) {
    Logger.captureException('VersionChecker.check ', error)
  }
}
