/*
 * Draws the fixed parts of a building, from windows, doors and stairs to radiators, sockets,
 * columns and a fireplace, out of blocks, cylinders, tubes and sheets. Each kind pairs its labels,
 * its placement and its sizes, given as default, least and greatest, with a builder that receives
 * the chosen values and adds shapes to a Piece. The limits are in millimetres while the builders
 * reckon in metres, with x measured from the middle, y up from the lower edge and z from the
 * middle of the depth. Openings share the helpers for linings, sashes and handles. Builders place
 * the main masses first, drop small parts when `far` is set, and spend more sides or repeats when
 * `fine` is set.
 */
import type { Piece } from '../Piece'
import { choice, finish, flag, integer, kind, length } from '../kind'
import { front } from '../shapes/cabinet'
import { hung } from '../shapes/cloth'
import { sheet } from '../shapes/mesh'
import { randomly } from '../shapes/noise'

/**
 * Sizes are outer ones: `w` and `h` include the frame, whose members are `f` wide on the face and
 * `t` thick through the depth. `z` is the middle of that thickness, so the faces lie at z ± t / 2.
 */
interface Sash {
  x: number
  y: number
  w: number
  h: number
  z: number
  t: number
  f: number
  finish: string
  /**
   * Counts the horizontal bars only; the upright one follows from the width of the pane.
   */
  bars?: number
}

/** A frame with a pane in it; `x` its middle, `y` its lower edge. */
function sash(p: Piece, { x, y, w, h, z, t, f, finish, bars = 0 }: Sash) {
  // The uprights run the full height and the rails fit between them at w - 2f, so the corners butt
  // without overlapping.
  for (const s of [-1, 1]) p.block(finish, [f, h, t], [x + s * (w / 2 - f / 2), y, z], { r: 0.004, grain: 'y' })
  for (const at of [y, y + h - f]) p.block(finish, [w - f * 2, f, t], [x, at, z], { r: 0.004 })
  p.block('glass', [w - f * 2, h - f * 2, 0.006], [x, y + f, z], { r: 0.0005 })
  if (!bars || p.far) return
  // The upright bar depends on width alone: a pane wider than 0.75 is split in two columns, a
  // narrower one keeps undivided rows.
  const thin = 0.022,
    rows = bars,
    columns = w > 0.75 ? 2 : 1
  // The bars cut the full height into rows + 1 equal parts. With h = 1.2 and two bars their
  // middles lie 0.4 and 0.8 above y; half of `thin` comes off because a block is placed by its
  // lower edge.
  for (let i = 1; i <= rows; i++)
    p.block(finish, [w - f * 2, thin, t * 0.6], [x, y + (h * i) / (rows + 1) - thin / 2, z], { r: 0.003 })
  // With two columns this runs once and lands on x itself. At 0.6 of the frame's thickness the
  // bars stay behind its faces yet show on both sides of the 0.006 pane.
  for (let i = 1; i < columns; i++)
    p.block(finish, [thin, h - f * 2, t * 0.6], [x - w / 2 + (w * i) / columns, y + f, z], { r: 0.003 })
}

/**
 * The uprights take the full height and the head fits between them. `sill` adds a matching bottom
 * member, which doors leave out to keep the floor clear. `z` shifts the whole lining, which lets a
 * door draw it as two separate halves.
 */
const lining = (p: Piece, finish: string, w: number, h: number, d: number, f: number, sill: boolean, z = 0) => {
  for (const s of [-1, 1]) p.block(finish, [f, h, d], [s * (w / 2 - f / 2), 0, z], { r: 0.003, grain: 'y' })
  p.block(finish, [w - f * 2, f, d], [0, h - f, z], { r: 0.003 })
  if (sill) p.block(finish, [w - f * 2, f, d], [0, 0, z], { r: 0.003 })
}
/**
 * `z` is the distance from the middle of the leaf to its face, and the loop mirrors the handle to
 * both faces. The lever runs 0.11 from x against `side`, so with `side` pointing away from the
 * hinge it points back towards the hinge.
 */
const handle = (p: Piece, x: number, y: number, z: number, side: number, metal = 'steel') => {
  if (p.far) return
  for (const s of [-1, 1]) {
    // A cylinder stands along y. The quarter turn about x, signed by `s`, lays it along z so that
    // the rose grows outwards from either face.
    p.cylinder(metal, [0.024, 0.024, 0.006], [x, y, s * z], { turn: [(s * Math.PI) / 2, 0, 0], sides: p.fine ? 24 : 8 })
    p.tube(
      metal,
      [
        [x, y, s * z],
        [x, y, s * (z + 0.045)],
        [x - side * 0.11, y, s * (z + 0.05)],
      ],
      0.008,
      [0, 0, 0],
      { steps: 2 },
    )
  }
}

const opening = { depth: length(200, 40, 600), frame: finish('#f4f1ea') }

export const window_ = kind(
  'window',
  ['Window', 'Fenêtre', 'Ventana', 'Fenster', 'Janela'],
  'opening',
  {
    width: length(1200, 300, 4000),
    height: length(1350, 300, 3000),
    ...opening,
    panes: integer(2, 1, 5),
    bars: integer(0, 0, 4),
  },
  ({ width: w, height: h, depth: d, frame, panes, bars }, p) => {
    // The panes share what the lining leaves. At w = 1.2 with two panes each is (1.2 - 0.09) / 2 =
    // 0.555 wide, and their middles fall at -0.2775 and 0.2775.
    const f = 0.045,
      each = (w - f * 2) / panes
    // The lining stops at 0.09 however deep the wall is, and narrows with a wall thinner than
    // that.
    lining(p, frame, w, h, Math.min(d, 0.09), f, true)
    for (let i = 0; i < panes; i++)
      sash(p, {
        x: -w / 2 + f + each * (i + 0.5),
        y: f,
        w: each,
        h: h - f * 2,
        z: 0.008,
        t: 0.05,
        f: 0.05,
        finish: frame,
        bars,
      })
    // the sill stands out on the room's side
    if (d > 0.1) p.block(frame, [w + 0.08, 0.022, d / 2 + 0.03], [0, -0.022, d / 4 + 0.03], { r: 0.005 })
    // The handle sits on the right upright of the first pane, 0.028 in from where it meets the
    // second. The sash's face is at 0.008 + 0.025 = 0.033 and the handle starts at 0.035, just in
    // front. A single pane has no such meeting edge and gets none.
    if (!p.far && panes > 1)
      p.block('steel', [0.014, 0.11, 0.02], [-w / 2 + f + each - 0.028, h * 0.42, 0.045], { r: 0.005 })
  },
)

