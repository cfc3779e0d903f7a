import type { ApiResponse } from 'apisauce'

import { currentLanguageID } from '@/i18n/language'
import { transfer } from '@/platform/transfer'

import type { ApiClient } from './ApiClient'
import { type Answer, answerOf, doneOf, reportApiError } from './problem'
import type { productCalls } from './products'
import { loadTrackingChoice } from '../analytics/trackingChoice'
import { getBestTranslation } from '../catalog/productTexts'

const VERSION = '2.0.0'
const PAGE_SIZE = 20
/** Finds below this score are wrong more often than right. */
const LEAST_SCORE = 0.5

export interface PresignedUrls {
  uuid: string
  regions: string[]
  urls: string[]
}
/** Something that was found in a picture. */
export interface BoundingBox {
  id: number
  center_x: number
  center_y: number
  width: number
  height: number
  class: string
  score: number
  matchingProducts: MatchingProduct[]
}
export interface MatchingProduct {
  dbId: string
  score: number
}
export interface FurnitureRating {
  uuid: string
  rating: number
  quitReason: 'Success' | 'Fail' | 'Unknown'
  improvements: readonly string[]
  lastPin: string
  lastProduct: string
}
export interface PromptSearch {
  offset?: number
  limit?: number
  outputFields?: readonly string[]
  roomType?: number | string
  areaMin?: number
  areaMax?: number
  collectionName?: string
  brandIds?: readonly (number | string)[]
  autoFurnishCapability?: number
}
/** A picture of a room. Some fields are only there if they were asked for. */
export type RoomHit = {
  /** The picture's id. */
  hqr: number | string
  renderedImageUrl: string
  renderedImageId: number | string
  area: number
} & Record<string, unknown>
export interface ProductHit {
  dbid: string
  id: string
  thumbnailUrl: string
  productSheetUrl?: string | null
  name: string
  brandName: string
  score: number
}

