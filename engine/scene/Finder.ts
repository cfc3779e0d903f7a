import { MathUtils, Plane, Ray, Vector3, type Intersection, type Object3D } from 'three'

import type { Eye } from './Eye'
import type { Press, Spot } from '../Gestures'
import type { House } from './House'
import { toPlan, toScene } from './points'
import type { P } from '../plan/geometry'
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

  constructor(
    private readonly house: House,
    private readonly eye: Eye,
  ) {}

  pick(at: Spot): Hit | undefined {
    const { building, furniture } = this.house
    for (const { object, point, face } of this.hitsAt(at, [building.group, furniture.group])) {
      const thing = furniture.thingAt(object) ?? building.thingAt(object, face?.materialIndex ?? 0)
      if (thing) return { thing, at: toPlan(point) }
    }
    return undefined
  }

  /** Begins a drag: points are told at the height where the thing was touched, or on the floor. */
  dragFrom(hit: Hit | undefined) {
    this.plane.constant = -(hit?.at.z ?? 0) / 1000
    this.isBehindPane = false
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
    const place = isAmongWalls ? this.inSight(at) : this.eye.onFloor(at, this.plane)
    const floor = place ?? this.house.bounds.getCenter(new Vector3())
    const away = floor.distanceTo(camera.position) * 1000
    const reach = (away * 2 * Math.tan(MathUtils.degToRad(camera.fov / 2)) * tips[pointer]) / size.height
    return { ...at, pointer, adds, reach, floor: { x: floor.x * 1000, y: floor.z * 1000 }, isAmongWalls }
  }

  anchor(thing: Thing): { x: number; y: number; bottom: number } | undefined {
    const { camera, size } = this.eye
    const box = this.house.boxOf(thing)
    if (!box) return undefined
    const isBehind = (at: Vector3) => at.clone().applyMatrix4(camera.matrixWorldInverse).z > -0.05
    const [top, bottom] = [box.max.y, box.min.y].map(y => box.getCenter(new Vector3()).setY(y))
    if ([top, bottom].some(isBehind)) return undefined
    const corners = cornersOf(box)
    top.project(camera)
    bottom.project(camera)
    if (Math.abs(top.x) > 1 || top.y < -1 || bottom.y > 1) return undefined
    const down = (y: number) => ((1 - y) / 2) * size.height
    const x = ((top.x + 1) / 2) * size.width
    // What is seen from above reaches farther up and down the screen than its middle does.
    if (['wall', 'wallSide', 'ceiling'].includes(thing.type) || corners.some(isBehind))
      return { x, y: down(top.y), bottom: down(bottom.y) }
    const heights = corners.map(corner => down(corner.project(camera).y))
    return { x, y: Math.min(...heights), bottom: Math.max(...heights) }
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

const isShown = (object: Object3D | null): boolean => !object || (object.visible && isShown(object.parent))
