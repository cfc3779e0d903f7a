import { daylight, green, type Layouts } from './layout'

export const washingRooms = {
  /** A free-standing tub by the window, the basin beside it. */
  tubRoom: { type: 3, name: 'Bathroom', size: { width: 3.8, depth: 4.2, height: 2.7 }, interiors: 'minimalist tropical artdeco mediterranean', furnish(f, n) {
    for (const side of ['back', 'left', 'right'] as const) f.cover(side, side === 'back' ? f.interior.bath.wall : f.interior.wall)
    f.cover('floor', f.interior.bath.floor)
    daylight(f, 'left', 1.35, 1.5, { low: 0.75, height: 1.45, n, curtain: false })
    daylight(f, 'front', 1.2, 1.5, { low: 0.75, height: 1.45, curtain: false })
    f.put('bathtub', 0.72, 1.35, { turn: -90, values: { style: 'oval' } })
    const stand = f.put('sideTable', 0.55, 2.6, { values: { width: 340, depth: 340, height: 460 } })
    f.on(stand, 'towels', 0, 0, { values: { width: 260, depth: 230, height: 160 } })
    const vanity = f.against('back', 'vanity', 2.45, { gap: 0, values: { width: 1500 } })
    f.against('back', 'bathMirror', 2.45, { z: 1.22, gap: 0.002 })
    for (const side of [-1, 1]) f.against('back', 'wallLamp', 2.45 + side * 0.66, { z: 1.5, gap: 0, values: { height: 260 } })
    f.on(vanity, 'smallVase', -0.56, -0.04, { top: 0.83, values: { width: 130, depth: 130, height: 260, seed: 1 + (n % 9) } })
    f.put('rug', 2.3, 1.35, { values: { width: 1300, depth: 750, cloth: 'sisal' } })
    f.against('right', 'towelDryer', 1.15, { z: 0.5 })
    f.put(green(f, n), 1.28, 0.45, { values: { width: 520, depth: 520, height: 1150, seed: 3 } })
    return { eye: [2.95, 3.95, 1.32], at: [1.65, 0.4, 0.94], lens: 24, sun: 152 }
  } },
} satisfies Layouts