export const fixedWindow = kind(
  'fixedWindow',
  ['Fixed window', 'Fenêtre fixe', 'Ventana fija', 'Festverglasung', 'Janela fixa'],
  'opening',
  {
    width: length(1600, 300, 5000),
    height: length(1600, 300, 3000),
    ...opening,
    panes: integer(1, 1, 6),
    bars: integer(0, 0, 4),
  },
  ({ width: w, height: h, depth: d, frame, panes, bars }, p) => {
    // There is no lining here: the panes divide the full width and their own frames form the outer
    // edge. The thickness is capped by the depth of the wall, so the frame never stands out of it.
    const each = w / panes
    for (let i = 0; i < panes; i++)
      sash(p, {
        x: -w / 2 + each * (i + 0.5),
        y: 0,
        w: each,
        h,
        z: 0,
        t: Math.min(d, 0.07),
        f: 0.035,
        finish: frame,
        bars,
      })
  },
)

export const slidingWindow = kind(
  'slidingWindow',
  ['Sliding window', 'Baie coulissante', 'Ventana corredera', 'Schiebefenster', 'Janela de correr'],
  'opening',
  {
    width: length(2400, 800, 6000),
    height: length(2200, 500, 3000),
    ...opening,
    panes: integer(2, 2, 6),
  },
  ({ width: w, height: h, depth: d, frame, panes }, p) => {
    const f = 0.035,
      each = (w - f * 2) / panes
    // The lining is deeper than for a hinged window because it has to hold two tracks, which
    // together take up z from -0.047 to 0.047.
    lining(p, frame, w, h, Math.min(d, 0.13), f, true)
    // Odd and even panes stand on opposite tracks, 0.052 apart between middles. As each is 0.042
    // thick, 0.01 stays free between them. The extra 0.03 of width makes neighbours overlap
    // instead of leaving a slit where they pass.
    for (let i = 0; i < panes; i++)
      sash(p, {
        x: -w / 2 + f + each * (i + 0.5),
        y: f * 0.6,
        w: each + 0.03,
        h: h - f * 1.6,
        z: i % 2 ? 0.026 : -0.026,
        t: 0.042,
        f: 0.045,
        finish: frame,
      })
    // This belongs to the second pane, which is on the front track and begins 0.015 before the
    // dividing line, so the pull lies on its left upright. The least pane count of 2 guarantees
    // that this pane exists.
    if (!p.far) p.block('steel', [0.018, 0.24, 0.02], [-w / 2 + f + each + 0.01, h * 0.42, 0.055], { r: 0.006 })
  },
)

