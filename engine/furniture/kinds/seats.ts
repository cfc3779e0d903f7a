/*
 * Builds three floor pieces to sit or lie on from cushions, blocks and turned parts added to the
 * piece `p`. Options declare lengths in thousandths of the unit the builders draw in, so 640 is
 * drawn as 0.64. The origin lies on the floor in the middle, y points up and the back is at -d /
 * 2. Frame and padding come first; the daybed and the window seat then get loose cushions placed
 * by their `seed`, which are left out in the `far` view.
 */
import { star } from './armchair'
import { choice, finish, flag, integer, kind, length } from '../kind'
import { board } from '../shapes/mesh'
import { randomly } from '../shapes/noise'
import { scatter } from '../shapes/props'

export const ottoman = kind(
  'ottoman',
  ['Ottoman', 'Repose-pieds', 'Reposapiés', 'Fußhocker', 'Apoio de pés'],
  'floor',
  {
    width: length(640, 400, 1200),
    depth: length(540, 350, 800),
    height: length(420, 300, 500),
    style: choice('lounge', 'tufted'),
    fabric: finish('leather #8d5a3a'),
    wood: finish('walnut'),
  },
  ({ width: w, depth: d, height: h, style, fabric, wood }, p) => {
    // The legs are 0.14 high and the cushion starts at 0.13, so their tips end inside it and no
    // gap shows.
    if (style === 'tufted') {
      p.cushion(fabric, [w, h - 0.15, d], [0, 0.13, 0], { r: 0.055, crown: 0.03, crease: 0.006 })
      for (const x of [-1, 1])
        for (const z of [-1, 1])
          p.turned(
            wood,
            [
              [0, 0],
              [0.014, 0],
              [0.026, 0.13],
              [0, 0.14],
            ],
            [x * (w / 2 - 0.08), 0, z * (d / 2 - 0.08)],
            { sides: p.fine ? 24 : 6 },
          )
      // Without this return the tufted form would also get the shell, column and star of the
      // lounge one.
      return
    }
    p.cushion(fabric, [w - 0.03, 0.13, d - 0.03], [0, h - 0.15, 0], { r: 0.055, crown: 0.024, crease: 0.007, seed: 3 })
    const [nu, nv] = { far: [2, 1], planner: [6, 4], photo: [28, 20] }[p.detail]
    p.add(
      wood,
      board(nu, nv, (u, v, side) => {
        // Maps u and v from 0..1 to -1..1 around the middle. The sixth power keeps the shell
        // nearly flat and bends up its ends: at x = 0.5 it rises by 0.0005, at x = 1 by 0.03, past
        // the underside of the cushion at h - 0.15. The depth shrinks by 5% towards the same ends.
        const x = (u - 0.5) * 2,
          z = (v - 0.5) * 2
        return [(x * w) / 2, h - 0.158 + x ** 6 * 0.03 - side * 0.012, ((z * d) / 2) * (1 - 0.05 * x * x)]
      }),
    )
    // Runs from 0.05 up to h - 0.15, where the cushion starts, and so passes through the shell at
    // h - 0.158.
    p.cylinder('blackMetal', [0.026, 0.022, h - 0.2], [0, 0.05, 0], { sides: p.fine ? 24 : 8 })
    star(p, Math.min(w, d) * 0.44)
  },
)

