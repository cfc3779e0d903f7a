import type { IndexDocument, Value } from './documents'
import { knownFields } from './documents'

/** Returns how well a document matches, or undefined if it doesn't. */
export type Match = (document: IndexDocument) => number | undefined

/** Thrown for a clause that this evaluator doesn't know: a guess would give wrong results without a word. */
export class UnknownClause extends Error {}

type Json = Record<string, unknown>

const clauses: Record<string, (body: never) => Match> = {
  match_all: () => () => 1,
  term: (body: Json) => oneOf(entry(body, value => [isObject(value) ? value.value : value])),
  terms: (body: Json) => oneOf(entry(body, listOf)),
  match: (body: Json) => oneOf(entry(body, value => [value])),
  exists:
    ({ field }: { field: string }) =>
    ({ fields }) =>
      fields[checked(field)]?.length ? 1 : undefined,
  range,
  nested,
  bool,
  dis_max: ({ queries, tie_breaker: rest = 0 }: { queries: unknown; tie_breaker?: number }) => {
    const matches = listOf(queries).map(read)
    return document => {
      const scores = matches.flatMap(match => match(document) ?? []).sort((a, b) => b - a)
      return scores.length ? scores[0] + rest * sum(scores.slice(1)) : undefined
    }
  },
  multi_match: multiMatch,
  function_score: functionScore,
}

export function compile(query: unknown): Match {
  if (isObject(query) && JSON.stringify(query).split('"multi_match"').length > mostTextSearches + 1)
    throw new UnknownClause('Too many text searches')
  return read(query)
}

function read(clause: unknown): Match {
  const [kind, ...others] = isObject(clause) ? Object.keys(clause) : []
  if (!kind || others.length || !Object.hasOwn(clauses, kind))
    throw new UnknownClause(`Unknown clause ${JSON.stringify(clause)}`)
  try {
    return clauses[kind]((clause as Json)[kind] as never)
  } catch (error) {
    // A clause whose content has another form than the evaluator reads.
    throw error instanceof UnknownClause ? error : new UnknownClause(`Unreadable ${kind}: ${String(error)}`)
  }
}

const oneOf = ([field, values]: [string, unknown[]]): Match => {
  const wanted = new Set(values.map(String))
  return ({ fields }) => (fields[field]?.some(value => wanted.has(String(value))) ? 1 : undefined)
}

interface Range {
  lte?: Value
  lt?: Value
  gte?: Value
  gt?: Value
}

function range(body: Json): Match {
  const [field, bounds] = entry(body, value => value as Range)
  const unknown = Object.keys(bounds).find(bound => !['lte', 'lt', 'gte', 'gt'].includes(bound))
  if (unknown) throw new UnknownClause(`Unknown bound ${unknown}`)
  const { lte = Infinity, lt = Infinity, gte = -Infinity, gt = -Infinity } = bounds
  const [most, over] = [limit(lte, 'end'), limit(gt, 'end')]
  const [least, under] = [limit(gte, 'start'), limit(lt, 'start')]
  return ({ fields }) =>
    fields[field]?.map(Number).some(value => value <= most && value > over && value >= least && value < under)
      ? 1
      : undefined
}

const hour = 3_600_000

/**
 * Reads a bound of a range. "now/h" is rounded to the end of the hour for "lte" and "gt", to its start for the others.
 */
function limit(value: Value, edge: 'start' | 'end') {
  if (value === 'now') return Date.now()
  if (value === 'now/h') return Math.floor(Date.now() / hour) * hour + (edge === 'end' ? hour - 1 : 0)
  const number = typeof value === 'string' && Number.isNaN(Number(value)) ? Date.parse(value) : Number(value)
  if (Number.isNaN(number)) throw new UnknownClause(`Unreadable bound ${value}`)
  return number
}

function nested({ path, query }: { path: string; query: unknown }): Match {
  const match = read(query)
  checked(path)
  return document => (document.nested[path]?.some(inner => match(inner) !== undefined) ? 0 : undefined)
}

interface Bool {
  must?: unknown
  filter?: unknown
  should?: unknown
  must_not?: unknown
  minimum_should_match?: number
}

function bool(body: Bool, isFilter = false): Match {
  const unknown = Object.keys(body).find(
    list => !['must', 'filter', 'should', 'must_not', 'minimum_should_match'].includes(list),
  )
  if (unknown) throw new UnknownClause(`Unknown list ${unknown} in bool`)
  const must = listOf(body.must).map(read)
  const filter = listOf(body.filter).map(clause =>
    isObject(clause) && isObject(clause.bool) ? bool(clause.bool, true) : read(clause),
  )
  const should = listOf(body.should).map(read)
  const mustNot = listOf(body.must_not).map(read)
  // One of the alternatives ("should") must match if nothing else decides, and always inside a filter. Otherwise they
  // only raise the score.
  const needsOne = should.length > 0 && (isFilter || (!must.length && !filter.length))
  const { minimum_should_match: least = needsOne ? 1 : 0 } = body
  return document => {
    if (mustNot.some(match => match(document) !== undefined) || filter.some(match => match(document) === undefined))
      return undefined
    const scores = must.map(match => match(document))
    if (scores.includes(undefined)) return undefined
    const more = should.flatMap(match => match(document) ?? [])
    return more.length < least ? undefined : sum(scores as number[]) + sum(more)
  }
}

