/*
 * Shows a sheet that asks for a name and creates a collection with it on the server. The button in
 * the footer and the Enter key of the field both end in create, which reports the result in a
 * banner. Success closes the sheet, and failure leaves it open with the name still in it, ready
 * for another try.
 */
import type { NavigationProp } from '@react-navigation/core'
import { useState } from 'react'

import { NimoBottomSheet } from '@/components'
import { MessageHelper } from '@/components/banners/MessageHelper'
import { useNotif } from '@/components/banners/NotificationProvider'
import { translate } from '@/i18n/translate'
import { useFavoritesListsStore } from '@/models/collections/FavoritesListsStore'
import type { CollectionsRoutes } from '@/navigation/catalogRoutes'
import { trackAction } from '@/services/analytics/Analytics'
import { useThemedColors } from '@/theme'

import { CollectionNameField } from './CollectionNameField'

/** Names a new collection. */
export function CreateCollectionScreen({ navigation }: { navigation: NavigationProp<CollectionsRoutes> }) {
  const store = useFavoritesListsStore()
  const notif = useNotif()
  const [name, setName] = useState('')
  // Set while the request runs: it turns the button to its loading state and makes create ignore
  // further calls.
  const [isCreating, setCreating] = useState(false)
  // The user may have closed the sheet before the server answered.
  const close = () => {
    // If the user has already left, goBack would close whichever screen has the focus by then.
    if (navigation.isFocused()) navigation.goBack()
  }

  async function create() {
    // Enter in the field doesn't pass through the button, so the loading state of the button alone
    // wouldn't stop a second request. Blank names are held back by the two callers, not here.
    if (isCreating) return
    setCreating(true)
    const collection = await store.createFavoritesList(name)
    setCreating(false)
    // A missing collection is how the store reports failure here. Returning at this point skips
    // the success banner, the tracking and the closing.
    if (!collection) return notif(MessageHelper.showAddFavoritesFailure())
    notif(MessageHelper.showAddFavoritesSuccess())
    trackAction('application_catalog_tab_favorites', 'new_list_validate')
    close()
  }

  return (
    <NimoBottomSheet
      colors={useThemedColors()}
      close={close}
      headerProps={{
        variant: 'section',
        leftBT: { key: 'cancel', title: translate('button.cancel'), onPress: close },
      }}
      footerProps={{
        buttons: [
          {
            testID: 'validateCollectionNameBT',
            title: translate('button.validate'),
            disabled: !name.trim(),
            isLoading: isCreating,
            onPress: () => void create(),
          },
        ],
      }}
    >
      <CollectionNameField name={name} onChange={setName} submit={() => void create()} />
    </NimoBottomSheet>
  )
}
