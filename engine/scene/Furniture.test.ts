/*
 * Builds `Furniture` from fixture plans, without drawing anything, and checks what it reports:
 * boxes, visible meshes and the thing behind a hit. Most cases go through `furnished`, which has
 * already followed a level, so things are placed before a test asks for them. One case asks
 * `Models` directly for a rough form.
 */
import { Box3, Color, Mesh, PerspectiveCamera, Raycaster, Vector3 } from 'three'
import { expect, it } from 'vitest'

import { Furniture } from './Furniture'
import { Models } from './Models'
import type { Surfaces } from './Surfaces'
import { touchLayer } from './layers'
import { flat } from '../fixtures/flat'
import { catalog, opening } from '../fixtures/products'
import { plan } from '../plan/fixtures'
import type { Values } from '../plan/types'

const [level] = flat.levels
const surfaces = { kept: {}, colorOf: () => new Color() } as unknown as Surfaces

/**
 * No item counts as gray here, or `Furniture` would replace its shape with a plain box.
 */
function furnished(own = level): Furniture {
  const furniture = new Furniture(
    surfaces,
    catalog,
    ({ dbId }) => dbId,
    () => false,
  )
  furniture.follow(own, () => true)
  return furniture
}

it('a thing or door with an empty value takes nothing out of sight', () => {
  // Only the first part of each list gets the null value; the others stay as they are.
  const emptied = <Part extends { values: Values }>(part: Part, i: number) =>
    i ? part : { ...part, values: { style: null } as unknown as Values }
  const { items, openings } = { items: level.items.map(emptied), openings: level.openings.map(emptied) }
  const furniture = furnished({ ...level, items, openings })
  // No product is meant, so nothing may be dropped, yet the null is still examined among the
  // values.
  furniture.forget(() => false)
  expect([...items, ...openings].filter(({ id }) => !furniture.boxOf(id))).toEqual([])
})

it('from far away, all things are drawn at once, and a finger still finds each', () => {
  const furniture = furnished()
  const boxes = [...level.items, ...level.openings].flatMap(({ id }) => furniture.boxOf(id) ?? [])
  const whole = boxes.reduce((all, box) => all.union(box), new Box3())
  const middle = whole.getCenter(new Vector3())
  const camera = new PerspectiveCamera(40, 0.5, 0.1, 1000)
  camera.position.copy(middle).setY(400)
  camera.lookAt(middle)
  camera.updateMatrixWorld()
  // From 400 m, a radius of 1 m covers about 422 / tan 20° / 400 ≈ 2.9 pixels, far below the 17
  // under which plain quality turns a thing into a speck.
  furniture.choose(camera, 844, 1, 'plain', () => 1, new Set())

  // Joined things stay visible but leave the camera's layers, so the layer test is what filters
  // them out.
  const drawn = furniture.group.children.filter(
    child => child instanceof Mesh && child.visible && child.layers.test(camera.layers),
  )
  expect(drawn).toHaveLength(1)
  const { min, max } = new Box3().setFromObject(drawn[0])
  // Small details have melted together.
  expect(min.distanceTo(whole.min)).toBeLessThan(0.3)
  expect(max.distanceTo(whole.max)).toBeLessThan(0.3)

  const above = boxes[0].getCenter(new Vector3()).setY(400)
  const ray = new Raycaster(above, new Vector3(0, -1, 0))
  // Joined things lie on this layer alone, which a raycaster doesn't test by default.
  ray.layers.enable(touchLayer)
  const [hit] = ray.intersectObject(furniture.group)
  expect(furniture.thingAt(hit.object)?.type).toBe('item')
})

it('a cooktop that is let 5 mm into its worktop also shows when it is drawn roughly', () => {
  const speck = new Models(surfaces).speckOf('', { kind: 'cooktop', values: {} })
  expect(new Box3().setFromObject(new Mesh(speck)).max.y).toBeGreaterThan(0.005)
})

it.each([
  ['first', 1],
  ['second', -1],
] as const)('an open door reaches into the room on the %s side of its wall', (_, wallSide) => {
  const home = plan({ a: [0, 0], b: [4000, 0] }, ['a-b'], {
    openings: [opening('door', 'a-b', 2000, 900, 2050, 0, { wallSide })],
  })
  const [{ id }] = home.openings
  const furniture = furnished(home)
  const middle = () => furniture.boxOf(id)?.getCenter(new Vector3()).z ?? 0
  expect(middle()).toBeCloseTo(0)
  furniture.open([id])
  // The wall runs along z = 0, so multiplying by the side makes both cases positive: -0.3 on side
  // -1 gives 0.3.
  expect(middle() * wallSide).toBeGreaterThan(0.25)
})
