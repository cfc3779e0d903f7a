import { cornersOf, gapBetween, gapTo, overlaps, rectOf, type Rect } from './rect'
import type { Space } from './space'
import { isBuilt, isDrapery, traitOf } from './traits'
import { wallBehind } from './walls'
import { dot, sub } from '../plan/geometry'
import type { Item } from '../plan/types'

/** A piece of a furnished room, and what it belongs to. */
export interface Companion {
  item: Item
  kind: string
  rect: Rect
  worth: number
  /** The piece on which this one stands. */
  on?: Companion
  hangs?: 'wall' | 'ceiling'
  /** The more important piece that this one belongs to, as a chair to its table. */
  host?: Companion
}

/** Groups the pieces of a furnished room by the most important piece of each group. */
export function companies(
  items: readonly Item[],
  kindOf: (item: Item) => string,
  space: Space,
): Map<Companion, Companion[]> {
  const things = items.flatMap((item): Companion[] => {
    const kind = kindOf(item)
    return isBuilt(kind) || isDrapery(kind) ? [] : [{ item, kind, rect: rectOf(item), worth: traitOf(kind).worth }]
  })
  for (const thing of things) rest(thing, things, space)
  const standing = things.filter(t => !t.on && !t.hangs).sort((a, b) => b.worth - a.worth || area(b) - area(a))
  for (const thing of standing) if (!thing.host) lineUp(thing, standing)
  standing.forEach((thing, i) => (thing.host ??= hostOf(thing, standing.slice(0, i))))
  for (const rug of standing) if (rug.kind === 'rug') rug.host = underWhat(rug, standing)
  for (const thing of things) {
    if (!thing.hangs || thing.on) continue
    thing.host = thing.hangs === 'wall' ? below(thing, standing, things, space) : beneath(thing, standing)
  }
  const groups = new Map<Companion, Companion[]>()
  for (const thing of things) groups.set(rootOf(thing), [...(groups.get(rootOf(thing)) ?? []), thing])
  return groups
}

const area = ({ rect }: Companion) => rect.w * rect.d
const topOf = ({ item: { pos, size } }: Companion) => pos.z + size.z
const isParallel = (a: Companion, b: Companion) => Math.cos(a.item.angle - b.item.angle) > 0.99
const rootOf = (thing: Companion): Companion => {
  const up = thing.on ?? thing.host
  return up ? rootOf(up) : thing
}

/** Finds what a thing rests on: another thing, a wall or the ceiling. */
function rest(thing: Companion, things: readonly Companion[], space: Space) {
  const { pos, size } = thing.item
  if (pos.z < 60) return
  const gap = (bearer: Companion) => Math.abs(topOf(bearer) - pos.z)
  thing.on = things
    .filter(
      other =>
        other !== thing &&
        other.item.pos.z < pos.z &&
        topOf(other) > pos.z - 40 &&
        other.item.size.z > 100 &&
        gapTo(other.rect, pos.x, pos.y) < 1 &&
        area(other) * 4 > size.x * size.y * 0.5,
    )
    .sort((a, b) => gap(a) - gap(b))
    .at(0)
  if (!thing.on) thing.hangs = wallBehind(thing.rect, space, 90) ? 'wall' : 'ceiling'
}

/** Cupboards and shelves side by side are one row; the first of them, the most important, is its heart. */
function lineUp(heart: Companion, standing: readonly Companion[]) {
  const { row } = traitOf(heart.kind)
  if (!row) return
  const line = [heart]
  for (const last of line) {
    const next = standing.filter(
      other =>
        !line.includes(other) &&
        traitOf(other.kind).row === row &&
        isParallel(other, last) &&
        gapBetween(other.rect, last.rect) < 60,
    )
    for (const other of next) other.host = heart
    line.push(...next)
  }
}

/** A host matters more than its companion, so that no two pieces wait for each other. */
function hostOf(thing: Companion, more: readonly Companion[]): Companion | undefined {
  const { joins } = traitOf(thing.kind)
  if (!joins && thing.worth > 1) return undefined
  const [kinds, within] = joins ?? ['', 500]
  // Kinds that are named first are preferred, unless they are much further away.
  const order = kinds.split(' ')
  const isHost = (other: Companion) => (kinds ? order.includes(other.kind) : other.worth > thing.worth)
  return more
    .filter(other => other.kind !== 'rug' && isHost(other))
    .map(other => ({ other, gap: gapBetween(other.rect, thing.rect), rank: order.indexOf(other.kind) }))
    .filter(({ gap }) => gap <= within)
    .sort((a, b) => a.gap + a.rank * 150 - b.gap - b.rank * 150)
    .at(0)?.other
}

/** A rug belongs to the furniture on it, or to the bed or sofa that it lies before. */
function underWhat(rug: Companion, standing: readonly Companion[]): Companion | undefined {
  const shares = new Map<Companion, number>()
  for (const other of standing) {
    const root = rootOf(other)
    if (other.kind === 'rug' || root.kind === 'rug' || gapBetween(other.rect, rug.rect) > 500) continue
    shares.set(root, (shares.get(root) ?? 0) + other.worth * (overlaps(other.rect, rug.rect) ? 1 : 0.2))
  }
  return [...shares].sort((a, b) => b[1] - a[1]).at(0)?.[0]
}

/** A picture belongs to what stands at the wall below it, or else to the picture beside it. */
function below(
  thing: Companion,
  standing: readonly Companion[],
  things: readonly Companion[],
  space: Space,
): Companion | undefined {
  const wall = wallBehind(thing.rect, space, 90)
  if (!wall) return undefined
  const place = ({ rect }: Companion) => dot(sub([rect.x, rect.y], wall.from), wall.along)
  const reach = ({ rect }: Companion) =>
    Math.max(...cornersOf(rect).map(p => Math.abs(dot(sub(p, [rect.x, rect.y]), wall.along))))
  const away = ({ rect }: Companion) => Math.min(...cornersOf(rect).map(p => dot(sub(p, wall.from), wall.out)))
  const beside = (other: Companion) => Math.abs(place(other) - place(thing)) - reach(other)
  const under = standing
    .filter(({ kind }) => kind !== 'rug' && kind !== 'plant')
    .filter(other => away(other) < 400 && away(other) > -100 && beside(other) < 150)
    .sort((a, b) => beside(a) - beside(b))
  const isNeighbour = (other: Companion) =>
    other.hangs === 'wall' && gapBetween(other.rect, thing.rect) < 450 && isParallel(other, thing)
  return under.at(0) ?? things.slice(0, things.indexOf(thing)).find(isNeighbour)
}

/** A lamp belongs to what it lights, tables before all. */
const beneath = ({ rect }: Companion, standing: readonly Companion[]): Companion | undefined =>
  standing
    .filter(({ kind, worth }) => kind !== 'rug' && worth >= 2)
    .map(other => ({
      other,
      gap: gapTo(other.rect, rect.x, rect.y) - (/table|island|bed$/i.test(other.kind) ? 200 : 0),
    }))
    .filter(({ gap }) => gap < 500)
    .sort((a, b) => a.gap - b.gap)
    .at(0)?.other
