import type { FeatureScreens } from '@/navigation/FeatureScreens'

export const catalogScreens = { app: {} } satisfies FeatureScreens
