/*
 * Builds beds and the storage that goes with them. The bed and the wall-mounted headboard share
 * one routine for what stands behind the pillows, while nightstand, wardrobe and dresser put
 * shared door and drawer fronts on plain bodies. A bed grows from the frame upwards: the mattress
 * size comes first, and bedding, pillows and posts are all placed from it or from the outer box.
 * Lengths are in metres, y starts at the floor or at the lower edge of a wall piece, and the head
 * is at negative z. The level of detail thins out slats, padding and bedding.
 */
import type { Piece } from '../Piece'
import { accessory, choice, finish, flag, integer, kind, length } from '../kind'
import { front, legs as feet, type FrontStyle } from '../shapes/cabinet'
import { curtainCloth, pillow } from '../shapes/cloth'

/** What stands behind the pillows; `h` is its upper edge, `z` the plane of the wall behind it. */
function head(p: Piece, style: string, w: number, h: number, z: number, wood: string, fabric: string) {
  // Panels are about 0.28 wide, with at least three unless seen from afar: 1.68 gives six.
  // Dividing w by the rounded count makes them fill the width exactly.
  if (style === 'padded') {
    const n = p.far ? 1 : Math.max(3, Math.round(w / 0.28)),
      each = w / n
    for (let i = 0; i < n; i++)
      p.cushion(fabric, [each - 0.004, h - 0.12, 0.09], [-w / 2 + each * (i + 0.5), 0.12, z + 0.05], {
        // While planning, a rounded edge is one flat strip, which would shine before a window.
        r: p.fine ? 0.036 : 0,
        crown: 0.004,
        crease: 0.001,
        seed: i,
      })
  } else if (style === 'slatted') {
    // Fewer slats are drawn as detail drops: at w = 1.68 there are 31, then 12, then 5. Each fills
    // 80% of its share, so the gaps grow with the slats.
    const n = p.far ? 5 : Math.round(w / (p.fine ? 0.055 : 0.14)),
      each = w / n
    for (let i = 0; i < n; i++)
      p.block(wood, [each * 0.8, h - 0.02, 0.028], [-w / 2 + each * (i + 0.5), 0, z + 0.03], { r: 0.007, grain: 'y' })
    p.block(wood, [w + 0.04, 0.026, 0.075], [0, h - 0.026, z + 0.04], { r: 0.004 })
  } else if (style === 'arch') {
    // Two cushions make a stepped arch: the full width ends at h - 0.1, and the middle two thirds
    // go on to h - 0.02.
    p.cushion(fabric, [w, h - 0.3, 0.1], [0, 0.2, z + 0.055], { r: 0.045, crown: 0.004, crease: 0.001 })
    p.cushion(fabric, [w * 0.66, h - 0.22, 0.1], [0, 0.2, z + 0.055], {
      r: 0.045,
      crown: 0.004,
      crease: 0.001,
      seed: 3,
    })
  } else {
    // Every other style name lands here, among them the bed's modern and canopy and the
    // headboard's panel.
    p.block(wood, [w, h, 0.032], [0, 0, z + 0.018], { r: 0.01 })
  }
}

/** Four posts with a frame on top, and thin cloth at the head. */
function posts(p: Piece, w: number, d: number, h: number, wood: string) {
  const t = 0.05
  // Posts stand inside the outer size, with their outer faces on w / 2 and d / 2.
  for (const x of [-1, 1]) {
    for (const z of [-1, 1])
      p.block(wood, [t, h, t], [x * (w / 2 - t / 2), 0, z * (d / 2 - t / 2)], { r: 0.008, grain: 'y' })
    p.block(wood, [t * 0.8, t * 0.8, d - t * 2], [x * (w / 2 - t / 2), h - t, 0], { r: 0.006 })
    // Lower frames get no curtains. The cloth is turned a quarter so that it hangs along the side
    // of the bed, and starts near the head.
    if (h > 1.6)
      p.add(
        'sheer #f6f1e8',
        curtainCloth(p.detail, 0.34, h - t - 0.03, 0.09, { seed: x + 4, pleats: 5 }),
        [x * (w / 2 - 0.025), 0.015, -d / 2 + 0.24],
        { turn: [0, Math.PI / 2, 0] },
      )
  }
  for (const z of [-1, 1]) p.block(wood, [w - t * 2, t * 0.8, t * 0.8], [0, h - t, z * (d / 2 - t / 2)], { r: 0.006 })
}

