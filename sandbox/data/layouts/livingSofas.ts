/*
 * Furnishes living rooms around a sofa and sets the camera for them. Every entry hands `living` a
 * room size, style words and a callback that makes the openings, calls `garden`, places the
 * furniture and returns the viewpoint. Positions are metres, x from the left wall and y from the
 * back wall, while sizes inside `values` are millimetres. What `put` or `against` returns goes on
 * to `on` or `styled`, so a table must exist before things are laid on it. The number `n` feeds
 * seeds and small choices, which lets one room come out in several variants.
 */
import { beams, garden, hanging, living, masonry, type Layouts } from './layout'
import { canvas, couch, gallery, lampTable, library, roundRug, styled, terraceDoors, tree, windows } from './parlour'

/** Rooms around a sofa. */
export const sofaRooms = {
  /** Two sofas that look at each other, a fire between tall windows: all in one axis. */
  facingSofas: living(
    { width: 5.2, depth: 6.5, height: 3.05 },
    'traditional hollywoodregency',
    (f, n) => {
      f.cover('back', f.interior.feature)
      // Both windows sit 1.74 from the axis at 2.6. Their curtains become 0.85 + 0.9 = 1.75 m
      // wide, so the left one ends at 1.735, just short of the 1500 mm fireplace that begins at
      // 1.85. A wider window or fireplace uses up that margin.
      windows(f, 'back', [0.86, 4.34], { width: 0.85, height: 2.25, low: 0.35, bars: 3 }, 'each')
      garden(f)
      const fire = f.against('back', 'fireplace', 2.6, { values: { width: 1500 } })
      f.on(fire, 'candles', -0.5, -0.02)
      f.on(fire, 'smallVase', 0.52, -0.02, { values: { height: 300, seed: 3 } })
      f.against('back', 'mirror', 2.6, { z: 1.36, gap: 0.002, values: { width: 950, height: 1250, style: 'arch' } })
      // Turned by 90, the rug's 3300 runs from the back wall towards the camera, from y 0.85 to
      // 4.15, and its 2500 lies between the sofas.
      f.put('rug', 2.6, 2.5, { turn: 90, values: { width: 3300, depth: 2500 } })
      // Turn -90 faces right and 90 faces left, so the pair look at each other from 1.55 either
      // side of the axis. The `n + 7` keeps their cushions apart: seeds are taken modulo 20, so
      // `n` = 15 gives 16 here and 3 for the other.
      couch(f, 1.05, 2.45, -90, 1.95, n, { style: 'tufted', throw: false })
      couch(f, 4.15, 2.45, 90, 1.95, n + 7, { style: 'tufted', throw: false })
      // `styled` reads the width and depth of the table it is given and scales its offsets by
      // them, so the arrangement follows when the table is resized. `n % 4` picks the arrangement:
      // `n` = 6 lays the open book.
      styled(f, f.put('coffeeTable', 2.6, 2.4, { turn: 90, values: { width: 1150, depth: 700 } }), n)
      for (const x of [0.5, 4.7]) lampTable(f, x, 1.1, n)
      hanging(f, 2.6, 2.4, 2.15)
      return { eye: [2.6, 6.25, 1.28], at: [2.6, 0.4, 1.12], lens: 27, sun: 205 }
    },
    { hour: 'morning' },
  ),

  /** A long low board under the screen, slats behind it; the sofa looks at it from the side. */
  mediaWall: living(
    { width: 5.4, depth: 6.1, height: 2.6 },
    'modern',
    (f, n) => {
      // In this low room the curtain is held down by the ceiling: 2.3 + 0.28 would be 2.58, but
      // the limit is 2.6 - 0.08, so it becomes 2520 mm high.
      terraceDoors(f, 'right', 2.0, 2.6, { panes: 3 })
      garden(f)
      // The panel's height follows the room: 2.6 m gives 2600 - 10 = 2590 mm, which leaves a
      // centimetre under the ceiling.
      f.against('back', 'wallPanel', 2.75, {
        gap: 0.001,
        values: {
          width: 3600,
          height: Math.round(f.size.height * 1000) - 10,
          style: 'slatted',
          wood: f.interior.wood2,
        },
      })
      // Panel, board and screen share the middle 2.75 on the same wall. The gap of 0.04 against
      // the panel's 0.001 brings board and screen in front of the slats.
      const board = f.against('back', 'tvUnit', 2.75, {
        gap: 0.04,
        values: {
          width: 2900,
          height: 380,
          doors: 5,
          style: 'modern',
          front: f.interior.wood2,
          body: f.interior.wood2,
        },
      })
      f.against('back', 'television', 2.75, { gap: 0.04, z: 0.76, values: { width: 1500, height: 860, depth: 40 } })
      // The vase is 560 tall on a 380 board, so it rises past the screen's lower edge at 0.76. It
      // stays clear because 1.2 from the middle lies outside the screen's half width of 0.75; the
      // books at 1.15 do too.
      f.on(board, 'vase', -1.2, 0, { values: { height: 560 } })
      f.on(board, 'books', 1.15, 0, { values: { height: 70, seed: 4 } })
      f.put('rug', 2.5, 2.3, { values: { width: 3200, depth: 2300 } })
      couch(f, 0.66, 2.1, -90, 2.15, n, { style: 'low' })
      styled(f, f.put('glassTable', 2.2, 2.2, { turn: 90 }), n)
      f.put('armchair', 4.0, 2.5, { turn: 80 })
      // Frame sizes are centimetres here, unlike elsewhere in this room. Two 70 cm frames at 0.45
      // either side of 2.1 leave 20 cm between them, centred on the sofa below.
      gallery(f, 'left', 2.1, 1.15, [
        [-0.45, 0, 70, 94],
        [0.45, 0, 70, 94],
      ])
      lampTable(f, 0.55, 3.5, n)
      tree(f, 0.55, 0.6, 1.75)
      return { eye: [3.65, 5.7, 1.2], at: [2.4, 0.5, 1.0], lens: 29, sun: 20 }
    },
    { hour: 'morning' },
  ),

  /** Books from wall to wall, a sofa before them. */
  libraryWall: living(
    { width: 5.4, depth: 5.4, height: 2.9 },
    'industrial',
    (f, n) => {
      f.cover('back', f.interior.feature)
      // With 'all' the two windows share one curtain: its middle is 1.7 and its width 1.4 + 1.15 +
      // 0.9 = 3.45 m.
      windows(f, 'left', [1.0, 2.4], { width: 1.15, height: 1.9, low: 0.55, bars: 3, panes: 2 }, 'all')
      garden(f)
      // `each` is a wished width, not the final one: 4.75 / 1.19 rounds to 4 cases, which then
      // share the stretch at 1187 mm each. The seed steps by 4 modulo 9 from case to case, so with
      // `n` = 0 the four get 3, 7, 2 and 6.
      library(f, 'back', 0.35, 5.1, { height: 2550, each: 1.19, shelves: 6, seed: 2 + (n % 5) })
      f.put('rug', 2.75, 2.55, { values: { width: 3500, depth: 2400 } })
      couch(f, 2.6, 1.65, 0, 2.25, n, { style: 'tufted' })
      styled(f, f.put('coffeeTable', 2.55, 2.85, { values: { width: 1250, depth: 680 } }), n)
      f.put('armchair', 4.3, 2.5, { turn: 72 })
      f.put('floorLamp', 1.05, 1.35)
      lampTable(f, 4.15, 1.45, n)
      return { eye: [1.9, 5.2, 1.3], at: [2.85, 0.4, 1.1], lens: 26, sun: 165 }
    },
    { hour: 'morning' },
  ),

  /** A small sofa under a wall of pictures, seen straight on. */
  pictureWall: living(
    { width: 4.4, depth: 5.2, height: 2.85 },
    'bohemian',
    (f, n) => {
      // so many pictures want a quiet wall
      f.cover('back', 'plaster #435d6c')
      windows(f, 'right', [1.3], { width: 1.5, height: 1.9, low: 0.4, panes: 2 }, 'all')
      garden(f)
      f.put('rug', 2.2, 1.95, { values: { width: 2800, depth: 2000 } })
      couch(f, 2.15, 0.54, 0, 1.95, n)
      // Four columns, each listed lower frame first, with 6 cm between lower and upper: in the
      // first, 0.1 + 0.66 = 0.76 and the next starts at 0.82. The order matters, because `gallery`
      // alternates two kinds of picture by index and so gives each column one of both. The highest
      // edge is 1.02 + 1.12 + 0.36 = 2.5, under the ceiling at 2.85.
      gallery(f, 'back', 2.15, 1.02, [
        [-1.12, 0.1, 50, 66],
        [-1.12, 0.82, 50, 50],
        [-0.52, 0, 60, 84],
        [-0.52, 0.9, 60, 44],
        [0.2, 0.08, 74, 98],
        [0.2, 1.12, 50, 36],
        [0.9, 0, 54, 54],
        [0.9, 0.6, 54, 74],
      ])
      styled(f, f.put('coffeeTable', 2.1, 2.05, { values: { width: 850, depth: 850 } }), n)
      lampTable(f, 0.8, 0.5, n)
      tree(f, 3.62, 0.55, 1.5)
      f.put('basket', 0.85, 1.25)
      return { eye: [2.15, 4.95, 1.2], at: [2.15, 0.4, 1.12], lens: 38, sun: 35 }
    },
    { shape: 'square', hour: 'morning' },
  ),

  /** Three tall windows in a row behind the sofa, the low sun through all of them. */
  sashRow: living(
    { width: 5.6, depth: 5.6, height: 3.1 },
    'modernfarmhouse',
    (f, n) => {
      f.cover('left', f.interior.feature)
      windows(f, 'back', [1.2, 2.8, 4.4], { width: 0.95, height: 2.2, low: 0.45, bars: 3 }, 'each')
      garden(f)
      f.put('rug', 2.8, 2.25, { values: { width: 3400, depth: 2400 } })
      couch(f, 2.8, 1.15, 0, 2.4, n)
      styled(f, f.put('coffeeTable', 2.75, 2.3), n)
      // The signs of the turns mirror the sides: a negative turn on the left and a positive one on
      // the right face both chairs inwards to the table.
      f.put('armchair', 1.25, 2.15, { turn: -62 })
      f.put('armchair', 4.35, 2.2, { turn: 64 })
      lampTable(f, 4.4, 0.85, n)
      tree(f, 0.62, 0.75, 1.75)
      hanging(f, 2.75, 2.3, 2.0, { width: 640, depth: 640 })
      return { eye: [3.3, 5.4, 1.25], at: [2.75, 0.4, 1.12], lens: 26, sun: 248 }
    },
    { hour: 'morning' },
  ),

  /** A wide passage in the wall, the table for six beyond it. */
  diningBeyond: living(
    { width: 5.0, depth: 8.2, height: 2.75 },
    'mediterranean',
    (f, n) => {
      // The passage runs from x 1.75 to 4.3 in a wall at y 2.75. Dining lies at smaller y, the
      // sofa at larger y, and the wall pieces below are built from these three numbers.
      const [from, to, wall] = [1.75, 4.3, 2.75]
      f.partition([0.005, wall], [from, wall]).partition([to, wall], [4.995, wall])
      // Closes the wall above the passage: 2.55 wide, middle at 3.025, and 2.75 - 2.25 = 0.5 high
      // from 2.25 upwards. The 2.25 appears twice and both must change together, or the piece no
      // longer ends at the ceiling.
      masonry(f, (from + to) / 2, wall, [to - from, 0.12, f.size.height - 2.25], f.interior.wall, 2.25)
      f.cover('back', f.interior.feature)
      terraceDoors(f, 'right', 4.7, 2.4)
      windows(f, 'right', [1.35], { width: 1.5, height: 1.9, low: 0.4, panes: 2 })
      garden(f)
      const table = f.put('diningTable', 2.95, 1.35, { values: { width: 1700, depth: 900 } })
      // Offsets count from the table's middle, written again as 2.95 and 1.35 below, so moving the
      // table means changing those too. Turn 0 looks away from the back wall and 180 towards it,
      // which makes both rows face the table.
      for (const [x, y, turn] of [
        [-0.45, -0.62, 0],
        [0.45, -0.62, 0],
        [-0.45, 0.64, 180],
        [0.45, 0.64, 176],
      ])
        f.put('chair', 2.95 + x, 1.35 + y, { turn })
      f.on(table, 'vase', 0, 0, { values: { height: 480 } })
      hanging(f, 2.95, 1.35, 1.6, { width: 560, depth: 560 })
      f.put('rug', 2.3, 4.35, { values: { width: 3100, depth: 2100 } })
      couch(f, 0.62, 4.4, -90, 2.05, n)
      f.put('armchair', 3.85, 4.1, { turn: 66 })
      styled(f, f.put('coffeeTable', 2.15, 4.3, { turn: 90, values: { width: 950, depth: 700 } }), n)
      canvas(f, 'left', 4.4, 1.2, 1.2, 0.85)
      canvas(f, 'back', 2.95, 1.15, 0.8, 1.0)
      tree(f, 0.5, 3.06, 1.6)
      return { eye: [3.4, 7.9, 1.25], at: [2.35, 1.0, 1.02], lens: 27, sun: 22 }
    },
    { hour: 'morning' },
  ),

  /** Under the roof beams, by a fire of bricks. */
  underBeams: living(
    { width: 5.0, depth: 6.0, height: 2.4 },
    'ethnic',
    (f, n) => {
      // These are distances from the back wall, 1.2 apart; the last, 5.3, would not fit in the
      // width of 5.0.
      beams(f, [0.5, 1.7, 2.9, 4.1, 5.3])
      windows(f, 'left', [1.5, 2.9], { width: 0.85, height: 0.95, low: 0.9, panes: 2, bars: 1 })
      garden(f)
      // A brick block 0.5 thick with its middle at 0.252 fills y 0.002 to 0.502. The fireplace
      // therefore uses `put` with its own y, since `against` the back wall would place it inside
      // the bricks.
      f.partition([1.6, 0.252], [3.4, 0.252], { thickness: 0.5, finish: 'whiteBricks' })
      const fire = f.put('fireplace', 2.5, 0.69, {
        values: { width: 1350, height: 1000, finish: 'whiteBricks', style: 'modern' },
      })
      f.on(fire, 'smallVase', -0.42, 0, { values: { height: 290 } })
      f.on(fire, 'candles', 0.4, 0)
      canvas(f, 'back', 0.8, 1.15, 0.6, 0.8)
      f.put('logBasket', 1.3, 0.65)
      f.put('rug', 2.55, 2.35, { values: { width: 3000, depth: 2100 } })
      couch(f, 4.35, 2.25, 90, 2.05, n)
      f.put('armchair', 1.05, 2.05, { turn: -68 })
      styled(f, f.put('coffeeTable', 2.75, 2.3, { turn: 90, values: { width: 1000, depth: 700 } }), n)
      lampTable(f, 4.5, 0.75, n)
      return { eye: [1.55, 5.75, 1.15], at: [2.7, 0.4, 0.98], lens: 27, sun: 170 }
    },
    { hour: 'evening' },
  ),

  /** An old apartment: mouldings from the floor to the ceiling, a curved sofa in the middle of the room. */
  mouldings: living(
    { width: 5.2, depth: 6.0, height: 3.15 },
    'contemporary hollywoodregency',
    (f, n) => {
      // Takes the colour code out of the wall finish: 'plaster #435d6c' would yield '#435d6c'. A
      // finish that names no colour, such as 'whiteBricks', gives no match and the fixed tone
      // steps in.
      const paint = /#\w+/.exec(f.interior.wall)?.[0] ?? '#efe9dd',
        height = Math.round(f.size.height * 1000) - 10
      // 5190 in a 5.2 m room leaves 5 mm at both ends, and the height is 3150 - 10 = 3140.
      f.against('back', 'mouldedPanel', 2.6, { gap: 0.001, values: { width: 5190, height, wood: paint } })
      terraceDoors(f, 'left', 2.0, 1.5, { height: 2.5, bars: 3 })
      terraceDoors(f, 'left', 4.2, 1.5, { height: 2.5, bars: 3 })
      garden(f)
      f.cover('floor', 'oakHerringbone')
      roundRug(f, 2.7, 2.35, 3.1)
      couch(f, 2.75, 1.45, 0, 2.4, n, { style: 'round' })
      styled(f, f.put('ribbedTable', 2.65, 2.65, { values: { top: f.interior.wood, legs: f.interior.wood } }), n)
      f.put('armchair', 4.15, 2.3, { turn: 76 })
      f.put('floorLamp', 4.5, 1.0)
      canvas(f, 'back', 2.75, 1.25, 1.5, 1.1, { depth: 40 })
      f.put('branches', 0.65, 0.6, { values: { height: 1750, width: 950, depth: 950 } })
      return { eye: [2.9, 5.75, 1.25], at: [2.65, 0.4, 1.18], lens: 29, sun: 165 }
    },
    { hour: 'morning' },
  ),
} satisfies Layouts
