/*
 * Turns a stored picture into the nested document that a search is matched against. The picture is
 * the outer document, its cells are nested in it, and the tags and products that were seen are
 * nested in their cells. Each value sits in a list, and most unknown values leave that list empty.
 * Nested fields carry their whole path as their name, so a query has to spell them the same way.
 */
import type { World } from '../World'
import { weightsOf, type TagKind } from './pictureTags'
import type { FrustumCell, Seen } from '../../../app/services/api/types'
import { articles } from '../../data/articles'
import { type IndexDocument, noTags, pictureCells as CELLS } from '../catalog/documents'
import { hqrResult, roomCellOf } from '../projects/mediaRecords'
import type { StoredMedia } from '../records'

const tagKinds: TagKind[] = ['room', 'color', 'style']
/** The version of the picture analysis from which on its measures of rooms are right. */
const VERSION = 1.11
/**
 * One of these types is enough to make a piece of furniture an accessory, and it still counts as
 * furniture: three pieces, one of them with such a type, give 3 for furniture and 1 for accessory.
 */
const accessories = new Set(
  articles.filter(({ group }) => ['light', 'decor', 'textile', 'plant'].includes(group)).map(({ type }) => type),
)

/** A finished picture as the index of pictures knows it. */
export function mediaDocument(world: World, media: StoredMedia): IndexDocument {
  const { id, creationDate, typeMediaID, staffPick, metadata } = media
  const cells = metadata?.frustumData?.frustumCells ?? []
  // Measured for the picture as a whole, so each of its cells gets the same floor area.
  const { area } = hqrResult(world, media)
  // Sorting by search_score in descending order puts staff picks first, with 2 against 1. A
  // picture without a room cell takes its own id as its main room; with no value there, a search
  // that collapses by this field would merge all such pictures into one.
  return documentOf(
    {
      id: [id],
      creationDate: [Date.parse(creationDate)],
      status: ['success'],
      isDeleted: [false],
      'project.isDeleted': [false],
      typeID: [typeMediaID],
      search_score: [staffPick ? 2 : 1],
      quality: metadata?.quality ? [metadata.quality] : [],
      offerID: metadata?.offerId ? [metadata.offerId] : [],
      'frustumData.version': cells.length ? [VERSION] : [],
      'frustumData.uuidMainRoom': [roomCellOf(media)?.uuid ?? String(id)],
    },
    { [CELLS]: cells.map(cell => cellDocument(cell, area)) },
  )
}

function cellDocument(cell: FrustumCell, floorArea: number): IndexDocument {
  const { type, autoFurnishCapability, furnitureProducts: furniture, decorationProducts: decoration } = cell
  // An area of 0 counts as unknown and leaves floorArea empty. Decoration is counted for the floor
  // only above 0.5 in area.y, not at exactly 0.5.
  return documentOf(
    {
      [`${CELLS}.type`]: [type],
      [`${CELLS}.floorArea`]: floorArea ? [floorArea] : [],
      [`${CELLS}.autoFurnishCapability`]: [autoFurnishCapability ?? 0],
      [`${CELLS}.count.furniture`]: [furniture.length],
      [`${CELLS}.count.accessory`]: [furniture.filter(seen => seen.type.some(tag => accessories.has(tag))).length],
      [`${CELLS}.count.decoration`]: [decoration.length],
      [`${CELLS}.count.decorationFloor`]: [decoration.filter(({ area }) => area.y > 0.5).length],
      // The room's door.
      [`${CELLS}.count.bay`]: [1],
    },
    { ...infos('furnitureInfos', furniture), ...infos('decorationInfos', decoration) },
  )
}

/**
 * Weights are summed for each tag first: two products with the same style and weights of 0.25 and
 * 0.5 give one document with that key and weight 0.75. Key and weight share a document of their
 * own, which keeps each weight with its tag.
 */
function infos(name: string, products: readonly Seen[]): Record<string, IndexDocument[]> {
  const path = `${CELLS}.${name}`
  return {
    ...Object.fromEntries(
      tagKinds.map(kind => [
        `${path}.${kind}`,
        [...weightsOf(products, kind)].map(([key, weight]) =>
          documentOf({ [`${path}.${kind}.key`]: [key], [`${path}.${kind}.weight`]: [weight] }),
        ),
      ]),
    ),
    [`${path}.products`]: products.map(({ type, brandID, flags = [], area }) =>
      documentOf({
        [`${path}.products.type`]: type,
        [`${path}.products.brandID`]: [brandID],
        [`${path}.products.flags`]: flags,
        [`${path}.products.area.weight`]: [area.weight],
      }),
    ),
  }
}

const documentOf = (fields: IndexDocument['fields'], nested: IndexDocument['nested'] = {}): IndexDocument => ({
  id: '',
  tags: noTags,
  fields,
  nested,
})
