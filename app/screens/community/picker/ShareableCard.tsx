/*
 * Draws one card of the picker's grid, for a media or for the project's plan, with a numbered box
 * in its corner. The card keeps no state of its own: `order` says whether and where it stands in
 * the selection, and a press only calls `toggle`. Both kinds are first brought to the same set of
 * props, so one card component serves them.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native'

import { ProjectMediasCard, TText } from '@/components'
import { MediaType, type ProjectMedia } from '@/models/projects/ProjectMedia'
import { getMediaIconAsset, mediaTypeTitle } from '@/screens/project/mediaTexts'
import { ProjectImage } from '@/screens/projects/ProjectImage'
import { GlobalStyles, MainColor, Style, useThemedColors, WhiteColor } from '@/theme'

/**
 * Either a media or a name with a thumbnail. `media?: undefined` in the second form lets
 * TypeScript tell them apart by testing `media`.
 */
type Props = {
  testID: string
  /** Its position in the selection, from 1; 0 if it isn't selected. */
  order: number
  size: [width: number, height: number]
  toggle: () => void
  style: ViewStyle
} & ({ media: ProjectMedia } | { media?: undefined; name: string; thumbnail: string | null })

/** A media, or the project itself, that can be picked. */
export function ShareableCard({ testID, order, size, toggle, style, ...shown }: Props) {
  const colors = useThemedColors()
  const { media } = shown
  // Without a thumbnail the card gets an empty string, as for a media whose `squareThumbnail` is
  // missing.
  const face = media
    ? {
        ID: String(media.id),
        thumbnail: media.squareThumbnail ?? '',
        isVideo: media.typeMediaID === MediaType.Video,
        asset: getMediaIconAsset(media),
        quality: media.stringifiedQuality,
        accessibilityLabel: mediaTypeTitle(media.typeMediaID),
      }
    : { ID: 'project', thumbnail: shown.thumbnail ?? '', accessibilityLabel: shown.name }
  // The drawing and the box come after the card, so they lie on top of it. The drawing is for a
  // project without a thumbnail only. An `order` of 3 shows a filled box with "3", and 0 leaves it
  // empty and unchecked.
  return (
    <View style={style}>
      <ProjectMediasCard
        {...face}
        testID={testID}
        size={size}
        accessibilityRole="checkbox"
        aria-checked={order > 0}
        onMediaPress={toggle}
      />
      {!media && !shown.thumbnail && (
        <View style={styles.drawing}>
          <ProjectImage uri={null} colors={colors} style={GlobalStyles.full} />
        </View>
      )}
      <View style={[styles.box, order > 0 && styles.checked]}>
        {order > 0 && (
          <TText category="detail" color={WhiteColor}>
            {order}
          </TText>
        )}
      </View>
    </View>
  )
}

/**
 * The box's height and its least width: a square for a short number, wider if a longer one needs
 * it.
 */
const SIDE = 24
/**
 * `pointerEvents: 'none'` on both layers lets a press on them reach the card underneath.
 */
const styles = StyleSheet.create({
  drawing: {
    ...StyleSheet.absoluteFill,
    margin: Style.border.standard,
    borderRadius: Style.borderRadius.x1,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  box: {
    position: 'absolute',
    top: 8,
    right: 8,
    minWidth: SIDE,
    height: SIDE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: WhiteColor,
    borderRadius: 6,
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
    pointerEvents: 'none',
  },
  checked: { backgroundColor: MainColor },
})
