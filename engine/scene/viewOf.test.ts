/*
 * Checks the camera path that `between` gives over the walls: it must turn without a sudden whirl,
 * both down to eye height and back up, and must rise above the walls midway.
 */
import { MathUtils, PerspectiveCamera } from 'three'
import { describe, expect, it } from 'vitest'

import { between } from './viewOf'
import type { Vec, Viewpoint } from '../plan/types'

const at = (x: number, y: number, z: number): Vec => ({ x, y, z })
const standing: Viewpoint = { eye: at(6000, 5000, 1550), sight: at(6000, 2000, 980) }

describe('the way between the view from above and eye height', () => {
  it.each<[string, Viewpoint]>([
    ['looks back against that of the room', { eye: at(5500, -6000, 14_000), sight: at(5500, 4000, 0) }],
    ['looks straight down', { eye: at(6000, 3500, 16_000), sight: at(6000, 3800, 0) }],
  ])('turns evenly where the view from above %s', (_, above) => {
    for (const [from, to] of [
      [above, standing],
      [standing, above],
    ]) {
      // 61 frames make 60 steps, eased so that the ends move slowest.
      const frames = Array.from({ length: 61 }, (_, i) => {
        const { eye, sight } = between(from, to, MathUtils.smootherstep(i / 60, 0, 1), 'overTheWalls')
        const camera = new PerspectiveCamera()
        camera.position.copy(eye)
        camera.lookAt(sight)
        return camera.quaternion
      })
      // `slice(1)` shifts the index, so `frames[i]` is the frame just before `frame`.
      const turns = frames.slice(1).map((frame, i) => MathUtils.radToDeg(frame.angleTo(frames[i])))
      expect(Math.max(...turns)).toBeLessThan(9)
    }
  })

  it('leads over the walls, also where the view from above was as low as they are', () => {
    // The eye starts only 2 m up. Halfway, its height is 0.25 · 2 + 0.5 · 8 + 0.25 · 1.55 ≈ 4.9 m,
    // where a straight blend would give about 1.8 m.
    const nearby = { eye: at(2000, 9000, 2000), sight: at(2000, 6000, 0) }
    expect(between(nearby, standing, 0.5, 'overTheWalls').eye.y).toBeGreaterThan(2.5)
  })
})
