import type { ApiResponse } from 'apisauce'

import { currentLanguageID } from '@/i18n/language'

import type { ApiClient } from './ApiClient'
import { address } from './address'
import { APP_CONFIG_STORAGE_URL, WEB_SERVICE_URL } from './config'
import { type BuildFamily, type CatalogFamily, convertBuildCategory, convertFamily } from './familyRecords'
import { type Answer, answerOf, reportApiError } from './problem'
import { convertProduct } from './productRecords'
import type { productCalls } from './products'
import type { Bucket, FamilyFile, Product, Tag } from './types'
import type { ProductRecord } from '../catalog/product'
import { getBestTranslation, getThumbnailPrefix, isInFamily } from '../catalog/productTexts'
import { allBrandsProductsCount, familyVariationProductsSlice, type SearchBody } from '../catalog/searchBodies'
import {
  buildColorValues,
  COLOR_PARAM_ID,
  type FamilyVariations,
  getColorSiblingKey,
  getMaterialMediumThumbnail,
  getMaterialThumbnail,
  groupColorSiblings,
  type ValueInfo,
} from '../catalog/variations'

export interface Brand {
  id: string
  name: string
  termCategories: string
  categories: never[]
  nbHits?: number
}
type SearchAnswer = { results?: Product[]; aggregations: { nbHits?: number } & Record<string, Bucket[]> }
type Suggestions = { categories: string[]; brands: string[] }

const FAMILIES_PER_SEARCH = 5

