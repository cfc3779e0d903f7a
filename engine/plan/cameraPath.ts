import type { P } from './geometry'
import type { CameraPath, Vec, Viewpoint } from './types'

/** The camera's place at one time (ms), and its lens. */
export type Moment = CameraPath['timeline'][number]
type Sight = Pick<Moment, 'view' | 'fov'>

/** A correction reaches this far into the path on both sides (ms). */
const bend = 1500
/** Moments nearer to each other than this would make the camera jerk (ms). */
const nearest = 50

export const durationOf = (timeline: readonly Moment[]): number => timeline.at(-1)?.t ?? 0

/** The path at any time between its moments, without corners. */
export function sightAt(timeline: readonly Moment[], time: number): Sight {
  const [first] = timeline
  const last = timeline[timeline.length - 1]
  if (time <= first.t) return first
  if (time >= last.t) return last
  const next = timeline.findIndex(moment => moment.t > time)
  const [a, b] = [timeline[next - 1], timeline[next]]
  const [before, after] = [timeline.at(Math.max(0, next - 2)) ?? a, timeline.at(next + 1) ?? b]
  const length = b.t - a.t
  const share = (time - a.t) / length
  /** Passes each moment at the speed that its neighbours give it, and never swings beyond one. */
  const between = (valueOf: (moment: Moment) => number) => {
    const speed = (from: Moment, to: Moment) => ((valueOf(to) - valueOf(from)) / (to.t - from.t || 1)) * length
    const [start, end, here] = [valueOf(a), valueOf(b), speed(a, b)]
    const [leaving, arriving] = [shared(speed(before, a), here), shared(here, speed(b, after))]
    const [s, s2, s3] = [share, share ** 2, share ** 3]
    return (2 * s3 - 3 * s2 + 1) * start + (s3 - 2 * s2 + s) * leaving + (3 * s2 - 2 * s3) * end + (s3 - s2) * arriving
  }
  const point = (of: 'eye' | 'sight'): Vec => ({
    x: between(({ view }) => view[of].x),
    y: between(({ view }) => view[of].y),
    z: between(({ view }) => view[of].z),
  })
  return { view: { eye: point('eye'), sight: point('sight') }, fov: between(({ fov }) => fov) }
}

/** What a film of the path shows, frame by frame. */
export function framesOf(timeline: readonly Moment[], framesPerSecond: number): Sight[] {
  const start = timeline[0].t
  const count = Math.max(1, Math.round(((durationOf(timeline) - start) / 1000) * framesPerSecond))
  return Array.from({ length: count }, (_, i) => sightAt(timeline, start + (i * 1000) / framesPerSecond))
}

/** The speed between two stretches: none where the walk turns back or stops. */
const shared = (before: number, after: number) => (before * after > 0 ? (2 * before * after) / (before + after) : 0)

/**
 * The path leads through another view at this time, and bends there and back. It stays where earlier corrections put
 * it. `walk` goes from a point as far as walls let through.
 */
export function corrected(timeline: readonly Moment[], time: number, to: Sight, walk: (from: P, by: P) => P): Moment[] {
  const from = sightAt(timeline, time)
  const [was, is] = [lookOf(from.view), lookOf(to.view)]
  const by = { x: to.view.eye.x - from.view.eye.x, y: to.view.eye.y - from.view.eye.y }
  const turn = Math.atan2(Math.sin(is.heading - was.heading), Math.cos(is.heading - was.heading))
  const kept = timeline.filter(({ isCorrected, t }) => isCorrected && Math.abs(t - time) >= nearest)
  const reach = (way: 1 | -1) => Math.min(bend, ...kept.map(({ t }) => (t - time) * way).filter(away => away > 0))
  const [back, ahead] = [reach(-1), reach(1)]

  const bent = (moment: Moment): Moment => {
    const away = moment.t < time ? (time - moment.t) / back : (moment.t - time) / ahead
    if (away >= 1) return moment
    const share = 1 - away * away * (3 - 2 * away)
    const { eye } = moment.view
    const { heading, pitch, distance } = lookOf(moment.view)
    const [x, y] = walk([eye.x, eye.y], [by.x * share, by.y * share])
    const z = eye.z + (to.view.eye.z - from.view.eye.z) * share
    const look = { heading: heading + turn * share, pitch: pitch + (is.pitch - was.pitch) * share, distance }
    return { ...moment, view: viewOf({ x, y, z }, look), fov: moment.fov + (to.fov - from.fov) * share }
  }
  const ends = [timeline[0], timeline[timeline.length - 1]]
  const others = timeline.filter(
    moment => moment.t !== time && (ends.includes(moment) || Math.abs(moment.t - time) >= nearest),
  )
  return [...others.map(bent), { ...to, t: time, isCorrected: true as const }].sort((a, b) => a.t - b.t)
}

interface Look {
  /** 0 looks along x, growing clockwise on the plan. */
  heading: number
  /** Above the horizon. */
  pitch: number
  distance: number
}

function lookOf({ eye, sight }: Viewpoint): Look {
  const [x, y, z] = [sight.x - eye.x, sight.y - eye.y, sight.z - eye.z]
  return { heading: Math.atan2(y, x), pitch: Math.atan2(z, Math.hypot(x, y)), distance: Math.hypot(x, y, z) }
}

const viewOf = (eye: Vec, { heading, pitch, distance }: Look): Viewpoint => ({
  eye,
  sight: {
    x: eye.x + Math.cos(heading) * Math.cos(pitch) * distance,
    y: eye.y + Math.sin(heading) * Math.cos(pitch) * distance,
    z: eye.z + Math.sin(pitch) * distance,
  },
})
