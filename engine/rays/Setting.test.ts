/*
 * Checks what `settingOf` puts into a scene for one small home, seen from inside, from a doorway,
 * along a path and from above. The helpers make rooms, openings and lamps in millimetres, and
 * products of the catalog lend them their shapes. Each test varies the eyes, the furniture or the
 * shape lookup, then counts or compares the things that come back. The last two replace the lookup
 * with one that gives every product the same uploaded model, which has to be registered with
 * `bringModel` first.
 */
import { expect, it } from 'vitest'

import { settingOf } from './Setting'
import { loadProducts } from '../../sandbox/data/catalog'
import { bringModel } from '../furniture/kinds/uploaded'
import { plainMaterial } from '../furniture/modelFile/plainMaterial'
import { plan } from '../plan/fixtures'
import { bare } from '../plan/rooms'
import type { Item, Level, Opening, Room } from '../plan/types'

const products = loadProducts()
const shapes = new Map(products.map(({ productID, shape }) => [productID, shape]))
const product = (kind: string) => {
  const found = products.find(({ shape }) => shape?.kind === kind)
  return { dbId: found?.productID ?? '', type: 'productFurniture' as const }
}
const room = (id: string, type: number, inside: [number, number]): Room => ({
  id,
  name: id,
  type,
  inside,
  floor: bare,
  ceiling: bare,
})
/**
 * Halfway along a wall of 4 m: the door in `b-e` stands at (4000, 2000).
 */
const opening = (id: string, wall: string, kind: string): Opening => ({
  ...{ id, wall, at: 2000, width: 900, height: 2100, altitude: 0, wallSide: 1, openingSide: 1, values: {} },
  product: product(kind),
})
/**
 * As y is fixed, x alone decides the room: below 4000 it is the living room, above it the bedroom.
 */
const lamp = (id: string, x: number, lightOn: boolean): Item => ({
  ...{ id, angle: 0, values: {}, lightOn, product: product('floorLamp') },
  pos: { x, y: 2000, z: 0 },
  size: { x: 400, y: 400, z: 1600 },
})

/** A living room and a bedroom side by side with a door between them; beyond a separator lies a terrace. */
const home: Level = plan(
  {
    a: [0, 0],
    b: [4000, 0],
    c: [8000, 0],
    d: [8000, 4000],
    e: [4000, 4000],
    f: [0, 4000],
    g: [0, 7000],
    h: [4000, 7000],
  },
  ['a-b', 'b-c', 'c-d', 'd-e', 'f-a', 'b-e', ['e-f', { kind: 'separator' }], ...borders()],
  {
    rooms: [room('living', 15, [2000, 2000]), room('bed', 4, [6000, 2000]), room('terrace', 31, [2000, 5500])],
    openings: [opening('door', 'b-e', 'door')],
    items: [lamp('on', 1000, true), lamp('off', 2000, false), lamp('bedside', 7000, true)],
  },
)
/**
 * The three outer sides of the terrace; the separator `e-f` is its fourth.
 */
function borders(): [string, object][] {
  return ['f-g', 'g-h', 'h-e'].map(wall => [wall, { kind: 'exterior' }])
}
/**
 * An eye lower than the level's height sees the home from inside, with a lid, panes and closed
 * doors that hide things.
 */
const settingAlong = (eyes: { x: number; y: number; z: number }[], level = home) =>
  settingOf(level, eyes, ({ dbId }) => shapes.get(dbId), 'far')
const settingFrom = (x: number, y: number, z: number, level?: Level) => settingAlong([{ x, y, z }], level)