export const bed = kind(
  'bed',
  ['Bed', 'Lit', 'Cama', 'Bett', 'Cama'],
  'floor',
  {
    width: length(1680, 800, 2100),
    depth: length(2120, 1900, 2300),
    height: length(1050, 500, 2400),
    style: choice('padded', 'slatted', 'modern', 'arch', 'canopy'),
    fabric: finish('linen #c9bba4'),
    wood: finish('oak'),
    cloth: finish('linen #ddd2c0'),
    accent: finish('linen #a8603f'),
    cushions: flag(true),
    throw: flag(true),
    seed: integer(1, 1, 20),
  },
  ({ width, depth: d, height: h, style, fabric, wood, cloth, accent, cushions, throw: hasThrow, seed }, p) => {
    // w and l are the mattress, not the bed. The canopy takes 0.18 off the width to clear its
    // posts. At a depth of 2.12 the mattress is 1.99 long and runs from z = -0.955 to 1.035, which
    // leaves about 10 cm for the head. `throw` is renamed because it is a reserved word.
    const isCanopy = style === 'canopy',
      w = width - (isCanopy ? 0.18 : 0.08),
      headDeep = 0.1,
      l = d - headDeep - 0.03,
      z = headDeep / 2 - 0.01 // the mattress lies in front of the head
    const low = 0.14,
      top = 0.5,
      double = w > 1.2
    // The head gets the full outer width. Under a canopy, `height` is that of the posts, so the
    // head takes 60% of it and stops at 1.05: posts of 1.5 give 0.9.
    head(p, style, width, isCanopy ? Math.min(1.05, h * 0.6) : h, -d / 2, wood, fabric)
    const bedBox = style === 'padded' || style === 'arch' ? fabric : wood
    // Both kinds of base end at y = 0.29. The mattress starts at 0.25 and so sinks in by 4 cm.
    if (bedBox === fabric)
      p.cushion(bedBox, [w + 0.06, 0.22, l + 0.03], [0, 0.07, z], { r: 0.035, crown: 0, crease: 0 })
    else p.block(bedBox, [w + 0.07, 0.15, l + 0.04], [0, low, z], { r: 0.012 })
    // Each leg is 1 cm longer than `low`, so that it reaches into the base.
    for (const x of [-1, 1])
      for (const s of [-1, 1])
        p.block(wood, [0.055, low + 0.01, 0.055], [x * (w / 2 - 0.09), 0, z + s * (l / 2 - 0.1)], {
          grain: 'y',
          r: 0.006,
        })
    p.cushion('linen #f4f0e8', [w, top - low - 0.12, l], [0, low + 0.11, z], { r: 0.06, crown: 0.01, crease: 0 })
    // between posts it ends at the mattress
    const hang = 0.34,
      from = 0.6,
      long = l - from + (isCanopy ? -0.01 : hang),
      foot = z + l / 2
    // From afar one block stands in for the blanket, covering the same stretch from 0.6 below the
    // head end of the mattress to its foot.
    if (p.far) p.block(cloth, [w + 0.06, 0.32, l - from + 0.03], [0, top - 0.27, z + from / 2])
    else {
      // The extra width hangs down 0.34 on either side. The centre is worked out from the upper
      // edge, so a change of `long` moves only the foot end: 1.73 by default, which is 0.34 past
      // the mattress.
      p.lay(cloth, { w: w + hang * 2, l: long, at: [0, z - l / 2 + from + long / 2], filled: 0.035, seed: seed + 1 })
      // its end turned back, and a throw over the foot
      p.lay('linen #f4f0e8', { w: w + 0.36, l: 0.4, at: [0, z - l / 2 + from + 0.2], filled: 0.012, seed: 5 })
      // Seeds 1, 2 and 3 give the three arrangements in turn and then repeat; -1 matches none of
      // them, so no throw is laid. `near` picks the side for the corner throw: seed 2 puts it at
      // negative x, seed 5 at positive x.
      const way = hasThrow ? (seed - 1) % 3 : -1,
        near = seed % 2 ? 1 : -1
      // The quarter turn runs the length across the bed, so w + 0.72 leaves 0.36 over each side.
      // The added 0.03 sets it slightly askew.
      if (way === 0)
        p.lay(accent, {
          w: 0.92,
          l: w + 0.72,
          at: [0.02, foot - 0.52],
          turn: Math.PI / 2 + 0.03,
          gathered: 0.64,
          seed: seed + 2,
        })
      // thrown over one corner
      else if (way === 1)
        p.lay(accent, { w: 1.06, l: 1.5, at: [near * w * 0.27, foot - 0.42], turn: near * 0.75, gathered: 0.74, seed })
      // or folded
      else if (way === 2)
        p.lay(accent, { w: 0.46, l: w + 0.5, at: [0, foot - 0.42], turn: Math.PI / 2, filled: 0.02, seed })
    }
    if (isCanopy) posts(p, width, d, h, wood)
    // With w = 1.6, two pillows of 0.704 lie centred at ±0.4, which leaves about 10 cm between
    // them.
    const side = double ? w / 4 : 0,
      pw = double ? w * 0.44 : w * 0.8
    // A single bed runs the loop once with s = 0, which cancels every sideways shift and turn.
    for (const s of double ? [-1, 1] : [0]) {
      p.add(
        'linen #f4f0e8',
        pillow(p.detail, pw, 0.48, 0.2, { seed: s + 4 }),
        [s * side, top + 0.01, z - l / 2 + 0.16],
        { turn: [-0.32, -s * 0.04, 0] },
      )
      if (cushions && !p.far)
        p.add(
          cloth,
          pillow(p.detail, pw * 0.96, 0.45, 0.18, { seed: s + 9 }),
          [s * (side - 0.01), top + 0.01, z - l / 2 + 0.33],
          { turn: [-0.48, -s * 0.03, s * 0.02] },
        )
    }
    // Seeds 3, 7, 11, 15 and 19 go without the small front cushion, so the seed also varies the
    // pillows.
    if (cushions && !p.far && seed % 4 !== 3)
      p.add(accent, pillow(p.detail, 0.55, 0.33, 0.14, { seed: 21 }), [0.02, top + 0.02, z - l / 2 + 0.5], {
        turn: [-0.6, 0.04, 0.01],
      })
  },
)

