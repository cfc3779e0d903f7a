/*
 * Answers searches of the catalog and of users' products, and the suggestions shown while somebody
 * types. `searchIn` checks the size of a request, then `searchCatalog` hands it either to
 * `suggestions` or to `find`. `find` compiles the query into a scoring function, sorts the hits,
 * groups them and takes both the page and the facet counts from the same groups. Parts that aren't
 * understood throw `UnknownClause`, which `refusingUnknown` turns into an answer with status 400,
 * so a search is never silently evaluated without them.
 */
import type { HonoRequest } from 'hono'
import { z } from 'zod'

import type { World } from '../World'
import { bodyOf, refuse, told } from '../answers'
import { brandsOf, catalogOf, productRecord } from './catalogRecords'
import type { Match } from './clauses'
import { compile, fold, isObject, listOf, shortened, UnknownClause } from './clauses'
import type { IndexDocument, TagGroup } from './documents'
import { knownFields, userDocument } from './documents'
import type { Bucket, Product } from '../../../app/services/api/types'
import { asLanguage, nameIn, type LanguageId } from '../../data/tags'
import { isFor, searchRecord } from '../userProducts/userProductRecords'

/** The most characters of a search, because all other requests wait while it is evaluated. */
const longestSearch = 20_000

/**
 * Only `from` and `size` are checked when the request is read. The parts of type unknown are
 * examined where they are used.
 */
interface Body {
  from?: number
  size?: number
  sort?: unknown
  query?: unknown
  aggs?: Record<string, unknown>
  collapse?: { field: string }
  suggest?: Suggest
  languageID?: unknown
}

/**
 * The object is loose so that other parts survive the parsing and `find` can refuse them by name.
 * The length is measured on a shortened copy: a pasted text of 30,000 characters counts as 100,
 * while the body itself keeps it whole.
 */
const Search = z
  .looseObject({ from: z.int().min(0).optional(), size: z.int().min(0).max(1000).optional() })
  .refine(body => JSON.stringify(body, withoutPasted).length <= longestSearch, 'The search is too long')

/** Each counts the values of all products. */
const mostFacets = 20

/** People paste whole texts into the search field, of which only the beginning is searched for. */
const withoutPasted = (key: string, value: unknown) =>
  typeof value === 'string' && ['query', 'prefix'].includes(key) ? value.slice(0, 100) : value

/** Reads a search from a request. */
export const searchIn = async <Sent extends object>(request: HonoRequest): Promise<Sent> =>
  (await bodyOf(request, Search)) as Sent

interface Hit {
  document: IndexDocument
  score: number
}

/**
 * Answers a search of the catalog. `ofUsers`: searches among the products that users have made and that this reader may
 * see.
 */
export const searchCatalog = (
  world: World,
  body: Body,
  languageID: number,
  ofUsers: boolean,
  reader: number | undefined,
) =>
  refusingUnknown(() => {
    const language = asLanguage(languageID)
    // A request with `suggest` gets suggestions only; its other parts aren't looked at, and
    // neither are `ofUsers` and `reader`.
    return body.suggest ? suggestions(world, body.suggest, language) : find(world, body, language, ofUsers, reader)
  })

/** Refuses a request whose search holds an unknown clause. */
export function refusingUnknown<Found>(search: () => Found): Found {
  // Catches only what is thrown while `search` runs, so it must be synchronous: a promise that is
  // rejected later would pass by.
  try {
    return search()
  } catch (error) {
    if (!(error instanceof UnknownClause)) throw error
    console.warn(`Search refused: ${error.message}`)
    return refuse(400, { error: { message: error.message } })
  }
}

function find(world: World, body: Body, language: LanguageId, ofUsers: boolean, reader: number | undefined) {
  // `suggest` isn't listed, as a filled one never gets here; one that is null does, and is
  // refused.
  const unknown = Object.keys(body).find(
    key => !['from', 'size', 'sort', 'query', 'aggs', 'collapse', 'languageID'].includes(key),
  )
  if (unknown) throw new UnknownClause(`Unknown part ${unknown}`)
  if (body.collapse && body.collapse.field !== 'family_collapsing_key')
    throw new UnknownClause(`Unknown field to collapse ${body.collapse.field}`)

  const facets = Object.entries(body.aggs ?? {})
  if (facets.length > mostFacets) throw new UnknownClause('Too many aggregations')
  // Compiled before the documents are fetched, so an unknown clause is refused even if there are
  // none. Without a query everything matches.
  const match: Match = compile(body.query ?? { match_all: {} })
  const documents = ofUsers
    ? told(
        world.data.userProducts.filter(product => isFor(reader, product)),
        userDocument,
      )
    : catalogOf(world).documents
  const hits = documents
    .flatMap((document): Hit[] => {
      // Only undefined means no match; a score of 0 stays a hit.
      const score = match(document)
      return score === undefined ? [] : [{ document, score }]
    })
    .sort(orderOf(body.sort))
  // A map keeps the order of insertion, so groups stand in the order of their best hits, and each
  // begins with its best. Sorted hits A1, B1, A2, where A1 and A2 share a key, become [A1, A2] and
  // [B1].
  const groups = new Map<string, Hit[]>()
  for (const hit of hits) {
    // Without `collapse` each document is a group of its own, and the steps below needn't tell the
    // cases apart.
    const key = body.collapse ? String(hit.document.fields.family_collapsing_key[0]) : hit.document.id
    const group = groups.get(key)
    if (group) group.push(hit)
    else groups.set(key, [hit])
  }

  const { from = 0, size = 10 } = body
  const record = ofUsers ? userProduct(world, reader) : catalogProduct(world)
  // With size 0 there is no `results` at all, but the counts remain. They cover all groups, not
  // just the page.
  return {
    ...(size > 0 && {
      results: [...groups.values()].slice(from, from + size).map(([best]) => record(best.document.id)),
    }),
    aggregations: {
      ...Object.fromEntries(facets.map(([name, facet]) => [name, bucketsOf([...groups.values()], facet, language)])),
      nbHits: groups.size,
    },
  }
}

