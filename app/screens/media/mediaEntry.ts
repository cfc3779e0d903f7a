import type { KnownOfMedia } from '@/models/feed/MediaModel'
import type { MediaPage } from '@/navigation/mediaRoutes'
import type { RootRoutes } from '@/navigation/routes'
import { hashid } from '@/services/hashid'

export type MediaRoute =
  | Extract<keyof RootRoutes, 'mediaDetails' | 'mediaPreviewFromDeeplink' | 'mediaPreviewFromDeeplinkOLD'>
  | 'mediaDetailsForAddition'

/**
 * What is known of the picture when its page opens; undefined if the link names none. A link of the web site may only
 * have the project's aliases: then the project's id is empty.
 */
export function knownOf(route: MediaRoute, params: MediaPage): KnownOfMedia | null {
  const { mediaInfo, brandTagFilter, projectID, mediaID, imageURL, mediaWebParams, userAlias, projectAlias } = params
  // Only the ids in the link's path count: anything else in the link would become a parameter too.
  if (mediaWebParams !== undefined) return named(...idsOf(mediaWebParams))
  if (route === 'mediaPreviewFromDeeplinkOLD') return named(projectID, mediaID)
  if (route === 'mediaPreviewFromDeeplink') return userAlias && projectAlias ? named('', mediaID) : null
  if (!mediaInfo) return named(projectID, mediaID, imageURL)
  const { media, ...feedItem } = mediaInfo
  const { id, name, url, creationDate, typeMediaID } = media
  return { ...feedItem, media: { id, name, url, creationDate, typeMediaID }, targetBrandID: brandTagFilter }
}

/** Reads the ids from "123-456-shared", or from a code for both. */
function idsOf(text: string): (string | number | undefined)[] {
  const parts = text.split('-')
  return parts.length > 1 ? parts.slice(0, 2) : hashid.decode(text)
}

function named(projectID?: string | number, mediaID?: string | number, url?: string): KnownOfMedia | null {
  const isProject = projectID === '' || isId(projectID)
  return isProject && isId(mediaID) ? { projectID: String(projectID), media: { id: Number(mediaID), url } } : null
}
const isId = (id: string | number | undefined): id is string | number => /^[1-9]\d*$/.test(String(id))
