/*
 * Turns the product shapes of the servers into the one record that the catalog works with. Catalog
 * products go straight into the common conversion. Users' products come in two shapes, from the
 * platform and from the web service; both are first reduced to the same small set of fields, then
 * dressed up as a catalog product and sent through that same conversion. So a rule about defaults
 * or number formats has to be changed in one place only. The functions keep no state, and a record
 * that lacks a required part makes them throw, which callers have to catch.
 */
import type { Availability, Configurator, Info, Price, Product, UserProduct, WebUserProduct } from './types'
import type { ProductRecord, ProductText, Thumbnail } from '../catalog/product'
import { COLOR_PARAM_ID, getNonColorVariationKey } from '../catalog/variations'

/** The fields of a product that all servers have in common. */
type WireProduct = Omit<Product, 'definition' | 'presentation' | 'categoryID' | 'classification'> & {
  /**
   * A product without a category gets 0 in its record.
   */
  categoryID?: number
  classification: ProductRecord['classification']
  definition: Omit<Product['definition'], 'id' | 'translations' | 'brandID'> & {
    id?: string
    brandID?: number | string
    /**
     * Either a list or an object of texts; Object.values reads both alike, and the keys of the
     * object are dropped.
     */
    translations: ProductText[] | Record<string, ProductText>
  }
  presentation: { thumbnail?: Thumbnail; model3D?: { mediumQualityStatusID: unknown } }
}

/**
 * Copies field by field, so that whatever else a server sends stays out of the record. A missing
 * `prices`, `presentation` or `definition.translations` throws, while a missing thumbnail becomes
 * three empty addresses.
 */
export function convertProduct(product: WireProduct): ProductRecord {
  const {
    definition,
    presentation: { thumbnail, model3D },
  } = product
  const parameters = Object.entries(product.parameters?.definition ?? {})
  // Keeps the parameters that offer a choice, with their ids as text: ids [12, 40] become ['12',
  // '40']. Parameters with an empty or missing list are left out, so looking one up gives
  // undefined, and `colorIDs` falls back to an empty list.
  const parameterIDs = Object.fromEntries(
    parameters.flatMap(([id, { ids }]) => (ids?.length ? [[id, ids.map(String)]] : [])),
  )
  return {
    nk3UUID: product.nk3UUID,
    categoryID: product.categoryID ?? 0,
    definition: {
      brandID: typeof definition.brandID === 'string' ? parseInt(definition.brandID, 10) : definition.brandID,
      brandName: definition.brandName,
      brandSlug: definition.brandSlug,
      id: definition.id ?? '0',
      prices: definition.prices?.map(priceOf),
      translations: Object.values(definition.translations).map(
        ({ commercialDescription, productSheetUrl, languageCode, name }) => ({
          commercialDescription,
          productSheetUrl,
          languageCode,
          name,
        }),
      ),
      typeID: definition.typeID,
    },
    isDeleted: product.isDeleted,
    isAvailable: product.availability ?? 1,
    configuratorName: product.configuration?.configuratorID,
    isGenericProduct: product.isGenericProduct,
    presentation: {
      thumbnail: thumbnail
        ? {
            largeResolutionURL: thumbnail.largeResolutionURL,
            mediumResolutionURL: thumbnail.mediumResolutionURL,
            smallResolutionURL: thumbnail.smallResolutionURL,
          }
        : { largeResolutionURL: '', mediumResolutionURL: '', smallResolutionURL: '' },
      processingStatus: statusOf(model3D?.mediumQualityStatusID),
    },
    prices: product.prices.map(priceOf),
    productID: product.productID,
    parameters: parameters.flatMap(([id, { typeID, defaultValue, editable }]) =>
      dimensions.has(id) && defaultValue !== null && defaultValue !== undefined
        ? [{ id, typeID, defaultValue: Math.round(defaultValue), editable: editable || 'R' }]
        : [],
    ),
    classification: product.classification,
    familyID: product.familyID ? String(product.familyID) : null,
    colorIDs: parameterIDs[COLOR_PARAM_ID] ?? [],
    variationKey: getNonColorVariationKey(parameterIDs),
    parameterIDs,
    editableParamsCount: parameters.filter(([, { editable }]) => editable === 'RW').length,
  }
}

