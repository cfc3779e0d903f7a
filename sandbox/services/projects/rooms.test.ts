/*
 * Checks what happens when a proposed room is accepted into a home that may have changed in the
 * meantime. The merge tests let an author and an owner change the same starting level separately,
 * cut the author's room out, and hand it over with the state it was begun from to `withProposal`
 * or `mergeRoom`; the result is compared with both sides by ids, areas and places. Changes are
 * functions that return a new level, so one start can serve both sides. In the large test both
 * draw from one seeded generator, so the order of calls decides what is tested. Two further tests
 * replay an owner's saves through `followPlan` and read what it writes into the records they
 * passed in.
 */
import { afterEach, expect, it, vi } from 'vitest'

import { followPlan, withProposal } from './rooms'
import type { ReviewStep } from '../../../app/services/api/types'
import { withHomeOf } from '../../../engine/commands/joinVersions'
import { asideFromWalls } from '../../../engine/plan/aside'
import { cutOut, isOnRoom, removeRoom } from '../../../engine/plan/cut'
import { edit, pushWall, removeWalls, splitWall } from '../../../engine/plan/edit'
import { add, directionAt, distance, normal, pointAt } from '../../../engine/plan/geometry'
import { byId } from '../../../engine/plan/merge/contents'
import { begunFrom, mergeRoom } from '../../../engine/plan/merge/mergeRoom'
import { outlineOf, roomFaces, type Side } from '../../../engine/plan/outline'
import { bare } from '../../../engine/plan/rooms'
import type { Item, Level, Opening, RoomCut, Surface, Wall } from '../../../engine/plan/types'
import { seedPlan } from '../../data/plans'
import type { World } from '../World'
import type { StoredProject, User } from '../records'

// The review history test replaces the clock for every simulated day. Without this reset, the
// tests after it would run on a day in January 2026.
afterEach(() => void vi.useRealTimers())

/** The same numbers in each run. */
function dice(seed: number) {
  // The parameter itself holds the state: every call multiplies it and keeps the remainder, so
  // results lie strictly between 0 and 1. Seed 1 gives 48271 / 2147483647, about 0.00002, so the
  // first `pick` takes the first entry. A seed of 0 would stay 0 for good.
  const next = () => (seed = (seed * 48271) % 2147483647) / 2147483647
  // An empty list gives `undefined`, although the type says otherwise, and still uses up a number.
  // Callers either allow for that or need a list with entries.
  return { next, pick: <T>(list: readonly T[]) => list[Math.floor(next() * list.length)] }
}
type Dice = ReturnType<typeof dice>
/**
 * Takes a level and the id of a room in it, and returns the changed level without altering the one
 * it was given, because the tests go on using that as the common start.
 */
type Change = (level: Level, room: string, dice: Dice) => Level

/**
 * Empty if the room can't be cut out, for example because it is gone. Callers compare these items
 * with those of the level by identity, so they must come from the same level object.
 */
const inRoom = (level: Level, room: string) => cutOut(level, room)?.items ?? []
/**
 * Picks only among walls with a face on both sides, which means walls to a neighbour, not outer
 * ones. Without such a wall the id is an empty string.
 */
const wallOf = (level: Level, room: string, { pick }: Dice) => {
  const inner = (cutOut(level, room)?.walls ?? []).filter(({ id }) =>
    outlineOf(level)
      .walls.get(id)
      ?.sides.every(side => side.face),
  )
  return pick(inner)?.id ?? ''
}
const pushedBy =
  (...lengths: number[]): Change =>
  (level, room, dice) => {
    // Every length is offered in both directions, so 1200, 700 and 300 make six choices. The pair
    // holds the shift in x and in y; equal parts let the same pair serve for horizontal and
    // vertical walls.
    const by = lengths.flatMap(mm => [mm, -mm]).map(mm => [mm, mm] as const)
    const next = edit(level, l => pushWall(l, wallOf(l, room, dice), dice.pick(by)))
    // Things in the way of the pushed wall have to step aside, as they would for a real change.
    // Some checks below therefore tell apart what was moved on purpose and what only made room.
    return asideFromWalls(level, next, () => false)
  }
