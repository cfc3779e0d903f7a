/*
 * Furnishes made-up rooms after sample rooms and checks the proposals, mostly by asking
 * `complaints` for what a visitor would notice. `level` builds a target from a shape and its
 * openings, `sources` cuts sample rooms out of their documents, and `like` joins the two through
 * `furnishLike`. The targets in `rooms` are shared between tests, so a test must not change them.
 * Several tests also count their results, because an empty list would satisfy the main check
 * without proving anything.
 */
import { expect, it } from 'vitest'

import { furnishLike, type Proposal } from './furnishLike'
import { complaints } from './visit'
import { loadProducts } from '../../sandbox/data/catalog'
import { refOf, productOf } from '../../sandbox/data/products'
import { roomShots } from '../../sandbox/data/rooms'
import { cutOut } from '../plan/cut'
import { add, axisOf, distanceToSegment, rotate, type P } from '../plan/geometry'
import { emptyLevel } from '../plan/level'
import { shapedRoom, type NewRoom } from '../plan/shapes'
import type { Item, Level, Opening, RoomCut, Wall } from '../plan/types'

const shapes = new Map(loadProducts().map(({ productID, shape }) => [productID, shape]))
const kindOf = ({ product }: Item) => shapes.get(product.dbId)?.kind ?? ''
/**
 * A style set on the item itself wins over the default of its shape; mirrored corner sofas are
 * recognised by this.
 */
const styleOf = ({ product, values }: Item) => values.style ?? shapes.get(product.dbId)?.values.style

/**
 * Article, width, height and altitude above the floor, in mm.
 */
const openings = {
  door: ['door', 830, 2040, 0],
  window: ['doubleWindow', 1300, 1250, 900],
  glass: ['slidingPatioDoor', 2000, 2200, 0],
} as const
/** The wall by its number, and how far along it. */
type Set = [wall: number, at: number, what: keyof typeof openings]

/**
 * The corners are turned about the origin before the openings are placed, so a position along a
 * wall means the same at any angle. The slope goes to wall 1 only, and the walls listed in `round`
 * share a bulge of 0.7: one wall takes it whole, four take 0.175 each.
 */
function level(
  room: Omit<NewRoom, 'name'>,
  sets: Set[],
  { turn = 0, height = 2500, round = [] as number[], slope = undefined as Wall['slope'] } = {},
): Level {
  const cut = shapedRoom({ name: 'Room', ...room })
  const corners = cut.corners.map(corner => {
    const [x, y] = rotate([corner.x, corner.y], (turn * Math.PI) / 180)
    return { ...corner, x, y }
  })
  const walls = cut.walls.map((wall, i) => ({
    ...wall,
    ...(i === 1 && { slope }),
    ...(round.includes(i) && { bulge: 0.7 / round.length }),
  }))
  const made = sets.map(([number, place, what], i): Opening => {
    const { id, from, to, bulge } = walls[number]
    const [a, b] = [from, to].map((end): P => {
      const corner = corners.find(c => c.id === end)
      return [corner?.x ?? 0, corner?.y ?? 0]
    })
    const [article, width, high, altitude] = openings[what]
    // The length follows the bulge, so that a share of a round wall is measured along its curve.
    const { length } = axisOf(a, b, bulge)
    // Keeps 150 mm of wall between the opening and the corner. On a wall of 4000, a door at 0.1
    // would have its middle at 400, but 830 / 2 + 150 moves it to 565.
    const margin = width / 2 + 150
    return {
      id: `opening ${i}`,
      product: refOf(productOf('modern', article)),
      wall: id,
      at: Math.min(length - margin, Math.max(margin, place * length)),
      width,
      height: high,
      altitude,
      wallSide: 1,
      openingSide: 1,
      values: {},
    }
  })
  return { ...emptyLevel('level', '', 0, height), corners, walls, rooms: [cut.room], openings: made }
}

/**
 * Room types by number. The same numbers select the sample rooms, so a target is furnished after
 * rooms of its own type.
 */