/** The catalog: brands, searches, families and tags. */
export function catalogCalls(
  client: ApiClient,
  { getProductsDetails }: Pick<ReturnType<typeof productCalls>, 'getProductsDetails'>,
) {
  const search = (body: SearchBody, languageID: number | string, ofUsers = false): Promise<ApiResponse<SearchAnswer>> =>
    client.platformClient.post(
      `/3/search?languageID=${languageID}&expand[]=true&expand[]=parameterTranslations${ofUsers ? '&typeProductOwner[]=user' : ''}`,
      body,
    )
  const tags = (...types: Tag['type'][]): Promise<ApiResponse<Tag[]>> =>
    client.platformClient.get(
      `/api/3/tags?languageID=${currentLanguageID()}${types.map(type => `&types[]=${type}`).join('')}`,
    )

  /**
   * Adds the colours of their families to products. If that fails, the products stay without them, so that the page
   * still shows.
   */
  async function addColorVariations(products: ProductRecord[], languageID: number | string): Promise<ProductRecord[]> {
    try {
      const families = [...new Set(products.flatMap(({ familyID }) => familyID || []))]
      const groups = Array.from({ length: Math.ceil(families.length / FAMILIES_PER_SEARCH) }, (_, i) =>
        families.slice(i * FAMILIES_PER_SEARCH, (i + 1) * FAMILIES_PER_SEARCH),
      )
      const found = await Promise.all(
        groups.map(async group => resultsOf(await search(familyVariationProductsSlice(group), languageID))),
      )
      if (found.some(results => !results)) return products
      const siblings = found.flatMap(results => results ?? [])
      const colors = await getProductsDetails(
        [...new Set(siblings.flatMap(({ colorIDs }) => colorIDs))],
        String(languageID),
      )
      if (colors.kind !== 'ok' || !colors.products.length) return products

      const colorsById = new Map(colors.products.map(color => [color.productID, color]))
      const bySibling = groupColorSiblings(siblings)
      return products.map(product => {
        if (!isInFamily(product)) return product
        const colorVariations = buildColorValues(
          colorsById,
          bySibling.get(getColorSiblingKey(product)) ?? [],
          product.colorIDs[0],
        )
        return colorVariations.length > 1 ? { ...product, colorVariations } : product
      })
    } catch (error) {
      reportApiError('addColorVariations', error)
      return products
    }
  }

  return {
    addColorVariations,

    // ---- Brands ----

    async requestOneBrand(
      brandID: string | number | undefined,
    ): Promise<Answer<{ brand: { id: string; name: string } }>> {
      if (!brandID) return { kind: 'bad-data' }
      const response = await client.platformClient.get<{ brandID: number; brandName: string }>(
        address`/3/brands/${brandID}`,
      )
      return answerOf('requestOneBrand', response, brand => ({
        brand: { ...brand, id: String(brand.brandID), name: brand.brandName },
      }))
    },

    /** The brands of a catalog region with their numbers of products. `offerID` 7 means partners only. */
    async requestAllBrands(distributionID: string, offerID?: string): Promise<Answer<{ brands: Brand[] }>> {
      const listed = await answerOf(
        'requestAllBrands',
        await client.platformClient.get<{ id: number; name: string }[]>(
          address`/3/applicationdistributions/${distributionID}/brands/`,
          offerID ? { offerIds: [offerID] } : {},
        ),
        body => ({
          brands: (body ?? []).map(({ id, name }): Brand => ({
            id: String(id),
            name,
            termCategories: 'closed_tags.Type.raw',
            categories: [],
          })),
        }),
      )
      if (listed.kind !== 'ok' || !listed.brands.length) return listed
      const response = await search(
        allBrandsProductsCount(
          listed.brands.map(({ name }) => name),
          distributionID,
        ),
        currentLanguageID(),
      )
      return answerOf('requestAllBrands', response, ({ aggregations }) => {
        // Counts can include brands that aren't listed: these are skipped.
        for (const { key, count } of aggregations.brands ?? []) {
          const brand = listed.brands.find(({ name }) => name === key)
          if (brand) brand.nbHits = count
        }
        return { brands: listed.brands }
      })
    },

    requestAllBrandsThumbnail: async () =>
      answerOf(
        'requestAllBrandsThumbnail',
        await client.platformClient.get<BrandPicture[]>('/api/3/brands/'),
        body => ({ brands: Array.isArray(body) ? body : [] }),
      ),

    /** The offers of a brand, and the countries where it sells. */
    getBrandOffers: async (slug: string, offers: readonly string[]) =>
      answerOf(
        'getBrandOffers',
        await client.platformClient.get<{ legal?: { offers?: Record<string, boolean> }; geoCodes: string[] | null }>(
          address`/3/brands/_slug/${slug}`,
          { offers },
        ),
        ({ legal, geoCodes }) => ({ offers: legal?.offers, geos: geoCodes }),
      ),

    getBrandsUtmParams: async (medium: string) =>
      answerOf(
        'getBrandsUtmParams',
        await client.platformClient.get<{ id: number; utmParams: Record<string, string> }[]>(
          `${WEB_SERVICE_URL}/ajax/brand/utm`,
          { medium },
        ),
        body => ({ brandsUtm: body || [] }),
      ),

    // ---- Searches ----

    async autoCompleteSuggestions(
      prefix: string,
      app_dist_category: string,
    ): Promise<Answer<{ autoCompleteSuggestions: Suggestions }>> {
      const languageID = currentLanguageID()
      const response = await search(
        {
          languageID,
          suggest: {
            brand_suggestion: {
              prefix,
              completion: { field: 'brand_name_autocompletion', contexts: { app_dist_category } },
            },
            tag_suggestion: { prefix, completion: { field: `closed_tags_autocompletion.${languageID}` } },
          },
        },
        languageID,
      )
      return answerOf(
        'autoCompleteSuggestions',
        response as unknown as ApiResponse<{ category_suggestion: string[]; brand_suggestion: string[] }>,
        body => ({
          // The answer names the tags differently from the request.
          autoCompleteSuggestions:
            typeof body === 'object' && body
              ? { categories: body.category_suggestion, brands: body.brand_suggestion }
              : { categories: [], brands: [] },
        }),
      )
    },

    getCountNbHits: async (body: SearchBody, languageID: number | string) =>
      answerOf('getCountNbHits', await search(body, languageID), ({ aggregations }) => ({
        nbHits: aggregations.nbHits,
      })),
    getCountNbHitsAndFilters: async (body: SearchBody, languageID: number | string, ofUsers = false) =>
      answerOf('getCountNbHitsAndFilters', await search(body, languageID, ofUsers), ({ aggregations }) => ({
        aggregations,
      })),
    getCountNbHitsAndTags: async (body: SearchBody, languageID: number | string) =>
      answerOf('getCountNbHitsAndTags', await search(body, languageID), ({ aggregations }) => ({
        nbHits: aggregations.nbHits,
        tagsRoom: aggregations.closed_tags_room,
        tagsTypes: aggregations.closed_tags_type,
      })),

    /** One page of products and how many there are in all. */
    getProductSlice: async (
      body: SearchBody,
      languageID: number | string,
      ofUsers = false,
    ): Promise<Answer<{ products: ProductRecord[]; nbHits?: number }>> =>
      answerOf(
        'getProductSlice',
        await search(body, languageID, ofUsers),
        async ({ results, aggregations: { nbHits } }) => {
          const products = (Array.isArray(results) ? results : []).map(convertProduct)
          return {
            products: ofUsers ? products : await addColorVariations(products, languageID),
            nbHits: totalOf(body, products.length, nbHits),
          }
        },
      ),

    // ---- Families ----

    async requestFamilies(
      name: 'furniture' | 'building' | 'decoration' | (string & {}),
    ): Promise<Answer<{ families: (CatalogFamily | BuildFamily)[] }>> {
      // Sent without the platform's token, as this is a file storage.
      const response = await client.webServiceClient.get<FamilyFile>(
        `${APP_CONFIG_STORAGE_URL}${address`/data/appConfig/40/prod/${name}`}.json`,
      )
      return answerOf('requestFamilies', response, ({ families }): { families: (CatalogFamily | BuildFamily)[] } => {
        if (name !== 'building' && name !== 'decoration') return { families: families.map(convertFamily) }
        const built = families.map(({ familyName, picto, categories }): BuildFamily => ({
          name: familyName,
          picto,
          categories: categories.map(convertBuildCategory),
        }))
        return { families: name === 'decoration' ? regrouped(built) : built }
      })
    },

    /** The parameters by which the products of a product's family differ; null if there is nothing to choose. */
    async getFamilyVariations(productID: string, languageID: number | string): Promise<FamilyVariations | null> {
      try {
        const language = String(languageID)
        const asked = await getProductsDetails([productID], language)
        const familyID = asked.kind === 'ok' ? asked.products[0]?.familyID : null
        const siblings = familyID
          ? resultsOf(await search(familyVariationProductsSlice([familyID]), languageID))
          : undefined
        if (!siblings?.some(sibling => sibling.productID === productID)) return null
        return await variationsOf(siblings, async ids => {
          const answer = await getProductsDetails(ids, language)
          return new Map(answer.kind === 'ok' ? answer.products.map(product => [product.productID, product]) : [])
        })
      } catch (error) {
        reportApiError('getFamilyVariations', error)
        return null
      }
    },

    // ---- Tags ----

    getClosedTags: async () =>
      answerOf('getClosedTags', await tags('Type'), all => ({
        closedTags: all.filter(({ typeProductID }) => typeProductID === 1).map(({ id, name }) => ({ id, name })),
      })),
    getMaterialAndColorClosedTags: async () =>
      answerOf('getMaterialAndColorClosedTags', await tags('Material', 'Color'), closedTags => ({ closedTags })),
    getAllClosedTags: async () =>
      answerOf('getAllClosedTags', await tags('Type', 'Color', 'Material'), all => {
        const only = (type: Tag['type']) => all.filter(tag => tag.type === type)
        return { types: only('Type'), colors: only('Color'), materials: only('Material') }
      }),
  }
}
interface BrandPicture {
  brandID: number
  thumbnailCatalogPushResource?: { baseURL: string; metadata: { lods: { key: string }[] } }
}

