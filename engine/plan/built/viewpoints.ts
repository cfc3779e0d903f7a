import { footprintOf, gapTo, obstaclesOf } from './walking'
import { boxOf, distance, sub, type P } from '../geometry'
import { isInFace, isSolid, piecesOf, pieceOutline, roomFaces, type Face } from '../outline'
import type { Item, Level, Room, Viewpoint } from '../types'

/**
 * The height of a camera that photographs a room (mm). It is lower than eyes, so that the picture shows more than the
 * tops of furniture.
 */
const cameraHeight = 1250

/** Number of upright strips into which the view all around is divided, to judge what a picture shows. */
const strips = 72
const stripAngle = (2 * Math.PI) / strips
/** Number of strips in a picture taken with the studio's usual lens, 70° wide. */
const stripsInPicture = 14
/** From the middle of the picture to its upper edge, at a distance of 1, and how far the middle lies below the camera. */
const half = 0.394
const lowered = 0.085

/** The least distance between places that are tried (mm); in a large room they lie further apart. */
const finest = 240
const mostPlaces = 90
const clearance = 230
/** A camera nearer to a door than this would open it, right into the picture (mm). */
const doorReach = 1500
/** A view that is so much worse than the best one isn't worth offering. */
const worthOffering = 0.55

/** Places from which a photographer would take the room, the best first, each with another view. */
export function viewpointsOf(level: Level, room: Room, most = 3, obstacles = obstaclesOf(level)): Viewpoint[] {
  const face = roomFaces(level).get(room.id)
  const box = face && boxOf(face.outline)
  if (!box) return []
  const sights = sightsFrom(level, face)
  const near = obstacles.filter(({ outline }) => {
    const own = boxOf(outline)
    const apart =
      own && Math.max(own.left - box.right, box.left - own.right, own.top - box.bottom, box.top - own.bottom)
    return apart !== undefined && apart < clearance
  })
  const grid = Math.max(finest, Math.sqrt(face.area / mostPlaces))
  const shots: Shot[] = []
  for (let x = box.left + grid / 2; x < box.right; x += grid)
    for (let y = box.top + grid / 2; y < box.bottom; y += grid) {
      const at: P = [x, y]
      if (isInFace(at, face) && near.every(({ outline }) => gapTo(at, outline).gap >= clearance))
        shots.push(...shotsFrom(at, sights))
    }
  const chosen: Shot[] = []
  while (chosen.length < most) {
    let best: Shot | undefined
    let highest = -Infinity
    for (const shot of shots) {
      if (chosen.length && shot.score < chosen[0].score * worthOffering) continue
      const score = shot.score - Math.max(0, ...chosen.map(other => likeness(shot, other)))
      if (score > highest) [best, highest] = [shot, score]
    }
    if (!best) break
    chosen.push(best)
  }
  if (!chosen.length) chosen.push({ at: room.inside, turn: -Math.PI / 2, score: 0, shares: new Map() })
  return chosen.map(({ at: [x, y], turn }) => ({
    eye: { x, y, z: cameraHeight },
    // The camera looks down a little, so that the picture shows more of the floor than of the ceiling.
    sight: { x: x + Math.cos(turn) * 3000, y: y + Math.sin(turn) * 3000, z: cameraHeight - 3000 * lowered },
  }))
}

interface Shot {
  at: P
  turn: number
  score: number
  /** How much of the picture each thing takes. */
  shares: ReadonlyMap<Item, number>
}

interface Sights {
  walls: { outline: readonly P[]; kind: 'wall' | 'window' | 'door' }[]
  items: { item: Item; outline: readonly P[]; worth: number }[]
}

/** Everything that can be seen from within a room, also into the next one where no wall divides them. */
function sightsFrom(level: Level, face: Face): Sights {
  const faces = new Set([face])
  for (const { sides } of faces)
    for (const { wall, other } of sides) if (!isSolid(wall) && other.face && other.face.gross > 0) faces.add(other.face)
  const walls = new Set([...faces].flatMap(({ sides }) => sides.map(({ wall }) => wall)))
  return {
    walls: [...walls].flatMap(wall =>
      piecesOf(level, wall).map(piece => ({
        outline: pieceOutline(piece),
        kind: !piece.opening
          ? ('wall' as const)
          : piece.opening.altitude > 300 || piece.opening.width > 1300
            ? ('window' as const)
            : ('door' as const),
      })),
    ),
    items: level.items
      .filter(({ pos }) => [...faces].some(other => isInFace([pos.x, pos.y], other)))
      .map(item => ({
        item,
        outline: footprintOf(item),
        // Things in the next room may be in the picture, but count little: it isn't what the picture is for.
        worth: worthOf(item) * (isInFace([item.pos.x, item.pos.y], face) ? 1 : 0.25),
      })),
  }
}

interface Strip {
  far: number
  wall: 'wall' | 'window' | 'door' | undefined
  items: { item: Item; far: number }[]
}

