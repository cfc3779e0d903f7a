/*
 * Describes rooms as code: each layout gives a kind and size of room, and its `furnish` fills a
 * `Furnishing` and returns the camera's view. Walls are covered and openings made first, then the
 * furniture is placed; what stands on a piece comes after it, because `on` needs the `Put` that
 * `put` or `against` gave back. Positions and openings are in metres, sizes inside `values` in
 * millimetres. The number `n` picks variants such as seeds, plants and picture groups. Nothing is
 * random, so the same `n` and interior lead to the same calls.
 */
import type { Furnishing, Put, RoomSize, Side } from './furnishing'

/** How a room is furnished: in metres from the left end of the back wall, and where the camera stands. */
export interface Layout {
  /**
   * Layouts of one kind share a number: both bedrooms have 4, and every living room gets 15 from
   * `living`.
   */
  type: number
  /**
   * Not unique, as several layouts are a 'Living room' or a 'Bedroom'. The key in `layouts` is
   * what tells them apart.
   */
  name: string
  /**
   * In metres. Most positions in `furnish` are fixed numbers chosen for this size, so a change
   * here means going through them too.
   */
  size: RoomSize
  /** Sides of a terrace without a wall. */
  open?: Side[]
  /**
   * Works by its calls on `f`; only the view is returned. `n` should be a whole number from 0 up,
   * as it is used for remainders that index lists. It changes what stands in the room, but each
   * layout's view is the same for every `n`.
   */
  furnish(f: Furnishing, n: number): View
}
/** `sun` is where it stands, in degrees on the plan: 180 left, 90 behind the camera. */
export interface View { eye: [number, number, number]; at: [number, number, number]; lens: number; sun: number }

/** Glass to the floor, or a window with a sill; with curtains. */
function daylight(f: Furnishing, side: Side, at: number, width: number, { low = 0.04, height = 2.3, curtain = true, n = 1 } = {}) {
  // `low` decides the kind: under 0.3 m it is a patio door without bars, above that a window, with
  // bars when `n` is a multiple of 3. Panes are about 1.1 m wide and at least two: 3.6 m gives
  // 3.27, so 3 panes, while 1.5 m gives 1.36 and is raised to 2.
  f.opening(side, low < 0.3 ? 'slidingPatioDoor' : 'doubleWindow', at, { width, height, altitude: low, values: { panes: Math.max(2, Math.round(width / 1.1)), bars: low < 0.3 ? 0 : n % 3 === 0 ? 1 : 0 } })
  // The curtain is 1.25 m wider than the opening, and metres become millimetres here: a 2.5 m door
  // gets 3750. Its height stays 0.1 m under the ceiling but never exceeds 2.6 m, which is the
  // limit that counts in rooms of 2.7 m and more. The seed runs from 1 to 9.
  if (curtain) f.against(side, 'curtain', at, { gap: 0.03, values: { width: (width + 1.25) * 1000, height: Math.min(f.size.height - 0.1, 2.6) * 1000, seed: 1 + (n % 9) } })
}
/** Behind the camera: half of a room's light comes from there. */
const garden = (f: Furnishing) => daylight(f, 'front', f.size.width * 0.32, Math.min(2.4, f.size.width * 0.5), { curtain: false })

/** A place to read or write beyond the picture's edge: the room is an L. */
export function nook(f: Furnishing, n: number) {
  // The front wall is at `depth`, so everything placed at `depth` plus something lies beyond it.
  const { depth } = f.size
  // Odd numbers get the reading chair with its lamp, even ones, 0 included, the desk.
  if (n % 2) {
    f.put('readingChair', 1.0, depth + 0.85, { turn: -120 })
    f.put('floorLamp', 0.5, depth + 0.25)
  } else {
    // Turned a quarter, so its 1.2 m run along the depth of the room. The chair has the same depth
    // and the opposite turn, which makes the two face each other.
    f.put('desk', 0.42, depth + 0.85, { turn: -90, values: { width: 1200 } })
    f.put('officeChair', 1.05, depth + 0.85, { turn: 90 })
  }
}

/**
 * `at` is the middle of the group along the wall and `z` its height above the floor in metres;
 * `width` and `height` are for one picture, in millimetres.
 */
