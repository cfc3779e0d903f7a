import type { Item, Opening, Ref, Values, Vec } from './types'
import { kinds } from '../furniture/kinds'
import type { ShapeValues } from '../furniture/types'

/** What the page knows about a product of the catalog or of a user. */
export interface ProductInfo {
  ref: Ref
  name: string
  brand: { id: number; name: string }
  /** Square thumbnail. */
  image: string
  category: 'furniture' | 'opening' | 'material' | 'stair' | 'moulding' | 'other'
  typeID?: number
  familyID?: string
  /** Width, depth, height in mm. */
  size: Vec
  /** What `engine/furniture/{kind}.ts` builds it from. An item's own `values` go over these. */
  shape?: { kind: string; values: Values }
  /** Parameters that the user may change, by id. */
  editable: ReadonlySet<string>
  /** The products that cover its parts as long as the user chooses no others. */
  coverings?: Readonly<Record<string, Ref>>
  /** Ids of the products that can take the place of its exchangeable parts. */
  accessories?: Readonly<Record<string, readonly string[]>>
}

/** The values to build a thing with: the product's own, then what the user changed, then its size in mm. */
export const valuesOf = (
  product: Pick<ProductInfo, 'shape'>,
  thing: Pick<Item, 'size' | 'values' | 'lightOn'> | Opening,
): Values => ({
  ...product.shape?.values,
  ...thing.values,
  ...('lightOn' in thing && { 'light-switch': Boolean(thing.lightOn) }),
  ...('size' in thing
    ? { width: thing.size.x, depth: thing.size.y, height: thing.size.z }
    : { width: thing.width, height: thing.height }),
})

export const kindOf = (product: Pick<ProductInfo, 'shape'> | undefined) =>
  product?.shape ? kinds[product.shape.kind] : undefined

/** What hangs on a wall looks into the room: there is nothing to turn. */
export const canTurn = (product: ProductInfo | undefined): boolean => kindOf(product)?.place !== 'wall'

export const isRef = (value: unknown): value is Ref => typeof value === 'object' && value !== null && 'dbId' in value

/** The word that stands for this product in another thing's values: a covering's finish, an accessory's form. */
export function wordFor(shape: ProductInfo['shape']): string | undefined {
  const word = shape?.values.finish ?? shape?.values.form
  return typeof word === 'string' ? word : undefined
}

/** The values with each product replaced by its word, as `build` wants them. */
export const shapeValues = (values: Values, wordOf: (ref: Ref) => string | undefined): ShapeValues => {
  const plain: ShapeValues = {}
  for (const [id, value] of Object.entries(values)) {
    const own = isRef(value) ? wordOf(value) : value
    if (own !== undefined) plain[id] = own
  }
  return plain
}
