/*
 * Furnishes a room for music and one for exercise, both of the same room type. Neither callback
 * takes the variation number, so the arrangement is the same for every room number. Openings come
 * first, then the main piece with the things that stand on it or hang over it, and the camera is
 * returned last.
 */
import { bedLamp, sprig } from './bedside'
import { daylight, garden, room, type Layouts } from './layout'

const playing = room(8, 'Entertainment room')

export const leisureRooms = {
  /** A piano, a chair to listen from, records of many journeys. */
  musicRoom: playing(
    { width: 5, depth: 5.4, height: 2.85 },
    'bohemian',
    f => {
      f.cover('back', 'plaster #b98268')
      daylight(f, 'right', 1.8, 1.9, { height: 2.3 })
      garden(f)
      const piano = f.against('back', 'piano', 2.2, { gap: 0.02, values: { finish: 'walnut' } })
      bedLamp(f, piano, -0.52, { height: 400 })
      sprig(f, piano, 0.5, -0.1, { height: 330, width: 190, depth: 190 })
      // The two pictures hang 0.45 m to either side of the piano's middle at 2.2, which leaves
      // 0.34 m between them. Moving the piano means moving both, and the pouf before it.
      f.against('back', 'picture', 1.75, { z: 1.62, gap: 0.002, values: { width: 560, height: 740 } })
      f.against('back', 'picture2', 2.65, { z: 1.62, gap: 0.002, values: { width: 560, height: 740 } })
      f.put('pouf', 2.2, 1.02, { values: { height: 470, width: 560, depth: 380, style: 'rectangular' } })
      f.put('rug', 2.5, 2.0, { values: { width: 3200, depth: 2200 } })
      f.put('rattanChair', 3.95, 1.75, { turn: 62 })
      f.put('floorLamp', 4.3, 0.55)
      f.against('back', 'bookcase', 0.62, { values: { width: 950, seed: 9 } })
      f.put('guitar', 3.35, 0.38)
      return { eye: [1.75, 5.1, 1.2], at: [2.55, 0, 1.08], lens: 31, sun: 30 }
    },
    { hour: 'noon' },
  ),

  /** A mat before the trees, weights and a bicycle for rainy days. */
  fitness: playing(
    { width: 5, depth: 5.4, height: 2.7 },
    'modern',
    f => {
      f.cover('left', 'walnutSlats')
      daylight(f, 'back', 2.7, 3, { height: 2.35 })
      garden(f)
      // `put` returns the rug, so the mat is placed from the rug's middle and moves with it.
      f.on(f.put('rug', 2.35, 1.5, { values: { width: 2900, depth: 1900 } }), 'yogaMat', -0.2, 0.1, { turn: 4 })
      f.put('exerciseBike', 3.75, 1.35, { turn: 148 })
      f.against('left', 'weights', 1.1, { gap: 0.08, values: { width: 1100 } })
      f.against('left', 'picture', 1.1, { z: 1.25, gap: 0.002, values: { width: 760, height: 1000 } })
      // The towels lie 0.3 m from the bench's middle, well inside its half width of 0.55 m.
      f.on(f.put('bench', 2.6, 0.45, { values: { style: 'padded', width: 1100 } }), 'towels', 0.3)
      f.put('ficus', 0.62, 0.42, { values: { height: 1750, width: 800, depth: 800 } })
      f.put('monstera', 4.4, 0.62)
      return { eye: [2.75, 5.2, 1.2], at: [2.4, 0, 0.96], lens: 28, sun: 250 }
    },
    { hour: 'morning', outside: 'woods' },
  ),
} satisfies Layouts
