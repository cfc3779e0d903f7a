import { existsSync } from 'node:fs'

import type { World } from '../World'
import type { StoredUserProduct } from './userProductRecords'
import type { CatalogProduct } from '../../data/catalog'
import { likenessAmong } from '../../data/userProducts'
import { catalogOf } from '../catalog/catalogRecords'

/** The catalog product whose look stands for a seeded user's product, which has no file of its own. */
export const likenessOf = (
  world: World,
  { id, classification: { categoryTagID } }: Pick<StoredUserProduct, 'id' | 'classification'>,
): CatalogProduct => likenessAmong(catalogOf(world).products, id, categoryTagID)

/**
 * The shape from which the planner builds a user's product: from the uploaded file if there is one, else from a similar
 * catalog product.
 */
export function shapeOf(world: World, product: StoredUserProduct): CatalogProduct['shape'] {
  const { nk3UUID, size: ownSize } = product
  const has = (name: string) => existsSync(world.path('uploads', 'products', nk3UUID, name))
  if (has('model.glb')) return { kind: 'uploaded', values: { model: nk3UUID, ...ownSize } }
  if (product.definition.categoryID === 3 && has('picture.jpg'))
    return { kind: 'covering', values: { finish: `own/${nk3UUID}` } }
  const { shape, parameters } = likenessOf(world, product)
  const size = (id: string) => parameters?.definition[id]?.defaultValue
  const sizes = ['width', 'depth', 'height'].flatMap(id => (size(id) ? [[id, Number(size(id))] as const] : []))
  return shape && { ...shape, values: { ...shape.values, ...Object.fromEntries(sizes) } }
}
