/*
 * Ten floor-standing pieces for children, exercise and games are described here, each handed to
 * kind as an id, names in five languages, adjustable parameters and a builder. The builder
 * receives the chosen values and draws by calling methods on p, keeping nothing between runs.
 * Lengths are declared in millimetres, but the numbers inside builders are metres. Parts are
 * placed by the centre of their underside, with y up from the floor and x and z measured from the
 * middle. p.far trims parts and p.fine adds smoothness or extra pieces, so a builder that returns
 * early has already drawn its coarse silhouette.
 */
import { choice, finish, flag, integer, kind, length } from '../kind'
import { front } from '../shapes/cabinet'
import { pillow } from '../shapes/cloth'
import { sheet } from '../shapes/mesh'

export const crib = kind(
  'crib',
  ['Crib', 'Lit bébé', 'Cuna', 'Babybett', 'Berço'],
  'floor',
  {
    width: length(1260, 900, 1500),
    depth: length(670, 500, 850),
    height: length(900, 700, 1200),
    wood: finish('ash'),
    cloth: finish('linen #f0e8da'),
    accent: finish('linen #c9a287'),
  },
  ({ width: w, depth: d, height: h, wood, cloth, accent }, p) => {
    // Underside of the lower rails. The bars, mattress, blanket and pillow are all placed from it,
    // so raising it lifts the whole sleeping level together.
    const low = 0.26
    for (const x of [-1, 1]) {
      for (const z of [-1, 1])
        p.block(wood, [0.04, h, 0.04], [x * (w / 2 - 0.02), 0, z * (d / 2 - 0.02)], { r: 0.012, grain: 'y' })
      for (const y of [low, h - 0.08]) p.block(wood, [0.026, 0.05, d - 0.08], [x * (w / 2 - 0.02), y, 0], { r: 0.008 })
    }
    for (const z of [-1, 1])
      for (const y of [low, h - 0.08]) p.block(wood, [w - 0.08, 0.05, 0.026], [0, y, z * (d / 2 - 0.02)], { r: 0.008 })
    // Bars run 5 mm into both rails so no gap shows. At h = 0.9 a bar is 0.52 long and spans 0.305
    // to 0.825, while the rails occupy 0.26 to 0.31 and 0.82 to 0.87.
    const bar = (x: number, z: number) =>
      p.cylinder(wood, [0.008, 0.008, h - 0.08 - low - 0.04], [x, low + 0.045, z], { sides: p.fine ? 14 : 4 })
    // These count the gaps between posts, not the bars. The loops start at 1 and stop before n or
    // m, because a bar at either end would sit inside a corner post; n = 16 therefore gives 15
    // bars on each long side.
    const n = p.far ? 5 : p.fine ? 16 : 9,
      m = p.far ? 2 : 7
    for (let i = 1; i < n; i++) for (const z of [-1, 1]) bar(-w / 2 + 0.02 + ((w - 0.04) * i) / n, z * (d / 2 - 0.02))
    for (let i = 1; i < m; i++) for (const x of [-1, 1]) bar(x * (w / 2 - 0.02), -d / 2 + 0.02 + ((d - 0.04) * i) / m)
    p.cushion(cloth, [w - 0.09, 0.13, d - 0.09], [0, low + 0.05, 0], { r: 0.04, crown: 0.006, crease: 0.003 })
    if (p.far) return
    // The blanket starts 15 mm below the mattress top at low + 0.18, so it looks settled on it. It
    // covers x from -0.05w to 0.45w, leaving the other end free for the pillow.
    p.cushion(accent, [w * 0.5, 0.05, d - 0.1], [w * 0.2, low + 0.165, 0], {
      r: 0.022,
      crown: 0.012,
      crease: 0.01,
      seed: 4,
    })
    p.add('linen #efe6d7', pillow(p.detail, 0.36, 0.28, 0.08, { seed: 2 }), [-w / 2 + 0.35, low + 0.19, 0], {
      turn: [-1.5, Math.PI / 2, 0],
    })
  },
)

