/*
 * Opens the catalog inside a navigation of its own and chooses its first state. Without a tag of a
 * selected thing, that state comes from the last visit saved for the product type. With a tag, the
 * families are loaded if needed and the state leads to the matching category. A loader is shown
 * until the state is known, because the navigation reads its initial state only when it mounts.
 * Later moves are saved for the next visit, except while replacing.
 */
import type { RouteProp } from '@react-navigation/core'
import { SafeAreaProvider } from 'react-native-safe-area-context'

import { FullScreenLoaderActivity } from '@/components'
import { PortalHost } from '@/components/frames/Portal'
import { gPlannerCatalogRestoreState, updatePlannerCatalogRestoreState } from '@/models/catalog/plannerCatalogRestore'
import { TrackedNavigationController } from '@/navigation/TrackedNavigationController'
import type { CatalogEntry } from '@/navigation/catalogRoutes'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { CatalogStack } from '@/screens/catalog/CatalogStack'

import { bayPreparation } from './bayPreparation'
import { restoredState, stateAtCategory } from './openingState'
import { useOpening } from './useOpening'

type Props = { route: RouteProp<PlannerRoutes, 'catalogForAddition'> }

/** The catalog over the plan. It opens where it was left, or at what can replace the selected thing. */
export function CatalogForAdditionStack({ route }: Props) {
  // A closeTag of 0 stands for no selected thing and leads to the restored visit.
  const { productType, isReplace = false, closeTag = 0 } = route.params
  // Route params may carry the tag in another form; the entry needs a number, while the category
  // lookup below takes a string.
  const entry: CatalogEntry = { ...route.params, closeTag: Number(closeTag) }
  // The state is wrapped in an object, so that "nothing to restore" differs from "not known yet",
  // which is what the check for the loader relies on.
  const opening = useOpening(
    () => (closeTag ? undefined : { state: restoredState(entry, gPlannerCatalogRestoreState[productType]) }),
    async catalog => {
      // Must come before the category lookup; families that are already loaded aren't fetched
      // again.
      if (!catalog.productFamilies.length) await catalog.fetchFamilies('furniture')
      return stateAtCategory(entry, catalog.getCategoryInfo(String(closeTag)))
    },
  )
  if (!opening) return <FullScreenLoaderActivity />
  return (
    <TrackedNavigationController
      independent
      initialState={opening.state}
      onStateChange={state => {
        // A visit to replace something starts at that thing's category, so saving it would
        // overwrite the place where the user was browsing.
        if (!isReplace) updatePlannerCatalogRestoreState(productType, state)
      }}
    >
      <PortalHost>
        <SafeAreaProvider>
          <CatalogStack route={route} more={bayPreparation} />
        </SafeAreaProvider>
      </PortalHost>
    </TrackedNavigationController>
  )
}