export const daybed = kind(
  'daybed',
  ['Daybed', 'Méridienne', 'Diván', 'Tagesbett', 'Divã'],
  'floor',
  {
    width: length(2000, 1400, 2300),
    depth: length(850, 650, 1100),
    height: length(900, 400, 1100),
    style: choice('soft', 'classic'),
    fabric: finish('linen #cbbfa9'),
    wood: finish('oak'),
    accent: finish('linen #b0653f'),
    cushions: flag(true),
    seed: integer(1, 1, 20),
  },
  ({ width: w, depth: d, height: h, style, fabric, wood, accent, cushions, seed }, p) => {
    // its height is that of the cushions on it
    const seat = Math.min(0.42, h),
      rail = h - 0.12
    p.block(wood, [w, 0.05, d], [0, seat - 0.24, 0], { r: 0.01 })
    // Legs end at seat - 0.23, which is 0.01 inside the frame that starts at seat - 0.24.
    for (const x of [-1, 1])
      for (const z of [-1, 1])
        p.cylinder(wood, [0.015, 0.023, seat - 0.23], [x * (w / 2 - 0.12), 0, z * (d / 2 - 0.09)], {
          sides: p.fine ? 24 : 6,
        })
    p.cushion(fabric, [w - 0.02, 0.18, d - 0.02], [0, seat - 0.18, 0], {
      r: 0.05,
      crown: 0.014,
      crease: 0.006,
      seed: 4,
    })
    if (style === 'classic') {
      // sides and a low back of bars: a bed by night
      for (const s of [-1, 1]) {
        // The top of the rails is at `rail`. The bars below run from seat - 0.21, inside the
        // frame, to rail - 0.03, inside the rail: with h = 0.9 from 0.21 to 0.75. At the lowest h
        // of 0.4 they are still 0.06 long.
        p.block(wood, [0.035, 0.04, d], [s * (w / 2 - 0.018), rail - 0.04, 0], { r: 0.012 })
        for (const z of [-0.47, -0.24, 0, 0.24, 0.47])
          p.cylinder(wood, [0.01, 0.01, rail - seat + 0.18], [s * (w / 2 - 0.018), seat - 0.21, z * d], {
            sides: p.fine ? 16 : 4,
          })
      }
      p.block(wood, [w, 0.04, 0.035], [0, rail - 0.04, -d / 2 + 0.018], { r: 0.012 })
      const n = p.far ? 6 : Math.round(w / 0.16)
      // n gaps need n - 1 bars, as the sides close both ends: a width of 2.1 gives 13 gaps and 12
      // bars.
      for (let i = 1; i < n; i++)
        p.cylinder(wood, [0.01, 0.01, rail - seat + 0.18], [-w / 2 + (w * i) / n, seat - 0.21, -d / 2 + 0.018], {
          sides: p.fine ? 16 : 4,
        })
    } else
      p.turned(
        fabric,
        [
          [0, 0],
          [0.07, 0],
          [0.085, 0.02],
          [0.088, d / 2 - 0.03],
          [0.085, d - 0.08],
          [0.07, d - 0.06],
          [0, d - 0.06],
        ],
        [-w / 2 + 0.12, seat + 0.085, -d / 2 + 0.03],
        { turn: [Math.PI / 2, 0, 0], sides: p.fine ? 48 : 10 },
      )
    // The flag rules the throw as well as the cushions.
    if (!cushions || p.far) return
    const random = randomly(seed * 7)
    p.lay(accent, { w: 0.7, l: d + 0.5, at: [w * 0.28, 0.12], gathered: 0.8, turn: 0.06, seed })
    // The cloth list has four entries, one for each cushion of the classic form; a higher count
    // needs more cloths. The soft form gets a single cushion, turned by about 0.9 at the end with
    // the bolster.
    for (let i = 0; i < (style === 'classic' ? 4 : 1); i++)
      scatter(
        p,
        ['linen #e6dac4', accent, fabric, 'linen #8a9078'][i],
        i % 2 ? [0.42, 0.42] : [0.52, 0.52],
        [-w / 2 + 0.42 + i * 0.37, seat + 0.01, style === 'classic' ? -d / 2 + 0.2 : -0.1],
        [-0.3, (random() - 0.5) * 0.3 + (style === 'classic' ? 0 : 0.9), (random() - 0.5) * 0.1],
        seed + i,
      )
  },
)

export const windowSeat = kind(
  'windowSeat',
  ['Window seat', 'Banquette', 'Asiento de ventana', 'Fensterbank zum Sitzen', 'Banco de janela'],
  'floor',
  {
    width: length(1800, 700, 4000),
    depth: length(450, 350, 800),
    height: length(900, 350, 1000),
    wood: finish('oak'),
    fabric: finish('linen #d6cab6'),
    accent: finish('linen #8a9078'),
    drawers: integer(3, 0, 6),
    cushions: flag(true),
    seed: integer(1, 1, 20),
  },
  ({ width: w, depth: d, height: h, wood, fabric, accent, drawers, cushions, seed }, p) => {
    const seat = Math.min(0.47, h),
      board = seat - 0.08
    // The plinth stands back behind the front. The body stops 0.022 short of d / 2, which leaves
    // room for the drawer fronts.
    p.block(wood, [w - 0.03, 0.06, d - 0.05], [0, 0, -0.02]).block(
      wood,
      [w, board - 0.06, d - 0.022],
      [0, 0.06, -0.011],
      { r: 0.003 },
    )
    // With no drawers the loop never runs, so nothing is divided by zero. A width of 1.8 with 3
    // drawers gives fronts 0.594 wide around -0.6, 0 and 0.6.
    for (let i = 0; i < drawers; i++) {
      const each = w / drawers
      p.block(wood, [each - 0.006, board - 0.1, 0.02], [-w / 2 + each * (i + 0.5), 0.075, d / 2 - 0.012], { r: 0.003 })
      if (!p.far) p.block('brass', [0.12, 0.008, 0.016], [-w / 2 + each * (i + 0.5), board - 0.06, d / 2], { r: 0.003 })
    }
    p.cushion(fabric, [w - 0.01, 0.09, d], [0, board, 0], { r: 0.035, crown: 0.012, crease: 0.005, seed: 5 })
    if (!cushions || p.far) return
    const random = randomly(seed * 5),
      cloths = [accent, 'linen #e6dac4', 'linen #b37a55']
    // The limit is drawn anew at each test but is 2 or 3 each time, so two cushions are certain
    // and the draw at i = 2 decides on a third.
    for (let i = 0; i < 2 + Math.round(random()); i++)
      scatter(
        p,
        cloths[(i + seed) % 3],
        [0.44 - i * 0.04, 0.44 - i * 0.04],
        [-w / 2 + 0.26 + i * 0.27, seat + 0.01, -d / 2 + 0.17 + i * 0.05],
        [-0.28, 0.22 - i * 0.12, 0.05 - i * 0.06],
        seed + i,
      )
    // One more at the other end, where a shorter seat would be crowded by the group on the left.
    if (w > 1.4)
      scatter(
        p,
        cloths[(seed + 1) % 3],
        [0.44, 0.44],
        [w / 2 - 0.28, seat + 0.01, -d / 2 + 0.18],
        [-0.28, -0.2, -0.05],
        seed + 7,
      )
  },
)
