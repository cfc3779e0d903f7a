import { daylight, dressed, garden, green, pictures, type Layouts } from './layout'

export const workingRooms = {
  /** A desk between shelves, light from the side. */
  deskWall: { type: 18, name: 'Office', size: { width: 4.2, depth: 4.6, height: 2.7 }, interiors: 'industrial contemporary midcenturymodern', furnish(f, n) {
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

  /** The first thing one sees: a bench, a mirror, coats. */
  entrance: { type: 11, name: 'Hallway', size: { width: 3.2, depth: 4.4, height: 2.7 }, interiors: 'modernfarmhouse artdeco', furnish(f, n) {
    f.cover('left', f.interior.feature)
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
  gameRoom: { type: 8, name: 'Entertainment room', size: { width: 5.6, depth: 5.6, height: 2.8 }, interiors: 'midcenturymodern', furnish(f, n) {
    f.cover('back', f.interior.feature)
    daylight(f, 'left', 2.2, 2.2, { n })
    garden(f)
    f.put('rug', 2.9, 2.4, { values: { width: 3400, depth: 2400 } })
    f.put('billiards', 2.9, 2.35)
    for (const x of [-0.6, 0.6]) f.put('pendantLamp', 2.9 + x, 2.35, { z: 1.7, values: { width: 420, depth: 420, height: f.size.height * 1000 - 1700, style: 'industrial' } })
    f.against('back', 'piano', 1.35, { gap: 0.02 })
    dressed(f, f.against('back', 'sideboard', 3.85), n)
    pictures(f, 'back', 3.85, 1.2, n, { width: 620, height: 800 })
    f.against('back', 'picture2', 1.35, { z: 1.42, gap: 0.002, values: { width: 1000, height: 760 } })
    f.put('armchair', 5.0, 2.2, { turn: 84 })
    f.put(green(f, n), 0.5, 0.5, { values: { width: 640, depth: 640, height: 1500, seed: 3 } })
    return { eye: [4.6, 5.25, 1.4], at: [2.6, 0.5, 0.96], lens: 26, sun: 150 }
  } },
} satisfies Layouts
