import type { CatalogProduct } from './catalog'
import { uuidOf } from './ids'
import { interior, type Interior } from './interiors'
import { coveringOf, productOf } from './products'
import type { ShapeValues } from '../furniture/types'
import { emptyLevel } from '../planner/model/level'
import { bare } from '../planner/model/rooms'
import type { Item, Level, Opening, Ref, Surface, Viewpoint, Wall } from '../planner/model/types'

/** Walls as seen from the camera, which looks to the back. */
export type Side = 'back' | 'right' | 'front' | 'left'
const sides: Side[] = ['back', 'right', 'front', 'left']

export interface RoomSize { width: number; depth: number; height: number }

interface Place {
  /** Height of its lower edge, m. */
  z?: number
  /** Degrees, clockwise on the plan; at 0 its back looks to the back wall. */
  turn?: number
  values?: ShapeValues
}

/** What was put somewhere, to put other things on it or beside it. */
export interface Put { x: number; y: number; top: number; turn: number; width: number; depth: number }

const outer = 200

/** `step` joins the front wall and the one behind it. */
const wallNames = (corners: number, mirrored: boolean): (Side | 'nook' | 'step')[] =>
  corners === 4 ? sides : mirrored ? ['back', 'right', 'nook', 'step', 'front', 'left'] : ['back', 'right', 'front', 'step', 'nook', 'left']

/**
 * A room while it is furnished. Metres, from the left end of the back wall: x to the right, y towards the camera.
 * `mirrored` swaps left and right of everything at once. Terraces have no walls on their `open` sides.
 */
export class Furnishing {
  readonly interior: Interior
  private readonly items: Item[] = []
  private readonly openings: Opening[] = []
  private readonly covers: Partial<Record<Side | 'floor' | 'ceiling', Surface>> = {}
  private count = 0
  private nook?: { width: number; depth: number }

  constructor(readonly id: string, style: string, readonly type: number, readonly name: string, readonly size: RoomSize, readonly mirrored = false, private readonly open: Side[] = []) {
    this.interior = interior(style)
    for (const side of sides) this.cover(side, this.interior.wall)
    this.cover('floor', this.interior.floor)
  }

  /** An L: the left part of the room goes on behind the camera, past the front wall. Before its openings are set. */
  extend(width: number, depth: number): this {
    this.nook = { width, depth }
    return this
  }

  /** Middle of its footprint. */
  put(article: string, x: number, y: number, { z = 0, turn = 0, values = {} }: Place = {}): Put {
    const product = productOf(this.interior.id, article), size = sizeOf(product, values)
    const own = this.mirrored ? mirror(product, values) : values
    this.items.push({
      id: this.newId(), product: refOf(product), pos: { x: (this.mirrored ? this.size.width - x : x) * 1000, y: y * 1000, z: z * 1000 },
      angle: ((this.mirrored ? -turn : turn) * Math.PI) / 180, size: { x: size.width, y: size.depth, z: size.height }, values: own,
    })
    return { x, y, turn, top: z + size.height / 1000, width: size.width / 1000, depth: size.depth / 1000 }
  }

  /** With its back to a wall; `at` runs to the right on the back and front walls, towards the camera on the others. */
  against(side: Side, article: string, at: number, { gap = 0.01, ...place }: Place & { gap?: number } = {}): Put {
    const depth = sizeOf(productOf(this.interior.id, article), place.values ?? {}).depth / 2000 + gap, { width, depth: d } = this.size
    const [x, y, turn] = side === 'back' ? [at, depth, 0] : side === 'left' ? [depth, at, -90] : side === 'right' ? [width - depth, at, 90] : [at, d - depth, 180]
    return this.put(article, x, y, { ...place, turn })
  }

  /** On top of something: `along` its width from its middle, `forward` towards its front. */
  on(base: Put, article: string, along = 0, forward = 0, { turn = 0, top = base.top, ...place }: Place & { top?: number } = {}): Put {
    const a = (base.turn * Math.PI) / 180
    return this.put(article, base.x + Math.cos(a) * along - Math.sin(a) * forward, base.y + Math.sin(a) * along + Math.cos(a) * forward, { ...place, z: top, turn: base.turn + turn })
  }

