import { hasCord, headOf, isBuilt, isDrapery, isSeat, isSofa, needsFront, needsWall, traitOf } from './company'
import { gapBetween, overlaps, rectOf, type Rect } from './rect'
import { isInside, Paths, spaceOf, type Space, type Stretch } from './space'
import { shorter, zonesOf, type Member, type Zone } from './zones'
import { add, distanceToSegment, dot, length, rotate, sub, type P } from '../model/geometry'
import { newId } from '../model/ids'
import { emptyLevel } from '../model/level'
import { isInFace, roomFaces } from '../model/outline'
import type { Item, Level, RoomCut, Surface } from '../model/types'

export interface Proposal {
  /** The furniture, by what belongs together. */
  zones: { items: Item[] }[]
  /** What hangs before windows. */
  draperies: Item[]
  walls: { wall: string; side: 0 | 1; surface: Surface }[]
  floor: Surface
  /** Which piece of the source each one is. */
  origins: ReadonlyMap<string, Item>
  /** Pieces of the source that found no place. */
  missing: Item[]
  /** How much of what the source room is worth is there, 0 to 1. */
  share: number
}

/** A piece in its new place. */
interface Placed {
  member: Member
  item: Item
  rect: Rect
  use: Rect
  isFlat: boolean
  stands: boolean
  isMirrored: boolean
}
interface Stage {
  zones: { zone: Zone; pieces: Placed[]; wall?: Stretch }[]
  pieces: Placed[]
  paths: Paths
  score: number
  worth: number
  left: Item[]
}

/** Turns and mirror images of the source room, laid over the target. */
const views = [0, 1, 2, 3].flatMap(quarter => [false, true].map(mirrored => ({ quarter, mirrored })))
type View = (typeof views)[number]

/** What the catalog tells of a piece: its kind, and its style where that says which end is which. */
export interface Known {
  kindOf(item: Item): string
  styleOf?(item: Item): unknown
}

/** Furnishes a room like another one. Undefined: nothing of it fits. */
export function furnishLike(
  level: Level,
  roomId: string,
  source: RoomCut,
  { kindOf, styleOf = item => item.values.style }: Known,
): Proposal | undefined {
  const space = spaceOf(level, roomId),
    from = spaceOf({ ...emptyLevel('', '', 0), ...source, rooms: [source.room] }, source.room.id)
  if (!space || !from) return undefined
  const model = { space: from, kindOf }
  const zones = zonesOf(model, source.items)
  if (!zones.length) return undefined
  const whole = zones.reduce((sum, { worth }) => sum + worth, 0)
  const empty = new Paths(space),
    fixed = builtIn(level, space, kindOf)
  for (const { rect, stands } of fixed) if (stands) empty.block(rect)
  if (!empty.walked()) return undefined
  const stages = views.map(view => {
    let stage: Stage = {
      zones: [],
      pieces: fixed,
      paths: empty,
      score: -strangeness(from, space, view),
      worth: 0,
      left: [],
    }
    for (const zone of zones) stage = settle(zone, stage, space, view)
    return { stage, view }
  })
  const best = stages.reduce((a, b) => (b.stage.score > a.stage.score ? b : a))
  let { stage } = best
  // what was left behind may do on its own: an armchair with its lamp in a corner
  const single = zonesOf(model, stage.left).filter(zone => isOfUse(zone))
  const again = { ...stage, left: [] }
  stage = single.reduce<Stage>((last, zone) => settle(zone, last, space, best.view), again)
  // without its bed or its sofa it isn't that room any more, unless most of the rest is there
  const [{ heart }] = zones,
    hasMain = stage.pieces.some(({ member }) => member.item === heart.item)
  if (stage.worth < whole * (hasMain ? 0.2 : heart.worth > 9 ? 0.6 : 0.4)) return undefined
  const there = new Set(stage.pieces.map(({ member }) => member.item)),
    origins = new Map<string, Item>()
  const own = ({ item, member, isMirrored }: Placed): Item => {
    const id = newId(),
      style = styleOf(item),
      other = style === 'left' ? 'right' : style === 'right' ? 'left' : undefined
    origins.set(id, member.item)
    return { ...item, id, ...(isMirrored && other && { values: { ...item.values, style: other } }) }
  }
  return {
    zones: stage.zones.map(({ pieces }) => ({ items: pieces.map(own) })),
    draperies: drape(
      space,
      from,
      source.items.filter(i => isDrapery(kindOf(i))),
      stage,
    ),
    ...coverings(source, from, space, stage),
    origins,
    missing: zones.flatMap(({ members }) => members.map(m => m.item)).filter(item => !there.has(item)),
    share: stage.worth / whole,
  }
}

