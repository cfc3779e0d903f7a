import type { FrustumProduct, PictureAnalysis } from '@/services/api/mediaRecords'

/** A part of a picture with the products in it; of a room, with the room's UUID. */
export type FrustumCell = PictureAnalysis['media']['frustumCells'][number]
export type { FrustumProduct }

/** Where a product's pin stands, in fractions of the picture's width and height. */
export function pinPointOf({ area: { voronoiCentroid, x, y } }: FrustumProduct): { x: number; y: number } {
  return voronoiCentroid ?? { x, y }
}
