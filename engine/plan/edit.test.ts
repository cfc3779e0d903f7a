import { describe, expect, it } from 'vitest'

import { asideFromWalls, backFromAside } from './aside'
import { cornerize } from './cornerize'
import { sideMeant, withSurface } from './coverings'
import { cutOut, insertRoom, isOnRoom, removeRoom } from './cut'
import { edit, pushWall, removeWalls, splitWall, stretchWall } from './edit'
import { hardCases, plan } from './fixtures'
import type { P } from './geometry'
import { mergeRoom } from './merge/mergeRoom'
import { outlineOf, roomFaces, type Side } from './outline'
import { besideOriginal, placeOpening } from './place'
import { bare, mayTouch } from './rooms'
import { shapedRoom } from './shapes'
import { snapRoom } from './snap'
import type { Item, Level, Opening, Placing, Room, RoomCut, Surface, Thing, Wall } from './types'
import { lengthText, readLength, rulerLength, shownArea, shownLength } from './units'
import { lengthOf, measuredSide } from './wallLength'

const nameOf = (type: number) => `type ${type}`
const door = (wall: string, at: number): Opening => ({
  id: `door ${wall}`,
  product: { dbId: 'd', type: 'productFurniture' },
  wall,
  at,
  width: 900,
  height: 2000,
  altitude: 0,
  wallSide: 1,
  openingSide: 1,
  values: {},
})
const thing = (x: number, y: number): Item => ({
  id: `at ${x},${y}`,
  product: { dbId: 'd', type: 'productFurniture' },
  pos: { x, y, z: 0 },
  angle: 0,
  size: { x: 500, y: 500, z: 500 },
  values: {},
})
const merged = (level: Level, begun: RoomCut, changed: RoomCut) => mergeRoom(level, begun, changed, nameOf) as Level
const areas = (level: Level) =>
  [...roomFaces(level).values()].map(f => Math.round(f.area / 1e4) / 100).sort((a, b) => a - b)
/** Where an opening stands on the plan, whatever wall carries it now. */
const place = (level: Level, id: string) => {
  const o = level.openings.find(x => x.id === id)
  const axis = o && outlineOf(level).walls.get(o.wall)?.axis
  return (
    axis &&
    [axis.a, axis.b]
      .reduce<number[]>(
        (p, q, i) => [
          p[0] + (q[0] * (i ? o.at : axis.length - o.at)) / axis.length,
          p[1] + (q[1] * (i ? o.at : axis.length - o.at)) / axis.length,
        ],
        [0, 0],
      )
      .map(Math.round)
  )
}

const flat = edit(
  plan(
    { a: [0, 0], b: [8000, 0], c: [8000, 6000], d: [0, 6000], e: [3000, 0], f: [3000, 6000] },
    ['a-b', 'b-c', 'c-d', 'd-a', 'e-f'],
    { openings: [door('a-b', 6000), door('c-d', 2000)] },
  ),
  l => l,
  nameOf,
)