const [living, bedroom, bathroom, office] = [15, 4, 3, 18]
const rooms: Record<string, Level> = {
  'a small room': level({ type: living, surface: 11 }, [
    [0, 0.2, 'door'],
    [2, 0.5, 'window'],
  ]),
  'one with its window close beside the door': level({ type: living, surface: 13 }, [
    [0, 0.1, 'door'],
    [0, 0.45, 'window'],
  ]),
  'a narrow one with a door at each end': level({ type: living, width: 2.8, length: 7 }, [
    [0, 0.5, 'door'],
    [2, 0.5, 'glass'],
  ]),
  'a large one': level({ type: living, width: 9, length: 6 }, [
    [0, 0.1, 'door'],
    [1, 0.5, 'window'],
    [2, 0.25, 'glass'],
  ]),
  'one at a slant': level(
    { type: living, width: 5.2, length: 4.4 },
    [
      [3, 0.8, 'door'],
      [1, 0.5, 'window'],
    ],
    { turn: 27 },
  ),
  'one with a round end': level(
    { type: living, width: 6, length: 4.6 },
    [
      [3, 0.2, 'door'],
      [0, 0.5, 'window'],
    ],
    { round: [1] },
  ),
  'a round one': level({ type: living, width: 5, length: 5 }, [[0, 0.5, 'door']], { round: [0, 1, 2, 3] }),
  'one around a corner, with three doors': level({ type: living, shape: 'L270', surface: 30 }, [
    [0, 0.15, 'door'],
    [1, 0.5, 'window'],
    [4, 0.5, 'door'],
    [5, 0.5, 'glass'],
  ]),
  'a bedroom without a corner': level({ type: bedroom, shape: 'DownRightChamferedSquare', surface: 13 }, [
    [3, 0.8, 'door'],
    [0, 0.5, 'window'],
  ]),
  'a bedroom with a low ceiling': level(
    { type: bedroom, width: 6, length: 5 },
    [
      [1, 0.2, 'door'],
      [2, 0.5, 'glass'],
    ],
    { height: 2150 },
  ),
  'a bedroom under the roof': level({ type: bedroom, width: 5, length: 4.5 }, [[3, 0.2, 'door']], {
    slope: { height: 1100, depth: 1600 },
  }),
  'a bathroom around a corner': level({ type: bathroom, shape: 'L270', surface: 8 }, [
    [0, 0.8, 'door'],
    [5, 0.3, 'window'],
  ]),
  'a small office': level({ type: office, surface: 8 }, [
    [0, 0.2, 'door'],
    [2, 0.5, 'window'],
  ]),
}

/**
 * The shots are counted before they are cut out, so a room that can't be cut out makes the list
 * shorter and is not replaced by the next one.
 */
const sources = (type: number, count = 4) =>
  roomShots()
    .filter(shot => shot.type === type)
    .slice(0, count)
    .flatMap(({ id, doc, roomId }) => {
      const source = cutOut(doc.levels[0], roomId)
      return source ? [{ id, source }] : []
    })

const like = (target: Level, source: RoomCut) => furnishLike(target, target.rooms[0].id, source, { kindOf, styleOf })
const complaintsOf = (level: Level, source: RoomCut, proposal: Proposal) =>
  complaints({ level, room: level.rooms[0].id, proposal, source, kindOf })

it.each(Object.entries(rooms))('furnishes %s without a fault that a visitor would notice', (_, target) => {
  const made = sources(target.rooms[0].type).flatMap(({ id, source }) => {
    const proposal = like(target, source)
    // A room without a proposal is skipped here, which is why the number of proposals is checked
    // below. The id comes first so that a failure names the source room.
    return proposal ? [[id, ...complaintsOf(target, source, proposal)]] : []
  })
  expect(made.filter(([, ...faults]) => faults.length)).toEqual([])
  expect(made.length, 'how many proposals there are').toBeGreaterThan(2)
})

// Checks the checker: the tests that expect no complaints mean something only if `complaints` does
// report a bad room. Moving just the first group by 900 mm keeps its own arrangement intact but
// breaks its relation to the room.
it('notices furniture that stands badly', () => {
  const target = rooms['a small room']
  const [{ source }] = sources(living)
  const proposal = like(target, source)
  const aside = (item: Item) => ({ ...item, pos: { ...item.pos, x: item.pos.x + 900 } })
  const zones = proposal?.zones.map((zone, i) => (i ? zone : zone.map(aside))) ?? []
  expect(proposal && complaintsOf(target, source, { ...proposal, zones })).not.toEqual([])
})

