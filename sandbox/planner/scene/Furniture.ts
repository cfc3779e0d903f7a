/*
 * Keeps one group in the scene for each shown item and opening, and fills it with meshes of a
 * shared model. follow compares the level with what is placed and rebuilds only what changed;
 * choose then spends a triangle budget on what looks largest and gives the rest a merged, simple
 * form. Models are cached by detail, kind and values, so equal things share geometry, which
 * belongs to the cache and not to the groups. Plan values are in millimetres with y across the
 * floor, while the scene is in metres with y up.
 */
import {
  Box3, BufferAttribute, BufferGeometry, Color, Frustum, Group, Matrix4, Mesh, MeshLambertMaterial, Quaternion, Sphere, Vector3, type Material as ThreeMaterial,
  type PerspectiveCamera,
} from 'three'

import { build, kinds } from '../../furniture/kinds'
import type { Built, Detail, Finish, LightSource, ShapeValues } from '../../furniture/types'
import { add, directionAt, distanceToAxis, pointAt, type P } from '../model/geometry'
import { outlineOf, type Outline } from '../model/outline'
import type { Item, Level, Opening, Ref, Thing, Values } from '../model/types'
import { valuesOf, type Catalog, type ProductInfo } from '../view'
import { thingLayer, type Lamp } from './Stage'
import type { Surfaces, Surfacing } from './Surfaces'

/** A shape in one detail, ready to stand anywhere in the scene. */
interface Model {
  /**
   * Parts that are see-through or glow have catchesLight false: they neither cast nor receive
   * shadows.
   */
  parts: { geometry: BufferGeometry; surfacing: Surfacing; catchesLight: boolean }[]
  triangles: number
  lights: LightSource[]
}

interface Placed {
  thing: Thing & { type: 'item' | 'opening' }
  /** What it was made from: the same reference needs no new look. */
  of: Item | Opening
  product?: ProductInfo
  shape: { kind: string; values: ShapeValues }
  group: Group
  /**
   * Undefined after a change of shape, which forces the meshes to be built again.
   */
  detail?: Detail
  sphere: Sphere
  /** Wall that carries it: it goes when the wall is folded away. */
  wall?: string
}

const lampSwitch = 'light-switch'

/** Triangles that all things in view may have: in a moving view, and in the frames of a still. */
const budgets = { plain: 62_000, fine: 260_000 }

/** Everything that stands in rooms or in holes of walls, each built from its product's shape. */
export class Furniture {
  readonly group = new Group()
  private readonly placed = new Map<string, Placed>()
  /**
   * Entries stay until dispose, because any number of meshes may share one geometry.
   */
  private readonly models = new Map<string, Model>()
  private readonly farMaterial = new MeshLambertMaterial({ vertexColors: true })
  private quality: 'plain' | 'fine' = 'plain'

  constructor(
    private readonly surfaces: Surfaces,
    private readonly catalog: Catalog,
    private readonly finishOf: (material: Ref) => Finish | undefined,
    private readonly isGray: (item: Item) => boolean,
  ) {}