export const door = kind(
  'door',
  ['Interior door', 'Porte intérieure', 'Puerta interior', 'Innentür', 'Porta interior'],
  'opening',
  {
    width: length(830, 500, 2000),
    height: length(2040, 1800, 2600),
    depth: length(100, 40, 500),
    style: choice('modern', 'framed', 'slatted'),
    panes: integer(1, 1, 2),
    front: finish('#f4f1ea'),
    frame: finish('#f4f1ea'),
    metal: finish('steel'),
    open: flag(false),
  },
  ({ width: w, height: h, depth: d, style, panes, front: face, frame, metal, open }, p) => {
    // `each` is the clear width per leaf between the uprights. At w = 0.83 with one leaf it is
    // 0.75.
    const f = 0.04,
      each = (w - f * 2) / panes
    // A closed leaf stands between two halves of its frame, so that no face of the frame reaches from one room into the
    // next: light is blended across a face, and would come through the closed door. An open door has the same faces, as
    // it keeps that light. They don't touch the leaf, or rays would pass into it and the dark there be lent to its edge.
    const leaf = 0.038,
      gap = open ? 0 : leaf + 0.004,
      deep = d + 0.02
    // Each half takes half of what the gap leaves and is centred at (deep + gap) / 4. For a closed
    // door with d = 0.1, deep is 0.12 and gap 0.042, so each half is 0.039 deep and spans 0.021 to
    // 0.06, while the leaf ends at 0.019. Open, the gap is 0 and the halves meet at z = 0. The
    // glazed style keeps one unbroken lining.
    if (style === 'slatted') lining(p, frame, w, h, deep, f, false)
    else for (const z of [-1, 1]) lining(p, frame, w, h, (deep - gap) / 2, f, false, (z * (deep + gap)) / 4)
    for (let i = 0; i < panes; i++) {
      // `side` points from the hinge to the free edge: the first leaf hangs on the left, the
      // second of a pair on the right. The sign in `turn` follows it, so that both open leaves
      // swing towards positive z, by 1.35 radians or about 77 degrees.
      const side = panes === 2 && i ? -1 : 1,
        hinge = -side * (w / 2 - f),
        turn = open ? -side * 1.35 : 0
      // Places a block by its distance `dx` from the hinge along the leaf, whichever way the leaf
      // hangs or swings. Every part of the leaf goes through here so that all of them turn
      // together.
      const put = (
        dx: number,
        y: number,
        wide: number,
        high: number,
        t: number,
        finish: string,
        grain: 'x' | 'y' = 'y',
        z = 0,
      ) => {
        const x = side * dx
        const [c, s] = [Math.cos(turn), Math.sin(turn)]
        // A block's own `turn` doesn't carry it round the hinge, so its position is rotated here
        // by the same angle. With `side` 1, dx = 0.375 and the door open, the offset from the
        // hinge becomes about 0.08 in x and 0.37 in z.
        p.block(finish, [wide, high, t], [hinge + c * x + s * z, y, c * z - s * x], {
          turn: [0, turn, 0],
          r: 0.002,
          grain,
        })
      }
      if (style === 'slatted') {
        // a glazed leaf with narrow bars
        put(0.051, 0, 0.098, h - f, 0.04, face)
        // The stiles span 0.002 to 0.1 from either edge of the leaf, so the rails and the glass,
        // each - 0.2 wide, fit exactly between them.
        put(each - 0.051, 0, 0.098, h - f, 0.04, face)
        for (const [y, high] of [
          [0, 0.2],
          [h - f - 0.1, 0.1],
          [h * 0.5, 0.025],
          [h * 0.73, 0.025],
          [h * 0.28, 0.025],
        ])
          put(each / 2, y, each - 0.2, high, 0.038, face, 'x')
        put(each / 2, 0.2, each - 0.2, h - f - 0.3, 0.005, 'glass')
      } else {
        // A closed leaf reaches 0.038 into the gap between the frame halves at the hinge side and
        // the top, which hides the joint. An open one stays 0.002 clear instead. `beyond` is the
        // same for the free edge, except that in a pair it stops 0.002 short of the other leaf.
        const into = open ? -0.002 : f - 0.002,
          beyond = panes === 2 ? -0.002 : into
        // The leaf runs from -into to each + beyond, which gives both this middle and this width.
        // A single closed leaf of a 0.83 door goes from -0.038 to 0.788, so it is 0.826 wide. Its
        // top ends at h - f + into.
        put((each + beyond - into) / 2, 0.004, each + into + beyond, h - f - 0.004 + into, leaf, face)
        if (style === 'framed' && !p.far) {
          for (const [y, high] of [
            [0.18, h * 0.3],
            [h * 0.3 + 0.3, h * 0.46],
          ]) {
            // For the same reason, no moulding goes through the leaf.
            for (const z of [-0.0125, 0.0125]) {
              // Each moulding starts at the leaf's middle plane and ends at 0.025, so 0.006 of it
              // shows beyond the face at 0.019. The offset goes through `put` as `z`, so it turns
              // with an open leaf.
              for (const dx of [0.11, each - 0.11]) put(dx, y, 0.014, high, 0.025, face, 'y', z)
              for (const at of [y, y + high - 0.014]) put(each / 2, at, each - 0.22, 0.014, 0.025, face, 'x', z)
            }
          }
        }
      }
      // Only a closed leaf gets a handle, because `handle` works along the plain x and z axes and
      // can't follow a turned leaf. It sits 0.06 from the free edge.
      if (!open) handle(p, hinge + side * (each - 0.06), 1.02, 0.02, side, metal)
    }
    if (p.far) return
    // The casing goes into the frame by a hair: where they only touched, the wall would show in specks.
    for (const z of [-1, 1]) {
      // The inner edge comes to w / 2 + 0.0315 - 0.0325, which is 0.001 inside the opening. In
      // depth the casing starts at d / 2 + 0.005, behind the frame's own face at d / 2 + 0.01.
      for (const s of [-1, 1])
        p.block(frame, [0.065, h + 0.065, 0.014], [s * (w / 2 + 0.0315), 0, z * (d / 2 + 0.012)], {
          r: 0.003,
          grain: 'y',
        })
      p.block(frame, [w, 0.065, 0.014], [0, h - 0.001, z * (d / 2 + 0.012)], { r: 0.003 })
    }
  },
)

export const frontDoor = kind(
  'frontDoor',
  ['Front door', 'Porte d’entrée', 'Puerta de entrada', 'Haustür', 'Porta de entrada'],
  'opening',
  {
    width: length(1000, 800, 2000),
    height: length(2200, 1900, 2600),
    depth: length(200, 60, 500),
    style: choice('modern', 'classic'),
    front: finish('#4c5a50'),
    frame: finish('#4c5a50'),
    metal: finish('brass'),
  },
  ({ width: w, height: h, depth: d, style, front: face, frame, metal }, p) => {
    const f = 0.06,
      inner = w - f * 2
    lining(p, frame, w, h, Math.min(d, 0.12), f, false)
    // One solid leaf fills the lining, its faces at ±0.03. The relief below is placed a little
    // beyond those values so that it sinks into the leaf and still stands out.
    p.block(face, [inner, h - f, 0.06], [0, 0, 0], { r: 0.003, grain: 'y' })
    if (p.far) return
    for (const s of [-1, 1]) {
      if (style === 'modern') {
        for (let i = 1; i < 6; i++)
          p.block(face, [inner - 0.02, 0.012, 0.008], [0, (h * i) / 6, s * 0.033], { r: 0.003 })
        p.block('frosted', [0.12, h - 0.5, 0.066], [-inner * 0.28, 0.22, 0], { r: 0.002 })
      } else
        for (const [y, high] of [
          [0.16, 0.55],
          [0.85, 1],
        ])
          for (const x of [-1, 1])
            p.block(face, [inner / 2 - 0.13, high, 0.014], [x * (inner / 4 - 0.005), y, s * 0.034], {
              r: 0.007,
              grain: 'y',
            })
    }
    // The pull stands near the right edge. It runs from 0.65 to 1.55 on a modern door and from 0.9
    // to 1.2 on a classic one.
    const x = inner / 2 - 0.08,
      [low, long] = style === 'modern' ? [0.65, 0.9] : [0.9, 0.3]
    p.cylinder(metal, [0.012, 0.012, long], [x, low, 0.075], { sides: p.fine ? 20 : 8 })
    // These posts reach from 0.027 to 0.077 in z, so they enter both the leaf at 0.03 and the bar
    // around 0.075 and leave no gap at either end.
    for (const y of [low + 0.04, low + long - 0.05]) p.block(metal, [0.012, 0.012, 0.05], [x, y, 0.052], { r: 0.002 })
    // a handle on the inside
    p.cylinder(metal, [0.025, 0.025, 0.008], [x, 1.04, -0.038], { turn: [Math.PI / 2, 0, 0] }).tube(
      metal,
      [
        [x, 1.04, -0.03],
        [x, 1.04, -0.085],
        [x - 0.13, 1.04, -0.085],
      ],
      0.01,
    )
  },
)

