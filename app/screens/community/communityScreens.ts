import type { FeatureScreens } from '@/navigation/FeatureScreens'

export const communityScreens = { app: {}, project: {} } satisfies FeatureScreens