export const childBed = kind(
  'childBed',
  ['Child’s bed', 'Lit enfant', 'Cama infantil', 'Kinderbett', 'Cama de criança'],
  'floor',
  {
    width: length(980, 700, 1200),
    depth: length(2060, 1400, 2200),
    height: length(1750, 700, 2200),
    style: choice('natural', 'low'),
    wood: finish('ash'),
    cloth: finish('linen #e7ddcb'),
    accent: finish('linen #8fa39b'),
  },
  ({ width: w, depth: d, height: h, style, wood, cloth, accent }, p) => {
    // Resting height for the bedding, 1 cm below the mattress top at 0.18 + 0.17 = 0.35, so
    // pillows sink in slightly instead of hovering.
    const top = 0.34
    // a little inside the posts
    p.block(wood, [w - 0.008, 0.14, d - 0.008], [0, 0.08, 0], { r: 0.012 })
    p.cushion('linen #f4f0e8', [w - 0.06, 0.17, d - 0.06], [0, 0.18, 0], { r: 0.05, crown: 0.008, crease: 0.003 })
    // The cover is shifted towards the foot: it reaches from -0.19d to 0.47d, which keeps the head
    // end at negative z clear for the pillows.
    p.cushion(cloth, [w - 0.02, 0.09, d * 0.66], [0, top - 0.02, d * 0.14], {
      r: 0.04,
      crown: 0.02,
      crease: 0.014,
      seed: 5,
    })
    p.add('linen #f4f0e8', pillow(p.detail, w * 0.62, 0.42, 0.15, { seed: 3 }), [0, top, -d / 2 + 0.34], {
      turn: [-0.6, 0, 0],
    })
    if (!p.far)
      p.add(accent, pillow(p.detail, 0.36, 0.36, 0.13, { seed: 8 }), [w * 0.1, top + 0.01, -d / 2 + 0.52], {
        turn: [-0.7, 0.1, 0.06],
      })
    for (const x of [-1, 1])
      for (const z of [-1, 1])
        p.block(wood, [0.05, style === 'low' ? 0.5 : h * 0.62, 0.05], [x * (w / 2 - 0.025), 0, z * (d / 2 - 0.025)], {
          r: 0.01,
          grain: 'y',
        })
    // In the low style the posts stay at 0.5 and h sets just the headboard, which starts at 0.22
    // and ends at h - 0.03. Returning here skips the roof frame, whose eaves height belongs to the
    // taller posts.
    if (style === 'low') {
      p.block(wood, [w - 0.08, h - 0.25, 0.024], [0, 0.22, -d / 2 + 0.02], { r: 0.012 })
      return
    }
    // the outline of a house over it
    const eaves = h * 0.62,
      slope = Math.atan2(h - eaves, w / 2 - 0.02),
      long = Math.hypot(w / 2 - 0.02, h - eaves)
    // Each rafter starts near a post top and leans inwards by the angle left over from the slope.
    // With w = 0.98 and h = 1.75 the rise is 0.665 over a run of 0.47, so long is about 0.814 and
    // the pair meets near x = 0, just under h. Multiplying the turn by x mirrors it for the other
    // side.
    for (const z of [-1, 1]) {
      for (const x of [-1, 1])
        p.block(wood, [0.045, long, 0.045], [x * (w / 2 - 0.025), eaves - 0.02, z * (d / 2 - 0.025)], {
          turn: [0, 0, x * (Math.PI / 2 - slope)],
          r: 0.008,
          grain: 'y',
        })
      p.block(wood, [w - 0.08, 0.045, 0.045], [0, eaves - 0.045, z * (d / 2 - 0.025)], { r: 0.008 })
    }
    p.block(wood, [0.045, 0.045, d], [0, h - 0.06, 0], { r: 0.008 })
    for (const x of [-1, 1])
      p.block(wood, [0.045, 0.045, d - 0.08], [x * (w / 2 - 0.025), eaves - 0.045, 0], { r: 0.008 })
  },
)