export const patioDoor = kind(
  'patioDoor',
  ['Patio door', 'Porte-fenêtre', 'Puerta acristalada', 'Terrassentür', 'Porta de varanda'],
  'opening',
  {
    width: length(1600, 700, 3600),
    height: length(2200, 1900, 2800),
    ...opening,
    panes: integer(2, 1, 4),
    bars: integer(0, 0, 5),
  },
  ({ width: w, height: h, depth: d, frame, panes, bars }, p) => {
    const f = 0.045,
      each = (w - f * 2) / panes
    lining(p, frame, w, h, Math.min(d, 0.09), f, false)
    // With no sill below, the sashes start 0.01 above the floor. The same 0.01 comes off the
    // height, so their tops still meet the head of the lining.
    for (let i = 0; i < panes; i++)
      sash(p, {
        x: -w / 2 + f + each * (i + 0.5),
        y: 0.01,
        w: each,
        h: h - f - 0.01,
        z: 0,
        t: 0.055,
        f: 0.07,
        finish: frame,
        bars,
      })
    // Two panes meet at x = 0, so 0.035 is the middle of the right one's 0.07 upright. The 0.028
    // puts the rose just outside the sash's face at 0.0275.
    handle(p, panes > 1 ? 0.035 : w / 2 - 0.1, 1.02, 0.028, -1)
  },
)

export const slidingDoor = kind(
  'slidingDoor',
  ['Sliding door', 'Porte coulissante', 'Puerta corredera', 'Schiebetür', 'Porta de correr'],
  'opening',
  {
    width: length(900, 600, 2400),
    height: length(2050, 1800, 2600),
    depth: length(100, 40, 500),
    style: choice('modern', 'framed', 'slatted'),
    front: finish('oak'),
    frame: finish('blackMetal'),
  },
  ({ width: w, height: h, depth: d, style, front: face, frame }, p) => {
    // The lining has a fixed light finish; the chosen `frame` goes to the track and its rollers
    // instead.
    lining(p, '#f4f1ea', w, h, d, 0.02, false)
    // The leaf hangs past the wall's face rather than inside the opening, so it can slide along
    // the wall. It is 0.06 wider than the opening and covers 0.03 of wall on either side when
    // closed.
    front(p, {
      x: 0,
      y: 0.01,
      z: d / 2 + 0.01,
      w: w + 0.06,
      h: h - 0.01,
      style,
      finish: face,
      handle: 'bar',
      metal: 'blackMetal',
    })
    p.block(frame, [w + 0.1, 0.04, 0.012], [0, h + 0.02, d / 2 + 0.02])
    if (!p.far)
      for (const s of [-1, 1])
        p.cylinder(frame, [0.045, 0.045, 0.014], [s * w * 0.32, h + 0.045, d / 2 + 0.03], { turn: [Math.PI / 2, 0, 0] })
  },
)

export const garageDoor = kind(
  'garageDoor',
  ['Garage door', 'Porte de garage', 'Puerta de garaje', 'Garagentor', 'Portão de garagem'],
  'opening',
  {
    width: length(2500, 2000, 5500),
    height: length(2125, 1900, 2800),
    depth: length(200, 60, 500),
    front: finish('#d8d4cb'),
    frame: finish('#d8d4cb'),
  },
  ({ width: w, height: h, depth: d, front: face, frame }, p) => {
    lining(p, frame, w, h, Math.min(0.12, d), 0.05, false)
    // From afar one panel stands for all five. Near by, a 2.125 door gives panels of (2.125 -
    // 0.05) / 5 = 0.415, each drawn 0.004 lower than its share to leave a visible joint.
    const rows = p.far ? 1 : 5,
      each = (h - 0.05) / rows
    for (let i = 0; i < rows; i++) {
      p.block(face, [w - 0.1, each - 0.004, 0.042], [0, i * each, 0], { r: 0.006 })
      if (!p.far)
        for (const s of [-1, 1])
          for (const y of [0.33, 0.66])
            p.block(face, [w - 0.12, 0.008, 0.006], [0, i * each + each * y, s * 0.022], { r: 0.002 })
    }
  },
)

/**
 * Only a thin lining is drawn. It is 0.01 deeper than the wall, so it stands 0.005 proud on both
 * sides and its edges don't lie in the wall's plane.
 */
export const archway = kind(
  'archway',
  ['Opening', 'Passage', 'Abertura', 'Durchgang', 'Passagem'],
  'opening',
  {
    width: length(1200, 600, 4000),
    height: length(2200, 1800, 3000),
    depth: length(100, 40, 500),
    frame: finish('#f4f1ea'),
  },
  ({ width: w, height: h, depth: d, frame }, p) => lining(p, frame, w, h, d + 0.01, 0.018, false),
)

