/*
 * Keeps the meshes of a level's walls, floors and ceilings in step with the plan. Each wall has a
 * mesh of its own on `touchLayer`, by which rays find it, while what one sees of walls that stand
 * or have given way is merged into one mesh for each `Surfacing`. `follow` builds what an edit
 * changed, `show` sets light and quality, `fade` moves walls towards standing or giving way, and
 * `join` merges again. They share `isStale`: whatever changes the merged walls sets it, and `join`
 * clears it, so `join` comes last before a frame is drawn.
 */
import {
  BufferGeometry,
  DoubleSide,
  Group,
  MathUtils,
  Mesh,
  MeshBasicMaterial,
  type Camera,
  type Material as ThreeMaterial,
} from 'three'

import type { Lightmap } from './Lightmap'
import type { SurfaceUse, Quality, Surfaces, Surfacing } from './Surfaces'
import { touchLayer } from './layers'
import { merged, untouchable, type Run } from './merged'
import { veiled } from './veiled'
import type { Finish } from '../furniture/types'
import {
  ceilingFinish,
  ceilingOf,
  cutFinish,
  floorFinish,
  floorOf,
  hasSkirting,
  wallFinish,
} from '../plan/built/finishes'
import { isInTheWay, screenOf, stubHeight, type Screen } from '../plan/built/inTheWay'
import type { Unseen } from '../plan/built/sight'
import { slopesOver } from '../plan/built/slopes'
import { ceilingGeometry, floorGeometry, lidGeometry, wallGeometry, wallLayers } from '../plan/built/solids'
import { isSolid, openingsOf, outlineOf, roomFaces, type Face, type Outline } from '../plan/outline'
import { isOutdoor } from '../plan/rooms'
import type { Level, Opening, Ref, Room, Surface, Thing, Wall } from '../plan/types'

const fadeSeconds = 0.3
/** Ceilings hang this little (m) below the tops of walls: where they only touched, the sky would show in specks. */
const ceilingDrop = 0.002

/**
 * The place of a surfacing in the list is the material index in the geometry's groups, so the
 * order of the list matters. The mesh outlives a rebuild; only its geometry is replaced.
 */
interface Made {
  mesh: Mesh
  surfacings: Surfacing[]
}

interface MadeWall extends Made, Screen {
  wall: Wall
  /**
   * What shapes or covers the wall without being part of the `wall` object itself, as text to
   * compare.
   */
  key: string
  openings: Opening[]
  full: BufferGeometry
  stub?: BufferGeometry
  cut: () => BufferGeometry
  /** Whether the wall, where it gives way, leaves a gap at either end between walls that still stand. */
  gaps: [boolean, boolean]
  /** How much of the wall shows: 1 stands, 0 has given way; in between it fades. */
  presence: number
  /**
   * Where `presence` is heading. `fade` sets it at once, and `presence` follows over several
   * frames.
   */
  wanted: 0 | 1
}

/** Walls, floors and ceilings. They follow the plan by identity: only what an edit changed is built again. */
export class Building {
  readonly group = new Group()
  private readonly walls = new Map<string, MadeWall>()
  private readonly floors = new Map<string, Made & { room: Room; face: Face; openings: Opening[] }>()
  private readonly ceilings = new Map<string, Made & { room: Room; face: Face }>()
  private isOpen = true
  private quality: Quality = 'plain'
  private light?: Lightmap

  /** Keeps the sun out where ceilings meet walls. It is never seen. */
  private readonly lid = new Mesh(
    new BufferGeometry(),
    new MeshBasicMaterial({ colorWrite: false, depthWrite: false, side: DoubleSide }),
  )
  /**
   * Builds the lid for the latest plan. It waits here until the roof is on, so that edits made
   * while looking in from above cost nothing, and it is cleared once used.
   */
  private covered?: () => BufferGeometry

  /**
   * All walls that stand still, in one mesh for each material: hundreds of small ones take longer to draw than their
   * triangles.
   */
  private readonly joined = new Map<Surfacing, Mesh>()
  /** Walls that are fading, each drawn by itself above its stub. */
  private readonly fading = new Map<string, Mesh>()
  private isStale = true

  constructor(
    private readonly surfaces: Surfaces,
    private readonly finishOf: (material: Ref) => Finish | undefined,
  ) {
    this.lid.castShadow = true
    this.group.add(this.lid)
  }

