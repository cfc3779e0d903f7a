/*
 * Makes the collections that two users start with, out of the published pictures and products of
 * the catalog. Products and pictures are taken by position, so a reordered catalog changes what a
 * collection holds.
 */
import { loadProducts } from './catalog'
import { daysAgo } from './time'
import type { StoredCollection } from '../services/collections'
import type { Ground } from '../services/records'

export function firstCollections({ medias }: Ground): StoredCollection[] {
  const pictures = medias.filter(({ isPublished }) => isPublished)
  const products = loadProducts().filter(
    ({ categoryID, isDeleted, search }) => categoryID === 1 && !isDeleted && !search.window,
  )
  // Pictures start at the last digit of the id: 600_004 with 2 images takes positions 4 and 5.
  // Item `i` was added `i` days before the update, so up to 11 items stay within the 10 days since
  // creation.
  const collection = (
    id: number,
    userId: number,
    name: string,
    productIds: string[],
    images: number,
    age: number,
  ): StoredCollection => ({
    id,
    userId,
    name,
    creationDate: daysAgo(age + 10),
    updateDate: daysAgo(age),
    products: productIds.map((product, i) => ({ id: product, additionDate: daysAgo(age + i) })),
    images: pictures
      .slice(id % 10, (id % 10) + images)
      .map(({ id: picture }, i) => ({ id: picture, additionDate: daysAgo(age + i) })),
  })
  const ids = (from: number, to: number) => products.slice(from, to).map(({ productID }) => productID)
  return [
    collection(600_001, 101, 'Living room ideas', ids(0, 9), 6, 1),
    collection(600_002, 101, 'One of each', ids(20, 21), 1, 3),
    collection(600_003, 101, 'For later', [], 1, 5),
    collection(600_004, 101, 'Kitchen / bath & hall', [...ids(40, 43), 'gone-from-the-catalog'], 2, 8),
    collection(600_005, 102, 'Lucas’ favourites', ids(30, 36), 4, 2),
  ]
}