const resultsOf = ({ ok, data }: ApiResponse<SearchAnswer>): ProductRecord[] | undefined =>
  ok && Array.isArray(data?.results) ? data.results.map(convertProduct) : undefined

/**
 * The total number of results. The search counts before it combines families into one hit each, so a short page shows
 * where the list really ends.
 */
function totalOf({ from = 0, size }: SearchBody, received: number, nbHits: number | undefined): number | undefined {
  const end = Number(from) + received
  return typeof size === 'number' && received < size && (nbHits === undefined || nbHits > end) ? end : nbHits
}

/** Groups accessories by their place: inside, outside, and all others. What remains are materials. */
function regrouped(families: BuildFamily[]): BuildFamily[] {
  const accessories = families.find(({ name }) => name === 'decoration_accessories')
  if (!accessories) throw new Error('The decoration has no accessories')
  const [inside, outside] = [
    ['lighting', 'home_decor'],
    ['plants_flowers', 'trees'],
  ]
  const group = (name: string, categories: BuildFamily['categories']): BuildFamily => ({
    name,
    picto: `decoration${name}`,
    type: 'furniture',
    categories,
  })
  const { categories } = accessories
  return [
    ...families
      .filter(family => family !== accessories)
      .map((family): BuildFamily => ({ ...family, type: 'material' })),
    group('interior', categories.filter(({ name }) => inside.includes(name)).reverse()),
    group(
      'exterior',
      categories.filter(({ name }) => outside.includes(name)),
    ),
    group(
      'other',
      categories.filter(({ name }) => ![...inside, ...outside].includes(name)),
    ),
  ]
}

