import type { Answer } from '@/services/api/problem'
import type { Bucket } from '@/services/api/types'
import type { FilterTerm, SearchFilter } from '@/services/catalog/searchBodies'

/**
 * Facets by which results can be filtered, in the order in which they are offered, with the field that each filter
 * uses.
 */
export const FACETS = {
  closed_tags_type: 'closed_tags.Type.raw',
  brands: 'brand.raw',
  closed_tags_style: 'closed_tags.Style.raw',
  closed_tags_color: 'closed_tags.Color.raw',
  closed_tags_material: 'closed_tags.Material.raw',
  configurators: 'id_configurator',
} as const satisfies Record<string, FilterTerm>
export type Facet = keyof typeof FACETS
export const facetNames = Object.keys(FACETS) as Facet[]

export type FilterCounts = Readonly<Record<Facet, readonly Bucket[]>> & { readonly nbHits: number }
export type Counted = Answer<{ aggregations: { nbHits?: number } & Partial<Record<string, Bucket[]>> }>

/**
 * Only this many values of a long facet are offered: partner brands first, then the most frequent ones. Colours and
 * styles are offered whole, as users know which one they want, even a rare one.
 */
const MOST_OFFERED = 10
const offeredWhole: readonly Facet[] = ['closed_tags_style', 'closed_tags_color']

/**
 * Counts the results that each further filter would leave. The filters of a facet don't count for that facet itself, so
 * that a second brand can be added to the first. Undefined unless all counts succeed.
 */
export async function countFilters(
  filters: readonly SearchFilter[],
  count: (filters: readonly SearchFilter[], facets: readonly Facet[]) => Promise<Counted>,
): Promise<FilterCounts | undefined> {
  const chosen = facetNames.filter(facet => filters.some(({ term }) => term === FACETS[facet]))
  const [all, ...apart] = await Promise.all([
    count(filters, facetNames),
    ...chosen.map(facet =>
      count(
        filters.filter(({ term }) => term !== FACETS[facet]),
        [facet],
      ),
    ),
  ])
  if (all.kind !== 'ok') return undefined
  const buckets = { ...all.aggregations }
  for (const [i, facet] of chosen.entries()) {
    const answer = apart[i]
    if (answer.kind !== 'ok') return undefined
    buckets[facet] = answer.aggregations[facet]
  }
  return { ...mapFacets(facet => buckets[facet] ?? []), nbHits: all.aggregations.nbHits ?? 0 }
}

export function offeredOf(counts: FilterCounts, partnerBrandNames: readonly string[]): FilterCounts {
  const partners = counts.brands.filter(({ key }) => partnerBrandNames.includes(key))
  const ordered = { ...counts, brands: [...new Set([...partners, ...counts.brands])] }
  const first = (facet: Facet) =>
    offeredWhole.includes(facet) ? ordered[facet] : ordered[facet].slice(0, MOST_OFFERED)
  return { ...mapFacets(first), nbHits: counts.nbHits }
}

/** How a value of a facet is offered; its number of results is undefined until it is counted. */
export function choiceOf(
  facet: Facet,
  key: string,
  filters: readonly SearchFilter[],
  counts: FilterCounts | undefined,
): { isSelected: boolean; count: number | undefined; disabled: boolean } {
  const isSelected = filters.some(({ term, value }) => term === FACETS[facet] && value === key)
  const count = counts && (counts[facet].find(bucket => bucket.key === key)?.count ?? 0)
  // A filter that is set can always be removed.
  return { isSelected, count, disabled: count === 0 && !isSelected }
}

const mapFacets = (read: (facet: Facet) => readonly Bucket[]) =>
  Object.fromEntries(facetNames.map(facet => [facet, read(facet)])) as Record<Facet, readonly Bucket[]>