/** The best pictures from one place. */
function shotsFrom(at: P, { walls, items }: Sights): Shot[] {
  const around = Array.from({ length: strips }, (): Strip => ({ far: 12_000, wall: undefined, items: [] }))
  for (const { outline, kind } of walls)
    eachStrip(at, outline, (i, far) => {
      if (far < around[i].far) Object.assign(around[i], { far, wall: kind })
    })
  /** For each thing, the number of strips that it reaches into and its worth in a picture. */
  const known = new Map<Item, { width: number; worth: number }>()
  for (const { item, outline, worth } of items)
    eachStrip(at, outline, (i, far) => {
      const { items: seen } = around[i]
      const last = seen.at(-1)
      if (last?.item === item) last.far = Math.min(last.far, far)
      else {
        seen.push({ item, far })
        known.set(item, { width: (known.get(item)?.width ?? 0) + 1, worth })
      }
    })
  for (const strip of around)
    strip.items = strip.items.filter(({ far }) => far < strip.far).sort((a, b) => a.far - b.far)
  const isAtDoor = around.some(({ wall, far }) => wall === 'door' && far < doorReach)
  return around
    .map((_, i): Shot => {
      const picture = Array.from(
        { length: stripsInPicture + 1 },
        (_strip, k) => around[(i + k - stripsInPicture / 2 + strips) % strips],
      )
      const { score, shares } = judged(picture, known)
      return { at, turn: i * stripAngle, score: score - (isAtDoor ? 2.5 : 0), shares }
    })
    .sort((a, b) => b.score - a.score)
    .slice(0, 12)
}

/** Tells for each strip that an outline reaches into how far away it is there. */
function eachStrip(at: P, outline: readonly P[], tell: (strip: number, far: number) => void) {
  for (let i = 0, j = outline.length - 1; i < outline.length; j = i++) {
    const [ax, ay] = sub(outline[j], at)
    const [bx, by] = sub(outline[i], at)
    const start = Math.atan2(ay, ax)
    let sweep = Math.atan2(by, bx) - start
    if (sweep > Math.PI) sweep -= 2 * Math.PI
    if (sweep < -Math.PI) sweep += 2 * Math.PI
    const [from, to] = sweep < 0 ? [start + sweep, start] : [start, start + sweep]
    const area = ax * by - ay * bx
    for (let k = Math.ceil(from / stripAngle); k <= to / stripAngle; k++) {
      const across = Math.cos(k * stripAngle) * (by - ay) - Math.sin(k * stripAngle) * (bx - ax)
      if (Math.abs(across) > 1e-9) tell((k + strips) % strips, area / across)
    }
  }
}

/** Rates a picture: what it shows, how much of that, and what is in the way. */
function judged(picture: readonly Strip[], known: ReadonlyMap<Item, { width: number; worth: number }>) {
  const shares = new Map<Item, number>()
  const columns = new Map<Item, number>()
  let score = 0
  picture.forEach(({ far, wall, items }, k) => {
    const aside = Math.cos((k - stripsInPicture / 2) * stripAngle)
    /** Things before it hide the strip up to here. */
    let hidden = -half - lowered
    let shown = 0
    for (const { item, far: away } of items) {
      const depth = Math.max(100, away * aside)
      const low = Math.max(hidden, (item.pos.z - cameraHeight) / depth)
      const high = Math.min(half - lowered, (item.pos.z + item.size.z - cameraHeight) / depth)
      if (high <= low) continue
      const share = (high - low) / (2 * half)
      shown += share
      shares.set(item, (shares.get(item) ?? 0) + share / picture.length)
      columns.set(item, (columns.get(item) ?? 0) + 1)
      if (item.pos.z < 500) hidden = high
      // A wardrobe beside the camera, or the back of a chair before it, spoils the picture.
      if (away < 1500 && item.size.z > 200) score -= share * (1.5 - away / 1000) * (item.size.z > 1350 ? 4 : 2)
    }
    if (wall === 'window') score += 0.1
    if (wall === 'door') score -= 0.1
    const bare = Math.max(0, 1 - shown - (wall === 'window' ? 0.5 : 0))
    score -= Math.max(0, 1 - far / 3000) * (0.1 + bare * 0.25)
  })
  for (const [item, share] of shares) {
    const { width = 1, worth = 0 } = known.get(item) ?? {}
    const whole = (columns.get(item) ?? 0) / width
    score += worth * Math.min(1, share / 0.07) * whole ** 1.5
  }
  return { score, shares }
}

/** How much a thing counts in a picture. Seats, beds and tables count most, because they show what the room is for. */
function worthOf({ size, pos }: Item): number {
  const width = Math.sqrt(size.x * size.y) / 1000
  if (pos.z > 300) return 0.3
  if (size.z < 100) return 0.25 * width
  return size.z < 1350 || Math.min(size.x, size.y) > 850 ? 1.2 * width : 0.35 * width + 0.15
}

/** How much two pictures show the same in the same way. */
function likeness(a: Shot, b: Shot): number {
  let same = 0
  for (const [item, share] of a.shares) same += Math.min(share, b.shares.get(item) ?? 0)
  const turned = Math.cos(a.turn - b.turn)
  return same * 3 + Math.max(0, turned) * 1.5 + Math.max(0, 1.5 - distance(a.at, b.at) / 1000)
}