/**
 * Just these parameters get into the record's `parameters`, and only with a default value, which
 * is rounded: 59.6 becomes 60. A default of 0 is kept, as the test is for null and undefined.
 * `editableParamsCount` ignores this set and counts all parameters that are "RW".
 */
const dimensions = new Set(['height', 'width', 'depth'])
const priceOf = ({ currency, price }: Price): Price => ({ currency, price })
/**
 * The status arrives as a number or as text: '3' gives 3. Text that isn't a number, and a model
 * that is missing, give 0.
 */
const statusOf = (status: unknown): number =>
  typeof status === 'number' ? status : typeof status === 'string' ? parseInt(status, 10) || 0 : 0

/** Converts a user's product from the platform. */
export const convertUserProductFromWS = ({
  id,
  nk3UUID,
  isDeleted,
  availability,
  colorTagIds,
  materialTagIds,
  classification,
  configuration,
  definition,
  presentation_status: presentation,
}: UserProduct): ProductRecord =>
  madeByUser({
    id,
    definitionId: id,
    nk3UUID,
    isDeleted,
    availability,
    configuratorID: configuration.configuratorID,
    categoryID: definition.categoryID,
    typeID: classification.categoryTagID,
    texts: definition.commercialInfos,
    picture: presentation.thumbnail.largeResolutionUrl,
    model3D: presentation.model3D,
    colorTagIDs: colorTagIds,
    materialTagIDs: materialTagIds,
  })

/** Converts a user's product from the web service. */
export const convertUserProductFromAjax = ({
  id,
  uuid,
  availability,
  categoryTagId,
  configuratorId,
  mediaUrl,
  status,
  colorTagIds,
  materialTagIds,
  translations,
}: WebUserProduct): ProductRecord =>
  madeByUser({
    id,
    nk3UUID: uuid,
    isDeleted: false,
    availability,
    configuratorID: configuratorId,
    categoryID: categoryTagId,
    typeID: categoryTagId,
    texts: translations,
    picture: mediaUrl,
    model3D: { mediumQualityStatusID: status },
    colorTagIDs: colorTagIds,
    materialTagIDs: materialTagIds,
  })

/**
 * What both sources of users' products can supply. Each converter maps its own names to these, and
 * madeByUser fills in the rest.
 */
interface MadeByUser {
  id: string
  /**
   * The platform's converter repeats the product's id here. The web service's converter leaves it
   * out, and the record's definition then has the id '0'.
   */
  definitionId?: string
  nk3UUID: string
  isDeleted: boolean
  availability: Availability
  configuratorID: Configurator
  categoryID: number
  /**
   * The platform has a category and a type apart from each other; the web service has one tag,
   * which is used for both.
   */
  typeID: number
  texts: Info[]
  /**
   * A single address, used for the large, medium and small thumbnail alike.
   */
  picture: string
  model3D: { mediumQualityStatusID: unknown }
  /**
   * These end up in `classification`. The record's `colorIDs` come from parameters, which users'
   * products don't pass on, so they stay empty here.
   */
  colorTagIDs: number[]
  materialTagIDs: number[]
}

/** Users' products have no price, no size of their own and no family. */
const madeByUser = ({
  id,
  definitionId,
  nk3UUID,
  isDeleted,
  availability,
  configuratorID,
  categoryID,
  typeID,
  texts,
  picture,
  model3D,
  colorTagIDs,
  materialTagIDs,
}: MadeByUser): ProductRecord =>
  convertProduct({
    productID: id,
    nk3UUID,
    categoryID,
    isDeleted,
    availability,
    isGenericProduct: false,
    prices: [],
    configuration: { configuratorID },
    classification: { colorTagIDs, materialTagIDs },
    definition: {
      id: definitionId,
      typeID,
      translations: texts.map(({ name, commercialDescription, language }) => ({
        name,
        commercialDescription,
        productSheetUrl: null,
        languageCode: language,
      })),
    },
    presentation: {
      thumbnail: { largeResolutionURL: picture, mediumResolutionURL: picture, smallResolutionURL: picture },
      model3D,
    },
  })
