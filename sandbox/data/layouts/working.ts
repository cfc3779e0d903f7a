/*
 * Sets up rooms for desk work and reading through builder functions instead of plain objects. A
 * builder already holds the room's type and name; it then takes the size, the interior, a
 * furnishing callback and a last object with the hour and sometimes the shape. The callbacks take
 * just the furnishing, without a variation number, so the seeds are written out by hand. In each
 * of them the desk or fireplace comes before the small things, since the helpers for lamps, books
 * and sprigs need it as their support.
 */
import { bedLamp, fewBooks, sprig } from './bedside'
import { daylight, garden, room, sashes, type Layouts } from './layout'

/**
 * Calling room with a type and a name yields a function, so the offices below share both. The
 * library calls room itself because it has a type and name of its own.
 */
const office = room(18, 'Office')

export const workingRooms = {
  /** Upright: a slim desk that looks out of the window. */
  deskWithView: office(
    { width: 3.8, depth: 4.8, height: 2.75 },
    'scandinavian',
    f => {
      sashes(f, 'back', [1.9], { width: 1.5, height: 1.55, low: 0.9, bars: 0 })
      garden(f)
      // Desk and window are both centred on 1.9, and the desk, at 1.4, is slightly narrower than
      // the 1.5 of the window. The gap of 0.16 keeps it off the wall, more than the 0.03 of the
      // other desks that stand against one.
      const desk = f.against('back', 'desk', 1.9, { gap: 0.16, values: { width: 1400, depth: 650, style: 'slim' } })
      f.on(desk, 'taskLamp', -0.45, -0.08)
      fewBooks(f, desk, 0.45, 0.02, { seed: 2, height: 95 })
      sprig(f, desk, 0.12, -0.12, { seed: 4 })
      f.on(desk, 'laptop', -0.04, 0.06, { turn: 4 })
      f.put('chair', 1.98, 1.25, { turn: 160 })
      f.put('rug', 1.9, 1.75, { values: { width: 2300, depth: 1600 } })
      f.against('right', 'bookcase', 1.1, { values: { width: 1000, seed: 3 } })
      return { eye: [1.75, 4.4, 1.2], at: [1.9, 0, 1.12], lens: 56, sun: 250 }
    },
    { shape: 'tall', hour: 'morning' },
  ),

  /** The desk stands free, a wall of books behind it. */
  booksBehind: office(
    { width: 5.2, depth: 5.6, height: 2.8 },
    'midcenturymodern',
    f => {
      f.cover('back', 'roller #435d6c')
      daylight(f, 'left', 1.9, 2.2)
      garden(f)
      f.against('back', 'wideBookcase', 2.7, { values: { width: 3300, height: 2250, seed: 6 } })
      // The half turn makes the desk face the other way, so its chair belongs at y = 1.12, between
      // the desk and the bookcase. The chair's turn is 6 here, against 160 at the desks that stand
      // along the back wall.
      const desk = f.put('desk', 2.6, 1.9, { turn: 180, values: { width: 1800, depth: 800, style: 'modern' } })
      bedLamp(f, desk, 0.68, { height: 480, width: 330, depth: 330 })
      fewBooks(f, desk, -0.6, 0, { seed: 5, width: 260 })
      f.on(desk, 'mug', 0.3, 0.1)
      f.put('officeChair', 2.65, 1.12, { turn: 6, values: { fabric: 'leather #8d5a3a' } })
      f.put('rug', 2.6, 2.0, { values: { width: 3300, depth: 2300 } })
      f.put('ficus', 0.6, 0.55, { values: { height: 1750, width: 900, depth: 900 } })
      return { eye: [2.1, 5.4, 1.25], at: [2.7, 0, 1.05], lens: 33, sun: 152 }
    },
    { hour: 'evening' },
  ),

  /** A corner for one's own work: bricks, a shelf, a lamp. */
  brickCorner: office(
    { width: 4.2, depth: 4.8, height: 2.85 },
    'industrial',
    f => {
      f.cover('back', 'whiteBricks')
      sashes(f, 'left', [1.35], { width: 1.5, height: 2, low: 0.55, bars: 3, curtain: false })
      garden(f)
      const desk = f.against('back', 'desk', 1.75, { gap: 0.03, values: { width: 1600, style: 'industrial' } })
      bedLamp(f, desk, -0.6)
      fewBooks(f, desk, 0.55, 0, { seed: 6, height: 120, width: 260 })
      f.on(desk, 'laptop', 0.02, 0.04)
      f.put('officeChair', 1.85, 1.2, { turn: 160, values: { fabric: 'leather #8d5a3a' } })
      // The shelf shares the desk's middle of 1.75 and, being 1.4 against 1.6 wide, ends 0.1
      // inside it on both sides.
      f.against('back', 'shelf', 1.75, { z: 1.45, gap: 0.001, values: { width: 1400, seed: 3 } })
      f.put('snakePlant', 0.42, 0.42, { values: { height: 1000, width: 440, depth: 440 } })
      f.put('rug', 2, 1.95, { values: { width: 2400, depth: 1600 } })
      f.against('back', 'bookcase', 3.3, { values: { seed: 7 } })
      return { eye: [2.75, 4.5, 1.2], at: [2.05, 0, 1.12], lens: 38, sun: 155 }
    },
    { shape: 'square', hour: 'morning' },
  ),

  /** Two friends share one long table between the windows. */
  sharedTable: office(
    { width: 5, depth: 5.2, height: 2.7 },
    'contemporary',
    f => {
      f.cover('left', 'grasscloth #d6c8ae')
      daylight(f, 'back', 3.1, 2.5)
      garden(f)
      // Along a side wall the position counts in depth, so this desk reaches from y = 0.95 to
      // 2.95. Things on it must stay within 1.0 of its middle; the lamp at 0.8 is the furthest
      // out.
      const desk = f.against('left', 'desk', 1.95, { gap: 0.03, values: { width: 2000, depth: 700, style: 'modern' } })
      f.against('left', 'shelf', 1.95, { z: 1.42, gap: 0.001, values: { width: 1800, seed: 5 } })
      bedLamp(f, desk, 0.8)
      fewBooks(f, desk, -0.75, -0.1, { seed: 3, height: 95 })
      f.on(desk, 'computer', 0, -0.02)
      f.on(desk, 'mug', 0.45, 0.1)
      f.put('officeChair', 1.3, 1.9, { turn: 104 })
      // Turned by 90, the rug's width of 2800 runs along the room's depth, from y = 0.7 to 3.5,
      // beside the desk.
      f.put('rug', 2.5, 2.1, { turn: 90, values: { width: 2800, depth: 2000 } })
      f.put('loungeChair', 3.65, 1.1, { turn: 34 })
      f.put('ottoman', 3.25, 1.8, { turn: 34 })
      f.put('olive', 0.6, 0.5, { values: { height: 1750, width: 850, depth: 850, seed: 6 } })
      // The view is aimed at x = 1.45 and y = 0.8, towards the desk on the left wall, where the
      // other rooms here aim at the back wall.
      return { eye: [4.35, 4.95, 1.25], at: [1.45, 0.8, 0.98], lens: 28, sun: 235 }
    },
    { hour: 'noon' },
  ),

  /** Books from wall to wall, a chair and a lamp. */
  library: room(14, 'Library')(
    { width: 5, depth: 5.4, height: 2.9 },
    'traditional',
    f => {
      f.cover('back', 'roller #6c8164').cover('left', 'roller #6c8164').cover('right', 'roller #6c8164')
      sashes(f, 'left', [1.9], { width: 1.3, height: 2.1 })
      garden(f)
      // The cases cover 0.02 to 1.72 and 3.28 to 4.98, mirrored about the room's middle of 2.5.
      // The fireplace takes 1.79 to 3.21 between them, which leaves 0.07 on either side, so
      // widening any of the three soon makes them overlap.
      for (const [x, seed] of [
        [0.87, 2],
        [4.13, 7],
      ])
        f.against('back', 'wideBookcase', x, {
          gap: 0,
          values: { width: 1700, height: 2500, shelves: 6, wood: f.interior.wood, seed },
        })
      const fire = f.against('back', 'fireplace', 2.5, { gap: 0, values: { width: 1420 } })
      f.on(fire, 'candles', -0.42, 0)
      sprig(f, fire, 0.42, 0, { height: 300, width: 170, depth: 170 })
      f.against('back', 'picture', 2.5, { z: 1.42, gap: 0.002, values: { width: 780, height: 1000 } })
      f.put('rug', 2.5, 2.3, { values: { width: 3200, depth: 2200 } })
      // The armchairs mirror each other: both are 1.25 from the middle, with opposite turns of 62.
      // Moving one alone breaks the symmetry around the fire.
      f.put('armchair', 1.25, 1.65, { turn: -62, values: { fabric: f.interior.fabric } })
      f.put('armchair', 3.75, 1.65, { turn: 62, values: { fabric: f.interior.fabric } })
      const table = f.put('sideTable', 4.35, 2.15, { values: { width: 420, depth: 420 } })
      f.on(table, 'cup')
      f.put('floorLamp', 0.62, 0.95, { values: { style: 'classic' } })
      return { eye: [2.5, 5.2, 1.25], at: [2.5, 0, 1.15], lens: 34, sun: 150 }
    },
    { hour: 'morning' },
  ),
} satisfies Layouts
