import { translate } from '@/i18n/translate'
import type { ProjectMedia } from '@/models/projects/ProjectMedia'

import { mediaTypeTitle } from './mediaTexts'

const ALL_ROUTE_KEY = 'all'

export interface MediaTab {
  key: string
  title: string
  medias: readonly ProjectMedia[]
}

/** A tab for each kind of media, and one for all if there are several kinds. */
export function mediaTabs(medias: readonly ProjectMedia[]): MediaTab[] {
  const types = [...new Set(medias.map(({ typeMediaID }) => typeMediaID))].sort((a, b) => a - b)
  const tabs = types.map(type => ({
    key: String(type),
    title: mediaTypeTitle(type),
    medias: medias.filter(({ typeMediaID }) => typeMediaID === type),
  }))
  return tabs.length > 1 ? [{ key: ALL_ROUTE_KEY, title: translate('mediasGallery.all'), medias }, ...tabs] : tabs
}
