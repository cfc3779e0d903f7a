import { isBuilt, isDrapery, isSeat, needsWall, traitOf } from './company'
import { cornersOf, gapBetween, gapTo, overlaps, rectOf, type Rect } from './rect'
import type { Space } from './space'
import { dot, rotate, sub, type P } from '../model/geometry'
import type { Item } from '../model/types'

/** One thing of a zone, placed from the middle of its heart: x along the wall, y away from it. */
export interface Member {
  item: Item
  kind: string
  worth: number
  x: number
  y: number
  turn: number
  /** It stands on this one or hangs over it, and goes where that goes. */
  on?: Member
  hangs?: 'wall' | 'ceiling'
  isBorne?: boolean
}

/** Things that belong together. The heart comes first, and whatever bears something before what it bears. */
export interface Zone {
  heart: Member
  members: Member[]
  worth: number
  /** From the middle of its heart to the wall behind it; absent when it stands in the open. */
  gap?: number
  /** Where in the source room, as parts of its width and depth, and where it looks. */
  at: P
  out: P
  isRow: boolean
}

export interface Source {
  space: Space
  kindOf(item: Item): string
}

const front = (angle: number): P => [-Math.sin(angle), Math.cos(angle)]

interface Thing {
  item: Item
  kind: string
  rect: Rect
  worth: number
  on?: Thing
  hangs?: 'wall' | 'ceiling'
  host?: Thing
}

export function zonesOf({ space, kindOf }: Source, items: readonly Item[]): Zone[] {
  const things = items.flatMap((item): Thing[] => {
    const kind = kindOf(item)
    return isBuilt(kind) || isDrapery(kind) ? [] : [{ item, kind, rect: rectOf(item), worth: traitOf(kind).worth }]
  })
  for (const thing of things) rest(thing, things, space)
  const standing = things.filter(t => !t.on && !t.hangs).sort((a, b) => b.worth - a.worth || area(b) - area(a))
  for (const thing of standing) if (!thing.host) lineUp(thing, standing)
  standing.forEach((thing, i) => (thing.host ??= hostOf(thing, standing, i)))
  for (const rug of standing) if (rug.kind === 'rug') rug.host = underWhat(rug, standing)
  for (const thing of things)
    if (thing.hangs && !thing.on)
      thing.host = thing.hangs === 'wall' ? below(thing, standing, things, space) : beneath(thing, standing)
  const groups = new Map<Thing, Thing[]>()
  for (const thing of things) {
    const root = rootOf(thing)
    groups.set(root, [...(groups.get(root) ?? []), thing])
  }
  return [...groups]
    .map(([heart, group]) => zoneOf(heart, group, space))
    .sort((a, b) => b.heart.worth - a.heart.worth || b.worth - a.worth)
}

const area = ({ rect }: Thing) => rect.w * rect.d
const rootOf = (thing: Thing): Thing => {
  const up = thing.on ?? thing.host
  return up ? rootOf(up) : thing
}

/** Where a thing rests: on another, on a wall or under the ceiling. */
function rest(thing: Thing, things: Thing[], space: Space) {
  const {
    item: { pos, size },
    rect,
  } = thing
  if (pos.z < 60) return
  const bearers = things.filter(
    ({ item: o, rect: r }) =>
      o !== thing.item &&
      o.pos.z < pos.z &&
      o.pos.z + o.size.z > pos.z - 40 &&
      o.size.z > 100 &&
      gapTo(r, pos.x, pos.y) < 1 &&
      o.size.x * o.size.y > size.x * size.y * 0.5,
  )
  // the highest of them bears it
  thing.on = bearers
    .sort((a, b) => Math.abs(a.item.pos.z + a.item.size.z - pos.z) - Math.abs(b.item.pos.z + b.item.size.z - pos.z))
    .at(0)
  if (!thing.on) thing.hangs = wallBehind(rect, space, 90) ? 'wall' : 'ceiling'
}

/** Cupboards and shelves side by side are one row; the first of them, the most important, is its heart. */
function lineUp(heart: Thing, standing: Thing[]) {
  const { row } = traitOf(heart.kind)
  const line = [heart]
  for (const last of line) {
    const next = standing.filter(
      o =>
        row &&
        !line.includes(o) &&
        traitOf(o.kind).row === row &&
        Math.cos(o.item.angle - last.item.angle) > 0.99 &&
        gapBetween(o.rect, last.rect) < 60,
    )
    for (const other of next) other.host = heart
    line.push(...next)
  }
}

