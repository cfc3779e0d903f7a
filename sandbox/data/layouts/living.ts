import { coffee, daylight, dressed, garden, green, living, pictures, type Layouts } from './layout'

export const livingRooms = {
  /** Sofa before the back wall, glass doors on the left, an armchair that looks back. */
  sofaWall: living({ width: 5.4, depth: 5.6, height: 2.8 }, 'contemporary tropical hollywoodregency scandinavian bohemian ethnic traditional midcenturymodern minimalist modern coastal', (f, n) => {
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
    return { eye: [3.75, 5.2, 1.18], at: [2.7, 0.4, 1.04], lens: 26, sun: 148 }
  }),

  /** A corner sofa under a wide window, seen across the room. */
  cornerLight: living({ width: 5.8, depth: 5.4, height: 2.75 }, 'bohochic artdeco mediterranean scandinavian contemporary modern modernfarmhouse', (f, n) => {
    f.cover('left', f.interior.feature)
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
    f.put('pendantLamp', 2.9, 2.35, { z: f.size.height - 0.95, values: { height: 950 } })
    return { eye: [4.6, 5.05, 1.2], at: [2.6, 0.6, 0.92], lens: 26, sun: 205 }
  }),

  /** A long low board with books and pictures, two armchairs before it. */
  readingWall: living({ width: 5.2, depth: 5.2, height: 2.85 }, 'coastal bohemian modern scandinavian ethnic hollywoodregency', (f, n) => {
    f.cover('back', f.interior.feature)
    daylight(f, 'right', 1.95, 2.3, { n })
    garden(f)
    f.against('back', 'wideBookcase', 1.5, { values: { seed: 1 + (n % 9) } })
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
  gardenView: living({ width: 5.6, depth: 5.8, height: 2.8 }, 'midcenturymodern modern minimalist coastal industrial bohochic tropical', (f, n) => {
    f.cover('left', f.interior.feature)
    daylight(f, 'back', 2.9, 3.6, { height: 2.35, n })
    garden(f)
    f.against('left', 'sofa', 2.3, { gap: 0.08, values: { width: 2500 } })
    f.put('rug', 2.35, 2.35, { turn: 90, values: { width: 3100, depth: 2200 } })
    coffee(f, 2.05, 2.3, n)
    f.put('armchair', 3.75, 1.55, { turn: 38 })
    f.put('pouf', 3.55, 2.95)
    f.put(green(f, n), 5.05, 0.75, { values: { seed: 3 + (n % 9) } })
    pictures(f, 'left', 2.3, 1.2, n, { width: 760, height: 1000 })
    const end = f.put('sideTable', 0.42, 3.95)
    f.on(end, 'tableLamp', 0, 0)
    dressed(f, f.against('right', 'sideboard', 2.5), n)
    return { eye: [4.25, 5.4, 1.2], at: [2.0, 1.2, 0.98], lens: 25, sun: 238 }
  }),

  /** A fire between two armchairs. */
  fireside: living({ width: 5.2, depth: 5.4, height: 2.9 }, 'traditional contemporary modernfarmhouse hollywoodregency', (f, n) => {
    f.cover('back', f.interior.feature)
    daylight(f, 'left', 1.9, 2.1, { low: 0.5, height: 1.9, n })
    garden(f)
    const fire = f.against('back', 'fireplace', 2.6)
    f.on(fire, 'candles', -0.42, -0.05)
    f.on(fire, 'smallVase', 0.45, -0.05, { values: { seed: 1 + (n % 9) } })
    f.against('back', 'mirror', 2.6, { z: 1.34, gap: 0.002, values: { width: 900, height: 1150 } })
    f.against('back', 'bookcase', 0.75, { values: { seed: 1 + (n % 9) } })
    f.against('back', 'bookcase', 4.45, { values: { seed: 1 + ((n + 5) % 9) } })
    f.put('rug', 2.6, 2.3, { values: { width: 2900, depth: 2100 } })
    f.put('armchair', 1.3, 2.2, { turn: -72 })
    f.put('armchair', 3.9, 2.2, { turn: 72 })
    coffee(f, 2.6, 2.35, n)
    return { eye: [2.95, 5.0, 1.25], at: [2.55, 0.4, 1.08], lens: 27, sun: 160 }
  }),
} satisfies Layouts
