/*
 * Draws a pressable card with a mosaic of five tiles above the collection's name: one large on the
 * left, two rows of two on the right. `tile` decides by its place whether it holds a picture, the
 * count of what doesn't fit, an icon for an empty collection or nothing.
 */
import { observer } from 'mobx-react-lite'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

import { Icon, NetworkImage, PPressable, testProp, TText } from '@/components'
import type { FavoritesListModel } from '@/models/collections/FavoritesListModel'
import { GlobalStyles, Style, type ThemeColors } from '@/theme'

const TILES = 5

interface Props {
  favorite: FavoritesListModel
  onDetails: (favorite: FavoritesListModel) => void
  colors: ThemeColors
  style?: StyleProp<ViewStyle>
}

/** A collection by its name and the first things in it: products, then pictures. */
export const CollectionCard = observer(function CollectionCard({ favorite, onDetails, colors, style }: Props) {
  const { name, products, images, nbItems } = favorite
  // Up to five of each are taken, as either kind alone may have to fill the mosaic. With 3
  // products and 2 pictures, the products take tiles 0 to 2 and the pictures 3 and 4.
  const pictures = [
    ...products.slice(0, TILES).map(({ mediumThumbnail }) => mediumThumbnail),
    ...images.slice(0, TILES).map(({ thumbnail }) => thumbnail),
  ]
  const tile = (place: number) => {
    // The last tile gives up its picture for the count, so the item it would show is counted too:
    // of 7 items, four show and the tile says +3 (7 - 5 + 1). With exactly 5, it shows the fifth
    // picture.
    const isRest = place === TILES - 1 && nbItems > TILES
    const picture = isRest ? null : pictures[place]
    return (
      <View style={[styles.tile, { borderColor: colors.border, backgroundColor: colors.backgroundSelector }]}>
        {picture && (
          <NetworkImage uri={picture} backgroundColor={colors.backgroundSelector} style={GlobalStyles.full} />
        )}
        {isRest && (
          <TText category="h2" color={colors.text}>
            {`+${nbItems - TILES + 1}`}
          </TText>
        )}
        {place === 0 && !nbItems && (
          <View style={[styles.empty, { backgroundColor: colors.primaryLight }]}>
            <Icon name="collection" size={60} color={colors.text} />
          </View>
        )}
      </View>
    )
  }
  return (
    <PPressable
      {...testProp(`${name}-collectionItem`)}
      onPress={() => onDetails(favorite)}
      style={[styles.card, style]}
    >
      <View style={styles.mosaic}>
        {tile(0)}
        <View style={styles.half}>
          <View style={styles.row}>
            {tile(1)}
            {tile(2)}
          </View>
          <View style={styles.row}>
            {tile(3)}
            {tile(4)}
          </View>
        </View>
      </View>
      <TText category="h3" color={colors.text} numberOfLines={1} ellipsizeMode="tail">
        {name}
      </TText>
    </PPressable>
  )
})

const GAP = 2
/**
 * Both sides of the mosaic share its width equally. The rows are 79 high each: 160 less the gap of
 * 2, halved.
 */
const styles = StyleSheet.create({
  card: { padding: 8, gap: 8 },
  mosaic: { flexDirection: 'row', height: 160, gap: GAP },
  half: { flex: 1, gap: GAP },
  row: { flex: 1, flexDirection: 'row', gap: GAP },
  tile: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x2,
  },
  empty: { ...GlobalStyles.full, alignItems: 'center', justifyContent: 'center' },
})
