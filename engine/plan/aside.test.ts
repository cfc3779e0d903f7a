/*
 * Pushes walls of the furnished flat and checks which things step aside, which stay, and how their
 * places come back. Positions are compared where something moves. Where nothing may move, the very
 * same object must return, since callers can tell by identity that nothing changed.
 */
import { expect, it } from 'vitest'

import { asideFromWalls, backFromAside } from './aside'
import { edit, pushWall } from './edit'
import { flat, nameOf } from './fixtures'

it('moves furniture out of the way of a wall with what stands on it, and pictures along with the wall', () => {
  const item = (id: string, x: number, y: number, size: { x: number; y: number; z: number }, angle = 0, z = 0) => ({
    id,
    product: { dbId: id, type: 'productFurniture' as const },
    pos: { x, y, z },
    angle,
    size,
    values: {},
  })
  // The tray comes before the sofa in the list but stands at 800, the sofa's height, so the order
  // of the list cannot decide what is carried.
  const level = {
    ...flat,
    items: [
      item('tray', 3400, 3000, { x: 400, y: 400, z: 20 }, 0, 800),
      item('sofa', 3700, 3000, { x: 1000, y: 900, z: 800 }),
      item('picture', 3115, 5000, { x: 600, y: 30, z: 400 }, -Math.PI / 2),
      item('table', 6500, 3000, { x: 800, y: 800, z: 700 }),
      item('bed', 1500, 3000, { x: 900, y: 2000, z: 500 }),
    ],
  }
  const pushed = edit(level, l => pushWall(l, 'e-f', [1000, 0]), nameOf)
  const aside = asideFromWalls(level, pushed, i => i.id === 'picture')
  // The wall's face moves from 3100 to 4100. The sofa's edge at 3200 is then 900 inside, so sofa
  // and tray move by 900, the picture by the full 1000.
  expect(aside.items.map(i => [i.id, Math.round(i.pos.x), Math.round(i.pos.y)])).toEqual([
    ['tray', 4300, 3000],
    ['sofa', 4600, 3000],
    ['picture', 4115, 5000],
    ['table', 6500, 3000],
    ['bed', 1500, 3000],
  ])
  // A push of 100 brings the face to 3200, just touching sofa and tray.
  expect(
    asideFromWalls(
      level,
      edit(level, l => pushWall(l, 'e-f', [100, 0]), nameOf),
      () => false,
    ).items[0],
  ).toBe(level.items[0])

  // What stood in a wall before stays there when a wall of another room moves.
  const crossed = { ...level, items: [item('bench', 300, 3000, { x: 1000, y: 400, z: 500 })] }
  const grown = edit(crossed, l => pushWall(l, 'b-c', [500, 0]), nameOf)
  expect(asideFromWalls(crossed, grown, () => false)).toBe(grown)

  // Its place before can be had back after other steps, unless it was moved on.
  const [tray, sofa, picture, ...others] = aside.items
  // The copied picture is a new object, so it no longer counts as the one that stepped aside and
  // keeps its place.
  const later = { ...aside, openings: [], items: [tray, sofa, { ...picture, angle: 0 }, ...others] }
  const back = backFromAside(later, { before: pushed, after: aside })
  expect(back).toEqual({ ...later, items: [...level.items.slice(0, 2), later.items[2], ...others] })
  expect(backFromAside(back, { before: pushed, after: aside })).toBe(back)
})
