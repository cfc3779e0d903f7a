/*
 * Pairs each room shot with its webp picture and the JSON map of the things in it, and names those
 * things from the product catalog. The pairing rests on the shot's id, which is the base name of
 * both files. A shot that lacks either file is left out of `taken` but still counts in `rooms`.
 */
import type {} from 'expo/types'

import { type CatalogProduct, loadProducts } from '../../sandbox/data/catalog'
import type { PhotoMap } from '../../sandbox/data/photos'
import { markOf, roomShots } from '../../sandbox/data/rooms'
import { nameIn } from '../../sandbox/data/tags'

const ENGLISH = 2
/**
 * Width divided by height for each camera shape: about 1.5 for wide and 0.67 for tall.
 */
const ratios = { wide: 1600 / 1067, tall: 1 / 1.5, square: 1 }

export interface Photograph {
  id: string
  title: string
  interior: string
  room: string
  ratio: number
  source: number
  isCurrent: boolean
  things: Thing[]
}
/** `product` is absent when the plan no longer holds the thing. */
export type Thing = PhotoMap['things'][number] & { name: string; product?: CatalogProduct }

/** The rooms whose pictures lie in the folder when the page is built, and how many there are in all. */
export function photographs(): { taken: Photograph[]; rooms: number } {
  // The bundler resolves these contexts at build time, so folder, flag and pattern must stay
  // literals.
  const pictures = (require as NodeJS.Require).context('../../sandbox/data/photographs', false, /\.webp$/)
  const maps = (require as NodeJS.Require).context('../../sandbox/data/photographs', false, /\.json$/)
  const catalog = new Map(loadProducts().map(product => [product.productID, product]))
  const nameOf = ({ productID, definition }: CatalogProduct) =>
    definition.translations.find(({ languageCode }) => languageCode === 'en-GB')?.name ?? productID
  const shots = roomShots()
  const taken = shots
    .filter(({ id }) => pictures.keys().includes(`./${id}.webp`) && maps.keys().includes(`./${id}.json`))
    .map((shot): Photograph => {
      const { id, interior, name, camera, doc } = shot,
        map = maps<PhotoMap>(`./${id}.json`)
      // Keyed by the plan item's own id, so two items of one product stay apart. Only the first
      // level is indexed.
      const products = new Map(doc.levels[0].items.map(item => [item.id, catalog.get(item.product.dbId)]))
      // The title uses the id up to its first hyphen: "sofaWall-tall" would give "Sofa wall".
      return {
        id,
        title: titleOf(id.replace(/-.*/, '')),
        interior: nameIn(interior.tag, ENGLISH),
        room: name,
        ratio: ratios[camera.shape],
        source: pictures<number>(`./${id}.webp`),
        isCurrent: map.plan === markOf(shot),
        things: map.things.map(thing => {
          const product = products.get(thing.item)
          return { ...thing, product, name: product ? nameOf(product) : 'no longer in the plan' }
        }),
      }
    })
  return { taken, rooms: shots.length }
}

/** Makes a title of a layout's name: "sofaWall" becomes "Sofa wall". */
const titleOf = (name: string) =>
  name
    .replace(/^./, first => first.toUpperCase())
    .replace(/[A-Z]/g, (letter, at) => (at ? ` ${letter.toLowerCase()}` : letter))