  /**
   * Rooms are keyed by face, so of two rooms in the same face the later one counts. If `onlyRoom`
   * has no face, `only` stays undefined and the whole level is built.
   */
  follow(level: Level, onlyRoom?: string) {
    const outline = outlineOf(level)
    const faces = roomFaces(level)
    const only = onlyRoom ? faces.get(onlyRoom) : undefined
    const rooms = new Map<Face, Room>()
    for (const room of level.rooms) {
      const face = faces.get(room.id)
      if (face) rooms.set(face, room)
    }
    this.followWalls(level, outline, rooms, only)
    this.followFloors(level, rooms, only)
    this.followCeilings(level, rooms, only)
    this.covered = () =>
      lidGeometry(
        level,
        [...rooms].filter(([face, { type }]) => !isOutdoor(type) && (!only || face === only)).map(([face]) => face),
      )
    this.cover()
  }

  /** Materials have come in: all surfaces are covered anew. */
  coverAgain() {
    // Walls stay in place until the next `follow` finds their key changed, which lets them keep
    // their fading. Floors and ceilings go at once, so `follow` has to run afterwards to bring
    // them back.
    for (const made of this.walls.values()) made.key = ''
    for (const id of [...this.floors.keys()]) this.drop(this.floors, id)
    for (const id of [...this.ceilings.keys()]) this.drop(this.ceilings, id)
  }

  show(quality: Quality, light?: Lightmap) {
    if (light !== this.light) {
      this.light = light
      this.isStale = true
    }
    // This comes before the early return, because geometry can be new although the quality is the
    // same.
    this.fit()
    if (this.quality === quality) return
    this.quality = quality
    for (const made of this.everything()) this.dress(made)
    for (const [surfacing, mesh] of this.joined) mesh.material = surfacing[quality]
  }

  /** Gives geometry that was built since the last frame its place in the lightmap. */
  private fit() {
    const { light } = this
    if (!light) return
    const fit = (geometry: BufferGeometry, id: string) => {
      if (geometry.userData.litBy === light) return
      light.fit(geometry, id)
      this.isStale = true
    }
    // Stubs are left out here: `stubOf` fits each one when it is asked for.
    for (const [id, { full }] of this.walls) fit(full, id)
    for (const [id, { mesh }] of this.floors) fit(mesh.geometry, floorOf({ id }))
    for (const [id, { mesh }] of this.ceilings) fit(mesh.geometry, ceilingOf({ id }))
  }

  /** Takes the roof off, to look in from above, or puts it on. */
  open(isOpen: boolean) {
    if (this.isOpen === isOpen) return
    this.isOpen = isOpen
    // This shows every wall and floor again, so whoever leaves out unseen rooms has to call
    // `leaveOut` once more after the roof has changed.
    this.leaveOut(undefined)
    this.cover()
  }

  /** Rooms that cannot be seen are not drawn. */
  leaveOut(unseen: Unseen | undefined) {
    for (const [id, { mesh }] of this.walls) {
      const isVisible = !unseen?.walls.has(id)
      // Only walls are merged, so only they call for another `join`. Floors and ceilings are drawn
      // by their own meshes, where the flag is enough.
      this.isStale ||= mesh.visible !== isVisible
      mesh.visible = isVisible
    }
    for (const [id, { mesh }] of this.floors) mesh.visible = !unseen?.rooms.has(id)
    for (const [id, { mesh }] of this.ceilings) mesh.visible = !this.isOpen && !unseen?.rooms.has(id)
  }

  /** Walls that stand between the camera and a room fade away, if they may. `held`: what is on them is looked at. */
  fade(
    camera: Camera,
    seconds: number,
    mayHide: boolean,
    held: ReadonlySet<string>,
  ): { isMoving: boolean; hasSettled: boolean } {
    let hasTurned = false
    let hasSettled = false
    // First each wall gets its goal, then the gaps are worked out, and only then do walls move:
    // whether an end shows a gap depends on the goals of the walls around it.
    for (const [id, made] of this.walls) {
      const mayGo = this.isOpen && mayHide && !held.has(id)
      const wanted = mayGo && isInTheWay(made, camera.position, made.wanted === 1) ? 0 : 1
      hasTurned ||= wanted !== made.wanted
      made.wanted = wanted
    }
    if (hasTurned) this.closeGaps()
    for (const [id, made] of this.walls) {
      if (made.presence === made.wanted) continue
      const step = seconds / fadeSeconds
      // For a frame of 0.03 s the step is 0.1, so a wall that stands at 1 and is to go reaches
      // 0.9. Once the goal is within a step, `clamp` returns the goal itself, so the comparison
      // below holds exactly, without rounding.
      made.presence = MathUtils.clamp(made.wanted, made.presence - step, made.presence + step)
      hasSettled ||= made.presence === made.wanted
      this.veil(id, made)
    }
    // A wall that has arrived loses its fading mesh. If it stands again, its full geometry must
    // replace the stub in the merged mesh.
    if (hasSettled) this.isStale = true
    return { isMoving: this.fading.size > 0, hasSettled }
  }

