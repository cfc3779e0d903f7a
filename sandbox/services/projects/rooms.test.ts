import { expect, it } from 'vitest'

import { withProposal } from './rooms'
import { asideFromWalls } from '../../../engine/plan/aside'
import { cutOut, isOnRoom } from '../../../engine/plan/cut'
import { edit, pushWall, removeWalls } from '../../../engine/plan/edit'
import { begunFrom } from '../../../engine/plan/merge'
import { outlineOf, roomFaces } from '../../../engine/plan/outline'
import type { Item, Level, RoomCut } from '../../../engine/plan/types'
import { seedPlan } from '../../data/plans'

/** The same numbers in each run. */
function dice(seed: number) {
  const next = () => (seed = (seed * 48271) % 2147483647) / 2147483647
  return { next, pick: <T>(list: readonly T[]) => list[Math.floor(next() * list.length)] }
}
type Dice = ReturnType<typeof dice>
type Change = (level: Level, room: string, dice: Dice) => Level

const inRoom = (level: Level, room: string) => cutOut(level, room)?.items ?? []
const wallOf = (level: Level, room: string, { pick }: Dice) => {
  const inner = (cutOut(level, room)?.walls ?? []).filter(({ id }) =>
    outlineOf(level)
      .walls.get(id)
      ?.sides.every(side => side.face),
  )
  return pick(inner)?.id ?? ''
}
const pushed: Change = (level, room, dice) => {
  const by = [700, -700, 300, -300].map(mm => [mm, mm] as const)
  const next = edit(level, l => pushWall(l, wallOf(l, room, dice), dice.pick(by)))
  return asideFromWalls(level, next, () => false)
}
const furniture: Record<string, Change> = {
  nothing: level => level,
  adds: (level, room, { pick, next }) => {
    const [x, y] = level.rooms.find(({ id }) => id === room)?.inside ?? [0, 0]
    const item = { ...pick(level.items), id: `new ${next()}`, pos: { x: x + next() * 50, y: y + next() * 50, z: 0 } }
    return { ...level, items: [...level.items, item] }
  },
  removes: (level, room, { pick }) => {
    const gone = pick(inRoom(level, room))
    return { ...level, items: level.items.filter(item => item !== gone) }
  },
  turns: (level, room, { pick }) => {
    const turned = pick(inRoom(level, room))
    return { ...level, items: level.items.map(item => (item === turned ? { ...item, angle: item.angle + 1 } : item)) }
  },
}
const walls: Record<string, Change> = {
  pushes: pushed,
  opens: (level, room, dice) => edit(level, l => removeWalls(l, [wallOf(l, room, dice)])),
}

/** What an author does to the walls. */
const builds = ['pushes', 'divides']
/** Draws a wall through the middle of a room. */
const divides: Change = (level, room) => {
  const [, y] = level.rooms.find(({ id }) => id === room)?.inside ?? [0, 0]
  const ends = (cutOut(level, room)?.corners ?? []).map(corner => corner.x)
  const corners = [Math.min(...ends), Math.max(...ends)].map((end, i) => ({ id: `end ${i}`, x: end, y }))
  const wall = { ...level.walls[0], id: 'new', from: 'end 0', to: 'end 1', bulge: 0 }
  return edit(level, l => ({ ...l, corners: [...l.corners, ...corners], walls: [...l.walls, wall] }))
}

const byId = (items: Item[]) => new Map(items.map(item => [item.id, item]))
const areasOf = (level: Level) =>
  new Map([...roomFaces(level)].map(([id, { area }]) => [id, Math.round(area / 1e5)] as const))

it.each(['flat', 'family', 'house'])(
  'an accepted room loses and doubles nothing in a %s that has changed since',
  name => {
    const doc = seedPlan(name)
    const counts = { accepted: 0, refused: 0 }
    for (const owner of Object.keys({ ...furniture, ...walls }))
      for (const author of [...Object.keys(furniture), ...builds])
        for (let round = 0; round < 4; round++) {
          const rolled = dice(1 + round * 7919)
          const base = rolled.pick(doc.levels)
          const room = rolled.pick(base.rooms).id
          const change: Record<string, Change> = { ...furniture, ...walls, divides }
          const drawn = change[author](base, room, rolled)
          const proposed = cutOut(drawn, room) as RoomCut
          const begun = begunFrom(cutOut(base, room) as RoomCut, proposed, drawn)
          const level = change[owner](base, room, rolled)
          const present = cutOut(level, room)
          // A room that is gone gets a new place by hand.
          if (!present) continue
          const told = `${name} ${begun.room.name} ${round}: owner ${owner}, author ${author}`
          const plan = { levels: doc.levels.map(l => (l === base ? level : l)) }
          let merged: Level
          try {
            merged = withProposal(plan, level.id, proposed, begun).levels[doc.levels.indexOf(base)]
          } catch {
            expect([owner in walls, builds.includes(author)], told).toEqual([true, true])
            counts.refused++
            continue
          }
          counts.accepted++

          const [areas, now, items] = [areasOf(level), areasOf(merged), byId(merged.items)]
          expect(items.size, told).toBe(merged.items.length)
          expect(
            [...areas.keys()].filter(id => !now.has(id)),
            told,
          ).toEqual([])
          if (!builds.includes(author)) expect(now, told).toEqual(areas)
          const [known, shown] = [byId(begun.items), byId(proposed.items)]
          const unknown = level.items.filter(({ id }) => !known.has(id) && !shown.has(id))
          expect(
            unknown.filter(({ id }) => !items.has(id)),
            told,
          ).toEqual([])
          const news = proposed.items.filter(({ id, angle }) => known.get(id)?.angle !== angle)
          expect(
            news.filter(({ id, angle }) => items.get(id)?.angle !== angle),
            told,
          ).toEqual([])
          const gone = begun.items.filter(({ id, pos }) => !shown.has(id) && isOnRoom(present, [pos.x, pos.y]))
          expect(
            gone.filter(({ id }) => items.has(id)),
            told,
          ).toEqual([])
          const doors = new Set(merged.openings.map(({ id }) => id))
          if (!builds.includes(author))
            expect(
              level.openings.filter(({ id }) => !doors.has(id)),
              told,
            ).toEqual([])
        }
    expect(counts.accepted).toBeGreaterThan(60)
    expect(counts.refused).toBeGreaterThan(2)
  },
)