export const changingTable = kind(
  'changingTable',
  ['Changing table', 'Table à langer', 'Cambiador', 'Wickelkommode', 'Trocador'],
  'floor',
  {
    width: length(950, 700, 1300),
    depth: length(560, 450, 800),
    height: length(1000, 850, 1100),
    front: finish('#efeae0'),
    wood: finish('ash'),
    cloth: finish('linen #e4d8c4'),
  },
  ({ width: w, depth: d, height: h, front: face, wood, cloth }, p) => {
    // Height of the changing surface. The rim rises 0.1 above it, so the finished piece ends 2 cm
    // below h.
    const top = h - 0.12
    p.block(face, [w, top - 0.14, d - 0.02], [0, 0.12, -0.01], { r: 0.004 }).block(
      wood,
      [w + 0.01, 0.024, d],
      [0, top - 0.024, 0],
      { r: 0.005 },
    )
    // Three equal drawer fronts are stacked from 0.13 upwards. At h = 1 each is 0.715 / 3, about
    // 0.238, so the last ends at 0.845, just below the wooden top's underside at 0.856. The front
    // finish is renamed face in the parameter list because a local called front would hide the
    // imported function called here.
    for (let i = 0; i < 3; i++)
      front(p, {
        x: 0,
        y: 0.13 + i * ((top - 0.165) / 3),
        z: d / 2 - 0.022,
        w: w - 0.02,
        h: (top - 0.165) / 3,
        style: 'modern',
        finish: face,
        handle: 'knob',
        metal: wood,
        wide: true,
      })
    for (const x of [-1, 1]) {
      for (const z of [-1, 1])
        p.cylinder(wood, [0.014, 0.022, 0.13], [x * (w / 2 - 0.07), 0, z * (d / 2 - 0.07)], { sides: p.fine ? 18 : 6 })
      p.block(wood, [0.018, 0.1, d], [x * (w / 2 - 0.009), top, 0], { r: 0.006 })
    }
    // The rim covers the back and both sides and leaves the front open. The mat is 0.08 thick
    // inside a 0.1 rim, so the edge still stands above it.
    p.block(wood, [w, 0.1, 0.018], [0, top, -d / 2 + 0.009], { r: 0.006 }).cushion(
      cloth,
      [w - 0.1, 0.08, d - 0.07],
      [0, top, 0.01],
      { r: 0.035, crown: -0.012, crease: 0.002 },
    )
  },
)

export const toy = kind(
  'toy',
  ['Toy', 'Jouet', 'Juguete', 'Spielzeug', 'Brinquedo'],
  'floor',
  {
    width: length(380, 120, 900),
    depth: length(300, 100, 900),
    height: length(420, 80, 900),
    style: choice('soft', 'natural', 'round'),
    fabric: finish('boucle #b98f68'),
    wood: finish('ash'),
  },
  ({ width: w, depth: d, height: h, style, fabric, wood }, p) => {
    // Revolves a five-point profile into a sphere-like solid. The point given is its lowest one,
    // not its centre: a radius of 0.105 placed at y = 0 reaches up to 0.21, which matters when
    // stacking balls.
    const ball = (finish: string, r: number, at: [number, number, number], flat = 1) =>
      p.turned(
        finish,
        [
          [0, 0],
          [r * 0.62, r * 0.22 * flat],
          [r, r * flat],
          [r * 0.62, r * 1.78 * flat],
          [0, r * 2 * flat],
        ],
        at,
        { curved: true, sides: p.fine ? 32 : 8 },
      )
    if (style === 'soft') {
      // a sitting bear
      const s = h / 0.42
      ball(fabric, 0.105 * s, [0, 0, 0])
      // The head begins at 0.185s while the body ends at 0.21s. That overlap joins them without a
      // separate neck.
      ball(fabric, 0.085 * s, [0, 0.185 * s, 0.01 * s])
      for (const x of [-1, 1]) {
        ball(fabric, 0.03 * s, [x * 0.062 * s, 0.325 * s, 0])
        ball(fabric, 0.042 * s, [x * 0.085 * s, 0, 0.1 * s])
        ball(fabric, 0.034 * s, [x * 0.105 * s, 0.12 * s, 0.045 * s])
        if (!p.far) ball('#2a2522', 0.008 * s, [x * 0.03 * s, 0.275 * s, 0.086 * s])
      }
      ball('linen #ead9c0', 0.034 * s, [0, 0.215 * s, 0.066 * s])
      if (!p.far) ball('#2a2522', 0.011 * s, [0, 0.25 * s, 0.094 * s])
    } else if (style === 'natural') {
      // a tower of blocks
      const colors = [wood, '#c98a5f', '#8fa39b', '#e0bf7d', '#b9a4b5', wood],
        b = h / 5
      // Five cubes of h / 5 fill the height exactly. Alternating sideways offsets and half a
      // radian of extra turn per level make the pile look hand-built.
      for (let i = 0; i < 5; i++)
        p.block(colors[i], [b, b, b], [(i % 2 ? 0.12 : -0.05) * b, i * b, 0], { turn: [0, i * 0.5, 0], r: b * 0.06 })
      if (!p.far)
        p.block(colors[2], [b, b, b], [w / 2 - b / 2, 0, d * 0.2], { turn: [0, 0.6, 0], r: b * 0.06 }).block(
          colors[3],
          [b, b, b],
          [-w / 2 + b / 2, 0, d * 0.25],
          { turn: [0, 0.3, 0], r: b * 0.06 },
        )
    } else {
      // rings on a stick
      const colors = ['#c98a5f', '#e0bf7d', '#8fa39b', '#b7c3cc', wood]
      for (let i = 0; i < 5; i++) {
        // Each ring loses 13% of the base radius, so the fifth has 48% of it. Taking the smaller
        // of width and depth keeps the rings round within both limits.
        const r = (Math.min(w, d) / 2) * (1 - i * 0.13),
          t = h / 6.4
        p.turned(
          colors[i],
          [
            [0, 0],
            [r * 0.85, 0],
            [r, t * 0.5],
            [r * 0.85, t],
            [0, t],
          ],
          [0, i * t, 0],
          { curved: true },
        )
      }
      // Five rings of h / 6.4 end at about 0.781h, so starting the ball at 0.78h seats it on the
      // last ring. Its radius of 0.1h brings the top to 0.98h.
      ball(wood, h * 0.1, [0, h * 0.78, 0])
    }
  },
)

