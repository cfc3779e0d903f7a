/*
 * Ties route names to screen components in three groups, "app", "catalog" and "project". One
 * details component serves four routes, and in the catalog it starts with plannerMode set to true.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { MediaDetailsScreen } from './MediaDetailsScreen'
import { ProjectMediasScreen } from './gallery/ProjectMediasScreen'
import { ThreeSixtyScreen } from './sphere/ThreeSixtyScreen'

/**
 * Checked against FeatureScreens by "satisfies", which keeps the exact keys and component types
 * for code that reads them.
 */
export const mediaScreens = {
  app: {
    mediaDetails: MediaDetailsScreen,
    mediaPreviewFromDeeplink: MediaDetailsScreen,
    mediaPreviewFromDeeplinkOLD: MediaDetailsScreen,
    projectNotifRenderMedia: ProjectMediasScreen,
    threeSixtyScreen: ThreeSixtyScreen,
  },
  catalog: { mediaDetailsForAddition: { component: MediaDetailsScreen, initialParams: { plannerMode: true } } },
  project: {
    projectMedias: { component: ProjectMediasScreen },
    threeSixtyScreen: { component: ThreeSixtyScreen },
  },
} satisfies FeatureScreens
