import {
  Frustum,
  Line3,
  MathUtils,
  Plane,
  Ray,
  Vector3,
  type Box3,
  type Camera,
  type Intersection,
  type Object3D,
} from 'three'

import type { Eye } from './Eye'
import type { Press, Spot } from '../Gestures'
import type { House } from './House'
import { toPlan, toScene } from './points'
import { pointedAt, type Pointed } from '../plan/built/onWalls'
import { sideMeant } from '../plan/coverings'
import { directionAt, dot, normal, placeOf, pointAt, sub, type P } from '../plan/geometry'
import { outlineOf, type Side } from '../plan/outline'
import type { Thing, Vec } from '../plan/types'
import type { Hit, Point } from '../view'
import { cornersOf } from './SelectionOutline'

/** Pixels that a pointer covers, half across. */
const tips = { mouse: 4, touch: 18 }

/** Tells what lies under a point of the screen, and where on the screen a thing lies. */
export class Finder {
  /** What is dragged stays at the height where it was taken: this plane lies there. */
  private readonly plane = new Plane(new Vector3(0, 1, 0), 0)
  /** Whether the dragged thing was taken through a window or a glass door, which then doesn't hold it back. */
  private isBehindPane = false
  /**
   * What is dragged along walls, how far it stands out from them where it was taken (mm), and the walls that stood then: on
   * one that has given way it would be gone as soon as it isn't selected.
   */
  private onWall?: { id: string; depth: number; standing: ReadonlySet<string> }

  constructor(
    private readonly house: House,
    private readonly eye: Eye,
  ) {}

  pick(at: Spot): Hit | undefined {
    return this.thingsAt(at).next().value
  }

  /** Whoever touches a door or a window means the wall around it. */
  surfaceAt(at: Spot): Thing | undefined {
    const { building, furniture, level, onlyRoom } = this.house
    const { x, y } = toPlan(this.eye.camera.position)
    for (const { thing } of this.thingsAt(at)) {
      const wall = thing.type === 'opening' ? furniture.onWall(thing.id)?.wall : thing.id
      const isWhole = thing.type === 'wallSide' && building.presenceOf(thing.id) === 1
      if (thing.type === 'floor' || thing.type === 'ceiling' || isWhole) return thing
      if (thing.type !== 'item' && wall && level) return sideMeant(level, wall, [x, y], onlyRoom)
    }
    return undefined
  }

  /** All that lies under a point of the screen, the nearest first. */
  private *thingsAt(at: Spot): Generator<{ thing: Thing; at: Vec }, undefined> {
    const { building, furniture } = this.house
    for (const { object, point, face } of this.hitsAt(at, [building.group, furniture.group])) {
      const thing = furniture.thingAt(object) ?? building.thingAt(object, face?.materialIndex ?? 0)
      if (thing) yield { thing, at: toPlan(point) }
    }
  }

  /**
   * Begins a drag: points are told at the height where the thing was touched, or on the floor; for what hangs on a wall
   * or stands in one, on walls.
   */
  dragFrom(hit: Hit | undefined) {
    this.plane.constant = -(hit?.at.z ?? 0) / 1000
    this.isBehindPane = false
    this.onWall = undefined
    const side = hit && this.sideOf(hit.thing.id)
    if (side) {
      const place = placeOf(side.axis, [hit.at.x, hit.at.y])
      const away = dot(sub([hit.at.x, hit.at.y], pointAt(side.axis, place)), normal(directionAt(side.axis, place)))
      const { building, level } = this.house
      const standing = (level?.walls ?? []).filter(({ id }) => id === side.wall.id || building.presenceOf(id) === 1)
      const depth = away - side.wall.thickness / 2
      this.onWall = { id: hit.thing.id, depth, standing: new Set(standing.map(({ id }) => id)) }
    }
    if (hit?.thing.type !== 'item') return
    const { position } = this.eye.camera
    const at = toScene(hit.at)
    const ray = new Ray(position.clone(), at.clone().sub(position).normalize())
    this.isBehindPane = this.house.furniture.distanceToPane(ray) < at.distanceTo(position)
  }

  pointAt({ x, y, pointer, adds }: Press): Point {
    const at = { x, y }
    const { camera, size } = this.eye
    const isAmongWalls = !this.eye.seesThroughWalls
    const onWall = this.alongWalls(at, tips[pointer])
    const place = onWall ? toScene(onWall.at) : isAmongWalls ? this.inSight(at) : this.eye.onFloor(at, this.plane)
    const floor = place ?? this.house.bounds.getCenter(new Vector3())
    const away = floor.distanceTo(camera.position) * 1000
    const reach = (away * 2 * Math.tan(MathUtils.degToRad(camera.fov / 2)) * tips[pointer]) / size.height
    const point: Point = { ...at, pointer, adds, reach, floor: { x: floor.x * 1000, y: floor.z * 1000 }, isAmongWalls }
    return onWall?.showsHeight ? { ...point, height: onWall.at.z } : point
  }