export const playTent = kind(
  'playTent',
  ['Play tent', 'Tipi', 'Tipi infantil', 'Spielzelt', 'Tenda infantil'],
  'floor',
  {
    width: length(1150, 800, 1600),
    depth: length(1150, 800, 1600),
    height: length(1650, 1000, 2000),
    cloth: finish('drape #efe6d6'),
    wood: finish('ash'),
  },
  ({ width: w, depth: d, height: h, cloth, wood }, p) => {
    // The cloth stops at neck, below the pole tips, and k is the share of the base size it keeps
    // there.
    const neck = h * 0.82,
      k = 0.06,
      corners = [
        [-1, 1],
        [1, 1],
        [1, -1],
        [-1, -1],
      ]
    // The poles lean past the centre line, so they cross before reaching h. At the neck they are
    // still 9.8% of the half-width out, against 6% for the cloth, which leaves them just outside
    // the fabric.
    for (const [x, z] of corners)
      p.tube(
        wood,
        [
          [(x * w) / 2, 0, (z * d) / 2],
          [-x * w * 0.05, h, -z * d * 0.05],
        ],
        0.013,
      )
    // Gives a point on the tent's tapering shell. x and z run from -1 to 1 across the footprint,
    // and t climbs from 0 at the floor to 1 at the neck.
    const at = (x: number, z: number, t: number): [number, number, number] => [
      x * (w / 2) * (1 - t * (1 - k)),
      t * neck,
      z * (d / 2) * (1 - t * (1 - k)),
    ]
    // Corners go round the footprint in order, so neighbouring entries share a wall. Starting at 1
    // skips the front pair, and the modulo closes the last wall from corner 3 back to corner 0.
    for (let i = 1; i < 4; i++) {
      const [a, b] = [corners[i], corners[(i + 1) % 4]]
      p.add(
        cloth,
        sheet(p.far ? 1 : 6, p.far ? 1 : 6, (u, v) => at(a[0] + (b[0] - a[0]) * u, a[1] + (b[1] - a[1]) * u, 1 - v)),
      )
    }
    // the front opens like a curtain
    for (const s of [-1, 1])
      p.add(
        cloth,
        sheet(
          p.far ? 1 : 6,
          p.far ? 1 : 10,
          (u, v) => {
            // open is how much of its half the panel covers, measured from the corner pole: 12% at
            // the floor, about 66% at t = 0.4, and all of it from t = 0.8 up, where the two panels
            // meet. The ripple is zero at u = 0, keeping that edge on the pole line, and fades out
            // towards the neck.
            const t = 1 - v,
              open = 0.12 + 0.88 * Math.min(1, t * 1.25) ** 0.7,
              q = at(s * (1 - u * open), 1, t)
            return [q[0], q[1], q[2] + Math.sin(u * 9) * 0.012 * (1 - t)]
          },
          s < 0,
        ),
      )
  },
)

