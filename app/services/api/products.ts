/*
 * Asks the platform and the web service for products, and changes or deletes those of users. Each
 * call sends its request through the client it was given, then hands the response to answerOf or
 * doneOf, so a failed request comes back as a kind which the caller has to check before reading
 * any data. Bodies with products are converted to catalog records on the way, except for
 * publication materials, which are passed on as they come. Long lists of ids are split over
 * several requests and joined again.
 */
import type { ApiClient } from './ApiClient'
import { address } from './address'
import { WEB_SERVICE_URL } from './config'
import { type Answer, answerOf, doneOf, reportApiError } from './problem'
import { convertProduct, convertUserProductFromAjax, convertUserProductFromWS } from './productRecords'
import type { Product, UserProduct, WebUserProduct } from './types'
import type { ProductRecord } from '../catalog/product'

export type Products = Answer<{ products: ProductRecord[] }>
/**
 * Only the id is required. A field that is left out becomes undefined in the request, and JSON has
 * no place for undefined, so the server never sees it.
 */
type EditedProduct = Pick<ProductRecord, 'productID'> &
  Partial<Pick<ProductRecord, 'categoryID' | 'isAvailable'> & Pick<ProductRecord['definition'], 'translations'>>

/** With more ids the address would be too long for the servers, and reading the answer would take too long. */
const IDS_PER_REQUEST = 300
/**
 * Stands in when no categories are given. An empty list is not replaced, as `??` looks for null
 * and undefined only.
 */
const FURNITURE_AND_MATERIALS = [1, 3]

