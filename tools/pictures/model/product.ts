import { createHash } from 'node:crypto'

import { rasterize, type Picture, type Thing } from './rasterize'
import { shadowCatcher } from './triangles'
import type { Vector } from './vectors'
import { fitted } from './view'
import type { CatalogProduct } from '../../../sandbox/data/catalog'
import { Piece } from '../../../sandbox/furniture/Piece'
import { kinds } from '../../../sandbox/furniture/kinds'
import { material } from '../../../sandbox/furniture/materials'
import { texture } from '../../../sandbox/furniture/textures/textures'
import type { Material, Part, Place } from '../../../sandbox/furniture/types'

/** To be raised when light, view or ground change: every portrait is then made anew. */
const edition = 1

/** The same text as long as the portrait would be the same: it depends on each corner, surface and texture. */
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

/** The thing that was built last: its look is asked for first, its portrait right after. */
let built: { uuid: string; parts: Part[] | undefined } | undefined
function partsOf(product: CatalogProduct) {
  if (built?.uuid !== product.nk3UUID) built = { uuid: product.nk3UUID, parts: build(product) }
  return built.parts
}

/** Nothing for coverings. */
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

/** A thing by itself, on white. */
export function portraitOf(product: CatalogProduct, size: number): Pick<Picture, 'pixels'> {
  const parts = partsOf(product),
    { kind = '', values = {} } = product.shape ?? {}
  if (!parts) return swatchOf(String(values.finish), size)

  const points = parts.flatMap(({ positions }) =>
    Array.from({ length: positions.length / 3 }, (_, i): Vector => [
      positions[i * 3],
      positions[i * 3 + 1],
      positions[i * 3 + 2],
    ]),
  )
  const [low, high] = [Math.min, Math.max].map(end =>
    [0, 1, 2].map(axis => points.reduce((found, point) => end(found, point[axis]), points[0][axis])),
  )
  const { place } = kinds[kind]
  // what stands throws its shadow on the floor, what hangs on its wall
  const things: Thing[] = [{ parts }],
    reach = Math.max(...high.map((value, axis) => value - low[axis]))
  if (place === 'floor' || place === 'top') things.push(ground(reach, (x, z) => [x, low[1] - 0.001, z], [0, 1, 0]))
  if (place === 'wall') things.push(ground(reach, (x, y) => [x, y, low[2] - 0.002], [0, 0, 1]))
  const isFlat = high[1] - low[1] < 0.05
  const view = fitted(points, isFlat ? [0.3, 1.1, 0.9] : towards[place], {
    width: size,
    height: size,
    fill: place === 'wall' ? 0.74 : 0.84,
  })
  return rasterize(things, view, {
    key: place === 'wall' ? [-0.8, 1, 1] : [-0.65, 1.2, 0.8],
    ground: place === 'wall' ? [0, 0, 1] : undefined,
    backdrop: 0xffffff,
  })
}

/** Small squares, as those that reach behind the eye can't be drawn. */
function ground(reach: number, at: (x: number, y: number) => Vector, normal: Vector): Thing {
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
  return { parts: new Piece('planner').add('roller #ffffff', mesh).built().parts, id: shadowCatcher }
}

const towards: Record<Place, Vector> = {
  floor: [0.55, 0.42, 1],
  top: [0.45, 0.45, 1],
  wall: [0.4, 0.12, 1],
  ceiling: [0.4, -0.05, 1],
  opening: [0.42, 0.12, 1],
}

/** A covering, half a metre to two metres of it. */
function swatchOf(finish: string, size: number): Pick<Picture, 'pixels'> {
  const { texture: name, color } = material(finish)
  const painted = name ? texture(name, 1024) : undefined
  const pixels = new Uint8Array(size * size * 3)
  // what is painted for a whole wall is shown whole
  const shown =
    painted && !/^(mural|blossom|wainscot|panelling)/.test(finish)
      ? Math.min(1, Math.max(0.5, 1.2 / painted.metres))
      : 1
  for (let y = 0, i = 0; y < size; y++) {
    for (let x = 0; x < size; x++, i++) {
      // Light falls on it from the upper left.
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
