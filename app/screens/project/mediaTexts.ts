/*
 * Maps a media to the key of its tab title and to its icon. The title depends on the type alone,
 * while the icon also considers the offer in the metadata. As a Record over MediaType, the title
 * table fails to compile if a type has no entry.
 */
import type { IconName } from '@/components'
import { type TextKey, translate } from '@/i18n/translate'
import { MediaType, OfferId, type ProjectMedia } from '@/models/projects/ProjectMedia'

/** Titles of the kinds of media, for their tabs. */
export const TranslateForMediaType: Record<MediaType, TextKey> = {
  [MediaType.ThreeSixty]: 'mediasGallery.img360',
  [MediaType.HQ]: 'mediasGallery.realisticImg',
  [MediaType.Snapshot]: 'mediasGallery.snapshotImg',
  [MediaType.TwoDPlan]: 'mediasGallery.TwoDPlan',
  [MediaType.Thumbnail]: 'mediasGallery.Thumbnails',
  [MediaType.CutViews]: 'studio.renderMode.aerian',
  [MediaType.Video]: 'mediasGallery.Videos',
}
export const mediaTypeTitle = (type: MediaType): string => translate(TranslateForMediaType[type])

/** The icon of a media. For older ones, the order tells their kind. */
export function getMediaIconAsset({ typeMediaID, metadata }: Pick<ProjectMedia, 'typeMediaID' | 'metadata'>): IconName {
  // Without metadata the offer is undefined and matches none of the offers below.
  const offer = metadata?.offerId
  if (typeMediaID === MediaType.TwoDPlan) return 'twoDPlan'
  // The offer is checked before the fallback, so a realistic image ordered as ThreeSixty gets
  // image360 instead of photo.
  if (typeMediaID === MediaType.ThreeSixty || offer === OfferId.ThreeSixty) return 'image360'
  if (typeMediaID === MediaType.CutViews || offer === OfferId.TopView) return 'aerialView'
  return typeMediaID === MediaType.Video ? 'video' : 'photo'
}
