import type { FeatureScreens } from '@/navigation/FeatureScreens'

export const mediaScreens = { app: {}, catalog: {}, project: {} } satisfies FeatureScreens