  follow(level: Level, isShown: (thing: Item | Opening) => boolean) {
    // Starts with every placed id; whatever the level still shows is struck off, and the remainder
    // is removed at the end.
    const gone = new Set(this.placed.keys())
    const outline = outlineOf(level)
    for (const item of level.items) {
      if (!isShown(item)) continue
      gone.delete(item.id)
      this.place(item, { type: 'item', id: item.id }, () => matrixOf(item))
      const placed = this.placed.get(item.id)
      // Worked out on each call, also for an unchanged item, because the walls around it may have
      // moved.
      if (placed && kinds[placed.shape.kind]?.place === 'wall') placed.wall = wallBehind(outline, item)
    }
    for (const opening of level.openings) {
      const own = outline.walls.get(opening.wall)
      // An opening whose wall is not in the outline stays in `gone` and so leaves the scene.
      if (!own || !isShown(opening)) continue
      gone.delete(opening.id)
      const wall = own.sides[0].wall
      // The place along the wall as a share of its length: 1000 on a wall of 4000 gives 0.25. A
      // wall without length divides by 1 instead of 0.
      const place = opening.at / (own.axis.length || 1)
      const [x, y] = pointAt(own.axis, place)
      const [dx, dy] = directionAt(own.axis, place)
      // Its front looks to the side it opens to: side 0 lies clockwise of the wall's direction.
      const turn = -Math.atan2(dy, dx) + (opening.wallSide === 1 ? 0 : Math.PI)
      const at = new Matrix4().makeRotationY(turn).setPosition(x / 1000, opening.altitude / 1000, y / 1000)
      // The matrix is passed a second time for comparison: moving the wall moves the opening
      // although its own object stays the same.
      this.place(opening, { type: 'opening', id: opening.id }, () => at, wall.thickness, at)
    }
    for (const id of gone) {
      const placed = this.placed.get(id)
      if (placed) this.group.remove(placed.group)
      this.placed.delete(id)
    }
  }

  /** These products came in from the catalog: build again what is made of them. */
  forget(isMeant: (dbId: string) => boolean) {
    for (const [id, placed] of this.placed) {
      // Looks at the values too, since a thing can refer to the catalog through a material as well
      // as through its product.
      const used = [placed.of.product, ...Object.values(placed.of.values)]
      if (!used.some(v => typeof v === 'object' && isMeant(v.dbId))) continue
      this.group.remove(placed.group)
      // Without its record the thing counts as new, so the next follow asks the catalog again.
      // Deleting from a Map while walking through it is allowed.
      this.placed.delete(id)
    }
  }

  show(quality: 'plain' | 'fine') {
    if (this.quality === quality) return
    this.quality = quality
    // Only materials are exchanged; the meshes and their geometry stay.
    for (const { group } of this.placed.values()) dress(group, quality)
  }

  /** Details go to what is large on the screen; the rest is drawn simply, or not at all when it is a speck. */
  choose(camera: PerspectiveCamera, height: number, quality: 'plain' | 'fine', isHidden: (placed: { wall?: string }) => boolean) {
    // Relies on the camera's world matrices being up to date when this is called.
    const frustum = new Frustum().setFromProjectionMatrix(new Matrix4().multiplyMatrices(camera.projectionMatrix, camera.matrixWorldInverse))
    // Pixels that one metre covers at a distance of one metre. With a height of 800 and a field of
    // view of 42 degrees this is 400 / tan(21°), about 1042, so a radius of 0.5 seen from 4.75
    // away gives about 110 pixels.
    const scale = height / 2 / Math.tan((camera.fov * Math.PI) / 360)
    const seen: { placed: Placed; size: number }[] = []
    for (const placed of this.placed.values()) {
      placed.group.visible = !isHidden(placed)
      if (!placed.group.visible) continue
      // The lower limit keeps the size finite when the camera stands close to or inside the
      // sphere.
      const distance = Math.max(0.2, camera.position.distanceTo(placed.sphere.center) - placed.sphere.radius * 0.5)
      const size = (placed.sphere.radius / distance) * scale
      // Things outside the view keep the meshes they have and use up none of the budget.
      if (frustum.intersectsSphere(placed.sphere)) seen.push({ placed, size })
      else if (!placed.detail) this.detail(placed, 'far')
    }
    // The largest come first, so that they get the budget before it runs low.
    seen.sort((a, b) => b.size - a.size)
    let left = budgets[quality]
    const least = quality === 'plain' ? 26 : 16
    seen.forEach(({ placed, size }, i) => {
      // What comes after must still fit in its simple form.
      const rest = (seen.length - i) * 230
      // A thing already in full form keeps it down to 85 percent of the limit, 22.1 instead of 26
      // pixels in a moving view. Without this gap it would flip back and forth near the limit.
      const wants = size > (placed.detail === 'planner' ? least * 0.85 : least)
      // With ten things seen, the first must leave more than 2300 triangles of the 62,000 in a
      // moving view. One of 50,000 leaves 12,000 and is drawn in full; if the second then needs
      // 11,000, the 1000 left are below its rest of 2070 and it becomes simple.
      const detail = wants && left - this.trianglesOf(placed, 'planner') > (quality === 'plain' ? rest : 0) ? 'planner' : 'far'
      this.detail(placed, detail)
      left -= this.trianglesOf(placed, detail)
    })
  }

