/** Random numbers in pairs, evenly spread over the samples of one pixel: Sobol's points, scrambled anew for every use. */
export const pair = new Float64Array(2)
const state = new Int32Array(4)
const second = Int32Array.from({ length: 1024 }, (_, i) => {
  let step = 1 << 31
  let sum = 0
  for (let bits = i; bits; bits >>>= 1, step ^= step >>> 1) if (bits & 1) sum ^= step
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

/** Begins the numbers of one ray. `samples` is a power of two, 1024 at most. */
export function start(pixel: number, sample: number, samples: number) {
  state[0] = hashed(pixel + 1)
  state[1] = sample
  state[2] = samples - 1
  state[3] = 0
}
/** Puts the next two into `pair`. */
export function draw() {
  const seed = hashed(state[0] + Math.imul(++state[3], 0x9e3779b9))
  const i = reversed(scrambled(reversed(state[1]), seed)) & state[2]
  pair[0] = (reversed(scrambled(i, hashed(seed + 1))) >>> 0) / 4294967296
  pair[1] = (reversed(scrambled(second[i], hashed(seed + 2))) >>> 0) / 4294967296
}

/**
 * For choices that must fall alike in neighbouring pixels: glass would look grainy else. Each `turn` mixes the samples
 * anew.
 */
export const steady = (turn: number) =>
  ((reversed(scrambled(reversed(state[1]), hashed(turn + 1))) & state[2]) + 0.5) / (state[2] + 1)