  /** Its middle `at` metres along the wall. */
  opening(side: Side, article: string, at: number, { width, height, altitude = 0, values = {} }: { width: number; height: number; altitude?: number; values?: ShapeValues }): this {
    const product = productOf(this.interior.id, article), swapped = this.swap(side)
    const { width: w } = this.size
    const place = this.mirrored && (side === 'back' || side === 'front') ? w - at : at
    const corners = this.outline(), wall = side === 'front' && this.nook && at < this.nook.width ? 'nook' : swapped
    // axes run clockwise: back to the right, right side towards the camera, and so on
    const [x, y] = corners[wallNames(corners.length, this.mirrored).indexOf(wall)], along = wall === 'back' || wall === 'front' || wall === 'nook' ? Math.abs(place * 1000 - x) : Math.abs(place * 1000 - y)
    this.openings.push({
      id: this.newId(), product: refOf(product), wall: this.idOf(`wall ${wall}`), at: along, width: width * 1000, height: height * 1000, altitude: altitude * 1000, wallSide: 1, openingSide: 1,
      values: { frame: this.interior.frame, ...values },
    })
    return this
  }

  cover(where: Side | 'floor' | 'ceiling', finish: string, orientation = 0): this {
    const side = where === 'floor' || where === 'ceiling' ? where : this.swap(where)
    this.covers[side] = { ...bare, orientation, material: refOf(coveringOf(finish)) }
    return this
  }

  /** The room as a level of its own. */
  level(camera: Viewpoint, light: Level['light']): Level {
    const { width, depth, height } = this.size, [w, d] = [width * 1000, depth * 1000]
    const corners = this.outline().map(([x, y], i) => ({ id: this.idOf(`corner ${i}`), x, y }))
    const walls = wallNames(corners.length, this.mirrored).map((side, i): Wall => ({
      id: this.idOf(`wall ${side}`), from: corners[i].id, to: corners[(i + 1) % corners.length].id, bulge: 0, thickness: outer, height: 'ceiling', kind: this.open.some(o => this.swap(o) === side) ? 'exterior' : 'wall', sides: [this.covers[side === 'nook' || side === 'step' ? 'front' : side] ?? bare, bare],
    }))
    const room = { id: this.idOf('room'), name: this.name, type: this.type, inside: [w / 2, d / 2] as [number, number], floor: this.covers.floor ?? bare, ceiling: this.covers.ceiling ?? bare, cameras: [camera] }
    return { ...emptyLevel(this.idOf('level'), 'Ground floor', 0, height * 1000), corners, walls, rooms: [room], openings: this.openings, items: this.items, light }
  }

  /** The walls' axes, clockwise from the upper left corner; mm. */
  private outline(): [number, number][] {
    const [w, d, t] = [this.size.width * 1000, this.size.depth * 1000, outer / 2]
    if (!this.nook) return [[-t, -t], [w + t, -t], [w + t, d + t], [-t, d + t]]
    const deep = d + this.nook.depth * 1000 + t, wide = this.nook.width * 1000
    return this.mirrored
      ? [[-t, -t], [w + t, -t], [w + t, deep], [w - wide - t, deep], [w - wide - t, d + t], [-t, d + t]]
      : [[-t, -t], [w + t, -t], [w + t, d + t], [wide + t, d + t], [wide + t, deep], [-t, deep]]
  }

  private swap = (side: Side): Side => (!this.mirrored ? side : side === 'left' ? 'right' : side === 'right' ? 'left' : side)
  private newId = () => this.idOf(`thing ${this.count++}`)
  private idOf = (what: string) => uuidOf(`room ${this.id} ${what}`)
}

export const refOf = (product: CatalogProduct): Ref => ({ dbId: product.productID, type: product.categoryID === 3 ? 'productMaterial' : 'productFurniture' })

function sizeOf({ parameters, shape }: CatalogProduct, values: ShapeValues) {
  const size = (id: string) => Number(values[id] ?? parameters?.definition[id]?.defaultValue ?? shape?.values[id] ?? 500)
  return { width: size('width'), depth: size('depth'), height: size('height') }
}

/** What has a left and a right changes them. */
function mirror({ shape }: CatalogProduct, values: ShapeValues): ShapeValues {
  const style = values.style ?? shape?.values.style
  return style === 'left' ? { ...values, style: 'right' } : style === 'right' ? { ...values, style: 'left' } : values
}
