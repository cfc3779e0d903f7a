import {
  Box3,
  Color,
  Frustum,
  Group,
  Matrix4,
  Mesh,
  MeshBasicMaterial,
  MeshLambertMaterial,
  Quaternion,
  Sphere,
  Vector3,
  type BufferGeometry,
  type Material as ThreeMaterial,
  type Object3D,
  type PerspectiveCamera,
  type Ray,
} from 'three'

import { release, type Lightmap } from './Lightmap'
import { Models, type Shape } from './Models'
import type { Lamp } from './Stage'
import { scatterShadows, type Quality as Dress, type Surfaces, type Surfacing } from './Surfaces'
import { thingLayer, touchLayer } from './layers'
import { lightUp } from './lightmapShader'
import { merged, untouchable } from './merged'
import { veiled } from './veiled'
import { kinds } from '../furniture/kinds'
import type { Finish } from '../furniture/types'
import { wallBehind } from '../plan/built/inTheWay'
import { isPassage, isShut } from '../plan/built/sight'
import { directionAt, pointAt } from '../plan/geometry'
import { outlineOf } from '../plan/outline'
import { isRef, shapeValues, valuesOf, type ProductInfo } from '../plan/products'
import type { Item, Level, Opening, Ref, Thing, Values } from '../plan/types'
import { halfWhite } from '../rays/lighting'
import { type Catalog } from '../view'

interface Placed {
  thing: Thing & { type: 'item' | 'opening' }
  /** The item or opening that it was made from: while that is the same object, nothing has changed. */
  of: Item | Opening
  product?: ProductInfo
  shape: Shape
  /** Things with the same key share their shape. */
  key: string
  /** The simple form of the thing, drawn in one call. */
  far: Mesh
  /** The full form of the thing, while it is near. */
  group: Group
  near?: 'planner' | 'photo'
  /** Whether even the simple form is drawn as roughly as possible. */
  isSpeck: boolean
  /** How much of the thing shows, from 0 to 1: it fades along with the wall on which it hangs. */
  presence: number
  sphere: Sphere
  /** The thing's size around the middle of its foot, in metres. */
  box: Box3
  /** Wall that carries it: it fades along with that wall. */
  wall?: string
  /** Thickness of the wall that an opening stands in. */
  depth?: number
  canOpen: boolean
}

export type Quality = 'plain' | 'fine' | 'photo'

const lampSwitch = 'light-switch'

/**
 * Triangles that all things in view may have, and how large on the screen (px) something must be to be drawn in full.
 */
const limits: Record<Quality, { triangles: number; pixels: number }> = {
  plain: { triangles: 62_000, pixels: 32 },
  fine: { triangles: 260_000, pixels: 16 },
  photo: { triangles: 1_500_000, pixels: 12 },
}
const farTriangles = 230

/** Everything that stands in rooms or in holes of walls, each built from its product's shape. */
export class Furniture {
  readonly group = new Group()
  private readonly placed = new Map<string, Placed>()
  private readonly farMaterials = {
    plain: new MeshLambertMaterial({ vertexColors: true }),
    fine: new MeshLambertMaterial({ vertexColors: true }),
    lit: new MeshBasicMaterial({ vertexColors: true }),
  }
  private readonly models: Models
  private opened: ReadonlySet<string> = new Set()
  private quality: Dress = 'plain'
  private light?: Lightmap
  /** All specks in one mesh: hundreds of them take longer to draw than their triangles. */
  private readonly specks = untouchable()
  /** The things in that mesh, each with its form. */
  private joined: readonly object[] = []

  constructor(
    surfaces: Surfaces,
    private readonly catalog: Catalog,
    private readonly finishOf: (material: Ref) => Finish | undefined,
    private readonly isGray: (item: Item) => boolean,
  ) {
    this.models = new Models(surfaces)
    this.farMaterials.fine.onBeforeCompile = scatterShadows
    this.farMaterials.fine.customProgramCacheKey = () => 'scattered'
    lightUp(this.farMaterials.lit, undefined, surfaces.kept)
    this.specks.material = this.farMaterials.plain
    this.specks.layers.enable(thingLayer)
    this.group.add(this.specks)
  }

