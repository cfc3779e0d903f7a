/*
 * Checks how two versions of a home that grew from the same base are joined. A test takes a seeded
 * or hand-built plan as the base and derives two versions from it, mostly with the editing
 * functions of the plan. One version goes in as the stored plan, the other as work in the shape `{
 * doc, base }`. The result is then compared with what should be left of both. Many checks find
 * items and walls by object identity, so versions are built by spreading and never by changing the
 * base in place.
 */
import { expect, it } from 'vitest'

import { overrules, withOwnHome, withRoomBeside, withRoomOf } from './joinVersions'
import { loadProducts } from '../../sandbox/data/catalog'
import { seedPlan } from '../../sandbox/data/plans'
import type { Standing } from '../furniture/types'
import { asideFromWalls } from '../plan/aside'
import { cutOut, insertRoom, isOnRoom, removeRoom } from '../plan/cut'
import { edit, pushWall, removeWalls } from '../plan/edit'
import { add, directionAt, dot, normal, pointAt, sub } from '../plan/geometry'
import { newLevel, withHeight } from '../plan/level'
import { mergeRoom } from '../plan/merge/mergeRoom'
import { roomFaces, type Side } from '../plan/outline'
import { kindOf } from '../plan/products'
import type { Doc, Item, Level, Ref, Room, RoomCut, Surface, Wall } from '../plan/types'

/**
 * Keyed by `productID`, because `placeOf` looks a product up with the `dbId` of an item.
 */
const products = new Map(loadProducts().map(product => [product.productID, product]))
/**
 * Only the two functions that the joining takes from a planner. A product that the catalog lacks,
 * or whose kind has no place, counts as standing on the floor.
 */
const planner = {
  nameOf: () => 'Room',
  placeOf: ({ dbId }: Ref) => kindOf(products.get(dbId))?.place ?? 'floor',
}
/**
 * Takes the place first, so that the result can go straight into `filter` and `some`.
 */
const isOn = (place: Standing) => (item: Item) => planner.placeOf(item.product) === place
/** What comes of two versions of a home with one floor, whichever of them the user keeps. */
const joinedEitherWay = (base: Doc, ...versions: [Level, Level]): Level[] =>
  [versions, versions.toReversed()].map(
    ([stored, own]) => withOwnHome({ levels: [stored] }, { doc: { levels: [own] }, base }, planner).doc.levels[0],
  )

// Each version loses one item, each from a different room. The joined plan must lack both, so
// neither removal may be undone by the version that still has the item.
it('brings the work of one room into a home that was changed elsewhere', () => {
  const home = seedPlan('flat')
  const [level] = home.levels
  // The items are kept per room, so that a test can tell the open room from another one.
  const [room, other] = level.rooms.map(({ id }) => ({ id, items: cutOut(level, id)?.items ?? [] }))
  const without = ({ levels: [first] }: Doc, gone: string): Doc => ({
    levels: [{ ...first, items: first.items.filter(({ id }) => id !== gone) }],
  })
  const stored = without(home, other.items[0].id)
  const own = without(home, room.items[0].id)
  // Stored plan and base stay fixed here; only the version with the work varies between the calls.
  const work = (doc: Doc) => withRoomOf(stored, room.id, { doc, base: home }, planner)?.doc
  expect(work(own)).toEqual(without(stored, room.items[0].id))
  // What the other version has carried into another room stays there.
  const [x, y] = level.rooms[1].inside
  // This is the second item of the room, as the first one is already removed in `own`. Only x and
  // y change, to a point within the other room.
  const carried = { ...room.items[1], pos: { ...room.items[1].pos, x, y } }
  // Compared by identity, so it counts on `cutOut` handing out the very objects of the level.
  const moved = { levels: [{ ...level, items: level.items.map(item => (item === room.items[1] ? carried : item)) }] }
  const kept = withRoomOf(moved, room.id, { doc: own, base: home }, planner)
  expect(kept?.doc).toEqual(without(moved, room.items[0].id))
  // The other version lacks a room that this one still has.
  const more = { levels: [{ ...own.levels[0], rooms: [...level.rooms, { ...level.rooms[1], id: 'gone' }] }] }
  // The extra entry repeats the second room under the id 'gone'. Neither the stored plan nor the
  // base knows it, and the result must be the same as without it.
  expect(work(more)).toEqual(without(stored, room.items[0].id))
})

