/*
 * Draws the block of texts below a picture: its publisher, title, views, date and a row of tags.
 * Each part looks at its own value, so what is already known shows at once while the rest pulses
 * as grey bars. When loading ends, a part still without a value leaves its place empty. The tags
 * come from the media or from a brand filter, and a press hands the tag's filter to the caller.
 */
import { observer } from 'mobx-react-lite'
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import Animated, { type AnimatedStyle } from 'react-native-reanimated'

import { Chip, IImage, testProp, TText } from '@/components'
import { translate } from '@/i18n/translate'
import type { MediaModel, TagsModel } from '@/models/feed/MediaModel'
import '@/platform/sideScroll'
import { GreyColor, useIsDark, useThemedColors } from '@/theme'

import { publishedText } from './publishedText'
import { type TagFilter, tagsToShow } from './tagsToShow'
import { useBrandNames } from './useBrandNames'

interface Props {
  roomWithImage: MediaModel
  /** If absent, the tags can't be pressed. */
  onNewFilters?: (entry: { initialFilter: TagFilter }) => void
  /** Pulses while the page loads. */
  placeholderStyle: AnimatedStyle<ViewStyle>
  /**
   * Decides whether a missing value shows a pulsing bar or nothing at all.
   */
  isLoading: boolean
  /**
   * If set, this brand stands in for the brands in the picture's own tags.
   */
  brandFilter: string | null
}

/** The publisher of a picture, with its date, how often it was seen, and the kind of room that it shows. */
export const ProjectDetails = observer(function ProjectDetails({
  roomWithImage,
  onNewFilters,
  placeholderStyle,
  isLoading,
  brandFilter,
}: Props) {
  const colors = useThemedColors()
  // Null in `username` and `nbOfViews` means that the value isn't there yet. So 0 views are shown
  // as a number, whereas null gives a bar.
  const {
    ownerInfo: { username, avatarURL, isPremium },
    projectName,
    nbOfViews,
    media: { creationDate },
  } = roomWithImage
  // Gives false once loading has ended, which React doesn't draw. The passed style comes after
  // `styles.bar`, so its width or radius wins, and the pulse comes last.
  const awaited = (style: StyleProp<ViewStyle>) =>
    isLoading && <Animated.View style={[styles.bar, style, placeholderStyle]} />
  // The initial is taken from `[...username]`, which splits by code points: a name that starts
  // with an emoji gives the whole character, where `username[0]` would give half of a surrogate
  // pair. An empty name has no first character, so the circle stays blank.
  return (
    <View style={styles.block}>
      {username === null ? (
        <View style={styles.row}>
          {awaited(styles.avatar)}
          {awaited({ width: '40%' })}
          {awaited({ width: 85 })}
        </View>
      ) : (
        <View style={styles.row}>
          {avatarURL ? (
            <IImage source={{ uri: avatarURL }} resizeMode="cover" style={styles.avatar} />
          ) : (
            <View style={[styles.avatar, { backgroundColor: colors.primaryLight }]}>
              <TText color={colors.primaryMain} style={styles.initial}>
                {[...username][0]?.toUpperCase()}
              </TText>
            </View>
          )}
          <TText
            {...testProp('mediaOwnerUsername', username)}
            numberOfLines={1}
            color={colors.text}
            style={styles.name}
          >
            {username}
          </TText>
          {isPremium && (
            <TText
              testID="mediaOwnerIsSubscribed"
              category="detail"
              color={colors.text}
              style={[styles.subscribed, { backgroundColor: colors.backgroundSelector }]}
            >
              {translate('mediaDetail.subscribed')}
            </TText>
          )}
        </View>
      )}
      <View style={styles.row}>
        {projectName ? (
          <TText
            {...testProp('mediaName', projectName)}
            accessibilityRole="header"
            numberOfLines={1}
            color={colors.text}
            style={styles.title}
          >
            {projectName}
          </TText>
        ) : (
          awaited({ width: '70%' })
        )}
        <View style={styles.gap} />
        {nbOfViews === null ? (
          awaited({ width: 60 })
        ) : (
          <TText testID="mediaNbOfViews" color={GreyColor} style={styles.small}>
            {`${nbOfViews} ${translate('mediaDetail.nbOfViews')}`}
          </TText>
        )}
      </View>
      {creationDate && (
        <TText testID="mediaPublishedInfo" color={GreyColor} style={[styles.small, styles.inset]}>
          {publishedText(creationDate)}
        </TText>
      )}
      {isLoading && !roomWithImage.tags ? (
        <View style={styles.row}>
          {Array.from({ length: AWAITED_TAGS }, (_, index) => (
            <Animated.View key={index} style={[styles.bar, styles.awaitedTag, placeholderStyle]} />
          ))}
        </View>
      ) : (
        <Tags
          tags={roomWithImage.tags}
          brandFilter={brandFilter}
          onPress={onNewFilters && (initialFilter => onNewFilters({ initialFilter }))}
        />
      )}
    </View>
  )
})