export const bunkBed = kind(
  'bunkBed',
  ['Bunk bed', 'Lits superposés', 'Litera', 'Etagenbett', 'Beliche'],
  'floor',
  {
    width: length(2080, 1700, 2200),
    depth: length(1020, 800, 1200),
    height: length(1680, 1400, 2100),
    wood: finish('ash'),
    cloth: finish('linen #e7ddcb'),
    accent: finish('linen #8fa39b'),
  },
  ({ width: w, depth: d, height: h, wood, cloth, accent }, p) => {
    const t = 0.06
    for (const x of [-1, 1])
      for (const z of [-1, 1])
        p.block(wood, [t, h, t], [x * (w / 2 - t / 2), 0, z * (d / 2 - t / 2)], { r: 0.012, grain: 'y' })
    // Lower edges of the two bed frames. The upper one is measured from the top, so more height
    // adds room between the beds: h = 1.68 puts it at 1.06.
    for (const [i, low] of [0.22, h - 0.62].entries()) {
      for (const z of [-1, 1]) p.block(wood, [w - t * 2, 0.13, 0.028], [0, low, z * (d / 2 - t / 2)], { r: 0.006 })
      // The lowest board at each end is as high as the side rails and meets them; the two above it
      // are narrower.
      for (const x of [-1, 1])
        for (const y of [low, low + 0.24, low + 0.4])
          if (y < h - 0.08)
            p.block(wood, [0.028, y === low ? 0.13 : 0.08, d - t * 2], [x * (w / 2 - t / 2), y, 0], { r: 0.006 })
      p.cushion('linen #f4f0e8', [w - 0.1, 0.16, d - 0.1], [0, low + 0.06, 0], { r: 0.05, crown: 0.006, crease: 0 })
      // The blanket covers 66% of the length and is shifted by 15%, from -0.18 w to 0.48 w, so
      // that the pillow end stays open. Only the upper bed takes the accent.
      p.cushion(i ? accent : cloth, [w * 0.66, 0.08, d - 0.08], [w * 0.15, low + 0.19, 0], {
        r: 0.035,
        crown: 0.018,
        crease: 0.012,
        seed: i + 4,
      })
      if (!p.far)
        p.add('linen #f4f0e8', pillow(p.detail, 0.6, 0.4, 0.14, { seed: i + 3 }), [-w / 2 + 0.36, low + 0.21, 0], {
          turn: [-0.7, Math.PI / 2, 0],
        })
    }
    // a rail keeps the upper sleeper in, save where the ladder stands
    for (const z of [-1, 1])
      for (const y of [0.2, 0.33])
        p.block(
          wood,
          [z > 0 ? w - 0.53 - t : w - t * 2, 0.08, 0.026],
          [z > 0 ? (t - 0.53) / 2 : 0, h - 0.62 + y, z * (d / 2 - t / 2)],
          { r: 0.006 },
        )
    // The ladder's uprights stand 0.13 and 0.53 in from the right end. The front guard rail above
    // stops at the same 0.53, so both numbers must change together to keep the way in open.
    for (const s of [0, 1])
      p.block(wood, [0.04, h - 0.2, 0.026], [w / 2 - 0.13 - s * 0.4, 0, d / 2 + 0.01], { r: 0.008, grain: 'y' })
    // Rungs sit at fixed heights from 0.25 to 1.0. Even at the lowest height of 1.4 the uprights
    // reach 1.2.
    for (let i = 1; i < 5; i++)
      p.tube(
        wood,
        [
          [w / 2 - 0.13, i * 0.25, d / 2 + 0.01],
          [w / 2 - 0.53, i * 0.25, d / 2 + 0.01],
        ],
        0.014,
      )
  },
)

