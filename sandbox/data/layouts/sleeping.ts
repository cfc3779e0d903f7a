import { daylight, garden, green, pictures, type Layouts } from './layout'

export const sleepingRooms = {
  /** The bed before a painted wall, morning sun from the side. */
  bedWall: { type: 4, name: 'Bedroom', size: { width: 4.6, depth: 5, height: 2.7 }, interiors: 'scandinavian artdeco tropical modern', furnish(f, n) {
    f.cover('back', f.interior.feature)
    daylight(f, 'right', 2.0, 1.9, { low: 0.5, height: 1.85, n })
    garden(f)
    const wide = n % 2 === 0
    if (wide) f.against('back', 'headboard', 2.2, { gap: 0.002, values: { width: 3150, height: 1150, style: 'slatted' } })
    f.against('back', 'bed', 2.2, { gap: wide ? 0.085 : 0.02, ...(wide ? { values: { style: 'modern', height: 620 } } : {}) })
    for (const side of [-1, 1]) {
      const stand = f.against('back', 'nightstand', 2.2 + side * 1.24, { gap: wide ? 0.09 : 0.03 })
      f.on(stand, 'tableLamp', side * 0.07, -0.05, { values: { width: 300, depth: 300, height: 420 } })
      if (side < 0) f.on(stand, 'books', 0.09, 0.09, { turn: 20, values: { width: 200, height: 60, seed: 1 + (n % 9) } })
      else f.on(stand, 'smallVase', -0.13, 0.07, { values: { width: 130, depth: 130, height: 230, seed: 2 + (n % 8) } })
    }
    pictures(f, 'back', 2.2, 1.42, n, { width: 600, height: 780 })
    f.put('rug', 2.3, 2.4, { values: { width: 2900, depth: 1900 } })
    f.put(green(f, n), 4.1, 0.52, { values: { width: 800, depth: 800, height: 1550, seed: 2 + (n % 9) } })
    return { eye: [1.45, 4.85, 1.35], at: [2.2, 0.5, 1.02], lens: 28, sun: 38 }
  } },

  /** The bed by the window, seen from its side. */
  bedWindow: { type: 4, name: 'Bedroom', size: { width: 4.8, depth: 5, height: 2.75 }, interiors: 'ethnic minimalist traditional coastal', furnish(f, n) {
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

  /** A bed like a little house, things to play with on the rug. */
  playRoom: { type: 17, name: 'Kid’s room', size: { width: 4.2, depth: 4.6, height: 2.7 }, interiors: 'scandinavian coastal', furnish(f, n) {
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
} satisfies Layouts