/** A room with a single thing, which its owner moves to the opposite place: that doesn't turn the room. */
const sparse = (level: Level, room: string): Level => {
  // Keeps the first thing of the room and drops its others; the things in other rooms stay.
  const [, ...others] = inRoom(level, room)
  return { ...level, items: level.items.filter(item => !others.includes(item)) }
}
const crosses: Change = (level, room) => {
  const { corners = [], items = [] } = cutOut(level, room) ?? {}
  // Least plus greatest corner is twice the centre on that axis, so subtracting a position from it
  // mirrors the position. With corners from 1000 to 5000 the sum is 6000, and a thing at 1500 goes
  // to 4500. If the room is gone the sums are NaN, but then there are no items to move either.
  const across = (['x', 'y'] as const).map(axis => {
    const ends = corners.map(corner => corner[axis])
    return Math.min(...ends) + Math.max(...ends)
  })
  const moved = ({ pos, ...item }: Item) => ({
    ...item,
    pos: { ...pos, x: across[0] - pos.x, y: across[1] - pos.y },
    angle: item.angle + Math.PI,
  })
  return { ...level, items: level.items.map(item => (items.includes(item) ? moved(item) : item)) }
}
const paint = { ...bare, material: { dbId: 'new paint', type: 'productMaterial' as const } }
const covers =
  (surface: Surface): Change =>
  (level, room) => {
    const sides = roomFaces(level).get(room)?.sides ?? []
    // A wall that has the room on both sides appears twice among the sides, so the reduction
    // covers both its surfaces. A wall that doesn't border the room comes back as the same object.
    const covered = (wall: Wall) =>
      sides
        .filter(side => side.wall === wall)
        .reduce((next, { index }) => ({ ...next, sides: next.sides.with(index, surface) as Wall['sides'] }), wall)
    return { ...level, walls: level.walls.map(covered) }
  }
const paints = covers(paint)
const isPainted = ({ wall, index }: Side) => wall.sides[index].material?.dbId === paint.material.dbId
const furniture: Record<string, Change> = {
  nothing: level => level,
  // Copies any item of the level and sets it down within 50 mm of the room's `inside` point. The
  // id comes from the dice, so things added by author and owner in the same run have different
  // ids.
  adds: (level, room, { pick, next }) => {
    const [x, y] = level.rooms.find(({ id }) => id === room)?.inside ?? [0, 0]
    const item = { ...pick(level.items), id: `new ${next()}`, pos: { x: x + next() * 50, y: y + next() * 50, z: 0 } }
    return { ...level, items: [...level.items, item] }
  },
  // In an empty room nothing is picked, and the level keeps all its items.
  removes: (level, room, { pick }) => {
    const gone = pick(inRoom(level, room))
    return { ...level, items: level.items.filter(item => item !== gone) }
  },
  turns: (level, room, { pick }) => {
    const turned = pick(inRoom(level, room))
    return { ...level, items: level.items.map(item => (item === turned ? { ...item, angle: item.angle + 1 } : item)) }
  },
}
/**
 * The names matter as well: the large test accepts a refusal only if the owner's change is one of
 * these keys.
 */
const walls: Record<string, Change> = {
  pushes: pushedBy(1200, 700, 300),
  nudges: pushedBy(10, 15, 19),
  // Removing the wall joins two rooms, and the room's id may be lost with it. The large test skips
  // a run when that happens.
  opens: (level, room, dice) => edit(level, l => removeWalls(l, [wallOf(l, room, dice)])),
}

/** Sets a window into a wall to a neighbour. */
const glazes: Change = (level, room, dice) => {
  const wall = wallOf(level, room, dice)
  // `at` is a distance along the axis of the wall, so half the length is its middle: 2000 on a
  // wall of 4000.
  const at = (outlineOf(level).walls.get(wall)?.axis.length ?? 0) / 2
  return { ...level, openings: [...level.openings, { ...level.openings[0], id: 'new window', wall, at, width: 300 }] }
}

/** Puts another door in the place of one. */
const swaps: Change = (level, room, { pick }) => {
  // Needs a room with at least one door or window. The opening keeps its id and place and only its
  // product changes, so the later check has to look for the product.
  const old = pick(cutOut(level, room)?.openings ?? [])
  const next = { ...old, product: { ...old.product, dbId: 'new door' } }
  return { ...level, openings: level.openings.map(opening => (opening === old ? next : opening)) }
}

/** Cuts a wall with a door or window in two. */
const splits: Change = (level, room, { pick }) =>
  edit(level, l => splitWall(l, pick(cutOut(l, room)?.openings ?? []).wall))

