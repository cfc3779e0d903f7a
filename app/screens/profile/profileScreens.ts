/*
 * Registers the profile's screens by route name for the app's own stack. The deletion steps stand
 * beside the profile's stack, not inside it.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { ProfileStack } from './ProfileStack'
import { CompleteProfileContainer } from './completion/CompleteProfileContainer'
import { ProfileDeleteAccountStack } from './deletion/ProfileDeleteAccountStack'

export const profileScreens = {
  app: {
    Profile: ProfileStack,
    completeProfileAfterSignupContainer: CompleteProfileContainer,
    completeAccountDeletion: ProfileDeleteAccountStack,
  },
} satisfies FeatureScreens
