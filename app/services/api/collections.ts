import type { ApiResponse } from 'apisauce'

import { currentLanguageID } from '@/i18n/language'

import { Logger } from '../Logger'
import type { ApiClient } from './ApiClient'
import { address } from './address'
import type { catalogCalls } from './catalog'
import type { mediaCalls } from './medias'
import {
  type Answer,
  answerOf,
  type BadData,
  doneOf,
  type GeneralApiProblem,
  getGeneralApiProblem,
  reportApiError,
} from './problem'
import type { productCalls } from './products'
import type { Collection, CollectionImage } from './types'
import type { ProductRecord } from '../catalog/product'

/** A picture in a collection. Its name and its author are missing if they could not be loaded. */
export interface FavoriteMediaRecord {
  id: string
  additionDate: string
  path: string
  projectId: number
  projectUUID: string
  mediaName: string | null
  username: string | null
}
/** A collection as the app keeps it. */
export interface FavoritesListRecord {
  id: string
  creationDate: string
  updateDate: string
  name: string
  products: ProductRecord[]
  images: FavoriteMediaRecord[]
}

type Calls = Pick<ReturnType<typeof productCalls>, 'getProductsDetails'> &
  Pick<ReturnType<typeof catalogCalls>, 'addColorVariations'> &
  Pick<ReturnType<typeof mediaCalls>, 'getMediaInfo'>
type Added = { id: string; additionDate: string }

const FAVORITES = '/api/3/favorites'
const ENGLISH = '2'
/** Reasons why something can't be added to a collection. */
const REFUSALS = { NK_4801: 'bad-data', NK_4805: 'not-found', NK_701: 'not-found' } as const