/** What an author does to the walls. */
const builds = ['pushes', 'recesses', 'divides', 'clears', 'widens', 'screens']
/** Removes a thing, and pushes a wall. */
const clears: Change = (level, room, dice) => pushedBy(700)(furniture.removes(level, room, dice), room, dice)
/** Pushes one half of a wall. */
const recesses: Change = (level, room, dice) => {
  const split = edit(level, l => splitWall(l, wallOf(l, room, dice)))
  // One piece keeps the id of the old wall, so the other is the one whose id the level didn't have
  // before.
  const half = split.walls.find(({ id }) => !level.walls.some(wall => wall.id === id))?.id ?? ''
  const by = dice.pick([400, -400])
  return asideFromWalls(
    level,
    edit(split, l => pushWall(l, half, [by, by])),
    () => false,
  )
}
/** Draws a wall from left to right. */
const draws = (level: Level, [from, to]: number[], y: number): Level => {
  // The ids of the corners and the wall are fixed, so this can be used only once on the same
  // level.
  const corners = [from, to].map((x, i) => ({ id: `end ${i}`, x, y }))
  const wall = { ...level.walls[0], id: 'new', from: 'end 0', to: 'end 1', bulge: 0 }
  const next = edit(level, l => ({ ...l, corners: [...l.corners, ...corners], walls: [...l.walls, wall] }))
  return asideFromWalls(level, next, () => false)
}
const middleOf = (level: Level, room: string) => level.rooms.find(({ id }) => id === room)?.inside ?? [0, 0]
const divides: Change = (level, room) => {
  // The wall spans the room from its leftmost to its rightmost corner, at the height of its
  // `inside` point. With corners from 0 to 4000 and that point at y 1500, it runs from (0, 1500)
  // to (4000, 1500).
  const ends = (cutOut(level, room)?.corners ?? []).map(corner => corner.x)
  return draws(level, [Math.min(...ends), Math.max(...ends)], middleOf(level, room)[1])
}
/** Draws a short wall that stands free in the room. */
const screens: Change = (level, room) => {
  const [x, y] = middleOf(level, room)
  return draws(level, [x, x + 800], y)
}
/** Pushes a wall into a neighbour, and puts a thing where that one was. */
const widens: Change = (level, room, dice) => {
  const wall = wallOf(level, room, dice)
  const areaOf = (l: Level) => roomFaces(l).get(room)?.area ?? 0
  // Which direction leads into the neighbour depends on the side the room lies on, so both are
  // tried and the one that leaves the room larger is kept. A room lost by the push counts as area
  // 0.
  const [wider] = [600, -600]
    .map(by => edit(level, l => pushWall(l, wall, [by, by])))
    .sort((a, b) => areaOf(b) - areaOf(a))
  const axis = roomFaces(wider)
    .get(room)
    ?.sides.find(side => side.wall.id === wall)?.axis
  const item = dice.pick(inRoom(level, room))
  if (!axis || !item) return wider
  // The normal points into the room. A straight wall pushed out by 600 and a thing set 300 back
  // from it leave the thing 300 beyond the old wall, on ground that was the neighbour's.
  const [x, y] = add(pointAt(axis, 0.5), normal(directionAt(axis, 0.5)), 300)
  // Things step aside first and the chosen one is placed afterwards, so that nothing shifts it
  // from that spot.
  const free = asideFromWalls(level, wider, () => false)
  return { ...free, items: free.items.map(i => (i.id === item.id ? { ...i, pos: { ...i.pos, x, y } } : i)) }
}

/** Where doors and windows are, whatever walls carry them. */
const openingsAt = (level: Level) =>
  level.openings
    .map(({ product, wall, at }) => {
      // Leaves out the wall's id and rounds the point, so a door counts as the same when its wall
      // has been cut in two or has a new id.
      const axis = outlineOf(level).walls.get(wall)?.axis
      return axis ? [product.dbId, ...pointAt(axis, at / axis.length).map(Math.round)].join(' ') : ''
    })
    .sort()
/**
 * Areas are counted in steps of 100,000 square millimetres, a tenth of a square metre, which
 * absorbs small rounding differences in the geometry.
 */
const areasOf = (level: Level) =>
  new Map([...roomFaces(level)].map(([id, { area }]) => [id, Math.round(area / 1e5)] as const))