/** Calls for products by their ids, and for users' products. `languageCode` is a language id as text, or a tag. */
export const productCalls = (client: ApiClient) => ({
  // Products may be fewer than the ids: unusable ids are dropped before asking, and records that
  // can't be converted are dropped afterwards. Nor do they follow the order of `ids` within a
  // group, since they are read from an object by its keys. Callers should match them by their own
  // ids.
  async getProductsDetails(ids: readonly string[], languageCode: string, userProducts = false): Promise<Products> {
    // A project may hold ids that are too long for an address, or have half of a character, which none can hold.
    const askable = ids.filter(id => /^\P{Surrogate}{1,40}$/u.test(id))
    // 650 usable ids make three groups, of 300, 300 and 50. Without any there is no group and no
    // request, and the answer is "ok" with an empty list.
    const groups = Array.from({ length: Math.ceil(askable.length / IDS_PER_REQUEST) }, (_, i) =>
      askable.slice(i * IDS_PER_REQUEST, (i + 1) * IDS_PER_REQUEST),
    )
    // The groups are asked at the same time. Promise.all keeps their order, whichever is answered
    // first.
    const answers = await Promise.all(
      groups.map(async (group): Promise<Products> => {
        // Users' products have another address and another shape, so the converter has to change
        // together with the address.
        if (userProducts) {
          const response = await client.platformClient.get<Record<string, UserProduct>>('/api/3/userProducts/', {
            ids: group,
            languageCode,
          })
          return answerOf('getProductsDetails', response, body => ({
            products: readEach(body, convertUserProductFromWS),
          }))
        }
        const response = await client.platformClient.get<Record<string, Product>>('/3/products/', {
          ids: group,
          languageCode,
        })
        return answerOf('getProductsDetails', response, body => ({ products: readEach(body, convertProduct) }))
      }),
    )
    const products: ProductRecord[] = []
    for (const answer of answers) {
      // One failed group fails the whole call, with the kind of the first one in order. A partial
      // list would look like a project whose other products are gone.
      if (answer.kind !== 'ok') return answer
      products.push(...answer.products)
    }
    return { kind: 'ok', products }
  },

  /** The signed-in user's own products, latest change first. Pages count from 0. */
  async getUserProducts(
    categoryIds: readonly number[] | undefined,
    pageNumber: number,
    pageSize: number,
  ): Promise<Answer<{ userProducts: ProductRecord[]; count: number }>> {
    // Written by hand into the address without escaping, which works because the values are
    // numbers and fixed words. Several categories are joined by commas, as in 1,3.
    const query = [
      `page[number]=${pageNumber}`,
      `page[size]=${pageSize}`,
      'sort=-date_update',
      'filter[isDeleted][$eq]=false',
      `filter[categoryID][$eq]=${(categoryIds ?? FURNITURE_AND_MATERIALS).join(',')}`,
    ]
    const response = await client.platformClient.get<{ userProducts: Record<string, UserProduct>; count: number }>(
      `/api/3/userProducts/_filter?${query.join('&')}`,
    )
    // Here the records are converted together: one that throws turns the whole page into
    // "bad-data", unlike in getProductsDetails.
    return answerOf('getUserProducts', response, ({ userProducts, count }) => ({
      userProducts: Object.values(userProducts).map(convertUserProductFromWS),
      count,
    }))
  },

  async getUserProductsRelated(
    productId: string,
    typeFilter: number | string,
    configurator: string | undefined,
    offset: number,
  ): Promise<Answer<{ userProducts: ProductRecord[]; count: number }>> {
    // An undefined or empty configurator spreads nothing, so the parameter is missing from the
    // request instead of being sent empty.
    const response = await client.platformClient.get<{ related: Record<string, WebUserProduct>; count: number }>(
      WEB_SERVICE_URL + address`/ajax/user-product/related/${productId}`,
      { offset, typeFilter, ...(configurator && { configurator }) },
    )
    return answerOf('getUserProductsRelated', response, ({ related, count }) => ({
      userProducts: Object.values(related).map(convertUserProductFromAjax),
      count,
    }))
  },

  /** One product with its maker. */
  async getUserProductsDetails(
    productId: string,
  ): Promise<
    Answer<{ products: (ProductRecord & { userID?: string; displayName?: string; avatarURL?: string | null })[] }>
  > {
    const response = await client.platformClient.get<WebUserProduct>(
      WEB_SERVICE_URL + address`/ajax/user-product/${productId}`,
    )
    // A list with one record, whose maker may be missing. The `&&` then keeps `userID` undefined;
    // String alone would make it the text 'undefined'.
    return answerOf('getUserProductsDetails', response, product => ({
      products: [
        {
          ...convertUserProductFromAjax(product),
          userID: product.user && String(product.user.id),
          displayName: product.user?.profileName,
          avatarURL: product.user?.avatar,
        },
      ],
    }))
  },

  /** What isn't given stays as the server has it. */
  updateUserProduct: async ({ productID, categoryID, isAvailable, translations }: EditedProduct): Promise<Answer> =>
    doneOf(
      await client.platformClient.put(address`/api/3/userProducts/${productID}`, {
        classification: categoryID === undefined ? undefined : { categoryTagID: categoryID },
        definition: translations && {
          defaultLanguage: translations.at(0)?.languageCode,
          commercialInfos: translations.map(({ name, commercialDescription, languageCode }) => ({
            name,
            commercialDescription,
            language: languageCode,
          })),
        },
        availability: isAvailable,
      }),
    ),
  // The body of the answer isn't read; what counts is whether the response has a problem.
  deleteUserProduct: async (productId: string): Promise<Answer> =>
    doneOf(await client.platformClient.delete(address`/api/3/userProducts/${productId}`)),

  /** Materials of the generic brand, for a parameter in the planner. */
  fetchPublicationMaterials: async (
    tagIds: readonly (number | string)[],
    publicationMaterialIDs: readonly string[],
    from = 0,
  ): Promise<Answer<{ publicationMaterials: Product[] }>> =>
    answerOf(
      'fetchPublicationMaterials',
      await client.platformClient.get<Product[]>('/3/publication_materials/', {
        tagIDs: tagIds.map(String),
        publicationMaterialIDs,
        brandID: 15,
        from,
      }),
      publicationMaterials => ({ publicationMaterials }),
    ),
})

/** Reads the records one by one, so that a broken one doesn't cost a project all of its products. */
const readEach = <Wire>(products: Record<string, Wire>, convert: (product: Wire) => ProductRecord): ProductRecord[] =>
  Object.values(products).flatMap(product => {
    // The try is around a single record. If one of three has no prices, it becomes an empty list,
    // flatMap drops it, and the other two are still returned with the kind "ok".
    try {
      return [convert(product)]
    } catch (error) {
      reportApiError('getProductsDetails', error)
      return []
    }
  })
