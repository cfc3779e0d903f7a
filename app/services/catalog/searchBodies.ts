/*
 * Builds plain objects that serve as request bodies for Elasticsearch; nothing here sends them.
 * Small helpers make single clauses, shared pieces such as the region and text queries combine
 * them, and the exported builders add paging, sorting, facets and collapsing. Counting bodies ask
 * for no hits, only for totals and facets, while slices return a page. A ProductSearch is first
 * sorted into one of four modes, and its count and its slice get their query from the same
 * function, so that they agree. Constant clauses are shared between bodies, so a finished body
 * must not be changed in place.
 */
import { settings } from '../settings'

/** Bodies of catalog searches, in the query language of Elasticsearch. Dates are compared with the server's clock. */

export type Clause = Record<string, unknown>
export type SearchBody = Record<string, unknown>
export type FilterTerm =
  | 'closed_tags.Room.raw'
  | 'brand.raw'
  | 'closed_tags.Color.raw'
  | 'closed_tags.Material.raw'
  | 'closed_tags.Style.raw'
  | 'closed_tags.Type.raw'
  | 'id_configurator'
/** A filter that the user has chosen. Rooms are searched by their tag, all others by name. */
export interface SearchFilter {
  value: string
  term: string
  closed_tags?: string | null
}
export type ProductKind = 'furniture' | 'material' | 'build'
/** "" means the whole catalog. */
export type SearchType = ProductKind | 'all' | 'community_content' | ''

/**
 * Read once when the module loads, so a later change of the settings has no effect here.
 */
export const { ALL: ALLDistributionId, EU: EUDistributionId, US: USDistributionId } = settings.distributions

// ---- Clauses ----

const term = (field: string, value: unknown): Clause => ({ term: { [field]: value } })
const terms = (field: string, values: readonly unknown[]): Clause => ({ terms: { [field]: values } })
const exists = (field: string): Clause => ({ exists: { field } })
/**
 * Both bounds round up to the end of the current hour. At 14:20 a start at 14:45 already counts as
 * reached, and an end at 14:45 already counts as past.
 */
const range = (field: string, way: 'lte' | 'gt'): Clause => ({ range: { [field]: { [way]: 'now/h' } } })
const matchAll: Clause = { match_all: {} }
/**
 * Empty lists are dropped, so callers can pass the result of `when` without checking it. A single
 * clause that isn't in an array is kept as it is.
 */
const bool = (lists: Partial<Record<'must' | 'filter' | 'should' | 'must_not', Clause | Clause[]>>): Clause => ({
  bool: Object.fromEntries(Object.entries(lists).filter(([, list]) => !Array.isArray(list) || list.length)),
})
const sortBy = (...fields: string[]) => fields.map(field => ({ [field]: { order: 'desc' } }))
/**
 * The clauses are built before the condition is tested, so they must be harmless to build from
 * missing values. A length of 0 counts as false.
 */
const when = (condition: unknown, ...clauses: Clause[]): Clause[] => (condition ? clauses : [])

/**
 * Leaves one hit for each family key, the first in the sort order. Totals and facets still count
 * the single products.
 */
const collapse = { collapse: { field: 'family_collapsing_key' } }
const isListed = [term('is_deleted', false), term('availability', 1)]
const hidden = term('free_tags', 'RemoveFromSearch')
/**
 * In `must` both dates have to exist. In `must_not` one of them is enough to exclude a product.
 */
const hasOwnDates = [exists('date_start'), exists('date_end')]
/**
 * A missing tag, "" and "0" all mean no restriction.
 */
const inFamily = (tag: string | undefined): Clause[] =>
  when(tag && tag !== '0', bool({ must: [term('closed_tags_id', tag)] }))

/**
 * The name must be a key of `facets`. Without a size, Elasticsearch returns its default of ten
 * buckets.
 */
const aggregation = (name: string, size?: number) => ({
  [name]: { terms: { field: facets[name], ...(size !== undefined && { size }) } },
})
const facets: Record<string, string> = {
  brands: 'brand.raw',
  closed_tags_material: 'closed_tags.Material.raw',
  closed_tags_type: 'closed_tags.Type.raw',
  closed_tags_room: 'closed_tags.Room.raw',
  closed_tags_style: 'closed_tags.Style.raw',
  closed_tags_color: 'closed_tags.Color.raw',
  closed_tags_height: 'closed_tags.Height.raw',
  closed_tags_width: 'closed_tags.Width.raw',
  closed_tags_depth: 'closed_tags.Depth.raw',
  closed_tags_composition: 'closed_tags.Composition.raw',
}
/**
 * Has to stand below `facets`, which `aggregation` reads as soon as it is called here.
 */