/** A single cupboard of a kitchen line, or a chair without its table, is not. */
function isOfUse({ heart, members }: Zone, isFirst = false): boolean {
  const { joins, alone, row } = traitOf(heart.kind)
  return row === 'kitchen'
    ? heart.kind === 'washer' ||
        (members.filter(m => traitOf(m.kind).row === row).length > 1 &&
          members.some(m => /sinkCabinet|cooktop/.test(m.kind)))
    : isFirst || !joins || alone === true
}

/** Stairs, columns and heaters of the room stay, and are in the way. */
function builtIn(level: Level, { face }: Space, kindOf: Known['kindOf']): Placed[] {
  return level.items
    .filter(item => isBuilt(kindOf(item)) && isInFace([item.pos.x, item.pos.y], face))
    .map(item => {
      const rect = rectOf(item),
        member: Member = { item, kind: kindOf(item), worth: 0, x: 0, y: 0, turn: 0 }
      return { member, item, rect, use: rect, isFlat: item.size.z <= 40, stands: item.pos.z < 1000, isMirrored: false }
    })
}

/** The light should come from where it came in the source, and so should people. */
function strangeness(from: Space, to: Space, view: View): number {
  const away = (ours: P[], theirs: P[]) =>
    ours.length && theirs.length
      ? ours.reduce((sum, p) => sum + Math.min(...theirs.map(q => length(sub(p, q)))), 0) / ours.length
      : 0
  const [then, now] = [from, to].map(({ frame, doors, windows }, i) =>
    [doors, windows.map(w => w.at)].map(points =>
      points.map((p): P => {
        const [x, y] = rotate(p, -frame.angle),
          part: P = [(x - frame.left) / frame.width - 0.5, (y - frame.top) / frame.depth - 0.5]
        return i ? part : turned(part, view)
      }),
    ),
  )
  return 2 * (away(now[0], then[0]) + away(now[1], then[1]) + away(then[1], now[1]))
}
const turned = ([x, y]: P, { quarter, mirrored }: View): P => rotate([mirrored ? -x : x, y], (quarter * Math.PI) / 2)

/** Puts a zone where it keeps most of its pieces and stands most like in the source. */
function settle(zone: Zone, stage: Stage, space: Space, view: View): Stage {
  for (
    let shown: Zone | undefined = zone;
    shown && isOfUse(shown, true);
    shown = shown.isRow ? shorter(shown) : undefined
  ) {
    const next = bestPlace(shown, stage, space, view)
    if (next)
      return { ...next, left: [...stage.left, ...leftOf(zone, new Set(next.pieces.map(({ member }) => member.item)))] }
  }
  return { ...stage, left: [...stage.left, ...leftOf(zone, new Set([zone.heart.item]))] }
}

/** What may be tried again by itself: not what lost the thing that it stood on. */
function leftOf({ members }: Zone, done: ReadonlySet<Item>): Item[] {
  const isLeft = (member: Member): boolean =>
    !done.has(member.item) && (!member.isBorne || Boolean(member.on && isLeft(member.on)))
  return members.filter(isLeft).map(({ item }) => item)
}

interface Spot {
  at: P
  angle: number
  mirrored: boolean
  wall?: Stretch
  malus: number
}

