/*
 * Works out where the replacement catalog opens and then mounts it in an independent navigation.
 * Tags of the selected decoration lead to its shelf, after the decoration families are loaded if
 * there are none yet. Without tags the catalog starts on its usual first screen. The loader stays
 * up until this is settled, since an initial state can't be applied after mounting.
 */
import type { RouteProp } from '@react-navigation/core'
import { SafeAreaProvider } from 'react-native-safe-area-context'

import { FullScreenLoaderActivity } from '@/components'
import { TrackedNavigationController } from '@/navigation/TrackedNavigationController'
import { usePlannerServices } from '@/plannerHost/plannerContext'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'

import { PlannerBuildReplaceCatalogStack } from './PlannerBuildReplaceCatalogStack'
import { stateAtDecoration } from './openingState'
import { useOpening } from './useOpening'

type Props = { route: RouteProp<PlannerRoutes, 'replaceItemForAddition'> }

/** The same catalog, open at what can replace the selected decoration. */
export function PlannerBuildReplaceCatalogForAdditionStack({ route }: Props) {
  const { backToPlanner } = usePlannerServices()
  // Turned into strings once, so that the entry and the category lookup work with the same form.
  const closedTags = route.params.closedTags.map(String)
  // Without tags there is nothing to look up, and an object with an undefined state already counts
  // as an opening.
  const opening = useOpening(
    () => (closedTags.length ? undefined : { state: undefined }),
    async catalog => {
      if (!catalog.decorationFamilies.length) await catalog.fetchFamilies('decoration')
      // Read only after the fetch, so that the list includes what was just loaded.
      const { decorationFamilies } = catalog
      const entry = { ...route.params, closedTags }
      // Several tags go into the lookup as one string: 350 and 351 become "350,351".
      return stateAtDecoration(entry, decorationFamilies, catalog.getDecoCategoryInfo(closedTags.join()))
    },
  )
  if (!opening) return <FullScreenLoaderActivity />
  return (
    <TrackedNavigationController
      independent
      initialState={opening.state}
      // Back on the first screen leads to the plan, which isn't part of this navigation.
      onUnhandledAction={({ type }) => type === 'GO_BACK' && backToPlanner()}
    >
      <SafeAreaProvider>
        <PlannerBuildReplaceCatalogStack route={route} />
      </SafeAreaProvider>
    </TrackedNavigationController>
  )
}