  /**
   * The place on walls that a finger means which drags what hangs there: of the room where that is, unless the finger has
   * clearly left them for a wall of another room.
   */
  private alongWalls(at: Spot, tip: number): Pointed | undefined {
    const { building, level } = this.house
    const own = this.onWall && this.sideOf(this.onWall.id)
    if (!level || !own || !this.onWall) return undefined
    const { depth, standing } = this.onWall
    const { origin, direction } = this.eye.rayAt(at).ray
    const { walls } = outlineOf(level)
    const pointed = (face: Side['face']) => {
      const sides = face?.sides ?? [...walls.values()].flatMap(wall => wall.sides).filter(side => !side.face)
      const there = sides.filter(({ wall }) => standing.has(wall.id))
      return pointedAt(there, level.height, toPlan(origin), toPlan(direction), depth, own)
    }
    const here = pointed(own.face)
    const { fov } = this.eye.camera
    const mayLeave =
      !this.eye.seesThroughWalls || !here || here.aside > (MathUtils.degToRad(fov) * 3 * tip) / this.eye.size.height
    const [seen] = mayLeave ? this.hitsAt(at, [building.group]) : []
    const thing = seen && building.thingAt(seen.object, seen.face?.materialIndex ?? 0)
    const other = thing?.type === 'wallSide' ? walls.get(thing.id)?.sides[thing.side].face : undefined
    return (other && other !== own.face && pointed(other)) || here
  }

  /** The side of a wall that a thing hangs on; of the wall that one stands in, the side that is seen from here. */
  private sideOf(id: string): Side | undefined {
    const { furniture, level } = this.house
    const { of, wall } = furniture.onWall(id) ?? {}
    const own = level && wall !== undefined ? outlineOf(level).walls.get(wall) : undefined
    if (!of || !own) return undefined
    const { x, y } = toPlan(this.eye.camera.position)
    const place = 'wall' in of ? of.at / own.axis.length : placeOf(own.axis, [of.pos.x, of.pos.y])
    const front: P = 'wall' in of ? sub([x, y], pointAt(own.axis, place)) : [-Math.sin(of.angle), Math.cos(of.angle)]
    return own.sides[dot(front, normal(directionAt(own.axis, place))) > 0 ? 0 : 1]
  }

  anchor(thing: Thing): { x: number; y: number; bottom: number } | undefined {
    const { camera, size } = this.eye
    const box = this.house.boxOf(thing)
    const seen = box ? facesOf(box).flatMap(face => inView(face, camera)) : []
    if (!box || !seen.length) return undefined
    const middle = seen.reduce((sum, corner) => sum.add(corner), new Vector3()).divideScalar(seen.length)
    // What is seen from above reaches farther up and down the screen than its middle does.
    const isUpright = ['wall', 'wallSide', 'ceiling'].includes(thing.type)
    const upright = [box.max.y, box.min.y].map(y => middle.clone().setY(y))
    const heights = (isUpright ? inView(upright, camera) : seen).map(
      at => ((1 - at.clone().project(camera).y) / 2) * size.height,
    )
    return {
      x: ((middle.project(camera).x + 1) / 2) * size.width,
      y: Math.min(...heights),
      bottom: Math.max(...heights),
    }
  }

  onScreen(at: Vec): P | undefined {
    const { camera, size } = this.eye
    const point = toScene(at)
    if (point.clone().applyMatrix4(camera.matrixWorldInverse).z > -0.05) return undefined
    const { x, y } = point.project(camera)
    return [((x + 1) / 2) * size.width, ((1 - y) / 2) * size.height]
  }

  /** At eye height one points at what one sees: no farther than walls, windows, closed doors and the end of the plan. */
  private inSight(at: Spot): Vector3 | undefined {
    const { building, furniture, bounds } = this.house
    const { ray } = this.eye.rayAt(at)
    const hit = this.hitsAt(at, [building.group]).find(
      ({ object, face }) => building.thingAt(object, face?.materialIndex ?? 0) !== undefined,
    )
    const end = hit?.point ?? ray.intersectBox(bounds, new Vector3())
    const pane = this.isBehindPane ? Infinity : furniture.distanceToPane(ray)
    const away = [this.eye.onFloor(at, this.plane), end].map(place => place?.distanceTo(ray.origin) ?? Infinity)
    const nearest = Math.min(pane, ...away)
    return nearest < Infinity ? ray.at(nearest, new Vector3()) : undefined
  }

  private hitsAt(at: Spot, objects: Object3D[]): Intersection[] {
    return this.eye
      .rayAt(at)
      .intersectObjects(objects, true)
      .filter(({ object }) => isShown(object))
  }
}

/** The part of a flat outline that a camera sees, if nothing stands before it. */
function inView(outline: Vector3[], { projectionMatrix, matrixWorldInverse }: Camera): Vector3[] {
  const { planes } = new Frustum().setFromProjectionMatrix(projectionMatrix.clone().multiply(matrixWorldInverse))
  return planes.reduce(
    (part, plane) =>
      part.flatMap((corner, i) => {
        const next = new Line3(corner, part[(i + 1) % part.length])
        const crossing = plane.intersectLine(next, new Vector3())
        return [...(plane.distanceToPoint(corner) >= 0 ? [corner] : []), ...(crossing ? [crossing] : [])]
      }),
    outline,
  )
}

const facesOf = (box: Box3): Vector3[][] => {
  const corners = cornersOf(box)
  return [
    [0, 1, 3, 2],
    [4, 5, 7, 6],
    [0, 1, 5, 4],
    [2, 3, 7, 6],
    [0, 2, 6, 4],
    [1, 3, 7, 5],
  ].map(face => face.map(i => corners[i]))
}

const isShown = (object: Object3D | null): boolean => !object || (object.visible && isShown(object.parent))
