/*
 * Maps route names to the community's stacks, grouped by app and project; `satisfies` checks the
 * shape but keeps the exact keys.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { TavioCommunityStack } from './TavioCommunityStack'
import { TavioCreatePostStack } from './TavioCreatePostStack'
import { TavioDmStack } from './TavioDmStack'

export const communityScreens = {
  app: { tavio_community: TavioCommunityStack, tavioDM: TavioDmStack },
  project: { tavioCreatePost: { component: TavioCreatePostStack } },
} satisfies FeatureScreens