describe('walls', () => {
  it('leaves a door where it is when an inner wall is pushed past it', () => {
    for (const by of [-1500, -3000]) {
      const house = { ...flat, openings: [door('a-b', 2200)] }
      const pushed = edit(house, l => pushWall(l, 'e-f', [by, 0]), nameOf)
      expect(place(pushed, 'door a-b')).toEqual([2200, 0])
    }
    // The wall that takes it over may run the other way.
    const parted = plan({ a: [0, 0], b: [8000, 0], e: [3000, 0], f: [3000, 6000] }, ['a-e', 'b-e', 'e-f'], {
      openings: [door('a-e', 2200)],
    })
    expect(edit(parted, l => pushWall(l, 'e-f', [-1500, 0]), nameOf).openings).toMatchObject([
      { wall: 'b-e', at: 5800, wallSide: -1, openingSide: -1 },
    ])
  })

  it('lets an inner wall go into the outer one that it is pushed onto', () => {
    const walls = flat.walls.map(w => (w.id === 'e-f' ? { ...w, thickness: 70 } : w))
    const house = { ...flat, walls: walls.toReversed(), openings: [door('d-a', 3000), door('e-f', 3000)] }
    const pushed = edit(house, l => pushWall(l, 'e-f', [-3000, 0]), nameOf)
    expect(pushed.walls.map(({ id }) => id)).not.toContain('e-f')
    expect(pushed.walls.find(({ id }) => id === 'd-a')?.thickness).toBe(200)
    expect(pushed.openings.map(({ id }) => id)).toEqual(['door d-a'])
  })

  it('pushes an inner wall along the walls that it ends on', () => {
    const pushed = edit(flat, l => pushWall(l, 'e-f', [1000, 500]), nameOf)
    expect(areas(pushed)).toEqual([22.04, 22.04])
    expect(pushed.walls).toHaveLength(flat.walls.length)
    expect(place(pushed, 'door a-b')).toEqual(place(flat, 'door a-b'))
    expect(place(pushed, 'door c-d')).toEqual([6000, 6000])
  })

  it('builds a step where one part of a straight wall is pushed', () => {
    for (const by of [-1000, 1000]) {
      const pushed = edit(flat, l => pushWall(l, 'a-b', [0, by]), nameOf)
      expect(areas(pushed)).toEqual([by < 0 ? 19.04 : 13.44, 27.84])
      expect(outlineOf(pushed).loose).toEqual([])
    }
  })

  it('makes a wall as long as somebody reads it inside the room, by moving the one across its end', () => {
    const ends = [1, -1] as const
    const bent = plan({ a: [0, 0], b: [4000, 0], c: [8000, 1500], d: [8000, 6000], e: [4000, 6000], f: [0, 6000] }, [
      'a-b',
      'b-c',
      'c-d',
      'd-e',
      'e-f',
      'f-a',
      'b-e',
    ])
    for (const level of [flat, bent, hardCases['any angle, any thickness']])
      for (const { id, bulge } of level.walls)
        for (const end of ends) {
          const side = measuredSide(level, id)
          if (!side || bulge) continue
          const wanted = lengthOf(side) + 100
          const longer = edit(level, l => stretchWall(l, side, wanted, end), nameOf)
          const now = measuredSide(longer, id)
          expect(now && lengthOf(now), `${id}, end ${end}`).toBeCloseTo(wanted, 0)
        }
    const [top] = flat.walls.filter(w => w.from === 'e' && w.to === 'b')
    const side = measuredSide(flat, top.id)
    expect(side && areas(edit(flat, l => stretchWall(l, side, 5800, 1), nameOf))).toEqual([16.24, 33.64])
    // The outer wall on which an inner one ends stays straight.
    const inner = measuredSide(flat, 'e-f')
    expect(inner && areas(edit(flat, l => stretchWall(l, inner, 6800, 1), nameOf))).toEqual([19.04, 32.64])
    const slanted = plan({ a: [0, 0], b: [8000, 3000], e: [4000, 1500], f: [4000, 6000] }, ['a-b', 'e-f'])
    const parted = edit(slanted, l => l, nameOf)
    const short = measuredSide(parted, 'e-f')
    const longer = short && edit(parted, l => stretchWall(l, short, 5000, -1), nameOf)
    expect(longer && edit(longer, l => removeWalls(l, ['e-f']), nameOf).walls).toHaveLength(1)
    // Between round walls, no place of its end makes this one so short: the end doesn't leave the house in search of it.
    const round = edit(hardCases['round walls'], l => l, nameOf)
    const between = outlineOf(round).walls.get('a-b')?.sides[0]
    const shorter = between && stretchWall(round, between, 128, 1)
    expect(shorter && Math.max(...shorter.corners.map(({ x }) => Math.abs(x)))).toBe(8000)
  })

  it('splits a wall beside its door, and joins it again when the wall that ended there goes', () => {
    const [carrier] = flat.openings
    const split = edit(flat, l => splitWall(l, carrier.wall), nameOf)
    expect(split.walls).toHaveLength(flat.walls.length + 1)
    expect(place(split, carrier.id)).toEqual(place(flat, carrier.id))
    const joined = edit(flat, l => removeWalls(l, ['e-f']), nameOf)
    expect(joined.walls).toHaveLength(4)
    expect(areas(joined)).toEqual([45.24])
    for (const o of flat.openings) expect(place(joined, o.id)).toEqual(place(flat, o.id))
    // A part that runs the other way gives up its direction, and its door still opens as it did. A wall that gets longer
    // at its start keeps its door where that is.
    const joinedFrom = (walls: string[], carrier: string) => {
      const parted = plan({ a: [0, 0], b: [8000, 0], e: [3000, 0], f: [3000, 6000] }, [...walls, 'e-f'], {
        openings: [door(carrier, 2000)],
      })
      return edit(parted, l => removeWalls(l, ['e-f']), nameOf).openings
    }
    expect(joinedFrom(['a-e', 'b-e'], 'b-e')).toMatchObject([{ wall: 'a-e', at: 6000, wallSide: -1, openingSide: -1 }])
    expect(joinedFrom(['e-b', 'a-e'], 'e-b')).toMatchObject([{ wall: 'e-b', at: 5000 }])
  })

  it('takes work on a room along to where the room was moved, and turned, meanwhile', () => {
    const cut = shapedRoom({ name: 'Garage', type: 9, shape: 'L', surface: 20 })
    const drawn = insertRoom(flat, { cut, x: 0, y: 20_000, angle: 0 }, nameOf)
    const from = cutOut(drawn, cut.room.id) as RoomCut
    const level = insertRoom(flat, { cut: from, x: 20_000, y: -5000, angle: Math.PI / 2 }, nameOf)
    const back = merged(level, from, from)
    expect(areas(back)).toEqual(areas(level))
    expect(back.rooms).toHaveLength(3)
  })

  it.each([
    ['pushed one way', (l: Level) => pushWall(l, 'e-f', [-1000, 0])],
    ['pushed the other way', (l: Level) => pushWall(l, 'e-f', [1000, 0])],
    ['removed', (l: Level) => removeWalls(l, ['e-f'])],
  ])('takes furniture into a room whose wall was %s meanwhile, but no other walls', (_, change) => {
    const places = [1500, 2500, 3500, 5500]
    const house = { ...flat, items: places.map(x => thing(x, 3000)) }
    const level = edit(house, change, nameOf)
    for (const { id } of level.rooms) {
      const begun = cutOut(house, id) as RoomCut
      // What the wall has left to the neighbour isn't the room's any more.
      const gone = begun.items.find(({ pos }) => [1500, 5500].includes(pos.x))
      const others = begun.items.filter(item => item !== gone)
      const added = begun.room.inside[0] < 3000 ? 1000 : 7000
      const next = merged(level, begun, { ...begun, items: [...others, thing(added, 1000)] })
      expect(areas(next)).toEqual(areas(level))
      const left = places.filter(x => x !== gone?.pos.x)
      expect(next.items.map(({ pos }) => pos.x).sort((a, b) => a - b)).toEqual([...left, added].sort((a, b) => a - b))
      const pushed = edit(house, l => pushWall(l, 'd-a', [-500, 0]), nameOf)
      const isOwn = cutOut(pushed, id)?.walls.some(wall => wall.id === 'd-a')
      if (isOwn) expect(merged(level, begun, cutOut(pushed, id) as RoomCut)).toBeUndefined()
    }
  })

  it('leaves a room where it was moved and turned meanwhile, and its new neighbour’s window', () => {
    const cut = shapedRoom({ name: 'Garage', type: 9, width: 3, length: 5 })
    const [x, y] = cut.room.inside
    const drawn = insertRoom(
      flat,
      { cut: { ...cut, items: [thing(x + 500, y + 1000)] }, x: 0, y: 20_000, angle: 0 },
      nameOf,
    )
    const before = cutOut(drawn, cut.room.id) as RoomCut
    const house = { ...flat, openings: [...flat.openings, door('b-c', 3000)] }
    const right = Math.max(...before.corners.map(corner => corner.x)) - before.room.inside[0]
    const at = { x: 8000 + right - before.room.inside[0], y: 3000 - before.room.inside[1] }
    const level = insertRoom(house, { cut: before, ...at, angle: Math.PI }, nameOf)
    const next = merged(level, before, { ...before, items: [...before.items, thing(...before.room.inside)] })
    expect(areas(next)).toEqual(areas(level))
    expect(place(next, 'door b-c')).toEqual([8000, 3000])
    const [own, added] = next.items.map(({ pos }) => [pos.x - 8000 - right, pos.y - 3000].map(Math.round))
    expect([own, added]).toEqual([
      [-500, -1000],
      [0, 0],
    ])
  })
})

