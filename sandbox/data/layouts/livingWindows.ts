/*
 * Furnishes living rooms whose composition starts from the glass: a bay, a seat under a window, a
 * high band, factory windows, garden doors and a gable. Each callback makes its openings, calls
 * `garden`, arranges the seats and returns a camera that looks towards the back wall. Opening
 * widths and heights are metres, sizes in `values` millimetres, and y below zero lies beyond the
 * back wall. Many numbers depend on each other, so a changed window or ceiling usually means
 * checking the furniture beside it.
 */
import { garden, hanging, living, type Layouts } from './layout'
import { around, canvas, couch, gallery, lampTable, roundRug, styled, terraceDoors, tree, windows } from './parlour'

/** Living rooms that live from their windows. */
export const windowRooms = {
  /** Armchairs around a round table, in front of a bay. */
  bayTalk: living(
    { width: 5.2, depth: 6.2, height: 2.95 },
    'artdeco coastal',
    (f, n) => {
      f.bay(2.6, 3.3, 0.85)
      f.cover('left', f.interior.feature).cover('right', f.interior.feature)
      // The three windows fill the bay exactly. It spans 2.6 ± 1.65, that is 0.95 to 4.25; the
      // left window starts at 1.29 - 0.34 = 0.95 and the right one ends at 3.91 + 0.34 = 4.25.
      windows(f, 'back', [1.29, 3.91], { width: 0.68, height: 2.15, low: 0.5 })
      windows(f, 'back', [2.6], { width: 1.45, height: 2.15, low: 0.5, panes: 2 })
      garden(f)
      roundRug(f, 2.6, 2.1, 3)
      // The angle gives both place and turn. At -108 a chair lands at about x 1.34, y 2.46 and
      // faces the middle. The places at 0 and 180 stay empty, which keeps the line from the camera
      // to the window open.
      around(f, 2.6, 2.05, 1.32, [
        [-108, 'armchair'],
        [-44, 'armchair'],
        [44, 'armchair'],
        [108, 'armchair'],
      ])
      styled(f, f.put('coffeeTable', 2.6, 2.05, { values: { width: 950, depth: 950 } }), n)
      hanging(f, 2.6, 2.05, 2.0, { width: 620, depth: 620 })
      // The negative y puts the tree into the bay, past the line of the back wall.
      tree(f, 2.05, -0.28, 1.5, 3)
      // At 2.12 from the middle the lamps hang on the wall outside the bay, whose edges are 1.65
      // away.
      for (const x of [0.48, 4.72]) f.against('back', 'wallLamp', x, { z: 1.55, gap: 0.001 })
      return { eye: [2.6, 5.9, 1.3], at: [2.6, 0.2, 1.08], lens: 31, sun: 250 }
    },
    { hour: 'morning' },
  ),

  /** A place to lie under a wide window, shelves at its foot. */
  windowSeat: living(
    { width: 4.6, depth: 5.2, height: 2.65 },
    'minimalist',
    (f, n) => {
      windows(f, 'back', [2.3], { width: 3.5, height: 1.55, low: 0.68, panes: 4 })
      garden(f)
      // 4590 in a room of 4.6 m leaves 5 mm at both ends, so the seat has to follow the room's
      // width. The seed runs from 1 to 20 as `n` grows.
      f.against('back', 'windowSeat', 2.3, {
        gap: 0.002,
        values: {
          width: 4590,
          depth: 650,
          fabric: f.interior.fabric,
          accent: f.interior.accents[0],
          seed: 1 + (n % 20),
        },
      })
      f.put('rug', 2.3, 2.3, { values: { width: 2900, depth: 2000 } })
      f.put('armchair', 3.55, 2.0, { turn: 68 })
      styled(f, f.put('coffeeTable', 2.1, 2.15), n)
      tree(f, 0.6, 1.45, 1.6)
      hanging(f, 3.6, 0.75, 1.75, { width: 420, depth: 420 })
      return { eye: [1.5, 4.9, 1.15], at: [2.35, 0.4, 0.95], lens: 28, sun: 235 }
    },
    { hour: 'noon' },
  ),

  /** A band of glass under the ceiling from wall to wall, everything else low. */
  ribbonWindow: living(
    { width: 5.8, depth: 6.2, height: 2.7 },
    'midcenturymodern',
    (f, n) => {
      f.cover('back', f.interior.feature)
      // The band ends at 1.92 + 0.62 = 2.54, 16 cm under the ceiling, and leaves 0.2 m of wall at
      // both ends. It calls `opening` directly because `windows` makes double windows only.
      f.opening('back', 'fixedWindow', 2.9, { width: 5.4, height: 0.62, altitude: 1.92 })
      terraceDoors(f, 'left', 2.6, 2.4, { drapes: false })
      garden(f)
      const board = f.against('back', 'sideboard', 3.9, { values: { width: 2500, height: 680, doors: 4 } })
      f.on(board, 'tableLamp', 0.95, 0, { values: { height: 520 } })
      f.on(board, 'vase', -0.95, 0, { values: { height: 520 } })
      f.on(board, 'recordPlayer', -0.25, 0)
      // The picture has to fit between sideboard and glass: it goes from 0.95 to 1.77, above the
      // 0.68 top and below the band at 1.92.
      canvas(f, 'back', 3.95, 0.95, 1.2, 0.82)
      f.put('rug', 2.8, 2.6, { values: { width: 3500, depth: 2400 } })
      couch(f, 1.3, 2.1, -62, 2.15, n)
      f.put('armchair', 4.3, 2.3, { turn: 60 })
      styled(f, f.put('coffeeTable', 2.85, 2.75, { turn: -20 }), n)
      tree(f, 0.6, 0.6, 1.7)
      return { eye: [3.3, 5.9, 1.2], at: [2.85, 0.4, 1.1], lens: 27, sun: 165 }
    },
    { hour: 'evening' },
  ),

  /** A factory once: tall windows with many bars, columns, a big sofa for everybody. */
  loft: living(
    { width: 6.4, depth: 6.4, height: 3.7 },
    'industrial',
    (f, n) => {
      f.cover('right', 'whiteBricks')
      windows(f, 'back', [1.55, 4.1], { width: 2.1, height: 2.7, low: 0.55, panes: 3, bars: 4 })
      garden(f)
      // The column stands before the pier between the windows: the left one ends at 2.6, the right
      // one starts at 3.05, and the column covers 2.69 to 2.95.
      f.put('column', 2.82, 0.55, {
        values: { width: 260, depth: 260, height: Math.round(f.size.height * 1000) - 10, finish: '#3a3836' },
      })
      // The beam begins at 3.4 and is 290 high, so it ends at 3.69, the same level as the column's
      // 3690. Both stop a centimetre under the ceiling and share y 0.55.
      f.put('beam', 3.2, 0.55, {
        z: f.size.height - 0.3,
        values: { width: 6380, depth: 200, height: 290, finish: '#3a3836' },
      })
      f.put('rug', 2.9, 3.0, { values: { width: 3700, depth: 2600 } })
      // Placed with `put` and not `couch`, so it gets no seed from `n`.
      f.put('cornerSofa', 2.5, 1.9, { values: { width: 3100, style: 'left' } })
      styled(f, f.put('coffeeTable', 3.1, 3.05, { values: { width: 1150, depth: 700 } }), n)
      f.put('armchair', 4.75, 2.7, { turn: 70 })
      f.put('floorLamp', 4.5, 1.45)
      tree(f, 5.6, 0.8, 2.2)
      f.put('guitar', 4.05, 0.65, { turn: 12 })
      hanging(f, 2.9, 3.0, 2.15, { width: 620, depth: 620, style: 'industrial' })
      return { eye: [3.9, 6.1, 1.3], at: [2.95, 0.4, 1.42], lens: 26, sun: 240 }
    },
    { hour: 'morning' },
  ),

  /** Doors to the garden with small panes, the sofa turned to them. */
  gardenDoors: living(
    { width: 5.0, depth: 6.1, height: 2.85 },
    'coastal',
    (f, n) => {
      f.cover('left', f.interior.feature)
      terraceDoors(f, 'back', 2.75, 2.5, { panes: 4, bars: 4, height: 2.3 })
      garden(f)
      f.put('rug', 2.5, 2.35, { values: { width: 3200, depth: 2200 } })
      couch(f, 0.62, 2.2, -90, 2.1, n)
      // The small third frame hangs 0.2 higher so that the upper edges line up: 0.2 + 0.54 = 0.74,
      // the height of the other two.
      gallery(f, 'left', 2.2, 1.15, [
        [-0.5, 0, 56, 74],
        [0.18, 0, 56, 74],
        [0.82, 0.2, 40, 54],
      ])
      f.put('armchair', 3.95, 1.75, { turn: 54 })
      lampTable(f, 4.6, 1.05, n)
      styled(f, f.put('coffeeTable', 2.2, 2.25, { turn: 90, values: { width: 1000, depth: 750 } }), n)
      tree(f, 0.6, 0.62, 1.5)
      return { eye: [3.5, 5.8, 1.2], at: [2.25, 0.6, 1.02], lens: 28, sun: 250 }
    },
    { hour: 'morning' },
  ),

  /** Under the roof: the ceiling comes down on both sides, the gable is glass. */
  attic: living(
    { width: 5.6, depth: 6.0, height: 3.3 },
    'scandinavian',
    (f, n) => {
      // Shared by both sides; the width of 5990 runs along the side wall, in a room 6.0 deep. A
      // slope begins at 3.3 - 2.352 = 0.948 and ends at 3.298, 2 mm under the ceiling.
      const slope = { width: 5990, depth: 2100, height: 2350, finish: 'plaster #f4f0e8' }
      for (const side of ['left', 'right'] as const)
        f.against(side, 'slope', 3, { gap: 0.001, z: f.size.height - 2.352, values: slope })
      f.cover('back', f.interior.feature)
      windows(f, 'back', [2.07, 3.53], { width: 1.35, height: 2.2, low: 0.35, bars: 1 })
      garden(f)
      // The beams hang at 2.68, below the ridge, and span x 1.3 to 4.3, between the slopes.
      for (const y of [0.9, 2.5, 4.1])
        f.put('beam', 2.8, y, {
          z: f.size.height - 0.62,
          values: { width: 3000, depth: 130, height: 170, finish: f.interior.wood },
        })
      f.put('rug', 2.75, 2.4, { values: { width: 3100, depth: 2200 } })
      couch(f, 0.75, 2.3, -90, 2.1, n, { style: 'low' })
      f.put('armchair', 3.95, 1.85, { turn: 62 })
      styled(f, f.put('coffeeTable', 2.4, 2.35, { turn: 90, values: { width: 900, depth: 700 } }), n)
      // At 840 high the bookcase stays below the slope, which begins at 0.948 on this wall. A
      // taller one would run into it.
      const shelf = f.against('right', 'bookcase', 3.1, {
        values: { width: 1900, height: 840, shelves: 2, depth: 300 },
      })
      f.on(shelf, 'books', 0.5, 0, { values: { height: 80, seed: 3 } })
      tree(f, 4.85, 0.6, 1.45)
      f.put('floorLamp', 0.95, 0.6, { values: { height: 1450 } })
      return { eye: [3.2, 5.7, 1.25], at: [2.6, 0.4, 1.2], lens: 26, sun: 250 }
    },
    { hour: 'morning' },
  ),
} satisfies Layouts
