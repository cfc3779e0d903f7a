/*
 * Drives `Orbit` with real cameras and judges it by where points land on the screen or where the
 * camera ends up. A stand is set by fitting, zooming, throwing or taking over, and counts for the
 * camera once `apply` has run.
 */
import { PerspectiveCamera, Plane, Raycaster, Vector2, Vector3 } from 'three'
import { describe, expect, it } from 'vitest'

import { Orbit } from './Orbit'

const cameraOf = (width: number, height: number) => new PerspectiveCamera(42, width / height)
const see = (orbit: Orbit, camera: PerspectiveCamera) => {
  orbit.apply(camera)
  // `project` and the raycaster read the camera's matrices, which would still be those of the
  // former stand.
  camera.updateMatrixWorld()
}
const house = [
  [0, 0],
  [11, 0],
  [11, 9],
  [0, 9],
].flatMap(([x, z]) => [0, 2.6].map(y => new Vector3(x, y, z)))

describe('the view around a plan', () => {
  it.each([
    [390, 844, 1],
    [1024, 768, 1],
    [844, 390, 1],
    [390, 844, 5.5],
    [1024, 768, 5.5],
  ])('fits all of it into %i × %i, and fills it, %f times as large too', (width, height, scale) => {
    const camera = cameraOf(width, height)
    const orbit = new Orbit()
    const points = house.map(p => p.clone().multiplyScalar(scale))
    orbit.stand = orbit.fit(points, camera)
    see(orbit, camera)
    const seen = points.map(p => p.clone().project(camera))
    // With margins of 0.04 on each side, the tighter direction should end near 1 - 0.08 = 0.92;
    // the other one may stay well below.
    const reach = Math.max(...seen.flatMap(p => [Math.abs(p.x), Math.abs(p.y)]))
    expect(reach).toBeLessThan(1)
    expect(reach).toBeGreaterThan(0.8)
  })

  it('nears what the fingers are on, and leaves it there', () => {
    const camera = cameraOf(390, 844)
    const orbit = new Orbit()
    orbit.stand = orbit.fit(house, camera)
    see(orbit, camera)
    const ray = new Raycaster()
    ray.setFromCamera(new Vector2(0.4, -0.3), camera)
    const about = ray.ray.intersectPlane(new Plane(new Vector3(0, 1, 0), 0), new Vector3())
    if (!about) throw new Error('Nothing is there')
    // The distance shrinks to 1/2.5 = 0.4 of itself, so the target moves 0.6 of the way to
    // `about`, and the eye nears it on a straight line.
    orbit.zoom(2.5, about)
    see(orbit, camera)
    const now = about.clone().project(camera)
    expect(now.x).toBeCloseTo(0.4, 5)
    expect(now.y).toBeCloseTo(-0.3, 5)
  })

  it('runs on at the speed of the finger, then comes to rest', () => {
    const orbit = new Orbit()
    const before = orbit.stand.azimuth
    orbit.throw({ azimuth: 2 })
    orbit.run(1 / 60)
    expect(orbit.stand.azimuth - before).toBeCloseTo(-2 / 60, 3)
    let frames = 0
    // The speed falls from 2 to the limit of 0.02 in ln(100) / 4.5, about 1.02 s: some 61 frames.
    while (orbit.run(1 / 60)) frames += 1
    expect(frames).toBeLessThan(120)
  })

  it('takes over a view that it is handed', () => {
    const orbit = new Orbit()
    const camera = cameraOf(1024, 768)
    const [eye, sight] = [new Vector3(4, 9, 12), new Vector3(5, 1, 4)]
    // The sight is 1 m above the floor, so the target lies farther along the same line, at (5.125,
    // 0, 3).
    orbit.takeOver(eye, sight)
    orbit.apply(camera)
    expect(camera.position.distanceTo(eye)).toBeLessThan(1e-6)
    expect(camera.getWorldDirection(new Vector3()).angleTo(sight.clone().sub(eye))).toBeLessThan(1e-5)
  })
})
