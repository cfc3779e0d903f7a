/*
 * Reads media records in two separate ways. convertProjectMedias reduces a record to the older
 * shape, with its size taken out of the metadata. fillMediaToRoom goes through the cells of a
 * rendered picture, adds the weight of each product to its tags in several Weights and names the
 * heaviest of each kind; cellOf and productOf then rebuild the product lists without entries that
 * have no valid place.
 */
import { Logger } from '../Logger'
import { RealisticVideoDimensions } from '../renderSizes'
import { uuid } from '../uuid'
import type { FrustumCell, Media, MediaMeta, Seen } from './types'

/** A picture of a project that earlier versions kept on the device. */
export interface LegacyMedia {
  name: string | null
  typeMediaID: string
  creationDate: string
  url: string
  id: number
  metadata: MediaMeta | null
  resolution: { width: number; height: number } | null
  status: Media['status']
}

/**
 * Metadata is kept only if it has a quality or an update date. A video (type 7) gets its quality
 * from its size and so always keeps it, even when the record had none. A record without a type
 * becomes "1".
 */
export function convertProjectMedias(media: Media): LegacyMedia {
  const { name, typeMediaID, creationDate, url, id, status } = media
  const [width, height] = media.metadata?.resolution ?? []
  const metadata = typeMediaID === 7 ? { ...media.metadata, quality: videoQuality(width, height) } : media.metadata
  return {
    name,
    typeMediaID: String(typeMediaID ?? 1),
    creationDate,
    url,
    id,
    status,
    metadata: metadata?.quality || metadata?.updateDate ? metadata : null,
    resolution: width !== undefined && height !== undefined ? { width, height } : null,
  }
}

/**
 * A size that matches neither definition counts as "FourK".
 */
function videoQuality(width?: number, height?: number): MediaMeta['quality'] {
  const is = (definition: 'video720p' | 'video1080p') =>
    RealisticVideoDimensions.some(sizes => sizes[definition].width === width && sizes[definition].height === height)
  return is('video720p') ? 'Medium' : is('video1080p') ? 'High' : 'FourK'
}

/**
 * A product in a picture. Its box and pin are fractions of the picture; a higher weight means that more of it shows.
 */
export type FrustumProduct = Pick<Seen, 'area' | 'dbId' | 'uuid' | 'type'> & { brandID: number | null }

export interface PictureAnalysis {
  media: Pick<Media, 'id' | 'creationDate' | 'url' | 'name'> & {
    typeMediaID: string
    metadata: null
    frustumCells: {
      uuid: string
      furnitureInfos: { products: FrustumProduct[] }
      roomVector: string | null
      autoFurnishCapability: number | null
    }[]
  }
  /**
   * This and the fields below are absent for a picture without frustum cells.
   */
  roomUUID?: string
  levelIndex?: number
  furnitureIDs?: string[]
  materialIDs?: string[]
  tags?: { colorTag?: string; styleTag?: string; roomTag?: string; productBrandTag?: string; materialBrandTag?: string }
}

/** Products without a maker of their own. */
export const GENERIC_BRAND_ID = 15

