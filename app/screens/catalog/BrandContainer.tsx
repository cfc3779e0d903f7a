/*
 * Shows a brand's products as one horizontal row for each category, under an optional header. The
 * brand comes from useBrand by the id in the route, while its picture comes from the catalog's
 * partner brands. Until there are categories, the screen shows either that nothing was found or
 * that something is still to come.
 */
import type { NavigationProp, RouteProp } from '@react-navigation/core'
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { NavigationBar, ProgressiveStaticFlatList, ScreenContainer, TText } from '@/components'
import { translate } from '@/i18n/translate'
import { useCatalogStore } from '@/models/catalog/CatalogStore'
import type { CatalogRoutes } from '@/navigation/catalogRoutes'
import { Style, useThemedColors } from '@/theme'

import { AutoProposalCardForUnknownRoom } from './AutoProposalCardForUnknownRoom'
import { BrandPicture } from './BrandPicture'
import { BrowseProductsHorizontal } from './BrowseProductsHorizontal'
import { StillToCome } from './StillToCome'
import { useBrand } from './useBrand'

/**
 * From the route, brandId selects the brand, plannerMode and isReplace are passed on to each row,
 * and showAutoFurnish allows the offer in the header.
 */
type Props = { route: RouteProp<CatalogRoutes, 'brandContainer'>; navigation: NavigationProp<CatalogRoutes> }

/** The products of a brand, with a row for each type. */
export const BrandContainer = observer(function BrandContainer({
  route: {
    params: { brandId, plannerMode, showAutoFurnish, isReplace },
  },
  navigation,
}: Props) {
  const colors = useThemedColors()
  const catalog = useCatalogStore()
  const { brand, needed } = useBrand(brandId)
  const picture = catalog.partnerBrands.get(brandId)?.sponsorData?.thumbnailCatalogPushResource
  // Empty only once the brand is there and needs no more categories. While either is open,
  // StillToCome is drawn with what useBrand returned as needed.
  const isEmpty = brand && !brand.categories.length && !brand.needCategories

  // Categories are tested first, so rows already known stay in sight while more are needed. In the
  // header the brand's picture takes precedence over the furnishing offer, which is also left out
  // when a product is being replaced. In showAll, an empty notIn adds no parameter, as spreading
  // its length of 0 adds nothing.
  return (
    <ScreenContainer
      name="catalogBrandScreen"
      navBar={<NavigationBar title={brand?.name} goBack={navigation.goBack} />}
      style={{ backgroundColor: colors.backgroundPaperPanel }}
    >
      {brand?.categories.length ? (
        <ProgressiveStaticFlatList
          data={brand.categories}
          keyExtractor={({ key }) => key}
          nbItemToShowAtStart={ROWS}
          slice={ROWS}
          ListHeaderComponent={
            picture ? (
              <BrandPicture name={brand.name} uri={picture} style={[styles.picture, { borderColor: colors.grey100 }]} />
            ) : showAutoFurnish && !isReplace ? (
              <AutoProposalCardForUnknownRoom style={{ marginHorizontal: 16 }} />
            ) : null
          }
          renderItem={({ item: type, index }) => (
            <BrowseProductsHorizontal
              gridKey={`C${index}H`}
              title={type.key}
              list={type}
              plannerMode={plannerMode}
              isReplace={isReplace}
              hideSponsoredIndicator
              showForAllSponsors
              showAll={() =>
                navigation.navigate('searchResults', {
                  type: 'brand',
                  searchType: 'all',
                  value: brand.name,
                  categoryName: type.key,
                  browseCatalog: true,
                  ...(type.notIn.length && { notIn: [...type.notIn] }),
                })
              }
            />
          )}
          showsVerticalScrollIndicator={false}
          style={{ marginTop: 10 }}
        />
      ) : isEmpty ? (
        <View style={styles.empty}>
          <TText category="normal" color={colors.text}>
            {translate('search.noResult')}
          </TText>
        </View>
      ) : (
        <StillToCome {...needed} />
      )}
    </ScreenContainer>
  )
})

/** Each row loads its first products when it is drawn. */
const ROWS = 4
/**
 * The picture needs the hidden overflow to be cut off at the rounded corners.
 */
const styles = StyleSheet.create({
  picture: {
    marginHorizontal: 16,
    marginVertical: Style.spacing.small.x4,
    borderWidth: Style.border.larger,
    borderRadius: 7,
    overflow: 'hidden',
  },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center' },
})
