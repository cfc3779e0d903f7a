/*
 * Builds the things of an entrance hall: coats on hooks, shoes, firewood and a leaning ladder.
 * Each builder turns its sizes and finishes into parts added to a Piece, mixing ready solids with
 * surfaces given as functions of u and v. Where a piece takes a seed, its variety comes from that
 * number, and random draws are taken in sequence, so an added or moved draw changes those after
 * it. The detail flags set the mesh density and leave out small parts from afar.
 */
import type { Piece } from '../Piece'
import { choice, finish, flag, integer, kind, length } from '../kind'
import { prism } from '../shapes/blocks'
import { hung } from '../shapes/cloth'
import { clamp, sheet, smoothstep, type Point } from '../shapes/mesh'
import { randomly, waves } from '../shapes/noise'

/** A coat on its hook: `at` is the loop in its collar. Its shoulders fall in, and all of it hangs in folds. */
function coat(p: Piece, cloth: string, [x, y, z]: Point, long: number, wide: number, seed: number) {
  // u runs round the body and v from collar (0) to hem (1). `sway` is -1, 0 or 1 and drifts the
  // hem sideways by up to 0.012.
  const n = p.fine ? 110 : p.far ? 6 : 18,
    m = p.fine ? 60 : p.far ? 2 : 8,
    sway = (seed % 3) - 1
  p.add(
    cloth,
    sheet(
      n,
      m,
      (u, v) => {
        // Half the width: for wide = 0.5 it is 0.045 at the collar, 0.17 once the shoulders end at
        // v = 0.2, and 0.21 at the hem.
        const a = u * 2 * Math.PI,
          shoulder = smoothstep(0, 0.2, v),
          w = wide * (0.09 + 0.23 * shoulder ** 0.8 + 0.1 * v),
          d = 0.028 + 0.05 * smoothstep(0, 0.35, v)
        // Five large folds and eleven small ones, deeper towards the hem. The multiples of `a`
        // must stay whole numbers, or these folds would not meet where u = 1 closes onto u = 0.
        // They act fully on the depth but only by a quarter on the width, which keeps the outline
        // calm.
        const fold =
            1 +
            (0.12 + 0.26 * smoothstep(0.08, 0.6, v)) * Math.sin(a * 5 + seed * 1.7 + waves(v * 1.6, seed) * 2.4) +
            0.1 * Math.sin(a * 11 + seed + v * 2),
          c = Math.cos(a),
          s = Math.sin(a)
        // The front opening: a narrow groove up to 0.03 deep, a little left of the middle (c =
        // -0.1), on the front half only and fading in below the collar.
        const open = 0.03 * Math.exp(-(((c + 0.1) / 0.1) ** 2)) * (s > 0 ? smoothstep(0.05, 0.2, v) : 0)
        return [
          x + c * w * (0.75 + 0.25 * fold) + sway * 0.012 * v,
          y - v * long * (1 + 0.022 * waves(u * 5, seed)),
          z + s * d * fold - open,
        ]
      },
      true,
    ),
  )
  // Sleeve length is 0.56, 0.59 or 0.62 of the coat. The two sides take seed - 1 and seed + 1,
  // which never agree modulo 3, so a coat's sleeves always differ. The seed has to be at least 1
  // to keep that remainder from going negative.
  for (const s of [-1, 1]) {
    // sleeves hang down beside and a little before the body
    const l = long * (0.56 + 0.03 * ((seed + s) % 3)),
      out = wide * 0.31,
      arm: Point[] = [
        [x + s * wide * 0.16, y - long * 0.1, z - 0.005],
        [x + s * out * 0.96, y - long * 0.24, z + 0.026],
        [x + s * (out + 0.012), y - l * 0.62, z + 0.05],
        [x + s * (out - ((0.012 * seed) % 0.02)), y - l, z + 0.046],
      ]
    p.tube(cloth, arm, [0.052, 0.042])
    if (p.fine) p.ring(cloth, [0.036, 0.0075], [arm[3][0], arm[3][1] - 0.004, arm[3][2]])
  }
  if (p.far) return
  // The collar: it passes behind the hook at its highest point and falls forward on both sides, to
  // slightly uneven ends.
  p.tube(
    cloth,
    [
      [x - wide * 0.14, y - 0.1, z + 0.055],
      [x - wide * 0.12, y - 0.02, z + 0.02],
      [x, y + 0.012, z - 0.025],
      [x + wide * 0.12, y - 0.02, z + 0.02],
      [x + wide * 0.1, y - 0.1, z + 0.055],
    ],
    0.016,
  )
}

