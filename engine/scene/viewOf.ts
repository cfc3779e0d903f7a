import { Cylindrical, MathUtils, Spherical, Vector3 } from 'three'

import type { Parts } from './parts'
import { toPlan, toScene } from './points'
import type { Thing, Viewpoint } from '../plan/types'

/** From farther aside, a picture on a wall is no more than a line. */
const mostAside = Math.PI / 4
/** The middle part of the view. Things beyond it are under the app's bars or off the screen. */
const inMiddle = { x: 0.8, y: 0.65 }

/**
 * How the view must turn or move so that a thing is in sight: around the plan until its front is seen, or at eye height on
 * the spot. Undefined where it is in sight already.
 */
export function viewOf(thing: Thing, { house, eye }: Pick<Parts, 'house' | 'eye'>): Viewpoint | undefined {
  const at = house.boxOf(thing)?.getCenter(new Vector3())
  // Floor and ceiling are in sight wherever one stands.
  if (!at || thing.type === 'floor' || thing.type === 'ceiling') return undefined
  const view = eye.goal
  if (eye.mode === 'walk') return isInMiddle(at, view, eye) ? undefined : { eye: view.eye, sight: toPlan(at) }
  const { type, id } = thing
  if (type !== 'item' && type !== 'opening') return undefined

  const away = toScene(view.eye).sub(toScene(view.sight))
  const azimuth = Math.atan2(away.x, away.z)
  const fronts = eye.fromAbove.isStraight ? [] : house.frontsOf(id)
  const turns = fronts.map(([x, z]) => {
    const aside = wrapped(azimuth - Math.atan2(x, z))
    return MathUtils.clamp(aside, -mostAside, mostAside) - aside
  })
  const turn = turns.reduce((a, b) => (Math.abs(b) < Math.abs(a) ? b : a), turns.at(0) ?? 0)
  if (eye.fromAbove.isWhole) return turn ? eye.fromAbove.wholeFrom(azimuth + turn) : undefined
  const turned = around(view, toScene(view.sight), turn)
  if (isInMiddle(at, turned, eye)) return turn ? turned : undefined
  return around(view, at, turn)
}

/** The view of another place, from another side. */
function around({ eye, sight }: Viewpoint, place: Vector3, turn: number): Viewpoint {
  const away = toScene(eye)
    .sub(toScene(sight))
    .applyAxisAngle(new Vector3(0, 1, 0), turn)
  return { eye: toPlan(away.add(place)), sight: toPlan(place) }
}

function isInMiddle(at: Vector3, { eye, sight }: Viewpoint, { camera }: Parts['eye']): boolean {
  const other = camera.clone()
  other.position.copy(toScene(eye))
  other.lookAt(toScene(sight))
  other.updateMatrixWorld()
  const { x, y, z } = at.clone().project(other)
  return z < 1 && Math.abs(x) < inMiddle.x && Math.abs(y) < inMiddle.y
}

const wrapped = (angle: number) => MathUtils.euclideanModulo(angle + Math.PI, 2 * Math.PI) - Math.PI

/**
 * Whoever looks at a plan walks around it, and whoever stands in it turns on the spot: the shortest way would lead through
 * what is looked at. Between the two, one goes over the walls: there, the roof is open.
 */
export type Way = 'around' | 'onTheSpot' | 'overTheWalls'

/** On the way from one view to another, `t` from 0 to 1. */
export function between(from: Viewpoint, to: Viewpoint, t: number, way: Way): { eye: Vector3; sight: Vector3 } {
  if (way === 'overTheWalls') return from.eye.z > to.eye.z ? landing(from, to, t) : landing(to, from, 1 - t)
  const eye = toScene(from.eye).lerp(toScene(to.eye), t)
  const sight = toScene(from.sight).lerp(toScene(to.sight), t)
  const [a, b] = [from, to].map(({ eye, sight }) => new Spherical().setFromVector3(toScene(eye).sub(toScene(sight))))
  const away = new Vector3().setFromSphericalCoords(
    MathUtils.lerp(a.radius, b.radius, t),
    MathUtils.lerp(a.phi, b.phi, t),
    a.theta + wrapped(b.theta - a.theta) * t,
  )
  return way === 'onTheSpot' ? { eye, sight: eye.clone().sub(away) } : { eye: away.add(sight), sight }
}

/** Whoever looked at a thing from nearby rises towards this height first (m): else they would go through walls. */
const aloft = 8

/**
 * The way down to eye height, first over the place and then down. It leads around what is looked at: a camera that passed
 * right above that would whirl round.
 */
function landing(from: Viewpoint, to: Viewpoint, t: number): { eye: Vector3; sight: Vector3 } {
  const over = 1 - (1 - t) ** 2
  const sight = toScene(from.sight).lerp(toScene(to.sight), over)
  const [a, b] = [from, to].map(({ eye, sight }) => new Cylindrical().setFromVector3(toScene(eye).sub(toScene(sight))))
  const turn = a.theta + wrapped(b.theta - a.theta) * over
  const eye = new Vector3().setFromCylindricalCoords(MathUtils.lerp(a.radius, b.radius, over), turn, 0).add(sight)
  const [high, low] = [from, to].map(view => toScene(view.eye).y)
  eye.y = (1 - t) ** 2 * high + 2 * t * (1 - t) * Math.max(high, aloft) + t ** 2 * low
  return { eye, sight }
}
