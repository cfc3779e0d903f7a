import { z } from 'zod'

import { summaryOf } from './planSummary'
import type { Plan } from '../../../app/services/api/types'
import { insertRoom } from '../../../engine/plan/cut'
import { newLevel } from '../../../engine/plan/level'
import type { Doc, RoomCut } from '../../../engine/plan/types'
import { readPlan } from '../../../engine/plan/versions'
import { checked, Name, refuse } from '../answers'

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
const Ref = z.looseObject({ dbId: z.string() })
const Values = z.record(z.string(), z.union([Measure, z.boolean(), z.string(), Ref]))
const Surface = z.looseObject({ material: Ref.optional(), orientation: Measure, offset: Point })

const Room = z.looseObject({
  id: z.string(),
  name: Name,
  type: z.number(),
  inside: Point,
  floor: Surface,
  ceiling: Surface,
  cameras: z.array(Viewpoint).optional(),
})
const Contents = {
  corners: z.array(z.looseObject({ id: z.string(), x: Measure, y: Measure })),
  walls: z.array(
    z.looseObject({
      id: z.string(),
      from: z.string(),
      to: z.string(),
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
      id: z.string(),
      product: Ref,
      wall: z.string(),
      at: Measure,
      width: Size,
      height: Size,
      altitude: Measure,
      values: Values,
    }),
  ),
  items: z.array(
    z.looseObject({ id: z.string(), product: Ref, pos: Vec, angle: Measure, size: Sizes, values: Values }),
  ),
}
const Level = z.looseObject({
  id: z.string(),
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
const most = { rooms: 500, walls: 5000, openings: 5000, items: 20_000 }
type Part = keyof typeof most
const isModest = (levels: readonly Partial<Record<Part, unknown[]>>[]) =>
  (Object.keys(most) as Part[]).every(
    part => levels.reduce((sum, level) => sum + (level[part]?.length ?? 0), 0) <= most[part],
  )
const tooMuch = 'The plan holds too much'
const Levels = z.looseObject({ levels: z.array(Level).refine(isModest, tooMuch) })
const Cut = z.looseObject({ room: Room, ...Contents }).refine(cut => isModest([cut]), tooMuch)

/**
 * Whether a picture is stored inside the plan. Pictures at other addresses are refused: their servers would learn who
 * opens the plan.
 */
export function isInside(picture: string): boolean {
  return picture.startsWith('data:image/')
}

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
  return sumUp(() => plan)
}

/** Checks a room that is to become part of a plan. */
export function checkRoom(cut: unknown): void {
  checked(Cut, cut)
  sumUp(() => ({ levels: [insertRoom(newLevel('', 0), { cut: cut as RoomCut, x: 0, y: 0, angle: 0 }, () => '')] }))
}

function sumUp(plan: () => Doc): Plan {
  try {
    return summaryOf(plan())
  } catch (error) {
    console.warn('A plan was refused:', error)
    return refuse(400, { message: 'The plan can’t be opened again as it is' })
  }
}