it('covers the side of a wall that a finger is nearer to from above, but none that lies outside or beyond the edited room', () => {
  const faceAt = (wall: string, x: number, editedRoom?: string) => {
    const thing = sideMeant(flat, wall, [x, 2000], editedRoom)
    return thing.type === 'wallSide' ? outlineOf(flat).walls.get(wall)?.sides[thing.side].face : undefined
  }
  const [left, right] = [faceAt('e-f', 2990), faceAt('e-f', 3010)]
  expect(left).not.toBe(right)
  for (const x of [-90, 90]) expect(faceAt('d-a', x)).toBe(left)
  for (const x of [7910, 8090]) expect(faceAt('b-c', x)).toBe(right)
  for (const [room, face] of roomFaces(flat)) for (const x of [2990, 3010]) expect(faceAt('e-f', x, room)).toBe(face)

  const paper: Surface = { ...bare, material: { dbId: 'paper', type: 'productMaterial' } }
  const sidesWith = (thing: Thing) => withSurface(flat, thing, paper).walls.find(({ id }) => id === 'e-f')?.sides
  expect(sidesWith({ type: 'wallSide', id: 'e-f', side: 0 })).toEqual([paper, bare])
  expect(sidesWith({ type: 'wallSide', id: 'e-f', side: 1 })).toEqual([bare, paper])
  expect(sidesWith({ type: 'wall', id: 'e-f' })).toEqual([paper, paper])
})

