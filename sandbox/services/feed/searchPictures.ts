/*
 * Runs a query over the published pictures in memory, with a document built for each of them on
 * every search. The steps depend on their order: matches are sorted, then collapsed, and the page
 * is cut out last.
 */
import type { World } from '../World'
import { told } from '../answers'
import { mediaDocument } from './mediaDocuments'
import { compile } from '../catalog/clauses'
import { refusingUnknown } from '../catalog/searchCatalog'
import { published } from '../projects/mediaRecords'
import type { StoredMedia } from '../records'

interface Body {
  query: unknown
  from?: number
  size?: number
  /** Of all pictures with the same value in this field, only the first is returned. */
  collapse?: { field: string }
  sort?: Record<string, { order: 'asc' | 'desc' }>[]
}

/** Answers a search for pictures. */
export const searchPictures = (world: World, { query, from = 0, size = 10, collapse, sort = [] }: Body) =>
  refusingUnknown((): { total: number; medias: StoredMedia[] } => {
    const match = compile(query)
    const hits = told(published(world), media => ({ media, document: mediaDocument(world, media) })).filter(
      ({ document }) => match(document) !== undefined,
    )
    const orders = sort.flatMap(order => Object.entries(order))
    hits.sort((a, b) => {
      for (const [field, { order }] of orders) {
        // A missing field gives NaN, which counts as no difference, so the next order decides.
        // Full ties keep the order they came in.
        const difference = Number(a.document.fields[field]?.[0]) - Number(b.document.fields[field]?.[0])
        if (difference) return order === 'desc' ? -difference : difference
      }
      return 0
    })
    // The hits are sorted by now, so the first one kept for a key is the best of its group.
    const found = new Map<unknown, StoredMedia>()
    for (const { media, document } of hits) {
      const key = collapse ? document.fields[collapse.field]?.[0] : media.id
      if (!found.has(key)) found.set(key, media)
    }
    // The total counts groups, not hits: five hits with three different values give 3.
    return { total: found.size, medias: [...found.values()].slice(from, from + size) }
  })