it.each(['flat', 'family', 'house'])(
  'an accepted room loses and doubles nothing in a %s that has changed since',
  name => {
    const doc = seedPlan(name)
    const counts = { accepted: 0, refused: 0 }
    for (const owner of Object.keys({ ...furniture, ...walls, crosses, glazes, swaps, splits }))
      for (const author of [...Object.keys(furniture), 'paints', ...builds])
        for (let round = 0; round < 2; round++) {
          // Seeds are 1 and 7920. Every combination starts its own sequence, so a failing run
          // gives the same result whatever ran before it.
          const rolled = dice(1 + round * 7919)
          const stored = rolled.pick(doc.levels)
          const room = rolled.pick(stored.rooms).id
          const base = owner === 'crosses' ? sparse(stored, room) : stored
          const change: Record<string, Change> = {
            ...furniture,
            ...walls,
            crosses,
            glazes,
            swaps,
            splits,
            paints,
            recesses,
            clears,
            widens,
            screens,
            divides,
          }
          // The author draws first and the owner continues the same sequence further down.
          // Swapping the two calls would change which walls and things are tested.
          const drawn = change[author](base, room, rolled)
          const proposed = cutOut(drawn, room) as RoomCut
          const begun = begunFrom(cutOut(base, room) as RoomCut, proposed, drawn)
          // The owner starts from `base`, not from what the author has drawn: the two work side by
          // side without knowing of each other.
          const level = change[owner](base, room, rolled)
          const present = cutOut(level, room)
          // A room that is gone gets a new place by hand.
          if (!present) continue
          const told = `${name} ${begun.room.name} ${round}: owner ${owner}, author ${author}`
          const plan = { levels: doc.levels.map(l => (l === stored ? level : l)) }
          let merged: Level
          try {
            merged = withProposal(
              plan,
              { cut: proposed, begun, levelUUID: level.id, isDivided: author === 'divides' },
              () => 'floor',
            ).levels[doc.levels.indexOf(stored)]
          } catch {
            // A merge may be refused only if both have changed walls. When either has left them
            // alone, an exception fails the test.
            expect([owner in walls, builds.includes(author)], told).toEqual([true, true])
            counts.refused++
            continue
          }
          counts.accepted++

          const [areas, now, items] = [areasOf(level), areasOf(merged), byId(merged.items)]
          // `byId` keeps one entry per id, so a difference in size means that an item was doubled.
          expect(items.size, told).toBe(merged.items.length)
          expect(
            [...areas.keys()].filter(id => !now.has(id)),
            told,
          ).toEqual([])
          // An author who only moved furniture or painted must not change the size of any room,
          // nor add or lose one.
          if (!builds.includes(author)) expect(now, told).toEqual(areas)
          if (owner === 'nothing') expect(now.size, told).toBe(areasOf(drawn).size)
          if (owner === 'nothing' && author === 'pushes') expect(openingsAt(merged), told).toEqual(openingsAt(drawn))
          // Its walls are known as the same ones when it is proposed again.
          const idsOf = ({ walls }: Pick<Level, 'walls'>) => walls.map(({ id }) => id)
          if (owner === 'nothing' && author === 'pushes')
            expect([merged.walls.length, idsOf(merged)], told).toEqual([
              drawn.walls.length,
              expect.arrayContaining(idsOf(proposed)),
            ])
          // What only stepped aside from a pushed wall stays removed.
          if (author === 'pushes')
            expect(
              begun.items.filter(({ id }) => items.has(id) && !byId(level.items).has(id)),
              told,
            ).toEqual([])
          if (owner === 'nothing') expect([...items.keys()].sort(), told).toEqual([...byId(drawn.items).keys()].sort())
          // Their own room is as its author saw it.
          const placesIn = (l: Level) =>
            inRoom(l, room).map(({ id, pos }) => [id, Math.round(pos.x), Math.round(pos.y)])
          if (owner === 'nothing') expect(placesIn(merged).sort(), told).toEqual(placesIn(drawn).sort())
          // What stands behind a new wall isn't pushed through it.
          const parts = drawn.rooms.filter(({ id }) => !base.rooms.some(other => other.id === id))
          // Only a wall that divides the room creates rooms that the start didn't have. What
          // stands in such a part must not turn up in the room that kept its id.
          const behind = parts.flatMap(({ id }) => inRoom(drawn, id)).map(({ id }) => id)
          if (owner === 'nothing')
            expect(
              behind.filter(id => byId(inRoom(merged, room)).has(id)),
              told,
            ).toEqual([])
          const both = level.openings.filter(({ id }) => drawn.openings.some(other => other.id === id))
          const left = new Set(merged.openings.map(({ id }) => id))
          if (owner === 'splits')
            expect(
              both.filter(({ id }) => !left.has(id)),
              told,
            ).toEqual([])
          // Exactly one if the owner set a window or swapped a door, so it is neither lost nor
          // doubled; none in the other runs.
          const news = merged.openings.filter(({ id, product }) => id === 'new window' || product.dbId === 'new door')
          expect(news, told).toHaveLength(owner === 'glazes' || owner === 'swaps' ? 1 : 0)
          const [known, shown] = [byId(begun.items), byId(proposed.items)]
          // What the author left exactly as it was follows the owner: it is in the result if the
          // owner still has it, and gone if the owner has removed it.
          const untouched = begun.items.filter(item => JSON.stringify(shown.get(item.id)) === JSON.stringify(item))
          expect(
            untouched.filter(({ id }) => items.has(id) !== byId(level.items).has(id)),
            told,
          ).toEqual([])
          // Things that the proposal doesn't know of, such as those next door or those the owner
          // has added, have to survive.
          const unknown = level.items.filter(({ id }) => !known.has(id) && !shown.has(id))
          expect(
            unknown.filter(({ id }) => !items.has(id)),
            told,
          ).toEqual([])
          // New things count as turned too, since they have no earlier angle. The author's angle
          // wins, and a thing that the author has turned comes back even if the owner has removed
          // it.
          const turned = proposed.items.filter(({ id, angle }) => known.get(id)?.angle !== angle)
          expect(
            turned.filter(({ id, angle }) => items.get(id)?.angle !== angle),
            told,
          ).toEqual([])
          // What the author removed must be gone, provided its old place still lies in the owner's
          // present room. If a wall has moved past that place, this check doesn't apply.
          const gone = begun.items.filter(({ id, pos }) => !shown.has(id) && isOnRoom(present, [pos.x, pos.y]))
          expect(
            gone.filter(({ id }) => items.has(id)),
            told,
          ).toEqual([])
          if (builds.includes(author)) continue
          expect([merged.walls.length, openingsAt(merged)], told).toEqual([level.walls.length, openingsAt(level)])
          const inside = new Set(inRoom(merged, room).map(({ id }) => id))
          const own = [...present.items, ...proposed.items.filter(({ id }) => !known.has(id))]
          expect
            .soft(
              own.filter(({ id }) => items.has(id) && !inside.has(id)),
              told,
            )
            .toEqual([])
          const unpainted = roomFaces(merged)
            .get(room)
            ?.sides.filter(side => !isPainted(side))
            .map(({ wall, axis }) => `${wall.id}: ${Math.round(axis.length)} mm`)
          // After `opens` the room can border walls that its author never saw, so those may be
          // without the new paint.
          if (author === 'paints' && owner !== 'opens') expect(unpainted, told).toEqual([])
        }
    // There are 11 owners, 11 authors and 2 rounds, 242 runs for each plan. These limits fail the
    // test if most runs are skipped, or if the refusal branch is hardly reached.
    expect(counts.accepted).toBeGreaterThan(60)
    expect(counts.refused).toBeGreaterThan(2)
  },
)

