import type { Place } from './Receiver'
import { spotsOf } from './Spots'
import { keepLight } from './keepLight'
import { emptyNegative, type Negative } from '../darkroom/Negative'
import { Studio, type Photograph } from '../darkroom/Studio'
import { typicalLight } from '../darkroom/develop'
import { shared, type Packed } from '../darkroom/packed'
import type { View } from '../darkroom/view'
import { texture } from '../furniture/textures/textures'

/** The side of a texel on large flat surfaces (m). */
const texel = 0.04
/** How much of the way to its own brightness the camera goes with each frame, as eyes do from room to room. */
const adapting = 0.06

/** A level whose light is worked out once, to be filmed frame by frame. */
export class FilmStudio extends Studio {
  protected override readonly hasCopies = true
  private lit?: Promise<void>
  private negative?: Negative
  private exposure?: number

  async frame(camera: Pick<View, 'eye' | 'ahead' | 'edges'>, size: Pick<View, 'width' | 'height' | 'samples'>) {
    await (this.lit ??= this.light())
    const negative = (this.negative ??= emptyNegative(size.width, size.height))
    const view = this.viewFrom(camera, size)
    await this.eachRow(negative, rows => ({ kind: 'frame', view, negative, ...rows }))

    const wanted = this.exposureFor(typicalLight(negative))
    const exposure = (this.exposure = this.exposure ? this.exposure * (wanted / this.exposure) ** adapting : wanted)
    const pixels = shared.bytes(size.width * size.height * 4)
    await this.eachRow(negative, rows => ({ kind: 'develop', negative, pixels, exposure, ...rows }))
    this.putBacking(negative, pixels)
    return { ...size, pixels, owners: negative.owners } satisfies Photograph
  }

  private async light() {
    await this.paint()
    const { scene, lighting, panes, threads, busy, means } = this
    const quality = means.detail === 'photo' ? 1 : 0.1
    const spots = spotsOf(scene, quality < 1 ? texel * 5 : texel, (_x, y) => y > -0.05)
    const place: Place = { scene, lighting, panes, spots, colors: meanColors(scene) }
    const team = {
      all: threads.all.bind(threads),
      share: (tasks: Parameters<typeof threads.share>[0]) => threads.share(tasks, busy),
    }
    const light = await keepLight(team, place, quality)
    await threads.all({ kind: 'film', place, light })
  }
}

/** Per material what it throws back (3) and what it shines by itself (3). */
function meanColors({ materials, pictures }: Packed): Float32Array {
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
      // Flames are small, and have a lamp of their own.
      const isFlame = light[1] < light[0] / 2
      return [...color.map((value, k) => value * mean[k]), ...(isFlame ? [0, 0, 0] : light)]
    }),
  )
}
