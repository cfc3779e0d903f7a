import type { Layouts } from './layout'

export const outdoorsRooms = {
  /** Outside, under a parasol, between pots and a hedge. */
  terrace: { type: 31, name: 'Patio', size: { width: 6, depth: 5.6, height: 2.9 }, interiors: 'contemporary mediterranean', open: ['back', 'right', 'front'], furnish(f, n) {
    f.cover('left', 'plaster #f6f0e5').cover('floor', 'deck')
    f.opening('left', 'slidingPatioDoor', 2.3, { width: 2.6, height: 2.25, values: { panes: 2 } })
    for (const x of [1.05, 3.05, 5.05]) f.put('hedge', x, 0.3, { values: { width: 2000, height: 1750 } })
    f.put('gardenSofa', 3.1, 1.25, { values: { width: 2300 } })
    const table = f.put('lowGardenTable', 3.1, 2.45, { values: { width: 1150, depth: 650, height: 340 } })
    f.on(table, 'bowl', -0.25, 0, { values: { width: 230, depth: 230, height: 75 } })
    f.on(table, 'candles', 0.25, 0.05)
    f.put('gardenArmchair', 4.85, 2.3, { turn: 74 })
    f.put('gardenArmchair', 1.5, 2.75, { turn: -62 })
    f.put('parasol', 4.65, 1.32, { values: { width: 2600, depth: 2600, height: 2550 } })
    f.put('olive', 0.65, 0.95, { values: { height: 2000, width: 1100, depth: 1100, seed: 2 + (n % 9) } })
    f.put('planter', 5.55, 3.1, { turn: 90 })
    f.put('rug', 3.1, 2.35, { values: { width: 2900, depth: 1900, cloth: 'sisal' } })
    return { eye: [3.7, 5.45, 1.35], at: [2.85, 0.5, 0.95], lens: 26, sun: 128 }
  } },
} satisfies Layouts
