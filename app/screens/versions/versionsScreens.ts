/*
 * Maps three route names to two screens, as AppUpdateScreen serves both update routes and tells
 * them apart by name.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { AppUpdateScreen } from './AppUpdateScreen'
import { WhatsNewScreen } from './WhatsNewScreen'

export const versionsScreens = {
  app: { appUpdateAvailable: AppUpdateScreen, appUpdateNeeded: AppUpdateScreen, whatsNew: WhatsNewScreen },
} satisfies FeatureScreens