it('covers the floor like the other one, and the wall behind the main piece as specially', () => {
  const target = rooms['a large one']
  const [{ source }] = sources(living)
  const proposal = like(target, source)
  expect(proposal?.floor).toBe(source.room.floor)
  const [{ pos, size, angle }] = proposal?.zones[0] ?? []
  // The middle of the piece's back edge: half its depth behind its centre, turned with the piece.
  // Measured from the centre, a side wall could be nearer than the wall behind a wide sofa.
  const back = add([pos.x, pos.y], rotate([0, -size.y / 2], angle))
  const away = (wall: Wall) => {
    const [a, b] = [wall.from, wall.to].map(end => target.corners.find(({ id }) => id === end) ?? { x: 0, y: 0 })
    return distanceToSegment(back, [a.x, a.y], [b.x, b.y])
  }
  // Sorts a copy, as the walls belong to a shared target.
  const [behind] = target.walls.toSorted((a, b) => away(a) - away(b))
  const covers = proposal?.walls.map(({ surface }) => surface.material?.dbId) ?? []
  // A covering is special if it occurs on exactly one wall. The usual one covers several, so its
  // first and last index differ.
  const isSpecial = (cover: string | undefined) => covers.indexOf(cover) === covers.lastIndexOf(cover)
  expect(proposal?.walls.filter(({ surface }) => isSpecial(surface.material?.dbId))).toMatchObject([
    { wall: behind.id },
  ])
})

it('brings a corner sofa with its long end on the same side of the table, also where the room is mirrored', () => {
  const isSofa = (item: Item) => kindOf(item) === 'cornerSofa'
  const endAndTable = (items: readonly Item[]) => {
    const [sofa, table] = [items.find(isSofa), items.find(item => kindOf(item) === 'coffeeTable')]
    if (!sofa || !table) return undefined
    // Turns the offset from sofa to table back into the sofa's own axes, where a negative x is its
    // left. A left sofa with its table at -400 gives true, and so does its mirror image, a right
    // sofa with the table at 400.
    const [x] = rotate([table.pos.x - sofa.pos.x, table.pos.y - sofa.pos.y], -sofa.angle)
    return { end: styleOf(sofa), isSameSide: (styleOf(sofa) === 'left') === x < 0 }
  }
  // Doors near opposite ends of the same wall, to make both the plain and the mirrored arrangement
  // likely to be chosen.
  const targets = [0.1, 0.9].map(place =>
    level({ type: living, surface: 28 }, [
      [0, place, 'door'],
      [2, 0.5, 'window'],
    ]),
  )
  const seen = sources(living, 40)
    .filter(({ source }) => source.items.some(isSofa))
    .flatMap(({ source }) =>
      targets.map(target => ({
        then: endAndTable(source.items),
        now: endAndTable(like(target, source)?.zones.flat() ?? []),
      })),
    )
  expect(seen.map(({ now }) => now?.isSameSide)).toEqual(seen.map(({ then }) => then?.isSameSide))
  // At least one sofa must have changed its end; otherwise the comparison above would hold without
  // any mirroring.
  expect(seen.some(({ then, now }) => now?.end !== then?.end)).toBe(true)
})

it('finds another way to furnish a room like the same one', () => {
  const target = rooms['a large one']
  const [{ source }] = sources(living)
  // `shown` is 0 for the first proposal and 1 for the next, which must be as free of complaints
  // and put its first piece elsewhere.
  const [first, second] = [0, 1].map(shown =>
    furnishLike(target, target.rooms[0].id, source, { kindOf, styleOf }, { shown }),
  )
  expect(second && complaintsOf(target, source, second)).toEqual([])
  expect(second?.zones[0][0].pos).not.toEqual(first?.zones[0][0].pos)
})

it('leaves out what belongs to another room than the one that is furnished', () => {
  const wanted = ['sofa', 'diningTable']
  // Returns the kinds in the order of `wanted`, whatever the order of the items, so the results
  // can be compared directly.
  const has = (items: readonly Item[] = []) => wanted.filter(kind => items.some(item => kindOf(item) === kind))
  const [source] = sources(living, 40).flatMap(({ source }) => (has(source.items).length > 1 ? source : []))
  const target = rooms['a large one']
  const brought = (['all', 'bedroom'] as const).map(use =>
    has(furnishLike(target, target.rooms[0].id, source, { kindOf, styleOf }, { use })?.zones.flat()),
  )
  expect(brought).toEqual([wanted, ['sofa']])
})

