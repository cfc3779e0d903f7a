import { z } from 'zod'

import { idsIn, summaryOf } from './planSummary'
import type { Plan } from '../../../app/services/api/types'
import { cutOut, insertRoom } from '../../../engine/plan/cut'
import { newLevel } from '../../../engine/plan/level'
import type { Doc, RoomCut } from '../../../engine/plan/types'
import { readPlan } from '../../../engine/plan/versions'
import { checked, longestJSON, Name, refuse } from '../answers'

/**
 * What a plan must have so that it can be opened again. Other contents are kept unchecked, since later versions of the
 * planner know more than this. A measure that the planner could not work out arrives as null and is read as 0.
 */
const Measure = z.number().min(-1e9).max(1e9).nullable()
const Size = z.number().min(0).max(1e7)
const Point = z.tuple([Measure, Measure])
const Vec = z.looseObject({ x: Measure, y: Measure, z: Measure })
const Sizes = z.looseObject({ x: Size, y: Size, z: Size })
const Viewpoint = z.looseObject({ eye: Vec, sight: Vec })
/** The lists of projects name all products and rooms, so their ids have a limit, too. */
const Id = z.string().max(200)
const Ref = z.looseObject({ dbId: Id })
const Values = z.record(z.string(), z.union([Measure, z.boolean(), z.string(), Ref]))
const Surface = z.looseObject({ material: Ref.optional(), orientation: Measure, offset: Point })

const Room = z.looseObject({
  id: Id,
  name: Name,
  type: z.number(),
  inside: Point,
  floor: Surface,
  ceiling: Surface,
  cameras: z.array(Viewpoint).optional(),
  proposal: Id.optional(),
})
const Contents = {
  corners: z.array(z.looseObject({ id: Id, x: Measure, y: Measure })),
  walls: z.array(
    z.looseObject({
      id: Id,
      from: Id,
      to: Id,
      bulge: Measure,
      thickness: Size,
      height: z.union([Size, z.literal('ceiling')]),
      kind: z.enum(['wall', 'separator', 'exterior']),
      slope: z.looseObject({ height: Measure, depth: Measure }).optional(),
      sides: z.tuple([Surface, Surface]),
    }),
  ),
  openings: z.array(
    z.looseObject({
      id: Id,
      product: Ref,
      wall: Id,
      at: Measure,
      width: Size,
      height: Size,
      altitude: Measure,
      values: Values,
    }),
  ),
  items: z.array(z.looseObject({ id: Id, product: Ref, pos: Vec, angle: Measure, size: Sizes, values: Values })),
}
const Level = z.looseObject({
  id: Id,
  name: Name,
  levelNumber: z.number(),
  height: Size,
  ...Contents,
  rooms: z.array(Room),
  floorPlan: z
    .looseObject({
      url: z.string().refine(isInside, 'A picture below the plan has to lie in the plan itself'),
      opacity: Measure,
      mmPerPixel: Measure,
      x: Measure,
      y: Measure,
      width: Measure,
      height: Measure,
    })
    .optional(),
  plan2d: z.looseObject({ showMeasures: z.array(z.looseObject({})) }),
  light: z.looseObject({ azimuth: Measure, polarAngle: Measure }),
})
/** The most that a plan may hold, because all other requests wait while it is summed up. */
const most = { rooms: 500, corners: 10_000, walls: 5000, openings: 5000, items: 20_000 }
const mostLevels = 100
/** Each room and item is compared with each wall, to tell where it stands. */
const mostComparisons = 5_000_000
/** Different ones. To tell who may see a user's own product, all homes of its maker are looked through. */
const mostProducts = 10_000
/** In characters. The lists of projects hold the summaries of all. */
const longestSummary = 1_000_000
/** In characters. Rooms that are drawn apart from a plan are kept among the records; a full one takes 10,000. */
const longestRoom = 200_000
/** In characters, of a wall, opening or thing that comes from others: it may be copied many times. Usual ones take 400. */
const longestPart = 5000
const isLight = ({ walls = [], openings = [], items = [] }: Parts) =>
  [walls, openings, items].every(parts => parts.every(part => JSON.stringify(part).length <= longestPart))
