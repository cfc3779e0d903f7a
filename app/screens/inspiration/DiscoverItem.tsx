/*
 * Draws one tile of a feed in three layers: the picture, the owner's line over its bottom, and a
 * heart in its top right corner. All three wait for imageHQR: without it the picture can't be
 * pressed, owner and heart are absent, and screen readers get a loading label. A press on the
 * picture goes first to flyToPage and then to onPress, while the heart passes only the media on.
 */
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

import { GridItem, type GridItemProps, Icon, IImage, PPressable, testProp } from '@/components'
import { Text } from '@/components/legacy/Text'
import { translate } from '@/i18n/translate'
import type { FeedImageItemModel } from '@/models/feed/FeedImageItemModel'
import type { MediaForFeedModel, OwnerInfo } from '@/models/feed/MediaForFeedModel'
import type { ProjectMedia } from '@/models/projects/ProjectMedia'
import { GlobalStyles, type ThemeColors, WhiteColor } from '@/theme'

import { flyToPage } from '../media/pictureFlight'

/**
 * The source, the label and the press are worked out from the item, so callers can't set them as
 * on a GridItem. A new onPress is declared below, which gets the picture and not the press event.
 */
export interface DiscoverItemProps extends Omit<
  GridItemProps,
  'source' | 'component' | 'onPress' | 'accessibilityLabel'
> {
  item: FeedImageItemModel
  /** If absent, the picture can't be pressed. */
  onPress?: (imageHQR: MediaForFeedModel) => void
  onFavoritePress: (media: ProjectMedia) => void
}

/** A picture of a feed, with who made it and a heart to keep it. It shimmers until the picture is there. */
export const DiscoverItem = memo(function DiscoverItem({
  item: { index, imageHQR, sourceSmall },
  onPress,
  onFavoritePress,
  colors,
  style,
  ...tile
}: DiscoverItemProps) {
  // The caller's style goes to the outer view, as owner and heart are positioned within it and the
  // GridItem fills it. The label uses || so that an empty media name also falls back to the
  // username, and ?? turns a null into undefined. With disabledOpacity at 1, a tile that can't be
  // pressed doesn't look faded.
  return (
    <View style={style}>
      <GridItem
        accessibilityLabel={
          imageHQR ? ((imageHQR.media.name || imageHQR.ownerInfo.username) ?? undefined) : translate('spoken.loading')
        }
        {...tile}
        colors={colors}
        source={sourceSmall}
        resizeMode="cover"
        disabled={!imageHQR || !onPress}
        disabledOpacity={1}
        onPress={press => {
          // The button is disabled without a picture already; this check narrows the type for the
          // lines below.
          if (!imageHQR) return
          flyToPage(press, imageHQR)
          onPress?.(imageHQR)
        }}
        style={GlobalStyles.full}
      />
      {imageHQR && <Owner {...imageHQR.ownerInfo} colors={colors} />}
      {/* Next to the picture's button, not inside it: screen readers and keys can't reach a button inside another. */}
      {imageHQR && (
        <PPressable
          {...testProp(`addImageToCollection${index}BT`, translate('addMediaToFavorites.title'))}
          hitSlop={20}
          scaleTo={0.98}
          onPress={() => onFavoritePress(imageHQR.media)}
          style={styles.heart}
        >
          <Icon name="favorite" size={22} color={WhiteColor} />
        </PPressable>
      )}
    </View>
  )
})

/**
 * Spreading the name splits it by code points, so that an emoji at its start isn't cut in half:
 * "émile" gives "É", and a missing name leaves the circle blank. The line height equals the
 * circle's, which centres the letter. The line takes no pointer events, so a press on it reaches
 * the picture below.
 */
const Owner = ({ avatarURL, username, colors }: OwnerInfo & { colors: ThemeColors }) => (
  <View style={styles.owner}>
    <View style={styles.halo}>
      {avatarURL ? (
        <IImage source={{ uri: avatarURL }} resizeMode="cover" size={AVATAR} style={styles.avatar} />
      ) : (
        <View style={[styles.avatar, styles.initial, { backgroundColor: colors.primaryLight }]}>
          <Text category="value" style={{ color: colors.primaryMain, lineHeight: AVATAR }}>
            {[...(username ?? '')][0]?.toUpperCase()}
          </Text>
        </View>
      )}
    </View>
    <Text category="value" numberOfLines={1} ellipsizeMode="tail" style={styles.name}>
      {username}
    </Text>
  </View>
)

const AVATAR = 20
/**
 * Leaves a ring of (24 - 20) / 2 = 2 around the avatar.
 */
const HALO = 24
const styles = StyleSheet.create({
  heart: {
    position: 'absolute',
    top: 4,
    right: 4,
    width: 34,
    height: 34,
    borderRadius: 5,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
  owner: {
    position: 'absolute',
    left: 0,
    bottom: 0,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 7,
    paddingBottom: 7,
    pointerEvents: 'none',
  },
  halo: {
    width: HALO,
    height: HALO,
    borderRadius: HALO / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.21)',
  },
  avatar: { width: AVATAR, height: AVATAR, borderRadius: AVATAR / 2, overflow: 'hidden' },
  initial: { alignItems: 'center', justifyContent: 'center' },
  name: {
    flexShrink: 1,
    color: 'white',
    textShadowColor: 'rgba(0, 0, 0, 0.7)',
    textShadowOffset: { width: 1, height: 1 },
    textShadowRadius: 1,
  },
})