interface MultiMatch {
  query: string
  fields: string[]
  type: string
  operator: string
  boost?: number
}

/** Each word is looked up in each field of all products, while everybody else waits. */
const [mostTextSearches, mostWords, mostFields] = [5, 30, 10]

/**
 * The weight of a word that one product in fifty has. Every word is multiplied by it, because otherwise the bonus of
 * paying brands would outweigh the words.
 */
const RARITY = Math.log(50)

function multiMatch({ query, fields, type, operator, boost = 1 }: MultiMatch): Match {
  if (typeof query !== 'string') throw new UnknownClause('A text search without text')
  const words = [...new Set(wordsOf(shortened(query)))].slice(0, mostWords)
  if (!Array.isArray(fields) || fields.length > mostFields) throw new UnknownClause('A text search in too many fields')
  const weighted = fields.map(field => {
    const [name, weight = '1'] = field.split('^')
    return { name: checked(name), weight: Number(weight) }
  })
  if (type === 'cross_fields' && operator === 'and') {
    return ({ fields }) => {
      const scores = words.map(word =>
        Math.max(0, ...weighted.filter(({ name }) => vocabulary(fields[name]).has(word)).map(({ weight }) => weight)),
      )
      return scores.length && !scores.includes(0) ? RARITY * boost * sum(scores) : undefined
    }
  }
  if (type === 'best_fields' && operator === 'or') {
    return ({ fields }) => {
      const best = Math.max(
        0,
        ...weighted.map(({ name, weight }) => weight * words.filter(word => vocabulary(fields[name]).has(word)).length),
      )
      return best ? RARITY * boost * best : undefined
    }
  }
  throw new UnknownClause(`Unknown text search ${type} with ${operator}`)
}

interface FunctionScore {
  query: unknown
  functions?: { filter: unknown; weight: number }[]
  boost_mode?: string
  score_mode?: string
}

function functionScore({ query, functions = [], boost_mode: boostMode, score_mode: scoreMode }: FunctionScore): Match {
  if (boostMode !== 'sum' || scoreMode !== 'sum') throw new UnknownClause('Scores are only added')
  const match = read(query)
  const boosts = functions.map(({ filter, weight }) => ({ applies: read(filter), weight }))
  return document => {
    const score = match(document)
    return score === undefined
      ? undefined
      : score + sum(boosts.map(({ applies, weight }) => (applies(document) === undefined ? 0 : weight)))
  }
}

// ---- Words ----

/** Removes case, accents and plural s, so that words can be compared. */
export const fold = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase()
/** Words that stand in nearly every text of the five languages, so they don't help a search. */
const littleWords = new Set(
  [
    'a an and at by for from in of on or the to with',
    'au aux avec d de des du en et l la le les ou par pour sans sur un une',
    'al con del e el los las para por sin sobre unos unas y',
    'am auf aus das dem den der die ein eine einen fur im mit und von zu zum zur',
    'ao as com da das do dos em na no nas nos os sem um uma umas uns',
  ].flatMap(words => words.split(' ')),
)
/** Each word of a search is compared with all products, while everybody else waits. */
export const shortened = (text: string): string => text.slice(0, 1000)

const wordsOf = (text: string) => {
  const words = fold(text)
    .split(/[^\p{L}\p{N}]+/u)
    .filter(Boolean)
  const telling = words.filter(word => !littleWords.has(word))
  return (telling.length ? telling : words).map(word => (word.length > 3 ? word.replace(/s$/, '') : word))
}

const vocabularies = new WeakMap<readonly Value[], Set<string>>()
/** One list for all missing fields, so that it is read only once. */
const nothing: readonly Value[] = []
function vocabulary(values = nothing) {
  const known = vocabularies.get(values) ?? new Set(values.flatMap(value => wordsOf(String(value))))
  vocabularies.set(values, known)
  return known
}

// ---- JSON ----

/** Makes a list of a value: the query language allows a single entry in place of a list of one. */
export const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : value === undefined ? [] : [value])
export const isObject = (value: unknown): value is Json =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0)

function entry<T>(body: Json, read: (value: unknown) => T): [string, T] {
  const [[field, value], ...others] = Object.entries(body)
  if (others.length) throw new UnknownClause(`One field at a time: ${JSON.stringify(body)}`)
  return [checked(field), read(value)]
}

function checked(field: string) {
  if (!knownFields.has(field)) throw new UnknownClause(`Unknown field ${field}`)
  return field
}
