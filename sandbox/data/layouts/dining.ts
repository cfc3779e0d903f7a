/*
 * Furnishes dining rooms around a table that the chairs are measured from. Each room sets the
 * surfaces and windows, puts the table, then hands it to seats for the chairs, in two rooms also
 * to laid for the settings, and to on for what stands on it. These offsets are local to the table,
 * so chairs and settings turn with it, while rugs and hung lamps have room coordinates of their
 * own and must be moved by hand. The number n varies seeds and plants.
 */
import { hood, hung, row, seats, worktop } from './fitted'
import { daylight, dressed, garden, green, laid, pictures, type Layouts } from './layout'

const dining = { type: 7, name: 'Dining room' }

export const diningRooms = {
  /** A table for eight that runs towards the window. */
  longTable: {
    ...dining,
    size: { width: 4.4, depth: 6.4, height: 2.9 },
    interiors: 'industrial',
    furnish(f, n) {
      f.cover('left', f.interior.feature)
      daylight(f, 'back', 2.2, 2.6, { n, height: 2.4 })
      garden(f)
      f.put('rug', 2.2, 2.4, { turn: 90, values: { width: 3600, depth: 2400 } })
      const table = f.put('diningTable', 2.2, 2.4, {
        turn: 90,
        values: { style: f.interior.forms.diningTable, width: 2600, depth: 950 },
      })
      // One list of places serves chairs and settings, so they stay opposite each other: -0.85
      // gives a chair at 0.7 and a setting at 0.27, on both long sides. The table edge lies at
      // 0.475, between the two.
      const rows = [-0.85, 0, 0.85]
      seats(f, table, [
        ...rows.map((x): [number, number, number] => [x, -0.7, 0]),
        ...rows.map((x): [number, number, number] => [x, 0.7, 180]),
      ])
      laid(f, table, [
        ...rows.map((x): [number, number, number] => [x, -0.27, 180]),
        ...rows.map((x): [number, number, number] => [x, 0.27, 0]),
      ])
      f.on(table, 'vase', -0.42, 0, { values: { seed: 1 + (n % 9), height: 420, width: 260, depth: 260 } })
      f.on(table, 'candles', 0.42, 0)
      // A modern pendant hangs once, over the middle of the table at 2.4; other forms hang twice,
      // 0.7 to either side of it.
      for (const y of f.interior.forms.pendantLamp === 'modern' ? [2.4] : [1.7, 3.1])
        hung(f, 2.2, y, 1.65, 0.5, { turn: 90 })
      dressed(f, f.against('left', 'sideboard', 1.9), n)
      pictures(f, 'left', 1.9, 1.25, n, { width: 640, height: 860 })
      f.put(green(f, n), 3.95, 0.6, { values: { width: 850, depth: 850, height: 1700 } })
      return { eye: [2.2, 6.2, 1.36], at: [2.2, 0, 1.1], lens: 29, sun: 250 }
    },
  },

  /** A round table in a bay with windows on all sides. */
  bayTable: {
    ...dining,
    size: { width: 4.2, depth: 5.2, height: 2.85 },
    interiors: 'traditional hollywoodregency',
    hour: 'morning',
    furnish(f, n) {
      f.bay(2.1, 3.2, 1.3)
      f.cover('back', f.interior.feature)
      // The windows mirror each other around 2.1 and leave 0.13 of wall between them: 0.57 to
      // 1.47, 1.6 to 2.6, 2.73 to 3.63.
      for (const [x, width] of [
        [1.02, 0.9],
        [2.1, 1],
        [3.18, 0.9],
      ])
        f.opening('back', 'doubleWindow', x, { width, height: 1.75, altitude: 0.6, values: { panes: 1, bars: 1 } })
      garden(f)
      f.against('back', 'curtain', 2.1, { gap: 0.03, values: { width: 4100, height: 2600, seed: 1 + (n % 9) } })
      f.put('rug', 2.1, 0.75, { values: { style: 'round', width: 2600, depth: 2600 } })
      const table = f.put('diningTable', 2.1, 0.7, { values: { style: 'round', width: 1250, depth: 1250 } })
      // The chair at -0.9 lands at 0.7 - 0.9 = -0.2, behind the line of the back wall, so this
      // table position needs the bay.
      seats(f, table, [
        [0, -0.9, 0],
        [0.9, 0.05, 92],
        [-0.4, 0.84, 156],
        [-0.9, 0, -88],
      ])
      // A setting is turned about half a circle against its chair: the chair at 0 has its setting
      // at 180, the one at 92 has -90.
      laid(f, table, [
        [0, -0.4, 180],
        [0.4, 0, -90],
        [-0.12, 0.4, 0],
        [-0.4, 0, 90],
      ])
      f.on(table, 'vase', 0, 0, { values: { seed: 1 + (n % 9), height: 430, width: 260, depth: 260 } })
      hung(f, 2.1, 0.7, 1.7, 0.6, { style: 'classic' })
      return { eye: [2.45, 5.0, 1.34], at: [2.1, 0, 1.08], lens: 33, sun: 236 }
    },
  },

  /** A bench along the wall, two chairs, coffee in the morning. */
  breakfastBench: {
    type: 6,
    name: 'Breakfast room',
    size: { width: 3.4, depth: 5.0, height: 2.7 },
    interiors: 'bohemian',
    shape: 'tall',
    hour: 'morning',
    furnish(f, n) {
      f.cover('back', f.interior.feature)
      daylight(f, 'left', 1.2, 1.6, { low: 0.5, height: 1.8, n })
      garden(f)
      f.against('back', 'windowSeat', 1.9, { gap: 0, values: { width: 2100, seed: 1 + (n % 9) } })
      const table = f.put('diningTable', 1.9, 1.0, { values: { style: 'round', width: 1000, depth: 1000 } })
      seats(f, table, [[0.62, 0.42, 128]])
      f.on(table, 'cup', 0.28, 0.16, { turn: -30 })
      f.on(table, 'openBook', -0.22, 0.2, { turn: 14 })
      f.on(table, 'vase', 0.02, -0.05, { values: { seed: 1 + (n % 9), height: 400, width: 240, depth: 240 } })
      hung(f, 1.9, 1.0, 1.95, 0.45)
      // A fixed 1 is passed where longTable passes n, so the pictures here do not change with n.
      pictures(f, 'back', 1.9, 1.15, 1, { width: 560, height: 760 })
      f.put('rug', 1.9, 1.3, { values: { style: 'round', width: 2100, depth: 2100 } })
      return { eye: [2.1, 4.85, 1.25], at: [1.85, 0, 1.04], lens: 50, sun: 165 }
    },
  },

  /** The kitchen is part of the room: one cooks while the others talk. */
  openDining: {
    ...dining,
    size: { width: 5.6, depth: 6.2, height: 2.8 },
    interiors: 'contemporary',
    furnish(f, n) {
      f.cover('back', f.interior.kitchen.tiles)
      daylight(f, 'left', 2.8, 2.8, { n })
      garden(f)
      // Starts at 0.6 and fills the wall to 5.6. The stove runs from 2.7 to 3.6, so the hood goes
      // at 3.15; the shelf, from 1.3 to 2.6, stays between the first tall cabinet and the stove.
      const [, sink, , stove, side] = row(f, 'back', 0.6, [
        ['tallCabinet', 0.6],
        ['sinkCabinet', 0.9],
        ['baseCabinet', 0.6],
        ['baseCabinet', 0.9],
        ['baseCabinet', 0.8],
        ['ovenCabinet', 0.6],
        ['tallCabinet', 0.6],
      ])
      f.on(stove, 'cooktop', 0, 0.02)
      hood(f, 'back', 3.15)
      f.against('back', 'kitchenShelf', 1.95, { gap: 0.001, z: 1.48, values: { width: 1300, seed: 1 + (n % 9) } })
      f.on(side, 'utensils', 0.05, -0.15)
      f.on(sink, 'smallVase', -0.33, -0.18, { top: worktop, values: { width: 130, depth: 130, height: 240 } })
      f.put('rug', 2.7, 2.7, { values: { width: 3300, depth: 2300 } })
      const table = f.put('diningTable', 2.7, 2.65, { values: { width: 2100, depth: 1000 } })
      seats(f, table, [
        [-0.55, -0.72, 0],
        [0.5, -0.72, 4],
        [-0.5, 0.74, 180],
        [0.55, 0.78, 172],
      ])
      f.on(table, 'vase', 0.1, 0, { values: { seed: 1 + (n % 9) } })
      f.on(table, 'bowl', -0.5, 0.05)
      hung(f, 2.7, 2.65, 1.62, 0.62)
      f.put(green(f, n), 5.1, 1.3, { values: { height: 1750 } })
      return { eye: [4.3, 6.0, 1.3], at: [2.45, 0.3, 1.02], lens: 28, sun: 150 }
    },
  },
} satisfies Layouts