function hat(p: Piece, straw: string, [x, y, z]: Point) {
  // The profile is turned as if the hat lay on its brim, then tipped 1.25 rad (about 72 degrees),
  // so the crown points into the room and the brim leans near the wall. The ribbon needs the same
  // position and turn to stay on the crown.
  p.turned(
    straw,
    [
      [0.08, 0.008],
      [0.163, 0],
      [0.163, 0.005],
      [0.087, 0.014],
      [0.079, 0.085],
      [0.045, 0.105],
      [0, 0.1],
    ],
    [x, y, z],
    { turn: [1.25, 0, 0], sides: p.fine ? 64 : 14 },
  )
  if (!p.far)
    p.turned(
      '#3a2c22',
      [
        [0.0865, 0.014],
        [0.083, 0.036],
      ],
      [x, y, z],
      { turn: [1.25, 0, 0], sides: p.fine ? 64 : 14 },
    )
}

export const coats = kind(
  'coats',
  ['Coats on hooks', 'Patère et manteaux', 'Perchero con abrigos', 'Garderobe mit Mänteln', 'Cabideiro com casacos'],
  'wall',
  {
    width: length(1100, 400, 2400),
    depth: length(260, 150, 400),
    height: length(1250, 700, 1600),
    wood: finish('oak'),
    metal: finish('blackMetal'),
    cloth: finish('linen #b99a74'),
    accent: finish('linen #5f6f66'),
    seed: integer(1, 1, 9),
  },
  ({ width: w, depth: d, height: h, wood, metal, cloth, accent, seed }, p) => {
    const back = -d / 2,
      hook = h - 0.09
    p.block(wood, [w, 0.11, 0.022], [0, h - 0.13, back + 0.011], { r: 0.005 })
    p.block(wood, [w, 0.02, Math.min(0.17, d)], [0, h - 0.02, back + Math.min(0.17, d) / 2], { r: 0.003 })
    // One hook for about every 0.22 of width, and at least two: 1.1 gives five, at -0.44, -0.22,
    // 0, 0.22 and 0.44.
    const n = Math.max(2, Math.round(w / 0.22)),
      random = randomly(seed * 5 + 1),
      things = [cloth, 'hat', accent, 'bag', '', 'scarf']
    for (let i = 0; i < n; i++) {
      // The seed only shifts the starting place in `things`, so neighbours differ: seed 1 begins
      // with the hat, seed 6 with a coat in `cloth`. The words hat, bag and scarf are matched
      // first; any other text that is not empty is taken as the finish of a coat.
      const x = (i + 0.5 - n / 2) * (w / n),
        thing = things[(i + seed) % things.length],
        z = back + 0.11
      p.tube(
        metal,
        [
          [x, hook, back + 0.02],
          [x, hook - 0.02, back + 0.06],
          [x, hook + 0.015, back + 0.085],
        ],
        [0.007, 0.009],
      )
      if (thing === 'hat') hat(p, 'wicker #d9bd92', [x, hook - 0.12, back + 0.07])
      else if (thing === 'bag') {
        // a shopping bag by its two handles
        for (const q of [0, 0.035])
          p.tube(
            'linen #d9c9ac',
            [
              [x - 0.075, hook - 0.33, z - 0.02 + q],
              [x - 0.055, hook - 0.12, back + 0.08 + q * 0.5],
              [x, hook + 0.012, back + 0.078],
              [x + 0.055, hook - 0.12, back + 0.08 + q * 0.5],
              [x + 0.075, hook - 0.33, z - 0.02 + q],
            ],
            0.006,
          )
        // This `n` counts steps round the bag and hides the outer `n`, the number of hooks, inside
        // this branch.
        const n = p.fine ? 80 : p.far ? 6 : 14,
          m = p.fine ? 30 : 4
        p.add(
          'linen #e3d7c0',
          sheet(
            n,
            m,
            (u, v) => {
              // The square root of the cosine flattens the oval into a bag with full sides.
              // Thickness is zero at v = 0, which closes the mouth to a line, then grows from
              // 0.016 to 0.056; the test for v > 0.97 catches just the last row and draws the
              // bottom in. The mouth at hook - 0.31 covers the handle ends, 0.02 lower.
              const a = u * 2 * Math.PI,
                c = Math.cos(a),
                q = Math.sin(a),
                // its own weight draws its mouth together
                full = v ? 0.016 + 0.04 * smoothstep(0, 0.7, v) * (v > 0.97 ? 0.6 : 1) : 0
              return [
                x + Math.sign(c) * Math.abs(c) ** 0.5 * 0.15 * (1 - 0.05 * v) + waves(v * 3, u * 4) * 0.004,
                hook - 0.31 - v * 0.34,
                z + q * full * (1 + 0.25 * Math.sin(a * 3 + v * 4 + seed)),
              ]
            },
            true,
          ),
        )
      } else if (thing === 'scarf')
        p.add(
          i % 2 ? 'knit #b0653f' : 'knit #6f7f78',
          hung(p.detail, 0.13, 0.62 + random() * 0.2, 0.45 + random() * 0.12, { r: 0.02, seed: i + seed, deep: 0.02 }),
          [x, hook, back + 0.075],
          { turn: [0, 0.5, 0] },
        )
      else if (thing) coat(p, thing, [x, hook + 0.005, z], Math.min(h - 0.12, 0.78 + random() * 0.34), 0.5, i + seed)
    }
  },
)

