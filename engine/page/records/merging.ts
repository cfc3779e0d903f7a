/*
 * Plays out pairs of concurrent edits to the ground floor and reports what each way of joining
 * them yields. An edit is a `Work`, a function from a level to the parts it replaces, and `after`
 * applies it to the shared base. `merged` crosses the entries of `works` with those of `others`
 * and passes both resulting homes to each entry of `ways`. It then lists how the joined home
 * differs from the one the other user left, and `alike` turns the results into text.
 */
import { finishes, ground, loft } from './home'
import { differences } from './record'
import { alike, type Trial } from './trials'
import { roomsPartedFrom, withOwnHome, withRoomOf } from '../../commands/joinVersions'
import { catalog } from '../../fixtures/products'
import { asideFromWalls } from '../../plan/aside'
import { cutOut, insertRoom, removeRoom } from '../../plan/cut'
import { edit, pushWall, removeWalls, splitWall } from '../../plan/edit'
import { begunFrom, mergeRoom } from '../../plan/merge/mergeRoom'
import { kindOf } from '../../plan/products'
import type { Doc, Level, Ref, RoomCut } from '../../plan/types'

/**
 * What comes out where two have changed the same home, in merging.txt: first what one of them has done, then what comes of
 * it otherwise because of something that the other one did meanwhile.
 */

const merging = {
  // A constant, so that the names given to rooms don't vary between runs.
  nameOf: () => 'Room',
  // A product without a known kind counts as standing on the floor, so `built` doesn't treat it as
  // a wall piece.
  placeOf: (product: Ref) => kindOf(catalog.find(product))?.place ?? 'floor',
}

// ---- What each of them does ----

type Work = (level: Level) => Partial<Level>

/**
 * Returns a new list in which only the part with this id is copied and changed; the shared
 * fixtures stay as they are. An id that isn't there leaves every part as it was, without an error,
 * which happens to a work that names a part already gone.
 */
const having = <Part extends { id: string }>(parts: Part[], id: string, news: (part: Part) => Partial<Part>) =>
  parts.map(part => (part.id === id ? { ...part, ...news(part) } : part))
const without = <Part extends { id: string }>(parts: Part[], id: string) => parts.filter(part => part.id !== id)
/**
 * For changes to the walls themselves. `asideFromWalls` gets the level before and after the edit,
 * along with a test that picks out the pieces whose place is on a wall.
 */
const built =
  (change: (level: Level) => Level): Work =>
  level =>
    asideFromWalls(level, edit(level, change), ({ product }) => merging.placeOf(product) === 'wall')

/**
 * The cut is taken from `l`, which still has the room, while the insertion goes into the level
 * from which it was removed. An x of 12 m is well clear of the plan, whose rightmost corner is at
 * 7600, and π/2 is a quarter turn.
 */
const carriedOff: Work = l =>
  insertRoom(
    removeRoom(l, 'living', merging.nameOf),
    { cut: cutOut(l, 'living') as RoomCut, x: 12_000, y: 0, angle: Math.PI / 2 },
    merging.nameOf,
  )

const { clay, oak, slate } = finishes
/**
 * Taken by position: the second opening of the ground floor. Another order there would make
 * "another window" a copy of something else.
 */
const [, window] = ground.openings
/**
 * Both corners lie on existing walls, x = 0 on f-a and x = 4300 on b-e, so the wall between them
 * crosses the living room from one side to the other.
 */
const ends = [0, 4300].map((x, i) => ({ id: `end${i}`, x, y: 2100 }))
/**
 * Borrows all but its id and ends from the wall at index 6, so it depends on the order of the
 * ground floor's walls.
 */
const across = { ...ground.walls[6], id: 'across', from: 'end0', to: 'end1' }

