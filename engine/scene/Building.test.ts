/*
 * Builds a rectangular room, lets the wall nearest the camera give way at once, and checks two
 * things: that a selected side still leads to its mesh and back, and that the wall's stub takes
 * its light from the mean and not from the baked faces.
 */
import { Mesh, MeshBasicMaterial, PerspectiveCamera } from 'three'
import { expect, it } from 'vitest'

import { Building } from './Building'
import { lightAt, Lightmap } from './Lightmap'
import type { Surfaces } from './Surfaces'
import { stubHeight } from '../plan/built/inTheWay'
import { wallGeometry } from '../plan/built/solids'
import { plan } from '../plan/fixtures'
import { bare } from '../plan/rooms'

it('a wall that has given way takes no light from the faces of the whole one, though it has as many corners', () => {
  const home = plan({ a: [0, 0], b: [5000, 0], c: [5000, 4000], d: [0, 4000] }, ['a-b', 'b-c', 'c-d', 'd-a'], {
    rooms: [{ id: 'room', name: '', type: 15, inside: [500, 500], floor: bare, ceiling: bare }],
  })
  const [, , front] = home.walls
  const material = new MeshBasicMaterial()
  const surfaces = { finish: () => ({ plain: material, fine: material, lit: material }) } as unknown as Surfaces
  const building = new Building(surfaces, () => undefined)
  building.follow(home)
  const camera = new PerspectiveCamera()
  camera.position.set(2.5, 10, 15)
  // With infinite seconds the fade is over in this one call, so the front wall stands at exactly
  // 0.
  building.fade(camera, Infinity, true, new Set())
  expect(building.presenceOf(front.id)).toBe(0)
  for (const side of [0, 1] as const) {
    const touched = { type: 'wallSide' as const, id: front.id, side }
    const { mesh, layer = -1 } = building.meshOf(touched) ?? {}
    expect(building.thingAt(mesh, layer), 'what is outlined when a side of it is selected').toEqual(touched)
  }

  // As many corners as the stub has, two numbers for each: a comparison of counts alone would take
  // them for the stub's own.
  const { count } = wallGeometry(home, front, stubHeight).getAttribute('position')
  const things = new Map([[front.id, { parts: [new Float32Array(count * 2).fill(0.5)], mean: 6 }]])
  building.show('lit', new Lightmap({ width: 4, height: 4, things, anything: 0 }))
  building.join()
  const places = building.group.children.flatMap(child =>
    child instanceof Mesh && child.geometry.hasAttribute(lightAt)
      ? [...child.geometry.getAttribute(lightAt).array]
      : [],
  )
  // The 0.5 baked for the whole wall must not turn up; 6 is the mean given for it.
  expect(new Set(places)).toEqual(new Set([-2, 0, 6]))
})
