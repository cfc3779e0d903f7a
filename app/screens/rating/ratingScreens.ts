/*
 * Binds the route name `appRating`, in the `app` group, to its screen.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { AppRating } from './AppRating'

export const ratingScreens = { app: { appRating: AppRating } } satisfies FeatureScreens
