/*
 * Shows the products of a picture in tabs, taking both tabs and products from the route params.
 * The selected index is local state and starts at the first tab. Each scene passes its route's
 * products to a grid, whose cards share one set of props from `useProductCard`.
 */
import { type RouteProp, useNavigation } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'

import { BottomNavBarPlaceholderFooter, NavigationBar, NimoItemPicker, NimoTabView } from '@/components'
import { translate } from '@/i18n/translate'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { RootRoutes } from '@/navigation/routes'
import { useProductCard } from '@/screens/product/useProductCard'
import { GlobalStyles, useThemedColors } from '@/theme'

import { ProductsGrid } from './ProductsGrid'

/** All products in a picture, as passed on by its page. */
export const ProductsOverviewContainer = observer(function ProductsOverviewContainer({
  route: { params },
}: {
  route: RouteProp<RootRoutes, 'mediaProductsOverview'>
}) {
  const navigation = useNavigation()
  const colors = useThemedColors()
  const catalog = useCatalogStore()
  // Called once here and spread into each card, since hooks can't run inside `renderCard`. The
  // props written after the spread win over any of the same name in it.
  const card = useProductCard({})
  const [selected, select] = useState(0)
  // A new array on each render, so the tab view never gets the array that belongs to the route
  // params. If it is empty, only the navigation bar is drawn.
  const tabs = [...params.routes]
  return (
    <View style={[GlobalStyles.flex, { backgroundColor: colors.backgroundPaperPanel }]}>
      <NavigationBar title={translate('projectScreen.products')} goBack={navigation.goBack} />
      {tabs.length > 0 && (
        <NimoTabView
          routes={tabs}
          selectedIndex={selected}
          onIndexChange={select}
          horizontalMargin={16}
          renderScene={({ route }) => (
            <ProductsGrid
              gridKey="allProjectProductsGrid"
              products={route.furnitures}
              renderCard={(product, index, style) => (
                <NimoItemPicker
                  {...card}
                  testID={`product${index}`}
                  item={product}
                  index={index}
                  isSponsored={catalog.isPartnerBrand(product.definition.brandID ?? 0)}
                  analyticsSource="application_tab_product"
                  colors={colors}
                  style={style}
                />
              )}
              end={<BottomNavBarPlaceholderFooter />}
            />
          )}
          style={GlobalStyles.flex}
        />
      )}
    </View>
  )
})