function pictures(f: Furnishing, side: Side, at: number, z: number, n: number, { width = 700, height = 950 } = {}) {
  // The distance between the two middles: one picture's width plus 12 cm of bare wall. 780 mm
  // gives 0.9 m.
  const apart = width / 1000 + 0.12
  // Every third `n` gets a single picture, half as wide again, in place of the pair. Within those,
  // even and odd choose the print: n = 2 hangs 'picture2', n = 5 'picture'.
  if (n % 3 === 2) {
    f.against(side, n % 2 ? 'picture' : 'picture2', at, { z, gap: 0.002, values: { width: width * 1.5, height } })
    return
  }
  // Half the distance to either side keeps the pair centred: around 2.86 with 0.9 between them
  // they hang at 2.41 and 3.31.
  f.against(side, 'picture', at - apart / 2, { z, gap: 0.002, values: { width, height } })
  f.against(side, 'picture2', at + apart / 2, { z, gap: 0.002, values: { width, height } })
}

/**
 * Goes round the interior's plants by remainder, then turns the name into a kind of furnishing.
 * With rubberPlant and olive, n = 0 gives 'ficus' and n = 1 'olive'. An unknown name or an empty
 * list ends as 'olive', so there is always a plant to place.
 */
const green = (f: Furnishing, n: number) => ({ olive: 'olive', rubberPlant: 'ficus', palm: 'palm', fern: 'fern', snakePlant: 'snakePlant', cactus: 'cactus' })[f.interior.plants[n % f.interior.plants.length]] ?? 'olive'

function coffee(f: Furnishing, x: number, y: number, n: number): Put {
  // Rectangular and industrial tables stand straight and get a fixed 1150 by 620 mm; the other
  // forms are turned by 12 degrees and keep their own size. The things on top are placed from the
  // table's middle, so they have to fit either way.
  const table = f.put('coffeeTable', x, y, { turn: f.interior.forms.coffeeTable === 'rectangular' || f.interior.forms.coffeeTable === 'industrial' ? 0 : 12, values: f.interior.forms.coffeeTable === 'rectangular' || f.interior.forms.coffeeTable === 'industrial' ? { width: 1150, depth: 620 } : {} })
  f.on(table, 'books', -0.17, 0.06, { turn: 24, values: { seed: 1 + (n % 9) } })
  // Multiplying by 3 before the remainder leaves only the seeds 1, 4 and 7, so the vase changes in
  // another rhythm than the books.
  f.on(table, 'smallVase', 0.2, -0.1, { values: { seed: 1 + ((n * 3) % 9) } })
  f.on(table, 'bowl', 0.13, 0.17, { values: { width: 190, depth: 190, height: 60, filled: n % 2 === 0 } })
  return table
}
/**
 * Positions are shares of the board's width, so the same arrangement fits a short and a long one:
 * on a board of 1.8 m the vase and the lamp stand 0.61 m left and right of the middle.
 * `board.width` counts in metres here, unlike the widths in `values`.
 */
function dressed(f: Furnishing, board: Put, n: number) {
  f.on(board, 'vase', -board.width * 0.34, 0, { values: { seed: 1 + (n % 9) } })
  // Four seeds ahead of the vase: for n = 5 the vase has 6 and the books have wrapped round to 1.
  f.on(board, 'books', board.width * 0.02, 0.02, { values: { seed: 1 + ((n + 4) % 9), height: 90 } })
  f.on(board, 'tableLamp', board.width * 0.34, 0)
}
/**
 * Places are measured from the middle of the table, not of the room, so they have to match the
 * chairs that the caller sets around it.
 */
function laid(f: Furnishing, table: Put, places: [along: number, forward: number, turn: number][]) {
  for (const [along, forward, turn] of places) f.on(table, 'crockery', along, forward, { turn })
}

const living = (size: RoomSize, furnish: Layout['furnish']): Layout => ({ type: 15, name: 'Living room', size, furnish })

/**
 * Each key is a layout's own name. `satisfies` at the end checks every entry against `Layout` and
 * still keeps the exact keys in the type, which an annotation as a record would lose.
 */
