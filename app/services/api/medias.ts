import type { ApiClient } from './ApiClient'
import { address } from './address'
import { appUseHeader } from './appUse'
import { WEB_SERVICE_URL } from './config'
import { convertProjectMedias, type LegacyMedia } from './mediaRecords'
import { type Answer, answerOf, bodyOf } from './problem'
import type { FeedImage, Media } from './types'

type Medias = { rows: Media[] }

/** A picture of the feed, with what its tile shows. */
export interface FeedItem {
  index: number
  projectID: string
  media: { id: number; creationDate: string; url: string; name: string; typeMediaID: string; metadata: null }
  ownerInfo?: { username: string; isPremium?: boolean; avatarURL: string | null }
  nbOfViews?: number
}
export interface FeedFilters {
  roomTagFilter?: string | null
  colorTagFilter?: string | null
  styleTagFilter?: string | null
  brandTagFilter?: string | null
  staffPicksOnly?: boolean
}
type Feed = Answer<{ roomWithImagesHQR: FeedItem[]; totalOfRoom: number }>
type FoundMedia = {
  id: number
  creationDate: string
  path: string
  typeID: number
  project: { id: number; uuid: string; name: string }
}
export interface MediaInformation {
  name: string
  views: number
  user: { username: string; avatar?: string | null; subscription: string }
}

/** Pictures: those of one project, and those that everybody sees. */
export const mediaCalls = (client: ApiClient) => ({
  getProjectMediasV2: async (projectId: number | string, offset = 0, limit = 200): Promise<Medias> =>
    bodyOf(
      await client.platformClient.get<Medias>(address`/api/3/projects/${projectId}/media`, {
        offset,
        limit,
        order: 'desc',
      }),
    ),
  getProjectMediaV2: async (projectId: number | string, mediaId: number | string): Promise<Media> =>
    bodyOf(await client.platformClient.get<Media>(address`/api/3/projects/${projectId}/media/${mediaId}`)),

  // For projects that earlier versions kept on the device.
  getProjectMedias: async (projectId: number | string): Promise<Answer<{ projectMedias: LegacyMedia[] }>> =>
    answerOf(
      'getProjectMedias',
      await client.platformClient.get<Medias>(address`/api/3/projects/${projectId}/media`, { limit: 200, offset: 0 }),
      ({ rows }) => ({ projectMedias: rows.filter(({ status }) => status !== 'error').map(convertProjectMedias) }),
    ),
  getProjectMedia: async (
    projectId: number | string,
    mediaId: number | string,
  ): Promise<Answer<{ projectMedia: Media }>> =>
    answerOf(
      'getProjectMedia',
      await client.platformClient.get<Media>(address`/api/3/projects/${projectId}/media/${mediaId}`),
      projectMedia => ({ projectMedia }),
    ),

  /** A page of the feed; without the picture that the page around it shows. */
  async getHQRInspirationNext(filters: FeedFilters, offset = 0, excludedMediaId?: number): Promise<Feed> {
    const response = await client.webServiceClient.get<{ images?: FeedImage[]; total: number }>(
      `${WEB_SERVICE_URL}/ajax/inspiration?${feedQuery(filters, offset)}`,
      {},
      { headers: appUseHeader() },
    )
    return answerOf('getHQRInspirationNext', response, ({ images = [], total }) => ({
      roomWithImagesHQR: images.map(feedItem).filter(({ media }) => media.id !== excludedMediaId),
      totalOfRoom: total,
    }))
  },
  getHQRInspirationForAutoFurnish: async (projectsBaseURL: string, searchURL: string, body: object): Promise<Feed> =>
    answerOf(
      'getHQRInspirationForAutoFurnish',
      await client.platformClient.post<{ medias?: FoundMedia[]; total: number }>(searchURL, body),
      ({ medias = [], total }) => ({
        totalOfRoom: total,
        roomWithImagesHQR: medias.map(({ id, creationDate, path, typeID, project }, index) => ({
          index,
          projectID: String(project.id),
          media: {
            id,
            creationDate,
            url: `${projectsBaseURL}${project.uuid}/${path}`,
            name: project.name,
            typeMediaID: String(typeID),
            metadata: null,
          },
        })),
      }),
    ),

  /** Counts as a view of the picture. */
  getMediaInfo: async (mediaId: number | string): Promise<Answer<{ mediaInformation: MediaInformation }>> =>
    answerOf(
      'getMediaInfo',
      await client.platformClient.get<MediaInformation>(WEB_SERVICE_URL + address`/ajax/image/${mediaId}/inspiration`, {
        increment: true,
      }),
      mediaInformation => ({ mediaInformation }),
    ),
})

const feedQuery = (
  {
    roomTagFilter: room,
    colorTagFilter: color,
    styleTagFilter: style,
    brandTagFilter: brand,
    staffPicksOnly,
  }: FeedFilters,
  offset: number,
): string =>
  [
    ['offset', offset],
    ['room', room],
    ['color', color],
    ['style', style],
    ['brand', brand],
    ['category', staffPicksOnly && 1],
  ]
    .flatMap(([name, value]) => (value || value === 0 ? `${name}=${value}` : []))
    .join('&')

const feedItem = (
  { id, creationDate, src, typeID = 2, views = 0, project, user }: FeedImage,
  index: number,
): FeedItem => ({
  index,
  projectID: String(project.id),
  // The service names a reduced copy; the picture itself has no size in its name.
  media: {
    id,
    creationDate,
    url: src.replace('_1920', ''),
    name: project.name,
    typeMediaID: String(typeID),
    metadata: null,
  },
  ownerInfo: { username: user.displayName, isPremium: user.isPremium, avatarURL: user.avatar ?? null },
  nbOfViews: views,
})