it('covers a wall from end to end as one sees it from its room, though partitions behind it part it', () => {
  const room: Record<string, P> = {
    a: [0, 0],
    b: [9000, 0],
    c: [9000, 3000],
    d: [0, 3000],
    e: [9000, 6000],
    f: [0, 6000],
  }
  const partitions: Record<string, P> = { g: [2000, 3000], h: [2000, 6000], i: [5000, 3000], j: [5000, 6000] }
  const walls = ['a-b', 'b-c', 'c-d', 'd-a', 'c-e', 'e-f', 'f-d', 'g-h', 'i-j']
  const home = edit(plan({ ...room, ...partitions }, walls), l => l, nameOf)
  const paper: Surface = { ...bare, material: { dbId: 'paper', type: 'productMaterial' } }
  const all = [...outlineOf(home).walls.values()].flatMap(({ sides }) => sides)
  const parts = all.filter(({ axis: { a, b } }) => a[1] === 3000 && b[1] === 3000 && a[0] > b[0])
  const lengths = (sides: Side[]) => sides.map(({ axis }) => axis.length).sort()
  const coveredWith = ({ wall: { id }, index: side }: Side) => {
    const covered = withSurface(home, { type: 'wallSide', id, side }, paper).walls
    return lengths(all.filter(({ wall, index }) => covered.find(w => w.id === wall.id)?.sides[index] === paper))
  }
  expect(lengths(parts)).toEqual([2000, 3000, 4000])
  for (const part of parts) {
    expect(coveredWith(part), 'parts of the wall covered from its room').toEqual(lengths(parts))
    expect(coveredWith(part.other), 'parts covered from behind').toEqual(lengths([part]))
  }
})

it.each(['tangent', 'concentric'] as const)('rounds all corners of a room (%s) with its own covering inside', way => {
  const paper: Surface = { ...bare, material: { dbId: 'paper', type: 'productMaterial' } }
  const room = plan({ a: [0, 0], b: [8000, 0], c: [8000, 6000], d: [0, 6000] }, [
    ['a-b', { sides: [paper, bare] }],
    ['c-b', { sides: [bare, paper] }],
    ['c-d', { sides: [paper, bare] }],
    ['a-d', { sides: [bare, paper] }],
  ])
  const rounded = cornerize(
    room,
    room.walls.map(({ id }) => id),
    way,
  )
  const seen = outlineOf(rounded).faces[0].sides.map(({ wall, index }) => wall.sides[index].material?.dbId ?? 'bare')
  expect(seen, 'coverings around the room').toEqual(Array.from({ length: 8 }, () => 'paper'))
})

