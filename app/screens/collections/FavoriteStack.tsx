/*
 * Builds the stack navigator for collections, starting at the list. It passes planner mode from
 * its own route down to the list and the details as initial params.
 */
import type { CollectionsRoutes } from '@/navigation/catalogRoutes'
import { createStack, type ScreenOptions } from '@/platform/stack'

import { CollectionDetails } from './CollectionDetails'
import { CollectionDetailsOptionsScreen } from './CollectionDetailsOptionsScreen'
import { CreateCollectionScreen } from './CreateCollectionScreen'
import { MyCollections } from './MyCollections'

const { Navigator, Screen } = createStack<CollectionsRoutes>()
/**
 * A transparent modal keeps the screen below visible behind the sheet.
 */
const popin: ScreenOptions = { presentation: 'transparentModal', animation: 'fade' }

/** The collections and what is in them: the fourth tab, or a screen over the planner. */
export function FavoriteStack({ route: { params } }: { route: { params?: object } }) {
  // The params are typed as a bare object, hence the check with "in" before the read. Only the
  // value true switches planner mode on, so 'true' as text gives false. Without params the result
  // is undefined, which MyCollections turns into false.
  const given = { plannerMode: params && 'plannerMode' in params && params.plannerMode === true }
  return (
    <Navigator id="FavoriteStackNavigator" initialRouteName="myCollections">
      <Screen name="myCollections" component={MyCollections} initialParams={given} />
      <Screen name="collectionDetails" component={CollectionDetails} initialParams={given} />
      <Screen name="createCollection" component={CreateCollectionScreen} options={popin} />
      <Screen name="collectionDetailsOptions" component={CollectionDetailsOptionsScreen} options={popin} />
    </Navigator>
  )
}