it('brings the height of a home only from whoever has changed it, and nothing gets through that ceiling', () => {
  const home = seedPlan('flat')
  const [level] = home.levels
  // The room needs something on the ceiling, or the check of the tops below would have nothing to
  // compare.
  const begun = level.rooms.map(({ id }) => cutOut(level, id)).find(cut => cut?.items.some(isOn('ceiling'))) as RoomCut
  const high = (height: number): Doc => ({ levels: [withHeight(level, height, planner.placeOf)] })
  /** Doors, windows and all that hangs, moved or made higher up to the ceiling. */
  const raised = ({ levels: [first] }: Doc): Doc => {
    const { height, items, openings } = first
    // The top ends exactly at the ceiling: under 3100, an item 300 tall goes to z 2800. The step
    // of 100 in x makes it a change of place as well, not only of height.
    const raise = ({ pos, size, ...item }: Item): Item => ({
      ...item,
      size,
      pos: { ...pos, x: pos.x + 100, z: height - size.z },
    })
    // Openings keep their altitude and grow up to the ceiling: one at 900 under 3100 becomes 2200
    // tall. Items that stand on the floor stay as they were.
    return {
      levels: [
        {
          ...first,
          items: items.map(item => (isOn('ceiling')(item) || isOn('wall')(item) ? raise(item) : item)),
          openings: openings.map(opening => ({ ...opening, height: height - opening.altitude })),
        },
      ],
    }
  }
  const lowered = high(2200)
  // Each row holds the stored plan, the work and the height expected. The work decides if its
  // height differs from the base, which gives 3100 in the first and third row. In the second it
  // has kept the height of the base, so the stored 2200 counts, although its items reach higher.
  for (const [stored, own, height] of [
    [home, high(3100), 3100],
    [lowered, raised(home), 2200],
    [lowered, raised(high(3100)), 3100],
  ] as const) {
    const work = withRoomOf(stored, begun.room.id, { doc: own, base: home }, planner)
    const beside = withRoomBeside(stored, stored.levels[0], begun.room.id, { doc: own, base: home }, planner)
    // The rule holds for both ways out: the room brought in, and the room set beside the home.
    for (const merged of [work, beside].map(version => version?.doc.levels[0])) {
      const tops = merged?.items.filter(isOn('ceiling')).map(({ pos, size }) => pos.z + size.z)
      // The set folds equal tops into one. A single item off the ceiling would add an entry, and
      // no ceiling item at all would leave one too few.
      expect([merged?.height, ...new Set(tops)]).toEqual([height, height])
      const others = [
        ...(merged?.items.filter(isOn('wall')).map(({ pos, size }) => pos.z + size.z) ?? []),
        ...(merged?.openings.map(opening => opening.altitude + opening.height) ?? []),
      ]
      // What hangs on walls and the openings need not touch the ceiling, only stay below it or end
      // at it.
      expect(Math.max(...others)).toBeLessThanOrEqual(height)
    }
    // By identity: further work goes on from the stored plan, not from the base it was begun with.
    expect(work?.base).toBe(stored)
  }
})

/** A home, and the same with a new wall through one of its rooms. */
function divided() {
  const home = seedPlan('flat')
  const [level] = home.levels
  const room = level.rooms[0].id
  const begun = cutOut(level, room) as RoomCut
  const sides = begun.corners.map(({ x }) => x)
  // The ends of the new wall lie at the smallest and the largest x of the room's corners, so it
  // spans the whole width at y 2700.
  const across = ['left', 'right'].map((id, i) => ({ id, x: [Math.min, Math.max][i](...sides), y: 2700 }))
  // The new wall takes everything but its id, ends and bulge from the first wall of the level.
  // Only corners and walls are set here; the rooms on both sides of it come out of `edit`.
  const own = edit(level, l => ({
    ...l,
    corners: [...l.corners, ...across],
    walls: [...l.walls, { ...l.walls[0], id: 'new', from: 'left', to: 'right', bulge: 0 }],
  }))
  return { home, level, room, begun, own }
}

