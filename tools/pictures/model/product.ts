import type { Picture, Thing, Vector } from './rasterize'
import { rasterize, shadowCatcher } from './rasterize'
import { fitted } from './view'
import type { CatalogProduct } from '../../../sandbox/data/catalog'
import { Piece } from '../../../sandbox/furniture/Piece'
import { kinds } from '../../../sandbox/furniture/kinds'
import { material } from '../../../sandbox/furniture/materials'
import { texture } from '../../../sandbox/furniture/textures/textures'
import type { Place } from '../../../sandbox/furniture/types'

/** A thing by itself, on white. */
export function portraitOf({ shape, parameters }: CatalogProduct, size: number): Pick<Picture, 'pixels'> {
  if (!shape) throw new Error('Nobody knows how to build this')
  if (!(shape.kind in kinds)) return swatchOf(String(shape.values.finish), size)
  const sizes = Object.fromEntries(['width', 'depth', 'height'].flatMap(name => parameters?.definition[name]?.defaultValue ? [[name, parameters.definition[name].defaultValue]] : []))
  const { parts } = kinds[shape.kind].build({ ...shape.values, ...sizes }, 'photo')

  const low: Vector = [Infinity, Infinity, Infinity]
  const high: Vector = [-Infinity, -Infinity, -Infinity]
  for (const { positions } of parts) {
    for (let i = 0; i < positions.length; i++) {
      low[i % 3] = Math.min(low[i % 3], positions[i])
      high[i % 3] = Math.max(high[i % 3], positions[i])
    }
  }
  const corners = [low[0], high[0]].flatMap(x => [low[1], high[1]].flatMap(y => [low[2], high[2]].map((z): Vector => [x, y, z])))
  const middle = low.map((value, i) => (value + high[i]) / 2) as Vector
  const things: Thing[] = [{ parts }]
  const { place } = kinds[shape.kind]
  if (place === 'floor' || place === 'top') {
    const reach = Math.max(high[0] - low[0], high[2] - low[2], (high[1] - low[1]) * 0.8) * 2
    things.push({ parts: new Piece('planner').block('roller #ffffff', [reach * 2, 0.001, reach * 2], [middle[0], -0.003, middle[2]]).built().parts, id: shadowCatcher })
  }
  const isFlat = high[1] - low[1] < 0.05
  return rasterize(things, fitted(corners, middle, isFlat ? [0.3, 1.1, 0.9] : towards[place], { width: size, height: size, fill: 0.84 }), { sun: [-0.55, 1.3, 0.85], backdrop: 0xffffff })
}

const towards: Record<Place, Vector> = { floor: [0.55, 0.42, 1], top: [0.45, 0.45, 1], wall: [0.4, 0.12, 1], ceiling: [0.4, -0.05, 1], opening: [0.42, 0.12, 1] }

/** A covering, half a metre to two metres of it. */
function swatchOf(finish: string, size: number): Pick<Picture, 'pixels'> {
  const { texture: name, color } = material(finish)
  const painted = name ? texture(name, 1024) : undefined
  const pixels = new Uint8Array(size * size * 3)
  const shown = painted ? Math.min(1, Math.max(0.5, 1.2 / painted.metres)) : 1
  for (let y = 0, i = 0; y < size; y++) {
    for (let x = 0; x < size; x++, i++) {
      // Light falls on it from the upper left.
      const light = 1.03 - (0.1 * (x + y)) / (2 * size)
      const from = painted ? (Math.floor((y / size) * shown * painted.size) * painted.size + Math.floor((x / size) * shown * painted.size)) * 4 : 0
      const relief = painted ? 1 + ((painted.normal[from + 1] - 127.5) / 127.5) * 0.35 - ((painted.normal[from] - 127.5) / 127.5) * 0.35 : 1
      for (let k = 0; k < 3; k++) pixels[i * 3 + k] = Math.min(255, (((color >> (16 - 8 * k)) & 255) * (painted ? painted.color[from + k] / 255 : 1)) * light * relief)
    }
  }
  return { pixels }
}
