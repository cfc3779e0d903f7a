/*
 * Shows the user's own community products on a screen of their own, with their number in the
 * title. The products belong to the community family of the catalog store; if that is missing or
 * goes away, the screen navigates back. Otherwise it chooses between an offline message, an empty
 * result, an error and the product list. Loading is started from here when the list still lacks a
 * page.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'

import {
  ListError,
  NavigationBar,
  NetworkError,
  NimoButton,
  ScreenContainer,
  testProp,
  TText,
  VStack,
} from '@/components'
import { translate } from '@/i18n/translate'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import { useNeeded } from '@/models/useNeeded'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import { BrowseSearchProducts } from '@/screens/search/BrowseSearchProducts'
import { useIsConnected } from '@/services/reachability'
import { Style, useThemedColors } from '@/theme'

type Props = { route: RouteProp<CatalogRoutes, 'userProductsList'>; navigation: NavigationProp<CatalogRoutes> }

/** All products that the user made. */
export const UserProductsListScreen = observer(function UserProductsListScreen({
  route: { params },
  navigation,
}: Props) {
  const colors = useThemedColors()
  const family = useCatalogStore().communityContentFamily
  // An unknown connection counts as none, so the offline message shows until the connection is
  // confirmed.
  const isConnected = useIsConnected() === true
  // The screen closes when the user signs out. If it was opened before the tab had loaded, it loads the products
  // itself.
  useEffect(() => {
    // Navigation is a side effect and has to wait until after the drawing. For that one drawing,
    // the check below returns null.
    if (!family) navigation.goBack()
  }, [family, navigation])
  // The hook has to run even without a family, hence the optional calls: nothing is then missing,
  // and nothing is loaded.
  const { hasFailed, retry } = useNeeded(
    () => family?.userProducts.isPageMissing ?? false,
    async () => family?.userProducts.loadMore(),
  )
  if (!family) return null

  const { userProducts } = family
  // Undefined means not counted yet and leaves the title without a number. A count of 7 adds `
  // (7)`, and 0 leads to the empty result below.
  const count = userProducts.nbHits
  // The order of the cases matters. Being offline comes first and hides even loaded products. A
  // failure fills the screen only if there are no products; after a first page, the list stays and
  // gets `retry` instead. Without a failure, it gets false.
  return (
    <ScreenContainer
      name="catalogUserProductsListScreen"
      navBar={
        <NavigationBar
          title={`${translate('catalog.communityContent.myContent')}${count === undefined ? '' : ` (${count})`}`}
          goBack={navigation.goBack}
        />
      }
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      {!isConnected ? (
        <NetworkError />
      ) : count === 0 ? (
        <VStack flex gap={Style.spacing.medium.x8}>
          <TText category="normal" color={colors.text}>
            {translate('search.noResult')}
          </TText>
          <NimoButton
            {...testProp('searchRetryBT', translate('search.retry'))}
            title={translate('search.retry')}
            variant="outlined"
            colors={colors}
            onPress={navigation.goBack}
            style={{ minWidth: 150 }}
          />
        </VStack>
      ) : hasFailed && !userProducts.hasProducts ? (
        <ListError retry={retry} />
      ) : (
        <BrowseSearchProducts
          list={userProducts}
          screenName="catalog_user_products"
          scrollKey="scroll_user_products"
          plannerMode={params?.plannerMode}
          isReplace={params?.isReplace}
          retry={hasFailed && retry}
        />
      )}
    </ScreenContainer>
  )
})
