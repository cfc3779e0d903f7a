/*
 * Builds the starting records of what users made, and picks for each a catalog product whose
 * colour and material tags it borrows. The pick depends on the record's id and on the order and
 * length of the product list, so the same catalog gives the same tags again. The catalog therefore
 * has to load, with at least one product, before any record can be made.
 */
import { type CatalogProduct, loadProducts } from './catalog'
import { uuidOf } from './ids'
import { daysAgo } from './time'
import type { Configurator, Processing } from '../../app/services/api/types'
import type { StoredUserProduct } from '../services/userProducts/userProductRecords'

const configurators: Configurator[] = [
  '3dEditor',
  'desktop',
  'teskar',
  'Kestrin',
  'Loomara',
  'Volumo',
  'ulmeric_temp_24',
  'ulmeric_temp_26',
]
const makes = [
  [204, 'Sofa'],
  [92, 'Coffee table'],
  [67, 'Shelf'],
  [136, 'Lamp'],
  [104, 'Table'],
  [12, 'Wardrobe'],
  [230, 'Vase'],
  [7, 'Armchair'],
] as const
const adjectives = ['My', 'Grandfather’s', 'Blue', 'Little', 'Hand-made', 'Round', 'Old', 'Tall']

/**
 * The catalog product whose look stands for something that a seeded user has made: one of the same kind, if the catalog
 * sells any.
 */
export function likenessAmong(
  products: readonly CatalogProduct[],
  id: string,
  categoryTagID: number | null,
): CatalogProduct {
  // Fabrics carry the tag 610 and match by category 3 as well as by type; other tags match by type
  // alone.
  const alike = products.filter(
    ({ definition: { typeID }, categoryID }) => typeID === categoryTagID || (categoryTagID === 610 && categoryID === 3),
  )
  // With nothing alike, the whole list serves, so the result is undefined only if `products` is
  // empty or `id` isn't a number.
  const candidates = alike.length ? alike : products
  // The remainder spreads neighbouring ids over the candidates: with seven of them, id 810100
  // gives 810100 % 7 = 4, the fifth.
  return candidates[Number(id) % candidates.length]
}

/** What users made themselves: models, configured pieces, and materials from pictures. */
export function firstUserProducts(): StoredUserProduct[] {
  const make = (userId: number, i: number): StoredUserProduct => {
    const isMaterial = i % 9 === 8
    const [categoryTagID, name] = isMaterial ? ([610, 'Fabric'] as const) : makes[i % makes.length]
    // The id also chooses the likeness below, so a new numbering would change the tags too.
    const id = String(800_000 + userId * 100 + i)
    // The catalog spells these fields with `IDs` and the stored record with `Ids`. A likeness
    // without a classification leaves both lists empty.
    const { colorTagIDs: colorTagIds, materialTagIDs: materialTagIds } = likenessAmong(
      loadProducts(),
      id,
      categoryTagID,
    ).classification ?? { colorTagIDs: [], materialTagIDs: [] }
    return {
      id,
      userId,
      nk3UUID: uuidOf(`user product ${id}`),
      isDeleted: false,
      availability: i % 7 === 5 ? 0 : 1,
      colorTagIds,
      materialTagIds,
      classification: { categoryTagID, colorTagIds, materialTagIds },
      configuration: { configuratorID: isMaterial ? 'photoUploader' : configurators[i % configurators.length] },
      definition: {
        categoryID: isMaterial ? 3 : 1,
        commercialInfos: [
          {
            name: `${adjectives[(i * 3 + Math.floor(i / adjectives.length) + userId) % adjectives.length]} ${name.toLowerCase()}`,
            commercialDescription: i % 3 ? null : 'Made for this project.',
            language: 'en-GB',
          },
        ],
      },
      // The first few are in every state of the work on a model.
      status: (userId === 101 && i > 0 && i < 8 ? i : 3) as Processing,
      dateCreation: daysAgo(i * 3 + 2),
      dateUpdate: daysAgo(i * 3 + 1),
    }
  }
  const amounts = [
    [101, 45],
    [102, 5],
    [110, 24],
    [111, 18],
    [113, 12],
  ]
  return amounts.flatMap(([userId, count]) => Array.from({ length: count }, (_, i) => make(userId, i)))
}