export const shoes = kind(
  'shoes',
  ['Shoes', 'Chaussures', 'Zapatos', 'Schuhe', 'Sapatos'],
  'floor',
  {
    width: length(240, 180, 350),
    depth: length(290, 180, 330),
    height: length(130, 80, 420),
    style: choice('modern', 'tall'),
    fabric: finish('leather #8d5a3a'),
    accent: finish('#efe9dd'),
  },
  ({ width: w, depth: d, height: h, style, fabric, accent }, p) => {
    // `low` is the height of the shoe at the heel. A tall shoe keeps 0.115 there and leaves the
    // rest to its shaft, whose rim is held at 0.13 or more so that it stays above its start at
    // 0.07.
    const n = p.fine ? 36 : p.far ? 6 : 16,
      m = p.fine ? 40 : p.far ? 3 : 9,
      low = style === 'tall' ? 0.115 : h - 0.012,
      rim = Math.max(h, 0.13),
      half = w * 0.2
    for (const s of [-1, 1]) {
      // Each shoe is turned 0.07 rad, about 4 degrees, with its toe outwards.
      const x = s * w * 0.26,
        turn: Point = [0, s * 0.07, 0]
      // from heel to toe
      const wide = (t: number) =>
          half * (0.74 + 0.3 * smoothstep(0.35, 0.72, t)) * Math.sqrt(clamp(1 - (t * 2 - 1) ** 6)),
        high = (t: number) =>
          (0.05 + (low - 0.05) * (1 - smoothstep(0.38, 0.86, t))) * (0.9 + 0.1 * smoothstep(0, 0.1, t)),
        // a foot goes in above the heel
        open = (t: number, up: number) =>
          style === 'tall' || p.far
            ? 0
            : smoothstep(0.72, 0.86, up) * smoothstep(0.11, 0.16, t) * (1 - smoothstep(0.34, 0.42, t))
      p.add(
        accent,
        sheet(n, 3, (u, v) => {
          // The sole. As u goes round, t runs from heel to toe and back, and the sign of the sine
          // picks the side. The four rows are bottom middle, bottom edge, top edge and top middle.
          // Edges stand 6 percent beyond the upper, so its lower side rests within them.
          const a = u * 2 * Math.PI,
            t = 0.5 - 0.5 * Math.cos(a / 1),
            k = [0, 1, 1, 0][Math.round(v * 3)]
          return [
            Math.sign(Math.sin(a)) * wide(t) * 1.06 * k,
            [0, 0, 0.022, 0.022][Math.round(v * 3)],
            (t - 0.5) * d * (k || 0.2),
          ]
        }),
        [x, 0, 0],
        { turn },
      )
      p.add(
        fabric,
        sheet(
          n,
          m,
          (u, v) => {
            // Here v runs from heel to toe and u round the section. At both ends `wide` and `r`
            // reach zero, so the ring shrinks to a single point and closes the shoe. The hollow
            // pushes the top surface down for the foot, but stops 0.014 above the underside, so it
            // cannot break through the sole.
            const t = v,
              a = u * 2 * Math.PI,
              r = Math.sqrt(clamp(1 - (t * 2 - 1) ** 8)),
              top = (high(t) / 2) * (1 + Math.sin(a) * r),
              hollow = open(t, Math.sin(a)) * Math.min(top - 0.014, 0.11)
            return [Math.cos(a) * wide(t), 0.016 + top - hollow, (t - 0.5) * d * 0.985]
          },
          true,
        ),
        [x, 0, 0],
        { turn },
      )
      // The shaft's profile climbs the outside to the rim, steps in and comes back down inside,
      // ending on the axis; that gives it a wall and a closed floor within.
      if (style === 'tall')
        p.turned(
          fabric,
          [
            [half * 0.86, 0.07],
            [half * 0.8, 0.07 + (rim - 0.07) * 0.27],
            [half * 0.9, 0.07 + (rim - 0.07) * 0.55],
            [half * 0.96, rim],
            [half * 0.9, rim],
            [half * 0.8, 0.07 + (rim - 0.07) * 0.36],
            [0, 0.07 + (rim - 0.07) * 0.24],
          ],
          [x, 0, -d * 0.24],
          { sides: p.fine ? 40 : 10 },
        )
      else if (p.fine)
        for (let i = 0; i < 4; i++)
          p.tube(
            accent,
            [
              [x - 0.018, 0.016 + high(0.5 + i * 0.05) * 0.95, d * i * 0.05],
              [x, 0.018 + high(0.51 + i * 0.05), d * (0.01 + i * 0.05)],
              [x + 0.018, 0.016 + high(0.5 + i * 0.05) * 0.95, d * i * 0.05],
            ],
            0.0026,
          )
    }
  },
)

