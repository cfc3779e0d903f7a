/** Repeatable randomness: the same seed always gives the same thing, so a sofa looks the same wherever it is built. */
export function randomly(seed: number): () => number {
  let state = seed | 0
  return () => {
    state = (state + 0x6d2b79f5) | 0
    let t = Math.imul(state ^ (state >>> 15), 1 | state)
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296
  }
}

const order = new Uint8Array(512)
{
  const random = randomly(7)
  for (let i = 0; i < 256; i++) order[i] = i
  for (let i = 255; i > 0; i--) {
    const j = Math.floor(random() * (i + 1))
    ;[order[i], order[j]] = [order[j], order[i]]
  }
  order.copyWithin(256, 0, 256)
}
const turnX = Float64Array.from({ length: 256 }, (_, i) => Math.cos((i / 256) * 2 * Math.PI) * 1.42)
const turnY = Float64Array.from({ length: 256 }, (_, i) => Math.sin((i / 256) * 2 * Math.PI) * 1.42)
const fade = (t: number) => t * t * t * (t * (t * 6 - 15) + 10)

/**
 * Soft waves between -1 and 1, about one per unit. Repeats after `px` and `py` whole units: textures without a seam.
 */
export function waves(x: number, y: number, px = 256, py = 256): number {
  const fx = Math.floor(x),
    fy = Math.floor(y)
  const u = x - fx,
    v = y - fy
  const x0 = ((fx % px) + px) % px,
    y0 = ((fy % py) + py) % py
  const x1 = (x0 + 1) % px,
    y1 = (y0 + 1) % py
  const left0 = order[x0 & 255],
    right0 = order[x1 & 255]
  const a = order[left0 + (y0 & 255)],
    b = order[right0 + (y0 & 255)],
    c = order[left0 + (y1 & 255)],
    d = order[right0 + (y1 & 255)]
  const s = fade(u),
    t = fade(v)
  const top = turnX[a] * u + turnY[a] * v
  const bottom = turnX[c] * u + turnY[c] * (v - 1)
  const left = top + s * (turnX[b] * (u - 1) + turnY[b] * v - top)
  return left + t * (bottom + s * (turnX[d] * (u - 1) + turnY[d] * (v - 1) - bottom) - left)
}

/** The same in space, made of three flat ones: enough for creases and bulges. */
export const waves3 = (x: number, y: number, z: number) =>
  (waves(x + 31.7, y + 11.3) + waves(y + 57.1, z + 3.9) + waves(z + 19.9, x + 71.3)) / 1.8

/** Waves upon waves, each finer and fainter. */
export const fbm = (x: number, y: number) =>
  waves(x, y) * 0.6 + waves(x * 2.1 + 7, y * 2.1 + 3) * 0.28 + waves(x * 4.3 + 1, y * 4.3 + 9) * 0.12
