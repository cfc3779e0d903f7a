import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { CatalogSelectorModal } from './CatalogSelectorModal'

export const catalogScreens = { app: { catalogSelector: CatalogSelectorModal } } satisfies FeatureScreens