// The stored version changes only furniture and paint in the office, the work only the building of
// another room. So the building must come from one side and the contents from the other.
it('brings in whatever was built in one room, with what the other version has furnished and painted meanwhile', () => {
  const { home, level, room, begun, own } = divided()
  const without = (kind: 'shared' | 'outer') => {
    const faces = [...roomFaces(level).values()]
    // A wall between two rooms is found in the outlines of two faces, an outer wall in just one.
    const isShared = (wall: string) => faces.filter(({ sides }) => sides.some(side => side.wall.id === wall)).length > 1
    // Takes the first wall of the open room that is of the wanted kind.
    const gone = begun.walls.find(({ id }) => isShared(id) === (kind === 'shared'))?.id ?? ''
    return edit(level, l => removeWalls(l, [gone]))
  }
  const office = level.rooms.find(({ name }) => name === 'Office')?.id ?? ''
  const [taken, moved] = cutOut(level, office)?.items ?? []
  const red: Surface = { material: { dbId: 'red', type: 'productMaterial' }, orientation: 0, offset: [0, 0] }
  // A wall has two sides. `index` tells which of them faces the office, and only that one is
  // painted below.
  const [{ wall, index }] = roomFaces(level).get(office)?.sides ?? []
  // The first item of the office is gone, the second is turned, and one side of a wall is red.
  const stored: Level = {
    ...level,
    items: level.items.flatMap(i => (i === taken ? [] : [i === moved ? { ...i, angle: i.angle + 1 } : i])),
    walls: level.walls.map(w => (w === wall ? { ...w, sides: w.sides.with(index, red) as Wall['sides'] } : w)),
  }
  const light = { azimuth: 1, polarAngle: 1 }
  // A wall added, one removed between two rooms, and one removed on the outside.
  for (const built of [own, without('shared'), without('outer')]) {
    const work = { doc: { levels: [{ ...built, light }] }, base: home }
    const [merged] = withRoomOf({ levels: [stored] }, room, work, planner)?.doc.levels ?? []
    // Walls are left out of this comparison, as one of them carries the stored paint and so
    // differs from `built`. It is checked by itself below.
    expect(merged).toMatchObject({ light, rooms: built.rooms, corners: built.corners, openings: built.openings })
    // Sets, because the order of the items doesn't matter here.
    expect(new Set(merged.items)).toEqual(new Set(stored.items))
    expect(merged.walls.find(({ id }) => id === wall.id)?.sides[index]).toEqual(red)
  }
})

it('hangs a new picture on the wall that the other version has pushed', () => {
  const home = seedPlan('flat')
  const [level] = home.levels
  const [{ id: room }] = level.rooms
  const side = roomFaces(level)
    .get(room)
    ?.sides.find(({ axis, wall }) => axis.length > 1500 && !wall.bulge)
  if (!side) throw new Error('The room has no long wall')
  // On a straight wall the direction is the same all along, so the one at its start will do.
  const out = normal(directionAt(side.axis, 0))
  const picture = (from: Side): Item => {
    // From the middle of the axis it goes out by half the wall and half the depth of the picture
    // (30), so that its back touches the wall. A wall 100 thick gives 50 + 15 = 65.
    const [x, y] = add(pointAt(from.axis, 0.5), out, from.wall.thickness / 2 + 15)
    // The angle is 0 where the normal points along y: `atan2(1, 0)` is a quarter turn, which is
    // taken off again.
    const angle = Math.atan2(out[1], out[0]) - Math.PI / 2
    return { ...level.items[0], id: 'picture', pos: { x, y, z: 1500 }, size: { x: 400, y: 30, z: 300 }, angle }
  }
  const own = { levels: [{ ...level, items: [...level.items, picture(side)] }] }
  // Once against the normal and once along it. A picture that kept its old place would end up off
  // the wall or within it.
  for (const by of [-600, 600]) {
    const stored = edit(level, l => pushWall(l, side.wall.id, [out[0] * by, out[1] * by]))
    // Looked up again by the id of the wall, since the axis has moved with the push.
    const now = roomFaces(stored)
      .get(room)
      ?.sides.find(({ wall }) => wall.id === side.wall.id) as Side
    const merged = withRoomOf({ levels: [stored] }, room, { doc: own, base: home }, planner)?.doc.levels[0]
    const cuts = [home, own].map(plan => cutOut(plan.levels[0], room) as RoomCut)
    // `mergeRoom` is also called directly, so that the rule holds without the steps around it.
    for (const after of [merged, mergeRoom(stored, cuts[0], cuts[1], planner.nameOf)]) {
      const pos = after?.items.find(({ id }) => id === 'picture')?.pos
      // Only the distance across the wall counts; a shift of its middle along the wall drops out
      // of the product.
      const gap = pos && dot(sub([pos.x, pos.y], pointAt(now.axis, 0.5)), out)
      // With 0 digits the distance may be off by less than 0.5.
      expect(gap).toBeCloseTo(now.wall.thickness / 2 + 15, 0)
    }
  }
})

