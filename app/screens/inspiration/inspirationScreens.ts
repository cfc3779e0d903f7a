import type { FeatureScreens } from '@/navigation/FeatureScreens'

export const inspirationScreens = { app: {} } satisfies FeatureScreens
