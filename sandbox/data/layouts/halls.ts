import { hanging, panelling, room, sprig } from './bedside'
import { daylight, garden, type Layouts } from './layout'

const hall = room(11, 'Hallway')

export const halls = {
  /** The first thing one sees: a console under a round mirror, the door beside it. */
  entrance: hall({ width: 3.6, depth: 4.8, height: 2.75 }, 'artdeco', f => {
    f.cover('floor', 'chessTiles', Math.PI / 4)
    f.cover('back', 'panelling #54655c')
    f.opening('right', 'frontDoor', 2.3, { width: 1, height: 2.2, values: { frame: '#2f4a47', front: '#2f4a47', style: 'classic' } })
    daylight(f, 'left', 1.7, 1.1, { low: 0.4, height: 2 })
    garden(f)
    const board = f.against('back', 'sideboard', 1.8, { values: { width: 1500, depth: 360, height: 800 } })
    f.against('back', 'mirror', 1.8, { z: 1.08, gap: 0.002, values: { style: 'round', width: 980, height: 980 } })
    f.on(board, 'tableLamp', -0.52, 0, { values: { width: 300, depth: 300, height: 520 } })
    f.on(board, 'vase', 0.5, 0, { values: { width: 260, depth: 260, height: 560, seed: 4 } })
    f.on(board, 'bowl', 0.08, 0.05, { values: { width: 190, depth: 190, height: 60, filled: false } })
    f.put('pouf', 1.35, 0.72, { values: { width: 420, depth: 420, height: 400 } })
    f.put('palm', 3.15, 0.5, { values: { height: 1700, width: 900, depth: 900 } })
    return { eye: [1.8, 4.4, 1.2], at: [1.8, 0, 1.14], lens: 52, sun: 150 }
  }, { shape: 'tall', hour: 'morning' }),

  /** Oak steps along a wall of pictures. */
  stairs: hall({ width: 4.4, depth: 6, height: 2.8 }, 'contemporary', f => {
    f.cover('right', 'plaster #d3c7b7')
    daylight(f, 'back', 1.5, 1.8, { height: 2.3 })
    garden(f)
    f.put('stairs', 3.9, 2.4, { values: { width: 950, depth: 3900, height: f.size.height * 1000 } })
    const seat = f.put('bench', 2.75, 3.1, { turn: 90, values: { width: 1100, style: 'natural' } })
    sprig(f, seat, 0.3, 0)
    f.put('olive', 2.75, 1.3, { values: { height: 1700, width: 850, depth: 850 } })
    f.put('rug', 1.5, 2.8, { turn: 90, values: { width: 2800, depth: 1100 } })
    hanging(f, 1.5, 2.4, 1.9, { width: 460, depth: 460 })
    return { eye: [1.1, 5.7, 1.25], at: [2.75, 0, 1.25], lens: 27, sun: 250 }
  }, { hour: 'morning' }),

  /** Boots, baskets and coats between garden and kitchen. */
  bootRoom: room(16, 'Mud room')({ width: 3.6, depth: 4.6, height: 2.7 }, 'modernfarmhouse', f => {
    const paint = '#8fa095'
    f.cover('floor', 'slate')
    panelling(f, 'back', 1580, paint)
    daylight(f, 'right', 1.5, 1.2, { low: 0.85, height: 1.35, curtain: false })
    garden(f)
    const seat = f.against('back', 'bench', 1.8, { gap: 0.04, values: { width: 1700, style: 'natural' } })
    f.against('back', 'coatRack', 1.8, { z: 1.34, gap: 0.03, values: { width: 1600 } })
    for (const x of [1.35, 1.85]) f.put('basket', x, 0.3, { values: { width: 340, depth: 340, height: 300, filled: false } })
    f.on(seat, 'foldedThrow', 0.55, 0)
    f.put('rug', 1.8, 1.5, { values: { width: 1700, depth: 800 } })
    f.put('olive', 3.15, 0.5, { values: { height: 1500, width: 640, depth: 640 } })
    return { eye: [1.6, 4.3, 1.15], at: [1.85, 0, 1.05], lens: 44, sun: 30 }
  }, { shape: 'square', hour: 'morning' }),
} satisfies Layouts
