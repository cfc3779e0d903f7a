/*
 * Builds the rooms behind the 360° views and tells which views have a picture. Each entry of
 * `rounds` gives a layout, an interior, a standing point and a function that adds furniture;
 * `panoramaShots` turns it into a shot, a camera and a file path. `panoramas` then drops the
 * entries whose file isn't on disk. The shot's id joins layout and interior, and `seedPlan` uses
 * it to find the fuller room for a photograph's plan.
 */
import { existsSync } from 'node:fs'

import type { Furnishing } from './Furnishing'
import { pictures, type Layout } from './layouts/layout'
import { layouts } from './layouts/layouts'
import { shotOf, type Camera, type RoomShot } from './rooms'

/**
 * Rooms for 360° views: photographed ones, with something on the walls behind the camera, too.
 * `npx tsx tools/pictures/rooms.ts` takes the pictures.
 */
const rounds: [name: keyof typeof layouts, interior: string, eye: [number, number], add: (f: Furnishing) => void][] = [
  [
    'facingSofas',
    'traditional',
    [2.6, 3.75],
    f => {
      f.against('front', 'wideBookcase', 4.05, { values: { width: 1900, height: 2400, seed: 3 } })
      board(f, 'left', 5.1)
      f.against('right', 'piano', 4.95)
      pictures(f, 'right', 4.95, 1.5, 1, { width: 600, height: 780 })
    },
  ],
  [
    'islandKitchen',
    'modernfarmhouse',
    [2.5, 3.85],
    f => {
      const table = f.put('diningTable', 4.25, 4.75, { turn: 90, values: { width: 1500, depth: 850 } })
      // Two offsets along the table times two sides give four chairs, and the turns of 0 and 180
      // degrees make the two rows face opposite ways.
      for (const along of [-0.35, 0.35])
        for (const side of [-1, 1]) f.on(table, 'chair', along, side * 0.62, { top: 0, turn: side < 0 ? 0 : 180 })
      f.on(table, 'bowl')
      f.put('olive', 4.9, 3.4)
      pictures(f, 'right', 4.75, 1.3, 0)
      board(f, 'left', 4.9)
    },
  ],
  [
    'seaLight',
    'coastal',
    [3.1, 3.05],
    f => {
      f.against('front', 'wardrobe', 4.25)
      const dresser = f.against('right', 'dresser', 3.1)
      f.on(dresser, 'vase', 0.35)
      f.against('right', 'mirror', 3.1, { z: 1.15, gap: 0.002 })
      f.against('left', 'bench', 4.4)
      pictures(f, 'left', 4.4, 1.35, 0, { width: 600, height: 780 })
    },
  ],
  [
    'tubRoom',
    'minimalist',
    [1.95, 2.95],
    f => {
      f.against('front', 'toilet', 3.2)
      f.on(f.against('left', 'bench', 3.7), 'towels', 0.3)
      pictures(f, 'left', 3.7, 1.3, 0, { width: 500, height: 660 })
      f.against('left', 'towelDryer', 2.3, { z: 0.5 })
    },
  ],
  [
    'longTable',
    'industrial',
    [2.2, 4.6],
    f => {
      f.against('front', 'wideBookcase', 3.45, { values: { width: 1600, seed: 6 } })
      pictures(f, 'right', 2.4, 1.3, 1, { width: 700, height: 900 })
      f.against('right', 'bench', 4.6)
      pictures(f, 'left', 4.7, 1.3, 0, { width: 700, height: 900 })
      f.put('olive', 0.5, 5.9)
      f.against('right', 'mirror', 4.6, { z: 1, gap: 0.002 })
    },
  ],
]

function board(f: Furnishing, side: 'left' | 'right', at: number) {
  const low = f.against(side, 'sideboard', at, { values: { width: 1600 } })
  f.on(low, 'tableLamp', -0.55)
  f.on(low, 'vase', 0.45)
  pictures(f, side, at, 1.3, 0, { width: 600, height: 780 })
}

export interface Panorama {
  shot: RoomShot
  /** The camera's place: the view turns around it. */
  camera: Camera
  file: string
}

/**
 * Filled by the first call and shared by later ones. The file checks aren't kept: `panoramas`
 * looks on disk each time, so a picture taken meanwhile counts at once.
 */
let made: Panorama[] | undefined

/** The same rooms as in `roomShots`, with a little more in them. */
export const panoramaShots = (): Panorama[] =>
  (made ??= rounds.map(([name, interior, [x, y], add]) => {
    const layout: Layout = layouts[name],
      id = `${name}-${interior}`
    const shot = shotOf(
      id,
      {
        ...layout,
        // The layout furnishes first and its view is returned unchanged, so the additions don't
        // alter where the shot is taken from.
        furnish(f, n) {
          const view = layout.furnish(f, n)
          add(f)
          return view
        },
      },
      interior,
    )
    // Only the camera is kept from this second shot, so the additions are left out. Eye and target
    // share x and the height 1.4, which keeps the gaze level: `facingSofas` looks from [2.6, 3.75,
    // 1.4] to [2.6, 0, 1.4].
    const { camera } = shotOf(
      id,
      { ...layout, furnish: (f, n) => ({ ...layout.furnish(f, n), eye: [x, y, 1.4], at: [x, 0, 1.4] }) },
      interior,
    )
    return { shot, camera, file: `panoramas/${id}.webp` }
  }))

/** The 360° views whose picture has been taken. */
export const panoramas = () => panoramaShots().filter(({ file }) => existsSync(new URL(file, import.meta.url)))