  /** To be called before a frame is drawn. */
  join() {
    if (!this.isStale) return
    this.isStale = false
    const runs = new Map<Surfacing, Run[]>()
    for (const made of this.walls.values()) {
      if (!made.mesh.visible) continue
      // While a wall fades, its stub is merged here and the full wall is drawn above it by the
      // mesh in `fading`.
      const geometry = made.presence === 1 ? made.full : this.stubOf(made)
      for (const { start, count, materialIndex = 0 } of geometry.groups) {
        // Layers from `root` on close the wall's two ends: `root` goes with the first entry of
        // `gaps`, the next layer with the second. They have no surfacing of their own and borrow
        // that of the cut.
        const isGap = materialIndex >= wallLayers.root
        if (isGap && !made.gaps[materialIndex - wallLayers.root]) continue
        const surfacing = made.surfacings[isGap ? wallLayers.cut : materialIndex]
        const run = { geometry, start, count }
        // Runs are gathered by the identity of the surfacing: two that look alike but are
        // different objects end up in two meshes.
        const others = runs.get(surfacing)
        if (others) others.push(run)
        else runs.set(surfacing, [run])
      }
    }
    // Old merged geometry is freed in any case. A mesh stays only if some wall still uses its
    // surfacing, and gets new geometry below.
    for (const [surfacing, mesh] of this.joined) {
      mesh.geometry.dispose()
      if (runs.has(surfacing)) continue
      this.group.remove(mesh)
      this.joined.delete(surfacing)
    }
    for (const [surfacing, own] of runs) {
      let mesh = this.joined.get(surfacing)
      if (!mesh) {
        mesh = untouchable()
        this.joined.set(surfacing, mesh)
        this.group.add(mesh)
      }
      mesh.geometry = merged(own)
      mesh.material = surfacing[this.quality]
    }
  }

  /** How much of a wall is there, from 0 to 1: what hangs on it fades along. */
  presenceOf(wall: string): number {
    // A wall that isn't built here, such as one that isn't solid, counts as standing.
    return this.walls.get(wall)?.presence ?? 1
  }

  /** Tells which thing a ray has hit, by mesh and material. */
  thingAt(mesh: unknown, materialIndex: number): Thing | undefined {
    for (const [id, made] of this.walls) {
      // A closed end still belongs to the geometry but isn't drawn, so a hit on it counts as none.
      if (made.mesh === mesh && (made.mesh.material as ThreeMaterial[])[materialIndex] === absent) return undefined
      if (made.mesh === mesh)
        return materialIndex === 0 || materialIndex === 1
          ? { type: 'wallSide', id, side: materialIndex }
          : { type: 'wall', id }
    }
    for (const [id, made] of this.floors) if (made.mesh === mesh) return { type: 'floor', id }
    for (const [id, made] of this.ceilings) if (made.mesh === mesh) return { type: 'ceiling', id }
    return undefined
  }

  /** The mesh that shows a thing, and which part of it. */
  meshOf(thing: Thing): { mesh: Mesh; layer?: number } | undefined {
    if (thing.type === 'floor') return this.floors.get(thing.id)
    if (thing.type === 'ceiling') return this.ceilings.get(thing.id)
    if (thing.type === 'wall') return this.walls.get(thing.id)
    if (thing.type !== 'wallSide') return undefined
    const made = this.walls.get(thing.id)
    return made && { mesh: made.mesh, layer: thing.side }
  }

  /**
   * Fading meshes need no turn of their own, as they borrow the `full` geometry of their walls.
   */
  dispose() {
    this.lid.geometry.dispose()
    this.lid.material.dispose()
    for (const mesh of this.joined.values()) mesh.geometry.dispose()
    for (const made of this.walls.values()) forget(made)
    for (const made of [...this.floors.values(), ...this.ceilings.values()]) made.mesh.geometry.dispose()
  }

