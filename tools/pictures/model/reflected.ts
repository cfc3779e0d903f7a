/**
 * The light that smooth things mirror from a direction: a pale studio with a large soft lamp at the left and a narrow
 * one at the right.
 */
export function reflected(x: number, y: number, z: number, roughness: number, out: Float64Array) {
  const blur = 0.06 + roughness * 0.9
  const room = 0.34 + 0.4 * rise(-y, -0.1 - blur * 0.5, 0.3 + blur * 0.5)
  const large = rise(-0.45 * x + 0.62 * y + 0.64 * z, 0.8 - blur * 0.5, 0.8 + blur * 0.55) * (1.5 - roughness)
  const narrow = rise(0.93 * x + 0.3 * y + 0.2 * z, 0.88 - blur * 0.4, 0.88 + blur * 0.5) * (0.8 - roughness * 0.6)
  out[0] = room + large * 1.02 + narrow * 0.94
  out[1] = room * 1.005 + large + narrow
  out[2] = room * 1.02 + large * 0.95 + narrow * 1.06
}

const rise = (value: number, from: number, to: number) => {
  const t = Math.max(0, Math.min(1, (value - from) / (to - from)))
  return t * t * (3 - 2 * t)
}
