import { Box3, Color, Vector3 } from 'three'

import { Building } from './Building'
import { Furniture, type Quality } from './Furniture'
import type { Lightmap } from './Lightmap'
import { Plot } from './Plot'
import type { Marked } from './SelectionOutline'
import { ShadeMap } from './ShadeMap'
import type { Stage } from './Stage'
import { Surfaces } from './Surfaces'
import { Surroundings } from './Surroundings'
import type { Sight } from './parts'
import { windowsNear } from './windows'
import type { Finish } from '../furniture/types'
import { daylightOf } from '../plan/built/daylight'
import { frontsOf } from '../plan/built/inTheWay'
import { doorsNear, unseenFrom, type Unseen } from '../plan/built/sight'
import type { P } from '../plan/geometry'
import { isInFace, isSolid, outlineOf, roomFaces } from '../plan/outline'
import { wordFor } from '../plan/products'
import { roomAt } from '../plan/rooms'
import type { Item, Level, Opening, Ref, Room, Thing } from '../plan/types'
import type { ShapeOf } from '../rays/Setting'
import { lightingOf } from '../rays/lighting'
import type { ViewHost } from '../view'

/** The level that is shown: its walls and things, what lies around it, and the light on all that. */
export class House {
  level?: Level
  onlyRoom?: string
  /** The storey that a level without walls will follow, if there is one. */
  neighbour?: Level
  /** Things that are marked stand there in full detail. */
  selection: readonly Thing[] = []
  /** The corners that a view of the whole must hold, and the box around them. */
  shape: readonly Vector3[] = [new Vector3()]
  bounds = new Box3()

  readonly building: Building
  readonly furniture: Furniture
  readonly surfaces: Surfaces
  /** The baked light of the level: true for the view from below its ceilings, false for the one from above. */
  readonly lights = new Map<boolean, Lightmap>()
  private readonly surroundings = new Surroundings()
  private readonly plot = new Plot()
  private readonly shadeMap: ShadeMap
  private unseen?: Unseen
  private seenFrom?: { level: Level; room?: Room; isInside: boolean }
  private usersRoom?: string
  readonly shapeOf: ShapeOf = product => this.host.catalog.find(product)?.shape

  constructor(
    private readonly host: ViewHost,
    private readonly stage: Stage,
    changed: () => void,
  ) {
    const finishOf = (material: Ref): Finish | undefined => wordFor(this.shapeOf(material))
    this.surfaces = new Surfaces(changed, stage.isSoftware, host.look.quality > 1 ? 512 : 256)
    this.building = new Building(this.surfaces, finishOf)
    this.furniture = new Furniture(this.surfaces, host.catalog, finishOf, item => this.isGray(item))
    this.shadeMap = new ShadeMap(this.surfaces.shade)
    stage.scene.add(this.surroundings.group, this.plot.group, this.building.group, this.furniture.group)
  }

  // ---- What stands there ----

  /** Builds what differs from the level before. True when it is another level or room, not an edited one. */
  follow(level: Level, onlyRoom?: string, neighbour?: Level): boolean {
    const old = this.level
    const isOther = old?.id !== level.id || this.onlyRoom !== onlyRoom
    if (old?.id !== level.id) this.forgetLight()
    this.level = level
    this.onlyRoom = onlyRoom
    this.build()
    if (isOther || old?.corners !== level.corners || old.walls !== level.walls || this.neighbour !== neighbour) {
      this.neighbour = neighbour
      this.shape = shapeOf(neighbour ?? level, onlyRoom)
      this.bounds = new Box3().setFromPoints([...this.shape])
      this.plot.follow(!level.corners.length, neighbour, this.bounds)
    }
    return isOther
  }

  /** Theme, detail or gray boxes changed. */
  buildAgain() {
    this.furniture.forget(() => true)
    this.build()
  }

  productsArrived(dbIds: ReadonlySet<string>) {
    this.furniture.forget(id => dbIds.has(id))
    const { level } = this
    const covers = level && [...level.walls.flatMap(w => w.sides), ...level.rooms.flatMap(r => [r.floor, r.ceiling])]
    if (covers?.some(s => s.material && dbIds.has(s.material.dbId))) this.building.coverAgain()
    this.build()
  }

