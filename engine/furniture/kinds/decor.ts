/*
 * Builds the furnishings that dress a room, from rugs, pictures and curtains to vases, plants, an
 * aquarium and a pet bed. Each is registered through kind with its options and a builder that adds
 * meshes to the piece p, in units a thousand times those listed for the lengths. Round bodies come
 * from a profile turned about the upright axis or from a sheet whose callback maps two fractions
 * to a point. The flags p.fine and p.far choose how many segments and small parts are drawn. Where
 * a random source is used it starts from a fixed or chosen seed, so equal options give equal
 * pieces.
 */
import { choice, finish, flag, integer, kind, length } from '../kind'
import { block } from '../shapes/blocks'
import { curtainCloth } from '../shapes/cloth'
import { joined, sheet, type Mesh } from '../shapes/mesh'
import { randomly } from '../shapes/noise'
import { aimed, fronds, growth, leafShape, monstera, rosette } from '../shapes/plants'
import { bookPile, scatter, twigs, vase as pot } from '../shapes/props'
import { framingOf } from '../textures/art/prints'
import { rugs } from '../textures/rugs'

export const rug = kind(
  'rug',
  ['Rug', 'Tapis', 'Alfombra', 'Teppich', 'Tapete'],
  'floor',
  {
    width: length(2400, 500, 5000),
    depth: length(1700, 400, 4000),
    height: length(18, 5, 40),
    style: choice('rectangular', 'round'),
    cloth: finish('woolLattice'),
  },
  ({ width: w, depth: d, height: h, style, cloth }, p) => {
    // what is designed as a whole is laid on once; it is woven lengthwise
    const designed = (mesh: Mesh, across: number, down: number): Mesh => {
      // A cloth that is not listed in rugs keeps the mesh's own texture coordinates.
      if (!(cloth in rugs)) return mesh
      // The longer side takes the first texture axis, whichever way the rug lies. The factor 0.996
      // keeps the edge just inside the picture: x = 1.2 on a rug 2.4 wide gives 0.998.
      const turned = down > across,
        at = (i: number, size: number) => 0.5 + (mesh.positions[i] / size) * 0.996
      // Positions are a flat list of x, y, z. Only each third index yields a pair, and flatMap
      // drops the empty arrays in between, which leaves exactly one pair per point.
      return {
        ...mesh,
        uvs: mesh.positions.flatMap((_, i) =>
          i % 3 ? [] : turned ? [at(i + 2, down), at(i, across)] : [at(i, across), 1 - at(i + 2, down)],
        ),
      }
    }
    if (style === 'round') {
      const n = p.fine ? 96 : p.far ? 12 : 32
      // of a design with borders only the middle is seen
      p.add(
        cloth,
        designed(
          sheet(
            n,
            3,
            (u, v) => {
              // The four rows are the centre, the upper rim, the lower rim and a narrow lip turned
              // in beneath. Rounding v * 3 makes a whole index of a fraction that may be slightly
              // off.
              const r = [0, 1, 1, 0.99][Math.round(v * 3)],
                a = u * 2 * Math.PI
              return [((Math.cos(a) * w) / 2) * r, [h, h, 0, 0][Math.round(v * 3)], ((Math.sin(a) * d) / 2) * r]
            },
            true,
          ),
          2.1 * w,
          1.45 * d,
        ),
      )
      return
    }
    // The woven body gives up 0.055 at both ends so that the fringe fits within w. This also holds
    // where the threads themselves are not drawn, so the body keeps its size at the other levels
    // of detail.
    const fringe = d > 1 && cloth.startsWith('wool') ? 0.055 : 0
    p.add(cloth, designed(block(p.detail, w - fringe * 2, h, d, 0.007), w - fringe * 2, d), [0, 0, 0], { grain: 'x' })
    if (!fringe || !p.fine) return
    const random = randomly(3),
      threads: Mesh[] = []
    // A depth of 1.7 gives 131 rows, so 262 threads over the two ends. They are joined into one
    // mesh instead of being added singly.
    for (let z = -d / 2 + 0.006; z < d / 2; z += 0.013) {
      for (const s of [-1, 1]) {
        const x = s * (w / 2 - fringe),
          bend = (random() - 0.5) * 0.02
        // Threads drop from 0.008 to 0.005 above the floor as b goes outwards. The last argument
        // changes with s because a strip mirrored in x has its corners running the other way
        // round.
        threads.push(
          sheet(
            1,
            2,
            (a, b) => [
              x + s * b * fringe * (0.85 + random() * 0.02),
              0.005 + 0.003 * (1 - b),
              z + (a - 0.5) * 0.005 + bend * b,
            ],
            s > 0,
          ),
        )
      }
    }
    p.add('linen #e9dfcc', joined(threads))
  },
)

