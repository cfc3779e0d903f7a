/*
 * Checks which mirrors swap their material for a reflection, with a fake renderer and house, so
 * that nothing is drawn. A mirror counts as showing the room when it no longer wears the shared
 * lit material.
 */
import { type Material, Mesh, MeshBasicMaterial, PerspectiveCamera, PlaneGeometry } from 'three'
import { expect, it, vi } from 'vitest'

import { Mirrors } from './Mirrors'
import type { Parts } from './parts'

it('shows the room in the two nearest mirrors that one can look into, and nothing old in those that one has left', () => {
  const camera = new PerspectiveCamera()
  const lit = new MeshBasicMaterial({ name: 'mirror' })
  /** Four in a row, which all look the same way. */
  const hung = [0, 1, 2, 9].map(x => {
    const mirror = new Mesh<PlaneGeometry, Material>(new PlaneGeometry(), lit)
    mirror.position.x = x
    mirror.userData.surfacing = { lit }
    mirror.updateMatrixWorld()
    return mirror
  })
  // The fake house reads this variable at each call, so assigning it anew changes which mirrors it
  // has.
  let there = hung
  const renderer = { setRenderTarget: vi.fn(), clear: vi.fn(), render: vi.fn() }
  const house = { lights: new Map([[true, {}]]), furniture: { mirrors: () => [...there] } }
  const mirrors = new Mirrors({ stage: { renderer }, house, eye: { isInside: true, camera } } as unknown as Parts)
  const showing = (x: number, z: number) => {
    camera.position.set(x, 0, z)
    camera.lookAt(x, 0, 0)
    camera.updateMatrixWorld()
    mirrors.rest(true)
    return hung.flatMap((mirror, i) => (mirror.material === lit ? [] : i))
  }
  // From here the mirror at 0 is about 2.2 away, the one at 1 about 2.8 and the one at 2 about
  // 3.6.
  expect(showing(-1, 2)).toEqual([0, 1])
  expect(showing(-1, -2), 'from behind them').toEqual([])
  expect(showing(0, 2)).toEqual([0, 1])
  there = hung.slice(2)
  // The first two have left the house's list, so they must have their lit material back.
  expect(showing(8, 2), 'in another room').toEqual([2, 3])
})