/** The content of a rendered picture: its products, and the colour, style, room and brands that cover most of it. */
export function fillMediaToRoom({ id, creationDate, url, name, typeMediaID, metadata }: Media): PictureAnalysis {
  const media = { id, creationDate, url, name, typeMediaID: String(typeMediaID), metadata: null }
  const cells = metadata?.frustumData?.frustumCells
  // An empty list of cells does not end here: it gives empty id lists, a new room uuid and level
  // -1.
  if (!cells) return { media: { ...media, frustumCells: [] } }

  // Shared by all cells, so a tag seen in two of them is weighed by the sum.
  const weights = {
    color: new Weights(),
    style: new Weights(),
    room: new Weights(),
    productBrand: new Weights(),
    materialBrand: new Weights(),
  }
  const furniture = new Set<string>()
  const materials = new Set<string>()
  for (const { furnitureProducts, decorationProducts } of cells) {
    for (const {
      dbId,
      brandID,
      area: { weight },
      color,
      style,
      room,
    } of furnitureProducts.filter(({ brandID }) => brandID)) {
      // A generic brand never becomes the brand tag, but the product's colours, styles and rooms
      // still count.
      if (brandID !== GENERIC_BRAND_ID) weights.productBrand.add(brandID, weight)
      furniture.add(dbId)
      color.forEach(tag => weights.color.add(tag, weight))
      style.forEach(tag => weights.style.add(tag, weight))
      room.forEach(tag => weights.room.add(tag, weight))
    }
    for (const {
      dbId,
      brandID,
      area: { weight },
      flags,
    } of decorationProducts) {
      // Default coverings add to the brand as well; only their ids are held back. Brand 0 is not
      // filtered out here and is dealt with in `heaviest`.
      if (brandID !== GENERIC_BRAND_ID) weights.materialBrand.add(brandID, weight)
      // "isDefault" marks the coverings of every new room, which nobody has chosen.
      if (flags?.[0] !== 'isDefault') materials.add(dbId)
    }
  }
  const room = cells.find(({ type }) => type === 'Room')
  const tags = {
    colorTag: weights.color.heaviest,
    styleTag: weights.style.heaviest,
    roomTag: weights.room.heaviest,
    productBrandTag: weights.productBrand.heaviest,
    materialBrandTag: weights.materialBrand.heaviest,
  }
  // The id lists were filled before productOf checked any place, so they can name products that
  // the cells lack. Tags without a winner are left out. Without a cell of type "Room" the uuid is
  // a new one on each call.
  return {
    media: { ...media, frustumCells: cells.map(cellOf) },
    roomUUID: room?.uuid ?? uuid(),
    levelIndex: room?.levelIndex ?? -1,
    furnitureIDs: [...furniture],
    materialIDs: [...materials],
    tags: Object.fromEntries(Object.entries(tags).filter(([, tag]) => tag)),
  }
}

/**
 * Furniture comes before decoration in one list, and products with brand 0 are left out of both.
 */
const cellOf = ({
  uuid,
  furnitureProducts,
  decorationProducts,
  roomVector = null,
  autoFurnishCapability = null,
}: FrustumCell) => ({
  uuid,
  furnitureInfos: {
    products: [...furnitureProducts, ...decorationProducts].filter(({ brandID }) => brandID).flatMap(productOf),
  },
  roomVector,
  autoFurnishCapability,
})

/** Undefined for a product without a valid place, which is left out. */
function productOf({ area, dbId, uuid, type, brandID }: Seen): FrustumProduct[] {
  // A missing area gives undefined five times. Number.isFinite rejects that, and numbers written
  // as text too, since it converts nothing.
  const places = [area?.x, area?.y, area?.width, area?.height, area?.weight]
  if (places.every(Number.isFinite) && typeof dbId === 'string' && typeof uuid === 'string') {
    // Types may be text: "12" becomes 12, while "sofa" becomes NaN and is dropped.
    return [{ area, dbId, uuid, type: (type ?? []).map(Number).filter(Number.isInteger), brandID: Number(brandID) }]
  }
  // One unreadable product is logged and skipped, and the rest of the picture is kept.
  Logger.captureException('api-utils-convert.fillMediaToRoom: Invalid product skipped', new Error(String(dbId)))
  return []
}

class Weights {
  private readonly totals = new Map<string, number>()

  add(tag: number, weight: number) {
    this.totals.set(String(tag), (this.totals.get(String(tag)) ?? 0) + weight)
  }

  /** The tag with the largest total. If several are equal, the first one. */
  get heaviest(): string | undefined {
    // Starting from 0, a tag whose total is 0 cannot win.
    let best: [string | undefined, number] = [undefined, 0]
    for (const entry of this.totals) if (entry[1] > best[1]) best = entry
    // When "0" is heaviest there is no tag at all; the second heaviest does not take its place.
    return best[0] === '0' ? undefined : best[0]
  }
}
