import { doorOpensAt } from './sight'
import { footprintOf, gapTo, obstaclesOf } from './walking'
import { add, boxOf, directionAt, distance, pointAt, sub, type P } from '../geometry'
import { isInFace, isSolid, outlineOf, piecesOf, pieceOutline, roomFaces, type Face } from '../outline'
import type { Item, Level, Opening, Room, Viewpoint } from '../types'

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
/** From the middle of the picture to its upper edge, at a distance of 1. */
const half = 0.394
/**
 * How far the middle of the picture lies below the camera, at a distance of 1. The camera always looks down a little, so
 * that the picture shows more of the floor than of the ceiling, and further for the feet of a near thing.
 */
const usual = 0.085
const steep = 0.3

/** The least distance between places that are tried (mm); in a large room they lie further apart. */
const finest = 240
const mostPlaces = 90
const clearance = 230
/** Wider openings down to the floor are of glass (mm). */
const widestDoor = 1300
/** A view that is so much worse than the best one isn't worth offering. */
const worthOffering = 0.5
/** A room is sparsely furnished if its things are worth less than this together. */
const fewThings = 3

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
      if (chosen.some(other => isSame(shot, other))) continue
      const score = shot.score - Math.max(0, ...chosen.map(other => likeness(shot, other)))
      if (score > highest) [best, highest] = [shot, score]
    }
    if (!best) break
    chosen.push(best)
  }
  if (!chosen.length) chosen.push({ at: room.inside, turn: -Math.PI / 2, lowered: usual, score: 0, shares: new Map() })
  return chosen.map(({ at: [x, y], turn, lowered }) => ({
    eye: { x, y, z: cameraHeight },
    sight: { x: x + Math.cos(turn) * 3000, y: y + Math.sin(turn) * 3000, z: cameraHeight - 3000 * lowered },
  }))
}

interface Shot {
  at: P
  turn: number
  lowered: number
  score: number
  /** How much of the picture each thing takes. */
  shares: ReadonlyMap<Item, number>
}

interface Sights {
  walls: { outline: readonly P[]; kind: 'wall' | 'window' | 'door' }[]
  items: { item: Item; outline: readonly P[]; worth: number }[]
  /** Doors as they stand when somebody near them has opened them. */
  doors: { middle: P; leaf: readonly P[] }[]
  /**
   * How much more a thing counts when all of it is in the picture: 0 in a furnished room. Where there are few things, near
   * bare walls would otherwise count more than the only sofa.
   */
  extra: number
}