export const picture = kind(
  'picture',
  ['Framed picture', 'Tableau encadré', 'Cuadro', 'Gerahmtes Bild', 'Quadro'],
  'wall',
  {
    width: length(700, 150, 1800),
    depth: length(30, 15, 60),
    height: length(950, 150, 1800),
    image: finish('artHills'),
    frame: finish('oak'),
  },
  ({ width: w, depth: d, height: h, image: art, frame }, p) => {
    // A canvas gets a thin frame and no mat. Otherwise the frame is 5% of the width, at most
    // 0.022, and the mat starts at a tenth of the shorter side.
    const { format, isCanvas } = framingOf(art),
      f = isCanvas ? 0.012 : Math.min(0.022, w * 0.05),
      border = isCanvas ? 0 : Math.min(w, h) * 0.1,
      back = -d / 2
    for (const s of [-1, 1]) p.block(frame, [f, h, d], [s * (w / 2 - f / 2), 0, 0], { r: 0.002, grain: 'y' })
    // The crosspieces fit between the uprights, hence the two frame widths taken off w.
    for (const y of [0, h - f]) p.block(frame, [w - f * 2, f, d], [0, y, 0], { r: 0.002 })
    let [aw, ah] = [w - f * 2 - border * 2, h - f * 2 - border * 2]
    // own is width over height. Without a format it equals the opening, so nothing is trimmed.
    // With own = 1 in an opening of 0.516 by 0.766 the height shrinks to 0.516 * 1.1 = 0.568. Both
    // sides are worked out from the old values before either is replaced.
    const own = format ?? aw / ah
    // a little may be cut off; beyond that the mat grows, and a canvas fills its frame in any case
    if (!isCanvas) [aw, ah] = [Math.min(aw, ah * own * 1.1), Math.min(ah, (aw / own) * 1.1)]
    // u and v are half the share of the picture that shows. In the same example the opening is
    // 0.909 wide for a height of 1, so u falls to 0.453 and trims left and right, while v stays at
    // 0.498.
    const [u, v] = [Math.min(1, aw / ah / own) * 0.498, Math.min(1, own / (aw / ah)) * 0.498],
      behind = back + d * 0.55
    const image = sheet(1, 1, (s, t) => [(s - 0.5) * aw, h / 2 + (0.5 - t) * ah, behind])
    // These coordinates belong to four corners in the order top left, top right, bottom left,
    // bottom right. The sheet above must therefore stay at one by one, with t running downwards.
    p.add(art, { ...image, uvs: [0.5 - u, 0.5 + v, 0.5 + u, 0.5 + v, 0.5 - u, 0.5 - v, 0.5 + u, 0.5 - v] })
    p.block(frame, [w - f * 2, h - f * 2, 0.004], [0, f, behind - 0.005], { r: 0.0005 })
    if (isCanvas) return
    // the mat is cut out and lies on the picture
    const [side, rest] = [(w - f * 2 - aw) / 2, (h - f * 2 - ah) / 2],
      thick = p.fine ? 0.003 : 0.002
    // The upright strips take the full height and the other two fit between them. All are centred
    // on the picture's plane, so half their thickness stands out in front of it.
    for (const s of [-1, 1]) {
      p.block('paper', [side, h - f * 2, thick], [(s * (aw + side)) / 2, f, behind], { r: 0.0004 })
      p.block('paper', [aw, rest, thick], [0, s < 0 ? f : h - f - rest, behind], { r: 0.0004 })
    }
  },
)

export const mirror = kind(
  'mirror',
  ['Mirror', 'Miroir', 'Espejo', 'Spiegel', 'Espelho'],
  'wall',
  {
    width: length(800, 200, 2000),
    depth: length(30, 15, 80),
    height: length(800, 200, 2200),
    style: choice('round', 'arch', 'rectangular'),
    frame: finish('brass'),
  },
  ({ width: w, depth: d, height: h, style, frame }, p) => {
    const back = -d / 2,
      n = p.fine ? 80 : p.far ? 12 : 32,
      edge = 0.012
    // Gives the contour drawn in by shrink, starting at the right and running anticlockwise. The
    // number of points does not depend on shrink, which the frame needs in order to join outer and
    // inner point by point.
    const outline = (shrink: number): [number, number][] => {
      const [a, b] = [w / 2 - shrink, h / 2 - shrink]
      if (style === 'round')
        return Array.from({ length: n }, (_, i) => [
          Math.cos((i / n) * 2 * Math.PI) * a,
          h / 2 + Math.sin((i / n) * 2 * Math.PI) * b,
        ])
      if (style === 'rectangular')
        return [
          [a, shrink],
          [a, h - shrink],
          [-a, h - shrink],
          [-a, shrink],
        ]
      // Half a turn needs n / 2 + 1 points, so n has to be even. The arc is centred at h - w / 2,
      // which puts its crown at h; the smaller radius a leaves the rim the same width all round.
      const arc: [number, number][] = Array.from({ length: n / 2 + 1 }, (_, i) => [
        Math.cos((i / n) * 2 * Math.PI) * a,
        h - w / 2 + Math.sin((i / n) * 2 * Math.PI) * a,
      ])
      return [[a, shrink], ...arc, [-a, shrink]]
    }
    const outer = outline(0),
      inner = outline(edge),
      count = outer.length
    // frame: its outer side, front and inner side in one band; glass: a fan of triangles just inside
    p.add(
      frame,
      sheet(
        count,
        3,
        (u, v) => {
          // The modulo brings u = 1 back to the first point and closes the band.
          const i = Math.round(u * count) % count,
            k = Math.round(v * 3)
          const [x, y] = k < 2 ? outer[i] : inner[i]
          // The inner side runs back to 0.4 of the depth, behind the glass at 0.5, so no gap opens
          // between them.
          return [x, y, [back, back + d, back + d, back + d * 0.4][k]]
        },
        true,
      ),
    )
    p.add(
      'mirror',
      sheet(count, 1, (u, v) => {
        // The row v = 0 puts all its points in the middle, which turns the strip into a fan. That
        // covers the glass properly because the three outlines are convex.
        const [x, y] = v ? inner[Math.round(u * count) % count] : [0, h / 2]
        return [x, y, back + d * 0.5]
      }),
    )
  },
)