it('brings the work of one room to where the other version has moved that room', () => {
  const home = seedPlan('flat')
  const [level] = home.levels
  const cut = cutOut(level, level.rooms[0].id) as RoomCut
  const { id } = cut.room
  const [gone, shifted, ...others] = cut.items
  const right = { ...shifted, pos: { ...shifted.pos, x: shifted.pos.x + 100 } }
  // The same change as in `changed`, but within the whole level: one item removed, one shifted by
  // 100.
  const items = level.items.flatMap(item => (item === gone ? [] : [item === shifted ? right : item]))
  const changed = { ...cut, items: [right, ...others] }
  // A room that was drawn by itself may lie where the home has another one.
  const [x, y] = sub(level.rooms[1].inside, cut.room.inside)
  // Both rooms are put at the same spot, so that they differ only in the work done.
  const [drawn, begun] = [changed, cut].map(room => ({
    levels: [insertRoom(newLevel('', 0, level.height), { cut: room, x, y, angle: 0 }, planner.nameOf)],
  }))
  // The same work twice: done with the whole home at hand, and in a plan that holds nothing but
  // the room.
  const works = [
    { doc: { levels: [{ ...level, items }] }, base: home },
    { doc: drawn, base: begun },
  ]
  const rest = removeRoom(level, id, planner.nameOf)
  // Rounded, since turning a room leaves small fractions in the coordinates.
  const places = ({ items }: Level) => items.map(({ id, pos }) => [id, Math.round(pos.x), Math.round(pos.y)].join(' '))
  for (const angle of [0, Math.PI / 2]) {
    // The expected plan is built by moving the finished room the same way. With the quarter turn,
    // the shift of 100 must therefore turn along with the room.
    const elsewhere = (moved: RoomCut) => insertRoom(rest, { cut: moved, x: 15_000, y: 0, angle }, planner.nameOf)
    for (const work of works) {
      const merged = withRoomOf({ levels: [elsewhere(cut)] }, id, work, planner)?.doc.levels[0]
      expect(merged && new Set(places(merged))).toEqual(new Set(places(elsewhere(changed))))
    }
    // Both have the whole home open.
    for (const joined of joinedEitherWay(home, elsewhere(cut), { ...level, items }))
      expect(new Set(places(joined))).toEqual(new Set(places(elsewhere(changed))))
  }
})

// The work only clears the room of its items and leaves the walls alone. So the openings must be
// exactly those of the other version.
it('leaves doors, windows and furniture as they are when the other version has pushed or removed the walls beside them', () => {
  const home = seedPlan('flat')
  const [level] = home.levels
  const [{ id: room }] = level.rooms
  const gone = cutOut(level, room)?.items ?? []
  const items = level.items.filter(item => !gone.includes(item))
  // Two versions for each wall of the level. The push goes along x and y at once, so it moves a
  // wall across its own direction whether that runs along x or y.
  const built = level.walls.flatMap(({ id }) => [
    edit(level, l => pushWall(l, id, [300, 300])),
    edit(level, l => removeWalls(l, [id])),
  ])
  const merged = built.map(other => {
    const work = withRoomOf({ levels: [other] }, room, { doc: { levels: [{ ...level, items }] }, base: home }, planner)
    return work?.doc.levels[0]
  })
  const places = (version?: Level) => version?.openings.map(({ id, wall, at }) => [id, wall, Math.round(at)])
  expect(merged.map(places)).toEqual(built.map(places))
  // One number for all versions: the cleared items stay away, and no other item is lost with a
  // wall.
  expect(new Set(merged.map(version => version?.items.length))).toEqual(new Set([items.length]))
})