  follow(level: Level, isShown: (thing: Item | Opening) => boolean) {
    const gone = new Set(this.placed.keys())
    const outline = outlineOf(level)
    for (const item of level.items) {
      if (!isShown(item)) continue
      gone.delete(item.id)
      const placed = this.place(item, { type: 'item', id: item.id }, matrixOf(item))
      placed.wall = kinds[placed.shape.kind]?.place === 'wall' ? wallBehind(outline, item) : undefined
    }
    for (const opening of level.openings) {
      const own = outline.walls.get(opening.wall)
      if (!own || !isShown(opening)) continue
      gone.delete(opening.id)
      const place = opening.at / (own.axis.length || 1)
      const [x, y] = pointAt(own.axis, place)
      const [dx, dy] = directionAt(own.axis, place)
      // An opening faces the side to which it opens: side 0 lies clockwise of the wall's direction.
      const turn = -Math.atan2(dy, dx) + (opening.wallSide === 1 ? 0 : Math.PI)
      const matrix = new Matrix4().makeRotationY(turn).setPosition(x / 1000, opening.altitude / 1000, y / 1000)
      this.place(opening, { type: 'opening', id: opening.id }, matrix, own.sides[0].wall.thickness).wall = opening.wall
    }
    for (const id of gone) this.drop(id)
    this.models.keep(new Set([...this.placed.values()].map(p => p.key)))
  }

  /** Opens these doors and closes the others; false when none changed. */
  open(doors: readonly string[]): boolean {
    const wanted = doors.filter(id => this.placed.get(id)?.canOpen)
    if (wanted.length === this.opened.size && wanted.every(id => this.opened.has(id))) return false
    const changed = new Set([...this.opened, ...wanted])
    this.opened = new Set(wanted)
    for (const id of changed) {
      const placed = this.placed.get(id)
      if (placed) this.place(placed.of, placed.thing, placed.group.matrix.clone(), placed.depth, true)
    }
    return true
  }

  /** Whether an opening can't be seen through. */
  isClosed(id: string): boolean {
    const placed = this.placed.get(id)
    return !!placed && isShut(placed.shape.kind, placed.shape.values)
  }

  /** How far it is (m) to the first window or closed door that a ray meets. */
  distanceToPane(ray: Ray): number {
    let least = Infinity
    for (const { thing, shape, box, group } of this.placed.values()) {
      if (thing.type !== 'opening' || isPassage(shape.kind, shape.values)) continue
      const own = ray.clone().applyMatrix4(group.matrix.clone().invert())
      const met = own.intersectBox(box, new Vector3())
      if (met) least = Math.min(least, met.distanceTo(own.origin))
    }
    return least
  }

  /** These products came in from the catalog: build again what is made of them. */
  forget(isMeant: (dbId: string) => boolean) {
    for (const [id, { of }] of this.placed) {
      if ([of.product, ...Object.values(of.values)].some(v => isRef(v) && isMeant(v.dbId))) this.drop(id)
    }
  }

  show(quality: Dress, light?: Lightmap) {
    this.light = light
    if (this.quality === quality) return
    this.quality = quality
    for (const { group, far, near } of this.placed.values()) {
      far.material = this.farMaterials[quality]
      if (near) dress(group, quality)
    }
    this.specks.material = this.farMaterials[quality]
  }