export const treadmill = kind(
  'treadmill',
  ['Treadmill', 'Tapis de course', 'Cinta de correr', 'Laufband', 'Esteira'],
  'floor',
  {
    width: length(850, 600, 1000),
    depth: length(1750, 1200, 2100),
    height: length(1400, 1000, 1600),
    metal: finish('blackMetal'),
  },
  ({ width: w, depth: d, height: h, metal }, p) => {
    p.block(metal, [w, 0.12, d], [0, 0.03, 0], { r: 0.03 }).block(
      'rubber',
      [w - 0.26, 0.006, d - 0.2],
      [0, 0.15, 0.03],
      { r: 0.001 },
    )
    for (const s of [-1, 1]) {
      for (const z of [-1, 1]) p.cylinder('rubber', [0.025, 0.03, 0.04], [s * (w / 2 - 0.08), 0, z * (d / 2 - 0.1)])
      p.block('steel', [0.07, 0.014, d - 0.24], [s * (w / 2 - 0.08), 0.15, 0], { r: 0.003 })
      // The upright begins at 0.1, inside the deck that ends at 0.15, then bends at the top into a
      // handrail running back towards the user.
      p.tube(
        metal,
        [
          [s * (w / 2 - 0.06), 0.1, -d / 2 + 0.2],
          [s * (w / 2 - 0.06), h * 0.74, -d / 2 + 0.32],
          [s * (w / 2 - 0.06), h * 0.72, -d / 2 + 0.75],
        ],
        0.025,
        [0, 0, 0],
        { steps: p.fine ? 10 : 2 },
      )
    }
    p.block(metal, [w - 0.08, 0.1, 0.2], [0, h * 0.68, -d / 2 + 0.34], { r: 0.03, turn: [0.5, 0, 0] }).block(
      metal,
      [w * 0.6, h * 0.25, 0.03],
      [0, h * 0.74, -d / 2 + 0.29],
      { r: 0.012, turn: [-0.25, 0, 0] },
    )
    // The screen shares the panel's tilt of -0.25 and sits slightly in front of its face. Changing
    // one tilt without the other would push part of the screen into the panel.
    if (!p.far) p.block('screen', [w * 0.56, h * 0.19, 0.004], [0, h * 0.785, -d / 2 + 0.296], { turn: [-0.25, 0, 0] })
  },
)

export const exerciseBike = kind(
  'exerciseBike',
  ['Exercise bike', 'Vélo d’appartement', 'Bicicleta estática', 'Heimtrainer', 'Bicicleta ergométrica'],
  'floor',
  {
    width: length(520, 400, 700),
    depth: length(1150, 800, 1400),
    height: length(1250, 1000, 1500),
    metal: finish('blackMetal'),
    accent: finish('leather #8d5a3a'),
  },
  ({ width: w, depth: d, height: h, metal, accent }, p) => {
    // A quarter turn about z lays a cylinder along x. It turns about its base, so each use sets x
    // to half the length, such as 0.08 for the 0.16 axle, to stay centred.
    const flat = { turn: [0, 0, Math.PI / 2] as [number, number, number] }
    for (const s of [-1, 1]) p.block(metal, [w, 0.05, 0.07], [0, 0, s * (d / 2 - 0.05)], { r: 0.02 })
    p.tube(
      metal,
      [
        [0, 0.04, d / 2 - 0.05],
        [0, 0.2, 0.12],
        [0, 0.2, -0.14],
        [0, 0.04, -d / 2 + 0.05],
      ],
      0.028,
    )
    p.cylinder('steel', [0.22, 0.22, 0.03], [0.015, 0.33, -d * 0.26], flat).cylinder(
      metal,
      [0.15, 0.15, 0.06],
      [0.03, 0.33, -d * 0.26],
      flat,
    )
    p.tube(
      metal,
      [
        [0, 0.2, 0.1],
        [0, h * 0.68, d * 0.24],
      ],
      0.024,
    ).cushion(accent, [0.2, 0.07, 0.27], [0, h * 0.68, d * 0.25], { r: 0.03, crown: 0.004, crease: 0 })
    p.tube(
      metal,
      [
        [0, 0.2, -0.1],
        [0, h * 0.88, -d * 0.275],
      ],
      0.024,
    )
    p.tube(
      accent,
      [
        [-w / 2 + 0.03, h * 0.9, -d * 0.12],
        [-w * 0.36, h * 0.86, -d * 0.27],
        [w * 0.36, h * 0.86, -d * 0.27],
        [w / 2 - 0.03, h * 0.9, -d * 0.12],
      ],
      0.016,
    )
    p.block('screen', [0.24, 0.15, 0.02], [0, h - 0.17, -d * 0.28], { turn: [-0.3, 0, 0], r: 0.006 })
    if (p.far) return
    // pedals on their cranks
    p.cylinder('steel', [0.012, 0.012, 0.16], [0.08, 0.212, -0.02], flat)
    // s puts the cranks half a turn apart: one end rises to 0.312 and the other drops to 0.112.
    // Each pedal starts 12 mm lower, half its thickness, so it is centred on its crank end.
    for (const s of [-1, 1])
      p.tube(
        'steel',
        [
          [s * 0.075, 0.212, -0.02],
          [s * 0.085, 0.212 + s * 0.1, s * 0.1 - 0.02],
        ],
        0.01,
      ).block(metal, [0.09, 0.024, 0.07], [s * 0.13, 0.2 + s * 0.1, s * 0.1 - 0.02], { r: 0.008 })
  },
)

