/*
 * Draws one place of a product list: picture, texts and a row of buttons, or shimmering shapes
 * while there is no item. The item first passes through the colour choice, and the result is what
 * the texts, the picture and the handlers use, so a tap reports the colour that is on show.
 * Choosing a swatch in the colour row feeds back into that same choice. Products and media items
 * share the layout, but colours, dimensions, the shop button and analytics are for products alone.
 * The parent decides which buttons appear by the handlers it passes.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View } from 'react-native'

import { NimoIconButton } from '@/components/buttons/NimoIconButton'
import type { PPressableProps } from '@/components/buttons/PPressable'
import { PressableCard } from '@/components/buttons/PressableCard'
import { Icon } from '@/components/pictures/Icon'
import { NetworkImage } from '@/components/pictures/NetworkImage'
import { Placeholder } from '@/components/pictures/Placeholder'
import { testProp } from '@/components/testProp'
import { TText } from '@/components/texts/TText'
import { translate } from '@/i18n/translate'
import type { Product } from '@/models/catalog/Product'
import { useColorChoice } from '@/models/catalog/useColorChoice'
import { useProductSheetURL, useVisitStoreBTVisibility } from '@/models/catalog/visitStore'
import { type ActionEvent, Analytics, trackAction } from '@/services/analytics/Analytics'
import { BlackColor, GreyColors, PrimaryDarkColor, type ThemeColors, WhiteColor } from '@/theme'

import { ColorVariationRow } from './ColorVariationRow'
import { dimensionsText, isMediaItem, type MediaItem, subtitleOf } from './productCardTexts'

/** Width of a card where the list has no other. */
export const DefaultProductCardSize = 153

/**
 * `disabled` is left out because the card works it out itself: it is set by `isDisabled`, and also
 * while there is nothing to show.
 */
export interface NimoItemPickerProps extends Omit<PPressableProps, 'onPress' | 'children' | 'disabled'> {
  /** null or undefined while this place of the list is loading. */
  item: Product | MediaItem | null | undefined
  /**
   * Used as the picture's recycling key, not for the order or the handlers.
   */
  index: number
  /** Handlers are given the item as the card shows it: it may be the product in another colour. */
  onItemPress: (item: Product | MediaItem) => void
  /**
   * Without it there is no info button, and asking for more colours calls `onItemPress` instead.
   */
  onInfoPress?: (item: Product | MediaItem) => void
  /**
   * Gets the `id` of a media item or the `productID` of a product. Without it the favourite button
   * is absent, as it is for a product with `isUserProduct` set.
   */
  onFavoritePress?: (id: string | number) => void
  /**
   * The address is the product sheet URL that the shop button looked up. It is called for products
   * only.
   */
  onBuyPress?: (productID: string, address: string) => void
  isFavorite?: boolean
  isDisabled?: boolean
  /** The brand is a partner. */
  isSponsored?: boolean
  /** The shop's button shows for every brand that sells where the user is. */
  showForAllSponsors?: boolean
  /**
   * Chooses the units of the dimensions, and with them how many lines these may fill.
   */
  isMetric?: boolean
  colors: ThemeColors
  /** Name of the event that is sent for a tap on a product. */
  analyticsSource?: ActionEvent
}

