import { Paths } from './Paths'
import { builtIn, type Placed } from './Placed'
import { coverWalls, type Cover } from './coverWalls'
import { hangCurtains } from './curtains'
import { fillUp } from './fillUp'
import { isOfUse, settle, type Stage } from './settle'
import { spaceOf } from './space'
import { isDrapery, isForeign } from './traits'
import { strangeness, views, wishFor, type RoomSight } from './view'
import { worthOf, zonesOf, type Zone } from './zones'
import type { FurnishedRoom } from '../../app/services/planner/records'
import { newId } from '../plan/ids'
import { emptyLevel } from '../plan/level'
import { isInFace } from '../plan/outline'
import type { Item, Level, RoomCut, Surface } from '../plan/types'

/** A room as it would be with the furniture, curtains and coverings of another one. */
export interface Proposal {
  /** The furniture in groups that belong together. */
  zones: Item[][]
  curtains: Item[]
  walls: Cover[]
  floor: Surface
  /** The piece of the other room from which each one was copied. */
  origins: ReadonlyMap<string, Item>
}

/** What the catalog knows of a product: its kind, and its style where that tells left from right. */
export interface Catalog {
  kindOf(item: Item): string
  styleOf(item: Item): unknown
}

export interface Wanted {
  use?: FurnishedRoom
  /** How many ways to furnish it like that room have been shown already: another one comes, where there is one. */
  shown?: number
}

/** Furnishes a room like another one. Undefined: nothing of it fits. */
export function furnishLike(
  level: Level,
  room: string,
  source: RoomCut,
  catalog: Catalog,
  { use = 'all', shown = 0 }: Wanted = {},
): Proposal | undefined {
  const { kindOf } = catalog
  const space = spaceOf(level, room)
  const from = spaceOf({ ...emptyLevel('', '', 0), ...source, rooms: [source.room] }, source.room.id)
  if (!space || !from) return undefined
  const zones = meantFor(use, zonesOf(source.items, kindOf, from))
  const pieces = level.items
    .filter(({ pos }) => isInFace([pos.x, pos.y], space.face))
    .flatMap(item => builtIn(item, kindOf(item)))
  const paths = new Paths(space)
  for (const { rect, stands } of pieces) if (stands) paths.block(rect)
  if (!zones.length || !paths.walked()) return undefined

  const stages = views.map(view => {
    const empty: Stage = { zones: [], pieces, paths, score: -strangeness(from, space, view), worth: 0, left: [] }
    const stage = zones.reduce((last, zone) => settle(zone, wishFor(zone, view, space), last, space), empty)
    return { view, stage }
  })
  const ways = different(stages)
  const { view, stage: first } = ways[shown % ways.length]
  // Pieces that were left out of their groups may make sense by themselves, as an armchair with its lamp in a corner.
  const complete = zonesOf(first.left, kindOf, from)
    .filter(zone => isOfUse(zone))
    .reduce((last, zone) => settle(zone, wishFor(zone, view, space), last, space), first)
  const stage = fillUp(complete, zones, kindOf, from, space)

  const [{ heart }] = zones
  const hasHeart = stage.pieces.some(({ member }) => member.item === heart.item)
  const whole = worthOf(zones)
  // Without its bed or its sofa a room is no longer like the other one, unless most of the rest is there.
  if (stage.worth < whole * (hasHeart ? 0.2 : heart.worth > 9 ? 0.6 : 0.4)) return undefined
  const made = stage.zones.map(zone => zone.pieces.map(piece => ({ item: own(piece, catalog), piece })))
  return {
    zones: made.map(zone => zone.map(({ item }) => item)),
    curtains: hangCurtains(
      source.items.filter(item => isDrapery(kindOf(item))),
      stage.pieces,
      space,
    ),
    walls: coverWalls(stage.zones, from, space),
    floor: source.room.floor,
    origins: new Map(made.flat().map(({ item, piece }) => [item.id, piece.member.item])),
  }
}

interface Way {
  view: RoomSight
  stage: Stage
}

/** The best way to furnish, then those that keep nearly as much and have the main piece in another place. */
function different(ways: readonly Way[]): Way[] {
  const [best, ...others] = ways.toSorted((a, b) => b.stage.score - a.stage.score)
  const heartOf = ({ stage }: Way) => stage.zones.at(0)?.pieces[0].rect
  const isAlike = (a: Way, b: Way) => {
    const [one, two] = [heartOf(a), heartOf(b)]
    return !one || !two || (Math.hypot(one.x - two.x, one.y - two.y) < 700 && one.c * two.c + one.s * two.s > 0.8)
  }
  return others.reduce(
    (found, way) =>
      way.stage.worth > 0.8 * best.stage.worth && !found.some(other => isAlike(other, way)) ? [...found, way] : found,
    [best],
  )
}

/** Leaves out what belongs to other rooms, unless the picture shows little else. */
function meantFor(use: FurnishedRoom, zones: Zone[]): Zone[] {
  const own = zones.filter(({ heart }) => !isForeign(heart.kind, use))
  return worthOf(own) * 2 < worthOf(zones) ? zones : own
}

/** A mirrored corner sofa has its long end on the other side. */
function own({ item, isMirrored }: Placed, { styleOf }: Catalog): Item {
  const style = styleOf(item)
  const other = style === 'left' ? 'right' : style === 'right' ? 'left' : undefined
  return { ...item, id: newId(), ...(isMirrored && other && { values: { ...item.values, style: other } }) }
}