const allFacets = Object.assign({}, ...Object.keys(facets).map(name => aggregation(name))) as Record<string, Clause>

// ---- Shared pieces ----

const distributions = 'application_distributions_data.application_distributions'

/**
 * Products that are offered in a region now: those with dates for this region, without the excluded ones, and those
 * that only have general dates.
 */
export function buildNormalQuery(distributionId: string, exclusions: Clause[] = []): Clause {
  // The id and the dates are tested in one nested query, so they must hold for the same entry.
  // Separate queries would accept the id of one region with the dates of another.
  const inDistribution = (...more: Clause[]): Clause => ({
    nested: {
      path: distributions,
      score_mode: 'none',
      query: more.length
        ? bool({ must: [term(`${distributions}.distribution_id`, distributionId), ...more] })
        : term(`${distributions}.distribution_id`, distributionId),
    },
  })
  // With nothing but `should`, at least one branch has to match. Callers that exclude
  // `hasOwnDates` keep the branches apart: a product with a general date is then judged by the
  // second one only.
  return bool({
    should: [
      bool({
        must: [inDistribution(range(`${distributions}.date_start`, 'lte'), range(`${distributions}.date_end`, 'gt'))],
        must_not: exclusions,
      }),
      bool({ must: [inDistribution(), ...hasOwnDates, range('date_start', 'lte'), range('date_end', 'gt')] }),
    ],
  })
}

/**
 * Filters with a term that isn't listed here are ignored.
 */
const filterTerms: FilterTerm[] = [
  'closed_tags.Room.raw',
  'brand.raw',
  'closed_tags.Color.raw',
  'closed_tags.Material.raw',
  'closed_tags.Style.raw',
  'closed_tags.Type.raw',
  'id_configurator',
]

/**
 * Values of one term are alternatives, while different terms must all match. Two colours and one
 * brand give two clauses: either colour, and that brand.
 */
export const buildFiltersQuery = (filters: readonly SearchFilter[]): Clause[] =>
  filterTerms.flatMap(field => {
    const chosen = filters.filter(filter => filter.term === field)
    return when(
      chosen.length,
      terms(
        field,
        chosen.map(({ value, closed_tags }) => (field === 'closed_tags.Room.raw' ? closed_tags : value)),
      ),
    )
  })

function textQuery(query: string): Clause {
  const fields = [
    'closed_tags.Type^4',
    'closed_tags.Color',
    'closed_tags.Material',
    'closed_tags.Style',
    'name_object^3',
    'brand^1.5',
  ]
  // The better of the two scores counts. The first query needs all words, but they may be spread
  // over the fields: "red sofa" can match by colour and type. The second accepts a single word at
  // a tenth of the boost, and leaves out the description so that one stray word there doesn't
  // bring a product in.
  return {
    dis_max: {
      queries: [
        {
          multi_match: {
            query,
            fields: [...fields, 'commercial_descr'],
            type: 'cross_fields',
            operator: 'and',
            boost: 10,
          },
        },
        { multi_match: { query, fields, type: 'best_fields', operator: 'or', boost: 1 } },
      ],
    },
  }
}

/**
 * Changes the order, not which products are found. The bonus of 100 only shows where results are
 * sorted by score first.
 */
const favouringPartners = (query: Clause, brandNames: readonly string[]): Clause => ({
  function_score: {
    query,
    functions: brandNames.map(name => ({ filter: term('brand.raw', name), weight: 100 })),
    boost_mode: 'sum',
    score_mode: 'sum',
  },
})

// ---- Categories and brands ----

export interface CategoryPage {
  kind?: ProductKind
  familyTag?: string
  brandNames?: string[]
  from: number
  size: number
  /** If false, products that are hidden from searches are found too. */
  hideRemoved?: boolean
  distributionId?: string
  exclusions?: Clause[]
}

/**
 * A product needs just one of the tags; an empty list finds nothing. The score only decides
 * between products with the same creation date.
 */