  thingAt(mesh: { parent: unknown }): Thing | undefined {
    // Compares the direct parent only, which is enough because detail puts the meshes straight
    // into the group.
    for (const { group, thing } of this.placed.values()) if (mesh.parent === group) return thing
    return undefined
  }

  groupOf(id: string): Group | undefined {
    return this.placed.get(id)?.group
  }

  lamps(): Lamp[] {
    const lamps: Lamp[] = []
    for (const placed of this.placed.values()) {
      if (!('lightOn' in placed.of) || !placed.of.lightOn) continue
      // Asks for the planner model whatever is on show, so lamps do not change when choose
      // switches the detail.
      for (const { x, y, z, watt, color } of this.model(placed, 'planner').lights) {
        lamps.push({ at: new Vector3(x, y, z).applyMatrix4(placed.group.matrix), color: new Color(color), watt })
      }
    }
    return lamps
  }

  dispose() {
    // Materials that came from the surfaces are not released here, only the geometry and the one
    // material made in this class.
    for (const { parts } of this.models.values()) for (const { geometry } of parts) geometry.dispose()
    this.farMaterial.dispose()
  }

  private place(of: Item | Opening, thing: Placed['thing'], matrix: () => Matrix4, depth?: number, at?: Matrix4) {
    const old = this.placed.get(of.id)
    // Relies on things being replaced and not changed in place: an edit inside the same object
    // would go unnoticed.
    if (old?.of === of && (!at || old.group.matrix.equals(at))) return
    // The earlier answer is reused even if it was undefined, so a product that arrives later shows
    // up only after forget.
    const product = old && sameProduct(old.of, of) ? old.product : this.catalog.find(of.product)
    const shape = this.shapeOf(of, product, depth)
    const isSameShape = old && JSON.stringify(old.shape) === JSON.stringify(shape)
    const group = old?.group ?? new Group()
    // The matrix is written directly, and three.js would otherwise overwrite it from the group's
    // untouched position and rotation.
    group.matrixAutoUpdate = false
    group.matrix.copy(matrix())
    group.matrixWorldNeedsUpdate = true
    const size = 'size' in of ? of.size : { x: of.width, y: depth ?? 100, z: of.height }
    // Centred at half the height, with half the diagonal as radius: 2000 by 900 by 800 millimetres
    // gives about 1.17 metres.
    const sphere = new Sphere(new Vector3(0, size.z / 2000, 0).applyMatrix4(group.matrix), Math.hypot(size.x, size.y, size.z) / 2000)
    const placed: Placed = { thing, of, product, shape, group, sphere, detail: isSameShape ? old.detail : undefined, wall: 'wall' in of ? of.wall : undefined }
    this.placed.set(of.id, placed)
    if (!old) this.group.add(group)
    // A changed shape is built in the detail it had before, so it does not drop to the simple form
    // while being edited; a new thing starts simple until choose decides.
    if (!isSameShape) this.detail(placed, old?.detail ?? 'far')
  }