/**
 * The depth only sets where the wall is, at z = -d / 2; the thickness comes from the style.
 */
export const headboard = kind(
  'headboard',
  ['Headboard', 'Tête de lit', 'Cabecero', 'Betthaupt', 'Cabeceira'],
  'wall',
  {
    width: length(3000, 900, 4000),
    depth: length(70, 30, 200),
    height: length(1150, 500, 1600),
    style: choice('slatted', 'padded', 'panel'),
    wood: finish('oak'),
    fabric: finish('velvet #7f8a72'),
  },
  ({ width: w, depth: d, height: h, style, wood, fabric }, p) => head(p, style, w, h, -d / 2, wood, fabric),
)

export const nightstand = kind(
  'nightstand',
  ['Nightstand', 'Table de chevet', 'Mesita de noche', 'Nachttisch', 'Mesa de cabeceira'],
  'floor',
  {
    width: length(480, 300, 700),
    depth: length(400, 300, 500),
    height: length(500, 350, 700),
    style: choice('slim', 'modern', 'round'),
    wood: finish('oak'),
    metal: finish('brass'),
    handles: accessory('handle', { slim: 'edge', modern: 'edge' }),
  },
  ({ width: w, depth: d, height: h, style, wood, metal, handles }, p) => {
    // The round body fits the smaller side and stands on a base set back by 2 cm. This branch
    // returns before `handles` is used, and the accessory table has no entry for it.
    if (style === 'round') {
      const r = Math.min(w, d) / 2
      p.turned(
        wood,
        [
          [0, 0],
          [r - 0.02, 0],
          [r - 0.02, 0.02],
          [r, 0.02],
          [r, h - 0.01],
          [r - 0.01, h],
          [0, h],
        ],
        [0, 0, 0],
      )
      // Two thin metal bands, standing out by only 2 mm at one and two thirds of the height.
      if (!p.far)
        for (const y of [h * 0.33, h * 0.66])
          p.turned(metal, [
            [r, y],
            [r + 0.002, y + 0.002],
            [r + 0.002, y + 0.005],
            [r, y + 0.007],
          ])
      return
    }
    const low = style === 'slim' ? 0.16 : 0.03,
      board = 0.022
    for (const y of [low, h - board]) p.block(wood, [w, board, d], [0, y, 0], { r: 0.004 })
    // The sides fit between the bottom and top boards, so two board thicknesses are taken from
    // their height.
    for (const s of [-1, 1])
      p.block(wood, [board, h - low - board * 2, d], [s * (w / 2 - board / 2), low + board, 0], {
        r: 0.002,
        grain: 'y',
      })
    p.block(wood, [w - board * 2, h - low - board * 2, 0.01], [0, low + board, -d / 2 + 0.006])
    // `room` is half the inner height in either case. Slim has one drawer and y counts from the
    // top, so the lower half stays an open shelf: with h = 0.5, room is 0.148 and the drawer
    // starts at 0.33.
    const drawers = style === 'slim' ? 1 : 2,
      room = (h - low - board * 2) / 2
    for (let i = 0; i < drawers; i++)
      front(p, {
        x: 0,
        y: low + board + room * (1 - i),
        z: d / 2 - 0.022,
        w: w - board * 2,
        h: room,
        style: 'modern',
        finish: wood,
        handle: handles,
        metal,
        wide: true,
      })
    // Either support fills exactly the height `low` left under the bottom board.
    if (style === 'slim') feet(p, wood, { w, d, h: low, inset: 0.045 })
    else p.block(wood, [w - 0.04, low, d - 0.05], [0, 0, -0.005])
  },
)

