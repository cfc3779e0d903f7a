import type { FeatureScreens } from '@/navigation/FeatureScreens'

export const importScreens = { app: {} } satisfies FeatureScreens