export const firewood = kind(
  'firewood',
  ['Firewood', 'Bois de chauffage', 'Leña', 'Brennholz', 'Lenha'],
  'floor',
  {
    width: length(500, 250, 2400),
    depth: length(330, 250, 500),
    height: length(900, 250, 2200),
    style: choice('industrial', 'natural'),
    metal: finish('blackMetal'),
    seed: integer(1, 1, 9),
  },
  ({ width: w, depth: d, height: h, style, metal, seed }, p) => {
    // `low` is where the logs stand: above the basket's 0.02 floor, or on the rack's bottom rails,
    // which end at 0.03 + 0.02.
    const random = randomly(seed),
      basket = style === 'natural',
      low = basket ? 0.03 : 0.05,
      frame = 0.02,
      // a basket is round, and may stand out a little
      wide = Math.min(w, d * 1.08)
    if (basket)
      p.turned(
        'wicker #b98d5c',
        [
          [0, 0],
          [wide * 0.42, 0],
          [wide * 0.47, h * 0.25],
          [wide * 0.49, h * 0.62],
          [wide * 0.465, h * 0.62],
          [wide * 0.44, h * 0.25],
          [0, 0.02],
        ],
        [0, 0, 0],
        { curved: false },
      )
    else {
      for (const x of [-1, 1])
        for (const z of [-1, 1])
          p.block(metal, [frame, h, frame], [x * (w / 2 - frame / 2), 0, z * (d / 2 - frame / 2 - 0.02)], {
            r: 0.002,
            grain: 'y',
          })
      for (const z of [-1, 1])
        for (const y of [0.03, h - frame])
          p.block(metal, [w - frame * 2, frame, frame], [0, y, z * (d / 2 - frame / 2 - 0.02)], { r: 0.002 })
      for (const x of [-1, 1])
        p.block(metal, [frame, frame, d - 0.08], [x * (w / 2 - frame / 2), 0.03, 0], { r: 0.002 })
    }
    if (basket) {
      // they stand close together, the outer ones against its side
      const log = wide * 0.1,
        lean = (wide * 0.02) / h
      // Steps of 2.4 rad with a square-root radius spread the logs evenly without rows. Each leans
      // outwards, and its pale cap is shifted by l * lean to stay on the tilted end. From afar the
      // first 4 of the same 11 places are used, so those logs do not move.
      for (let i = 0; i < (p.far ? 4 : 11); i++) {
        const a = i * 2.4,
          out = wide * 0.32 * Math.sqrt((i + 0.4) / 11),
          l = h * (0.72 + random() * 0.22),
          turn: Point = [Math.sin(a) * lean, 0, -Math.cos(a) * lean]
        p.cylinder('bark', [log, log * 0.95, l], [Math.cos(a) * out, low, Math.sin(a) * out], {
          turn,
          sides: p.fine ? 18 : 6,
        }).cylinder(
          '#d9b98b',
          [log * 0.9, log * 0.88, 0.003],
          [Math.cos(a) * (out + l * lean), low + l - 0.001, Math.sin(a) * (out + l * lean)],
          { turn, sides: p.fine ? 18 : 6 },
        )
      }
      return
    }
    // split logs, their cut ends to the front
    const inner = w - frame * 2 - 0.01,
      columns = Math.max(2, Math.round(inner / (p.far ? 0.17 : 0.1))),
      each = inner / columns,
      rows = Math.floor((h * (0.78 + random() * 0.1) - low) / (each * 0.88))
    for (let j = 0; j < Math.max(1, rows); j++) {
      for (let i = 0; i < columns - (j % 2); i++) {
        // Odd rows shift by half a log and rows rise by only 0.88 of one, so logs settle into the
        // gaps beneath.
        const x = -inner / 2 + each * (i + 0.5 + (j % 2) / 2),
          y = low + each * 0.88 * (j + 0.5),
          q = each * (0.47 + random() * 0.05),
          a = random() * 6,
          sides = random() > 0.45 ? 3 : 7,
          long = d - 0.03 - random() * 0.03
        // `sides` only tells split logs (3) from round ones (7); the outlines have 5 and 8 points.
        // A split log has one sharp corner at angle 0, two long flat faces and a rounded back.
        const outline = Array.from({ length: sides === 3 ? 5 : 8 }, (_, k): [number, number] => {
          const b = sides === 3 ? [0, 1.25, 1.75, 2.25, 2.9][k] * 1.25 : (k / 8) * 2 * Math.PI
          return [Math.sin(a + b) * q, Math.cos(a + b) * q]
        })
        p.add('bark #7a6248', prism(long, outline), [x, y, 0], { turn: [0, Math.PI / 2, 0] })
        if (!p.far)
          p.add(
            random() > 0.5 ? '#dcbd90' : '#cfa878',
            prism(
              0.004,
              outline.map(([b, c]): [number, number] => [b * 0.93, c * 0.93]),
            ),
            [x, y, long / 2],
            { turn: [0, Math.PI / 2, 0] },
          )
      }
    }
  },
)