it('shows what one sees from a place: lit lamps, rooms behind open or glazed doors, daylight from the terrace', () => {
  const away = settingFrom(800, 1000, 1500)
  expect(away.lamps).toHaveLength(1)
  // Walls and floors have no `item` and drop out as empty lists; `??` keeps the lamp at place 0,
  // which `||` would lose.
  expect(away.things.flatMap(({ item }) => item ?? [])).toEqual([0, 1])
  // The terrace lets daylight in over the whole width of the room.
  expect(away.panes).toMatchObject([{ width: expect.closeTo(3.8, 0), height: 2.5 }])
  // The terrace lies at the greater y, so its light enters the living room against y.
  expect(Math.round(away.panes[0].inwards[1])).toBe(-1)

  // The eye stays where it was, more than 3 m from the door. The bedside lamp appears because the
  // opening's own values win over those of its shape when `isClosed` asks whether one can see
  // through.
  const glazed = home.openings.map(door => ({ ...door, values: { style: 'slatted' } }))
  expect(settingFrom(800, 1000, 1500, { ...home, openings: glazed }).lamps).toHaveLength(2)

  // Now 800 mm from the door, which is near enough to open it.
  const atTheDoor = settingFrom(3200, 2000, 1500)
  expect(atTheDoor.lamps).toHaveLength(2)
  expect(atTheDoor.things.flatMap(({ item }) => item ?? [])).toEqual([0, 1, 2])

  // Doors near any of the eyes are built open, and a thing is left out only if it is hidden from
  // all of them. So the first eye, 3.2 m away, must not keep the door shut.
  const onTheWay = settingAlong([800, 3200].map(x => ({ x, y: 2000, z: 1500 })))
  const doorIn = ({ things }: typeof onTheWay) => things.find(({ id }) => id === 'door')
  expect(doorIn(onTheWay), 'a door that a film comes to later').toEqual(doorIn(atTheDoor))

  // From above no closed door hides anything: both lit lamps count, and the one that is switched
  // off still doesn't.
  const above = settingFrom(4000, 4001, 15_000)
  expect([above.lid, above.panes, above.lamps.length]).toEqual([undefined, [], 2])
})

it('shows the accessory that somebody chose for a piece, as pictures and films do', () => {
  const strap = products.find(({ shape }) => shape?.kind === 'handle' && shape.values.form === 'strap')
  const wardrobe = (values: Item['values']): Item => ({
    ...{ id: 'wardrobe', angle: 0, values, product: product('wardrobe') },
    pos: { x: 1000, y: 2000, z: 0 },
    size: { x: 1800, y: 600, z: 2200 },
  })
  // The wardrobe replaces the lamps, but walls and the door stay in the list. The check without
  // handles therefore also shows that no leather comes from them.
  const materials = (item: Item) =>
    settingOf({ ...home, items: [item] }, [{ x: 2000, y: 3000, z: 1500 }], ({ dbId }) => shapes.get(dbId), 'photo')
      .things.flatMap(({ parts }) => parts)
      .map(({ material }) => material.texture)
  // A reference to a product, not a word for a material: `settingOf` must look it up through the
  // same function that finds shapes.
  const handles = { dbId: strap?.productID ?? '', type: 'productFurniture' as const }
  expect(materials(wardrobe({}))).not.toContain('leather')
  expect(materials(wardrobe({ handles }))).toContain('leather')
})

it('a thing that can’t be built is a box, and the others stay', () => {
  bringModel('broken', {} as Parameters<typeof bringModel>[1])
  const items = [lamp('1', 2000, false), lamp('2', 3000, false)]
  const broken = () => ({ kind: 'uploaded', values: { model: 'broken' } })
  // Without eyes nothing is hidden, so both lamps must be there: a build that throws is caught for
  // each thing on its own.
  expect(
    settingOf({ ...home, items }, [], broken, 'photo').things.filter(({ item }) => item !== undefined),
  ).toHaveLength(2)
})

it('a home that was made to fill the memory is drawn with boxes in part', () => {
  // 600,000 indices are 200,000 triangles. All are 0 and point to the same corner, as only their
  // number matters here.
  const part = {
    positions: new Float32Array(9),
    normals: new Float32Array(9),
    uvs: new Float32Array(6),
    indices: new Uint32Array(600_000),
    material: { ...plainMaterial, key: 'heavy' },
  }
  // The same part serves every detail, so the change to `far` beyond 6 million triangles saves
  // nothing and the sum goes on to the limit of 12 million.
  bringModel('heavy', { photo: [part], planner: [part], far: [part] })
  const items = Array.from({ length: 100 }, (_, i) => lamp(`${i}`, 2000, false))
  const heavy = () => ({ kind: 'uploaded', values: { model: 'heavy' } })
  const { things } = settingOf({ ...home, items }, [], heavy, 'photo')
  // A hundred lamps would come to 20 million triangles. The first is still built in full; the
  // last, past the limit, is a box of 12 triangles, or 36 indices.
  const sizes = things.filter(({ item }) => item !== undefined).map(({ parts }) => parts[0].indices.length)
  expect([sizes.length, sizes.at(0), sizes.at(-1)]).toEqual([100, 600_000, 36])
})