export const stairs = kind(
  'stairs',
  ['Straight stairs', 'Escalier droit', 'Escalera recta', 'Gerade Treppe', 'Escada reta'],
  'floor',
  {
    width: length(900, 600, 1600),
    depth: length(3900, 1500, 6000),
    height: length(2700, 400, 4500),
    steps: integer(15, 3, 24),
    wood: finish('oak'),
    frame: finish('#f1ede5'),
    metal: finish('blackMetal'),
  },
  ({ width: w, depth: d, height: h, steps, wood, frame, metal }, p) => {
    // A default stair of 2.7 by 3.9 with 15 steps gives a rise of 0.18 and a run of 0.26.
    const rise = h / steps,
      run = d / steps
    // it climbs towards the back
    for (let i = 0; i < steps; i++) {
      const z = d / 2 - run * (i + 0.5)
      // The top of tread i lies at (i + 1) * rise, so the last one is level with h. The extra 0.02
      // of depth makes each tread overlap its neighbours in plan, leaving no slit between them.
      p.block(wood, [w - 0.07, 0.036, run + 0.02], [0, (i + 1) * rise - 0.036, z], { r: 0.006, grain: 'x' })
      // The riser fills the height up to the underside of its tread and stands 0.014 behind the
      // tread's front edge, which leaves a nosing.
      if (!p.far) p.block(frame, [w - 0.08, rise - 0.036, 0.016], [0, i * rise, z + run / 2 - 0.012], { r: 0.001 })
    }
    const slope = Math.atan2(h, d),
      long = Math.hypot(d, h)
    for (const s of [-1, 1]) {
      // Both passes give the same points and differ only in the flag that turns the sheet over, so
      // the side shows from either direction. At the foot it spans 0 to 0.06, where the clamp
      // keeps it out of the floor; at the top it spans h - 0.16 to h + 0.06.
      for (const isInside of [true, false])
        p.add(
          frame,
          sheet(
            1,
            1,
            (u, v) => [s * (w / 2 - 0.018), v ? Math.max(0, u * h - 0.16) : u * h + 0.06, d / 2 - u * d],
            s < 0 === isInside,
          ),
        )
      // This gives the side its thickness. It is shortened by 0.42 because a block of the full
      // slope length, once turned, would dip below the floor at the foot.
      p.block(frame, [0.036, 0.22, long - 0.42], [s * (w / 2 - 0.018), h / 2 - 0.14, 0], {
        turn: [slope, 0, 0],
        r: 0.004,
      })
    }
    if (p.far) return
    // Balusters and rail stand on the right side only. Without `fine` every third baluster is
    // drawn.
    for (let i = 1; i < steps; i += p.fine ? 1 : 3)
      p.cylinder(metal, [0.007, 0.007, 0.9], [w / 2 - 0.03, i * rise, d / 2 - run * (i + 0.2)], { sides: 8 })
    p.tube(
      wood,
      [
        [w / 2 - 0.03, rise + 0.9, d / 2 - run],
        [w / 2 - 0.03, h + 0.84, -d / 2 + run * 0.6],
      ],
      0.022,
    )
  },
)

export const quarterTurnStairs = kind(
  'quarterTurnStairs',
  [
    'Quarter-turn stairs',
    'Escalier quart tournant',
    'Escalera de cuarto de giro',
    'Viertelgewendelte Treppe',
    'Escada em L',
  ],
  'floor',
  {
    width: length(2200, 1600, 4000),
    depth: length(2900, 1600, 4500),
    height: length(2700, 1000, 4500),
    steps: integer(15, 8, 22),
    style: choice('right', 'left'),
    wood: finish('oak'),
    frame: finish('#f1ede5'),
    metal: finish('blackMetal'),
  },
  ({ width: w, depth: d, height: h, steps, style, wood, frame, metal }, p) => {
    const lane = 0.9,
      side = style === 'right' ? 1 : -1,
      rise = h / steps
    // Both flights are 0.9 wide and meet in a square corner that takes three steps. The other
    // steps are shared out by length: at 2.2 by 2.9 with 15 steps, 12 remain for lengths 2.0 and
    // 1.3, so n1 = round(7.27) = 7 and n2 = 5. n1 is kept at 1 or more because the first flight's
    // length is divided by it.
    const first = d - lane,
      second = w - lane,
      turn = 3,
      straight = steps - turn,
      n1 = Math.max(1, Math.round((straight * first) / (first + second))),
      n2 = straight - n1
    // The first flight lies opposite the side it turns to: a right turn starts on the left.
    const x0 = -side * (w / 2 - lane / 2)
    // `i` counts through the whole climb and alone sets the height, so the three loops below must
    // pass on running numbers. Here the part under a tread is a block almost as large as the
    // tread, and it enters the tread by 0.002 to close the joint.
    const step = (i: number, sx: number, sz: number, at: [number, number], angle = 0) => {
      p.block(wood, [sx, 0.036, sz], [at[0], (i + 1) * rise - 0.036, at[1]], { r: 0.006, turn: [0, angle, 0] })
      if (!p.far)
        p.block(frame, [sx * 0.98, rise - 0.034, Math.max(0.02, sz * 0.96)], [at[0], i * rise, at[1]], {
          r: 0.002,
          turn: [0, angle, 0],
        })
    }
    for (let i = 0; i < n1; i++) step(i, lane - 0.04, first / n1 + 0.015, [x0, d / 2 - (first / n1) * (i + 0.5)])
    for (let i = 0; i < turn; i++) {
      // winders around the inner corner
      const a = ((i + 0.5) / turn) * (Math.PI / 2),
        r = lane * 0.52
      step(
        n1 + i,
        lane * 0.94,
        lane * (i === 1 ? 0.62 : 0.5),
        [x0 + side * (lane / 2 - Math.cos(a) * r), -d / 2 + lane - Math.sin(a) * r],
        -side * a,
      )
    }
    // This flight runs along x at the back, so the run is passed as the x size and the lane as the
    // z size, the reverse of the first flight.
    for (let i = 0; i < n2; i++)
      step(n1 + turn + i, second / n2 + 0.015, lane - 0.04, [
        x0 + side * (lane / 2 + (second / n2) * (i + 0.5)),
        -d / 2 + lane / 2,
      ])
    if (p.far) return
    const inner = x0 + side * (lane / 2 - 0.03)
    p.tube(
      metal,
      [
        [inner, rise + 0.9, d / 2 - 0.05],
        [inner, n1 * rise + 0.9, -d / 2 + lane + 0.03],
      ],
      0.02,
    )
    // The rail is two straight pieces. This one starts `turn` rises above the end of the first,
    // 0.54 at a rise of 0.18, and nothing joins them round the winders.
    p.tube(
      metal,
      [
        [inner, (n1 + turn) * rise + 0.9, -d / 2 + lane - 0.03],
        [side * (w / 2 - 0.05), h + 0.88, -d / 2 + lane - 0.03],
      ],
      0.02,
    )
    for (let i = 0; i < n1; i += p.fine ? 1 : 2)
      p.cylinder(metal, [0.007, 0.007, 0.9], [inner, (i + 1) * rise, d / 2 - (first / n1) * (i + 0.5)], { sides: 8 })
    for (let i = 0; i < n2; i += p.fine ? 1 : 2)
      p.cylinder(
        metal,
        [0.007, 0.007, 0.9],
        [x0 + side * (lane / 2 + (second / n2) * (i + 0.5)), (n1 + turn + i + 1) * rise, -d / 2 + lane - 0.03],
        { sides: 8 },
      )
  },
)

