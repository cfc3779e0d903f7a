/*
 * Furnishes outdoor places as plain layout objects, without the room builder that the indoor rooms
 * use. Each names its size, the sides that are `open` and a `furnish` callback that lays the
 * floor, places things and returns the camera. Walls, doors and wall lamps go on a side that is
 * not listed as open, so the two must be kept in step. Positions are metres and `values`
 * millimetres; `n` varies some of the plants, and in the front garden also the curtains behind the
 * windows.
 */
import { seats } from './fitted'
import type { Layouts } from './layout'
import type { Furnishing } from '../Furnishing'

/**
 * Spread first in an entry, so a later property wins: the balcony keeps type 31 but replaces the
 * name.
 */
const outside = { type: 31, name: 'Patio' }

export const outdoorsRooms = {
  /** A sofa in the shade of a parasol, between pots and a hedge. */
  terrace: {
    ...outside,
    size: { width: 7, depth: 5.6, height: 2.9 },
    interiors: 'contemporary',
    open: ['back', 'right', 'front'],
    furnish(f, n) {
      // The left side is the one missing from `open`, which is why the plaster and the door are
      // there.
      f.cover('left', 'plaster #f6f0e5').cover('floor', 'deck')
      f.opening('left', 'slidingPatioDoor', 2.3, { width: 2.6, height: 2.25, values: { panes: 2 } })
      // The hedges stand 2.3 apart and are 2300 wide, so they join end to end from 0.05 to 6.95.
      // Change the step and the width together.
      for (const x of [1.2, 3.5, 5.8]) f.put('hedge', x, 0.3, { values: { width: 2300, height: 1500 } })
      f.put('gardenSofa', 3.1, 1.25, { values: { width: 2300 } })
      const table = f.put('lowGardenTable', 3.1, 2.45, { values: { width: 1150, depth: 650, height: 340 } })
      f.on(table, 'bowl', -0.25, 0, { values: { width: 230, depth: 230, height: 75 } })
      f.on(table, 'tray', 0.25, 0.02)
      f.put('lantern', 1.55, 1.0)
      f.put('gardenArmchair', 4.75, 2.15, { turn: 70 })
      f.put('parasol', 4.65, 1.32, { values: { width: 2600, depth: 2600, height: 2550 } })
      // For `n` from 0 upwards the seed runs through 2 to 10 and then repeats.
      f.put('olive', 0.65, 0.95, { values: { height: 2000, width: 1100, depth: 1100, seed: 2 + (n % 9) } })
      f.put('planter', 5.55, 3.1, { turn: 90 })
      f.put('rug', 3.1, 2.35, { values: { width: 2900, depth: 1900, cloth: 'sisal' } })
      return { eye: [3.6, 5.45, 1.35], at: [3.2, 0.5, 0.95], lens: 27, sun: 128 }
    },
  },

  /** Dinner outside: a long table on warm tiles, olive trees, the sea or the hills. */
  outdoorDinner: {
    ...outside,
    size: { width: 7, depth: 6.4, height: 2.9 },
    interiors: 'mediterranean',
    outside: 'sea',
    open: ['back', 'right', 'front'],
    furnish(f, n) {
      f.cover('left', 'plaster #f6f0e5').cover('floor', 'terracottaTiles')
      f.opening('left', 'patioDoor', 2.4, { width: 1.8, height: 2.25, values: { panes: 2, bars: 3 } })
      // A low wall over the full width on the open back side; at 0.55 it marks the edge and leaves
      // the view above it free.
      f.partition([0, 0.05], [7, 0.05], { height: 0.55, finish: 'plaster #f6f0e5' })
      const table = f.put('gardenTable', 3.3, 2.15, { values: { width: 2300, depth: 950 } })
      // Offsets count from the table's middle. Half the table is 0.475 deep, so chairs at 0.68
      // stand about 0.2 outside its edge. Turns near 0 and 180 face the two rows to each other,
      // and the few degrees more or less keep them from looking ruled.
      seats(
        f,
        table,
        [
          [-0.75, -0.68, 0],
          [0, -0.68, 3],
          [0.75, -0.68, 0],
          [-0.7, 0.7, 180],
          [0.05, 0.74, 176],
          [0.78, 0.7, 184],
        ],
        'gardenChair',
      )
      // Three places along by two sides makes six settings, one for each chair. They lie 0.27 from
      // the centre line, and those on the far side are turned round to face their own chair.
      for (const along of [-0.75, 0, 0.75])
        for (const side of [-1, 1]) f.on(table, 'crockery', along, side * 0.27, { turn: side < 0 ? 180 : 0 })
      f.on(table, 'vase', -0.35, 0, { values: { height: 380, width: 260, depth: 260, seed: 1 + (n % 9) } })
      f.on(table, 'bowl', 0.38, 0)
      for (const [x, height] of [
        [1.55, 520],
        [1.82, 380],
      ])
        f.put('lantern', x, 0.45, { values: { height } })
      f.put('olive', 0.75, 0.85, { values: { height: 2300, width: 1250, depth: 1250, seed: 2 + (n % 9) } })
      f.put('olive', 5.3, 0.8, { values: { height: 1900, width: 1100, depth: 1100, seed: 5 } })
      return { eye: [3.9, 6.25, 1.4], at: [3.1, 0.4, 0.9], lens: 29, sun: 165 }
    },
  },

  /** Two loungers on the lawn, a tree, a parasol between them. */
  garden: {
    type: 30,
    name: 'Garden',
    size: { width: 10, depth: 7, height: 3.2 },
    interiors: 'tropical',
    open: ['back', 'left', 'right', 'front'],
    furnish(f, n) {
      f.cover('floor', 'grass')
      // The step is 1.98 for a width of 2000, so neighbours overlap by 2 cm and no gap shows; the
      // row covers 0 to 9.92.
      for (const x of [1.0, 2.98, 4.96, 6.94, 8.92]) f.put('hedge', x, 0.35, { values: { width: 2000, height: 1500 } })
      f.put('tree', 2.5, 1.9, { values: { width: 3000, depth: 3000, height: 3200, seed: 2 + (n % 9) } })
      f.put('sunLounger', 4.55, 3.0, { turn: -12 })
      f.put('sunLounger', 6.15, 2.9, { turn: 10 })
      // The table stands midway between the loungers: (4.55 + 6.15) / 2 = 5.35.
      const table = f.put('lowGardenTable', 5.35, 3.2, { values: { width: 450, depth: 450, height: 380 } })
      f.on(table, 'roundTray', 0, 0, { values: { width: 360, depth: 360 } })
      f.put('parasol', 5.4, 1.9, { values: { width: 2700, depth: 2700, height: 2600 } })
      f.put('planter', 7.6, 1.2)
      return { eye: [6.0, 6.8, 1.4], at: [5.1, 0.6, 0.95], lens: 28, sun: 140 }
    },
  },

  /** Two chairs above the roofs. */
  balcony: {
    ...outside,
    name: 'Balcony',
    size: { width: 3.4, depth: 3.8, height: 2.8 },
    interiors: 'bohochic',
    outside: 'roofs',
    shape: 'tall',
    open: ['back', 'right', 'front'],
    furnish(f, n) {
      f.cover('left', 'plaster #f6f0e5').cover('floor', 'deck')
      f.opening('left', 'patioDoor', 1.9, { width: 1.5, height: 2.25, values: { panes: 2, bars: 2 } })
      f.put('railing', 1.7, 0.05, { values: { width: 3400 } })
      // Turned by 90, the width runs along the depth: 1.9 ± 1.85 reaches from 0.05 to 3.75, so
      // this railing starts where the back one stands.
      f.put('railing', 3.35, 1.9, { turn: 90, values: { width: 3700 } })
      f.put('rug', 1.75, 1.35, { values: { width: 2100, depth: 1400, cloth: 'sisal' } })
      const table = f.put('lowGardenTable', 1.75, 1.1, { values: { width: 550, depth: 550, height: 620 } })
      f.on(table, 'smallVase', 0, -0.1)
      // The side gives both place and turn, so the cups mirror each other at 0.14 from the middle,
      // in front of the vase.
      for (const side of [-1, 1]) f.on(table, 'cup', side * 0.14, 0.12, { turn: side * 60 })
      f.put('wovenLantern', 0.95, 2.3)
      f.put('gardenChair', 1.12, 1.1, { turn: -78 })
      f.put('gardenChair', 2.42, 1.15, { turn: 75 })
      // Pairs of distance from the back and height: the second string is a metre nearer and 15 cm
      // higher.
      for (const [y, z] of [
        [0.3, 2.15],
        [1.3, 2.3],
      ])
        f.put('stringLights', 1.7, y, { z, values: { width: 3300 } })
      f.put('planter', 2.4, 0.35, { values: { width: 1200, height: 800 } })
      f.put('olive', 0.55, 0.55, { values: { height: 1750, width: 800, depth: 800, seed: 2 + (n % 9) } })
      return { eye: [1.9, 3.65, 1.38], at: [1.75, 0, 0.86], lens: 40, sun: 140 }
    },
  },

  /** What visitors see first. */
  frontGarden: {
    type: 32,
    name: 'Driveway',
    size: { width: 6.4, depth: 6.2, height: 3.6 },
    interiors: 'modernfarmhouse',
    open: ['left', 'right', 'front'],
    furnish(f, n) {
      f.cover('back', 'whiteBricks').cover('floor', 'gravel')
      f.opening('back', 'classicFrontDoor', 3.2, { width: 1.15, height: 2.3 })
      // The windows sit 1.95 either side of the door at 3.2. With 1.3 of width the left one ends
      // at 1.9 and the door begins at 2.625, which leaves the strip where lamp and olive stand at
      // 2.3.
      for (const x of [1.25, 5.15]) lived(f, x, 1.3, 1.5, n)
      for (const x of [2.3, 4.1]) {
        f.against('back', 'wallLamp', x, { z: 1.75, gap: 0, values: { height: 320, metal: 'blackMetal' } })
        // Adding the rounded x gives the two trees different seeds: with `n` = 0, 2.3 gives 4 and
        // 4.1 gives 6.
        f.put('olive', x, 0.55, {
          values: { height: 1650, width: 800, depth: 800, seed: 2 + ((n + Math.round(x)) % 9) },
        })
      }
      f.against('back', 'bench', 5.15, { gap: 0.08, values: { style: 'natural', width: 1300, wood: 'teak' } })
      f.against('back', 'bicycle', 1.2, { gap: 0.1 })
      f.put('rug', 3.2, 0.5, { values: { width: 1000, depth: 600, cloth: 'sisal' } })
      return { eye: [3.2, 6.0, 1.4], at: [3.2, 0, 1.28], lens: 35, sun: 130 }
    },
  },
} satisfies Layouts

/** A window of the house, seen from outside: behind it the curtains are drawn. */
function lived(f: Furnishing, x: number, width: number, height: number, n: number) {
  f.opening('back', 'barWindow', x, { width, height, altitude: 0.85, values: { bars: 2 } })
  // The negative y puts the curtain behind the back wall, inside the house, hence `put` and not
  // `against`. It is larger than the opening all round: a 1.3 m window gets about 1700 mm of
  // cloth, and 0.6 to 2.7 covers the glass from 0.85 to 2.35.
  f.put('curtain', x, -0.26, {
    z: 0.6,
    values: {
      width: (width + 0.4) * 1000,
      depth: 80,
      height: 2100,
      open: false,
      cloth: 'sheer #f6f1e8',
      seed: 1 + (n % 9),
    },
  })
}
