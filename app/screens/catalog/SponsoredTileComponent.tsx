import { memo, useMemo, useRef } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Icon, NimoCarousel, Placeholder, Row, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { BrandModel } from '@/models/catalog/BrandModel'
import { useSendEvent } from '@/models/useSendEvent'
import { AnalyticsEventNames } from '@/services/analytics/analyticsEvents'
import { shuffleArray } from '@/services/lists'
import { Style, useThemedColors } from '@/theme'

import { BRAND_PICTURE_HEIGHT, BrandPicture } from './BrandPicture'

export interface SponsoredItem {
  brandID: string
  brandName: string
  imageURL: string
}

/** The partner brands that have a picture. With `names`, only those of them. */
export const buildSponsoredItems = (brands: readonly BrandModel[], names?: readonly string[]): SponsoredItem[] =>
  brands.flatMap(({ id: brandID, name: brandName, sponsorData }) => {
    const imageURL = sponsorData?.thumbnailCatalogPushResource
    return imageURL && (names?.includes(brandName) ?? true) ? [{ brandID, brandName, imageURL }] : []
  })

interface Props {
  items: readonly SponsoredItem[]
  /**
   * The brands are still loading: their place is kept free, so that they don't push down a list that is already being
   * read.
   */
  areAwaited?: boolean
  onPress?: (item: SponsoredItem) => void
  style?: StyleProp<ViewStyle>
}

/** Pictures of partner brands in random order, so that none is preferred. */
export const SponsoredTileComponent = memo(function SponsoredTileComponent({
  items,
  areAwaited = false,
  onPress,
  style,
}: Props) {
  const colors = useThemedColors()
  const send = useSendEvent()
  const displayed = useRef(new Set<string>())
  const brands = items.map(({ brandID }) => brandID).join()
  // Lists make their items anew at each drawing: what the user looks at must not change places meanwhile.
  // eslint-disable-next-line react-hooks/exhaustive-deps
  const shown = useMemo(() => shuffleArray(items), [brands])

  const tellDisplayed = ({ brandID, brandName }: SponsoredItem) => {
    if (displayed.current.has(brandID)) return
    displayed.current.add(brandID)
    send(AnalyticsEventNames.AdBannerDisplayed1, { brand_name: brandName })
  }
  const press = (item: SponsoredItem) => {
    send(AnalyticsEventNames.AdBannerClicked1, { brand_name: item.brandName })
    onPress?.(item)
  }
  if (!items.length && !areAwaited) return null
  return (
    <View style={[styles.tile, { backgroundColor: colors.primaryLight }, style]}>
      <Row gap={Style.spacing.small.x4}>
        <Icon name="price" size={18} color={colors.text} />
        <TText category="desc" color={colors.text} style={styles.title}>
          {translate('catalog.sponsored')}
        </TText>
      </Row>
      {items.length ? (
        <NimoCarousel
          testID="sponsoredBrands"
          items={shown}
          colors={colors}
          onItemVisible={tellDisplayed}
          onPressItem={press}
          renderItem={({ brandID, brandName, imageURL }, width) => (
            <BrandPicture key={brandID} name={brandName} uri={imageURL} style={{ width }} />
          )}
        />
      ) : (
        <Placeholder
          colors={[colors.placeholder1, colors.placeholder2, colors.placeholder1]}
          reverse
          style={styles.awaited}
        />
      )}
    </View>
  )
})

const styles = StyleSheet.create({
  tile: { gap: Style.spacing.small.x4, padding: Style.spacing.small.x4, borderRadius: Style.borderRadius.x2 },
  title: { fontWeight: '700' },
  awaited: { height: BRAND_PICTURE_HEIGHT + 2 * Style.border.larger, borderRadius: Style.borderRadius.x1 },
})