interface TagsProps {
  /**
   * Null until the media has its tags. While loading, bars are drawn in place of this component;
   * afterwards null is passed on to `tagsToShow`.
   */
  tags: TagsModel | null
  brandFilter: string | null
  /**
   * If absent, the chips get no press handler and only inform.
   */
  onPress?: (filter: TagFilter) => void
}
/**
 * Looks up the names of the brands first, as `tagsToShow` needs them beside the raw tags to make
 * up the chips.
 */
function Tags({ tags, brandFilter, onPress }: TagsProps) {
  // Inside the loop below, each tag's own `text` hides the theme's `text`, so the colour has to be
  // settled in `color` before it.
  const { primaryLight, primaryMain, text } = useThemedColors()
  // The dark theme's `primaryLight` is no light colour, so tags take the colour of texts there.
  const color = useIsDark() ? text : primaryMain
  // The filter wins over the picture's tag: with the filter 'A' and the tag 'B', 'A' is used.
  // Without a filter it is 'B', or undefined if there are no tags.
  const productBrand = brandFilter ?? tags?.productBrandTag
  // With a filter no material brand is looked up, so the name of another brand can't appear beside
  // the filtered one.
  const [product, material] = useBrandNames(productBrand, brandFilter ? null : tags?.materialBrandTag)
  const shown = tagsToShow(tags, productBrand, product, material)
  // Without this, an empty row would still take up the block's gap of 8.
  if (!shown.length) return null
  return (
    <ScrollView
      horizontal
      bounces={false}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={[styles.tags, styles.inset]}
    >
      {shown.map(({ id, text, filter }) => (
        <Chip
          key={id}
          {...testProp(id, text ?? id)}
          text={text}
          color={color}
          backgroundColor={primaryLight}
          scaleTo={0.98}
          hitSlop={{ top: 8, bottom: 8 }}
          onPress={onPress && (() => onPress(filter))}
          style={styles.tag}
          textStyle={styles.tagText}
        />
      ))}
    </ScrollView>
  )
}

/**
 * Shared by the avatar, the chips and the waiting bars, so a bar is as high as the avatar or chip
 * that replaces it. Half of it as radius, 12.5, makes the avatar a circle. A chip's `hitSlop` adds
 * 8 above and below, which gives 25 + 16 = 41 to touch.
 */
const HEIGHT = 25
/**
 * Five bars of 50 with four gaps of 8 take 282, or 314 with the margins of 16 at both sides.
 */
const AWAITED_TAGS = 5
const styles = StyleSheet.create({
  block: { gap: 8, paddingVertical: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, marginHorizontal: 16 },
  inset: { marginHorizontal: 16 },
  gap: { flex: 1 },
  bar: { height: HEIGHT, borderRadius: HEIGHT / 2 },
  avatar: {
    width: HEIGHT,
    height: HEIGHT,
    borderRadius: HEIGHT / 2,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  initial: { fontFamily: 'Inter', fontSize: 14, fontWeight: '700' },
  name: { fontFamily: 'Inter', fontSize: 16, flexShrink: 1 },
  subscribed: { paddingHorizontal: 8, paddingVertical: 2, borderRadius: 8, overflow: 'hidden' },
  title: { fontFamily: 'Inter', fontSize: 20, lineHeight: 24, fontWeight: '700', flexShrink: 1 },
  // The size of the date, beside a title that may be cut.
  small: { fontFamily: 'Inter', fontSize: 14, flexShrink: 0 },
  tags: { gap: 8 },
  tag: { height: HEIGHT, paddingHorizontal: 12 },
  awaitedTag: { width: 50 },
  tagText: { fontSize: 12, lineHeight: 15 },
})