/**
 * Wardrobe and dresser share this list, and the handle table of each has an entry for all three
 * names. A new style belongs in both tables too.
 */
const fronts = choice('modern', 'framed', 'slatted')

export const wardrobe = kind(
  'wardrobe',
  ['Wardrobe', 'Armoire', 'Armario', 'Kleiderschrank', 'Guarda-roupa'],
  'floor',
  {
    width: length(1800, 500, 3600),
    depth: length(600, 350, 700),
    height: length(2200, 1600, 2700),
    doors: integer(4, 1, 8),
    style: fronts,
    front: finish('#e9e3d7'),
    body: finish('oak'),
    metal: finish('brass'),
    handles: accessory('handle', { modern: 'bar', framed: 'bar', slatted: 'bar' }),
  },
  ({ width: w, depth: d, height: h, doors, style, front: face, body, metal, handles }, p) => {
    // A margin of 15 mm stays free at either end, and the doors share the rest: four doors at w =
    // 1.8 are 0.4425 each.
    const foot = 0.06,
      each = (w - 0.03) / doors
    p.block(body, [w - 0.04, foot, d - 0.06], [0, 0, -0.02])
    p.block(body, [w, h - foot, d - 0.024], [0, foot, -0.012], { r: 0.003, grain: 'y' })
    for (let i = 0; i < doors; i++) {
      // Neighbours get opposite sides, so doors work in pairs; with an odd number the last one is
      // like the first of a pair.
      const side = doors === 1 || i % 2 === 0 ? 1 : -1
      // The fronts start 2 mm ahead of the body's face, which lies at d / 2 - 0.024, so the two
      // never share a plane.
      front(p, {
        x: -w / 2 + 0.015 + each * (i + 0.5),
        y: foot + 0.015,
        z: d / 2 - 0.022,
        w: each,
        h: h - foot - 0.03,
        style: style as FrontStyle,
        finish: face,
        handle: handles,
        metal,
        side,
      })
    }
  },
)

export const dresser = kind(
  'dresser',
  ['Chest of drawers', 'Commode', 'Cómoda', 'Kommode', 'Cômoda'],
  'floor',
  {
    width: length(1200, 400, 1800),
    depth: length(450, 350, 600),
    height: length(800, 600, 1300),
    drawers: integer(3, 2, 6),
    style: fronts,
    front: finish('oak'),
    body: finish('oak'),
    metal: finish('brass'),
    handles: accessory('handle', { modern: 'knob', framed: 'knob', slatted: 'knob' }),
  },
  ({ width: w, depth: d, height: h, drawers, style, front: face, body, metal, handles }, p) => {
    // Above 0.95 m the drawers stand in two columns. At 1.2 by 0.8 with three rows, each front is
    // 0.578 wide and 0.21 high.
    const foot = 0.12,
      columns = w > 0.95 ? 2 : 1,
      fh = (h - foot - 0.05) / drawers,
      fw = (w - 0.044) / columns
    p.block(body, [w, h - foot - 0.022, d - 0.022], [0, foot, -0.011], { r: 0.002 })
    // The top closes the height the body leaves free and stands out 5 mm at each side.
    p.block(body, [w + 0.01, 0.022, d + 0.002], [0, h - 0.022, 0], { r: 0.005 })
    // `drawers` counts rows, so a wide chest has twice as many fronts. At h = 0.8 the top row ends
    // at 0.764, 14 mm below the top board.
    for (let i = 0; i < drawers; i++)
      for (let c = 0; c < columns; c++)
        front(p, {
          x: -w / 2 + 0.022 + fw * (c + 0.5),
          y: foot + 0.014 + fh * i,
          z: d / 2 - 0.022,
          w: fw,
          h: fh,
          style: style as FrontStyle,
          finish: face,
          handle: handles,
          metal,
          wide: true,
        })
    feet(p, body, { w, d, h: foot, inset: 0.07 })
  },
)