export const layouts = {
  /** Sofa before the back wall, glass doors on the left, an armchair that looks back. */
  sofaWall: living({ width: 5.4, depth: 5.6, height: 2.8 }, (f, n) => {
    f.cover('back', f.interior.feature)
    daylight(f, 'left', 2.15, 2.5, { n })
    garden(f)
    f.against('back', 'sofa', 2.85, { gap: 0.1, values: { width: 2400 } })
    f.put('rug', 2.75, 2.1, { values: { width: 3300, depth: 2250 } })
    coffee(f, 2.55, 1.98, n)
    const small = f.put('sideTable', 3.36, 2.3)
    f.on(small, 'candles', 0.02, 0)
    f.put('armchair', 4.4, 2.35, { turn: 108 })
    f.put('floorLamp', 1.12, 0.5)
    f.put(green(f, n), 0.66, 0.66, { values: { seed: 1 + (n % 9) } })
    pictures(f, 'back', 2.86, 1.2, n, { width: 780, height: 1040 })
    dressed(f, f.against('right', 'sideboard', 1.5), n)
    // The sun stands between the camera's side (90) and the left (180), so it can reach both the
    // glass door on the left and the opening in the front wall. Layouts lit from the right have
    // small angles instead, such as 32.
    return { eye: [3.75, 5.2, 1.18], at: [2.7, 0.4, 1.04], lens: 26, sun: 148 }
  }),

  /** A corner sofa under a wide window, seen across the room. */
  cornerLight: living({ width: 5.8, depth: 5.4, height: 2.75 }, (f, n) => {
    f.cover('left', f.interior.feature)
    // A sill at 0.55 m makes this a window rather than a door, which leaves room for the sofa
    // under it. Its top is at 0.55 + 1.75 = 2.3 m.
    daylight(f, 'back', 3.0, 3.0, { low: 0.55, height: 1.75, n })
    garden(f)
    f.put('cornerSofa', 2.15, 1.0, { values: { style: 'left' } })
    f.put('roundRug', 2.9, 2.35, { values: { width: 2700, depth: 2700 } })
    coffee(f, 2.95, 2.35, n)
    f.put('armchair', 4.75, 2.0, { turn: 60 })
    f.put(green(f, n + 1), 5.15, 0.6, { values: { seed: 2 + (n % 9) } })
    const end = f.put('sideTable', 4.0, 0.55)
    f.on(end, 'tableLamp', 0, 0)
    pictures(f, 'left', 1.35, 1.3, n, { width: 620, height: 820 })
    // Hung from its lower end: 2.75 - 0.95 = 1.8 m above the floor, and the lamp is 950 mm high,
    // so it just meets the ceiling. The two numbers have to change together.
    f.put('pendantLamp', 2.9, 2.35, { z: f.size.height - 0.95, values: { height: 950 } })
    return { eye: [4.6, 5.05, 1.2], at: [2.6, 0.6, 0.92], lens: 26, sun: 205 }
  }),

  /** A long low board with books and pictures, two armchairs before it. */
  readingWall: living({ width: 5.2, depth: 5.2, height: 2.85 }, (f, n) => {
    f.cover('back', f.interior.feature)
    daylight(f, 'right', 1.95, 2.3, { n })
    garden(f)
    f.against('back', 'wideBookcase', 1.5, { values: { seed: 1 + (n % 9) } })
    // Kept in a variable, as the vase, the lamp and the books below are placed from its middle.
    const board = f.against('back', 'tvUnit', 3.72, { values: { width: 1900 } })
    f.on(board, 'vase', -0.62, 0, { values: { seed: 1 + (n % 9) } })
    f.on(board, 'tableLamp', 0.62, 0)
    f.on(board, 'books', -0.1, 0.03, { values: { seed: 2 + (n % 7) } })
    pictures(f, 'back', 3.72, 1.05, n, { width: 640, height: 860 })
    f.put('rug', 2.6, 2.35, { values: { width: 3000, depth: 2100 } })
    f.put('armchair', 1.35, 2.4, { turn: -68 })
    f.put('readingChair', 3.95, 2.6, { turn: 72 })
    coffee(f, 2.6, 2.3, n)
    f.put('floorLamp', 0.72, 1.5, { turn: 20 })
    return { eye: [1.95, 4.95, 1.22], at: [2.75, 0.4, 1.02], lens: 26, sun: 32 }
  }),

  /** The sofa from the side, the garden beyond. */
  gardenView: living({ width: 5.6, depth: 5.8, height: 2.8 }, (f, n) => {
    f.cover('left', f.interior.feature)
    daylight(f, 'back', 2.9, 3.6, { height: 2.35, n })
    garden(f)
    f.against('left', 'sofa', 2.3, { gap: 0.08, values: { width: 2500 } })
    // Turned a quarter so that its long side runs along the sofa, which stands against the left
    // wall.
    f.put('rug', 2.35, 2.35, { turn: 90, values: { width: 3100, depth: 2200 } })
    coffee(f, 2.05, 2.3, n)
    f.put('armchair', 3.75, 1.55, { turn: 38 })
    f.put('pouf', 3.55, 2.95)
    f.put(green(f, n), 5.05, 0.75, { values: { seed: 3 + (n % 9) } })
    pictures(f, 'left', 2.3, 1.2, n, { width: 760, height: 1000 })
    // The sofa's middle is at 2.3 and it is 2.5 m long, so it ends at 3.55; the small table stands
    // just past that end.
    const end = f.put('sideTable', 0.42, 3.95)
    f.on(end, 'tableLamp', 0, 0)
    dressed(f, f.against('right', 'sideboard', 2.5), n)
    return { eye: [4.25, 5.4, 1.2], at: [2.0, 1.2, 0.98], lens: 25, sun: 238 }
  }),

  /** A fire between two armchairs. */
  fireside: living({ width: 5.2, depth: 5.4, height: 2.9 }, (f, n) => {
    f.cover('back', f.interior.feature)
    daylight(f, 'left', 1.9, 2.1, { low: 0.5, height: 1.9, n })
    garden(f)
    // At 2.6, half of the room's 5.2 m. The mirror hangs on the same middle, and the bookcases at
    // 0.75 and 4.45 are both 1.85 m away from it.
    const fire = f.against('back', 'fireplace', 2.6)
    f.on(fire, 'candles', -0.42, -0.05)
    f.on(fire, 'smallVase', 0.45, -0.05, { values: { seed: 1 + (n % 9) } })
    f.against('back', 'mirror', 2.6, { z: 1.34, gap: 0.002, values: { width: 900, height: 1150 } })
    f.against('back', 'bookcase', 0.75, { values: { seed: 1 + (n % 9) } })
    // Shifted by 5 out of 9, so the two bookcases never get the same seed.
    f.against('back', 'bookcase', 4.45, { values: { seed: 1 + ((n + 5) % 9) } })
    f.put('rug', 2.6, 2.3, { values: { width: 2900, depth: 2100 } })
    f.put('armchair', 1.3, 2.2, { turn: -72 })
    f.put('armchair', 3.9, 2.2, { turn: 72 })
    coffee(f, 2.6, 2.35, n)
    return { eye: [2.95, 5.0, 1.25], at: [2.55, 0.4, 1.08], lens: 27, sun: 160 }
  }),

  /** The bed before a painted wall, morning sun from the side. */
  bedWall: { type: 4, name: 'Bedroom', size: { width: 4.6, depth: 5, height: 2.7 }, furnish(f, n) {
    f.cover('back', f.interior.feature)
    daylight(f, 'right', 2.0, 1.9, { low: 0.5, height: 1.85, n })
    garden(f)
    // Even numbers get a wide slatted panel behind the bed and both nightstands, odd ones a bed in
    // the interior's own form.
    const wide = n % 2 === 0
    if (wide) f.against('back', 'headboard', 2.2, { gap: 0.002, values: { width: 3150, height: 1150, style: 'slatted' } })
    // With the panel the bed moves 8.5 cm away from the wall to leave space for it, and takes a
    // low modern form so that the panel shows above it. The nightstands below move out for the
    // same reason.
    f.against('back', 'bed', 2.2, { gap: wide ? 0.085 : 0.02, ...(wide ? { values: { style: 'modern', height: 620 } } : {}) })
    // The loop mirrors the stands around the bed's middle: 2.2 - 1.24 = 0.96 and 2.2 + 1.24 =
    // 3.44. Multiplying by `side` mirrors the lamps as well, while the books go only to the left
    // stand and the vase to the right.
    for (const side of [-1, 1]) {
      const stand = f.against('back', 'nightstand', 2.2 + side * 1.24, { gap: wide ? 0.09 : 0.03 })
      f.on(stand, 'tableLamp', side * 0.07, -0.05, { values: { width: 300, depth: 300, height: 420 } })
      if (side < 0) f.on(stand, 'books', 0.09, 0.09, { turn: 20, values: { width: 200, height: 60, seed: 1 + (n % 9) } })
      else f.on(stand, 'smallVase', -0.13, 0.07, { values: { width: 130, depth: 130, height: 230, seed: 2 + (n % 8) } })
    }
    // Starts at 1.42 m, above the 1.15 m of the panel, so pictures and panel don't overlap on the
    // wall.
    pictures(f, 'back', 2.2, 1.42, n, { width: 600, height: 780 })
    f.put('rug', 2.3, 2.4, { values: { width: 2900, depth: 1900 } })
    f.put(green(f, n), 4.1, 0.52, { values: { width: 800, depth: 800, height: 1550, seed: 2 + (n % 9) } })
    return { eye: [1.45, 4.85, 1.35], at: [2.2, 0.5, 1.02], lens: 28, sun: 38 }
  } },

  /** The bed by the window, seen from its side. */
  bedWindow: { type: 4, name: 'Bedroom', size: { width: 4.8, depth: 5, height: 2.75 }, furnish(f, n) {
    f.cover('left', f.interior.feature)
    daylight(f, 'back', 2.7, 2.6, { height: 2.3, n })
    garden(f)
    f.against('left', 'bed', 1.95, { gap: 0.02 })
    for (const side of [-1, 1]) {
      const stand = f.against('left', 'nightstand', 1.95 + side * 1.22, { gap: 0.03 })
      f.on(stand, 'tableLamp', 0.04, -0.04, { values: { width: 290, depth: 290, height: 420 } })
    }
    pictures(f, 'left', 1.95, 1.4, n, { width: 560, height: 740 })
    f.put('rug', 2.3, 2.0, { turn: 90, values: { width: 2800, depth: 1900 } })
    f.put('armchair', 3.9, 1.15, { turn: 42 })
    f.put('pendantLamp', 2.35, 1.95, { z: f.size.height - 0.8, values: { height: 800 } })
    f.against('right', 'dresser', 2.9)
    f.put(green(f, n + 1), 0.55, 0.5, { values: { width: 600, depth: 600, height: 1250, seed: 4 } })
    return { eye: [4.2, 4.6, 1.32], at: [1.6, 1.3, 0.9], lens: 26, sun: 235 }
  } },

  /** One line of cabinets, an island with stools, lamps over it. */
  islandKitchen: { type: 12, name: 'Kitchen', size: { width: 5.2, depth: 5.4, height: 2.75 }, furnish(f, n) {
    // Tiles take the place of the feature wall here, as this wall is the one behind the worktop.
    f.cover('back', f.interior.kitchen.tiles)
    daylight(f, 'left', 2.3, 2.2, { low: 0.04, n, curtain: false })
    garden(f)
    f.against('back', 'tallCabinet', 0.32, { gap: 0 })
    f.against('back', 'ovenCabinet', 0.92, { gap: 0 })
    const sink = f.against('back', 'sinkCabinet', 1.63, { gap: 0 })
    // The middles are 0.6 m apart and continue the row from the sink. The last cabinet, 760 mm
    // around 4.81, closes it at 5.19 of the room's 5.2 m, so moving one cabinet means moving its
    // neighbours.
    const units = [2.33, 2.93, 3.53, 4.13].map(x => f.against('back', 'baseCabinet', x, { gap: 0 }))
    f.against('back', 'baseCabinet', 4.81, { gap: 0, values: { width: 760, drawers: 0 } })
    // Placed 0.3 m right of the second unit's middle, 2.93 + 0.3 = 3.23, which is over the joint
    // with the third one. The hood uses the same 3.23 and has to follow if the cooktop moves.
    f.on(units[1], 'cooktop', 0.3, 0.02, { values: { width: 600 } })
    // The height fills the space up to the ceiling: 2750 - 1620 = 1130 mm. Framed kitchens also
    // get a broader, deeper hood.
    f.against('back', 'hood', 3.23, { gap: 0, z: 1.62, ...(f.interior.kitchen.style === 'framed' ? { values: { height: f.size.height * 1000 - 1620, width: 900, depth: 480 } } : { values: { height: f.size.height * 1000 - 1620 } }) })
    f.against('back', 'kitchenShelf', 1.95, { gap: 0.001, z: 1.5, values: { width: 1300, seed: 1 + (n % 9) } })
    f.against('back', 'kitchenShelf', 4.4, { gap: 0.001, z: 1.5, values: { width: 1250, seed: 1 + ((n + 3) % 9) } })
    f.on(units[3], 'utensils', 0.1, -0.16)
    f.on(sink, 'smallVase', 0.33, -0.2, { top: 0.9, values: { width: 130, depth: 130, height: 240 } })
    const island = f.put('island', 2.75, 2.45, { turn: 0, values: { width: 2300 } })
    // The stools stand on the camera's side of the island. Interiors with a slim sofa get low ones
    // of 680 mm, the others 900.
    for (const x of [-0.68, 0, 0.68]) f.put('barStool', 2.75 + x, 3.08, { turn: 180, values: { height: f.interior.forms.sofa === 'slim' ? 680 : 900 } })
    f.on(island, 'bowl', -0.55, -0.1)
    f.on(island, 'vase', 0.72, -0.08, { values: { seed: 1 + (n % 9) } })
    // Reaches the ceiling like the hood, 2750 - 1720 = 1030 mm. A modern interior's lamp is
    // replaced by the industrial form here; the other forms stay as they are.
    for (const x of [-0.62, 0.62]) f.put('pendantLamp', 2.75 + x, 2.45, { z: 1.72, values: { width: 380, depth: 380, height: f.size.height * 1000 - 1720, style: f.interior.forms.pendantLamp === 'modern' ? 'industrial' : f.interior.forms.pendantLamp } })
    return { eye: [4.35, 5.15, 1.35], at: [2.45, 0.4, 1.05], lens: 26, sun: 152 }
  } },

  /** A table for six by the window. */
  longTable: { type: 7, name: 'Dining room', size: { width: 4.8, depth: 5.4, height: 2.8 }, furnish(f, n) {
    f.cover('back', f.interior.feature)
    daylight(f, 'left', 2.3, 2.6, { n })
    garden(f)
    const round = f.interior.forms.diningTable === 'round'
    f.put('rug', 2.5, 2.35, { values: { width: 3000, depth: 2300 } })
    const table = f.put('diningTable', 2.5, 2.3, round ? { values: { width: 1350, depth: 1350 } } : { values: { width: 2000 } })
    // Offsets from the table's middle, with the turn that makes each chair face it. A round table
    // has four chairs at 0.95 m; any other form has two on each long side and one at the right
    // end.
    const seats: [number, number, number][] = round ? [[0, -0.95, 0], [0.95, 0, 90], [0, 0.95, 180], [-0.95, 0, -90]] : [[-0.55, -0.72, 0], [0.55, -0.72, 0], [-0.55, 0.74, 180], [0.55, 0.74, 176], [1.28, 0, 92]]
    for (const [x, y, turn] of seats) f.put('chair', 2.5 + x, 2.3 + y, { turn })
    // Four places are laid in either case, on the same sides as the chairs but closer to the
    // middle: the chair at -0.95 has its plate at -0.42. A changed seat needs a changed place.
    laid(f, table, round ? [[0, -0.42, 180], [0.42, 0, -90], [0, 0.42, 0], [-0.42, 0, 90]] : [[-0.55, -0.28, 180], [0.55, -0.28, 180], [-0.55, 0.28, 0], [0.55, 0.28, 0]])
    f.on(table, 'vase', 0, 0, { values: { seed: 1 + (n % 9), width: 260, depth: 260, height: 440 } })
    f.put('pendantLamp', 2.5, 2.3, { z: 1.62, values: { height: f.size.height * 1000 - 1620, ...(f.interior.forms.pendantLamp === 'modern' ? { width: 1100 } : { width: 620, depth: 620 }) } })
    dressed(f, f.against('back', 'sideboard', 2.6), n)
    // `n + 2` shifts the rhythm of the pictures, so the single wide one comes when `n` is a
    // multiple of 3.
    pictures(f, 'back', 2.6, 1.18, n + 2, { width: 720, height: 900 })
    f.put(green(f, n), 0.6, 0.55, { values: { height: 1650, seed: 1 + (n % 9) } })
    return { eye: [3.95, 5.1, 1.3], at: [2.4, 0.5, 0.98], lens: 27, sun: 150 }
  } },

  /** A free-standing tub by the window, the basin beside it. */
  tubRoom: { type: 3, name: 'Bathroom', size: { width: 3.8, depth: 4.2, height: 2.7 }, furnish(f, n) {
    // Only the back wall gets the bathroom finish; the sides keep the interior's usual wall.
    for (const side of ['back', 'left', 'right'] as const) f.cover(side, side === 'back' ? f.interior.bath.wall : f.interior.wall)
    f.cover('floor', f.interior.bath.floor)
    daylight(f, 'left', 1.35, 1.5, { low: 0.75, height: 1.45, n, curtain: false })
    // Stands in for `garden`: a window with a sill at 0.75 m instead of glass to the floor.
    daylight(f, 'front', 1.2, 1.5, { low: 0.75, height: 1.45, curtain: false })
    f.put('bathtub', 0.72, 1.35, { turn: -90, values: { style: 'oval' } })
    const stand = f.put('sideTable', 0.55, 2.6, { values: { width: 340, depth: 340, height: 460 } })
    f.on(stand, 'towels', 0, 0, { values: { width: 260, depth: 230, height: 160 } })
    const vanity = f.against('back', 'vanity', 2.45, { gap: 0, values: { width: 1500 } })
    f.against('back', 'bathMirror', 2.45, { z: 1.22, gap: 0.002 })
    // One lamp on each side of the mirror, at 1.79 and 3.11.
    for (const side of [-1, 1]) f.against('back', 'wallLamp', 2.45 + side * 0.66, { z: 1.5, gap: 0, values: { height: 260 } })
    f.on(vanity, 'smallVase', -0.56, -0.04, { top: 0.83, values: { width: 130, depth: 130, height: 260, seed: 1 + (n % 9) } })
    f.put('rug', 2.3, 1.35, { values: { width: 1300, depth: 750, cloth: 'sisal' } })
    f.against('right', 'towelDryer', 1.15, { z: 0.5 })
    f.put(green(f, n), 1.28, 0.45, { values: { width: 520, depth: 520, height: 1150, seed: 3 } })
    return { eye: [2.95, 3.95, 1.32], at: [1.65, 0.4, 0.94], lens: 24, sun: 152 }
  } },

  /** A desk between shelves, light from the side. */
  deskWall: { type: 18, name: 'Office', size: { width: 4.2, depth: 4.6, height: 2.7 }, furnish(f, n) {
    f.cover('back', f.interior.feature)
    daylight(f, 'left', 1.7, 1.9, { low: 0.6, height: 1.7, n })
    garden(f)
    const desk = f.against('back', 'desk', 1.75, { gap: 0.03, values: { width: 1600 } })
    f.on(desk, 'tableLamp', -0.6, -0.12)
    f.on(desk, 'books', 0.52, -0.1, { values: { seed: 1 + (n % 9) } })
    f.on(desk, 'smallVase', 0.22, -0.17, { values: { width: 140, depth: 140, height: 250, seed: 2 } })
    f.put('officeChair', 1.8, 1.25, { turn: 168 })
    f.against('back', 'shelf', 1.75, { z: 1.42, gap: 0.001, values: { width: 1400, seed: 1 + (n % 9) } })
    f.against('back', 'bookcase', 3.4, { values: { seed: 1 + ((n + 3) % 9) } })
    f.put('rug', 1.95, 1.9, { values: { width: 2500, depth: 1700 } })
    f.put('readingChair', 3.4, 2.35, { turn: 62 })
    f.put(green(f, n), 0.5, 0.5, { values: { width: 620, depth: 620, height: 1400, seed: 5 } })
    return { eye: [2.85, 4.35, 1.3], at: [1.95, 0.4, 1.06], lens: 26, sun: 150 }
  } },

  /** A bed like a little house, things to play with on the rug. */
  playRoom: { type: 17, name: 'Kid’s room', size: { width: 4.2, depth: 4.6, height: 2.7 }, furnish(f, n) {
    // Takes stripes in one of two colours instead of the interior's feature, so this wall looks
    // alike in every style.
    f.cover('back', n % 2 ? 'bandsBlue' : 'bandsBlush')
    daylight(f, 'right', 1.8, 1.7, { low: 0.6, height: 1.65, n })
    garden(f)
    f.put('childBed', 0.55, 1.1)
    f.put('roundRug', 2.35, 2.15, { values: { width: 2100, depth: 2100, cloth: 'woolPlay' } })
    f.put('playTent', 3.3, 0.85, { turn: 24 })
    f.put('bear', 1.75, 1.75, { turn: -16 })
    f.put('blocks', 2.7, 2.25, { turn: 20 })
    f.put('rings', 2.1, 2.6)
    f.put('pouf', 3.15, 2.7, { values: { height: 330 } })
    const chest = f.against('back', 'dresser', 2.0, { values: { width: 900, height: 700 } })
    f.on(chest, 'tableLamp', -0.25, 0, { values: { width: 260, depth: 260, height: 360 } })
    f.on(chest, 'books', 0.22, 0, { values: { seed: 4 } })
    f.against('back', 'picture', 2.0, { z: 1.3, gap: 0.002, values: { width: 560, height: 720, picture: 'artPebblesBlue' } })
    f.put('basket', 0.45, 2.75)
    return { eye: [2.75, 4.35, 1.18], at: [1.95, 0.4, 0.88], lens: 25, sun: 30 }
  } },

  /** The first thing one sees: a bench, a mirror, coats. */
  entrance: { type: 11, name: 'Hallway', size: { width: 3.2, depth: 4.4, height: 2.7 }, furnish(f, n) {
    f.cover('left', f.interior.feature)
    // Four door colours in turn; frame and door share one, so they always match.
    const paint = ['#4c5a50', '#3f5d73', '#8a4a36', '#2f3b45'][n % 4]
    f.opening('back', 'frontDoor', 2.3, { width: 1, height: 2.15, values: { frame: paint, front: paint } })
    daylight(f, 'right', 2.5, 1.4, { low: 0.5, height: 1.8, curtain: false })
    garden(f)
    const seat = f.against('left', 'bench', 1.75, { values: { width: 1300 } })
    f.on(seat, 'basket', -0.4, 0, { values: { width: 320, depth: 320, height: 260 } })
    f.against('left', 'mirror', 1.4, { z: 0.95, gap: 0.002, values: { width: 700, height: 1250, style: 'arch' } })
    f.against('left', 'coatRack', 2.65, { z: 1.6, gap: 0.001 })
    const board = f.against('back', 'sideTable', 0.7, {})
    f.on(board, 'vase', 0, 0, { values: { seed: 1 + (n % 9) } })
    f.put('rug', 1.75, 2.2, { turn: 90, values: { width: 2600, depth: 900 } })
    f.put('pendantLamp', 1.6, 1.9, { z: f.size.height - 0.7, values: { height: 700, width: 420, depth: 420 } })
    f.put(green(f, n), 2.85, 1.2, { values: { width: 520, depth: 520, height: 1300, seed: 2 } })
    return { eye: [2.35, 4.2, 1.32], at: [1.3, 0.6, 1.08], lens: 24, sun: 25 }
  } },

  /** Billiards, music and a place to watch. */
  gameRoom: { type: 8, name: 'Entertainment room', size: { width: 5.6, depth: 5.6, height: 2.8 }, furnish(f, n) {
    f.cover('back', f.interior.feature)
    daylight(f, 'left', 2.2, 2.2, { n })
    garden(f)
    f.put('rug', 2.9, 2.4, { values: { width: 3400, depth: 2400 } })
    f.put('billiards', 2.9, 2.35)
    // Two lamps, 0.6 m left and right of the table's middle, each reaching from 1.7 m to the
    // ceiling at 2.8 m.
    for (const x of [-0.6, 0.6]) f.put('pendantLamp', 2.9 + x, 2.35, { z: 1.7, values: { width: 420, depth: 420, height: f.size.height * 1000 - 1700, style: 'industrial' } })
    f.against('back', 'piano', 1.35, { gap: 0.02 })
    dressed(f, f.against('back', 'sideboard', 3.85), n)
    pictures(f, 'back', 3.85, 1.2, n, { width: 620, height: 800 })
    f.against('back', 'picture2', 1.35, { z: 1.42, gap: 0.002, values: { width: 1000, height: 760 } })
    f.put('armchair', 5.0, 2.2, { turn: 84 })
    f.put(green(f, n), 0.5, 0.5, { values: { width: 640, depth: 640, height: 1500, seed: 3 } })
    return { eye: [4.6, 5.25, 1.4], at: [2.6, 0.5, 0.96], lens: 26, sun: 150 }
  } },

  /** Outside, under a parasol, between pots and a hedge. */
  terrace: { type: 31, name: 'Patio', size: { width: 6, depth: 5.6, height: 2.9 }, open: ['back', 'right', 'front'], furnish(f, n) {
    // The left side is the only one with a wall, so only that is covered, in a fixed finish for
    // all interiors. `cover` can be chained, as it gives the furnishing back.
    f.cover('left', 'plaster #f6f0e5').cover('floor', 'deck')
    f.opening('left', 'slidingPatioDoor', 2.3, { width: 2.6, height: 2.25, values: { panes: 2 } })
    // The middles are 2 m apart and each hedge is 2000 mm wide, so the three join into one row
    // along the whole 6 m.
    for (const x of [1.05, 3.05, 5.05]) f.put('hedge', x, 0.3, { values: { width: 2000, height: 1750 } })
    f.put('gardenSofa', 3.1, 1.25, { values: { width: 2300 } })
    const table = f.put('lowGardenTable', 3.1, 2.45, { values: { width: 1150, depth: 650, height: 340 } })
    f.on(table, 'bowl', -0.25, 0, { values: { width: 230, depth: 230, height: 75 } })
    f.on(table, 'candles', 0.25, 0.05)
    f.put('gardenArmchair', 4.85, 2.3, { turn: 74 })
    f.put('gardenArmchair', 1.5, 2.75, { turn: -62 })
    f.put('parasol', 4.65, 1.32, { values: { width: 2600, depth: 2600, height: 2550 } })
    // Always an olive, whatever the interior's own plants are; only its seed follows `n`.
    f.put('olive', 0.65, 0.95, { values: { height: 2000, width: 1100, depth: 1100, seed: 2 + (n % 9) } })
    f.put('planter', 5.55, 3.1, { turn: 90 })
    f.put('rug', 3.1, 2.35, { values: { width: 2900, depth: 1900, cloth: 'sisal' } })
    return { eye: [3.7, 5.45, 1.35], at: [2.85, 0.5, 0.95], lens: 26, sun: 128 }
  } },
} satisfies Record<string, Layout>
