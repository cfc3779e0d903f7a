/*
 * Turns the products of the catalog and those of users into one form of document, which the
 * clauses of a search are matched against. `catalogDocument` and `userDocument` each gather a
 * product's tags, let `tagFields` derive the searchable fields from them, and add texts, dates and
 * states. `knownFields` holds the names that a clause may use, so a new field has to be added
 * there as well. The word index in `clauses.ts` remembers words by list object, so a list must not
 * change once it is in a document.
 */
import { brands } from '../../data/brands'
import type { CatalogProduct } from '../../data/catalog'
import { namesOf } from '../../data/tags'
import type { StoredUserProduct } from '../userProducts/userProductRecords'
import { processingOf } from '../userProducts/userProductRecords'

/**
 * Terms compare these as texts, so 3 and "3" are equal; ranges turn them into numbers first.
 */
export type Value = string | number | boolean

/** A product as the index knows it. Every field is a list, as a product may have several of anything. */
export interface IndexDocument {
  id: string
  /**
   * An empty list and a missing one mean the same to the clauses: the product has no such value.
   */
  fields: Readonly<Record<string, readonly Value[]>>
  /**
   * A nested query is matched against one inner document at a time, so an id and its dates must
   * fit the same entry.
   */
  nested: Readonly<Record<string, readonly IndexDocument[]>>
  /** Ids of the product's tags by group; facets name them in the language of the request. */
  tags: Readonly<Record<TagGroup, readonly number[]>>
}
/**
 * These names become parts of field names, such as `closed_tags.Room.raw`, and have to agree with
 * the groups in `knownFields`.
 */
export type TagGroup = 'Type' | 'Room' | 'Color' | 'Material' | 'Style'

const day = 86_400_000
/**
 * Both the path of the nested entries and the prefix of their fields, so a nested query has to use
 * the same text for both.
 */
const entries = 'application_distributions_data.application_distributions'
/** The worldwide catalog has two ids. */
const worldwide = ['lNLsNi', 'eAGzRj']

/**
 * Ages and windows count in days from `now`, which is read once so that all dates of a document
 * agree. An age of 3 means created three days ago; a window of -2 and 5 opened two days ago and
 * closes in five. The dates stay fixed afterwards, while the bounds of a search follow the clock.
 */
export function catalogDocument(
  product: CatalogProduct,
  regions: Record<'EU' | 'US', string>,
  now = Date.now(),
): IndexDocument {
  // The brand's regions stand in only if the product names none; an empty list stays empty and
  // leaves just the two worldwide entries.
  const {
    search: { age, freeTags = [], regions: sold = catalogsOf(product), window },
    classification,
    definition,
    familyID,
    categoryID,
  } = product
  const tags = {
    Type: definition.typeID ? [definition.typeID] : [],
    Room: classification?.roomTagIDs ?? [],
    Color: classification?.colorTagIDs ?? [],
    Material: classification?.materialTagIDs ?? [],
    Style: classification?.styleTagIDs ?? [],
  }
  const brand = definition.brandName ? [definition.brandName] : []
  // A product without a family collapses under its own id, so it is never merged with others,
  // while `id_family` stays empty. Without a window both dates are empty, and no range on them
  // matches.
  return {
    id: product.productID,
    tags,
    fields: {
      ...tagFields(tags),
      external_id: [product.productID],
      is_deleted: [product.isDeleted],
      availability: [product.availability ?? 1],
      type: [categoryID === 1 ? 'furniture' : categoryID === 3 ? 'material' : 'build'],
      brand,
      'brand.raw': brand,
      free_tags: freeTags,
      name_object: definition.translations.map(({ name }) => name),
      // Whoever looks for "kitchen" means cabinets, too, though their descriptions don't say where they stand.
      commercial_descr: [
        ...definition.translations.flatMap(({ commercialDescription }) => commercialDescription ?? []),
        ...tags.Room.flatMap(namesOf),
      ],
      date_creation: [now - age * day],
      date_update: [now - age * day],
      date_start: window ? [now + window[0] * day] : [],
      date_end: window ? [now + window[1] * day] : [],
      family_collapsing_key: [String(familyID ?? product.productID)],
      id_family: familyID ? [String(familyID)] : [],
      ...sizeFields(product),
    },
    nested: {
      [entries]: [...worldwide, ...sold.map(region => regions[region])].map(id => ({
        id,
        nested: {},
        tags: noTags,
        fields: {
          [`${entries}.distribution_id`]: [id],
          [`${entries}.date_start`]: [now - 3650 * day],
          [`${entries}.date_end`]: [now + 3650 * day],
        },
      })),
    },
  }
}

/**
 * A brand that isn't listed, or has no regions of its own, sells in both.
 */
const catalogsOf = ({ definition: { brandID } }: CatalogProduct) =>
  brands.find(({ id }) => id === brandID)?.regions ?? ['EU', 'US']

type Infos = StoredUserProduct['definition']['commercialInfos']
/**
 * Keyed by the list itself, so changed texts need a new list: after a change in place, the search
 * would still find the old ones.
 */
const knownTexts = new WeakMap<Infos, IndexDocument['fields']>()

