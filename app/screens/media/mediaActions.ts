/*
 * Builds the handlers for the controls on the page of a picture from the picture's ids and the
 * navigation tools around it. Most either open a page or hand over to the favorites. Some are
 * undefined instead of functions, depending on the planner, and that tells the page not to offer
 * the control.
 */
import { type NavigationProp, StackActions } from '@react-navigation/core'
import type { RefObject } from 'react'

import type { Product } from '@/models/catalog/Product'
import type { MediaForFeedModel } from '@/models/feed/MediaForFeedModel'
import type { MediaModel } from '@/models/feed/MediaModel'
import type { ProjectMedia } from '@/models/projects/ProjectMedia'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import type { FeedEntry, ProductsTab } from '@/navigation/mediaRoutes'
import { container, type RootRoutes } from '@/navigation/routes'
import type { useRootReseter } from '@/navigation/useRootReseter'
import { isPlannerOpen } from '@/plannerHost/overPlanner'
import type { useAddToFavorites } from '@/screens/collections/useAddToFavorites'
import type { useOnProductDetails } from '@/screens/product/useOnProductDetails'

interface Around {
  navigation: Pick<NavigationProp<RootRoutes & CatalogRoutes>, 'navigate' | 'dispatch'>
  /**
   * A ref, read at the moment of the press, so the handlers use the functions that are current
   * then and not those from when they were built.
   */
  favorites: RefObject<ReturnType<typeof useAddToFavorites>>
  addProduct: ReturnType<typeof useOnProductDetails>
  resetRoot: ReturnType<typeof useRootReseter>
  plannerMode: boolean
}

/** What the controls on the page of a picture do. */
export function mediaActions(
  media: Pick<MediaModel, 'mediaID' | 'targetBrandID'>,
  { navigation, favorites, addProduct, resetRoot, plannerMode }: Around,
) {
  // Read once, when the actions are built. A planner opened afterwards isn't noticed until they
  // are built again.
  const isOverPlan = plannerMode || isPlannerOpen()
  const keepMedia = (kept: Pick<ProjectMedia, 'id'>) => favorites.current.navigateToAddMediaToFavorites(kept)
  // A bare id says nothing about whose product it is, so openProductById counts as not the user's
  // own.
  const openSheet = (productID: string, isUserProduct = false) =>
    navigation.navigate('productInfo', { productID, isUserProduct, plannerMode })
  return {
    keepMedia,
    keep: () => keepMedia({ id: media.mediaID }),
    keepProduct: (productID: string) => favorites.current.navigateToAddProductToFavorites(productID),
    openProductById: (productID: string) => openSheet(productID),
    openProduct: ({ productID, isUserProduct }: Product) => openSheet(productID, isUserProduct),
    addProduct: plannerMode ? addProduct : undefined,
    showAllProducts: plannerMode
      ? undefined
      : (routes: ProductsTab[]) => navigation.navigate('mediaProductsOverview', { routes }),
    // Pushes, since navigating to the route that is already in front would reuse it. This way each
    // similar picture gets its own page, and going back leads through them one by one.
    openSimilar: ({ snapshot }: MediaForFeedModel) =>
      navigation.dispatch(
        StackActions.push('mediaDetails', { mediaInfo: snapshot, brandTagFilter: media.targetBrandID }),
      ),
    /**
     * Shows the feed filtered by a tag, which closes all pages above it. Not offered over an open plan, which would
     * close too.
     */
    showTag: isOverPlan
      ? undefined
      : (entry: FeedEntry) => {
          // The reset has to come first: it clears what lies above the feed, and only then does
          // the feed get its filter. The second step uses the container, as the page's own
          // navigation belongs to a page being closed.
          resetRoot({ removeModals: true, selectedTab: 'Inspiration' })
          container.navigate('mainTabsStack', { screen: 'main', params: { screen: 'Inspiration', params: entry } })
        },
  }
}