export const closedTagsProductsSlice = (
  tags: string[],
  {
    kind,
    familyTag,
    brandNames = [],
    from,
    size,
    hideRemoved = true,
    distributionId = ALLDistributionId,
    exclusions = [],
  }: CategoryPage,
): SearchBody => ({
  from,
  size,
  sort: [...sortBy('date_creation'), { _score: { order: 'asc' } }],
  query: bool({
    must: [bool({ should: [terms('closed_tags_id', tags)] })],
    filter: bool({
      must: [
        ...isListed,
        ...when(brandNames.length, terms('brand.raw', brandNames)),
        ...when(kind, terms('type', [kind])),
        ...inFamily(familyTag),
        buildNormalQuery(distributionId, exclusions),
      ],
      must_not: when(hideRemoved, terms('free_tags', ['RemoveFromSearch'])),
    }),
  }),
  ...collapse,
})

/**
 * Leaving out `kind` counts furniture; pass "" to count every kind.
 */
export const closedTagsProductsCount = (
  tags: string[],
  kind: ProductKind | '' = 'furniture',
  familyTag?: string,
  brandNames: string[] = [],
  distributionId = ALLDistributionId,
): SearchBody => ({
  size: 0,
  query: bool({
    must: [bool({ should: [terms('closed_tags_id', tags)] })],
    filter: bool({
      must: [
        ...isListed,
        ...when(brandNames.length, terms('brand.raw', brandNames)),
        ...when(kind, bool({ must: [terms('type', [kind])] })),
        ...inFamily(familyTag),
        buildNormalQuery(distributionId),
      ],
      must_not: [hidden],
    }),
  }),
  aggs: allFacets,
  ...collapse,
})

/**
 * The brand facet has room for each requested brand. The type and room facets are totals over all
 * these brands, not figures for each.
 */
export const allBrandsProductsCount = (brandNames: string[], distributionId: string): SearchBody => ({
  size: 0,
  query: bool({
    must: [{ dis_max: { queries: [matchAll], tie_breaker: 1.3 } }],
    filter: bool({
      must: [...isListed, terms('brand.raw', brandNames), buildNormalQuery(distributionId, [...hasOwnDates, hidden])],
    }),
  }),
  aggs: {
    ...aggregation('brands', brandNames.length),
    ...aggregation('closed_tags_type'),
    ...aggregation('closed_tags_room'),
  },
  ...collapse,
})

/**
 * Tags and text must both match if both are given, and each falls back to everything if missing.
 * At most 200 brands are returned.
 */
export const allBrandsCount = (
  tags: string[] = [],
  kind: ProductKind | 'all' | '' = 'furniture',
  familyTag?: string,
  distributionId = ALLDistributionId,
  text?: string,
): SearchBody => ({
  size: 0,
  query: bool({
    must: [
      tags.length ? bool({ should: [terms('closed_tags_id', tags)] }) : matchAll,
      text ? textQuery(text) : matchAll,
    ],
    filter: bool({
      must: [
        ...isListed,
        ...when(kind && kind !== 'all', bool({ must: [terms('type', [kind])] })),
        ...inFamily(familyTag),
        buildNormalQuery(distributionId),
      ],
      must_not: [hidden],
    }),
  }),
  aggs: aggregation('brands', 200),
  ...collapse,
})

/** `typeExclusion` counts the products, of every kind, that have none of the types already shown. */
export const brandProductsCount = (brandName: string, distributionId: string, typeExclusion?: Clause): SearchBody => ({
  size: 0,
  query: bool({
    filter: bool({
      must: [
        ...isListed,
        terms('type', typeExclusion ? ['furniture', 'material', 'build'] : ['furniture']),
        term('brand.raw', brandName),
        buildNormalQuery(distributionId, [...hasOwnDates, hidden, ...(typeExclusion ? [typeExclusion] : [])]),
      ],
    }),
  }),
  aggs: { ...aggregation('brands'), ...aggregation('closed_tags_type'), ...aggregation('closed_tags_room') },
  ...collapse,
})

/**
 * Not collapsed, since that would merge the very variations that are wanted. The limit of 500 is
 * shared by all the families: 20 families of 30 products would lose 100.
 */
export const familyVariationProductsSlice = (familyIds: string[], distributionId = ALLDistributionId): SearchBody => ({
  from: 0,
  size: 500,
  query: bool({
    filter: bool({ must: [...isListed, terms('id_family', familyIds), buildNormalQuery(distributionId)] }),
    must_not: [hidden],
  }),
})

export const latestProductsSlice = (from: number, size: number, distributionId = ALLDistributionId): SearchBody => ({
  from,
  size,
  sort: sortBy('date_creation'),
  query: bool({ filter: bool({ must: [...isListed, buildNormalQuery(distributionId, [...hasOwnDates, hidden])] }) }),
  ...collapse,
})