/** The same lists for the same texts, because the words of each list are read only once. */
function textsOf(infos: Infos) {
  const texts = knownTexts.get(infos) ?? {
    name_object: infos.map(({ name }) => name),
    commercial_descr: infos.flatMap(({ commercialDescription }) => commercialDescription ?? []),
  }
  knownTexts.set(infos, texts)
  return texts
}

/**
 * There is no brand and no nested entry here, so clauses that require a brand or a region never
 * match these products. A date that can't be parsed becomes NaN, which lies in no range.
 */
export function userDocument(product: StoredUserProduct): IndexDocument {
  const {
    configuration: { configuratorID },
    definition: { categoryID, commercialInfos },
    classification: { categoryTagID },
  } = product
  // The empty groups come first, so that Room and Style exist, too, when `tagFields` walks through
  // all groups.
  const tags = { ...noTags, Type: [categoryTagID], Color: product.colorTagIds, Material: product.materialTagIds }
  return {
    id: product.id,
    tags,
    nested: {},
    fields: {
      ...tagFields(tags),
      external_id: [product.id],
      is_deleted: [product.isDeleted],
      availability: [product.availability ?? 1],
      type: [categoryID === 3 ? 'material' : 'furniture'],
      ...textsOf(commercialInfos),
      date_creation: [Date.parse(product.dateCreation)],
      date_update: [Date.parse(product.dateUpdate)],
      family_collapsing_key: [product.id],
      id_configurator: [configuratorID],
      search_score: configuratorID === 'Kestrin' || configuratorID === 'Loomara' ? [1] : [],
      'presentation.model3D.medium_quality_status_id': [processingOf(product)],
    },
  }
}

/**
 * Shared by many documents, so it must be copied, as `userDocument` does, and not filled.
 */
export const noTags: IndexDocument['tags'] = { Type: [], Room: [], Color: [], Material: [], Style: [] }

/** Tag names in every language, since saved searches hold those of the language in which they were made. */
function tagFields(tags: IndexDocument['tags']) {
  const fields: Record<string, Value[]> = { closed_tags_id: Object.values(tags).flat().map(String) }
  for (const [group, ids] of Object.entries(tags)) {
    fields[`closed_tags.${group}`] = ids.flatMap(namesOf)
    // The raw field takes names and ids: a tag 12 called A and B gives "A", "B" and "12", so a
    // filter can use either.
    fields[`closed_tags.${group}.raw`] = [...ids.flatMap(namesOf), ...ids.map(String)]
  }
  return fields
}

/** Sizes are counted in steps of half a metre. */
function sizeFields({ parameters }: CatalogProduct) {
  return Object.fromEntries(
    (['Width', 'Depth', 'Height'] as const).map(name => {
      const size = parameters?.definition[name.toLowerCase()]?.defaultValue
      // Sizes are in millimetres and the steps in centimetres: 1200 gives 2 * 50, thus "100 - 150
      // cm". A size on the edge belongs to the upper step, as 500 gives "50 - 100 cm". A missing
      // size or 0 gives no step at all.
      const step = Math.floor((size ?? 0) / 500) * 50
      return [`closed_tags.${name}.raw`, size ? [`${step} - ${step + 50} cm`] : []]
    }),
  )
}

export const pictureCells = 'frustumData.cells'

/**
 * A clause with a name outside this set throws `UnknownClause`. A name in it needn't be filled:
 * neither function above sets `closed_tags.Composition`, so a clause on it just finds nothing in
 * their documents. The empty endings below stand for the group itself, beside its `.key` and
 * `.weight`.
 */
export const knownFields = new Set([
  'is_deleted',
  'availability',
  'type',
  'brand',
  'brand.raw',
  'closed_tags_id',
  'name_object',
  'commercial_descr',
  'free_tags',
  'date_start',
  'date_end',
  'date_creation',
  'date_update',
  'family_collapsing_key',
  'id_family',
  'id_configurator',
  'search_score',
  'external_id',
  'presentation.model3D.medium_quality_status_id',
  ...['Type', 'Room', 'Color', 'Material', 'Style', 'Height', 'Width', 'Depth', 'Composition'].flatMap(group => [
    `closed_tags.${group}`,
    `closed_tags.${group}.raw`,
  ]),
  ...['distribution_id', 'date_start', 'date_end'].map(field => `${entries}.${field}`),
  entries,
  // The fields that only pictures have.
  ...['id', 'status', 'isDeleted', 'project.isDeleted', 'typeID', 'quality', 'offerID', 'frustumData.version'],
  pictureCells,
  ...['type', 'floorArea', 'autoFurnishCapability'].map(field => `${pictureCells}.${field}`),
  ...['furniture', 'accessory', 'decoration', 'decorationFloor', 'bay'].map(kind => `${pictureCells}.count.${kind}`),
  ...['furnitureInfos', 'decorationInfos'].flatMap(infos => [
    ...['room', 'color', 'style'].flatMap(kind =>
      ['', '.key', '.weight'].map(of => `${pictureCells}.${infos}.${kind}${of}`),
    ),
    ...['', '.type', '.brandID', '.flags', '.area.weight'].map(of => `${pictureCells}.${infos}.products${of}`),
  ]),
])