it.each<[string, string, boolean, Partial<Opening>]>([
  ['the other way', 'h-e', false, { at: 1000 }],
  ['the same way', 'e-h', true, { at: 2000, wallSide: -1, openingSide: -1 }],
])(
  'makes one wall of two between joined rooms that runs %s, with the covering and the door of both',
  (_, wall, isTurned, at) => {
    const [left, right] = ['left', 'right'].map(dbId => ({
      ...bare,
      material: { dbId, type: 'productMaterial' as const },
    }))
    const corners: Record<string, P> = {
      ...{ a: [0, 0], b: [4000, 0], c: [4000, 3000], d: [0, 3000] },
      ...{ e: [4000, 0], f: [8000, 0], g: [8000, 3000], h: [4000, 3000] },
    }
    const walls = [
      ...['a-b', 'b-c', 'c-d', 'd-a'].map(id => [id, { sides: [left, bare] }]),
      ...['e-f', 'f-g', 'g-h'].map(id => [id, { sides: [right, bare] }]),
      [wall, { sides: isTurned ? [bare, right] : [right, bare] }],
    ] as [string, Partial<Wall>][]
    const joined = edit(plan(corners, walls, { openings: [{ ...door(wall, 0), ...at }] }), l => l, nameOf)
    const seen = outlineOf(joined).faces.map(({ sides }) =>
      sides.map(({ wall, index }) => wall.sides[index].material?.dbId).join(' '),
    )
    expect(seen.sort(), 'coverings around each room').toEqual(['left left left left', 'right right right right'])
    expect(joined.openings).toMatchObject([{ wall: 'b-c', at: 2000, wallSide: -1, openingSide: -1 }])
  },
)

it('has the names of rooms in their middles, also after a wall moved, and clear of the walls around a corner', () => {
  const names = (level: Level) => level.rooms.map(({ inside }) => inside.map(Math.round)).sort(([a], [b]) => a - b)
  expect(names(flat)).toEqual([
    [1500, 3000],
    [5500, 3000],
  ])
  expect(names(edit(flat, l => pushWall(l, 'e-f', [1000, 0]), nameOf))).toEqual([
    [2000, 3000],
    [6000, 3000],
  ])
  const { corners, room } = shapedRoom({ name: 'Kitchen', type: 12, shape: 'L270', surface: 12 })
  const [x, y] = room.inside
  expect(Math.min(...corners.map(corner => Math.hypot(corner.x - x, corner.y - y)))).toBeGreaterThan(1000)
})

it('moves furniture out of the way of a wall with what stands on it, and pictures along with the wall', () => {
  const item = (id: string, x: number, y: number, size: { x: number; y: number; z: number }, angle = 0, z = 0) => ({
    id,
    product: { dbId: id, type: 'productFurniture' as const },
    pos: { x, y, z },
    angle,
    size,
    values: {},
  })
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
  expect(aside.items.map(i => [i.id, Math.round(i.pos.x), Math.round(i.pos.y)])).toEqual([
    ['tray', 4300, 3000],
    ['sofa', 4600, 3000],
    ['picture', 4115, 5000],
    ['table', 6500, 3000],
    ['bed', 1500, 3000],
  ])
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
  const later = { ...aside, openings: [], items: [tray, sofa, { ...picture, angle: 0 }, ...others] }
  const back = backFromAside(later, { before: pushed, after: aside })
  expect(back).toEqual({ ...later, items: [...level.items.slice(0, 2), later.items[2], ...others] })
  expect(backFromAside(back, { before: pushed, after: aside })).toBe(back)
})

it('copies a door beside it, and from a full wall into the nearest one as thick that has room and may be touched', () => {
  const [first] = flat.openings
  expect(placeOpening(flat, first, [6100, 0], 100, () => true)?.at).toBe(first.at + 100)

  const walls = flat.walls.map(w => (w.id === 'd-a' ? { ...w, thickness: 300 } : w))
  const copyOf = (width: number, roomEdited?: string) => {
    const opening = { ...door('e-f', 3000), width }
    const level = { ...flat, walls, openings: [opening] }
    return besideOriginal(level, { ...opening, id: 'copy' }, thing => mayTouch(level, roomEdited, thing))
  }
  expect([copyOf(900), copyOf(5000)]).toMatchObject([{ wall: 'e-f', at: 3900 }, { wall: 'b-c' }])
  expect(copyOf(5000, flat.rooms.find(({ inside }) => inside[0] < 3000)?.id)).toBeUndefined()
})