  private build() {
    const { level, onlyRoom } = this
    if (!level) return
    this.building.follow(level, onlyRoom)
    this.furniture.follow(level, shownIn(level, onlyRoom))
    this.shadeMap.follow(level)
    this.seenFrom = undefined
  }

  private objectOf(thing: Thing): Marked | undefined {
    if (thing.type === 'item' || thing.type === 'opening') {
      const object = this.furniture.groupOf(thing.id)
      return object && { object }
    }
    const found = this.building.meshOf(thing)
    return found && { object: found.mesh, layer: found.layer }
  }

  boxOf(thing: Thing): Box3 | undefined {
    const built = this.building.meshOf(thing)
    return built ? new Box3().setFromObject(built.mesh) : this.furniture.boxOf(thing.id)
  }

  marked(): Marked[] {
    return this.selection.flatMap(thing => this.objectOf(thing) ?? [])
  }

  private isGray(item: Item) {
    const { forceGrayBoxes, grayBoxes } = this.host.look
    return item.product.type === 'userProductFurniture' && (forceGrayBoxes || grayBoxes.has(item.id))
  }

  // ---- As it is seen from one place ----

  /** Lets walls between the camera and a room give way. True while any of them fades. */
  giveWay({ camera, seesThroughWalls }: Sight, seconds: number): boolean {
    const { isMoving, hasSettled } = this.building.fade(camera, seconds, seesThroughWalls, this.heldBefore(camera))
    if (hasSettled) this.stage.shadowsChanged()
    return isMoving || hasSettled
  }

  /** Walls that stay because something selected hangs on them, and the camera sees its front. */
  private heldBefore({ position }: Sight['camera']): ReadonlySet<string> {
    const held = new Set<string>()
    for (const { id } of this.selection) {
      const on = this.furniture.onWall(id)
      const at = this.furniture.boxOf(id)?.getCenter(new Vector3())
      if (!on || !at) continue
      const isBefore = ([x, y]: P) => x * (position.x - at.x) + y * (position.z - at.z) > 0
      if (this.frontsOf(id).some(isBefore)) held.add(on.wall)
    }
    return held
  }

  /**
   * Places from which a thing on a wall can be seen; none for a thing that stands free, which is seen from all around.
   */
  frontsOf(id: string): P[] {
    const on = this.furniture.onWall(id)
    return on && this.level ? frontsOf(this.level, on.of) : []
  }

  /** The camera has jumped: all walls stand or give way at once, as they do for it. */
  lookFrom(sight: Sight) {
    this.lookAround(sight)
    this.giveWay(sight, Infinity)
  }

  /**
   * Makes ready for a picture from there, `height` points high, with so many pixels for each. Unless `isLit`, baked light
   * doesn't show.
   */
  prepare(sight: Sight, height: number, quality: Quality, { isLit = true, ratio = 1 } = {}) {
    const light = this.lights.get(sight.isInside)
    const shown = isLit ? light : undefined
    const materials = shown ? 'lit' : quality === 'plain' ? 'plain' : 'fine'
    if (shown) {
      this.surfaces.kept.picture.value = shown.picture
      this.surfaces.kept.glow.value = shown.glow
    }
    sight.camera.updateMatrixWorld()
    this.lookAround(sight)
    const exposure = shown && this.exposureOf(sight, shown)
    this.stage.useLightmaps(exposure)
    this.building.show(materials, light)
    this.furniture.show(materials, light)
    this.surroundings.dress(quality === 'plain', shown, exposure)
    this.building.join()
    this.furniture.choose(
      sight.camera,
      height,
      ratio,
      quality,
      thing => this.presenceOf(thing),
      new Set(quality === 'photo' ? [] : this.selection.map(({ id }) => id)),
    )
  }

  /** The user's eyes are used to the room around them. A picture of another one is as bright as that needs. */
  private exposureOf({ isInside, seesThroughWalls }: Sight, light: Lightmap): number {
    const room = this.seenFrom?.room?.id
    const isPicture = isInside && seesThroughWalls
    if (!isPicture) this.usersRoom = room
    return room === this.usersRoom ? light.exposure : light.exposureIn(room)
  }