export const curtain = kind(
  'curtain',
  ['Curtain', 'Rideau', 'Cortina', 'Vorhang', 'Cortina'],
  'wall',
  {
    width: length(2600, 500, 6000),
    depth: length(120, 60, 250),
    height: length(2450, 800, 3200),
    cloth: finish('drape #efe6d7'),
    metal: finish('blackMetal'),
    open: flag(true),
    seed: integer(1, 1, 9),
  },
  ({ width: w, depth: d, height: h, cloth, metal, open, seed }, p) => {
    // Open, a panel is at most 0.62 wide; closed, it takes nearly half of w. With w = 2.6 that
    // gives 7 pleats open and 10 closed, since a drawn curtain hangs in wider folds.
    const rod = h - 0.03,
      half = open ? Math.min(0.62, w * 0.24) : w / 2 - 0.01,
      pleats = Math.max(4, Math.round(half / (open ? 0.085 : 0.13)))
    // The outer edge hangs 0.02 inside the end of the rod. Closed, the panels therefore reach 0.01
    // past the middle and overlap there instead of leaving a slit. The two seeds differ so that
    // the sides are not alike.
    for (const s of [-1, 1])
      p.add(cloth, curtainCloth(p.detail, half, rod - 0.03, d, { seed: seed + s * 3, pleats }), [
        s * (w / 2 - half / 2 - 0.02),
        0.01,
        0,
      ])
    p.tube(
      metal,
      [
        [-w / 2, rod, 0],
        [w / 2, rod, 0],
      ],
      0.011,
    )
    // One ring goes over the middle of each pleat. The panel's centre is written out again here
    // and has to match the one used for the cloth.
    if (p.fine)
      for (const s of [-1, 1])
        for (let i = 0; i < pleats; i++)
          p.ring(
            metal,
            [0.017, 0.0022],
            [s * (w / 2 - half / 2 - 0.02) + ((i + 0.5) / pleats - 0.5) * half, rod - 0.006, 0],
            { turn: [0, 0, Math.PI / 2], sides: 20, round: 6 },
          )
    // The brackets are d / 2 deep and centred at -d / 4, so they span from the rod back to the
    // plane of the wall at -d / 2.
    for (const s of [-1, 1]) {
      p.cylinder(metal, [0.018, 0.018, 0.03], [s * (w / 2), rod, 0], { turn: [0, 0, (-s * Math.PI) / 2] })
      p.block(metal, [0.012, 0.012, d / 2], [s * (w / 2 - 0.06), rod - 0.006, -d / 4])
    }
  },
)

export const blind = kind(
  'blind',
  ['Roman blind', 'Store bateau', 'Estor plegable', 'Raffrollo', 'Persiana romana'],
  'wall',
  {
    width: length(1200, 400, 3000),
    depth: length(60, 40, 120),
    height: length(700, 200, 2600),
    cloth: finish('sheer #efe6d7'),
  },
  ({ width: w, depth: d, height: h, cloth }, p) => {
    // Only the lowest part is gathered, 0.32 at most and no more than half the height.
    const folds = 4,
      low = Math.min(0.32, h * 0.5)
    p.block(cloth, [w, 0.035, d * 0.7], [0, h - 0.035, -d * 0.1])
    p.add(
      cloth,
      sheet(1, p.far ? 2 : folds * 8 + 1, (u, v) => {
        // k is 0 above the gathered part and grows to 1 at the bottom edge. The absolute sine then
        // gives four bulges, all to the front, reaching 0.45 * d. The rows are spread over the
        // full height, so at h = 0.7 about 16 of the 33 fall within the folds.
        const y = h - 0.03 - v * (h - 0.03),
          k = Math.max(0, (low - y) / low)
        return [(u - 0.5) * w, y, k > 0 ? Math.abs(Math.sin(k * folds * Math.PI)) * d * 0.6 - d * 0.15 : -d * 0.15]
      }),
    )
  },
)

