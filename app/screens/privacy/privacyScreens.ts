/*
 * Registers the consent question and its details page under their route names.
 */
import type { FeatureScreens } from '@/navigation/FeatureScreens'

import { Privacy } from './Privacy'
import { PrivacyDetails } from './PrivacyDetails'

export const privacyScreens = { app: { privacy: Privacy, privacyDetails: PrivacyDetails } } satisfies FeatureScreens
