import type { FeatureScreens } from '@/navigation/FeatureScreens'

export const projectScreens = { app: {} } satisfies FeatureScreens