  private followWalls(level: Level, outline: Outline, rooms: ReadonlyMap<Face, Room>, only?: Face) {
    const gone = new Set(this.walls.keys())
    for (const wall of level.walls) {
      const own = outline.walls.get(wall.id)
      // Walls skipped here remain in `gone`, and so are taken away at the end.
      if (!own || !isSolid(wall) || (only && !own.sides.some(side => side.face === only))) continue
      gone.delete(wall.id)
      const beside = own.sides.map(side => side.face && rooms.get(side.face))
      const openings = openingsOf(level, wall.id)
      const screen = screenOf(level, own, face => (only && face !== only ? undefined : rooms.get(face)))
      const key = JSON.stringify([
        own.sides.map(s => [s.line, s.start, s.end]),
        level.height,
        beside.map(room => room?.type),
        screen.hides,
        slopesOver(level, wall),
      ])
      const old = this.walls.get(wall.id)
      if (old && old.wall === wall && old.key === key && sameList(old.openings, openings)) continue

      const cut = () => wallGeometry(level, wall, stubHeight)
      const made: MadeWall = {
        wall,
        key,
        openings,
        cut,
        mesh: old?.mesh ?? new Mesh(),
        surfacings: [
          ...wall.sides.map((side, i) => this.surfacing(side, wallFinish(beside[i]), 'wall')),
          this.surfaces.finish(cutFinish, 'closing'),
          this.surfaces.finish('skirting', 'closing'),
        ],
        full: wallGeometry(level, wall, Infinity, [hasSkirting(beside[0]), hasSkirting(beside[1])]),
        gaps: old?.gaps ?? [false, false],
        presence: old?.presence ?? 1,
        wanted: old?.wanted ?? 1,
        ...screen,
      }
      // The new wall has taken over mesh, gaps and presence from the old one, so an edit in the
      // middle of a fade doesn't make it jump. Only the old geometries are freed; `veil` then
      // hands the new ones to the mesh.
      if (old) forget(old)
      else {
        made.mesh.layers.set(touchLayer)
        this.group.add(made.mesh)
      }
      this.isStale = true
      this.walls.set(wall.id, made)
      this.veil(wall.id, made)
      this.dress(made)
    }
    for (const id of gone) {
      const made = this.walls.get(id)
      if (!made) continue
      this.isStale = true
      this.group.remove(made.mesh)
      // Pretending that the fade is over makes `veil` remove the fading mesh. `forget` has to come
      // after it, since `veil` may still build a stub.
      made.presence = made.wanted
      this.veil(id, made)
      forget(made)
      this.walls.delete(id)
    }
  }

  private followFloors(level: Level, rooms: ReadonlyMap<Face, Room>, only?: Face) {
    const gone = new Set(this.floors.keys())
    for (const [face, room] of rooms) {
      if (only && face !== only) continue
      gone.delete(room.id)
      const openings = level.openings.filter(o => o.altitude === 0 && face.sides.some(side => side.wall.id === o.wall))
      const old = this.floors.get(room.id)
      if (
        old &&
        old.room.floor === room.floor &&
        old.room.type === room.type &&
        sameOutline(old.face, face) &&
        sameList(old.openings, openings)
      ) {
        // Keeping the newest face lets the next comparison succeed by identity, without writing
        // out both outlines.
        old.face = face
        continue
      }
      const mesh = this.replace(old, floorGeometry(level, room, face))
      const made = { mesh, room, face, openings, surfacings: [this.surfacing(room.floor, floorFinish(room), 'floor')] }
      this.floors.set(room.id, made)
      this.dress(made)
    }
    for (const id of gone) this.drop(this.floors, id)
  }

  private followCeilings(level: Level, rooms: ReadonlyMap<Face, Room>, only?: Face) {
    const gone = new Set(this.ceilings.keys())
    for (const [face, room] of rooms) {
      if (isOutdoor(room.type) || (only && face !== only)) continue
      gone.delete(room.id)
      // Height and slopes change a ceiling though its outline stays the same.
      const key = JSON.stringify([level.height, face.sides.map(side => side.wall.slope)])
      const old = this.ceilings.get(room.id)
      if (old && old.room.ceiling === room.ceiling && sameOutline(old.face, face) && old.mesh.userData.key === key) {
        old.face = face
        continue
      }
      const mesh = this.replace(old, ceilingGeometry(level, room, face))
      mesh.castShadow = true
      mesh.position.y = -ceilingDrop
      mesh.visible = !this.isOpen
      mesh.userData.key = key
      const made = { mesh, room, face, surfacings: [this.surfacing(room.ceiling, ceilingFinish, 'ceiling')] }
      this.ceilings.set(room.id, made)
      this.dress(made)
    }
    for (const id of gone) this.drop(this.ceilings, id)
  }