it('the walls of an accepted room are bare where its author has stripped them, and painted where a neighbour has', () => {
  const [stored] = seedPlan('flat').levels
  for (const { id } of stored.rooms) {
    const rolled = dice(1)
    const base = paints(stored, id, rolled)
    // The wall is pushed first and the room stripped afterwards, so pieces of wall that the push
    // creates are bare as well.
    const drawn = covers(bare)(pushedBy(400)(base, id, rolled), id, rolled)
    const others = stored.rooms.filter(room => room.id !== id)
    const level = others.reduce((next, room) => paints(next, room.id, rolled), base)
    const cuts = [drawn, base].map(state => cutOut(state, id) as RoomCut)
    const [merged] = withProposal(
      { levels: [level] },
      { cut: cuts[0], begun: cuts[1], levelUUID: level.id },
      () => 'floor',
    ).levels
    const sidesOf = (room: string) => roomFaces(merged).get(room)?.sides ?? []
    expect(sidesOf(id).filter(isPainted)).toEqual([])
    // The pushed wall has left new pieces of wall, as long as it was pushed.
    const bareOnes = others.flatMap(room => sidesOf(room.id)).filter(side => side.axis.length > 600 && !isPainted(side))
    expect(bareOnes).toEqual([])
  }
})

it('a wall that the owner has pushed next door stays straight when a room comes back', () => {
  const [base] = seedPlan('flat').levels
  // Straight here means along x or y. Pieces shorter than 1 mm are let through, because their
  // direction says nothing.
  const isStraight = ({ axis: { a, b } }: Side) => a[0] === b[0] || a[1] === b[1] || distance(a, b) < 1
  for (const { id } of base.rooms) {
    const begun = cutOut(base, id) as RoomCut
    const ends = new Set(begun.corners.map(corner => corner.id))
    // A wall next door is not part of the room but shares a corner with it, so pushing it moves an
    // end that the proposal also knows.
    const isNextDoor = (wall: Wall) => !begun.walls.includes(wall) && (ends.has(wall.from) || ends.has(wall.to))
    const pushed = begun.walls.map(wall =>
      cutOut(
        edit(base, l => pushWall(l, wall.id, [400, 400])),
        id,
      ),
    )
    for (const wall of base.walls.filter(isNextDoor)) {
      const level = edit(base, l => pushWall(l, wall.id, [300, 300]))
      // The first cut leaves the walls as they were and drops an opening; the others have one wall
      // pushed. A push after which the room can't be cut out is skipped.
      for (const cut of [{ ...begun, openings: begun.openings.slice(1) }, ...pushed]) {
        if (!cut) continue
        const merged = mergeRoom(level, begun, cut, () => 'Room')
        const sides = merged ? [...roomFaces(merged).values()].flatMap(face => face.sides) : []
        expect(
          sides.filter(side => !isStraight(side)),
          `${id} ${wall.id}`,
        ).toEqual([])
      }
    }
  }
})

