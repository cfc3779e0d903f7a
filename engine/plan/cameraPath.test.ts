/*
 * Checks how a path of timed views is read between its moments, cut into frames and bent through a
 * corrected view. The cases share one straight walk at 1 mm per ms, so that an expected x equals
 * the time. `corrected` returns a new path, which the cases then read through `sightAt`, just as
 * they read the original walk.
 */
import { describe, expect, it } from 'vitest'

import { corrected, durationOf, framesOf, sightAt, type Moment } from './cameraPath'
import { rotate, type P } from './geometry'
import type { Viewpoint } from './types'

/** Straight ahead along x, a metre a second, for five seconds. */
const timeline: Moment[] = Array.from({ length: 51 }, (_, i) => ({
  t: i * 100,
  view: { eye: { x: i * 100, y: 0, z: 1550 }, sight: { x: i * 100 + 2000, y: 0, z: 1550 } },
  fov: 70,
}))
/**
 * Stands in for walking where no wall is in the way: the whole movement is granted.
 */
const freely = (from: P, by: P): P => [from[0] + by[0], from[1] + by[1]]
/**
 * Looks along y, a quarter turn from the walk, so a correction with it turns the camera as well as
 * moving it.
 */
const aside = (x: number, y: number): Pick<Moment, 'view' | 'fov'> => ({
  view: { eye: { x, y, z: 1550 }, sight: { x, y: y + 2000, z: 1550 } },
  fov: 70,
})
const eyeAt = (path: Moment[], time: number) => sightAt(path, time).view.eye

describe('a path of the camera', () => {
  it('keeps its speed between its moments, and stays at its ends', () => {
    expect(eyeAt(timeline, 1234).x).toBeCloseTo(1234)
    expect(eyeAt(timeline, -5).x).toBe(0)
    expect(eyeAt(timeline, 9000).x).toBe(5000)
  })

  it('becomes a film as long as the walk, and as fast', () => {
    const film = framesOf(timeline, 25)
    expect(film).toHaveLength(125)
    expect([0, 25, 100].map(frame => Math.round(film[frame].view.eye.x))).toEqual([0, 1000, 4000])
  })

  // Covers both ends, times within 50 ms of an end, a time on a moment and one between two. At
  // 2530 the moment at 2500 gives way, but at 20 the one at 0 must stay, or the path would start
  // late.
  it.each([0, 20, 2500, 2530, 4980, 5000])('leads through a corrected view at %i ms, without a jerk', time => {
    const path = corrected(timeline, time, aside(time, 800), freely)
    expect(sightAt(path, time).view.sight.y).toBeCloseTo(2800)
    expect(durationOf(path)).toBe(5000)
    expect(path[0].t).toBe(0)
    for (let t = 0; t < 5000; t += 40) {
      const [a, b] = [eyeAt(path, t), eyeAt(path, t + 40)]
      // The walk alone covers 40 mm in 40 ms; the bend of 800 mm over 1500 ms adds at most about
      // 32 mm sideways.
      expect(Math.hypot(b.x - a.x, b.y - a.y)).toBeLessThan(80)
    }
    // This time is 2500 ms away from the correction, beyond the 1500 ms that it reaches.
    expect(eyeAt(path, (time + 2500) % 5000).y).toBeCloseTo(0)
  })

  it('stays where earlier corrections put it', () => {
    const once = corrected(timeline, 2000, aside(2000, 800), freely)
    // The first correction is 600 ms away, which shortens the bend on that side from 1500 to 600
    // ms and leaves everything up to 2000 as it was.
    const twice = corrected(once, 2600, aside(2600, -500), freely)
    expect(eyeAt(twice, 2000).y).toBeCloseTo(800)
    expect(eyeAt(twice, 1500).y).toBeCloseTo(eyeAt(once, 1500).y)
    expect(eyeAt(twice, 2600).y).toBeCloseTo(-500)
  })

  it.each([0, 90, 180, 270])('turns the shorter way around from a look at %i°', heading => {
    const looking = ({ eye }: Viewpoint, degrees: number): Viewpoint => {
      const [x, y] = rotate([2000, 0], (degrees * Math.PI) / 180)
      return { eye, sight: { x: eye.x + x, y: eye.y + y, z: eye.z } }
    }
    const there = timeline.map(moment => ({ ...moment, view: looking(moment.view, heading) }))
    const { eye, sight: ahead } = looking(there[25].view, heading - 178)
    const back = { view: { eye, sight: { ...ahead, z: eye.z - 700 } }, fov: 47 }
    // 1750 lies halfway into the bend, where the share is 1 - 0.25 × (3 - 1) = 0.5: half of -178°
    // is -89°, and the lens is halfway between 70 and 47. Turning by +182° instead would end up
    // looking the opposite way.
    const { view, fov } = sightAt(corrected(there, 2500, back, freely), 1750)
    const { sight } = looking(view, heading - 89)
    expect(Math.hypot(view.sight.x - sight.x, view.sight.y - sight.y)).toBeLessThan(100)
    // Half as far down as the corrected look, too.
    expect(Math.abs(view.sight.z - (eye.z - 335))).toBeLessThan(20)
    expect(fov).toBeCloseTo(58.5, 0)
  })

  it('goes no farther than walls let it', () => {
    // At 2300 the bend asks for about -856, and this wall holds the eye at -100.
    const held = corrected(timeline, 2500, aside(2500, -900), ([x, y], by) => [x + by[0], Math.max(-100, y + by[1])])
    expect(eyeAt(held, 2300).y).toBeGreaterThan(-120)
  })
})
