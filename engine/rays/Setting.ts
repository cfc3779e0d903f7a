import { Vector3, type BufferGeometry } from 'three'

import { panesOf, type Pane } from './panes'
import { kinds } from '../furniture/kinds'
import { finishOr } from '../furniture/materials'
import { boxOf } from '../furniture/plainBox'
import type { Detail, Finish, LightSource, Material, Part } from '../furniture/types'
import {
  ceilingFinish,
  ceilingOf,
  cutFinish,
  floorFinish,
  floorOf,
  hasSkirting,
  wallFinish,
} from '../plan/built/finishes'
import { isInTheWay, screenOf, stubHeight, wallBehind } from '../plan/built/inTheWay'
import { doorsNear, isShut, unseenFrom } from '../plan/built/sight'
import { ceilingGeometry, floorGeometry, lidGeometry, wallGeometry } from '../plan/built/solids'
import { directionAt, pointAt } from '../plan/geometry'
import { isSolid, outlineOf, roomFaces, type Face, type Outline } from '../plan/outline'
import { shapeValues, wordFor } from '../plan/products'
import { valuesOf, type ProductInfo } from '../plan/products'
import { isOutdoor } from '../plan/rooms'
import type { Item, Level, Opening, Ref, Room, Surface, Vec, Wall } from '../plan/types'

/** Finds the shape from which a product is built. A product without one is drawn as a plain box, as in the planner. */
export type ShapeOf = (product: Ref) => ProductInfo['shape']

/** Something in the scene: its parts, where it stands (m, y up) and how far it is turned about y. */
export interface SceneThing {
  parts: Part[]
  at?: [number, number, number]
  turn?: number
  /** The place in the level's list of furniture. */
  item?: number
  /** The id of the wall or other part of the plan. Those of floors and ceilings come from `floorOf` and `ceilingOf`. */
  id?: string
}

/** All that stands before the camera, as the planner's 3D view shows it from there. */
export interface Setting {
  things: SceneThing[]
  /** Each with its place in the level's list of furniture. */
  lamps: (LightSource & { item: number })[]
  /** The places where daylight comes into rooms. There are none when the house is seen from above, without a roof. */
  panes: Pane[]
  /** The lid over the rooms; absent when the house is seen from above. */
  lid?: BufferGeometry
}

/** `eyes`: where the camera stands, or passes by. */
export function settingOf(level: Level, eyes: readonly Vec[], shapeOf: ShapeOf, detail: Detail): Setting {
  const isInside = eyes.every(eye => eye.z < level.height)
  return new SettingBuilder(level, eyes, shapeOf, detail, isInside).build()
}

/** A whole level: below its ceilings, or open, as one looks in from above. No wall lies flat, and no door is opened. */
export const wholeSetting = (level: Level, isInside: boolean, shapeOf: ShapeOf, detail: Detail): Setting =>
  new SettingBuilder(level, [], shapeOf, detail, isInside).build()

/** The richest homes of the catalog have a million triangles. Where there are many more, what comes last is made plainer. */
const manyTriangles = 6_000_000
/** More would fill the memory of the machine on which pictures are taken. */
const mostTriangles = 2 * manyTriangles

class SettingBuilder {
  private readonly outline: Outline
  private readonly rooms = new Map<Face, Room>()
  private readonly openDoors: ReadonlySet<string>
  private readonly things: SceneThing[] = []
  private readonly lamps: Setting['lamps'] = []
  private triangles = 0

  constructor(
    private readonly level: Level,
    private readonly eyes: readonly Vec[],
    private readonly shapeOf: ShapeOf,
    private readonly detail: Detail,
    private readonly isInside: boolean,
  ) {
    this.outline = outlineOf(level)
    const faces = roomFaces(level)
    for (const room of level.rooms) {
      const face = faces.get(room.id)
      if (face) this.rooms.set(face, room)
    }
    this.openDoors = new Set(isInside ? eyes.flatMap(eye => doorsNear(level, [eye.x, eye.y])) : [])
  }

