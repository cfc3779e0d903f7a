import type { FeatureScreens } from '@/navigation/FeatureScreens'

export const productScreens = { app: {}, catalog: {} } satisfies FeatureScreens
