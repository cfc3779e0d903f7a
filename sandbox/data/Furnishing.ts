import type { CatalogProduct } from './catalog'
import { uuidOf } from './ids'
import { interior, type Interior } from './interiors'
import { coveringOf, formOf, productOf, refOf, soldAs } from './products'
import { framingOf, prints } from '../../engine/furniture/textures/art/prints'
import type { ShapeValues } from '../../engine/furniture/types'
import { emptyLevel } from '../../engine/plan/level'
import { bare } from '../../engine/plan/rooms'
import type { Corner, Item, Level, Opening, Surface, Viewpoint, Wall } from '../../engine/plan/types'

/** Walls as seen from the camera, which looks to the back. */
export type Side = 'back' | 'right' | 'front' | 'left'
const sides: Side[] = ['back', 'right', 'front', 'left']

export interface RoomSize {
  width: number
  depth: number
  height: number
}

interface Place {
  /** Height of its lower edge, m. */
  z?: number
  /** Degrees, clockwise on the plan; at 0 its back looks to the back wall. */
  turn?: number
  values?: ShapeValues
}

/** What was put somewhere, to put other things on it or beside it. */
export interface PutThing {
  x: number
  y: number
  top: number
  turn: number
  width: number
  depth: number
}

/** Thickness of outer walls, mm. */
const outer = 200

/**
 * The axis of a wall in metres, before the room is mirrored, walked clockwise. The wall is covered like its side of the
 * room.
 */
interface Span {
  name: string
  side: Side
  from: [number, number]
  to: [number, number]
}

/**
 * A room while it is being furnished. Positions are in metres from the left end of the back wall: x to the right, y
 * towards the camera. `mirrored` swaps left and right of everything at once. Terraces have no walls on their `open`
 * sides.
 */
export class Furnishing {
  readonly interior: Interior
  private readonly items: Item[] = []
  private readonly openings: Opening[] = []
  private readonly covers: Partial<Record<Side | 'floor' | 'ceiling', Surface>> = {}
  private readonly finishes: Partial<Record<Side | 'floor' | 'ceiling', string>> = {}
  private readonly hung = new Set<string>()
  private count = 0
  private alcove?: { at: number; width: number; depth: number; slant: number }
  private readonly partitions: {
    from: [number, number]
    to: [number, number]
    thickness: number
    height?: number
    finish: string
  }[] = []

  constructor(
    readonly id: string,
    style: string,
    readonly type: number,
    readonly name: string,
    readonly size: RoomSize,
    readonly mirrored = false,
    private readonly open: Side[] = [],
  ) {
    this.interior = interior(style, id)
    for (const side of sides) this.cover(side, this.interior.wall)
    this.cover('floor', this.interior.floor)
  }

  /**
   * Lets the back wall step out around a window, with slanting cheeks. Call it before setting the wall's openings,
   * since they take their places along the changed wall.
   */
  bay(at: number, width: number, depth: number, slant = depth * 0.8): this {
    this.alcove = { at, width, depth, slant }
    return this
  }

  /** A wall that stands in the room, between two points of its axis. */
  partition(
    from: [number, number],
    to: [number, number],
    {
      thickness = 0.12,
      height,
      finish = this.interior.wall,
    }: { thickness?: number; height?: number; finish?: string } = {},
  ): this {
    this.partitions.push({ from, to, thickness, height, finish })
    return this
  }

  /** Puts an article with the middle of its footprint at x, y. */
  put(article: string, x: number, y: number, { z = 0, turn = 0, values = {} }: Place = {}): PutThing {
    const standard = productOf(this.interior.id, article),
      size = sizeOf(standard, values),
      kind = standard.shape?.kind
    // pictures and rugs get a design that suits the room
    const chosen: ShapeValues =
      kind === 'picture'
        ? { image: values.image ?? this.print(size.width / size.height) }
        : article === 'rug'
          ? { cloth: values.cloth ?? this.interior.rug }
          : {}
    // a thing whose form the catalog sells keeps that form: only the values asked for here change
    const form = { ...formOf(standard), ...chosen, ...(this.mirrored ? mirror(standard, values) : values) },
      product = soldAs(standard, form),
      plain = formOf(product)
    const own = Object.fromEntries(Object.entries(form).filter(([id, value]) => value !== plain[id]))
    this.items.push({
      id: this.newId(),
      product: refOf(product),
      pos: { x: (this.mirrored ? this.size.width - x : x) * 1000, y: y * 1000, z: z * 1000 },
      angle: ((this.mirrored ? -turn : turn) * Math.PI) / 180,
      size: { x: size.width, y: size.depth, z: size.height },
      values: own,
    })
    return { x, y, turn, top: z + size.height / 1000, width: size.width / 1000, depth: size.depth / 1000 }
  }

