import { emptyFilm } from './Film'
import { settingOf } from './Setting'
import { Threads } from './Threads'
import { isPlace, plainColors, surroundings } from './backdrop'
import { back, typicalLight } from './develop'
import type { Tile } from './grain'
import { lightingOf } from './lighting'
import { pack, shared, type Packed, type Picture } from './packed'
import { roofOf } from './roof'
import type { Lighting, View } from './view'
import type { KeptOrder, Means } from './work'
import type { Task } from './worker'
import { texture } from '../furniture/textures/textures'
import type { BackplateId } from '../planner/model/order'
import type { Level, Vec } from '../planner/model/types'

export interface Photograph {
  width: number
  height: number
  /** Red, green, blue and how much there is, a byte each. */
  pixels: Uint8Array
  /** The item of the level that each pixel shows, counted from 1. */
  owners: Uint16Array
}

/** Pixels of a tile's side while the grain is taken out: larger ones need more memory, smaller ones more time. */
const tileSide = 160

/** A level with its light, ready to be photographed from where `eyes` are. */
export class Studio {
  private readonly threads: Threads<Task>
  private readonly scene: Packed
  private readonly lighting: Lighting
  private readonly panes: View['panes']
  private readonly backplate: BackplateId
  private painted?: Promise<void>

  constructor(
    level: Level,
    eyes: readonly Vec[],
    { shapes, backplate }: Pick<KeptOrder, 'shapes' | 'backplate'>,
    private readonly means: Pick<Means, 'threads' | 'textureSize' | 'detail'>,
    private readonly busy: () => void,
  ) {
    const { things, lamps, panes, lid } = settingOf(level, eyes, ({ dbId }) => shapes[dbId], means.detail)
    this.backplate = backplate
    this.panes = panes
    this.lighting = { ...lightingOf(level.light), lamps }
    if (isPlace(backplate)) things.push({ parts: [surroundings(backplate, ...aroundOf(level))] })
    this.scene = pack(things, roofOf(lid), this.lighting.lampStrength)
    this.threads = new Threads(new URL('worker.mjs', import.meta.url), means.threads)
  }

  private async paint() {
    const { pictures } = this.scene
    for (const picture of pictures) {
      picture.size = Math.max(4, sizeOf(picture) * this.means.textureSize)
      picture.color = shared.bytes(picture.size ** 2 * 4)
      picture.normal = shared.bytes(picture.size ** 2 * 4)
    }
    const tasks = pictures.map((picture): Task & Picture => ({ kind: 'paint', ...picture }))
    await this.threads.share(
      tasks.sort((a, b) => b.size - a.size),
      this.busy,
    )
  }

  async photograph(
    camera: Pick<View, 'eye' | 'ahead' | 'edges' | 'aside'>,
    { width, height, samples }: Pick<View, 'width' | 'height' | 'samples'>,
  ): Promise<Photograph> {
    const { threads, scene, backplate, busy } = this
    await (this.painted ??= this.paint())
    const isCutOut = !isPlace(backplate)
    const film = emptyFilm(width, height)
    const view: View = { ...camera, width, height, samples, lighting: this.lighting, panes: this.panes, isCutOut }
    await threads.all({ kind: 'place', scene, view, film })
    await threads.share(
      parts(height, 4).map(({ from, length }) => ({ kind: 'expose', from, to: from + length })),
      busy,
    )

    const pixels = shared.bytes(width * height * 4)
    const typical = typicalLight(film)
    const exposure = exposureFor(typical, this.lighting.exposure)
    const tiles = parts(height, tileSide).flatMap(row =>
      parts(width, tileSide).map((column): Tile => ({
        left: column.from,
        width: column.length,
        top: row.from,
        height: row.length,
      })),
    )
    await threads.share(
      tiles.map(tile => ({ kind: 'clean', film, pixels, tile, typical, exposure, isCutOut })),
      busy,
    )
    if (!isPlace(backplate))
      back(film, pixels, { ...plainColors[backplate], isTransparent: backplate === 'transparent' })
    return { width, height, pixels, owners: film.owners }
  }

  end() {
    return this.threads.end()
  }
}

/** Floors, walls and rugs fill the picture: their textures are finer. */
const sizeOf = ({ name }: Picture) => (/Tiles|^wool/.test(name) || texture(name, 8).metres > 1 ? 1 : 0.5)

/**
 * The hour says how bright a picture is. A room with few windows or lamps gets some more light, as a photographer would
 * give it, and stays darker than others.
 */
function exposureFor(typical: number, doublings: number): number {
  const wanted = 2 ** doublings
  return wanted * Math.min(4, Math.max(0.5, (middling / (typical * wanted)) ** 0.5))
}
const middling = 0.18

/** Nearly equal parts of a length, each of at most `most`. */
function parts(length: number, most: number): { from: number; length: number }[] {
  const count = Math.ceil(length / most)
  const edge = (i: number) => Math.round((i * length) / count)
  return Array.from({ length: count }, (_, i) => ({ from: edge(i), length: edge(i + 1) - edge(i) }))
}

/** The middle of a level, and how far away the surroundings begin: metres. */
function aroundOf({ corners }: Level): [[number, number], number] {
  const [xs, ys] = [corners.map(({ x }) => x / 1000), corners.map(({ y }) => y / 1000)]
  const [left, right] = [Math.min(...xs), Math.max(...xs)]
  const [top, bottom] = [Math.min(...ys), Math.max(...ys)]
  return [[(left + right) / 2, (top + bottom) / 2], Math.hypot(right - left, bottom - top) / 2 + 6]
}