  build(): Setting {
    const { level, isInside } = this
    const unseen = this.unseen()
    const lying = this.lyingWalls()
    for (const wall of level.walls) if (isSolid(wall) && !unseen.has(wall.id)) this.addWall(wall, lying)
    for (const [face, room] of this.rooms) {
      if (unseen.has(room.id)) continue
      this.addSurface(floorOf(room), floorGeometry(level, room, face), room.floor, floorFinish(room))
      if (isInside && !isOutdoor(room.type))
        this.addSurface(ceilingOf(room), ceilingGeometry(level, room, face), room.ceiling, ceilingFinish)
    }
    const roofed = [...this.rooms].filter(([, room]) => !isOutdoor(room.type)).map(([face]) => face)
    const lid = isInside ? lidGeometry(level, roofed) : undefined
    if (lid) this.things.push({ parts: partsOf(lid, [finishOr(ceilingFinish, ceilingFinish)]) })
    for (const opening of level.openings)
      if (!unseen.has(opening.wall) && !lying.has(opening.wall)) this.addOpening(opening)
    level.items.forEach((item, i) => {
      const wall = this.placeOf(item) === 'wall' ? wallBehind(this.outline, item) : undefined
      if (!unseen.has(item.id) && !(wall && (unseen.has(wall) || lying.has(wall)))) this.addItem(item, i)
    })
    const seen = { ...level, rooms: level.rooms.filter(({ id }) => !unseen.has(id)) }
    const panes = isInside ? panesOf(seen, opening => this.isClosed(opening)) : []
    return { things: this.things, lamps: this.lamps, panes, lid }
  }

  /** Ids of rooms, walls and furniture that closed doors hide. */
  private unseen(): ReadonlySet<string> {
    if (!this.isInside || !this.eyes.length) return new Set()
    const [first, ...others] = this.eyes.map(({ x, y }) => {
      const unseen = unseenFrom(this.level, [x, y], opening => this.isClosed(opening))
      return unseen ? [...unseen.rooms, ...unseen.walls, ...unseen.items] : []
    })
    const everywhere = others.map(ids => new Set(ids))
    return new Set(first.filter(id => everywhere.every(ids => ids.has(id))))
  }

  /** Walls that give way to a camera above the house. */
  private lyingWalls(): ReadonlySet<string> {
    const eye = this.eyes.at(0)
    if (this.isInside || !eye) return new Set()
    const from = new Vector3(eye.x / 1000, eye.z / 1000, eye.y / 1000)
    return new Set(
      [...this.outline.walls]
        .filter(([, own]) =>
          isInTheWay(
            screenOf(this.level, own, face => this.rooms.get(face)),
            from,
            true,
          ),
        )
        .map(([id]) => id),
    )
  }

  private addWall(wall: Wall, lying: ReadonlySet<string>) {
    const { level, rooms } = this
    const own = this.outline.walls.get(wall.id)
    if (!own) return
    const beside = own.sides.map(({ face }) => face && rooms.get(face))
    const geometry = lying.has(wall.id)
      ? wallGeometry(level, wall, stubHeight)
      : wallGeometry(level, wall, Infinity, [hasSkirting(beside[0]), hasSkirting(beside[1])])
    const cut = finishOr(cutFinish, cutFinish)
    // Between a wall that lies flat and one that stands, the corner must not stay open.
    const gaps = [wall.from, wall.to].map(corner =>
      level.walls.some(other => isSolid(other) && !lying.has(other.id) && [other.from, other.to].includes(corner))
        ? cut
        : undefined,
    )
    const sides = wall.sides.map((side, i) => this.covering(side, wallFinish(beside[i])))
    this.things.push({
      id: wall.id,
      parts: partsOf(geometry, [...sides, cut, finishOr('skirting', cutFinish), ...gaps]),
    })
  }

  private addSurface(id: string, geometry: BufferGeometry, surface: Surface, standard: Finish) {
    this.things.push({ id, parts: partsOf(geometry, [this.covering(surface, standard)]) })
  }