it('a new door that the home has already stays where it is, and comes once', () => {
  const [level] = seedPlan('flat').levels
  for (const { id } of level.rooms) {
    const cut = cutOut(level, id) as RoomCut
    // The start is given without its first opening, so the proposal seems to add it, while the
    // level has it already under the same id.
    const merged = mergeRoom(level, { ...cut, openings: cut.openings.slice(1) }, cut, () => 'Room')
    const placed = (openings: Level['openings'] = []) => openings.map(({ id: own, at }) => `${own} ${Math.round(at)}`)
    expect(placed(merged?.openings).toSorted(), id).toEqual(placed(level.openings).toSorted())
  }
})

it('a door that one has moved and the other has turned or widened is as both have left it', () => {
  const [level] = seedPlan('flat').levels
  const changedIn = (id: string, change: Partial<Opening>): Level => ({
    ...level,
    openings: level.openings.map(opening => (opening.id === id ? { ...opening, ...change } : opening)),
  })
  for (const { id: room } of level.rooms) {
    const begun = cutOut(level, room) as RoomCut
    for (const { id, at, width, openingSide } of begun.openings) {
      // The two changes touch different fields, so both can be kept in full. The loop below swaps
      // who made which.
      const changes: Partial<Opening>[] = [
        { at: at + 50 },
        { width: width - 150, openingSide: openingSide === 1 ? -1 : 1 },
      ]
      for (const [own, theirs] of [changes, changes.toReversed()]) {
        const home = { levels: [changedIn(id, theirs)] }
        const accepted = mergeRoom(home.levels[0], begun, cutOut(changedIn(id, own), room) as RoomCut, () => 'Room')
        const work = { doc: { levels: [changedIn(id, own)] }, base: { levels: [level] } }
        // The same pair of changes also goes through the joining of whole plans, with the
        // unchanged level as the common base, and must end the same way.
        const joined = withHomeOf(home, work, { nameOf: () => 'Room', placeOf: () => 'floor' })
        for (const merged of [accepted, joined?.doc.levels[0]])
          expect(merged?.openings.find(opening => opening.id === id)).toMatchObject({ ...own, ...theirs })
      }
    }
  }
})

it('a changed door or window and a pushed wall both stay, whoever of the two did which', () => {
  const [level] = seedPlan('flat').levels
  const sizesIn = ({ openings }: Level) => openings.map(({ id, width }) => `${id} ${width}`).sort()
  for (const { id: room } of level.rooms) {
    const begun = cutOut(level, room) as RoomCut
    const [opening] = begun.openings
    const [pushed, opened] = [
      edit(level, l => pushWall(l, begun.walls[0].id, [300, 300])),
      edit(level, l => removeWalls(l, [opening.wall])),
    ]
    const narrow = { ...opening, width: opening.width - 400 }
    // Taking `at` as the middle, an opening of 900 at 2000 narrows to 1750–2250 and the added one
    // covers 2300–2600, so they stand 50 apart.
    const added = { ...narrow, id: 'new', at: opening.at + opening.width / 2, width: 300 }
    // The opening is narrowed, replaced by two, or removed.
    for (const openings of [[narrow], [narrow, added], []]) {
      const glazed = { ...level, openings: level.openings.flatMap(own => (own === opening ? openings : [own])) }
      const merged = (home: Level, proposed: Level) =>
        mergeRoom(home, begun, cutOut(proposed, room) as RoomCut, () => 'Room')
      for (const both of [merged(pushed, glazed), merged(glazed, pushed)])
        expect(both && [areasOf(both), sizesIn(both)]).toEqual([areasOf(pushed), sizesIn(glazed)])
      // Without its wall, a window has no place.
      if (openings.length && cutOut(opened, room)) expect(merged(opened, glazed)).toBeUndefined()
    }
  }
})

