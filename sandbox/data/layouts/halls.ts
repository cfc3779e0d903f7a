/*
 * Furnishes three rooms that one enters or passes through, and gives the camera for each picture.
 * A callback dresses surfaces and cuts openings before it puts the larger furniture, and ends by
 * returning eye, target, lens and sun. What `against` or `put` returns is kept where something is
 * to stand on it, because `on` measures from the middle of that thing. Positions are in metres,
 * sizes under `values` in millimetres.
 */
import { daylight, garden, panelling, room, type Layouts } from './layout'

const hall = room(11, 'Hallway')

export const halls = {
  /** The first thing one sees: a console under a round mirror, the door beside it. */
  entrance: hall(
    { width: 3.6, depth: 4.8, height: 2.75 },
    'artdeco',
    f => {
      f.cover('floor', 'chessTiles', Math.PI / 4)
      f.cover('back', 'panelling #54655c')
      f.opening('right', 'frontDoor', 2.3, {
        width: 1,
        height: 2.2,
        values: { frame: '#2f4a47', front: '#2f4a47', style: 'classic' },
      })
      // The sill at 0.4 m lies above the limit of 0.3 in `daylight`, so this becomes a window and
      // not a glass door. Its curtain is (1.1 + 1.25) * 1000 = 2350 mm wide.
      daylight(f, 'left', 1.7, 1.1, { low: 0.4, height: 2 })
      garden(f)
      const board = f.against('back', 'sideboard', 1.8, { values: { width: 1500, depth: 360, height: 800 } })
      f.against('back', 'mirror', 1.8, { z: 1.08, gap: 0.002, values: { style: 'round', width: 980, height: 980 } })
      f.on(board, 'tableLamp', -0.52, 0, { values: { width: 300, depth: 300, height: 520 } })
      f.on(board, 'vase', 0.5, 0, { values: { width: 260, depth: 260, height: 560, seed: 4 } })
      f.on(board, 'bowl', 0.08, 0.05, { values: { width: 190, depth: 190, height: 60, filled: false } })
      f.put('pouf', 1.35, 0.72, { values: { width: 420, depth: 420, height: 400 } })
      f.put('palm', 3.15, 0.5, { values: { height: 1700, width: 900, depth: 900 } })
      return { eye: [1.8, 4.4, 1.2], at: [1.8, 0, 1.06], lens: 52, sun: 150 }
    },
    { shape: 'tall', hour: 'morning' },
  ),

  /** Steps that climb along the wall, pictures that climb with them, a seat below. */
  stairs: hall(
    { width: 5, depth: 5.8, height: 3.6 },
    'contemporary',
    f => {
      f.cover('back', 'plaster #d3c7b7')
      daylight(f, 'left', 2.2, 2.2)
      garden(f)
      // Turned by 90 degrees, the 4.2 m of the flight run along the back wall, from 0.65 to 4.85 m
      // in a room 5 m wide.
      f.put('stairs', 2.75, 0.5, { turn: 90, values: { width: 950, depth: 4200, height: 2800 } })
      for (const [x, z] of [
        [0.75, 1.3],
        [1.45, 1.72],
        [2.15, 2.12],
      ])
        f.against('back', 'picture', x, { z, gap: 0.002, values: { width: 420, height: 540 } })
      const seat = f.put('bench', 3.65, 0.5, { values: { width: 1100, style: 'padded' } })
      f.on(seat, 'cushion', 0.35, 0)
      f.put('branches', 2.65, 0.55, { values: { height: 1150, width: 600, depth: 600 } })
      f.put('rug', 2.6, 2.3, { values: { width: 2800, depth: 1500 } })
      return { eye: [2.4, 5.6, 1.25], at: [2.25, 0, 1.36], lens: 42, sun: 150 }
    },
    { shape: 'square', hour: 'morning' },
  ),

  /** Boots, baskets and coats between garden and kitchen. */
  bootRoom: room(16, 'Mud room')(
    { width: 3.6, depth: 4.6, height: 2.7 },
    'modernfarmhouse',
    f => {
      const paint = '#8fa095'
      f.cover('floor', 'sandTiles')
      // This height is in millimetres, unlike the metres that `daylight` takes. The bench keeps
      // the gap of 4 cm that panelling needs.
      panelling(f, 'back', 2050, paint)
      daylight(f, 'right', 1.6, 1.7, { low: 0.6, height: 1.7, curtain: false })
      garden(f)
      const seat = f.against('back', 'bench', 1.8, { gap: 0.04, values: { width: 1700, style: 'natural' } })
      f.against('back', 'coats', 1.8, { z: 0.68, gap: 0.03, values: { width: 1500 } })
      // Basket, boots and shoes are put on the floor, within the span of the bench from 0.95 to
      // 2.65 m; move them along with it.
      f.put('basket', 1.3, 0.3, { values: { width: 340, depth: 340, height: 300, filled: false } })
      f.put('boots', 1.85, 0.32)
      f.put('shoes', 2.2, 0.34)
      f.on(seat, 'foldedThrow', 0.55, 0)
      f.put('rug', 1.8, 1.5, { values: { width: 1700, depth: 800 } })
      f.put('olive', 3.15, 0.5, { values: { height: 1500, width: 640, depth: 640 } })
      return { eye: [1.6, 4.3, 1.15], at: [1.98, 0, 1.05], lens: 45, sun: 30 }
    },
    { shape: 'square', hour: 'morning' },
  ),
} satisfies Layouts
