/*
 * Measures the free space around a piece of furniture or beside an opening, as lines to draw on
 * the plan. For a piece, walls and other items are broken into edges, and a ray from the middle of
 * each of its sides looks for the nearest one. For an opening, the distances run along the face of
 * its wall. Other kinds of things get no measures.
 */
import { add, directionAt, distance, dot, normal, pointAt, rotate, sub, type P } from './geometry'
import { isSolid, outlineOf } from './outline'
import { footprint } from './place'
import type { Level, Measure, Thing } from './types'

/** The distances from a piece to the things around it, or from an opening to the ends of its wall. */
export function surroundings(level: Level, thing: Thing): Measure[] {
  if (thing.type === 'opening') return besideOpening(level, thing.id)
  const item = thing.type === 'item' ? level.items.find(i => i.id === thing.id) : undefined
  if (!item) return []
  const edges = [
    ...[...outlineOf(level).walls.values()].flatMap(({ sides }) =>
      isSolid(sides[0].wall) ? sides.flatMap(side => pairs(side.line, false)) : [],
    ),
    ...level.items
      .filter(i => i !== item && i.size.z > 40 && i.pos.z < item.pos.z + item.size.z)
      .flatMap(i => pairs(footprint(i), true)),
  ]
  // Even quarters start half the width from the middle, odd ones half the depth, turned with the
  // piece. Only what the middle of a side faces is found.
  return [0, 1, 2, 3].flatMap(quarter => {
    const way = rotate([1, 0], item.angle + (quarter * Math.PI) / 2)
    const from = add([item.pos.x, item.pos.y], way, (quarter % 2 ? item.size.y : item.size.x) / 2)
    // With no edge in the way this is Infinity, which the upper limit below drops. An edge that
    // touches gives a gap near 0 and hides those behind it, so that side gets no measure.
    const gap = Math.min(...edges.map(edge => hit(from, way, edge)))
    return gap > touching && gap < 20_000
      ? [
          {
            type: 'measure' as const,
            from: [...from] as [number, number],
            to: [...add(from, way, gap)] as [number, number],
          },
        ]
      : []
  })
}

/** What is this near touches, or stands a hair inside the other (mm). */
const touching = 5

function besideOpening(level: Level, id: string): Measure[] {
  const opening = level.openings.find(o => o.id === id)
  const own = opening && outlineOf(level).walls.get(opening.wall)
  if (!own) return []
  const { axis, sides } = own
  const side = sides[0].face ? sides[0] : sides[1]
  const out = normal(directionAt(side.axis, 0.5))
  const aside = side.wall.thickness / 2
  // Both jambs are moved from the middle line to the face of the wall, where the ends of
  // `side.line` are too.
  const jambs = [opening.at - opening.width / 2, opening.at + opening.width / 2].map(at =>
    add(pointAt(axis, at / axis.length), out, aside),
  )
  const ends = [side.line[0], side.line[side.line.length - 1]]
  return jambs.flatMap((jamb, i) => {
    // The end must lie on the other side of the jamb than the opening. With jambs at 1000 and 1900
    // on a wall from 0 to 4000, the end at 0 is nearer to 1900, but the opening is in between, so
    // 4000 is taken.
    const end = ends
      .toSorted((a, b) => distance(a, jamb) - distance(b, jamb))
      .find(e => dot(sub(e, jamb), sub(jambs[1 - i], jamb)) < 0)
    return end && distance(end, jamb) > touching
      ? [{ type: 'measure' as const, from: [...jamb] as [number, number], to: [...end] as [number, number] }]
      : []
  })
}

/**
 * A closed line also gets the edge from its last point to its first; an open one has one edge
 * fewer than points.
 */
const pairs = (line: readonly P[], isClosed: boolean): [P, P][] =>
  line.slice(isClosed ? 0 : 1).map((p, i) => [isClosed ? line[(i + 1) % line.length] : line[i], p])

/** The distance along a ray to an edge; Infinity if the ray misses it. */
function hit(from: P, way: P, [a, b]: [P, P]): number {
  const edge = sub(b, a)
  const k = way[0] * edge[1] - way[1] * edge[0]
  if (Math.abs(k) < 1e-6) return Infinity
  const f = sub(a, from)
  // As `way` has length 1, this is in mm, while `place` is a share of the edge. From 0, 0 along x,
  // an edge from 500, -100 to 500, 300 gives 500 and 0.25.
  const along = (f[0] * edge[1] - f[1] * edge[0]) / k
  const place = (f[0] * way[1] - f[1] * way[0]) / k
  return place >= 0 && place <= 1 && along > -touching ? along : Infinity
}