  private shapeOf(of: Item | Opening, product: ProductInfo | undefined, depth?: number): Placed['shape'] {
    const isGray = 'size' in of && this.isGray(of)
    // No product yet, a kind that is not known, or a wish for gray all end in a box of the thing's
    // own size.
    if (!product?.shape || !kinds[product.shape.kind] || isGray) {
      const { x, y, z } = 'size' in of ? of.size : { x: of.width, y: depth ?? 100, z: of.height }
      return { kind: 'box', values: { width: x, depth: y, height: z } }
    }
    // The depth comes last to override the product's own, so an opening fills the thickness of its
    // wall.
    const values: Values = { ...valuesOf(product, of), ...(depth ? { depth } : {}) }
    const isLamp = kinds[product.shape.kind].parameters.some(p => p.id === lampSwitch)
    // The switch is part of the shape, so a lamp that is on and the same lamp off have separate
    // models.
    if (isLamp) values[lampSwitch] = 'lightOn' in of && !!of.lightOn
    // References become finishes here; one that can't be found is dropped below, leaving the
    // builder without that value.
    const plain = Object.entries(values).map(([id, value]) => [id, typeof value === 'object' ? this.finishOf(value) : value] as const)
    return { kind: product.shape.kind, values: Object.fromEntries(plain.filter((entry): entry is [string, string | number | boolean] => entry[1] !== undefined)) }
  }

  private trianglesOf(placed: Placed, detail: Detail) {
    return this.model(placed, detail).triangles
  }

  private detail(placed: Placed, detail: Detail) {
    if (placed.detail === detail && placed.group.children.length) return
    placed.detail = detail
    const { group } = placed
    // Takes the meshes out without disposing their geometry, which other things may be using.
    group.clear()
    for (const { geometry, surfacing, catchesLight } of this.model(placed, detail).parts) {
      const mesh = new Mesh(geometry)
      mesh.userData.surfacing = surfacing
      mesh.castShadow = catchesLight
      mesh.receiveShadow = catchesLight
      mesh.layers.enable(thingLayer)
      mesh.matrixAutoUpdate = false
      group.add(mesh)
    }
    group.updateMatrixWorld(true)
    // New meshes carry the default material of three.js until they are dressed.
    dress(group, this.quality)
  }

  private model({ shape }: Placed, detail: Detail): Model {
    const key = `${detail} ${shape.kind} ${JSON.stringify(shape.values)}`
    let model = this.models.get(key)
    if (!model) {
      const built = shape.kind === 'box' ? boxOf(shape.values) : build(shape, detail)
      model = detail === 'far' ? this.simple(built) : this.full(built)
      this.models.set(key, model)
    }
    return model
  }

  private full({ parts, lights }: Built): Model {
    return {
      lights,
      triangles: parts.reduce((sum, part) => sum + part.indices.length / 3, 0),
      parts: parts.map(({ positions, normals, uvs, indices, material }) => {
        const geometry = new BufferGeometry()
        geometry.setAttribute('position', new BufferAttribute(positions, 3))
        geometry.setAttribute('normal', new BufferAttribute(normals, 3))
        geometry.setAttribute('uv', new BufferAttribute(uvs, 2))
        geometry.setIndex(new BufferAttribute(indices, 1))
        return { geometry, surfacing: this.surfaces.of(material), catchesLight: material.opacity === 1 && !material.glow }
      }),
    }
  }

  /** All parts in one, coloured by vertex: a single, cheap draw. */
  private simple({ parts, lights }: Built): Model {
    // See-through parts are left out, so glass disappears in the simple form.
    const solid = parts.filter(p => p.material.opacity === 1)
    const count = solid.reduce((sum, p) => sum + p.positions.length / 3, 0)
    const positions = new Float32Array(count * 3)
    const normals = new Float32Array(count * 3)
    const colors = new Float32Array(count * 3)
    const indices: number[] = []
    let at = 0
    for (const part of solid) {
      positions.set(part.positions, at * 3)
      normals.set(part.normals, at * 3)
      const color = this.surfaces.colorOf(part.material)
      for (let i = 0; i < part.positions.length / 3; i++) color.toArray(colors, (at + i) * 3)
      // Indices count from the start of their own part. After a first part of 24 vertices, index 0
      // of the second becomes 24.
      for (const index of part.indices) indices.push(index + at)
      at += part.positions.length / 3
    }
    const geometry = new BufferGeometry()
    geometry.setAttribute('position', new BufferAttribute(positions, 3))
    geometry.setAttribute('normal', new BufferAttribute(normals, 3))
    geometry.setAttribute('color', new BufferAttribute(colors, 3))
    geometry.setIndex(indices)
    // With no opaque part the model is empty and draws nothing.
    return { lights, triangles: indices.length / 3, parts: count ? [{ geometry, surfacing: { plain: this.farMaterial, fine: this.farMaterial }, catchesLight: true }] : [] }
  }
}

