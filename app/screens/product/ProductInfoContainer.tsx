/*
 * Joins a route, the state of a product and its actions into one bottom sheet. The params go to
 * useShownProduct, the product that comes back goes to useProductActions, and header and footer
 * are built from the results. The body is a loader while there is no product, then the edit form
 * or the product page, as isEditing says. Header and footer follow the same flag, so editing takes
 * over the sheet without leaving the route.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { useWindowDimensions } from 'react-native'

import { NimoBottomSheet, type NimoBottomSheetProps } from '@/components'
import { translate } from '@/i18n/translate'
import { useUserStore } from '@/models/stores'
import type { RootRoutes } from '@/navigation/routes'
import { device } from '@/platform/device'
import { EditUserProduct } from '@/screens/catalog/EditUserProduct'
import { useThemedColors } from '@/theme'

import { ProductLoader } from './ProductLoader'
import { ProductPage } from './ProductPage'
import { useProductActions } from './useProductActions'
import { useShownProduct } from './useShownProduct'

/** The routes of the app's stack, or of the catalog's over the planner. */
type Props = {
  /**
   * Both routes are handled alike: the isUserProduct param, not the name of the route, makes the
   * difference below.
   */
  route: RouteProp<RootRoutes, 'productInfo' | 'userProductInfo'>
  navigation: Pick<NavigationProp<RootRoutes>, 'goBack' | 'isFocused'>
}
type Header = NonNullable<NimoBottomSheetProps['headerProps']>
/**
 * Taken from the sheet's own props, with the optional levels stripped, so the buttons below are
 * checked against what the sheet accepts.
 */
type Button = NonNullable<NonNullable<NimoBottomSheetProps['footerProps']>['buttons']>[number]

/** The sheet of a product: its picture, its size, similar products, and its actions. */
export const ProductInfoContainer = observer(function ProductInfoContainer({ route: { params }, navigation }: Props) {
  const { isUserProduct = false, plannerMode = false, isReplace = false } = params
  const colors = useThemedColors()
  const window = useWindowDimensions()
  const { id: userID } = useUserStore()
  const [isEditing, setEditing] = useState(false)
  const shown = useShownProduct(params)
  const { card, product } = shown
  const actions = useProductActions(product, { isUserProduct, plannerMode, isReplace })
  // The ids are compared as text, so 42 and '42' match. Without a user id this is false at once,
  // before String could turn a missing id into a word to compare.
  const isMine = Boolean(product?.isUserProduct && userID && card.userProductData?.userID === String(userID))
  const close = () => navigation.goBack()
  // The user may have closed the sheet before the server answered.
  const closeIfOpen = () => {
    // Going back from a sheet that has lost the focus would close whatever lies on top of it
    // instead.
    if (navigation.isFocused()) close()
  }

  // For a user's product the slice at the end drops the first of the right buttons, so the
  // favourite has to stay in front of share. Both are disabled until there is a product to act on.
  const header: Header = {
    title: translate('catalog.productKey'),
    leftBT: { key: 'back', title: translate('catalog.title'), onPress: close },
    rightBTs: [
      {
        key: 'favorite',
        icon: 'favorite' as const,
        title: translate('addProductToFavorites.title'),
        disabled: !product,
        isLoading: actions.isKeeping,
        onPress: actions.keep,
      },
      {
        key: 'share',
        icon: 'share' as const,
        title: translate('discoverScreen.share'),
        disabled: !product,
        onPress: actions.share,
      },
    ].slice(isUserProduct ? 1 : 0),
  }
  // The left button only ends the editing here. The sheet stays open and shows the product again.
  const headerOfEdit: Header = {
    title: translate('catalog.communityContent.editProduct.productParameters'),
    leftBT: { key: 'closeBT', title: translate('catalog.productKey'), onPress: () => setEditing(false) },
  }
  const buyOnline: Button = {
    testID: 'openWebsiteBT',
    title: translate('catalog.openWebsite'),
    headIcon: 'shop',
    variant: 'outlined',
    flex: true,
    onPress: actions.buyOnline,
  }
  const edit: Button = {
    testID: 'editBT',
    title: translate('button.edit'),
    variant: 'outlined',
    flex: true,
    onPress: () => setEditing(true),
  }
  // The replace flag changes just the label here. useProductActions has been given the same flag
  // for the action itself.
  const add: Button = {
    testID: 'addItemBT',
    title: translate(isReplace ? 'planner.replaceBay' : 'button.add'),
    flex: true,
    disabled: !product,
    isLoading: actions.isAdding,
    onPress: actions.add,
  }
  // At most one button stands beside the main one, and the shop goes before editing. A user's own
  // product with a shop gets shop and add, one without gets edit and add, and over the planner the
  // latter gets add alone.
  const besideAdd = actions.buyOnline ? [buyOnline] : isMine && !plannerMode ? [edit] : []

  // The missing product is tested before isEditing, so the form and the page can rely on having
  // one. The loader is keyed by product id, so another card starts with a fresh loader.
  return (
    <NimoBottomSheet
      headerProps={isEditing ? headerOfEdit : header}
      footerProps={isEditing ? undefined : { buttons: [...besideAdd, add] }}
      colors={colors}
      close={close}
      hasHorizontalPadding={false}
      fullWidth={device.isTablet && window.width > window.height}
    >
      {!product ? (
        <ProductLoader key={card.productId} card={card} />
      ) : isEditing ? (
        <EditUserProduct userProduct={product} onDone={() => setEditing(false)} onDeleted={closeIfOpen} />
      ) : (
        <ProductPage
          {...shown}
          product={product}
          onFavoritePress={actions.keepOther}
          onOpenWebsiteURL={actions.visitStore}
        />
      )}
    </NimoBottomSheet>
  )
})
