import { type NavigationProp, useNavigation } from '@react-navigation/core'

import { translate } from '@/i18n/translate'
import type { FavoritesListModel } from '@/models/collections/FavoritesListModel'
import type { CollectionsRoutes } from '@/navigation/catalogRoutes'
import type { TabName } from '@/navigation/routes'
import { useRootReseter } from '@/navigation/useRootReseter'
import { alert } from '@/platform/alert'

/** Opens a collection, or explains how to fill an empty one. */
export function useOpenCollection(plannerMode: boolean): (collection: FavoritesListModel) => void {
  const navigation = useNavigation<NavigationProp<CollectionsRoutes>>()
  const resetRoot = useRootReseter()

  /** Over an open plan there is only an explanation, as the user shouldn't leave the plan. */
  const lead = (to: TabName, text: string) =>
    plannerMode ? [] : [{ text, onPress: () => resetRoot({ removeModals: true, selectedTab: to }) }]
  return ({ id, isDefault, nbProducts }) => {
    if (isDefault)
      return alert(
        translate('favoriteScreen.empty'),
        '',
        [
          ...lead('Inspiration', translate('button.exploreImages')),
          ...lead('Products', translate('button.explore')),
          { text: translate('common.cancel'), style: 'cancel' },
        ],
        { cancelable: true },
      )
    // Pictures can't be added to a plan, so only products count there.
    if (plannerMode && !nbProducts)
      return alert(translate('projectScreen.notAvailableTitle'), translate('favoriteScreen.emptyProducts'), [
        { text: translate('common.ok') },
      ])
    navigation.navigate('collectionDetails', { id })
  }
}
