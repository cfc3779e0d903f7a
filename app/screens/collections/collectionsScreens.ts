import type { FeatureScreens } from '@/navigation/FeatureScreens'

export const collectionsScreens = { app: {}, catalog: {} } satisfies FeatureScreens
