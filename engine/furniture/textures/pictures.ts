/*
 * Paints wall pictures and wallpapers as functions from texture coordinates to colour and height.
 * Each maker parses its palette and draws any random values once, then returns a Paint that lays
 * shapes over a ground colour, later ones covering earlier. Most shapes are distances that a soft
 * threshold turns into coverage. A shared last step adds paper grain and leaves the height at 0.
 */
import { blend, rgb, type Paint, type Rgb } from './bake'
import { smoothstep } from '../shapes/mesh'
import { randomly, waves } from '../shapes/noise'

/** Pictures for the wall fill their texture once. Colours come in the order ground, then from light to dark. */
type Palette = string[]
/**
 * Coverage from a signed distance: 1 inside, where `d` is negative, 0 outside, a half on the
 * outline itself.
 */
const edge = (d: number, soft = 0.003) => smoothstep(soft, -soft, d)
const paper = (u: number, v: number) => waves(u * 230, v * 230) * 5 + waves(u * 90 + 7, v * 90) * 3
const printed = (c: Rgb, u: number, v: number): ReturnType<Paint> => {
  const grain = paper(u, v)
  return [c[0] + grain, c[1] + grain, c[2] + grain, 0]
}

/**
 * Needs at least three colours, as the ridges take turns from `c[2]` on: with four colours they
 * use 2, 3, 2, 3.
 */
export const hills = (p: Palette, seed = 1): Paint => {
  const c = p.map(rgb)
  return (u, v) => {
    let out = blend(c[0], c[1], edge(Math.hypot(u - 0.64, (v - 0.3) * 1.3) - 0.11))
    // Ridges lie near v 0.45, 0.58, 0.71 and 0.84 and each fills everything at greater v, so in
    // reverse order the first would hide the rest.
    for (let i = 0; i < 4; i++)
      out = blend(
        out,
        c[2 + (i % (c.length - 2))],
        edge(0.45 + i * 0.13 + waves(u * 2.6 + i * 9, seed + 0.4) * 0.09 - v),
      )
    return printed(out, u, v)
  }
}
export const pebbles = (p: Palette, seed = 1): Paint => {
  const c = p.map(rgb)
  const blob = (u: number, v: number, x: number, y: number, r: number) => {
    const dx = u - x,
      dy = (v - y) * 1.25,
      angle = Math.atan2(dy, dx)
    // The noise is read along a circle, so the outline closes without a seam where the angle jumps
    // from π to -π.
    return (
      Math.hypot(dx, dy) -
      r * (1 + 0.38 * waves(Math.cos(angle) * 0.7 + seed * 7 + x * 9, Math.sin(angle) * 0.7 + y * 9))
    )
  }
  return (u, v) => {
    let out = blend(c[0], c[1], edge(blob(u, v, 0.42, 0.34, 0.26)))
    out = blend(out, c[2], edge(blob(u, v, 0.62, 0.62, 0.23)))
    out = blend(out, c[3], edge(blob(u, v, 0.35, 0.72, 0.12)))
    const line = Math.abs(v - (0.82 - u * 0.55 + Math.sin(u * 5 + seed) * 0.07))
    return printed(u > 0.2 && u < 0.8 ? blend(out, [44, 42, 40], edge(line - 0.003, 0.002)) : out, u, v)
  }
}
export const strokes = (p: Palette, seed = 2): Paint => {
  const a = rgb(p[0]),
    b = rgb(p[1])
  return (u, v) => {
    if (u < 0.14 || u > 0.86 || v < 0.12 || v > 0.88) return printed(a, u, v)
    const bent = v + waves(u * 2.3 + seed, v * 2.6) * 0.07,
      k = (bent * 56) % 1
    return printed(blend(a, b, smoothstep(0.3, 0.2, Math.abs(k - 0.5)) * 0.92), u, v)
  }
}
/** A branch with pairs of leaves. */
export const branch = (p: Palette, seed = 1, leaf = 0.2): Paint => {
  const c = p.map(rgb),
    random = randomly(seed)
  const leaves = Array.from({ length: 15 }, (_, i) => {
    const t = i / 15,
      side = i % 2 ? 1 : -1
    return {
      x: 0.5 + Math.sin(t * 2.4) * 0.06,
      y: 0.86 - t * 0.68,
      angle: side * (0.75 + random() * 0.3) * (1 - t * 0.55),
      size: leaf * (1 - t * 0.5),
      tone: random(),
    }
  })
  return (u, v) => {
    let out = c[0]
    // Undoes `y = 0.86 - t * 0.68` to find t for this v; both curves must stay equal or the leaves
    // come off the stem.
    const stem = Math.abs(u - 0.5 - Math.sin(((0.86 - v) / 0.68) * 2.4) * 0.06)
    if (v > 0.17 && v < 0.93) out = blend(out, c[2], edge(stem - 0.004, 0.002))
    for (const l of leaves) {
      const dx = u - l.x,
        dy = (v - l.y) * 1.25,
        s = Math.sin(l.angle),
        k = Math.cos(l.angle)
      const along = (dx * s - dy * k) / l.size,
        across = (dx * k + dy * s) / l.size
      // Past either end there is no leaf, and a negative `along` would make the power below NaN.
      if (along < 0 || along > 1) continue
      const half = 0.2 * Math.sin(Math.PI * along ** 0.8)
      out = blend(
        out,
        blend(c[1], c[2], l.tone * 0.6 + (across > 0 ? 0.25 : 0)),
        edge(Math.abs(across) - half, 0.012) * (Math.abs(across) < 0.008 ? 0.6 : 1),
      )
    }
    return printed(out, u, v)
  }
}
/** Repeats of a wallpaper; `c[0]` is the ground. */
export const scallops = (p: Palette): Paint => {
  const c = p.map(rgb),
    n = 8
  return (u, v) => {
    const y = v * n * 2,
      row = Math.floor(y)
    // a fan covers the rows above it
    for (let k = 0; k < 2; k++) {
      const x = ((u * n + ((row + k) % 2) * 0.5) % 1) - 0.5,
        d = Math.hypot(x, (y - row + k) / 2 - 0.02)
      // The first fan that reaches the pixel decides it. Its outer line fades to the ground at
      // 0.5, just where the fan ends, so no hard edge shows.
      if (d < 0.5)
        return printed(
          blend(
            c[0],
            c[1],
            smoothstep(0.03, 0.015, Math.abs(d - 0.47)) + smoothstep(0.02, 0.01, Math.abs(d - 0.3)) * 0.6,
          ),
          u,
          v,
        )
    }
    return printed(c[0], u, v)
  }
}
export const bands = (p: Palette): Paint => {
  const a = rgb(p[0]),
    b = rgb(p[1])
  return (u, v) => printed(blend(a, b, smoothstep(0.25 + 0.012, 0.25 - 0.012, Math.abs(((u * 8) % 1) - 0.5))), u, v)
}