function bestPlace(zone: Zone, stage: Stage, space: Space, view: View): Stage | undefined {
  let best: Stage | undefined,
    most = -Infinity,
    checks = 0
  for (const spot of spotsFor(zone, stage, space, view).sort((a, b) => a.malus - b.malus)) {
    // no later spot can be better than this one, even with all pieces
    if (zone.worth - spot.malus <= most) break
    const pieces = lay(zone, spot, stage.pieces, space)
    const misses = pieces && sight(pieces, stage.pieces)
    if (!pieces || misses === undefined) continue
    for (const some of fewer(pieces)) {
      const worth = some.reduce((sum, { member }) => sum + member.worth, 0),
        score = worth - spot.malus - misses - shadeOf(some, space) - intrusion(some, stage.pieces)
      if (score <= most || checks > 200) continue
      const next = { zone, pieces: some, wall: spot.wall },
        paths = walkable(space, stage, next)
      checks++
      if (!paths) continue
      most = score
      best = {
        ...stage,
        zones: [...stage.zones, next],
        pieces: [...stage.pieces, ...some],
        paths,
        score: stage.score + score,
        worth: stage.worth + worth,
      }
      break
    }
  }
  return best
}

/** All pieces; then, where they leave no way through, without one of those that stand around the heart, without two, with none. */
function* fewer(pieces: Placed[]): Generator<Placed[]> {
  yield pieces
  const [heart, ...others] = pieces.filter(p => p.stands && !p.isFlat)
  const without = (gone: Placed[]) => pieces.filter(p => !gone.some(g => g === p || restsOn(p.member, g.member)))
  const loose = others
    .filter(({ member }) => !traitOf(member.kind).row || traitOf(member.kind).row !== traitOf(heart.member.kind).row)
    .sort((a, b) => a.member.worth - b.member.worth)
  for (const one of loose) yield without([one])
  if (loose.length > 2) for (const one of loose.slice(1)) yield without([loose[0], one])
  if (loose.length > 1) yield without(loose)
}
const restsOn = (thing: Member, on: Member): boolean =>
  thing.on === on || (thing.on !== undefined && restsOn(thing.on, on))

/** Better not before the glass, though low things may. */
const shadeOf = (pieces: Placed[], { windows }: Space): number =>
  pieces.reduce(
    (sum, { stands, isFlat, item, rect }) =>
      sum + (stands && !isFlat && windows.some(w => item.size.z > w.low + 50 && overlaps(w.before, rect)) ? 0.5 : 0),
    0,
  )

/** The way from every door to every zone stays free. */
function walkable(space: Space, stage: Stage, next: Stage['zones'][number]): Paths | undefined {
  const blocking = next.pieces.filter(p => p.stands && !p.isFlat)
  if (!blocking.length) return stage.paths
  const paths = new Paths(space, stage.paths)
  for (const { rect } of blocking) paths.block(rect)
  const seen = paths.walked()
  if (!seen) return undefined
  const isUsable = ({ zone, pieces }: Stage['zones'][number]) => {
    const hearts = pieces.filter(
      p =>
        p.stands && !p.isFlat && (p.member.item === zone.heart.item || (isSeat(p.member.kind) && p.member.worth > 3)),
    )
    if (zone.heart.kind === 'bed')
      return hearts.some(({ rect }) => besides(rect).some(side => paths.isReached(seen, side, 260)))
    if (needsFront(zone.heart.kind)) return hearts.some(({ rect }) => paths.isReached(seen, before(rect), 260))
    return !hearts.length || hearts.some(({ rect }) => paths.isReached(seen, rect))
  }
  return [...stage.zones, next].every(isUsable) ? paths : undefined
}

/** Where one stands to use it. */
const before = ({ x, y, c, s, w, d }: Rect): Rect => ({
  x: x - s * (d + 150),
  y: y + c * (d + 150),
  c,
  s,
  w: w * 0.8,
  d: 150,
})
/** Where one gets out of bed. */
const besides = ({ x, y, c, s, w, d }: Rect): Rect[] =>
  [-1, 1].map(side => ({ x: x + c * side * (w + 150), y: y + s * side * (w + 150), c, s, w: 150, d: d * 0.6 }))

