import { gapTo, type Rect } from './rect'
import { walkway, type Space } from './space'
import { boxOf, distanceToSegment, type P } from '../plan/geometry'
import { isInFace } from '../plan/outline'

/** Side of a cell in mm. */
const CELL = 100
/** The largest distance (mm) from a door to the free cell that stands for it. */
const DOOR_REACH = 160

interface Grid {
  left: number
  top: number
  across: number
  down: number
  taken: Uint8Array
}

/** The free floor as a grid: a cell is free when a person of `walkway` width can stand there. */
export class Paths {
  private readonly grid: Grid

  constructor(
    private readonly space: Space,
    from?: Paths,
  ) {
    this.grid = from ? { ...from.grid, taken: from.grid.taken.slice() } : gridOf(space)
  }

  /** Marks the floor under a piece of furniture as taken. */
  block(rect: Rect) {
    for (const [cell] of this.around(rect, walkway / 2)) this.grid.taken[cell] = 1
  }

  /**
   * The cells that can be reached from the first door, or in a room without one the largest free area. Undefined if not
   * all doors are connected.
   */
  walked(): Uint8Array | undefined {
    const { doors } = this.space
    if (!doors.length) return this.largest()
    const seen = new Uint8Array(this.grid.taken.length)
    const starts = doors.flatMap(door => this.nearest(door) ?? [])
    if (starts.length < doors.length) return undefined
    this.flood(starts[0], seen)
    return starts.every(start => seen[start]) ? seen : undefined
  }

  /** Whether a person can stand next to a piece. */
  isReached(seen: Uint8Array, rect: Rect, reach = 480): boolean {
    for (const [cell] of this.around(rect, reach)) if (seen[cell]) return true
    return false
  }

  /** The cells that are nearer than this, with their distance. */
  private *around(rect: Rect, reach: number): Generator<[cell: number, gap: number]> {
    const { left, top, across, down } = this.grid
    const r = Math.hypot(rect.w, rect.d) + reach
    const first = (from: number) => Math.max(0, Math.ceil(from / CELL))
    const last = (to: number, count: number) => Math.min(count - 1, Math.floor(to / CELL))
    for (let y = first(rect.y - r - top); y <= last(rect.y + r - top, down); y++) {
      for (let x = first(rect.x - r - left); x <= last(rect.x + r - left, across); x++) {
        const gap = gapTo(rect, left + x * CELL, top + y * CELL)
        if (gap < reach) yield [y * across + x, gap]
      }
    }
  }

  private nearest([x, y]: P): number | undefined {
    let best: number | undefined
    let least = DOOR_REACH
    for (const [cell, gap] of this.around({ x, y, c: 1, s: 0, w: 0, d: 0 }, DOOR_REACH))
      if (!this.grid.taken[cell] && gap < least) [best, least] = [cell, gap]
    return best
  }

  private largest(): Uint8Array {
    const { taken } = this.grid
    const all = new Uint8Array(taken.length)
    let best = all
    let most = -1
    for (let start = 0; start < taken.length; start++) {
      if (taken[start] || all[start]) continue
      const seen = new Uint8Array(taken.length)
      const count = this.flood(start, seen)
      seen.forEach((isSeen, cell) => isSeen && (all[cell] = 1))
      if (count > most) [best, most] = [seen, count]
    }
    return best
  }

  /** Marks all cells that are connected to this one, and counts them. */
  private flood(start: number, seen: Uint8Array): number {
    const { across, taken } = this.grid
    const found = [start]
    seen[start] = 1
    for (const cell of found) {
      const x = cell % across
      const sides = [x > 0 ? cell - 1 : -1, x < across - 1 ? cell + 1 : -1, cell - across, cell + across]
      for (const next of sides) {
        if (next < 0 || next >= seen.length || seen[next] || taken[next]) continue
        seen[next] = 1
        found.push(next)
      }
    }
    return found.length
  }
}

function gridOf({ face, edges }: Space): Grid {
  const { left, top, right, bottom } = boxOf(face.outline) ?? { left: 0, top: 0, right: 0, bottom: 0 }
  const across = Math.ceil((right - left) / CELL) + 1
  const down = Math.ceil((bottom - top) / CELL) + 1
  const taken = Uint8Array.from({ length: across * down }, (_, cell) => {
    const p: P = [left + (cell % across) * CELL, top + Math.floor(cell / across) * CELL]
    const isFree = isInFace(p, face) && edges.every(([a, b]) => distanceToSegment(p, a, b) >= walkway / 2 - 1)
    return isFree ? 0 : 1
  })
  return { left, top, across, down, taken }
}
