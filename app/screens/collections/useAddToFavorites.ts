/*
 * Gives hearts two functions, one for products and one for pictures, which both end in add. A
 * signed-in user goes straight to the addToFavorite screen. Anyone else gets an alert, and
 * choosing to sign up there stores the item in a ref until the login has happened. The effect then
 * opens the screen with that item.
 */
import { useNavigation } from '@react-navigation/core'
import { useEffect, useRef } from 'react'

import { useLoginCore } from '@/account/useLoginCore'
import { translate } from '@/i18n/translate'
import type { FavoriteToAdd } from '@/navigation/catalogRoutes'
import { alert } from '@/platform/alert'
import { Analytics, trackAction } from '@/services/analytics/Analytics'

type Origin = FavoriteToAdd['origin']

/**
 * For every heart in the app: opens the choice of collections for a product or a picture. Users who aren't signed in do
 * so first, and then find the choice open.
 */
export function useAddToFavorites(origin: Origin = 'productSheet') {
  const navigation = useNavigation()
  const { isAuthenticated, justLogin, onOpenIdSignIn } = useLoginCore()
  // A ref, because remembering the item needn't render anything. It belongs to one use of the
  // hook, so among many hearts on a screen only the one that asked for the sign-up has something
  // waiting.
  const waiting = useRef<FavoriteToAdd | null>(null)

  useEffect(() => {
    // Most uses of the hook stop here after a login, having nothing to open.
    if (!justLogin || !waiting.current) return
    navigation.navigate('addToFavorite', waiting.current)
    // Emptied after use, so that a later run of the effect doesn't open the same choice again.
    waiting.current = null
  }, [justLogin, navigation])

  function add(item: FavoriteToAdd): void {
    // offerSignUp is defined further down, which works because add is called only after the hook's
    // body has run.
    if (!isAuthenticated) return offerSignUp(item)
    navigation.navigate('addToFavorite', item)
    Analytics()?.track('application_pop_in_add_favorite', {
      action: favoriteAction(origin),
      category: 'cta',
      label: 'open_favorites_pop_in',
    })
  }

  const offerSignUp = (item: FavoriteToAdd): void =>
    alert(
      translate('favoriteScreen.needSignIn.title'),
      translate('favoriteScreen.needSignIn.msg'),
      [
        {
          text: translate('common.cancel'),
          style: 'cancel',
          onPress: () => trackAction('application_pop_in_add_favorite', 'cancel'),
        },
        {
          text: translate('button.signup'),
          // The item is stored before the sign-in starts, so it is in place however soon justLogin
          // changes.
          onPress: () => {
            Analytics()?.track('pre_sign_up', { origin: 'add_to_favorite' })
            waiting.current = item
            void onOpenIdSignIn({ screen: 'register' })
          },
        },
      ],
      { cancelable: true },
    )

  return {
    navigateToAddProductToFavorites: (productID: string): void => add({ productID, origin }),
    // Picture IDs may be numbers, but the route takes text: 17 becomes '17'.
    navigateToAddMediaToFavorites: ({ id }: { id: number | string }): void => add({ mediaID: String(id), origin }),
  }
}

/** The name of the place where something was added, in the statistics. */
export const favoriteAction = (origin: Origin): string =>
  origin === 'feed' ? 'application_feed' : 'application_product_sheet'