function spotsFor(zone: Zone, stage: Stage, space: Space, view: View): Spot[] {
  const { frame } = space,
    { heart } = zone,
    { mirrored } = view,
    spots: Spot[] = []
  const [u, v] = turned([zone.at[0] - 0.5, zone.at[1] - 0.5], view),
    out = rotate(turned(zone.out, view), frame.angle)
  const wanted = rotate([frame.left + (u + 0.5) * frame.width, frame.top + (v + 0.5) * frame.depth], frame.angle)
  const far = Math.hypot(frame.width, frame.depth),
    weight = Math.min(zone.worth, 16)
  const malus = (at: P, look: P) => weight * ((0.5 * length(sub(at, wanted))) / far + 0.06 * (1 - dot(look, out)))
  const seats = stage.pieces.filter(p => isSofa(p.member.kind))

  const [halfWidth, halfDepth] = [heart.item.size.x / 2, heart.item.size.y / 2]
  const wide = Math.abs(Math.cos(heart.turn)) * halfWidth + Math.abs(Math.sin(heart.turn)) * halfDepth
  const isOpen = zone.gap === undefined
  const gap = zone.gap ?? halfDepth + 20
  const reach = extent(zone, wide)
  if (!isOpen || (isSeat(heart.kind) && heart.worth > 3)) {
    for (const wall of space.stretches) {
      if (wall.length < 2 * wide || (wall.isChord && wall.length > 2 * wide + 700)) continue
      const [least, most] = [wide + 8, wall.length - wide - 8]
      const places = new Set([
        (least + most) / 2,
        least,
        most,
        dot(sub(wanted, wall.from), wall.along),
        reach.left + 8,
        wall.length - reach.right - 8,
        reach.right + 8,
        wall.length - reach.left - 8,
      ])
      if (!wall.isChord) for (let x = least; x < most; x += 200) places.add(x)
      for (const seat of seats) places.add(dot(sub([seat.rect.x, seat.rect.y], wall.from), wall.along))
      for (const x of places) {
        if (x < least - 1 || x > most + 1) continue
        const at = add(add(wall.from, wall.along, x), wall.out, gap),
          side = Math.min(x - wide, wall.length - x - wide)
        const sliver = side > 60 && side < 380 && heart.worth > 3 ? 0.6 : 0
        const centred = Math.abs(x - wall.length / 2) < 5 || heart.worth <= 10 ? 0 : 0.5
        for (const m of [mirrored, !mirrored])
          spots.push({
            at,
            angle: Math.atan2(wall.along[1], wall.along[0]),
            mirrored: m,
            wall,
            malus: malus(at, wall.out) + sliver + centred + (isOpen ? 0.8 : 0) + (m === mirrored ? 0 : 0.2),
          })
      }
    }
  }
  if (isOpen) {
    const angle = Math.atan2(out[1], out[0]) - Math.PI / 2,
      step = 250
    for (const turn of [0, Math.PI / 2]) {
      for (let x = step; x < frame.width; x += step) {
        for (let y = step; y < frame.depth; y += step) {
          const at = rotate([frame.left + x, frame.top + y], frame.angle)
          spots.push({ at, angle: angle + turn, mirrored, malus: malus(at, out) + (turn ? 0.5 : 0) })
        }
      }
      spots.push({ at: wanted, angle: angle + turn, mirrored, malus: turn ? 0.5 : 0 })
    }
  }
  return spots
}

/** How far its pieces reach to either side along the wall. */
function extent({ members }: Zone, wide: number) {
  let [left, right] = [wide, wide]
  for (const {
    item: { size },
    x,
    turn,
    on,
    hangs,
    kind,
  } of members) {
    if (on || hangs || kind === 'rug') continue
    const half = (Math.abs(Math.cos(turn)) * size.x + Math.abs(Math.sin(turn)) * size.y) / 2
    left = Math.max(left, half - x)
    right = Math.max(right, half + x)
  }
  return { left, right }
}