  /**
   * Puts an article with its back to a wall. `at` runs to the right on the back and front walls, towards the camera on
   * the others.
   */
  against(side: Side, article: string, at: number, { gap = 0.01, ...place }: Place & { gap?: number } = {}): PutThing {
    const depth = sizeOf(productOf(this.interior.id, article), place.values ?? {}).depth / 2000 + gap,
      { width, depth: d } = this.size
    const [x, y, turn] =
      side === 'back'
        ? [at, depth, 0]
        : side === 'left'
          ? [depth, at, -90]
          : side === 'right'
            ? [width - depth, at, 90]
            : [at, d - depth, 180]
    const things = this.items.length,
      made = this.put(article, x, y, { ...place, turn })
    // a wall painted with a mural needs no other picture
    if (article.startsWith('picture') && /^(mural|blossom)/.test(this.finishes[side] ?? '')) this.items.length = things
    return made
  }

  /** Puts an article on top of another one: `along` its width from its middle, `forward` towards its front. */
  on(
    base: PutThing,
    article: string,
    along = 0,
    forward = 0,
    { turn = 0, top = base.top, ...place }: Place & { top?: number } = {},
  ): PutThing {
    const a = (base.turn * Math.PI) / 180
    return this.put(
      article,
      base.x + Math.cos(a) * along - Math.sin(a) * forward,
      base.y + Math.sin(a) * along + Math.cos(a) * forward,
      { ...place, z: top, turn: base.turn + turn },
    )
  }

  /** Sets a door or window whose middle is `at` metres along the wall. */
  opening(
    side: Side,
    article: string,
    at: number,
    {
      width,
      height,
      altitude = 0,
      values = {},
    }: { width: number; height: number; altitude?: number; values?: ShapeValues },
  ): this {
    const product = productOf(this.interior.id, article),
      axis = side === 'back' || side === 'front' ? 0 : 1
    const wall = this.spans().find(span => span.side === side && (span.from[axis] - at) * (span.to[axis] - at) < 0)
    if (!wall) throw new Error(`${this.id}: no ${side} wall at ${at} m`)
    const share = (at - wall.from[axis]) / (wall.to[axis] - wall.from[axis]),
      length = Math.hypot(wall.to[0] - wall.from[0], wall.to[1] - wall.from[1]) * 1000
    const along = length * (this.mirrored ? 1 - share : share)
    this.openings.push({
      id: this.newId(),
      product: refOf(product),
      wall: this.idOf(`wall ${wall.name}`),
      at: along,
      width: width * 1000,
      height: height * 1000,
      altitude: altitude * 1000,
      wallSide: 1,
      openingSide: 1,
      values: { frame: this.interior.frame, ...values },
    })
    return this
  }

  cover(where: Side | 'floor' | 'ceiling', finish: string, orientation = 0): this {
    this.covers[where] = this.finished(finish, orientation)
    this.finishes[where] = finish
    return this
  }