/** Everything that can be seen from within a room, also into the next one where no wall divides them. */
function sightsFrom(level: Level, face: Face): Sights {
  const faces = new Set([face])
  for (const { sides } of faces)
    for (const { wall, other } of sides) if (!isSolid(wall) && other.face && other.face.gross > 0) faces.add(other.face)
  const walls = new Set([...faces].flatMap(({ sides }) => sides.map(({ wall }) => wall)))
  const own = new Set([...walls].map(({ id }) => id))
  const isInRoom = ({ pos }: Item) => isInFace([pos.x, pos.y], face)
  const furnished = level.items.filter(isInRoom).reduce((sum, item) => sum + worthOf(item), 0)
  return {
    extra: furnished ? Math.max(0, fewThings / furnished - 1) * 5 : 0,
    doors: level.openings.filter(({ wall }) => own.has(wall)).flatMap(opening => doorOf(level, opening)),
    walls: [...walls].flatMap(wall =>
      piecesOf(level, wall).map(piece => ({
        outline: pieceOutline(piece),
        kind: !piece.opening
          ? ('wall' as const)
          : piece.opening.altitude > 300 || piece.opening.width > widestDoor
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
        worth: worthOf(item) * (isInRoom(item) ? 1 : 0.25),
      })),
  }
}

/** A door, opened by a little less than a right angle. Nothing for other openings. */
function doorOf(level: Level, { wall, at, width, altitude, wallSide }: Opening): Sights['doors'] {
  const axis = outlineOf(level).walls.get(wall)?.axis
  if (!axis || altitude > 0 || width > widestDoor) return []
  const place = at / (axis.length || 1)
  const middle = pointAt(axis, place)
  const [x, y] = directionAt(axis, place)
  const reach = width * wallSide
  const hinge = add(middle, [x, y], -reach / 2)
  return [{ middle, leaf: [hinge, add(hinge, [x * 0.22 - y, y * 0.22 + x], reach)] }]
}

interface Strip {
  /** An open door hides all that lies this way. */
  isHidden?: true
  far: number
  wall: 'wall' | 'window' | 'door' | undefined
  /** Each with its near and its far edge. */
  items: { item: Item; far: number; back: number }[]
}

/** The best pictures from one place. */
function shotsFrom(at: P, { walls, items, doors, extra }: Sights): Shot[] {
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
      if (last?.item === item) Object.assign(last, { far: Math.min(last.far, far), back: Math.max(last.back, far) })
      else {
        seen.push({ item, far, back: far })
        known.set(item, { width: (known.get(item)?.width ?? 0) + 1, worth: worth * facing(item, at) })
      }
    })
  for (const strip of around)
    strip.items = strip.items.filter(({ far }) => far < strip.far).sort((a, b) => a.far - b.far)
  for (const { middle, leaf } of doors)
    if (distance(at, middle) < doorOpensAt)
      eachStrip(at, leaf, (i, far) => {
        if (far < around[i].far) around[i].isHidden = true
      })
  return around
    .flatMap((_, i) => {
      const picture = Array.from(
        { length: stripsInPicture + 1 },
        (_strip, k) => around[(i + k - stripsInPicture / 2 + strips) % strips],
      )
      return (extra ? [usual, steep] : [usual]).map((lowered): Shot => ({
        at,
        turn: i * stripAngle,
        lowered,
        ...judged(picture, known, lowered, extra),
      }))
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
function judged(
  picture: readonly Strip[],
  known: ReadonlyMap<Item, { width: number; worth: number }>,
  lowered: number,
  extra: number,
) {
  const shares = new Map<Item, number>()
  const columns = new Map<Item, Columns>()
  // Upright lines lean when one looks down.
  let score = lowered > usual ? -0.15 : 0
  picture.forEach(({ far, wall, items, isHidden }, k) => {
    if (isHidden) return void (score -= 0.5)
    const aside = Math.cos((k - stripsInPicture / 2) * stripAngle)
    /** Things before it hide the strip up to here. */
    let hidden = -half - lowered
    let shown = 0
    for (const { item, far: away, back } of items) {
      const depth = Math.max(100, away * aside)
      const top = item.pos.z + item.size.z - cameraHeight
      const own = columns.get(item) ?? { count: 0, inPicture: 0, seen: 0, front: 0, aside: 0 }
      columns.set(item, own)
      own.inPicture += partWithin(item, depth, back * aside, lowered)
      if (item.pos.z < 300) own.front += Math.min(1, Math.max(0, (top + depth * (half + lowered)) / item.size.z))
      own.count++
      own.aside += k / (stripsInPicture / 2) - 1
      const low = Math.max(hidden, (item.pos.z - cameraHeight) / depth)
      // Of what is lower than the camera, the top is seen as far as its far edge.
      const high = Math.min(half - lowered, top / (top < 0 ? Math.max(depth, back * aside) : depth))
      if (high <= low) continue
      const share = (high - low) / (2 * half)
      // A wardrobe is as plain as a wall.
      if (isWardrobe(item)) score -= Math.max(0, 1 - away / 5000) * share * 0.8
      else shown += share
      shares.set(item, (shares.get(item) ?? 0) + share / picture.length)
      own.seen++
      if (item.pos.z < 500) hidden = high
      // A wardrobe beside the camera, or the back of a chair before it, spoils the picture, unless there is only that.
      const side = Math.min(high, (item.pos.z + bodyOf(item) - cameraHeight) / depth) - low
      if (away < 1500 && item.size.z > (extra ? 1350 : 200) && side > 0)
        score -= (side / (2 * half)) * (1.5 - away / 1000) * (item.size.z > 1350 ? 4 : 2)
    }
    if (wall === 'window') score += k % stripsInPicture ? 0.07 : -0.25
    if (wall === 'door') score -= 0.1
    // In the middle one expects to see something.
    if (!shown && wall !== 'window' && Math.abs(k - stripsInPicture / 2) < 3) score -= 0.12
    const bare = Math.max(0, 1 - shown - (wall === 'window' ? 0.5 : 0))
    score -= Math.max(0, 3000 / far - 1) * (0.05 + bare * 0.2)
  })
  for (const [item, { count, inPicture, seen, front, aside }] of columns) {
    const { width = 1, worth = 0 } = known.get(item) ?? {}
    const part = inPicture / width
    const share = shares.get(item) ?? 0
    // Half a chair or picture at the edge looks like a mistake; of a rug nobody minds. What fills more than a third of the
    // picture is too near to be seen as a whole.
    const loss = item.pos.z > 300 ? Math.min(1, item.size.z / 600) : item.size.z > 100 ? worth * 3 : 0
    score -= (Math.min(part, 1 - part) * (1 + extra) + Math.max(0, share - 0.33) * 0.8) * loss
    score +=
      worth *
      Math.min(1, share / (0.07 * Math.max(1, worthOf(item)))) *
      Math.min(part, seen / width) ** 1.5 *
      (1 + extra * ((part * front) / count) ** 2) *
      (1 - 0.4 * (aside / count) ** 2)
  }
  return { score, shares }
}

/** The strips of a picture into which a thing reaches. */
interface Columns {
  count: number
  /** Each counts by how much of the thing's height or depth lies within the picture. */
  inPicture: number
  /** Those that nothing hides. */
  seen: number
  /** Of what stands on the floor, each counts by how much of its front lies above the picture's lower edge. */
  front: number
  /** The sum of their places, from -1 at the left edge to 1 at the right one. */
  aside: number
}

/** How much of a thing lies between the picture's upper and lower edge: of what hangs, and of what one looks down at. */
function partWithin({ pos, size }: Item, near: number, far: number, lowered: number): number {
  const low = pos.z - cameraHeight
  const top = low + size.z
  if (pos.z > 300) return Math.min(1, Math.max(0, ((half - lowered) * near - low) / size.z))
  // Nearer than this, its top is below the picture.
  const least = -top / (half + lowered)
  return near >= least || far <= near ? 1 : Math.max(0, (far - least) / (far - near))
}

/** The height that a thing has over most of its length: of a bed, only the head is higher. */
const bodyOf = ({ size }: Item) => (size.x * size.y > 1.4e6 && size.z > 850 && size.z < 1350 ? size.z * 0.55 : size.z)

/** Whether a thing is as high and as deep as wardrobes and tall kitchen cupboards. Bookcases are less deep. */
const isWardrobe = ({ size }: Item) => size.z > 1500 && size.y > 500 && size.y < 700

/** A bed or sofa counts little when it is seen from behind. Tables have no front. */
function facing({ pos, angle, size }: Item, [x, y]: P): number {
  if (size.z < 760 || pos.z > 300) return 1
  const [dx, dy] = [x - pos.x, y - pos.y]
  const before = (dy * Math.cos(angle) - dx * Math.sin(angle)) / (Math.hypot(dx, dy) || 1)
  return Math.min(1, Math.max(0.25, 0.55 + before))
}

/** How much a thing counts in a picture. Seats, beds and tables count most, because they show what the room is for. */
function worthOf({ size, pos }: Item): number {
  const width = Math.sqrt(size.x * size.y) / 1000
  if (pos.z > 300) return 0.3
  if (size.z < 100) return 0.25 * width
  return size.z < 1350 || Math.min(size.x, size.y) > 850 ? 1.2 * width : 0.35 * width + 0.15
}

/** Whether nobody would tell two pictures apart. */
const isSame = (a: Shot, b: Shot) => distance(a.at, b.at) < 700 && Math.cos(a.turn - b.turn) > 0.95

/** How much two pictures show the same in the same way. */
function likeness(a: Shot, b: Shot): number {
  let same = 0
  for (const [item, share] of a.shares) same += Math.min(share, b.shares.get(item) ?? 0)
  const turned = Math.cos(a.turn - b.turn)
  return same * 3 + Math.max(0, turned) * 1.5 + Math.max(0, 1.5 - distance(a.at, b.at) / 1000)
}