/** The company that a piece keeps: always something that matters more, so that no two wait for each other. */
function hostOf(thing: Thing, standing: Thing[], rank: number): Thing | undefined {
  const { joins } = traitOf(thing.kind)
  const more = standing.slice(0, rank).filter(o => o.kind !== 'rug')
  const [kinds, within] = joins ?? (thing.worth <= 1 ? ['', 500] : [undefined, 0])
  if (kinds === undefined) return undefined
  // the kinds named first come first, when they are not much further away
  const order = kinds.split(' ')
  const near = more
    .filter(o => (kinds === '' ? o.worth > thing.worth : order.includes(o.kind)))
    .map(o => ({ o, gap: gapBetween(o.rect, thing.rect) }))
  return near
    .filter(({ gap }) => gap <= within)
    .sort((a, b) => a.gap + order.indexOf(a.o.kind) * 150 - b.gap - order.indexOf(b.o.kind) * 150)
    .at(0)?.o
}

/** A rug belongs to what stands on it, or to the bed or sofa that it lies before. */
function underWhat(rug: Thing, standing: Thing[]): Thing | undefined {
  const score = new Map<Thing, number>()
  for (const other of standing) {
    if (other === rug || other.kind === 'rug' || gapBetween(other.rect, rug.rect) > 500) continue
    const root = rootOf(other)
    if (root.kind !== 'rug')
      score.set(root, (score.get(root) ?? 0) + other.worth * (overlaps(other.rect, rug.rect) ? 1 : 0.2))
  }
  return [...score].sort((a, b) => b[1] - a[1]).at(0)?.[0]
}

/** What stands at the wall under a picture; else the picture beside it. */
function below(thing: Thing, standing: Thing[], things: Thing[], space: Space): Thing | undefined {
  const wall = wallBehind(thing.rect, space, 90)
  if (!wall) return undefined
  const place = (t: Thing) => dot(sub([t.rect.x, t.rect.y], wall.from), wall.along)
  const reach = (t: Thing) =>
    Math.max(...cornersOf(t.rect).map(p => Math.abs(dot(sub(p, [t.rect.x, t.rect.y]), wall.along))))
  const away = (t: Thing) => Math.min(...cornersOf(t.rect).map(p => dot(sub(p, wall.from), wall.out)))
  const under = standing.filter(
    t =>
      t.kind !== 'rug' &&
      t.kind !== 'plant' &&
      away(t) < 400 &&
      away(t) > -100 &&
      Math.abs(place(t) - place(thing)) < reach(t) + 150,
  )
  const best = under
    .sort((a, b) => Math.abs(place(a) - place(thing)) - reach(a) - (Math.abs(place(b) - place(thing)) - reach(b)))
    .at(0)
  if (best) return best
  return things
    .slice(0, things.indexOf(thing))
    .find(
      t =>
        t.hangs === 'wall' && gapBetween(t.rect, thing.rect) < 450 && Math.cos(t.item.angle - thing.item.angle) > 0.99,
    )
}

function beneath(lamp: Thing, standing: Thing[]): Thing | undefined {
  const near = standing
    .filter(t => t.kind !== 'rug' && t.worth >= 2)
    .map(t => ({ t, gap: gapTo(t.rect, lamp.rect.x, lamp.rect.y) - (/table|island|bed$/i.test(t.kind) ? 200 : 0) }))
  return near
    .filter(({ gap }) => gap < 500)
    .sort((a, b) => a.gap - b.gap)
    .at(0)?.t
}

/** The wall that its back touches, or is not further from than this. */
function wallBehind({ x, y, c, s, d }: Rect, { stretches }: Space, within: number) {
  const look: P = [-s, c]
  const back: P = [x - look[0] * d, y - look[1] * d]
  return stretches
    .map(stretch => ({
      ...stretch,
      away: dot(sub(back, stretch.from), stretch.out),
      place: dot(sub(back, stretch.from), stretch.along),
    }))
    .filter(
      ({ out, away, place, length }) =>
        dot(out, look) > 0.98 && away > -60 && away < within && place > -10 && place < length + 10,
    )
    .sort((a, b) => a.away - b.away)
    .at(0)
}

