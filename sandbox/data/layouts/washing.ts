/*
 * Furnishes the rooms where people wash and where linen is washed. Each furnish begins with tiled,
 * which covers the floor and the walls it is given, then opens the windows, places the fittings
 * and returns the view for the picture. Basins and worktops are kept in variables, because towels,
 * bottles and plants are set on them by offsets from their middle. Mirrors and lamps have no such
 * link: they repeat the position of the basin below in numbers, so they need changing along with
 * it.
 */
import { row } from './fitted'
import { daylight, garden, green, type Layouts } from './layout'
import type { Furnishing } from '../Furnishing'

/**
 * Spread first into a room, so that the room's own fields come after it and would win if they had
 * the same name.
 */
const bathroom = { type: 3, name: 'Bathroom' }

/** Tiles the floor and these walls, in interiors that have tiles. */
function tiled(f: Furnishing, ...walls: ('back' | 'left' | 'right')[]) {
  // Without any walls the loop does nothing and just the floor gets its tiles, which the guest
  // toilet relies on.
  for (const side of walls) f.cover(side, f.interior.bath.wall)
  f.cover('floor', f.interior.bath.floor)
}

export const washingRooms = {
  /** A free-standing tub before the wide window. */
  tubRoom: {
    ...bathroom,
    size: { width: 4.0, depth: 4.8, height: 2.7 },
    interiors: 'minimalist tropical',
    furnish(f, n) {
      tiled(f, 'right')
      daylight(f, 'back', 2.0, 2.6, { n })
      daylight(f, 'front', 1.3, 1.6, { low: 0.75, height: 1.45, curtain: false })
      f.put('bathtub', 1.95, 1.15, { values: { style: 'oval', width: 1750, depth: 820 } })
      const stand = f.put('sideTable', 3.15, 1.0, { values: { width: 360, depth: 360, height: 480 } })
      f.on(stand, 'towels', 0, 0, { values: { width: 270, depth: 230, height: 150 } })
      // The helper returns the kind of plant to put, so the size given here applies to whichever
      // kind that is.
      f.put(green(f, n), 0.5, 0.7, { values: { height: 1750, width: 900, depth: 900, seed: 3 } })
      const vanity = f.against('right', 'vanity', 2.75, { gap: 0, values: { width: 1300 } })
      // The mirror shares the vanity's 2.75 along the right wall, where this number counts along
      // the depth of the room instead of its width.
      f.against('right', 'bathMirror', 2.75, { z: 1.2, gap: 0.002 })
      // The height to stand on is given by hand as 0.83. The other vanities in these rooms use the
      // same number, so a vanity of another height needs it changed in each place.
      f.on(vanity, 'bathSet', 0.42, -0.08, { top: 0.83 })
      f.put('rug', 1.95, 2.15, { values: { width: 1500, depth: 800, cloth: 'sisal' } })
      // The helper is a const declared below the rooms. That works because furnish runs after the
      // whole module has loaded; calling it while the module is still loading would throw a
      // ReferenceError.
      hungGlobe(f, 1.95, 1.15)
      return { eye: [1.75, 4.6, 1.25], at: [2.05, 0, 1.02], lens: 28, sun: 240 }
    },
  },

  /** A shower behind one pane of glass, the basin beside it. */
  showerRoom: {
    ...bathroom,
    size: { width: 3.2, depth: 4.3, height: 2.6 },
    interiors: 'contemporary',
    shape: 'square',
    hour: 'morning',
    furnish(f, n) {
      tiled(f, 'back', 'left')
      daylight(f, 'right', 1.9, 1.5, { low: 0.8, height: 1.5, n, curtain: false })
      daylight(f, 'front', 1.5, 1.6, { low: 0.7, height: 1.5, curtain: false })
      // Centred on 0.75 with a width of 1500, the shower fills the back wall from the left corner
      // to 1.5. The vanity beside it starts at 1.775, so a wider shower soon runs into it.
      f.against('back', 'shower', 0.75, { gap: 0, values: { width: 1500, depth: 950, style: 'left', height: 2100 } })
      const vanity = f.against('back', 'vanity', 2.4, { gap: 0, values: { width: 1250 } })
      f.against('back', 'bathMirror', 2.4, { z: 1.2, gap: 0.002, values: { style: 'arch', width: 650, height: 950 } })
      f.on(vanity, 'bathSet', -0.42, -0.1, { top: 0.83 })
      f.on(vanity, 'towels', 0.4, -0.06, { top: 0.83, values: { width: 250, depth: 220, height: 140 } })
      // Each lamp is 0.47 from the mirror's middle at 2.4. Half the mirror is 0.325, which leaves
      // 0.145 of wall between its edge and the middle of a lamp.
      for (const x of [1.93, 2.87]) f.against('back', 'wallLamp', x, { z: 1.5, gap: 0 })
      f.put('basket', 2.4, 0.32, { values: { width: 380, depth: 380, height: 330 } })
      const stool = f.put('trunkTable', 1.72, 0.95)
      f.on(stool, 'smallPlant', 0, 0, { values: { height: 300, width: 260, depth: 260 } })
      f.put('rug', 2.2, 1.3, { values: { width: 1400, depth: 750 } })
      return { eye: [1.62, 4.15, 1.3], at: [1.6, 0, 1.04], lens: 38, sun: 20 }
    },
  },

  /** For guests: a little basin, a round mirror, the boldest wallpaper of the house. */
  guestToilet: {
    type: 3,
    name: 'Guest toilet',
    size: { width: 1.6, depth: 2.9, height: 2.6 },
    interiors: 'hollywoodregency',
    shape: 'tall',
    hour: 'morning',
    furnish(f) {
      // No walls are named, so this tiles the floor alone and leaves the three walls to the paper
      // that follows.
      tiled(f)
      for (const side of ['back', 'left', 'right'] as const) f.cover(side, 'bandsBlush')
      daylight(f, 'front', 0.8, 1, { low: 0.8, height: 1.4, curtain: false })
      daylight(f, 'right', 1.5, 0.6, { low: 1.2, height: 1.0, curtain: false })
      f.against('back', 'toilet', 1.15, { gap: 0 })
      // The basin covers 0.18 to 0.66. The mirror above it is wider, 0.14 to 0.70, and still
      // clears the left corner; both are centred on 0.42.
      f.against('back', 'washbasin', 0.42, { gap: 0, values: { width: 480, depth: 380, metal: f.interior.metal } })
      f.against('back', 'mirror', 0.42, { z: 1.25, gap: 0.002, values: { style: 'round', width: 560, height: 560 } })
      f.against('back', 'wallLamp', 1.15, { z: 1.55, gap: 0, values: { height: 260 } })
      f.against('left', 'towelRail', 1.0, { z: 0.55, gap: 0, values: { width: 420 } })
      return { eye: [0.95, 2.75, 1.35], at: [0.78, 0, 1.02], lens: 33, sun: 40 }
    },
  },

  /** Two basins, two mirrors, everything in pairs. */
  doubleBasin: {
    ...bathroom,
    size: { width: 3.6, depth: 4.2, height: 2.75 },
    interiors: 'artdeco coastal',
    furnish(f, n) {
      tiled(f, 'back')
      daylight(f, 'left', 1.9, 1.5, { low: 0.8, height: 1.5, n })
      daylight(f, 'front', 1.8, 1.6, { low: 0.75, height: 1.45, curtain: false })
      const vanity = f.against('back', 'vanity', 1.8, { gap: 0, values: { width: 1900 } })
      // The shift of 0.475 is a quarter of the vanity's 1.9, so each mirror hangs over the middle
      // of one half, at 1.325 and 2.275. A vanity of another width needs another shift.
      for (const side of [-1, 1])
        f.against('back', 'bathMirror', 1.8 + side * 0.475, {
          z: 1.22,
          gap: 0.002,
          values: { style: 'arch', width: 620, height: 950 },
        })
      // One lamp hangs between the mirrors and one beyond each. The mirrors cover 1.015 to 1.635
      // and 1.965 to 2.585, so every lamp's middle is 0.165 from the nearest edge.
      for (const x of [0.85, 1.8, 2.75]) f.against('back', 'wallLamp', x, { z: 1.5, gap: 0, values: { height: 270 } })
      f.on(vanity, 'bathSet', 0, -0.1, { top: 0.83 })
      f.against('right', 'towelDryer', 1.0, { z: 0.5 })
      f.on(vanity, 'towels', -0.76, -0.06, { top: 0.83, values: { width: 240, depth: 220, height: 140 } })
      f.put('rug', 1.8, 0.82, { values: { width: 1700, depth: 700 } })
      f.put(green(f, n), 3.15, 0.45, { values: { height: 1500, width: 700, depth: 700 } })
      return { eye: [1.8, 4.05, 1.34], at: [1.8, 0, 1.02], lens: 30, sun: 155 }
    },
  },

  /** Machines under a worktop, linen in baskets. */
  laundry: {
    type: 13,
    name: 'Laundry room',
    size: { width: 3.0, depth: 4.0, height: 2.6 },
    interiors: 'scandinavian',
    shape: 'square',
    hour: 'morning',
    furnish(f, n) {
      tiled(f, 'back')
      daylight(f, 'left', 1.5, 1.3, { low: 0.95, height: 1.3, n, curtain: false })
      garden(f)
      // The sink cabinet takes 0 to 0.9 of the back wall, and the worktop over the machines begins
      // where it ends.
      const [sink] = row(f, 'back', 0, [['sinkCabinet', 0.9]])
      for (const x of [1.22, 1.84]) f.against('back', 'washer', x, { gap: 0.02 })
      // The board closes the space between the two cabinets: 1.53 with a width of 1260 gives 0.9
      // to 2.16. Its top is 0.868 + 0.032 = 0.9, level with the height used for the vase on the
      // sink.
      const board = f.against('back', 'shelf', 1.53, {
        gap: 0,
        z: 0.868,
        values: { width: 1260, depth: 630, height: 32, filled: false },
      })
      // Starting at 2.16, the end of the board, the tall cabinet reaches 2.96 and leaves 0.04 to
      // the right wall of this 3.0 wide room.
      row(f, 'back', 2.16, [['tallCabinet', 0.8]])
      f.against('back', 'kitchenShelf', 1.1, { gap: 0.001, z: 1.5, values: { width: 1900, seed: 1 + (n % 9) } })
      f.on(board, 'towels', -0.35, 0, { values: { height: 230 } })
      f.on(board, 'smallPlant', 0.4, -0.1)
      f.on(sink, 'smallVase', -0.34, -0.18, { top: 0.9, values: { width: 120, depth: 120, height: 230 } })
      f.put('basket', 0.45, 1.05, { values: { width: 460, depth: 460, height: 520 } })
      f.put('rug', 1.6, 1.35, { values: { width: 1500, depth: 800 } })
      return { eye: [1.7, 3.8, 1.3], at: [1.45, 0, 1.06], lens: 33, sun: 155 }
    },
  },
} satisfies Layouts

/** Soft light over the water. */
const hungGlobe = (f: Furnishing, x: number, y: number) => f.put('ceilingLamp', x, y, { z: f.size.height - 0.12 })