// Either way out is fine here, the room joined or set beside the home, as long as nothing of the
// stored version gets lost.
it('loses no room and no furniture where both have pushed walls of the open room, and brings back nothing removed', () => {
  const home = seedPlan('flat')
  const [level] = home.levels
  const pushed = (wall: string, by: number) => edit(level, l => pushWall(l, wall, [by, by]))
  for (const { id: room } of level.rooms) {
    const { walls, items } = cutOut(level, room) as RoomCut
    // The work pushes one wall, the stored version the one before it by half as much the other
    // way, such as 800 and -400. For the first wall, `at(-1)` gives the last one.
    const cases = walls.flatMap(({ id }, i) =>
      [-800, 800].map(by => [pushed(id, by), pushed(walls.at(i - 1)?.id ?? '', -by / 2)]),
    )
    for (const [own, built] of cases) {
      // The stored version has also removed the first item of the room, which the work still has.
      // In an empty room nothing is filtered out.
      const stored = { ...built, items: built.items.filter(({ id }) => id !== items[0]?.id) }
      const [plan, work] = [stored, own].map(version => ({ levels: [version] }))
      const merged = withRoomOf(plan, room, { doc: work, base: home }, planner)
      const both = merged ?? withRoomBeside(plan, stored, room, { doc: work, base: home }, planner)
      const [after] = both?.doc.levels ?? []
      const ids = new Set([...after.rooms, ...after.items].map(({ id }) => id))
      expect([...stored.rooms, ...stored.items].filter(({ id }) => !ids.has(id))).toEqual([])
      // Counts only where the room was joined. A copy beside the home brings its own items along,
      // so there the number may grow.
      if (merged) expect(after.items).toHaveLength(stored.items.length)
    }
  }
})

it('brings back nothing removed that had only stepped aside from a wall on the other device', () => {
  const home = seedPlan('flat')
  const [level] = home.levels
  for (const wall of level.walls) {
    const pushed = asideFromWalls(
      level,
      edit(level, l => pushWall(l, wall.id, [300, 300])),
      isOn('wall'),
    )
    // An item that is no longer the same object has been changed by the step aside.
    const stepped = new Set(pushed.items.filter(item => !level.items.includes(item)).map(({ id }) => id))
    // The other device has removed exactly those items. Stepping aside is no work of the user, so
    // the removal must win, whichever version is the stored one.
    const items = level.items.filter(({ id }) => !stepped.has(id))
    for (const joined of joinedEitherWay(home, pushed, { ...level, items }))
      expect(joined.items).toHaveLength(items.length)
    // The answer to a save got lost: the other version has that wall, too.
    expect(joinedEitherWay(home, pushed, pushed)[0].items).toEqual(pushed.items)
  }
})

it('leaves the furniture of all other rooms where it is when the other version has moved one of them', () => {
  const home = seedPlan('flat')
  const [level] = home.levels
  const cut = cutOut(level, level.rooms.find(({ name }) => name === 'Hallway')?.id ?? '') as RoomCut
  const rest = removeRoom(level, cut.room.id, planner.nameOf)
  const moved = insertRoom(rest, { cut, x: 2000, y: 0, angle: 0 }, planner.nameOf)
  // Changing only the names makes this a version of its own. With `level` itself as the work,
  // `withFloorOf` would hand back the stored floor at once and join nothing.
  const named = { ...level, rooms: level.rooms.map(room => ({ ...room, name: 'Room' })) }
  const places = ({ items }: Level) =>
    new Set(items.map(({ id, pos }) => `${id} ${Math.round(pos.x)} ${Math.round(pos.y)}`))
  for (const joined of joinedEitherWay(home, moved, named)) expect(places(joined)).toEqual(places(moved))
})

it('joins what two have built and furnished in different rooms, also where walls end in the open', () => {
  const home = seedPlan('flat')
  const [level] = home.levels
  const [one, two] = level.rooms
  // A straight wall 400 long around the inside point of the room, touching no other wall. Its ids
  // contain that of the room, so the two screens can't clash.
  const withScreen = ({ id, inside: [x, y] }: Room) =>
    edit(level, l => ({
      ...l,
      corners: [...l.corners, ...[-200, 200].map(by => ({ id: `${id} ${by}`, x: x + by, y }))],
      walls: [...l.walls, { ...l.walls[0], id: `in ${id}`, from: `${id} -200`, to: `${id} 200`, bulge: 0 }],
    }))
  for (const joined of joinedEitherWay(home, withScreen(one), withScreen(two)))
    expect(joined.walls).toHaveLength(level.walls.length + 2)

  // One closes a room while the other puts something into it.
  const outer = level.walls.find(({ id }) => edit(level, l => removeWalls(l, [id])).rooms.length === level.rooms.length)
  // Without this wall a room is open to the outside, and this open plan is the base of both
  // versions.
  const open = edit(level, l => removeWalls(l, [outer?.id ?? '']))
  // A room whose outline is open stays in `rooms` but has no face, and that is how it is found.
  const room = level.rooms.find(({ id }) => !roomFaces(open).has(id)) as Room
  const [x, y] = room.inside
  const furnished = { ...open, items: [...open.items, { ...level.items[0], id: 'new', pos: { x, y, z: 0 } }] }
  for (const joined of joinedEitherWay({ levels: [open] }, level, furnished))
    expect([joined.walls.length, joined.items.length]).toEqual([level.walls.length, level.items.length + 1])
})