const catalogProduct = (world: World) => {
  const { byId } = catalogOf(world)
  return (id: string): Product | undefined => {
    const product = byId.get(id)
    return product && productRecord(world, product)
  }
}
const userProduct = (world: World, reader: number | undefined) => (id: string) => {
  const product = world.data.userProducts.find(product => product.id === id)
  return product && searchRecord(world, product, reader)
}

/** Hits that are equal in every key are ordered by their ids, because otherwise pages could overlap. */
function orderOf(sort: unknown): (a: Hit, b: Hit) => number {
  // A key may be "date_update", { date_update: "desc" } or { date_update: { order: "desc" } }.
  // Without an order it ascends, except for a plain "_score", which descends.
  const keys = listOf(sort ?? '_score').map(key => {
    const [field, order] = isObject(key) ? Object.entries(key)[0] : [String(key), key === '_score' ? 'desc' : 'asc']
    if (!['date_creation', 'date_update', '_score'].includes(field)) throw new UnknownClause(`Unknown sort ${field}`)
    return { field, way: (isObject(order) ? order.order : order) === 'desc' ? -1 : 1 }
  })
  // A document without the date counts as 0.
  const value = ({ document, score }: Hit, field: string) =>
    field === '_score' ? score : Number(document.fields[field]?.[0] ?? 0)
  return (a, b) => {
    for (const { field, way } of keys) {
      const difference = value(a, field) - value(b, field)
      // Equal values leave the decision to the next key. Descending turns the sign: scores 3 and 5
      // give -2, times -1 is 2, so the 5 comes first.
      if (difference) return difference * way
    }
    return a.document.id < b.document.id ? -1 : 1
  }
}

/** Counts products, not variations: ticking a facet then gives as many as it says. */
function bucketsOf(groups: Hit[][], facet: unknown, language: LanguageId): Bucket[] {
  const terms = isObject(facet) && isObject(facet.terms) ? facet.terms : undefined
  const field = terms?.field
  if (typeof field !== 'string') throw new UnknownClause(`Unknown aggregation ${JSON.stringify(facet)}`)
  if (!knownFields.has(field)) throw new UnknownClause(`Unknown field ${field}`)
  // A tag field holds names in several languages. For these groups the names are therefore made
  // from the tag ids, in the reader's language only.
  const group = /^closed_tags\.(Type|Room|Color|Material|Style)\.raw$/.exec(field)?.[1] as TagGroup | undefined
  const counts = new Map<string, number>()
  for (const hits of groups) {
    // The set lets a group count once for each value: two blue variations and a red one add 1 to
    // blue and 1 to red.
    const keys = new Set(
      hits.flatMap(({ document }) =>
        group ? document.tags[group].map(id => nameIn(id, language)) : (document.fields[field] ?? []).map(String),
      ),
    )
    for (const key of keys) counts.set(key, (counts.get(key) ?? 0) + 1)
  }
  // Cut only after sorting, so the most frequent values remain; equal counts go by name.
  return [...counts]
    .map(([key, count]) => ({ key, count }))
    .sort((a, b) => b.count - a.count || a.key.localeCompare(b.key))
    .slice(0, Number(terms?.size ?? 10))
}

// ---- While somebody types ----

interface Suggest {
  brand_suggestion?: { prefix: string; completion: { contexts?: { app_dist_category?: string | string[] } } }
  tag_suggestion?: { prefix: string }
}
const mostSuggestions = 5

function suggestions(world: World, { brand_suggestion: brand, tag_suggestion: tag }: Suggest, language: LanguageId) {
  // Of several regions only the first is used.
  const [region] = listOf(brand?.completion.contexts?.app_dist_category).map(String)
  const sold = catalogOf(world).documentsIn(region)
  // Offers only types of which something is sold in the region.
  const types = new Set(sold.flatMap(({ tags }) => tags.Type.map(id => nameIn(id, language))))
  return {
    brand_suggestion: suggested(
      brandsOf(world, region)
        .filter(({ hasProducts }) => hasProducts)
        .map(({ name }) => name),
      brand?.prefix,
    ),
    category_suggestion: suggested([...types], tag?.prefix),
  }
}

/** Names of which a word begins like this. Those that begin so themselves come first. */
function suggested(names: string[], prefix = '') {
  const start = fold(shortened(prefix))
  const begin = (name: string) => fold(name).startsWith(start)
  // The space before both makes only beginnings of words match: "cor" is found in "alba corner",
  // "orn" isn't. An empty prefix finds nothing, because otherwise it would match every name.
  const found = start ? names.filter(name => ` ${fold(name)}`.includes(` ${start}`)).sort() : []
  return [...found.filter(begin), ...found.filter(name => !begin(name))].slice(0, mostSuggestions)
}