export const spiralStairs = kind(
  'spiralStairs',
  ['Spiral stairs', 'Escalier hélicoïdal', 'Escalera de caracol', 'Wendeltreppe', 'Escada em caracol'],
  'floor',
  {
    width: length(1600, 1200, 2400),
    depth: length(1600, 1200, 2400),
    height: length(2700, 1000, 4500),
    steps: integer(13, 8, 20),
    wood: finish('oak'),
    metal: finish('blackMetal'),
  },
  ({ width: w, depth: d, height: h, steps, wood, metal }, p) => {
    // The stair has to fit its footprint, so the smaller side sets the radius. All steps together
    // sweep 5.2 radians, about 298 degrees, whatever their number.
    const r = Math.min(w, d) / 2,
      rise = h / steps,
      wedge = 5.2 / steps
    p.cylinder(metal, [0.05, 0.05, h], [0, 0, 0], { sides: p.fine ? 32 : 8 })
    for (let i = 0; i < steps; i++) {
      const a = i * wedge,
        n = 4,
        y = (i + 1) * rise
      // Side 0 is the top of the tread and side 1 its underside, 0.036 lower and turned over. `v`
      // picks the outer radius or the 0.05 of the pole. The factor 1.12 carries each tread an
      // eighth or so past its wedge, so that it overlaps the next one.
      for (const side of [0, 1])
        p.add(
          wood,
          sheet(
            n,
            1,
            (u, v) => [
              Math.cos(a + u * wedge * 1.12) * (v ? 0.05 : r),
              y - side * 0.036,
              Math.sin(a + u * wedge * 1.12) * (v ? 0.05 : r),
            ],
            side === 1,
          ),
        )
      p.add(
        wood,
        sheet(
          n,
          1,
          (u, v) => [Math.cos(a + u * wedge * 1.12) * r, y - v * 0.036, Math.sin(a + u * wedge * 1.12) * r],
          true,
        ),
      )
      // These close the two straight edges of the wedge. They face opposite ways, hence the flag
      // that differs between them.
      for (const end of [0, 1]) {
        const edge = a + end * wedge * 1.12
        p.add(
          wood,
          sheet(
            1,
            1,
            (u, v) => [
              Math.cos(edge) * (0.05 + u * (r - 0.05)),
              y - v * 0.036,
              Math.sin(edge) * (0.05 + u * (r - 0.05)),
            ],
            end === 0,
          ),
        )
      }
      if (!p.far)
        p.cylinder(
          metal,
          [0.007, 0.007, 0.92],
          [Math.cos(a + wedge / 2) * (r - 0.03), y, Math.sin(a + wedge / 2) * (r - 0.03)],
          { sides: 6 },
        )
    }
    // The points repeat the angle, radius and top of each baluster, so the rail passes through all
    // of them. A change to the 0.92 or to the half wedge has to be made in both places.
    const rail = Array.from(
      { length: steps },
      (_, i) =>
        [Math.cos((i + 0.5) * wedge) * (r - 0.03), (i + 1) * rise + 0.92, Math.sin((i + 0.5) * wedge) * (r - 0.03)] as [
          number,
          number,
          number,
        ],
    )
    p.tube(metal, rail, 0.018, [0, 0, 0], { steps: p.fine ? 6 : 1 })
  },
)

export const radiator = kind(
  'radiator',
  ['Radiator', 'Radiateur', 'Radiador', 'Heizkörper', 'Radiador'],
  'wall',
  {
    width: length(1000, 300, 2400),
    depth: length(100, 40, 200),
    height: length(600, 250, 2000),
    style: choice('modern', 'classic'),
    metal: finish('whiteMetal'),
  },
  ({ width: w, depth: d, height: h, style, metal }, p) => {
    // The count is rounded first and the spacing then stretched to fill the width exactly: a
    // modern one 1.0 wide gets round(13.3) = 13 elements, each taking 0.0769.
    const n = p.far ? 4 : Math.round(w / (style === 'classic' ? 0.062 : 0.075)),
      each = w / n
    for (let i = 0; i < n; i++) {
      const x = -w / 2 + each * (i + 0.5)
      if (style === 'classic') p.block(metal, [each * 0.72, h, d * 0.8], [x, 0, 0], { r: each * 0.3, grain: 'y' })
      else p.block(metal, [each * 0.86, h - 0.04, 0.022], [x, 0.02, d / 2 - 0.012], { r: 0.008, grain: 'y' })
    }
    // The cross pipes tie the elements together. Modern panels are thin and stand at the front, so
    // the pipes sit further back; classic columns take most of the depth and the pipes run through
    // their middle.
    if (style === 'modern')
      for (const y of [0.05, h - 0.09]) p.block(metal, [w, 0.04, d * 0.7], [0, y, -d * 0.08], { r: 0.01 })
    else for (const y of [0.04, h - 0.08]) p.block(metal, [w - 0.02, 0.04, d * 0.5], [0, y, 0], { r: 0.015 })
  },
)