export const vase = kind(
  'vase',
  ['Vase', 'Vase', 'Jarrón', 'Vase', 'Vaso'],
  'top',
  {
    width: length(300, 60, 700),
    depth: length(300, 60, 700),
    height: length(520, 80, 1200),
    style: choice('classic', 'round', 'tall', 'urn', 'gourd', 'slim', 'jug', 'ribbed'),
    ceramic: finish('clay #e9e0d0'),
    filled: flag(true),
    seed: integer(1, 1, 9),
  },
  ({ width: w, depth: d, height: h, style, ceramic, filled, seed }, p) => {
    // own is the divisor that turns the wanted height into a scale for the form. A filled classic
    // vase with h = 0.52 gets tall = 0.229 and a scale of 0.88. A new form needs its own number
    // here.
    const form = (
        {
          classic: 'jar',
          round: 'ball',
          tall: 'bottle',
          urn: 'urn',
          gourd: 'gourd',
          slim: 'cone',
          jug: 'jar',
          ribbed: 'ball',
        } as const
      )[style],
      own = { jar: 0.26, ball: 0.182, bottle: 0.27, urn: 0.26, gourd: 0.265, cone: 0.26 }[form]
    // A filled vase takes only part of h and leaves the rest to what stands in it. The stems start
    // at rim, a little below the top, so that their lower ends are hidden.
    const tall = filled ? h * (style === 'tall' ? 0.55 : 0.44) : h,
      scale = tall / own,
      rim: [number, number, number] = [0, tall * 0.86, 0]
    if (style === 'ribbed') {
      // drawn in by twelve grooves
      const n = p.fine ? 144 : p.far ? 8 : 24,
        m = p.fine ? 30 : p.far ? 3 : 7
      // The absolute sine of a * 6 reaches zero twelve times in a turn, and there the wall is
      // drawn in by 6%. With n = 24 the points fall alternately in a groove and on a ridge, so n
      // should stay a multiple of 24. The 8 points of the far version could not show this and
      // leave the grooves out.
      const skin = (u: number, t: number, part = 1): [number, number, number] => {
        const a = u * 2 * Math.PI,
          r =
            tall *
            (0.2 + 0.32 * Math.sin(Math.PI * (0.08 + t * 0.84)) ** 0.8) *
            (t > 0.93 ? 0.94 : 1) *
            (p.far ? 1 : 1 - 0.06 * (1 - Math.abs(Math.sin(a * 6))) ** 1.5)
        return [Math.cos(a) * r * part, t * tall, Math.sin(a) * r * part]
      }
      // The second sheet stays at t = 1 and varies part from 0 to 1, which closes the mouth with a
      // dark disc.
      p.add(
        ceramic,
        sheet(n, m, (u, v) => skin(u, 1 - v), true),
      ).add(
        '#2a2420',
        sheet(n, 1, (u, v) => skin(u, 1, v), true),
      )
    } else pot(p, [0, 0, 0], ceramic, form, scale)
    if (style === 'jug' && !p.far)
      p.tube(
        ceramic,
        [
          [0.044 * scale, tall * 0.94, 0],
          [0.1 * scale, tall * 0.93, 0],
          [0.108 * scale, tall * 0.7, 0],
          [0.07 * scale, tall * 0.5, 0],
        ],
        0.0075 * scale,
      )
    if (!filled) return
    // green twigs, dried ones, blossom, round leaves or two large ones: no two vases of a room need hold the same
    const up = (h - tall) * 1.05,
      spread = Math.min(w, d) * 0.5,
      inside = style === 'round' ? 1 : seed % 5
    // The remainder of the seed picks the filling, so seed 7 gives blossom and seed 5 green twigs,
    // while the round style keeps to dried ones. All of them get the height up: for h = 0.52 that
    // is 0.306 above a rim at 0.197, which ends just below h.
    if (inside === 2) {
      const plant = growth(p.detail, {
        height: up,
        spread,
        branches: 11,
        leaves: 14,
        stem: 0.004,
        from: 0.25,
        seed,
        leaf: { length: 0.018, width: 0.017 },
      })
      p.add('bark', plant.wood, rim).add('petal #efd9cf', plant.leaves, rim)
    } else if (inside === 3) {
      const plant = growth(p.detail, {
        height: up,
        spread: spread * 0.9,
        branches: 9,
        leaves: 12,
        stem: 0.003,
        from: 0.2,
        droop: 0.35,
        seed,
        leaf: { length: 0.036, width: 0.036, droop: 0.15 },
      })
      p.add('bark #8a7a62', plant.wood, rim).add('leaf #8a9c88', plant.leaves, rim)
    } else if (inside === 4) {
      const { stems, leaves } = monstera(p.detail, { reach: spread, tall: up * 0.92, count: p.far ? 5 : 4, seed })
      p.add('leaf #5f7a45', stems, rim).add('leaf #4a6b3e', leaves, rim)
    } else twigs(p, rim, { height: up, spread, dry: inside === 1, seed })
  },
)

export const bowl = kind(
  'bowl',
  ['Bowl', 'Coupe', 'Cuenco', 'Schale', 'Tigela'],
  'top',
  {
    width: length(300, 100, 500),
    depth: length(300, 100, 500),
    height: length(95, 30, 200),
    ceramic: finish('clay #efe6d7'),
    filled: flag(true),
  },
  ({ width: w, depth: d, ceramic, filled }, p) => {
    // The scale is 1 where the smaller side measures 0.3.
    const s = Math.min(w, d) / 0.3
    pot(p, [0, 0, 0], ceramic, 'bowl', s)
    // The places of the fruit grow with the bowl, but their profile does not, so they keep their
    // size. A step of 1.6 is slightly more than a quarter turn, which keeps the four from standing
    // in a strict cross.
    if (filled && !p.far)
      for (let i = 0; i < 4; i++)
        p.turned(
          i % 2 ? '#c98a4b' : '#a8a05c',
          [
            [0, 0],
            [0.022, 0.006],
            [0.033, 0.032],
            [0.024, 0.058],
            [0, 0.06],
          ],
          [Math.cos(i * 1.6) * 0.048 * s, 0.022 * s, Math.sin(i * 1.6) * 0.048 * s],
          { curved: true },
        )
  },
)