/** What the one does, in the living room and to the walls around it. */
const works: Record<string, Work> = {
  'the sofa moved': l => ({ items: having(l.items, 'sofa', ({ pos }) => ({ pos: { ...pos, x: pos.x + 300 } })) }),
  'the stool removed': l => ({ items: without(l.items, 'stool') }),
  'the door hung the other way': l => ({ openings: having(l.openings, 'door', () => ({ openingSide: 1 })) }),
  'the door shifted': l => ({ openings: having(l.openings, 'door', ({ at }) => ({ at: at + 120 })) }),
  'another window': l => ({ openings: [...l.openings, { ...window, id: 'another', wall: 'e-f', at: 2000 }] }),
  'e-f pushed out': built(l => pushWall(l, 'e-f', [0, 400])),
  'a wall drawn across': built(l => ({ ...l, corners: [...l.corners, ...ends], walls: [...l.walls, across] })),
  'b-e made thicker': built(l => ({ ...l, walls: having(l.walls, 'b-e', () => ({ thickness: 180 })) })),
  'a-b made lower': built(l => ({ ...l, walls: having(l.walls, 'a-b', () => ({ height: 1100 })) })),
  'the room carried off and turned': carriedOff,
  'oak on b-e': l => ({ walls: having(l.walls, 'b-e', ({ sides }) => ({ sides: [oak, sides[1]] })) }),
  'slate on the floor': l => ({ rooms: having(l.rooms, 'living', () => ({ floor: slate })) }),
}
/** What the other one does. */
const others: Record<string, Work> = {
  'the sofa was turned': l => ({ items: having(l.items, 'sofa', ({ angle }) => ({ angle: angle + 1 })) }),
  'the stool was carried into the study': l => ({
    items: having(l.items, 'stool', () => ({ pos: { x: 5500, y: 1500, z: 0 } })),
  }),
  'the door was moved': l => ({ openings: having(l.openings, 'door', ({ at }) => ({ at: at + 500 })) }),
  'b-e was pushed into the study': built(l => pushWall(l, 'b-e', [350, 0])),
  'b-e was cut in two': built(l => splitWall(l, 'b-e')),
  'b-e was removed': built(l => removeWalls(l, ['b-e'])),
  'clay was laid on b-e': l => ({ walls: having(l.walls, 'b-e', () => ({ sides: [clay, clay] })) }),
  'the room was carried off and turned': carriedOff,
  'the room was named': l => ({ rooms: having(l.rooms, 'living', () => ({ name: 'Salon' })) }),
}

// ---- What comes of it ----

const base: Doc = { levels: [ground, loft] }
/**
 * Replaces only the lists that the work returns. The ground floor stays at index 0, where the ways
 * below look for it, and the loft is the same object in every home.
 */
const after = (work: Work): Doc => ({ levels: [{ ...ground, ...work(ground) }, loft] })

/** The ways in which the work of the one comes into the home as the other has left it. */
const ways: Record<string, (plan: Doc, doc: Doc) => Doc | undefined> = {
  'kept, with the whole home open': (plan, doc) => withOwnHome(plan, { doc, base }, merging).doc,
  'kept or brought back, with one room open': (plan, doc) => withRoomOf(plan, 'living', { doc, base }, merging)?.doc,
  'proposed and accepted': (plan, doc) => {
    // The same room is cut from the common base and from the one's home, so that the merge can
    // compare what it was with what it became.
    const [begun, changed] = [base, doc].map(({ levels: [level] }) => cutOut(level, 'living') as RoomCut)
    const isDivided = roomsPartedFrom(begun, doc.levels[0], base).length > 0
    const from = begunFrom(begun, changed, doc.levels[0])
    // The target is the level as the other has left it. A merge that gives no level makes the
    // whole way return undefined.
    const level = mergeRoom(plan.levels[0], from, changed, merging.nameOf, { isDivided })
    return level && { levels: [level, loft] }
  },
}

/**
 * Three ways, twelve works and ten situations make 360 trials. The situation with the empty name
 * changes nothing and shows what a work does undisturbed.
 */
export function merged(): string {
  // Keyed by the trial object itself, so the lookup at the end needs these very objects, not equal
  // copies.
  const results = new Map<Trial, string[]>()
  for (const [about, join] of Object.entries(ways))
    for (const [name, work] of Object.entries(works))
      for (const [where, other] of Object.entries({ '': () => ({}), ...others })) {
        const plan = after(other)
        const joined = join(plan, after(work))
        // Compared with the other's home and not with the base, so the other's own changes don't
        // show up unless the join undoes them.
        const said = joined ? differences(plan.levels, joined.levels) : ['can’t be joined']
        results.set({ about, title: '', name, where: where && `while ${where}`, work: [] }, said)
      }
  // The list of outcomes is empty because the callback fetches each result from the map by its
  // trial.
  return alike([...results.keys()], [], trial => results.get(trial) ?? [])
}