it('a proposal takes nothing from the rooms next door, whatever its author says that it was begun from', () => {
  const plan = seedPlan('flat')
  const [level] = plan.levels
  const [{ id }, ...others] = level.rooms
  const cut = cutOut(level, id) as RoomCut
  for (const { id: nextDoor, name } of others) {
    const next = cutOut(level, nextDoor) as RoomCut
    for (const begun of [
      { ...next, room: { ...next.room, id } },
      { ...cut, items: [...cut.items, ...next.items] },
    ]) {
      // The first start is the neighbour's room under this room's id; the second adds the
      // neighbour's things, as if the author had removed them. Only the first has other walls than
      // the cut, so only it is marked as begun elsewhere.
      const proposal = { cut, begun, levelUUID: level.id, isBegunElsewhere: begun.walls !== cut.walls }
      const [after] = withProposal(plan, proposal, () => 'floor').levels
      expect(inRoom(after, nextDoor), name).toEqual(inRoom(level, nextDoor))
    }
  }
  // They may also list corners of other rooms, as if they had moved them.
  for (const { from, to } of level.walls) {
    const ends = level.corners.filter(corner => [from, to].includes(corner.id) && !cut.corners.includes(corner))
    // Both states list the foreign corners, 700 apart, which looks like a move by the author. The
    // corners of the level must stay as they were.
    const [begun, proposed] = [0, 700].map(by => ({
      ...cut,
      corners: [...cut.corners, ...ends.map(corner => ({ ...corner, x: corner.x + by }))],
    }))
    const [after] = withProposal(plan, { cut: proposed, begun, levelUUID: level.id }, () => 'floor').levels
    expect(new Set(after.corners)).toEqual(new Set(level.corners))
  }
})

it('what the owner has carried out of a proposed room stays there; what a new wall parts from it is still to be changed', () => {
  const [level] = seedPlan('flat').levels
  const [{ id }] = level.rooms
  const begun = cutOut(level, id) as RoomCut
  const accepted = (home: Level, cut: RoomCut) =>
    withProposal({ levels: [home] }, { cut, begun, levelUUID: level.id }, () => 'floor').levels[0]

  // The thing stands beyond a wall that the proposal pushes past it.
  const shared = wallOf(level, id, dice(1))
  const { axis } = roomFaces(level)
    .get(id)
    ?.sides.find(({ wall }) => wall.id === shared) as Side
  const out = normal(directionAt(axis, 0.5))
  // The normal points into the room, so -300 lies beyond the wall. The push of 600 outwards then
  // carries the wall 300 past the thing.
  const [x, y] = add(pointAt(axis, 0.5), out, -300)
  const [thing, ...left] = begun.items
  const carried = level.items.map(item => (item === thing ? { ...item, pos: { ...item.pos, x, y } } : item))
  const pushed = edit(level, l => pushWall(l, shared, [out[0] * -600, out[1] * -600]))
  const wider = cutOut(
    asideFromWalls(level, pushed, () => false),
    id,
  ) as RoomCut
  const after = accepted({ ...level, items: carried }, wider)
  // The thing now lies within the widened room's outline, yet it must not count as the room's
  // again, and it must not be lost either.
  expect(inRoom(after, id).map(item => item.id)).toEqual(left.map(item => item.id))
  expect(byId(after.items).has(thing.id)).toBe(true)

  const turned = begun.items.map(item => ({ ...item, angle: item.angle + 1 }))
  // Here the owner has divided the room and the author has turned everything in it. The new angles
  // must also reach the things that are now on the other side of the wall.
  const both = byId(accepted(divides(level, id, dice(1)), { ...begun, items: turned }).items)
  expect(turned.filter(item => both.get(item.id)?.angle !== item.angle)).toEqual([])
})

it('a proposal takes nothing from the part of its room that a new wall hides', () => {
  const [flat] = seedPlan('flat').levels
  // So small, nothing is in the way of the wall.
  const level = { ...flat, items: flat.items.map(item => ({ ...item, size: { x: 1, y: 1, z: 1 } })) }
  for (const { id } of level.rooms) {
    // The cut holds only the part that kept the room's id. Things in the other part are missing
    // from it without having been removed, which is why `isDivided` is passed along.
    const [begun, cut] = [level, divides(level, id, dice(1))].map(home => cutOut(home, id) as RoomCut)
    const proposed = { cut, begun, levelUUID: level.id, isDivided: true }
    const [after] = withProposal({ levels: [level] }, proposed, () => 'floor').levels
    expect(new Set(byId(after.items).keys()), begun.room.name).toEqual(new Set(byId(level.items).keys()))
  }
})

