import { companies, type Companion } from './company'
import type { Rect } from './rect'
import type { Space, Stretch } from './space'
import { isSeat, needsWall, traitOf } from './traits'
import { wallBehind, wallBeside } from './walls'
import { dot, rotate, sub, type P } from '../plan/geometry'
import type { Item } from '../plan/types'

/**
 * One piece of a group. Its position is measured from the middle of the group's main piece: x along the wall, y away
 * from it.
 */
export interface Member {
  item: Item
  kind: string
  worth: number
  x: number
  y: number
  turn: number
  /** The piece on which this one stands or over which it hangs. It moves along with that. */
  on?: Member
  hangs?: 'wall' | 'ceiling'
  isBorne?: boolean
}

/**
 * A group of things that belong together (a zone). Its main piece comes first, and things come before those that stand
 * on them.
 */
export interface Zone {
  heart: Member
  members: Member[]
  worth: number
  /** The distance from the middle of the main piece to the wall behind it; absent if it stands free. */
  gap?: number
  /** The group's place in its own room, as parts of the width and depth, and its direction. */
  at: P
  out: P
  isRow: boolean
}

/** Divides a furnished room into its groups, the most important first. */
export const zonesOf = (items: readonly Item[], kindOf: (item: Item) => string, space: Space): Zone[] =>
  [...companies(items, kindOf, space)]
    .map(([heart, company]) => zoneOf(heart, company, space))
    .sort((a, b) => b.heart.worth - a.heart.worth || b.worth - a.worth)

function zoneOf(heart: Companion, company: readonly Companion[], space: Space): Zone {
  const { rect, item, kind } = heart
  const { frame } = space
  const wall = wallOf(heart, space)
  const angle = wall ? Math.atan2(wall.along[1], wall.along[0]) : item.angle
  const made = new Map<Companion, Member>()
  const place = (thing: Companion): Member => {
    const known = made.get(thing)
    if (known) return known
    const up = thing.on ?? (thing.hangs && thing.host)
    // The thing below is placed before the thing that stands on it.
    const on = up && place(up)
    const [x, y] = rotate(sub([thing.rect.x, thing.rect.y], [rect.x, rect.y]), -angle)
    const member: Member = {
      item: thing.item,
      kind: thing.kind,
      worth: thing.on ? Math.min(thing.worth, /television|cooktop/.test(thing.kind) ? 5 : 0.4) : thing.worth,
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
  for (const thing of company.toSorted((a, b) => b.worth - a.worth)) place(thing)
  const members = [...made.values()]
  const [u, v] = rotate([rect.x, rect.y], -frame.angle)
  return {
    heart: first,
    members,
    worth: worthOf(members),
    gap: wall ? gapOf(rect, wall) : needsWall(kind) ? rect.d + 10 : undefined,
    at: [(u - frame.left) / frame.width, (v - frame.top) / frame.depth],
    out: rotate(wall ? wall.out : [-Math.sin(item.angle), Math.cos(item.angle)], -frame.angle),
    isRow: members.filter(member => isInRow(member, kind)).length > 1,
  }
}

/** The distance from the middle of a piece to a wall. Leaves of a plant that were in the wall come out of it. */
function gapOf({ x, y, c, s, w, d }: Rect, { from, out }: Stretch): number {
  const reach = Math.abs(c * out[0] + s * out[1]) * w + Math.abs(c * out[1] - s * out[0]) * d
  const gap = dot(sub([x, y], from), out)
  return gap < reach - 5 ? reach : gap
}

function wallOf({ rect, kind, hangs }: Companion, space: Space) {
  if (hangs === 'ceiling') return undefined
  const mayLean = isSeat(kind) || traitOf(kind).worth < 6
  return wallBehind(rect, space, 320) ?? (mayLean ? wallBeside(rect, space) : undefined)
}

export const worthOf = (parts: readonly { worth: number }[]) => parts.reduce((sum, { worth }) => sum + worth, 0)

/** Cupboards beside a cupboard, not what lies on them. */
const isInRow = ({ on, hangs, kind }: Member, heart: string): boolean => {
  const { row } = traitOf(heart)
  return row !== undefined && !on && !hangs && traitOf(kind).row === row
}

/** Whether a piece moves along with the other one. */
export const rests = (thing: Member, on: Member): boolean =>
  thing.on === on || (thing.on !== undefined && rests(thing.on, on))

/** A row without its least needed piece; the others close up. */
export function shorter(zone: Zone): Zone | undefined {
  const { heart, members } = zone
  const row = members
    .filter(member => isInRow(member, heart.kind) && Math.abs(member.y - heart.y) < 400)
    .sort((a, b) => a.x - b.x)
  if (row.length < 2) return undefined
  // How much a row needs a cupboard: of two alike one can go, and the one with the sink or the cooktop stays.
  const need = (member: Member) =>
    member.worth / row.filter(({ kind }) => kind === member.kind).length +
    worthOf(members.filter(other => rests(other, member)))
  const [gone] = row.filter(member => member !== heart).sort((a, b) => need(a) - need(b))
  const isAfter = row.indexOf(gone) > row.indexOf(heart)
  const step = isAfter ? -gone.item.size.x : gone.item.size.x
  const closeUp = new Map<Member, Member>()
  for (const member of members) {
    if (member === gone || rests(member, gone)) continue
    const isBeyond = isAfter ? member.x > gone.x : member.x < gone.x
    const moves = isBeyond && (row.includes(member) || row.some(other => rests(member, other)))
    closeUp.set(member, {
      ...member,
      x: member.x + (moves ? step : 0),
      on: member.on && closeUp.get(member.on),
    })
  }
  const left = [...closeUp.values()]
  return { ...zone, heart: left[0], members: left, worth: worthOf(left) }
}