  /** Details go to what is large on the screen, and to what is marked; the rest is drawn simply. */
  choose(
    camera: PerspectiveCamera,
    height: number,
    ratio: number,
    quality: Quality,
    presenceOf: (thing: { id: string; wall?: string }) => number,
    marked: ReadonlySet<string>,
  ) {
    const frustum = new Frustum().setFromProjectionMatrix(
      new Matrix4().multiplyMatrices(camera.projectionMatrix, camera.matrixWorldInverse),
    )
    const scale = height / 2 / Math.tan((camera.fov * Math.PI) / 360)
    const { triangles, pixels } = limits[quality]
    const large: { placed: Placed; size: number }[] = []
    let simple = 0
    for (const [id, placed] of this.placed) {
      const presence = presenceOf({ id, wall: placed.wall })
      this.veil(placed, presence)
      if (!presence) {
        placed.group.visible = placed.far.visible = false
        continue
      }
      if (!frustum.intersectsSphere(placed.sphere)) {
        // A thing out of view may still throw a shadow into it.
        this.draw(placed, placed.near, quality === 'plain' && placed.isSpeck)
        continue
      }
      simple += 1
      const distance = Math.max(0.2, camera.position.distanceTo(placed.sphere.center) - placed.sphere.radius * 0.5)
      const size = marked.has(id) ? Infinity : (placed.sphere.radius / distance) * scale
      // Things change their form a little later than they change back, or those at the limit would flicker.
      if (size > (placed.near ? pixels * 0.85 : pixels)) large.push({ placed, size })
      else this.draw(placed, undefined, quality === 'plain' && size * Math.min(1, ratio) < (placed.isSpeck ? 19 : 17))
    }
    large.sort((a, b) => b.size - a.size)
    // The baked light is known for the planner's form of a thing, not for the one of photographs.
    const detail = quality === 'photo' && !this.light ? 'photo' : 'planner'
    let left = triangles - simple * farTriangles
    for (const { placed, size } of large) {
      const more = this.models.nearOf(placed.key, placed.shape, detail).triangles - farTriangles
      const isNear = size === Infinity || more < left
      if (isNear) left -= more
      this.draw(placed, isNear ? detail : undefined)
    }
    this.join()
  }

  private join() {
    const specks = [...this.placed.values()].filter(placed => placed.far.visible && isJoined(placed))
    const joined = specks.flatMap(placed => [placed, placed.far.geometry])
    if (joined.length === this.joined.length && joined.every((part, i) => part === this.joined[i])) return
    this.joined = joined
    this.specks.geometry.dispose()
    this.specks.geometry = merged(
      specks.map(({ far: { geometry, matrix } }) => ({
        geometry,
        start: 0,
        count: geometry.getAttribute('position').count,
        matrix,
      })),
    )
  }

  /** Tells which thing a ray has hit. */
  thingAt(mesh: Object3D): Thing | undefined {
    for (const { group, far, thing } of this.placed.values()) if (mesh.parent === group || mesh === far) return thing
    return undefined
  }

  groupOf(id: string): Group | undefined {
    return this.placed.get(id)?.group
  }

  /** The thing that stands in a wall or hangs on it, and that wall's id. */
  onWall(id: string): { of: Item | Opening; wall: string } | undefined {
    const { of, wall } = this.placed.get(id) ?? {}
    return of && wall !== undefined ? { of, wall } : undefined
  }

  /** The space that a thing takes. */
  boxOf(id: string): Box3 | undefined {
    const placed = this.placed.get(id)
    // An open door stands out of its frame.
    if (placed && this.opened.has(id)) return new Box3().setFromObject(placed.far)
    return placed?.box.clone().applyMatrix4(placed.group.matrix)
  }

  /** The mirrors among the things that are drawn in full. */
  mirrors(): Mesh[] {
    return [...this.placed.values()]
      .flatMap(({ group }) => (group.visible ? group.children : []))
      .filter(child => child instanceof Mesh)
      .filter(({ userData }) => (userData.surfacing as Surfacing).lit.name === 'mirror')
  }

