/*
 * Wraps the general quality card for one render quality, from which it derives the title, the test
 * ID and, given a format, the size in pixels.
 */
import { translate } from '@/i18n/translate'
import type { RenderQuality } from '@/services/planner/records'
import { RealisticPhotoDimensions, RealisticVideoDimensions } from '@/services/renderSizes'

import { QualityCard, type QualityCardProps } from './QualityCard'
import type { AspectRatioIndex } from '../../session/renderModes'

interface PhotoOrVideoQualityCardProps extends Omit<QualityCardProps, 'title' | 'testID'> {
  quality: RenderQuality
  /** The format, of which the card tells the size unless it has a `description`. */
  aspectRatioIndex?: AspectRatioIndex
}

/**
 * A description from the caller wins over the size. With neither description nor format, the card
 * has no second text.
 */
export const PhotoOrVideoQualityCard = ({
  quality,
  aspectRatioIndex,
  description = aspectRatioIndex === undefined ? undefined : sizeText(quality, aspectRatioIndex),
  ...card
}: PhotoOrVideoQualityCardProps) => (
  <QualityCard testID={`${quality}BT`} title={translate(`studio.${quality}`)} description={description} {...card} />
)

function sizeText(quality: RenderQuality, format: AspectRatioIndex): string {
  // Video sizes are spread last, so they win if a quality has both.
  const sizes: Partial<Record<RenderQuality, { width: number; height: number }>> = {
    ...RealisticPhotoDimensions[format],
    ...RealisticVideoDimensions[format],
  }
  // A quality with no size in this format falls back to the uhdRenders photo size of format 0.
  const { width, height } = sizes[quality] ?? RealisticPhotoDimensions[0].uhdRenders
  return `${width}x${height}px`
}