export const towelDryer = kind(
  'towelDryer',
  ['Towel radiator', 'Sèche-serviettes', 'Toallero radiador', 'Handtuchheizkörper', 'Toalheiro térmico'],
  'wall',
  {
    width: length(500, 350, 800),
    depth: length(110, 50, 200),
    height: length(1300, 600, 1900),
    metal: finish('blackMetal'),
    accent: finish('linen #d9cdb9'),
  },
  ({ width: w, depth: d, height: h, metal, accent }, p) => {
    for (const s of [-1, 1])
      p.cylinder(metal, [0.016, 0.016, h], [s * (w / 2 - 0.016), 0, -0.01], { sides: p.fine ? 20 : 6 })
    const n = p.far ? 5 : Math.round(h / 0.075)
    // Every seventh rung is left out, starting with index 5, which leaves gaps for towels. With h
    // = 1.3 there are 17 places, and those at 5 and 12 stay empty.
    for (let i = 0; i < n; i++)
      if (i % 7 !== 5)
        p.tube(
          metal,
          [
            [-w / 2 + 0.016, (h * (i + 0.5)) / n, 0.008],
            [w / 2 - 0.016, (h * (i + 0.5)) / n, 0.008],
          ],
          0.009,
        )
    // The brackets reach from the wall at -d / 2 to the middle of the uprights at -0.01.
    for (const s of [-1, 1])
      for (const y of [0.15, 0.85])
        p.block(metal, [0.02, 0.02, d / 2 - 0.01], [s * (w / 2 - 0.016), h * y, -d / 4 - 0.005], { r: 0.002 })
    if (p.far) return
    // The towel needs a rung to hang on. If the place about two thirds up is one of the gaps, the
    // rung below is taken: with 18 places, 12 becomes 11.
    const middle = Math.round(n * 0.66),
      bar = middle % 7 === 5 ? middle - 1 : middle
    p.add(accent, hung(p.detail, w * 0.6, Math.min(0.5, h * 0.5), 0.4 * Math.min(1, h), { seed: 2 }), [
      0,
      (h * (bar + 0.5)) / n,
      0.008,
    ])
  },
)

export const socket = kind(
  'socket',
  ['Socket', 'Prise électrique', 'Enchufe', 'Steckdose', 'Tomada'],
  'wall',
  {
    width: length(82, 60, 320),
    depth: length(12, 6, 40),
    height: length(82, 60, 100),
    metal: finish('#f6f4ef'),
  },
  ({ width: w, depth: d, height: h, metal }, p) => {
    p.block(metal, [w, h, d * 0.8], [0, 0, -d * 0.1], { r: 0.004 })
    // One outlet for each plate height that fits in the width: 0.16 by 0.082 gives 2, at x = -0.04
    // and 0.04. The quarter turn points the rim's axis out of the wall.
    const n = Math.max(1, Math.round(w / h)),
      turn: [number, number, number] = [Math.PI / 2, 0, 0]
    for (let i = 0; i < n; i++) {
      const x = (i + 0.5 - n / 2) * (w / n)
      // a rim round the two holes
      p.turned(
        metal,
        [
          [0.024, d * 0.75],
          [0.024, d],
          [0.021, d],
          [0.02, d * 0.75],
        ],
        [x, h / 2, -d / 2],
        { turn },
      )
      // The holes are thin dark discs laid on the plate's face at d * 0.3; nothing is cut out of
      // the plate.
      if (!p.far)
        for (const s of [-1, 1])
          p.cylinder('#3a3734', [0.0027, 0.0027, 0.0004], [x + s * 0.0095, h / 2, d * 0.3], { turn, sides: 10 })
    }
  },
)

export const lightSwitch = kind(
  'lightSwitch',
  ['Light switch', 'Interrupteur', 'Interruptor', 'Lichtschalter', 'Interruptor'],
  'wall',
  {
    width: length(82, 60, 320),
    depth: length(12, 6, 40),
    height: length(82, 60, 100),
    metal: finish('#f6f4ef'),
  },
  ({ width: w, depth: d, height: h, metal }, p) => {
    // The plate ends at d * 0.2 and the rocker begins at d * 0.18, so it is rooted in the plate.
    // Its small tilt makes it look pressed to one side.
    p.block(metal, [w, h, d * 0.7], [0, 0, -d * 0.15], { r: 0.004 }).block(
      metal,
      [w * 0.7, h * 0.7, d * 0.3],
      [0, h * 0.15, d * 0.33],
      { r: 0.002, turn: [0.05, 0, 0] },
    )
  },
)

export const beam = kind(
  'beam',
  ['Beam', 'Poutre', 'Viga', 'Balken', 'Viga'],
  'ceiling',
  {
    width: length(3000, 300, 9000),
    depth: length(180, 60, 500),
    height: length(200, 60, 500),
    finish: finish('weathered'),
  },
  ({ width: w, depth: d, height: h, finish: face }, p) => {
    p.block(face, [w, h, d], [0, 0, 0], { r: 0.01 })
  },
)

export const column = kind(
  'column',
  ['Column', 'Colonne', 'Columna', 'Säule', 'Coluna'],
  'floor',
  {
    width: length(300, 80, 900),
    depth: length(300, 80, 900),
    height: length(2500, 500, 5000),
    style: choice('round', 'rectangular', 'classic'),
    finish: finish('plaster #efe9de'),
  },
  ({ width: w, depth: d, height: h, style, finish: face }, p) => {
    // The smaller side sets the radius, so a round or classic column stays inside its footprint;
    // only the rectangular style uses both sides.
    const r = Math.min(w, d) / 2
    // The classic outline lists radius and height from the bottom up, and begins and ends at
    // radius 0 to close both ends. Base and capital keep their heights, so only the shaft
    // stretches, narrowing from 0.78 to 0.7 of the radius.
    if (style === 'rectangular') p.block(face, [w, h, d], [0, 0, 0], { r: 0.005 })
    else if (style === 'round') p.cylinder(face, [r, r, h])
    else
      p.turned(face, [
        [0, 0],
        [r, 0],
        [r, 0.06],
        [r * 0.94, 0.1],
        [r * 0.82, 0.14],
        [r * 0.78, 0.2],
        [r * 0.7, h - 0.2],
        [r * 0.78, h - 0.16],
        [r * 0.94, h - 0.1],
        [r, h - 0.07],
        [r, h],
        [0, h],
      ])
  },
)

