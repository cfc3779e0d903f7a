import type { Detail } from '../types'
import { sheet, smoothed, smoothstep, type Mesh } from './mesh'
import { waves } from './noise'
import { cut, heightAt, once, settle, sewn, thickened, type Heights } from './settle'

/**
 * A scatter cushion or bed pillow, standing on its edge: two pieces of cloth sewn together and filled, so it wrinkles
 * at its seams.
 */
export function pillow(detail: Detail, w: number, h: number, thick: number, { seed = 1 } = {}): Mesh {
  return once(`pillow ${detail} ${[w, h, thick, seed].map(v => v.toFixed(3)).join()}`, () => {
    const cell = { far: 0.5, planner: 0.1, photo: 0.0145 }[detail]
    const across = Math.max(2, Math.round(w / cell)),
      down = Math.max(2, Math.round(h / cell))
    const cover = sewn(across, down, w, h, { seed, thick, taper: 0.07 })
    const p =
      detail === 'far'
        ? cover.positions
        : settle(cover, {
            steps: detail === 'photo' ? 95 : 30,
            volume: w * h * thick * 0.58,
            seam: cover.seam,
            lively: 0.9,
          })
    // sewing and filling draw the edges in: it was cut larger
    const size = [0, 1, 2].map(c => p.reduce((most, v, i) => (i % 3 === c ? Math.max(most, Math.abs(v)) : most), 1e-6))
    const by = [w / 2 / size[0], h / 2 / size[1], thick / 2 / size[2]]
    for (let i = 0; i < p.length; i += 3) {
      const v = p[i + 1] / size[1]
      p[i] *= by[0]
      p[i + 1] = p[i + 1] * by[1] + h / 2
      // what is inside sinks a little
      p[i + 2] *= by[2] * (1 - v * 0.14)
    }
    return smoothed(p, cover.triangles)
  })
}

/** Hangs from y = h to the floor: even pleats at the rod, which lean, merge and open on their way down. */
export function curtainCloth(
  detail: Detail,
  w: number,
  h: number,
  depth: number,
  { pleats = Math.max(3, Math.round(w / 0.1)), seed = 1 } = {},
): Mesh {
  const steps = { far: 2, planner: 5, photo: 18 }[detail],
    pitch = w / pleats
  return sheet(pleats * steps, { far: 1, planner: 4, photo: 34 }[detail], (a, t) => {
    const low = smoothstep(0, 0.55, t),
      n = a * pleats
    // each pleat has its own depth and place; neighbours follow each other
    const lean = waves(n * 0.42 + seed * 3.7, t * 0.9 + seed) * 2.4 * low,
      deep = 0.74 + 0.7 * waves(n * 0.8 + seed * 7.1, t * 0.5 + 2)
    const phase = n * 2 * Math.PI + lean,
      swing = (depth / 2) * Math.min(1, (0.62 + 0.38 * low) * deep),
      s = Math.sin(phase)
    // cloth bulges out of the neck between two folds
    const over = Math.sin(phase * 2) * pitch * 0.13 * (0.5 + 0.5 * low)
    return [
      (a - 0.5) * w * (1 + 0.05 * low) - over + waves(n * 0.3 + seed, t * 1.4) * 0.03 * low,
      h * (1 - t),
      Math.sign(s) * Math.abs(s) ** 0.8 * swing + waves(n * 0.5 + 9, t * 1.2 + seed) * 0.014 * low,
    ]
  })
}

/**
 * A towel or blanket over a rail along x: its front half hangs down `front`, the other `back`. The rail's middle is the
 * origin.
 */
export function hung(
  detail: Detail,
  w: number,
  front: number,
  back: number,
  { r = 0.012, seed = 1, deep = 0.007 } = {},
): Mesh {
  const [nu, nv] = { far: [1, 3], planner: [6, 9], photo: [44, 60] }[detail],
    bend = (r * Math.PI) / 2
  const positions: number[] = []
  for (let j = 0; j <= nv; j++) {
    for (let i = 0; i <= nu; i++) {
      // rows close together where it bends
      const t = j / nv,
        s =
          t < 0.35
            ? -bend - (back - bend) * (1 - t / 0.35)
            : t > 0.65
              ? bend + (front - bend) * ((t - 0.65) / 0.35)
              : ((t - 0.5) / 0.15) * bend,
        down = Math.max(0, Math.abs(s) - bend)
      const a = Math.max(-1, Math.min(1, s / bend)) * (Math.PI / 2),
        u = i / nu,
        fold =
          (waves(u * 5 + seed * 3, s * 1.6 + seed) * 1.4 + Math.sin(u * 11 + seed) * 0.4) * deep * Math.min(1, down * 7)
      positions.push(
        (u - 0.5) * w * (1 - 0.03 * Math.min(1, down * 2)),
        Math.cos(a) * r - down,
        Math.sin(a) * r + fold + Math.sign(s) * down * 0.02,
      )
    }
  }
  return thickened(positions, nu, nv, () => 0.005)
}

interface Laying {
  /** how large it is cut */
  w: number
  l: number
  /** where its middle comes down, and how it is turned */
  at: [x: number, z: number]
  turn?: number
  /** filling in m, for duvets; otherwise it is one cloth */
  filled?: number
  /** pushed together across its length before it falls: 1 = flat, 0.5 = half as wide */
  gathered?: number
  seed?: number
}