/** Round things and things set at a slant have no back: the nearest wall is theirs. */
function wallBeside({ x, y, w, d }: Rect, { stretches }: Space) {
  return stretches
    .map(stretch => ({
      ...stretch,
      away: dot(sub([x, y], stretch.from), stretch.out) - Math.min(w, d),
      place: dot(sub([x, y], stretch.from), stretch.along),
    }))
    .filter(({ away, place, length }) => away > -100 && away < 450 && place > 0 && place < length)
    .sort((a, b) => a.away - b.away)
    .at(0)
}

function zoneOf(heart: Thing, group: Thing[], { frame, ...space }: Space): Zone {
  const { rect, item, kind } = heart
  const all = { frame, ...space }
  const wall =
    heart.hangs === 'ceiling'
      ? undefined
      : (wallBehind(rect, all, 320) ?? (isSeat(kind) || traitOf(kind).worth < 6 ? wallBeside(rect, all) : undefined))
  const angle = wall ? Math.atan2(wall.along[1], wall.along[0]) : item.angle
  const made = new Map<Thing, Member>()
  const place = (thing: Thing): Member => {
    const known = made.get(thing)
    if (known) return known
    const up = thing.on ?? (thing.hangs === 'wall' || thing.hangs === 'ceiling' ? thing.host : undefined)
    const on = up && place(up)
    const [x, y] = rotate(sub([thing.rect.x, thing.rect.y], [rect.x, rect.y]), -angle)
    const member: Member = {
      item: thing.item,
      kind: thing.kind,
      worth: thing.on
        ? Math.min(thing.worth, thing.kind === 'television' || thing.kind === 'cooktop' ? 5 : 0.4)
        : thing.worth,
      x,
      y,
      turn: thing.item.angle - angle,
      on,
      hangs: thing.hangs,
      isBorne: Boolean(thing.on),
    }
    made.set(thing, member)
    return member
  }
  const first = place(heart)
  for (const thing of [...group].sort((a, b) => b.worth - a.worth)) place(thing)
  const members = [...made.values()]
  const [u, v] = rotate([rect.x, rect.y], -frame.angle)
  return {
    heart: first,
    members,
    worth: members.reduce((sum, m) => sum + m.worth, 0),
    gap: wall ? dot(sub([rect.x, rect.y], wall.from), wall.out) : needsWall(kind) ? rect.d + 10 : undefined,
    at: [(u - frame.left) / frame.width, (v - frame.top) / frame.depth],
    out: rotate(wall ? wall.out : front(item.angle), -frame.angle),
    isRow:
      Boolean(traitOf(kind).row) &&
      members.filter(m => !m.on && !m.hangs && traitOf(m.kind).row === traitOf(kind).row).length > 1,
  }
}

/** A row without its least needed piece; the others close up. */
export function shorter(zone: Zone): Zone | undefined {
  const own = (m: Member) =>
    !m.on && !m.hangs && Math.abs(m.y - zone.heart.y) < 400 && traitOf(m.kind).row === traitOf(zone.heart.kind).row
  const row = zone.members.filter(own).sort((a, b) => a.x - b.x)
  if (row.length < 2) return undefined
  const count = (m: Member) => row.filter(o => o.kind === m.kind).length
  const bears = (m: Member) => zone.members.reduce((sum, o) => sum + (rests(o, m) ? o.worth : 0), 0)
  const [gone] = row
    .filter(m => m !== zone.heart)
    .sort((a, b) => a.worth / count(a) + bears(a) - b.worth / count(b) - bears(b))
  const width = gone.item.size.x,
    after = row.indexOf(gone) > row.indexOf(zone.heart)
  const members = new Map<Member, Member>()
  for (const member of zone.members) {
    if (member === gone || rests(member, gone)) continue
    const moves = (after ? member.x > gone.x : member.x < gone.x) && (own(member) || row.some(o => rests(member, o)))
    members.set(member, {
      ...member,
      x: member.x + (moves ? (after ? -width : width) : 0),
      on: member.on && members.get(member.on),
    })
  }
  const left = [...members.values()]
  return { ...zone, heart: left[0], members: left, worth: left.reduce((sum, m) => sum + m.worth, 0) }
}

const rests = (thing: Member, on: Member): boolean => thing.on === on || (thing.on !== undefined && rests(thing.on, on))