export const weights = kind(
  'weights',
  ['Weights', 'Haltères', 'Pesas', 'Hanteln', 'Halteres'],
  'floor',
  {
    width: length(900, 300, 1500),
    depth: length(450, 200, 700),
    height: length(650, 150, 900),
    metal: finish('blackMetal'),
  },
  ({ width: w, depth: d, height: h, metal }, p) => {
    for (const s of [-1, 1])
      p.block(metal, [0.05, h, 0.05], [s * (w / 2 - 0.03), 0, -d * 0.3], { r: 0.006 }).block(
        metal,
        [0.05, 0.04, d],
        [s * (w / 2 - 0.03), 0, 0],
        { r: 0.006 },
      )
    for (let row = 0; row < 2; row++) {
      // The upper shelf is set further back than the lower one, which leaves the lower weights
      // reachable from the front.
      const y = h * (row ? 0.82 : 0.32),
        z = row ? -d * 0.18 : -d * 0.05
      p.block(metal, [w - 0.06, 0.02, 0.2], [0, y, z], { turn: [0.25, 0, 0], r: 0.004 })
      // Dividing by n - 1 below puts the first and last weights at equal margins, so n must never
      // fall below 2.
      const n = p.far ? 2 : 5
      for (let i = 0; i < n; i++) {
        // Weights grow by 4 mm of radius along the row, and the lower row is 1 cm larger
        // throughout: 0.055 to 0.071 against 0.045 to 0.061 at five per row. The centre height
        // includes r, so every size rests at the same level.
        const x = -w / 2 + 0.12 + ((w - 0.24) * i) / (n - 1),
          r = 0.045 + i * 0.004 + (row ? 0 : 0.01)
        for (const s of [-1, 1])
          p.cylinder('rubber', [r, r, 0.06], [x, y + r + 0.018, z + s * 0.055 - 0.03], {
            turn: [Math.PI / 2, 0, 0],
            sides: p.fine ? 24 : 6,
          })
        p.cylinder('chrome', [0.014, 0.014, 0.14], [x, y + r + 0.018, z - 0.07], {
          turn: [Math.PI / 2, 0, 0],
          sides: 8,
        })
      }
    }
  },
)