/** A duvet, blanket or throw that has fallen onto what is below it. */
export function laid(detail: Detail, below: Heights, laying: Laying): Mesh {
  const { w, l, filled = 0, seed = 1 } = laying,
    isFine = detail === 'photo',
    cell = filled ? (isFine ? 0.03 : 0.15) : { far: 0.12, planner: 0.075, photo: 0.024 }[detail]
  const [across, down] = [w, l].map(size => Math.round(size / cell)),
    // A throw is small enough to fall while planning too, if its threads are few: folded, it would have corners like paper.
    falls = isFine || (detail === 'planner' && !filled),
    lying = falls ? fallen(below, across, down, laying, isFine) : folded(below, across, down, laying)
  // a filling is thin at the hem and lies in lumps
  return thickened(
    lying,
    across,
    down,
    (u, v) => {
      const hem = Math.min(u * w, (1 - u) * w, v * l, (1 - v) * l)
      return filled
        ? filled * (0.35 + 0.65 * smoothstep(0, 0.09, hem)) * (1 + 0.35 * waves(u * w * 4 + seed * 3.3, v * l * 4))
        : 0.005
    },
    !isFine,
  )
}

const placing = ({ at: [x, z], turn = 0 }: Laying) => {
  const [s, c] = [Math.sin(turn), Math.cos(turn)]
  return (u: number, v: number): [number, number] => [x + u * c + v * s, z - u * s + v * c]
}

const duvet = { stiff: 8e-6, steps: 210, lively: 0.985 }
/** While planning, a throw has few long threads: they bend more easily, and are soon at rest. */
const throwOf = {
  photo: { stiff: 6e-5, steps: 300, lively: 0.985 },
  planner: { stiff: 3e-4, steps: 240, lively: 0.93 },
}

function fallen(below: Heights, across: number, down: number, laying: Laying, isFine: boolean): number[] {
  const { w, l, filled = 0, gathered = 1, seed = 1 } = laying,
    place = placing(laying),
    folds = 3,
    { stiff, steps, lively } = filled ? duvet : isFine ? throwOf.photo : throwOf.planner
  const cover = cut(across, down, [w, l], (u, v) => [(u - 0.5) * w, 0, (v - 0.5) * l], stiff),
    { positions: p } = cover
  // right above the highest thing beneath it
  let top = 0
  for (let i = 0; i < p.length; i += 3) {
    const u = p[i] * gathered,
      wave =
        gathered < 1
          ? Math.sin((p[i] / w) * folds * 2 * Math.PI + waves(p[i + 2] * 2 + seed, seed) * 5) *
            (0.5 + waves(p[i] * 2 + seed * 5, p[i + 2] * 2.5)) *
            (w / folds) *
            Math.sqrt(1 - gathered ** 2) *
            0.24
          : 0
    ;[p[i], p[i + 2]] = place(u, p[i + 2])
    p[i + 1] += wave + waves(p[i] * 3 + seed * 2.3, p[i + 2] * 3) * 0.01
    top = Math.max(top, (heightAt(below, p[i], p[i + 2]) ?? -Infinity) - wave)
  }
  for (let i = 1; i < p.length; i += 3) p[i] += top + 0.012 + filled / 2
  return settle(cover, {
    steps,
    pull: 9.8,
    below,
    gap: filled / 2 + 0.008,
    grip: 0.35,
    lively,
    soft: 0.3,
  })
}

/**
 * The same without the fall, which takes too long for a duvet while planning: each thread follows what is below it, over
 * edges and down sides.
 */
function folded(below: Heights, across: number, down: number, laying: Laying): number[] {
  const { w, l, filled = 0, gathered = 1, seed = 1 } = laying,
    place = placing(laying),
    p: number[] = []
  for (let j = 0; j <= down; j++) {
    const row = along(below, t => place(0, t), (j / down - 0.5) * l)
    for (let i = 0; i <= across; i++) {
      const spot = along(below, t => place(t, row.from), (i / across - 0.5) * w * gathered)
      // at a corner both sides hang equally low
      const y = row.fall > 0 ? Math.min(spot.y, spot.top - row.fall) : spot.y - row.fall,
        low = Math.max(0, spot.top - y)
      const fold = waves(i * 0.9 + seed * 2.3, j * 0.9 + seed) * 0.05 * Math.min(1, low * 4)
      const [x, z] = place(
        spot.to + Math.sign(spot.fall) * Math.sign(spot.to) * Math.abs(fold),
        row.to + (row.fall > 0.05 ? Math.sign(row.to) * Math.abs(fold) : 0),
      )
      // Between its few corners a throw would sink into a sheet that is bent elsewhere.
      p.push(x, Math.max(0, y) + (filled ? filled / 2 + 0.008 : 0.024), z)
    }
  }
  return p
}

function along(below: Heights, at: (t: number) => [number, number], length: number) {
  const way = Math.sign(length),
    { cell } = below,
    high = (t: number) => heightAt(below, ...at(t * way)) ?? 0,
    top = high(0)
  let left = Math.abs(length),
    t = 0,
    y = top
  for (;;) {
    const climb = high(t + cell) - y,
      step = Math.hypot(cell, climb)
    if (step > left) {
      const isSteep = Math.abs(climb) > cell * 2
      // a hem that ends at an edge lies on it
      const share = isSteep && climb < 0 && left < cell * 1.5 ? 0 : left / step
      // at a steep side it hangs before it, not in it
      return {
        from: t * way,
        to: (t + cell * (isSteep && share ? Number(climb < 0) : share)) * way,
        y: y + climb * share,
        top,
        fall: -climb * share,
      }
    }
    left -= step
    t += cell
    y += climb
  }
}
