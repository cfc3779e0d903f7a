/*
 * Furnishes kitchens around runs of cabinets. In each room, row sets cabinets side by side along a
 * wall and returns them in list order, so the destructured names pick the ones that later carry a
 * cooktop, a plant or utensils. Hoods, shelves and windows do not follow the cabinets: their
 * positions are plain numbers that match the start of the row plus the widths, so a changed width
 * means new positions. The number n feeds the seeds and some helpers, which lets one room come out
 * in several variants.
 */
import { hood, hung, row, seats, worktop } from './fitted'
import { daylight, garden, green, type Layouts } from './layout'

const kitchen = { type: 12, name: 'Kitchen' }

export const cookingRooms = {
  /** Seen from the front: the hood in the middle, cupboards on both sides, an island before it. */
  islandKitchen: {
    ...kitchen,
    size: { width: 5.4, depth: 6.2, height: 2.75 },
    interiors: 'modernfarmhouse',
    furnish(f, n) {
      f.cover('back', f.interior.kitchen.tiles)
      daylight(f, 'left', 2.2, 2.4, { n, curtain: false })
      garden(f)
      // The widths add up to 5.4, the full width of the room. The stove cabinet comes after 0.6 +
      // 0.6 + 0.9 = 2.1 and is 1.2 wide, so its middle is 2.7, where the hood goes.
      const [, , sink, stove, last] = row(f, 'back', 0, [
        ['tallCabinet', 0.6],
        ['tallCabinet', 0.6],
        ['sinkCabinet', 0.9],
        ['baseCabinet', 1.2],
        ['baseCabinet', 0.9],
        ['ovenCabinet', 0.6],
        ['tallCabinet', 0.6],
      ])
      f.on(stove, 'cooktop', 0, 0.02, { values: { width: 800 } })
      hood(f, 'back', 2.7)
      // The shelves run from 1.22 to 2.14 and from 3.26 to 4.18, which keeps them between the tall
      // cabinet that ends at 1.2 and the oven cabinet that starts at 4.2. The seed stays within 1
      // to 9 for n from 0 up: n = 8 gives 9, then 1 for the second shelf.
      for (const [i, x] of [1.68, 3.72].entries())
        f.against('back', 'kitchenShelf', x, { gap: 0.001, z: 1.5, values: { width: 920, seed: 1 + ((n + i) % 9) } })
      f.on(last, 'utensils', 0.05, -0.16)
      // Things on a sinkCabinet get the worktop height passed in, so they do not depend on the
      // height of the cabinet itself.
      f.on(sink, 'smallVase', -0.32, -0.18, { top: worktop, values: { width: 130, depth: 130, height: 240 } })
      const island = f.put('island', 2.7, 2.3, { values: { width: 2500 } })
      // The stools are placed relative to the island so that they move and turn with it; top: 0
      // stands them on the floor instead of on its worktop.
      for (const along of [-0.75, 0, 0.75]) f.on(island, 'barStool', along, 0.56, { top: 0, turn: 180 })
      f.on(island, 'breadBoard', -0.5, -0.05, { turn: 8 })
      f.on(island, 'vase', 0.62, -0.1, { values: { seed: 1 + (n % 9) } })
      for (const x of [-0.7, 0.7]) hung(f, 2.7 + x, 2.3, 1.72, 0.4)
      return { eye: [2.7, 6.0, 1.35], at: [2.7, 0, 1.02], lens: 30, sun: 152 }
    },
  },

  /** Two rows of cabinets that lead to a glass door. */
  galleyKitchen: {
    ...kitchen,
    size: { width: 2.6, depth: 5.6, height: 2.7 },
    interiors: 'midcenturymodern tropical',
    shape: 'tall',
    furnish(f, n) {
      f.cover('left', f.interior.kitchen.tiles)
      daylight(f, 'back', 1.3, 1.3, { n, curtain: false })
      garden(f)
      // Both rows start at 0.1 and end at 3.6, so the two sides of the aisle finish level.
      const [, sink, , herbs] = row(f, 'left', 0.1, [
        ['baseCabinet', 0.6],
        ['sinkCabinet', 0.8],
        ['baseCabinet', 0.6],
        ['baseCabinet', 0.9],
        ['baseCabinet', 0.6],
      ])
      f.against('left', 'kitchenShelf', 1.7, { gap: 0.001, z: 1.45, values: { width: 2600, seed: 1 + (n % 9) } })
      const [, , stove, side] = row(f, 'right', 0.1, [
        ['tallCabinet', 0.6],
        ['ovenCabinet', 0.6],
        ['baseCabinet', 0.9],
        ['baseCabinet', 0.8],
        ['baseCabinet', 0.6],
      ])
      f.on(stove, 'cooktop', 0, 0.02)
      // The middle of the stove cabinet is 0.1 + 0.6 + 0.6 + 0.45 = 1.75. The height fills what is
      // left above 1.6: (2.7 - 1.6) * 1000 = 1100, so the hood meets the ceiling.
      f.against('right', 'hood', 1.75, {
        gap: 0,
        z: 1.6,
        values: { style: 'slim', width: 300, depth: 300, height: (f.size.height - 1.6) * 1000 },
      })
      f.on(sink, 'smallVase', 0.3, -0.2, { top: worktop, values: { width: 120, depth: 120, height: 230 } })
      f.on(herbs, 'herbs', -0.1, -0.16)
      f.on(side, 'utensils', 0, -0.14)
      f.put('rug', 1.3, 2.0, { turn: 90, values: { width: 2600, depth: 700 } })
      f.put('ceilingLamp', 1.3, 1.9, { z: f.size.height - 0.12 })
      return { eye: [1.3, 5.45, 1.32], at: [1.3, 0, 1.0], lens: 40, sun: 262 }
    },
  },

  /** Cabinets around a corner, a breakfast table at the other window. */
  cornerKitchen: {
    ...kitchen,
    size: { width: 4.8, depth: 5.8, height: 2.7 },
    interiors: 'scandinavian',
    furnish(f, n) {
      f.cover('back', f.interior.kitchen.tiles)
      daylight(f, 'back', 1.55, 1.3, { low: 1.1, height: 1.15, n, curtain: false })
      daylight(f, 'right', 1.75, 1.7, { low: 0.75, height: 1.5, n })
      garden(f)
      const [, sink, board] = row(f, 'back', 0, [
        ['baseCabinet', 0.9, { drawers: 0 }],
        ['sinkCabinet', 1],
        ['baseCabinet', 0.6],
        ['refrigerator', 0.62, { metal: '#eee9de' }],
      ])
      // Starts at 0.63 to leave the corner to the first cabinet of the back row. The stove runs
      // from 1.23 to 1.83, which puts the hood at 1.53.
      const [, stove] = row(f, 'left', 0.63, [
        ['baseCabinet', 0.6],
        ['baseCabinet', 0.6, { drawers: 2 }],
        ['baseCabinet', 0.9],
      ])
      f.on(stove, 'cooktop', 0, 0.02, { values: { width: 580 } })
      hood(f, 'left', 1.53)
      f.on(sink, 'smallPlant', 0.4, -0.2, { top: worktop, values: { height: 250, width: 200, depth: 200 } })
      f.on(board, 'breadBoard', 0, 0.02, { turn: 6 })
      f.put('rug', 3.75, 1.7, { values: { style: 'round', width: 2000, depth: 2000 } })
      const table = f.put('diningTable', 3.8, 1.65, { values: { style: 'round', width: 950, depth: 950 } })
      // Each triple is along, forward and turn, measured from the table's middle. Turn 0 faces the
      // viewer, so a chair behind the table needs about 0 and one at its left about -90.
      seats(f, table, [
        [-0.66, 0.12, -98],
        [0.1, -0.68, 6],
      ])
      f.on(table, 'vase', 0, 0, { values: { height: 380, width: 240, depth: 240, seed: 1 + (n % 9) } })
      f.on(table, 'cup', -0.26, 0.08)
      f.on(table, 'cup', 0.08, -0.28, { turn: 140 })
      hung(f, 3.8, 1.65, 1.6, 0.45)
      return { eye: [3.2, 5.6, 1.34], at: [2.15, 0.2, 1.0], lens: 29, sun: 18 }
    },
  },

  /** Small and old: beams, a round refrigerator, cupboards on both sides of the window. */
  cottageKitchen: {
    ...kitchen,
    size: { width: 3.4, depth: 5.6, height: 2.45 },
    interiors: 'mediterranean',
    outside: 'hills',
    hour: 'morning',
    furnish(f, n) {
      f.cover('back', f.interior.kitchen.tiles)
      f.opening('back', 'barWindow', 1.5, { width: 1.1, height: 1.05, altitude: 1.1, values: { bars: 2 } })
      daylight(f, 'left', 2.5, 1.8, { low: 0.75, height: 1.45, n, curtain: false })
      garden(f)
      const [left, sink, right] = row(f, 'back', 0.1, [
        ['baseCabinet', 0.9, { drawers: 0 }],
        ['sinkCabinet', 1],
        ['baseCabinet', 0.6],
        ['refrigerator', 0.62, { metal: '#efe6d3', height: 1750 }],
      ])
      // The window spans 0.95 to 2.05. These cabinets run from 0.05 to 0.85 and from 2.07 to 2.57,
      // so they clear it on both sides, and the second stops short of the refrigerator at 2.6.
      for (const [x, width] of [
        [0.45, 0.8],
        [2.32, 0.5],
      ])
        f.against('back', 'wallCabinet', x, {
          gap: 0,
          z: 1.42,
          values: {
            width: width * 1000,
            height: 720,
            front: f.interior.kitchen.front,
            body: f.interior.kitchen.front,
            style: 'framed',
          },
        })
      f.on(left, 'gasCooktop', 0, 0.02)
      f.on(sink, 'smallPlant', -0.38, -0.19, { top: worktop, values: { height: 230, width: 180, depth: 180 } })
      f.on(right, 'utensils', 0, -0.14, { values: { width: 480 } })
      // Each beam is as wide as the room, 3400, and 150 high with its underside 0.15 below the
      // ceiling, so a change of room width or beam height must be made here too.
      for (const y of [0.9, 2.1, 3.3])
        f.put('beam', 1.7, y, { z: f.size.height - 0.15, values: { width: 3400, depth: 140, height: 150 } })
      const table = f.put('diningTable', 2.6, 1.75, { values: { width: 850, depth: 850, style: 'round' } })
      seats(f, table, [[-0.62, 0.1, -100]])
      f.on(table, 'bowl', 0.05, -0.12)
      f.on(table, 'cup', -0.22, 0.08)
      return { eye: [1.5, 5.4, 1.32], at: [1.72, 0, 1.06], lens: 32, sun: 165 }
    },
  },

  /** Long shelves instead of cupboards, and a table to work at. */
  shelfKitchen: {
    ...kitchen,
    size: { width: 5.0, depth: 6.0, height: 2.8 },
    interiors: 'ethnic',
    furnish(f, n) {
      f.cover('back', f.interior.kitchen.tiles)
      daylight(f, 'right', 2.0, 2.2, { n })
      garden(f)
      const [pots, stove, , sink, end] = row(f, 'back', 0.5, [
        ['baseCabinet', 0.9],
        ['baseCabinet', 0.9],
        ['baseCabinet', 0.6],
        ['sinkCabinet', 0.9],
        ['baseCabinet', 0.7],
      ])
      // The upper shelf is 800 shorter and its centre moves 0.4 to the left, half of that, so the
      // left ends stay in line: 2.5 - 1.8 and 2.1 - 1.4 are both 0.7.
      for (const [i, z] of [1.42, 1.86].entries())
        f.against('back', 'kitchenShelf', 2.5 - i * 0.4, {
          gap: 0.001,
          z,
          values: { width: 3600 - i * 800, seed: 1 + ((n + i) % 9) },
        })
      f.on(stove, 'cooktop', 0, 0.02)
      f.on(pots, 'utensils', 0, -0.14)
      f.on(sink, 'smallVase', 0.35, -0.18, { top: worktop, values: { width: 130, depth: 130, height: 240 } })
      f.on(end, 'jars', 0, -0.18)
      const table = f.put('diningTable', 2.6, 2.2, { values: { style: 'rectangular', width: 1900, depth: 850 } })
      f.on(table, 'bench', -0.1, 0.55, {
        top: 0,
        turn: 180,
        values: { width: 1500, depth: 340, style: 'natural', wood: f.interior.wood },
      })
      seats(f, table, [
        [-0.5, -0.6, 0],
        [0.5, -0.62, 5],
      ])
      f.on(table, 'vase', 0.25, -0.05, { values: { seed: 1 + (n % 9) } })
      f.on(table, 'bowl', -0.45, 0.05)
      hung(f, 2.6, 2.2, 1.62, 0.62)
      f.put(green(f, n), 0.5, 1.25, { values: { height: 1600, width: 850, depth: 850 } })
      return { eye: [1.7, 5.8, 1.3], at: [2.7, 0.2, 1.02], lens: 29, sun: 30 }
    },
  },

  /** A close look at the worktop beside the window. */
  worktopCorner: {
    ...kitchen,
    size: { width: 3.4, depth: 3.4, height: 2.7 },
    interiors: 'bohemian',
    shape: 'square',
    hour: 'morning',
    furnish(f, n) {
      f.cover('back', f.interior.kitchen.tiles)
      daylight(f, 'left', 0.95, 1.2, { low: 1.02, height: 1.3, n, curtain: false })
      garden(f)
      const [corner, middle, end] = row(f, 'back', 0, [
        ['baseCabinet', 0.9],
        ['baseCabinet', 0.9],
        ['sinkCabinet', 0.9],
        ['baseCabinet', 0.7],
      ])
      f.against('back', 'kitchenShelf', 1.35, { gap: 0.001, z: 1.46, values: { width: 1500, seed: 1 + (n % 9) } })
      f.on(corner, 'herbs', -0.18, -0.16)
      f.on(corner, 'utensils', 0.32, -0.17)
      f.on(middle, 'tableLamp', 0.3, -0.12, { values: { height: 380, width: 240, depth: 240 } })
      f.on(middle, 'bowl', -0.12, 0.08, { values: { width: 260, depth: 260 } })
      f.on(middle, 'cup', 0.2, 0.14, { turn: 40 })
      f.on(end, 'smallVase', 0.3, -0.16, { top: worktop, values: { width: 130, depth: 130, height: 260 } })
      // The eye stands at 2.35, about a metre in from the front of the room at 3.4, which brings
      // the worktop close.
      return { eye: [1.75, 2.35, 1.32], at: [1.2, 0, 1.16], lens: 36, sun: 160 }
    },
  },

  /** The island runs towards a wide window; tall cupboards along one side. */
  loftKitchen: {
    ...kitchen,
    size: { width: 4.8, depth: 6.0, height: 2.9 },
    interiors: 'artdeco modern',
    hour: 'evening',
    furnish(f, n) {
      f.cover('left', f.interior.kitchen.tiles)
      daylight(f, 'back', 2.6, 3.0, { n, height: 2.4 })
      garden(f)
      const [, , , stove, sink] = row(f, 'left', 0.4, [
        ['tallCabinet', 0.6],
        ['ovenCabinet', 0.6],
        ['baseCabinet', 0.9],
        ['baseCabinet', 0.9],
        ['sinkCabinet', 0.9],
        ['tallCabinet', 0.6],
      ])
      f.on(stove, 'cooktop', 0, 0.02)
      f.on(sink, 'utensils', 0.1, -0.18, { top: worktop, values: { width: 420 } })
      // Centred on the stove, which runs from 2.5 to 3.4. The shelf reaches from 1.7 to 4.2,
      // between the oven cabinet that ends at 1.6 and the tall one that starts at 4.3.
      f.against('left', 'kitchenShelf', 2.95, { gap: 0.001, z: 1.5, values: { width: 2500, seed: 1 + (n % 9) } })
      // Turned so that its length runs away from the window, from 1.05 to 3.55. The offsets of
      // stools, vase and bowl are in the island's own directions and turn with it, but the hung
      // lamp needs a turn of its own.
      const island = f.put('island', 2.45, 2.3, { turn: -90, values: { width: 2500 } })
      for (const along of [-0.75, 0, 0.75]) f.on(island, 'barStool', along, 0.58, { top: 0, turn: 180 })
      f.on(island, 'vase', -0.55, 0.05, { values: { seed: 1 + (n % 9) } })
      f.on(island, 'bowl', 0.35, -0.05)
      hung(f, 2.45, 2.3, 1.7, 0.5, { turn: 90 })
      f.put(green(f, n), 4.25, 0.6, { values: { width: 1000, depth: 1000, height: 1750 } })
      return { eye: [3.7, 5.8, 1.36], at: [2.15, 0.3, 1.1], lens: 28, sun: 285 }
    },
  },
} satisfies Layouts
