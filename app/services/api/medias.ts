import type { ApiClient } from './ApiClient'
import { address } from './address'
import { WEB_SERVICE_URL } from './config'
import { convertProjectMedias, type LegacyMedia } from './mediaRecords'
import { type Answer, answerOf, bodyOf, ofOpenProject } from './problem'
import type { Media } from './types'

type Medias = { rows: Media[] }

export interface MediaInformation {
  name: string
  views: number
  user: { username: string; avatar?: string | null; subscription: string }
}

/** Calls for the pictures of a project, and for data about a picture. */
export const mediaCalls = (client: ApiClient) => ({
  getProjectMediasV2: async (projectId: number | string, offset = 0, limit = 200): Promise<Medias> =>
    bodyOf(
      ofOpenProject(
        await client.platformClient.get<Medias>(address`/api/3/projects/${projectId}/media`, {
          offset,
          limit,
          order: 'desc',
        }),
      ),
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

  /** Each call counts as a view of the picture. */
  getMediaInfo: async (mediaId: number | string): Promise<Answer<{ mediaInformation: MediaInformation }>> =>
    answerOf(
      'getMediaInfo',
      await client.platformClient.get<MediaInformation>(WEB_SERVICE_URL + address`/ajax/image/${mediaId}/inspiration`, {
        increment: true,
      }),
      // An answer without an owner counts as a failure, so that a caller with many pictures goes on with the others.
      ({ name, views, user: { username, avatar, subscription } }) => ({
        mediaInformation: { name, views, user: { username, avatar, subscription } },
      }),
    ),
})