export const books = kind(
  'books',
  ['Pile of books', 'Pile de livres', 'Pila de libros', 'Bücherstapel', 'Pilha de livros'],
  'top',
  {
    width: length(280, 150, 400),
    depth: length(220, 150, 400),
    height: length(110, 30, 250),
    seed: integer(1, 1, 9),
  },
  ({ height: h, seed }, p) => {
    // A book counts as 0.033 high: 0.11 gives three, and the smallest height still gives one. The
    // pile returns its top, on which a small bowl is set for seeds divisible by three.
    const top = bookPile(p, [0, 0, 0], Math.max(1, Math.round(h / 0.033)), { seed, turn: 0.2 })
    if (seed % 3 === 0) pot(p, [0.02, top, 0], 'clay #6f5a49', 'bowl', 0.35)
  },
)

export const candles = kind(
  'candles',
  ['Candles', 'Bougies', 'Velas', 'Kerzen', 'Velas'],
  'top',
  {
    width: length(220, 60, 400),
    depth: length(120, 60, 400),
    height: length(220, 60, 400),
    accent: finish('#efe6d5'),
    metal: finish('brass'),
  },
  ({ width: w, height: h, accent, metal }, p) => {
    // x is the place as a share of the width and k the candle's share of the height.
    for (const [x, k] of [
      [-0.36, 0.72],
      [0, 1],
      [0.36, 0.55],
    ]) {
      p.turned(
        metal,
        [
          [0, 0],
          [0.035, 0],
          [0.036, 0.006],
          [0.008, 0.014],
          [0.007, h * k * 0.4],
          [0.016, h * k * 0.44],
          [0.013, h * k * 0.47],
          [0, h * k * 0.47],
        ],
        [x * w, 0, x * 0.04],
      )
      // The candle starts at 0.45 of its height while the holder reaches 0.47, so it sits in the
      // holder without a gap. It ends at 0.95.
      p.cylinder(accent, [0.011, 0.01, h * k * 0.5], [x * w, h * k * 0.45, x * 0.04], { sides: 12 })
    }
  },
)

export const clock = kind(
  'clock',
  ['Wall clock', 'Horloge murale', 'Reloj de pared', 'Wanduhr', 'Relógio de parede'],
  'wall',
  {
    width: length(360, 180, 900),
    depth: length(40, 20, 80),
    height: length(360, 180, 900),
    finish: finish('#f1ebdf'),
    frame: finish('walnut'),
  },
  ({ width: w, depth: d, height: h, finish: face, frame }, p) => {
    // flat tips the upright axis forward, so the heights in the profile below become distances
    // from the wall.
    const r = Math.min(w, h) / 2,
      flat = { turn: [Math.PI / 2, 0, 0] as [number, number, number] }
    p.turned(
      frame,
      [
        [0, 0],
        [r, 0],
        [r, d - 0.004],
        [r - 0.004, d],
        [r * 0.92, d],
        [r * 0.9, d * 0.7],
        [0, d * 0.7],
      ],
      [0, h / 2, -d / 2],
      flat,
    )
    p.cylinder(face, [r * 0.9, r * 0.9, 0.002], [0, h / 2, -d / 2 + d * 0.7], flat)
    if (p.far) return
    // The face lies at d * 0.2, and marks and hands are stacked in front of it in steps of 0.002.
    // If they shared one plane they would flicker through each other.
    const at = d * 0.2 + 0.004
    for (let i = 0; i < 12; i++)
      p.block(
        '#3a3633',
        [0.005, r * 0.09, 0.001],
        [Math.sin((i * Math.PI) / 6) * r * 0.72, h / 2 + Math.cos((i * Math.PI) / 6) * r * 0.72, at - 0.002],
        { turn: [0, 0, (-i * Math.PI) / 6], r: 0.0004 },
      )
    // Both hands start at the centre and turn about 60 degrees, the short one to the left and the
    // long one to the right, so the clock shows ten past ten.
    p.block('#2b2825', [0.008, r * 0.5, 0.002], [0, h / 2, at], { turn: [0, 0, 1.05] }).block(
      '#2b2825',
      [0.006, r * 0.72, 0.002],
      [0, h / 2, at + 0.002],
      { turn: [0, 0, -1.05] },
    )
  },
)

export const basket = kind(
  'basket',
  ['Basket', 'Panier', 'Cesta', 'Korb', 'Cesto'],
  'floor',
  {
    width: length(420, 200, 700),
    depth: length(420, 200, 700),
    height: length(400, 150, 700),
    accent: finish('linen #bf9455'),
    filled: flag(true),
  },
  ({ width: w, depth: d, height: h, accent, filled }, p) => {
    const r = Math.min(w, d) / 2,
      body = h * (filled ? 0.8 : 1)
    // A single profile climbs the outside, goes over the rim and down the inside to a raised
    // floor, which gives the wall its thickness. The order of the points matters, as the surface
    // follows them.
    p.turned(
      'wicker #c59a67',
      [
        [0, 0],
        [r * 0.72, 0.004],
        [r * 0.9, body * 0.12],
        [r, body * 0.5],
        [r * 0.98, body * 0.85],
        [r * 0.97, body * 0.97],
        [r * 0.955, body],
        [r * 0.92, body],
        [r * 0.905, body * 0.97],
        [r * 0.9, body * 0.85],
        [r * 0.9, body * 0.6],
        [0, body * 0.55],
      ],
      [0, 0, 0],
      { curved: true },
    )
    // The cushion starts at 0.26 of h and is 0.72 of h tall, so before its tilt it ends at 0.98 of
    // h, above the basket's own 0.8.
    if (filled) scatter(p, accent, [r * 1.35, h * 0.72], [0, h * 0.26, -r * 0.1], [-0.2, 0.2, 0.1], 4)
  },
)