  /**
   * Takes over `geometry` and frees the one before it. The mesh is kept, and with it its place in
   * the group and its visibility.
   */
  private replace(old: Made | undefined, geometry: BufferGeometry): Mesh {
    const mesh = old?.mesh ?? new Mesh()
    mesh.geometry.dispose()
    mesh.geometry = geometry
    if (!old) {
      mesh.receiveShadow = true
      this.group.add(mesh)
    }
    return mesh
  }

  private drop(from: Map<string, Made>, id: string) {
    const made = from.get(id)
    if (!made) return
    this.group.remove(made.mesh)
    made.mesh.geometry.dispose()
    from.delete(id)
  }

  private cover() {
    this.lid.visible = !this.isOpen
    if (this.isOpen || !this.covered) return
    this.lid.geometry.dispose()
    this.lid.geometry = this.covered()
    this.covered = undefined
  }

  private closeGaps() {
    this.isStale = true
    const standing = new Set<string>()
    // Goals count here, not presence, so gaps are right from the start of a fade. If, of the walls
    // a-b, b-c, c-d and d-a, both b-c and c-d give way, a, b and d still have a standing wall: c-d
    // gets a gap at d but none at c.
    for (const { wall, wanted } of this.walls.values()) if (wanted) standing.add(wall.from).add(wall.to)
    for (const made of this.walls.values()) {
      made.gaps = [standing.has(made.wall.from), standing.has(made.wall.to)]
      this.dress(made)
    }
  }

  /** Draws a wall as transparent as its `presence` says. */
  private veil(id: string, made: MadeWall) {
    const { mesh, presence, wanted, full } = made
    // The mesh for rays takes the shape of the goal at once, without waiting for the fade.
    mesh.geometry = wanted ? full : this.stubOf(made)
    let fading = this.fading.get(id)
    if (presence === wanted) {
      if (fading) this.group.remove(fading)
      this.fading.delete(id)
      return
    }
    if (!fading) {
      fading = untouchable()
      this.fading.set(id, fading)
      this.group.add(fading)
      // The merged mesh still holds the full wall, which would hide the fading one: `join` has to
      // put the stub in its place.
      this.isStale = true
    }
    fading.geometry = full
    const quality = this.quality === 'lit' ? 'lit' : 'plain'
    fading.material = made.surfacings.map(surfacing => veiled(surfacing[quality], presence))
  }

  private stubOf(made: MadeWall): BufferGeometry {
    const { light } = this
    const stub = (made.stub ??= made.cut())
    // Its faces are others than those of the wall whose light was baked, even where it has as many corners.
    if (light && stub.userData.litBy !== light) light.fit(stub, made.wall.id, -1)
    return stub
  }

  private surfacing(surface: Surface, standard: Finish, place: SurfaceUse) {
    // The standard finish also stands in while `finishOf` doesn't know the material; `coverAgain`
    // followed by `follow` asks again.
    return this.surfaces.finish((surface.material && this.finishOf(surface.material)) ?? standard, place)
  }

  private dress(made: Made | MadeWall) {
    const materials: ThreeMaterial[] = made.surfacings.map(s => s[this.quality])
    if ('gaps' in made) {
      const cut = materials[wallLayers.cut]
      // These two go behind the surfacings, where the indices from `wallLayers.root` on must find
      // them; `join` relies on the same order.
      materials.push(...made.gaps.map(isOpen => (isOpen ? cut : absent)))
    }
    made.mesh.material = materials
  }

  private *everything(): Iterable<Made> {
    yield* this.walls.values()
    yield* this.floors.values()
    yield* this.ceilings.values()
  }
}

const forget = ({ full, stub }: MadeWall) => {
  full.dispose()
  stub?.dispose()
}

/**
 * Compares the entries by identity and in order.
 */
const sameList = (a: readonly unknown[], b: readonly unknown[]) =>
  a.length === b.length && a.every((x, i) => x === b[i])
const sameOutline = (a: Face, b: Face) =>
  a === b || JSON.stringify([a.outline, a.holes]) === JSON.stringify([b.outline, b.holes])

/** The material of a layer that isn't drawn just now. */
const absent = new MeshBasicMaterial({ visible: false })
