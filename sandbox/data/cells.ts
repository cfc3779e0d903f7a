import { loadProducts, type CatalogProduct } from './catalog'
import { uuidOf } from './ids'
import type { FrustumCell, Seen } from '../../app/services/api/types'
import type { SeenItem } from '../../engine/darkroom/pins'
import type { RoomCut } from '../../engine/plan/types'

let products: Map<string, CatalogProduct> | undefined
const find = (id: string) => {
  products ??= new Map(loadProducts().map(product => [product.productID, product]))
  return products.get(id)
}

/** The part of a picture's record that says which room and products it shows, and where in the picture. */
export function cellOf(
  cut: RoomCut,
  levelIndex: number,
  things: readonly SeenItem[],
  autoFurnishCapability: number,
): FrustumCell {
  const furniture = things.flatMap(({ item, pin, ...area }): Seen[] => {
    const product = find(cut.items.find(other => other.id === item)?.product.dbId ?? '')
    return product ? [seen(product, item, { ...area, voronoiCentroid: pin })] : []
  })
  return {
    uuid: cut.room.id,
    type: 'Room',
    levelIndex,
    roomVector: String(cut.room.type),
    autoFurnishCapability,
    furnitureProducts: furniture.sort((a, b) => b.area.weight - a.area.weight),
    decorationProducts: coverings(cut),
  }
}

const seen = (
  { productID, definition, classification }: CatalogProduct,
  uuid: string,
  area: Seen['area'],
  flags?: string[],
): Seen => ({
  dbId: productID,
  uuid,
  brandID: definition.brandID ?? 15,
  type: definition.typeID ? [definition.typeID] : [],
  color: classification?.colorTagIDs ?? [],
  style: classification?.styleTagIDs ?? [],
  room: classification?.roomTagIDs ?? [],
  area,
  ...(flags && { flags }),
})

function coverings({ room, walls }: RoomCut): Seen[] {
  const ids = [room.floor.material?.dbId, ...walls.flatMap(wall => wall.sides.map(side => side.material?.dbId))]
  return [...new Set(ids)].flatMap((id, i) => {
    const product = id ? find(id) : undefined
    return product
      ? [
          seen(
            product,
            uuidOf(`${room.id} ${id}`),
            // Furniture hides most of a floor or wall. Its pin is placed low or high in the picture, where it is
            // visible and no pin stands on a sofa.
            { x: 0.5, y: i ? 0.1 : 0.9, width: 0.4, height: 0.2, weight: 0.1 },
            i === 2 ? ['isDefault'] : undefined,
          ),
        ]
      : []
  })
}