export const pouf = kind(
  'pouf',
  ['Pouf', 'Pouf', 'Puf', 'Pouf', 'Pufe'],
  'floor',
  {
    width: length(520, 350, 1000),
    depth: length(520, 350, 800),
    height: length(380, 300, 480),
    style: choice('round', 'rectangular'),
    fabric: finish('knit #cdbca1'),
  },
  ({ width: w, depth: d, height: h, style, fabric }, p) => {
    if (style === 'rectangular') {
      p.cushion(fabric, [w, h - 0.02, d], [0, 0, 0], { r: 0.07, crown: 0.016, crease: 0.004 })
      return
    }
    const r = Math.min(w, d) / 2
    // The last point lies a little below the one before, which leaves a shallow hollow in the
    // middle of the seat.
    p.turned(
      fabric,
      [
        [0, 0],
        [r * 0.78, 0],
        [r * 0.96, h * 0.2],
        [r, h * 0.5],
        [r * 0.95, h * 0.8],
        [r * 0.72, h * 0.97],
        [r * 0.3, h],
        [0, h * 0.985],
      ],
      [0, 0, 0],
      { curved: true },
    )
  },
)

export const plant = kind(
  'plant',
  ['Potted plant', 'Plante en pot', 'Planta en maceta', 'Topfpflanze', 'Planta em vaso'],
  'floor',
  {
    width: length(900, 150, 1600),
    depth: length(900, 150, 1600),
    height: length(1700, 200, 2600),
    style: choice('olive', 'rubberPlant', 'palm', 'fern', 'snakePlant', 'cactus', 'monstera', 'trailing'),
    pot: finish('clay #c7b59d'),
    seed: integer(4, 1, 20),
  },
  ({ width: w, depth: d, height: h, style, pot: clay, seed }, p) => {
    const spread = Math.min(w, d) / 2,
      low = ['fern', 'snakePlant', 'cactus', 'trailing'].includes(style)
    // The fern's leaves are limited by its spread, so a tall one gets a taller pot: h = 1.7 with a
    // spread of 0.45 gives 1.09 instead of 0.61. The tall plants have a pot of at most 0.42.
    const ph = style === 'fern' ? Math.max(h * 0.36, h - spread * 1.35) : low ? h * 0.36 : Math.min(0.42, h * 0.24),
      r = low ? Math.min(spread * 0.62, ph * 0.62) : Math.min(ph * 0.56, spread * 0.6)
    p.turned(
      clay,
      [
        [0, 0],
        [r * 0.66, 0.002],
        [r * 0.8, ph * 0.08],
        [r * 0.97, ph * 0.55],
        [r, ph * 0.97],
        [r * 0.98, ph],
        [r * 0.9, ph],
        [r * 0.87, ph * 0.86],
      ],
      [0, 0, 0],
      { curved: true, sides: p.fine ? 48 : p.far ? 7 : 12 },
    )
    // The soil is slightly wider than the opening at this height, so its edge disappears into the
    // wall and covers the open end of the profile.
    p.cylinder('soil', [r * 0.9, r * 0.9, 0.006], [0, ph * 0.88, 0], { sides: p.fine ? 48 : p.far ? 7 : 12 })
    // The plants are placed at up, on the soil, and grown is what remains from there to h. With h
    // = 1.7 and a pot of 0.408 that is 1.34.
    const up: [number, number, number] = [0, ph * 0.88, 0],
      grown = h - ph * 0.88
    if (style === 'olive') {
      const { wood, leaves } = growth(p.detail, {
        height: grown * 0.93,
        spread: spread * 0.95,
        branches: 26,
        leaves: 44,
        shoots: 3,
        stem: 0.018,
        from: 0.42,
        seed: seed + 2,
        leaf: { length: 0.062, width: 0.018 },
      })
      p.add('bark', wood, up).add('leaf #6d7c55', leaves, up)
    } else if (style === 'rubberPlant') {
      const { wood, leaves } = growth(p.detail, {
        height: grown * 0.95,
        spread: spread * 0.62,
        branches: 13,
        leaves: 7,
        stem: 0.016,
        from: 0.16,
        droop: 0.1,
        seed,
        leaf: { length: 0.2, width: 0.1, droop: 0.35 },
      })
      p.add('bark', wood, up).add('leaf #4d6440', leaves, up)
    } else if (style === 'palm') {
      const { ribs, leaves } = fronds(p.detail, {
        count: 16,
        reach: spread,
        tall: grown * 0.98,
        pairs: 27,
        leaflet: { length: grown * 0.18, width: 0.0135 },
        seed,
      })
      p.add('leaf #7a8a50', ribs, up).add('leaf #66804b', leaves, up)
    } else if (style === 'monstera') {
      const { stems, leaves } = monstera(p.detail, { reach: spread, tall: grown * 0.9, count: 17, seed })
      p.add('leaf #5f7a45', stems, up).add('leaf #4a6b3e', leaves, up)
    } else if (style === 'trailing') {
      // vines over the rim of the pot, down to what it stands on
      const random = randomly(seed),
        leaf = leafShape(p.detail, 0.055 * (p.fine ? 1 : 1.7), 0.042 * (p.fine ? 1 : 1.7), 0.35, 0.3),
        list: Mesh[] = []
      // A step of 2.4 radians is close to the golden angle, which spreads the vines round the pot
      // without lining them up. The low inside this loop is a height and hides the outer flag of
      // that name.
      for (let i = 0; i < (p.far ? 6 : p.fine ? 20 : 11); i++) {
        const a = i * 2.4 + random() * 0.4,
          out = r + 0.02 + random() * spread * 0.45,
          low = -ph * (0.25 + random() * 0.55),
          top = grown * (0.35 + random() * 0.5)
        // A vine rises until t = 0.5 and then falls to low. Capping the sine at 1.57 holds the
        // reach once it is full, instead of drawing the vine in again. low stays above -0.8 * ph,
        // and the floor is at -0.88 * ph, so no vine passes through it.
        const at = (t: number): [number, number, number] => [
          Math.cos(a + t * 0.4) * out * Math.sin(Math.min(1.57, t * 2.3)),
          t < 0.5 ? top * Math.sin(t * Math.PI) : top + (low - top) * ((t - 0.5) * 2) ** 1.25,
          Math.sin(a + t * 0.4) * out * Math.sin(Math.min(1.57, t * 2.3)),
        ]
        if (!p.far)
          p.tube('leaf #6f8a4c', [0, 0.2, 0.4, 0.6, 0.8, 1].map(at), 0.0018, up, { sides: 3, steps: p.fine ? 4 : 1 })
        // Fewer leaves are drawn at the lower levels of detail, and the leaf above is made 1.7
        // times larger there to make up for it.
        const n = p.far ? 3 : p.fine ? 17 : 7
        for (let k = 0; k < n; k++)
          list.push(
            aimed(
              leaf,
              at((k + 0.6) / n),
              [Math.cos(a) + (random() - 0.5) * 1.6, 0.1 - random() * 0.9, Math.sin(a) + (random() - 0.5) * 1.6],
              random() * 1.2 - 0.6,
              0.65 + random() * 0.5,
            ),
          )
      }
      p.add('leaf #6f8f4f', joined(list), up)
    } else if (style === 'fern') {
      const { ribs, leaves } = fronds(p.detail, {
        count: 30,
        reach: spread * 1.05,
        tall: grown * 0.92,
        pairs: 30,
        leaflet: { length: spread * 0.17, width: spread * 0.036 },
        seed,
      })
      p.add('leaf #7f9355', ribs, up).add('leaf #6f9150', leaves, up)
    } else if (style === 'snakePlant') {
      const random = randomly(seed),
        blades: Mesh[] = [],
        blade = leafShape(p.detail, grown, 0.07 + grown * 0.02, 0.03, 0.3)
      // The scale runs from 0.6 to 1, so a blade is at most grown long and the plant keeps to its
      // height.
      for (let i = 0; i < (p.far ? 5 : 13); i++)
        blades.push(
          aimed(
            blade,
            [Math.cos(i * 2.4) * r * 0.5 * random(), 0, Math.sin(i * 2.4) * r * 0.5 * random()],
            [Math.cos(i * 2.4) * 0.2, 1, Math.sin(i * 2.4) * 0.2],
            random() * 6,
            0.6 + random() * 0.4,
          ),
        )
      p.add('leaf #5c7350', joined(blades), up)
    } else {
      const body = (x: number, z: number, rr: number, hh: number) => {
        const n = p.fine ? 60 : 12
        p.add(
          'leaf #5f7a55',
          sheet(
            n,
            p.far ? 3 : 10,
            (u, v) => {
              // The cosine of a * 10 makes ten ribs. The square root rounds off the top fifth: at
              // t = 0.9 it is 0.87 and at the tip 0. Its Math.max keeps a rounding error there
              // from giving the root of a negative number. The foot is drawn in to 0.86.
              const a = u * 2 * Math.PI,
                t = 1 - v,
                k =
                  rr *
                  (1 - 0.13 * (0.5 + 0.5 * Math.cos(a * 10))) *
                  Math.sqrt(Math.max(0, 1 - Math.max(0, (t - 0.8) / 0.2) ** 2)) *
                  (0.86 + 0.14 * Math.min(1, t * 4))
              return [x + Math.cos(a) * k, t * hh, z + Math.sin(a) * k]
            },
            true,
          ),
          up,
        )
      }
      // The side columns stay within 0.79 of the pot's radius, so all three stand in the soil.
      body(0, 0, r * 0.42, grown)
      body(r * 0.5, r * 0.15, r * 0.26, grown * 0.55)
      body(-r * 0.42, r * 0.28, r * 0.22, grown * 0.4)
    }
  },
)

