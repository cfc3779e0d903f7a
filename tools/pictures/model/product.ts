import { createHash } from 'node:crypto'

import { rasterize, type Picture } from './rasterize'
import { Piece } from '../../../engine/furniture/Piece'
import { kinds } from '../../../engine/furniture/kinds'
import { type Sitting, sittingOf } from '../../../engine/furniture/light/studio'
import { shadowCatcher, type PortraitThing } from '../../../engine/furniture/light/triangles'
import { material } from '../../../engine/furniture/materials'
import { texture } from '../../../engine/furniture/textures/textures'
import type { Kind, Material, Part } from '../../../engine/furniture/types'
import type { CatalogProduct } from '../../../sandbox/data/catalog'

/** Raise this when light, view or ground change: then every portrait is made anew. */
const edition = 1

/** A text that changes when the portrait would: it depends on each corner, surface and texture. */
export function looksOf(product: CatalogProduct): string {
  const hash = createHash('sha256').update(`${edition}`)
  const surface = (look: Material) =>
    hash.update(JSON.stringify(look)).update(look.texture ? paintingOf(look.texture) : '')
  const parts = partsOf(product)
  if (!parts) surface(material(String(product.shape?.values.finish)))
  for (const { positions, normals, uvs, indices, material: look } of parts ?? []) {
    for (const list of [positions, normals, uvs, indices])
      hash.update(new Uint8Array(list.buffer, list.byteOffset, list.byteLength))
    surface(look)
  }
  return hash.digest('hex').slice(0, 16)
}

const paintings = new Map<string, string>()
function paintingOf(name: string) {
  const known =
    paintings.get(name) ??
    createHash('sha256').update(texture(name, 64).color).update(texture(name, 64).normal).digest('hex')
  paintings.set(name, known)
  return known
}

/** The thing that was built last, kept because its portrait is usually made right after its look was asked for. */
let built: { uuid: string; parts: Part[] | undefined } | undefined
function partsOf(product: CatalogProduct) {
  if (built?.uuid !== product.nk3UUID) built = { uuid: product.nk3UUID, parts: build(product) }
  return built.parts
}

/** Builds a product's parts; coverings have none. */
function build({ shape, parameters }: CatalogProduct) {
  if (!shape) throw new Error('Nobody knows how to build this')
  if (!(shape.kind in kinds)) return undefined
  const sizes = Object.fromEntries(
    ['width', 'depth', 'height'].flatMap(name =>
      parameters?.definition[name]?.defaultValue ? [[name, parameters.definition[name].defaultValue]] : [],
    ),
  )
  return kinds[shape.kind].build({ ...shape.values, ...sizes }, 'photo').parts
}

/** A product by itself, on white. */
export function portraitOf(product: CatalogProduct, size: number): Pick<Picture, 'pixels'> {
  const parts = partsOf(product),
    { kind = '', values = {} } = product.shape ?? {}
  return parts ? portray(parts, kinds[kind].place, size) : swatchOf(String(values.finish), size)
}

/**
 * The portrait of any built thing, with the light and from the side that suit its place: standing, hanging or lying.
 */
export function portray(parts: Part[], place: Kind['place'], size: number): Picture {
  const { low, high, view, studio, ground } = sittingOf(parts, place, size)
  const things: PortraitThing[] = [{ parts }]
  if (ground) things.push(groundOf(Math.max(...high.map((value, axis) => value - low[axis])), ground))
  return rasterize(things, view, studio)
}

/** The ground below a thing, in small squares, because a triangle that reaches behind the camera can't be drawn. */
function groundOf(reach: number, { at, normal }: NonNullable<Sitting['ground']>): PortraitThing {
  const squares = Array.from({ length: 256 }, (_, i) => [(i % 16) - 8, Math.floor(i / 16) - 8].map(n => n * reach))
  const positions = squares.flatMap(([x, y]) =>
    [
      [0, 0],
      [1, 0],
      [1, 1],
      [0, 1],
    ].flatMap(([dx, dy]) => at(x + dx * reach, y + dy * reach)),
  )
  const mesh = {
    positions,
    normals: positions.map((_, i) => normal[i % 3]),
    indices: squares.flatMap((_, i) => [0, 1, 2, 0, 2, 3].map(corner => i * 4 + corner)),
  }
  return { parts: new Piece('planner', 0).add('roller #ffffff', mesh).built().parts, id: shadowCatcher }
}

/** A sample of a covering, half a metre to two metres wide. */
function swatchOf(finish: string, size: number): Pick<Picture, 'pixels'> {
  const { texture: name, color } = material(finish)
  const painted = name ? texture(name, 1024) : undefined
  const pixels = new Uint8Array(size * size * 3)
  // pictures that are painted for a whole wall are shown whole
  const shown =
    painted && !/^(mural|blossom|wainscot|panelling)/.test(finish)
      ? Math.min(1, Math.max(0.5, 1.2 / painted.metres))
      : 1
  for (let y = 0, i = 0; y < size; y++) {
    for (let x = 0; x < size; x++, i++) {
      // It is a little lighter at the upper left, as if light fell from there.
      const light = 1.03 - (0.1 * (x + y)) / (2 * size)
      const from = painted
        ? (Math.floor((y / size) * shown * painted.size) * painted.size +
            Math.floor((x / size) * shown * painted.size)) *
          4
        : 0
      const relief = painted
        ? 1 + ((painted.normal[from + 1] - 127.5) / 127.5) * 0.35 - ((painted.normal[from] - 127.5) / 127.5) * 0.35
        : 1
      for (let k = 0; k < 3; k++)
        pixels[i * 3 + k] = Math.min(
          255,
          ((color >> (16 - 8 * k)) & 255) * (painted ? painted.color[from + k] / 255 : 1) * light * relief,
        )
    }
  }
  return { pixels }
}
