/*
 * Turns a project into tabs that each carry both furniture and materials, so one set of tabs
 * serves either kind of list.
 */
import { getLevelNameFromNumber } from '@/i18n/levels'
import { translate } from '@/i18n/translate'
import type { Product } from '@/models/catalog/Product'
import type { ProjectV2 } from '@/models/projects/ProjectModelV2'
import type { ProductKind } from '@/navigation/projectRoutes'

export interface ProductTab extends Record<ProductKind, readonly Product[]> {
  key: string
  title: string
}

/** Tabs for the whole project and for each room. A room without products has none. */
export function productTabs(project: ProjectV2): ProductTab[] {
  const { furnitures, materials } = project
  // The level's ID is part of the key, which keeps rooms of different levels apart.
  const rooms = project.levels.flatMap(({ id, signedIndex, rooms }) =>
    rooms.map(room => ({
      key: `${id}-${room.id}`,
      title: `${getLevelNameFromNumber(signedIndex)} - ${room.name}`,
      furnitures: project.furnituresFromFurnituresDesc(room.furnitures),
      materials: project.materialsFromFurnituresDesc(room.materials),
    })),
  )
  // The first tab is present even in an empty project. A room with 2 and 0 products stays; one
  // with 0 and 0 is dropped.
  return [
    { key: 'all', title: translate('catalog.category.all'), furnitures, materials },
    ...rooms.filter(({ furnitures, materials }) => furnitures.length + materials.length > 0),
  ]
}