export const tree = kind(
  'tree',
  ['Tree', 'Arbre', 'Árbol', 'Baum', 'Árvore'],
  'floor',
  {
    width: length(3000, 800, 7000),
    depth: length(3000, 800, 7000),
    height: length(4200, 1200, 9000),
    accent: finish('leaf #74874f'),
    seed: integer(3, 1, 20),
  },
  ({ width: w, depth: d, height: h, accent, seed }, p) => {
    // size is 1 at the height of 4.2, and trunk and leaves follow it. A tree of 2.1 gets leaves
    // 0.085 long, so it looks like a smaller tree and not like a twig with huge leaves.
    const size = h / 4.2,
      { wood, leaves } = growth(p.detail, {
        height: h * 0.93,
        spread: Math.min(w, d) * 0.46,
        branches: 40,
        leaves: 52,
        shoots: 3,
        stem: 0.085 * size,
        from: 0.32,
        seed,
        leaf: { length: 0.17 * size, width: 0.1 * size },
      })
    p.add('bark', wood).add(accent, leaves)
  },
)

export const aquarium = kind(
  'aquarium',
  ['Aquarium', 'Aquarium', 'Acuario', 'Aquarium', 'Aquário'],
  'floor',
  {
    width: length(1000, 300, 2000),
    depth: length(400, 200, 700),
    height: length(1250, 300, 1700),
    wood: finish('oak'),
  },
  ({ width: w, depth: d, height: h, wood }, p) => {
    // Above 0.8 the tank keeps a height of 0.52 and a cupboard takes the rest: h = 1.25 gives a
    // cupboard of 0.73. Lower ones are all tank and stand directly on the floor.
    const base = h > 0.8 ? h - 0.52 : 0,
      tank = h - base,
      random = randomly(5)
    if (base) p.block(wood, [w, base, d], [0, 0, 0], { r: 0.006 })
    // Gravel, water and glass are each a little larger than the one before and start a little
    // lower, so none of their faces coincide.
    p.block('gravel', [w - 0.02, 0.05, d - 0.02], [0, base + 0.008, 0])
    if (!p.far)
      for (let i = 0; i < 9; i++)
        p.add(
          'leaf #6f9157',
          rosette(p.detail, {
            count: 7,
            length: Math.min(tank * 0.55, d * 0.4) * (0.7 + random() * 0.5),
            width: 0.014,
            rise: 1.6,
            seed: i + 1,
          }),
          [(random() - 0.5) * w * 0.86, base + 0.055, (random() - 0.5) * d * 0.3],
        )
    // The quarter turn about the last axis lays the upright profile down, and the random turn lets
    // the fish face different ways.
    for (let i = 0; i < (p.far ? 0 : 8); i++)
      p.turned(
        ['#d9824a', '#e6c15a', '#c9d3d6'][i % 3],
        [
          [0, 0],
          [0.012, 0.015],
          [0.009, 0.04],
          [0.002, 0.05],
          [0.011, 0.062],
          [0, 0.062],
        ],
        [(random() - 0.5) * w * 0.8, base + tank * (0.3 + random() * 0.5), (random() - 0.5) * d * 0.5],
        { turn: [0, random() * 6, Math.PI / 2], curved: true, sides: 8 },
      )
    p.block('water', [w - 0.012, tank * 0.9, d - 0.012], [0, base + 0.004, 0], { r: 0.001 })
    p.block('glass', [w, tank - 0.02, d], [0, base, 0], { r: 0.003 }).block(
      'blackMetal',
      [w, 0.022, d],
      [0, h - 0.022, 0],
      { r: 0.004 },
    )
  },
)

