/*
 * Translates a project's media item into the props of the shared card. The type picks the label,
 * the video flag and whether a quality is shown, which is left out for 2D plans.
 */
import { ProjectMediasCard, type ProjectMediasCardProps } from '@/components'
import { isComing, MediaType, type ProjectMedia } from '@/models/projects/ProjectMedia'
import { useThemedColors } from '@/theme'

import { getMediaIconAsset, mediaTypeTitle } from './mediaTexts'

/**
 * These props and the size are handed to the card untouched. They are spread first, so the ones
 * set here win.
 */
interface Props extends Pick<ProjectMediasCardProps, 'testID' | 'resizeMode' | 'style'> {
  media: ProjectMedia
  thumbnail: string | null
  size?: [width: number, height: number]
  open: (media: ProjectMedia) => void
}

/** A picture or film of a project, in its lists. */
export function MediaCard({ media, thumbnail, open, ...card }: Props) {
  // Renamed, as card already holds the remaining props.
  const { card: backgroundColor } = useThemedColors()
  const { id, typeMediaID, stringifiedQuality } = media
  return (
    <ProjectMediasCard
      {...card}
      accessibilityLabel={mediaTypeTitle(typeMediaID)}
      ID={String(id)}
      thumbnail={thumbnail ?? ''}
      isVideo={typeMediaID === MediaType.Video}
      isProcessing={isComing(media)}
      asset={getMediaIconAsset(media)}
      quality={typeMediaID === MediaType.TwoDPlan ? undefined : stringifiedQuality}
      backgroundColor={backgroundColor}
      onMediaPress={() => open(media)}
    />
  )
}