  private addOpening(opening: Opening) {
    const own = this.outline.walls.get(opening.wall)
    if (!own) return
    const place = opening.at / (own.axis.length || 1)
    const [x, y] = pointAt(own.axis, place)
    const [dx, dy] = directionAt(own.axis, place)
    const { parts } = this.built(opening, own.sides[0].wall.thickness)
    this.things.push({
      id: opening.id,
      // A pane lets more light through without its glass: here glass has no reflections that would be missed.
      parts: parts.filter(part => part.material.opacity === 1),
      at: [x / 1000, opening.altitude / 1000, y / 1000],
      turn: -Math.atan2(dy, dx) + (opening.wallSide === 1 ? 0 : Math.PI),
    })
  }

  private addItem(item: Item, i: number) {
    const { parts, lights } = this.built(item)
    const at: [number, number, number] = [item.pos.x / 1000, item.pos.z / 1000, item.pos.y / 1000]
    this.things.push({ id: item.id, parts, at, turn: -item.angle, item: i })
    if (!item.lightOn) return
    const [c, s] = [Math.cos(item.angle), Math.sin(item.angle)]
    for (const light of lights)
      this.lamps.push({
        ...light,
        item: i,
        x: at[0] + light.x * c - light.z * s,
        y: at[1] + light.y,
        z: at[2] + light.x * s + light.z * c,
      })
  }

  private built(thing: Item | Opening, depth?: number) {
    const shape = this.shapeOf(thing.product)
    const kind = shape && kinds[shape.kind]
    const { x, y, z } = 'size' in thing ? thing.size : { x: thing.width, y: depth ?? 100, z: thing.height }
    const box = { width: x, depth: y, height: z }
    // A home that was made to fill the memory is drawn with boxes from there on.
    if (!kind || this.triangles > mostTriangles) return boxOf(box)
    const values = shapeValues(valuesOf({ shape }, thing), ref => this.finishOf(ref))
    if (depth) values.depth = depth
    if ('size' in thing) values['light-switch'] = thing.lightOn === true
    if (this.openDoors.has(thing.id)) values.open = true
    try {
      const built = kind.build(values, this.triangles > manyTriangles ? 'far' : this.detail)
      this.triangles += built.parts.reduce((sum, { indices }) => sum + indices.length / 3, 0)
      return built
    } catch (error) {
      // One odd thing, perhaps out of somebody else's room, doesn't cost the whole picture.
      console.error(`${shape.kind} could not be built`, error)
      return boxOf(box)
    }
  }

  private placeOf = ({ product }: Item) => kinds[this.shapeOf(product)?.kind ?? '']?.place

  private isClosed(opening: Opening): boolean {
    const shape = this.shapeOf(opening.product)
    return !!shape && !this.openDoors.has(opening.id) && isShut(shape.kind, { ...shape.values, ...opening.values })
  }

  private finishOf(ref: Ref): Finish | undefined {
    return wordFor(this.shapeOf(ref))
  }

  private covering({ material }: Surface, standard: Finish): Material {
    return finishOr((material && this.finishOf(material)) ?? standard, standard)
  }
}

/** Cuts a geometry into parts, one for each of its materials. A part without a material is left out. */
function partsOf(geometry: BufferGeometry, materials: readonly (Material | undefined)[]): Part[] {
  const numbers = (name: string, start: number, end: number) =>
    (geometry.getAttribute(name).array as Float32Array).slice(start, end)
  return geometry.groups.flatMap(({ start, count, materialIndex = 0 }) => {
    const material = materials[materialIndex]
    if (!material) return []
    const end = start + count
    return [
      {
        material,
        positions: numbers('position', start * 3, end * 3),
        normals: numbers('normal', start * 3, end * 3),
        uvs: numbers('uv', start * 2, end * 2),
        indices: Uint32Array.from({ length: count }, (_, i) => i),
      },
    ]
  })
}
