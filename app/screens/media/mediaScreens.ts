import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { MediaDetailsScreen } from './MediaDetailsScreen'

export const mediaScreens = {
  app: {
    mediaDetails: MediaDetailsScreen,
    mediaPreviewFromDeeplink: MediaDetailsScreen,
    mediaPreviewFromDeeplinkOLD: MediaDetailsScreen,
  },
  catalog: { mediaDetailsForAddition: { component: MediaDetailsScreen, initialParams: { plannerMode: true } } },
  project: {},
} satisfies FeatureScreens
