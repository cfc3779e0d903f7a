import { Measurement } from '@/i18n/Measurement'
import { numberText } from '@/i18n/numbers'
import { translateName } from '@/i18n/translate'
import type { Product } from '@/models/catalog/Product'

/** A picture on a card, as collections and the pages of rooms show it. */
export interface MediaItem {
  id: string | number
  uri: string
  username?: string | null
  mediaName?: string | null
  index?: number
}
export const isMediaItem = (item: Product | MediaItem | null | undefined): item is MediaItem =>
  Boolean(item && 'uri' in item)

/** The product's brand; for a user's own product, the tool that it was made with. */
export function subtitleOf(item: Product | MediaItem): string | null {
  if (isMediaItem(item)) return item.username ?? null
  return item.brandName || (item.configuratorName && translateName('catalog.configuratorsKey', item.configuratorName))
}

const sides = ['width', 'depth', 'height'] as const
/** The sizes that are known, each in the measure of the user: "120 cm", or in feet and inches. */
export const sizeTexts = (
  parameters: readonly { id: string; defaultValue?: number }[],
  isMetric: boolean,
): { id: (typeof sides)[number]; text: string }[] =>
  sides.flatMap(id => {
    const size = parameters.find(parameter => parameter.id === id)?.defaultValue
    if (size === undefined) return []
    return { id, text: isMetric ? `${numberText(size / 10)} cm` : Measurement.getImperialDisplayValue(size) }
  })

/** Width, depth and height: "120x60x75 cm", or in feet and inches. Nothing unless all three are known. */
export function dimensionsText(product: Pick<Product, 'getDimensions'>, isMetric: boolean): string | null {
  const sizes = product.getDimensions()
  if (!sizes) return null
  const all = [sizes.width, sizes.depth, sizes.height]
  return isMetric
    ? `${all.map(size => numberText(size / 10)).join('x')} cm`
    : all.map(size => Measurement.getImperialDisplayValue(size)).join('x')
}
