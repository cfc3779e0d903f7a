/*
 * Draws one picture of the grid as a pressable tile, with a frame and a heart over it once it is
 * chosen. The choice itself lives with the parent: a press reports the id and thumbnail through
 * onToggleSelect, and the new state comes back as selected.
 */
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { GridItem, type GridItemProps, IImage, testProp } from '@/components'
import { translate } from '@/i18n/translate'
import { MainColor, WhiteColor } from '@/theme'
import { pictures } from '@/theme/icons/pictures'

interface MediaSelectorItemProps extends Omit<GridItemProps, 'source' | 'component' | 'accessibilityLabel'> {
  /**
   * Without a thumbnail the tile is an empty placeholder: it has no image source, ignores presses
   * and shows no mark. The index counts from 0, but the spoken label from 1, so index 0 is read as
   * picture 1.
   */
  item: { id: number | string; thumbnail?: string; index: number }
  selected: boolean
  onToggleSelect: (id: number | string, thumbnail: string) => void
}

/** A picture that can be chosen. */
export const MediaSelectorItem = memo(function MediaSelectorItem({
  item: { id, thumbnail, index },
  selected,
  onToggleSelect,
  colors,
  style,
  ...tile
}: MediaSelectorItemProps) {
  const isMarked = selected && Boolean(thumbnail)
  return (
    <GridItem
      {...tile}
      {...testProp(thumbnail && `discoverItem${index}BT`, `${translate('spoken.picture')} ${index + 1}`)}
      aria-pressed={selected}
      source={thumbnail ? { uri: thumbnail } : null}
      resizeMode="cover"
      onPress={() => thumbnail && onToggleSelect(id, thumbnail)}
      colors={colors}
      component={
        isMarked && (
          <View style={styles.frame}>
            <View style={styles.badge}>
              <IImage source={pictures.heart} size={32} tintColor={MainColor} />
            </View>
          </View>
        )
      }
      style={[styles.tile, { backgroundColor: colors.backgroundSelector }, style]}
    />
  )
})

/**
 * The frame covers the whole tile, so it lets touches through to the tile below. The badge is a
 * circle because its radius of 32 is half its side of 64.
 */
const styles = StyleSheet.create({
  tile: { aspectRatio: 16 / 9, borderRadius: 5, overflow: 'hidden' },
  frame: { ...StyleSheet.absoluteFill, borderWidth: 4, borderRadius: 5, borderColor: MainColor, pointerEvents: 'none' },
  badge: {
    position: 'absolute',
    top: 10,
    right: 10,
    width: 64,
    height: 64,
    borderRadius: 32,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: WhiteColor,
  },
})