  /** The room as a level of its own. */
  level(camera: Viewpoint, light: Level['light']): Level {
    const { width, depth, height } = this.size,
      [w, d] = [width * 1000, depth * 1000]
    const corners: Corner[] = [],
      walls: Wall[] = []
    const corner = (name: string, [x, y]: [number, number]) => {
      const id = this.idOf(`corner ${name}`)
      corners.push({ id, x: Math.round((this.mirrored ? width - x : x) * 1000), y: Math.round(y * 1000) })
      return id
    }
    const spans = this.spans(),
      ids = spans.map(({ name, from }) => corner(name, from))
    spans.forEach(({ name, side }, i) => {
      const [from, to] = [ids[i], ids[(i + 1) % ids.length]]
      // mirrored, the outline is walked the other way, and the room still lies to the right of each wall
      walls.push({
        id: this.idOf(`wall ${name}`),
        from: this.mirrored ? to : from,
        to: this.mirrored ? from : to,
        bulge: 0,
        thickness: outer,
        height: 'ceiling',
        kind: this.open.includes(side) ? 'exterior' : 'wall',
        sides: [this.covers[side] ?? bare, bare],
      })
    })
    this.partitions.forEach(({ from, to, thickness, height: own, finish }, i) => {
      const look = this.finished(finish)
      walls.push({
        id: this.idOf(`partition ${i}`),
        from: corner(`partition ${i} from`, from),
        to: corner(`partition ${i} to`, to),
        bulge: 0,
        thickness: thickness * 1000,
        height: own ? own * 1000 : 'ceiling',
        kind: 'wall',
        sides: [look, look],
      })
    })
    const room = {
      id: this.idOf('room'),
      name: this.name,
      type: this.type,
      inside: [w / 2, d / 2] as [number, number],
      floor: this.covers.floor ?? bare,
      ceiling: this.covers.ceiling ?? bare,
      cameras: [camera],
    }
    return {
      ...emptyLevel(this.idOf('level'), 'Ground floor', 0, height * 1000),
      corners,
      walls,
      rooms: [room],
      openings: this.openings,
      items: this.items,
      light,
    }
  }

  /** The outer walls, clockwise from the left end of the back wall. */
  private spans(): Span[] {
    const {
        size: { width, depth },
        alcove,
      } = this,
      t = outer / 2000,
      [right, front] = [width + t, depth + t]
    const spans: Span[] = []
    let from: [number, number] = [-t, -t]
    const go = (name: string, side: Side, to: [number, number]) => {
      spans.push({ name, side, from, to })
      from = to
    }
    if (alcove) {
      const [left, end] = [alcove.at - alcove.width / 2, alcove.at + alcove.width / 2],
        deep = -t - alcove.depth
      go('back left', 'back', [left, -t])
      go('bay left', 'back', [left + alcove.slant, deep])
      go('bay', 'back', [end - alcove.slant, deep])
      go('bay right', 'back', [end, -t])
    }
    go('back', 'back', [right, -t])
    go('right', 'right', [right, front])
    go('front', 'front', [-t, front])
    go('left', 'left', [-t, -t])
    return spans
  }

  private finished = (finish: string, orientation = 0): Surface => ({
    ...bare,
    orientation,
    material: refOf(coveringOf(finish)),
  })
  /**
   * Chooses a print of the interior that suits the frame and doesn't hang in this room yet. Each room begins with
   * another one.
   */
  private print(format: number): string {
    const { art } = this.interior,
      first = parseInt(uuidOf(`art ${this.id}`).slice(0, 6), 16)
    // a whole wall of pictures needs more prints than the interior has
    const known = [...new Set([...art, ...Object.keys(prints)])]
    const misfit = (name: string, i: number) =>
      Math.max(0.12, Math.abs(Math.log((framingOf(name).format ?? format) / format))) +
      (this.hung.has(name) ? 9 : 0) +
      (i < art.length ? 0 : 3) +
      ((first + i) % art.length) * 0.01
    const [best] = known.map((name, i) => ({ name, misfit: misfit(name, i) })).sort((a, b) => a.misfit - b.misfit)
    this.hung.add(best.name)
    return best.name
  }

  private newId = () => this.idOf(`thing ${this.count++}`)
  private idOf = (what: string) => uuidOf(`room ${this.id} ${what}`)
}

function sizeOf({ parameters, shape }: CatalogProduct, values: ShapeValues) {
  const size = (id: string) =>
    Number(values[id] ?? parameters?.definition[id]?.defaultValue ?? shape?.values[id] ?? 500)
  return { width: size('width'), depth: size('depth'), height: size('height') }
}

/** Swaps left and right in the form of things that have them. */
function mirror({ shape }: CatalogProduct, values: ShapeValues): ShapeValues {
  const style = values.style ?? shape?.values.style
  return style === 'left' ? { ...values, style: 'right' } : style === 'right' ? { ...values, style: 'left' } : values
}