describe('rooms as a whole', () => {
  it.each([
    [{ shape: 'Square', surface: 20 }, [4472, 4472], 20],
    [{ shape: 'L270', surface: 32 }, [6532, 6532], 32],
    [{ shape: 'DownRightChamferedSquare', surface: 9 }, [3096, 3096], 9],
    [{ shape: 'u_shape', surface: 40 }, [6921, 6921], 40],
    [{ shape: 'rectangle', surface: 14 }, [4427, 3162], 14],
    [{ width: 5, length: 7 }, [5000, 7000], 35],
    [{ width: 3 }, [3000, 4000], 12],
    [{ length: 3 }, [4000, 3000], 12],
    [{ width: 3, surface: 18 }, [3000, 6000], 18],
  ])('%j: %j mm, %d m²', (size, sides, surface) => {
    const cut = shapedRoom({ name: 'Kitchen', type: 12, ...size })
    const level = insertRoom(plan({}, []), { cut, x: 0, y: 0, angle: 0 }, nameOf)
    expect(areas(level)).toEqual([surface])
    const [{ thickness }] = cut.walls
    const across = (['x', 'y'] as const).map(axis => {
      const places = cut.corners.map(corner => corner[axis])
      return Math.round(Math.max(...places) - Math.min(...places) - thickness)
    })
    expect(across, 'its width and length between the walls').toEqual(sides)
    expect(level.rooms).toMatchObject([{ id: cut.room.id, name: 'Kitchen', type: 12 }])
  })

  it('puts a room against a wall: one wall stays between the two, every room keeps its name', () => {
    const cut = shapedRoom({ name: 'Kitchen', type: 12, width: 3, length: 5.8 })
    const level = insertRoom(flat, { cut, x: 8000 + 1600, y: 3000, angle: 0 }, nameOf)
    expect(areas(level)).toEqual([16.24, 17.4, 27.84])
    expect(level.walls).toHaveLength(flat.walls.length + 3)
    expect(level.rooms.map(r => r.name)).toEqual([...flat.rooms.map(r => r.name), 'Kitchen'])
    // Nothing in a second copy is tied to the first one.
    const [x, y] = cut.room.inside
    const furnished = { ...cut, openings: [door(cut.walls[0].id, 1500)], items: [thing(x, y)] }
    const both = [0, 20_000].reduce(
      (l, down) => insertRoom(l, { cut: furnished, x: 20_000, y: down, angle: 0 }, nameOf),
      flat,
    )
    const ids = [both.rooms, both.corners, both.walls, both.openings, both.items].flatMap(all =>
      all.map(({ id }) => id),
    )
    expect(ids.filter((id, i) => ids.indexOf(id) < i)).toEqual([])
  })

  it('shares the wall beside a room that is put down roughly, so that all keep their sizes', () => {
    const at = (left: number, top: number, width: number, length: number) => {
      const cut = shapedRoom({ name: '', type: 12, width, length })
      const [x, y] = (['x', 'y'] as const).map(axis => Math.min(...cut.corners.map(corner => corner[axis])))
      return { cut, x: left - x, y: top - y, angle: 0 }
    }
    const put = (level: Level, placing: Placing) => insertRoom(level, placing, nameOf)
    const home = put(put(plan({}, []), at(0, 0, 5.8, 5.8)), at(6000, 0, 3.5, 3.4))
    // The right wall is nearer to being in line with the one above than the left one is to the wall that it belongs on.
    const level = put(home, snapRoom(home, at(5940, 3640, 3.54, 3), 250))
    expect(areas(level)).toEqual([10.62, 11.9, 33.64])
  })

  it('replaces a room by its changed copy, doors of shared walls included', () => {
    const [room] = flat.rooms
    const inner = flat.walls.find(w => w.id === 'e-f')
    const level = { ...flat, openings: [...flat.openings, { ...door('e-f', 2000), id: 'inner' }] }
    const cut = cutOut(level, room.id)
    if (!cut || !inner) throw new Error('no room')
    const changed = { ...cut, openings: cut.openings.map(o => (o.id === 'inner' ? { ...o, at: 4500 } : o)) }
    for (const [given, y] of [
      [cut, 2000],
      [changed, 4500],
    ] as const) {
      const next = merged(level, cut, given)
      expect(next.openings).toHaveLength(level.openings.length)
      expect(next.openings.map(o => place(next, o.id))).toContainEqual([3000, y])
      expect(areas(next)).toEqual(areas(level))
      expect(next.rooms.map(r => r.name).sort()).toEqual(level.rooms.map(r => r.name).sort())
    }
  })

  it('replaces a room as it is given, and keeps what was done on the other side of its walls meanwhile', () => {
    const [room, neighbour] = flat.rooms
    const sideIn = (level: Level, { id }: Room) =>
      [...outlineOf(level).walls.values()]
        .find(({ sides }) => sides.every(side => side.face))
        ?.sides.find(({ face }) => face === roomFaces(level).get(id))
    const paint = (level: Level, inRoom: Room, dbId: string): Level => {
      const side = sideIn(level, inRoom)
      const surface: Surface = { ...bare, material: { dbId, type: 'productMaterial' } }
      const walls = level.walls.map(w =>
        w === side?.wall ? { ...w, sides: w.sides.with(side.index, surface) as Wall['sides'] } : w,
      )
      return { ...level, walls }
    }
    const proposed = (level: Level) => cutOut(level, room.id) as RoomCut
    const before = paint(paint(flat, room, 'old'), neighbour, 'old')
    const next = merged(paint(before, neighbour, 'later'), proposed(before), proposed(paint(before, room, 'new')))
    const colours = [room, neighbour].map(r => {
      const side = sideIn(next, r)
      return side?.wall.sides[side.index].material?.dbId
    })
    expect(colours).toEqual(['new', 'later'])

    const larger = edit(flat, l => pushWall(l, 'e-f', [500, 0]), nameOf)
    expect(areas(merged(flat, proposed(flat), proposed(larger)))).toEqual(areas(larger))

    // The wall moves away from a neighbour that has no other door.
    const withDoor = { ...flat, openings: [...flat.openings, { ...door('e-f', 2000), id: 'inner' }] }
    const pushed = edit(withDoor, l => pushWall(l, 'e-f', [-500, 0]), nameOf)
    const smaller = merged(withDoor, proposed(withDoor), proposed(pushed))
    expect(areas(smaller)).toEqual(areas(pushed))
    expect(cutOut(smaller, neighbour.id)?.openings).toHaveLength(cutOut(withDoor, neighbour.id)?.openings.length ?? 0)
  })

  it('takes a room out with its contents and leaves its neighbour whole', () => {
    const [room] = flat.rooms
    const furnished = {
      ...flat,
      items: [
        {
          id: 'i',
          product: { dbId: 'p', type: 'productFurniture' as const },
          pos: { x: room.inside[0], y: room.inside[1], z: 0 },
          angle: 0,
          size: { x: 1, y: 1, z: 1 },
          values: {},
        },
      ],
    }
    const cut = cutOut(furnished, room.id) as RoomCut
    expect(cut).toMatchObject({ items: [{ id: 'i' }], walls: { length: 4 } })
    const [x, y] = room.inside
    expect([-2900, 0, 2900, 3100].map(aside => isOnRoom(cut, [x, y + aside]))).toEqual([true, true, true, false])
    const rest = removeRoom(furnished, room.id, nameOf)
    expect(rest.rooms).toHaveLength(1)
    expect(rest.items).toEqual([])
    expect(outlineOf(rest).loose).toEqual([])
  })
})