/** The zone's pieces at a spot, without those that don't fit there; undefined when its heart doesn't. */
function lay(zone: Zone, { at, angle, mirrored }: Spot, others: Placed[], space: Space): Placed[] | undefined {
  const placed = new Map<Member, Placed>()
  const shift = new Map<Member, P>(),
    moved = new Set<Placed>()
  for (const member of zone.members) {
    const bearer = member.on && placed.get(member.on)
    if (member.on && !bearer) continue
    const isLoose = !member.on && !member.hangs && member !== zone.heart && !zone.isRow
    for (const by of isLoose ? shiftsOf(member) : [(member.on && shift.get(member.on)) ?? still]) {
      const closer = isLoose && by !== still
      const piece = put(member, [member.x + by[0], member.y + by[1]], at, angle, mirrored, space.height)
      const crowds =
        isLoose &&
        !piece.isFlat &&
        [...placed.values()].some(
          o => o.stands && !o.isFlat && (closer || moved.has(o)) && gapBetween(o.rect, piece.rect) < 250,
        )
      // in a shortened row a shelf may have lost its gap between high cupboards
      const isShut =
        zone.isRow &&
        member.hangs === 'wall' &&
        [...placed.values()].some(
          o =>
            !o.isFlat &&
            !o.member.isBorne &&
            o.item.pos.z + o.item.size.z > piece.item.pos.z + 10 &&
            o.item.pos.z < piece.item.pos.z + piece.item.size.z &&
            overlaps(o.rect, piece.rect, 15),
        )
      if (crowds || isShut || !(member.isBorne ? isBorneWell(piece, space) : fits(piece, others, space))) continue
      placed.set(member, piece)
      shift.set(member, by)
      if (closer) moved.add(piece)
      break
    }
    // a board without its screen is not worth the screen somewhere else
    if ((member === zone.heart || member.kind === 'television') && !placed.has(member)) return undefined
    if (
      zone.isRow &&
      !member.on &&
      !member.hangs &&
      member.kind !== 'rug' &&
      !placed.has(member) &&
      traitOf(member.kind).row
    )
      return undefined
  }
  return [...placed.values()]
}

const still: P = [0, 0]
const slides = [0, -200, 200, -400, 400, -600, 600]
  .flatMap(x => [0, -200, 200, -400, -600, -800, -1000].map((y): P => (x || y ? [x, y] : still)))
  .sort((a, b) => length(a) - length(b))

/** Where it is narrow, things stand a little nearer to the heart, and rugs slide under it. */
function shiftsOf({ x, y, kind }: Member): readonly P[] {
  const far = Math.hypot(x, y)
  return kind === 'rug'
    ? slides
    : far
      ? [still, ...[150, 300, 450].map((by): P => [(-x / far) * by, (-y / far) * by])]
      : [still]
}

function put(member: Member, [x, y]: P, at: P, angle: number, mirrored: boolean, ceiling: number): Placed {
  const { item, kind, turn, hangs, isBorne } = member
  const [px, py] = add(at, rotate([mirrored ? -x : x, y], angle))
  const { pos } = item
  // fitted furniture is made for the height of its room
  const size =
    needsWall(kind) && item.size.z > ceiling - 20 && item.size.z * 0.85 < ceiling
      ? { ...item.size, z: ceiling - 20 }
      : item.size
  // lamps hang from this ceiling, as high above the floor as they did where their cord allows
  const high =
    hangs === 'ceiling'
      ? hasCord(kind) && ceiling - pos.z > 200
        ? ceiling - pos.z
        : Math.min(size.z, ceiling)
      : size.z
  const made: Item = {
    ...item,
    pos: { x: px, y: py, z: hangs === 'ceiling' ? ceiling - high : pos.z },
    angle: angle + (mirrored ? -turn : turn),
    size: { ...size, z: high },
  }
  const { front = 0, behind = 0 } = traitOf(kind)
  return {
    member,
    item: made,
    rect: rectOf(made),
    use: rectOf(made, front, behind),
    isFlat: size.z <= 40,
    stands: !hangs && !isBorne,
    isMirrored: mirrored,
  }
}

/** Whatever stands on something goes where that goes; but no screen before a window. */
const isBorneWell = ({ item, rect, member }: Placed, { height, keep }: Space): boolean =>
  item.pos.z + item.size.z <= height &&
  !(
    member.kind === 'television' &&
    keep.some(k => k.low < item.pos.z + item.size.z && k.high > item.pos.z && overlaps(k.rect, rect))
  )

