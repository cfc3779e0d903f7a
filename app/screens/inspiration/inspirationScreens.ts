/*
 * Maps the route name discoverFilters to the screen of the filters.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { DiscoverFiltersScreen } from './filters/DiscoverFiltersScreen'

export const inspirationScreens = { app: { discoverFilters: DiscoverFiltersScreen } } satisfies FeatureScreens