it('gives a large room a second place to sit, and leaves alone what is too small', () => {
  const sofas = (target: Level, source: RoomCut) =>
    like(target, source)
      ?.zones.flat()
      .filter(item => /sofa/i.test(kindOf(item))).length
  // Prefers a source with a plain sofa, while the count also includes corner sofas.
  const { source } =
    sources(living).find(({ source: { items } }) => items.some(i => kindOf(i) === 'sofa')) ?? sources(living)[0]
  expect(sofas(rooms['a small room'], source)).toBe(1)
  // At 9 by 6 m this room has 54 m², above the 40 m² from which `fillUp` repeats seats; the small
  // one has 11 m².
  expect(sofas(rooms['a large one'], source)).toBe(2)
  expect(like(level({ type: living, surface: 3 }, [[0, 0.5, 'door']]), source)).toBeUndefined()
})

it('puts no second rug, table or seat like the first into a room for one of them', () => {
  // Just below the 40 m² from which seats may come twice, and without openings, so that doors
  // don't limit what fits.
  const target = level({ type: living, surface: 38 }, [])
  const often = sources(living, 24).flatMap(({ id, source }) => {
    const { zones = [], origins } = like(target, source) ?? {}
    // Leads each new piece back to the source item that it was made from. Copies are then counted
    // by identity, so two equal chairs in the source are not taken for one chair brought twice.
    const from = zones.flat().flatMap(item => origins?.get(item.id) ?? [])
    const most = (kind: string) => (/sofa|armchair|rug|table$|picture/i.test(kind) ? 1 : Infinity)
    return source.items
      .filter(item => from.filter(other => other === item).length > most(kindOf(item)))
      .map(item => [id, kindOf(item)])
  })
  expect(often).toEqual([])
})

it('brings only pairs into a large room: no second rug, bench, throw or plant, and nothing a third time', () => {
  const often = [living, bedroom, bathroom, office].flatMap(type => {
    const target = level({ type, surface: 42 }, [[0, 0.1, 'door']])
    return sources(type, 8).flatMap(({ id, source }) => {
      const { zones = [], origins } = like(target, source) ?? {}
      const from = zones.flat().flatMap(item => origins?.get(item.id) ?? [])
      // The pattern matches whole names: a coffeeTable may come twice, but a cornerSofa, like any
      // kind not listed, only once.
      const most = (kind: string) => (/^(sofa|armchair|\w+Table|\w+Lamp|bookcase)$/.test(kind) ? 2 : 1)
      return source.items
        .filter(item => from.filter(other => other === item).length > most(kindOf(item)))
        .map(item => [id, kindOf(item)])
    })
  })
  expect(often).toEqual([])
})

it.each([2500, 2400, 2150])('leaves some wall above the pictures where the ceiling is at %i mm', height => {
  const target = level({ type: living, surface: 28 }, [], { height })
  const tops = sources(living, 34).flatMap(({ source }) =>
    (like(target, source)?.zones.flat() ?? [])
      .filter(item => kindOf(item) === 'picture')
      .map(({ pos, size }) => pos.z + size.z),
  )
  // Without pictures the maximum would be -Infinity and pass the next check.
  expect(tops.length).toBeGreaterThan(10)
  // `fits` wants 50 mm above a frame but tolerates 1 mm, so under a ceiling of 2400 a picture may
  // reach up to 2351.
  expect(Math.max(...tops)).toBeLessThanOrEqual(height - 49)
})

it('brings along a plant whose leaves were in the wall', () => {
  const { source } = sources(living).find(({ source: { items } }) => items.some(i => kindOf(i) === 'plant')) ?? {}
  // Moves the plant so that its back edge lies at y = -40 if it isn't turned: with a depth of 600,
  // its centre is at 260.
  const items = source?.items.map(item =>
    kindOf(item) === 'plant' ? { ...item, pos: { ...item.pos, y: item.size.y / 2 - 40 } } : item,
  )
  const made = source && items && like(level({ type: living, surface: 28 }, []), { ...source, items })
  expect(made?.zones.flat().map(kindOf)).toContain('plant')
})
