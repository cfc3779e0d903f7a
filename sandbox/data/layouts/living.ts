/*
 * Collects the living rooms: three are furnished here, the others are spread in after them, so an
 * equal key there would replace one of these. The number `n` goes on to the helpers, which choose
 * pictures, seeds and plants by it, while the main furniture keeps its place.
 */
import { daylight, dressed, garden, green, living, pictures, type Layouts } from './layout'
import { cornerRooms } from './livingCorners'
import { sofaRooms } from './livingSofas'
import { windowRooms } from './livingWindows'
import { couch, roundRug, styled, tree } from './parlour'

export const livingRooms = {
  /** Sofa before the back wall, glass doors on the left, an armchair that looks back. */
  sofaWall: living({ width: 5.4, depth: 5.6, height: 2.8 }, 'contemporary tropical', (f, n) => {
    f.cover('back', f.interior.feature)
    // With the low default sill this is a glass door, whose bars are 0 whatever `n` is; here `n`
    // changes only the seed of the curtain.
    daylight(f, 'left', 2.15, 2.5, { n })
    garden(f)
    couch(f, 2.85, 0.58, 0, 2.4, n)
    f.put('rug', 2.75, 2.1, { values: { width: 3300, depth: 2250 } })
    styled(f, f.put('coffeeTable', 2.55, 1.98, { turn: 12 }), n)
    f.on(f.put('sideTable', 3.36, 2.3), 'trailingPlant')
    f.put('armchair', 4.4, 2.35, { turn: 108 })
    f.put('floorLamp', 1.12, 0.5)
    f.put(green(f, n), 0.66, 0.66, { values: { seed: 1 + (n % 9) } })
    // Two pictures hang 0.9 m apart, at 2.41 and 3.31. When `n % 3` is 2, as for 5, a single one
    // 1170 mm wide takes their place.
    pictures(f, 'back', 2.86, 1.2, n, { width: 780, height: 1040 })
    dressed(f, f.against('right', 'sideboard', 1.5), n)
    return { eye: [3.75, 5.2, 1.18], at: [2.7, 0.4, 1.04], lens: 26, sun: 148 }
  }),

  /** A corner sofa under a wide window, seen across the room. */
  cornerLight: living({ width: 5.8, depth: 5.4, height: 2.75 }, 'mediterranean', (f, n) => {
    f.cover('left', f.interior.feature)
    // The sill at 0.55 m makes this a window, so `n` also decides on glazing bars: one if it is
    // divisible by 3, otherwise none.
    daylight(f, 'back', 3.0, 3.0, { low: 0.55, height: 1.75, n })
    garden(f)
    f.put('cornerSofa', 2.15, 1.0, { values: { style: 'left' } })
    roundRug(f, 2.9, 2.35, 2.7)
    styled(f, f.put('coffeeTable', 2.95, 2.4), n)
    f.put('armchair', 4.6, 1.95, { turn: 60 })
    tree(f, 5.2, 0.6, 1.8)
    f.on(f.put('sideTable', 4.0, 0.55), 'tableLamp')
    pictures(f, 'left', 1.35, 1.3, n, { width: 620, height: 820 })
    // The cord ends at the ceiling only while both numbers agree: 0.95 m below it and 950 mm high.
    f.put('pendantLamp', 2.9, 2.35, { z: f.size.height - 0.95, values: { height: 950 } })
    return { eye: [4.6, 5.05, 1.2], at: [2.6, 0.6, 0.92], lens: 26, sun: 205 }
  }),

  /** Glass from wall to wall; the sofa looks along it. */
  glassWall: living(
    { width: 5.4, depth: 6.0, height: 2.7 },
    'modern',
    (f, n) => {
      f.cover('left', f.interior.feature)
      // Cut directly because `daylight` would by default add a curtain of 4.9 + 1.25 = 6.15 m,
      // wider than the room.
      f.opening('back', 'slidingPatioDoor', 2.7, { width: 4.9, height: 2.45, altitude: 0.02, values: { panes: 4 } })
      garden(f)
      f.put('rug', 2.45, 2.35, { values: { width: 3200, depth: 2300 } })
      couch(f, 0.7, 2.2, -90, 2.2, n, { style: 'low' })
      styled(f, f.put('coffeeTable', 2.25, 2.25, { turn: 90, values: { width: 1150, depth: 700 } }), n)
      f.put('readingChair', 3.7, 1.55, { turn: 42 })
      f.put('readingChair', 4.15, 2.75, { turn: 82 })
      f.put('floorLamp', 0.45, 0.75, { turn: -60 })
      pictures(f, 'left', 2.2, 1.2, n, { width: 760, height: 1000 })
      tree(f, 4.75, 0.65, 2.0)
      return { eye: [3.45, 5.75, 1.2], at: [2.35, 0.6, 1.02], lens: 27, sun: 244 }
    },
    { hour: 'evening' },
  ),

  ...sofaRooms,
  ...windowRooms,
  ...cornerRooms,
} satisfies Layouts