async function variationsOf(
  siblings: ProductRecord[],
  detailsOf: (ids: string[]) => Promise<Map<string, ProductRecord>>,
): Promise<FamilyVariations | null> {
  const keys = new Map<string, Set<string>>()
  for (const { parameterIDs = {} } of siblings) {
    for (const [id, values] of Object.entries(parameterIDs))
      keys.set(id, (keys.get(id) ?? new Set()).add(values.join(',')))
  }
  const paramIDs = [...keys]
    .filter(([, values]) => values.size > 1)
    .map(([id]) => id)
    .sort((a, b) => Number(b === COLOR_PARAM_ID) - Number(a === COLOR_PARAM_ID) || a.localeCompare(b))
  if (!paramIDs.length) return null

  const details = await detailsOf([
    ...new Set(siblings.flatMap(({ parameterIDs = {} }) => paramIDs.flatMap(id => parameterIDs[id]?.[0] ?? []))),
  ])
  const valueInfos: Record<string, Record<string, ValueInfo>> = {}
  const products = siblings.map(({ productID, nk3UUID, parameterIDs = {}, definition, presentation }) => {
    const values: Record<string, string> = {}
    for (const id of paramIDs) {
      const ids = parameterIDs[id]
      if (!ids) continue
      const value = (values[id] = ids.join(','))
      const infos = (valueInfos[id] ??= {})
      infos[value] ??= infoOf(value, details.get(ids[0] ?? ''))
    }
    return {
      productID,
      values,
      name: getBestTranslation(definition.translations)?.name,
      image: presentation.thumbnail?.largeResolutionURL || `${getThumbnailPrefix(nk3UUID ?? '', false)}512.jpg`,
      brand: { id: definition.brandID, name: definition.brandName },
    }
  })
  return { paramIDs, products, valueInfos }
}

const infoOf = (id: string, product?: ProductRecord): ValueInfo => ({
  id,
  name: (product && getBestTranslation(product.definition.translations)?.name) ?? null,
  smallThumbnail: product ? getMaterialThumbnail(product) : null,
  mediumThumbnail: product ? getMaterialMediumThumbnail(product) : null,
})
