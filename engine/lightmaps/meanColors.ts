import { texture } from '../furniture/textures/textures'
import type { Packed } from '../rays/packed'

/** Per material what it throws back (3) and what it shines by itself (3). */
export function meanColors({ materials, pictures }: Packed): Float32Array {
  return Float32Array.from(
    materials.flatMap(({ color, picture, light }) => {
      const mean = [1, 1, 1]
      if (picture >= 0) {
        const { color: pixels } = texture(pictures[picture].name, 32)
        mean.fill(0)
        pixels.forEach((value, i) => {
          if (i % 4 < 3) mean[i % 4] += (value / 255) ** 2.2 / 1024
        })
      }
      // A flame's light comes from the lamp that stands in for it.
      const isFlame = light[1] < light[0] / 2
      return [...color.map((value, k) => value * mean[k]), ...(isFlame ? [0, 0, 0] : light)]
    }),
  )
}
