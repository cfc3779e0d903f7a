import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native'

import { Chip } from '@/components/buttons/Chip'
import { PPressable, type PPressableProps } from '@/components/buttons/PPressable'
import { AssetImage } from '@/components/pictures/AssetImage'
import type { IImageProps } from '@/components/pictures/IImage'
import type { IconName } from '@/components/pictures/Icon'
import { NetworkImage } from '@/components/pictures/NetworkImage'
import { VideoPreview } from '@/components/pictures/VideoPreview'
import { TText } from '@/components/texts/TText'
import { translate } from '@/i18n/translate'
import { BlackColor, GreyColors, PrimaryLightColor, type Size, Style, WhiteColor } from '@/theme'

export const MediaDefaultCardSize = 166

export interface ProjectMediasCardProps extends Omit<PPressableProps, 'onPress' | 'children' | 'disabled'> {
  /** What screen readers say, as the card shows no text. */
  accessibilityLabel: string
  /**
   * Goes back through `onMediaPress`, and also names the video for its preview.
   */
  ID: string
  /** Address of the preview; for a video, that of the video itself. */
  thumbnail: string
  isVideo?: boolean
  /** The picture is still being made. */
  isProcessing?: boolean
  /**
   * Icon of the quality chip. The chip needs both this and `quality`; a quality without an icon is
   * spoken but not drawn.
   */
  asset?: IconName
  quality?: string | null
  size?: Size
  resizeMode?: IImageProps['resizeMode']
  backgroundColor?: string
  onMediaPress: (ID: string) => void
  style?: StyleProp<ViewStyle>
}

/** A picture, panorama, plan or video of a project. */
export function ProjectMediasCard({
  ID,
  thumbnail,
  isVideo = false,
  isProcessing = false,
  asset,
  quality,
  size = MediaDefaultCardSize,
  resizeMode,
  backgroundColor,
  onMediaPress,
  accessibilityLabel,
  style,
  ...pressable
}: ProjectMediasCardProps) {
  // Shared by the video and the picture, so both fill the tile alike. The processing state takes
  // only the size from it, with its own way of fitting.
  const picture = { size, resizeMode, backgroundColor }
  // False, null and empty parts are filtered out before joining, so no stray commas are read:
  // `Kitchen` with quality `4K` and no processing gives `Kitchen, 4K`.
  const texts = [accessibilityLabel, isProcessing && translate('mediasGallery.computing'), quality]
  // A tile in processing cannot be pressed, yet keeps full opacity, so that its band stays
  // readable and it doesn't look switched off.
  return (
    <PPressable
      {...pressable}
      accessibilityLabel={texts.filter(Boolean).join(', ')}
      disabled={isProcessing}
      disabledOpacity={1}
      onPress={() => onMediaPress(ID)}
      style={[ProjectMediasCardStyles.tile, style]}
    >
      {isProcessing ? (
        <AssetImage asset="RenderProcessing" size={size} resizeMode="cover">
          <View style={ProjectMediasCardStyles.band}>
            <TText category="desc" textAlign="center" color={WhiteColor}>
              {translate('mediasGallery.computing')}
            </TText>
          </View>
        </AssetImage>
      ) : isVideo ? (
        <VideoPreview uri={thumbnail} videoID={ID} {...picture} />
      ) : (
        <NetworkImage uri={thumbnail} {...picture} />
      )}
      {asset && quality && (
        <View style={ProjectMediasCardStyles.chipPlace}>
          <Chip
            text={quality}
            headIcon={asset}
            iconSize={14}
            color={BlackColor}
            backgroundColor={PrimaryLightColor}
            style={ProjectMediasCardStyles.chip}
            textStyle={ProjectMediasCardStyles.chipText}
          />
        </View>
      )}
    </PPressable>
  )
}

/**
 * `chipPlace` is positioned against the tile, so the chip covers the picture's lower left corner
 * without adding to the tile's height.
 */
export const ProjectMediasCardStyles = StyleSheet.create({
  tile: {
    borderWidth: Style.border.standard,
    borderColor: GreyColors._100,
    borderRadius: Style.borderRadius.x1,
    overflow: 'hidden',
  },
  chipPlace: { position: 'absolute', bottom: 4, left: 4 },
  chip: { height: 'auto', paddingHorizontal: Style.spacing.small.x4 },
  chipText: { fontSize: 10 },
  band: { width: '100%', padding: 4, alignItems: 'center', backgroundColor: 'rgba(0,0,0,0.4)' },
})