// Where both have built in the same room, `withRoomOf` gives up, and `withRoomBeside` has to keep
// both versions whole.
it('leaves both versions of a room, with all its parts, where both have built', () => {
  const { home, level, room, begun, own } = divided()
  const work = { doc: { levels: [own] }, base: home }
  const elsewhere = { levels: [edit(level, l => pushWall(l, begun.walls[0].id, [200, 200]))] }
  expect(withRoomOf(elsewhere, room, work, planner)).toBeUndefined()
  const [both] = withRoomBeside(home, level, room, work, planner)?.doc.levels ?? [level]
  // The room in the home keeps its id and parts. The copy gets a new id, since the home already
  // has the old one.
  expect(cutOut(both, room)).toEqual(begun)
  expect(both.walls).toEqual(expect.arrayContaining(level.walls))
  // The request got lost, and another version was saved meanwhile.
  const first = withRoomBeside(home, level, room, work, planner)
  // The first result serves as work again, with its own `singleRoom` as the open room. The home
  // doesn't know that id, so it is kept, and the parts must come once, not twice.
  const again = first && withRoomBeside(home, level, first.singleRoom, first, planner)
  expect(again?.doc.levels[0].items).toHaveLength(both.items.length)
  // The new wall makes two rooms of one, hence two more. The items of the room come once, shared
  // out between the halves.
  expect([both.rooms.length, both.items.length]).toEqual([
    level.rooms.length + 2,
    level.items.length + begun.items.length,
  ])
  const areaOf = (plan: Level) =>
    [...roomFaces(plan).values()].reduce((sum, { area }) => sum + Math.round(area / 1e5), 0)
  // The halves are the rooms of the work whose inside point lies on the undivided room.
  const halves = own.rooms.filter(({ inside }) => isOnRoom(begun, inside)).map(({ id }) => roomFaces(own).get(id)?.area)
  // Areas are in units of 1e5, each room rounded. With -1 digits the sums may differ by less than
  // 5 such units.
  expect(areaOf(both)).toBeCloseTo(areaOf(level) + halves.reduce<number>((sum, area = 0) => sum + area / 1e5, 0), -1)
})

// Three rooms in a row, each 3000 by 3000, with one wall between neighbours. Pushing both of these
// walls tells whether the middle room survives.
it('leaves both versions of a room where bringing it in would swallow a neighbour', () => {
  const ends = [0, 3000, 6000, 9000].flatMap(x => [0, 3000].map(y => ({ id: `${x} ${y}`, x, y })))
  // From each corner one wall goes to y 3000 and one to the next x, if that corner exists and
  // isn't the same one. '0 0' gets both, '9000 3000' none.
  const walls = ends.flatMap(({ id, x, y }) =>
    [`${x} 3000`, `${x + 3000} ${y}`]
      .filter(to => to !== id && ends.some(end => end.id === to))
      .map(to => ({ ...seedPlan('flat').levels[0].walls[0], id: `${id} to ${to}`, from: id, to, bulge: 0 })),
  )
  const level = edit(newLevel('Row', 0), l => ({ ...l, corners: ends, walls }))
  // Sorted by x, so that the first room is the one from 0 to 3000.
  const [first] = level.rooms.toSorted((a, b) => a.inside[0] - b.inside[0])
  const pushed = (x: number, by: number): Doc => ({
    levels: [edit(level, l => pushWall(l, `${x} 0 to ${x} 3000`, [by, 0]))],
  })
  const bring = (plan: Doc, doc: Doc) => withRoomOf(plan, first.id, { doc, base: { levels: [level] } }, planner)
  // The walls end up at 3500 and 6500, which leaves the middle room as wide as before.
  expect(bring(pushed(6000, 500), pushed(3000, 500))?.doc.levels[0].rooms).toHaveLength(3)
  // Both walls would meet at 4500 and leave nothing of the middle room, so the work can't be
  // brought in.
  expect(bring(pushed(6000, -1500), pushed(3000, 1500))).toBeUndefined()
})