function fits(piece: Placed, others: Placed[], space: Space): boolean {
  const { item, rect, use, isFlat, stands, member } = piece,
    low = item.pos.z,
    high = low + item.size.z
  if (high > space.height + 1) return false
  if (member.hangs === 'ceiling')
    return (
      isInside(space, rect) &&
      low > member.item.pos.z - 100 &&
      !others.some(o => o.item.pos.z + o.item.size.z > low && overlaps(o.rect, rect)) &&
      !space.keep.some(k => k.low === 0 && k.high > low && overlaps(k.rect, rect))
    )
  if (!isInside(space, rect) || (stands && !isFlat && !isInside(space, use))) return false
  if (
    member.hangs === 'wall' &&
    (!isOnWall(piece, space) ||
      space.holes.some(hole => hole.low < high && hole.high > low && overlaps(hole.rect, rect)))
  )
    return false
  const head = headOf(member.kind, item.size.z)
  // a fire has a chimney above it
  const parts = head
    ? [
        { rect, top: low + head.body },
        { rect: rectOf(item, head.depth - item.size.y), top: high },
      ]
    : [{ rect, top: member.kind === 'fireplace' ? space.height : high }]
  if (
    !isFlat &&
    space.keep.some(keep =>
      parts.some(part => keep.low < part.top && keep.high > low && overlaps(keep.rect, part.rect)),
    )
  )
    return false
  return !others.some(other => {
    if (isFlat || other.isFlat) return isFlat && other.isFlat && overlaps(other.rect, rect)
    if (other.item.pos.z < high && other.item.pos.z + other.item.size.z > low && overlaps(other.rect, rect)) return true
    return stands && other.stands && (overlaps(other.use, rect) || overlaps(other.rect, use))
  })
}

function isOnWall({ rect: { x, y, c, s, w, d } }: Placed, { stretches, edges }: Space): boolean {
  const back: P = [x + s * d, y - c * d]
  return stretches.some(({ from, along, out, length: long, isChord }) => {
    // on a round wall both ends touch it
    if (
      isChord &&
      ![-w, w].every(u => edges.some(([a, b]) => distanceToSegment([back[0] + c * u, back[1] + s * u], a, b) < 60))
    )
      return false
    const place = dot(sub(back, from), along),
      away = dot(sub(back, from), out)
    return -s * out[0] + c * out[1] > 0.98 && away > -10 && away < 90 && place > w - 5 && place < long - w + 5
  })
}

/** Nobody watches a screen from behind, and a fire is there to be seen. Undefined: no sofa sees it; else how far from ideal it is. */
function sight(pieces: Placed[], others: Placed[]): number | undefined {
  const all = [...others, ...pieces],
    sofas = all.filter(p => isSofa(p.member.kind))
  let misses = 0
  // one sits before a screen, but also beside a fire
  for (const [kind, turned] of [
    ['television', 0.5],
    ['fireplace', -0.2],
  ] as const) {
    const shown = all.filter(p => p.member.kind === kind)
    if (!shown.length || !sofas.length || !pieces.some(p => shown.includes(p) || sofas.includes(p))) continue
    misses += Math.min(...shown.flatMap(({ rect }) => sofas.map(sofa => missOf(rect, sofa.rect, turned))))
  }
  return misses === Infinity ? undefined : misses
}

function missOf(shown: Rect, sofa: Rect, turned: number): number {
  const way: P = [sofa.x - shown.x, sofa.y - shown.y],
    far = length(way) || 1
  const sees = (-shown.s * way[0] + shown.c * way[1]) / far,
    seen = (sofa.s * way[0] - sofa.c * way[1]) / far
  return sees > 0.64 && seen > turned
    ? 3 * (1 - sees) + 2 * (1 - seen) + Math.max(0, far - 3800) / 800 + Math.max(0, 1800 - far) / 400
    : Infinity
}

/** A rug is for those who it was laid for. */
const intrusion = (pieces: Placed[], others: Placed[]): number => {
  const weigh = (rugs: Placed[], things: Placed[]) =>
    things.reduce(
      (sum, t) =>
        sum +
        (t.stands && !t.isFlat && rugs.some(r => r.isFlat && overlaps(r.rect, t.rect, 250)) ? 0.2 * t.member.worth : 0),
      0,
    )
  return weigh(others, pieces) + weigh(pieces, others)
}