it('writes and reads lengths in the user’s unit', () => {
  for (const [mm, text] of [
    [0, '0"'],
    [17.5, '11/16"'],
    [304.5, '12"'],
    [305, "1'"],
    [500, `1' 7 11/16"`],
    [2500, `8' 2 7/16"`],
  ] as const) {
    expect(lengthText(mm, true)).toBe(text)
    expect(Math.abs((readLength(text, true) ?? NaN) - mm)).toBeLessThan(1)
  }
  expect([lengthText(2505, false), readLength('12,5', false), readLength('', false), readLength('12', true)]).toEqual([
    '250.5',
    125,
    undefined,
    undefined,
  ])
  expect(['en-GB', 'fr-FR'].map(language => shownLength(7800, false, language))).toEqual(['7.80 m', '7,80 m'])
  expect(shownLength(4872, true, 'en-GB')).toBe("16'")
  expect([true, false].map(imperial => shownArea(20e6, imperial, 'en-GB'))).toEqual(['215 ft²', '20.0 m²'])
  const rulers = Array.from({ length: 80 }, (_, i) => (i + 5) / 1000).map(scale => rulerLength(scale, false) * scale)
  expect([Math.min(...rulers) > 40, Math.max(...rulers) <= 80]).toEqual([true, true])
})
