/*
 * Builds shelves, cabinets, a television and a coat rack from blocks and tubes added to the piece
 * `p`. Lengths are declared in thousandths of the unit drawn in, and x and z count from the middle
 * while y counts from the bottom. The TV unit and the sideboard share their options and one
 * builder, and differ in leg height and in whether a bay stays open. The bookcase and the wall
 * shelf end by filling themselves with props chosen by `seed`, which the `far` view skips.
 */
import type { Piece } from '../Piece'
import { accessory, choice, finish, flag, integer, kind, length } from '../kind'
import { front, legs as feet, type FrontStyle } from '../shapes/cabinet'
import { shelfful } from '../shapes/props'

export const bookcase = kind(
  'bookcase',
  ['Bookcase', 'Bibliothèque', 'Librería', 'Bücherregal', 'Estante'],
  'floor',
  {
    width: length(1000, 400, 3000),
    depth: length(320, 220, 450),
    height: length(2000, 700, 2600),
    shelves: integer(5, 2, 8),
    style: choice('modern', 'industrial'),
    wood: finish('oak'),
    metal: finish('blackMetal'),
    filled: flag(true),
    seed: integer(1, 1, 9),
  },
  ({ width: w, depth: d, height: h, shelves, style, wood, metal, filled, seed }, p) => {
    // `room` is the step from the underside of one board to that of the next, so the top board
    // ends exactly at h: with h = 2 and 5 shelves of 0.024 it is 0.3952, and 5 * 0.3952 + 0.024 =
    // 2.
    const board = style === 'modern' ? 0.024 : 0.03,
      room = (h - board) / shelves
    if (style === 'modern') {
      for (const s of [-1, 1]) p.block(wood, [board, h, d], [s * (w / 2 - board / 2), 0, 0], { r: 0.002, grain: 'y' })
      // The lower and upper edges of this panel lie inside the bottom and top boards, so no slit
      // shows behind them.
      p.block(wood, [w - board * 2, h - board, 0.008], [0, 0.01, -d / 2 + 0.006])
    } else {
      for (const x of [-1, 1]) {
        for (const z of [-1, 1])
          p.block(metal, [0.022, h, 0.022], [x * (w / 2 - 0.011), 0, z * (d / 2 - 0.011)], { r: 0.002 })
        // Stepping by `shelves` visits just 0 and `shelves`, which puts one bar at the bottom and
        // one at the top. A count of 0 would never end; the option starts at 2.
        if (!p.far)
          for (let i = 0; i <= shelves; i += shelves)
            p.block(metal, [0.02, 0.02, d - 0.04], [x * (w / 2 - 0.011), Math.min(h - 0.02, i * room), 0], { r: 0.002 })
      }
    }
    const inner = w - board * 2
    // between its sides, or reaching into its posts
    const wide = style === 'modern' ? inner : w - 0.04
    // `shelves` counts compartments, hence one board more than that.
    for (let i = 0; i <= shelves; i++) p.block(wood, [wide, board, d - 0.008], [0, i * room, 0], { r: 0.002 })
    // one upright in the middle keeps long shelves from bending
    const columns = w > 1.25 ? Math.round(w / 0.85) : 1,
      each = inner / columns
    // Starts at 1 because the outer sides already stand: a width of 2.6 makes 3 columns and so 2
    // uprights.
    for (let c = 1; c < columns; c++) {
      if (style === 'modern')
        p.block(wood, [board * 0.8, h - board, d - 0.02], [-inner / 2 + each * c, board / 2, 0], {
          r: 0.002,
          grain: 'y',
        })
      else
        for (const z of [-1, 1])
          p.block(metal, [0.022, h, 0.022], [-inner / 2 + each * c, 0, z * (d / 2 - 0.011)], { r: 0.002, grain: 'y' })
    }
    if (!filled || p.far) return
    // The props keep 0.025 from both edges of a column, clear of the uprights, and 0.015 below the
    // next board. With at most 4 columns, i * 7 + c * 3 differs for every compartment, so no two
    // of a bookcase share a seed.
    for (let i = 0; i < shelves; i++)
      for (let c = 0; c < columns; c++)
        shelfful(
          p,
          [-inner / 2 + each * c + 0.025, i * room + board, -d * 0.04],
          each - 0.05,
          room - board - 0.015,
          d,
          seed * 31 + i * 7 + c * 3,
        )
  },
)

/**
 * Height is missing because the two cabinets have different ranges for it.
 */
const box = {
  width: length(1800, 600, 3000),
  depth: length(420, 300, 600),
  style: choice('slatted', 'modern', 'framed'),
  front: finish('oak'),
  body: finish('oak'),
  legs: finish('blackMetal'),
  doors: integer(3, 1, 6),
  handles: accessory('handle', { framed: 'knob' }),
}
/**
 * Must be kept in step with `box` by hand, plus the height that each cabinet adds.
 */
type Box = {
  width: number
  depth: number
  height: number
  style: string
  front: string
  body: string
  legs: string
  doors: number
  handles: string
}

/**
 * `foot` is the height of the legs and `open` the index of the bay without a door, or -1 for none.
 * All parts of the body are measured between `foot` and h.
 */
