/*
 * Translates between the screen and the house in both directions. From the screen, a ray through
 * the pixel is tested against the visible meshes, and the hits are turned into things and plan
 * positions; the other way, points are projected by the camera into pixels. The scene measures in
 * metres with y up, the plan in millimetres with z up, so scene z becomes plan y. dragAt sets the
 * plane that later calls of pointAt use.
 */
import { Box3, MathUtils, Plane, Vector3, type Intersection, type Object3D } from 'three'

import type { Eye } from './Eye'
import type { Press, Spot } from './Gestures'
import type { House } from './House'
import { toPlan, toScene } from './points'
import { placeOf, type P } from '../model/geometry'
import { outlineOf } from '../model/outline'
import type { Thing, Vec } from '../model/types'
import type { Hit, Point } from '../view'

/** Pixels that a pointer covers, half across. */
const tips = { mouse: 4, touch: 18 }

/** Tells what lies under a point of the screen, and where on the screen a thing lies. */
export class Finder {
  /** What is dragged stays at the height where it was taken: this plane lies there. */
  private readonly plane = new Plane(new Vector3(0, 1, 0), 0)

  constructor(
    private readonly house: House,
    private readonly eye: Eye,
  ) {}

  pick(at: Spot): Hit | undefined {
    const { building, furniture } = this.house
    // Hits come nearest first. Those that belong to no thing are passed over, so what lies behind
    // them can still be found.
    for (const { object, point, face } of this.hitsAt(at, [building.group, furniture.group])) {
      const thing = furniture.thingAt(object) ?? building.thingAt(object, face?.materialIndex ?? 0)
      if (thing) return { thing, at: toPlan(point) }
    }
    return undefined
  }

  /** From now on, points are told on the plane through this height (mm). */
  dragAt(height: number) {
    // The plane holds the points where y + constant = 0, hence the minus: a height of 750 gives
    // -0.75 and a plane at y = 0.75.
    this.plane.constant = -height / 1000
  }

  pointAt({ x, y, pointer, adds }: Press): Point {
    const at = { x, y }
    const { camera, size } = this.eye
    // A ray that misses the plane, as one towards the sky does, gets the centre of the house, so a
    // point on the floor is there in any case.
    const floor = this.eye.onFloor(at, this.plane) ?? this.house.bounds.getCenter(new Vector3())
    const away = floor.distanceTo(camera.position) * 1000
    // How many millimetres the pointer covers at that distance. With a field of view of 90
    // degrees, 2000 away and a view 800 pixels high, 4000 mm fill the height, 5 mm to a pixel: a
    // reach of 20 for the mouse and 90 for touch.
    const reach = (away * 2 * Math.tan(MathUtils.degToRad(camera.fov / 2)) * tips[pointer]) / size.height
    return { ...at, pointer, adds, reach, floor: { x: floor.x * 1000, y: floor.z * 1000 }, wall: this.wallAt(at) }
  }

  anchor(thing: Thing): { x: number; y: number; bottom: number } | undefined {
    const { building, furniture } = this.house
    const { camera, size } = this.eye
    const object = building.meshOf(thing)?.mesh
    const box = object ? new Box3().setFromObject(object) : furniture.boxOf(thing.id)
    if (!box) return undefined
    const [top, bottom] = [box.max.y, box.min.y].map(y => box.getCenter(new Vector3()).setY(y))
    // The camera looks along its negative z. Points behind it would be projected mirrored onto the
    // screen, so anything not at least 5 cm in front is refused before projecting.
    if ([top, bottom].some(at => at.clone().applyMatrix4(camera.matrixWorldInverse).z > -0.05)) return undefined
    top.project(camera)
    bottom.project(camera)
    // Projected coordinates run from -1 to 1. A thing wholly above or below the view is dropped,
    // but one that reaches beyond both edges stays.
    if (Math.abs(top.x) > 1 || top.y < -1 || bottom.y > 1) return undefined
    // Projected y grows upwards and pixels grow downwards: 1 becomes 0, and -1 the full height.
    const down = (y: number) => ((1 - y) / 2) * size.height
    return { x: ((top.x + 1) / 2) * size.width, y: down(top.y), bottom: down(bottom.y) }
  }

  onScreen(at: Vec): P | undefined {
    const { camera, size } = this.eye
    const point = toScene(at)
    if (point.clone().applyMatrix4(camera.matrixWorldInverse).z > -0.05) return undefined
    const { x, y } = point.project(camera)
    return [((x + 1) / 2) * size.width, ((1 - y) / 2) * size.height]
  }

  private wallAt(at: Spot): Point['wall'] {
    const { level, building } = this.house
    if (!level) return undefined
    // Furniture is left out of this search, so a wall is found even behind a cupboard.
    for (const { object, point, face } of this.hitsAt(at, building.group.children)) {
      const thing = building.thingAt(object, face?.materialIndex ?? 0)
      if (thing?.type !== 'wallSide') continue
      const axis = outlineOf(level).walls.get(thing.id)?.axis
      if (!axis) return undefined
      const along = placeOf(axis, [point.x * 1000, point.z * 1000]) * axis.length
      return { id: thing.id, at: along, z: point.y * 1000, side: thing.side }
    }
    return undefined
  }

  /**
   * The raycaster also reports hidden meshes, so they are filtered out here.
   */
  private hitsAt(at: Spot, objects: Object3D[]): Intersection[] {
    return this.eye
      .rayAt(at)
      .intersectObjects(objects, true)
      .filter(({ object }) => isShown(object))
  }
}

/**
 * Hiding a group leaves the flags of its children as they were, so the whole chain of parents is
 * checked up to the root.
 */
const isShown = (object: Object3D | null): boolean => !object || (object.visible && isShown(object.parent))
