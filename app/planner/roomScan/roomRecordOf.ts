import type { RoomRecord } from '@/services/planner/roomRecord'
import { uuid } from '@/services/uuid'

type Point = [x: number, y: number]

/** What the scanner writes about a room. Lengths are metres; x runs right and y down as seen from above. */
export interface Scan {
  /** Walls by the line along their middle. Their ends nearly meet. */
  walls: { from: Point; to: Point; height: number }[]
  /** `at`: from the start of the wall to the opening's middle. */
  openings: { product: string; wall: number; at: number; width: number; height: number; altitude: number }[]
  objects: { product: string; at: [x: number, y: number, z: number]; angle: number; size: [number, number, number] }[]
}

const WALL = 150
/** Ends of walls that are nearer to each other than this meet in one corner. */
const GAP = 300
const bare = { orientation: 0, offset: [0, 0] } as const

const mm = (metres: number) => Math.round(metres * 1000)

/** The room as a plan has it: its walls share their corners. */
export function roomRecordOf(scan: Scan): RoomRecord {
  const corners: RoomRecord['corners'] = []
  const cornerAt = ([x, y]: Point) => {
    const place = { id: uuid(), x: mm(x), y: mm(y) }
    const known = corners.find(corner => Math.hypot(corner.x - place.x, corner.y - place.y) < GAP)
    if (!known) corners.push(place)
    return known ?? place
  }
  const sides = scan.walls.map(({ from, to, height }) => ({
    id: uuid(),
    from: cornerAt(from),
    to: cornerAt(to),
    height,
  }))
  const walls = sides.filter(({ from, to }) => from !== to)
  const product = (dbId: string) => ({ dbId, type: 'productFurniture' }) as const
  return {
    room: { id: uuid(), inside: pointWithin(walls) },
    corners,
    walls: walls.map(({ id, from, to, height }) => ({
      id,
      from: from.id,
      to: to.id,
      bulge: 0,
      thickness: WALL,
      height: mm(height),
      kind: 'wall',
      sides: [
        { ...bare, offset: [0, 0] },
        { ...bare, offset: [0, 0] },
      ],
    })),
    openings: scan.openings
      .filter(({ wall }) => walls.includes(sides[wall]))
      .map(({ product: dbId, wall, at, width, height, altitude }) => ({
        id: uuid(),
        product: product(dbId),
        wall: sides[wall].id,
        at: mm(at),
        width: mm(width),
        height: mm(height),
        altitude: mm(altitude),
        wallSide: 1,
        openingSide: 1,
        values: {},
      })),
    items: scan.objects.map(({ product: dbId, at: [x, y, z], angle, size: [width, depth, height] }) => ({
      id: uuid(),
      product: product(dbId),
      pos: { x: mm(x), y: mm(y), z: mm(z) },
      angle,
      size: { x: mm(width), y: mm(depth), z: mm(height) },
      values: {},
    })),
  }
}

interface Side {
  from: { x: number; y: number }
  to: { x: number; y: number }
}

/** Number of steps along each side in which a point of the room is looked for. */
const STEPS = 20

/** The point that is farthest from all walls: the middle of an L-shaped room may lie outside of it. */
function pointWithin(walls: Side[]): Point {
  const [xs, ys] = [walls.map(({ from }) => from.x), walls.map(({ from }) => from.y)]
  const along = (values: number[], step: number) =>
    Math.min(...values) + ((step + 0.5) / STEPS) * (Math.max(...values) - Math.min(...values))
  const steps = Array.from({ length: STEPS }, (_, step) => step)
  const places = steps.flatMap(i => steps.map((j): Point => [along(xs, i), along(ys, j)]))
  const roomAround = (place: Point) => Math.min(...walls.map(wall => distance(place, wall)))
  const [first, ...others] = places.filter(place => isWithin(place, walls))
  if (!first) throw new Error('The walls of the scan enclose nothing')
  return others.reduce((best, place) => (roomAround(place) > roomAround(best) ? place : best), first)
}

const isWithin = ([x, y]: Point, walls: Side[]) =>
  walls.filter(({ from: a, to: b }) => a.y > y !== b.y > y && x < ((b.x - a.x) * (y - a.y)) / (b.y - a.y) + a.x)
    .length %
    2 ===
  1

function distance([x, y]: Point, { from, to }: Side): number {
  const [width, height] = [to.x - from.x, to.y - from.y]
  const place = ((x - from.x) * width + (y - from.y) * height) / (width ** 2 + height ** 2)
  const nearest = Math.min(Math.max(place, 0), 1)
  return Math.hypot(from.x + nearest * width - x, from.y + nearest * height - y)
}
