/*
 * Picks a covering for the walls of the target room from the source room. The covering with the
 * greatest total length becomes the default, and the first settled group whose old wall was
 * covered differently supplies an accent. That accent goes only to the sides of the stretch where
 * the group now stands, matched by object identity, so stretches and face must share their side
 * objects.
 */
import type { Settled } from './settle'
import type { Space, Stretch } from './space'
import { dot, sub } from '../plan/geometry'
import { bare } from '../plan/rooms'
import type { Surface } from '../plan/types'

export interface Cover {
  wall: string
  side: 0 | 1
  surface: Surface
}

/**
 * Covers all walls with the other room's usual covering. If the wall behind its main group was special, the wall behind
 * that group is so here, too.
 */
export function coverWalls(zones: readonly Settled[], from: Space, to: Space): Cover[] {
  const usual = usualCover(from)
  const accent = zones
    .flatMap(({ zone, wall }) => {
      const surface = wall && coverBehind(zone, from)
      return surface && keyOf(surface) !== keyOf(usual) ? [{ wall, surface }] : []
    })
    .at(0)
  return to.face.sides
    .filter(({ wall }) => wall.kind === 'wall')
    .map(side => ({
      wall: side.wall.id,
      side: side.index,
      surface: accent?.wall.sides.includes(side) ? accent.surface : usual,
    }))
}

const keyOf = ({ material }: Surface) => material?.dbId ?? ''
const coverOf = ({ sides: [{ wall, index }] }: Stretch) => wall.sides[index]

/** The covering on most of the walls. */
function usualCover({ stretches }: Space): Surface {
  // Lengths add up per material, and sides without one share the key '': 4 m and 3 m of one paint
  // outweigh 5 m of brick.
  const lengths = new Map<string, { surface: Surface; length: number }>()
  for (const stretch of stretches) {
    const surface = coverOf(stretch)
    const length = lengths.get(keyOf(surface))?.length ?? 0
    lengths.set(keyOf(surface), { surface, length: length + stretch.length })
  }
  return [...lengths.values()].sort((a, b) => b.length - a.length).at(0)?.surface ?? bare
}

function coverBehind({ heart, gap = 0 }: Settled['zone'], { stretches }: Space): Surface | undefined {
  const { x, y } = heart.item.pos
  // Compares the heart's distance from the wall's line with the group's gap: for a gap of 500, a
  // wall at 520 wins over one at 3000.
  const away = ({ from, out }: Stretch) => Math.abs(dot(sub([x, y], from), out) - gap)
  const wall = stretches
    .filter(({ isChord }) => !isChord)
    .sort((a, b) => away(a) - away(b))
    .at(0)
  return wall && coverOf(wall)
}
