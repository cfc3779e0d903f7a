/**
 * Random numbers in pairs: Sobol's points, scrambled anew for every use. One sequence runs through all pixels, along a
 * curve that fills one small square after the other (Morton's). So the numbers are evenly spread over the samples of a
 * pixel, and over those of every square of pixels too: what one pixel gets too bright, its neighbours get too dark, and
 * no smears are left when the grain is taken out.
 */
export const pair = new Float64Array(2)
/** The place in the sequence, the sample and the last sample of the pixel, and how often numbers were drawn. */
const state = new Int32Array(4)
/** The second number of each place in the sequence, from those of its four bytes. Its bits run backwards. */
const second = Int32Array.from({ length: 1024 }, (_, i) => {
  let step = 1 << 31
  for (let skipped = (i >>> 8) * 8; skipped; skipped--) step ^= step >>> 1
  let sum = 0
  for (let bits = i & 255; bits; bits >>>= 1, step ^= step >>> 1) if (bits & 1) sum ^= step
  return reversed(sum)
})

function reversed(x: number) {
  x = ((x >>> 1) & 0x55555555) | ((x & 0x55555555) << 1)
  x = ((x >>> 2) & 0x33333333) | ((x & 0x33333333) << 2)
  x = ((x >>> 4) & 0x0f0f0f0f) | ((x & 0x0f0f0f0f) << 4)
  x = ((x >>> 8) & 0x00ff00ff) | ((x & 0x00ff00ff) << 8)
  return (x >>> 16) | (x << 16)
}
function scrambled(x: number, seed: number) {
  x ^= Math.imul(x, 0x3d20adea)
  x = (x + seed) | 0
  x = Math.imul(x, (seed >>> 16) | 1)
  x ^= Math.imul(x, 0x05526c56)
  return x ^ Math.imul(x, 0x53a22864)
}
function hashed(x: number) {
  x = Math.imul(x ^ (x >>> 16), 0x21f0aaad)
  x = Math.imul(x ^ (x >>> 15), 0x735a2d97)
  return x ^ (x >>> 15)
}
/** Moves each of the lower 16 bits to twice its place. */
function apart(x: number) {
  x = (x | (x << 8)) & 0x00ff00ff
  x = (x | (x << 4)) & 0x0f0f0f0f
  x = (x | (x << 2)) & 0x33333333
  return (x | (x << 1)) & 0x55555555
}

/** Begins the numbers of one ray. `samples` is a power of two. */
export function start(x: number, y: number, sample: number, samples: number) {
  state[0] = Math.imul(apart(x) | (apart(y) << 1), samples) + sample
  state[1] = sample
  state[2] = samples - 1
  state[3] = 0
}
/** Puts the next two into `pair`. */
export function draw() {
  const seed = hashed(Math.imul(++state[3], 0x9e3779b9))
  const i = reversed(scrambled(reversed(state[0]), seed))
  const other =
    second[i & 255] ^ second[256 + ((i >>> 8) & 255)] ^ second[512 + ((i >>> 16) & 255)] ^ second[768 + (i >>> 24)]
  pair[0] = (reversed(scrambled(i, hashed(seed + 1))) >>> 0) / 4294967296
  pair[1] = (reversed(scrambled(other, hashed(seed + 2))) >>> 0) / 4294967296
}

/**
 * For choices that must fall alike in neighbouring pixels: glass would look grainy else. Each `turn` mixes the samples
 * anew.
 */
export const steady = (turn: number) =>
  ((reversed(scrambled(reversed(state[1]), hashed(turn + 1))) & state[2]) + 0.5) / (state[2] + 1)