it('joins two versions of a home floor by floor: only where that fails, the user’s own counts', () => {
  const home = seedPlan('house')
  const [cellar, ground, upper] = home.levels
  const [first, second] = ground.walls
  const push = ({ id }: Wall, by: number) => edit(ground, l => pushWall(l, id, [by, by]))
  const less = (level: Level) => ({ ...level, items: level.items.slice(1) })
  // The work adds an empty floor at each end, keeps the cellar, pushes a wall on the ground floor
  // and removes an item upstairs.
  const own = [newLevel('Shelter', -9), cellar, push(second, -300), less(upper), newLevel('Empty', 9)]
  const attic = { ...upper, id: 'attic', levelNumber: 9 }
  // The stored plan removes an item in the cellar, pushes another wall on the ground floor and
  // adds the attic at 9, where the work has its empty floor.
  const plan = { levels: [less(cellar), push(first, 300), upper, attic] }
  const joined = withOwnHome(plan, { doc: { levels: own }, base: home }, planner).doc.levels
  // The empty floor at 9 gives way to the attic. The one at -9 has no rival and stays, though it
  // is empty too.
  expect(joined.map(({ id }) => id)).toEqual([own[0].id, ...home.levels.map(({ id }) => id), 'attic'])
  expect([joined[1].items.length, joined[3].items.length]).toEqual([cellar.items.length - 1, upper.items.length - 1])
  // The ground floor can't be joined, so it is the one of the work, without the wall pushed
  // elsewhere.
  expect(joined[2]).toEqual(own[2])
  // Floors that both have added at the same height stay both.
  const [loft, studio] = ['loft', 'studio'].map(id => ({ levels: [...home.levels, { ...attic, id }] }))
  const numbers = (plan: Doc, doc: Doc, base: Doc) =>
    withOwnHome(plan, { doc, base }, planner).doc.levels.map(({ id, levelNumber }) => `${id} ${levelNumber}`)
  const both = withOwnHome(studio, { doc: loft, base: home }, planner).doc
  // Both stand at 9. The own floor keeps its number, the stored one goes to the next free number
  // above.
  expect(numbers(studio, loft, home).slice(-2)).toEqual(['loft 9', 'studio 10'])
  const next = { levels: [...studio.levels, { ...attic, id: 'roof', levelNumber: 10 }] }
  // The stored studio already stands at 10 and the work hasn't touched it, so it keeps that
  // number. The roof, added at 10 as well, moves on to 11.
  expect(numbers(both, next, studio).slice(-3)).toEqual(['loft 9', 'studio 10', 'roof 11'])
  // A floor that nobody has touched here stays away once it is removed there.
  const without = { levels: home.levels.slice(0, -1) }
  expect(withOwnHome(without, { doc: home, base: home }, planner).doc.levels).toHaveLength(home.levels.length - 1)
})

it('knows whether work on a home takes back what was changed there since', () => {
  const home = seedPlan('flat')
  const [level] = home.levels
  // Shifts the items at the given indices by 1 and adds a new one with the indices as its id, so
  // that each version also has something the other lacks.
  const moved = (...places: number[]): Doc => ({
    levels: [
      {
        ...level,
        items: [
          ...level.items.map((item, i) =>
            places.includes(i) ? { ...item, pos: { ...item.pos, x: item.pos.x + 1 } } : item,
          ),
          { ...level.items[0], id: places.join() },
        ],
      },
    ],
  })
  const less = { levels: [{ ...level, items: level.items.slice(1) }] }
  // Different items were moved, and each version has added its own. Joining in either direction
  // gives the same, so nothing is taken back.
  expect(overrules(moved(1), { doc: moved(2), base: home }, planner)).toBe(false)
  // The plan has removed the very item that the work has moved, so one of the two changes has to
  // yield.
  expect(overrules(less, { doc: moved(0), base: home }, planner)).toBe(true)
})