// ---- Searches ----

export interface ProductSearch {
  /** What was searched for: a text, a category or a brand. */
  searchKind: string
  /**
   * In brand mode this is compared with the brand's exact name.
   */
  text: string
  /**
   * Outside the community, only "furniture" and "material" narrow the kind.
   */
  searchType: SearchType
  filters?: SearchFilter[]
  typeExclusion?: Clause
  categoryTags?: string[]
  categoryName?: string
  /**
   * Only used together with `categoryTags`.
   */
  familyTag?: string
  distributionId?: string
  partnerBrandNames?: string[]
}

export const searchProductsCount = (search: ProductSearch): SearchBody => {
  const isCommunity = modeOf(search) === 'community'
  return {
    size: 0,
    query: searchQuery(search, kind => term('type', kind)),
    aggs: { ...allFacets, ...(isCommunity && { configurators: { terms: { field: 'id_configurator' } } }) },
    ...(!isCommunity && collapse),
  }
}

export const searchProductsSlice = (search: ProductSearch, from: number, size: number): SearchBody => {
  const mode = modeOf(search)
  // A category without tags is searched by its text, so relevance matters there. With tags or a
  // brand, the date decides.
  const isRanked = mode === 'text' || (mode === 'category' && !search.categoryTags?.length)
  return {
    from,
    size,
    sort:
      mode === 'community'
        ? sortBy('date_update')
        : isRanked
          ? sortBy('_score', 'date_creation')
          : sortBy('date_creation'),
    query: searchQuery(search, kind => terms('type', [kind])),
    ...(mode !== 'community' && collapse),
  }
}

/**
 * The order of the tests matters. Tags win over a brand, and a `categoryName` without tags gives
 * "brand" even if `searchKind` is "category".
 */
function modeOf({
  searchKind,
  searchType,
  categoryTags,
  categoryName,
}: ProductSearch): 'community' | 'category' | 'brand' | 'text' {
  if (searchType === 'community_content') return 'community'
  if (categoryTags?.length) return 'category'
  if (categoryName || searchKind === 'brand') return 'brand'
  return searchKind === 'category' ? 'category' : 'text'
}

/** Users' products made with a configurator are only found if they were judged good enough. */
const communityConfigurators = [
  terms('id_configurator', ['teskar', 'desktop', '3dEditor']),
  ...['Kestrin', 'Loomara'].map(id => bool({ must: [term('id_configurator', id), term('search_score', 1)] })),
]

function searchQuery(search: ProductSearch, kindClause: (kind: string) => Clause): Clause {
  const {
    text,
    searchType,
    filters = [],
    typeExclusion,
    categoryTags = [],
    categoryName,
    familyTag,
    distributionId = ALLDistributionId,
    partnerBrandNames = [],
  } = search
  const mode = modeOf(search)
  const isCommunity = mode === 'community'
  // The only part that scores by content. Community searches ignore category tags and use the
  // text, or everything if it is empty.
  const main =
    mode === 'brand' || (isCommunity && !text)
      ? matchAll
      : categoryTags.length && !isCommunity
        ? bool({ should: [terms('closed_tags_id', categoryTags)] })
        : textQuery(text)
  // Community products are checked for a model status instead of region dates. In brand mode a
  // `typeExclusion` takes the place of the category name.
  const wanted = [
    ...buildFiltersQuery(filters),
    ...(isCommunity
      ? [term('availability', 1), term('presentation.model3D.medium_quality_status_id', 3)]
      : [
          terms('availability', [1]),
          ...when(searchType && searchType !== 'build' && searchType !== 'all', kindClause(searchType)),
          ...(categoryTags.length ? inFamily(familyTag) : []),
          ...when(mode === 'brand', term('brand.raw', text)),
          ...when(mode === 'brand' && categoryName && !typeExclusion, term('closed_tags.Type.raw', categoryName)),
          buildNormalQuery(distributionId, [...hasOwnDates, ...(typeExclusion ? [typeExclusion] : [])]),
        ]),
  ]
  // Conditions under `filter` don't add to the score, so ranking depends on `main` and the partner
  // bonus.
  const query = bool({
    must: [main],
    filter: bool({
      should: isCommunity ? communityConfigurators : [matchAll],
      must: [term('is_deleted', false), ...wanted],
      must_not: isCommunity ? [] : [hidden],
    }),
  })
  return favouringPartners(query, partnerBrandNames)
}