export const petBed = kind(
  'petBed',
  ['Pet bed', 'Panier pour animal', 'Cama para mascotas', 'Haustierbett', 'Cama para animais'],
  'floor',
  {
    width: length(700, 400, 1200),
    depth: length(600, 350, 1000),
    height: length(200, 120, 350),
    fabric: finish('boucle #d5c6ae'),
    accent: finish('linen #f0e8da'),
  },
  ({ width: w, depth: d, height: h, fabric, accent }, p) => {
    const n = p.fine ? 72 : p.far ? 10 : 22,
      m = p.fine ? 14 : 5,
      rr = h * 0.5
    p.add(
      fabric,
      sheet(n, m, (u, v) => {
        // The rim is a ring with a round section of radius rr. Math.max limits the dip to the
        // front; without it the even power would lower the back as well. As the dip multiplies the
        // whole height, the underside stays on the floor while the front top falls from 0.2 to
        // 0.136.
        const a = u * 2 * Math.PI,
          b = v * 2 * Math.PI,
          dip = 1 - 0.32 * Math.max(0, Math.sin(a)) ** 4
        return [
          Math.cos(a) * (w / 2 - rr + Math.cos(b) * rr),
          (h / 2 + Math.sin(b) * rr) * dip,
          Math.sin(a) * (d / 2 - rr + Math.cos(b) * rr),
        ]
      }),
    )
    // The hole in the ring is w - h * 2 wide and the cushion w - h * 1.3, so its edge is tucked
    // beneath the rim and no floor shows between them.
    p.cushion(accent, [w - h * 1.3, h * 0.42, d - h * 1.3], [0, 0.01, 0], { r: 0.05, crown: 0.02, crease: 0.005 })
  },
)