/** Putting a room into a plan compares each of its walls with all others. */
export const mostWallsOfRoom = 150
/** In millimetres, as the planner draws them. A thicker wall would reach into the rooms next door. */
const thickestWall = 2000
type Part = keyof typeof most
type Parts = Partial<Record<Part, unknown[]>>
const isModest = (levels: readonly Parts[], share = 1) =>
  levels.length <= mostLevels * share &&
  (Object.keys(most) as Part[]).every(
    part => levels.reduce((sum, level) => sum + (level[part]?.length ?? 0), 0) <= most[part] * share,
  ) &&
  levels.reduce(
    (sum, { walls = [], rooms = [], items = [] }) => sum + walls.length * (rooms.length + items.length),
    0,
  ) <= mostComparisons
const tooMuch = 'The plan holds too much'
const Levels = z.looseObject({ levels: z.array(Level).refine(isModest, tooMuch) })
const Cut = z
  .looseObject({ room: Room, ...Contents, height: Size.optional() })
  .refine(cut => isModest([cut]) && cut.walls.length <= mostWallsOfRoom && fitsOthers(cut), tooMuch)
  .refine(({ items }) => new Set(items.map(({ id }) => id)).size === items.length, 'A thing is there twice')
  .refine(({ walls }) => walls.every(({ thickness }) => thickness <= thickestWall), 'A wall is too thick')

/**
 * Whether a picture is stored inside the plan. Pictures at other addresses are refused: their servers would learn who
 * opens the plan. So are drawings, which can ask for hours of work.
 */
export function isInside(picture: string): boolean {
  return /^data:image\/(jpeg|png|webp);/.test(picture)
}

/**
 * Whether a room may become part of somebody else's plan: they couldn't save any more if it filled the plan. The app asks
 * for hundreds of products in one address, so their ids are short and plain.
 */
export function fitsOthers(cut: Parts): boolean {
  const text = JSON.stringify(cut)
  return text.length <= longestRoom && isLight(cut) && [...idsIn(text)].every(id => /^[\w-]{1,40}$/.test(id))
}

/** Whether somebody else can go on with a copy of the plan: what they add must still fit in. */
export const leavesRoom = ({ levels }: Doc): boolean =>
  JSON.stringify(levels).length <= longestJSON / 2 && isModest(levels, 1 / 2) && levels.every(isLight)

/** Reads a plan from a request and brings it up to date. */
export function sentPlan(sent: unknown): Doc {
  try {
    return readPlan(sent)
  } catch (error) {
    return refuse(400, { message: error instanceof Error ? error.message : 'This is no plan' })
  }
}

/** Checks a plan and sums it up. Call it before anything is written: it refuses plans that can't be opened again. */
export function checkPlan(plan: Doc): Plan {
  checked(Levels, plan)
  if (idsIn(JSON.stringify(plan)).size > mostProducts) refuse(400, { message: tooMuch })
  const summary = sumUp(() => plan)
  return JSON.stringify(summary).length <= longestSummary ? summary : refuse(400, { message: tooMuch })
}

/**
 * Checks a room that is to become part of a plan. It may hold nothing but its own: what lies next door would change
 * another room when the owner accepts it, and they see only this one before.
 */
export function checkRoom(sent: unknown): void {
  checked(Cut, sent)
  const cut = sent as RoomCut
  sumUp(() => {
    const { room, ...contents } = cut
    const own = cutOut({ ...newLevel('', 0), ...contents, rooms: [room] }, room.id)
    if (!own || (['walls', 'openings', 'items'] as const).some(part => own[part].length < cut[part].length))
      throw new Error('The room reaches into others')
    return { levels: [insertRoom(newLevel('', 0), { cut, x: 0, y: 0, angle: 0 }, () => '')] }
  })
}

function sumUp(plan: () => Doc): Plan {
  try {
    return summaryOf(plan())
  } catch (error) {
    console.warn('A plan was refused:', error)
    return refuse(400, { message: 'The plan can’t be opened again as it is' })
  }
}
