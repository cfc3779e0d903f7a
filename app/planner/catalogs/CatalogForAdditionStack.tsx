import type { InitialState, RouteProp } from '@react-navigation/core'
import { useEffect, useState } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'

import { FullScreenLoaderActivity } from '@/components'
import { PortalHost } from '@/components/frames/Portal'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import { gPlannerCatalogRestoreState, updatePlannerCatalogRestoreState } from '@/models/catalog/plannerCatalogRestore'
import { TrackedNavigationController } from '@/navigation/TrackedNavigationController'
import type { CatalogEntry } from '@/navigation/catalogRoutes'
import type { PlannerRoutes } from '@/plannerHost/plannerRoutes'
import { CatalogStack } from '@/screens/catalog/CatalogStack'

import { restoredState, stateAtCategory } from './openingState'

type Props = { route: RouteProp<PlannerRoutes, 'catalogForAddition'> }

/** The catalog over the plan. It opens where it was left, or at what can replace the selected thing. */
export function CatalogForAdditionStack({ route }: Props) {
  const { productType, isReplace = false, closeTag = 0 } = route.params
  const opening = useOpening({ ...route.params, closeTag: Number(closeTag) })
  if (!opening) return <FullScreenLoaderActivity />
  return (
    <TrackedNavigationController
      independent
      initialState={opening.state}
      onStateChange={state => {
        if (!isReplace) updatePlannerCatalogRestoreState(productType, state)
      }}
    >
      <PortalHost>
        <SafeAreaProvider>
          <CatalogStack route={route} />
        </SafeAreaProvider>
      </PortalHost>
    </TrackedNavigationController>
  )
}

/** Absent until it is known what can replace the selected thing. */
function useOpening(entry: CatalogEntry): { state: InitialState | undefined } | undefined {
  const catalog = useCatalogStore()
  const { productType = 'furniture', closeTag } = entry
  const [opening, setOpening] = useState(
    closeTag ? undefined : { state: restoredState(entry, gPlannerCatalogRestoreState[productType]) },
  )
  useEffect(() => {
    if (!closeTag) return
    const decide = async () => {
      await catalog.reload()
      if (!catalog.productFamilies.length) await catalog.fetchFamilies('furniture')
      setOpening({ state: stateAtCategory(entry, catalog.getCategoryInfo(String(closeTag))) })
    }
    void decide()
    // eslint-disable-next-line react-hooks/exhaustive-deps -- decided once: the catalog is open then
  }, [])
  return opening
}
