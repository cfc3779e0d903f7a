/*
 * Furnishes small living rooms and corners for pictures taken from near. A callback covers walls
 * or sets windows, adds the light from behind the camera with `garden`, places the furniture and
 * returns the camera, which stands 25 to 30 cm before the front wall. Plan positions are metres
 * from the left end of the back wall and from that wall, and sizes under `values` are millimetres.
 * The number `n` changes details such as the seed of books, not where the furniture stands.
 * Helpers shared with other living rooms do the repeated work, so a change to them reaches beyond
 * these rooms.
 */
import { garden, hanging, living, masonry, type Layouts } from './layout'
import { around, canvas, couch, gallery, lampTable, library, roundRug, styled, tree, windows } from './parlour'

/** Corners of living rooms, seen from near: a chair, a lamp, something to read or to play. */
export const cornerRooms = {
  /** One chair by a tall window. */
  readingWindow: living(
    { width: 3.6, depth: 4.6, height: 2.8 },
    'scandinavian',
    (f, n) => {
      f.cover('back', 'plaster #bcc4bb')
      windows(f, 'left', [1.35], { width: 1.3, height: 2.1, low: 0.35, panes: 2, bars: 3 }, 'all')
      garden(f)
      roundRug(f, 1.55, 1.4, 1.9)
      f.put('armchair', 1.75, 1.0, { turn: 24 })
      f.put('floorLamp', 2.55, 0.5)
      f.put('pouf', 1.35, 1.72, { values: { width: 430, depth: 430, height: 330 } })
      const table = f.put('sideTable', 2.4, 1.2)
      // The remainder keeps the seed between 1 and 9: 8 gives 9, and 9 gives 1 again. The same `n`
      // therefore gives the same books each time.
      f.on(table, 'books', 0.02, -0.04, { turn: 25, values: { width: 200, height: 70, seed: 1 + (n % 9) } })
      canvas(f, 'back', 1.65, 1.28, 0.72, 0.96)
      tree(f, 0.55, 0.55, 1.55)
      // The points are across, away from the back wall, and up. The eye is thus 4.3 m from that
      // wall and 1.15 m high. A sun at 172 is almost exactly left, on the side of the window.
      return { eye: [2.1, 4.3, 1.15], at: [1.72, 0.4, 1.08], lens: 50, sun: 172 }
    },
    { shape: 'tall', hour: 'morning' },
  ),

  /** The piano in its corner. */
  pianoCorner: living(
    { width: 4.8, depth: 5.2, height: 2.95 },
    'traditional',
    (f, n) => {
      f.cover('back', f.interior.feature)
      windows(f, 'right', [1.7], { width: 1.3, height: 2.15, low: 0.45, panes: 2, bars: 3 }, 'all')
      garden(f)
      const piano = f.against('back', 'piano', 1.75, { gap: 0.03 })
      f.on(piano, 'tableLamp', -0.52, -0.08, { values: { width: 280, depth: 280, height: 420 } })
      f.on(piano, 'smallVase', 0.5, -0.08, { values: { height: 320 } })
      gallery(f, 'back', 1.75, 1.62, [
        [-0.3, 0.05, 50, 64],
        [0.3, 0.05, 50, 64],
      ])
      // The bench serves as the piano stool and so shares the piano's 1.75. With a depth of 360 mm
      // it reaches from 0.9 to 1.26 m before the wall.
      f.put('bench', 1.75, 1.08, {
        values: { width: 780, depth: 360, height: 480, style: 'padded', fabric: f.interior.fabric2 },
      })
      f.put('rug', 2.5, 2.1, { values: { width: 2900, depth: 2000 } })
      f.put('wingChair', 3.45, 1.5, { turn: 44 })
      lampTable(f, 4.05, 0.75, n)
      tree(f, 0.55, 0.6, 1.5)
      return { eye: [3.1, 4.9, 1.25], at: [2.15, 0.4, 1.1], lens: 31, sun: 25 }
    },
    { hour: 'evening' },
  ),

  /** Green from the floor to the ceiling, a chair in the middle of it. */
  winterGarden: living(
    { width: 4.2, depth: 4.8, height: 2.8 },
    'tropical bohochic',
    (f, n) => {
      // Windows 1.05 m wide at steps of 1.25 m leave piers of 0.2 m. The left wall repeats the
      // step, so a new width needs new places on both walls.
      windows(f, 'back', [0.95, 2.2, 3.45], { width: 1.05, height: 2.2, low: 0.35, bars: 2 })
      windows(f, 'left', [0.85, 2.1], { width: 1.05, height: 2.2, low: 0.35, bars: 2 })
      garden(f)
      roundRug(f, 2.15, 1.7, 2.3, 'jute')
      f.put('rattanChair', 2.35, 1.25, { turn: 22 })
      f.put('pouf', 1.72, 2.0, { values: { height: 340 } })
      const table = f.put('sideTable', 3.0, 1.55)
      f.on(table, 'books', 0, -0.06, { values: { width: 200, height: 50, seed: 1 + (n % 9) } })
      f.on(table, 'cup', 0.04, 0.13)
      // At 0.75 m from the left wall, a palm 1.5 m wide just reaches that wall; a wider one would
      // go through it. The plants have fixed sizes and seeds, so this dense arrangement does not
      // change with `n`.
      f.put('palm', 0.75, 0.8, { values: { height: 2100, width: 1500, depth: 1500, seed: 3 } })
      f.put('ficus', 3.55, 0.6, { values: { height: 1850, width: 900, depth: 900, seed: 6 } })
      f.put('monstera', 3.5, 1.9)
      f.put('fern', 1.5, 0.5, { values: { height: 650 } })
      f.put('snakePlant', 3.0, 0.42, { values: { height: 900 } })
      f.put('fern', 0.5, 2.0, { values: { height: 560, seed: 7 } })
      // `hanging` works out the height itself: 2.8 - 1.95 gives 850 mm, from the lower edge to the
      // ceiling. A height among these values would be overwritten.
      hanging(f, 2.2, 1.5, 1.95, { width: 480, depth: 480 })
      return { eye: [2.5, 4.5, 1.2], at: [2.1, 0.4, 1.1], lens: 47, sun: 235 }
    },
    { shape: 'tall', hour: 'morning' },
  ),

  /** Along a sofa to the window. */
  alongTheSofa: living(
    { width: 3.7, depth: 6.6, height: 2.6 },
    'minimalist',
    (f, n) => {
      f.cover('left', f.interior.feature)
      windows(f, 'back', [1.95], { width: 1.9, height: 2.0, low: 0.35, panes: 2 }, 'all')
      garden(f)
      // The turn swaps the sides on the plan: the 2.9 m now run away from the back wall, from 0.85
      // to 3.75 m, alongside the sofa.
      f.put('rug', 1.95, 2.3, { turn: 90, values: { width: 2900, depth: 2000 } })
      couch(f, 0.62, 2.2, -90, 2.2, n)
      canvas(f, 'left', 2.2, 1.15, 1.3, 0.95)
      styled(f, f.put('coffeeTable', 2.05, 2.3, { turn: 90, values: { width: 850, depth: 850 } }), n)
      lampTable(f, 0.5, 0.75, n)
      tree(f, 3.1, 0.75, 1.9)
      hanging(f, 2.05, 2.3, 1.72, { width: 620, depth: 620 })
      return { eye: [1.85, 6.3, 1.2], at: [1.6, 0.4, 1.0], lens: 56, sun: 255 }
    },
    { shape: 'tall', hour: 'morning' },
  ),

  /** Low tables, things to sit on the floor. */
  lowLounge: living(
    { width: 5.0, depth: 5.2, height: 2.65 },
    'ethnic',
    (f, n) => {
      f.cover('back', f.interior.feature)
      windows(f, 'left', [1.8], { width: 2.0, height: 1.7, low: 0.45, panes: 2 }, 'all')
      garden(f)
      f.put('rug', 2.5, 2.0, { values: { width: 3400, depth: 2400 } })
      const table = f.put('coffeeTable', 2.45, 1.95, { values: { width: 1050, depth: 1050, height: 300 } })
      styled(f, table, n)
      // The first two numbers repeat the position of the table, as does the lamp further down.
      // Whoever moves the table must change all three, or the seats and the light stay behind.
      around(f, 2.45, 1.95, 1.12, [
        [-122, 'floorCushion'],
        [-32, 'pouf'],
        [34, 'floorCushion'],
        [108, 'pouf'],
      ])
      // The low unit serves as a shelf. What stands on it is placed from its middle, so offsets
      // must stay within 1.2 m, half its width.
      const shelf = f.against('back', 'tvUnit', 2.5, { values: { width: 2400, height: 360 } })
      f.on(shelf, 'tableLamp', -0.85, 0)
      f.on(shelf, 'vase', 0.8, 0, { values: { height: 620 } })
      f.on(shelf, 'books', 0.15, 0, { values: { height: 90, seed: 2 } })
      gallery(f, 'back', 2.4, 0.98, [
        [-0.55, 0.1, 52, 70],
        [0.02, 0, 46, 46],
        [0.02, 0.54, 46, 34],
        [0.6, 0.1, 52, 70],
      ])
      f.put('palm', 4.45, 0.65, { values: { height: 1750, width: 1200, depth: 1200 } })
      f.put('cactus', 0.4, 0.4, { values: { height: 1050 } })
      f.put('basket', 0.55, 3.0)
      hanging(f, 2.45, 1.95, 1.55, { width: 700, depth: 700 })
      return { eye: [3.2, 4.9, 1.1], at: [2.45, 0.4, 0.85], lens: 28, sun: 160 }
    },
    { hour: 'evening' },
  ),

  /** The last glass of the evening: dark walls, brass, two chairs. */
  nightcap: living(
    { width: 4.0, depth: 4.6, height: 2.85 },
    'artdeco',
    (f, n) => {
      // `cover` can be chained, so both walls get their finish in one statement.
      f.cover('back', f.interior.feature).cover('left', f.interior.feature)
      windows(f, 'right', [1.6], { width: 1.2, height: 2.0, low: 0.5, panes: 2 }, 'all')
      garden(f)
      const bar = f.against('back', 'sideboard', 2.0, { values: { width: 1700, height: 860 } })
      f.on(bar, 'tableLamp', -0.6, 0, { values: { height: 560 } })
      f.on(bar, 'vase', 0.6, 0, { values: { height: 600 } })
      f.on(bar, 'tray', 0.05, 0.03)
      f.against('back', 'mirror', 2.0, { z: 1.15, gap: 0.002, values: { width: 950, height: 950, style: 'round' } })
      // The room is built around x = 2.0, the middle of its 4 m. The lamps are 1.05 m to either
      // side and the armchairs 0.88 m, with opposite turns, while eye and target also lie on that
      // line. Moving one thing alone breaks the symmetry.
      for (const x of [0.95, 3.05]) f.against('back', 'wallLamp', x, { z: 1.5, gap: 0.001 })
      roundRug(f, 2.0, 1.9, 2.5)
      f.put('armchair', 1.12, 1.75, { turn: -52 })
      f.put('armchair', 2.88, 1.75, { turn: 52 })
      const table = f.put('sideTable', 2.0, 1.75, { values: { width: 520, depth: 520, height: 480 } })
      f.on(table, 'books', 0, 0, { values: { width: 200, height: 50, seed: 1 + (n % 9) } })
      return { eye: [2.0, 4.35, 1.2], at: [2.0, 0.4, 1.08], lens: 33, sun: 180 }
    },
    { shape: 'square', hour: 'evening', outside: 'dusk' },
  ),

  /** The sofa in a niche of books. */
  bookNiche: living(
    { width: 4.8, depth: 5.2, height: 2.75 },
    'modernfarmhouse',
    (f, n) => {
      f.cover('back', f.interior.feature)
      windows(f, 'left', [1.9], { width: 1.5, height: 1.9, low: 0.5, panes: 2, bars: 2 }, 'all')
      garden(f)
      // The shelves end 0.45 m below the ceiling, at 2.3 m, to leave space for the bulkhead. The
      // height is rounded to whole millimetres because subtracting decimals can leave a tiny
      // fraction.
      const high = f.size.height - 0.45,
        paint = f.interior.kitchen.front
      library(f, 'back', 0.02, 1.12, {
        height: Math.round(high * 1000),
        depth: 420,
        each: 1.1,
        wood: paint,
        seed: 3,
        style: 'modern',
      })
      // This mirrors the left bookcase: each is 1.1 m wide and begins 2 cm from its side wall.
      // Between them remain 2.56 m, from 1.12 to 3.68, which hold the sofa of 2.3 m with 13 cm to
      // spare at either end.
      library(f, 'back', 3.68, 4.78, {
        height: Math.round(high * 1000),
        depth: 420,
        each: 1.1,
        wood: paint,
        seed: 6,
        style: 'modern',
      })
      // The bulkhead rests at the top of the shelves and closes the niche. It is as deep as they
      // are, and 2.3 + 0.44 ends 1 cm below the ceiling. Only `high` follows the room's size; the
      // width of 4.79 and the middle at 2.4 must be changed by hand.
      masonry(f, 2.4, 0.215, [4.79, 0.42, 0.44], paint, high)
      couch(f, 2.4, 0.56, 0, 2.3, n)
      canvas(f, 'back', 2.4, 1.15, 1.35, 0.85)
      f.put('rug', 2.4, 2.15, { values: { width: 3000, depth: 2000 } })
      styled(f, f.put('coffeeTable', 2.4, 2.0), n)
      f.put('pouf', 3.5, 1.95)
      return { eye: [2.2, 4.95, 1.2], at: [2.4, 0.4, 1.1], lens: 28, sun: 160 }
    },
    { hour: 'noon' },
  ),

  /** A desk at the sofa's back. */
  deskBehind: living(
    { width: 5.8, depth: 6.0, height: 2.75 },
    'contemporary',
    (f, n) => {
      f.cover('back', f.interior.feature)
      windows(f, 'right', [1.2, 2.8], { width: 1.35, height: 2.1, low: 0.3 }, 'all')
      garden(f)
      f.put('rug', 2.0, 2.3, { turn: 90, values: { width: 3000, depth: 2300 } })
      // A turn of 90 makes the sofa face left, so its back is towards the desk, which has the same
      // 2.2 and the same turn. Shift them together.
      couch(f, 2.95, 2.2, 90, 2.15, n)
      const desk = f.put('desk', 3.78, 2.2, { turn: 90, values: { width: 1700, depth: 600 } })
      // Four degrees more than the desk, so that the chair stands slightly askew.
      f.put('chair', 4.4, 2.25, { turn: 94 })
      f.on(desk, 'tableLamp', -0.62, 0, { values: { height: 460 } })
      f.on(desk, 'books', 0.5, 0, { values: { height: 100, seed: 2 } })
      f.put('armchair', 0.75, 1.9, { turn: -78 })
      styled(f, f.put('coffeeTable', 1.75, 2.2, { turn: 90, values: { width: 900, depth: 700 } }), n)
      gallery(f, 'back', 2.0, 1.1, [
        [-0.75, 0, 66, 88],
        [0, 0, 66, 88],
        [0.75, 0, 66, 88],
      ])
      const board = f.against('back', 'sideboard', 2.0, { values: { width: 2000, height: 680 } })
      f.on(board, 'vase', -0.75, 0)
      f.on(board, 'books', 0.7, 0, { values: { height: 80 } })
      tree(f, 3.65, 0.55, 1.8)
      return { eye: [2.5, 5.75, 1.35], at: [2.6, 0.4, 1.05], lens: 28, sun: 15 }
    },
    { hour: 'evening' },
  ),

  /** The sun on the end of a sofa. */
  sunPatch: living(
    { width: 3.6, depth: 4.4, height: 2.7 },
    'coastal',
    (f, n) => {
      f.cover('back', f.interior.feature)
      windows(f, 'left', [1.7], { width: 1.7, height: 2.1, low: 0.25, panes: 2 })
      garden(f)
      // The sofa reaches from 1.2 to 3.5 m. The camera at 1.35 looks towards 1.5 and therefore
      // sees its left end, beside which the lamp table stands, ending at 1.03 m.
      couch(f, 2.35, 0.56, 0, 2.3, n)
      lampTable(f, 0.85, 0.55, n, { height: 540, width: 360, depth: 360 })
      f.put('rug', 2.0, 1.75, { values: { width: 2600, depth: 1700 } })
      const table = f.put('coffeeTable', 1.75, 1.7, { values: { width: 820, depth: 820 } })
      styled(f, table, n)
      canvas(f, 'back', 1.95, 1.15, 0.95, 1.2)
      return { eye: [1.35, 4.1, 1.1], at: [1.5, 0.4, 1.02], lens: 58, sun: 168 }
    },
    { shape: 'tall', hour: 'morning' },
  ),

  /** Little, and each thing in its place. */
  stillLife: living(
    { width: 4.2, depth: 4.8, height: 2.75 },
    'ethnic',
    (f, n) => {
      f.cover('back', f.interior.feature)
      windows(f, 'left', [1.5], { width: 1.4, height: 2.2, low: 0.2, panes: 2 })
      garden(f)
      const board = f.against('back', 'sideboard', 2.1, { values: { width: 1750 } })
      f.on(board, 'bowl', -0.55, 0, { values: { width: 300, depth: 300, height: 90 } })
      // This seed runs from 2 to 8: 6 gives 8, and 7 begins at 2 again.
      f.on(board, 'books', 0.2, 0.03, { values: { height: 90, seed: 2 + (n % 7) } })
      f.on(board, 'tableLamp', 0.66, 0, { values: { height: 480 } })
      canvas(f, 'back', 2.1, 1.0, 0.95, 1.25)
      f.put('armchair', 3.35, 1.3, { turn: 56 })
      roundRug(f, 2.5, 1.75, 2.2)
      f.put('branches', 0.66, 0.55, { values: { height: 1500, width: 700, depth: 700 } })
      return { eye: [2.1, 4.5, 1.15], at: [2.15, 0.4, 1.02], lens: 36, sun: 170 }
    },
    { shape: 'square', hour: 'morning' },
  ),

  /** Books to the ceiling, and the chair to read them in. */
  loungeBooks: living(
    { width: 4.0, depth: 4.8, height: 2.75 },
    'midcenturymodern',
    (f, n) => {
      f.cover('back', f.interior.feature)
      windows(f, 'right', [1.7], { width: 1.4, height: 2.0, low: 0.4, panes: 2 }, 'all')
      garden(f)
      // The shelves fill 0.25 to 2.65 m, which is exactly two units of 1.2 m. Keep the length a
      // multiple of `each` when changing either end.
      library(f, 'back', 0.25, 2.65, { height: 2350, each: 1.2, seed: 1 + (n % 9) })
      roundRug(f, 1.9, 1.65, 2.3)
      f.put('loungeChair', 1.95, 1.3, { turn: 24 })
      // The ottoman has the turn of the chair and lies in the direction the chair faces, about 0.8
      // m from it. Turning the chair alone would leave it off to one side.
      f.put('ottoman', 1.56, 2.02, { turn: 24 })
      f.put('floorLamp', 2.85, 0.75, { turn: 180 })
      const table = f.put('sideTable', 2.75, 1.45)
      f.on(table, 'books', 0, 0, { turn: 20, values: { width: 200, height: 70, seed: 2 + (n % 7) } })
      f.put('snakePlant', 3.45, 0.5, { values: { height: 1050, width: 420, depth: 420 } })
      return { eye: [2.1, 4.5, 1.15], at: [1.98, 0.4, 1.05], lens: 48, sun: 25 }
    },
    { shape: 'tall', hour: 'evening' },
  ),

  /** A wing chair so near the fire that the feet get warm. */
  fireChair: living(
    { width: 4.2, depth: 4.8, height: 2.85 },
    'bohemian',
    (f, n) => {
      f.cover('back', f.interior.feature)
      windows(f, 'left', [1.6], { width: 1.2, height: 2.0, low: 0.45, panes: 2, bars: 2 }, 'all')
      garden(f)
      // The fireplace spans 1.025 to 2.475 m, so the firewood, which ends at 0.86 m, stays clear
      // of it. Its top at 1.12 m also carries the candles and the vase, and the canvas begins 0.2
      // m above.
      const fire = f.against('back', 'fireplace', 1.75, { values: { width: 1450, height: 1120 } })
      f.on(fire, 'candles', -0.5, 0)
      f.on(fire, 'vase', 0.48, 0, { values: { height: 420, width: 260, depth: 260 } })
      canvas(f, 'back', 1.75, 1.32, 0.8, 1.0)
      f.against('back', 'firewood', 0.62, { values: { width: 480, height: 850 } })
      f.put('rug', 2.0, 1.85, { values: { width: 2600, depth: 1800 } })
      f.put('wingChair', 2.85, 1.5, { turn: 62 })
      f.put('footstool', 2.05, 1.8, { turn: 62 })
      lampTable(f, 3.45, 0.75, n)
      return { eye: [1.75, 4.5, 1.2], at: [2.15, 0.4, 1.02], lens: 34, sun: 165 }
    },
    { shape: 'square', hour: 'evening' },
  ),

  /** A daybed before a painted landscape. */
  daybed: living(
    { width: 4.6, depth: 5.0, height: 2.75 },
    'bohochic',
    (f, n) => {
      // This finish is named outright instead of taken from the interior, so the landscape stays
      // whatever the interior; the daybed still takes the interior's fabric.
      f.cover('back', 'muralValley')
      windows(f, 'left', [1.6], { width: 1.7, height: 2.2, low: 0.2, panes: 2 }, 'all')
      garden(f)
      f.put('rug', 2.35, 1.6, { values: { width: 3000, depth: 2000 } })
      // Here the seed has twenty values, 1 to 20, so it repeats later than the seeds of books: 19
      // gives 20, and 20 gives 1.
      f.put('daybed', 2.3, 0.85, { values: { style: 'soft', fabric: f.interior.fabric, seed: 1 + (n % 20) } })
      styled(f, f.put('coffeeTable', 2.2, 2.0, { values: { width: 850, depth: 850 } }), n)
      lampTable(f, 3.75, 0.65, n)
      f.put('rattanChair', 3.6, 1.75, { turn: 62 })
      tree(f, 0.65, 0.6, 1.7)
      return { eye: [2.3, 4.7, 1.15], at: [2.35, 0.4, 1.02], lens: 30, sun: 165 }
    },
    { hour: 'morning' },
  ),
} satisfies Layouts
