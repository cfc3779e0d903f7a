import '@/models/laterStores'
import type { LaterScreens } from '@/navigation/routes'
import type { plannerScreens } from '@/planner/plannerScreens'
import { NotFoundScreen } from '@/screens/NotFoundScreen'
import { catalogScreens } from '@/screens/catalog/catalogScreens'
import { collectionsScreens } from '@/screens/collections/collectionsScreens'
import { communityScreens } from '@/screens/community/communityScreens'
import { detectionScreens } from '@/screens/detection/detectionScreens'
import { importScreens } from '@/screens/import/importScreens'
import { inspirationScreens } from '@/screens/inspiration/inspirationScreens'
import { mediaScreens } from '@/screens/media/mediaScreens'
import { privacyScreens } from '@/screens/privacy/privacyScreens'
import { productScreens } from '@/screens/product/productScreens'
import { profileScreens } from '@/screens/profile/profileScreens'
import { projectScreens } from '@/screens/project/projectScreens'
import { projectsScreens } from '@/screens/projects/projectsScreens'
import { ratingScreens } from '@/screens/rating/ratingScreens'
import { versionsScreens } from '@/screens/versions/versionsScreens'

export { Checkers } from '@/screens/tabs/Checkers'

/** Screens that a user reaches after the first tab has shown, by their routes. The planner's come by themselves. */
export const screens: Omit<LaterScreens, keyof typeof plannerScreens.app> = {
  ...inspirationScreens.app,
  ...mediaScreens.app,
  ...catalogScreens.app,
  ...productScreens.app,
  ...collectionsScreens.app,
  ...detectionScreens.app,
  ...projectsScreens.app,
  ...projectScreens.app,
  ...importScreens.app,
  ...communityScreens.app,
  ...profileScreens.app,
  ...privacyScreens.app,
  ...ratingScreens.app,
  ...versionsScreens.app,
  linkNotFound: NotFoundScreen,
}