export const gameTable = kind(
  'gameTable',
  ['Billiard table', 'Billard', 'Mesa de billar', 'Billardtisch', 'Mesa de bilhar'],
  'floor',
  {
    width: length(2300, 1600, 2900),
    depth: length(1300, 900, 1650),
    height: length(800, 700, 900),
    wood: finish('walnut'),
    cloth: finish('linen #4f6f5c'),
    seed: integer(3, 1, 9),
  },
  ({ width: w, depth: d, height: h, wood, cloth, seed }, p) => {
    const rail = 0.13,
      bed = h - 0.045
    // The cloth slab's top is exactly bed. It extends 0.065 under the rails on each side, so no
    // gap opens along their inner edge.
    p.block(cloth, [w - rail, 0.03, d - rail], [0, bed - 0.03, 0]).block(
      wood,
      [w - 0.1, 0.17, d - 0.1],
      [0, bed - 0.2, 0],
      { r: 0.008 },
    )
    // The long rails take the full width and the short ones fit between them, avoiding overlap at
    // the corners. They stand 0.045 above the cloth.
    for (const s of [-1, 1])
      p.block(wood, [w, 0.06, rail], [0, h - 0.06, s * (d / 2 - rail / 2)], { r: 0.014 }).block(
        wood,
        [rail, 0.06, d - rail * 2],
        [s * (w / 2 - rail / 2), h - 0.06, 0],
        { r: 0.014 },
      )
    for (const x of [-1, 1])
      for (const z of [-1, 1])
        p.block(wood, [0.13, bed - 0.19, 0.13], [x * (w / 2 - 0.2), 0, z * (d / 2 - 0.2)], { r: 0.02, grain: 'y' })
    if (p.far) return
    const colors = ['#e6c15a', '#2f5d8a', '#b5432f', '#5c4a7a', '#d9824a', '#3f6b4f', '#7c3b2e', '#f4f0e8', '#2a2725']
    // Positions come from remainders, so a given seed repeats the same layout. Ball 0 with seed 3
    // gets 0.39 - 0.5 = -0.11, or x = -0.198 at w = 2.3. Since 37 and 61 share no factor with 100,
    // no two of the nine balls have the same x or z, and the reduced spans keep them off the
    // rails.
    colors.forEach((c, i) =>
      p.turned(
        c,
        [
          [0, 0],
          [0.018, 0.006],
          [0.028, 0.028],
          [0.018, 0.05],
          [0, 0.056],
        ],
        [
          (((i * 37 + seed * 13) % 100) / 100 - 0.5) * (w - 0.5),
          bed,
          (((i * 61 + seed * 7) % 100) / 100 - 0.5) * (d - 0.45),
        ],
        { curved: true, sides: p.fine ? 28 : 6 },
      ),
    )
    // The centre line's height equals the radius at both ends, 0.012 and 0.006, so the tapered cue
    // lies on the cloth.
    p.tube(
      'ash',
      [
        [-w * 0.3, bed + 0.012, d * 0.1],
        [w * 0.22, bed + 0.006, -d * 0.16],
      ],
      [0.012, 0.006],
    )
  },
)

export const piano = kind(
  'piano',
  ['Piano', 'Piano', 'Piano', 'Klavier', 'Piano'],
  'floor',
  {
    width: length(1480, 1300, 1600),
    depth: length(600, 500, 700),
    height: length(1180, 1000, 1350),
    finish: finish('blackWood'),
    open: flag(true),
  },
  ({ width: w, depth: d, height: h, finish: wood, open }, p) => {
    const keys = 0.66,
      back = d * 0.6
    p.block(wood, [w, h - 0.025, back], [0, 0, -d / 2 + back / 2], { r: 0.006 }).block(
      wood,
      [w + 0.02, 0.025, back + 0.03],
      [0, h - 0.025, -d / 2 + back / 2 + 0.01],
      { r: 0.006 },
    )
    // The key bed reaches 1 cm into the case to hide the joint. Its top is at keys, the level on
    // which the cheeks and the white keys stand.
    p.block(wood, [w, 0.09, d - back + 0.02], [0, keys - 0.09, d / 2 - (d - back) / 2], { r: 0.006 })
    for (const s of [-1, 1])
      p.block(wood, [0.05, 0.1, d - back], [s * (w / 2 - 0.025), keys, d / 2 - (d - back) / 2], { r: 0.012 }).block(
        wood,
        [0.06, keys - 0.09, 0.06],
        [s * (w / 2 - 0.04), 0, d / 2 - 0.05],
        { r: 0.01 },
      )
    if (!open || p.far) return
    // 52 is the number of white keys on a full piano; coarser views use 14 wider ones. The 0.06
    // margin at each end clears the 0.05 cheeks.
    const n = p.fine ? 52 : 14,
      each = (w - 0.12) / n
    for (let i = 0; i < n; i++) {
      const x = -w / 2 + 0.06 + each * (i + 0.5)
      p.block('ceramic #f6f2e8', [each - 0.001, 0.018, 0.14], [x, keys, d / 2 - 0.1], { r: 0.002 })
      // A black key straddles the border between key i and the next. Skipping remainders 2 and 6
      // gives the groups of two and three, and the final key, 51, has remainder 2, so none
      // overhangs the end.
      if (p.fine && [0, 1, 3, 4, 5].includes(i % 7))
        p.block('#1d1b1a', [0.011, 0.012, 0.09], [x + each / 2, keys + 0.018, d / 2 - 0.125], { r: 0.002 })
    }
    // The music normally stands 0.16 above the keys. Below h = 1.14 the second limit takes over,
    // keeping the 0.29 sheet under the lid.
    p.block('paper', [0.42, 0.29, 0.004], [0, Math.min(keys + 0.16, h - 0.32), -d / 2 + back + 0.02], {
      turn: [-0.14, 0, 0],
    })
  },
)