  lamps(): Lamp[] {
    const lamps: Lamp[] = []
    for (const { of, key, shape, group } of this.placed.values()) {
      if (!('lightOn' in of) || !of.lightOn) continue
      for (const { x, y, z, watt, color } of this.models.nearOf(key, shape).lights) {
        // Eyes get used to its colour, as in a photograph.
        lamps.push({
          at: new Vector3(x, y, z).applyMatrix4(group.matrix),
          color: new Color(halfWhite(color)),
          watt,
        })
      }
    }
    return lamps
  }

  dispose() {
    this.models.dispose()
    this.specks.geometry.dispose()
    for (const material of Object.values(this.farMaterials)) material.dispose()
  }

  private place(of: Item | Opening, thing: Placed['thing'], matrix: Matrix4, depth?: number, anew = false): Placed {
    const old = this.placed.get(of.id)
    if (!anew && old?.of === of && old.depth === depth && old.group.matrix.equals(matrix)) return old
    const product = old && isSameProduct(old.of, of) ? old.product : this.catalog.find(of.product)
    const shape = this.shapeOf(of, product, depth)
    const key = `${shape.kind} ${JSON.stringify(shape.values)}`
    const group = old?.group ?? fixed(new Group())
    const size = 'size' in of ? of.size : { x: of.width, y: depth ?? 100, z: of.height }
    const box = new Box3(
      new Vector3(-size.x / 2000, 0, -size.y / 2000),
      new Vector3(size.x / 2000, size.z / 1000, size.y / 2000),
    )
    const sphere = box.getBoundingSphere(new Sphere()).applyMatrix4(matrix)
    const far = old?.far ?? this.simple()
    form(far, this.models.farOf(key, shape))
    const canOpen = thing.type === 'opening' && kinds[shape.kind]?.parameters.some(p => p.id === 'open')
    const placed: Placed = {
      thing,
      of,
      product,
      shape,
      key,
      far,
      group,
      sphere,
      box,
      near: old?.near,
      isSpeck: false,
      presence: old?.presence ?? 1,
      wall: old?.wall,
      depth,
      canOpen,
    }
    this.placed.set(of.id, placed)
    if (!old) this.group.add(group, far)
    if (old && old.key !== key && placed.near) this.furnish(placed, placed.near)
    for (const object of [group, far, ...group.children]) stand(object, matrix)
    return placed
  }

  private simple(): Mesh {
    const mesh = fixed(new Mesh(undefined, this.farMaterials[this.quality]))
    mesh.castShadow = mesh.receiveShadow = true
    mesh.layers.enable(thingLayer)
    return mesh
  }

  private drop(id: string) {
    const placed = this.placed.get(id)
    if (placed) {
      this.group.remove(placed.group, placed.far)
      for (const mesh of [placed.far, ...placed.group.children]) if (mesh instanceof Mesh) release(mesh.geometry)
    }
    this.placed.delete(id)
  }

  private shapeOf(of: Item | Opening, product: ProductInfo | undefined, depth?: number): Shape {
    const isGray = 'size' in of && this.isGray(of)
    if (!product?.shape || !kinds[product.shape.kind] || isGray) {
      const { x, y, z } = 'size' in of ? of.size : { x: of.width, y: depth ?? 100, z: of.height }
      return { kind: 'box', values: { width: x, depth: y, height: z } }
    }
    const values: Values = { ...valuesOf(product, of), ...(depth ? { depth } : {}) }
    const isLamp = kinds[product.shape.kind].parameters.some(p => p.id === lampSwitch)
    if (isLamp) values[lampSwitch] = 'lightOn' in of && !!of.lightOn
    if (this.opened.has(of.id)) values.open = true
    return { kind: product.shape.kind, values: shapeValues(values, this.finishOf) }
  }

