import type { ProductRecord, VariationValue } from './product'
import { getBestTranslation, getThumbnailPrefix } from './productTexts'

export const COLOR_PARAM_ID = 'color'

/** Name and picture of a parameter's value. */
export interface ValueInfo {
  id: string
  name: string | null
  smallThumbnail: string | null
  mediumThumbnail?: string | null
}
/** For each parameter the chosen value: the ids of its products, joined by ",". */
export type ChosenValues = Record<string, string | undefined>
export interface FamilyVariation {
  productID: string
  values: ChosenValues
  name?: string
  image?: string
  brand: { id?: number; name?: string }
}
/** The parameters by which the products of a family differ. */
export interface FamilyVariations {
  /** The colour comes first. */
  paramIDs: string[]
  products: FamilyVariation[]
  valueInfos: Record<string, Record<string, ValueInfo>>
}

/** A key that is equal for products that only differ by colour. */
export const getNonColorVariationKey = (parameterIDs: Record<string, readonly string[]>): string =>
  Object.entries(parameterIDs)
    .filter(([id]) => id !== COLOR_PARAM_ID)
    .map(([id, values]) => `${id}:${[...values].sort().join(',')}`)
    .sort()
    .join('|')

export const getColorSiblingKey = ({
  familyID,
  variationKey,
}: Pick<ProductRecord, 'familyID' | 'variationKey'>): string => `${familyID}|${variationKey}`

export function groupColorSiblings(products: readonly ProductRecord[]): Map<string, ProductRecord[]> {
  const groups = new Map<string, ProductRecord[]>()
  for (const product of products) {
    const key = getColorSiblingKey(product)
    const group = groups.get(key)
    if (group) group.push(product)
    else groups.set(key, [product])
  }
  return groups
}

/**
 * One entry for each colour, from the first product that has it. Colours that the catalog doesn't know are left out.
 */
export function buildColorValues(
  colors: ReadonlyMap<string, ProductRecord>,
  siblings: readonly ProductRecord[],
  selectedColor: string | undefined,
): VariationValue[] {
  const values = new Map<string, VariationValue>()
  for (const product of siblings) {
    const [id] = product.colorIDs
    const color = id === undefined ? undefined : colors.get(id)
    if (id === undefined || !color || values.has(id)) continue
    values.set(id, {
      id,
      ...swatchOf(color),
      productThumbnail: product.presentation.thumbnail?.largeResolutionURL || null,
      productID: product.productID,
      product,
      selected: id === selectedColor,
    })
  }
  return [...values.values()]
}

/** Thousands of products have the same few colours, so each colour's look is only computed once. */
const swatches = new WeakMap<ProductRecord, Pick<VariationValue, 'name' | 'thumbnail'>>()
function swatchOf(color: ProductRecord): Pick<VariationValue, 'name' | 'thumbnail'> {
  const swatch = swatches.get(color) ?? {
    name: getBestTranslation(color.definition.translations)?.name ?? null,
    thumbnail: getMaterialThumbnail(color),
  }
  swatches.set(color, swatch)
  return swatch
}

type Material = Pick<ProductRecord, 'nk3UUID' | 'presentation'>
export const getMaterialThumbnail = ({ nk3UUID, presentation }: Material): string =>
  presentation.thumbnail?.smallResolutionURL || `${getThumbnailPrefix(nk3UUID ?? '', true)}64.jpg`
export const getMaterialMediumThumbnail = ({ nk3UUID, presentation }: Material): string =>
  presentation.thumbnail?.mediumResolutionURL || `${getThumbnailPrefix(nk3UUID ?? '', true)}256.jpg`

/** The values of a product. Missing ones are taken from the most similar product of the family. */
export function getProductValues(
  { paramIDs, products }: FamilyVariations,
  productID: string,
): ChosenValues | undefined {
  const own = products.find(product => product.productID === productID)?.values
  if (!own) return undefined
  const likeness = ({ values }: FamilyVariation) =>
    paramIDs.filter(id => own[id] !== undefined && own[id] === values[id]).length
  const completed = { ...own }
  for (const id of paramIDs.filter(id => own[id] === undefined)) {
    const closest = best(
      products.filter(({ values }) => values[id] !== undefined),
      likeness,
      0,
    )
    if (closest) completed[id] = closest.values[id]
  }
  return completed
}

/**
 * The values that can be chosen for a parameter if the others stay the same. If there are too few, all values of the
 * family.
 */
export function getParamOptions(variations: FamilyVariations, paramID: string, chosen: ChosenValues): ValueInfo[] {
  const { paramIDs, products, valueInfos } = variations
  const optionsOf = (some: readonly FamilyVariation[]) =>
    [...new Set(some.map(({ values }) => values[paramID]).filter(value => value !== undefined))].map(
      value => valueInfos[paramID]?.[value] ?? { id: value, name: null, smallThumbnail: null },
    )
  const others = paramIDs.filter(id => id !== paramID)
  const fitting = optionsOf(products.filter(({ values }) => others.every(id => values[id] === chosen[id])))
  return fitting.length >= (paramID === COLOR_PARAM_ID ? 1 : 2) ? fitting : optionsOf(products)
}

/** The product for a changed value: the one that keeps most of the others. */
export function resolveProduct(
  { paramIDs, products }: FamilyVariations,
  chosen: ChosenValues,
  paramID: string,
  value: string,
): FamilyVariation | undefined {
  return best(
    products.filter(({ values }) => values[paramID] === value),
    ({ values }) => paramIDs.filter(id => id !== paramID && values[id] === chosen[id]).length,
    -1,
  )
}

/** The first item with the highest score, if that is above `floor`. */
function best<Item>(items: readonly Item[], score: (item: Item) => number, floor: number): Item | undefined {
  let found: Item | undefined
  let highest = floor
  for (const item of items) {
    const value = score(item)
    if (value > highest) [found, highest] = [item, value]
  }
  return found
}
