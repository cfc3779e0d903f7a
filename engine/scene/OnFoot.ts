import { MathUtils, Vector3 } from 'three'

import type { Eye } from './Eye'
import type { Spot } from '../Gestures'
import type { House } from './House'
import type { Stance, Steering } from './Stance'
import { PLANNER_ROOM_TYPE_IDS } from '../../app/services/planner/vocabulary'
import { eyeHeight, obstaclesOf, walked, type Obstacle } from '../plan/built/walking'
import type { P } from '../plan/geometry'
import { roomFaces } from '../plan/outline'
import { isOutdoor, roomAt } from '../plan/rooms'
import type { Level, Room, Viewpoint } from '../plan/types'
import { standpointOf, type Subject } from '../rays/viewpoints/viewpoints'

/** Metres per second, and radians. */
const keySpeed = { step: 1.7, turn: 1.6 }
const steepestLook = 1.35

/** The view of somebody who stands in the house, looks around and walks, kept inside the rooms. */
export class OnFoot implements Stance {
  fov = 70
  readonly reach = 2
  private speed = { turn: 0, tilt: 0 }
  /** What is known of the level: what stands in the way, and where one begins in each room. */
  private known?: { level: Level; obstacles: Obstacle[]; starts: Map<string, Viewpoint> }

  constructor(
    private readonly eye: Eye,
    private readonly house: House,
  ) {}

  start(subject?: P): Viewpoint {
    const { level, onlyRoom } = this.house
    const own = level?.rooms.find(room => room.id === onlyRoom)
    const room = own ?? (level && ((subject && roomAt(level, subject)) ?? mainRoom(level)))
    const best = level && room && this.startIn(level, room)
    const { x, z } = this.house.bounds.getCenter(new Vector3()).multiplyScalar(1000)
    return best ?? { eye: { x, y: z, z: eyeHeight }, sight: { x, y: z - 2000, z: eyeHeight - 200 } }
  }

  takeOver() {
    this.stop()
  }

  /** Moves the eye and turns the sight: mm and rad. */
  walk({ forward, right, turn, tilt }: Steering & { tilt: number }) {
    const { camera } = this.eye
    if (forward || right) {
      const heading = camera.getWorldDirection(new Vector3()).setY(0).normalize()
      const [x, y] = this.stepsTo([heading.x * forward - heading.z * right, heading.z * forward + heading.x * right])
      camera.position.set(x / 1000, camera.position.y, y / 1000)
    }
    this.look(turn, tilt)
  }

  /** The point that a walker reaches from here, as far as walls and furniture let through. */
  stepsTo(by: P): P {
    const { x, z } = this.eye.camera.position
    return walked([x * 1000, z * 1000], by, this.obstacles)
  }

  /** Keeps the point under the finger. */
  turn(dx: number, dy: number) {
    this.look(-dx * this.sightPerPixel, dy * this.sightPerPixel)
  }

  pinch(from: Spot, to: Spot, spread: number) {
    this.walk({
      forward: (to.y - from.y) * 12 + Math.log(spread) * 2500,
      right: -(to.x - from.x) * 8,
      turn: 0,
      tilt: 0,
    })
  }

  wheel(_at: Spot, amount: number) {
    this.walk({ forward: -amount * 2.5, right: 0, turn: 0, tilt: 0 })
  }

  letGo(speed: Spot, fingers: 1 | 2) {
    if (fingers === 1) this.speed = { turn: -speed.x * this.sightPerPixel, tilt: speed.y * this.sightPerPixel }
  }

  steer({ forward, right, turn }: Steering, seconds: number) {
    const step = keySpeed.step * 1000 * seconds
    this.walk({ forward: forward * step, right: right * step, turn: turn * keySpeed.turn * seconds, tilt: 0 })
  }

  run(seconds: number): boolean {
    const { turn, tilt } = this.speed
    if (Math.hypot(turn, tilt) <= 0.02) return false
    this.look(turn * seconds, tilt * seconds)
    const slowed = Math.exp(-5 * seconds)
    this.speed = { turn: turn * slowed, tilt: tilt * slowed }
    return true
  }

  stop() {
    this.speed = { turn: 0, tilt: 0 }
  }

  private look(turn: number, tilt: number) {
    const { camera } = this.eye
    const ahead = camera.getWorldDirection(new Vector3())
    const heading = Math.atan2(ahead.x, -ahead.z) + turn
    const pitch = MathUtils.clamp(Math.asin(MathUtils.clamp(ahead.y, -1, 1)) + tilt, -steepestLook, steepestLook)
    const sight = new Vector3(
      Math.sin(heading) * Math.cos(pitch),
      Math.sin(pitch),
      -Math.cos(heading) * Math.cos(pitch),
    )
    camera.lookAt(sight.add(camera.position))
  }

  private get sightPerPixel() {
    return MathUtils.degToRad(this.eye.camera.fov) / this.eye.size.height
  }

  /** A place from which a thing can be seen with the room around it. */
  startBefore(room: Room, subject: Subject): Viewpoint | undefined {
    const { level, shapeOf } = this.house
    return level && standpointOf(level, room, shapeOf, this.obstacles, subject)
  }

  private startIn(level: Level, room: Room): Viewpoint | undefined {
    const { obstacles, starts } = this.knownOf(level)
    const { shapeOf } = this.house
    const start = starts.get(room.id) ?? standpointOf(level, room, shapeOf, obstacles)
    // Products that are still on their way may be worth a look.
    if (start && level.items.every(({ product }) => shapeOf(product))) starts.set(room.id, start)
    return start
  }

  private get obstacles(): Obstacle[] {
    const { level } = this.house
    return level ? this.knownOf(level).obstacles : []
  }

  private knownOf(level: Level) {
    if (this.known?.level !== level) this.known = { level, obstacles: obstaclesOf(level), starts: new Map() }
    return this.known
  }
}

/** The room in which a walk begins: the living room, else the largest room under a roof. */
function mainRoom(level: Level): Room | undefined {
  const faces = roomFaces(level)
  const weight = ({ id, type }: Room) =>
    (faces.get(id)?.area ?? 0) * (type === PLANNER_ROOM_TYPE_IDS.living ? 2 : isOutdoor(type) ? 0.001 : 1)
  return level.rooms.toSorted((a, b) => weight(b) - weight(a)).at(0)
}