export const ladderShelf = kind(
  'ladderShelf',
  ['Ladder', 'Échelle décorative', 'Escalera decorativa', 'Dekoleiter', 'Escada decorativa'],
  'floor',
  {
    width: length(480, 350, 700),
    depth: length(320, 200, 500),
    height: length(1850, 1400, 2200),
    wood: finish('oak'),
    cloth: finish('knit #d9c7a9'),
    accent: finish('linen #b0653f'),
    filled: flag(true),
  },
  ({ width: w, depth: d, height: h, wood, cloth, accent, filled }, p) => {
    // A point on the ladder's slope, from the foot in front (t = 0) to the head at the back (t =
    // 1). The side rails repeat these ends, so both must change together.
    const at = (t: number): Point => [0, t * h, d / 2 - 0.02 - t * (d - 0.04)]
    for (const s of [-1, 1])
      p.tube(
        wood,
        [
          [s * (w / 2 - 0.018), 0.0, d / 2 - 0.02],
          [s * (w / 2 - 0.018), h, -d / 2 + 0.02],
        ],
        0.018,
      )
    // Rungs sit at t = 0.14, 0.33, 0.52, 0.71 and 0.9.
    for (let i = 0; i < 5; i++) {
      const [, y, z] = at(0.14 + i * 0.19)
      p.tube(
        wood,
        [
          [-w / 2 + 0.02, y, z],
          [w / 2 - 0.02, y, z],
        ],
        0.013,
      )
    }
    if (!filled || p.far) return
    // blankets over the rungs, their front half longer
    for (const [i, color, wide, long] of [
      [4, cloth, 0.78, 0.55],
      [2, accent, 0.7, 0.42],
    ] as const) {
      // The same formula as for the rungs puts a blanket exactly on rung 4 or 2; its radius of
      // 0.019 leaves room for the 0.013 rung inside.
      const [, y, z] = at(0.14 + i * 0.19)
      p.add(color, hung(p.detail, w * wide, long, long * 0.7, { r: 0.019, seed: i }), [0, y, z])
    }
  },
)