  private draw(placed: Placed, near: Placed['near'], isSpeck = false) {
    if (!near && isSpeck !== placed.isSpeck) {
      placed.isSpeck = isSpeck
      form(
        placed.far,
        isSpeck ? this.models.speckOf(placed.key, placed.shape) : this.models.farOf(placed.key, placed.shape),
      )
    }
    if (near && near !== placed.near) this.furnish(placed, near)
    placed.near = near
    placed.group.visible = !!near
    placed.far.visible = !near
    placed.far.layers.mask = isJoined(placed) ? 1 << touchLayer : this.specks.layers.mask
    if (this.light) this.fit(placed, this.light)
  }

  /** Gives a thing its place in the lightmap. It shares its form with others, but not its light. */
  private fit({ near, of: { id }, group, far }: Placed, light: Lightmap) {
    let solid = 0
    for (const mesh of near ? group.children : [far]) {
      if (!(mesh instanceof Mesh)) continue
      const surfacing = mesh.userData.surfacing as Surfacing | undefined
      const part = surfacing?.plain.opacity === 1 ? solid++ : -1
      if (mesh.geometry.userData.litBy === light) continue
      const shared = mesh.userData.form as BufferGeometry
      form(mesh, shared, light.fitted(shared, id, part))
    }
  }

  private veil(placed: Placed, presence: number) {
    const wasVeiled = isVeiled(placed)
    placed.presence = presence
    if (wasVeiled || isVeiled(placed)) this.dress(placed)
  }

  private dress(placed: Placed) {
    const { group, far, presence } = placed
    far.material = this.farMaterials[this.quality]
    dress(group, this.quality)
    if (!isVeiled(placed)) return
    for (const mesh of [far, ...group.children])
      if (mesh instanceof Mesh) mesh.material = veiled(mesh.material as ThreeMaterial, presence)
  }

  private furnish(placed: Placed, detail: 'planner' | 'photo') {
    const { group } = placed
    for (const mesh of group.children) if (mesh instanceof Mesh) release(mesh.geometry)
    group.clear()
    for (const { geometry, surfacing, isSolid } of this.models.nearOf(placed.key, placed.shape, detail).parts) {
      const mesh = fixed(new Mesh())
      form(mesh, geometry)
      mesh.userData.surfacing = surfacing
      mesh.castShadow = mesh.receiveShadow = isSolid
      mesh.layers.enable(thingLayer)
      stand(mesh, group.matrix)
      group.add(mesh)
    }
    this.dress(placed)
  }
}

/**
 * Stays where it is put: working out the places of hundreds of things in every frame would take longer than drawing
 * them.
 */
function fixed<T extends Object3D>(object: T): T {
  object.matrixAutoUpdate = object.matrixWorldAutoUpdate = false
  return object
}

/** Whether a thing is drawn together with others; what fades is drawn by itself. */
const isJoined = (placed: Placed) => placed.isSpeck && !isVeiled(placed)
const isVeiled = ({ presence }: Placed) => presence > 0 && presence < 1

/** All parents of things stand at the origin, so both matrices are the same. */
function stand(object: Object3D, matrix: Matrix4) {
  object.matrix.copy(matrix)
  object.matrixWorld.copy(matrix)
}

/** Shows a form that several things share; `own` is a copy with this thing's light. */
function form(mesh: Mesh, shared: BufferGeometry, own = shared) {
  if (mesh.geometry !== own) release(mesh.geometry)
  mesh.userData.form = shared
  mesh.geometry = own
}

const dress = (group: Group, quality: Dress) => {
  for (const child of group.children)
    if (child instanceof Mesh) child.material = (child.userData.surfacing as Surfacing)[quality] as ThreeMaterial
}

const isSameProduct = (a: Item | Opening, b: Item | Opening) =>
  a.product.dbId === b.product.dbId && a.product.type === b.product.type

const matrixOf = ({ pos, angle }: Item) =>
  new Matrix4().compose(
    new Vector3(pos.x / 1000, pos.z / 1000, pos.y / 1000),
    new Quaternion().setFromAxisAngle(new Vector3(0, 1, 0), -angle),
    new Vector3(1, 1, 1),
  )
