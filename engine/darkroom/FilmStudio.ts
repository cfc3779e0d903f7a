import { Studio, type Photograph } from './Studio'
import type { KeptOrder, Means, Work } from './work'
import type { BakedScene, Sources } from '../lightmaps/Irradiance'
import { fineGrain, luxelsOf } from '../lightmaps/Luxels'
import { bakeLight } from '../lightmaps/bakeLight'
import { meanColors } from '../lightmaps/meanColors'
import { framesOf } from '../plan/cameraPath'
import type { CameraPath, Level } from '../plan/types'
import { emptyNegative, type Negative } from '../rays/Negative'
import { exposureFor, typicalLight } from '../rays/develop'
import type { Packed } from '../rays/packed'
import { shared } from '../rays/shared'
import type { Lighting, CameraView } from '../rays/view'

/** The side of a texel on large flat surfaces (m). */
const texel = 0.04
/** How much of the way to the right exposure the camera goes with each frame, as eyes adapt from room to room. */
const adapting = 0.06

/** A level whose light is worked out once, to be filmed frame by frame. */
export class FilmStudio extends Studio {
  protected override readonly hasCopies = true
  private lit?: Promise<void>
  private negative?: Negative
  /** The pixels of a frame. All frames share this list, since a large one needs 33 MB. */
  private pixels?: Uint8Array
  /** That of the last frame. */
  private exposure?: number

  /** Shows the rooms of the whole path, also behind doors that were closed at its beginning. */
  constructor(
    level: Level,
    path: CameraPath['timeline'],
    order: Pick<KeptOrder, 'shapes' | 'backplate'>,
    means: Pick<Means, 'threads' | 'textureSize' | 'detail'>,
    busy?: Work['busy'],
  ) {
    const eyes = framesOf(path, 1).map(({ view }) => view.eye)
    super(level, eyes, order, means, busy)
  }

  async frame(
    camera: Pick<CameraView, 'eye' | 'ahead' | 'edges'>,
    size: Pick<CameraView, 'width' | 'height' | 'samples'>,
  ) {
    await (this.lit ??= this.light())
    const negative = (this.negative ??= emptyNegative(size.width, size.height))
    /** Draws the frame for an exposure, and answers the one that it needs. */
    const draw = async (exposure?: number) => {
      const view = this.viewFrom(camera, size, exposure)
      await this.eachRow(negative, rows => ({ kind: 'frame', view, negative, ...rows }))
      return exposureFor(typicalLight(negative), this.lighting)
    }
    // The first frame is drawn twice, as the exposure says how much of the surroundings' light is seen.
    const before = this.exposure ?? (await draw())
    const exposure = (this.exposure = before * ((await draw(before)) / before) ** adapting)
    const pixels = (this.pixels ??= shared.bytes(size.width * size.height * 4))
    await this.eachRow(negative, rows => ({ kind: 'develop', negative, pixels, exposure, ...rows }))
    // Films know no transparency: it would turn black.
    this.putBacking(negative, pixels, false)
    return { ...size, pixels, owners: negative.owners } satisfies Photograph
  }

  private async light() {
    await this.paint()
    const { scene, lighting, panes, threads, means } = this
    const quality = means.detail === 'photo' ? 1 : 0.1
    const luxels = luxelsOf(scene, { ...fineGrain, texel: quality < 1 ? texel * 5 : texel }, (_x, y) => y > -0.05)
    const place: BakedScene = {
      scene,
      lighting,
      panes,
      luxels,
      colors: meanColors(scene),
      sources: together(scene, lighting),
    }
    const { light } = await bakeLight(threads, place, quality)
    await threads.all({ kind: 'film', light })
  }
}

/** Sun and lamps are one source of light: nothing is switched on or off in a film. */
const together = ({ owners }: Packed, { lamps }: Lighting): Sources => ({
  count: 1,
  sun: 0,
  ofLamps: lamps.map(() => 0),
  ofOwners: new Uint8Array(owners.reduce((most, owner) => Math.max(most, owner), 0) + 1),
})
