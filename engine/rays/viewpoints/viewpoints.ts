import { column, columns, lookAround, pictureIn } from './around'
import { judged, worthFrom, type Judgement } from './judgement'
import type { Purpose } from './roles'
import { furnishedRoom, type FurnishedRoom } from './room'
import { weights } from './weights'
import { PLANNER_ROOM_TYPE_IDS } from '../../../app/services/planner/vocabulary'
import { eyeHeight, gapTo, obstaclesOf, placesIn, walked, type Obstacle } from '../../plan/built/walking'
import type { P } from '../../plan/geometry'
import { isInFace, roomFaces, type Face } from '../../plan/outline'
import type { Level, Room, Vec, Viewpoint } from '../../plan/types'
import type { ShapeOf } from '../Setting'
import { mostShifted } from '../view'

/**
 * Heights of the camera (mm). All are lower than eyes, so that a picture shows more than the tops of furniture. Where
 * people cook, one looks onto the worktops.
 */
const heights: Record<Purpose, readonly number[]> = { living: [1250, 1050, 950], cooking: [1450, 1300] }
/** How far the middle of a picture lies below the camera, at a distance of 1: walls still stand upright. */
const lowerings = [0, 0.1, 0.19, mostShifted]
/** A small step more or less can spare a lamp above or a foot below. */
const fineLowerings = [...lowerings, 0.05, 0.15, 0.22, 0.25]
/** Who walks looks down a little. */
const walkersLowering = 0.19

/** Places that are tried in a room, and how many of them are looked at closely, from each height. */
const mostPlaces = 40
const bestPlaces = 6
/** From there, the photographer steps back as far as walls and furniture allow, but no further than this (mm). */
const stepBack = 700
/** The least distance of a camera in a doorway from its jambs (mm). */
const doorwayGap = 230
/** A view that is so much worse than the best one isn't worth offering. */
const worthOffering = 0.2

/** A picture that could be taken in a room. */
export interface Shot {
  at: P
  z: number
  /** The direction, and how far the middle of the picture lies below the camera at a distance of 1. */
  turn: number
  lowered: number
  judgement: Judgement
}

/** Places from which a photographer would take the room, the best first, each in another direction. */
export const viewpointsOf = (
  level: Level,
  room: Room,
  shapeOf: ShapeOf,
  most?: number,
  obstacles?: readonly Obstacle[],
): Viewpoint[] => shotsOf(level, room, shapeOf, most, obstacles).map(viewOf)

/** The same with the judgement of each. A first look at all places tells at which of them a close one pays. */
export function shotsOf(
  level: Level,
  room: Room,
  shapeOf: ShapeOf,
  most = 3,
  obstacles: readonly Obstacle[] = obstaclesOf(level),
): Shot[] {
  const face = roomFaces(level).get(room.id)
  if (!face) return []
  const purpose = purposeOf(room)
  const tried = heights[purpose]
  const furnished = furnishedRoom(level, face, shapeOf, purpose)
  const rough = placesToStand(room, face, furnished, obstacles)
    .map(at => shotsFrom(at, tried[0], furnished, everyThird, lowerings))
    .sort(([a], [b]) => byJudgement(a, b))
  const fine = rough
    .slice(0, bestPlaces)
    .flatMap(([{ at, turn }]) =>
      [at, walked(at, [-Math.cos(turn) * stepBack, -Math.sin(turn) * stepBack], obstacles)]
        .filter(place => isInFace(place, face))
        .flatMap(place => tried.flatMap(z => shotsFrom(place, z, furnished, columnsNear(turn), fineLowerings))),
    )
  const shots = [...fine, ...rough.flat()].sort(byJudgement)
  const chosen = shots.slice(0, 1)
  for (const shot of shots) {
    if (chosen.length === most || shot.judgement.sum < chosen[0].judgement.sum - worthOffering) break
    if (chosen.every(other => Math.cos(other.turn - shot.turn) < 0.8)) chosen.push(shot)
  }
  return chosen
}

/** What somebody has selected, and its middle. */
export interface Subject {
  id: string
  at: Vec
}

/**
 * Where somebody begins to walk through a room, looking at a `subject` if there is one. A first look tells that at once,
 * with boxes in place of furniture.
 */
export function standpointOf(
  level: Level,
  room: Room,
  shapeOf: ShapeOf,
  obstacles: readonly Obstacle[],
  subject?: Subject,
): Viewpoint | undefined {
  const face = roomFaces(level).get(room.id)
  if (!face) return undefined
  const purpose = purposeOf(room)
  const furnished = furnishedRoom(level, face, shapeOf, purpose, true)
  const selected = furnished.things.find(({ item }) => item.id === subject?.id)
  if (selected) selected.worth = weights.selected
  const middles = (at: P) => (subject ? [columnTo(directionTo(at, subject.at))] : everyThird)
  const [best] = placesToStand(room, face, furnished, obstacles)
    .map(at => shotsFrom(at, heights[purpose][0], furnished, middles(at), [walkersLowering])[0])
    .sort(byJudgement)
  // Seen from a photographer's height, what stands near hides more: that tells better where there is much to see.
  return viewOf({ ...best, z: eyeHeight })
}

export const viewOf = ({ at: [x, y], z, turn, lowered }: Shot): Viewpoint => ({
  eye: { x, y, z },
  sight: { x: x + Math.cos(turn) * 3000, y: y + Math.sin(turn) * 3000, z: z - 3000 * lowered },
})

const directionTo = ([x, y]: P, to: Vec) => Math.atan2(to.y - y, to.x - x)

const purposeOf = ({ type }: Room): Purpose => (type === PLANNER_ROOM_TYPE_IDS.kitchen ? 'cooking' : 'living')

function placesToStand(room: Room, face: Face, { doors }: FurnishedRoom, obstacles: readonly Obstacle[]): P[] {
  const doorways = doors
    .flatMap(({ sides }) => sides)
    .filter(at => isInFace(at, face) && obstacles.every(({ outline }) => gapTo(at, outline).gap > doorwayGap))
  const places = [...placesIn(face, obstacles, mostPlaces), ...doorways]
  return places.length ? places : [room.inside]
}

/** The columns that are tried first as the middle of a picture, and those around the best one. */
const everyThird = Array.from({ length: columns / 3 }, (_, i) => i * 3)
const columnTo = (turn: number) => (Math.round(turn / column) + columns) % columns
const columnsNear = (turn: number) => Array.from({ length: 9 }, (_, i) => columnTo(turn + (i - 4) * column))

/** Pictures from one place, the best first, with the given columns in their middle. */
function shotsFrom(
  at: P,
  z: number,
  room: FurnishedRoom,
  middles: readonly number[],
  lower: readonly number[],
): Shot[] {
  const around = lookAround(at, z, room)
  const worths = room.things.map(thing => worthFrom(at, thing))
  const shotOf = (middle: number, lowered: number): Shot => {
    const judgement = judged(pictureIn(around, middle, lowered), room.things, worths)
    return { at, z, turn: middle * column, lowered, judgement }
  }
  return middles.flatMap(middle => lower.map(lowered => shotOf(middle, lowered))).sort(byJudgement)
}

const byJudgement = (a: Shot, b: Shot) => b.judgement.sum - a.judgement.sum
