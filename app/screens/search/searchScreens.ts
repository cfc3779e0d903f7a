import type { FeatureScreens } from '@/navigation/FeatureScreens'

export const searchScreens = { catalog: {} } satisfies FeatureScreens
