/*
 * Fetches pages of pictures and brings two differently shaped answers to one FeedPage, so that a
 * caller can show either in the same way. The filtered feed goes through feedQuery on the way out
 * and feedItem on the way back. The search for auto-furnishing builds its items in place from
 * project and path.
 */
import type { ApiClient } from './ApiClient'
import { appUseHeader } from './appUse'
import { WEB_SERVICE_URL } from './config'
import { type Answer, answerOf } from './problem'
import type { FeedImage, Media } from './types'

/** A picture of the feed, with what its tile needs. */
export interface FeedItem {
  /**
   * The position in the answer as it came, counted before a picture is excluded. It starts at 0
   * again on each page.
   */
  index: number
  projectID: string
  media: Media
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
export type FeedPage = Answer<{ roomWithImagesHQR: FeedItem[]; totalOfRoom: number }>
type FoundMedia = {
  id: number
  creationDate: string
  path: string
  typeID: Media['typeMediaID']
  project: { id: number; uuid: string; name: string }
}

/** Calls for pictures that everybody may see. They are the first thing that the app shows. */
export const feedCalls = (client: ApiClient) => ({
  /** A page of the feed, without the picture whose page contains the feed. */
  async getHQRInspirationNext(filters: FeedFilters, offset = 0, excludedMediaId?: number): Promise<FeedPage> {
    const response = await client.webServiceClient.get<{ images?: FeedImage[]; total: number }>(
      `${WEB_SERVICE_URL}/ajax/inspiration?${feedQuery(filters, offset)}`,
      {},
      { headers: appUseHeader() },
    )
    // Excluding happens after the items are numbered: without the picture at 1, the indexes run 0,
    // 2, 3. The total is passed on as the service gave it.
    return answerOf('getHQRInspirationNext', response, ({ images = [], total }) => ({
      roomWithImagesHQR: images.map(feedItem).filter(({ media }) => media.id !== excludedMediaId),
      totalOfRoom: total,
    }))
  },
  // The items carry neither owner nor views. The picture's address is put together as base,
  // project uuid, slash and path, so the base has to bring its own closing slash.
  getHQRInspirationForAutoFurnish: async (
    projectsBaseURL: string,
    searchURL: string,
    body: object,
  ): Promise<FeedPage> =>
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
            typeMediaID: typeID,
            status: 'success',
            metadata: null,
          },
        })),
      }),
    ),
})

/**
 * Empty filters are left out, but an offset of 0 is sent. Room "71" with staff picks on the first
 * page gives "offset=0&room=71&category=1"; staffPicksOnly false sends no category at all.
 */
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
    .flatMap(([name, value]) => (value || value === 0 ? `${name}=${encodeURIComponent(value)}` : []))
    .join('&')

/**
 * A picture without a type counts as type 2, and one without views as seen 0 times.
 */
const feedItem = (
  { id, creationDate, src, typeID = 2, views = 0, project, user }: FeedImage,
  index: number,
): FeedItem => ({
  index,
  projectID: String(project.id),
  // The service gives the address of a smaller copy. Without the size in its name, it is that of the picture.
  media: {
    id,
    creationDate,
    url: src.replace('_1920', ''),
    name: project.name,
    typeMediaID: typeID,
    status: 'success',
    metadata: null,
  },
  ownerInfo: { username: user.displayName, isPremium: user.isPremium, avatarURL: user.avatar ?? null },
  nbOfViews: views,
})