/** The card of a product, or of a picture, in every list of the app. */
export const NimoItemPicker = observer(function NimoItemPicker({
  item,
  index,
  onItemPress,
  onInfoPress,
  onFavoritePress,
  onBuyPress,
  isFavorite = false,
  isDisabled = false,
  isSponsored = false,
  showForAllSponsors = false,
  isMetric = true,
  colors,
  analyticsSource,
  testID = '',
  style,
  ...pressable
}: NimoItemPickerProps) {
  // Only products have colours to choose from, so a media item or an empty place passes null. The
  // hook itself must still run in every render.
  const [product, choose] = useColorChoice(item && !isMediaItem(item) ? item : null)
  // The product in its chosen colour goes before the item as given. For a media item the first is
  // null and the item itself remains; while loading, both are empty and every part below falls
  // back to its shimmer.
  const shown = product ?? item
  // The colour row needs at least two of these, since a single colour leaves nothing to choose.
  const variations = product?.colorVariations ?? []

  // Calls the handler first and sends the event afterwards. A media item, or a card without
  // `analyticsSource`, sends none. A product `Sofa` of brand `Acme` gives the label `Sofa_Acme`; a
  // missing name leaves its side empty but keeps the underscore, so the two parts can still be
  // told apart.
  function press() {
    if (!shown) return
    onItemPress(shown)
    if (!analyticsSource || !product) return
    const label = `${product.name ?? ''}_${product.brandName ?? ''}`
    trackAction(analyticsSource, label, { category: 'navigation' })
  }
  // The handler is called for adding and removing alike, and the parent has to tell them apart.
  // The event is sent only when a product was not yet a favourite, so removals and media items are
  // not counted as additions.
  function pressFavorite() {
    if (!shown) return
    onFavoritePress?.(isMediaItem(shown) ? shown.id : shown.productID)
    if (isFavorite || !product) return
    const { brandName: brand, name: item_name, productID: item_id } = product
    Analytics()?.track('add_product_to_favorite', { brand, origin: 'catalog', item_name, item_id })
  }

  // The card's own `disabled` and `onPress` follow the spread, so passed-on props cannot replace
  // them, while the test props stand before it and can be overridden. The sponsored label and the
  // edit chip take the same corner of the picture, which is why a sponsored product shows the
  // label alone, even when it is editable.
  return (
    <PressableCard
      {...testProp(
        `${testID}ItemPicker`,
        shown ? (isMediaItem(shown) ? shown.mediaName : shown.name) || undefined : translate('spoken.loading'),
      )}
      {...pressable}
      disabled={isDisabled || !shown}
      onPress={press}
      controls={
        <>
          {variations.length > 1 && (
            <ColorVariationRow
              variations={variations}
              onSelect={choose}
              onMore={() => shown && (onInfoPress ?? onItemPress)(shown)}
              colors={colors}
            />
          )}
          {shown && (
            <View style={styles.buttons}>
              {onFavoritePress && !product?.isUserProduct && (
                <NimoIconButton
                  {...testProp(
                    `${testID}FavBT`,
                    translate(isFavorite ? 'button.remove' : 'addProductToFavorites.title'),
                  )}
                  icon={isFavorite ? 'unfavoris' : 'favorite'}
                  variant="text"
                  color="standard"
                  colors={colors}
                  onPress={pressFavorite}
                />
              )}
              {onInfoPress && (
                <NimoIconButton
                  {...testProp(`${testID}InfoBT`, translate('catalog.productKey'))}
                  icon="info"
                  variant="outlined"
                  color="standard"
                  colors={colors}
                  onPress={() => onInfoPress(shown)}
                />
              )}
              {onBuyPress && product && (
                <ShopButton
                  product={product}
                  showForAllSponsors={showForAllSponsors}
                  onPress={onBuyPress}
                  testID={testID}
                  colors={colors}
                />
              )}
            </View>
          )}
        </>
      }
      style={[
        styles.card,
        { backgroundColor: colors.backgroundSelector, borderColor: colors.grey50 },
        isSponsored && { borderColor: colors.primaryDark, borderWidth: 2 },
        style,
      ]}
    >
      <View style={styles.picture}>
        <NetworkImage
          // A cell that the list uses again must not show the former product's picture meanwhile.
          recyclingKey={`${index}`}
          uri={shown && (isMediaItem(shown) ? shown.uri : shown.mediumThumbnail)}
          backgroundColor={colors.backgroundSelector}
          placeholder={<Shimmer colors={colors} style={StyleSheet.absoluteFill} />}
          fallback={shown ? null : <Shimmer colors={colors} style={StyleSheet.absoluteFill} />}
          style={styles.fill}
        />
        {isSponsored ? (
          <View style={[styles.chip, styles.sponsored]}>
            <TText category="detail" color={BlackColor}>
              {translate('catalog.sponsored')}
            </TText>
          </View>
        ) : (
          product?.isEditable && (
            <View style={[styles.chip, styles.editable]}>
              <Icon name="edit" size={18} color={WhiteColor} />
            </View>
          )
        )}
      </View>
      {shown ? (
        <Texts item={shown} isMetric={isMetric} colors={colors} />
      ) : (
        <View style={styles.texts}>
          <Shimmer colors={colors} style={{ height: 16, width: '40%' }} />
          <Shimmer colors={colors} style={{ height: 30, width: '80%' }} />
          <Shimmer colors={colors} style={{ height: 16, width: '30%' }} />
        </View>
      )}
    </PressableCard>
  )
})

