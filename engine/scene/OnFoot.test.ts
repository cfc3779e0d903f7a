/*
 * Checks the walking view against stubs that hold just the fields of eye and house that a case
 * reads. Swipes are compared with the run that follows them; the other cases change the level or
 * the known shapes between two calls on one `OnFoot`, which also tries what it remembers.
 */
import { Box3, PerspectiveCamera, Vector3 } from 'three'
import { expect, it } from 'vitest'

import type { Eye } from './Eye'
import type { House } from './House'
import { OnFoot } from './OnFoot'
import { flat } from '../fixtures/flat'
import { catalog, put } from '../fixtures/products'
import { plan } from '../plan/fixtures'
import type { Item, Ref } from '../plan/types'

it('follows a finger that looks around, and runs on the same way once it has left', () => {
  const camera = new PerspectiveCamera(70, 390 / 844)
  const onFoot = new OnFoot({ camera, size: { width: 390, height: 844 } } as Eye, {} as House)
  const look = () => camera.getWorldDirection(new Vector3())
  for (const [x, y] of [
    [60, 0],
    [0, 60],
    [-60, -60],
  ]) {
    const first = look()
    onFoot.turn(x, y)
    // The difference of two unit vectors tells which way the sight moved; `angleTo` below ignores
    // how far.
    const followed = look().sub(first)
    const left = look()
    // Ten swipes per second for six frames of 1/60 s would repeat the swipe; the slowing leaves
    // about 0.82 of it.
    onFoot.letGo({ x: x * 10, y: y * 10 }, 1)
    for (let frame = 0; frame < 6; frame++) onFoot.run(1 / 60)
    expect(look().sub(left).angleTo(followed), `after a swipe by ${x} ${y}`).toBeLessThan(0.3)
    onFoot.stop()
  }
})

it('is stopped by furniture where it stands, not where it stood', () => {
  const camera = new PerspectiveCamera()
  camera.position.set(1, 1.6, 1)
  const homeWith = (...items: Item[]) =>
    plan({ a: [0, 0], b: [4000, 0], c: [4000, 6000], d: [0, 6000] }, ['a-b', 'b-c', 'c-d', 'd-a'], { items })
  const house = { level: homeWith(put('sofa', 1000, 3000, 0)) }
  const onFoot = new OnFoot({ camera } as Eye, house as House)
  const reached = () => onFoot.stepsTo([0, 4000])[1]
  expect(reached(), 'before a sofa').toBeLessThan(3000)
  // Has to be a new level object: obstacles are kept for as long as `house.level` is the same one.
  // The way is then free to 1000 + 4000 = 5000.
  house.level = homeWith(put('sofa', 3000, 3000, 0))
  expect(reached(), 'once the sofa was moved aside').toBe(5000)
})

it('begins where one sees most of the furniture, also of what came late from the catalog', () => {
  const [level] = flat.levels
  const begins = (...arrivals: boolean[]) => {
    let isThere = false
    const shapeOf = (product: Ref) => (isThere ? catalog.find(product)?.shape : undefined)
    const onFoot = new OnFoot({} as Eye, { level, onlyRoom: 'hall', shapeOf, bounds: new Box3() } as House)
    return arrivals.map(has => {
      isThere = has
      return onFoot.start()
    })
  }
  // A start found while shapes are missing isn't kept, so the second call searches again.
  const [early, late] = begins(false, true)
  expect([late], 'the beginning once all has come').toEqual(begins(true))
  expect(late).not.toEqual(early)
})
