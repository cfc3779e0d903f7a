import { useMemo } from 'react'

import type { Product } from '@/models/catalog/Product'
import { type FrustumCell, type FrustumProduct, pinPointOf } from '@/models/projects/pictureAnalysis'
import { GENERIC_BRAND_ID } from '@/services/api/mediaRecords'

/** Radius of a pin's white dot. Everything else about pins is measured in it. */
export const PIN_RADIUS = 10

/** A mark on a picture, at the place of a piece of furniture. */
export interface PinProduct {
  /** Fractions of the picture; of a photo that furniture was found in, pixels. */
  x: number
  y: number
  /** The product, or the box that was found. */
  dbId: string
  name: string
  brandName: string
  brandImageURL: string
  /** The product can no longer be bought. */
  isDeleted: boolean
}
/** A piece of furniture that was found in a photo. */
export interface DetectedBox {
  id: number
  class: string
  /** How sure the service is, from 0 to 1. */
  score: number
  center: readonly [number, number]
}

/**
 * Products nearer to the upper or lower edge than this share of the picture get no pin: they are cut off, or covered by
 * the page's bars.
 */
const EDGE = 0.15
const SURE = 0.5

/**
 * The products of a picture that get pins, heaviest first, so few that no two pins touch. The width and height are those
 * that the picture is shown at.
 */
export function useFilteredFrustumProduct(
  cells: readonly FrustumCell[],
  width: number,
  height: number,
  brandFilter?: string | null,
  preferredBrands?: readonly (number | string)[],
): FrustumProduct[] {
  const candidates = useMemo(
    () => pinCandidates(cells, brandFilter, preferredBrands),
    [cells, brandFilter, preferredBrands],
  )
  return useMemo(() => thinnedOut(candidates, width, height), [candidates, width, height])
}

export function pinCandidates(
  cells: readonly FrustumCell[],
  brandFilter?: string | null,
  preferredBrands: readonly (number | string)[] = [],
): FrustumProduct[] {
  const products = cells
    .flatMap(({ furnitureInfos }) => furnitureInfos.products)
    .filter(product =>
      brandFilter
        ? String(product.brandID) === brandFilter
        : product.brandID !== GENERIC_BRAND_ID && isInSight(pinPointOf(product).y),
    )
  const preferred = new Set(preferredBrands.map(String))
  const ofPreferred = products.filter(({ brandID }) => preferred.has(String(brandID)))
  const byId = new Map<string, FrustumProduct>()
  for (const product of ofPreferred.length ? ofPreferred : products)
    if (!byId.has(product.dbId)) byId.set(product.dbId, product)
  return [...byId.values()]
}
const isInSight = (y: number): boolean => y > EDGE && y < 1 - EDGE

/** Removes pins that are too near to a heavier one. A pin that was removed drives no others away. */
export function thinnedOut(products: readonly FrustumProduct[], width: number, height: number): FrustumProduct[] {
  const distance = ((PIN_RADIUS * 4) / Math.min(width, height)) * 2
  const kept: FrustumProduct[] = []
  for (const product of [...products].sort((a, b) => b.area.weight - a.area.weight)) {
    const pin = pinPointOf(product)
    const isFree = kept.every(other => {
      const { x, y } = pinPointOf(other)
      return Math.hypot(pin.x - x, pin.y - y) >= distance
    })
    if (isFree) kept.push(product)
  }
  return kept
}

/** Pins for the products whose records have come. */
export function usePinProducts(
  frustumProducts: readonly FrustumProduct[],
  productsDetails: readonly Product[] | null | undefined,
): PinProduct[] {
  return useMemo(() => {
    const details = new Map(productsDetails?.map(product => [product.productID, product]))
    return frustumProducts.flatMap(seen => {
      const product = details.get(seen.dbId)
      if (!product) return []
      const { name = '', brandName = '', brandImageURL, isDeleted } = product
      return [{ ...pinPointOf(seen), dbId: seen.dbId, name, brandName, brandImageURL, isDeleted }]
    })
  }, [frustumProducts, productsDetails])
}

export const usePinsDetection = (
  boundingBoxes: readonly DetectedBox[] | null | undefined,
  originalWidth: number,
  originalHeight: number,
): PinProduct[] =>
  useMemo(
    () => detectionPins(boundingBoxes ?? [], originalWidth, originalHeight),
    [boundingBoxes, originalWidth, originalHeight],
  )

export const detectionPins = (boxes: readonly DetectedBox[], width: number, height: number): PinProduct[] =>
  boxes
    .filter(({ score, center: [x, y] }) => score > SURE && x > 0 && x < width && y > 0 && y < height)
    .map(({ id, class: name, center: [x, y] }) => ({
      x,
      y,
      dbId: String(id),
      name,
      brandName: '',
      brandImageURL: '',
      isDeleted: false,
    }))