const dress = (group: Group, quality: 'plain' | 'fine') => {
  for (const child of group.children) if (child instanceof Mesh) child.material = (child.userData.surfacing as Surfacing)[quality] as ThreeMaterial
}

const sameProduct = (a: Item | Opening, b: Item | Opening) => a.product.dbId === b.product.dbId && a.product.type === b.product.type

/** The wall that a thing hangs on. */
function wallBehind(outline: Outline, { pos, size, angle }: Item): string | undefined {
  // Middle of the back edge: at angle 0, a thing at (1000, 500) with a depth of 800 has its back
  // at (1000, 100).
  const back: P = add([pos.x, pos.y], [Math.sin(angle), -Math.cos(angle)], size.y / 2)
  let nearest: string | undefined
  // A back farther than 250 millimetres from every wall face hangs on none.
  let least = 250
  for (const [id, { axis, sides }] of outline.walls) {
    // Measured from the wall's face and not its axis; it is negative when the back is sunk into
    // the wall, which still counts as near.
    const gap = distanceToAxis(back, axis) - sides[0].wall.thickness / 2
    if (gap < least) [nearest, least] = [id, gap]
  }
  return nearest
}

/**
 * Plan y becomes scene z, and the angle changes its sign because a turn about the upward axis runs
 * the other way in plan coordinates.
 */
export const matrixOf = ({ pos, angle }: Item) =>
  new Matrix4().compose(new Vector3(pos.x / 1000, pos.z / 1000, pos.y / 1000), new Quaternion().setFromAxisAngle(new Vector3(0, 1, 0), -angle), new Vector3(1, 1, 1))

/** Stands for a product that is still on its way, or that the user wants to see as a box. */
function boxOf({ width, depth, height }: ShapeValues): Built {
  // Width and depth are halved because the box is centred on the floor point; the height is whole
  // because the box stands on it.
  const [w, d, h] = [Number(width) / 2000, Number(depth) / 2000, Number(height) / 1000]
  const positions: number[] = []
  const normals: number[] = []
  const indices: number[] = []
  for (const axis of [0, 1, 2]) {
    for (const way of [-1, 1]) {
      const n = [0, 0, 0]
      n[axis] = way
      const first = positions.length / 3
      for (const [i, j] of [[-1, -1], [1, -1], [1, 1], [-1, 1]]) {
        const p = [0, 0, 0]
        p[axis] = way
        // Multiplying by `way` mirrors the corners on the opposite side, so that triangles of both
        // sides face outwards.
        p[(axis + 1) % 3] = i * way
        p[(axis + 2) % 3] = j
        positions.push(p[0] * w, ((p[1] + 1) / 2) * h, p[2] * d)
        normals.push(...n)
      }
      // Each side has four vertices of its own, which keeps the edges sharp: 24 vertices and 12
      // triangles in all.
      indices.push(first, first + 1, first + 2, first, first + 2, first + 3)
    }
  }
  const material = { key: 'box', color: 0xc9c5be, relief: 0, roughness: 0.9, metalness: 0, sheen: 0, thin: 0, opacity: 1, glow: 0 }
  return {
    lights: [],
    parts: [{ positions: new Float32Array(positions), normals: new Float32Array(normals), uvs: new Float32Array((positions.length / 3) * 2), indices: new Uint32Array(indices), material }],
  }
}

export const boundsOf = (group: Group) => new Box3().setFromObject(group)