export const fireplace = kind(
  'fireplace',
  ['Fireplace', 'Cheminée', 'Chimenea', 'Kamin', 'Lareira'],
  'floor',
  {
    width: length(1400, 700, 2400),
    depth: length(380, 250, 800),
    height: length(1150, 600, 2600),
    style: choice('classic', 'modern'),
    finish: finish('whiteMarble'),
    'light-switch': flag(true),
  },
  ({ width: w, depth: d, height: h, style, finish: face, 'light-switch': burns }, p) => {
    // `hole` is the height of the fire opening. The 0.04 lets the lintel run 0.01 into the shelf:
    // at h = 1.15 in the classic style it spans 0.87 to 1.11, and the shelf starts at 1.1.
    const side = w * 0.17,
      top = style === 'classic' ? 0.24 : 0.3,
      hole = h - top - 0.04
    // The body is flush with the shelf at the back and 0.06 short of it at the front, which gives
    // the shelf its overhang.
    for (const s of [-1, 1])
      p.block(face, [side, h - 0.05, d - 0.06], [s * (w / 2 - side / 2 - 0.02), 0, -0.03], { r: 0.004, grain: 'y' })
    p.block(face, [w - side * 2, top, d - 0.06], [0, hole, -0.03], { r: 0.004 })
    p.block(face, [w, 0.05, d], [0, h - 0.05, 0], { r: 0.008 })
    p.block('#2a2624', [w - side * 2, hole, 0.02], [0, 0, -d / 2 + 0.012], { r: 0.001 }).block(
      'slate',
      [w - side * 2, 0.02, d - 0.08],
      [0, 0, -0.03],
    )
    if (p.far) return
    // Callers give the middle of a log, but a cylinder is placed by the middle of its end. The
    // position is therefore moved back by half the length along the turned axis, and must follow
    // any change to `turn` below.
    const log = (x: number, y: number, z: number, turn: number, tilt: number, r: number, long = w * 0.36) =>
      p.cylinder(
        'bark #4a3a30',
        [r, r * 0.9, long],
        [
          x + (Math.cos(turn) * Math.cos(tilt) * long) / 2,
          y - (Math.sin(tilt) * long) / 2,
          z - (Math.sin(turn) * Math.cos(tilt) * long) / 2,
        ],
        { turn: [0, turn, Math.PI / 2 - tilt], sides: p.fine ? 18 : 7 },
      )
    // Two logs lie on the slate, whose top is at 0.02, and two shorter ones lean across them.
    log(0, 0.062, -0.09, 0.06, 0, 0.045)
    log(0.01, 0.06, 0.03, -0.08, 0, 0.04)
    log(-0.02, 0.135, -0.04, 0.5, 0.05, 0.036, w * 0.3)
    log(0.03, 0.15, -0.03, -0.6, -0.08, 0.032, w * 0.27)
    if (!burns) return
    // The fixed seed gives the same fire at each build. Embers and flames draw from one sequence,
    // so adding or dropping a draw in the embers also changes the flames after them.
    const random = randomly(11)
    if (p.fine)
      for (let i = 0; i < 46; i++)
        p.block(
          ['flame #ff5a1e', 'flame #ff8a3c', '#3a2a22'][i % 3],
          [0.02 + random() * 0.02, 0.014, 0.02 + random() * 0.014],
          [(random() - 0.5) * w * 0.38, 0.018 + random() * 0.016, -0.03 + (random() - 0.5) * 0.2],
          { r: 0.005, turn: [random(), random() * 3, random()] },
        )
    for (let i = 0; i < 11; i++) {
      // The flames are tallest in the middle: the last factor is 1.25 at i = 5 and 0.6 at both
      // ends. The cap of 0.62 of the opening keeps them below the lintel in a low fireplace.
      const x = (i / 10 - 0.5) * w * 0.3,
        tall = Math.min(hole * 0.62, (0.17 + random() * 0.13) * (1.25 - Math.abs(i - 5) * 0.13)),
        wide = 0.032 + random() * 0.026
      p.add(`flame ${['#ffb35c', '#ff8f3a', '#ffd07a'][i % 3]}`, tongue(p, tall, wide, random() * 6), [
        x,
        0.09 + random() * 0.05,
        -0.05 + (random() - 0.5) * 0.1,
      ])
    }
    p.light(0, 0.32, 0.02, 14, 0.12, 0xff8a3c)
  },
)

/** A flame: broad above the wood, curling to a tip. */
function tongue(p: Piece, tall: number, wide: number, seed: number) {
  // The sheet is rolled into a closed skin: `u` goes once round it and `v` runs from the tip down
  // to the base.
  return sheet(
    p.fine ? 14 : 6,
    p.fine ? 16 : 5,
    (u, v) => {
      // The outline is a half sine, with the power of t pulling its widest point down to a little
      // over a quarter of the height. The radius closes at the tip and stays slightly open at the
      // base. The clamp to 1 matters: past it the sine turns negative, and a fractional power of
      // that is not a number.
      const t = 1 - v,
        a = u * 2 * Math.PI,
        r = wide * Math.sin(Math.PI * Math.min(1, t ** 0.55 * 0.985 + 0.015)) ** 0.9
      // The sway is multiplied by t, so the base stays in place and the tip moves most, while
      // `seed` makes each flame lean its own way. The 0.55 flattens the flame in depth.
      return [
        Math.cos(a) * r + Math.sin(t * 4 + seed) * t * wide * 0.9,
        t * tall,
        Math.sin(a) * r * 0.55 + Math.cos(t * 3 + seed) * t * wide * 0.5,
      ]
    },
    true,
  )
}