/** Calls for the signed-in user's collections of products and pictures, and for shared ones. */
export function collectionCalls(client: ApiClient, { getProductsDetails, addColorVariations, getMediaInfo }: Calls) {
  /** Adds the details of products and pictures. Products that are no longer in the catalog are left out. */
  async function complete(
    method: string,
    collections: readonly Collection[],
  ): Promise<Answer<{ favorites: FavoritesListRecord[] }>> {
    try {
      const ids = new Set(collections.flatMap(({ products }) => products.map(({ id }) => id)))
      const details = await getProductsDetails([...ids], ENGLISH)
      // Without all details, an incomplete list would replace the one on the device.
      if (details.kind !== 'ok') return details
      const known = await addColorVariations(details.products, currentLanguageID())
      const products = new Map(known.map(product => [product.productID, product]))
      const favorites: FavoritesListRecord[] = []
      // One after the other, as each picture needs a request.
      for (const collection of collections)
        favorites.push(
          convertFavorite(collection, products, await Promise.all((collection.images ?? []).map(informed))),
        )
      return { kind: 'ok', favorites }
    } catch (error) {
      reportApiError(method, error)
      return { kind: 'bad-data' }
    }
  }
  async function informed(image: CollectionImage): Promise<FavoriteMediaRecord> {
    const answer = await getMediaInfo(image.id)
    return answer.kind === 'ok'
      ? convertImage(image, answer.mediaInformation.name, answer.mediaInformation.user.username)
      : convertImage(image)
  }

  return {
    async fetchFavorites(
      productlist = false,
      imagelist = false,
    ): Promise<Answer<{ count: number; favoritesList: FavoritesListRecord[] }>> {
      const response = await client.platformClient.get<Collection[]>(`${FAVORITES}/user`, { productlist, imagelist })
      const answer = await answerOf('fetchFavorites', response, collections => ({ collections }))
      if (answer.kind !== 'ok') return answer
      const completed = await complete('fetchFavorites', answer.collections)
      return completed.kind === 'ok'
        ? { kind: 'ok', count: completed.favorites.length, favoritesList: completed.favorites }
        : completed
    },

    /** Loads a collection of any user. */
    async fetchCollectionById(
      collectionId: string,
      productlist = true,
      imagelist = true,
    ): Promise<Answer<{ favorite: FavoritesListRecord }>> {
      const response = await client.platformClient.get<Collection>(address`/api/3/favorites/${collectionId}`, {
        productlist,
        imagelist,
      })
      const answer = await answerOf('fetchCollectionById', response, collection => ({ collection }))
      if (answer.kind !== 'ok') return answer
      const completed = await complete('fetchCollectionById', [answer.collection])
      return completed.kind === 'ok' ? { kind: 'ok', favorite: completed.favorites[0] } : completed
    },

    createFavoriteList: async (name: string): Promise<Answer<{ favorite: FavoritesListRecord }>> =>
      answerOf('createFavoriteList', await client.platformClient.post<Collection>(FAVORITES, { name }), collection => ({
        favorite: convertFavorite({ ...collection, products: [] }, new Map(), []),
      })),
    changeFavoriteName: async (collectionId: string, name: string): Promise<Answer> =>
      doneOf(await client.platformClient.put(address`/api/3/favorites/${collectionId}`, { name })),
    deleteFavoritesListById: async (collectionId: string): Promise<Answer> =>
      doneOf(await client.platformClient.delete(address`/api/3/favorites/${collectionId}`)),

    /**
     * "bad-data" means that there is no such collection, "not-found" that there is no such product. If only the
     * product's details can't be loaded, it was still added.
     */
    async setFavoriteProduct(
      collectionId: string,
      productId: string,
    ): Promise<Answer<{ favoriteProduct: ProductRecord | null }>> {
      const response = await client.platformClient.post<Added>(
        address`/api/3/favorites/${collectionId}/products/${productId}`,
        {},
      )
      if (!response.ok) return refusalOf('setFavoriteProduct', response)
      const details = await getProductsDetails([productId], ENGLISH)
      const product = details.kind === 'ok' ? details.products[0] : undefined
      const additionDate = response.data?.additionDate
      return { kind: 'ok', favoriteProduct: product && additionDate ? { ...product, additionDate } : null }
    },
    /** "bad-data" means that there is no such collection, "not-found" that there is no such picture. */
    async setFavoriteMedia(
      collectionId: string,
      mediaId: string,
    ): Promise<Answer<{ favoriteMedia: FavoriteMediaRecord }>> {
      const response = await client.platformClient.post<CollectionImage>(
        address`/api/3/favorites/${collectionId}/images/${mediaId}`,
        {},
      )
      if (!response.ok) return refusalOf('setFavoriteMedia', response)
      return answerOf('setFavoriteMedia', response, async image => ({ favoriteMedia: await informed(image) }))
    },

    deleteFavoriteProduct: async (collectionId: string, productId: string): Promise<Answer> =>
      doneOf(await client.platformClient.delete(address`/api/3/favorites/${collectionId}/products/${productId}`)),
    deleteFavoriteMedia: async (collectionId: string, mediaId: string): Promise<Answer> =>
      doneOf(await client.platformClient.delete(address`/api/3/favorites/${collectionId}/images/${mediaId}`)),
  }
}

const convertFavorite = (
  { id, creationDate, updateDate, name, products }: Collection,
  known: ReadonlyMap<string, ProductRecord>,
  images: FavoriteMediaRecord[],
): FavoritesListRecord => ({
  id: String(id),
  creationDate,
  updateDate,
  name,
  products: products.flatMap(({ id: productID, additionDate }) => {
    const product = known.get(productID)
    return product ? [{ ...product, additionDate }] : []
  }),
  images,
})

const convertImage = (
  { id, additionDate, path, projectId, projectUUID }: CollectionImage,
  mediaName: string | null = null,
  username: string | null = null,
): FavoriteMediaRecord => ({ id: String(id), additionDate, path, projectId, projectUUID, mediaName, username })

/** Only the answer is reported, as the request includes the user's token. */
function refusalOf(method: string, response: ApiResponse<unknown, unknown>): GeneralApiProblem | BadData {
  const { status, problem } = response
  const data = response.data as { error?: { id?: string } } | null | undefined
  const reason = data?.error?.id ?? ''
  if (reason in REFUSALS) return { kind: REFUSALS[reason as keyof typeof REFUSALS] }
  Logger.captureException(`api.${method}`, new Error(JSON.stringify({ status, problem, data })))
  return getGeneralApiProblem(response) ?? { kind: 'bad-data' }
}