/** Every window gets the source's curtains, as wide as its own size asks and the wall allows. */
function drape(space: Space, from: Space, curtains: Item[], { pieces }: Stage): Item[] {
  const pattern = curtains.find(c => c.size.z > 1500) ?? curtains.at(0)
  if (!pattern || (!from.windows.length && !from.doors.length)) return []
  const hung: Item[] = []
  for (const { at, out, width, low, high } of space.windows) {
    for (const more of [1000, 700, 400, 200]) {
      const size = {
        ...pattern.size,
        x: width + more,
        z: Math.min(space.height - 50, pattern.pos.z < 50 ? high + 200 : high - low + 200),
      }
      const z = pattern.pos.z < 50 ? 0 : Math.min(space.height - 50, high + 100) - size.z
      const [x, y] = add(at, out, size.y / 2 + 30),
        item: Item = {
          ...pattern,
          id: newId(),
          size,
          pos: { x, y, z },
          angle: Math.atan2(out[1], out[0]) - Math.PI / 2,
        },
        rect = rectOf(item)
      const isFree =
        isInside(space, rect) &&
        !pieces.some(
          p => !p.isFlat && p.item.pos.z < z + size.z && p.item.pos.z + p.item.size.z > z && overlaps(p.rect, rect, 0),
        )
      if (
        !isFree ||
        space.keep.some(k => k.low === 0 && overlaps(k.rect, rect)) ||
        hung.some(other => overlaps(rectOf(other), rect))
      )
        continue
      hung.push(item)
      break
    }
  }
  return hung
}

/** The source's usual covering everywhere, and what was special behind a zone behind it again. */
function coverings(source: RoomCut, from: Space, to: Space, stage: Stage): Pick<Proposal, 'walls' | 'floor'> {
  const lengths = new Map<string, { surface: Surface; long: number }>()
  const coverOf = ({ sides }: Stretch) => sides[0].wall.sides[sides[0].index]
  const keyOf = (surface: Surface) => surface.material?.dbId ?? ''
  for (const stretch of from.stretches) {
    const surface = coverOf(stretch),
      known = lengths.get(keyOf(surface))
    lengths.set(keyOf(surface), { surface, long: (known?.long ?? 0) + stretch.length })
  }
  const usual = [...lengths.values()].sort((a, b) => b.long - a.long).at(0)?.surface ?? {
    orientation: 0,
    offset: [0, 0],
  }
  const special = new Map<Stretch, Surface>()
  for (const { zone, wall } of stage.zones) {
    if (!wall || special.size) continue
    const { pos } = zone.heart.item
    const own = from.stretches
      .filter(s => !s.isChord)
      .map(s => ({ s, away: Math.abs(dot(sub([pos.x, pos.y], s.from), s.out) - (zone.gap ?? 0)) }))
      .sort((a, b) => a.away - b.away)
      .at(0)
    if (own && keyOf(coverOf(own.s)) !== keyOf(usual)) special.set(wall, coverOf(own.s))
  }
  const walls = to.face.sides.flatMap(side => {
    const stretch = [...special.keys()].find(s => s.sides.includes(side))
    return side.wall.kind === 'wall'
      ? [{ wall: side.wall.id, side: side.index, surface: (stretch && special.get(stretch)) ?? usual }]
      : []
  })
  return { walls, floor: source.room.floor }
}

/** The level with the proposal in place of all furniture that stood in the room. */
export function withProposal(
  level: Level,
  roomId: string,
  { zones, draperies, walls, floor }: Proposal,
  kindOf: Known['kindOf'],
): Level {
  const face = roomFaces(level).get(roomId),
    covers = new Map(walls.map(({ wall, side, surface }) => [`${wall} ${side}`, surface]))
  const stays = (item: Item) => !face || isBuilt(kindOf(item)) || !isInFace([item.pos.x, item.pos.y], face)
  return {
    ...level,
    items: [...level.items.filter(stays), ...zones.flatMap(z => z.items), ...draperies],
    rooms: level.rooms.map(room => (room.id === roomId ? { ...room, floor } : room)),
    walls: level.walls.map(wall => ({
      ...wall,
      sides: [covers.get(`${wall.id} 0`) ?? wall.sides[0], covers.get(`${wall.id} 1`) ?? wall.sides[1]],
    })),
  }
}