function lowboard(
  { width: w, depth: d, height: h, style, front: face, body, legs, doors, handles }: Box,
  p: Piece,
  foot: number,
  open: number,
) {
  const board = 0.022,
    each = (w - board * 2) / doors
  p.block(body, [w, board, d], [0, h - board, 0], { r: 0.004 })
  p.block(body, [w, board, d], [0, foot, 0], { r: 0.004 })
  // Top and bottom run the full width and the sides fit between them, hence two boards less in
  // height: 0.336 for h = 0.48 on legs of 0.1.
  for (const s of [-1, 1])
    p.block(body, [board, h - foot - board * 2, d], [s * (w / 2 - board / 2), foot + board, 0], {
      r: 0.002,
      grain: 'y',
    })
  p.block(body, [w - board * 2, h - foot - board * 2, 0.01], [0, foot + board, -d / 2 + 0.01])
  for (let i = 0; i < doors; i++) {
    const x = -w / 2 + board + each * (i + 0.5)
    // The open bay gets a shelf at half height in place of a front.
    if (i === open) p.block(body, [each, 0.016, d - 0.05], [x, foot + (h - foot) * 0.5, 0], { r: 0.002 })
    else
      front(p, {
        x,
        y: foot + board,
        z: d / 2 - 0.021,
        w: each,
        h: h - foot - board * 2,
        style: style as FrontStyle,
        finish: face,
        handle: style === 'framed' ? handles : 'none',
        side: i % 2 ? -1 : 1,
      })
    // Partitions stand at the left edge of the open bay and of the one after it. Testing `i` first
    // skips the left side of the cabinet, and with `open` at -1 it also rules out i = 0, so a
    // closed cabinet gets none.
    if (i && (i === open || i === open + 1))
      p.block(body, [0.018, h - foot - board * 2, d - 0.03], [x - each / 2, foot + board, 0], { r: 0.002, grain: 'y' })
  }
  feet(p, legs, { w, d, h: foot, inset: 0.1, form: 'square', r: 0.011 })
}

/**
 * From three doors on, the middle bay is open: index 1 of 3, and index 2 of 4, right of the
 * middle.
 */
export const tvUnit = kind(
  'tvUnit',
  ['TV unit', 'Meuble TV', 'Mueble de TV', 'TV-Möbel', 'Móvel de TV'],
  'floor',
  {
    ...box,
    height: length(480, 300, 700),
  },
  (v, p) => lowboard(v, p, 0.1, v.doors > 2 ? Math.floor(v.doors / 2) : -1),
)

export const sideboard = kind(
  'sideboard',
  ['Sideboard', 'Buffet', 'Aparador', 'Sideboard', 'Aparador'],
  'floor',
  {
    ...box,
    height: length(740, 600, 1100),
  },
  (v, p) => lowboard(v, p, 0.13, -1),
)

export const television = kind(
  'television',
  ['Television', 'Téléviseur', 'Televisor', 'Fernseher', 'Televisor'],
  'top',
  {
    width: length(1230, 700, 2000),
    depth: length(240, 40, 400),
    height: length(760, 420, 1200),
  },
  ({ width: w, depth: d, height: h }, p) => {
    // A set no deeper than 0.1 has no feet and starts at the bottom; a deeper one is raised by
    // 0.06.
    const foot = d > 0.1 ? 0.06 : 0
    p.block('blackMetal', [w, h - foot, 0.026], [0, foot, 0], { r: 0.005 })
    // Stands 0.0015 proud of the body, whose front is at 0.013; in one plane the two surfaces
    // would flicker. The rim left around it is 0.01 below and 0.006 elsewhere.
    p.block('screen', [w - 0.012, h - foot - 0.016, 0.002], [0, foot + 0.01, 0.0135], { r: 0.0005 })
    if (foot)
      for (const s of [-1, 1])
        p.tube(
          'blackMetal',
          [
            [s * w * 0.32, 0.008, d / 2],
            [s * w * 0.32, foot + 0.01, 0],
            [s * w * 0.32, 0.008, -d / 2],
          ],
          0.007,
          [0, 0, 0],
          { steps: 1 },
        )
  },
)

export const coatRack = kind(
  'coatRack',
  ['Coat rack', 'Portemanteau', 'Perchero', 'Garderobe', 'Cabideiro'],
  'wall',
  {
    width: length(900, 400, 1800),
    depth: length(120, 60, 300),
    height: length(180, 100, 400),
    wood: finish('oak'),
    metal: finish('blackMetal'),
  },
  ({ width: w, depth: d, height: h, wood, metal }, p) => {
    p.block(wood, [w, h, 0.022], [0, 0, -d / 2 + 0.011], { r: 0.006 })
    // At least three hooks: a width of 0.4 would round to 2, while 0.9 gives 5.
    const n = Math.max(3, Math.round(w / 0.18))
    for (let i = 0; i < n; i++) {
      // Centres the row: five hooks on 0.9 stand at -0.36, -0.18, 0, 0.18 and 0.36.
      const x = (i + 0.5 - n / 2) * (w / n)
      // Each hook starts 0.002 inside the plank, dips, then rises to its tip in front.
      p.tube(
        metal,
        [
          [x, h * 0.55, -d / 2 + 0.02],
          [x, h * 0.45, 0],
          [x, h * 0.65, d / 2 - 0.01],
        ],
        [0.008, 0.012],
      )
    }
  },
)

export const shelf = kind(
  'shelf',
  ['Wall shelf', 'Étagère murale', 'Estante de pared', 'Wandregal', 'Prateleira'],
  'wall',
  {
    width: length(1100, 400, 2400),
    depth: length(220, 150, 350),
    height: length(340, 30, 500),
    wood: finish('oak'),
    filled: flag(true),
    seed: integer(1, 1, 9),
  },
  ({ width: w, depth: d, height: h, wood, filled, seed }, p) => {
    // The height covers the board and the things on it; the board itself stays 0.032 thick.
    p.block(wood, [w, 0.032, d], [0, 0, 0], { r: 0.004 })
    // Under 0.2 there is too little height for props, so the shelf stays bare even when `filled`.
    if (!filled || p.far || h < 0.2) return
    shelfful(p, [-w / 2 + 0.04, 0.032, 0], w - 0.08, h - 0.05, d, seed * 17)
  },
)