/** Calls of the services that analyse pictures and texts. */
export function aiCalls(
  client: ApiClient,
  { getProductsDetails }: Pick<ReturnType<typeof productCalls>, 'getProductsDetails'>,
) {
  async function post<Body>(path: string, body: object): Promise<ApiResponse<Body>> {
    const token = await client.getValidPlatformToken()
    return client.aiClient.post<Body>(
      path,
      { version: VERSION, ...body },
      { headers: { 'Content-Type': 'application/json', 'x-api-version': VERSION, ...(token && { token }) } },
    )
  }
  const tracking = async () => ({ allowTracking: (await loadTrackingChoice()) === 'accepted' })

  /** Answers with a default after a failure, which is reported. */
  async function orElse<Found extends object>(
    method: string,
    otherwise: Answer<Found>,
    ask: () => Promise<Answer<Found>>,
  ): Promise<Answer<Found>> {
    try {
      return await ask()
    } catch (error) {
      reportApiError(method, error)
      return otherwise
    }
  }

  return {
    // ---- Furniture in a picture ----

    async makePresignedUrls(
      uuid?: string,
      regions?: readonly string[],
    ): Promise<{ kind: 'ok'; presignedUrls: PresignedUrls }> {
      try {
        const { ok, data, problem } = await post<PresignedUrls & { count?: number }>('/furnituredetection/presigned', {
          uuid,
          regions,
        })
        if (!ok || !data || data.count === 0) throw new Error(`Could not get presigend urls : ${problem ?? 'Unknown'}`)
        return { kind: 'ok', presignedUrls: { uuid: data.uuid, regions: data.regions, urls: data.urls } }
      } catch (error) {
        reportApiError('makePresignedUrls', error)
        return { kind: 'ok', presignedUrls: { uuid: '', regions: [], urls: [] } }
      }
    },

    /** Unlike the other calls, this one throws after a failure. */
    async uploadImage(fileUri: string, url: string): Promise<{ kind: 'ok' }> {
      try {
        const { status } = await transfer.putFile(url, { 'Content-Type': 'image/jpeg' }, fileUri)
        if (status !== 200) throw new Error(`The storage answered ${status}`)
        return { kind: 'ok' }
      } catch (error) {
        reportApiError('uploadImage : Error while sending the image to S3', error)
        throw error
      }
    },

    async imageFurnitureDetection(uuid: string): Promise<{ kind: 'ok'; boundingBoxes: BoundingBox[] }> {
      try {
        const { ok, data } = await post<{
          boxes: [number, number, number, number][]
          labels: string[]
          scores: number[]
        }>('/furnituredetection/detection', { uuid, ...(await tracking()) })
        if (!ok || !data) throw new Error('No Bounding Boxes Found')
        const boundingBoxes = data.boxes.map(([left, top, right, bottom], id) => ({
          id,
          center_x: (left + right) / 2,
          center_y: (top + bottom) / 2,
          width: right - left,
          height: bottom - top,
          class: data.labels[id],
          score: data.scores[id],
          matchingProducts: [],
        }))
        return { kind: 'ok', boundingBoxes: boundingBoxes.filter(({ score }) => score >= LEAST_SCORE) }
      } catch (error) {
        reportApiError('imageFurnitureDetection', error)
        return { kind: 'ok', boundingBoxes: [] }
      }
    },

    async imageMatchesRetrieval(
      uuid: string,
      region: string,
      cls: string,
      score: number,
    ): Promise<{ kind: 'ok'; matchingProducts: MatchingProduct[] }> {
      try {
        const { ok, data } = await post<{ objects: string[]; scores: number[]; count?: number }>(
          '/furnituredetection/retrieval',
          { uuid, region, cls, score: String(score), ...(await tracking()) },
        )
        if (!ok || !data || data.count === 0) throw new Error('No Close Matches Found')
        return { kind: 'ok', matchingProducts: data.scores.map((score, i) => ({ dbId: data.objects[i], score })) }
      } catch (error) {
        reportApiError('imageMatchesRetrieval', error)
        return { kind: 'ok', matchingProducts: [] }
      }
    },

    rateFurnitureDetection: (rating: FurnitureRating): Promise<Answer> =>
      orElse('rateFurnitureDetection', { kind: 'ok' }, async () =>
        doneOf(await post('/furnituredetection/rating', { ...rating, ...(await tracking()) })),
      ),

    // ---- Searches by what is said ----

    searchHqrByPrompt: (
      prompt: string,
      { offset = 0, limit = PAGE_SIZE, outputFields = [], ...filters }: PromptSearch = {},
    ): Promise<Answer<{ results: RoomHit[] }>> =>
      orElse('searchHqrByPrompt', { kind: 'unknown', temporary: true }, async () => {
        const response = await post<{ results?: RoomHit[] }>('/semanticsearch/searchhqr/', {
          ...filters,
          ...(await tracking()),
          offset,
          limit,
          outputFields: [...outputFields, 'hqr', 'projectId', 'renderedImageUrl', 'renderedImageId', 'area'],
          prompt,
        })
        return answerOf('searchHqrByPrompt', response, body => ({ results: listOf(body?.results) }))
      }),

    searchProductsByPrompt: (
      prompt: string,
      { offset = 0, limit = PAGE_SIZE, outputFields = [], roomType, collectionName, brandIds }: PromptSearch = {},
    ): Promise<Answer<{ results: ProductHit[] }>> =>
      orElse('searchProductsByPrompt', { kind: 'ok', results: [] }, async () => {
        const response = await post<{ results?: { dbid?: unknown; score: number }[] }>('/semanticsearch/search/', {
          ...(await tracking()),
          offset,
          limit,
          outputFields: ['dbid', ...outputFields],
          prompt,
          ...(roomType !== undefined && { roomType }),
          ...(collectionName && { collectionName }),
          ...(brandIds?.length && { brandIds }),
        })
        return answerOf('searchProductsByPrompt', response, async body => {
          const hits = listOf(body?.results).flatMap(({ dbid, score }) =>
            typeof dbid === 'string' && dbid ? [{ dbid, score }] : [],
          )
          const details = hits.length
            ? await getProductsDetails(
                hits.map(({ dbid }) => dbid),
                String(currentLanguageID()),
              )
            : undefined
          const products = new Map(
            details?.kind === 'ok' ? details.products.map(product => [product.definition.id, product]) : [],
          )
          return {
            results: hits.map(({ dbid, score }): ProductHit => {
              const product = products.get(dbid)
              const text = product && getBestTranslation(product.definition.translations)
              return {
                dbid,
                id: product?.definition.id ?? dbid,
                thumbnailUrl: product?.presentation.thumbnail?.largeResolutionURL ?? '',
                productSheetUrl: text?.productSheetUrl,
                name: text?.name ?? 'N/A',
                brandName: product?.definition.brandName ?? 'N/A',
                score,
              }
            }),
          }
        })
      }),
  }
}

const listOf = <Item>(value: Item[] | undefined): Item[] => (Array.isArray(value) ? value : [])