/**
 * An observer of its own, so a change in an observable field that only the texts read redraws them
 * without the whole card. It is mounted only once there is an item, so it has no loading state.
 */
const Texts = observer(function Texts({
  item,
  isMetric,
  colors,
}: {
  item: Product | MediaItem
  isMetric: boolean
  colors: ThemeColors
}) {
  const subtitle = subtitleOf(item)
  // A media item has no dimensions; null leaves the line out instead of drawing an empty one.
  const dimensions = isMediaItem(item) ? null : dimensionsText(item, isMetric)
  return (
    <View style={styles.texts}>
      {subtitle && (
        <TText category="detail" color={colors.grey500} numberOfLines={1} ellipsizeMode="tail">
          {subtitle}
        </TText>
      )}
      <TText category="desc" color={colors.text} numberOfLines={2} ellipsizeMode="tail" style={styles.name}>
        {isMediaItem(item) ? item.mediaName : item.name}
      </TText>
      {dimensions && (
        <TText
          category="detail"
          color={colors.grey500}
          // Feet and inches find no room in one line.
          numberOfLines={isMetric ? 1 : 2}
          style={styles.dimensions}
        >
          {dimensions}
        </TText>
      )}
    </View>
  )
})

/** Leads to the product at its brand, where the brand sells to the user. */
function ShopButton({
  product,
  showForAllSponsors,
  onPress,
  testID,
  colors,
}: {
  product: Product
  showForAllSponsors: boolean
  /**
   * Receives the sheet URL as its second argument, so the parent need not look it up again.
   */
  onPress: (productID: string, address: string) => void
  testID: string
  colors: ThemeColors
}) {
  // Both hooks run before the early returns. A product may gain or lose its URL between renders,
  // and the order of hooks must not change with it.
  const productSheetURL = useProductSheetURL(product)
  const { brandID, brandSlug } = product.definition
  // Gets the URL too, though without one nothing is drawn whatever the answer. With a URL but no
  // permission to show, an empty box takes the button's place.
  const isVisible = useVisitStoreBTVisibility({ productSheetURL, brandID, brandSlug, showForAllSponsors })
  if (!productSheetURL) return null
  // Whether the brand sells here is known late. The buttons beside this one must not move under a finger then.
  if (!isVisible) return <View style={styles.noShop} />
  return (
    <NimoIconButton
      {...testProp(`${testID}ShopBT`, translate('catalog.openWebsite'))}
      icon="shop"
      colors={colors}
      onPress={() => onPress(product.productID, productSheetURL)}
    />
  )
}

/**
 * The first tone is repeated at the end, so the colours close on the one they began with.
 */
const Shimmer = ({
  colors,
  style,
}: {
  colors: ThemeColors
  style: React.ComponentProps<typeof Placeholder>['style']
}) => <Placeholder colors={[colors.placeholder1, colors.placeholder2, colors.placeholder1]} reverse style={style} />

/**
 * In `buttons`, the automatic top margin pushes the row down into whatever height is free, which
 * lines the buttons up when neighbouring cards have shorter texts. `box-none` lets touches between
 * the buttons through to what lies beneath, while the buttons themselves still take theirs.
 * `noShop` has a width but no height, as it only holds a place in the row.
 */
const styles = StyleSheet.create({
  card: { borderWidth: 1, borderRadius: 8, padding: 7, gap: 4 },
  picture: {
    width: '100%',
    aspectRatio: 1,
    borderRadius: 7,
    borderWidth: 1,
    borderColor: GreyColors._100,
    overflow: 'hidden',
  },
  fill: { width: '100%', height: '100%' },
  chip: { position: 'absolute', top: 4, left: 4 },
  sponsored: { paddingHorizontal: 8, paddingVertical: 3, borderRadius: 12, backgroundColor: PrimaryDarkColor },
  editable: { padding: 6, borderRadius: 15, backgroundColor: 'rgba(2, 5, 18, 0.5)' },
  texts: { gap: 4, paddingTop: 4 },
  name: { fontWeight: '700' },
  dimensions: { fontWeight: '400' },
  noShop: { width: 44 },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    gap: 2,
    margin: 2,
    marginTop: 'auto',
    pointerEvents: 'box-none',
  },
})
