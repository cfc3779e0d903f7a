/*
 * Describes storage and utility rooms as data: a fixed size, an interior style, and a furnish
 * function that fills the room when called. Each furnish dresses surfaces and windows first, then
 * places furniture, and ends by returning the view: where the eye stands, what it looks at, the
 * lens and the sun. Positions and sizes of the room are in room units, while width, depth and
 * height inside values are thousandths of them. Pieces handed back by against, put or row serve as
 * supports for f.on, so a support has to be placed before the things on it. The number n varies
 * seeds and is passed to some windows.
 */
import { hung, row, seats } from './fitted'
import { daylight, garden, type Layouts } from './layout'

/** Cellars, attics, garages and pantries: rooms below, beside and above the living rooms. */
export const storeRooms = {
  /** Bottles on both sides, a place to taste them at the end. */
  wineCellar: {
    type: 20,
    name: 'Wine cellar',
    size: { width: 3.8, depth: 5.8, height: 2.55 },
    interiors: 'ethnic',
    hour: 'evening',
    furnish(f, n) {
      for (const side of ['back', 'left', 'right'] as const) f.cover(side, 'whiteBricks')
      f.cover('floor', 'terracottaTiles')
      daylight(f, 'front', 1.9, 1.6, { low: 0.8, height: 1.4, curtain: false })
      // Racks are centred on y, so with a width of 1350 they cover 0.075 to 1.425 and 1.475 to
      // 2.825, leaving 0.05 between neighbours. A wider rack needs new y values too.
      for (const side of ['left', 'right'] as const)
        for (const y of [0.75, 2.15])
          f.against(side, 'wineRack', y, { gap: 0.02, values: { width: 1350, height: 1850, wood: 'oak' } })
      // z is the underside of a piece: 2.55 - 0.18 puts it at 2.37, and a height of 180 brings the
      // top exactly to the ceiling. The 0.18 and the 180 must change together, and 3800 must
      // follow the room's width.
      for (const y of [0.5, 1.55, 2.65, 3.7])
        f.put('beam', 1.9, y, { z: f.size.height - 0.18, values: { width: 3800, depth: 160, height: 180 } })
      const board = f.against('back', 'sideboard', 1.9, { values: { width: 1700 } })
      f.on(board, 'tableLamp', 0.62, 0)
      // The remainder keeps the seed between 1 and 9 for whole n from zero up: n = 0 gives 1, n =
      // 8 gives 9, and n = 9 starts again at 1.
      f.on(board, 'vase', -0.6, 0, { values: { seed: 1 + (n % 9) } })
      f.on(board, 'bowl', -0.1, 0.03)
      f.against('back', 'picture', 1.9, { z: 1.15, gap: 0.002, values: { width: 1000, height: 750 } })
      const table = f.put('diningTable', 1.9, 2.1, { values: { style: 'round', width: 900, depth: 900 } })
      seats(f, table, [
        [-0.66, 0.05, -94],
        [0.66, -0.05, 86],
      ])
      f.on(table, 'roundTray', 0, 0, { turn: 30 })
      // The lamp repeats the table's 1.9 and 2.1 by hand, so moving the table means moving these
      // numbers as well.
      hung(f, 1.9, 2.1, 1.6, 0.42, { style: 'industrial' })
      return { eye: [1.9, 5.6, 1.32], at: [1.9, 0, 1.06], lens: 32, sun: 90 }
    },
  },

  /** Bicycles, a workbench, everything in its place. */
  garage: {
    type: 9,
    name: 'Garage',
    size: { width: 5.4, depth: 5.8, height: 2.75 },
    interiors: 'modern',
    hour: 'morning',
    furnish(f, n) {
      f.cover('back', 'roller #aebea6').cover('floor', 'concrete #a9a49a')
      daylight(f, 'left', 1.9, 1.8, { low: 1.0, height: 1.25, n, curtain: false })
      garden(f)
      f.against('back', 'workbench', 1.5)
      f.against('back', 'bicycle', 3.95, { gap: 0.06 })
      // the bicycle's handlebar is wider than the board below is deep
      f.against('back', 'shelf', 3.95, {
        gap: 0,
        z: 1.34,
        values: { width: 1900, depth: 350, height: 32, filled: false },
      })
      // The wheels rest on the board because 1.372 is its z of 1.34 plus its height of 32
      // thousandths. If either changes and this doesn't, the bicycle floats or sinks into the
      // wood.
      f.against('back', 'racingBicycle', 3.95, { z: 1.372, gap: 0.01 })
      f.against('right', 'bookcase', 1.4, {
        values: { style: 'industrial', width: 1500, height: 1900, shelves: 4, seed: 1 + (n % 9) },
      })
      f.put('snakePlant', 0.4, 0.5, { values: { height: 950 } })
      f.put('barStool', 1.75, 1.15, { turn: 160, values: { style: 'industrial', height: 650 } })
      hung(f, 1.5, 0.75, 1.95, 0.4, { style: 'industrial' })
      return { eye: [2.3, 5.6, 1.34], at: [2.8, 0, 1.08], lens: 31.5, sun: 165 }
    },
  },

  /** Under the roof: books along the low walls, a bench below the gable's window. */
  attic: {
    type: 1,
    name: 'Attic',
    size: { width: 5.2, depth: 5.8, height: 3.1 },
    interiors: 'bohochic',
    hour: 'morning',
    furnish(f, n) {
      daylight(f, 'back', 2.6, 1.5, { low: 0.75, height: 1.55, n, curtain: false })
      garden(f)
      for (const side of ['left', 'right'] as const) {
        // Two panels of 2900 centred on 1.45 and 4.35 cover 0 to 2.9 and 2.9 to 5.8, the whole
        // depth without a seam. Each starts at 1.1 and takes its height from the room, here (3.1 -
        // 1.1) * 1000 = 2000, so it ends at the ceiling.
        for (const y of [1.45, 4.35])
          f.against(side, 'slope', y, {
            gap: 0,
            z: 1.1,
            values: { width: 2900, depth: 1750, height: (f.size.height - 1.1) * 1000 },
          })
        // At 900 high the case stays below the slope, which begins at 1.1. The length of the
        // side's name, 4 or 5, gives the two walls different seeds: for n = 0 left gets 5 and
        // right gets 6.
        f.against(side, 'bookcase', 1.5, {
          values: { width: 2400, height: 900, shelves: 2, seed: 1 + ((n + side.length) % 9) },
        })
      }
      f.against('back', 'windowSeat', 2.6, { gap: 0, values: { width: 1900, seed: 1 + (n % 9) } })
      for (const y of [1.1, 2.9]) f.put('beam', 2.6, y, { z: 2.5, values: { width: 3000, depth: 130, height: 170 } })
      f.put('rug', 2.6, 2.1, { values: { width: 2500, depth: 1900 } })
      f.put('rattanChair', 1.7, 2.0, { turn: -62 })
      f.on(f.put('pouf', 2.75, 1.75), 'openBook', 0, 0, { turn: 20 })
      const small = f.put('sideTable', 3.7, 0.95)
      f.on(small, 'tableLamp', 0, 0)
      f.put('readingChair', 3.6, 2.15, { turn: 66 })
      return { eye: [2.85, 5.6, 1.3], at: [2.6, 0, 1.2], lens: 32, sun: 262 }
    },
  },

  /** Jars and pots on three walls. */
  pantry: {
    type: 19,
    name: 'Pantry',
    size: { width: 2.2, depth: 3.0, height: 2.6 },
    interiors: 'modernfarmhouse',
    shape: 'tall',
    furnish(f, n) {
      f.cover('back', f.interior.feature).cover('floor', 'chessTiles')
      daylight(f, 'front', 1.1, 1.2, { low: 0.5, height: 1.8, curtain: false })
      // Two cabinets of 0.85 starting at 0.25 end at 1.95, which leaves the same 0.25 free at the
      // other end of the 2.2 wide wall. Just the first one is kept as a support.
      const [low] = row(f, 'back', 0.25, [
        ['baseCabinet', 0.85],
        ['baseCabinet', 0.85],
      ])
      for (const z of [1.3, 1.68, 2.06]) {
        // The middle board alone asks to be filled; the others get their jars below. The test
        // compares with a number from the list above, so changing 1.68 there without changing it
        // here would leave no board filled.
        const filled = z === 1.68,
          shelf = f.against('back', 'kitchenShelf', 1.1, {
            gap: 0.001,
            z,
            values: { width: 2150, height: 360, filled, seed: 1 + (n % 9) },
          })
        // Three groups of jars stand 0.7 apart, lifted 0.035 above the board's z. Their seeds come
        // from position rather than n: at z = 1.3 they are 6, 8 and 9, at z = 2.06 they are 8, 9
        // and 11.
        if (!filled)
          for (const along of [-0.7, 0, 0.7])
            f.on(shelf, 'jars', along, 0, {
              top: z + 0.035,
              values: { width: 600, seed: 5 + Math.round(along * 2 + z * 2) },
            })
      }
      f.on(low, 'utensils', 0.1, -0.15)
      // An offset of 0.85 is one full cabinet width from the middle of the first cabinet, so the
      // board lands on the middle of the second.
      f.on(low, 'breadBoard', 0.85, 0.04)
      f.put('basket', 1.6, 0.92, { values: { width: 440, depth: 440, height: 420 } })
      f.put('ceilingLamp', 1.1, 2.3, { z: f.size.height - 0.12 })
      return { eye: [1.1, 2.85, 1.36], at: [1.1, 0, 1.2], lens: 32, sun: 80 }
    },
  },

  /** Billiards under three lamps. */
  hobbyCellar: {
    type: 2,
    name: 'Basement',
    size: { width: 5.4, depth: 6.2, height: 2.6 },
    interiors: 'midcenturymodern',
    hour: 'evening',
    furnish(f, n) {
      f.cover('back', 'bricks').cover('floor', f.interior.floor)
      daylight(f, 'left', 2.4, 1.8, { low: 1.35, height: 0.75, n, curtain: false })
      garden(f)
      f.put('rug', 2.7, 2.5, { values: { width: 3600, depth: 2600 } })
      f.put('billiards', 2.7, 2.45)
      // The lamps hang at x = 2.0, 2.7 and 3.4, all on the table's own y of 2.45, so they follow
      // its length and must move with it.
      for (const x of [-0.7, 0, 0.7]) hung(f, 2.7 + x, 2.45, 1.55, 0.36, { style: 'industrial' })
      f.against('back', 'sofa', 2.7, { gap: 0.08, values: { width: 2100 } })
      f.put('floorLamp', 4.3, 0.5)
      f.against('left', 'bookcase', 0.75, { values: { height: 1900, seed: 1 + (n % 9) } })
      return { eye: [4.1, 6.0, 1.4], at: [2.5, 0.3, 0.98], lens: 28, sun: 150 }
    },
  },

  /** Warm water for the house, and a place to dry what got wet. */
  boilerRoom: {
    type: 5,
    name: 'Boiler room',
    size: { width: 2.8, depth: 4.4, height: 2.6 },
    interiors: 'bohemian',
    shape: 'square',
    hour: 'morning',
    furnish(f, n) {
      f.cover('back', f.interior.bath.wall).cover('floor', f.interior.bath.floor)
      daylight(f, 'left', 1.5, 1.1, { low: 1.1, height: 1.1, n, curtain: false })
      garden(f)
      // Boiler and washer share x = 0.7; the z of 1.2 lifts the boiler so that the machine fits on
      // the floor beneath it.
      f.against('back', 'boiler', 0.7, { gap: 0, z: 1.2 })
      f.against('back', 'washer', 0.7, { gap: 0.02 })
      // The row runs from 1.02 to 2.42: 0.8 for the sink, then 0.6 for the tall cabinet. Its first
      // piece is kept to carry the towels.
      const [sink] = row(f, 'back', 1.02, [
        ['sinkCabinet', 0.8],
        ['tallCabinet', 0.6],
      ])
      f.against('back', 'kitchenShelf', 1.45, { gap: 0.001, z: 1.5, values: { width: 760, seed: 1 + (n % 9) } })
      f.on(sink, 'towels', -0.28, -0.1, { top: 0.9, values: { width: 200, depth: 240, height: 160 } })
      f.put('basket', 0.5, 1.25, { values: { width: 460, depth: 460, height: 480 } })
      f.put('rug', 1.65, 1.25, { values: { width: 1300, depth: 750, cloth: 'sisal' } })
      return { eye: [1.5, 4.2, 1.3], at: [1.4, 0, 1.12], lens: 36, sun: 165 }
    },
  },
} satisfies Layouts