it('a proposal tells when its owner last named the room anew, and when they last changed what is in it', () => {
  const [level] = seedPlan('flat').levels
  const [{ id }, { id: nextDoor }] = level.rooms
  const named = (name: string) => (l: Level) => ({ ...l, rooms: l.rooms.map(r => (r.id === id ? { ...r, name } : r)) })
  const emptier = (room: string) => (l: Level) => ({ ...l, items: l.items.filter(item => item !== inRoom(l, room)[0]) })
  const refusal: ReviewStep = { userID: 1, statuses: [], date: '', message: 'Too small', changes: null }
  // The test reads this same array after every save, so `followPlan` has to change it in place.
  const reviewHistory = [refusal]
  const intents = [
    { projectID: 1, metaContent: { currentUUID: id, SCdata: { reviewStatus: 'refused', reviewHistory } } },
  ]
  const world = { data: { intents } } as unknown as World
  const told: string[] = []
  // The index serves as the day: six changes, saved on the 1st to the 6th of January.
  const last = [named('Lounge'), emptier(id), named('Parlour'), emptier(nextDoor), emptier(id), emptier(id)].reduce(
    (before, change, day) => {
      vi.useFakeTimers({ now: new Date(2026, 0, day + 1) })
      const after = change(before)
      followPlan(world, { projectID: 1 } as StoredProject, { id: 1 } as User, { levels: [before] }, { levels: [after] })
      // The refusal is told by its message; steps without one are told by their changes and the
      // day of their date.
      const steps = reviewHistory.map(
        ({ date, message, changes }) => message ?? `${changes?.description.join()} on day ${new Date(date).getDate()}`,
      )
      told.push(steps.join(', '))
      return after
    },
    level,
  )
  expect(inRoom(last, id).length).toBe(inRoom(level, id).length - 3)
  // Each kind of change is listed once, with its latest date, and moves to the end when it happens
  // again. The change of day 4 is in the room next door and leaves the history alone.
  expect(told).toEqual([
    'Too small, nameOrTypeUpdatedByOwner on day 1',
    'Too small, nameOrTypeUpdatedByOwner on day 1, contentUpdatedByOwner on day 2',
    'Too small, contentUpdatedByOwner on day 2, nameOrTypeUpdatedByOwner on day 3',
    'Too small, contentUpdatedByOwner on day 2, nameOrTypeUpdatedByOwner on day 3',
    'Too small, nameOrTypeUpdatedByOwner on day 3, contentUpdatedByOwner on day 5',
    'Too small, nameOrTypeUpdatedByOwner on day 3, contentUpdatedByOwner on day 6',
  ])
})

it('a room of which a wall was pushed comes back as one of two parts, with nothing between it and its neighbours', () => {
  const [level] = seedPlan('flat').levels
  for (const { id: room } of level.rooms) {
    const begun = cutOut(level, room) as RoomCut
    for (const { id: wall } of begun.walls)
      for (const by of [300, -300]) {
        const pushed = edit(level, l => pushWall(l, wall, [by, by]))
        const changed = cutOut(divides(pushed, room, dice(1)), room) as RoomCut
        const merged = mergeRoom(level, begun, changed, () => 'Room', { isDivided: true })
        // Dividing adds exactly one room. A narrow gap left between the old and the pushed wall
        // would count as another face and raise the number.
        expect(merged && roomFaces(merged).size, `${begun.room.name}, ${wall} by ${by}`).toBe(level.rooms.length + 1)
      }
  }
})

it('a room that was drawn apart isn’t offered for the plan again while it is there, also as one with its neighbour', () => {
  const nameOf = () => 'Room'
  const [seed] = seedPlan('flat').levels
  const { id } = seed.rooms[seed.rooms.length - 1]
  // The mark equals the id of the intent below, which is what ties this room to its proposal.
  const level = { ...seed, rooms: seed.rooms.map(room => (room.id === id ? { ...room, proposal: 'apart' } : room)) }
  const joined = edit(level, l => removeWalls(l, [wallOf(level, id, dice(1))]), nameOf)
  // Makes sure that the joined room has lost this id, so that recognising the proposal in it can't
  // rest on the id.
  expect(joined.rooms.some(room => room.id === id)).toBe(false)
  const without = removeRoom(level, id, nameOf)

  const metaContent: { acceptedIn?: number } = {}
  const world = { data: { intents: [{ id: 'apart', projectID: 1, metaContent }] } } as unknown as World
  const saves = [without, level, joined, joined, level, without]
  // Every save is compared with the one before: added, joined with the neighbour, unchanged,
  // parted again, removed. Only the last step may offer the room again, which shows as
  // `acceptedIn` being unset.
  const offered = saves.slice(1).map((after, i) => {
    const project = { projectID: 1, revision: i + 1 } as StoredProject
    followPlan(world, project, { id: 1 } as User, { levels: [saves[i]] }, { levels: [after] })
    return metaContent.acceptedIn === undefined
  })
  expect(offered).toEqual([false, false, false, false, true])

  // It is in the plan, and was changed by itself since, on another device: the change isn't there yet.
  const project = { projectID: 1, revision: 9 } as StoredProject
  // `acceptedIn` is still unset from the removal above. The room is in the plan both before and
  // after this save, so the save didn't bring it in and must not mark it as accepted.
  followPlan(world, project, { id: 1 } as User, { levels: [level] }, { levels: [{ ...level, name: 'Ground' }] })
  expect(metaContent.acceptedIn).toBeUndefined()
})