  /** Opens doors near the camera, leaves out rooms behind closed ones, and lights each room by its own lamps. */
  private lookAround(sight: Sight) {
    const { level } = this
    if (!level) return
    const { isInside } = sight
    const { x, z } = sight.camera.position
    const eye: P = [x * 1000, z * 1000]
    const doorsMoved = this.furniture.open(isInside ? doorsNear(level, eye) : [])
    const room = isInside ? roomAt(level, eye) : undefined
    const { seenFrom } = this
    const isSame = seenFrom?.level === level && seenFrom.room === room && seenFrom.isInside === isInside
    if (!doorsMoved && isSame) return
    this.seenFrom = { level, room, isInside }
    if (!isSame) this.light(sight)
    this.unseen = isInside ? unseenFrom(level, eye, opening => this.furniture.isClosed(opening.id)) : undefined
    this.building.leaveOut(this.unseen)
    this.stage.shadowsChanged()
  }

  private light({ camera, isInside }: Sight) {
    const { level, bounds } = this
    if (!level) return
    const daylight = daylightOf(level.light)
    const { x, z } = camera.position
    this.building.open(!isInside)
    this.surroundings.show(daylight, bounds, isInside, this.host.look.isDark)
    this.plot.show(isInside, this.host.look.isDark || daylight.isNight)
    this.surfaces.shade.strength.value.set(0.32, isInside ? 0.22 : 0, 0.5, 0.5)
    const from = isInside ? camera.position : bounds.getCenter(new Vector3())
    this.stage.set({
      bounds,
      isOpen: !isInside,
      windows: isInside ? windowsNear(level, [x * 1000, z * 1000]) : [],
      lamps: this.furniture
        .lamps()
        .sort((a, b) => a.at.distanceTo(from) - b.at.distanceTo(from))
        .slice(0, isInside ? 6 : 24),
      isLampOn: level.items.some(({ lightOn }) => lightOn),
      daylight,
      sunlight: new Color(...lightingOf(level.light, [], !isInside).sun),
    })
  }

  private presenceOf({ id, wall }: { id: string; wall?: string }): number {
    if (this.unseen?.items.has(id) || (wall && this.unseen?.walls.has(wall))) return 0
    return wall ? this.building.presenceOf(wall) : 1
  }

  /** From now on it stands in plain light. */
  forgetLight() {
    for (const light of this.lights.values()) light.dispose()
    this.lights.clear()
  }

  dispose() {
    this.forgetLight()
    for (const part of [this.building, this.furniture, this.surfaces, this.surroundings, this.plot]) part.dispose()
  }
}

function shownIn(level: Level, onlyRoom?: string): (thing: Item | Opening) => boolean {
  const face = onlyRoom ? roomFaces(level).get(onlyRoom) : undefined
  if (!face) return () => true
  const walls = new Set(face.sides.map(side => side.wall.id))
  return thing => ('wall' in thing ? walls.has(thing.wall) : isInFace([thing.pos.x, thing.pos.y], face))
}

/** The corners of the plot that shows for a level without walls or a neighbour (mm). */
const emptyPlot = [-3000, 3000].flatMap(x => [-3000, 3000].map(y => ({ p: [x, y] as const, isHigh: true })))

/** Both faces of all walls: their foot, and the top of those that are more than a border. */
export function shapeOf(level: Level, onlyRoom?: string): Vector3[] {
  const face = onlyRoom ? roomFaces(level).get(onlyRoom) : undefined
  const sides = face
    ? face.sides.flatMap(side => [side, side.other])
    : [...outlineOf(level).walls.values()].flatMap(wall => wall.sides)
  const points = sides.flatMap(({ wall, line }) => line.map(p => ({ p, isHigh: isSolid(wall) })))
  return (points.length ? points : emptyPlot).flatMap(({ p: [x, y], isHigh }) =>
    (isHigh ? [0, level.height] : [0]).map(z => new Vector3(x / 1000, z / 1000, y / 1000)),
  )
}
