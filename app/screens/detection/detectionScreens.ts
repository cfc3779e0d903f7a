import type { FeatureScreens } from '@/navigation/FeatureScreens'

export const detectionScreens = { app: {}, catalog: {} } satisfies FeatureScreens
