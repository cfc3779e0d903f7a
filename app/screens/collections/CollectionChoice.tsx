/*
 * Draws one choice in a list: the thumbnail last added or an icon, the name, and a plus button.
 * The card and the button call the same `onPress` and are disabled together, so a press does
 * nothing while an addition runs or when the thing is already there. A collection that has it is
 * shown dimmed, with a line that says so.
 */
import { observer } from 'mobx-react-lite'
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'

import { Icon, NetworkImage, NimoIconButton, PressableCard, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { FavoritesListModel } from '@/models/collections/FavoritesListModel'
import { GlobalStyles, Style, useThemedColors } from '@/theme'

interface Props {
  collection: FavoritesListModel
  /**
   * Only for the test ID, which so doesn't depend on the name.
   */
  index: number
  isIn: boolean
  /**
   * Something is being added, to this collection or another.
   */
  isBusy: boolean
  /**
   * The addition goes to this collection, so its button shows the progress.
   */
  isAdding: boolean
  onPress: () => void
  style?: StyleProp<ViewStyle>
}

/** A collection to which something can be added, unless it has it already. */
export const CollectionChoice = observer(function CollectionChoice({
  collection: { name, lastAddedItemThumbnail },
  index,
  isIn,
  isBusy,
  isAdding,
  onPress,
  style,
}: Props) {
  const colors = useThemedColors()
  // Being disabled doesn't fade the card, as `disabledOpacity` is 1. The paler text and picture
  // are kept for collections that have the thing already, so the other cards don't look dimmed
  // during an addition.
  const color = isIn ? colors.textDisabled : colors.text
  return (
    <PressableCard
      {...testProp(`addToCollection${index}BT`, isIn ? `${name}, ${translate('favorites.alreadyInCollection')}` : name)}
      controls={
        <NimoIconButton
          icon="plus"
          colors={colors}
          accessibilityLabel={translate('addMediaToFavorites.title')}
          disabled={isIn || isBusy}
          isLoading={isAdding}
          onPress={onPress}
        />
      }
      disabled={isIn || isBusy}
      disabledOpacity={1}
      onPress={onPress}
      style={[styles.card, { borderColor: colors.border }, style]}
    >
      {lastAddedItemThumbnail ? (
        <NetworkImage uri={lastAddedItemThumbnail} style={[styles.picture, isIn && styles.dimmed]} />
      ) : (
        <View style={[styles.picture, styles.tile, { backgroundColor: colors.backgroundSelector }]}>
          <Icon name="collection" size={35} color={color} />
        </View>
      )}
      <View style={GlobalStyles.flex}>
        <TText category="desc" color={color} numberOfLines={1} ellipsizeMode="tail" style={styles.name}>
          {name}
        </TText>
        {isIn && (
          <TText category="detail" color={color} numberOfLines={1}>
            {translate('favorites.alreadyInCollection')}
          </TText>
        )}
      </View>
    </PressableCard>
  )
})

/**
 * The picture and the icon's tile share this size, so names line up with or without a thumbnail.
 */
const SIDE = 65
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Style.spacing.medium.x8,
    padding: 8,
    borderWidth: Style.border.standard,
    borderRadius: Style.borderRadius.x3,
  },
  picture: { width: SIDE, height: SIDE, borderRadius: Style.borderRadius.x2 },
  dimmed: { opacity: 0.4 },
  tile: { alignItems: 'center', justifyContent: 'center' },
  name: { fontWeight: '600' },
})
